// The strokes that people and beasts are drawn with. Points are [x, y].
import { ink, mix, n, poly, smooth } from './core.mjs';
import { GOLD, INK } from './palette.mjs';

export const DEGREE = Math.PI / 180;

/* ---------- areas and lines ---------- */
// a soft area without a contour
export const fill = (points, colour, more = '') =>
  `<path d="${poly(smooth([...points, points[0]], 8))}" fill="${colour}" ${more}/>`;
// a brush stroke
export const line = (points, width = 12, how = {}) => ink(points, width, { color: INK, ...how });
// one that is as wide at its ends as in its middle
export const strip = (points, width, color = INK) => line(points, width, { color, taper: [1, 1], wobble: 0 });
// a soft area with a brushed contour
export const shape = (points, colour, width = 13) =>
  fill(points, colour) + line([...points, points[0]], width, { taper: [0.7, 0.7] });
// an area with corners and an even contour
export const hard = (points, colour, width = 12) =>
  `<path d="${poly(points)}" fill="${colour}" stroke="${INK}" stroke-width="${width}" stroke-linejoin="round"/>`;
// a coloured line with a contour, along a path of SVG
export const curve = (path, colour, width, more = '') =>
  `<path d="${path}" fill="none" stroke="${INK}" stroke-width="${width + 15}" stroke-linecap="round" ${more}/>` +
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" ${more}/>`;
// hair or cloth that hangs and thins out
export const tail = (points, width, colour) =>
  line(points, width + 18, { taper: [0.5, 0.02] }) +
  line(points, width, { color: colour, taper: [0.5, 0] }) +
  line(
    points.map(([x, y]) => [x - width * 0.16, y]),
    8,
    { color: mix(colour, '#b5a3ac', 0.4), taper: [0.1, 0.05] }
  );
// what is the same on both sides; draw takes -1 for the left, 1 for the right one
export const sides = draw => draw(-1) + draw(1);

/* ---------- colours ---------- */
export const dark = (colour, k = 0.35) => mix(colour, '#15131c', k);
export const light = (colour, k = 0.5) => mix(colour, '#fff6e0', k);
// hair of the old, whose strands are darker than itself
export const isGrey = colour => /^#[89a-f]/i.test(colour);

/* ---------- ornaments ---------- */
export const gem = (x, y, r, colour) =>
  `<circle cx="${n(x)}" cy="${n(y)}" r="${r}" fill="${colour}" stroke="${INK}" stroke-width="9"/>` +
  `<circle cx="${n(x - r * 0.3)}" cy="${n(y - r * 0.3)}" r="${n(r * 0.26)}" fill="#fff" opacity=".8"/>`;
export const flower = (x, y, r, colour) =>
  [0, 72, 144, 216, 288]
    .map(
      turn =>
        `<ellipse cx="0" cy="${-r * 0.8}" rx="${r * 0.56}" ry="${r * 0.74}" ` +
        `transform="translate(${n(x)} ${n(y)}) rotate(${turn})" fill="${colour}" ` +
        `stroke="${INK}" stroke-width="8"/>`
    )
    .join('') +
  `<circle cx="${n(x)}" cy="${n(y)}" r="${r * 0.42}" fill="${GOLD.mid}" stroke="${INK}" stroke-width="7"/>`;
