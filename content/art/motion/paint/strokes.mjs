// Brush strokes and their light, white so that a bone's colour dyes them.
import { rng, ink, poly } from '../../draw/core.mjs';

// A wet brush along a path: bristles that start and end raggedly. width(t) swells it.
export function brush(path, width, { hairs = 16, seed = 1, dry = 0.25, end = 0.12, fat = 1.9 } = {}) {
  const random = rng('brush' + seed);
  let svg = '';
  for (let i = 0; i < hairs; i++) {
    const side = (i + 0.5) / hairs - 0.5;
    const from = random() * dry * (random.chance(0.3) ? 1.6 : 0.6),
      to = 1 - random() * end,
      points = [];
    for (let j = 0; j <= 14; j++) {
      const t = from + ((to - from) * j) / 14,
        [x, y] = path(t),
        [x2, y2] = path(t + 0.01);
      const step = Math.hypot(x2 - x, y2 - y) || 1,
        out = width(t) * side;
      points.push([x - ((y2 - y) / step) * out, y + ((x2 - x) / step) * out]);
    }
    svg += ink(points, (width((from + to) / 2) / hairs) * fat, {
      color: '#fff',
      taper: [0.05, 0],
      wobble: 0.45,
      seed: seed * 31 + i,
    });
  }
  return svg;
}
export const arcPath = (cx, cy, radius, from, to) => t => {
  const angle = ((from + (to - from) * t) * Math.PI) / 180;
  return [cx + Math.cos(angle) * radius, cy + Math.sin(angle) * radius];
};
const swell = (width, power) => t => width * Math.sin(Math.PI * Math.min(1, Math.max(0, t))) ** power;

export const STROKES = {
  // one cut of a blade, from the left upwards and down again
  slash: () => {
    const bow = arcPath(160, 232, 196, -142, -38);
    const path = t => [bow(t)[0], bow(t)[1] - 12 * Math.sin(Math.PI * t)];
    return [320, 120, brush(path, swell(38, 1.15), { hairs: 18, seed: 3, dry: 0.34, end: 0.05 })];
  },
  edge: () => [
    320,
    120,
    ink([0, 0.2, 0.4, 0.6, 0.8, 1].map(arcPath(160, 232, 196, -141, -39)), 11, {
      color: '#fff',
      taper: [0, 0],
      wobble: 0.1,
    }),
  ],
  arc: () => [
    260,
    260,
    brush(arcPath(130, 130, 100, 150, 385), swell(46, 0.7), { seed: 5, dry: 0.4, end: 0.05 }),
  ],
  ring: () => [
    260,
    260,
    brush(arcPath(130, 130, 104, -100, 262), t => 20 + 9 * Math.sin(t * 5), {
      hairs: 9,
      seed: 8,
      dry: 0.1,
      end: 0.08,
    }),
  ],
  // a thrust: broad below, its point above
  stab: () => [
    60,
    300,
    brush(
      t => [30, 290 - 280 * t],
      t => 40 * (1 - t) ** 0.7 * Math.min(1, t * 6 + 0.25),
      { hairs: 11, seed: 4, dry: 0.45, end: 0.3 }
    ),
  ],
  // a whip in the air
  lash: () => [
    320,
    200,
    brush(
      t => [12 + 296 * t, 100 - 78 * Math.sin(t * 5.6) * (1 - t * 0.55)],
      t => 26 * (1 - t) ** 0.6 + 3,
      { hairs: 9, seed: 12, dry: 0.08, end: 0.1 }
    ),
  ],
  // the broad stroke on which words stand
  sweep: () => [
    460,
    170,
    brush(
      t => [10 + 440 * t, 100 - 26 * t + 12 * Math.sin(t * 5)],
      t => 118 * Math.min(1, t * 5 + 0.45) * Math.min(1, (1 - t) * 3 + 0.35),
      { hairs: 24, seed: 6, dry: 0.16, end: 0.2 }
    ),
  ],
  streak: () => [260, 12, ink([[2, 6], [90, 6], [258, 6]], 9, { color: '#fff', taper: [0, 0], wobble: 0.2 })],
  // a fork of lightning, from the sky down
  bolt: () => {
    const random = rng('bolt'),
      points = [[70, 2]];
    for (let y = 30; y < 300; y += 30) points.push([70 + random.range(-26, 26), y]);
    points.push([70, 306]);
    const sharp = (list, width) =>
      list
        .slice(1)
        .map(
          ([x, y], i) =>
            `<path d="M${list[i][0]} ${list[i][1]}L${x} ${y}" stroke="#fff" ` +
            `stroke-width="${width * (1 - i * 0.05)}" stroke-linecap="round"/>`
        )
        .join('');
    const twig = (at, side) =>
      sharp(
        [
          points[at],
          [points[at][0] + side * 22, points[at][1] + 22],
          [points[at][0] + side * 34, points[at][1] + 54],
        ],
        4
      );
    return [140, 310, sharp(points, 10) + twig(3, -1) + twig(5, 1) + twig(7, -1)];
  },
  // the ground bursts open: jagged wedges that run out from the middle
  crack: () => {
    const random = rng('crack'),
      around = (way, r) => [130 + Math.cos(way) * r, 130 + Math.sin(way) * r];
    let svg = '';
    for (let i = 0; i < 11; i++) {
      const far = random.range(i % 2 ? 60 : 100, i % 2 ? 90 : 128),
        start = (i / 11) * 6.283 + random.range(-0.15, 0.15);
      const left = [],
        right = [];
      for (let r = 6, side = i % 2 ? 1 : -1; r < far; r += random.range(12, 26), side = -side) {
        const way = start + (side * random.range(2, 6)) / r,
          half = ((1 - r / far) * random.range(4, 7)) / r;
        left.push(around(way - half, r));
        right.unshift(around(way + half, r));
      }
      svg += `<path d="${poly([...left, around(start, far), ...right])}" fill="#fff"/>`;
    }
    return [260, 260, svg];
  },
};
