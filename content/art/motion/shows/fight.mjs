// The fight's own moments: rage, cards that come and go, the end.
import { DYE } from '../effects/words.mjs';
import { Figure } from '../figure.mjs';
import { gleam, letters, wheel } from './parts.mjs';
const { ink, gold, blood, frost } = DYE;

export const FIGHT = {
  // the ground on which a rage skill's name slams down: it stands from 0.1 to 0.9 s and leaves to the left
  // until 1.1 s
  nuqiji_zi() {
    const f = new Figure([640, 260], 36);
    for (const [c, k, y, late] of [[ink.dark, 1.55, -4, 0], ['#7d1a12', 1.4, 0, 1]]) {
      f.add(
        'sweep',
        { c, y, sy: k * 0.82 },
        {
          x: [late, 420, 'out', 4 + late, 0, 27, -14, 'in', 33 + late, -620],
          sx: [late, 0.3, 'out', 4 + late, k, 27, k * 1.04],
          a: [0, 0, 1 + late, 1, 29, 1, 34, 0],
        }
      );
    }
    f.add('streak', {
      c: gold.light,
      add: 1,
      swarm: {
        n: 26,
        seed: 4,
        over: 24,
        life: [5, 9],
        area: [300, 170],
        dir: [270, 0],
        reach: [300, 520],
        size: [0.6, 1.2],
        steady: 1,
      },
    });
    f.add('flame', {
      y: -66,
      swarm: {
        n: 36,
        seed: 9,
        from: 3,
        over: 22,
        life: [7, 11],
        area: [560, 16],
        dir: [0, 20],
        reach: [30, 80],
        size: [0.5, 0.15],
      },
    });
    f.add(
      'glow',
      { c: gold.glow, add: 1, sx: 2.6 },
      { s: [2, 1, 'out', 4, 2.4, 12, 1.6], a: [2, 0, 3, 1, 'out', 16, 0] }
    );
    return f;
  },

  // what the raging card gives off; the face stays free: light behind, flames at the sides
  dazhaoshifang() {
    const f = new Figure([460, 420], 34),
      floor = f.floor(-128, 0.26);
    f.add(
      'ring',
      { in: floor, c: gold.dye },
      {
        s: [0, 2.6, 'in', 6, 0.9, 'out', 12, 1.7, 30, 1.9],
        r: [0, 0, 34, 260],
        a: [0, 0, 2, 1, 22, 1, 32, 0],
      }
    );
    f.add(
      'crack',
      { in: floor, c: gold.glow, add: 1 },
      { s: [6, 0.3, 'out', 10, 1.5], a: [5.9, 0, 6, 1, 18, 0.7, 28, 0] }
    );
    f.add('wave', { c: gold.light, add: 1 }, { s: [6, 0.5, 'out', 15, 2], a: [5.9, 0, 6, 0.8, 15, 0] });
    f.add('spark', {
      c: gold.light,
      add: 1,
      swarm: {
        n: 20,
        seed: 4,
        from: 6,
        life: [6, 11],
        gap: 120,
        reach: [50, 120],
        size: [1.2, 0.4],
        face: 1,
      },
    });
    for (const side of [-1, 1]) {
      f.add(
        'column',
        { c: gold.glow, add: 1, x: side * 172, y: -130, pin: [0.5, 0], sy: 1.1 },
        { sx: [5, 0.1, 'out', 8, 0.7, 24, 0.6, 'in', 32, 0.1], a: [5, 0, 6, 0.7, 24, 0.5, 32, 0] }
      );
      f.add('flame', {
        x: side * 172,
        y: -118,
        swarm: {
          n: 12,
          seed: 5 + side,
          from: 5,
          over: 18,
          life: [8, 13],
          area: [60, 20],
          dir: [0, 14],
          reach: [60, 180],
          size: [0.9, 0.25],
        },
      });
    }
    return f;
  },

  // the ground of a skill's name on its card; the name hangs on rage_bg
  nuqidonghua() {
    const f = new Figure([190, 40], 34);
    const ground = f.group(
      { x: -42, y: -40, z: 1 },
      { x: [0, -50, 'out', 4, 0, 26, 0, 'in', 33, 40], a: [0, 0, 2, 1, 27, 1, 33, 0] },
      'rage_bg'
    );
    f.add('sweep', { in: ground, c: ink.dark, x: 46, sx: 0.36, sy: 0.27 });
    f.add(
      'streak',
      { in: ground, c: blood.dye, x: 46, y: -17, sx: 0.6, sy: 0.5 },
      { sx: [1, 0.1, 'out', 8, 1] }
    );
    return f;
  },

  // the ground of a skill's whole damage; the number hangs on gunbai
  zongshanghai() {
    const f = new Figure([240, 120], 44);
    for (const [c, sx, sy, late] of [[ink.dark, 0.56, 0.62, 0], [blood.dark, 0.5, 0.46, 1]]) {
      f.add(
        'sweep',
        { c, sx, sy },
        {
          x: [late, 190, 'out', 4 + late, 0, 34, -6, 'in', 41 + late, 190],
          a: [late, 0, 1 + late, 1, 35, 1, 41 + late, 0],
        }
      );
    }
    f.group(
      {},
      {
        s: [3, 2.6, 'in', 7, 0.94, 9, 0.94, 'back', 15, 1],
        x: [34, 0, 'in', 41, 190],
        a: [3, 0, 5, 1, 35, 1, 41, 0],
      },
      'gunbai'
    );
    f.add('battle_total.png', { in: 'gunbai', y: 30, s: 0.7 });
    return f;
  },

  // a card falls: it tears into paper and ink, and a small light goes up
  siwang_qishou() {
    const f = new Figure([300, 320], 38);
    f.add(
      'blot',
      { c: ink.dark },
      { s: [0, 0.4, 'out', 4, 1.15, 20, 1.25], a: [0, 0.9, 8, 0.9, 'out', 22, 0], r: [0, 0, 22, 14] }
    );
    f.add('flash', { c: '#e8dcc4' }, { s: [0, 0.9, 'out', 4, 1.1], a: [0, 0.8, 'out', 5, 0] });
    for (const [c, seed, k] of [['#e8dcc4', 3, 0.5], [ink.dye, 7, 0.42], ['#7d1a12', 12, 0.34]]) {
      f.add('flash', {
        c,
        swarm: {
          n: 9,
          seed,
          life: [16, 26],
          area: [120, 140],
          dir: [0, 300],
          reach: [40, 110],
          size: [k * 0.62, k * 0.3],
          spin: 300,
          fall: 90,
          fade: [0.02, 0.4],
        },
      });
    }
    f.add(
      'smoke',
      {
        c: ink.dark,
        swarm: {
          n: 8,
          seed: 4,
          from: 2,
          over: 4,
          life: [18, 26],
          area: [110, 90],
          reach: [20, 60],
          size: [0.5, 1.2],
          spin: 60,
          fade: [0.15, 0.6],
        },
      },
      { a: 0.7 }
    );
    f.add(
      'glow',
      { c: frost.glow, add: 1, s: 0.9 },
      {
        y: [8, -30, 'in', 36, 170],
        x: [8, 0, 'io', 16, 12, 'io', 25, -10, 'io', 36, 4],
        a: [8, 0, 13, 0.9, 28, 0.8, 36, 0],
      }
    );
    f.add(
      'glow',
      { c: frost.light, add: 1, s: 0.3 },
      {
        y: [8, -30, 'in', 36, 170],
        x: [8, 0, 'io', 16, 12, 'io', 25, -10, 'io', 36, 4],
        a: [8, 0, 13, 1, 30, 1, 36, 0],
      }
    );
    return f;
  },

  // a card appears out of light; it has its size after six frames
  kapaichuxian() {
    const f = new Figure([260, 300], 24),
      floor = f.floor(-86, 0.3);
    f.add(
      'ring',
      { in: floor, c: gold.dye },
      { s: [0, 0.2, 'out', 6, 0.95, 18, 1.05], r: [0, 0, 24, 120], a: [0, 0, 1, 1, 14, 1, 22, 0] }
    );
    for (const [c, k] of [[gold.glow, 1.5], [gold.light, 0.7]]) {
      f.add(
        'column',
        { c, add: 1, y: -88, pin: [0.5, 0], sy: 1.25 },
        { sx: [0, 0.05, 'out', 4, k, 9, k * 0.9, 'in', 20, 0.05], a: [0, 0, 1, 0.9, 8, 0.8, 20, 0] }
      );
    }
    f.add('spark', {
      c: gold.light,
      add: 1,
      y: -70,
      swarm: {
        n: 16,
        seed: 6,
        from: 2,
        over: 6,
        life: [9, 15],
        area: [150, 20],
        dir: [0, 8],
        reach: [120, 230],
        size: [0.8, 0.3],
        face: 1,
      },
    });
    f.add('wave', { c: gold.light, add: 1 }, { s: [4, 0.4, 'out', 12, 1.15], a: [3.9, 0, 4, 0.8, 12, 0] });
    return f;
  },

  // victory: rays and clouds behind, the two letters in front
  zhandoushengli() {
    const f = new Figure([640, 360], 150, { back: 40 });
    f.add(
      'glow',
      { c: gold.glow, add: 1, sx: 2 },
      {
        s: [0, 1, 'out', 8, 3, 'io', 40, 2.6, 'io', 95, 2.9, 'io', 150, 2.6],
        a: [0, 0, 4, 0.9, 40, 0.45, 150, 0.45],
      }
    );
    const hub = f.group({}, { r: [0, 0, 40, 12.5, 150, 62.5], s: [2, 0.2, 'out', 12, 1] });
    for (let i = 0; i < 14; i++) {
      const wide = i % 2;
      f.add(
        'ray',
        {
          in: hub,
          c: wide ? gold.dye : gold.light,
          add: 1,
          r: (i * 360) / 14,
          pin: [0.5, 0],
          sx: wide ? 1.2 : 0.8,
          sy: wide ? 0.84 : 1.05,
        },
        { a: [2, 0, 10, wide ? 0.35 : 0.5] }
      );
    }
    for (const [x, y, k, late, side] of [
      [-210, -74, 1.1, 0, -1], [214, -84, 1.2, 3, 1], [-120, 92, 0.7, 6, -1], [150, 96, 0.66, 8, 1],
    ]) {
      f.add(
        'cloud',
        { x, y, s: k, sx: side },
        {
          x: [late, side * -90, 'out', 18 + late, 0, 'io', 40, 0, 'io', 95, side * 14, 'io', 150, 0],
          a: [late, 0, 9 + late, 1],
        }
      );
    }
    f.add('petal', {
      c: '#f0b64a',
      y: 190,
      swarm: {
        n: 22,
        seed: 5,
        from: 40,
        over: 110,
        inTurn: 1,
        life: [70, 100],
        area: [620, 20],
        dir: [184, 16],
        reach: [330, 420],
        size: [0.7, 0.7],
        spin: 300,
        sway: 26,
        steady: 1,
      },
    });
    return f;
  },
  zhandoushengli_zi() {
    const f = new Figure([520, 240], 130, { back: 40 });
    f.add(
      'sweep',
      { c: gold.dark, y: -4 },
      {
        sx: [0, 0.08, 'out', 6, 1.08, 'io', 40, 1.02],
        sy: [0, 0.7, 5, 1],
        x: [0, -190, 'out', 6, 0],
        a: [0, 0, 1, 1],
      }
    );
    f.add(
      'sweep',
      { c: '#98251c' },
      {
        sx: [1, 0.08, 'out', 7, 1, 'io', 40, 0.96],
        sy: [0, 0.6, 5, 0.86],
        x: [1, -190, 'out', 7, 0],
        a: [1, 0, 2, 1],
      }
    );
    letters(f, '胜利', 'gold', 6, { dye: gold, step: 7 });
    gleam(f, gold, 58);
    return f;
  },

  // defeat: the letters sink, one hangs askew; ash, no fireworks
  zhandoushibai() {
    const f = new Figure([520, 260], 60);
    f.add(
      'sweep',
      { c: '#34323a' },
      { sx: [0, 0.2, 'out', 10, 1], x: [0, -150, 'out', 10, 0], a: [0, 0, 4, 1] }
    );
    [['失', -70, 0], ['败', 70, 12]].forEach(([letter, x, lean], i) => {
      const start = 4 + i * 8,
        land = start + 9;
      f.add(
        `big/${letter}/grey`,
        { x },
        {
          y: [
            start,
            120,
            'in',
            land,
            0,
            'out',
            land + 3,
            7,
            'in',
            land + 6,
            0,
            ...(i ? [30, 0, 'in', 36, -9] : []),
          ],
          r: [start, i ? -8 : 6, land, 0, ...(i ? [30, 0, 'back', 42, lean] : [])],
          a: [start - 1, 0, start + 4, 1],
        }
      );
    });
    f.add(
      'smoke',
      {
        c: '#4a4650',
        y: -52,
        swarm: {
          n: 10,
          seed: 4,
          from: 12,
          over: 12,
          life: [20, 30],
          area: [360, 16],
          reach: 40,
          size: [0.3, 0.9],
          fade: [0.2, 0.7],
        },
      },
      { a: 0.6 }
    );
    f.add('leaf', {
      c: '#8b7a5a',
      y: 130,
      swarm: {
        n: 7,
        seed: 2,
        from: 16,
        over: 30,
        life: [30, 40],
        area: [460, 30],
        dir: [190, 20],
        reach: [180, 260],
        size: [0.5, 0.5],
        spin: 260,
        sway: 30,
        steady: 1,
      },
    });
    return f;
  },

  // level-up: light rises, and the word with it
  shengji() {
    const f = new Figure([520, 460], 54),
      floor = f.floor(-130, 0.3);
    f.add(
      'ring',
      { in: floor, c: gold.dye },
      { s: [0, 0.3, 'out', 10, 1.7, 44, 1.9], r: [0, 0, 54, 200], a: [0, 0, 3, 1, 38, 1, 50, 0] }
    );
    f.add(
      'column',
      { add: 1, c: gold.glow, y: -150, pin: [0.5, 0] },
      {
        sx: [2, 0.1, 'out', 9, 3.2, 36, 2.6, 'in', 50, 0.2],
        sy: [2, 0.3, 'out', 9, 1.7],
        a: [2, 0, 4, 0.85, 36, 0.6, 50, 0],
      }
    );
    wheel(f, gold, 8, { k: 0.85, a: 0.4, y: 40, until: 54 });
    f.add('spark', {
      add: 1,
      c: gold.light,
      y: -140,
      swarm: {
        n: 34,
        seed: 6,
        from: 2,
        over: 34,
        life: [12, 20],
        area: [380, 40],
        dir: [0, 6],
        reach: [200, 360],
        size: [1, 0.3],
        face: 1,
      },
    });
    f.add(
      'big/升级/gold',
      {},
      {
        y: [6, -150, 'out', 14, 52, 'io', 18, 40, 42, 44, 'in', 52, 110],
        sy: [6, 0.3, 'out', 11, 1.25, 'io', 18, 1],
        sx: [6, 0.7, 11, 0.88, 'io', 18, 1],
        a: [6, 0, 9, 1, 44, 1, 52, 0],
      }
    );
    return f;
  },
};
