// The finger game, the spinner, and other small ones.
import { DYE } from '../effects/words.mjs';
import { impact } from '../effects/impact.mjs';
import { Figure } from '../figure.mjs';
import { letters } from './parts.mjs';
const { ink, gold, fire } = DYE;

// Two beats of the fist, on the third the choice, which is its event. Drawn for the left edge; the client
// mirrors the other one.
function gesture(choice) {
  const f = new Figure([300, 240], 46, { hits: [24] });
  const arm = f.group(
    { x: -30 },
    {
      x: [0, -300, 'out', 5, 0, 40, 0, 'in', 45, -300],
      y: [5, 0, 'io', 9, 40, 'in', 12, 0, 'io', 16, 40, 'in', 19, 0, 'io', 22, 46, 'in', 24, 0],
      r: [5, 0, 'io', 9, -14, 'in', 12, 0, 'io', 16, -14, 'in', 19, 0, 'io', 22, -16, 'in', 24, 0],
    }
  );
  f.add(
    'sweep',
    { c: ink.dark, sx: 0.6, sy: 0.9, x: -60, y: -20 },
    { x: [0, -300, 'out', 6, 0, 40, 0, 'in', 45, -300] }
  );
  f.add('fist', { in: arm }, { a: choice === 'fist' ? 1 : [23, 1, 23.9, 1, 24, 0] });
  if (choice !== 'fist') f.add(choice, { in: arm }, { a: [23.9, 0, 24, 1] });
  f.add(
    'wave',
    { x: 30, c: gold.light, add: 1 },
    { s: [24, 0.3, 'out', 32, 1.1], a: [23.9, 0, 24, 0.9, 32, 0] }
  );
  f.add('spark', {
    x: 30,
    c: gold.light,
    swarm: {
      n: 12,
      seed: 4,
      from: 24,
      life: [6, 10],
      dir: [90, 160],
      gap: 60,
      reach: [40, 90],
      size: [0.8, 0.3],
      face: 1,
    },
  });
  return f;
}

function verdict(word, mood, won) {
  const f = new Figure([460, 260], 48);
  f.add(
    'sweep',
    { c: won ? gold.dark : '#34323a', sx: 0.9 },
    { sx: [0, 0.1, 'out', 6, 1], x: [0, -170, 'out', 6, 0], a: [0, 0, 1, 1, 40, 1, 47, 0] }
  );
  const group = f.group({}, { a: [40, 1, 47, 0] }),
    before = new Set(Object.keys(f.bones));
  letters(f, word, mood, 4, { dye: won ? gold : undefined, step: 5, k: 0.9 });
  for (const [name, bone] of Object.entries(f.bones)) if (!before.has(name)) bone.in = group;
  if (won) impact(f, gold, 8, { k: 1.6, splinters: 20, blot: false });
  else
    f.add('leaf', {
      c: '#8b7a5a',
      y: 120,
      swarm: {
        n: 8,
        seed: 3,
        from: 6,
        over: 12,
        life: [24, 34],
        area: [380, 20],
        dir: [190, 20],
        reach: [180, 250],
        size: [0.6, 0.5],
        spin: 240,
        sway: 26,
        steady: 1,
      },
    });
  return f;
}

export const GAMES = {
  caiquan_shitou: () => gesture('fist'),
  caiquan_jiandao: () => gesture('two'),
  caiquan_bu: () => gesture('palm'),
  caiquan_chenggong: () => verdict('赢了', 'gold', true),
  caiquan_shibai: () => verdict('输了', 'grey', false),

  // waiting: the lamp's flame in a turning brush ring
  jiazai() {
    const f = new Figure([90, 90], 36, { back: 0 });
    f.add('glow', { c: '#000000', s: 1, a: 0.45 });
    f.add('ring', { c: gold.dark, s: 0.34 }, { r: [0, 0, 36, 360] });
    f.add('ring', { c: gold.dye, s: 0.31 }, { r: [0, 0, 36, 360] });
    f.add('flame', { s: 0.28 }, { sy: [0, 1, 'io', 9, 1.12, 'io', 18, 1, 'io', 27, 1.1, 'io', 36, 1] });
    return f;
  },

  // the old man on his raft; the float nods, now and then something tries the bait. Then he has a bite, and
  // pulls
  Tamvo_diaoyulaozhe() {
    const f = new Figure([520, 460], 180, { back: 0 }),
      floor = f.floor(-176, 0.3);
    for (const late of [0, 60, 120]) {
      f.add(
        'wave',
        {
          in: floor,
          c: '#dff0ee',
          swarm: { n: 1, from: late, life: [80, 80], size: [0.5, 1.9], vary: 0, fade: [0.2, 0.7], steady: 1 },
        },
        { a: 0.7 }
      );
    }
    const raft = f.group(
      { y: -160 },
      {
        y: [0, 0, 'io', 45, 5, 'io', 90, 0, 'io', 135, 5, 'io', 180, 0],
        r: [0, -0.7, 'io', 60, 0.7, 'io', 120, -0.5, 'io', 180, -0.7],
      }
    );
    f.add('raft', { in: raft, x: -40, y: -6 });
    f.add(
      'fisher',
      { in: raft, x: -60, y: 8, s: 0.62, pin: [0.5, 0.04] },
      { sy: [0, 1, 'io', 45, 1.012, 'io', 90, 1, 'io', 135, 1.012, 'io', 180, 1] }
    );
    const rod = f.group(
      { in: raft, x: -14, y: 84 },
      {
        r: [
          0,
          0,
          'io',
          45,
          -1.5,
          'io',
          90,
          0,
          96,
          0,
          'out',
          100,
          3,
          'io',
          108,
          0,
          112,
          0,
          'out',
          116,
          4,
          'io',
          126,
          0,
          'io',
          180,
          0,
        ],
      }
    );
    f.add('rod', { in: rod, pin: [0.02, 0.02], s: 0.82 });
    const thread = f.add(
      'thread',
      { x: 226, y: 86, pin: [0.5, 1], sy: 1.12 },
      {
        sy: [
          0,
          1,
          'io',
          45,
          1.01,
          'io',
          90,
          1,
          96,
          1,
          'out',
          100,
          1.05,
          'io',
          108,
          1,
          112,
          1,
          'out',
          116,
          1.07,
          'io',
          126,
          1,
        ],
      }
    );
    const float = f.add(
      'float',
      { x: 226, y: -166 },
      {
        y: [
          0,
          0,
          'io',
          22,
          4,
          'io',
          45,
          0,
          'io',
          67,
          4,
          'io',
          90,
          0,
          96,
          0,
          'out',
          100,
          -14,
          'io',
          108,
          2,
          112,
          0,
          'out',
          116,
          -20,
          'io',
          126,
          3,
          'io',
          180,
          0,
        ],
        r: [0, -6, 'io', 45, 6, 'io', 90, -6, 'io', 135, 6, 'io', 180, -6],
      }
    );
    const small = f.floor(-182, 0.32);
    for (const late of [97, 113, 150]) {
      f.add('wave', {
        in: small,
        x: 226,
        c: '#ffffff',
        swarm: { n: 1, from: late, life: [34, 34], size: [0.05, 0.5], vary: 0, fade: [0.05, 0.7], steady: 1 },
      });
    }
    const drops = f.add('drop', {
      x: 226,
      y: -172,
      a: 0,
      swarm: {
        n: 16,
        seed: 5,
        from: 10,
        over: 3,
        life: [12, 18],
        dir: [0, 60],
        reach: [60, 150],
        size: [0.5, 0.25],
        fall: 190,
        face: 1,
      },
    });
    const splash = f.add('wave', {
      in: small,
      x: 226,
      c: '#ffffff',
      a: 0,
      swarm: { n: 1, from: 10, life: [22, 22], size: [0.1, 0.9], vary: 0, fade: [0.05, 0.6], steady: 1 },
    });
    return f.also('pull', 46, {
      [rod]: { r: [0, 0, 'out', 4, 5, 8, 6, 'in', 12, -22, 'out', 15, -19, 28, -20, 'io', 45, 0] },
      [thread]: {
        x: [0, 0, 'out', 4, 13, 8, 15, 'in', 12, -78, 'out', 15, -66, 28, -70, 'io', 45, 0],
        y: [0, 0, 'out', 4, -21, 8, -25, 'in', 12, 78, 'out', 15, 69, 28, 72, 'io', 45, 0],
      },
      [float]: {
        x: [8, 0, 'in', 12, -60, 'out', 18, -84, 'io', 28, -66, 'io', 45, 0],
        y: [0, 0, 'out', 4, -30, 8, -34, 'in', 12, 70, 'out', 15, 82, 28, 74, 'io', 45, 0],
        r: [8, 0, 'out', 14, 26, 'io', 22, -16, 'io', 32, 0],
      },
      [drops]: { a: 1 },
      [splash]: { a: 1 },
    });
  },

  // the dragon of the developer menu: an eye among flames
  yanlong() {
    const f = new Figure([560, 420], 120, { back: 0 });
    f.add('glow', { c: fire.glow, add: 1 }, { s: [0, 4, 'io', 60, 4.6, 'io', 120, 4] });
    f.add('flame', {
      y: -120,
      swarm: {
        n: 30,
        seed: 4,
        over: 120,
        inTurn: 1,
        life: [24, 36],
        area: [500, 30],
        dir: [0, 10],
        reach: [120, 260],
        size: [1.3, 0.4],
        sway: 10,
        fade: [0.2, 0.5],
      },
    });
    f.add(
      'eye',
      { s: 0.7 },
      {
        sy: [0, 1, 70, 1, 'in', 75, 0.04, 'out', 80, 1, 120, 1],
        x: [0, 0, 20, 0, 'io', 28, -14, 54, -14, 'io', 62, 12, 100, 12, 'io', 112, 0, 120, 0],
      }
    );
    return f;
  },
};
