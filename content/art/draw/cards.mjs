// Frames that the client lays under and over pictures: of icons, cards, things and fighters.
import { n, mix, lin, rad, rng, ink, uid, text, SONG } from './core.mjs';
import { PAPER, CREAM, GOLD, SEAL, QUALITY } from './palette.mjs';
import { begonia } from './ui.mjs';
import { peaks, mist, branch, LIGHT } from './scene.mjs';

// metal rim in the quality's colour; more ornament with rank, so rank reads without colour too
function rim(w, h, q, { r = 9, t = 5 } = {}) {
  const Q = QUALITY[q],
    [g, gd] = lin([[0, Q.lit], [0.28, Q.mid], [0.62, Q.deep], [1, Q.mid]], 0, 0, 0.7, 1),
    ring = (a, b) => `${begonia(w, h, r, a)}${begonia(w, h, r, b)}`;
  let s =
    `<defs>${gd}</defs><path d="${ring(0, t + 2.4)}" fill-rule="evenodd" fill="#1a1110"/>` +
    `<path d="${ring(1.4, t + 1)}" fill-rule="evenodd" fill="url(#${g})"/><path ` +
    `d="${begonia(w, h, r, t + 3.2)}" fill="none" stroke="${Q.lit}" stroke-width="1" opacity=".55"/>`;
  const cap = (d, c, o = 1.6) =>
    `<path d="${d}" fill="${c}" stroke="#1a1110" stroke-width="${o}" stroke-linejoin="round"/>`;
  const c = (x, y, a) =>
    `<g transform="translate(${x} ${y}) rotate(${a}) scale(${n((t / 5) * 100) / 100})">` +
    (q >= 5
      ? cap('M1 4Q1 1 4 1H31Q33 7 27 8Q26 14 19 14Q20 20 14 19Q14 26 8 27Q7 33 1 31Z', GOLD.mid) +
        `<path d="M4 25V4H25" fill="none" stroke="${GOLD.hi}" stroke-width="1.8"/>` +
        `<circle cx="10" cy="10" r="4.4" fill="${SEAL}" stroke="#1a1110" stroke-width="1.3"/>` +
        `<circle cx="8.8" cy="8.6" r="1.3" fill="#ffd9c9"/>`
      : q === 4
        ? cap('M1 4Q1 1 4 1H27L20 8V14H14V20L8 27L1 27Z', Q.mid) +
          `<path d="M4 22V4H22" fill="none" stroke="${Q.lit}" stroke-width="1.8"/>` +
          `<path d="M9 5.5L12.5 9L9 12.5L5.5 9Z" fill="${Q.lit}"/>`
        : cap('M1 4Q1 1 4 1H20L13 13L1 20Z', Q.mid) +
          `<path d="M4 14V4H14" fill="none" stroke="${Q.lit}" stroke-width="1.6"/>`) +
    '</g>';
  if (q >= 3) s += c(0, 0, 0) + c(w, 0, 90) + c(w, h, 180) + c(0, h, 270);
  return s;
}
// painted ground of a quality: paper tinted by a wash, darker to the corners
function ground(w, h, q, seed, { dark = 0.0, i = 4 } = {}) {
  const Q = QUALITY[q],
    r = rng('ground' + seed),
    [g, gd] = rad(
      [[0, mix(Q.lit, '#ffffff', 0.15)], [0.5, Q.soft], [1, mix(Q.mid, Q.deep, 0.35 + dark)]],
      0.5,
      0.42,
      0.72
    ),
    c = uid('c');
  let s =
    `<defs>${gd}<clipPath id="${c}"><path d="${begonia(w, h, 8, i)}"/></clipPath></defs>` +
    `<g clip-path="url(#${c})"><rect width="${w}" height="${h}" fill="url(#${g})"/>`;
  for (let k = 0; k < 5; k++) {
    const y = r.range(0.1, 1) * h,
      x = r.range(-0.2, 0.5) * w;
    s += ink(
      [
        [x, y], [x + w * 0.45, y + r.range(-0.16, 0.1) * h],
        [x + w * r.range(0.8, 1.1), y + r.range(-0.2, 0.1) * h],
      ],
      r.range(0.05, 0.16) * h,
      {
        color: k % 2 ? Q.deep : '#ffffff',
        taper: [0.05, 0],
        seed: k + seed,
        opacity: n(r.range(0.1, 0.22)),
        wobble: 0.5,
      }
    );
  }
  return [s, '</g>'];
}
const SEED = 5;
const scaled = (w, h, W, H, body) =>
  w === W && h === H ? body : `<svg width="${w}" height="${h}" viewBox="0 0 ${W} ${H}">${body}</svg>`;
export const iconGround = (q, w, h) => scaled(w, h, 110, 110, ground(110, 110, q, SEED).join(''));
export const iconRim = (q, w, h) => scaled(w, h, 110, 110, rim(110, 110, q));
// the scroll of the large picture without its figure
export function cardGround(w, h, q) {
  const W = 400,
    H = 560,
    Q = QUALITY[q],
    p = mix(PAPER, Q.lit, 0.35),
    c = uid('L'),
    [g, gd] = rad([[0, '#fffaf0'], [0.6, p], [1, mix(p, Q.mid, 0.35)]], 0.5, 0.4, 0.75),
    [m, md] = lin([[0, p, 0], [0.5, p, 0.55], [1, p, 1]]);
  return scaled(
    w,
    h,
    W,
    H,
    `<defs>${gd}${md}<clipPath id="${c}"><path d="${begonia(W, H, 14, 6)}"/></clipPath></defs>` +
      `<g clip-path="url(#${c})"><rect width="${W}" height="${H}" fill="url(#${g})"/><circle cx="210" ` +
      `cy="186" r="128" fill="${q === 5 ? '#e2603f' : Q.soft}" opacity="${q === 5 ? 0.85 : 0.75}"/>` +
      peaks(W, 400, 230, {
        seed: 'card1',
        color: mix(Q.mid, '#8fa3a3', 0.45),
        count: 4,
        strokes: 0.5,
        fade: 0.8,
      }) +
      mist(W, 380, 80, p, { seed: 2 }) +
      peaks(W, 500, 200, {
        seed: 'card2',
        color: mix(Q.deep, '#5b7072', 0.3),
        count: 3,
        strokes: 0.6,
        fade: 0.8,
      }) +
      branch(430, 6, 0.8, LIGHT.day, { seed: 4, flip: -1, bloom: q === 5 ? '#e0a63a' : Q.mid }) +
      `<rect y="440" width="${W}" height="120" fill="url(#${m})"/></g>` +
      rim(W, H, q, { r: 14, t: 8 })
  );
}
export function thingGround(w, h, q) {
  const W = 240,
    H = 300,
    Q = QUALITY[q],
    [a, z] = ground(W, H, q, SEED, { i: 5 }),
    [g, gd] = rad([[0, '#ffffff', 0.85], [0.5, Q.lit, 0.55], [1, Q.lit, 0]]);
  return scaled(
    w,
    h,
    W,
    H,
    a +
      `<defs>${gd}</defs>` +
      peaks(W, H * 0.86, H * 0.36, { seed: 'thing', color: Q.deep, count: 3, strokes: 0.25, fade: 0.55 }) +
      `<circle cx="${W / 2}" cy="${H * 0.47}" r="${W * 0.5}" fill="url(#${g})"/>` +
      `<ellipse cx="${W / 2}" cy="${H * 0.87}" rx="${W * 0.3}" ry="9" fill="#140b0a" opacity=".28"/>` +
      z +
      rim(W, H, q, { r: 11, t: 6.5 })
  );
}
// a fighter's frame, in which his picture stands
export const fighterFrame = (w, h, q) => ground(w, h, q, SEED).join('') + rim(w, h, q, { r: 10, t: 5.5 });

/* ---------- jobs ---------- */
export const JOBS = {
  atk: ['攻', '#b8321f'],
  def: ['御', '#2b5c80'],
  sup: ['医', '#39714a'],
  ctl: ['谋', '#6d3f86'],
};
export function job(k, d) {
  const [c, col] = JOBS[k],
    r = d / 2;
  return (
    `<circle cx="${r}" cy="${r}" r="${r}" fill="#1a1110"/>` +
    `<circle cx="${r}" cy="${r}" r="${r - 1.5}" fill="${GOLD.mid}"/>` +
    `<circle cx="${r}" cy="${r}" r="${r - 3.6}" fill="${col}"/><path d="M${d * 0.2} ${d * 0.42}` +
    `Q${d * 0.3} ${d * 0.16} ${r} ${d * 0.15}Q${d * 0.7} ${d * 0.16} ${d * 0.8} ${d * 0.42}` +
    `Q${r} ${d * 0.28} ${d * 0.2} ${d * 0.42}Z" fill="#fff" opacity=".2"/>` +
    text(c, r, r + d * 0.2, d * 0.54, { font: SONG, anchor: 'middle', fill: CREAM })
  );
}
