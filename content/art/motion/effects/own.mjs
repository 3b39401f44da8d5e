// What one does for one's own side, and what flies from one card to another.
import { Figure } from '../figure.mjs';
import { impact } from './impact.mjs';
import { colourOf } from './words.mjs';

export const OWN = {
  // healing: a ring opens, leaves and lights rise
  bloom({ dye, weight, hits, length, size, box: [width], thing }) {
    const f = new Figure(size, length, { hits }),
      hit = hits[0],
      k = width / 150,
      many = k ** 0.7;
    f.add(
      'ring',
      { in: f.floor(-58, 0.36), c: dye.dye },
      {
        s: [0, 0.2, 'out', hit, 0.75 * k, hit + 16, 0.85 * k],
        r: [0, 0, length, 160],
        a: [0, 0, 3, 1, hit + 8, 0.9, hit + 18, 0],
      }
    );
    f.add(
      'column',
      { y: -60, c: dye.glow, add: 1, pin: [0.5, 0], sx: 1.2 * k, sy: 0.95 },
      { a: [0, 0, 'out', hit, 0.34, hit + 6, 0.28, hit + 18, 0], sy: [0, 0.3, 'out', hit, 1] }
    );
    f.add(
      'glow',
      { c: dye.glow, add: 1, s: 1.7 * weight.k },
      { a: [hit - 3, 0, hit, 0.5, 'out', hit + 13, 0] }
    );
    f.add(thing.pic, {
      y: -62,
      c: colourOf(thing, dye.dye),
      swarm: {
        n: Math.round(11 * many),
        seed: 6,
        over: hit + 8,
        life: [13, 20],
        area: [130 * k, 30],
        dir: [0, 20],
        reach: [120, 190],
        size: [thing.k * 0.7, thing.k],
        ...(thing.sharp ? { face: 1 } : thing.upright ? {} : { spin: 120, sway: 12 }),
        fade: [0.15, 0.35],
      },
    });
    f.add('spark', {
      y: -50,
      c: dye.light,
      add: 1,
      swarm: {
        n: Math.round(12 * many),
        seed: 9,
        over: hit + 8,
        life: [9, 15],
        area: [140 * k, 40],
        dir: [0, 8],
        reach: [90, 170],
        size: [0.5, 0.2],
        face: 1,
      },
    });
    return f;
  },

  // a turning ring of signs that keeps blows off
  shield({ dye, weight, hits, length, size }) {
    const f = new Figure(size, length, { hits }),
      hit = hits[0],
      k = weight.k;
    f.add(
      'glow',
      { c: dye.glow, add: 1 },
      {
        s: [0, 0.5, 'out', hit, 2.1, length, 2.3],
        a: [0, 0, hit, 0.4, hit + 8, 0.14, length - 8, 0.14, length, 0],
      }
    );
    [dye.dark, dye.dye].forEach((c, i) =>
      f.add(
        'ring',
        { c, r: i * 150 },
        {
          s: [0, 1.6, 'in', hit - 1, 0.8, 'back', hit + 5, (0.98 - i * 0.1) * k],
          r: [0, 0, 'out', length, i ? -150 : 150],
          a: [0, 0, 3, 1, length - 8, 1, length, 0],
        }
      )
    );
    const signs = f.group(
      {},
      {
        r: [0, -60, 'out', length, 80],
        s: [0, 1.7, 'in', hit - 1, 0.8, 'back', hit + 5, 1],
        a: [0, 0, 3, 1, length - 8, 1, length, 0],
      }
    );
    for (let i = 0; i < 6; i++) {
      const angle = (i * Math.PI) / 3;
      f.add('paper', {
        in: signs,
        s: 0.34,
        x: Math.round(Math.sin(angle) * 116 * k),
        y: Math.round(Math.cos(angle) * 116 * k),
        r: i * 60,
      });
    }
    f.add(
      'wave',
      { c: dye.light, add: 1 },
      { s: [hit, 0.3, 'out', hit + 9, 1.1 * k], a: [hit - 0.1, 0, hit, 0.9, hit + 10, 0] }
    );
    return f;
  },

  // something flies along the step's path, drawn upwards, and bursts when it arrives
  fly({ dye, weight, hits, length, size, thing }) {
    const f = new Figure(size, length, { hits }),
      hit = hits[0],
      flame = thing.pic === 'flame';
    const k = weight.k * thing.k * (flame ? 1.5 : 1.3),
      turn = flame ? 180 : 0;
    f.add(
      'glow',
      { c: dye.glow, add: 1, sy: 1.6 },
      { s: [0, 0.4, 'out', 3, 1.15 * weight.k], a: [0, 0.9, hit, 0.9, hit + 0.1, 0] }
    );
    f.add(
      'smoke',
      {
        c: dye.dark,
        y: -34,
        swarm: {
          n: 9,
          seed: 3,
          over: hit - 2,
          life: [6, 9],
          area: [16, 10],
          dir: [180, 16],
          reach: [60, 130],
          size: [0.42, 0.12],
          fade: [0.1, 0.7],
        },
      },
      { a: [0, 0.8, hit + 4, 0.8] }
    );
    f.add(
      'comet',
      { c: dye.light, add: 1, y: -10, pin: [0.5, 1], sx: 2.2 * weight.k },
      { sy: [0, 0.3, 'out', 4, 1.5 * weight.k], a: [0, 0.8, hit, 0.8, hit + 0.1, 0] }
    );
    f.add(
      'spark',
      {
        c: dye.light,
        y: -30,
        swarm: {
          n: 12,
          seed: 5,
          over: hit - 2,
          life: [4, 7],
          area: [30, 10],
          dir: [180, 20],
          reach: [60, 140],
          size: [0.8, 0.3],
          face: 1,
        },
      },
      { a: [hit, 1, hit + 1, 0] }
    );
    const outlined = thing.own ? [['#ffffff', 1]] : [[dye.dark, 1.22], [dye.light, 1]];
    for (const [c, more] of outlined)
      f.add(
        thing.pic,
        { r: turn, c },
        { s: [0, 0.4 * k * more, 'out', 3, k * more], a: [0, 1, hit, 1, hit + 0.1, 0] }
      );
    impact(f, dye, hit, { k: weight.k * 0.95 });
    return f;
  },
};
