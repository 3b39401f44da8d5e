// Spells: things and forces that come over one card, a row, a column or a whole side.
import { Figure } from '../figure.mjs';
import { impact } from './impact.mjs';
import { colourOf, DYE, SPOTS } from './words.mjs';

const SPREAD = { one: 1, column: 1.6, row: 2.1, all: 3 };

export const SPELLS = {
  // things fall; rings and splashes where they land
  rain({ dye, weight, hits, length, size, thing, box: [width, height], area }) {
    const f = new Figure(size, length, { hits }),
      { pic, sharp } = thing,
      big = thing.k * weight.k * (area === 'one' ? 1 : sharp ? 1.4 : 1.9) * (pic === 'drop' ? 1.3 : 1);
    const count = Math.round(11 * SPREAD[area]),
      fall = sharp ? 7 : 12,
      span = hits.at(-1) - hits[0] + 3;
    f.add(
      'smoke',
      {
        y: height / 2 + 110,
        c: DYE.ink.dark,
        sy: 0.5,
        swarm: {
          n: Math.round(4 * SPREAD[area]),
          seed: 2,
          life: [hits.at(-1), hits.at(-1) + 5],
          area: [width * 0.9, 24],
          reach: 20,
          size: [1.6, 2.6],
          fade: [0.4, 0.3],
        },
      },
      { a: 0.45 }
    );
    const swarm = {
      n: count,
      seed: 5,
      from: Math.max(0, hits[0] - fall * 0.75),
      over: span,
      life: [fall, fall + 1],
      dir: [sharp ? 188 : 196, 0],
      reach: [250, 300],
      area: [width * 0.96, height * 0.75],
      size: [big, big],
      steady: 1,
      vary: 0.15,
      fade: [0.15, 0.12],
      ...(sharp ? { face: 1 } : thing.upright ? {} : { spin: 150, sway: 14 }),
    };
    if (!thing.own)
      f.add(pic, { x: 46, y: 262, c: dye.dark, swarm: { ...swarm, size: [big * 1.24, big * 1.24] } });
    f.add(pic, { x: 46, y: 262, c: colourOf(thing, pic === 'drop' ? dye.dye : dye.light), swarm }); // Pale drops would be lost on pale cards.
    const landed = {
      seed: 5,
      from: swarm.from + fall * 0.9,
      over: span,
      life: [6, 8],
      area: [width * 0.96, height * 0.75],
    };
    f.add('wave', {
      y: -18,
      c: dye.light,
      add: 1,
      sy: 0.45,
      swarm: {
        ...landed,
        n: count,
        area: [width * 0.96, (height * 0.75) / 0.45],
        size: [0.05, 0.3 * weight.k],
        fade: [0.05, 0.8],
      },
    });
    f.add('spark', {
      y: -14,
      c: dye.dye,
      swarm: {
        ...landed,
        n: count * 2,
        seed: 8,
        dir: [0, 150],
        gap: 6,
        reach: [30, 80],
        size: [0.85, 0.3],
        face: 1,
      },
    });
    hits.forEach((hit, i) => {
      const x = (i - 1) * 24 * (hits.length > 1);
      f.add(
        'glow',
        { c: dye.glow, add: 1, sx: width / 84, sy: height / 84, x },
        { a: [hit - 1, 0, hit, 0.4, 'out', hit + 7, 0] }
      );
      f.add(
        'blot',
        { c: dye.dark, x: x * 3, y: -12, r: i * 70 },
        { s: [hit - 1, 0.3, 'out', hit + 3, 0.8 * weight.k], a: [hit - 1, 0, hit, 0.75, 'out', hit + 8, 0] }
      );
    });
    return f;
  },

  // petals, leaves or snow whirl over everything, cuts flash between them
  storm({ dye, weight, hits, length, size, thing, area, box: [width, height] }) {
    const f = new Figure(size, length, { hits }),
      last = hits.at(-1),
      far = width / 2;
    const round = f.floor(0, Math.min(1, height / width + 0.1));
    for (let i = 0; i < 3; i++) {
      f.add(
        'arc',
        { in: round, c: i % 2 ? dye.dye : dye.dark },
        {
          s: [
            i * 3,
            0.3,
            'out',
            last,
            ((0.7 + i * 0.35) * width) / 260,
            last + 12,
            ((0.9 + i * 0.4) * width) / 260,
          ],
          r: [i * 3, i * 120, last + 12, i * 120 + 420],
          a: [i * 3, 0, i * 3 + 3, 0.42, last + 2, 0.42, last + 12, 0],
        }
      );
    }
    const whirl = f.group({ in: round }, { r: [0, 0, 'in', last * 0.5, 90, length, 460] });
    for (const [c, more, seed] of [[dye.dye, 1.15, 4], [dye.light, 1, 7]]) {
      f.add(thing.pic, {
        in: whirl,
        c: colourOf(thing, c),
        swarm: {
          n: area === 'one' ? 13 : 26,
          seed,
          over: last,
          life: [14, 20],
          dir: [0, 360],
          reach: [far * 0.4, far * 1.05],
          size: [thing.k * 0.5, thing.k * more * 1.2],
          spin: 260,
          fade: [0.15, 0.3],
        },
      });
    }
    hits.forEach((hit, i) => {
      f.add(
        'glow',
        { c: dye.glow, add: 1, sx: width / 80, sy: height / 80 },
        { a: [hit - 2, 0, hit, 0.34, 'out', hit + 7, 0] }
      );
      for (const [c, breadth, add] of [[dye.dark, 1.5], [dye.light, 0.8, 1]]) {
        f.add(
          'slash',
          { c, add, r: [-28, 24, -6][i % 3], y: [30, -40, 0][i % 3], pin: [0.5, 0.5], sy: breadth },
          {
            sx: [hit - 2, 0.1, 'out', hit, (width / 290) * weight.k],
            a: [hit - 2.1, 0, hit - 2, 1, hit + 2, 1, hit + 7, 0],
          }
        );
      }
    });
    return f;
  },

  // light strikes down; with thunder it forks
  column({ dye, weight, hits, length, size, name, box: [width] }) {
    const f = new Figure(size, length, { hits }),
      k = width / 150,
      foot = -62;
    const first = hits[0],
      last = hits.at(-1);
    f.add(
      'ring',
      { in: f.floor(foot, 0.35, k), c: dye.dye },
      {
        s: [0, 1.3, 'in', first - 1, 0.45, 'out', first + 4, 0.9 * weight.k],
        r: [0, 0, first, 90],
        a: [0, 0, 2, 1, last + 5, 1, last + 12, 0],
      }
    );
    hits.forEach((hit, i) => {
      for (const [c, breadth, add] of [[dye.dark, 1.2], [dye.glow, 1, 1], [dye.light, 0.5, 1]]) {
        f.add(
          'column',
          { c, add, y: foot, pin: [0.5, 0], sy: 2.2 },
          {
            sx: [
              hit - 4,
              0.03,
              hit - 1,
              0.08,
              'out',
              hit,
              1.35 * breadth * k * weight.k,
              hit + 3,
              breadth * k * weight.k,
              'in',
              hit + 12,
              0.04,
            ],
            a: [hit - 4.1, 0, hit - 4, 0.9, hit + 5, add ? 0.85 : 0.75, hit + 13, 0],
          }
        );
      }
      if (name === 'thunder') {
        for (const [at, side] of [[hit - 1, 1], [hit + 3, -1]]) {
          f.add(
            'bolt',
            {
              c: dye.light,
              add: 1,
              y: foot,
              x: side * 10,
              pin: [0.5, 0],
              sx: side * 1.2 * k ** 0.5 * weight.k,
              sy: 1.25,
            },
            {
              a: [at - 0.1, 0, at, 1, at + 1, 0.3, at + 2, 1, at + 4, 0],
            }
          );
        }
      }
      impact(f, dye, hit, {
        y: foot + 8,
        k: weight.k * k ** 0.5,
        way: [0, 170],
        splinters: 14,
        bits: i === hits.length - 1,
      });
    });
    f.add('spark', {
      y: -50,
      c: dye.light,
      add: 1,
      swarm: {
        n: 12,
        seed: 7,
        from: first + 1,
        over: 7,
        life: [7, 12],
        area: [130 * k, 20],
        dir: [0, 10],
        reach: [90, 190],
        size: [0.6, 0.2],
        face: 1,
      },
    });
    return f;
  },

  // rings of air or voice run outwards
  wave({ dye, weight, hits, length, size, thing, given, box: [width, height] }) {
    const f = new Figure(size, length, { hits }),
      flat = width > height ? 0.7 : 1,
      reach = Math.max(width, height) / 290,
      first = hits[0];
    f.add(
      'glow',
      { c: dye.glow, add: 1 },
      {
        s: [0, 2.4, 'in', first - 2, 0.5, 'out', first, 3.2 * weight.k, first + 9, 2],
        a: [0, 0, first - 2, 0.9, first, 1, 'out', first + 10, 0],
      }
    );
    const ground = f.floor(0, flat);
    hits.forEach(hit =>
      [0, 1, 2].forEach(i => {
        const start = hit - 2 + i * 3,
          far = (1 + i * 0.12) * reach * weight.k;
        for (const [c, more] of [[dye.dark, 1.06], [i % 2 ? dye.dye : dye.light, 1]]) {
          f.add(
            'ring',
            { in: ground, c, r: i * 130 },
            {
              s: [start, 0.15, 'out', start + 13, far * more],
              a: [start - 0.1, 0, start, 1, start + 5, 0.9, start + 13, 0],
            }
          );
        }
        f.add(
          'wave',
          { in: ground, c: dye.light, add: 1 },
          { s: [start, 0.15, 'out', start + 12, far * 0.96], a: [start - 0.1, 0, start, 0.8, start + 12, 0] }
        );
      })
    );
    if (given) {
      const big = thing.k * Math.min(1.7, 0.7 + reach * 0.5),
        swarm = {
          n: reach < 1 ? 7 : 12,
          seed: 3,
          from: first,
          over: 3,
          life: [12, 18],
          reach: [80 * reach, 150 * reach],
          sway: 10,
          spin: 20,
        };
      if (!thing.own) f.add(thing.pic, { c: dye.dark, swarm: { ...swarm, size: [big * 1.22, big] } });
      f.add(thing.pic, { c: colourOf(thing, dye.light), swarm: { ...swarm, size: [big, big * 0.8] } });
    } else
      f.add('spark', {
        c: dye.light,
        swarm: {
          n: 18,
          seed: 3,
          from: first,
          over: 3,
          life: [9, 15],
          reach: [90 * reach, 160 * reach],
          size: [1, 0.5],
          face: 1,
        },
      });
    return f;
  },

  // poison, dust: clouds that creep
  smoke({ dye, name, weight, hits, length, size, box: [width, height], area }) {
    const f = new Figure(size, length, { hits }),
      first = hits[0],
      count = Math.round(8 * SPREAD[area]);
    [[dye.dark, 0.75], [dye.dye, 0.7]].forEach(([c, a], i) =>
      f.add(
        'smoke',
        {
          c,
          sy: 0.8,
          y: -26 + 20 * i,
          swarm: {
            n: count,
            seed: 3 + i * 8,
            over: first + 3,
            life: [17, 23],
            area: [width * 0.86, height * 0.6],
            dir: [0, 300],
            reach: [10, 34],
            size: [0.7, 1.7 * weight.k],
            spin: 70,
            fade: [0.3, 0.6],
          },
        },
        { a }
      )
    );
    f.add(
      'glow',
      { c: dye.glow, add: 1, sx: width / 100, sy: height / 100 },
      { a: [first - 3, 0, first, 0.55, 'out', first + 10, 0] }
    );
    if (name === 'poison') {
      f.add('bubble', {
        c: dye.light,
        swarm: {
          n: count + 2,
          seed: 5,
          from: first - 2,
          over: 12,
          life: [9, 15],
          area: [width * 0.8, height * 0.45],
          dir: [0, 24],
          reach: [40, 95],
          size: [0.2, 0.6],
          sway: 6,
          fade: [0.1, 0.2],
        },
      });
    }
    return f;
  },

  // ice grows up from the ground and bursts
  freeze({ dye, weight, hits, length, size, area }) {
    const f = new Figure(size, length, { hits }),
      hit = hits[0],
      breaks = length - 9;
    const spots = SPOTS[area],
      many = spots.length > 1;
    spots.forEach(([x, y], spot) => {
      const late = Math.abs(x) / 96;
      f.add(
        'smoke',
        {
          x,
          y: y - 62,
          c: dye.dye,
          swarm: {
            n: 5,
            seed: 2 + spot,
            from: late,
            over: hit,
            life: [12, 18],
            area: [130, 16],
            reach: 20,
            size: [0.3, 0.85],
            fade: [0.2, 0.6],
          },
        },
        { a: 0.8 }
      );
      for (const i of many ? [1, 5, 2, 4] : [0, 6, 1, 5, 2, 4, 3]) {
        const u = i / 3 - 1,
          start = hit - 4 + late + Math.abs(u) * 2;
        const tall = (1 - 0.3 * Math.abs(u) - 0.16 * ((i + spot) % 2)) * weight.k * (many ? 0.78 : 0.86);
        f.add(
          'shard',
          {
            x: Math.round(x + u * 60),
            y: y - 84,
            r: Math.round(u * 24 + (i % 2 ? 5 : -5)),
            pin: [0.5, 0],
            c: i % 2 ? dye.dye : dye.light,
          },
          {
            sy: [start, 0, 'back', start + 4, tall],
            sx: [start, 0.4 * tall, start + 3, tall],
            a: [start - 0.1, 0, start, 1, breaks, 1, breaks + 2, 0],
          }
        );
      }
      f.add(
        'glow',
        { x, y: y - 20, c: dye.glow, add: 1, s: 1.8 },
        { a: [hit - 2, 0, hit, 0.7, 'out', hit + 9, 0, breaks - 0.1, 0, breaks, 0.5, 'out', breaks + 6, 0] }
      );
      f.add('shard', {
        x,
        y: y - 30,
        c: dye.light,
        swarm: {
          n: many ? 7 : 12,
          seed: 4 + spot,
          from: breaks,
          life: [6, 9],
          area: [120, 60],
          dir: [0, 300],
          reach: [40, 110],
          size: [0.34, 0.12],
          spin: 200,
          fall: 40,
        },
      });
      f.add('flake', {
        x,
        y,
        c: dye.light,
        swarm: {
          n: 6,
          seed: 6 + spot,
          from: hit,
          over: 10,
          life: [9, 15],
          area: [150, 120],
          dir: [180, 40],
          reach: 34,
          size: [0.24, 0.36],
          spin: 60,
        },
      });
    });
    return f;
  },

  // a talisman is slapped on and burns away
  seal({ dye, weight, hits, length, size }) {
    const f = new Figure(size, length, { hits }),
      hit = hits[0];
    f.add(
      'ring',
      { c: dye.dye },
      {
        s: [hit, 0.3, 'out', hit + 6, 0.8 * weight.k, hit + 16, 0.72 * weight.k],
        r: [hit, 0, hit + 18, 100],
        a: [hit - 0.1, 0, hit, 1, hit + 12, 0.9, hit + 18, 0],
      }
    );
    f.add(
      'paper',
      {},
      {
        y: [0, 130, 'in', hit, 0],
        s: [0, 1.7, 'in', hit, 0.9, hit + 2, 0.82, 'back', hit + 8, 0.9],
        r: [0, -40, 'in', hit, 0, hit + 9, 0, 'in', hit + 19, 10],
        a: [0, 0, 2, 1, hit + 12, 1, hit + 19, 0],
        c: [hit + 8, '#ffffff', hit + 18, dye.dark],
      }
    );
    impact(f, dye, hit, { k: weight.k * 0.85, blot: false, bits: false });
    f.add('flame', {
      y: -30,
      swarm: {
        n: 7,
        seed: 2,
        from: hit + 8,
        over: 6,
        life: [6, 9],
        area: [60, 90],
        dir: [0, 10],
        reach: [20, 50],
        size: [0.45, 0.2],
      },
    });
    return f;
  },

  // chains close round a card and pull tight
  bind({ dye, weight, hits, length, size }) {
    const f = new Figure(size, length, { hits }),
      hit = hits[0];
    [[-34, 52], [30, 4], [-24, -46]].forEach(([turn, y], i) => {
      const chain = f.group(
        { r: turn, y },
        {
          x: [0, i % 2 ? 260 : -260, 'out', hit, 0],
          a: [0, 0, 2, 1, length - 6, 1, length, 0],
          y: [hit, 0, hit + 1, -5, 'back', hit + 7, 0],
        }
      );
      for (let j = -4; j <= 4; j++)
        f.add('chain', {
          in: chain,
          x: j * 33,
          r: 90,
          sx: j % 2 ? 0.45 : 1,
          s: 0.9 * weight.k,
          c: dye.light,
        });
    });
    impact(f, dye, hit, { k: weight.k * 0.9, splinters: 16, blot: false });
    return f;
  },
};
