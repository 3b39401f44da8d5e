// Where true qi is gathered, and the cloth on which the meridians are charted. Drawn for any height.
import { ink, lin, mix, n, place, poly, rad, rng, smooth } from './core.mjs';
import { GOLD, INK } from './palette.mjs';
import { THINGS } from './landmarks.mjs';
import { LIGHT, crag, disc, fibres, mist, pavilion, peaks, pine, sky, stars } from './scene.mjs';

const glow = (x, y, rx, ry, c, o = 0.7) => {
  const [g, d] = rad([[0, c, o], [0.45, c, o * 0.45], [1, c, 0]]);
  return `<defs>${d}</defs><ellipse cx="${n(x)}" cy="${n(y)}" rx="${n(rx)}" ry="${n(ry)}" fill="url(#${g})"/>`;
};

// The nine seats of the ring: x, y, scale. Whoever sits there stands at the same places in
// spirit_scene.layout.
const SEATS = [
  [226, 110, 0.3], [112, 126, 0.4], [62, 164, 0.5], [166, 202, 0.6], [320, 218, 0.7], [474, 202, 0.6],
  [578, 164, 0.5], [528, 126, 0.4], [414, 110, 0.3],
];

// a lotus on its leaf, with a lamp in its heart
function lotus(x, y, k) {
  const petal = (a, lean, h, c) =>
    `<path d="M${a - 15} 2Q${a - 20 + lean * 0.5} ${-h * 0.6} ${a + lean} ${-h}` +
    `Q${a + 20 + lean * 0.5} ${-h * 0.6} ${a + 15} 2Z" fill="${c}" stroke="${INK}" ` +
    `stroke-width="3.4" stroke-linejoin="round"/>`;
  let s =
    `<ellipse cy="14" rx="104" ry="22" fill="#060c1c" opacity=".45"/>` +
    `<ellipse cy="6" rx="100" ry="23" fill="#2b5a58" stroke="${INK}" stroke-width="4"/>` +
    `<path d="M-94 6H94M-58 -10L58 22M58 -10L-58 22" stroke="#1b3f43" stroke-width="3"/>`;
  for (const [a, lean, h, c] of [[-20, -8, 40, '#b96a74'], [20, 8, 40, '#b96a74'], [0, 0, 44, '#c77c80']])
    s += petal(a, lean, h, c);
  s += glow(0, -26, 34, 30, '#fff0b0', 1);
  for (const [a, lean, h, c] of [
    [-52, -30, 22, '#e3a196'], [52, 30, 22, '#e3a196'], [-34, -18, 30, '#efb9a8'], [34, 18, 30, '#efb9a8'],
    [0, 0, 22, '#f7d0bb'],
  ])
    s += petal(a, lean, h, c);
  return (
    glow(x, y + 6 * k, 150 * k, 56 * k, '#ffd98a', 0.5) +
    place(s, x, y, k * 0.8) +
    glow(x, y - 22 * k, 76 * k, 60 * k, '#ffd98a', 0.4)
  );
}

// A lake at night: nine lotus lamps in a ring around a spring of light, and far water below.
export function lamplake(w, h) {
  const L = LIGHT.night,
    top = 96,
    r = rng('lamplake'),
    [g, d] = lin([[0, '#56709a'], [0.05, '#34517d'], [0.17, '#1d3259'], [0.42, '#131f40'], [1, '#0e1630']]);
  let s = place(sky(w, 190, L), 0, 0) + stars(w, 70, 'qi') + disc(498, 44, 21, L);
  s +=
    peaks(w, top + 2, 74, { seed: 'q1', color: L.peaks[0], count: 7, strokes: 0.3 }) +
    mist(w, top - 8, 22, L.mist, { seed: 3, opacity: 0.6 }) +
    peaks(w, top + 8, 44, { seed: 'q5', color: L.peaks[2], count: 6, strokes: 0.4 });
  s +=
    `<defs>${d}</defs><rect y="${top}" width="${w}" height="${h - top}" fill="url(#${g})"/>` +
    mist(w, top + 4, 18, L.mist, { seed: 5, opacity: 0.55 });
  for (let i = 0; i < 90; i++) {
    const y = top + 10 + Math.pow(i / 90, 1.5) * (h - top),
      q = r.range(26, 60 + i * 1.5),
      x = r.range(-30, w - 20);
    s += ink([[x, y], [x + q / 2, y + r.range(-2, 2)], [x + q, y]], r.range(1, 2.6), {
      color: r.chance(0.6) ? '#a9c2e4' : '#0a1228',
      taper: [0, 0],
      seed: i,
      opacity: n(0.3 - i * 0.0018),
    });
  }
  // the spring: rings that widen, and the light that rises from it
  for (const [a, o] of [[0.34, 0.6], [0.6, 0.4], [1, 0.28]])
    s +=
      `<ellipse cx="320" cy="164" rx="${n(270 * a)}" ry="${n(56 * a)}" fill="none" stroke="#d5ecf0" ` +
      `stroke-width="1.6" opacity="${o}"/>`;
  s +=
    glow(320, 164, 250, 60, '#8ff0d8', 0.5) +
    glow(320, 76, 54, 118, '#bff5e4', 0.55) +
    glow(320, 64, 22, 130, '#f4fff0', 0.6) +
    glow(320, 164, 66, 20, '#ffffff', 0.9);
  for (const [side, from] of [[1, 0], [-1, 30], [1, 62], [-1, 96]])
    s += ink(
      [
        [320 + side * 44, 158 - from], [320 - side * 8, 146 - from], [320 - side * 34, 128 - from],
        [320 + side * 4, 112 - from],
      ],
      4.5,
      { color: '#e4fff2', taper: [0, 0], seed: from, opacity: 0.5 }
    );
  for (const i of [0, 8, 1, 7, 2, 6, 3, 5, 4]) s += lotus(...SEATS[i]);
  // lamps that have drifted off
  for (const [x, y, k] of [
    [36, 262, 0.2], [604, 276, 0.22], [22, 420, 0.16], [622, 560, 0.18], [14, 760, 0.16], [628, 900, 0.17],
  ])
    s +=
      glow(x, y, 130 * k, 60 * k, '#ffd98a', 0.7) +
      `<path d="M${x} ${n(y - 60 * k)}Q${n(x + 26 * k)} ${n(y - 26 * k)} ${x} ${y}` +
      `Q${n(x - 26 * k)} ${n(y - 26 * k)} ${x} ${n(y - 60 * k)}Z" fill="#fff0c0"/>`;
  for (const [x, y, k] of [
    [112, 470, 0.36], [520, 590, 0.42], [84, 760, 0.46], [290, 868, 0.44], [130, 1000, 0.52], [530, 1120, 0.5],
  ])
    s += `<g opacity=".75">${lotus(x, y, k)}</g>`;
  return s;
}

// The lake's near shore, where nothing floats yet: a house on its rock, a boat, and lamps that have come in.
export function lakeshore(w, h) {
  const L = LIGHT.night,
    r = rng('lakeshore'),
    foot = h - 92,
    [g, d] = lin([[0, '#121c3c', 0], [0.4, '#121c3c', 1], [1, '#0e1630', 1]]);
  let s =
    `<defs>${d}</defs><rect width="${w}" height="${h}" fill="url(#${g})"/>` +
    mist(w, foot - 22, 46, L.mist, { seed: 11, opacity: 0.28 }) +
    crag(300, foot + 16, 320, 92, 'shore', L.peaks[3]) +
    pine(596, foot - 6, 0.44, L, { seed: 5 }) +
    pine(330, foot + 4, 0.3, L, { seed: 8, flip: -1 }) +
    pavilion(462, foot - 10, 0.82, L, 2, true) +
    glow(462, foot + 34, 170, 34, '#ffc86a', 0.34);
  for (let i = 0; i < 22; i++) {
    const y = foot + 14 + i * 3.4,
      x = r.range(330, 500),
      q = r.range(30, 100);
    s += ink([[x, y], [x + q / 2, y + r.range(-1, 1)], [x + q, y]], r.range(1.2, 2.6), {
      color: r.chance(0.6) ? '#ffd98a' : '#a9c2e4',
      taper: [0, 0],
      seed: i,
      opacity: n(0.5 - i * 0.016),
    });
  }
  s +=
    glow(128, foot - 2, 120, 34, '#ffd98a', 0.35) +
    place(THINGS.boat(L), 128, foot, 1.5) +
    place(THINGS.lantern(L), 92, foot - 4, 0.9);
  for (const [x, y, k] of [[250, h - 62, 0.5], [560, h - 38, 0.66], [78, h - 30, 0.74]]) s += lotus(x, y, k);
  for (const [x, k] of [[14, 1.3], [182, 1], [392, 0.9], [626, 1.3]])
    s += place(THINGS.reeds(L), x, h + 2, k);
  return s;
}

// Dyed cloth with the night sky woven into it, on which a meridian is charted. May be stretched.
export function silk(w, h, dye) {
  const c = mix({ lacquer: '#6d1c2c', indigo: '#23497a', pine: '#1f5c50' }[dye], '#120f22', 0.38),
    r = rng('silk' + dye),
    [g, d] = rad([[0, mix(c, '#ffe9c0', 0.2)], [0.45, c], [1, mix(c, '#090812', 0.72)]], 0.5, 0.38, 0.78);
  let s =
    `<defs>${d}</defs><rect width="${w}" height="${h}" fill="url(#${g})"/>` +
    `<g opacity=".4">${fibres(w, h, 4, '#000000', 0.5)}</g>`;
  for (let i = 0; i < 150; i++)
    s +=
      `<circle cx="${n(r() * w)}" cy="${n(r() * h)}" r="${n(r.range(0.6, 1.9))}" fill="#fff3cf" ` +
      `opacity="${n(r.range(0.15, 0.75))}"/>`;
  return s;
}

// The sky's wheel: three rings, twenty-eight lodges, the eight signs.
export function skywheel(w) {
  const c = w / 2,
    r = rng('skywheel'),
    ring = (q, width, o, dash) =>
      `<circle cx="${c}" cy="${c}" r="${n(q)}" fill="none" stroke="${GOLD.mid}" ` +
      `stroke-width="${width}" opacity="${o}"${dash ? ` stroke-dasharray="${dash}"` : ''}/>`;
  let s =
    ring(c - 4, 2.4, 0.8) +
    ring(c - 10, 1, 0.6) +
    ring(c - 44, 1, 0.6) +
    ring(c - 50, 2, 0.7) +
    ring(c * 0.5, 1.4, 0.45, '2 7');
  for (let i = 0; i < 28; i++)
    s +=
      `<path d="M${c} 10V44" transform="rotate(${n((i * 360) / 28)} ${c} ${c})" stroke="${GOLD.mid}" ` +
      `stroke-width="1" opacity=".5"/>`;
  // between the lines, the lodges: a few stars each, joined
  for (let i = 0; i < 28; i++) {
    const pts = Array.from({ length: r.int(2, 4) }, (_, k, all) => [
      c + r.range(-19, 19),
      27 + r.range(-10, 10),
    ]).sort((a, b) => a[0] - b[0]);
    s +=
      `<g transform="rotate(${n(((i + 0.5) * 360) / 28)} ${c} ${c})" opacity=".8">` +
      `<path d="M${pts.map(q => q.map(n).join(' ')).join('L')}" fill="none" stroke="#ffe9a8" ` +
      `stroke-width="1" opacity=".6"/>` +
      pts.map(([x, y]) => `<circle cx="${n(x)}" cy="${n(y)}" r="2.2" fill="#fff3cf"/>`).join('') +
      '</g>';
  }
  [7, 3, 5, 1, 0, 4, 2, 6].forEach((sign, i) => {
    let bars = '';
    for (let k = 0; k < 3; k++)
      bars += (sign >> k) & 1 ? `<path d="M-15 ${k * 8}H15"/>` : `<path d="M-15 ${k * 8}H-4M4 ${k * 8}H15"/>`;
    s +=
      `<g transform="rotate(${i * 45} ${c} ${c}) translate(${c} 62)" stroke="#ffe9a8" ` +
      `stroke-width="4" opacity=".5">${bars}</g>`;
  });
  return s;
}

// Somebody who sits and breathes, seen as light: what flows in him shows, his face does not.
export function lightbody(w, h, [who]) {
  const half = [
    [13, 88], [14, 104], [34, 114], [62, 124], [78, 148], [88, 190], [97, 222], [94, 244], [112, 256],
    [138, 276], [142, 298], [118, 314], [70, 320], [0, 318],
  ];
  const line = smooth(
      [
        ...half.map(([x, y]) => [150 + x, y]),
        ...half
          .slice(0, -1)
          .reverse()
          .map(([x, y]) => [150 - x, y]),
      ],
      8
    ),
    body = poly(line);
  const [g, d] = rad([[0, '#fff6d8', 0.85], [0.35, '#ffe0a0', 0.42], [1, '#ffd98a', 0.12]], 0.5, 0.62, 0.62),
    edge = 'fill="none" stroke="#ffe9b0" stroke-linecap="round" stroke-linejoin="round"';
  const hair =
    who === 'female'
      ? 'M150 20Q114 18 116 62Q108 96 116 128Q126 110 124 76Q130 46 150 42Q170 46 176 76Q174 110 184 128Q192 96 184 62Q186 18 150 20ZM118 30a13 13 0 1 1 18 -14M182 30a13 13 0 1 0 -18 -14'
      : 'M150 26Q116 26 118 66Q124 48 150 44Q176 48 182 66Q184 26 150 26ZM137 26Q134 4 150 3Q166 4 163 26M128 17H172';
  const lines = [
    'M150 98V300',
    'M150 128Q104 128 96 158Q84 204 78 226Q104 262 142 268',
    'M150 128Q196 128 204 158Q216 204 222 226Q196 262 158 268',
    'M150 284Q90 262 34 288Q70 312 130 300',
    'M150 284Q210 262 266 288Q230 312 170 300',
  ];
  return place(
    `<defs>${d}</defs><path d="${body}" fill="url(#${g})"/>` +
      `<ellipse cx="150" cy="64" rx="30" ry="36" fill="url(#${g})"/>` +
      `<ellipse cx="150" cy="64" rx="30" ry="36" ${edge} stroke-width="2.2" opacity=".8"/>` +
      `<path d="${hair}" fill="#ffe9b0" fill-opacity=".3" stroke="#ffe9b0" stroke-width="2.2" ` +
      `stroke-linejoin="round" opacity=".9"/>` +
      `<path d="${poly(line, false)}" ${edge} stroke-width="2.6" opacity=".85"/>` +
      lines
        .map(l => `<path d="${l}" ${edge} stroke-width="1.8" stroke-dasharray="1 7" opacity=".8"/>`)
        .join('') +
      [[52, 16], [158, 34], [244, 44]].map(([y, r]) => glow(150, y, r, r, '#fffbe6', 0.95)).join('') +
      '<path d="M126 262Q150 250 174 262Q168 278 150 278Q132 278 126 262Z" fill="#ffe9b0" opacity=".45"/>',
    0,
    0,
    w / 300
  );
}
