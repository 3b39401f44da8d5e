// Enemies that are only a part of something larger: a claw, a whisker, a breath of fire.
// Drawn like the heads of beasts: middle 0,0, about 600 wide, without a body. c: their colour; t: lit, the
// colour of eyes and light.
import { mix, smooth } from './core.mjs';
import { INK } from './palette.mjs';
import { fill, hard, line } from './hero-brush.mjs';

const dark = (c, k = 0.35) => mix(c, '#15131c', k),
  light = (c, k = 0.4) => mix(c, '#fff6e0', k);
const round = (points, colour, width = 15) => hard(smooth([...points, points[0]], 7), colour, width);
const rope = (points, width, colour) =>
  line(points, width + 28, { taper: [0.9, 0.08], wobble: 0 }) +
  line(points, width, { color: colour, taper: [0.9, 0.05], wobble: 0 });
const eye = (x, y, tilt, colour) =>
  `<g transform="translate(${x} ${y}) rotate(${tilt})"><path d="M-66 0Q0 -62 66 0Q0 52 -66 0Z" ` +
  `fill="${colour}" stroke="${INK}" stroke-width="14" stroke-linejoin="round"/>` +
  `<ellipse rx="11" ry="30" fill="${INK}"/></g>`;
const tongue = (x, y, h, colour, turn = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${turn})">` +
  round(
    [
      [0, 30], [-70, -30], [-50, -h * 0.5], [-10, -h * 0.7], [10, -h], [52, -h * 0.62], [40, -h * 0.4],
      [76, -40],
    ],
    colour,
    13
  ) +
  '</g>';

export const SPIRITS = {
  // four toes strike down from above
  claw(c, t) {
    const toe = (x, y, bend, reach) => {
      const tip = [x + bend, y + reach];
      return (
        rope([[x * 0.5, -40], [x, y], tip], 104, c) +
        [0.35, 0.6, 0.85]
          .map(k =>
            line(
              [
                [x + bend * k - 42, y + reach * k - 8], [x + bend * k, y + reach * k + 16],
                [x + bend * k + 42, y + reach * k - 8],
              ],
              11,
              { color: dark(c, 0.5) }
            )
          )
          .join('') +
        round(
          [
            [tip[0] - 46, tip[1] - 30], [tip[0] + 44, tip[1] - 34], [tip[0] + 30, tip[1] + 70],
            [tip[0] - bend * 0.3, tip[1] + 170], [tip[0] - 30, tip[1] + 60],
          ],
          '#f6ecd2',
          14
        )
      );
    };
    const scales = [[-60, -330], [30, -300], [-30, -240], [60, -220], [-70, -160], [20, -150], [90, -120]]
      .map(
        ([x, y]) =>
          `<path d="M${x - 36} ${y}q36 44 72 0" fill="none" stroke="${dark(c, 0.5)}" stroke-width="12"/>`
      )
      .join('');
    return (
      tongue(-150, -260, 190, '#e0562c', -34) +
      tongue(190, -270, 190, '#ffb52e', 30) +
      toe(-290, 40, -10, 130) +
      toe(290, 40, 10, 130) +
      round(
        [
          [-120, -430], [120, -430], [150, -200], [220, -40], [130, 60], [-130, 60], [-220, -40], [-150, -200],
        ],
        c,
        17
      ) +
      scales +
      toe(-106, 90, -4, 150) +
      toe(106, 90, 4, 150) +
      `<circle cy="-20" r="52" fill="${t.lit ?? '#ffd35c'}" stroke="${INK}" stroke-width="14"/>` +
      `<circle cy="-20" r="24" fill="#fff6cf"/>`
    );
  },
  // two long feelers around the light that they have caught
  whisker(c, t) {
    const feeler = side => {
      const points = [
        [16, 430], [60, 270], [230, 200], [350, 30], [310, -190], [150, -270], [100, -390], [190, -470],
      ].map(([x, y]) => [x * side, y]);
      return (
        rope(points, 92, side < 0 ? dark(c, 0.12) : c) +
        line(
          points.slice(1, 6).map(([x, y]) => [x - 16, y - 6]),
          13,
          { color: light(c), taper: [0.2, 0.1] }
        )
      );
    };
    return (
      tongue(-86, -70, 220, '#e0562c', -24) +
      tongue(90, -70, 220, '#e0562c', 24) +
      tongue(0, -90, 270, '#ffb52e') +
      feeler(-1) +
      feeler(1) +
      `<circle cy="10" r="150" fill="${t.lit ?? '#ffe9a8'}" stroke="${INK}" stroke-width="17"/>` +
      `<circle cx="-60" cy="-62" r="30" fill="#ffffff" opacity=".9"/>` +
      `<g transform="translate(0 20) scale(1.35)">${eye(0, 0, 0, '#fff8e4')}</g>`
    );
  },
  // fire with a face
  blaze(c, t) {
    const edge = [
      [0, 330], [-170, 300], [-270, 160], [-262, 0], [-330, -130], [-214, -80], [-196, -230], [-250, -350],
      [-110, -250], [-60, -360], [-20, -500], [70, -350], [90, -220], [170, -270], [230, -400], [226, -220],
      [232, -100], [330, -170], [290, 0], [276, 160], [170, 300],
    ];
    const fire = (k, colour, width) =>
      round(
        edge.map(([x, y]) => [x * k, 330 + (y - 330) * k]),
        colour,
        width
      );
    return (
      fire(1, c, 18) +
      fire(0.8, light(c, 0.16), 1) +
      fire(0.62, t.heart ?? '#ffb52e', 1) +
      eye(-92, 90, 20, t.lit ?? '#fff8e4') +
      eye(92, 90, -20, t.lit ?? '#fff8e4') +
      line([[-180, 10], [-90, 10], [-30, 60]], 28) +
      line([[180, 10], [90, 10], [30, 60]], 28) +
      round([[-110, 186], [0, 210], [110, 186], [70, 274], [0, 290], [-70, 274]], '#4a1210', 13) +
      fill([[-46, 264], [0, 236], [46, 264], [0, 280]], '#ffe08a')
    );
  },
};
