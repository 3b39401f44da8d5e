// The strokes that beasts are drawn with besides those of people. Most of a beast is the same on both sides.
import { n, smooth } from './core.mjs';
import { fill, hard, line } from './hero-brush.mjs';
import { INK } from './palette.mjs';

export const both = draw => draw(1) + draw(-1);
export const mirrored = half => [...half, ...half.map(([x, y]) => [-x, y]).reverse()];
// areas of which the right half is given, from above to below
export const jagged = (half, colour, width = 15) => hard(mirrored(half), colour, width);
export const rounded = (half, colour, width = 15, steps = 5) =>
  hard(smooth([...mirrored(half), half[0]], steps), colour, width);
// lines on the right, and the same on the left
export const strokes = (lines, width, color = INK) =>
  both(side =>
    lines
      .map(points => points.map(([x, y]) => [x * side, y]))
      .map(points => line(points, width, { color, taper: [0.15, 0.1] }))
      .join('')
  );

export const put = (body, x, y, k = 1, turn = 0) =>
  `<g transform="translate(${n(x)} ${n(y)}) rotate(${turn}) scale(${k})">${body}</g>`;
export const flip = (body, side) => (side < 0 ? `<g transform="scale(-1 1)">${body}</g>` : body);

export function flame(x, y, height, colour = '#e0562c', turn = 0) {
  const outline = [
    [0, 40], [-70, -20], [-52, -110], [-20, -90], [-10, -height], [40, -height * 0.55], [50, -height * 0.68],
    [74, -40], [0, 40],
  ];
  const heart = [[0, 24], [-34, -20], [-6, -height * 0.5], [34, -30]];
  return put(hard(smooth(outline, 6), colour, 12) + fill(heart, '#ffc857'), x, y, 1, turn);
}
