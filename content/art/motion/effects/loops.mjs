// What goes on until it is taken away: signs of a state on a card, light behind rare things, the orbs of true
// qi.
import { Figure } from '../figure.mjs';
import { colourOf, DYE, THINGS } from './words.mjs';

const circle = (steps, from, at) =>
  Array.from({ length: steps + 1 }, (_, i) => at((i / steps + from) * 2 * Math.PI, i)).flat();

const WEAK = { dark: '#22304e', dye: '#86a6dc', light: '#dfeaff', glow: '#6f96e8' };

// A state's sign lies at the feet or over the head, never on the face, and is quiet: a card may carry three
// of them.
export const STATES = {
  stun(f) {
    f.add('ring', { in: f.floor(66, 0.27), c: DYE.gold.dye, s: 0.42 }, { r: [0, 0, 48, 360] });
    for (let i = 0; i < 4; i++) {
      f.add(
        'star',
        { y: 66 },
        {
          x: circle(8, i / 4, (angle, q) => [q * 6, Math.round(Math.cos(angle) * 50)]),
          y: circle(8, i / 4, (angle, q) => [q * 6, Math.round(Math.sin(angle) * 13)]),
          s: circle(8, i / 4, (angle, q) => [q * 6, 0.46 - 0.13 * Math.sin(angle)]),
        }
      );
    }
  },
  freeze(f) {
    foot(f, DYE.frost);
    [[-62, 0.5, -14], [-40, 0.34, -5], [44, 0.36, 7], [64, 0.52, 13]].forEach(([x, k, r], i) =>
      f.add(
        'shard',
        { x, y: -84, r, s: k, pin: [0.5, 0], c: i % 2 ? DYE.frost.light : DYE.frost.dye },
        { c: [0, '#8cc4e6', 'io', 24, '#f2fbff', 'io', 48, '#8cc4e6'] }
      )
    );
    rising(f, 'snow', DYE.frost, { n: 6, way: 180, y: 60, reach: [60, 120] });
  },
  seal(f) {
    f.add('paper', { x: 54, y: 84, s: 0.42, pin: [0.5, 1] }, { r: [0, -7, 'io', 24, 8, 'io', 48, -7] });
    f.add(
      'glow',
      { x: 54, y: 56, s: 0.7, c: DYE.gold.glow, add: 1 },
      { a: [0, 0.2, 'io', 24, 0.5, 'io', 48, 0.2] }
    );
  },
  mute(f) {
    foot(f, DYE.thunder);
    for (let i = 0; i < 8; i++) {
      const way = {
        x: circle(12, i / 8, (angle, q) => [q * 4, Math.round(Math.cos(angle) * 76)]),
        y: circle(12, i / 8, (angle, q) => [q * 4, Math.round(Math.sin(angle) * 17)]),
        s: circle(12, i / 8, (angle, q) => [q * 4, 1 - 0.2 * Math.sin(angle)]),
      };
      f.add('chain', { y: -66, r: 90, c: '#ffd35c', s: 1.02, sx: i % 2 ? 0.55 : 1.05 }, way);
    }
  },
  numb(f) {
    foot(f, DYE.thunder);
    [[-48, 4], [10, 20], [46, 36]].forEach(([x, at], i) =>
      f.add(
        'bolt',
        { x, y: -84, s: 0.26, pin: [0.5, 0], sx: i % 2 ? -1 : 1, c: DYE.thunder.light, add: 1 },
        { a: [at - 0.1, 0, at, 1, at + 1, 0.3, at + 2, 1, at + 4, 0] }
      )
    );
  },
  wound: f => {
    foot(f, DYE.blood);
    creeping(f, DYE.blood);
    rising(f, 'petals', DYE.blood, { n: 6, way: 180, y: -10, reach: [40, 70] });
  },
  poison: f => {
    foot(f, DYE.poison);
    creeping(f, DYE.poison);
    rising(f, 'bubbles', DYE.poison, { n: 9 });
  },
  burn: f => {
    foot(f, DYE.fire);
    rising(f, 'flames', DYE.fire, { n: 10, spin: 0, big: [1, 0.35] });
  },
  bleed: f => {
    foot(f, DYE.blood);
    rising(f, 'drops', DYE.blood, { n: 7, way: 180, y: -20, reach: [40, 66], spin: 0, big: [0.6, 0.9] });
  },
  weaken: f => {
    foot(f, WEAK);
    arrows(f, WEAK.light, 180, WEAK.dark);
  },
  break: f => {
    foot(f, DYE.ink);
    f.add(
      'crack',
      { in: f.floor(-74, 0.3), c: '#ffb347', s: 0.62 },
      { a: [0, 0.5, 'io', 24, 1, 'io', 48, 0.5] }
    );
    arrows(f, '#d8a08a', 180);
  },
  sap: f => {
    foot(f, DYE.thunder);
    rising(f, 'sparks', DYE.thunder, { n: 10, way: 180, y: -6, reach: [40, 76], spin: 0 });
  },
  ward: f => {
    foot(f, DYE.frost);
    arrows(f, DYE.frost.dye, 0);
  },
  guard: f => signs(f, DYE.gold),
  shield: f => {
    signs(f, DYE.frost);
    f.add('wave', { c: DYE.frost.dye, add: 1, s: 0.78 }, { a: [0, 0.25, 'io', 24, 0.6, 'io', 48, 0.25] });
  },
  mend: f => {
    foot(f, DYE.jade);
    rising(f, 'leaves', DYE.jade, { n: 8 });
  },
  spur: f => {
    foot(f, DYE.gold);
    rising(f, 'sparks', DYE.gold, { n: 14, spin: 0, reach: [60, 110] });
    arrows(f, DYE.gold.dye, 0);
  },
};

function foot(f, dye) {
  f.add(
    'glow',
    { y: -58, c: dye.glow, add: 1, sx: 1.35, sy: 0.7 },
    { a: [0, 0.35, 'io', 24, 0.7, 'io', 48, 0.35] }
  );
  const floor = f.floor(-74, 0.26);
  f.add('ring', { in: floor, c: dye.dark, s: 0.66 }, { r: [0, 0, 48, 360] });
  f.add('ring', { in: floor, c: dye.dye, s: 0.6 }, { r: [0, 90, 48, 450] });
}
function rising(f, name, dye, { n, way = 0, y = -70, reach = [40, 84], spin = 80, big = [0.75, 0.5] }) {
  const thing = THINGS[name];
  f.add(thing.pic, {
    y,
    c: colourOf(thing, ['drops', 'petals'].includes(name) ? dye.dye : dye.light),
    swarm: {
      n,
      seed: 3,
      over: 48,
      inTurn: 1,
      life: [20, 28],
      area: [126, 20],
      dir: [way, 16],
      reach,
      size: big.map(v => v * thing.k),
      ...(spin ? { spin } : thing.sharp ? { face: 1 } : {}),
      sway: 5,
      fade: [0.2, 0.5],
    },
  });
}
function creeping(f, dye) {
  f.add(
    'smoke',
    {
      y: -70,
      c: dye.dye,
      sy: 0.5,
      swarm: {
        n: 6,
        seed: 5,
        over: 48,
        inTurn: 1,
        life: [26, 34],
        area: [120, 8],
        dir: [0, 200],
        reach: [6, 24],
        size: [0.3, 0.62],
        spin: 40,
        fade: [0.3, 0.5],
      },
    },
    { a: 0.7 }
  );
}
// edge: the colour round arrows that must be seen on any card
function arrows(f, c, turn, edge) {
  for (const [x, at] of [[-58, 0], [58, 24]]) {
    const way = turn ? -1 : 1,
      start = -52 - way * 18;
    for (const [colour, size] of edge ? [[edge, 0.64], [c, 0.46]] : [[c, 0.34]]) {
      f.add(
        'arrow',
        { x, y: start, s: size, r: turn - 90, c: colour },
        {
          y: [at, 0, 'out', at + 16, way * 34, at + 24, way * 36],
          a: [at, 0, at + 5, 1, at + 14, 1, at + 23, 0],
        }
      );
    }
  }
}
function signs(f, dye) {
  foot(f, dye);
  for (let i = 0; i < 6; i++) {
    f.add(
      'paper',
      { y: -66 },
      {
        x: circle(12, i / 6, (angle, q) => [q * 4, Math.round(Math.cos(angle) * 74)]),
        y: circle(12, i / 6, (angle, q) => [q * 4, Math.round(Math.sin(angle) * 15)]),
        sx: circle(12, i / 6, (angle, q) => [q * 4, 0.2 * Math.max(0.25, Math.abs(Math.sin(angle)))]),
        s: 1,
        sy: circle(12, i / 6, (angle, q) => [q * 4, 0.23 - 0.04 * Math.sin(angle)]),
      }
    );
  }
}

export const LOOPS = {
  aura({ dye, size, thing, state }) {
    const f = new Figure(size, 48, { back: 0 });
    if (state) STATES[state](f);
    else {
      foot(f, dye);
      rising(f, thing.name, dye, { n: 8, spin: thing.sharp || thing.upright ? 0 : 80 });
    }
    return f;
  },

  // light that runs round an icon of 110: four sides of thirty frames. Its tail grows out of a corner and is
  // gone at the next, so that it never swings out over what stands beside.
  frame({ dye }) {
    const length = 120,
      f = new Figure([140, 140], length, { back: 0 }),
      far = 57;
    f.add('border', { c: dye.dye }, { a: [0, 0.55, 'io', 60, 1, 'io', length, 0.55] });
    f.add('glow', { c: dye.glow, add: 1, s: 1.1 }, { a: [0, 0.08, 'io', 60, 0.25, 'io', length, 0.08] });
    for (const [x, y, turn] of [[-1, 1, 90], [1, -1, 270]]) {
      const way = {
        x: [0, x * far, 30, -x * far, 60, -x * far, 90, x * far, length, x * far],
        y: [0, y * far, 30, y * far, 60, -y * far, 90, -y * far, length, y * far],
      };
      const tail = {
        ...way,
        r: [0, turn, 'hold', 30, turn + 90, 'hold', 60, turn + 180, 'hold', 90, turn + 270],
        sy: [0, 30, 60, 90]
          .flatMap(corner => [corner, 0, corner + 13, 0.5, corner + 23, 0.5])
          .concat(length, 0),
      };
      for (const [c, wide] of [[dye.glow, 1], [dye.light, 0.5]])
        f.add('comet', { c, add: 1, pin: [0.5, 1], sx: wide }, tail);
      f.add('glow', { c: dye.light, add: 1, s: 0.15 }, way);
    }
    return f;
  },

  // a turning wheel of rays behind something rare
  halo({ dye, weight }) {
    const k = weight.k,
      f = new Figure([400 * k, 400 * k], 120, { back: 0 });
    f.add('glow', { c: dye.glow, add: 1, s: 2.6 * k }, { a: [0, 0.4, 'io', 60, 0.6, 'io', 120, 0.4] });
    const wheels = [f.group({}, { r: [0, 0, 120, 60] }), f.group({}, { r: [0, 0, 120, -36] })];
    for (let i = 0; i < 6; i++)
      f.add('ray', {
        in: wheels[0],
        c: dye.light,
        add: 1,
        a: 0.6,
        r: i * 60,
        pin: [0.5, 0],
        sx: 0.7,
        sy: 0.74 * k,
      });
    for (let i = 0; i < 10; i++)
      f.add('ray', { in: wheels[1], c: dye.dye, add: 1, a: 0.4, r: i * 36, pin: [0.5, 0], sy: 0.58 * k });
    f.add('spark', {
      c: dye.light,
      add: 1,
      swarm: { n: 14, seed: 3, over: 120, life: [30, 50], reach: [60, 165 * k], size: [0.5, 0.2], face: 1 },
    });
    return f;
  },
};
