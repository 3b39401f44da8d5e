// Blows: what a hand or a weapon leaves in the air. Each gathers, strikes on its hit frame and drifts off.
import { Figure } from '../figure.mjs';
import { impact } from './impact.mjs';
import { SPOTS } from './words.mjs';

const shift = (many, [x, y]) => (many ? { x, y } : { x: 0, y: 0 });

export const BLOWS = {
  // the stroke of a blade; twice and thrice cross each other
  slash({ dye, weight, hits, length, size, area, box: [width] }) {
    const f = new Figure(size, length, { hits }),
      wide = area === 'one' ? 1 : width / 250;
    hits.forEach((hit, i) => {
      const last = i === hits.length - 1,
        turn = (wide > 1 ? [-5, 6, 0] : [-36, 32, -4])[i % 3];
      const cut = f.group(wide > 1 ? { r: turn, sx: wide / weight.k, y: -10 } : { r: turn });
      const k = weight.k * (last ? 0.8 : 0.7),
        start = hit - 2,
        stay = hit + (last ? 5 : 3),
        end = hit + (last ? 14 : 9);
      if (!i && weight.hit > 3) {
        f.add(
          'glow',
          { in: cut, c: dye.light, add: 1, x: -118 * k, y: -22 * k },
          {
            s: [0, 0.1, 'out', start - 2, 0.62 * weight.k, start + 1, 0.1],
            a: [0, 0, 1, 1, start + 1, 0],
          }
        );
      }
      f.add(
        'edge',
        { in: cut, c: dye.light, add: 1 },
        {
          sx: [start - 3, 0.05, 'in', start - 1, 0.9 * k],
          sy: [start - 1, 0.25],
          a: [start - 3.1, 0, start - 3, 0.6, start, 0],
        }
      );
      const stroke = (c, y, breadth, x, fade) =>
        f.add(
          'slash',
          { in: cut, y, c, pin: [0, 0.5], x },
          {
            sx: [start, 0.08, 'io', hit, 1.02 * k, end, 1.08 * k],
            sy: [start, breadth * 0.4, hit, breadth * k, 'in', end, breadth * 0.3],
            a: [start - 0.1, 0, start, 1, stay, 1, 'out', fade, 0],
          }
        );
      stroke(dye.dark, -7, 1.25, -160 * k, end);
      stroke(dye.dye, 0, 0.95, -160 * k, end - 2);
      stroke(dye.light, 3, 0.6, -156 * k, stay + 3);
      for (const [x] of SPOTS[area]) {
        impact(f, dye, hit + x / 192, {
          x,
          k: wide > 1 ? k * 0.8 : k,
          way: [90 + turn, 70],
          splinters: 9,
          ring: last,
          blot: false,
          bits: last,
        });
      }
    });
    return f;
  },

  // three furrows side by side
  claw({ dye, weight, hits, length, size }) {
    const f = new Figure(size, length, { hits });
    hits.forEach((hit, round) => {
      const side = round % 2 ? -1 : 1,
        end = round === hits.length - 1 ? hit + 13 : hit + 8;
      for (let i = 0; i < 3; i++) {
        const furrow = f.group({ r: side * (58 + i * 5), x: (i - 1) * 46 * weight.k, y: (i - 1) * 8 });
        const start = hit - 3 + i * 0.7;
        for (const [c, breadth, y] of [[dye.dark, 0.62, -3], [dye.dye, 0.4, 0], [dye.light, 0.2, 1]]) {
          f.add(
            'slash',
            { in: furrow, y, c, pin: [0, 0.5], x: -125 * weight.k },
            {
              sx: [start, 0.1, 'out', hit + i * 0.5, 0.78 * weight.k],
              sy: [start, 0.3, hit, breadth, 'in', end, 0.1],
              a: [start - 0.1, 0, start, 1, hit + 5, 1, end, 0],
            }
          );
        }
      }
      impact(f, dye, hit, { k: weight.k * 0.8, way: [150, 80], blot: false });
    });
    return f;
  },

  // a point driven forward; drawn upwards, the client turns it
  stab({ dye, weight, hits, length, size }) {
    const f = new Figure(size, length, { hits }),
      first = hits[0],
      k = weight.k;
    if (weight.hit > 3) {
      f.add(
        'glow',
        { y: -112, c: dye.glow, add: 1 },
        { s: [0, 1.2, 'in', first - 2, 0.3], a: [0, 0, 1, 0.7, first - 1, 0] }
      );
    }
    hits.forEach((hit, i) => {
      const { x } = shift(hits.length > 1, [[0, -26, 24][i % 3], 0]);
      for (const [c, breadth] of [[dye.dark, 1.25], [dye.dye, 0.95], [dye.light, 0.55]]) {
        f.add(
          'stab',
          { x, c, r: x / 3, pin: [0.5, 1], y: 40 },
          {
            y: [hit - 3, -190, 'out', hit, 34, hit + 4, 40],
            sx: [hit - 3, breadth, hit, breadth * 1.5 * k, 'in', hit + 10, 0.1],
            sy: [hit - 3, 0.3, 'out', hit, 0.95 * k, 'in', hit + 10, 0.7 * k],
            a: [hit - 3.1, 0, hit - 3, 1, hit + 4, 1, hit + 10, 0],
          }
        );
      }
      impact(f, dye, hit, {
        x,
        y: 30,
        k: k * 0.85,
        way: [0, 110],
        splinters: 9,
        blot: i === hits.length - 1,
      });
    });
    return f;
  },

  // palm, fist or staff: ink and air burst from where it lands
  burst({ dye, weight, hits, length, size }) {
    const f = new Figure(size, length, { hits }),
      first = hits[0],
      k = weight.k;
    if (weight.hit > 3) {
      f.add(
        'ring',
        { c: dye.dye },
        {
          s: [0, 1.1 * k, 'in', first - 1, 0.2],
          r: [0, 0, first, 120],
          a: [0, 0, 2, 0.55, first - 1, 0.9, first, 0],
        }
      );
    }
    hits.forEach((hit, i) => {
      const last = i === hits.length - 1,
        at = shift(hits.length > 1, [[0, -30, 28][i % 3], [0, 22, -12][i % 3]]);
      impact(f, dye, hit, { ...at, k: k * (last ? 1.1 : 0.75), splinters: 14, bits: last });
    });
    if (weight.hit > 1) {
      f.add(
        'smoke',
        {
          c: dye.dark,
          swarm: {
            n: 6,
            seed: 4,
            from: hits.at(-1) + 1,
            life: [10, 15],
            reach: [30 * k, 70 * k],
            size: [0.4 * k, 0.95 * k],
            spin: 60,
            fade: [0.2, 0.7],
          },
        },
        { a: 0.5 }
      );
    }
    return f;
  },

  // a hammer or a heavy foot: the ground cracks under every card, stones jump
  quake({ dye, weight, hits, length, size, area }) {
    const f = new Figure(size, length, { hits }),
      k = weight.k,
      last = hits.at(-1);
    SPOTS[area].forEach(([x, y], spot) => {
      const ground = f.group({ x, y: y - 44, sy: 0.46 }),
        late = Math.abs(x) / 96;
      hits.forEach((hit, i) => {
        const at = hit + late,
          end = at + (hit === last ? 17 : 7);
        for (const [c, more, add] of [[dye.dark, 1], [dye.glow, 0.86, 1]]) {
          f.add(
            'crack',
            { in: ground, c, r: i * 50 + spot * 80, add },
            {
              s: [at - 0.5, 0.3, 'out', at + 3, k * more, end, 1.05 * k * more],
              a: [at - 0.6, 0, at - 0.5, 1, at + 5, add ? 0.5 : 1, end, 0],
            }
          );
        }
        f.add(
          'wave',
          { in: ground, c: dye.light, add: 1 },
          { s: [at, 0.3, 'out', at + 9, 1.2 * k], a: [at - 0.1, 0, at, 0.9, at + 9, 0] }
        );
        if (spot === 0 || area !== 'all')
          impact(f, dye, hit, { x, y: y - 34, k: k * 0.85, way: [0, 150], blot: false, bits: hit === last });
      });
      f.add('stone', {
        x,
        y: y - 40,
        swarm: {
          n: 6,
          seed: 4 + spot,
          from: last + late,
          life: [12, 17],
          area: [110, 16],
          dir: [0, 70],
          reach: [110, 200],
          size: [0.55 * k, 0.4],
          spin: 200,
          fall: 190,
          fade: [0.02, 0.25],
        },
      });
      f.add(
        'smoke',
        {
          x,
          y: y - 46,
          c: dye.dye,
          sy: 0.6,
          swarm: {
            n: 5,
            seed: 8 + spot,
            from: last + late,
            over: 4,
            life: [13, 18],
            area: [110, 16],
            dir: [0, 200],
            reach: [16, 50],
            size: [0.3, 0.9 * k],
            fade: [0.1, 0.7],
          },
        },
        { a: 0.6 }
      );
    });
    return f;
  },

  // a whip: a long curve that cracks at its tip
  lash({ dye, weight, hits, length, size, area, box: [width] }) {
    const f = new Figure(size, length, { hits }),
      wide = width / 170;
    hits.forEach((hit, i) => {
      const side = i % 2 ? -1 : 1,
        rope = f.group({ r: side * (i ? 14 : -12), sx: side * wide ** 0.9 });
      for (const [c, breadth, y] of [[dye.dark, 1.1, -4], [dye.dye, 0.8, 0], [dye.light, 0.4, 2]]) {
        f.add(
          'lash',
          { in: rope, c, y, x: -140 * weight.k, pin: [0, 0.5] },
          {
            sx: [hit - 4, 0.1, 'in', hit, 0.9 * weight.k, hit + 8, 0.94 * weight.k],
            sy: [hit - 4, -1.3 * breadth, 'in', hit, breadth * weight.k, 'out', hit + 8, breadth * 0.2],
            a: [hit - 4.1, 0, hit - 4, 1, hit + 3, 1, hit + 9, 0],
          }
        );
      }
      const spots = area === 'one' ? [60] : SPOTS[area].map(([x]) => x);
      for (const x of spots) {
        impact(f, dye, hit + x / 192, {
          x: side * x,
          y: -8,
          k: weight.k * 0.8,
          splinters: 10,
          blot: i === hits.length - 1 && x === spots.at(-1),
        });
      }
    });
    return f;
  },
};
