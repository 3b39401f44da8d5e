// Every effect that isn't played by the orchestra. A recipe gets an empty table s and lays sounds on it:
// s.add(buffer, seconds, {gain dB, pan, room}). [name, level, use, recipe]; level: loudest tenth of a second
// in LUFS.
import {
  SR,
  random,
  noise,
  silence,
  filter,
  sweep,
  shape,
  scale,
  unit,
  hit,
  hump,
  modes,
  add,
  hz,
  drive,
} from './dsp.mjs';
import { ORCHESTRA as O, tail, skin, wood, stageGong, cymbal, bell, chime, drop } from './instruments.mjs';

// ---------- materials ----------
const air = (len, from, to, { q = 1.4, peak = 0.5, seed = 'a', pow = 1 } = {}) =>
  // something moves through the air
  unit(
    shape(
      sweep(noise(len, seed), t => from * (to / from) ** (t / len), q),
      hump(len, peak, pow)
    )
  );
const click = (f, t60, seed = 'k', q = 0.8) =>
  unit(shape(filter(noise(Math.max(0.01, t60 * 1.2), seed), 'band', f, q), hit(0.0004, t60)));
const STEEL = [1, 1.47, 2.09, 2.56, 3.39, 4.08, 5.24, 6.61];
const steel = (f, t60, bright = 1, seed = 's') => {
  const r = random(seed);
  return unit(
    modes(
      STEEL.map((k, i) => [f * k * (1 + 0.02 * r()), bright ** i * (0.5 + 0.5 * r()), t60 / (1 + 0.28 * i)]),
      t60 * 1.1
    )
  );
};
const thud = (f, v, len, o = {}) => unit(skin(f, v, len, o));
const grains = (len, count, make, seed, when = r => r()) => {
  const out = silence(len + 0.25),
    r = random(seed);
  for (let i = 0; i < count; i++) add(out, make(r, i), when(r, i) * len, 0.3 + 0.7 * r());
  return unit(out);
};
const paper = (len, bright = 3200, seed = 'p') =>
  add(
    // fibres rub: a breath of noise full of tiny snaps
    scale(air(len, bright * 0.7, bright * 1.5, { q: 0.7, peak: 0.35, seed }), 0.6),
    shape(
      grains(
        len,
        len * 420,
        r => scale(click(bright * (0.6 + 1.6 * r()), 0.003 + 0.006 * r(), r(), 1.2), r()),
        seed + 'g'
      ),
      hump(len, 0.4, 0.7)
    ),
    0,
    0.7
  );
const card = (v = 1, seed = 'c') => {
  const b = paper(0.075, 2600 + 900 * v, seed);
  add(b, click(1500 + 500 * v, 0.018, seed + 'f', 1.1), 0.052, 0.9);
  add(b, wood(420 + 60 * v, 0.5, seed), 0.055, 0.16);
  return b;
};
const note = (ins, m, v = 0.7, len = 0.8, o = {}) =>
  tail(O[ins].play({ m, v, d: 0.5, seed: ins + m, ...o }).slice(0, len * SR), len * 0.4);
const flame = (len, f = 420, seed = 'f') => {
  // a roar that flutters, and sparks
  const r = random(seed + 'x');
  let w = 0,
    k = 1;
  const b = shape(
    sweep(noise(len, seed), t => f * (1 + 1.6 * Math.sin((Math.PI * t) / len)), 0.8, 'low'),
    t => {
      w += (r() - 0.5 - w) * 0.0012;
      k = 0.75 + 9 * w;
      return Math.max(0.15, k);
    }
  );
  return unit(
    add(
      unit(shape(b, hump(len, 0.22, 0.8))),
      grains(len, len * 55, q => click(1800 + 3800 * q(), 0.004 + 0.01 * q(), q(), 1.5), seed),
      0,
      0.3
    )
  );
};
const shards = (len, count, low, high, seed, ring = 0.22) =>
  grains(
    len,
    count,
    r => {
      const f = low * (high / low) ** r();
      return modes([[f, 1, ring * (0.4 + r())], [f * 2.756, 0.4, ring * 0.3]], ring * 1.4);
    },
    seed,
    r => r() ** 1.8
  );
const D = 62; // everything tuned stands in D, like the title: 1 2 3 5 6 = D E F# A B
const deg = n => D + 12 + [0, 2, 4, 7, 9][((n % 5) + 5) % 5] + 12 * Math.floor(n / 5);
const three = (name, level, use, make) =>
  [1, 2, 3].map(i => [`${name}${i}`, level, use, s => make(s, i, `${name}${i}`, [0, 1, 0.92, 1.09][i])]);

export const EFFECTS = [
  // ---------- interface ----------
  [
    'sfx/u_queding',
    -23,
    'confirm: any button',
    s =>
      s
        .add(wood(1180, 0.7, 1), 0, { room: 0.1 })
        .add(wood(2530, 0.9, 2), 0, { gain: -4, room: 0.1 })
        .add(wood(410, 0.6, 2), 0.001, { gain: -9, room: 0.05 }),
  ],
  [
    'sfx/u_guanbi',
    -24,
    'close, back: a lid',
    s =>
      s
        .add(wood(760, 0.7, 3), 0, { gain: -4, room: 0.1 })
        .add(wood(1900, 0.8, 4), 0, { gain: -9, room: 0.1 })
        .add(wood(520, 0.7, 4), 0.052, { room: 0.12 })
        .add(wood(1480, 0.8, 5), 0.052, { gain: -6, room: 0.12 }),
  ],
  [
    'sfx/u_yeqian',
    -26,
    'tab: a page turned',
    s =>
      s
        .add(paper(0.12, 3000, 'tab'), 0, { room: 0.12 })
        .add(click(1500, 0.014, 'tb'), 0.1, { gain: -6, room: 0.12 }),
  ],
  ['sfx/u_fanpai', -21, 'a card is turned', s => s.add(card(1, 'fp'), 0, { room: 0.2 })],
  [
    'sfx/u_caiquan_fanpai',
    -21,
    'finger game: a card is turned',
    s =>
      s
        .add(card(0.6, 'cf'), 0, { room: 0.2, pan: -0.1 })
        .add(card(1.2, 'cg'), 0.085, { gain: -4, room: 0.2, pan: 0.1 }),
  ],
  [
    'sfx/u_qianghua',
    -15,
    'strengthen: the hammer meets steel',
    s =>
      s
        .add(steel(1240, 0.75, 0.86, 'anvil'), 0.001, { gain: -5, room: 0.3 })
        .add(steel(2710, 0.3, 0.9, 'anv2'), 0.001, { gain: -11, room: 0.3 })
        .add(thud(190, 0.9, 0.13, { stick: 3000, thud: 0.8 }), 0, { gain: -3, room: 0.15 })
        .add(shards(0.35, 16, 3200, 7800, 'sparks', 0.14), 0.035, { gain: -17, room: 0.4, pan: 0.25 }),
  ],
  [
    'sfx/u_qianghuachenggong',
    -18,
    'strengthened: the blade sings and cools',
    s => {
      [0, 2, 4].forEach((n, i) =>
        s.add(chime(hz(deg(n) + 12), 0.6, 0.9), 0.075 * i, {
          gain: -4 - 1.5 * (2 - i),
          pan: -0.2 + 0.2 * i,
          room: 0.4,
        })
      );
      s.add(air(0.5, 2600, 7200, { q: 1, peak: 0.2, seed: 'hiss' }), 0.02, { gain: -24, room: 0.3 });
    },
  ],
  [
    'sfx/u_jinglianfeixing',
    -20,
    'refining: a light flies over',
    s => {
      const fly = t => 1 + 1.1 * Math.min(1, t / 0.4) ** 1.5 + 0.012 * Math.sin(52 * t);
      s.add(
        shape(
          unit(modes([[hz(deg(3)), 1, 2], [hz(deg(3)) * 2.01, 0.3, 2]], 0.5, { glide: fly })),
          hump(0.46, 0.7)
        ),
        0,
        { gain: -4, room: 0.4, pan: -0.3 }
      );
      s.add(shards(0.4, 12, 2400, 5600, 'fly', 0.2), 0.14, { gain: -9, room: 0.45, pan: 0.25 }).add(
        air(0.4, 1500, 5200, { q: 2, peak: 0.7, seed: 'fly' }),
        0,
        { gain: -16, room: 0.3 }
      );
    },
  ],
  [
    'sfx/u_xiakeqianghua',
    -17,
    'hero strengthened: breath gathers and settles',
    s =>
      s
        .add(air(0.3, 260, 1500, { q: 1.5, peak: 0.85, seed: 'qi' }), 0, { gain: -7, room: 0.3 })
        .add(thud(92, 0.8, 0.42, { stick: 900 }), 0.25, { gain: -3, room: 0.3 })
        .add(bell(hz(deg(0)), 0.5, 1.1), 0.25, { gain: -9, room: 0.4 })
        .add(bell(hz(deg(3)), 0.5, 1), 0.27, { gain: -12, room: 0.4 }),
  ],
  [
    'sfx/u_duobaohecheng',
    -16,
    'pages become a book, the furnace gives back: gathered, pressed, sealed',
    s =>
      s
        .add(paper(0.2, 2300, 'book'), 0, { gain: -9, room: 0.15 })
        .add(thud(125, 0.8, 0.2, { stick: 1500 }), 0.19, { gain: 0, room: 0.2 })
        .add(wood(520, 0.6, 7), 0.19, { gain: -7, room: 0.2 })
        .add(chime(hz(deg(2)), 0.5, 0.9), 0.3, { gain: -7, room: 0.5 })
        .add(chime(hz(deg(5)), 0.5, 1), 0.4, { gain: -7, room: 0.5 }),
  ],
  [
    'sfx/u_duobaohecheng1',
    -20,
    'loose pages fly together',
    s =>
      [0, 1, 2, 3, 4, 5].forEach(i =>
        s.add(paper(0.1, 2200 + 260 * i, 'pg' + i), i * 0.07 - i * i * 0.003, {
          gain: -6 + i * 0.8,
          pan: (i % 2 ? 1 : -1) * (0.6 - i * 0.1),
          room: 0.2,
        })
      ),
  ],
  [
    'sfx/u_lianhualu',
    -16,
    'furnace: lid shut, fire drawn up',
    s =>
      s
        .add(steel(310, 0.5, 0.7, 'lid'), 0, { gain: -9, room: 0.3 })
        .add(thud(120, 0.7, 0.2), 0, { gain: -6, room: 0.2 })
        .add(flame(1.15, 380, 'lu'), 0.06, { gain: -1, room: 0.25 }),
  ],
  [
    'sfx/u_zhaomushi',
    -22,
    'tavern: a cup is put down',
    s =>
      s
        .add(wood(560, 0.7, 8), 0, { gain: -5, room: 0.2 })
        .add(modes([[2350, 1, 0.22], [5140, 0.4, 0.1], [7900, 0.2, 0.05]], 0.25), 0.003, {
          gain: -9,
          room: 0.25,
        }),
  ],
  [
    'sfx/u_jianghulu',
    -19,
    'a gift is given: cloth, then two warm tones',
    s =>
      s
        .add(air(0.2, 1100, 1900, { q: 0.7, seed: 'silk' }), 0, { gain: -16, room: 0.15 })
        .add(note('zheng', deg(3), 0.55, 0.9, { overtone: true }), 0.1, { gain: -2, room: 0.4 })
        .add(note('zheng', deg(5), 0.6, 0.9, { overtone: true }), 0.24, { gain: -2, room: 0.4 }),
  ],
  [
    'sfx/u_shilianchouchuxian',
    -19,
    'ten cards are dealt, one each tenth of a second',
    s => {
      for (let i = 0; i < 10; i++)
        s.add(card(0.3 + i * 0.11, 'd' + i), i * 0.1 + 0.02, {
          gain: -4 + i * 0.25,
          pan: -0.5 + (i % 5) * 0.25,
          room: 0.22,
        });
    },
  ],
  [
    'sfx/u_shilianchoufanzhuan',
    -19,
    'ten cards are turned: the string under each is plucked',
    s => {
      for (let i = 0; i < 10; i++) {
        s.add(card(0.8, 't' + i), i * 0.1 + 0.03, { gain: -8, pan: -0.5 + (i % 5) * 0.25, room: 0.22 });
        s.add(note('zheng', deg(i - 2), 0.45 + i * 0.02, 0.8), i * 0.1 + 0.1, {
          gain: -7,
          pan: -0.4 + (i % 5) * 0.2,
          room: 0.35,
        });
      }
      s.add(chime(hz(deg(10)), 0.5, 1.2), 1.1, { gain: -10, room: 0.6 });
    },
  ],

  // ---------- battle: fixed names ----------
  ...[1, 2, 3, 4, 5].map(i => [
    `skill/walk0${i}`,
    -24,
    'walking: a step on sand and stone',
    s =>
      s
        .add(thud(98 + 7 * ((i * 3) % 5), 0.5, 0.07, { stick: 700 + 60 * i, thud: 0.9, seed: i }), 0, {
          gain: -5,
          room: 0.12,
          pan: i % 2 ? -0.12 : 0.12,
        })
        .add(
          grains(0.07, 26, r => click(1400 + 2600 * r(), 0.004, r(), 1), 'sand' + i),
          0.006,
          { gain: -5, room: 0.1, pan: i % 2 ? -0.12 : 0.12 }
        ),
  ]),
  [
    'skill/gedang',
    -15,
    'blocked: blade on guard',
    s =>
      s
        .add(steel(1750, 0.34, 0.85, 'gd'), 0, { gain: -3, room: 0.2 })
        .add(steel(2240, 0.2, 0.8, 'ge'), 0.006, { gain: -7, room: 0.2 })
        .add(thud(210, 0.8, 0.08, { stick: 4000 }), 0, { gain: -6 }),
  ],
  [
    'skill/skill_nuqidonghua',
    -14,
    'rage: drawn breath, drum and stage gong while the screen is dark',
    s =>
      s
        .add(air(0.2, 300, 2600, { q: 1.2, peak: 0.9, seed: 'rage' }), 0, { gain: -6, room: 0.2 })
        .add(thud(70, 1, 0.9, { drop: 0.3, stick: 1500, thud: 0.8 }), 0.19, { room: 0.3 })
        .add(stageGong(330, 0.8, -1), 0.19, { gain: -5, room: 0.3 })
        .add(flame(0.7, 300, 'ra'), 0.2, { gain: -13, room: 0.2 })
        .add(cymbal(0.5, 0.5), 0.19, { gain: -16, room: 0.3 }),
  ],
  [
    'battlesfx/fight_down',
    -17,
    'a card lands on the field',
    s =>
      s
        .add(thud(84, 0.9, 0.3, { stick: 1400, thud: 0.8 }), 0, { room: 0.25 })
        .add(wood(330, 0.7, 9), 0, { gain: -8, room: 0.2 })
        .add(
          grains(0.13, 30, r => click(900 + 1800 * r(), 0.006, r(), 1), 'dust'),
          0.02,
          { gain: -16, room: 0.2 }
        ),
  ],
  [
    'battlesfx/fight_shanguang',
    -18,
    'all cards appear in a flash',
    s =>
      s
        .add(air(0.16, 900, 6000, { q: 1, peak: 0.7, seed: 'sg' }), 0, { gain: -8, room: 0.25 })
        .add(shards(0.3, 20, 1900, 6500, 'sg', 0.25), 0.1, { gain: -6, room: 0.5 })
        .add(bell(hz(deg(3)), 0.5, 0.8), 0.11, { gain: -9, room: 0.5 }),
  ],
  [
    'battlesfx/shentongfanzhuan',
    -18,
    'a talent acts: a ring turns over',
    s =>
      s
        .add(steel(620, 0.7, 0.75, 'ring'), 0, { gain: -6, room: 0.35, pan: -0.2 })
        .add(air(0.3, 2400, 700, { q: 2, seed: 'st' }), 0.04, { gain: -11, room: 0.3 })
        .add(steel(930, 0.7, 0.75, 'rin2'), 0.2, { gain: -4, room: 0.35, pan: 0.2 }),
  ],

  // ---------- battle: hits; the blow is in the first hundredth of a second ----------
  ...three('skill/blade', -14, 'sword, sabre, twin, axe, cleaver', (s, i, n, k) =>
    s
      .add(air(0.1, 6200 * k, 2300 * k, { q: 1.1, peak: 0.06, seed: n }), 0, {
        gain: -4,
        room: 0.15,
        pan: -0.15 + 0.1 * i,
      })
      .add(thud(150 * k, 0.8, 0.1, { stick: 2600, thud: 1, seed: n }), 0, { gain: -3, room: 0.15 })
      .add(steel(2350 * k, 0.3 + 0.05 * i, 0.85, n), 0.003, { gain: -5, room: 0.25 })
  ),
  ...three('skill/fist', -14, 'bare hands, gourd: cloth and bone', (s, i, n, k) =>
    s
      .add(drive(thud(118 * k, 1, 0.13, { drop: 0.5, stick: 1700, thud: 1.2, seed: n }), 1.8), 0, {
        room: 0.12,
      })
      .add(click(1150 * k, 0.03, n, 1.1), 0.001, { gain: 1, room: 0.15 })
      .add(air(0.07, 3000, 1100, { q: 0.8, peak: 0.1, seed: n + 'c' }), 0.012, { gain: -9 })
  ),
  ...three('skill/staff', -14, 'staff, spear shaft, hammer: wood that bends', (s, i, n, k) =>
    s
      .add(
        unit(
          modes(
            [[268 * k, 1, 0.16], [640 * k, 0.7, 0.09], [1190 * k, 0.45, 0.05], [1900 * k, 0.25, 0.03]],
            0.2
          )
        ),
        0,
        { room: 0.18 }
      )
      .add(thud(105 * k, 0.9, 0.15, { stick: 2000, seed: n }), 0, { gain: -2, room: 0.15 })
      .add(click(2300, 0.008, n), 0, { gain: -8 })
  ),
  ...three('skill/arrow', -16, 'bow: it hits and quivers', (s, i, n, k) =>
    s
      .add(wood(740 * k, 0.8, n), 0, { room: 0.15 })
      .add(thud(230 * k, 0.8, 0.06, { stick: 3200, thud: 1.1, seed: n }), 0, { gain: -4, room: 0.12 })
      .add(
        shape(
          unit(modes([[236 * k, 1, 0.42], [472 * k, 0.7, 0.3], [710 * k, 0.3, 0.2]], 0.42)),
          t => 0.5 + 0.5 * Math.cos(2 * Math.PI * 24 * k * t)
        ),
        0.012,
        { gain: -3, room: 0.15 }
      )
  ),
  ...three('skill/needle', -19, 'needles: three thin stings', (s, i, n, k) =>
    [0, 0.034, 0.061 + 0.012 * i].forEach((t, j) =>
      s
        .add(unit(modes([[5200 * k + 500 * j, 1, 0.07], [7900 * k, 0.5, 0.04]], 0.09)), t, {
          gain: -7 - 2 * j,
          pan: -0.3 + 0.3 * j,
          room: 0.3,
        })
        .add(click(2900 * k, 0.012, n + j, 1.2), t, { gain: -2 - 2 * j, pan: -0.3 + 0.3 * j, room: 0.15 })
    )
  ),
  [
    'skill/whip',
    -17,
    'whip, ring: a crack and its echo',
    s => {
      [0, 0.062, 0.13].forEach((t, i) =>
        s.add(click([4800, 3600, 2600][i], 0.007, 'w' + i, 0.6), t, {
          gain: -11 * i,
          pan: [0, 0.5, -0.5][i],
          room: 0.12,
        })
      );
      s.add(wood(1050, 0.6, 12), 0, { gain: -8, room: 0.1 });
    },
  ],
  [
    'skill/claw',
    -15,
    'claws, hook: three tears',
    s => {
      [0, 0.042, 0.088].forEach((t, i) =>
        s.add(air(0.05, 4300 - 600 * i, 1700, { q: 1.2, peak: 0.05, seed: 'cl' + i }), t, {
          gain: -i,
          pan: -0.35 + 0.35 * i,
          room: 0.12,
        })
      );
      s.add(thud(170, 0.7, 0.08), 0, { gain: -5 });
    },
  ],
  [
    'skill/wind',
    -17,
    'brush, fan, umbrella: a gust that howls',
    s =>
      s
        .add(air(0.42, 1150, 460, { q: 9, peak: 0.09, seed: 'wi' }), 0, { room: 0.2, pan: -0.25 })
        .add(air(0.46, 1750, 690, { q: 9, peak: 0.1, seed: 'wj' }), 0.012, { gain: -2, room: 0.2, pan: 0.25 })
        .add(thud(88, 0.7, 0.16, { stick: 600 }), 0, { gain: -4, room: 0.15 }),
  ],
  [
    'skill/zither',
    -16,
    'zither: a chord that strikes',
    s => {
      [0, 3, 5].forEach((n, i) =>
        s.add(note('pipa', deg(n) - 12, 0.95, 0.7), i * 0.009, { gain: -3, pan: -0.2 + 0.2 * i, room: 0.3 })
      );
      s.add(air(0.3, 2600, 800, { q: 2, peak: 0.1, seed: 'zi' }), 0, { gain: -12, room: 0.4 });
    },
  ],
  [
    'skill/flute',
    -18,
    'flute: a tone that cuts',
    s =>
      s
        .add(
          O.dizi.phrase(
            [
              { t: 0, d: 0.13, m: 93, v: 0.9, fall: true },
              { t: 0.13, d: 0.2, m: 86, v: 0.7, slide: true, fall: true },
            ],
            'fl'
          ),
          0,
          { gain: -4, room: 0.4 }
        )
        .add(air(0.2, 4200, 1700, { q: 1.6, peak: 0.08, seed: 'fl' }), 0, { gain: -6, room: 0.2 }),
  ],
  [
    'skill/fire1',
    -15,
    'fire breaks out',
    s =>
      s
        .add(thud(95, 0.8, 0.25, { stick: 900 }), 0, { gain: -5, room: 0.2 })
        .add(flame(0.75, 520, 'f1'), 0, { gain: 0, room: 0.2 })
        .add(air(0.3, 500, 2200, { q: 0.8, peak: 0.15, seed: 'ff' }), 0, { gain: -8 }),
  ],
  [
    'skill/fire2',
    -20,
    'burning, each round: crackling',
    s =>
      s.add(flame(0.4, 420, 'f2'), 0, { gain: -6, room: 0.15 }).add(
        grains(0.36, 20, r => click(1500 + 3500 * r(), 0.006 + 0.01 * r(), r(), 1.6), 'f3'),
        0,
        { gain: -1, room: 0.15 }
      ),
  ],
  [
    'skill/ice1',
    -17,
    'frozen: it creaks shut',
    s =>
      s
        .add(click(2600, 0.03, 'i1', 0.6), 0, { gain: -4, room: 0.3 })
        .add(shards(0.35, 34, 1500, 7200, 'i1', 0.2), 0, { gain: -2, room: 0.45 })
        .add(steel(740, 0.3, 0.8, 'i'), 0.01, { gain: -12, room: 0.4 }),
  ],
  [
    'skill/ice2',
    -17,
    'ice breaks',
    s =>
      s
        .add(click(1500, 0.04, 'i2', 0.5), 0, { room: 0.25 })
        .add(thud(160, 0.7, 0.09, { stick: 3000 }), 0, { gain: -5 })
        .add(shards(0.4, 26, 2200, 8200, 'i2', 0.12), 0.01, { gain: -4, room: 0.4 }),
  ],
  [
    'skill/poison',
    -18,
    'poison, bleeding: something wet is wrong',
    s =>
      s
        .add(
          grains(
            0.42,
            17,
            (r, i) => drop(230 + 420 * r(), 0.06 + 0.07 * r(), 0.9 + r()),
            'po',
            r => r() ** 1.3
          ),
          0,
          { room: 0.2 }
        )
        .add(air(0.4, 900, 300, { q: 3, peak: 0.12, seed: 'po' }), 0, { gain: -12, room: 0.2 }),
  ],
  [
    'skill/heal',
    -19,
    'healing: tones rise like warm water',
    s => {
      [0, 2, 3, 5].forEach((n, i) =>
        s.add(note('zheng', deg(n), 0.5, 0.8, { overtone: true }), i * 0.075, {
          gain: -4,
          pan: -0.3 + 0.2 * i,
          room: 0.5,
        })
      );
      s.add(
        grains(0.5, 9, r => drop(900 + 900 * r(), 0.05, 0.4), 'he'),
        0.02,
        { gain: -17, room: 0.5 }
      );
    },
  ],
  [
    'skill/shield',
    -17,
    'shield, guard, ward: bronze closes',
    s =>
      s
        .add(bell(hz(deg(0) - 12), 0.7, 0.9), 0, { gain: -2, room: 0.35 })
        .add(steel(980, 0.4, 0.75, 'sh'), 0, { gain: -9, room: 0.3 })
        .add(thud(130, 0.7, 0.15), 0, { gain: -5, room: 0.2 }),
  ],
  [
    'skill/spur',
    -19,
    'rage or attack goes up',
    s => {
      [0, 3, 5].forEach((n, i) =>
        s.add(note('pipa', deg(n), 0.6 + 0.1 * i, 0.6, { stop: i < 2 }), i * 0.055, { gain: -2, room: 0.3 })
      );
      s.add(thud(140, 0.6, 0.1), 0.11, { gain: -7 });
    },
  ],
  [
    'skill/curse',
    -18,
    'weakened, sealed, muted: a string let down',
    s =>
      s
        .add(note('qin', deg(0) - 12, 0.8, 0.65, { bend: t => -5 * Math.min(1, t / 0.35) }), 0, { room: 0.3 })
        .add(air(0.35, 1500, 350, { q: 2, peak: 0.1, seed: 'cu' }), 0, { gain: -11, room: 0.3 }),
  ],
  [
    'skill/stun',
    -17,
    'stunned: a bowl on the head',
    s =>
      s
        .add(wood(480, 0.9, 11), 0, { gain: -1, room: 0.2 })
        .add(wood(1650, 0.9, 14), 0, { gain: -4, room: 0.2 })
        .add(
          shape(unit(modes([[640, 1, 0.6], [655, 0.8, 0.6], [1730, 0.3, 0.3]], 0.6)), hit(0.002, 0.9)),
          0,
          { gain: -7, room: 0.4 }
        ),
  ],
  [
    'skill/death',
    -16,
    'a card falls',
    s =>
      s
        .add(note('qin', 45, 0.9, 0.85, { bend: t => -3 * Math.min(1, t / 0.5) }), 0, { gain: -3, room: 0.3 })
        .add(thud(74, 0.9, 0.45, { drop: 0.3, stick: 800 }), 0, { gain: -2, room: 0.25 })
        .add(
          grains(
            0.5,
            60,
            r => click(700 + 2200 * r(), 0.008, r(), 1),
            'ash',
            r => r() ** 0.8
          ),
          0.08,
          { gain: -17, room: 0.25 }
        ),
  ],
  // ---------- battle: what starts a blow ----------
  ...three('skill/swing', -20, 'a weapon is swung (start of a step)', (s, i, n, k) =>
    s.add(air(0.2, 380 * k, 1250 * k, { q: 4, peak: 0.62, seed: n, pow: 1.3 }), 0, {
      room: 0.12,
      pan: [0, -0.2, 0.2, 0][i],
    })
  ),
  [
    'skill/draw',
    -18,
    'a bow lets go: the string hums',
    s =>
      s
        .add(
          shape(
            unit(modes([[104, 1, 0.24], [209, 0.9, 0.2], [315, 0.6, 0.14], [524, 0.4, 0.1]], 0.28)),
            t => 0.7 + 0.3 * Math.cos(140 * t)
          ),
          0,
          { room: 0.12 }
        )
        .add(wood(620, 0.6, 13), 0, { gain: -8 })
        .add(air(0.12, 3400, 1900, { q: 3, peak: 0.12, seed: 'dr' }), 0.01, { gain: -13, room: 0.15 }),
  ],

  // ---------- breath instead of voices: whispered, so nobody sings ----------
  ...[['man', 1], ['woman', 1.17], ['old', 0.94], ['child', 1.34]].map(([who, k]) => [
    `person/breath_${who}`,
    -21,
    'effort of a blow: h, then an open a',
    s => {
      const b = silence(0.34),
        src = () => noise(0.34, who),
        f = [[720, 7, 1], [1180, 8, 0.8], [2550, 9, 0.5], [3600, 8, 0.3]];
      for (const [hzs, q, g] of f) add(b, filter(src(), 'band', hzs * k, q), 0, g * 2.2);
      add(b, filter(src(), 'high', 3500), 0, 0.05);
      s.add(
        shape(
          b,
          t =>
            (t < 0.035 ? t / 0.035 : 1) *
            (t < 0.11 ? 1 : Math.exp(-(t - 0.11) / (who === 'old' ? 0.075 : 0.05)))
        ),
        0,
        { room: 0.15 }
      );
    },
  ]),
];
