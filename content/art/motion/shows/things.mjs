// Equipment, books, furnace, chests: what work and luck look like.
import { DYE } from '../effects/words.mjs';
import { impact } from '../effects/impact.mjs';
import { make } from '../effects/make.mjs';
import { Figure } from '../figure.mjs';
import { drift } from './parts.mjs';
const { ink, gold, fire, jade, thunder, frost } = DYE;

export const THINGS_SHOWN = {
  // three blows of a hammer, the third with light; sparks fly up and fall
  zhuangbeiqianghua() {
    const blows = [[4, -34, 20, 0.7], [12, 30, -14, 0.85], [21, 0, 4, 1.35]],
      f = new Figure([380, 380], 40, { hits: blows.map(([at]) => at) });
    blows.forEach(([at, x, y, k], i) => {
      const last = i === 2;
      impact(f, last ? gold : ink, at, { x, y, k, splinters: 10, blot: last, ring: last, bits: false });
      f.add('spark', {
        x,
        y,
        add: 1,
        c: gold.glow,
        swarm: {
          n: 14 + i * 8,
          seed: at,
          from: at,
          life: [12, 19],
          dir: [0, 130],
          gap: 16,
          reach: [80 * k, 210 * k],
          size: [0.7, 0.25],
          fall: 150,
          face: 1,
        },
      });
    });
    f.add(
      'ring',
      { c: gold.dye },
      { s: [21, 0.3, 'out', 28, 1.2, 38, 1.3], r: [21, 0, 40, 90], a: [20.9, 0, 21, 1, 30, 1, 39, 0] }
    );
    return f;
  },
  // the smith's hammer; its event is called "effect"
  hammer() {
    const f = new Figure([320, 320], 22, { events: { effect: 9 } });
    f.add(
      'hammer',
      { x: 46, y: 26, pin: [0.05, 0.5], sx: -1 },
      {
        x: [0, 60],
        r: [0, 20, 'out', 5, 66, 6, 66, 'in', 9, -10, 12, -10, 'out', 20, 26],
        a: [0, 0, 2, 1, 16, 1, 21, 0],
        y: [0, 0, 'out', 5, 26, 'in', 9, 0],
      }
    );
    f.add('spark', {
      add: 1,
      c: gold.glow,
      x: -60,
      y: -40,
      swarm: {
        n: 16,
        seed: 2,
        from: 9,
        life: [7, 11],
        dir: [0, 150],
        gap: 14,
        reach: [60, 150],
        size: [0.7, 0.2],
        fall: 90,
        face: 1,
      },
    });
    f.add(
      'glow',
      { add: 1, c: gold.glow, x: -60, y: -40 },
      { s: [9, 0.6, 'out', 11, 1.6, 16, 1], a: [8.9, 0, 9, 1, 'out', 17, 0] }
    );
    return f;
  },

  // books feed a book: a page flies over, then light under the card and signs above it
  u_gongfaqianghua1() {
    const f = new Figure([120, 120], 12);
    f.add('glow', { c: gold.glow, add: 1 }, { s: [0, 0.4, 'out', 3, 1.1], a: [0, 0.9, 9, 0.9, 12, 0] });
    f.add(
      'paper',
      { s: 0.34 },
      { r: [0, 0, 12, 220], s: [0, 0.5, 'out', 3, 1, 12, 0.6], a: [0, 1, 10, 1, 12, 0] }
    );
    f.add('spark', {
      c: gold.light,
      add: 1,
      swarm: { n: 10, seed: 3, over: 9, life: [4, 7], reach: [20, 46], size: [0.4, 0.1], face: 1 },
    });
    return f;
  },
  u_gongfaqianghua2_diceng() {
    const f = new Figure([400, 400], 34);
    f.add(
      'glow',
      { c: gold.glow, add: 1 },
      { s: [0, 1, 'out', 6, 3.1, 30, 2.4], a: [0, 0, 3, 1, 'out', 32, 0] }
    );
    for (const [c, turn, k] of [[gold.dark, 120, 1.36], [gold.dye, -150, 1.24]])
      f.add(
        'ring',
        { c },
        { s: [0, 0.4, 'out', 8, k, 32, k * 1.05], r: [0, 0, 34, turn], a: [0, 0, 2, 1, 22, 1, 33, 0] }
      );
    return f;
  },
  u_gongfaqianghua2_dingceng() {
    const f = new Figure([400, 400], 34);
    impact(f, gold, 2, { k: 1.3, blot: false, splinters: 18, bits: false });
    f.add('paper', {
      s: 1,
      swarm: {
        n: 9,
        seed: 5,
        from: 2,
        life: [16, 26],
        dir: [0, 360],
        gap: 40,
        reach: [90, 170],
        size: [0.34, 0.16],
        spin: 240,
        fall: -40,
      },
    });
    f.add('spark', {
      c: gold.light,
      add: 1,
      y: -90,
      swarm: {
        n: 20,
        seed: 8,
        from: 3,
        over: 12,
        life: [10, 16],
        area: [200, 40],
        dir: [0, 10],
        reach: [150, 260],
        size: [0.7, 0.25],
        face: 1,
      },
    });
    return f;
  },
  // quiet light under a book that is refined
  wuxuejinglian() {
    const f = new Figure([300, 300], 90, { back: 0 }),
      floor = f.floor(-90, 0.3);
    f.add(
      'glow',
      { c: gold.glow, add: 1, sy: 0.8 },
      { s: [0, 2, 'io', 45, 2.4, 'io', 90, 2], a: [0, 0.5, 'io', 45, 0.8, 'io', 90, 0.5] }
    );
    f.add('ring', { in: floor, c: gold.dark, s: 1.24 }, { r: [0, 0, 90, 180] });
    f.add('ring', { in: floor, c: gold.dye, s: 1.14 }, { r: [0, 90, 90, 270] });
    drift(f, 'spark', {
      length: 90,
      c: gold.light,
      add: 1,
      n: 16,
      way: 0,
      area: [230, 20],
      reach: [130, 230],
      size: 0.46,
      y: -88,
      spin: 0,
      sway: 5,
      life: [30, 46],
    });
    return f;
  },

  // the furnace's fire, and the moment when it takes something apart
  lianhualuhuoyan() {
    const f = new Figure([280, 300], 60, { back: 0 });
    f.add(
      'glow',
      { c: fire.glow, add: 1, y: -70 },
      {
        s: [0, 2.2, 'io', 14, 2.6, 'io', 30, 2.1, 'io', 44, 2.5, 'io', 60, 2.2],
        a: [0, 0.7, 'io', 20, 1, 'io', 40, 0.75, 'io', 60, 0.7],
      }
    );
    const tongue = (n, seed, width, reach, size) =>
      f.add('flame', {
        y: -104,
        swarm: {
          n,
          seed,
          over: 60,
          inTurn: 1,
          life: [18, 26],
          area: [width, 12],
          dir: [0, 8],
          reach,
          size,
          sway: 8,
          fade: [0.2, 0.45],
          steady: 1,
        },
      });
    tongue(16, 3, 170, [90, 150], [1, 0.5]);
    tongue(12, 8, 110, [120, 190], [1.3, 0.4]);
    f.add('spark', {
      y: -80,
      c: fire.light,
      add: 1,
      swarm: {
        n: 14,
        seed: 5,
        over: 60,
        inTurn: 1,
        life: [20, 34],
        area: [170, 20],
        dir: [0, 20],
        reach: [140, 240],
        size: [0.4, 0.12],
        sway: 16,
        face: 1,
      },
    });
    return f;
  },
  lianhuatexiao() {
    const f = new Figure([560, 560], 46, { hits: [16] });
    f.add(
      'arc',
      { c: fire.dye },
      { s: [0, 2, 'in', 15, 0.3], r: [0, 0, 'in', 16, 420], a: [0, 0, 4, 1, 15, 1, 16, 0] }
    );
    f.add(
      'arc',
      { c: ink.dark, r: 180 },
      { s: [0, 1.7, 'in', 15, 0.25], r: [0, 180, 'in', 16, 600], a: [0, 0, 4, 1, 15, 1, 16, 0] }
    );
    f.add(
      'flame',
      {
        swarm: {
          n: 18,
          seed: 4,
          over: 10,
          life: [8, 12],
          gap: 230,
          reach: [-220, -150],
          size: [1, 0.4],
          fade: [0.2, 0.2],
        },
      },
      { a: [15, 1, 16, 0] }
    );
    f.add(
      'glow',
      { c: fire.glow, add: 1 },
      { s: [0, 0.6, 'in', 15, 1.8, 'out', 18, 5, 40, 3.4], a: [0, 0, 8, 0.8, 18, 1, 'out', 40, 0] }
    );
    impact(f, fire, 16, { k: 2, splinters: 22 });
    f.add(
      'smoke',
      {
        c: ink.dark,
        swarm: {
          n: 10,
          seed: 6,
          from: 18,
          over: 4,
          life: [16, 24],
          reach: [60, 170],
          size: [0.8, 2],
          spin: 50,
          fade: [0.2, 0.7],
        },
      },
      { a: 0.6 }
    );
    return f;
  },

  // chests and boxes that wait to be opened
  fubenjiangli_shanguang: () => make('halo light gold'),
  baoxiangdakaiguangxiao_xunhuan: () => make('halo gold'),
  // light and coins behind a chest that has yet to be dug out
  wabao_eff() {
    const f = new Figure([260, 260], 120, { back: 0 });
    f.add(
      'glow',
      { c: gold.glow, add: 1 },
      { s: [0, 2.4, 'io', 60, 3, 'io', 120, 2.4], a: [0, 0.5, 'io', 60, 0.9, 'io', 120, 0.5] }
    );
    drift(f, 'coin', {
      length: 120,
      n: 9,
      way: 0,
      area: [240, 20],
      reach: [150, 260],
      size: 0.42,
      y: -20,
      spin: 300,
      sway: 10,
      life: [36, 50],
    });
    return f;
  },

  // limited-time heroes: the bar of luck is full; gold waits on the button
  xianshihaojie_xingyunzhiman() {
    const f = new Figure([460, 60], 60, { back: 0 });
    f.add(
      'glow',
      { c: gold.glow, add: 1, sx: 3.6, sy: 0.5 },
      { a: [0, 0.35, 'io', 30, 0.8, 'io', 60, 0.35] }
    );
    f.add(
      'comet',
      { c: gold.light, add: 1, r: 90, pin: [0.5, 1], sx: 1.6 },
      { x: [0, -215, 'io', 40, 215], a: [0, 0, 6, 1, 34, 1, 40, 0] }
    );
    f.add('spark', {
      c: gold.light,
      add: 1,
      swarm: {
        n: 16,
        seed: 3,
        over: 60,
        inTurn: 1,
        life: [14, 22],
        area: [420, 10],
        dir: [0, 30],
        reach: [16, 40],
        size: [0.35, 0.12],
        face: 1,
      },
    });
    return f;
  },
  xianshihaojie_yuanbaochouqu() {
    const f = new Figure([200, 70], 60, { back: 0 });
    f.add('glow', { c: gold.glow, add: 1, sx: 1.6, sy: 0.6 }, { a: [0, 0.3, 'io', 30, 0.7, 'io', 60, 0.3] });
    f.add(
      'edge',
      { add: 1, c: gold.light, r: -66, s: 0.3 },
      { x: [8, -90, 'io', 30, 90], a: [8, 0, 13, 0.9, 25, 0.9, 30, 0] }
    );
    f.add('spark', {
      c: gold.light,
      add: 1,
      y: -20,
      swarm: {
        n: 10,
        seed: 4,
        over: 60,
        inTurn: 1,
        life: [16, 24],
        area: [170, 8],
        dir: [0, 14],
        reach: [30, 60],
        size: [0.35, 0.12],
        face: 1,
      },
    });
    return f;
  },

  // bursts and drifts beside pictures of the interface
  p_zaixianlibao() {
    const f = new Figure([120, 120], 24);
    for (const [pic, c, n, size] of [['star', undefined, 6, 0.34], ['spark', gold.light, 14, 0.5]]) {
      f.add(pic, {
        c,
        add: pic === 'spark' ? 1 : undefined,
        swarm: {
          n,
          seed: n,
          life: [13, 22],
          dir: [0, 150],
          gap: 6,
          reach: [34, 90],
          size: [size, size * 0.5],
          fall: 60,
          ...(pic === 'spark' ? { face: 1 } : { spin: 200 }),
        },
      });
    }
    return f;
  },
  spirit() {
    const f = new Figure([140, 160], 60, { back: 0 });
    f.add(
      'glow',
      { c: frost.glow, add: 1 },
      { s: [0, 1, 'io', 30, 1.3, 'io', 60, 1], a: [0, 0.35, 'io', 30, 0.6, 'io', 60, 0.35] }
    );
    drift(f, 'spark', {
      length: 60,
      c: frost.light,
      add: 1,
      n: 12,
      way: 0,
      area: [70, 30],
      reach: [60, 110],
      size: 0.34,
      y: -50,
      spin: 0,
      sway: 8,
      life: [26, 38],
    });
    return f;
  },
  // a sleeper's breath at the inn: small lights, then the word one draws over sleepers
  p_kezhan_xiuxi_1() {
    const f = new Figure([260, 200], 90, { back: 0 });
    drift(f, 'bubble', {
      length: 90,
      c: frost.light,
      n: 7,
      way: 24,
      area: [30, 10],
      reach: [90, 150],
      size: 0.6,
      y: -60,
      spin: 0,
      sway: 12,
      life: [50, 66],
    });
    return f;
  },
  p_kezhan_xiuxi_2() {
    const f = new Figure([260, 200], 90, { back: 0 });
    drift(f, 'note', {
      length: 90,
      c: jade.light,
      n: 4,
      way: 30,
      area: [20, 10],
      reach: [100, 150],
      size: 0.6,
      y: -60,
      spin: 30,
      sway: 14,
      life: [54, 70],
    });
    return f;
  },
};
