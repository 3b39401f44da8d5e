// The story's full-screen pictures, each a few breaths long. Their words are pictures too: they belong to the
// timing.
import { DYE } from '../effects/words.mjs';
import { Figure } from '../figure.mjs';
const { frost, fire } = DYE;

function stage(length) {
  const f = new Figure([640, 960], length);
  f.add('dark', { sx: 12, sy: 24 }, { a: [length - 12, 1, length, 0] });
  return f;
}
// a picture that goes on below as in a mirror, for screens that are taller than it, and above as far as it is
// stretched there: a sky threefold, so that its moon isn't seen twice
function tall(f, pic, height, rest, keys, above = 3) {
  const picture = f.add(pic, rest, keys);
  f.add(pic, { in: picture, y: 1 - height, sy: -1 });
  if (above) f.add(pic, { in: picture, y: (height / 2) * (1 + above) - 1, sy: -above });
  return picture;
}
// what is seen from one frame to another, coming out of the dark and going back into it
const shot = (f, from, until) => f.group({}, { a: [from, 0, from + 22, 1, until - 18, 1, until, 0] });

// a column of text, read from the top, that appears letter by letter
function line(f, shot, column, words, from, until) {
  [...words].forEach((letter, i) =>
    f.add(
      `line/${letter}`,
      { in: shot, x: 262 - column * 56, y: 330 - i * 44 },
      {
        a: [from + i * 3, 0, from + i * 3 + 10, 1, until, 1, until + 14, 0],
        x: [from + i * 3, 8, 'out', from + i * 3 + 12, 0],
      }
    )
  );
}
const snow = (f, shot, length, n) =>
  f.add('flake', {
    in: shot,
    y: 520,
    c: '#e6eefc',
    a: 0.85,
    swarm: {
      n,
      seed: 3,
      from: -200,
      over: length + 160,
      life: [190, 260],
      area: [760, 40],
      dir: [190, 10],
      reach: [1040, 1160],
      size: [0.14, 0.22],
      spin: 160,
      sway: 26,
      steady: 1,
      vary: 0.5,
    },
  });
const rock = (lift, lean, length) => ({
  y: Array.from({ length: Math.floor(length / 40) + 1 }, (_, i) => [
    ...(i ? ['io'] : []),
    i * 40,
    i % 2 ? lift : 0,
  ]).flat(),
  r: Array.from({ length: Math.floor(length / 62) + 1 }, (_, i) => [
    ...(i ? ['io'] : []),
    i * 62,
    i % 2 ? lean : -lean,
  ]).flat(),
});

export const STORY = {
  // before the first fight: six keepers and six lights on a ridge of snow; the fifth goes out
  juqing_xueji() {
    const length = 330,
      f = stage(length),
      view = shot(f, 0, length);
    tall(f, 'nightsky', 960, { in: view }, { s: [0, 1.08, length, 1], y: [0, -20, length, 0] });
    const ridge = f.group({ in: view, y: -330 }, { y: [0, -46, 'out', 200, 0], s: [0, 1.1, length, 1.02] });
    [[-250, 62], [-160, 56], [-66, 74], [48, 92], [142, 70], [246, 88]].forEach(([x, y], i) => {
      const lit = 56 + i * 13,
        burns = [lit, 0, lit + 2, 1, ...(i === 4 ? [262, 1, 270, 0] : [])];
      f.add(
        'glow',
        { in: ridge, x: x + 20, y: y + 26, c: fire.glow, add: 1 },
        {
          s: [
            lit,
            0.3,
            'out',
            lit + 5,
            1.9,
            'io',
            lit + 16,
            1.2,
            'io',
            lit + 60,
            1.4,
            'io',
            lit + 110,
            1.15,
            'io',
            lit + 170,
            1.4,
          ],
          a: burns,
        }
      );
      f.add(
        `keeper/${i}`,
        { in: ridge, x, y: y + 6, s: 0.94, sx: i > 2 ? -1 : 1 },
        { a: [lit - 30, 0, lit, 1] }
      );
      f.add(
        'flame',
        { in: ridge, x: x + 20, y: y + 28, s: 0.14 },
        { sy: [0, 1, 'io', 107, 1.2, 'io', 115, 0.9, 'io', 172, 1.15, 'io', 300, 1], a: burns }
      );
    });
    tall(f, 'ridge', 300, { in: ridge, y: -60, sx: 1.05 }, {}, 0);
    snow(f, view, length, 46);
    line(f, view, 0, '雪脊上有六盏灯', 40, 148);
    line(f, view, 1, '灯亮着，龙就睡着', 92, 150);
    line(f, view, 0, '灯里烧的是什么', 172, 300);
    line(f, view, 1, '第五个人没有说话', 214, 300);
    return f;
  },

  // after it: a boat, a child, a red stone; and under the ice something opens its eye
  juqing_dengmie() {
    const length = 372,
      cut = 206,
      f = stage(length),
      water = shot(f, 0, cut),
      below = shot(f, cut, length);
    tall(f, 'nightsky', 960, { in: water, s: 1.1 }, { y: [0, 34, cut, 46] });
    f.add('dark', { in: water, y: -430, sx: 12, sy: 8.5, a: 0.62 });
    f.add('streak', {
      in: water,
      y: -190,
      c: frost.dye,
      a: 0.4,
      swarm: {
        n: 26,
        seed: 4,
        from: -60,
        over: 320,
        life: [50, 80],
        area: [760, 240],
        dir: [90, 0],
        reach: [30, 60],
        size: [0.5, 0.9],
        fade: [0.4, 0.5],
        steady: 1,
      },
    });
    const boat = f.group({ in: water, y: -150 }, { ...rock(7, 1.2, cut), x: [0, 230, cut, -90] });
    f.add('boat/child', { in: boat, s: 0.86 });
    f.add(
      'glow',
      { in: boat, x: -30, y: -28, c: '#ff3a2a', add: 1, s: 0.5 },
      {
        a: [
          0,
          0.4,
          'io',
          30,
          0.9,
          'io',
          60,
          0.4,
          'io',
          90,
          0.9,
          'io',
          120,
          0.4,
          'io',
          150,
          0.9,
          'io',
          180,
          0.4,
        ],
      }
    );
    snow(f, water, cut, 30);
    line(f, water, 0, '他带走了孩子', 30, 176);
    line(f, water, 1, '灯灭了', 72, 176);

    tall(
      f,
      'scales',
      480,
      { in: below, sx: 1.1, sy: 2.2 },
      { y: [cut, 0, 'io', cut + 70, 16, 'io', cut + 140, 0] },
      1
    );
    const eye = f.group(
      { in: below, y: 10 },
      { x: [cut + 84, 0, cut + 87, 5, cut + 90, -5, cut + 93, 3, cut + 96, 0] }
    );
    f.add(
      'glow',
      { in: eye, c: fire.glow, add: 1, sx: 1.6 },
      {
        s: [cut + 40, 0.4, 'out', cut + 84, 2.4, 'out', cut + 92, 6, 'io', length, 4.6],
        a: [cut + 40, 0, cut + 80, 0.6, cut + 86, 1],
      }
    );
    f.add(
      'eye',
      { in: eye, s: 0.96 },
      {
        sy: [
          cut + 40,
          0.01,
          'io',
          cut + 64,
          0.09,
          'io',
          cut + 76,
          0.04,
          'out',
          cut + 90,
          1.06,
          'io',
          cut + 110,
          1,
        ],
        a: [cut + 38, 0, cut + 42, 1],
        x: [cut + 98, 0, 'io', cut + 110, -22, cut + 124, -22, 'io', cut + 134, 18],
      }
    );
    f.add('spark', {
      in: below,
      c: fire.light,
      add: 1,
      y: -460,
      swarm: {
        n: 40,
        seed: 7,
        from: cut + 76,
        over: 90,
        life: [50, 90],
        area: [640, 40],
        dir: [0, 16],
        reach: [500, 900],
        size: [0.6, 0.2],
        sway: 24,
        face: 1,
      },
    });
    line(f, below, 0, '从那以后', cut + 20, length - 30);
    line(f, below, 1, '它每晚翻一个身', cut + 38, length - 30);
    return f;
  },

  // nineteen years on, at the ferry
  juqing_dukou() {
    const length = 250,
      f = stage(length),
      view = shot(f, 0, length);
    tall(f, 'dusk', 960, { in: view }, { s: [0, 1.02, length, 1.1], y: [0, 0, length, -24] });
    f.add('boat/child', {
      in: f.group({ in: view, y: -210, x: -20 }, { ...rock(6, 0.8, length), x: [0, -60, length, 40] }),
      s: 1.02,
    });
    tall(
      f,
      'reeds',
      260,
      { in: view, y: -368, sx: 1.06 },
      { r: rock(0, 0.7, length).r, x: [0, 12, length, -14] },
      0
    );
    f.add('feather', {
      in: view,
      c: '#f4efe0',
      a: 0.7,
      swarm: {
        n: 12,
        seed: 6,
        from: -80,
        over: 300,
        life: [120, 180],
        area: [700, 600],
        dir: [250, 20],
        reach: [160, 320],
        size: [0.16, 0.2],
        spin: 200,
        sway: 40,
        steady: 1,
      },
    });
    line(f, view, 0, '十九年后', 30, 206);
    line(f, view, 1, '青蓑渡', 66, 206);
    return f;
  },

  // the red stone lights up and shows six places
  juqing_liulu() {
    const length = 270,
      f = stage(length),
      view = shot(f, 0, length);
    tall(f, 'nightsky', 960, { in: view, c: '#8a6a78' }, { s: [0, 1, length, 1.1] });
    const map = f.group({ in: view, y: 10 }, { s: [0, 0.9, 'io', length, 1.04] });
    [
      ['红玲珑', -170, -250], ['神阙宫', 120, -170], ['长昼顶', 190, 20], ['万重雪', 50, 200],
      ['天之涯', -160, 180], ['烬雪岛', -210, -30],
    ].forEach(([place, x, y], i) => {
      const from = 66 + i * 15,
        far = Math.hypot(x, y),
        way = (Math.atan2(x, y) * 180) / Math.PI;
      f.add(
        'ray',
        { in: map, c: '#ff6a4a', add: 1, r: way, pin: [0.5, 0], sx: 0.34 },
        { sy: [from, 0.02, 'out', from + 14, far / 256], a: [from - 1, 0, from, 0.9, 'io', from + 60, 0.5] }
      );
      f.add(
        'glow',
        { in: map, x, y, c: fire.glow, add: 1 },
        {
          s: [from + 10, 0.3, 'out', from + 16, 1.6, 'io', from + 40, 1, 'io', length, 1.2],
          a: [from + 9, 0, from + 12, 1],
        }
      );
      [...place].forEach((letter, j) =>
        f.add(
          `line/${letter}`,
          { in: map, x: x + (j - 1) * 40, y: y - 34 },
          { a: [from + 14 + j * 3, 0, from + 24 + j * 3, 1] }
        )
      );
    });
    f.add(
      'glow',
      { in: map, c: '#ff3a2a', add: 1 },
      {
        s: [10, 0.4, 'io', 50, 1.8, 'out', 66, 5, 'io', 110, 3, 'io', 190, 3.6, 'io', length, 3],
        a: [10, 0, 50, 0.8, 66, 1],
      }
    );
    f.add(
      'jade',
      { in: map },
      {
        y: [0, -30, 'io', 50, 0],
        r: [0, -8, 'io', 30, 7, 'io', 60, -4, 'io', 90, 0],
        c: [10, '#7a5a5a', 50, '#ffffff'],
      }
    );
    f.add(
      'wave',
      { in: map, c: '#ffb0a0', add: 1 },
      { s: [64, 0.3, 'out', 90, 3], a: [63.9, 0, 64, 0.9, 90, 0] }
    );
    line(f, view, 0, '玉没有分量', 22, 226);
    line(f, view, 1, '却记得路', 128, 226);
    return f;
  },
};
