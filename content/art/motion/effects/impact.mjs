// What every blow ends in: a flash, ink that bursts, flying splinters, a ring of air, and what the dye leaves
// behind.
import { THINGS, colourOf } from './words.mjs';

// x, y: where; k: how big; way: direction and spread of the splinters
export function impact(
  f,
  dye,
  hit,
  { x = 0, y = 0, k = 1, way = [0, 360], splinters = 12, ring = true, blot = true, bits = true } = {}
) {
  if (blot) {
    f.add(
      'blot',
      { x, y, c: dye.dark, r: (hit * 37) % 360 },
      {
        s: [hit - 1, 0.3 * k, 'out', hit + 3, 0.92 * k, hit + 9, k],
        a: [hit - 1, 0, hit, 0.9, hit + 3, 0.9, 'out', hit + 9, 0],
      }
    );
  }
  const bright = k < 0.8 ? 0.4 : 0.75;
  f.add(
    'glow',
    { x, y, c: dye.glow, add: 1 },
    {
      s: [hit - 1, 0.6 * k, 'out', hit + 1, 2.1 * k, hit + 8, 1.4 * k],
      a: [hit - 1, 0, hit, bright, hit + 2, bright * 0.8, 'out', hit + 9, 0],
    }
  );
  if (ring) {
    f.add(
      'wave',
      { x, y, c: dye.light, add: 1 },
      {
        s: [hit, 0.3 * k, 'out', hit + 8, 1.15 * k],
        a: [hit - 0.1, 0, hit, 0.75, hit + 8, 0],
      }
    );
  }
  f.add('spark', {
    x,
    y,
    c: dye.light,
    swarm: {
      n: splinters,
      seed: hit,
      from: hit,
      life: [5, 10],
      dir: way,
      gap: 34 * k,
      reach: [40 * k, 110 * k],
      size: [0.95 * k, 0.35 * k],
      face: 1,
    },
  });
  if (blot) {
    f.add('spark', {
      x,
      y,
      c: dye.dark,
      swarm: {
        n: splinters >> 1,
        seed: hit + 9,
        from: hit,
        life: [7, 12],
        dir: way,
        gap: 40 * k,
        reach: [30 * k, 90 * k],
        size: [1.1 * k, 0.3 * k],
        face: 1,
      },
    });
  }
  if (bits && dye.bit) leaveBits(f, dye, hit, { x, y, k });
}

// flames climb, snow and petals sink, bubbles rise, drops fall
const MANNER = {
  sparks: { fall: 70, face: 1, reach: [60, 130], size: [0.8, 0.3] },
  flames: { fall: -46, reach: [30, 80], size: [0.9, 0.25] },
  snow: { fall: 34, reach: [50, 110], size: [0.9, 0.6], spin: 120 },
  bubbles: { fall: -60, reach: [20, 80], size: [0.4, 1] },
  leaves: { fall: 24, reach: [50, 120], size: [1, 0.7], spin: 260 },
  petals: { fall: 34, reach: [50, 120], size: [1, 0.7], spin: 260 },
  drops: { fall: 130, reach: [40, 120], size: [1, 0.5] },
  bolts: { reach: [14, 50], size: [0.9, 0.5], face: 1 },
};
function leaveBits(f, dye, hit, { x, y, k }) {
  const thing = THINGS[dye.bit],
    { reach, size, fall = 0, ...rest } = MANNER[dye.bit],
    big = thing.k * k;
  f.add(thing.pic, {
    x,
    y,
    c: colourOf(thing, dye.bit === 'drops' ? dye.dye : dye.light),
    swarm: {
      n: Math.round(5 + 3 * k),
      seed: hit + 3,
      from: hit,
      over: 2,
      life: dye.bit === 'bolts' ? [3, 5] : [9, 15],
      gap: 26 * k,
      reach: reach.map(v => v * k),
      size: size.map(v => v * big),
      fall: fall * k,
      fade: [0.05, 0.4],
      ...rest,
    },
  });
}
