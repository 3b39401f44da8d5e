// Hair: what covers the skull, what stands on it, what falls behind the shoulders and over the robe.
import { mix, n, poly, rng, smooth, uid } from './core.mjs';
import { DEGREE, dark, hard, isGrey, line, shape, strip, tail } from './hero-brush.mjs';
import { between } from './hero-skull.mjs';
import { DYES, INK } from './palette.mjs';

const THICK = 16; // How far hair stands off the skull.
const shine = colour => mix(colour, '#b5a3ac', 0.4);

/* ---------- the cap: from the hairline over the skull ---------- */
// Where hair begins: [longitude, height], from the middle outwards, or all the way round where the sides
// differ.
const HAIRLINES = {
  back: [[0, 322], [30, 322], [55, 352], [70, 410], [80, 480], [88, 552]],
  peak: [[0, 376], [12, 338], [32, 318], [56, 350], [73, 420], [83, 500], [90, 560]],
  curtain: [[0, 300], [10, 352], [28, 412], [50, 466], [70, 540], [82, 620]],
  fringe: [[0, 430], [25, 436], [50, 436], [66, 462], [74, 560], [82, 650]],
  high: [[0, 284], [30, 262], [50, 296], [64, 372], [76, 450], [88, 540]],
  side: [
    [-90, 590], [-76, 520], [-55, 452], [-25, 408], [8, 356], [34, 302], [50, 362], [68, 440], [84, 560],
  ],
  sweep: [[-90, 600], [-72, 560], [-50, 515], [-20, 450], [10, 372], [40, 306], [62, 380], [84, 540]],
  tuft: [[0, 440], [6, 350], [24, 326], [55, 352], [72, 420], [84, 540]],
  child: [[0, 400], [30, 404], [60, 400], [72, 420], [80, 480], [86, 540]],
};
const RAGGED = { fringe: 26, child: 16 };

function hairline(traits, skull) {
  const half = HAIRLINES[traits.line] ?? HAIRLINES.back,
    mirrored = half.slice(1).map(([longitude, y]) => [-longitude, y]),
    whole = half[0][0] === 0 ? [...mirrored.reverse(), ...half] : half,
    ragged = RAGGED[traits.line] ?? (traits.wild ? 30 : 0),
    points = [];
  for (let longitude = -90; longitude <= 90.1 - skull.yaw; longitude += 6) {
    const y = between(whole, longitude),
      tip = Math.abs(longitude) < 72 ? ragged : 0;
    points.push([skull.at(longitude, Math.min(y, 600)), y + (points.length % 2 ? tip : -tip * 0.6)]);
  }
  return points;
}

export function cap(traits, skull) {
  const colour = traits.hairColor,
    grey = isGrey(colour),
    front = hairline(traits, skull),
    r = rng('cap' + traits.name),
    outline = [];
  for (let angle = skull.yaw > 12 ? 218 : 196, i = 0; angle >= -30; angle -= 6, i++) {
    const spike = traits.wild && i % 2 && angle > 10 && angle < 200 ? 30 + r.range(0, 26) : 0,
      x = skull.x + Math.cos(angle * DEGREE) * (skull.rx + THICK + spike),
      y = skull.y - Math.sin(angle * DEGREE) * (skull.ry + THICK + spike);
    if (angle < 60 && y > front.at(-1)[1]) break;
    outline.push([x, y]);
  }
  outline.push(...front.slice().reverse());
  if (skull.profile) {
    outline.push([skull.centre - 60, 640], [skull.centre - 84, 730], [skull.centre - 150, 752]);
  } else if (skull.yaw > 12) {
    outline.push([skull.at(-90, 560) - 14, 640]);
  }
  const id = uid('h'),
    path = poly(outline);
  // Strands run from the hairline to where the hair is parted.
  const [partX, partY] = [skull.x + (['side', 'sweep'].includes(traits.line) ? 110 : 0), 205],
    light = mix(colour, grey ? '#6f6c70' : '#a48f9c', 0.42);
  const strand = ([x, y]) =>
    line(
      [[x, y + 6], [(x * 2 + partX) / 3 + (x - skull.x) * 0.25, (y + partY) / 2 - 12], [partX, partY]],
      8,
      { color: light, opacity: 0.5, taper: [0.05, 0.05] }
    );
  return (
    `<path d="${path}" fill="${colour}" stroke="${INK}" stroke-width="${grey ? 12 : 8}" ` +
    `stroke-linejoin="round"/><clipPath id="${id}"><path d="${path}"/></clipPath>` +
    `<g clip-path="url(#${id})">` +
    front
      .filter((_, i) => i % 3 === 1)
      .map(strand)
      .join('') +
    '</g>'
  );
}

/* ---------- knots, buns and tails: they lie behind the cap ---------- */
const bun = (x, y, rx, ry, colour, turn = 0) =>
  `<g transform="translate(${n(x)} ${n(y)}) rotate(${turn})">` +
  `<ellipse rx="${rx}" ry="${ry}" fill="${colour}" stroke="${INK}" stroke-width="13"/>` +
  `<path d="M${-rx * 0.6} ${ry * 0.25}Q${-rx * 0.5} ${-ry * 0.6} ${rx * 0.1} ${-ry * 0.66}` +
  `M${-rx * 0.3} ${ry * 0.5}Q${-rx * 0.2} ${-ry * 0.2} ${rx * 0.36} ${-ry * 0.3}" fill="none" ` +
  `stroke="${mix(colour, '#b5a3ac', 0.38)}" stroke-width="8" stroke-linecap="round"/></g>`;
const loop = (x, y, rx, ry, colour, turn, width = 46) =>
  `<g transform="translate(${n(x)} ${n(y)}) rotate(${turn})" fill="none">` +
  `<ellipse rx="${rx}" ry="${ry}" stroke="${INK}" stroke-width="${width + 22}"/>` +
  `<ellipse rx="${rx}" ry="${ry}" stroke="${colour}" stroke-width="${width}"/><path ` +
  `d="M${-rx} 0A${rx} ${ry} 0 0 1 0 ${-ry}" stroke="${shine(colour)}" stroke-width="7"/></g>`;

// x, y: the highest point of the head; turned: 0 to 1, how far it looks aside; trim: the colour of ties
const TOPS = {
  knot: ({ colour, x, trim, y, turned }) =>
    bun(x - 20 * turned, y - 36, 58, 62, colour) +
    hard([[x - 52, y + 2], [x + 44, y + 2], [x + 36, y + 30], [x - 44, y + 30]], trim, 11),
  tall: ({ colour, x, trim, y, turned }) =>
    bun(x - 20 * turned, y - 66, 62, 100, colour, -8) +
    hard([[x - 58, y - 6], [x + 46, y - 6], [x + 40, y + 28], [x - 48, y + 28]], trim, 11),
  bun: ({ colour, x, y, turned }) => bun(x - 70 * turned, y - 40, 88, 74, colour),
  heap: ({ colour, x, y }) =>
    bun(x + 40, y - 44, 92, 66, colour, 12) +
    bun(x - 66, y - 50, 96, 74, colour, -14) +
    bun(x - 10, y - 108, 82, 56, colour),
  two: ({ colour, x, y, turned }) =>
    bun(x - 150, y + 6, 74, 72, colour) + bun(x + 140 - 40 * turned, y + 6, 70, 70, colour),
  loops: ({ colour, x, y }) =>
    loop(x - 96, y - 62, 52, 96, colour, -22) + loop(x + 84, y - 62, 50, 92, colour, 20),
  loop: ({ colour, x, y }) => loop(x - 20, y - 74, 86, 82, colour, 0, 52),
  wheel: ({ colour, x, y, turned }) =>
    loop(x - 176, y + 60, 62, 74, colour, 8) + loop(x + 170 - 50 * turned, y + 60, 58, 72, colour, -8),
  sidebun: ({ colour, x }) => bun(x - 190, 360, 92, 88, colour),
  pony: ({ colour, x, trim, y }) =>
    tail(
      [
        [x - 60, y + 20], [x - 190, y - 50], [x - 300, y + 120], [x - 330, y + 380], [x - 290, y + 620],
        [x - 340, y + 800],
      ],
      118,
      colour
    ) + hard([[x - 104, y - 26], [x - 54, y - 36], [x - 40, y + 26], [x - 92, y + 36]], trim, 11),
  ponyR: ({ colour, x, trim, y }) =>
    tail(
      [[x + 10, y + 10], [x + 40, y - 110], [x + 230, y - 60], [x + 330, y + 190], [x + 300, y + 430]],
      104,
      colour
    ) + hard([[x - 30, y - 34], [x + 40, y - 34], [x + 36, y + 26], [x - 30, y + 26]], trim, 11),
  twin: ({ colour, x }) =>
    tail([[x - 180, 400], [x - 320, 440], [x - 350, 700], [x - 300, 960], [x - 350, 1150]], 92, colour) +
    tail([[x + 180, 400], [x + 300, 440], [x + 330, 700], [x + 290, 940], [x + 340, 1130]], 88, colour),
  horn: ({ colour, x, y }) =>
    hard(smooth([[x - 130, y + 40], [x - 190, y - 90], [x - 120, y - 40], [x - 60, y + 10]], 8), colour, 12) +
    hard(smooth([[x + 130, y + 40], [x + 180, y - 90], [x + 110, y - 40], [x + 60, y + 10]], 8), colour, 12),
};

export const top = (traits, skull) =>
  TOPS[traits.top]?.({
    colour: traits.hairColor,
    trim: DYES[traits.trim],
    x: skull.x,
    y: 250 - THICK,
    turned: skull.sin,
  }) ?? '';

/* ---------- what falls behind the shoulders ---------- */
// x: the middle of the skull; r: half its width; turned as above
const BACKS = {
  long: ({ x, r, turned, colour }) =>
    shape(
      [
        [x - 100, 300], [x - r + 4, 420], [x - r - 36, 640], [x - r - 66, 900], [x - r - 20, 1180],
        [x + r + 10 - 60 * turned, 1180], [x + r + 50 - 90 * turned, 900], [x + r + 30 - 80 * turned, 640],
        [x + r - 8 - 20 * turned, 420], [x + 100, 300],
      ],
      colour
    ),
  bob: ({ x, r, turned, colour }) =>
    shape(
      [
        [x - 100, 300], [x - r, 420], [x - r - 44, 600], [x - r - 24, 760], [x - 100, 800], [x + 100, 800],
        [x + r + 6 - 60 * turned, 750], [x + r + 36 - 80 * turned, 600], [x + r - 4 - 20 * turned, 420],
        [x + 100, 300],
      ],
      colour
    ),
  nape: ({ x, r, colour }) =>
    shape([[x - r + 10, 500], [x - r - 6, 680], [x - r + 50, 850], [x - 20, 860], [x + 20, 700]], colour),
  mane({ x, r, colour }) {
    const tips = Array.from({ length: 27 }, (_, i) => {
      const angle = (210 - (i * 240) / 26) * DEGREE,
        k = i % 2 ? 1.5 : 1.2;
      return [x + Math.cos(angle) * r * k, 500 - Math.sin(angle) * 250 * k * 0.98];
    });
    return hard([...tips, [x + 120, 900], [x - 120, 900]], colour, 14);
  },
};
export const hairBehind = ({ back, hairColor }, skull) =>
  BACKS[back]?.({
    x: skull.x,
    r: skull.rx,
    turned: skull.sin,
    colour: dark(hairColor, isGrey(hairColor) ? 0.12 : 0),
  }) ?? '';

/* ---------- what falls over the robe ---------- */
// Strands laid over each other, evenly along their way, closed by a tie and a tuft.
function braid(way, width, colour, tie) {
  const points = smooth(way, 24),
    lobes = [],
    light = mix(colour, '#b5a3ac', 0.38);
  for (let i = 1, gone = width, step = width * 0.66; i < points.length; i++) {
    const [x, y] = points[i],
      [a, b] = points[i - 1];
    gone += Math.hypot(x - a, y - b);
    if (gone < step) continue;
    gone = 0;
    lobes.push([x, y, Math.atan2(y - b, x - a) / DEGREE]);
  }
  const lobe = ([x, y, turn], i) => {
    const side = i % 2 ? 1 : -1,
      k = width * (1 - (0.34 * i) / lobes.length);
    return (
      `<g transform="translate(${n(x)} ${n(y)}) rotate(${n(turn + side * 40)})">` +
      `<ellipse rx="${n(k * 0.92)}" ry="${n(k * 0.58)}" cy="${n(-side * k * 0.2)}" fill="${colour}" ` +
      `stroke="${INK}" stroke-width="10"/>` +
      `<path d="M${n(-k * 0.5)} ${n(-side * k * 0.2)}H${n(k * 0.4)}" stroke="${light}" ` +
      `stroke-width="6" stroke-linecap="round"/></g>`
    );
  };
  const [x, y] = points.at(-1);
  return (
    shape(
      [
        [x - width * 0.3, y], [x - width * 0.5, y + width * 1.5], [x, y + width * 2],
        [x + width * 0.5, y + width * 1.5], [x + width * 0.3, y],
      ],
      colour,
      10
    ) +
    lobes.map(lobe).join('') +
    strip([[x - width * 0.5, y], [x + width * 0.5, y]], width * 0.8) +
    strip([[x - width * 0.46, y], [x + width * 0.46, y]], width * 0.44, tie)
  );
}

// traits.locks adds up: 1 a lock on the left, 2 one on the right, 4 a tail over the shoulder, 8 a braid, 16
// two
export function hairInFront(traits, skull) {
  const { locks, hairColor: colour } = traits,
    { x, rx: r, sin: turned } = skull,
    trim = DYES[traits.trim],
    bothSeen = skull.yaw < 50;
  const lock = (side, from, width, end) =>
    tail(
      [
        [from, 430], [from + side * 26, 640], [from + side * 8, 840], [from + side * 34, 1000],
        [from + side * 6, end],
      ],
      width,
      colour
    );
  let s = '';
  if (locks & 1) s += lock(-1, skull.at(-86, 560) + 4, 48, 1200);
  if (locks & 2 && bothSeen) s += lock(1, Math.min(skull.at(84, 560), skull.centre + 196) - 2, 42, 1120);
  if (locks & 4) {
    s += tail([[x - r + 26, 640], [x - r - 20, 900], [x - r + 30, 1100], [x - r - 10, 1420]], 110, colour);
  }
  if (locks & 8) {
    const way = [
      [x - r - 6, 570], [x - r - 14, 760], [x - r + 40, 960], [x - r + 76, 1160], [x - r + 56, 1330],
    ];
    s += braid(way, 46, colour, trim);
  }
  if (locks & 16) {
    s += braid([[x - r - 8, 570], [x - r - 30, 800], [x - r + 2, 1040], [x - r - 6, 1240]], 38, colour, trim);
    const right = [
      [x + r + 4 - 50 * turned, 570], [x + r + 26 - 50 * turned, 800], [x + r - 2 - 30 * turned, 1020],
      [x + r + 10, 1220],
    ];
    if (bothSeen) s += braid(right, 38, colour, trim);
  }
  return s;
}
