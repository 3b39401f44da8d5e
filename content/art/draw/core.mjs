// Seeded randomness, SVG helpers, ink strokes, washes, rendering.
// Every picture is an SVG string; nothing here keeps state between pictures.
import { Resvg } from '@resvg/resvg-js';
import { join } from 'node:path';

/* ---------- seeds ---------- */
export function hash(s) {
  // the same on every machine
  let h = 0x811c9dc5;
  for (const c of Buffer.from(String(s))) {
    h ^= c;
    h = Math.imul(h, 0x01000193) >>> 0;
  }
  return h >>> 0;
}
export function rng(seed) {
  // random numbers that repeat for the same seed
  let a = typeof seed === 'number' ? seed >>> 0 : hash(seed);
  const f = () => {
    a = (a + 0x6d2b79f5) >>> 0;
    let t = a;
    t = Math.imul(t ^ (t >>> 15), t | 1);
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61);
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
  f.range = (lo, hi) => lo + (hi - lo) * f();
  f.int = (lo, hi) => Math.floor(f.range(lo, hi + 1));
  f.pick = list => list[Math.floor(f() * list.length)];
  f.chance = p => f() < p;
  return f;
}

/* ---------- numbers, colours ---------- */
export const n = v => Math.round(v * 10) / 10;
const rgb = h => [1, 3, 5].map(i => parseInt(h.slice(i, i + 2), 16));
export const hex = a =>
  '#' +
  a
    .map(v =>
      Math.max(0, Math.min(255, Math.round(v)))
        .toString(16)
        .padStart(2, '0')
    )
    .join('');
export const mix = (a, b, t) => {
  const p = rgb(a),
    q = rgb(b);
  return hex(p.map((v, i) => v + (q[i] - v) * t));
};

/* ---------- ids: unique inside one document ---------- */
let seq = 0;
export const uid = (p = 'i') => p + (++seq).toString(36);
export const fresh = () => {
  seq = 0;
}; // before each document: the same picture has the same text every time

/* ---------- curves ---------- */
// a smooth line through the given points
export function smooth(pts, step = 10) {
  const out = [];
  for (let i = 0; i < pts.length - 1; i++) {
    const p0 = pts[Math.max(0, i - 1)],
      p1 = pts[i],
      p2 = pts[i + 1],
      p3 = pts[Math.min(pts.length - 1, i + 2)];
    for (let k = 0; k < step; k++) {
      const t = k / step,
        t2 = t * t,
        t3 = t2 * t;
      out.push(
        [0, 1].map(
          d =>
            0.5 *
            (2 * p1[d] +
              (p2[d] - p0[d]) * t +
              (2 * p0[d] - 5 * p1[d] + 4 * p2[d] - p3[d]) * t2 +
              (3 * p1[d] - p0[d] - 3 * p2[d] + p3[d]) * t3)
        )
      );
    }
  }
  out.push(pts[pts.length - 1]);
  return out;
}
export const poly = (pts, close = true) =>
  'M' + pts.map(p => n(p[0]) + ' ' + n(p[1])).join('L') + (close ? 'Z' : '');

// A brush stroke: swells in the middle, thins out at both ends (or at one: taper [start, end] 0..1).
export function ink(
  pts,
  width,
  { color = '#1c1a1d', taper = [0.15, 0.1], seed = 1, wobble = 0.12, opacity = 1 } = {}
) {
  const c = smooth(pts, 12),
    r = rng(hash(seed + JSON.stringify(pts[0]))),
    L = [],
    R = [];
  let w1 = 1;
  c.forEach((p, i) => {
    const a = c[Math.max(0, i - 1)],
      b = c[Math.min(c.length - 1, i + 1)],
      dx = b[0] - a[0],
      dy = b[1] - a[1],
      d = Math.hypot(dx, dy) || 1,
      t = i / (c.length - 1);
    w1 += (r.range(1 - wobble, 1 + wobble) - w1) * 0.35;
    const e =
      Math.min(1, taper[0] + (1 - taper[0]) * Math.min(1, t / 0.3)) *
      Math.min(1, taper[1] + (1 - taper[1]) * Math.min(1, (1 - t) / 0.4));
    const h = (width / 2) * e * w1;
    L.push([p[0] - (dy / d) * h, p[1] + (dx / d) * h]);
    R.unshift([p[0] + (dy / d) * h, p[1] - (dx / d) * h]);
  });
  return `<path d="${poly([...L, ...R])}" fill="${color}"${opacity < 1 ? ` opacity="${opacity}"` : ''}/>`;
}

/* ---------- gradients and filters, returned as [id, def] ---------- */
export function lin(stops, x1 = 0, y1 = 0, x2 = 0, y2 = 1, extra = '') {
  const id = uid('g');
  return [
    id,
    `<linearGradient id="${id}" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}" ${extra}>` +
      `${stopList(stops)}</linearGradient>`,
  ];
}
export function rad(stops, cx = 0.5, cy = 0.5, r = 0.5, extra = '') {
  const id = uid('r');
  return [
    id,
    `<radialGradient id="${id}" cx="${cx}" cy="${cy}" r="${r}" ${extra}>${stopList(stops)}</radialGradient>`,
  ];
}
const stopList = s =>
  s
    .map(
      ([o, c, a]) => `<stop offset="${o}" stop-color="${c}"${a === undefined ? '' : ` stop-opacity="${a}"`}/>`
    )
    .join('');
// frays edges like ink on fibre; scale in pixels of the user space
export function fray(scale = 4, freq = 0.04, seed = 3) {
  const id = uid('f');
  return [
    id,
    `<filter id="${id}" x="-10%" y="-10%" width="120%" height="120%" ` +
      `color-interpolation-filters="sRGB"><feTurbulence type="fractalNoise" baseFrequency="${freq}" ` +
      `numOctaves="3" seed="${seed}" result="t"/><feDisplacementMap in="SourceGraphic" in2="t" ` +
      `scale="${scale}" xChannelSelector="R" yChannelSelector="G"/></filter>`,
  ];
}

/* ---------- fonts and rendering ---------- */
// the client's own faces (fonts.mjs cuts them), so pictures and labels are written by one hand
export const KAI = 'Shoudeng Text',
  SONG = 'Shoudeng Title',
  NUM = 'Shoudeng Digits';
const FILES = { [KAI]: 'text.ttf', [SONG]: 'title.otf', [NUM]: 'digits.otf' };
let FOLDER;
export const useFonts = folder => {
  FOLDER = folder;
};

export const doc = (w, h, body) =>
  `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" ` +
  `viewBox="0 0 ${w} ${h}" width="${w}" height="${h}">${body}</svg>`;
export function render(svg, width) {
  // only the fonts that a picture names are loaded: they cost most of the time
  const fontFiles = Object.keys(FILES)
    .filter(f => svg.includes(`font-family="${f}"`))
    .map(f => join(FOLDER, FILES[f]));
  return new Resvg(svg, {
    fitTo: width ? { mode: 'width', value: width } : { mode: 'original' },
    font: { loadSystemFonts: false, fontFiles, defaultFontFamily: KAI },
  }).render();
}
// How far a drawing reaches: left, top, right, bottom, to the given step; looked for from -80 to 160 steps.
function extent(body, step) {
  const from = -80,
    size = 240,
    { pixels } = render(doc(size, size, place(body, -from, -from, 1 / step)));
  let [left, top, right, bottom] = [size, size, 0, 0];
  for (let i = 3, at = 0; i < pixels.length; i += 4, at++) {
    if (!pixels[i]) continue;
    const x = at % size,
      y = Math.floor(at / size);
    left = Math.min(left, x);
    right = Math.max(right, x + 1);
    top = Math.min(top, y);
    bottom = y + 1;
  }
  return [left, top, right, bottom].map(v => (from + v) * step);
}
// A drawing at scale k with its middle and foot at x and y; smaller and moved aside if it would leave w x h
// otherwise.
export function inside(w, h, body, { x, y, k, middle = 0, air = 2, step }) {
  const [left, top, right, bottom] = extent(body, step),
    between = (v, low, high) => Math.max(low, Math.min(v, high));
  k = Math.min(k, (w - 2 * air) / (right - left), (h - 2 * air) / (bottom - top));
  return place(
    body,
    between(x - middle * k, air - left * k, w - air - right * k),
    between(y, air - top * k, h - air - bottom * k),
    k
  );
}
export const png = (svg, width) => render(svg, width).asPng();
export const place = (svgBody, x, y, s = 1) =>
  `<g transform="translate(${n(x)} ${n(y)})${s === 1 ? '' : ` scale(${Math.round(s * 1e4) / 1e4})`}">` +
  `${svgBody}</g>`;

// Text with an outline drawn under it (legible on any ground).
export function text(
  s,
  x,
  y,
  size,
  {
    fill = '#2a2320',
    font = KAI,
    weight = 700,
    anchor = 'start',
    stroke,
    sw = 0,
    ls = 0,
    opacity = 1,
    rot = 0,
  } = {}
) {
  const a =
    `x="${n(x)}" y="${n(y)}" font-size="${size}" font-family="${font}" font-weight="${weight}" ` +
    `text-anchor="${anchor}"${ls ? ` letter-spacing="${ls}"` : ''}${opacity < 1 ? ` opacity="${opacity}"` : ''}${rot ? ` transform="rotate(${rot} ${n(x)} ${n(y)})"` : ''}`;
  const e = String(s).replace(/&/g, '&amp;').replace(/</g, '&lt;');
  return (
    (stroke
      ? `<text ${a} fill="${stroke}" stroke="${stroke}" stroke-width="${sw}" ` +
        `stroke-linejoin="round">${e}</text>`
      : '') + `<text ${a} fill="${fill}">${e}</text>`
  );
}
// Vertical text, one glyph below the other.
export const column = (s, x, y, size, o = {}) =>
  [...s]
    .map((c, i) => text(c, x, y + i * size * (o.lead ?? 1.06), size, { anchor: 'middle', ...o }))
    .join('');
