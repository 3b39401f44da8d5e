// Heroes and pets are drawn, advance, are given to; the moments for which players wait.
import { DYE } from '../effects/words.mjs';
import { impact } from '../effects/impact.mjs';
import { make } from '../effects/make.mjs';
import { Figure } from '../figure.mjs';
import { drift, gleam } from './parts.mjs';
const { ink, gold, jade, rose, frost } = DYE;

// Six flames and ink are drawn into one, hold their breath, and burst. The client shows the prize on the
// event.
function summon(dye, core = 'flame') {
  const f = new Figure([640, 640], 48, { hits: [26] }),
    pull = f.group({}, { s: [0, 1, 'in', 24, 0.3], r: [0, 0, 'in', 24, 150] });
  f.add(
    'smoke',
    {
      c: ink.dark,
      swarm: {
        n: 14,
        seed: 3,
        over: 18,
        life: [14, 20],
        gap: 250,
        reach: [-220, -180],
        size: [1.8, 0.5],
        spin: 80,
        fade: [0.3, 0.3],
      },
    },
    { a: [0, 0.55, 24, 0.55, 25, 0] }
  );
  [dye.dye, ink.dark, dye.light].forEach((c, i) =>
    f.add(
      'arc',
      { c, r: i * 120 },
      {
        s: [i * 2, 2.1 - i * 0.3, 'in', 23, 0.24],
        r: [0, 0, 'in', 24, 430],
        a: [i * 2, 0, i * 2 + 5, 0.95, 23, 1, 24, 0],
      }
    )
  );
  for (let i = 0; i < 6; i++) {
    const angle = (i * Math.PI) / 3,
      x = Math.round(Math.sin(angle) * 235),
      y = Math.round(Math.cos(angle) * 235);
    f.add(
      'glow',
      { in: pull, x, y, c: dye.glow, add: 1 },
      { a: [1 + i * 2, 0, 4 + i * 2, 0.8, 22, 0.9, 24, 0] }
    );
    f.add(
      core,
      { in: pull, x, y, c: core === 'flame' ? undefined : dye.light, s: core === 'flame' ? 1 : 1.4 },
      {
        s: [1 + i * 2, 0.2, 'back', 7 + i * 2, 1, 13 + i, 0.9, 18 + i, 1.08],
        a: [1 + i * 2, 0, 3 + i * 2, 1, 22, 1, 24, 0],
        r: [0, 0, 'in', 24, -150],
      }
    );
  }
  f.add(
    'glow',
    { add: 1, c: dye.glow },
    {
      s: [0, 0.4, 'in', 20, 1.4, 'in', 24, 0.3, 'out', 27, 6, 44, 4],
      a: [0, 0, 12, 0.9, 24, 1, 30, 1, 'out', 46, 0],
    }
  );
  impact(f, dye, 26, { k: 2.4, splinters: 26, bits: false });
  f.add(core === 'flame' ? 'petal' : core, {
    c: core === 'flame' ? '#f0b64a' : dye.light,
    swarm: {
      n: 26,
      seed: 9,
      from: 26,
      life: [14, 22],
      gap: 40,
      reach: [160, 300],
      size: [0.9, 0.6],
      spin: 260,
      fall: 60,
    },
  });
  return f;
}

// The light behind what was won.
function radiance(dye, falling, colour) {
  const f = new Figure([640, 640], 240, { back: 0 });
  f.add(
    'glow',
    { add: 1, c: dye.glow },
    { s: [0, 3.6, 'io', 120, 4.2, 'io', 240, 3.6], a: [0, 0.6, 'io', 120, 0.85, 'io', 240, 0.6] }
  );
  for (const [reach, a, turn] of [[1.5, 0.55, 40], [1.15, 0.34, -40]]) {
    const hub = f.group({}, { r: [0, 0, 240, turn] });
    for (let i = 0; i < 9; i++)
      f.add('ray', {
        in: hub,
        add: 1,
        a,
        c: turn > 0 ? dye.light : dye.dye,
        r: i * 40,
        pin: [0.5, 0],
        sx: turn > 0 ? 1.5 : 2,
        sy: reach,
      });
  }
  drift(f, falling, { length: 240, c: colour });
  return f;
}

export const HEROES = {
  xiakejinjie_qishou: () => summon(gold),
  xiakejinjie_xunhuan: () => radiance(gold, 'petal', '#f0b64a'),
  petcard_anim_1: () => summon(jade, 'leaf'),
  petcard_anim_2: () => radiance(jade, 'leaf', jade.dye),

  xiakejinjie_zitiliuguang() {
    const f = new Figure([520, 170], 90, { back: 0 });
    f.add('sweep', { c: gold.dark, sx: 0.92, sy: 0.9 });
    f.add('big/进/gold', { x: -68 });
    f.add('big/阶/gold', { x: 68 });
    gleam(f, gold, 20, { width: 170 });
    return f;
  },
  // three small arrows between the old value and the new one
  xiakejinjie_fuhao() {
    const f = new Figure([70, 40], 24, { back: 0 });
    for (let i = 0; i < 3; i++) {
      f.add(
        'arrow',
        { s: 0.32, c: '#f3c14b' },
        { x: [0, -30 + i * 20, 24, -10 + i * 20], a: i === 0 ? [0, 0, 24, 1] : i === 2 ? [0, 1, 24, 0] : 1 }
      );
    }
    return f;
  },

  // ten are drawn: five stars burst out of their card, and shine on
  shilianchou_baoguang: () => make('burst heavy gold'),
  shilianchou_xunhuan: () => make('halo light gold'),

  // the other lead steps out of a whirl of leaves; the figure stands on the lower edge
  huanren() {
    const f = new Figure([420, 620], 26),
      floor = f.floor(-270, 0.26);
    f.add(
      'ring',
      { in: floor, c: jade.dye },
      { s: [0, 0.4, 'out', 8, 1.7, 22, 1.9], r: [0, 0, 26, 200], a: [0, 0, 2, 1, 14, 1, 24, 0] }
    );
    for (const [c, seed, k] of [[frost.light, 4, 2.6], [jade.light, 9, 2]]) {
      f.add(
        'smoke',
        {
          c,
          y: -130,
          swarm: {
            n: 12,
            seed,
            over: 5,
            life: [12, 20],
            area: [180, 420],
            dir: [0, 320],
            reach: [30, 110],
            size: [1, k],
            spin: 80,
            fade: [0.15, 0.75],
          },
        },
        { a: 0.7 }
      );
    }
    const whirl = f.group({ sx: 0.8 }, { r: [0, 0, 'out', 26, 70] });
    f.add('leaf', {
      in: whirl,
      c: jade.dye,
      y: -80,
      swarm: {
        n: 24,
        seed: 6,
        over: 8,
        life: [12, 20],
        area: [120, 440],
        dir: [0, 360],
        reach: [80, 230],
        size: [1, 0.7],
        spin: 320,
      },
    });
    f.add(
      'glow',
      { c: jade.glow, add: 1, y: -60, sy: 1.5 },
      { s: [0, 1, 'out', 6, 3, 20, 3.4], a: [0, 0, 2, 0.6, 'out', 20, 0] }
    );
    return f;
  },

  // the empty place of a pet
  pet_unact_add() {
    const f = new Figure([110, 110], 48, { back: 0 });
    f.add(
      'glow',
      { c: jade.glow, add: 1 },
      { s: [0, 0.8, 'io', 24, 1.1, 'io', 48, 0.8], a: [0, 0.5, 'io', 24, 0.9, 'io', 48, 0.5] }
    );
    f.add('ring', { c: jade.dye, s: 0.4 }, { r: [0, 0, 48, 180] });
    f.add('plus', { c: jade.light, s: 0.5 }, { s: [0, 1, 'io', 24, 1.15, 'io', 48, 1] });
    return f;
  },
  pet_unact_particle() {
    const f = new Figure([300, 300], 90, { back: 0 });
    f.add(
      'glow',
      { c: jade.glow, add: 1, sy: 0.5, y: -110 },
      { s: [0, 2, 'io', 45, 2.3, 'io', 90, 2], a: [0, 0.4, 'io', 45, 0.7, 'io', 90, 0.4] }
    );
    f.add('ring', { in: f.floor(-116, 0.24), c: jade.dye, s: 1.05 }, { r: [0, 0, 90, 120] });
    drift(f, 'spark', {
      length: 90,
      c: jade.light,
      add: 1,
      n: 14,
      way: 0,
      area: [220, 20],
      reach: [140, 240],
      size: 0.4,
      y: -110,
      spin: 0,
      sway: 6,
      life: [40, 60],
    });
    drift(f, 'leaf', {
      length: 90,
      c: jade.dye,
      n: 6,
      way: 0,
      area: [220, 20],
      reach: [120, 220],
      size: 0.5,
      y: -110,
      spin: 160,
      sway: 20,
      life: [50, 70],
      seed: 9,
    });
    return f;
  },

  // a gift reaches a hero of the favour register; one in a while he is overwhelmed
  qunxialu_songli() {
    const f = new Figure([320, 320], 40);
    f.add(
      'glow',
      { c: rose.glow, add: 1 },
      { s: [0, 0.4, 'out', 10, 2.4, 36, 2], a: [0, 0, 6, 0.6, 'out', 36, 0] }
    );
    f.add('petal', {
      c: rose.dye,
      y: -90,
      swarm: {
        n: 22,
        seed: 3,
        over: 16,
        life: [18, 26],
        area: [160, 30],
        dir: [0, 60],
        reach: [130, 260],
        size: [0.5, 0.95],
        spin: 260,
        sway: 18,
        fade: [0.15, 0.35],
      },
    });
    f.add('spark', {
      c: rose.light,
      add: 1,
      y: -80,
      swarm: {
        n: 14,
        seed: 8,
        over: 14,
        life: [12, 18],
        area: [180, 30],
        dir: [0, 20],
        reach: [120, 240],
        size: [0.6, 0.2],
        face: 1,
      },
    });
    return f;
  },
  jianghulu_songlibaoji() {
    const f = new Figure([420, 420], 50);
    f.add('petal', {
      c: rose.dye,
      swarm: {
        n: 34,
        seed: 3,
        from: 6,
        over: 6,
        life: [24, 36],
        dir: [0, 360],
        reach: [110, 260],
        size: [0.7, 1.1],
        spin: 300,
        fall: 90,
        fade: [0.08, 0.35],
      },
    });
    impact(f, rose, 6, { k: 1.5, blot: false, bits: false });
    f.add(
      'sweep',
      { c: rose.dark, sx: 0.8, sy: 0.66 },
      { sx: [4, 0.1, 'out', 9, 1], a: [4, 0, 5, 1, 38, 1, 46, 0] }
    );
    ['大', '喜'].forEach((letter, i) =>
      f.add(
        `big/${letter}/gold`,
        { x: i * 96 - 48, s: 0.7 },
        {
          s: [6 + i * 4, 3, 'in', 10 + i * 4, 0.92, 13 + i * 4, 0.92, 'back', 19 + i * 4, 1],
          a: [6 + i * 4, 0, 8 + i * 4, 1, 38, 1, 46, 0],
        }
      )
    );
    return f;
  },
};
