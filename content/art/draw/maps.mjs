// The six lands of the campaign, each with its road, and their pictures for the band of worlds.
import { n, mix, lin, rad, rng, ink, smooth, poly, place } from './core.mjs';
import { GOLD, INK } from './palette.mjs';
import { LIGHT, cloud, crag, mist, peaks, pine } from './scene.mjs';
import { SIGHTS, THINGS, field } from './landmarks.mjs';
import { begonia } from './ui.mjs';

const W = 640,
  H = 1240;
// ground from top to bottom, rock, water with its depth and its foam, the light of the trees
const WORLDS = {
  11: {
    tone: ['#e9d3a4', '#cfc791', '#a5b584'],
    light: 'dusk',
    rock: '#74566a',
    water: ['#8db8b2', '#4f7f86', '#f6ead0'],
  },
  12: {
    tone: ['#f3f1e0', '#d9e6cf', '#b4d2b8'],
    light: 'day',
    rock: '#6f979c',
    water: ['#a5d8cc', '#5f9f9a', '#f8fdf6'],
  },
  13: {
    tone: ['#f6e4ae', '#e6c98a', '#cda76c'],
    light: 'day',
    rock: '#a8824e',
    water: ['#fbf3d6', '#c9a878', '#ffffff'],
  },
  14: {
    tone: ['#f6fafb', '#e0ebf1', '#c3d6e2'],
    light: 'snow',
    rock: '#8ba3b6',
    water: ['#a9d4e6', '#5d93b0', '#ffffff'],
  },
  15: {
    tone: ['#e6dcae', '#cfd09a', '#aebf88'],
    light: 'day',
    rock: '#8a8070',
    water: ['#86c0c6', '#3f8494', '#f1fbf8'],
  },
  16: {
    tone: ['#4a3a44', '#5f4746', '#6d5a5e'],
    light: 'night',
    rock: '#33282e',
    water: ['#ff9a3c', '#b8321c', '#ffe08a'],
  },
};
const trees = L => ({ ...L, tree: L === LIGHT.dusk ? ['#2a2723', '#5a5a3a', '#a08a52'] : L.tree });
const at = (x, y, s, body) => place(body, x, y, s);
const path = (points, fill, more = '') => `<path d="${poly(points)}" fill="${fill}" ${more}/>`;
const ring = (points, step = 6) => smooth([...points, points[0]], step);
const around = (x, y, a, b, seed, rough = 0.14) => {
  const r = rng('around' + seed);
  return ring(
    [...Array(14).keys()].map(i => {
      const t = (i / 14) * Math.PI * 2,
        k = r.range(1 - rough, 1 + rough);
      return [x + Math.cos(t) * a * k, y + Math.sin(t) * b * k];
    })
  );
};
const shift = (points, dx, dy) => points.map(([x, y]) => [x + dx, y + dy]);
const inside = (points, x, y) => {
  let odd = false;
  for (let i = 0, j = points.length - 1; i < points.length; j = i++) {
    const [a, b] = points[i],
      [c, d] = points[j];
    if (b > y !== d > y && x < ((c - a) * (y - b)) / (d - b) + a) odd = !odd;
  }
  return odd;
};
const glow = (x, y, a, b, colour, strength) => {
  const [id, made] = rad([[0, colour, strength], [1, colour, 0]]);
  return `<defs>${made}</defs><ellipse cx="${x}" cy="${y}" rx="${a}" ry="${b}" fill="url(#${id})"/>`;
};
const waves = (seed, wet, count, colour) => {
  const r = rng('waves' + seed);
  let s = '';
  for (let i = 0; i < count; i++) {
    const x = r.range(0, W),
      y = r.range(0, H),
      k = r.range(0.7, 1.3);
    if (wet(x, y) && wet(x + 40, y) && wet(x - 10, y))
      s +=
        `<path d="M${n(x)} ${n(y)}q${n(8 * k)} -7 ${n(16 * k)} 0t${n(16 * k)} 0" fill="none" ` +
        `stroke="${colour}" stroke-width="2.4" stroke-linecap="round" opacity=".7"/>`;
  }
  return s;
};

// A river through the given points, and where it is.
function river(points, [colour, deep, shine], wide, seed) {
  const line = smooth(points, 10),
    bed = (k, c, o) => ink(points, wide * k, { color: c, taper: [0.7, 1], seed, wobble: 0.22, opacity: o });
  return {
    drawn:
      bed(1.3, deep, 0.3) +
      bed(1.2, shine, 0.95) +
      bed(1, colour, 1) +
      ink(
        points.map(([x, y]) => [x - wide * 0.16, y]),
        wide * 0.13,
        { color: shine, taper: [0.2, 0.2], seed: 4, opacity: 0.8 }
      ) +
      ink(
        points.map(([x, y]) => [x + wide * 0.24, y + 5]),
        4,
        { color: deep, taper: [0.1, 0.1], seed: 9, opacity: 0.6 }
      ),
    wet: (x, y, more = 0) => line.some(([a, b]) => Math.hypot(a - x, b - y) < wide * 0.55 + more),
  };
}
// A bridge from a to b, with rails on both sides.
function bridge([x0, y0], [x1, y1], { deck = '#b07a44', rail = '#a33325', wide = 17 } = {}) {
  if (x1 < x0) [x0, y0, x1, y1] = [x1, y1, x0, y0];
  const long = Math.hypot(x1 - x0, y1 - y0) + 26,
    high = Math.min(20, long * 0.14),
    turn = Math.atan2(y1 - y0, x1 - x0) * 57.3,
    h = long / 2,
    arc = dy => `M${n(-h)} ${dy}Q0 ${n(dy - high * 2)} ${n(h)} ${dy}`,
    count = Math.round(long / 12);
  let s =
    `<path d="M${n(-h)} ${wide + 8}Q0 ${n(wide + 2)} ${n(h)} ${wide + 8}L${n(h)} ${wide - 2}H${n(-h)}Z" ` +
    `fill="${INK}" opacity=".22"/>` +
    `<path d="${arc(-wide / 2)}L${n(h)} ${wide / 2}Q0 ${n(wide / 2 - high * 2)} ${n(-h)} ${wide / 2}Z" ` +
    `fill="${deck}" stroke="${INK}" stroke-width="2.8" stroke-linejoin="round"/>`;
  const lift = t => -high * 4 * t * (1 - t);
  for (let i = 1; i < count; i++) {
    const t = i / count,
      x = -h + long * t;
    s +=
      `<path d="M${n(x)} ${n(lift(t) - wide / 2 + 1)}v${wide - 2}" stroke="${INK}" ` +
      `stroke-width="1.4" opacity=".5"/>`;
  }
  for (const side of [-1, 1]) {
    const y = (side * wide) / 2;
    for (let i = 0; i <= 4; i++) {
      const t = i / 4,
        x = -h + long * t;
      s +=
        `<path d="M${n(x)} ${n(lift(t) + y)}v-13" stroke="${INK}" stroke-width="5"/>` +
        `<path d="M${n(x)} ${n(lift(t) + y)}v-12" stroke="${rail}" stroke-width="2.6"/>`;
    }
    s +=
      `<path d="${arc(y - 11)}" fill="none" stroke="${INK}" stroke-width="5.6" stroke-linecap="round"/>` +
      `<path d="${arc(y - 11)}" fill="none" stroke="${rail}" stroke-width="3" stroke-linecap="round"/>`;
  }
  return `<g transform="translate(${n((x0 + x1) / 2)} ${n((y0 + y1) / 2)}) rotate(${n(turn)})">${s}</g>`;
}
// Where the road goes through water, somebody has built a bridge.
function bridges(road, wet, look) {
  let s = '',
    from;
  road.forEach((p, i) => {
    if (wet(...p)) from ??= road[Math.max(0, i - 1)];
    else if (from) {
      s += bridge(from, p, look);
      from = undefined;
    }
  });
  return s;
}

/* ---------- the lands: each draws its ground and tells where nothing can stand ---------- */
const LANDS = {
  // where the river meets the sea: fields, dykes, a delta
  11(C) {
    const sea = smooth(
        [
          [680, 730], [596, 800], [590, 900], [530, 990], [494, 1080], [400, 1130], [300, 1150], [262, 1270],
          [690, 1270], [680, 730],
        ],
        9
      ),
      [water, deep, foam] = C.water;
    const r = river(
      [
        [590, -40], [520, 90], [410, 190], [378, 330], [262, 420], [226, 570], [262, 664], [366, 706],
        [392, 800], [500, 812], [650, 860],
      ],
      C.water,
      50,
      11
    );
    let s =
      path(shift(sea, -16, -12), mix(C.tone[1], '#8a6a3c', 0.35)) +
      path(shift(sea, -8, -6), foam) +
      path(sea, water) +
      path(shift(sea, 34, 44), deep, 'opacity=".28"') +
      path(shift(sea, 90, 110), deep, 'opacity=".28"');
    const paddy = (x, y, turn, seed) => {
      const q = rng('paddy' + seed);
      return (
        `<g transform="translate(${x} ${y}) rotate(${turn}) skewX(-18)">` +
        [0, 1, 2]
          .flatMap(i =>
            [0, 1, 2].map(
              k =>
                `<path d="M${k * 40} ${i * 24}h37v21h-37Z" ` +
                `fill="${q.pick(['#b9cfa0', '#cdd58e', '#a9cdb8', '#dfd08a'])}" ` +
                `stroke="#7d8a4e" stroke-width="2.2"/>` +
                `<path d="M${k * 40 + 6} ${i * 24 + 7}h24M${k * 40 + 6} ${i * 24 + 14}h24" ` +
                `stroke="#7d9a52" stroke-width="1.6" stroke-dasharray="3 4"/>`
            )
          )
          .join('') +
        '</g>'
      );
    };
    const fields = [[30, 880, -4], [500, 580, 6], [36, 270, -5], [506, 190, 4]];
    s += r.drawn + fields.map((f, i) => paddy(...f, i + 1)).join('');
    return [
      s,
      (x, y, more = 0) =>
        r.wet(x, y, more) ||
        inside(sea, x + more * 0.5, y + more * 0.5) ||
        (more > 0 && fields.some(([a, b]) => x > a - 50 && x < a + 140 && y > b - 8 && y < b + 104)),
      waves(11, (x, y) => inside(sea, x, y), 90, foam) +
        at(560, 1060, 1, THINGS.boat()) +
        at(430, 1190, 0.8, THINGS.boat()) +
        at(604, 1180, 0.7, THINGS.boat()),
    ];
  },
  // white terraces one above the other; warm water falls from each to the next
  12(C, road) {
    const steps = [[314, 20], [442, -24], [570, 24], [698, -22], [826, 24], [954, -26], [1082, 22]],
      [water, deep, foam] = C.water,
      wall = '#e6e4d6',
      edge = '#7f9288';
    let s = '',
      wet = [];
    steps.forEach(([y, lean], i) => {
      const rim = smooth(
          [
            [-20, y + lean], [120, y + 10 - lean * 0.4], [260, y - 12], [400, y + 10],
            [530, y - 8 + lean * 0.3], [660, y - lean],
          ],
          8
        ),
        high = 34;
      s +=
        path(
          [...rim, [660, H + 20], [-20, H + 20]],
          mix(C.tone[i < 2 ? 0 : i < 4 ? 1 : 2], '#ffffff', i % 2 ? 0.1 : 0.3)
        ) +
        path([...rim, ...shift(rim, 0, high).reverse()], wall) +
        path([...shift(rim, 0, high), ...shift(rim, 0, high + 12).reverse()], deep, 'opacity=".28"');
      for (let k = 4; k < rim.length; k += 3)
        s +=
          `<path d="M${n(rim[k][0])} ${n(rim[k][1] + (k % 2 ? 4 : 17))}v14" stroke="${edge}" ` +
          `stroke-width="1.8" opacity=".7"/>`;
      s +=
        ink(
          rim.filter((_, k) => k % 4 === 0).map(([a, b]) => [a, b + 17]),
          2,
          { color: edge, taper: [1, 1], opacity: 0.7 }
        ) +
        ink(
          rim.filter((_, k) => k % 4 === 0),
          9,
          { color: edge, taper: [1, 1], wobble: 0.1 }
        ) +
        ink(
          rim.filter((_, k) => k % 4 === 0),
          5,
          { color: '#fbfaf0', taper: [1, 1], wobble: 0.1 }
        ) +
        ink(
          rim.filter((_, k) => k % 4 === 0).map(([a, b]) => [a, b + high]),
          3,
          { color: edge, taper: [1, 1] }
        );
      // stairs where the road goes up, the fall where it doesn't
      const cross = road.find(([, b]) => b < y + 16) ?? [320, y],
        foot = rim.reduce((a, b) => (Math.abs(b[0] - cross[0]) < Math.abs(a[0] - cross[0]) ? b : a));
      const fall = rim.reduce((a, b) => {
        const want = cross[0] < W / 2 ? 560 : 80;
        return Math.abs(b[0] - want) < Math.abs(a[0] - want) ? b : a;
      });
      s +=
        `<path d="M${n(fall[0] - 20)} ${n(fall[1] - 4)}H${n(fall[0] + 20)}` +
        `L${n(fall[0] + 26)} ${n(fall[1] + high + 8)}H${n(fall[0] - 26)}Z" fill="${water}" ` +
        `stroke="${deep}" stroke-width="2.4"/>` +
        [-12, -4, 5, 13]
          .map(
            d =>
              `<path d="M${n(fall[0] + d)} ${n(fall[1])}L${n(fall[0] + d * 1.3)} ${n(fall[1] + high)}" ` +
              `stroke="#ffffff" stroke-width="3" opacity=".9"/>`
          )
          .join('') +
        path(
          around(fall[0], fall[1] + high + 22, 58, 20, 'pool' + i, 0.08),
          foam,
          `stroke="${deep}" stroke-width="2.6"`
        ) +
        path(around(fall[0], fall[1] + high + 22, 49, 14, 'pool' + i, 0.08), water) +
        `<ellipse cx="${n(fall[0])}" cy="${n(fall[1] + high + 12)}" rx="30" ry="9" ` +
        `fill="#ffffff" opacity=".85"/>` +
        [-16, 14].map(d => glow(fall[0] + d, fall[1] + high - 6, 16, 28, '#ffffff', 0.7)).join('');
      s +=
        `<path d="M${n(foot[0] - 24)} ${n(foot[1] - 4)}H${n(foot[0] + 24)}` +
        `L${n(foot[0] + 32)} ${n(foot[1] + high + 10)}H${n(foot[0] - 32)}Z" fill="#f6f2e0" ` +
        `stroke="${INK}" stroke-width="2.4"/>` +
        [0, 1, 2, 3, 4]
          .map(
            k =>
              `<path d="M${n(foot[0] - 25 - k * 1.4)} ${n(foot[1] + 4 + k * 8)}` +
              `H${n(foot[0] + 25 + k * 1.4)}" stroke="#8d8468" stroke-width="2.2"/>`
          )
          .join('');
      wet.push([fall[0], fall[1] + high], [foot[0], foot[1] + 20]);
    });
    return [
      s,
      (x, y, more = 0) =>
        wet.some(([a, b]) => Math.hypot(a - x, (b - y) * 1.4) < 44 + more) ||
        steps.some(([b]) => more && y > b - 24 && y < b + 56),
      '',
      () => false,
    ];
  },
  // a ridge above the clouds: on both sides there is nothing
  13(C, road) {
    const r = rng('ridge'),
      left = [],
      right = [],
      rock = C.rock;
    for (let y = -40; y <= H + 40; y += 46) {
      const [x] = road.reduce((a, b) => (Math.abs(b[1] - y) < Math.abs(a[1] - y) ? b : a));
      left.push([x - r.range(118, 158), y]);
      right.push([x + r.range(118, 158), y]);
    }
    const L = smooth(left, 4),
      Q = smooth(right, 4),
      land = [...L, ...[...Q].reverse()],
      [sky, made] = lin([[0, '#cfe0e0'], [0.5, '#e9e6d2'], [1, '#f4e6c6']]),
      [cliff, cut] = lin([[0, mix(rock, '#fff0cc', 0.1)], [1, mix(rock, '#5d4a3a', 0.5)]]);
    let s = `<defs>${made}${cut}</defs><rect width="${W}" height="${H}" fill="url(#${sky})"/>`;
    for (let i = 0; i < 7; i++)
      s +=
        crag(i % 2 ? W - 190 : -40, 130 + i * 190, 230, 130, 'far' + i, '#b9b094') +
        mist(W, 130 + i * 190, 40, '#fbf6e4', { seed: i, opacity: 0.8 });
    // cliffs hang below both edges
    const face = (line, side) => {
      const teeth = line
        .filter((_, i) => i % 3 === 0)
        .map(([x, y], i) => [x + side * (26 + (i % 2 ? 26 : 0) + r.range(0, 12)), y + 44 + (i % 2 ? 18 : 0)]);
      return path(
        [...line, ...teeth.reverse()],
        `url(#${cliff})`,
        `stroke="${mix(rock, INK, 0.55)}" stroke-width="3" stroke-linejoin="round"`
      );
    };
    s +=
      face(L, -1) +
      face(Q, 1) +
      path(land, 'url(#ground)') +
      [L, Q]
        .map(l =>
          ink(
            l.filter((_, i) => i % 3 === 0),
            5,
            { color: mix(rock, INK, 0.5), taper: [1, 1] }
          )
        )
        .join('');
    [L, Q].forEach((l, side) =>
      l.forEach(([x, y], i) => {
        if (i % 4 === 1)
          s +=
            ink(
              [
                [x + (side ? 3 : -3), y + 6], [x + (side ? 16 : -16), y + 22], [x + (side ? 18 : -18), y + 50],
              ],
              4,
              { color: mix(rock, INK, 0.45), taper: [0.8, 0], seed: i, opacity: 0.7 }
            ) +
            ink([[x + (side ? -8 : 8), y], [x + (side ? -30 : 30), y + 8]], 3, {
              color: mix(rock, '#fff0cc', 0.1),
              taper: [0.8, 0],
              seed: i,
              opacity: 0.6,
            });
      })
    );
    const off = [];
    for (let i = 0; i < 16; i++) {
      const y = 50 + i * 78,
        side = i % 2,
        edge = (side ? Q : L).reduce((a, b) => (Math.abs(b[1] - y) < Math.abs(a[1] - y) ? b : a))[0],
        x = side ? edge + r.range(90, 150) : edge - r.range(90, 150);
      off.push(cloud(n(x), y, n(r.range(0.75, 1.25)), '#ffffff', 0.92));
    }
    return [
      s,
      (x, y, more = 0) => !inside(land, x - more * 0.4, y) || !inside(land, x + more * 0.4, y),
      off.join(''),
      () => false,
    ];
  },
  // a lake that has not thawed for sixty years; the road goes straight over it
  14(C, road) {
    const lake = ring(
        [
          [320, 300], [470, 330], [580, 440], [600, 600], [560, 760], [600, 880], [500, 980], [360, 960],
          [250, 940], [90, 960], [40, 840], [80, 700], [30, 560], [70, 420], [190, 330],
        ],
        8
      ),
      [water, deep, foam] = C.water,
      r = rng('lake14'),
      [ice, made] = lin([[0, '#d9eff7'], [0.5, water], [1, '#7fb6d0']]);
    let s =
      `<defs>${made}<clipPath id="lake"><path d="${poly(lake)}"/></clipPath></defs>` +
      path(shift(lake, 0, -12), '#ffffff') +
      path(lake, deep) +
      path(shift(lake, 0, 9), `url(#${ice})`, 'clip-path="url(#lake)"') +
      '<g clip-path="url(#lake)">';
    for (let i = 0; i < 26; i++) {
      const x = r.range(30, 560),
        y = r.range(340, 950);
      s +=
        `<path d="M${n(x)} ${n(y)}l${n(r.range(40, 90))} -20l16 0l${n(-r.range(40, 80))} 22Z" ` +
        `fill="#ffffff" opacity=".5"/>`;
    }
    for (const [x, y] of [
      [210, 440], [440, 560], [170, 640], [380, 690], [530, 720], [120, 830], [430, 860], [280, 560],
    ])
      s +=
        glow(x, y, 50, 34, '#ffe2a0', 0.85) + `<ellipse cx="${x}" cy="${y}" rx="6" ry="5" fill="#fff6d0"/>`;
    for (const [x, y, a] of [
      [330, 620, 0.2], [330, 620, 1.3], [330, 620, 2.4], [330, 620, 3.4], [330, 620, 4.4], [330, 620, 5.4],
      [160, 560, 1], [480, 820, 3.6], [480, 820, 0.4],
    ]) {
      const p = [[x, y]];
      for (let i = 0, t = a; i < 7; i++) {
        t = a + r.range(-0.6, 0.6);
        p.push([p.at(-1)[0] + Math.cos(t) * 34, p.at(-1)[1] + Math.sin(t) * 30]);
      }
      s +=
        `<path d="${poly(p, false)}" fill="none" stroke="#ffffff" stroke-width="6" ` +
        `stroke-linejoin="miter" opacity=".8"/><path d="${poly(p, false)}" fill="none" ` +
        `stroke="${deep}" stroke-width="2.8" stroke-linejoin="miter"/>` +
        p
          .slice(2, 6)
          .filter((_, i) => i % 2)
          .map(
            ([u, v]) =>
              `<path d="M${n(u)} ${n(v)}l${n(r.range(-30, 30))} ${n(r.range(14, 30))}" ` +
              `stroke="${deep}" stroke-width="2" opacity=".8"/>`
          )
          .join('');
    }
    s += '</g>' + `<path d="${poly(lake)}" fill="none" stroke="#5d86a0" stroke-width="3.4"/>`;
    const shard = (x, y, k) =>
      at(
        x,
        y,
        k,
        `<path d="M-26 4L-30 -30L-18 -52L-8 -20L-4 4ZM-8 4L-8 -50L6 -80L16 -40L14 4Z" fill="#d9eff7" ` +
          `stroke="${INK}" stroke-width="2.4" stroke-linejoin="round"/>` +
          `<path d="M6 -76L4 0M-18 -48L-16 0" stroke="#8fb4c6" stroke-width="2"/>`
      );
    return [
      s,
      (x, y, more = 0) =>
        more
          ? inside(lake, x, y) || inside(lake, x, y + more * 0.6) || inside(lake, x, y - more * 0.4)
          : false,
      [[566, 470, 0.9], [70, 480, 0.8], [590, 840, 0.9], [52, 720, 0.7], [546, 960, 0.8]]
        .map(a => shard(...a))
        .join(''),
      () => false,
    ];
  },
  // the last land falls into pieces; boats and planks hold it together
  15(C, road, stops) {
    const [water, deep, foam] = C.water,
      [sea, made] = lin([[0, '#b5dcd8'], [0.5, water], [1, mix(water, deep, 0.45)]]),
      r = rng('isles15');
    const isles = [
      ...stops.map(([x, y], i) => around(x, y - 34, 122, 62, 'isle' + i, 0.12)),
      ...[
        [590, 1010, 52, 26], [46, 860, 50, 26], [600, 560, 46, 24], [330, 640, 40, 20], [560, 120, 60, 30],
        [70, 250, 54, 28], [250, 140, 38, 20], [380, 1180, 42, 20],
      ].map(([x, y, a, b], i) => around(x, y, a, b, 'rock' + i, 0.16)),
    ];
    let s = `<defs>${made}</defs><rect width="${W}" height="${H}" fill="url(#${sea})"/>`;
    for (let i = 0; i < 14; i++)
      s += glow(
        n(r() * W),
        n(r() * H),
        n(r.range(90, 200)),
        n(r.range(40, 90)),
        i % 2 ? deep : '#dff3ee',
        0.3
      );
    const wet = (x, y) => !isles.some(l => inside(l, x, y));
    s += waves(15, (x, y) => wet(x, y) && wet(x, y - 26), 230, '#f1fbf8');
    for (const l of isles)
      s +=
        path(
          shift(l, 0, 24),
          foam,
          'opacity=".9" stroke="#f1fbf8" stroke-width="13" stroke-linejoin="round"'
        ) + path([...shift(l, 0, 0), l[0]], mix(C.rock, '#3a2a26', 0.1));
    for (const l of isles)
      s +=
        path(
          shift(l, 0, 17),
          mix(C.rock, '#3a2a26', 0.2),
          `stroke="${INK}" stroke-width="2.8" stroke-linejoin="round"`
        ) +
        path(l, 'url(#ground)', `stroke="${mix(C.rock, INK, 0.5)}" stroke-width="2.8"`) +
        path(
          l.map(([x, y], i, all) => {
            const m = all.reduce((a, b) => [a[0] + b[0] / all.length, a[1] + b[1] / all.length], [0, 0]);
            return [m[0] + (x - m[0]) * 0.8, m[1] + (y - m[1]) * 0.78];
          }),
          '#fff3c8',
          'opacity=".3"'
        );
    return [
      s,
      (x, y, more = 0) =>
        wet(x, y) || (more ? wet(x - more * 0.3, y) || wet(x + more * 0.3, y) || wet(x, y + 12) : false),
      at(540, 1130, 1, THINGS.boat()) +
        at(62, 990, 0.8, THINGS.boat()) +
        at(330, 750, 0.8, THINGS.boat()) +
        at(560, 690, 0.9, THINGS.wreck()) +
        at(270, 330, 1, THINGS.birds()) +
        at(540, 960, 1.1, THINGS.birds()),
      wet,
    ];
  },
  // the crater whose lake is an eye; its fire runs down to the ice at the foot
  16(C) {
    const [water, deep, foam] = C.water,
      r = rng('crater'),
      mouth = [320, 330],
      ice = smooth(
        [
          [-30, 1010], [80, 1040], [200, 1010], [330, 1050], [470, 1016], [580, 1046], [680, 1010],
          [680, 1270], [-30, 1270], [-30, 1010],
        ],
        8
      );
    let s = '';
    for (const [i, k] of [2.3, 1.95, 1.62, 1.32].entries()) {
      const l = around(mouth[0], mouth[1] + i * 2, 190 * k, 138 * k, 'rim' + i, 0.05);
      s +=
        path(l, mix('#6d5458', '#2b2026', i * 0.26), `stroke="#1a1114" stroke-width="3"`) +
        path(shift(l, 0, 10), '#ffb070', 'opacity=".07"');
    }
    for (let i = 0; i < 60; i++) {
      const t = (i / 60) * Math.PI * 2,
        k = r.range(1.36, 2.2);
      s += ink(
        [
          [mouth[0] + Math.cos(t) * 190 * k, mouth[1] + Math.sin(t) * 138 * k],
          [
            mouth[0] + Math.cos(t + 0.03) * 190 * (k + 0.14),
            mouth[1] + Math.sin(t + 0.03) * 138 * (k + 0.14),
          ],
          [mouth[0] + Math.cos(t) * 190 * (k + 0.3), mouth[1] + Math.sin(t) * 138 * (k + 0.3)],
        ],
        6,
        { color: '#1a1114', taper: [0.6, 0], seed: i, opacity: 0.55 }
      );
    }
    s += glow(mouth[0], mouth[1], 330, 250, '#ff7a2c', 0.6);
    const lake = around(mouth[0], mouth[1], 212, 148, 'eye', 0.05),
      [fire, made] = rad([[0, '#fff3b0'], [0.35, '#ffc04a'], [0.75, water], [1, deep]]);
    s +=
      `<defs>${made}</defs>` +
      path(shift(lake, 0, -8), '#1a1114') +
      path(lake, `url(#${fire})`, 'stroke="#1a1114" stroke-width="5"');
    for (let i = 1; i < 4; i++)
      s +=
        `<ellipse cx="${mouth[0]}" cy="${mouth[1]}" rx="${62 * i}" ry="${42 * i}" fill="none" ` +
        `stroke="${i % 2 ? '#fff3b0' : '#e0562c'}" stroke-width="3.4" ` +
        `stroke-dasharray="${34 * i} 16" opacity=".75"/>`;
    const flows = [
      [[210, 450], [120, 560], [70, 680], [60, 800], [110, 920], [90, 1040]],
      [[316, 470], [344, 570], [380, 668], [352, 770], [244, 836], [208, 930], [236, 1034]],
      [[516, 380], [600, 470], [584, 640], [590, 760], [540, 900], [560, 1030]],
    ].map((p, i) => river(p, C.water, [34, 40, 30][i], 'flow' + i));
    s += flows.map(f => f.drawn).join('');
    // the frozen half: floes on black water
    s += path(shift(ice, 0, -12), '#e9f4f8', 'stroke="#1a1114" stroke-width="3"') + path(ice, '#22384a');
    for (let i = 0; i < 46; i++) {
      const x = r.range(-10, 650),
        y = r.range(1056, 1236),
        k = r.range(18, 44);
      s +=
        `<path d="M${n(x - k)} ${n(y)}L${n(x - k * 0.5)} ${n(y - k * 0.36)}` +
        `L${n(x + k * 0.6)} ${n(y - k * 0.32)}L${n(x + k)} ${n(y + 1)}` +
        `L${n(x + k * 0.3)} ${n(y + k * 0.3)}L${n(x - k * 0.6)} ${n(y + k * 0.26)}Z" ` +
        `fill="${r.pick(['#eef6f8', '#cfe4ee', '#dcecf4'])}" stroke="#14222c" stroke-width="2"/>`;
    }
    for (const [x] of [[90], [220], [560]])
      s += glow(x, 1030, 46, 40, '#ffffff', 0.8) + glow(x + 10, 990, 30, 44, '#ffffff', 0.5);
    s += path(around(320, 1126, 130, 52, 'floe', 0.1), '#eef6f8', 'stroke="#14222c" stroke-width="3"');
    return [
      s,
      (x, y, more = 0) =>
        flows.some(f => f.wet(x, y, more)) || (more ? inside(lake, x, y) || inside(ice, x, y + 20) : false),
      '',
      (x, y) => flows.some(f => f.wet(x, y)),
    ];
  },
};

// o.road: "x,y x,y ..." in tiles of 32 points, counted from the lower left corner, as the field table has
// them
export function worldmap(w, h, [id], { road = '' }) {
  const C = WORLDS[id],
    L = trees(LIGHT[C.light]),
    r = rng('map' + id),
    [, gd] = lin(
      [[0, C.tone[0]], [0.5, C.tone[1]], [1, C.tone[2]]],
      0,
      0,
      0,
      H,
      'gradientUnits="userSpaceOnUse"'
    );
  const stops = road
      .split(' ')
      .map(s => s.split(',').map(Number))
      .map(([x, y]) => [x * 32, h - y * 32 + 36]),
    way = smooth(stops, 24),
    near = (x, y, d) => stops.some(([a, b]) => Math.hypot(a - x, (b - 30 - y) * 1.1) < d),
    trodden = (x, y, d) => way.some(([a, b]) => Math.hypot(a - x, b - y) < d);
  let s =
    `<defs>${gd.replace(/id="[^"]+"/, 'id="ground"')}</defs>` +
    `<rect width="${w}" height="${h}" fill="url(#ground)"/>`;
  for (let i = 0; i < 18; i++)
    s += glow(
      n(r() * w),
      n(r() * h),
      n(r.range(80, 220)),
      n(r.range(40, 110)),
      i % 2 ? '#fff8dd' : C.rock,
      i % 2 ? (id == 16 ? 0.08 : 0.5) : 0.28
    );
  const [ground, taken, over, wet = taken] = LANDS[id](C, way, stops);
  s += ground;
  if (id != 13 && id != 15)
    for (let i = 0; i < 18; i++) {
      const y = h * (0.05 + i * 0.056),
        left = i % 2,
        k = r.range(120, 190),
        x = left ? -k * r.range(0.25, 0.45) : w - k * r.range(0.55, 0.75),
        m = x + k / 2;
      if (
        !near(m, y - 20, 120) &&
        ![0.2, 0.5, 0.8].some(t => taken(x + k * t, y - 10, 40) || taken(x + k * t, y - 60, 20))
      )
        s += crag(x, y, k, r.range(70, 124), id + 'e' + i, C.rock);
    }
  const grown = [];
  for (let i = 0; i < 190 && grown.length < 46; i++) {
    const x = r.range(16, w - 16),
      y = r.range(50, h - 16),
      t = r.range(0.12, 0.19);
    if (
      !near(x, y, 92) &&
      !taken(x, y, 24) &&
      !trodden(x, y, 26) &&
      !grown.some(([a, b]) => Math.hypot(a - x, b - y) < 34)
    )
      grown.push([x, y, t, i]);
  }
  // the road under the trees, bridges over the water
  const dry = way
    .reduce(
      (runs, p) => {
        if (wet(...p)) runs.push([]);
        else runs.at(-1).push(p);
        return runs;
      },
      [[]]
    )
    .filter(l => l.length > 1);
  s +=
    dry
      .map(
        l =>
          `<path d="${poly(l, false)}" fill="none" stroke="${id == 16 ? '#1a1114' : '#7a5a34'}" ` +
          `stroke-width="17" stroke-linejoin="round" opacity=".24"/>`
      )
      .join('') + bridges(way, wet, id == 16 ? { deck: '#6d6068', rail: '#d9ab4a' } : {});
  way.forEach(([x, y], i) => {
    if (i % 3 === 0 && !near(x, y - 24, 34) && !wet(x, y))
      s +=
        `<ellipse cx="${n(x)}" cy="${n(y)}" rx="6.5" ry="4.6" ` +
        `fill="${id == 16 ? '#ffb52e' : '#8d231a'}" stroke="#fff4d6" stroke-width="1.8"/>`;
  });
  s += grown
    .sort((a, b) => a[1] - b[1])
    .map(([x, y, t, i]) =>
      id == 16 || (id == 13 && i % 2)
        ? at(
            x,
            y,
            t * 5.4,
            `<path d="M-14 3Q-17 -12 -4 -17Q9 -18 15 3Z" fill="${mix(C.rock, '#ffffff', 0.18)}" ` +
              `stroke="${INK}" stroke-width="2.2"/><path d="M-8 -4Q-6 -12 2 -12" stroke="#ffffff" ` +
              `stroke-width="2" fill="none" opacity=".5"/>`
          )
        : id == 12 && i % 2
          ? at(x, y, t * 5, blossom(i))
          : pine(x, y, t, L, { seed: i, flip: i % 2 ? 1 : -1 })
    )
    .join('');
  return s + over;
}
// an apricot tree in flower
function blossom(seed) {
  const r = rng('apricot' + seed);
  return (
    `<path d="M-3 2Q0 -14 -4 -26M-1 -14Q8 -20 12 -30" stroke="${INK}" stroke-width="6" fill="none" ` +
    `stroke-linecap="round"/><path d="M-3 2Q0 -14 -4 -26M-1 -14Q8 -20 12 -30" stroke="#7a4a3a" ` +
    `stroke-width="3" fill="none" stroke-linecap="round"/>` +
    [[-10, -32, 13], [8, -40, 15], [18, -30, 11], [-2, -46, 12]]
      .map(
        ([x, y, k]) =>
          `<circle cx="${x}" cy="${y}" r="${k}" fill="#f3b8b4" stroke="${INK}" stroke-width="2"/>`
      )
      .join('') +
    [[-10, -32, 13], [8, -40, 15], [18, -30, 11], [-2, -46, 12]]
      .map(
        ([x, y, k]) =>
          `<circle cx="${x}" cy="${y}" r="${k - 1}" fill="#f6c4be"/>` +
          `<circle cx="${x - 3}" cy="${y - 4}" r="${n(k * 0.5)}" fill="#fdebe4"/>`
      )
      .join('') +
    [...Array(6).keys()]
      .map(() => `<circle cx="${n(r.range(-18, 24))}" cy="${n(r.range(-50, -24))}" r="1.8" fill="#c8584f"/>`)
      .join('')
  );
}

export function worldtab(w, h, [id]) {
  const L = LIGHT[WORLDS[id].light],
    [s, sd] = lin([[0, L.sky[0]], [0.6, L.sky[1]], [1, L.sky[2]]]);
  return (
    `<defs>${sd}<clipPath id="tab"><path d="${begonia(w, h, 8, 2)}"/></clipPath></defs>` +
    `<path d="${begonia(w, h, 8)}" fill="${GOLD.edge}"/><g clip-path="url(#tab)">` +
    `<rect width="${w}" height="${h}" fill="url(#${s})"/>` +
    `<circle cx="${w * 0.72}" cy="${h * 0.3}" r="11" fill="${L.disc}"/>` +
    peaks(w, h * 0.9, h * 0.6, { seed: 'tab' + id, color: L.peaks[1], count: 4, strokes: 0 }) +
    at(w / 2 - 45, h - 76, 0.6, field(150, 130, [SIGHTS[id]])) +
    '</g>' +
    `<path d="${begonia(w, h, 8, 2.6)}" fill="none" stroke="${GOLD.mid}" stroke-width="2.4"/>`
  );
}
