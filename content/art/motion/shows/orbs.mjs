// True qi: an orb's own picture, and around it what it is made of. The better the orb, the more breaks out of
// it.
import { colourOf, DYE, THINGS } from '../effects/words.mjs';
import { Figure } from '../figure.mjs';

// kind of true qi (data_item_item's pos): dye, what circles round it
const KINDS = {
  51: ['ink', 'sparks'],
  52: ['blood', 'drops'],
  53: ['frost', 'blades'],
  54: ['ink', 'stones'],
  55: ['gold', 'papers'],
  56: ['thunder', 'bolts'],
  57: ['jade', 'leaves'],
  58: ['frost', 'bubbles'],
  59: ['poison', 'bubbles'],
  60: ['poison', 'leaves'],
  61: ['fire', 'flames'],
  62: ['gold', 'sparks'],
};

function orb(icon, kind, grade) {
  const f = new Figure([110, 110], 120, { back: 0 }),
    [colour, what] = KINDS[kind],
    dye = DYE[colour],
    thing = THINGS[what];
  f.add(
    'glow',
    { c: dye.glow, add: 1 },
    {
      s: [0, 0.9 + grade * 0.06, 'io', 60, 1.05 + grade * 0.08, 'io', 120, 0.9 + grade * 0.06],
      a: [0, 0.3 + grade * 0.1, 'io', 60, 0.5 + grade * 0.1, 'io', 120, 0.3 + grade * 0.1],
    }
  );
  // moons: half of their way they pass behind the orb
  const moons = Math.min(4, grade - 1),
    moon = (i, behind) => {
      const x = [],
        y = [],
        s = [],
        a = [];
      for (let q = 0; q <= 12; q++) {
        const angle = (q / 12 + i / moons) * 2 * Math.PI,
          near = Math.sin(angle) < 0;
        x.push(q * 10, Math.round(Math.cos(angle) * 50));
        y.push(q * 10, Math.round(Math.sin(angle) * 13));
        s.push(q * 10, 1 - 0.2 * Math.sin(angle));
        a.push(q * 10, near === behind ? 0 : 1);
      }
      f.add(thing.pic, { in: tilt, c: colourOf(thing, dye.light), s: thing.k * 0.3 }, { x, y, s, a });
    };
  const tilt = f.group({ r: -16 });
  for (let i = 0; i < moons; i++) moon(i, true);
  if (grade > 3) f.add('arc', { c: dye.dye, s: 0.42, a: 0.9 }, { r: [0, 0, 120, 360] });
  f.add(
    `items/icon/${icon}.png`,
    {},
    { s: [0, 0.86, 'io', 60, 0.9, 'io', 120, 0.86], y: [0, -1, 'io', 60, 2, 'io', 120, -1] }
  );
  for (let i = 0; i < moons; i++) moon(i, false);
  f.add('spark', {
    c: dye.light,
    add: 1,
    swarm: {
      n: 3 + grade * 2,
      seed: 7,
      over: 120,
      inTurn: 1,
      life: [24, 40],
      gap: 30,
      reach: [12, 26],
      size: [0.3, 0.1],
      face: 1,
    },
  });
  return f;
}

export const ORBS = {};
for (const kind in KINDS)
  for (let grade = 1; grade <= 5; grade++) {
    const icon = `zhenqi_${kind}_${grade}`;
    ORBS[icon] = () => orb(icon, kind, grade);
  }
