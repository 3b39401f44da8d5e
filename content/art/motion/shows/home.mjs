// Home breathes: clouds, birds, petals and stars behind the player's hero, since on a face a petal looks like
// a tongue; mist and fireflies before him.
// Both are as large as the scenery, 640 x 960.
import { DYE } from '../effects/words.mjs';
import { Figure } from '../figure.mjs';
import { drift } from './parts.mjs';
const { fire, gold } = DYE;

const SIZE = [640, 960],
  ROUND = 3600,
  EDGE = 430;

// Crosses the sky in two minutes and comes back on the other side.
function sails(f, pic, rest, keys = {}) {
  const gone = Math.round((ROUND * (EDGE - rest.x)) / (2 * EDGE));
  f.add(pic, rest, { x: [0, 0, gone, EDGE - rest.x, 'hold', gone + 1, -EDGE - rest.x, ROUND, 0], ...keys });
}
function behind(cloud) {
  const f = new Figure(SIZE, ROUND, { back: 0 });
  [[112, 196, 0.72], [-214, 164, 0.6], [-40, 236, 0.44]].forEach(([x, y, s]) =>
    sails(f, 'puff', { x, y, s, ...cloud })
  );
  return f;
}
// banks that lie at the hero's feet and move against each other
function before(c, a) {
  const f = new Figure(SIZE, 600, { back: 0 });
  [[-110, -372, 1, 46], [130, -352, -1, -58], [0, -392, 1.2, 30]].forEach(([x, y, sx, way], i) =>
    f.add(
      'bank',
      { x, y, sx, c, a: i < 2 ? a * 0.75 : a },
      { x: [0, 0, 'io', 150, way, 'io', 450, -way, 'io', 600, 0] }
    )
  );
  return f;
}

export const HOME = {
  zhujiemian_baitian() {
    const f = behind({ a: 0.7 }),
      flock = f.group(
        { x: -20, y: 178 },
        {
          x: [0, 0, 900, 380, 'hold', 2400, -420, ROUND, 0],
          y: [0, 0, 'io', 450, 14, 'io', 900, 0, 2400, 0, 'io', 3000, 18, 'io', ROUND, 0],
        }
      );
    [[0, 0, 0.7], [27, 11, 0.56], [49, -3, 0.5], [20, -17, 0.42]].forEach(([x, y, s], i) =>
      f.add(
        'bird',
        { in: flock, x, y, s, c: '#3d4b50' },
        {
          sy: Array.from({ length: 76 }, (_, beat) => [
            ...(beat ? ['io'] : []),
            beat * 48,
            beat % 2 ? 0.45 + i * 0.08 : 1,
          ]).flat(),
        }
      )
    );
    drift(f, 'petal', {
      length: ROUND,
      c: '#e0715a',
      n: 46,
      area: [700, 40],
      reach: [760, 900],
      size: 0.36,
      y: 400,
      life: [330, 430],
      seed: 11,
    });
    return f;
  },
  zhujiemian_yewan() {
    const f = behind({ c: '#b9c6e4', a: 0.24 });
    f.add('glow', {
      c: '#fff6dc',
      add: 1,
      y: 300,
      swarm: {
        n: 150,
        seed: 7,
        over: ROUND,
        inTurn: 1,
        life: [70, 150],
        area: [640, 330],
        reach: [0, 0],
        size: [0.11, 0.11],
        vary: 0.6,
        fade: [0.5, 0.5],
        steady: 1,
      },
    });
    // the pavilion's windows
    f.add(
      'glow',
      { x: 138, y: 10, c: fire.glow, add: 1 },
      {
        s: [0, 2.3, 'io', 900, 2.6, 'io', 1700, 2.2, 'io', 2700, 2.5, 'io', ROUND, 2.3],
        a: [0, 0.3, 'io', 700, 0.42, 'io', 1500, 0.28, 'io', 2600, 0.4, 'io', ROUND, 0.3],
      }
    );
    return f;
  },
  // light around a button that should be touched
  zhiyin_guangquan() {
    const f = new Figure([200, 200], 60, { back: 0 });
    f.add(
      'glow',
      { c: gold.glow, add: 1 },
      { s: [0, 1.05, 'io', 30, 1.25, 'io', 60, 1.05], a: [0, 0.3, 'io', 30, 0.5, 'io', 60, 0.3] }
    );
    f.add('wave', {
      c: gold.light,
      add: 1,
      swarm: { n: 1, from: 0, life: [52, 52], size: [0.3, 0.72], vary: 0, fade: [0.15, 0.6], steady: 1 },
    });
    return f;
  },
  zhujiemian_wu: () => before('#fbf1da', 0.95),
  zhujiemian_yinghuo() {
    const f = before('#8fa0c4', 0.7);
    f.add('glow', {
      c: '#ffdf8a',
      add: 1,
      y: -250,
      swarm: {
        n: 26,
        seed: 3,
        over: 600,
        inTurn: 1,
        life: [120, 220],
        area: [640, 220],
        dir: [0, 60],
        reach: [30, 110],
        size: [0.14, 0.1],
        sway: 30,
        fade: [0.3, 0.5],
        steady: 1,
      },
    });
    return f;
  },
};
