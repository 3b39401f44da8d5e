// What tells one beast from others of its kind, worn on the head (its middle is 0,0, it is about 560 wide).
import { mix } from './core.mjs';
import { GOLD, INK } from './palette.mjs';
import { fill, hard, line, shape } from './hero-brush.mjs';

// where the brow ends and things can lie
const TOP = {
  toad: -140,
  stone: -250,
  bear: -236,
  wolf: -196,
  crane: -176,
  rat: -190,
  snake: -176,
  lion: -170,
  turtle: -318,
  crow: -226,
};
const at = (x, y, body, turn = 0) => `<g transform="translate(${x} ${y}) rotate(${turn})">${body}</g>`;
const disc = (x, y, r, colour, edge = 9) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${colour}" stroke="${INK}" stroke-width="${edge}"/>`;
const stroke = (path, colour, width) =>
  `<path d="${path}" fill="none" stroke="${INK}" stroke-width="${width + 14}" stroke-linecap="round"/>` +
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>`;

const SIGNS = {
  crown: top =>
    at(
      0,
      top,
      hard(
        [[-120, 20], [-140, -110], [-70, -50], [0, -150], [70, -50], [140, -110], [120, 20]],
        GOLD.mid,
        14
      ) +
        disc(0, -40, 24, '#b8321f') +
        disc(-72, -22, 13, '#5d918a', 7) +
        disc(72, -22, 13, '#5d918a', 7)
    ),
  pins: top =>
    at(
      0,
      top,
      stroke('M-170 -70L150 10', GOLD.mid, 14) +
        [-60, 0, 60].map(x => disc(x, -70 - (x ? 0 : 26), 42, '#d98aa0')).join('') +
        disc(-170, -70, 22, '#b8321f')
    ),
  towel: top =>
    at(
      0,
      top,
      shape([[-170, 20], [-180, -70], [0, -100], [180, -70], [170, 20], [0, -6]], '#fbf6ea', 14) +
        line([[-166, -20], [0, -50], [166, -20]], 14, { color: '#5d86a0', taper: [1, 1] })
    ),
  // herbs that somebody has boiled out
  herbs: top =>
    at(
      0,
      top,
      [[-70, -40], [0, 0], [70, 40]]
        .map(([x, turn]) =>
          at(
            x,
            0,
            shape([[0, 30], [-44, -50], [0, -170], [44, -50]], '#5d8a4e', 13) + line([[0, 10], [0, -120]], 8),
            turn
          )
        )
        .join('') +
        disc(-30, 6, 26, '#a5522a') +
        disc(40, 10, 20, '#c98f3e')
    ),
  steam: top =>
    [-130, 0, 130].map(x => stroke(`M${x} ${top - 30}q-50 -50 0 -100q50 -50 0 -100`, '#f6efe0', 24)).join(''),
  snow: top =>
    at(
      0,
      top,
      shape(
        [
          [-190, 50], [-170, -40], [-60, -80], [70, -76], [180, -30], [196, 56], [120, 20], [60, 64], [0, 16],
          [-70, 70], [-120, 22],
        ],
        '#ffffff',
        14
      )
    ),
  // a guard's collar
  collar: () =>
    line([[-230, 300], [0, 372], [230, 300]], 84, { taper: [1, 1] }) +
    line([[-230, 300], [0, 372], [230, 300]], 58, { color: '#8d2a1c', taper: [1, 1] }) +
    [[-150, 334], [-50, 362], [50, 362], [150, 334]]
      .map(([x, y]) => hard([[x - 24, y + 16], [x, y - 50], [x + 24, y + 16]], '#c9ced0', 9))
      .join(''),
  helmet: top =>
    at(
      0,
      top,
      shape([[-170, 90], [-130, -30], [0, -90], [130, -30], [170, 90], [0, 40]], '#7d838a', 15) +
        hard([[-22, 60], [0, -150], [22, 60]], GOLD.mid, 12) +
        line([[-160, 84], [0, 34], [160, 84]], 20, { color: GOLD.mid, taper: [1, 1] })
    ),
  patch: () => line([[-220, -190], [60, -70], [190, 20]], 24) + disc(44, -74, 58, '#4a2a22', 13),
  scar: () =>
    line([[-190, -130], [-130, 0], [-150, 110]], 24, { color: '#b5473a' }) +
    [[-170, -70], [-136, 10], [-146, 70]]
      .map(([x, y]) => line([[x - 36, y + 8], [x + 36, y - 8]], 12, { color: '#b5473a' }))
      .join(''),
  moss: top =>
    [[-120, top + 10], [0, top - 24], [130, top + 16], [-230, 120], [220, 150]]
      .map(([x, y]) =>
        shape(
          [
            [x - 80, y + 10], [x - 50, y - 50], [x, y - 66], [x + 60, y - 46], [x + 84, y + 12],
            [x + 40, y + 46], [x, y + 22], [x - 44, y + 50],
          ],
          '#5f8a5a',
          12
        )
      )
      .join(''),
  // upside down in dry years, the right way up when it rains
  boat: top =>
    at(
      20,
      top + 30,
      shape(
        [[-330, -96], [-210, 40], [0, 66], [210, 40], [330, -96], [170, -50], [0, -36], [-170, -50]],
        '#8a5a35',
        16
      ) +
        line([[-250, -30], [0, 18], [250, -30]], 12, { color: '#5b3a26' }) +
        shape([[-130, -44], [-120, -150], [0, -190], [120, -150], [130, -44], [0, -30]], '#d9b36a', 15) +
        [-60, 0, 60].map(x => line([[x, -170], [x * 1.1, -46]], 9, { color: '#8a6a2e' })).join('')
    ),
  lava: () =>
    [
      [[-250, -70], [-170, -130], [-90, -90], [0, -150]],
      [[0, -150], [100, -80], [180, -130], [270, -50]],
      [[-40, -270], [0, -150], [-20, -10]],
    ]
      .map(p => line(p, 38, { taper: [0.3, 0.3] }) + line(p, 22, { color: '#ff9a3a', taper: [0.3, 0.3] }))
      .join(''),

  // statues: what was done to them
  threads: () =>
    [[-170, -120], [-60, 60], [90, 210], [230, 40]]
      .map(
        ([a, b]) =>
          line([[-236, a], [0, (a + b) / 2 + 26], [236, b]], 26) +
          line([[-236, a], [0, (a + b) / 2 + 26], [236, b]], 14, { color: '#c8321f', taper: [1, 1] })
      )
      .join(''),
  needles: () =>
    [[-150, -150, -30], [0, -220, 0], [150, -150, 30], [-190, 110, -70], [190, 110, 70]]
      .map(([x, y, turn]) =>
        at(x, y, stroke('M0 0V-130', '#e3e6e6', 9) + disc(0, -136, 17, '#b8321f', 8), turn)
      )
      .join(''),
  holes: () =>
    [
      [-140, -200], [-50, -226], [50, -226], [140, -200], [-180, -120], [-70, -130], [70, -130], [180, -120],
      [-200, 110], [-130, 140], [130, 140], [200, 110], [-120, 270], [0, 262], [120, 270],
    ]
      .map(([x, y]) => disc(x, y, 17, '#ffd35c', 12))
      .join(''),
  fate: () =>
    disc(0, -130, 92, '#f3ecdd', 14) +
    `<path d="M0 -222A92 92 0 0 1 0 -38A46 46 0 0 1 0 -130A46 46 0 0 0 0 -222Z" fill="${INK}"/>` +
    `<circle cy="-176" r="13" fill="${INK}"/><circle cy="-84" r="13" fill="#f3ecdd"/>`,
  stele: () =>
    hard([[-110, -40], [-110, -300], [-60, -350], [60, -350], [110, -300], [110, -40]], '#d3ccba', 15) +
    [-50, 0, 50]
      .map(x => `<path d="M${x} -290V-80" stroke="#6d6252" stroke-width="17" stroke-dasharray="40 16"/>`)
      .join(''),
  lock: () =>
    stroke('M-54 -150V-220Q0 -300 54 -220V-150', '#c9ced0', 20) +
    hard([[-100, -170], [100, -170], [100, -40], [-100, -40]], GOLD.mid, 14) +
    disc(0, -116, 17, INK) +
    `<path d="M0 -110V-66" stroke="${INK}" stroke-width="18"/>`,
  waves: () =>
    [1, -1]
      .flatMap(side =>
        [300, 370].map((x, i) =>
          stroke(
            `M${side * x} ${-110 - i * 50}Q${side * (x + 80)} 20 ${side * x} ${150 + i * 50}`,
            '#dfe8ff',
            16
          )
        )
      )
      .join(''),
  cloud: top =>
    at(
      0,
      top,
      fill(
        [[-190, 20], [-150, -60], [-60, -50], [0, -110], [90, -60], [170, -50], [190, 20]],
        '#ffffff',
        `stroke="${INK}" stroke-width="13"`
      )
    ),
  // green from rain, where bronze is touched by nobody
  patina: () =>
    [[-150, -170], [120, -190], [-210, 60], [190, 90], [-60, 210]]
      .map(([x, y]) =>
        fill(
          [[x - 46, y], [x - 16, y - 30], [x + 30, y - 20], [x + 44, y + 14], [x, y + 30]],
          '#6fa58c',
          'opacity=".85"'
        )
      )
      .join(''),
  // fire that comes off somebody who is made of it
  breath: () =>
    [[-190, -190, -40, 150], [-60, -250, -10, 190], [90, -230, 14, 150], [-250, -20, -70, 130]]
      .map(([x, y, turn, h]) =>
        at(
          x,
          y,
          shape([[0, 20], [-50, -40], [-30, -h * 0.6], [10, -h], [30, -h * 0.5], [54, -30]], '#e0562c', 12) +
            fill([[0, 8], [-24, -36], [6, -h * 0.6], [28, -30]], '#ffd35c'),
          turn
        )
      )
      .join(''),
  frost: top =>
    [-110, -40, 40, 110]
      .map((x, i) =>
        hard([[x - 26, top + 30], [x + 26, top + 30], [x, top + 100 + (i % 2) * 26]], '#eaf7fb', 10)
      )
      .join('') +
    shape(
      [[-170, top + 40], [-120, top - 30], [0, top - 50], [120, top - 30], [170, top + 40], [0, top + 16]],
      '#ffffff',
      13
    ),
  bones: () =>
    line([[-220, 290], [0, 366], [220, 290]], 17, { color: '#6b3f26', taper: [1, 1] }) +
    [-160, -90, 0, 90, 160]
      .map(x =>
        hard(
          [
            [x - 17, 318 + (170 - Math.abs(x)) * 0.24], [x + 17, 318 + (170 - Math.abs(x)) * 0.24],
            [x, 396 + (170 - Math.abs(x)) * 0.24],
          ],
          '#f6ecd2',
          10
        )
      )
      .join(''),
  fringe: () =>
    [-150, -90, -30, 30, 90, 150]
      .map((x, i) =>
        shape(
          [
            [x - 46, -236], [x + 46, -236], [x + 30, -120 + (i % 2) * 40], [x - 6, -50 + (i % 3) * 26],
            [x - 34, -120],
          ],
          i % 2 ? '#fffaf0' : '#e2d8c6',
          12
        )
      )
      .join(''),
  stars: () =>
    [[0, -150, 1], [-70, -196, 0.6], [70, -196, 0.6]]
      .map(([x, y, k]) =>
        hard(
          [...Array(10).keys()].map(i => {
            const a = (i * 36 - 90) / 57.3,
              r = (i % 2 ? 17 : 42) * k;
            return [x + Math.cos(a) * r, y + Math.sin(a) * r];
          }),
          GOLD.mid,
          8
        )
      )
      .join(''),
  petal: () =>
    [0, 72, 144, 216, 288]
      .map(
        turn =>
          `<g transform="translate(0 -110) rotate(${turn})"><ellipse cy="-36" rx="26" ry="36" ` +
          `fill="${mix('#d9607a', '#ffffff', 0.3)}" stroke="${INK}" stroke-width="8"/></g>`
      )
      .join('') + disc(0, -110, 16, GOLD.mid, 7),
};

// beast: its kind; sign: one word or several
export const signs = (beast, sign = '') =>
  sign
    .split(' ')
    .filter(Boolean)
    .map(s => SIGNS[s](TOP[beast] ?? -200))
    .join('');
