// cards.mjs: framed pictures: icons 110 x 110, hero cards 200 x 280, large pictures 400 x 560.
import { n, mix, lin, rad, rng, ink, uid, text, column, hash, SONG, place } from './core.mjs';
import { PAPER, CREAM, GOLD, SEAL, QUALITY } from './palette.mjs';
import { begonia, stars, star, seal } from './ui.mjs';
import { object, pick } from './glyphs.mjs';
import { bust, heroTraits } from './hero.mjs';
import { peaks, mist, branch, LIGHT } from './scene.mjs';

// metal rim in the quality's colour; more ornament with rank, so rank reads without colour too
function rim(w, h, q, { r = 9, t = 5 } = {}) {
  const Q = QUALITY[q], [g, gd] = lin([[0, Q.lit], [.28, Q.mid], [.62, Q.deep], [1, Q.mid]], 0, 0, .7, 1),
    ring = (a, b) => `${begonia(w, h, r, a)}${begonia(w, h, r, b)}`;
  let s = `<defs>${gd}</defs><path d="${ring(0, t + 2.4)}" fill-rule="evenodd" fill="#1a1110"/><path d="${ring(1.4, t + 1)}" fill-rule="evenodd" fill="url(#${g})"/><path d="${begonia(w, h, r, t + 3.2)}" fill="none" stroke="${Q.lit}" stroke-width="1" opacity=".55"/>`;
  const cap = (d, c, o = 1.6) => `<path d="${d}" fill="${c}" stroke="#1a1110" stroke-width="${o}" stroke-linejoin="round"/>`;
  const c = (x, y, a) => `<g transform="translate(${x} ${y}) rotate(${a}) scale(${n(t / 5 * 100) / 100})">` +
    (q >= 5 ? cap('M1 4Q1 1 4 1H31Q33 7 27 8Q26 14 19 14Q20 20 14 19Q14 26 8 27Q7 33 1 31Z', GOLD.mid) +
      `<path d="M4 25V4H25" fill="none" stroke="${GOLD.hi}" stroke-width="1.8"/><circle cx="10" cy="10" r="4.4" fill="${SEAL}" stroke="#1a1110" stroke-width="1.3"/><circle cx="8.8" cy="8.6" r="1.3" fill="#ffd9c9"/>`
    : q === 4 ? cap('M1 4Q1 1 4 1H27L20 8V14H14V20L8 27L1 27Z', Q.mid) +
      `<path d="M4 22V4H22" fill="none" stroke="${Q.lit}" stroke-width="1.8"/><path d="M9 5.5L12.5 9L9 12.5L5.5 9Z" fill="${Q.lit}"/>`
    : cap('M1 4Q1 1 4 1H20L13 13L1 20Z', Q.mid) + `<path d="M4 14V4H14" fill="none" stroke="${Q.lit}" stroke-width="1.6"/>`) + '</g>';
  if (q >= 3) s += c(0, 0, 0) + c(w, 0, 90) + c(w, h, 180) + c(0, h, 270);
  return s;
}
// painted ground of a quality: paper tinted by a wash, darker to the corners
function ground(w, h, q, seed, { dark = .0, i = 4 } = {}) {
  const Q = QUALITY[q], r = rng('ground' + seed),
    [g, gd] = rad([[0, mix(Q.lit, '#ffffff', .15)], [.5, Q.soft], [1, mix(Q.mid, Q.deep, .35 + dark)]], .5, .42, .72), c = uid('c');
  let s = `<defs>${gd}<clipPath id="${c}"><path d="${begonia(w, h, 8, i)}"/></clipPath></defs><g clip-path="url(#${c})"><rect width="${w}" height="${h}" fill="url(#${g})"/>`;
  for (let k = 0; k < 5; k++) { const y = r.range(.1, 1) * h, x = r.range(-.2, .5) * w;
  s += ink([[x, y], [x + w * .45, y + r.range(-.16, .1) * h], [x + w * r.range(.8, 1.1), y + r.range(-.2, .1) * h]], r.range(.05, .16) * h,
    { color: k % 2 ? Q.deep : '#ffffff', taper: [.05, 0], seed: k + seed, opacity: n(r.range(.1, .22)), wobble: .5 });
  }
  return [s, '</g>'];
}
const clipTo = (w, h, i, body) => { const c = uid('k');
return `<defs><clipPath id="${c}"><path d="${begonia(w, h, 8, i)}"/></clipPath></defs><g clip-path="url(#${c})">${body}</g>`; };

/* ---------- frames without a picture, for icons and cards that the client puts together ---------- */
const SEED = 5;
const scaled = (w, h, W, H, body) => w === W && h === H ? body : `<svg width="${w}" height="${h}" viewBox="0 0 ${W} ${H}">${body}</svg>`;
export const iconGround = (q, w, h) => scaled(w, h, 110, 110, ground(110, 110, q, SEED).join(''));
export const iconRim = (q, w, h) => scaled(w, h, 110, 110, rim(110, 110, q));
// the scroll of the large picture without its figure
export function cardGround(w, h, q) {
  const W = 400, H = 560, Q = QUALITY[q], p = mix(PAPER, Q.lit, .35), c = uid('L'), [g, gd] = rad([[0, '#fffaf0'], [.6, p], [1, mix(p, Q.mid, .35)]], .5, .4, .75),
    [m, md] = lin([[0, p, 0], [.5, p, .55], [1, p, 1]]);
  return scaled(w, h, W, H, `<defs>${gd}${md}<clipPath id="${c}"><path d="${begonia(W, H, 14, 6)}"/></clipPath></defs><g clip-path="url(#${c})"><rect width="${W}" height="${H}" fill="url(#${g})"/><circle cx="210" cy="186" r="128" fill="${q === 5 ? '#e2603f' : Q.soft}" opacity="${q === 5 ? .85 : .75}"/>` +
    peaks(W, 400, 230, { seed: 'card1', color: mix(Q.mid, '#8fa3a3', .45), count: 4, strokes: .5, fade: .8 }) + mist(W, 380, 80, p, { seed: 2 }) +
    peaks(W, 500, 200, { seed: 'card2', color: mix(Q.deep, '#5b7072', .3), count: 3, strokes: .6, fade: .8 }) +
    branch(430, 6, .8, LIGHT.day, { seed: 4, flip: -1, bloom: q === 5 ? '#e0a63a' : Q.mid }) + `<rect y="440" width="${W}" height="120" fill="url(#${m})"/></g>` + rim(W, H, q, { r: 14, t: 8 }));
}
export function thingGround(w, h, q) {
  const W = 240, H = 300, Q = QUALITY[q], [a, z] = ground(W, H, q, SEED, { i: 5 }), [g, gd] = rad([[0, '#ffffff', .85], [.5, Q.lit, .55], [1, Q.lit, 0]]);
  return scaled(w, h, W, H, a + `<defs>${gd}</defs>` + peaks(W, H * .86, H * .36, { seed: 'thing', color: Q.deep, count: 3, strokes: .25, fade: .55 }) +
    `<circle cx="${W / 2}" cy="${H * .47}" r="${W * .5}" fill="url(#${g})"/><ellipse cx="${W / 2}" cy="${H * .87}" rx="${W * .3}" ry="9" fill="#140b0a" opacity=".28"/>` + z + rim(W, H, q, { r: 11, t: 6.5 }));
}
// a fighter's frame, in which his picture stands
export const fighterFrame = (w, h, q) => ground(w, h, q, SEED).join('') + rim(w, h, q, { r: 10, t: 5.5 });

/* ---------- icons ---------- */
// o: fragment, count, stars, level
export function icon(family, name, q, o = {}) {
  const W = 110, [a, z] = ground(W, W, q, hash(name));
  let s = a;
  if (family === 'hero') { const t = heroTraits(name, { quality: q, arm: 'none', ...o.know });
  s += place(bust(t), 55 - 462 * .122, o.stars ? -8 : -4, .122); }
  else if (!o.blank) { const p = pick(name, family, q, o), big = p.rot ? 94 : 82;
  s += object(p.glyph, (W - big) / 2, (W - big) / 2 - (o.stars ? 4 : 0), big, o.matter ?? p.matter, p.rot); }
  if (o.stars || o.count) { const [g, gd] = lin([[0, '#140b0a', 0], [1, '#140b0a', .82]]);
  s += `<defs>${gd}</defs><rect y="72" width="110" height="38" fill="url(#${g})"/>`; }
  s += z + rim(W, W, q);
  if (o.fragment) s += `<path d="M0 8Q0 0 8 0H41L34 9L38 16L27 22L26 31L15 32L9 42L0 39Z" fill="#1a1110"/><path d="M2 8Q2 2 8 2H37L31 9L35 15L25 20L24 29L13 30L8 38L2 37Z" fill="#f4e6c4"/>` +
    text('碎', 14.5, 22, 19, { anchor: 'middle', fill: '#8d231a' });
  if (o.stars) s += stars(o.stars, W / 2, 95, o.stars > 5 ? 6.6 : 8);
  if (o.count) s += text(o.count, 101, 100, 23, { anchor: 'end', fill: '#fff', stroke: '#140b0a', sw: 5 });
  if (o.level) s += `<path d="M4 4H48V20Q48 27 41 27H4Z" fill="#140b0a" opacity=".78"/>` +
    text(o.level, 25, 22, 18, { anchor: 'middle', fill: '#ffe9a8' });
  return s;
}

/* ---------- jobs ---------- */
export const JOBS = { atk: ['攻', '#b8321f'], def: ['御', '#2b5c80'], sup: ['医', '#39714a'], ctl: ['谋', '#6d3f86'] };
export function job(k, d) {
  const [c, col] = JOBS[k], r = d / 2;
  return `<circle cx="${r}" cy="${r}" r="${r}" fill="#1a1110"/><circle cx="${r}" cy="${r}" r="${r - 1.5}" fill="${GOLD.mid}"/><circle cx="${r}" cy="${r}" r="${r - 3.6}" fill="${col}"/><path d="M${d * .2} ${d * .42}Q${d * .3} ${d * .16} ${r} ${d * .15}Q${d * .7} ${d * .16} ${d * .8} ${d * .42}Q${r} ${d * .28} ${d * .2} ${d * .42}Z" fill="#fff" opacity=".2"/>` +
    text(c, r, r + d * .2, d * .54, { font: SONG, anchor: 'middle', fill: CREAM });
}

/* ---------- hero card 200 x 280 ---------- */
export function card(name, q, { label = '', job: j, star: st = 0, level, know } = {}) {
  const W = 200, H = 280, Q = QUALITY[q], t = heroTraits(name, { quality: q, ...know }), [a, z] = ground(W, H, q, hash(name), { i: 5 }),
    r = rng('card' + name);
  const [g, gd] = lin([[0, '#140b0a', 0], [.55, '#140b0a', .72], [1, '#140b0a', .9]]), k = .17;
  let s = a + `<circle cx="${n(r.range(104, 128))}" cy="96" r="56" fill="${mix(Q.lit, '#ffffff', .35)}" opacity=".8"/>` +
    place(peaks(W, 226, 120, { seed: name, color: Q.deep, count: 3, strokes: .25, fade: .7 }), 0, 0) + place(bust(t), 100 - 430 * k + 12, 30, k);
  s += (st ? `<defs>${gd}</defs><rect y="206" width="${W}" height="74" fill="url(#${g})"/>` : '') + z + rim(W, H, q, { r: 11, t: 6.5 });
  // name strip: vertical calligraphy on paper (leave label, job, star and level out where the client draws them itself)
  const nm = [...label], fs = nm.length > 3 ? 20 : 23, sh = nm.length * fs * 1.08 + 15;
  if (nm.length) s += `<g transform="translate(13 52)"><path d="M0 2L15 0L32 2V${n(sh - 2)}L16 ${n(sh)}L0 ${n(sh - 3)}Z" fill="#1a1110" opacity=".5" transform="translate(1.5 2)"/><path d="M0 2L15 0L32 2V${n(sh - 2)}L16 ${n(sh)}L0 ${n(sh - 3)}Z" fill="#f8f0dc"/><path d="M2.6 4.5H29.4V${n(sh - 4.5)}H2.6Z" fill="none" stroke="${Q.mid}" stroke-width="1.3"/>` +
    column(nm.join(''), 16, fs * 1.02 + 3, fs, { fill: q === 1 ? '#2a2320' : Q.ink, lead: 1.08 }) + '</g>';
  s += (j ? place(job(j, 38), 10, 9) : '') + (st ? stars(st, 100, 252, 10.5) : '');
  if (level) s += text('Lv.' + level, 188, 32, 18, { anchor: 'end', fill: '#fff', stroke: '#140b0a', sw: 4 });
  return s;
}

/* ---------- large picture 400 x 560: the whole figure steps out of a painted scroll ---------- */
export function large(name, q, { label, know, bare = false, title } = {}) {
  const W = 400, H = 560, Q = QUALITY[q], t = heroTraits(name, { quality: q, ...know }), k = bare ? .222 : .172, c = uid('L'),
    p = mix(PAPER, Q.lit, .35);
  const fig = place(bust(t, true), 200 - 440 * k + 12, bare ? 34 : 26, k);
  if (bare) return fig;                          // transparent: for the menu, dialogues and summoning
  const [g, gd] = rad([[0, '#fffaf0'], [.6, p], [1, mix(p, Q.mid, .35)]], .5, .4, .75), [m, md] = lin([[0, p, 0], [.5, p, .55], [1, p, 1]]);
  let s = `<defs>${gd}${md}<clipPath id="${c}"><path d="${begonia(W, H, 14, 6)}"/></clipPath></defs><g clip-path="url(#${c})"><rect width="${W}" height="${H}" fill="url(#${g})"/><circle cx="226" cy="166" r="118" fill="${q === 5 ? '#e2603f' : Q.soft}" opacity="${q === 5 ? .85 : .75}"/>`;
  s += peaks(W, 400, 230, { seed: name + 1, color: mix(Q.mid, '#8fa3a3', .45), count: 4, strokes: .5, fade: .8 }) + mist(W, 380, 80, p, { seed: 2 }) +
    peaks(W, 500, 200, { seed: name + 2, color: mix(Q.deep, '#5b7072', .3), count: 3, strokes: .6, fade: .8 }) +
      branch(430, 6, .8, LIGHT.day, { seed: 4, flip: -1, bloom: q === 5 ? '#e0a63a' : Q.mid });
  s += fig + `<rect y="440" width="${W}" height="120" fill="url(#${m})"/>` + '</g>' + rim(W, H, q, { r: 14, t: 8 });
  const nm = label;
  if (nm) s += `<g>${column(nm, 44, 74, 42, { font: SONG, fill: '#201a1a', stroke: p, sw: 5, lead: 1.1 })}</g>` +
    place(seal(34, title ?? '侠'), 27, 74 + ([...nm].length - 1) * 46 + 16);
  return s;
}

/* ---------- fighter in battle, 132 x 168, life bar and anger beads included ---------- */
export function fighter(name, q, { label, hp = 1, rage = 2, know, dead = false, job: j } = {}) {
  const W = 132, H = 148, t = heroTraits(name, { quality: q, ...know }), [a, z] = ground(W, H, q, hash(name)), k = .126,
    [g, gd] = lin([[0, '#140b0a', 0], [1, '#140b0a', .85]]), Q = QUALITY[q];
  let s = `<ellipse cx="66" cy="150" rx="62" ry="9" fill="#140b0a" opacity=".4"/>` + a + place(bust(t), 66 - 440 * k + 5, 2, k) +
    `<defs>${gd}</defs><rect y="104" width="${W}" height="44" fill="url(#${g})"/>` + z + rim(W, H, q, { r: 9, t: 4.6 });
  s += text(label ?? name, W / 2, 137, 20, { anchor: 'middle', fill: q === 1 ? '#f1ede4' : Q.lit, stroke: '#140b0a', sw: 4 });
  const f = hp > .35 ? ['#9be08a', '#3f9a4b', '#1d5f32'] : ['#ff9a6a', '#d23a26', '#7d1712'], [b, bd] = lin([[0, f[0]], [.5, f[1]], [1, f[2]]]);
  s += `<defs>${bd}</defs><rect x="4" y="151" width="124" height="13" rx="6.5" fill="#120b0a"/><rect x="6" y="153" width="${n(120 * hp)}" height="9" rx="4.5" fill="url(#${b})"/><rect x="9" y="154" width="${n(Math.max(0, 120 * hp - 6))}" height="2.4" rx="1.2" fill="#fff" opacity=".45"/>`;
  for (let i = 0; i < 4; i++) s += `<path d="M${W - 12} ${18 + i * 15}l6 7l-6 7l-6 -7Z" fill="${i < rage ? '#ffb52e' : '#3a2c28'}" stroke="#140b0a" stroke-width="2"/>`;
  return dead ? `<g opacity=".45">${s}</g>` : s;
}

/* ---------- further frames ---------- */
// a thing as large picture, 240 x 300: equipment, books and pets in their detail and strengthening popups
export function largeThing(name, q, { family = 'equip', W = 240, H = 300, glyph: g0, matter } = {}) {
  const [a, z] = ground(W, H, q, hash(name), { i: 5 }), Q = QUALITY[q], p = pick(name, family, q), big = W * (p.rot ? .94 : .74), cy = H * .47,
    [g, gd] = rad([[0, '#ffffff', .85], [.5, Q.lit, .55], [1, Q.lit, 0]]);
  let s = a + `<defs>${gd}</defs>` + place(peaks(W, H * .86, H * .36, { seed: name, color: Q.deep, count: 3, strokes: .25, fade: .55 }), 0, 0) +
    `<circle cx="${W / 2}" cy="${cy}" r="${W * .5}" fill="url(#${g})"/>` +
    `<ellipse cx="${W / 2}" cy="${H * .87}" rx="${W * .3}" ry="9" fill="#140b0a" opacity=".28"/>` +
      object(g0 ?? p.glyph, (W - big) / 2, cy - big / 2, big, matter ?? p.matter, g0 ? 0 : p.rot)
    .replace(/(stroke="#1c1a1d" stroke-width=")(\d+)/g, (_, a, w) => a + (w > 33 ? w - 16 : w));   // a thinner contour at this size
  return s + z + rim(W, H, q, { r: 11, t: 6.5 });
}
// head of a stage's enemy, 104 x 104; metal 1 copper, 2 silver, 3 gold
const METAL = [null, ['#f0c49a', '#a8683a', '#5b3216'], ['#ffffff', '#a9b4bb', '#566069'], ['#fff2b8', '#dfa832', '#83570f']];
export function boss(name, metal = 1, { know, off = false } = {}) {
  const m = METAL[metal], t = heroTraits(name, { quality: metal + 2, arm: 'none', ...know }),
    [g, gd] = lin([[0, m[0]], [.45, m[1]], [1, m[2]]], 0, 0, .6, 1), c = uid('b'), [p, pd] = rad([[0, '#f6ead0'], [1, mix(m[1], '#6b5136', .35)]]);
  let s = `<defs>${gd}${pd}<clipPath id="${c}"><circle cx="52" cy="52" r="43"/></clipPath></defs><circle cx="52" cy="55" r="51" fill="#140b0a" opacity=".35"/><circle cx="52" cy="52" r="51" fill="#1a1110"/><circle cx="52" cy="52" r="49.4" fill="url(#${g})"/><circle cx="52" cy="52" r="44.4" fill="#1a1110"/><circle cx="52" cy="52" r="43" fill="url(#${p})"/><g clip-path="url(#${c})">${place(bust(t), 52 - 462 * .112, 1, .112)}</g>`;
  for (const a of [45, 135, 225,
    315]) s += `<path d="M52 -3L58 5L52 13L46 5Z" transform="rotate(${a} 52 52)" fill="${m[1]}" stroke="#1a1110" stroke-width="1.6"/>`;
  return off ? `<g opacity=".5">${s}</g>` : s;
}
