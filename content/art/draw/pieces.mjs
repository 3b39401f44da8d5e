// Small things of the interface that are no frame and no object: marks, stamps, chests, wheels, shouts.
import { NUM, SONG, ink, lin, mix, n, place, rad, rng, text, fray } from './core.mjs';
import { CREAM, GOLD, INK, LACQUER, PAPER3, QUALITY, SEAL } from './palette.mjs';
import { begonia, seal } from './ui.mjs';
import { object } from './glyphs.mjs';
import { peaks, puffs } from './scene.mjs';

// light, middle, dark, edge: what stands for a place in a ranking or a kind of row
const TONE = {
  gold: ['#fff0b8', '#e0ac3c', '#8f5d1d', '#5b3a10'],
  silver: ['#f4f6f5', '#b3bec4', '#66727a', '#394148'],
  bronze: ['#f3d0a8', '#b87a45', '#6d3f1f', '#43250f'],
  plain: ['#f3e7c9', '#a98a57', '#6d5433', '#3b2a1c'],
  own: ['#dff0d6', '#5f9a63', '#2f6040', '#1c3a27'],
  red: ['#f6cdbd', '#c4402c', '#7d1d14', '#3a0c08'],
  blue: ['#d3e9f4', '#2f7fbd', '#173f69', '#0d2740'],
  purple: ['#ecd8f2', '#8c45ab', '#472058', '#2a1236'],
  wash: ['#fff6d0', '#cfa552', '#83602c', '#4f3614'],
  grey: ['#d8d4cb', '#8d877c', '#57524a', '#34302b'],
};
const tone = t => TONE[t] ?? [TONE.plain, TONE.gold, TONE.silver, TONE.bronze, TONE.plain][+t] ?? TONE.plain;
const metal = (m, x = 0.7) => lin([[0, m[0]], [0.45, m[1]], [1, m[2]]], 0, 0, x, 1);

/* ---------- grounds ---------- */
// a paper sheet whose rim and wash tell a rank
export function sheet(w, h, [t]) {
  const m = tone(t),
    plain = t === 'plain' || t === '4',
    [p, pd] = lin([
      [0, plain ? '#f8f0dc' : mix('#fbf3df', m[0], 0.75)], [1, plain ? '#efe1c0' : mix('#efe1c0', m[1], 0.32)],
    ]);
  return (
    `<defs>${pd}</defs><path d="${begonia(w, h - 3, 8)}" transform="translate(0 3)" fill="#160b08" ` +
    `opacity=".28"/><path d="${begonia(w, h - 3, 8)}" fill="${m[2]}"/>` +
    `<path d="${begonia(w, h - 3, 8, 2.2)}" fill="url(#${p})"/><path ` +
    `d="${begonia(w, h - 3, 6, 5.4)}" fill="none" stroke="${m[1]}" stroke-width="1.2" opacity=".8"/>`
  );
}
// a dark plate for light writing, on request with a golden rim
export function plate(w, h, [t, rim]) {
  const m = tone(t),
    [g, gd] = lin([[0, mix(m[2], m[1], 0.35)], [1, m[3]]]);
  if (rim === 'gilt')
    return (
      `<defs>${gd}</defs><path d="${begonia(w, h, 10)}" fill="${m[3]}"/>` +
      `<path d="${begonia(w, h, 10, 1.6)}" fill="${GOLD.mid}"/><path d="${begonia(w, h, 9, 4.4)}" ` +
      `fill="${m[3]}"/><path d="${begonia(w, h, 9, 5.4)}" fill="url(#${g})"/>`
    );
  return (
    `<defs>${gd}</defs><path d="${begonia(w, h, 7)}" fill="${m[3]}"/>` +
    `<path d="${begonia(w, h, 7, 1.2)}" fill="${m[1]}"/>` +
    `<path d="${begonia(w, h, 7, 2.8)}" fill="url(#${g})"/>`
  );
}
// behind a row's title: lacquer that runs out to the right
export function titleband(w, h) {
  const across = stops => lin(stops, 0, 0, 1, 0),
    [g, gd] = across([[0, '#98251c'], [0.5, '#98251c'], [1, '#98251c', 0]]),
    [r, rd] = across([[0, GOLD.mid], [0.4, GOLD.mid], [0.95, GOLD.mid, 0]]);
  return (
    `<defs>${gd}${rd}</defs><rect width="${w}" height="${h}" fill="url(#${g})"/>` +
    `<rect y="1.5" width="${w}" height="1.6" fill="url(#${r})"/>` +
    `<rect y="${h - 3}" width="${w}" height="1.6" fill="url(#${r})"/>`
  );
}
// in the upper left corner of a head, for its level
export function levelplate(w, h) {
  return `<path d="M0 0H${w}V${h - 8}Q${w} ${h} ${w - 8} ${h}H0Z" fill="#140b0a" opacity=".78"/>`;
}
export function slot(w, h) {
  return (
    `<path d="${begonia(w, h, 9)}" fill="#6d5433" opacity=".55"/>` +
    `<path d="${begonia(w, h, 9, 2)}" fill="#2b1d17" opacity=".55"/><path d="${begonia(w, h, 8, 7)}" ` +
    `fill="none" stroke="${GOLD.mid}" stroke-width="1.4" opacity=".6" stroke-dasharray="7 5"/>`
  );
}
export function pictureframe(w, h, [t]) {
  const off = t === 'grey',
    [r, rd] = off
      ? lin([[0, '#cfc9bc'], [1, '#6d675f']])
      : lin([[0, GOLD.hi], [0.45, GOLD.mid], [0.55, GOLD.lo], [1, GOLD.mid]]),
    ring = (a, b) => begonia(w, h, 13, a) + begonia(w, h, 11, b);
  return (
    `<defs>${rd}</defs><path d="${ring(0, 12)}" fill-rule="evenodd" ` +
    `fill="${off ? '#3b3833' : LACQUER.edge}"/>` +
    `<path d="${ring(1.5, 10.5)}" fill-rule="evenodd" fill="url(#${r})"/>` +
    `<path d="${ring(4.5, 8.5)}" fill-rule="evenodd" fill="${off ? '#57524a' : LACQUER.mid}"/>`
  );
}
// the speech box of stories: a paper scroll between two rods
export function scroll(w, h) {
  const [p, pd] = lin([[0, '#f9f1dd'], [1, '#ead9b3']]),
    [r, rd] = lin([[0, '#8d231a'], [0.5, '#c4402c'], [1, '#5d1310']]);
  return (
    `<defs>${pd}${rd}</defs><rect y="6" width="${w}" height="${h - 12}" fill="url(#${p})"/>` +
    `<path d="M0 14H${w}M0 ${h - 14}H${w}" stroke="${PAPER3}" stroke-width="1.6"/>` +
    `<rect width="${w}" height="8" fill="url(#${r})"/><rect y="${h - 8}" width="${w}" height="8" ` +
    `fill="url(#${r})"/><path d="M0 9H${w}M0 ${h - 9}H${w}" stroke="${GOLD.mid}" stroke-width="2"/>`
  );
}
// a hanging scroll between two lacquer rods with golden knobs
export function hanging(w, h) {
  const [p, pd] = lin([[0, '#fbf3df'], [1, '#eddcb6']]),
    [r, rd] = lin([[0, '#c4402c'], [0.45, '#8d231a'], [1, '#5d1310']]);
  const rod = y =>
    `<rect x="3" y="${y}" width="${w - 6}" height="17" rx="3" fill="${GOLD.edge}"/>` +
    `<rect x="3" y="${y + 2}" width="${w - 6}" height="13" fill="url(#${r})"/>` +
    [0, w - 12]
      .map(
        x =>
          `<rect x="${x + 0.8}" y="${y - 1}" width="10.4" height="19" rx="4" fill="${GOLD.mid}" ` +
          `stroke="${GOLD.edge}" stroke-width="1.6"/><path d="M${x + 3.6} ${y + 3}V${y + 12}" ` +
          `stroke="${GOLD.hi}" stroke-width="1.6" stroke-linecap="round"/>`
      )
      .join('');
  return (
    `<defs>${pd}${rd}</defs><rect x="10" y="12" width="${w - 17}" height="${h - 14}" fill="#120806" ` +
    `opacity=".4"/><rect x="7" y="10" width="${w - 14}" height="${h - 22}" fill="${GOLD.edge}"/>` +
    `<rect x="9" y="10" width="${w - 18}" height="${h - 22}" fill="url(#${p})"/>${rod(1)}${rod(h - 22)}`
  );
}
// the painted ground of such a scroll: a disc over peaks, in the colours of a quality
export function poster(w, h, [q]) {
  const Q = QUALITY[q],
    [a, ad] = lin([[0, Q.soft], [0.7, mix(Q.soft, '#f6ebd0', 0.6)], [1, '#f6ebd0']]);
  return (
    `<defs>${ad}</defs><rect width="${w}" height="${h}" fill="url(#${a})"/><circle cx="${w * 0.56}" ` +
    `cy="${w * 0.86}" r="${w * 0.4}" fill="${+q === 5 ? '#e8775a' : '#fffaf0'}" opacity=".8"/>` +
    peaks(w, w * 1.9, w * 0.95, {
      seed: 'poster' + q,
      color: mix(Q.deep, Q.soft, 0.4),
      count: 3,
      strokes: 0.3,
      fade: 0.7,
    })
  );
}
export const beak = (w, h) =>
  `<path d="M0 ${h * 0.12}L${w} ${h / 2}L0 ${h * 0.88}Z" fill="#7c5f36"/>` +
  `<path d="M-1 ${h * 0.18}L${w - 4} ${h / 2}L-1 ${h * 0.82}Z" fill="#f4e9cf"/>`;
// a bank; before a figure it lies along his foot, behind him clouds look out at both sides
const BANKS = {
  '': [
    320,
    110,
    [
      [34, 74, 26], [74, 54, 34], [122, 62, 32], [166, 44, 36], [212, 60, 33], [252, 56, 30], [288, 78, 24],
      [62, 82, 24], [104, 86, 22], [148, 84, 24], [192, 86, 22], [236, 84, 22], [126, 78, 22], [170, 78, 24],
      [214, 78, 22],
    ],
    [[74, 54, 16], [166, 46, 18], [246, 58, 15]],
  ],
  front: [
    210,
    190,
    [
      [18, 170, 14], [42, 162, 19], [72, 158, 22], [105, 161, 20], [138, 157, 22], [168, 162, 19],
      [192, 170, 14], [60, 174, 14], [88, 175, 13], [122, 175, 13], [152, 174, 14],
    ],
    [[44, 163, 9], [106, 163, 10], [166, 163, 9]],
  ],
  back: [
    210,
    190,
    [
      [20, 124, 15], [42, 108, 22], [62, 128, 20], [36, 134, 17], [192, 98, 15], [170, 84, 22],
      [150, 104, 20], [174, 110, 17],
    ],
    [[38, 112, 11], [174, 88, 11]],
  ],
};
export function clouds(w, h, [where = ''] = []) {
  const [wide, high, discs, curls] = BANKS[where];
  return `<g transform="scale(${n(w / wide)} ${n(h / high)})">${puffs(discs, curls, where ? 2 : 3)}</g>`;
}
export function brushband(w, h, [colour = '#7d1a12'] = []) {
  const [f, fd] = fray(4, 0.05, 7);
  return (
    `<defs>${fd}</defs><g filter="url(#${f})">` +
    `${ink([[w * 0.02, h * 0.58], [w * 0.3, h * 0.46], [w * 0.7, h * 0.54], [w * 0.98, h * 0.42]], h * 0.8, { color: colour, taper: [0.3, 0.05], seed: 5, wobble: 0.35 })}` +
    `</g>`
  );
}
export function streak(w, h, [colour = '#fff2c0']) {
  const [g, gd] = lin([[0, colour, 0], [0.5, colour, 1], [1, colour, 0]], 0, 0, 1, 0);
  return (
    `<defs>${gd}</defs><ellipse cx="${w / 2}" cy="${h / 2}" rx="${w / 2}" ` +
    `ry="${h / 2}" fill="url(#${g})"/>` +
    `<ellipse cx="${w / 2}" cy="${h / 2}" rx="${w * 0.36}" ry="${h * 0.18}" fill="#fff" opacity=".75"/>`
  );
}

/* ---------- marks ---------- */
// where lines of a tournament's tree meet and nothing can be pressed yet
export const knot = (w, h) =>
  `<path d="M${w / 2} ${h / 2 - 12}L${w / 2 + 12} ${h / 2}L${w / 2} ${h / 2 + 12}` +
  `L${w / 2 - 12} ${h / 2}Z" fill="#2a2227" stroke="#8a7f74" stroke-width="3.4" ` +
  `stroke-linejoin="round"/><circle cx="${w / 2}" cy="${h / 2}" r="3.4" fill="#8a7f74"/>`;
// a medal with two ribbons
export function rankmark(w, h, [t], { text: s }) {
  const m = tone(t),
    c = w / 2,
    r = w * 0.38,
    cy = h * 0.42,
    [g, gd] = metal(m);
  let rays = '';
  for (let i = 0; i < 12; i++)
    rays += `<path d="M${c} ${cy - r - 3}l4 8h-8Z" transform="rotate(${i * 30} ${c} ${cy})" fill="${m[1]}"/>`;
  return (
    `<defs>${gd}</defs>` +
    `<path d="M${c - 15} ${cy + 8}L${c - 19} ${h}L${c - 9} ${h - 7}L${c - 1} ${h - 1}L${c} ${cy}Z` +
    `M${c + 15} ${cy + 8}L${c + 19} ${h}L${c + 9} ${h - 7}L${c + 1} ${h - 1}L${c} ${cy}Z" ` +
    `fill="${LACQUER.mid}" stroke="${LACQUER.edge}" stroke-width="1.6" stroke-linejoin="round"/>` +
    `${rays}<circle cx="${c}" cy="${cy}" r="${r}" fill="${m[3]}"/>` +
    `<circle cx="${c}" cy="${cy}" r="${n(r - 1.8)}" fill="url(#${g})"/>` +
    `<circle cx="${c}" cy="${cy}" r="${n(r * 0.76)}" fill="none" stroke="${m[0]}" stroke-width="1.4"/>` +
    (s
      ? text(s, c, cy + r * 0.42, r * 1.2, {
          font: /\d/.test(s) ? NUM : SONG,
          weight: /\d/.test(s) ? 400 : 700,
          anchor: 'middle',
          fill: '#fffbe8',
          stroke: m[3],
          sw: 4,
        })
      : '')
  );
}
// the print of a seal, a little aslant: done, taken, won; on a slip of paper where the ground is dark
export function stamp(w, h, [t], { text: s }) {
  const c = t === 'grey' ? '#6d675f' : SEAL,
    size = Math.min(h * 0.58, (w * 0.8) / [...s].length),
    [f, fd] = fray(2.2, 0.09, 4);
  return (
    `<defs>${fd}</defs><g filter="url(#${f})" transform="rotate(-6 ${w / 2} ${h / 2})">` +
    `<rect x="${w * 0.06}" y="${h * 0.13}" width="${w * 0.88}" height="${h * 0.74}" rx="5" ` +
    `fill="${t === 'paper' ? '#f4e6c8' : c}" opacity="${t === 'paper' ? 0.94 : 0.14}"/>` +
    `<rect x="${w * 0.06}" y="${h * 0.13}" width="${w * 0.88}" height="${h * 0.74}" rx="5" ` +
    `fill="none" stroke="${c}" stroke-width="3.4"/>` +
    `${text(s, w / 2, h / 2 + size * 0.36, size, { font: SONG, anchor: 'middle', fill: c })}</g>`
  );
}
export function diamond(w, h, [on = 'on']) {
  const [g, gd] = lin(
    on === 'on' ? [[0, '#ffd9c9'], [0.4, '#e2553c'], [1, '#7d1712']] : [[0, '#8a7f70'], [1, '#4b433b']],
    0,
    0,
    0.7,
    1
  );
  return (
    `<defs>${gd}</defs><path d="M${w / 2} 1.5L${w - 1.5} ${h / 2}L${w / 2} ${h - 1.5}L1.5 ${h / 2}Z" ` +
    `fill="url(#${g})" stroke="${on === 'on' ? GOLD.mid : '#2b241f'}" ` +
    `stroke-width="2.4" stroke-linejoin="round"/>` +
    (on === 'on'
      ? `<path d="M${w / 2} ${h * 0.2}L${w * 0.3} ${h / 2}" stroke="#fff" stroke-width="2" ` +
        `stroke-linecap="round" opacity=".7"/>`
      : '')
  );
}
export const ragebead = (w, h) =>
  `<path d="M${w / 2} 1L${w - 1} ${h / 2}L${w / 2} ${h - 1}L1 ${h / 2}Z" fill="#ffb52e" ` +
  `stroke="#140b0a" stroke-width="2"/><path d="M${w / 2} ${h * 0.2}L${w * 0.28} ${h / 2}" ` +
  `stroke="#fff4c0" stroke-width="1.8" stroke-linecap="round"/>`;
export function plus(w, h) {
  const c = w / 2,
    a = w * 0.26;
  return (
    `<circle cx="${c}" cy="${c}" r="${c - 1}" fill="${GOLD.edge}"/>` +
    `<circle cx="${c}" cy="${c}" r="${c - 2.4}" fill="${GOLD.mid}"/>` +
    `<circle cx="${c}" cy="${c}" r="${n(c - 2.4 - w * 0.06)}" fill="#39714a"/>` +
    `<path d="M${c} ${c - a}V${c + a}M${c - a} ${c}H${c + a}" stroke="#fff" ` +
    `stroke-width="${n(w * 0.13)}" stroke-linecap="round"/>`
  );
}
export const equals = (w, h) =>
  `<path d="M${w * 0.2} ${h * 0.36}H${w * 0.8}M${w * 0.2} ${h * 0.64}H${w * 0.8}" stroke="#3b2a1c" ` +
  `stroke-width="${n(h * 0.15)}" stroke-linecap="round"/>`;
export function heart(w, h, [on = 'on']) {
  const d =
    `M${w / 2} ${h * 0.9}C${-w * 0.1} ${h * 0.52} ${w * 0.06} ${h * 0.06} ${w * 0.34} ${h * 0.12}` +
    `Q${w * 0.46} ${h * 0.15} ${w / 2} ${h * 0.3}Q${w * 0.54} ${h * 0.15} ${w * 0.66} ${h * 0.12}` +
    `C${w * 0.94} ${h * 0.06} ${w * 1.1} ${h * 0.52} ${w / 2} ${h * 0.9}Z`;
  return (
    `<path d="${d}" fill="${on === 'on' ? '#d8402c' : '#9c8d78'}" stroke="#2a1510" stroke-width="2.2" ` +
    `stroke-linejoin="round"/><ellipse cx="${w * 0.3}" cy="${h * 0.32}" rx="${w * 0.09}" ` +
    `ry="${h * 0.07}" fill="#fff" opacity=".6"/>`
  );
}
export function ribbon(w, h, a, { text: s }) {
  const [g, gd] = lin([[0, GOLD.hi], [0.5, GOLD.mid], [1, GOLD.lo]]),
    d = i =>
      `M${6 + i} ${i}H${w - 6 - i}L${w - i * 1.6} ${h / 2}L${w - 6 - i} ${h - i}` +
      `H${6 + i}L${i * 1.6} ${h / 2}Z`;
  return (
    `<defs>${gd}</defs><path d="${d(0)}" fill="${GOLD.edge}"/><path d="${d(1.4)}" fill="url(#${g})"/>` +
    text(s, w / 2, h * 0.68, h * 0.56, { anchor: 'middle', fill: '#5b1a0c' })
  );
}
export const discount = (w, h, a, { text: s }) =>
  `<path d="M0 0H${w}V${h * 0.74}L${w / 2} ${h}L0 ${h * 0.74}Z" fill="${SEAL}"/>` +
  `<path d="M3 3H${w - 3}V${h * 0.7}L${w / 2} ${h - 4}L3 ${h * 0.7}Z" fill="none" ` +
  `stroke="#ffd9a8" stroke-width="1.4"/>` +
  text(s, w / 2, h * 0.6, h * 0.5, { anchor: 'middle', fill: '#fff4d6' });
// "VIP 3: twice"
export const doubled = (w, h, [vip]) =>
  `<path d="M0 0H${w}L0 ${h}Z" fill="${SEAL}"/><path d="M0 0H${w}L0 ${h}Z" fill="none" ` +
  `stroke="${GOLD.mid}" stroke-width="2"/><g transform="rotate(-45 ${w * 0.3} ${h * 0.3})">` +
  text('V' + vip, w * 0.32, h * 0.27, h * 0.25, { anchor: 'middle', fill: '#ffe9a8' }) +
  text('双倍', w * 0.32, h * 0.52, h * 0.24, { anchor: 'middle', fill: '#fff4d6' }) +
  '</g>';
export const gradeseal = (w, h, [q]) =>
  `<path d="${begonia(w, h, 5)}" fill="#1a1110"/><path d="${begonia(w, h, 5, 1.4)}" ` +
  `fill="${QUALITY[q].mid}"/><path d="${begonia(w, h, 4, 3.4)}" fill="${QUALITY[q].deep}"/>`;
export function cornerstone(w, h, [q]) {
  const Q = QUALITY[q];
  return (
    `<path d="M0 ${h}L${w} 0V${h}Z" fill="#1a1110"/><path d="M5 ${h - 2}L${w - 2} 5V${h - 2}Z" ` +
    `fill="${Q.mid}"/><path d="M${w * 0.62} ${h * 0.58}l5 5l-5 5l-5 -5Z" fill="${Q.lit}"/>`
  );
}
// the frame around a stage's enemy
export function metalrim(w, h, [t]) {
  const m = TONE[t === 'copper' ? 'bronze' : t],
    [g, gd] = metal(m),
    ring = (a, b) => begonia(w, h, 11, a) + begonia(w, h, 10, b);
  let s =
    `<defs>${gd}</defs><path d="${ring(0, 11)}" fill-rule="evenodd" fill="#1a1110"/>` +
    `<path d="${ring(1.5, 9.5)}" fill-rule="evenodd" fill="url(#${g})"/>` +
    `<path d="${begonia(w, h, 10, 5)}" fill="none" stroke="${m[0]}" stroke-width="1.3" opacity=".8"/>`;
  for (const [x, y] of [[w / 2, 5], [w / 2, h - 5], [5, h / 2], [w - 5, h / 2]])
    s += `<path d="M${x} ${y - 7}l7 7l-7 7l-7 -7Z" fill="${m[1]}" stroke="#1a1110" stroke-width="1.6"/>`;
  return s;
}
export function bubble(w, h) {
  return (
    `<path d="M6 4H${w - 6}Q${w - 1} 4 ${w - 1} 10V${h * 0.64}Q${w - 1} ${h * 0.76} ${w - 8} ${h * 0.76}` +
    `H${w * 0.42}L${w * 0.22} ${h - 2}L${w * 0.24} ${h * 0.76}H8Q1 ${h * 0.76} 1 ${h * 0.64}V10` +
    `Q1 4 6 4Z" fill="#fff7e2" stroke="#3b2a1c" stroke-width="2.4" stroke-linejoin="round"/>` +
    [0.3, 0.5, 0.7].map(x => `<circle cx="${n(w * x)}" cy="${n(h * 0.42)}" r="3.4" fill="${SEAL}"/>`).join('')
  );
}
export function handle(w, h, [to, state]) {
  const d =
      to === 'left'
        ? `M${w} 0H12Q0 0 0 14V${h - 14}Q0 ${h} 12 ${h}H${w}Z`
        : `M0 0H${w - 12}Q${w} 0 ${w} 14V${h - 14}Q${w} ${h} ${w - 12} ${h}H0Z`,
    [g, gd] = lin(state ? [[0, '#5d1310'], [1, '#98251c']] : [[0, '#c4402c'], [1, '#6a1611']]);
  return (
    `<defs>${gd}</defs><path d="${d}" fill="url(#${g})" stroke="${GOLD.mid}" stroke-width="3"/><path ` +
    `d="${to === 'left' ? `M${w * 0.62} ${h * 0.38}L${w * 0.36} ${h / 2}L${w * 0.62} ${h * 0.62}` : `M${w * 0.38} ${h * 0.38}L${w * 0.64} ${h / 2}L${w * 0.38} ${h * 0.62}`}" ` +
    `fill="none" stroke="${CREAM}" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>`
  );
}
export function flag(w, h) {
  return (
    `<path d="M${w * 0.24} 2V${h - 2}" stroke="#3b2a1c" stroke-width="5" stroke-linecap="round"/>` +
    `<path d="M${w * 0.28} 7Q${w * 0.5} 0 ${w * 0.7} 8T${w * 0.96} 9L${w * 0.84} ${h * 0.3}` +
    `L${w * 0.96} ${h * 0.52}Q${w * 0.74} ${h * 0.56} ${w * 0.56} ${h * 0.5}T${w * 0.28} ${h * 0.52}` +
    `Z" fill="#8d877c" stroke="#34302b" stroke-width="2.4" stroke-linejoin="round"/>` +
    text('破', w * 0.6, h * 0.4, h * 0.27, { font: SONG, anchor: 'middle', fill: '#f1ede4' })
  );
}
export function day(w, h, [d, red]) {
  const c = '一二三四五六七'[d - 1],
    [p, pd] = rad([[0, '#fffaf0'], [0.7, '#f3e4c2'], [1, '#d5b987']]);
  return (
    `<defs>${pd}</defs><path d="${begonia(w, h, 12)}" fill="${red ? LACQUER.edge : GOLD.edge}"/>` +
    `<path d="${begonia(w, h, 12, 1.6)}" fill="${red ? '#c4402c' : GOLD.mid}"/>` +
    `<path d="${begonia(w, h, 11, 5)}" fill="url(#${p})"/>` +
    text('第', w / 2, h * 0.3, h * 0.2, { anchor: 'middle', fill: '#7a6547' }) +
    text(c, w / 2, h * 0.66, h * 0.4, { font: SONG, anchor: 'middle', fill: red ? '#b8321f' : '#7a1b12' }) +
    text('天', w / 2, h * 0.88, h * 0.2, { anchor: 'middle', fill: '#7a6547' })
  );
}
export const chapter = (w, h, [k, state]) =>
  plate(w, h, [state === 'on' ? 'red' : 'plain']) +
  text('第' + '一二三四五'[k - 1] + '章', w / 2, h * 0.6, h * 0.3, {
    font: SONG,
    anchor: 'middle',
    fill: state === 'on' ? '#ffe9a8' : '#cbb893',
  });

/* ---------- words of a fight ---------- */
const SHOUT = {
  red: ['#fff0b0', '#ff8a4a', '#7d1108'],
  blue: ['#f2fbff', '#8fc4e8', '#12324f'],
  green: ['#f4ffe8', '#9fdb9a', '#123d1d'],
  gold: ['#fffbe6', '#f3c14b', '#5b3208'],
};
export function shout(w, h, [c], { text: s }) {
  const m = SHOUT[c],
    size = Math.min(h * 0.72, (w * 0.84) / [...s].length),
    [g, gd] = lin([[0, m[0]], [1, m[1]]]);
  return (
    `<defs>${gd}</defs><g transform="rotate(-5 ${w / 2} ${h / 2})">` +
    `${text(s, w / 2, h / 2 + size * 0.36, size, { font: SONG, anchor: 'middle', fill: `url(#${g})`, stroke: m[2], sw: size * 0.24 })}` +
    `</g>`
  );
}
export function change(w, h, [to], { text: s }) {
  const up = to === 'up',
    m = SHOUT[up ? 'green' : 'red'],
    size = h * 0.62,
    x = w * 0.8;
  return (
    text(s, w * 0.36, h / 2 + size * 0.36, size, {
      font: SONG,
      anchor: 'middle',
      fill: m[0],
      stroke: m[2],
      sw: size * 0.24,
    }) +
    `<path ` +
    `d="${up ? `M${x} ${h * 0.08}L${x + 17} ${h * 0.5}H${x + 7}V${h * 0.9}H${x - 7}V${h * 0.5}H${x - 17}Z` : `M${x} ${h * 0.92}L${x + 17} ${h * 0.5}H${x + 7}V${h * 0.1}H${x - 7}V${h * 0.5}H${x - 17}Z`}" ` +
    `fill="${m[1]}" stroke="${m[2]}" stroke-width="5" stroke-linejoin="round" paint-order="stroke"/>`
  );
}

/* ---------- chests, carts, heaps ---------- */
// closed, open with light and gold, or empty
export function chest(w, h, [t, state]) {
  const m = t === 'gold' || t === '3' ? TONE.gold : t === 'silver' || t === '2' ? TONE.silver : TONE.bronze,
    wood =
      t === 'gold' || t === '3'
        ? ['#c4402c', '#7d1d14']
        : t === 'silver' || t === '2'
          ? ['#4d86a8', '#1f4a6b']
          : ['#a3683c', '#5f3a1e'];
  const [b, bd] = lin([[0, wood[0]], [1, wood[1]]]),
    [g, gd] = metal(m),
    [l, ld] = rad([[0, '#fff6c8', 1], [0.5, '#ffd35c', 0.6], [1, '#ffd35c', 0]]);
  const line = `stroke="#1c1a1d" stroke-width="${w > 150 ? 1.3 : 2.6}" stroke-linejoin="round"`,
    band = d => `<path d="${d}" fill="url(#${g})" ${line}/>`;
  const box =
    `<path d="M6 32H64V56Q64 60 60 60H10Q6 60 6 56Z" fill="url(#${b})" ${line}/>` +
    band('M14 32H22V60H14Z') +
    band('M48 32H56V60H48Z');
  let s = `<defs>${bd}${gd}${ld}</defs><ellipse cx="35" cy="60" rx="31" ry="4" fill="#120806" opacity=".35"/>`;
  if (state === 'closed')
    s +=
      box +
      `<path d="M6 32Q6 12 18 12H52Q64 12 64 32Z" fill="url(#${b})" ${line}/>` +
      band('M14 32V15Q16 12 22 12V32Z') +
      band('M48 32V12Q54 12 56 15V32Z') +
      `<path d="M13 19Q16 15 24 15H44" stroke="#fff" stroke-width="2.4" opacity=".4" ` +
      `fill="none" stroke-linecap="round"/>` +
      band('M29 26H41V42L35 46L29 42Z') +
      `<circle cx="35" cy="35" r="2.6" fill="#1c1a1d"/>`;
  else {
    s +=
      `<path d="M9 24Q6 4 18 3H52Q64 4 61 24Z" fill="url(#${b})" ${line}/>` +
      `<path d="M14 23Q13 9 22 8H48Q57 9 56 23Z" fill="#2b120c"/>` +
      `<path d="M4 24H66L64 34H6Z" fill="#2b120c" ${line}/>`;
    if (state === 'open')
      s +=
        `<ellipse cx="35" cy="22" rx="34" ry="22" fill="url(#${l})"/>` +
        [[20, 29], [30, 25], [41, 25], [50, 29], [35, 30]]
          .map(
            ([x, y]) =>
              `<ellipse cx="${x}" cy="${y}" rx="8" ry="5.4" fill="#ffd75e" stroke="#8f5a14" ` +
              `stroke-width="2"/><path d="M${x - 4} ${y - 2}q3 -3 6 -1.6" stroke="#fff6cf" ` +
              `stroke-width="1.6" fill="none"/>`
          )
          .join('');
    s += box;
  }
  return `<g transform="scale(${n((w / 70) * 100) / 100})">${s}</g>`;
}
// what a furnace stands in: a ring of bronze in the floor and a pit of embers; its lip hides where the flames
// begin
export function hearth(w, h, [part]) {
  const c = w / 2,
    y = h * 0.79,
    rx = w * 0.31,
    ry = h * 0.15,
    [pit, pd] = rad([[0, '#ffcf5a'], [0.35, '#f0712a'], [0.75, '#7d2312'], [1, '#2b110c']]),
    [stone, sd] = lin([[0, '#b59a70'], [1, '#7a5d40']]),
    r = rng('hearth');
  const lip =
    `M${n(c - rx)} ${n(y)}A${n(rx)} ${n(ry)} 0 0 0 ${n(c + rx)} ${n(y)}h18` +
    `A${n(rx + 18)} ${n(ry + 16)} 0 0 1 ${n(c - rx - 18)} ${n(y)}Z`;
  if (part === 'lip')
    return (
      `<defs>${sd}</defs><path d="${lip}" fill="url(#${stone})" stroke="#1c1a1d" ` +
      `stroke-width="3" stroke-linejoin="round"/>` +
      [-0.7, -0.35, 0, 0.35, 0.7]
        .map(k => {
          const a = Math.sqrt(1 - k * k);
          return (
            `<path d="M${n(c + k * rx)} ${n(y + a * ry)}` +
            `L${n(c + k * (rx + 18))} ${n(y + a * (ry + 16))}" stroke="#1c1a1d" stroke-width="2.4"/>`
          );
        })
        .join('')
    );
  let s =
    `<defs>${pd}${sd}</defs>` +
    [[11, GOLD.edge], [7, GOLD.lo], [2, GOLD.mid]]
      .map(
        ([t, o]) =>
          `<ellipse cx="${c}" cy="${h / 2}" rx="${c - 8}" ry="${h / 2 - 8}" fill="none" ` +
          `stroke="${o}" stroke-width="${t}" opacity=".38"/>`
      )
      .join('');
  s +=
    `<ellipse cx="${c}" cy="${n(y)}" rx="${n(rx + 18)}" ry="${n(ry + 14)}" fill="url(#${stone})" ` +
    `stroke="#1c1a1d" stroke-width="3"/><ellipse cx="${c}" cy="${n(y)}" rx="${n(rx)}" ry="${n(ry)}" ` +
    `fill="url(#${pit})" stroke="#1c1a1d" stroke-width="3"/>`;
  for (let i = 0; i < 26; i++) {
    const a = r() * 6.28,
      q = Math.sqrt(r()) * 0.9;
    s +=
      `<circle cx="${n(c + Math.cos(a) * q * rx)}" ` +
      `cy="${n(y + Math.sin(a) * q * ry)}" r="${n(r.range(3, 7))}" ` +
      `fill="${r.pick(['#2b110c', '#4a1a10', '#ff9a3c', '#ffd35c'])}" opacity=".85"/>`;
  }
  return s;
}
export function ingots(w, h, [k]) {
  const rows = { 1: [1], 2: [2], 3: [2, 1], 4: [3, 1], 6: [3, 2, 1], 9: [4, 3, 2] }[k],
    size = w / (Math.max(...rows) * 0.8 + 0.5);
  return rows
    .map((count, r) =>
      Array.from({ length: count }, (_, i) =>
        object(
          { thing: 'gold', label: '元宝', family: 'item', q: 3 },
          w / 2 + (i - (count - 1) / 2) * size * 0.82 - size / 2,
          h / 2 - size / 2 + (rows.length - 1 - 2 * r) * size * 0.21,
          size
        )
      ).join('')
    )
    .join('');
}
export function cart(w, h, [q, look]) {
  const Q = QUALITY[q],
    name = { thing: 'cart', label: ['', '木车', '翠车', '蓝车', '紫车', '金车'][q], family: 'item', q: +q };
  if (look !== 'card')
    return (
      (look === 'own'
        ? `<ellipse cx="${w / 2}" cy="${h - 10}" rx="${w * 0.46}" ry="12" fill="#ffd35c" opacity=".75"/>`
        : '') + object(name, (w - h) / 2, 0, h)
    );
  const [g, gd] = rad([[0, Q.lit], [0.5, Q.lit], [1, Q.soft]]);
  return (
    `<defs>${gd}</defs><path d="${begonia(w, h, 11)}" fill="#1a1110"/>` +
    `<path d="${begonia(w, h, 11, 2)}" fill="${Q.mid}"/>` +
    `<path d="${begonia(w, h, 10, 7)}" fill="url(#${g})"/>` +
    object(name, (w - 104) / 2, 30, 104)
  );
}

/* ---------- wheels and boards of the events ---------- */
export function wheel(w) {
  const c = w / 2,
    r = c - 6,
    [rim, rimDef] = lin([[0, GOLD.hi], [0.45, GOLD.mid], [0.55, GOLD.lo], [1, GOLD.mid]]);
  let s =
    `<defs>${rimDef}</defs><circle cx="${c}" cy="${c + 5}" r="${r}" fill="#120806" opacity=".4"/>` +
    `<circle cx="${c}" cy="${c}" r="${r}" fill="${GOLD.edge}"/><circle cx="${c}" cy="${c}" ` +
    `r="${r - 2}" fill="url(#${rim})"/><circle cx="${c}" cy="${c}" r="${r - 6}" fill="${LACQUER.mid}"/>` +
    `<circle cx="${c}" cy="${c}" r="${r - 15}" fill="${GOLD.edge}"/>`;
  for (let i = 0; i < 10; i++) {
    const a = ((i - 0.5) / 10) * Math.PI * 2,
      b = ((i + 0.5) / 10) * Math.PI * 2,
      R = r - 17,
      p = (t, q) => `${n(c + Math.sin(t) * q)} ${n(c - Math.cos(t) * q)}`;
    s +=
      `<path d="M${c} ${c}L${p(a, R)}A${R} ${R} 0 0 1 ${p(b, R)}Z" ` +
      `fill="${i % 2 ? '#f4e9cf' : '#ecd3a0'}" stroke="${GOLD.lo}" stroke-width="2"/>`;
  }
  for (let i = 0; i < 30; i++) {
    const a = (i / 30) * Math.PI * 2;
    s +=
      `<circle cx="${n(c + Math.sin(a) * (r - 10.5))}" cy="${n(c - Math.cos(a) * (r - 10.5))}" r="2.8" ` +
      `fill="${i % 3 ? '#ffe08a' : '#fffbe0'}"/>`;
  }
  return s;
}
export function wheelhub(w) {
  const c = w / 2,
    [g, gd] = rad([[0, '#cf4a33'], [0.6, '#a32a1e'], [1, '#6a1611']], 0.42, 0.3, 0.75),
    [rim, rimDef] = lin([[0, GOLD.hi], [0.45, GOLD.mid], [0.55, GOLD.lo], [1, GOLD.mid]]);
  return (
    `<defs>${gd}${rimDef}</defs><circle cx="${c}" cy="${c}" r="${c - 2}" fill="${GOLD.edge}"/>` +
    `<circle cx="${c}" cy="${c}" r="${c - 3.6}" fill="url(#${rim})"/>` +
    `<circle cx="${c}" cy="${c}" r="${c - 9}" fill="url(#${g})"/><circle cx="${c}" cy="${c}" ` +
    `r="${c - 14}" fill="none" stroke="${GOLD.mid}" stroke-width="1.4" opacity=".7"/>`
  );
}
export function radiance(w, h) {
  const [g, gd] = rad([[0, '#ffe9a8', 0.9], [0.6, '#ffce6a', 0.35], [1, '#ffce6a', 0]]);
  let s = '';
  for (let i = 0; i < 18; i++)
    s +=
      `<path d="M${w / 2} ${h / 2}L${n(w / 2 - w * 0.05)} 0H${n(w / 2 + w * 0.05)}Z" ` +
      `transform="rotate(${i * 20} ${w / 2} ${h / 2})" fill="url(#${g})" opacity=".7"/>`;
  return `<defs>${gd}</defs>${s}<circle cx="${w / 2}" cy="${h / 2}" r="${w / 2}" fill="url(#${g})"/>`;
}
export function ribbonband(w, h) {
  const [g, gd] = lin([[0, '#cf4a33'], [0.5, '#a32a1e'], [1, '#6a1611']]),
    e = 46;
  return (
    `<defs>${gd}</defs><path d="M0 ${h * 0.26}H${e + 20}V${h}H0L16 ${h * 0.62}Z` +
    `M${w} ${h * 0.26}H${w - e - 20}V${h}H${w}L${w - 16} ${h * 0.62}Z" fill="#5d1310" ` +
    `stroke="${GOLD.lo}" stroke-width="2"/><path d="M${e} 2H${w - e}V${h * 0.8}H${e}Z" ` +
    `fill="url(#${g})" stroke="${GOLD.mid}" stroke-width="2.6"/>`
  );
}

/* ---------- true qi and meridians ---------- */
export function orbboard(w, h, [q] = []) {
  const c = w / 2,
    [g, gd] = rad([[0, '#5577a0'], [0.5, '#2b4570'], [1, '#131f40']], 0.5, 0.4, 0.62),
    rim = q ? QUALITY[q] : { mid: GOLD.mid, soft: GOLD.hi };
  return (
    `<defs>${gd}</defs><circle cx="${c}" cy="${c}" r="${c - 2}" fill="${GOLD.edge}"/>` +
    `<circle cx="${c}" cy="${c}" r="${c - 3.4}" fill="${GOLD.mid}"/>` +
    `<circle cx="${c}" cy="${c}" r="${c - 5.4}" fill="#17203c"/>` +
    `<circle cx="${c}" cy="${c}" r="${c - 8}" fill="url(#${g})" stroke="${rim.mid}" stroke-width="5"/>` +
    `<circle cx="${c}" cy="${c}" r="${c - 10.6}" fill="none" stroke="${rim.soft}" ` +
    `stroke-width="1" opacity=".8"/>` +
    `<path d="M${c - 30} ${c + 26}q15 6 30 0t30 0M${c - 18} ${c + 35}q9 4 18 0t18 0" fill="none" ` +
    `stroke="#a9c2e4" stroke-width="1.6" stroke-linecap="round" opacity=".5"/>`
  );
}
export const orbnumber = w =>
  `<circle cx="${w / 2}" cy="${w / 2}" r="${w / 2 - 1}" fill="${GOLD.mid}"/>` +
  `<circle cx="${w / 2}" cy="${w / 2}" r="${w / 2 - 3}" fill="#3a0c08"/>`;
// a star on the cloth of the meridians, and the ring it sits in
export function acupoint(w, h, [kind, state]) {
  const c = w / 2,
    on = state === 'on';
  if (kind === 'board') {
    const [g, gd] = rad(on ? [[0, '#c4402c'], [1, '#4a0f0d']] : [[0, '#3d3346'], [1, '#19131f']]);
    let rays = '';
    for (let i = 0; i < 8; i++)
      rays +=
        `<path d="M${c} 0L${c + 6} 11H${c - 6}Z" transform="rotate(${i * 45} ${c} ${c})" ` +
        `fill="${on ? GOLD.hi : '#7c6a55'}"/>`;
    return (
      `<defs>${gd}</defs>${rays}<circle cx="${c}" cy="${c}" r="${c - 6}" fill="#160c14"/>` +
      `<circle cx="${c}" cy="${c}" r="${c - 7.6}" fill="${on ? GOLD.mid : '#8a7458'}"/>` +
      `<circle cx="${c}" cy="${c}" r="${c - 11}" fill="url(#${g})"/>`
    );
  }
  const k = {
      closed: ['#a59a8c', '#5a5048', 0.52],
      next: ['#fffbe0', '#e0a63a', 0.95],
      open: ['#fff0d0', '#ff9a5a', 0.84],
      full: ['#ffffff', '#ffd35c', 1],
    }[kind],
    [g, gd] = rad([[0, k[0]], [1, k[1]]], 0.5, 0.5, 0.5),
    r = (c - 1) * k[2],
    [l, ld] = rad([[0, k[0], 0.8], [1, k[1], 0]]),
    star = q =>
      `<path d="M${c} ${n(c - q)}Q${c + 2.4} ${c - 2.4} ${n(c + q)} ${c}` +
      `Q${c + 2.4} ${c + 2.4} ${c} ${n(c + q)}Q${c - 2.4} ${c + 2.4} ${n(c - q)} ${c}` +
      `Q${c - 2.4} ${c - 2.4} ${c} ${n(c - q)}Z" fill="url(#${g})"`;
  return (
    `<defs>${gd}${ld}</defs>` +
    (kind === 'closed' ? '' : `<circle cx="${c}" cy="${c}" r="${c - 1}" fill="url(#${l})"/>`) +
    `${star(r)}/>` +
    (kind === 'full' || kind === 'next' ? `${star(r * 0.62)} transform="rotate(45 ${c} ${c})"/>` : '') +
    `<circle cx="${c}" cy="${c}" r="${n(r * 0.3)}" fill="${k[0]}"/>`
  );
}

/* ---------- cards ---------- */
export function cardback(w, h) {
  const [g, gd] = lin([[0, '#a33325'], [0.5, '#7b1d16'], [1, '#4a100d']]),
    c = w / 2,
    m = h / 2;
  let s = '';
  for (let i = 0; i < 6; i++)
    s +=
      `<path d="M${c} ${m - 58}Q${c + 22} ${m - 30} ${c} ${m - 14}Q${c - 22} ${m - 30} ${c} ${m - 58}Z" ` +
      `transform="rotate(${i * 60} ${c} ${m})" fill="none" stroke="${GOLD.mid}" stroke-width="2.4"/>`;
  return (
    `<defs>${gd}</defs><path d="${begonia(w, h, 12)}" fill="#1a1110"/>` +
    `<path d="${begonia(w, h, 12, 2)}" fill="${GOLD.mid}"/>` +
    `<path d="${begonia(w, h, 11, 6)}" fill="url(#${g})"/><path d="${begonia(w, h, 10, 13)}" ` +
    `fill="none" stroke="${GOLD.mid}" stroke-width="1.6" opacity=".8"/>${s}` +
    `<circle cx="${c}" cy="${m}" r="72" fill="none" stroke="${GOLD.mid}" stroke-width="2"/>` +
    place(seal(40, '侠'), c - 20, m - 20)
  );
}
export function cardface(w, h) {
  const [p, pd] = rad([[0, '#fffaf0'], [0.7, '#f3e4c2'], [1, '#d5b987']]);
  return (
    `<defs>${pd}</defs><path d="${begonia(w, h, 11)}" fill="#1a1110"/>` +
    `<path d="${begonia(w, h, 11, 2)}" fill="${GOLD.mid}"/>` +
    `<path d="${begonia(w, h, 10, 6)}" fill="url(#${p})"/>` +
    `<path d="${begonia(w, h, 9, 11)}" fill="none" stroke="#b9935a" stroke-width="1.4"/>`
  );
}
// the name of a great move, called out while its master shows himself
export function call(w, h, a, { text: s }) {
  const size = Math.min(h * 0.74, (w * 0.9) / [...s].length),
    [g, gd] = lin([[0, '#fffbe6'], [0.5, '#f9dd8a'], [1, '#d98f2a']]);
  return (
    `<defs>${gd}</defs>` +
    `${text(s, w / 2, h / 2 + size * 0.36, size, { font: SONG, anchor: 'middle', fill: `url(#${g})`, stroke: '#5d1310', sw: size * 0.2 })}`
  );
}

/* ---------- the inn ---------- */
// a bed in its alcove, with a paper window that is right at any hour; two curtains close it
export function bed(w, h) {
  const [a, ad] = lin([[0, '#2c3a5c'], [1, '#51304a']]),
    [l, ld] = lin([[0, '#b23a28'], [1, '#6d1a12']]),
    [q, qd] = lin([[0, '#5d9a94'], [1, '#2f5f66']]),
    [m, md] = rad([[0, '#fffaf0'], [0.6, '#f6e8c6'], [1, '#dcc493']]);
  const box = (x, y, W, H, c, o = '') =>
      `<rect x="${x}" y="${y}" width="${W}" height="${H}" fill="${c}" ` +
      `stroke="${INK}" stroke-width="3" ${o}/>`,
    line = (d, c = GOLD.mid, k = 2) => `<path d="${d}" fill="none" stroke="${c}" stroke-width="${k}"/>`;
  const drape =
    `<path d="M66 78H150Q140 170 86 222Q78 290 92 348H66Z" fill="#a32a1e" ` +
    `stroke="${INK}" stroke-width="3"/>` +
    line(
      'M88 80Q96 160 78 214M112 80Q112 160 84 218M132 80Q128 150 88 218M76 232Q72 290 80 346',
      '#6d1a12',
      3
    ) +
    box(64, 214, 30, 13, GOLD.mid, 'rx="4"');
  let fringe = '';
  for (let x = 44; x < w - 46; x += 16)
    fringe += `<path d="M${x} 76h16l-8 15Z" fill="${GOLD.mid}" stroke="${GOLD.edge}" stroke-width="1.4"/>`;
  const carved = x =>
    `<path d="${begonia(128, 36, 7)}" transform="translate(${x} 366)" fill="#4a1210" ` +
    `stroke="${GOLD.mid}" stroke-width="2"/>` +
    `<path d="M${x + 64} 372l12 12l-12 12l-12 -12Z" fill="${GOLD.mid}"/>`;
  return (
    `<defs>${ad}${ld}${qd}${md}</defs>` +
    `<ellipse cx="${w / 2}" cy="${h - 8}" rx="${w / 2 - 8}" ry="8" fill="#120806" opacity=".4"/>` +
    box(60, 60, w - 120, 300, `url(#${a})`) +
    `<circle cx="${w / 2}" cy="176" r="70" fill="url(#${m})" stroke="#7a4a2a" stroke-width="9"/>` +
    line(
      [-22, 22].map(d => `M${w / 2 + d} 110V242M${w / 2 - 66} ${176 + d}H${w / 2 + 66}`).join(''),
      '#7a4a2a',
      4
    ) +
    line(`M${w / 2 - 22} 176H${w / 2 - 68}M${w / 2 + 22} 176H${w / 2 + 68}`, '#7a4a2a', 3) +
    line(`M${w / 2} 154V108M${w / 2} 198V244`, '#7a4a2a', 3) +
    `<rect x="96" y="268" width="92" height="44" rx="14" fill="#f3e4c2" stroke="${INK}" stroke-width="3"/>` +
    line('M112 270V310M172 270V310', '#b8321f', 5) +
    `<path d="M70 350V306Q120 288 190 300Q320 262 ${w - 70} 300V350Z" fill="url(#${q})" ` +
    `stroke="${INK}" stroke-width="3"/><path d="M150 303Q182 296 210 297Q196 322 202 350H156` +
    `Q146 326 150 303Z" fill="#f3e4c2" stroke="${INK}" stroke-width="2.4"/>` +
    line('M250 292Q246 320 252 348M310 284Q308 316 312 348M372 286Q372 318 374 348', '#244a52', 2.4) +
    drape +
    `<g transform="translate(${w} 0) scale(-1 1)">${drape}</g>` +
    box(34, 346, w - 68, 62, `url(#${l})`) +
    line(`M38 352H${w - 38}M38 402H${w - 38}`) +
    carved(52) +
    carved(196) +
    carved(340) +
    box(46, 408, 26, 14, '#4a1210') +
    box(w - 72, 408, 26, 14, '#4a1210') +
    box(44, 60, 24, 288, `url(#${l})`) +
    box(w - 68, 60, 24, 288, `url(#${l})`) +
    line(`M50 66V344M${w - 50} 66V344`) +
    fringe +
    `<path d="M20 76Q34 60 30 34Q${w / 2} -6 ${w - 30} 34Q${w - 34} 60 ${w - 20} 76Z" ` +
    `fill="url(#${l})" stroke="${INK}" stroke-width="3"/>` +
    line(`M36 70H${w - 36}M44 40Q${w / 2} 4 ${w - 44} 40`) +
    `<path d="M${w / 2} 28l14 14l-14 14l-14 -14Z" fill="${GOLD.mid}" stroke="${GOLD.edge}" stroke-width="2"/>`
  );
}
export function curtain(w, h) {
  const [g, gd] = lin([[0, '#8d231a'], [0.5, '#c4402c'], [1, '#8d231a']], 0, 0, 1, 0);
  let s = `<defs>${gd}</defs>`;
  for (let x = 0; x < w; x += 25)
    s +=
      `<rect x="${x}" width="25.5" height="${h}" fill="url(#${g})"/>` +
      `<path d="M${x + 1} 0V${h}" stroke="#5d1310" stroke-width="2"/>`;
  return (
    s +
    `<rect y="${h - 26}" width="${w}" height="12" fill="${GOLD.mid}"/>` +
    `<rect y="${h - 14}" width="${w}" height="14" fill="#6d1a12"/>`
  );
}
