// kit.mjs: the few pictures of which all effects are made. Most are white to grey, so that a bone's colour dyes them.
// node kit.mjs OUT   writes them as PNG for the atlas "fx"
import { writeFileSync, mkdirSync } from 'node:fs';
import { n, rng, ink, poly, smooth, rad, lin, png, doc, mix, place, uid, text, SONG } from '../core.mjs';
import { QUALITY, GOLD, INK } from '../palette.mjs';
import { begonia, star, word, MOODS } from '../ui.mjs';
import { bust, heroTraits } from '../hero.mjs';
import { large } from '../cards.mjs';
import { object } from '../glyphs.mjs';

// A wet brush: bristles that start and end raggedly along a path. width(t) swells it.
function brush(path, width, { k = 16, seed = 1, dry = .25, end = .12, from = 0, to = 1, color = '#fff', fat = 1.9 } = {}) {
  const r = rng('brush' + seed); let s = '';
  for (let i = 0; i < k; i++) {
    const off = (i + .5) / k - .5, a = from + r() * dry * (to - from) * (r.chance(.3) ? 1.6 : .6), b = to - r() * end * (to - from), pts = [];
    for (let j = 0; j <= 14; j++) { const t = a + (b - a) * j / 14, [x, y] = path(t), [x2, y2] = path(t + .01), d = Math.hypot(x2 - x, y2 - y) || 1, w = width(t) * off;
      pts.push([x - (y2 - y) / d * w, y + (x2 - x) / d * w]); }
    s += ink(pts, width((a + b) / 2) / k * fat, { color, taper: [.05, 0], wobble: .45, seed: seed * 31 + i });
  }
  return s;
}
const arc = (cx, cy, R, a0, a1, sq = 1) => t => { const a = (a0 + (a1 - a0) * t) * Math.PI / 180; return [cx + Math.cos(a) * R, cy + Math.sin(a) * R * sq]; };
const soft = (w, h, stops) => { const [g, d] = rad(stops); return `<defs>${d}</defs><ellipse cx="${w / 2}" cy="${h / 2}" rx="${w / 2}" ry="${h / 2}" fill="url(#${g})"/>`; };
const swell = (w, p = .8) => t => w * Math.pow(Math.max(0, Math.sin(Math.PI * Math.min(1, Math.max(0, t)))), p);
const blob = (cx, cy, R, seed, { k = 18, lo = .75, hi = 1.2, spike = 0 } = {}) => { const r = rng('blob' + seed), p = [];
  for (let i = 0; i < k; i++) { const a = i / k * 6.283, q = R * (spike && i % 2 ? r.range(1, 1 + spike) : r.range(lo, hi)); p.push([cx + Math.cos(a) * q, cy + Math.sin(a) * q]); }
  return poly(smooth([...p, p[0]], 5)); };

const PICS = {
  // strokes
  slash: () => [320, 120, brush(t => { const [x, y] = arc(160, 232, 196, -142, -38)(t); return [x, y - 12 * Math.sin(Math.PI * t)]; }, swell(38, 1.15), { k: 18, seed: 3, dry: .34, end: .05 })],
  edge: () => [320, 120, ink([0, .2, .4, .6, .8, 1].map(arc(160, 232, 196, -141, -39)), 11, { color: '#fff', taper: [0, 0], wobble: .1 })],
  arc: () => [260, 260, brush(arc(130, 130, 100, 150, 385), swell(46, .7), { k: 16, seed: 5, dry: .4, end: .05 })],
  ring: () => [260, 260, brush(arc(130, 130, 104, -100, 262), t => 20 + 9 * Math.sin(t * 5), { k: 9, seed: 8, dry: .1, end: .08 })],
  stab: () => [60, 300, brush(t => [30, 290 - 280 * t], t => 40 * (1 - t) ** .7 * Math.min(1, t * 6 + .25), { k: 11, seed: 4, dry: .45, end: .3 })],
  wave: () => { const [g, d] = rad([[0, '#fff', 0], [.5, '#fff', 0], [.78, '#fff', .3], [.9, '#fff', .62], [.95, '#fff', .3], [1, '#fff', 0]]);
    return [256, 256, `<defs>${d}</defs><circle cx="128" cy="128" r="128" fill="url(#${g})"/>`]; },
  // small things, pointing up
  spark: () => [14, 70, `<path d="M7 0Q13 44 9 64Q7 70 5 64Q1 44 7 0Z" fill="#fff"/>`],
  needle: () => [12, 130, `<path d="M6 0L9.5 24L8 126Q6 132 4 126L2.5 24Z" fill="#fff"/><path d="M6 6L7 24L6.6 120L6 120Z" fill="#b9b9b9"/>`],
  petal: () => [36, 44, `<path d="M18 43Q-3 26 5 9Q11 -1 18 8Q25 -1 31 9Q39 26 18 43Z" fill="#fff" stroke="#6a6a6a" stroke-width="2"/><path d="M18 40Q15 24 18 12" stroke="#a5a5a5" stroke-width="2" fill="none"/>`],
  leaf: () => [26, 52, `<path d="M13 1Q29 22 13 51Q-3 22 13 1Z" fill="#fff" stroke="#5c5c5c" stroke-width="2"/><path d="M13 8V46" stroke="#9a9a9a" stroke-width="2"/>`],
  flake: () => [64, 64, [0, 60, 120].map(a => `<g transform="rotate(${a} 32 32)">${ink([[32, 3], [32, 32], [32, 61]], 6, { color: '#fff', taper: [.3, .3] })}${[14, 50].map(y => ink([[23, y + (y < 32 ? -7 : 7)], [32, y], [41, y + (y < 32 ? -7 : 7)]], 4.5, { color: '#fff', taper: [.2, .2], seed: y })).join('')}</g>`).join('')],
  shard: () => [56, 140, `<path d="M28 1L51 44L42 126L28 139L12 122L5 40Z" fill="#fff"/><path d="M28 1L33 50L28 139L12 122L5 40Z" fill="#c4c4c4"/><path d="M28 1L33 50L51 44Z" fill="#e2e2e2"/><path d="M33 50L28 139L42 126Z" fill="#a2a2a2"/><path d="M28 1L51 44L42 126L28 139L12 122L5 40Z" fill="none" stroke="#6e6e6e" stroke-width="2.5" stroke-linejoin="round"/>`],
  flame: () => [90, 140, `<path d="M46 2Q54 34 72 56Q94 86 80 112Q68 138 44 138Q14 137 8 108Q4 86 22 66Q26 82 34 82Q28 42 46 2Z" fill="#c8321a"/><path d="M46 34Q50 58 62 74Q76 94 66 114Q58 130 44 130Q22 128 20 106Q20 94 28 86Q32 96 40 94Q38 62 46 34Z" fill="#ff8f2e"/><path d="M46 76Q60 96 55 112Q50 124 43 124Q31 120 33 106Q38 106 42 102Q46 90 46 76Z" fill="#fff0b0"/>`],
  drop: () => [30, 40, `<path d="M15 1Q30 22 26 30Q22 39 15 39Q8 39 4 30Q0 22 15 1Z" fill="#d0d0d0"/><circle cx="12" cy="28" r="5" fill="#fff"/>`],
  blade: () => [44, 210, `<path d="M22 2L31 26L29 150H15L13 26Z" fill="#f4f4f4"/><path d="M22 2L22 150H15L13 26Z" fill="#bdbdbd"/><path d="M4 148Q22 158 40 148L38 160Q22 166 6 160Z" fill="#8e8e8e"/><path d="M17 162H27L26 196H18Z" fill="#5a5a5a"/><circle cx="22" cy="201" r="7" fill="#8e8e8e"/><path d="M22 2L31 26L29 150H15L13 26Z" fill="none" stroke="#3c3c3c" stroke-width="2"/>`],
  arrow: () => [90, 80, `<path d="M6 26Q30 32 48 26L46 6Q70 20 86 40Q70 60 46 74L48 54Q30 48 6 54Q14 40 6 26Z" fill="#fff" stroke="#4c4c4c" stroke-width="5" stroke-linejoin="round"/><path d="M14 34Q34 39 54 33L53 20Q66 30 74 38" fill="none" stroke="#fff" stroke-width="4"/>`],
  hammer: () => [200, 150, `<path d="M6 66L150 56V76L8 86Z" fill="#8b5a39" stroke="#1c1a1d" stroke-width="4" stroke-linejoin="round"/><path d="M120 14H186L192 24V112L184 124H124L116 112V26Z" fill="#8b8f96" stroke="#1c1a1d" stroke-width="5" stroke-linejoin="round"/><path d="M124 20H182V40H122Z" fill="#c9ccd0"/><path d="M116 96H192V112L184 124H124L116 112Z" fill="#5b5f66"/>`],
  // clouds of ink and light
  smoke: () => { const r = rng('smoke'); let s = '';
    for (let i = 0; i < 7; i++) { const [g, d] = rad([[0, '#fff', .62], [.45, '#fff', .46], [.75, '#fff', .2], [1, '#fff', 0]], r.range(.46, .54), r.range(.46, .54), .52);
      s += `<defs>${d}</defs><path d="${blob(r.range(58, 102), r.range(58, 102), r.range(30, 50), i, { k: 10, lo: .8, hi: 1.15 })}" fill="url(#${g})"/>`; }
    return [160, 160, s]; },
  blot: () => { const r = rng('blot'); let s = `<path d="${blob(128, 128, 50, 2, { k: 40, lo: .72, hi: .95, spike: .75 })}" fill="#fff"/>`;
    for (let i = 0; i < 30; i++) { const a = r() * 6.283, d = r.range(66, 122), q = r.range(1.5, 7) * (1.3 - d / 140); s += `<circle cx="${n(128 + Math.cos(a) * d)}" cy="${n(128 + Math.sin(a) * d)}" r="${n(Math.max(1, q))}" fill="#fff"/>`; }
    return [256, 256, s]; },
  glow: () => [128, 128, soft(128, 128, [[0, '#fff', 1], [.2, '#fff', .72], [.5, '#fff', .25], [1, '#fff', 0]])],
  column: () => { const [g, d] = lin([[0, '#fff', 0], [.3, '#fff', .35], [.5, '#fff', 1], [.7, '#fff', .35], [1, '#fff', 0]], 0, 0, 1, 0), r = rng('col'); let s = '';
    for (let i = 0; i < 9; i++) { const x = r.range(26, 102); s += ink([[x, 250 - r.range(0, 70)], [x + 1, 130], [x, r.range(4, 90)]], r.range(1.5, 5), { color: '#fff', taper: [0, 0], seed: i, opacity: .8 }); }
    return [128, 256, `<defs>${d}</defs><rect width="128" height="256" fill="url(#${g})"/>` + s]; },
  ray: () => { const [g, d] = lin([[0, '#fff', 0], [.5, '#fff', .75], [.82, '#fff', .55], [1, '#fff', 0]]); return [56, 256, `<defs>${d}</defs><path d="M0 0H56L31 256H25Z" fill="url(#${g})"/>`]; },
  streak: () => [260, 12, ink([[2, 6], [90, 6], [258, 6]], 9, { color: '#fff', taper: [0, 0], wobble: .2 })],
  // painted in their own colours
  paper: () => { const r = rng('seal'), sig = [[[30, 34], [44, 30], [60, 36]], [[45, 26], [44, 60], [46, 92]], [[28, 52], [46, 50], [62, 56]], [[30, 66], [22, 84], [34, 98]], [[58, 66], [68, 80], [58, 98]], [[32, 110], [46, 104], [60, 112]], [[36, 124], [45, 118], [56, 126]]];
    return [90, 160, `<path d="M8 4L45 7L83 3L80 80L84 156L46 153L7 157L10 82Z" fill="#4a2e0e"/><path d="M11 7L45 10L80 6L77 80L81 152L46 150L10 153L13 82Z" fill="#f0c65a"/><path d="M17 14H73V146H17Z" fill="none" stroke="#b8321f" stroke-width="2.5"/>` + sig.map((p, i) => ink(p, 6.5, { color: '#b8321f', taper: [.4, .2], seed: i })).join('')]; },
  sweep: () => [460, 170, brush(t => [10 + 440 * t, 100 - 26 * t + 12 * Math.sin(t * 5)], t => 118 * Math.min(1, t * 5 + .45) * Math.min(1, (1 - t) * 3 + .35), { k: 24, seed: 6, dry: .16, end: .2 })],
  cloud: () => { const c = (x, y, R, f) => `<circle cx="${x}" cy="${y}" r="${R}" fill="${f}"/>`, L = [[46, 66, 34], [88, 46, 42], [136, 58, 36], [170, 74, 24], [24, 80, 20]];
    return [200, 110, L.map(([x, y, R]) => c(x, y, R, '#8fa3a3')).join('') + `<path d="M6 84Q100 118 192 84L180 100Q100 112 18 100Z" fill="#8fa3a3"/>` + L.map(([x, y, R]) => c(x, y, R - 3.5, '#fbf6e8')).join('') + `<path d="M22 78H176V96Q100 104 24 96Z" fill="#fbf6e8"/>` +
      [[46, 66, 17], [88, 48, 22], [136, 60, 18]].map(([x, y, R], i) => ink([...Array(9)].map((_, j) => { const a = 2.4 + j * .75, q = R * (1 - j * .09); return [x + Math.cos(a) * q, y + Math.sin(a) * q]; }), 4.4, { color: '#7f9a9f', taper: [.3, .2], seed: i })).join('')]; },
  star: () => [64, 64, place(star(28), 32, 32)],
  // the card of a fight, 160 x 180, in four layers: ground, hero (own picture), shade, rim
  dark: () => [64, 64, '<rect width="64" height="64" fill="#0b0606"/>'],
  shadow: () => [180, 40, soft(180, 40, [[0, '#140b0a', .6], [.6, '#140b0a', .4], [1, '#140b0a', 0]])],
  flash: () => [160, 180, `<path d="${begonia(160, 180, 10, 2)}" fill="#fff"/>`],
  back: () => { const [g, d] = lin([[0, '#c4402c'], [.5, '#98251c'], [1, '#5d1310']]); let s = '';
    for (let a = 0; a < 360; a += 45) s += `<g transform="rotate(${a} 80 90)"><path d="M80 90Q62 62 80 40Q98 62 80 90Z" fill="none" stroke="${GOLD.mid}" stroke-width="3"/></g>`;
    return [160, 180, `<defs>${d}</defs><path d="${begonia(160, 180, 10, 0)}" fill="${INK}"/><path d="${begonia(160, 180, 10, 2)}" fill="${GOLD.mid}"/><path d="${begonia(160, 180, 10, 7)}" fill="${INK}"/><path d="${begonia(160, 180, 10, 8.5)}" fill="url(#${g})"/><path d="${begonia(160, 180, 10, 16)}" fill="none" stroke="${GOLD.mid}" stroke-width="1.6"/>${s}<circle cx="80" cy="90" r="13" fill="${GOLD.mid}" stroke="${INK}" stroke-width="2"/>`]; },
};
function ground(q) { const Q = QUALITY[q], [g, d] = rad([[0, mix(Q.lit, '#ffffff', .15)], [.5, Q.soft], [1, mix(Q.mid, Q.deep, .35)]], .5, .42, .72);
  return [160, 180, `<defs>${d}</defs><path d="${begonia(160, 180, 10, 4)}" fill="url(#${g})"/>` + ink([[12, 122], [70, 98], [148, 106]], 24, { color: '#fff', taper: [0, 0], opacity: .25, wobble: .5 })]; }
function rim(q) { const Q = QUALITY[q], [g, d] = lin([[0, Q.lit], [.3, Q.mid], [.65, Q.deep], [1, Q.mid]], 0, 0, .7, 1), [s, sd] = lin([[0, '#140b0a', 0], [1, '#140b0a', .8]]), r = (a, b) => begonia(160, 180, 10, a) + begonia(160, 180, 10, b);
  return [160, 180, `<defs>${d}${sd}</defs><path d="M6 128H154V174H6Z" fill="url(#${s})"/><path d="${r(0, 8)}" fill-rule="evenodd" fill="#1a1110"/><path d="${r(1.5, 6.5)}" fill-rule="evenodd" fill="url(#${g})"/>` + (q > 2 ? [[0, 0, 0], [160, 0, 90], [160, 180, 180], [0, 180, 270]].map(([x, y, a]) => `<path transform="translate(${x} ${y}) rotate(${a})" d="M1 4Q1 1 4 1H29L21 9H15V15H9L9 21L1 29Z" fill="${Q.mid}" stroke="#1a1110" stroke-width="1.6"/>`).join('') : '')]; }
function hero(name, q = 3) { const c = uid('h'), k = .162; return [160, 180, `<defs><clipPath id="${c}"><path d="${begonia(160, 180, 10, 5)}"/></clipPath></defs><g clip-path="url(#${c})">${place(bust(heroTraits(name, { quality: +q })), 80 - 440 * k + 6, 4, k)}</g>`]; }

export const names = Object.keys(PICS);
const MADE = { thing: (name, matter) => [170, 190, object(name, 8, 8, 154, matter)], ground: q => ground(+q), rim: q => rim(+q), hero: (...a) => hero(...a), figure: (name, q) => [400, 560, large(name, +q, { bare: true })],
  big: (s, mood = 'gold') => { const [, m, edge] = MOODS[mood], [g, d] = lin([[0, m[0]], [.5, m[1]], [1, m[2]]], 0, 20, 0, 145, 'gradientUnits="userSpaceOnUse"'), w = 130 * [...s].length + 20;
    return [w, 170, `<defs>${d}</defs>` + text(s, w / 2, 128, 124, { font: SONG, anchor: 'middle', ls: 4, fill: `url(#${g})`, stroke: edge, sw: 16 })]; },
  word: (s, mood = 'gold') => { const w = 70 + 110 * [...s].length; return [w, 180, word(s, w, 180, mood)]; },
  num: (s, c = '#ffe9a0', e = '#7d1108') => [260, 80, text(s, 130, 58, 54, { font: 'Kaushan Script', anchor: 'middle', fill: c, stroke: e, sw: 9 })],
  glyphs: (s, c = '#fff4d6', e = '#3a0c08') => [60 * [...s].length + 20, 74, text(s, 30 * [...s].length + 10, 56, 54, { font: SONG, anchor: 'middle', fill: c, stroke: e, sw: 8 })] };
const memo = new Map();
export function picture(name) {                 // 'slash', or 'hero/柳疏影/5', 'word/胜利/gold'
  if (!memo.has(name)) { const [k, ...a] = name.split('/'), p = PICS[k] ? PICS[k]() : MADE[k]?.(...a);
    if (!p) throw Error('no picture ' + name); memo.set(name, { w: p[0], h: p[1], svg: p[2] }); }
  return memo.get(name);
}
