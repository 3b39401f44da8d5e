// The places and tools of the games of luck: a stage, a lotus pond, a palace, a tavern, a night market.
import { n, mix, lin, rad, rng, ink, place } from './core.mjs';
import { GOLD, INK, LACQUER } from './palette.mjs';
import { LIGHT, sky, disc, stars, peaks, mist, pavilion } from './scene.mjs';
import { begonia } from './ui.mjs';
import { object, pick } from './glyphs.mjs';
import { HANDS } from '../motion/paint/hands.mjs';

const W = 640,
  H = 960;
const box = (d, fill, w = 3) =>
  `<path d="${d}" fill="${fill}" stroke="${INK}" stroke-width="${w}" stroke-linejoin="round"/>`;
const glow = (x, y, r, c, o = 0.7) => {
  const [g, d] = rad([[0, c, o], [0.5, c, o * 0.4], [1, c, 0]]);
  return `<defs>${d}</defs><circle cx="${x}" cy="${y}" r="${r}" fill="url(#${g})"/>`;
};
const lantern = (x, y, k = 1, light = 0.5) =>
  glow(x, y, 120 * k, '#ffb04a', light) +
  place(
    `<path d="M0 -90V-36" stroke="${INK}" stroke-width="3"/>` +
      `<ellipse rx="36" ry="31" fill="#d2432c" stroke="#3a0c08" stroke-width="2.6"/>` +
      `<path d="M-15 -28Q-23 0 -15 28M15 -28Q23 0 15 28M0 -31V31" stroke="#ffcf7a" stroke-width="2" ` +
      `fill="none" opacity=".8"/><path d="M-16 -37H16V-28H-16ZM-16 28H16V37H-16Z" fill="${GOLD.mid}" ` +
      `stroke="${GOLD.edge}" stroke-width="1.6"/>` +
      `<path d="M-5 37V58M0 37V64M5 37V58" stroke="#c4402c" stroke-width="3" stroke-linecap="round"/>`,
    x,
    y,
    k
  );

/* ---------- places, 640 x 960: what counts lies between 200 and 760 ---------- */
// the back of a theatre's stage: a painted silk with a rising sun, and boards
export function stage() {
  const L = LIGHT.dusk,
    [silk, sd] = lin([[0, '#f0b26a'], [0.5, '#f8dfa8'], [1, '#f4cf92']]),
    [floor, fd] = lin([[0, '#8d4a2c'], [1, '#3a1712']]),
    [top, td] = lin([[0, '#5a1a14', 0.85], [1, '#5a1a14', 0]]);
  let s =
    `<defs>${sd}${fd}${td}</defs><rect width="${W}" height="${H}" fill="url(#${silk})"/>` +
    `<circle cx="320" cy="390" r="176" fill="#e8694a"/>` +
    `<circle cx="320" cy="390" r="190" fill="none" stroke="#e8694a" stroke-width="3" opacity=".5"/>` +
    peaks(W, 620, 260, { seed: 'st1', color: mix(L.peaks[0], '#e0a070', 0.35), count: 6, strokes: 0.5 }) +
    mist(W, 590, 90, '#fbe6bd', { seed: 2 }) +
    peaks(W, 680, 190, { seed: 'st2', color: mix(L.peaks[1], '#c08468', 0.25), count: 5, strokes: 0.7 }) +
    mist(W, 660, 80, '#fbe6bd', { seed: 4 }) +
    `<rect width="${W}" height="330" fill="url(#${top})"/><rect y="668" width="${W}" height="292" ` +
    `fill="url(#${floor})"/><path d="M0 668H${W}" stroke="#2b0f0a" stroke-width="5"/>` +
    `<path d="M0 673H${W}" stroke="${GOLD.mid}" stroke-width="2" opacity=".7"/>`;
  for (let i = -7; i <= 7; i++)
    s +=
      `<path d="M${320 + i * 58} 676L${320 + i * 130} 960" stroke="#2b0f0a" ` +
      `stroke-width="2.6" opacity=".45"/>`;
  return s;
}
// a pond at night, lamps and lotus on it
export function lotus() {
  const L = LIGHT.night,
    r = rng('lotus'),
    [water, wd] = lin([[0, '#5f7fae'], [0.25, '#2c5484'], [1, '#0f2340']]);
  let s =
    sky(W, 460, L) +
    stars(W, 330, 5) +
    disc(468, 236, 44, L) +
    peaks(W, 400, 190, { seed: 'lo1', color: L.peaks[0], count: 6, strokes: 0.4 }) +
    mist(W, 380, 50, L.mist, { seed: 3, opacity: 0.5 }) +
    peaks(W, 420, 110, { seed: 'lo2', color: L.peaks[1], count: 7, strokes: 0.5 }) +
    pavilion(132, 416, 0.5, L, 2, true) +
    `<defs>${wd}</defs><rect y="410" width="${W}" height="550" fill="url(#${water})"/>`;
  for (let i = 0; i < 60; i++) {
    const y = 420 + Math.pow(r(), 1.4) * 530,
      q = r.range(30, 60 + (y - 410) * 0.3),
      x = r.range(-40, W);
    s += ink([[x, y], [x + q / 2, y + r.range(-2, 2)], [x + q, y]], r.range(1.2, 3), {
      color: r.chance(0.6) ? '#cfe0f4' : '#081428',
      taper: [0, 0],
      seed: i,
      opacity: 0.3,
    });
  }
  const leaf = (x, y, k) =>
    place(
      `<path d="M-52 0Q-44 -17 0 -18Q46 -17 52 0Q44 17 0 18Q-20 18 -34 13L-6 1L-42 9Q-52 5 -52 0Z" ` +
        `fill="#2f6b5a" stroke="${INK}" stroke-width="2.4"/>` +
        `<path d="M-4 0L38 -8M-4 0L30 10M-4 0L4 -15" stroke="#79b08e" stroke-width="1.8" opacity=".7"/>`,
      x,
      y,
      k
    );
  const flower = (x, y, k) =>
    place(
      [-34, 34, -18, 18, 0]
        .map(
          a =>
            `<path d="M0 0Q-13 -22 0 -44Q13 -22 0 0Z" transform="rotate(${a * 1.5})" ` +
            `fill="${a ? '#f2a9b4' : '#fbd0d2'}" stroke="#7a2b40" stroke-width="2"/>`
        )
        .join('') +
        `<path d="M-22 2Q0 12 22 2Q0 -6 -22 2Z" fill="#f7c9cb" stroke="#7a2b40" stroke-width="2"/>`,
      x,
      y,
      k
    );
  const lamp = (x, y, k) =>
    glow(x, y - 8, 74 * k, '#ffc25a', 0.75) +
    place(
      `<path d="M-20 0Q-24 -16 -12 -18L-9 4ZM20 0Q24 -16 12 -18L9 4Z" fill="#e9838a" ` +
        `stroke="#6d2430" stroke-width="2"/>` +
        `<path d="M-13 2L-9 -24H9L13 2Z" fill="#ffdf8a" stroke="#8a4a1a" stroke-width="2"/><path ` +
        `d="M-26 -2Q0 16 26 -2L18 8Q0 16 -18 8Z" fill="#f2a9b4" stroke="#6d2430" stroke-width="2"/>`,
      x,
      y,
      k
    );
  for (const [x, y, k] of [
    [60, 470, 0.5], [250, 448, 0.36], [390, 462, 0.42], [590, 500, 0.6], [40, 640, 0.95], [606, 690, 1.05],
    [96, 800, 1.2], [560, 850, 1.3],
  ])
    s += leaf(x, y, k);
  return (
    s +
    flower(74, 636, 0.8) +
    flower(584, 842, 1) +
    lamp(196, 478, 0.5) +
    lamp(470, 492, 0.6) +
    lamp(318, 452, 0.36) +
    lamp(590, 620, 0.9) +
    lamp(44, 740, 1.05)
  );
}
// a hall of the palace by lamplight: closed doors, quiet enough for a wheel before them
export function palace() {
  const [wall, wd] = lin([[0, '#1f0c0d'], [0.5, '#3a1513'], [1, '#1f0c0d']]),
    [floor, fd] = lin([[0, '#33201f'], [1, '#140b0c']]),
    [post, pd] = lin([[0, '#3a1110'], [0.35, '#6d1d16'], [1, '#2b0a0a']], 0, 0, 1, 0);
  let s = `<defs>${wd}${fd}${pd}</defs><rect width="${W}" height="${H}" fill="url(#${wall})"/>`;
  for (let i = 0; i < 4; i++) {
    const x = 64 + i * 130;
    s +=
      box(`M${x} 110H${x + 122}V800H${x}Z`, '#34120f', 2.4) +
      `<path d="M${x + 12} 124H${x + 110}V540H${x + 12}Z" fill="#4a1d17"/><path d="`;
    for (let k = 1; k < 4; k++) s += `M${x + 12 + k * 24.5} 124V540`;
    for (let k = 1; k < 17; k++) s += `M${x + 12} ${124 + k * 24.5}h98`;
    s +=
      `" stroke="#34120f" stroke-width="3"/>` +
      place(
        `<path d="${begonia(98, 180, 14)}" fill="#3f1713" stroke="#5a2a1d" stroke-width="2"/>`,
        x + 12,
        576
      );
  }
  s +=
    glow(320, 420, 460, '#ffb85a', 0.3) +
    `<rect y="790" width="${W}" height="170" fill="url(#${floor})"/>` +
    `<path d="M0 790H${W}" stroke="${GOLD.lo}" stroke-width="3"/>`;
  for (const x of [-14, 594])
    s += `<rect x="${x}" width="60" height="${H}" fill="url(#${post})" stroke="${INK}" stroke-width="3"/>`;
  return s;
}
// a tavern by night: boards, two lanterns and a moon window
export function tavern() {
  const r = rng('tavern'),
    L = LIGHT.night,
    [wall, wd] = lin([[0, '#3a1c12'], [0.5, '#7a4326'], [1, '#2a120c']]);
  let s =
    `<defs>${wd}<clipPath id="moonwindow"><circle cx="320" cy="352" r="132"/></clipPath></defs>` +
    `<rect width="${W}" height="${H}" fill="url(#${wall})"/>`;
  for (let i = 0; i < 12; i++)
    s += `<path d="M${i * 58 + 6} 0V${H}" stroke="#2a120c" stroke-width="3" opacity=".5"/>`;
  for (let i = 0; i < 60; i++) {
    const x = r() * W,
      y = r() * H;
    s += ink([[x, y], [x + r.range(-2, 2), y + 40], [x, y + r.range(60, 120)]], r.range(1, 2.6), {
      color: r.chance(0.5) ? '#1a0b08' : '#b5794a',
      taper: [0, 0],
      seed: i,
      opacity: 0.25,
    });
  }
  s +=
    `<circle cx="320" cy="352" r="146" fill="#2a120c"/>` +
    `<circle cx="320" cy="352" r="142" fill="#8d2a1c"/><g clip-path="url(#moonwindow)">` +
    `${place(sky(W, 400, L), 0, 200)}${place(stars(W, 200, 8), 0, 220)}${disc(384, 300, 30, L)}` +
    peaks(W, 500, 170, { seed: 'tv', color: L.peaks[0], count: 7, strokes: 0.5 }) +
    mist(W, 480, 50, L.mist, { seed: 3, opacity: 0.5 }) +
    '</g>' +
    `<circle cx="320" cy="352" r="132" fill="none" stroke="${GOLD.lo}" stroke-width="4"/>`;
  return s + lantern(196, 236, 0.7) + lantern(444, 236, 0.7);
}
// behind the city wall, when the watch has passed: roofs, awnings, lamps
export function nightmarket() {
  const L = LIGHT.night,
    [ground, gd] = lin([[0, '#3a3146'], [1, '#120d18']]),
    r = rng('market');
  let s =
    sky(W, 720, L) +
    stars(W, 360, 9) +
    disc(150, 250, 34, L) +
    peaks(W, 470, 180, { seed: 'nm', color: L.peaks[1], count: 6, strokes: 0.4 });
  const house = (x, y, w, h, c) =>
    box(`M${x} ${y}H${x + w}V${y + h}H${x}Z`, c) +
    box(
      `M${x - 26} ${y + 6}Q${x + w * 0.2} ${y - 18} ${x + w * 0.3} ${y - 58}H${x + w * 0.7}` +
        `Q${x + w * 0.8} ${y - 18} ${x + w + 26} ${y + 6}Z`,
      '#1b2238'
    ) +
    [0.2, 0.6]
      .map(
        k =>
          `<path d="M${x + w * k} ${y + 40}h${w * 0.2}v50h${-w * 0.2}Z" fill="#ffbf5a" ` +
          `stroke="${INK}" stroke-width="3"/><path d="M${x + w * (k + 0.1)} ${y + 40}v50` +
          `M${x + w * k} ${y + 65}h${w * 0.2}" stroke="${INK}" stroke-width="2.4"/>`
      )
      .join('');
  s +=
    `<path d="M0 590H${W}V720H0Z" fill="#1d1626"/>` +
    house(-40, 400, 190, 400, '#3a2a34') +
    house(470, 360, 220, 440, '#33263a') +
    house(190, 440, 230, 360, '#2b2130') +
    `<defs>${gd}</defs><rect y="700" width="${W}" height="260" fill="url(#${ground})"/>`;
  for (const [x, w, a, b] of [[-20, 210, '#8d2a1c', '#d8c39a'], [440, 230, '#2b5c80', '#d8c39a']]) {
    const k = w / 6;
    for (let i = 0; i < 6; i++)
      s += box(
        `M${n(x + i * k)} 560L${n(x + 14 + i * (k - 4))} 520H${n(x + 14 + (i + 1) * (k - 4))}` +
          `L${n(x + (i + 1) * k)} 560Q${n(x + (i + 0.5) * k)} 582 ${n(x + i * k)} 560Z`,
        i % 2 ? a : b,
        2.4
      );
  }
  for (let i = 0; i < 40; i++) {
    const x = r() * W,
      y = r.range(710, 950);
    s += ink([[x, y], [x + 40, y], [x + r.range(60, 120), y + 2]], r.range(1, 3), {
      color: r.chance(0.4) ? '#ffbf5a' : '#0a0710',
      taper: [0, 0],
      seed: i,
      opacity: 0.25,
    });
  }
  return s + lantern(96, 470, 0.7, 0.7) + lantern(300, 420, 0.6, 0.7) + lantern(540, 440, 0.8, 0.7);
}
// a valley at night, where lamps are let go and come back
export function lampnight() {
  const L = LIGHT.night,
    [g, d] = lin([[0, '#0c1428', 0], [1, '#0c1428', 0.9]]),
    r = rng('lamps');
  let s =
    sky(W, H, L) +
    stars(W, 560, 12) +
    disc(508, 262, 46, L) +
    peaks(W, 540, 250, { seed: 'ln1', color: L.peaks[0], count: 6, strokes: 0.45 }) +
    mist(W, 540, 80, L.mist, { seed: 3, opacity: 0.55 }) +
    peaks(W, 670, 230, { seed: 'ln2', color: L.peaks[1], count: 5, strokes: 0.6 }) +
    mist(W, 670, 90, L.mist, { seed: 5, opacity: 0.5 }) +
    pavilion(104, 684, 0.62, L, 2, true) +
    pavilion(548, 690, 0.74, L, 2, true) +
    pavilion(336, 672, 0.4, L, 1, true) +
    `<path d="M0 676Q110 664 210 682T420 674T640 682V960H0Z" fill="#131f38"/>`;
  for (let i = 0; i < 26; i++) {
    const x = r() * W,
      y = r.range(190, 640),
      k = r.range(1.6, 4);
    s +=
      glow(n(x), n(y), k * 7, '#ffc25a', 0.6) +
      `<ellipse cx="${n(x)}" cy="${n(y)}" rx="${n(k)}" ry="${n(k * 1.3)}" fill="#ffdf8a"/>`;
  }
  return s + `<defs>${d}</defs><rect y="690" width="${W}" height="270" fill="url(#${g})"/>`;
}
export const PLACES = { lampnight, stage, lotus, palace, tavern, nightmarket };

/* ---------- tools ---------- */
// a half of the stage's curtain, and the strip that hangs over it
export function curtain(w, h, [side]) {
  const [g, d] = lin(
      [
        [0, '#5d1310'], [0.18, '#b53324'], [0.34, '#6d1812'], [0.55, '#c4402c'], [0.74, '#7a1c15'],
        [0.9, '#a82c1f'], [1, '#4a0f0d'],
      ],
      0,
      0,
      1,
      0
    ),
    end = side === 'left' ? w - 4 : 4;
  return (
    `<defs>${d}</defs><rect width="${w}" height="${h}" fill="url(#${g})"/>` +
    `<path d="M${end} 0V${h}" stroke="${GOLD.edge}" stroke-width="8"/>` +
    `<path d="M${end} 0V${h}" stroke="${GOLD.mid}" stroke-width="4"/>`
  );
}
export function valance(w, h) {
  const k = w / 5,
    [g, d] = lin([[0, '#6d1812'], [1, '#b53324']]);
  let s = `<defs>${d}</defs>`;
  for (let i = 0; i < 5; i++) {
    const x = i * k,
      foot = `M${n(x)} 0V${h * 0.42}Q${n(x + k / 2)} ${h * 1.12} ${n(x + k)} ${h * 0.42}V0Z`;
    s +=
      `<path d="${foot}" transform="translate(0 4)" fill="#120806" opacity=".35"/>` +
      `<path d="${foot}" fill="url(#${g})" stroke="${GOLD.edge}" stroke-width="6"/>` +
      `<path d="${foot}" fill="none" stroke="${GOLD.mid}" stroke-width="3"/>` +
      `<path d="M${n(x + k * 0.3)} 0Q${n(x + k * 0.36)} ${h * 0.4} ${n(x + k / 2)} ${h * 0.64}` +
      `Q${n(x + k * 0.64)} ${h * 0.4} ${n(x + k * 0.7)} 0" fill="none" stroke="#5d1310" ` +
      `stroke-width="2.4" opacity=".7"/>`;
  }
  for (let i = 0; i <= 5; i++)
    s +=
      `<path d="M${n(i * k)} 0V${h * 0.5}" stroke="${GOLD.mid}" stroke-width="5"/>` +
      `<path d="M${n(i * k - 8)} ${h * 0.5}h16l3 ${h * 0.34}h-22Z" fill="${GOLD.mid}" ` +
      `stroke="${GOLD.edge}" stroke-width="2"/>`;
  return s;
}
// a round basin of carved stone: light, coins and two carps in the water
export function basin(w, h) {
  const c = w / 2,
    rx = w / 2 - 8,
    ry = h * 0.36,
    y = h * 0.4,
    [stone, sd] = lin([[0, '#f4ead0'], [0.5, '#c9b48a'], [1, '#6d5a44']]),
    [water, wd] = rad([[0, '#fff6c8'], [0.3, '#9fe0d4'], [0.75, '#2f8a9a'], [1, '#14506a']]);
  const oval = (a, b, fill, more = '') =>
    `<ellipse cx="${c}" cy="${n(y)}" rx="${n(a)}" ry="${n(b)}" fill="${fill}" ${more}/>`;
  const koi = (x, yy, k, a) =>
    `<g transform="translate(${n(x)} ${n(yy)}) rotate(${a}) scale(${k})"><path d="M-40 0Q-8 -20 30 -3` +
    `L52 -17Q47 0 54 15L30 4Q-8 18 -40 0Z" fill="#f0f0e6" stroke="${INK}" stroke-width="2.6"/>` +
    `<path d="M-24 -8Q-8 -16 6 -11Q2 0 -12 2ZM14 -6Q24 -6 30 -2Q24 6 14 4Z" fill="#e2553c"/>` +
    `<circle cx="-29" cy="-2" r="2.6" fill="${INK}"/></g>`;
  let s =
    `<defs>${sd}${wd}</defs><ellipse cx="${c}" cy="${n(h * 0.86)}" rx="${n(rx * 0.92)}" ` +
    `ry="${n(h * 0.12)}" fill="#050b18" opacity=".45"/>` +
    `<path d="M${c - rx} ${n(y)}Q${c - rx + 8} ${n(h * 0.94)} ${c} ${n(h * 0.95)}` +
    `Q${c + rx - 8} ${n(h * 0.94)} ${c + rx} ${n(y)}Z" fill="url(#${stone})" ` +
    `stroke="${INK}" stroke-width="3.4"/>`;
  for (let i = -4; i <= 4; i++) {
    const x = c + i * rx * 0.2,
      yy = n(y + ry + h * 0.1 - i * i * h * 0.009);
    s +=
      `<path d="M${n(x - 17)} ${yy}q8 -14 17 0q9 -14 17 0M${n(x - 9)} ${n(+yy + 9)}q9 -9 18 0" ` +
      `fill="none" stroke="#6d5a44" stroke-width="3" stroke-linecap="round"/>`;
  }
  s +=
    oval(rx, ry, `url(#${stone})`, `stroke="${INK}" stroke-width="3.4"`) +
    oval(rx - 20, ry - 12, '#14506a', `stroke="${INK}" stroke-width="2.6"`) +
    oval(rx - 22, ry - 14, `url(#${water})`);
  const r = rng('basin');
  for (let i = 0; i < 16; i++) {
    const a = r() * 6.28,
      q = Math.sqrt(r()) * 0.66,
      x = c + Math.cos(a) * q * rx,
      yy = y + Math.sin(a) * q * ry;
    s +=
      `<ellipse cx="${n(x)}" cy="${n(yy)}" rx="9" ry="5.4" fill="#ffd75e" stroke="#8f5a14" ` +
      `stroke-width="2"/><path d="M${n(x - 2.4)} ${n(yy - 1.6)}h4.8v3.2h-4.8Z" fill="#8f5a14"/>`;
  }
  return s + koi(c - rx * 0.42, y + ry * 0.2, 0.9, 14) + koi(c + rx * 0.44, y - ry * 0.16, 0.8, 196);
}
// a table seen from its front: a board of wood, and the cloth that hangs from it
export function table(w, h) {
  const [wood, wd] = lin([[0, '#b5794a'], [1, '#7a4326']]),
    [front, fd] = lin([[0, '#5b2a1a'], [1, '#24100b']]);
  let s =
    `<defs>${wd}${fd}</defs><rect y="46" width="${w}" height="${h - 46}" fill="url(#${front})"/>` +
    `<path d="M0 10L0 46H${w}V10L${w - 14} 2H14Z" fill="url(#${wood})"/><path d="M0 47H${w}" ` +
    `stroke="${INK}" stroke-width="4"/><path d="M0 2H${w}" stroke="${INK}" stroke-width="3"/>` +
    `<path d="M0 53H${w}" stroke="#c98a58" stroke-width="3" opacity=".55"/>`;
  for (let i = 0; i < 16; i++)
    s += ink(
      [
        [i * 44 - 20, 12 + ((i * 7) % 26)], [i * 44 + 30, 13 + ((i * 7) % 26)],
        [i * 44 + 90, 12 + ((i * 7) % 26)],
      ],
      2,
      { color: '#5b2f1a', taper: [0, 0], seed: i, opacity: 0.45 }
    );
  return s;
}
// one of the three gestures on a round lacquer tray
export function gesture(w, h, [hand, state]) {
  const c = w / 2,
    r = c - 3,
    y = c,
    [p, pd] = rad([[0, '#fffaf0'], [0.7, '#f3e4c2'], [1, '#d5b987']]),
    [rim, rd] = lin([[0, GOLD.hi], [0.45, GOLD.mid], [0.55, GOLD.lo], [1, GOLD.mid]]),
    body = HANDS[hand]()[2];
  return (
    `<defs>${pd}${rd}<clipPath id="tray"><circle cx="${c}" cy="${y}" r="${r - 9}"/></clipPath></defs>` +
    `<circle cx="${c}" cy="${y + (state ? 1 : 4)}" r="${r - 1}" fill="#120806" opacity=".45"/>` +
    `<circle cx="${c}" cy="${y}" r="${r}" fill="${GOLD.edge}"/>` +
    `<circle cx="${c}" cy="${y}" r="${r - 1.6}" fill="url(#${rim})"/>` +
    `<circle cx="${c}" cy="${y}" r="${r - 5}" fill="${state ? '#5d1310' : LACQUER.mid}"/>` +
    `<circle cx="${c}" cy="${y}" r="${r - 9}" fill="url(#${p})"/><g clip-path="url(#tray)">` +
    `<g transform="translate(${c} ${y}) scale(${Math.round(w / 2.08) / 100}) rotate(-90) ` +
    `translate(-166 -88)">${body}</g></g>` +
    (state ? `<circle cx="${c}" cy="${y}" r="${r - 5}" fill="#3a0c08" opacity=".28"/>` : '')
  );
}
// a lantern that comes down from the sky, and who rides in it
export function skylamp(w, h, [who]) {
  const c = w / 2,
    [p, pd] = rad([[0, '#fff6d0'], [0.55, '#ffd98a'], [1, '#e88a3c']], 0.5, 0.62, 0.6),
    size = w * 0.56;
  return (
    `<defs>${pd}</defs>` +
    glow(c, h * 0.5, w / 2, '#ffc25a', 0.55) +
    `<path d="M${w * 0.24} ${h * 0.82}Q${w * 0.1} ${h * 0.42} ${w * 0.2} ${h * 0.22}` +
    `Q${c} ${h * 0.02} ${w * 0.8} ${h * 0.22}Q${w * 0.9} ${h * 0.42} ${w * 0.76} ${h * 0.82}Z" ` +
    `fill="url(#${p})" stroke="#8a4a1a" stroke-width="3.4"/>` +
    `<path d="M${w * 0.38} ${h * 0.82}Q${w * 0.3} ${h * 0.4} ${w * 0.4} ${h * 0.13}` +
    `M${w * 0.62} ${h * 0.82}Q${w * 0.7} ${h * 0.4} ${w * 0.6} ${h * 0.13}" fill="none" ` +
    `stroke="#c97a34" stroke-width="2" opacity=".55"/><ellipse cx="${c}" cy="${h * 0.82}" ` +
    `rx="${w * 0.26}" ry="${h * 0.035}" fill="#7a2b14" stroke="#3a0c08" stroke-width="3"/>` +
    `<path d="M${c} ${h * 0.85}v${h * 0.07}M${c - 7} ${h * 0.85}v${h * 0.05}` +
    `M${c + 7} ${h * 0.85}v${h * 0.05}" stroke="#c4402c" stroke-width="3.4" stroke-linecap="round"/>` +
    object(pick(who, 'pet', 4).glyph, c - size / 2, h * 0.48 - size / 2, size)
  );
}
// the ray that runs around a wheel of ten, and its point; it is turned about a point below its foot
export function ray(w, h) {
  const c = w / 2,
    foot = w * 0.105,
    [g, d] = lin([[0, '#ffe27a', 1], [0.55, '#ffab2e', 0.95], [1, '#f07a24', 0.9]]),
    out =
      `M${n(c - foot)} ${h}L2 ${n(h * 0.07)}` +
      `Q${c} ${n(-h * 0.06)} ${w - 2} ${n(h * 0.07)}L${n(c + foot)} ${h}`,
    tip = h * 0.5;
  return (
    `<defs>${d}</defs><path d="${out}Z" fill="url(#${g})"/>` +
    `<path d="${out}" fill="none" stroke="${LACQUER.mid}" stroke-width="4" stroke-linejoin="round"/>` +
    `<path d="M${c} ${n(tip)}L${c + 22} ${n(tip + 30)}H${c - 22}Z" fill="${LACQUER.mid}" ` +
    `stroke="${GOLD.edge}" stroke-width="7" stroke-linejoin="round"/>` +
    `<path d="M${c} ${n(tip)}L${c + 22} ${n(tip + 30)}H${c - 22}Z" fill="${LACQUER.hi}" ` +
    `stroke="${GOLD.hi}" stroke-width="3" stroke-linejoin="round"/>`
  );
}
// sand that lies before what is half buried
export function sand(w, h) {
  const [g, d] = rad(
      [[0, '#e9bd84'], [0.55, '#d9a469'], [0.8, '#cf9860', 0.6], [1, '#cf9860', 0]],
      0.5,
      0.62,
      0.5
    ),
    r = rng('sand');
  return (
    `<defs>${d}</defs><path d="M0 ${h}Q${w * 0.14} ${h * 0.36} ${w * 0.34} ${h * 0.32}` +
    `Q${w * 0.44} ${h * 0.46} ${w * 0.54} ${h * 0.34}Q${w * 0.68} ${h * 0.16} ${w * 0.8} ${h * 0.42}` +
    `Q${w * 0.92} ${h * 0.6} ${w} ${h}Z" fill="url(#${g})"/>` +
    Array.from({ length: 7 }, (_, i) => {
      const x = w * r.range(0.2, 0.6),
        y = h * r.range(0.5, 0.85),
        l = w * r.range(0.12, 0.24);
      return ink([[x, y], [x + l / 2, y - 5], [x + l, y + 2]], r.range(3, 6), {
        color: i % 2 ? '#f5d6a6' : '#8f5a3a',
        taper: [0, 0],
        seed: i,
        opacity: 0.35,
      });
    }).join('')
  );
}
export const shelf = (w, h) =>
  box(
    `M14 ${h - 18}L22 ${h - 2}H34L30 ${h - 18}Z` +
      `M${w - 14} ${h - 18}L${w - 22} ${h - 2}H${w - 34}L${w - 30} ${h - 18}Z`,
    '#3a1c12',
    2.4
  ) +
  box(`M2 2H${w - 2}V${h - 16}H2Z`, '#8d5634', 2.6) +
  `<path d="M5 5.4H${w - 5}" stroke="#c98a58" stroke-width="2"/>`;
