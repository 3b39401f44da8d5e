// What an army wears on whatever covers its heads.
import { n, smooth } from './core.mjs';
import { hard, line, shape, sides, strip } from './hero-brush.mjs';
import { GOLD, INK } from './palette.mjs';

const put = (x, y, body) => `<g transform="translate(${n(x)} ${y})">${body}</g>`;

const foxTail = (x, side) =>
  shape(
    [
      [x - side * 6, 380], [x + side * 46, 460], [x + side * 40, 640], [x + side * 4, 790],
      [x - side * 26, 640], [x - side * 18, 480],
    ],
    '#8a6a4a',
    13
  ) +
  shape([[x + side * 42, 640], [x + side * 4, 794], [x - side * 26, 640]], '#2d2528', 11) +
  line([[x + side * 10, 430], [x + side * 14, 600]], 8, { color: '#c9a878' });

// x: the middle of the skull; r: half its width; brow: the middle of the forehead
const CRESTS = {
  // a fox's tail beside each ear; turned aside, the head hides one
  tails: ({ skull, x, r }) => sides(side => (side > 0 && skull.yaw > 20 ? '' : foxTail(x + side * r, side))),
  lotus: ({ brow }) =>
    put(
      brow,
      344,
      [-50, 50, -25, 25, 0]
        .map(
          a =>
            `<path d="M0 20Q-30 -24 0 -78Q30 -24 0 20Z" transform="rotate(${a})" ` +
            `fill="${a % 50 ? '#f6d2cc' : '#fbf3ea'}" stroke="${INK}" stroke-width="9"/>`
        )
        .join('') + `<circle cy="16" r="15" fill="${GOLD.mid}" stroke="${INK}" stroke-width="8"/>`
    ),
  sun: ({ brow }) =>
    put(
      brow,
      310,
      [...Array(12).keys()]
        .map(
          i =>
            `<path d="M-12 -50L0 -86L12 -50Z" transform="rotate(${i * 30})" ` +
            `fill="${i % 2 ? '#c8442f' : GOLD.mid}" stroke="${INK}" ` +
            `stroke-width="7" stroke-linejoin="round"/>`
        )
        .join('') +
        `<circle r="50" fill="${GOLD.mid}" stroke="${INK}" stroke-width="10"/>` +
        `<circle r="33" fill="#eef8fb" stroke="${INK}" stroke-width="6"/>` +
        `<path d="M-16 8L8 -18M-4 18L18 -6" stroke="#ffffff" stroke-width="8"/>`
    ),
  ice: ({ x, r }) =>
    [-150, -90, -30, 30, 90, 150]
      .map((a, i) =>
        hard(
          [
            [x + a - 26, 366 - (150 - Math.abs(a)) * 0.16], [x + a + 26, 366 - (150 - Math.abs(a)) * 0.16],
            [x + a, 430 + (i % 2) * 22 - (150 - Math.abs(a)) * 0.16],
          ],
          '#dff3fa',
          9
        )
      )
      .join('') +
    shape(
      [
        [x - r - 20, 350], [x - 120, 300], [x, 286], [x + 120, 300], [x + r + 18, 350], [x + 120, 356],
        [x, 334], [x - 120, 356],
      ],
      '#ffffff',
      12
    ),
  shell: ({ x, r, brow }) =>
    strip([[x - r - 12, 376], [x - 90, 344], [x + 90, 340], [x + r + 8, 370]], 46) +
    strip([[x - r - 12, 376], [x - 90, 344], [x + 90, 340], [x + r + 8, 370]], 30, '#d9b98a') +
    [-150, -110, -70, 70, 110, 150]
      .map(a =>
        line([[x + a - 9, 332 + Math.abs(a) * 0.14], [x + a + 9, 360 + Math.abs(a) * 0.14]], 8, {
          color: '#7a5636',
        })
      )
      .join('') +
    put(
      brow,
      336,
      `<path d="M0 44L-60 -6Q-56 -58 0 -62Q56 -58 60 -6Z" fill="#fbeee0" stroke="${INK}" ` +
        `stroke-width="11" stroke-linejoin="round"/>` +
        `<path d="M0 40L-34 -42M0 40V-54M0 40L34 -42" stroke="#c98f7a" stroke-width="8"/>`
    ),
  horns: ({ x, brow }) =>
    sides(
      side =>
        hard(
          smooth(
            [
              [x + side * 150, 290], [x + side * 230, 230], [x + side * 250, 130], [x + side * 200, 60],
              [x + side * 196, 160], [x + side * 110, 236],
            ],
            7
          ),
          '#2d2528',
          13
        ) +
        line([[x + side * 176, 262], [x + side * 226, 190], [x + side * 220, 110]], 9, {
          color: '#ff8a3a',
          taper: [0.2, 0.6],
        })
    ) +
    put(
      brow,
      322,
      `<path d="M0 -44Q34 -4 22 24Q10 44 0 44Q-10 44 -22 24Q-34 -4 0 -44Z" fill="#e0562c" ` +
        `stroke="${INK}" stroke-width="10"/>` +
        `<path d="M0 -12Q14 8 8 24Q0 32 -8 24Q-14 8 0 -12Z" fill="#ffd35c"/>`
    ),
};

export const crest = (traits, skull) =>
  CRESTS[traits.crest]?.({ skull, x: skull.x, r: skull.rx, brow: skull.middle(350) }) ?? '';
