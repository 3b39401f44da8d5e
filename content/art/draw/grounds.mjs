// Where fights take place. Two teams of cards stand on them; what makes the place lies between the teams.
import { n, mix, lin, rad, rng, ink, smooth, poly, place } from './core.mjs';
import { INK } from './palette.mjs';
import { LIGHT, cloud, disc, mist, peaks, sky, stars } from './scene.mjs';
import { SIGHTS, THINGS, field } from './landmarks.mjs';

const W = 640,
  H = 960,
  TOP = 408,
  FOOT = 592; // Between these heights no card stands.
const HORIZON = 322,
  LONG = H - FOOT + TOP; // A floor reaches from one place to the next one below.

const FLOORS = { 11: '#c4a67a', 12: '#d3d6c8', 13: '#d9b97e', 14: '#d3e0e8', 15: '#d0bb90', 16: '#5a4b4e' };
const SHADE = {
  day: ['#7a5a3a', 0],
  dusk: ['#5d3a4a', 0.26],
  night: ['#141c38', 0.54],
  snow: ['#6d8496', 0.04],
};

const at = (x, y, s, body) => place(body, x, y, s);
const flat = (points, fill, edge, w = 3) =>
  `<path d="${poly(points)}" ` +
  `fill="${fill}"${edge ? ` stroke="${edge}" stroke-width="${w}" stroke-linejoin="round"` : ''}/>`;
const oval = (x, y, a, b, fill, more = '') =>
  `<ellipse cx="${n(x)}" cy="${n(y)}" rx="${n(a)}" ry="${n(b)}" fill="${fill}" ${more}/>`;
const stroke = (points, colour, w, opacity = 1) =>
  `<path d="${poly(smooth(points, 6), false)}" fill="none" stroke="${colour}" stroke-width="${w}" ` +
  `stroke-linecap="round" stroke-linejoin="round" opacity="${opacity}"/>`;

/* ---------- the floor ---------- */
// Slabs whose joints run together towards the horizon. The same from every place down to the next, so that
// pieces fit together.
function slabs(colour, seed) {
  const r = rng('slabs' + seed),
    joint = mix(colour, '#1c1210', 0.55),
    light = mix(colour, '#fff6e0', 0.4),
    rows = [0, 46, 98, 156, 222, 296, 376, 464, 560, 664, LONG],
    wide = s => 104 + s * 0.1;
  const [shade, made] = lin([[0, colour], [1, mix(colour, '#2a1a16', 0.2)]]);
  let s = `<defs>${made}</defs><rect y="-2" width="${W}" height="${LONG + 4}" fill="url(#${shade})"/>`;
  rows.slice(0, -1).forEach((top, i) => {
    const foot = rows[i + 1],
      x = (k, y) => W / 2 + (k + (i % 2) / 2) * wide(y);
    for (let k = -4; k <= 4; k++) {
      const slab = [[x(k, top), top], [x(k + 1, top), top], [x(k + 1, foot), foot], [x(k, foot), foot]];
      if (r.chance(0.5))
        s +=
          `<path d="${poly(slab)}" fill="${r.chance(0.5) ? '#fff6e0' : joint}" ` +
          `opacity="${n(r.range(0.06, 0.16) * 10) / 10}"/>`;
      s += ink(
        [[x(k, top), top], [x(k, (top + foot) / 2) + r.range(-2, 2), (top + foot) / 2], [x(k, foot), foot]],
        2.4 + top / 500,
        { color: joint, taper: [0.7, 0.7], seed: i * 9 + k, opacity: 0.42 }
      );
      if (r.chance(0.16))
        s += ink([[x(k, foot), foot - 4], [x(k, foot) + 26, foot - 20], [x(k, foot) + 34, foot - 42]], 2.4, {
          color: joint,
          taper: [0.8, 0],
          seed: k,
          opacity: 0.45,
        });
    }
    const edge = [
      [-10, top], [W * 0.3, top + r.range(-2, 2)], [W * 0.7, top + r.range(-2, 2)], [W + 10, top],
    ];
    s +=
      ink(edge, 2.6 + top / 420, { color: joint, taper: [0.9, 0.9], seed: i, opacity: 0.46, wobble: 0.4 }) +
      ink(
        edge.map(([a, b]) => [a, b + 3]),
        1.6,
        { color: light, taper: [0.9, 0.9], seed: i, opacity: 0.5, wobble: 0.4 }
      );
  });
  return s;
}
// Soft ridges of snow or sand.
function ridges(colour, seed, snow) {
  const r = rng('ridges' + seed),
    light = mix(colour, '#ffffff', snow ? 0.7 : 0.3),
    dark = mix(colour, snow ? '#3f627c' : '#5d3f22', 0.42),
    [shade, made] = lin([[0, colour], [1, mix(colour, snow ? '#7d9db4' : '#7a5a38', 0.3)]]);
  let s = `<defs>${made}</defs><rect y="-2" width="${W}" height="${LONG + 4}" fill="url(#${shade})"/>`;
  for (let y = 16, i = 0; y < LONG - 10; y += 17 + y * 0.05, i++) {
    for (let x = r.range(-60, 30); x < W; x += r.range(40, 120)) {
      const long = r.range(70, 190),
        high = 3 + y / 130;
      s +=
        ink(
          [[x, y], [x + long * 0.3, y - high], [x + long * 0.7, y + high * 0.5], [x + long, y - high * 0.3]],
          2.2 + y / 320,
          { color: dark, taper: [0, 0], seed: i, opacity: 0.5 }
        ) +
        ink(
          [[x + 4, y + 4], [x + long * 0.3, y - high + 4], [x + long * 0.7, y + high * 0.5 + 4]],
          2 + y / 300,
          { color: light, taper: [0, 0], seed: i, opacity: 0.8 }
        );
      x += long;
    }
  }
  return s;
}
// Plates of cooled lava; between some of them it still glows.
function plates(colour, seed) {
  const r = rng('plates' + seed),
    joint = '#1a1114',
    [shade, made] = lin([[0, colour], [1, mix(colour, '#1a1114', 0.3)]]),
    spots = [];
  let s = `<defs>${made}</defs><rect y="-2" width="${W}" height="${LONG + 4}" fill="url(#${shade})"/>`;
  for (let i = 0, y = 0; i < 10; i++, y = LONG * (i / 9) ** 1.15)
    spots.push(
      [...Array(10).keys()].map(k => [
        W / 2 + (k - 4.5 + (i % 2) / 2) * (88 + y * 0.09) + r.range(-14, 14),
        i && i < 9 ? y + r.range(-12, 12) : y,
      ])
    );
  spots.slice(0, -1).forEach((row, i) =>
    row.slice(0, -1).forEach((a, k) => {
      const b = row[k + 1],
        c = spots[i + 1][k + 1],
        d = spots[i + 1][k],
        glow = r.chance(0.16);
      s +=
        `<path d="${poly([a, b, c, d])}" fill="${r.chance(0.5) ? '#ffffff' : joint}" ` +
        `opacity="${n(r.range(0.02, 0.1) * 100) / 100}"/>` +
        ink([a, [(a[0] + d[0]) / 2 + r.range(-6, 6), (a[1] + d[1]) / 2], d], 4, {
          color: joint,
          taper: [0.8, 0.8],
          seed: k,
          opacity: 0.75,
        }) +
        ink([a, [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2 + r.range(-5, 5)], b], 4, {
          color: joint,
          taper: [0.8, 0.8],
          seed: k + 9,
          opacity: 0.75,
        });
      if (glow)
        s +=
          ink([a, [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2 + 3], b], 7, {
            color: '#e0562c',
            taper: [0, 0],
            seed: k,
            opacity: 0.8,
          }) +
          ink([a, [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2 + 3], b], 3, {
            color: '#ffc35a',
            taper: [0, 0],
            seed: k,
          });
    })
  );
  return s;
}
const floor = (world, colour) =>
  world == 14 || world == 15
    ? ridges(colour, world, world == 14)
    : world == 16
      ? plates(colour, world)
      : slabs(colour, world);

/* ---------- what lies between the teams; c tints a colour with the time of day ---------- */
const ripples = (seed, x0, x1, y0, y1, count, colour) => {
  const r = rng('ripples' + seed);
  return [...Array(count).keys()]
    .map(i => {
      const x = r.range(x0, x1),
        y = r.range(y0, y1),
        long = r.range(24, 90);
      return ink([[x, y], [x + long / 2, y + r.range(-2, 2)], [x + long, y]], r.range(1.6, 3.4), {
        color: colour,
        taper: [0, 0],
        seed: i,
        opacity: 0.65,
      });
    })
    .join('');
};
const water = (top, foot, y0, y1) => {
  const [id, made] = lin([[0, top], [1, foot]], 0, y0, 0, y1, 'gradientUnits="userSpaceOnUse"');
  return [`url(#${id})`, `<defs>${made}</defs>`];
};
const glow = (x, y, a, b, colour, strength = 0.6) => {
  const [id, made] = rad([[0, colour, strength], [1, colour, 0]]);
  return `<defs>${made}</defs>` + oval(x, y, a, b, `url(#${id})`);
};
const reeds = (x, y, k, seed, c) => {
  const r = rng('reeds' + seed);
  return [...Array(13).keys()]
    .map(i => {
      const a = x + (i - 6) * 8 * k + r.range(-4, 4),
        high = r.range(54, 104) * k,
        lean = r.range(-4, 16) * k,
        tip = [a + lean, y - high];
      return (
        ink([[a, y], [a + lean * 0.3, y - high * 0.5], tip], 4.4 * k, {
          color: c(i % 3 ? '#5f7a42' : '#8a9a52'),
          taper: [1, 0.2],
          seed: i,
        }) +
        (i % 3
          ? `<ellipse rx="${n(4.6 * k)}" ry="${n(13 * k)}" ` +
            `transform="translate(${n(tip[0] + 2)} ${n(tip[1] - 6)}) rotate(${n(12 + lean)})" ` +
            `fill="${c('#f0e6c8')}" stroke="${INK}" stroke-width="1.8"/>`
          : ink([[a, y], [a + 20 * k, y - high * 0.4], [a + 40 * k, y - high * 0.44]], 4 * k, {
              color: c('#5f7a42'),
              taper: [0.8, 0],
              seed: i,
            }))
      );
    })
    .join('');
};
const pads = (list, c) =>
  list
    .map(
      ([x, y, k, flower]) =>
        `<path d="M${x} ${y}L${n(x + 24 * k)} ${n(y - 5 * k)}` +
        `A${n(26 * k)} ${n(10 * k)} 0 1 1 ${n(x + 22 * k)} ${n(y + 5 * k)}Z" fill="${c('#5f9a6a')}" ` +
        `stroke="${INK}" stroke-width="2.2"/>` +
        (flower
          ? [-40, 40, -20, 20, 0]
              .map(
                a =>
                  `<path d="M0 0Q-9 -14 0 -25Q9 -14 0 0Z" ` +
                  `transform="translate(${x} ${y - 2}) rotate(${a}) scale(${k})" ` +
                  `fill="${c(a % 40 ? '#f3b8b4' : '#fbe0d8')}" stroke="${INK}" stroke-width="2"/>`
              )
              .join('')
          : '')
    )
    .join('');
const jagged = (seed, y, rough, from = -10, to = W + 10) => {
  const r = rng('edge' + seed),
    l = [];
  for (let x = from; x <= to; x += 26) l.push([x, y + r.range(-rough, rough)]);
  l.push([to, y]);
  return l;
};
// ground that runs out into the floor above and below it
const spread = colour => {
  const [id, made] = lin([[0, colour, 0], [0.1, colour, 1], [0.9, colour, 1], [1, colour, 0]]);
  return (
    `<defs>${made}</defs><rect x="-2" y="${TOP - 8}" width="${W + 4}" ` +
    `height="${FOOT - TOP + 16}" fill="url(#${id})"/>`
  );
};
// a crack breaks where a brush would bend
function crack(points, w, colour) {
  const l = [],
    r = [];
  points.forEach(([x, y], i) => {
    const [a, b] = points[Math.max(0, i - 1)],
      [c, d] = points[Math.min(points.length - 1, i + 1)],
      long = Math.hypot(c - a, d - b),
      k = (w / 2) * (1 - i / (points.length - 1)) ** 0.7;
    l.push([x - ((d - b) / long) * k, y + ((c - a) / long) * k]);
    r.unshift([x + ((d - b) / long) * k, y - ((c - a) / long) * k]);
  });
  return (
    `<path d="${poly([...l, ...r])}" fill="${colour}" stroke="#ffffff" stroke-width="1.5" ` +
    `stroke-linejoin="miter" stroke-opacity=".8"/>`
  );
}
const lamp = (x, y, k, c) =>
  at(
    x,
    y,
    k,
    glow(0, -50, 46, 46, '#ffcf7a', 0.55) +
      `<path d="M-5 0V-62H5V0Z" fill="${c('#6b3a22')}" stroke="${INK}" stroke-width="2.4"/>` +
      `<ellipse cy="-52" rx="13" ry="15" fill="#e2553c" stroke="${INK}" stroke-width="2.4"/>` +
      `<path d="M0 -66V-38M-7 -64Q-11 -52 -7 -40M7 -64Q11 -52 7 -40" stroke="#ffd98a" ` +
      `stroke-width="1.8" fill="none"/><path d="M-8 -68H8V-64H-8ZM-8 -40H8V-36H-8Z" fill="#d9ab4a" ` +
      `stroke="${INK}" stroke-width="1.6"/>`
  );

// a light that somebody has set on the water, with what it throws there
const afloat = (x, y, k, colour = '#ffcf7a') =>
  glow(x, y - 8, 44 * k, 34 * k, colour, 0.75) +
  glow(x, y + 16 * k, 12 * k, 30 * k, colour, 0.6) +
  at(
    x,
    y,
    k,
    `<path d="M-17 -2Q-15 8 0 8Q15 8 17 -2L9 1L5 -7L0 0L-5 -7L-9 1Z" fill="#e58a8a" stroke="${INK}" ` +
      `stroke-width="2.2" stroke-linejoin="round"/>` +
      `<path d="M0 -24Q8 -12 0 -4Q-8 -12 0 -24Z" fill="#fff3b0" stroke="#e2703c" stroke-width="2"/>`
  );

const PLACES = {
  // a canal between quays, with the bridge that both sides want
  11(c, night) {
    const [fill, made] = water(c('#a9cbbd'), c('#41747c'), 436, 574),
      stone = c('#a58c66'),
      edge = mix(stone, INK, 0.6),
      plank = c('#a8703c'),
      rail = c('#8d2f22');
    let s =
      made +
      `<rect x="-2" y="${TOP - 4}" width="644" height="180" fill="${fill}"/>` +
      flat([[-5, TOP - 6], [645, TOP - 6], [645, 437], [-5, 437]], stone, edge) +
      `<rect x="-2" y="430" width="644" height="9" fill="${INK}" opacity=".28"/>`;
    for (let x = -20, i = 0; x < W; x += 58, i++)
      s +=
        `<path d="M${x} 421H${x + 58}M${x + (i % 2 ? 20 : 36)} ${TOP - 4}V421` +
        `M${x + (i % 2 ? 44 : 8)} 421V436" stroke="${edge}" stroke-width="2" opacity=".7"/>`;
    s +=
      ripples('11', -20, 600, 446, 566, 34, '#ffffff') +
      ripples('11b', -20, 600, 450, 566, 14, c('#2f5f68')) +
      pads([[66, 486, 0.8], [110, 512, 1.05, 1], [176, 470, 0.7], [590, 548, 0.9, 1], [470, 456, 0.6]], c);
    s +=
      `<path d="M234 440L206 572H434L406 440Z" fill="${INK}" opacity=".22"/>` +
      flat([[258, 414], [382, 414], [420, 588], [220, 588]], plank, INK, 3.4);
    for (let i = 1, y = 414; i < 11; i++) {
      y += 11 + i * 1.1;
      const a = ((y - 414) / 174) * 38;
      s +=
        `<path d="M${n(258 - a)} ${n(y)}H${n(382 + a)}" stroke="${mix(plank, INK, 0.6)}" ` +
        `stroke-width="2.6"/><path d="M${n(262 - a)} ${n(y + 3)}H${n(372 + a)}" stroke="#ffe2b0" ` +
        `stroke-width="1.4" opacity=".4"/>`;
    }
    for (const side of [-1, 1]) {
      const x = k => 320 + side * (64 + k * 38);
      s +=
        [0, 0.36, 0.72]
          .map(k =>
            flat(
              [
                [x(k) - 4, 414 + k * 174], [x(k) + 4, 414 + k * 174], [x(k) + 4, 388 + k * 166],
                [x(k) - 4, 388 + k * 166],
              ],
              rail,
              INK,
              2.2
            )
          )
          .join('') +
        stroke([[x(0), 392], [x(0.5), 476], [x(1), 556]], INK, 10) +
        stroke([[x(0), 392], [x(0.5), 476], [x(1), 556]], rail, 5.4);
    }
    const foot = flat(
      [[-5, 576], [645, 576], [645, FOOT + 6], [-5, FOOT + 6]],
      mix(stone, '#fff6e0', 0.3),
      edge
    );
    if (night)
      s += [[96, 470, 0.9], [168, 520, 1.15], [36, 530, 1], [470, 470, 0.8], [446, 548, 1.1], [600, 480, 0.9]]
        .map(a => afloat(...a))
        .join('');
    return (
      s +
      at(528, 520, 1.7, THINGS.boat()) +
      foot +
      flat([[214, 572], [426, 572], [432, 598], [208, 598]], mix(plank, '#fff0cc', 0.12), INK, 3) +
      reeds(54, 588, 1, 1, c) +
      reeds(140, 580, 0.72, 2, c) +
      reeds(600, 592, 0.95, 3, c) +
      lamp(206, 594, 1.15, c) +
      lamp(434, 594, 1.15, c)
    );
  },
  // a hot spring in the palace's terrace, threads with bells above it
  12(c, night) {
    const [fill, made] = water(c('#d9f2e4'), c('#5fa897'), 440, 560),
      marble = c('#eceee2'),
      edge = mix(c('#8fa39a'), INK, 0.3),
      jade = c('#5d9a86');
    let s =
      made +
      flat(
        [[-5, TOP - 6], [645, TOP - 6], [645, FOOT + 6], [-5, FOOT + 6]],
        mix(marble, c('#c9d2c4'), 0.5),
        edge
      );
    for (const y of [TOP + 5, FOOT - 12])
      s +=
        `<rect x="-4" y="${y}" width="650" height="9" fill="${jade}" stroke="${edge}" stroke-width="1.8"/>` +
        [...Array(22).keys()]
          .map(
            i =>
              `<path d="M${i * 30 + 3} ${y + 4.5}h9v-3h8" stroke="#f6f4e2" stroke-width="1.8" fill="none"/>`
          )
          .join('');
    s +=
      oval(320, 514, 300, 76, INK, 'opacity=".2"') +
      oval(320, 506, 296, 74, mix(marble, INK, 0.24), `stroke="${INK}" stroke-width="3"`) +
      oval(320, 498, 296, 72, marble, `stroke="${INK}" stroke-width="2.6"`) +
      oval(320, 500, 262, 58, fill, `stroke="${INK}" stroke-width="2.6"`);
    for (let i = 0; i < 26; i++) {
      const a = (i / 26) * Math.PI * 2;
      s +=
        `<path d="M${n(320 + Math.cos(a) * 266)} ${n(499 + Math.sin(a) * 60)}` +
        `L${n(320 + Math.cos(a) * 292)} ${n(498 + Math.sin(a) * 70)}" stroke="${edge}" stroke-width="2"/>`;
    }
    s +=
      [1, 0.66, 0.34]
        .map(k => oval(330, 506, 120 * k, 24 * k, 'none', 'stroke="#ffffff" stroke-width="2.6" opacity=".7"'))
        .join('') +
      ripples('12', 90, 480, 462, 544, 14, '#ffffff') +
      pads([[160, 512, 1, 1], [204, 530, 0.7], [470, 478, 0.7], [500, 520, 0.95, 1]], c);
    s += [[230, 476, 22], [300, 490, 26], [392, 470, 20], [446, 500, 24]]
      .map(
        ([x, y, k]) =>
          glow(x, y - k, k, k * 1.5, '#ffffff', 0.7) +
          glow(x + 9, y - k * 2.6, k * 0.8, k * 1.3, '#ffffff', 0.5)
      )
      .join('');
    if (night)
      s += [[150, 490, 1], [232, 530, 1.1], [400, 524, 1.15], [330, 476, 0.85], [500, 494, 1]]
        .map(a => afloat(...a))
        .join('');
    const string = [[24, 424], [170, 446], [320, 454], [470, 446], [616, 424]];
    s +=
      [0, 1]
        .map(i =>
          stroke(
            string.map(([x, y]) => [x, y + i * 8]),
            '#c22c2c',
            2.4
          )
        )
        .join('') +
      [[120, 440], [226, 450], [320, 455], [414, 450], [520, 440]]
        .map(
          ([x, y]) =>
            `<path d="M${x - 8} ${y + 19}Q${x - 8} ${y + 3} ${x} ${y + 2}` +
            `Q${x + 8} ${y + 3} ${x + 8} ${y + 19}Z" fill="#d9ab4a" stroke="${INK}" stroke-width="2"/>` +
            `<circle cx="${x}" cy="${y + 21}" r="3" fill="${INK}"/>`
        )
        .join('');
    return (
      s +
      [24, 616]
        .map(
          x =>
            `<path d="M${x - 6} 590V414H${x + 6}V590Z" fill="${c('#a33325')}" stroke="${INK}" ` +
            `stroke-width="2.6"/><path d="M${x - 11} 404H${x + 11}L${x + 8} 416H${x - 8}Z" ` +
            `fill="#d9ab4a" stroke="${INK}" stroke-width="2.2"/>`
        )
        .join('') +
      at(84, 566, 1.6, THINGS.heron()) +
      at(560, 572, 1.25, THINGS.bronze())
    );
  },
  // a mirror as wide as the square, in which whoever steps on it sees himself
  13(c) {
    const gold = c('#d9ab4a'),
      dark = c('#8f6020'),
      stone = c('#e6cc94'),
      [fill, made] = water(c('#fdf6d8'), c('#9cc0c8'), 440, 560),
      edge = mix(dark, INK, 0.4);
    let s = made + flat([[-5, TOP - 6], [645, TOP - 6], [645, FOOT + 6], [-5, FOOT + 6]], stone, edge);
    for (const y of [TOP + 4, FOOT - 10])
      s += `<rect x="-4" y="${y}" width="650" height="7" fill="${gold}" stroke="${edge}" stroke-width="1.8"/>`;
    for (let i = 0; i < 24; i++) {
      const a = ((i + 0.5) / 24) * Math.PI * 2,
        p = (r, d) => [320 + Math.cos(a + d) * 292 * r, 500 + Math.sin(a + d) * 78 * r];
      s += flat(
        [p(0.86, -0.07), p(i % 2 ? 1.04 : 1.16, 0), p(0.86, 0.07)],
        i % 2 ? gold : c('#b8502c'),
        edge,
        1.8
      );
    }
    s +=
      oval(320, 506, 258, 69, INK, 'opacity=".25"') +
      oval(320, 500, 256, 68, gold, `stroke="${INK}" stroke-width="3"`) +
      oval(320, 499, 232, 58, dark, `stroke="${INK}" stroke-width="2"`) +
      oval(320, 499, 204, 48, gold, `stroke="${INK}" stroke-width="2"`) +
      oval(320, 499, 190, 43, fill, `stroke="${INK}" stroke-width="2.6"`);
    for (let i = 0; i < 8; i++) {
      const a = ((i + 0.5) / 8) * Math.PI * 2,
        x = 320 + Math.cos(a) * 218,
        y = 499 + Math.sin(a) * 53;
      for (const k of [-5, 0, 5])
        s +=
          `<path d="M${n(x - 13)} ${n(y + k)}H${n(x - 2)}M${n(x + 2)} ${n(y + k)}` +
          `H${n(x + 13)}${(i + k / 5) % 3 ? '' : `M${n(x - 3)} ${n(y + k)}H${n(x + 3)}`}" ` +
          `stroke="#ffe9a8" stroke-width="2.6"/>`;
    }
    s +=
      `<clipPath id="glass">${oval(320, 499, 188, 41, '#000')}</clipPath><g clip-path="url(#glass)">` +
      `<path d="M130 540L190 506L226 522L286 478L330 514L372 492L430 524L520 500V560H130Z" ` +
      `fill="${c('#6f979c')}" opacity=".4"/><path ` +
      `d="M190 560L330 440H372L232 560ZM262 560L402 440H414L274 560Z" fill="#ffffff" opacity=".6"/></g>`;
    return (
      s +
      [[40, 590, 1.3], [600, 590, 1.3]]
        .map(([x, y, k]) => oval(x, y, 34, 8, INK, 'opacity=".25"') + at(x, y, k, THINGS.mirror()))
        .join('') +
      [[62, 320], [578, 320]]
        .map(([x, to]) => `<path d="M${x} 540L${to - 40} 488L${to + 40} 508Z" fill="#fff6cf" opacity=".34"/>`)
        .join('')
    );
  },
  // a lake frozen to the ground; below the ice somebody has left lamps burning
  14(c) {
    const [fill, made] = water(c('#cfeaf4'), c('#5d9ab8'), 420, 580),
      snow = c('#f4f9fb'),
      deep = c('#2a5876'),
      r = rng('ice');
    let s = made + `<rect x="-2" y="${TOP + 6}" width="644" height="${FOOT - TOP - 12}" fill="${fill}"/>`;
    s += [[120, 512], [250, 466], [400, 530], [520, 474], [330, 494]]
      .map(
        ([x, y], i) =>
          glow(x, y, 62, 30, i % 2 ? '#9fe4ff' : '#ffe2a0', 0.85) +
          oval(x, y, 7, 5, i % 2 ? '#d8f6ff' : '#fff2c4')
      )
      .join('');
    for (let i = 0; i < 12; i++) {
      const x = r.range(0, 620),
        y = r.range(440, 570);
      s +=
        `<path d="M${n(x)} ${n(y)}l${n(r.range(30, 70))} -16l14 0l${n(-r.range(30, 60))} 18Z" ` +
        `fill="#ffffff" opacity=".4"/>`;
    }
    const way = (angle, long, w, seed) => {
      const r = rng('crack' + seed),
        points = [[320, 502]],
        off = [];
      for (let i = 1, turn = 0; i <= 7; i++) {
        turn = r.range(-0.5, 0.5) - turn * 0.6;
        const [x, y] = points.at(-1),
          a = angle + turn;
        points.push([x + (Math.cos(a) * long) / 7, y + ((Math.sin(a) * long) / 7) * 0.5]);
        if (i > 1 && i < 6 && r.chance(0.62))
          off.push(
            [
              [x, y], [x + Math.cos(a + 0.8) * 24, y + Math.sin(a + 0.8) * 13],
              [x + Math.cos(a + 0.5) * 52, y + Math.sin(a + 0.5) * 24],
              [x + Math.cos(a + 0.9) * 74, y + Math.sin(a + 0.9) * 36],
            ].map(([p, q]) => [p, q])
          );
      }
      return off.map(o => crack(o, w * 0.5, deep)).join('') + crack(points, w, deep);
    };
    s +=
      [
        [0, 330, 13], [0.5, 190, 9], [1.2, 150, 9], [2, 160, 10], [2.7, 220, 8], [3.2, 330, 13],
        [3.8, 190, 8], [4.5, 150, 8], [5.3, 170, 9], [5.9, 230, 7],
      ]
        .map(([a, long, w], i) => way(a, long, w, i))
        .join('') +
      flat([[296, 498], [310, 490], [330, 492], [346, 500], [336, 512], [312, 514]], deep, '#ffffff', 2.6);
    const [down, made1] = lin([[0, snow, 0], [0.5, snow], [1, snow]]),
      [rise, made2] = lin([[0, snow], [0.5, snow], [1, snow, 0]]),
      edge = c('#4f7d98');
    const bank = (line, to, fill) =>
      `<path d="${poly([...smooth(line, 5), [W + 10, to], [-10, to]])}" fill="url(#${fill})"/>` +
      ink(line, 4, { color: edge, taper: [1, 1] });
    s +=
      `<defs>${made1}${made2}</defs>` +
      bank(jagged('i1', 428, 7), TOP - 14, down) +
      bank(jagged('i2', 572, 7), FOOT + 26, rise);
    const shard = (x, y, k, flip) =>
      `<g transform="translate(${x} ${y}) scale(${k * flip} ${k})">` +
      `<path d="M-34 4L-44 -48L-28 -76L-14 -30L-8 4Z" fill="${c('#bfe0ee')}" stroke="${INK}" ` +
      `stroke-width="2.6" stroke-linejoin="round"/><path d="M-14 4L-16 -72L4 -118L20 -60L18 4Z" ` +
      `fill="${c('#e2f4fa')}" stroke="${INK}" stroke-width="2.6" stroke-linejoin="round"/>` +
      `<path d="M14 6L26 -44L42 -58L46 6Z" fill="${c('#a5d0e2')}" stroke="${INK}" ` +
      `stroke-width="2.6" stroke-linejoin="round"/>` +
      `<path d="M4 -112L2 0M-28 -70L-26 0M34 -50L32 2" stroke="#7fb0c6" stroke-width="2.4"/>` +
      `<path d="M-52 8Q-30 -8 0 0T54 8Z" fill="${snow}" stroke="${INK}" stroke-width="2.2"/></g>`;
    return s + shard(58, 586, 1.05, 1) + shard(588, 588, 1, -1);
  },
  // where the land ends: the tide comes in over the sand and leaves what it doesn't want
  15(c) {
    const [fill, made] = water(c('#a9d3d2'), c('#3f8494'), 424, 580),
      sand = c('#b39a6c');
    const shore = (dy, k) =>
        smooth(
          [
            [-20, 452 + dy], [70, 440 + dy * k], [150, 460 + dy], [250, 436 + dy * k], [350, 456 + dy],
            [450, 432 + dy * k], [550, 452 + dy], [660, 436 + dy],
          ],
          8
        ),
      beach = dy =>
        smooth(
          [
            [-20, 552 + dy], [60, 566 + dy], [170, 546 + dy], [270, 570 + dy], [380, 550 + dy],
            [480, 572 + dy], [580, 552 + dy], [660, 566 + dy],
          ],
          8
        );
    let s =
      made +
      spread(sand) +
      `<path d="${poly([...shore(-14, 1), ...beach(16).reverse()])}" ` +
      `fill="${mix(sand, c('#4f6a66'), 0.5)}"/>` +
      `<path d="${poly([...shore(0, 1), ...beach(0).reverse()])}" fill="${fill}"/>`;
    const foam = (l, w, o = 1) =>
      ink(
        l.filter((_, i) => i % 4 === 0),
        w,
        { color: '#ffffff', taper: [1, 1], wobble: 0.6, opacity: o }
      );
    s +=
      foam(shore(0, 1), 9) +
      foam(shore(13, 1), 3.4, 0.7) +
      foam(beach(0), 12) +
      foam(beach(-14), 5, 0.75) +
      foam(beach(-30), 3, 0.5) +
      ripples('15', -10, 600, 470, 540, 26, '#ffffff') +
      ripples('15b', -10, 600, 470, 530, 12, c('#2a6676'));
    s += oval(540, 572, 92, 9, INK, 'opacity=".25"') + at(540, 562, 1.9, THINGS.wreck());
    const star = (x, y, k, colour) =>
      flat(
        [...Array(10).keys()].map(i => {
          const a = (i * 36 * Math.PI) / 180 - 1.3,
            q = (i % 2 ? 8 : 19) * k;
          return [x + Math.cos(a) * q, y + Math.sin(a) * q * 0.66];
        }),
        c(colour),
        INK,
        2.4
      );
    const shell = (x, y, k) =>
      at(
        x,
        y,
        k,
        `<path d="M0 8L-17 -5Q-14 -20 0 -20Q14 -20 17 -5Z" fill="${c('#f6e2c8')}" stroke="${INK}" ` +
          `stroke-width="2.4" stroke-linejoin="round"/>` +
          `<path d="M0 6L-9 -14M0 6V-18M0 6L9 -14" stroke="${c('#b98045')}" stroke-width="2"/>`
      );
    return (
      s +
      star(52, 582, 1.1, '#e2703c') +
      shell(112, 584, 1) +
      shell(330, 586, 0.8) +
      star(382, 588, 0.8, '#c9584a') +
      at(196, 430, 1.2, THINGS.birds()) +
      at(150, 562, 1.5, THINGS.heron())
    );
  },
  // the island's seam: what burns on one side freezes on the other
  16(c, night) {
    const rock = night ? '#33282e' : '#4a3c40',
      r = rng('lava'),
      hot = x => x < 390;
    let s =
      spread(rock) + glow(190, 502, 330, 120, '#ff7a2c', 0.6) + glow(560, 502, 200, 110, '#7fd0ff', 0.5);
    const up = jagged('l1', 446, 12),
      low = jagged('l2', 556, 12),
      [flow, made] = lin(
        [
          [0, '#ffd35c'], [0.42, '#ff8a2c'], [0.6, '#d9482c'], [0.68, '#8fb4c6'], [0.8, '#cfeaf4'],
          [1, '#a9d8ea'],
        ],
        0,
        0,
        1,
        0
      );
    s +=
      `<defs>${made}</defs><path d="${poly([...up, ...low.reverse()])}" fill="url(#${flow})" ` +
      `stroke="#1a1114" stroke-width="5" stroke-linejoin="round"/>`;
    s +=
      ripples('16', -10, 330, 462, 544, 18, '#fff3b0') +
      ripples('16b', -10, 330, 462, 544, 10, '#c2321c') +
      ripples('16c', 450, 600, 462, 544, 10, '#ffffff');
    for (const [x, y, k] of [
      [60, 486, 1], [136, 526, 1.25], [214, 478, 1.1], [292, 522, 1.35], [372, 486, 1.1], [452, 524, 1.2],
      [536, 482, 1.05], [600, 528, 1],
    ]) {
      const points = [...Array(7).keys()].map(i => {
        const a = (i / 7) * Math.PI * 2,
          q = r.range(0.8, 1.1);
        return [x + Math.cos(a) * 34 * k * q, y + Math.sin(a) * 15 * k * q];
      });
      s +=
        flat(
          points.map(([a, b]) => [a, b + 6]),
          hot(x) ? '#7d1c12' : '#4f7d98',
          '#1a1114',
          3
        ) +
        flat(points, hot(x) ? '#51424a' : '#eef8fb', '#1a1114', 3) +
        stroke([points[4], [x, y], points[0]], hot(x) ? '#ff9a3a' : '#9fc8da', 2.4, 0.8);
    }
    for (const [a, b] of [[30, 408], [118, 430], [240, 410], [330, 432]])
      s +=
        ink([[a, b], [a + 22, b + 12], [a + 14, 446]], 6, { color: '#ff8a2c', taper: [0, 1], seed: a }) +
        ink([[a + 40, 556], [a + 58, 572], [a + 50, 596]], 6, {
          color: '#ff8a2c',
          taper: [1, 0],
          seed: a + 1,
        });
    s +=
      at(56, 590, 1.25, THINGS.vents()) +
      [[120, 470, 20], [258, 462, 14], [40, 456, 12]]
        .map(([x, y, k]) =>
          ink([[x, y], [x + k, y - 26], [x - k * 0.4, y - 52]], 11, {
            color: '#ffcf7a',
            taper: [0.3, 0],
            seed: k,
            opacity: 0.6,
          })
        )
        .join('');
    return (
      s +
      [[560, 590, 1], [606, 594, 1.3], [520, 594, 0.7]]
        .map(([x, y, k]) =>
          at(
            x,
            y,
            k,
            `<path d="M-20 0L-14 -52L-4 -74L8 -44L20 0Z" fill="#dff3fa" stroke="${INK}" ` +
              `stroke-width="2.8" stroke-linejoin="round"/>` +
              `<path d="M-4 -70L-2 -4" stroke="#7fb0c6" stroke-width="2.6"/>`
          )
        )
        .join('')
    );
  },
};

// Two pieces stand above each other: "far" ends at the horizon, "near" goes on below it and may be repeated.
export function fightground(w, h, [world, time, piece], { bare } = {}) {
  const L = LIGHT[time],
    night = time === 'night',
    far = piece === 'far',
    [dark, much] = SHADE[time],
    c = colour => mix(colour, dark, much),
    ground = c(FLOORS[world]);
  const [edges, made] = lin(
    [
      [0, '#140b12', 0.5], [0.16, '#140b12', 0.1], [0.5, '#140b12', 0], [0.84, '#140b12', 0.1],
      [1, '#140b12', 0.5],
    ],
    0,
    0,
    1,
    0
  );
  let s = `<defs>${made}</defs>`;
  if (far) {
    s +=
      sky(W, H * 0.5, L) +
      (night ? stars(W, 240, world) : '') +
      disc(W * 0.76, 120, 40, L) +
      peaks(W, 300, 210, { seed: 'x' + world, color: L.peaks[0], count: 5, strokes: 0.5 }) +
      mist(W, 270, 60, L.mist, { seed: world, opacity: 0.7 }) +
      peaks(W, 350, 190, { seed: 'y' + world, color: L.peaks[1], count: 4, strokes: 0.8 }) +
      (bare ? '' : at(W / 2 - 52, 252, 0.7, field(150, 130, [SIGHTS[world]]))) +
      mist(W, 326, 60, L.mist, { seed: +world + 5, opacity: 0.7 });
    // from the horizon to the place everything is drawn together
    const [fade, faded] = lin(
        [[0, mix(ground, L.mist, 0.7)], [1, ground]],
        0,
        HORIZON,
        0,
        TOP,
        'gradientUnits="userSpaceOnUse"'
      ),
      joint = mix(ground, '#1c1210', 0.5);
    s +=
      `<defs>${faded}</defs><rect y="${HORIZON}" width="${W}" ` +
      `height="${TOP - HORIZON + 6}" fill="url(#${fade})"/>`;
    if (world < 14)
      for (let k = -12; k <= 12; k++)
        s += ink([[W / 2 + k * 22, HORIZON + 8], [W / 2 + k * 48, 366], [W / 2 + k * 76, TOP]], 2.2, {
          color: joint,
          taper: [0, 1],
          seed: k,
          opacity: 0.34,
        });
    for (const [i, y] of [334, 343, 355, 371, 391].entries())
      s += ink([[-10, y], [W * 0.4, y + 1], [W + 10, y]], 1.2 + i * 0.3, {
        color: joint,
        taper: [0.9, 0.9],
        seed: i,
        opacity: 0.12 + i * 0.06,
      });
  } else s += place(floor(world, ground), 0, FOOT - H);
  s += place(floor(world, ground), 0, FOOT);
  s += far
    ? `<rect y="${HORIZON}" width="${W}" height="${H - HORIZON}" fill="url(#${edges})"/>` +
      mist(W, HORIZON + 4, 34, L.mist, { seed: 9, opacity: 0.75 })
    : `<rect width="${W}" height="${H}" fill="url(#${edges})"/>`;
  s +=
    PLACES[world](c, night) +
    `<rect y="${TOP - 6}" width="${W}" height="${FOOT - TOP + 12}" fill="url(#${edges})" opacity=".7"/>`;
  return s + (night ? `<rect width="${w}" height="${h}" fill="#0c1630" opacity=".16"/>` : '');
}
// the sky above "far", for high screens
export function fightsky(w, h, [time]) {
  const L = LIGHT[time],
    night = time === 'night',
    high = mix(L.sky[0], '#0c1630', night ? 0.3 : 0.2),
    [id, made] = lin([[0, high], [1, L.sky[0]]]);
  return (
    `<defs>${made}</defs><rect width="${w}" height="${h}" fill="url(#${id})"/>` +
    (night
      ? stars(w, h * 1.6, 'above')
      : [[120, 130, 0.8], [470, 60, 1], [560, 190, 0.6]]
          .map(([x, y, k]) => cloud(x, y, k, L.cloud, 0.45))
          .join('')) +
    (night ? `<rect width="${w}" height="${h}" fill="#0c1630" opacity=".16"/>` : '')
  );
}
