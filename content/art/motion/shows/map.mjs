// The world map and the tower: where one stands, what is still hidden.
import { DYE } from '../effects/words.mjs';
import { Figure } from '../figure.mjs';
import { drift } from './parts.mjs';
const { ink, gold, jade, fire } = DYE;

// A bank of clouds over a field that is not open yet: [x, y, size, mirrored]
const BANK = [
  [-58, -6, 0.95, 1], [62, -12, 1, -1], [-8, 26, 0.85, 1], [30, -34, 0.8, 1], [-44, -38, 0.7, -1],
];
function clouds(seed) {
  const f = new Figure([300, 170], 180, { back: 0 });
  BANK.forEach(([x, y, s, side], i) => {
    const way = ((i + seed) % 2 ? 1 : -1) * (5 + ((i * 3 + seed) % 6)),
      late = ((i * 29 + seed * 13) % 60) + 30;
    f.add(
      'cloud',
      { x: x + ((seed * 7 + i * 5) % 13) - 6, y, s, sx: side },
      {
        x: [0, 0, 'io', late, way, 'io', late + 75, -way, 'io', 180, 0],
        y: [0, 0, 'io', 90, way / 3, 'io', 180, 0],
      }
    );
  });
  return f;
}
function cloudsPart(seed) {
  const f = new Figure([300, 170], 48);
  f.add(
    'glow',
    { c: gold.glow, add: 1, sx: 1.3 },
    { s: [4, 0.6, 'out', 18, 2.6, 40, 2.2], a: [4, 0, 16, 0.8, 'out', 42, 0] }
  );
  BANK.forEach(([x, y, s, side], i) => {
    const away = x < 0 ? -1 : 1,
      late = i * 2;
    f.add(
      'cloud',
      { x: x + ((seed * 7 + i * 5) % 13) - 6, y, s, sx: side },
      {
        x: [late, 0, 'out', late + 6, -away * 7, 'in', 40, away * 170],
        y: [late, 0, 'in', 40, 16 - i * 8],
        s: [late + 6, 1, 40, 1.25],
        a: [late + 12, 1, 38, 0],
      }
    );
  });
  return f;
}

export const MAP = {
  // an arrow that points down at the field, and a ring on the ground
  dangqianguankatexiao_jiantou() {
    const f = new Figure([80, 110], 30, { back: 0 });
    f.add(
      'arrow',
      { s: 0.8, r: 90, c: '#f3c14b' },
      { y: [0, 0, 'io', 15, 14, 'in', 30, 0], sx: [0, 0.88, 'out', 5, 1, 27, 1, 30, 0.88] }
    );
    return f;
  },
  dangqianguankatexiao_bo() {
    const f = new Figure([200, 90], 60, { back: 0 }),
      floor = f.floor(0, 0.42);
    f.add(
      'glow',
      { c: gold.glow, add: 1, sy: 0.45 },
      { s: [0, 1.1, 'io', 30, 1.3, 'io', 60, 1.1], a: [0, 0.5, 'io', 30, 0.8, 'io', 60, 0.5] }
    );
    for (const late of [0, 30]) {
      f.add('wave', {
        in: floor,
        c: gold.light,
        add: 1,
        swarm: { n: 1, from: late, life: [44, 44], size: [0.2, 0.85], vary: 0, fade: [0.1, 0.7], steady: 1 },
      });
    }
    f.add('ring', { in: floor, c: gold.dye, s: 0.52 }, { r: [0, 0, 60, 120] });
    return f;
  },

  // floors of the tower: clouds between them, one disappears below and lands above
  lunjian_yunceng() {
    const f = new Figure([640, 220], 240, { back: 0 });
    [
      [-250, 10, 1.5, 1], [-90, -26, 1.3, -1], [80, 6, 1.6, 1], [250, -20, 1.4, -1], [-170, 44, 0.9, -1],
      [170, 48, 1, 1],
    ].forEach(([x, y, s, side], i) =>
      f.add(
        'cloud',
        { x, y, s, sx: side, a: 0.94 },
        {
          x: [
            0,
            0,
            'io',
            60 + i * 10,
            (i % 2 ? 1 : -1) * 26,
            'io',
            150 + i * 10,
            (i % 2 ? -1 : 1) * 20,
            'io',
            240,
            0,
          ],
        }
      )
    );
    return f;
  },
  lunjian_qi() {
    const f = new Figure([160, 200], 20);
    f.add('smoke', {
      c: '#e9ded0',
      y: -50,
      swarm: {
        n: 9,
        seed: 3,
        over: 4,
        life: [10, 16],
        area: [60, 10],
        dir: [0, 240],
        reach: [20, 60],
        size: [0.3, 0.9],
        fade: [0.1, 0.7],
      },
    });
    for (const [c, k] of [[gold.glow, 0.9], [gold.light, 0.4]])
      f.add(
        'column',
        { c, add: 1, y: -60, pin: [0.5, 0] },
        {
          sx: [0, 0.1, 'out', 5, k, 'in', 17, 0.05],
          sy: [0, 0.2, 'out', 8, 1],
          a: [0, 0, 2, 0.9, 'in', 18, 0],
        }
      );
    return f;
  },
  lunjian_luo() {
    const f = new Figure([200, 200], 24),
      floor = f.floor(-46, 0.36);
    f.add(
      'column',
      { c: gold.glow, add: 1, y: -50, pin: [0.5, 0] },
      { sx: [0, 0.1, 5, 0.5, 'in', 14, 0.05], sy: [0, 1.1], a: [0, 0, 3, 0.9, 'in', 14, 0] }
    );
    f.add(
      'ring',
      { in: floor, c: gold.dye },
      { s: [5, 0.2, 'out', 13, 0.85, 22, 0.9], a: [4.9, 0, 5, 1, 14, 1, 23, 0], r: [5, 0, 24, 90] }
    );
    f.add('smoke', {
      c: '#e9ded0',
      y: -48,
      swarm: {
        n: 10,
        seed: 6,
        from: 5,
        over: 2,
        life: [10, 17],
        dir: [0, 300],
        gap: 14,
        reach: [30, 80],
        size: [0.3, 0.8],
        fade: [0.05, 0.7],
      },
    });
    return f;
  },

  // fire along the lower edge of an elite's announcement
  jingyingguankajiemiantexiao() {
    const f = new Figure([540, 240], 90, { back: 0 });
    f.add(
      'glow',
      { c: fire.glow, add: 1, sx: 4.4, sy: 1, y: -100 },
      { a: [0, 0.5, 'io', 45, 0.85, 'io', 90, 0.5] }
    );
    f.add('flame', {
      y: -112,
      swarm: {
        n: 40,
        seed: 4,
        over: 90,
        inTurn: 1,
        life: [18, 28],
        area: [520, 10],
        dir: [0, 10],
        reach: [40, 90],
        size: [0.62, 0.2],
        sway: 6,
        fade: [0.2, 0.5],
      },
    });
    drift(f, 'spark', {
      length: 90,
      c: fire.light,
      add: 1,
      n: 22,
      way: 8,
      area: [520, 20],
      reach: [120, 230],
      size: 0.36,
      y: -100,
      spin: 0,
      sway: 14,
      life: [36, 56],
    });
    return f;
  },
};
for (let i = 1; i <= 6; i++) {
  MAP[`yun${i}_piaodong`] = () => clouds(i);
  MAP[`yun${i}_sankai`] = () => cloudsPart(i);
}
