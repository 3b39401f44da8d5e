// The login screen: the game's name is written, its lamp lit; the two leads wait beside it.
import { DYE } from '../effects/words.mjs';
import { Figure } from '../figure.mjs';
import { drift, gleam, letters } from './parts.mjs';
const { gold, fire, jade } = DYE;

const SIZE = [620, 330],
  LETTERS = { y: -36, k: 0.86, as: 'brush', gap: 196 };

const ground = mood => (mood === 'gold' ? '#6d160f' : jade.dark);

// The lamp over the name. lit: the frame at which it catches fire; 0: it burns already
function lamp(f, lit, flicker) {
  const at = { y: 118, s: 0.8 };
  f.add(
    'glow',
    { y: 140, c: fire.glow, add: 1 },
    {
      s: lit ? [lit - 1, 0.3, 'out', lit + 3, 3.4, 'io', lit + 12, 2.4] : flicker(2.4, 0.25),
      a: lit ? [lit - 1, 0, lit, 1, lit + 12, 0.8] : 0.8,
    }
  );
  f.add(
    'lamp',
    at,
    lit
      ? {
          y: [0, 60, 'in', lit - 8, 0, 'out', lit - 5, 5, 'in', lit - 2, 0],
          a: [0, 0, 4, 1],
          c: [lit - 1, '#5a5a66', lit + 2, '#ffffff'],
        }
      : {}
  );
}

function written(mood, dye) {
  const f = new Figure(SIZE, 76);
  f.add(
    'sweep',
    { c: ground(mood), y: -30, sy: 1.3 },
    { sx: [14, 0.1, 'out', 24, 1.36], x: [14, -250, 'out', 24, 0], a: [14, 0, 15, 1] }
  );
  lamp(f, 14);
  letters(f, '守灯录', mood, 22, { ...LETTERS, dye, step: 8, high: 1.7 });
  gleam(f, dye, 54, { width: 270, y: -36, k: 0.56 });
  return f;
}
// begins as the writing ends
function waiting(mood, dye) {
  const f = new Figure(SIZE, 180, { back: 0 });
  const flicker = (k, by) => [
    0,
    k,
    'io',
    22,
    k + by,
    'io',
    50,
    k - by / 2,
    'io',
    81,
    k + by / 2,
    'io',
    120,
    k - by / 3,
    'io',
    150,
    k + by,
    'io',
    180,
    k,
  ];
  f.add('sweep', { c: ground(mood), y: -30, sy: 1.3, sx: 1.36 });
  lamp(f, 0, flicker);
  [...'守灯录'].forEach((letter, i) =>
    f.add(`brush/${letter}/${mood}`, { x: (i - 1) * LETTERS.gap * LETTERS.k, y: LETTERS.y, s: LETTERS.k })
  );
  gleam(f, dye, 90, { width: 270, y: -36, k: 0.56 });
  drift(f, 'spark', {
    length: 180,
    c: fire.light,
    add: 1,
    n: 12,
    way: 6,
    area: [60, 20],
    reach: [60, 130],
    size: 0.3,
    y: 130,
    spin: 0,
    sway: 16,
    life: [40, 70],
  });
  return f;
}

export const TITLE = {
  jiemian_biaotidonghua: () => written('gold', gold),
  jiemian_biaotidonghua_xunhuan: () => waiting('gold', gold),
  jiemian_biaotidonghua_tesna: () => written('gold', gold),
  jiemian_biaotidonghua2: () => written('jade', jade),
  jiemian_biaotidonghua_xunhuan2: () => waiting('jade', jade),

  // the leads at the water, breathing; embers rise behind them, since on faces they look like tears; petals
  // pass
  jiemian_dadoudonghua() {
    const f = new Figure([640, 620], 240, { back: 0 });
    f.add(
      'glow',
      { c: fire.glow, add: 1, y: 10, sx: 1.3 },
      {
        s: [0, 4, 'io', 70, 4.5, 'io', 130, 4.1, 'io', 190, 4.6, 'io', 240, 4],
        a: [0, 0.4, 'io', 120, 0.55, 'io', 240, 0.4],
      }
    );
    drift(f, 'spark', {
      length: 240,
      c: fire.light,
      add: 1,
      n: 22,
      way: 8,
      area: [600, 60],
      reach: [420, 600],
      size: 0.4,
      y: -260,
      spin: 0,
      sway: 30,
      life: [110, 170],
    });
    for (const [who, x, late, s] of [['hero_2', 138, 40, 0.96], ['hero_1', -122, 0, 1]]) {
      f.add('shadow', { x, y: -274, sx: 1.5, sy: 1.2 });
      f.add(
        `hero/large/${who}.png`,
        { x, y: -280, s, pin: [0.5, 0] },
        {
          sy: [
            0,
            1,
            'io',
            late + 60,
            1.012,
            'io',
            late + 120,
            1,
            'io',
            late + 180,
            1.012,
            ...(late ? ['io', 240, 1.004] : ['io', 240, 1]),
          ].map((v, i, all) => (i === all.length - 1 ? all[1] : v)),
          r: [0, 0, 'io', 120, who === 'hero_1' ? -0.5 : 0.5, 'io', 240, 0],
        }
      );
    }
    drift(f, 'petal', {
      length: 240,
      c: '#e9b0a0',
      n: 9,
      area: [640, 40],
      reach: [560, 660],
      size: 0.6,
      y: 320,
      life: [150, 210],
      seed: 8,
    });
    return f;
  },
};
