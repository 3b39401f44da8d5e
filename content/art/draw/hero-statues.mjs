// The faces of statues that walk. Drawn like the heads of beasts: middle 0,0, about 500 wide.
// c: their colour; t: lit, the light in their eyes, and moss, what has grown or frozen on them.
import { mix, smooth } from './core.mjs';
import { GOLD, INK } from './palette.mjs';
import { fill, hard, line } from './hero-brush.mjs';

const dark = (c, k = 0.3) => mix(c, '#15131c', k),
  light = (c, k = 0.4) => mix(c, '#fff6e0', k);
const round = (points, colour, width = 15) => hard(smooth([...points, points[0]], 7), colour, width);
const both = draw => draw(-1) + draw(1);
const dot = (x, y, r, colour, edge = 8) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${colour}" stroke="${INK}" stroke-width="${edge}"/>`;
const slit = (v, y, colour) =>
  `<path d="M${v * 44} ${y}Q${v * 104} ${y - 44} ${v * 172} ${y - 12}` +
  `Q${v * 108} ${y + 30} ${v * 44} ${y}Z" fill="#17120f"/>` +
  `<ellipse cx="${v * 108}" cy="${y - 6}" rx="22" ry="13" fill="${colour}"/>`;
const skull = [
  [0, -260], [130, -236], [216, -130], [224, 20], [190, 180], [110, 286], [0, 314], [-110, 286], [-190, 180],
  [-224, 20], [-216, -130], [-130, -236],
];
const shade = c =>
  fill(
    [[-206, 40], [-150, 120], [-60, 240], [60, 300], [0, 312], [-110, 284], [-188, 180], [-206, 40]],
    dark(c, 0.18)
  );

export const STATUES = {
  // cast for doctors: smooth, with the paths of the breath drawn on it
  bronze(c, t) {
    const path = p => line(p, 9, { color: dark(c, 0.45), taper: [0.6, 0.6], wobble: 0 });
    return (
      round([[-62, -230], [-74, -330], [0, -380], [74, -330], [62, -230]], dark(c, 0.12)) +
      hard([[-70, -262], [70, -262], [62, -226], [-62, -226]], GOLD.lo, 11) +
      both(v => round([[v * 212, -50], [v * 270, -70], [v * 276, 40], [v * 250, 120], [v * 206, 90]], c)) +
      round(skull, c, 17) +
      shade(c) +
      fill([[-120, -190], [-30, -226], [60, -214], [-40, -180], [-130, -110]], light(c, 0.55)) +
      [
        [[0, -230], [0, -120], [0, -40]],
        [[-90, -210], [-130, -120], [-190, -40]],
        [[90, -210], [130, -120], [190, -40]],
        [[-180, 70], [-140, 160], [-70, 250]],
        [[180, 70], [140, 160], [70, 250]],
      ]
        .map(path)
        .join('') +
      [
        [0, -180], [0, -110], [-116, -150], [116, -150], [-168, -70], [168, -70], [-164, 110], [164, 110],
        [-112, 200], [112, 200],
      ]
        .map(([x, y]) => dot(x, y, 11, '#ffe9a8', 7))
        .join('') +
      both(v => slit(v, 0, t.lit ?? '#ffb52e') + line([[v * 30, -44], [v * 100, -70], [v * 186, -50]], 17)) +
      line([[10, -10], [-16, 90], [24, 104]], 13) +
      fill([[-62, 176], [-20, 160], [0, 168], [20, 160], [62, 176], [0, 206]], dark(c, 0.5)) +
      line([[-70, 176], [0, 182], [70, 176]], 9)
    );
  },
  // burnt clay from a grave: a soldier with his hair tied up
  clay(c, t) {
    return (
      round([[-10, -240], [-20, -360], [70, -400], [140, -350], [120, -230]], dark(c, 0.25)) +
      round(skull, c, 17) +
      shade(c) +
      round(
        [
          [-226, -20], [-220, -180], [-110, -282], [30, -290], [170, -230], [228, -110], [226, -20],
          [176, -130], [60, -180], [-80, -176], [-180, -120],
        ],
        dark(c, 0.3)
      ) +
      [-130, -50, 40, 130]
        .map(x => line([[x, -190], [x * 0.8, -270]], 9, { color: dark(c, 0.55) }))
        .join('') +
      both(
        v =>
          slit(v, 4, t.lit ?? '#ffb52e') +
          line([[v * 36, -46], [v * 110, -64], [v * 180, -36]], 24) +
          line([[v * 12, 130], [v * 80, 126], [v * 140, 170]], 26)
      ) +
      line([[8, -14], [-18, 88], [22, 100]], 13) +
      line([[-54, 204], [0, 198], [54, 204]], 13) +
      line([[120, -150], [90, -60], [130, 20], [104, 90]], 9, { color: dark(c, 0.6) }) +
      round([[-216, 70], [-160, 60], [-130, 130], [-170, 190], [-206, 140]], t.moss ?? '#5f8a5a', 11) +
      round([[60, 300], [110, 230], [160, 236], [130, 280]], t.moss ?? '#5f8a5a', 11)
    );
  },
  // a chest that keeps itself: drawers, wheels for eyes
  gear(c, t) {
    const wheel = (x, y, r) =>
      `<g transform="translate(${x} ${y})">` +
      `${[0, 45, 90, 135].map(a => `<rect x="${-r * 1.24}" y="-15" width="${r * 2.48}" height="30" transform="rotate(${a})" ` + `fill="${GOLD.mid}" stroke="${INK}" stroke-width="9"/>`).join('')}${dot(0, 0, r, GOLD.mid, 11)}${dot(0, 0, r * 0.56, '#17120f', 8)}${dot(0, 0, r * 0.3, t.lit ?? '#ffb52e', 5)}` +
      `</g>`;
    return (
      both(v => hard([[v * 226, -60], [v * 300, -80], [v * 300, 70], [v * 226, 60]], dark(c, 0.3))) +
      hard([[-240, -250], [240, -250], [226, 300], [-226, 300]], c, 18) +
      hard([[-270, -300], [270, -300], [252, -230], [-252, -230]], dark(c, 0.2), 16) +
      [-70, 70, 170]
        .map(y => line([[-226, y], [226, y]], 9, { color: dark(c, 0.5), taper: [1, 1], wobble: 0 }))
        .join('') +
      wheel(-112, -66, 66) +
      wheel(112, -66, 66) +
      hard([[-150, 110], [150, 110], [140, 250], [-140, 250]], '#2a1712', 14) +
      [-94, -32, 32, 94]
        .map(x => hard([[x - 24, 112], [x + 24, 112], [x + 18, 176], [x - 18, 176]], '#e6d8bb', 9))
        .join('') +
      [-62, 0, 62].map(x => hard([[x - 20, 248], [x + 20, 248], [x, 196]], '#e6d8bb', 9)).join('') +
      [[-208, -206], [208, -206], [-196, 270], [196, 270]]
        .map(([x, y]) => dot(x, y, 13, GOLD.mid, 8))
        .join('')
    );
  },
  // a voice that has made itself a mouth; around it everything is said again, more softly
  echo(c, t) {
    const face = (k, colour, width) =>
      round(
        skull.map(([x, y]) => [x * k, y * k]),
        colour,
        width
      );
    return (
      face(1.16, mix(c, '#ffffff', 0.5), 11) +
      face(1.02, mix(c, '#ffffff', 0.28), 11) +
      face(0.88, c, 16) +
      both(
        v =>
          `<path d="M${v * 40} -60Q${v * 100} -130 ${v * 160} -50Q${v * 110} -10 ${v * 40} -60Z" ` +
          `fill="#17120f" stroke="${INK}" stroke-width="9"/>` +
          `<circle cx="${v * 102}" cy="-62" r="15" fill="${t.lit ?? '#cfe0ff'}"/>`
      ) +
      [1, 0.72, 0.46, 0.22]
        .map(
          (k, i) =>
            `<ellipse cy="130" rx="${104 * k}" ry="${118 * k}" fill="${mix('#17120f', c, i * 0.22)}" ` +
            `stroke="${i ? mix(c, '#ffffff', 0.4) : INK}" stroke-width="${i ? 6 : 14}"/>`
        )
        .join('') +
      line([[-60, -170], [0, -200], [60, -170]], 11, { color: dark(c, 0.4) })
    );
  },
  // whoever stood still too long: a face in a block of ice
  ice(c, t) {
    return (
      hard(
        [
          [-250, -170], [-150, -290], [40, -320], [230, -240], [270, -20], [236, 240], [110, 330],
          [-130, 320], [-250, 210], [-280, 10],
        ],
        c,
        17
      ) +
      hard([[-150, -290], [40, -320], [60, -230], [-110, -200]], light(c, 0.7), 8) +
      hard([[230, -240], [270, -20], [190, 0], [150, -190]], dark(c, 0.12), 8) +
      hard([[-250, 210], [-130, 320], [-90, 230], [-190, 130]], dark(c, 0.18), 8) +
      fill(
        skull.map(([x, y]) => [x * 0.74, y * 0.74]),
        mix(c, '#35506a', 0.42)
      ) +
      both(
        v =>
          line([[v * 30, -10], [v * 84, 8], [v * 134, -14]], 17) +
          line([[v * 30, -66], [v * 90, -88], [v * 140, -64]], 17)
      ) +
      line([[6, -20], [-12, 60], [18, 72]], 11) +
      `<ellipse cy="140" rx="40" ry="26" fill="#17304a" stroke="${INK}" stroke-width="9"/>` +
      line([[-190, -150], [-90, -40], [-130, 90], [-60, 210]], 9, { color: '#ffffff' }) +
      line([[170, -120], [120, 20], [180, 130]], 7, { color: '#ffffff' }) +
      [[-190, 250, 90], [-120, 300, 120], [120, 310, 110], [190, 260, 80]]
        .map(([x, y, h]) => hard([[x - 26, y], [x + 26, y], [x, y + h]], '#eaf7fb', 10))
        .join('') +
      round(
        [
          [-250, -150], [-170, -270], [-40, -330], [120, -330], [236, -230], [160, -250], [100, -220],
          [20, -270], [-60, -220], [-140, -220], [-190, -150],
        ],
        t.moss ?? '#ffffff',
        13
      )
    );
  },
};
