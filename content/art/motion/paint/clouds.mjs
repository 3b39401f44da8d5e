// Soft shapes: ink clouds, light, air.
import { n, rng, ink, poly, smooth, rad, lin } from '../../draw/core.mjs';
import { puffs } from '../../draw/scene.mjs';

const soft = (w, h, stops) => {
  const [id, def] = rad(stops);
  return (
    `<defs>${def}</defs><ellipse cx="${w / 2}" cy="${h / 2}" rx="${w / 2}" ` +
    `ry="${h / 2}" fill="url(#${id})"/>`
  );
};
const blob = (cx, cy, radius, seed, { corners = 18, low = 0.75, high = 1.2, spike = 0 } = {}) => {
  const random = rng('blob' + seed),
    points = [];
  for (let i = 0; i < corners; i++) {
    const angle = (i / corners) * 6.283;
    const r = radius * (spike && i % 2 ? random.range(1, 1 + spike) : random.range(low, high));
    points.push([cx + Math.cos(angle) * r, cy + Math.sin(angle) * r]);
  }
  return poly(smooth([...points, points[0]], 5));
};

export const CLOUDS = {
  glow: () => [
    128,
    128,
    soft(128, 128, [[0, '#fff', 1], [0.2, '#fff', 0.72], [0.5, '#fff', 0.25], [1, '#fff', 0]]),
  ],
  shadow: () => [180, 40, soft(180, 40, [[0, '#140b0a', 0.6], [0.6, '#140b0a', 0.4], [1, '#140b0a', 0]])],
  dark: () => [64, 64, '<rect width="64" height="64" fill="#0b0606"/>'],
  // a ring of air that runs outwards
  wave: () => [
    256,
    256,
    soft(256, 256, [
      [0, '#fff', 0], [0.5, '#fff', 0], [0.78, '#fff', 0.3], [0.9, '#fff', 0.62], [0.95, '#fff', 0.3],
      [1, '#fff', 0],
    ]),
  ],
  smoke: () => {
    const random = rng('smoke');
    let svg = '';
    for (let i = 0; i < 7; i++) {
      const stops = [[0, '#fff', 0.62], [0.45, '#fff', 0.46], [0.75, '#fff', 0.2], [1, '#fff', 0]];
      const [id, def] = rad(stops, random.range(0.46, 0.54), random.range(0.46, 0.54), 0.52);
      const shape = blob(random.range(58, 102), random.range(58, 102), random.range(30, 50), i, {
        corners: 10,
        low: 0.8,
        high: 1.15,
      });
      svg += `<defs>${def}</defs><path d="${shape}" fill="url(#${id})"/>`;
    }
    return [160, 160, svg];
  },
  // ink that has burst
  blot: () => {
    const random = rng('blot');
    let svg = `<path d="${blob(128, 128, 50, 2, { corners: 40, low: 0.72, high: 0.95, spike: 0.75 })}" fill="#fff"/>`;
    for (let i = 0; i < 30; i++) {
      const angle = random() * 6.283,
        far = random.range(66, 122),
        r = random.range(1.5, 7) * (1.3 - far / 140);
      svg +=
        `<circle cx="${n(128 + Math.cos(angle) * far)}" cy="${n(128 + Math.sin(angle) * far)}" ` +
        `r="${n(Math.max(1, r))}" fill="#fff"/>`;
    }
    return [256, 256, svg];
  },
  column: () => {
    const [id, def] = lin(
      [[0, '#fff', 0], [0.3, '#fff', 0.35], [0.5, '#fff', 1], [0.7, '#fff', 0.35], [1, '#fff', 0]],
      0,
      0,
      1,
      0
    );
    const random = rng('col');
    let svg = `<defs>${def}</defs><rect width="128" height="256" fill="url(#${id})"/>`;
    for (let i = 0; i < 9; i++) {
      const x = random.range(26, 102),
        foot = 250 - random.range(0, 70),
        head = random.range(4, 90);
      svg += ink([[x, foot], [x + 1, 130], [x, head]], random.range(1.5, 5), {
        color: '#fff',
        taper: [0, 0],
        seed: i,
        opacity: 0.8,
      });
    }
    return [128, 256, svg];
  },
  ray: () => {
    const [id, def] = lin([[0, '#fff', 0], [0.5, '#fff', 0.75], [0.82, '#fff', 0.55], [1, '#fff', 0]]);
    return [56, 256, `<defs>${def}</defs><path d="M0 0H56L31 256H25Z" fill="url(#${id})"/>`];
  },
  // a comet for light that runs along a rim; its head above
  comet: () => {
    const [id, def] = lin([[0, '#fff', 1], [0.12, '#fff', 0.95], [0.4, '#fff', 0.4], [1, '#fff', 0]]);
    return [14, 96, `<defs>${def}</defs><path d="M7 0Q14 4 12 14L8 96H6L2 14Q0 4 7 0Z" fill="url(#${id})"/>`];
  },
  cloud: () => [
    200,
    110,
    puffs(
      [
        [46, 66, 34], [88, 46, 42], [136, 58, 36], [170, 74, 24], [24, 80, 20], [56, 88, 16], [88, 90, 16],
        [120, 90, 16], [150, 88, 16], [72, 76, 18], [104, 76, 20], [136, 78, 18],
      ],
      [[46, 66, 17], [88, 48, 22], [136, 60, 18]],
      3.5
    ),
  ],
};
