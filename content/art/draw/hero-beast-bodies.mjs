// Bodies of animals and monsters, for the large picture. Each takes its head, which lies at 0, 0 and in front
// of all else, and reaches down to about 2000.
import { n, smooth } from './core.mjs';
import { both, flame, flip, jagged, put, strokes } from './hero-beast-brush.mjs';
import { item } from './hero-arms.mjs';
import { dark, fill, hard, light, line, shape } from './hero-brush.mjs';
import { DYES, GOLD, INK } from './palette.mjs';

// neck and chest below a head
export const ruff = (coat, belly) =>
  jagged(
    [
      [0, 120], [150, 130], [230, 200], [340, 210], [360, 290], [500, 330], [520, 420], [660, 470],
      [700, 580], [820, 640], [840, 1040], [0, 1040],
    ],
    coat
  ) +
  jagged(
    [[0, 240], [110, 250], [90, 340], [170, 350], [120, 470], [180, 500], [110, 620], [130, 700], [0, 860]],
    belly,
    8
  ) +
  strokes(
    [[[230, 330], [270, 420]], [[320, 420], [350, 520]], [[260, 560], [290, 660]], [[400, 560], [420, 680]]],
    13,
    dark(coat, 0.5)
  );
// a neck or a body along its way, with rings of scales
export const tube = (way, width, colour, scales) => {
  const points = smooth(way, 10);
  let s =
    line(way, width + 30, { taper: [0.8, 0.12], wobble: 0 }) +
    line(way, width, { color: colour, taper: [0.8, 0.1], wobble: 0 });
  points.forEach(([x, y], i) => {
    if (i % 3 || !i || i > points.length - 6) return;
    const [a, e] = points[i - 1],
      an = Math.atan2(y - e, x - a),
      k = width * 0.42 * (1 - (0.55 * i) / points.length);
    s +=
      `<path d="M0 ${n(-k)}Q${n(k * 0.6)} 0 0 ${n(k)}" ` +
      `transform="translate(${n(x)} ${n(y)}) rotate(${n(an * 57.3)})" fill="none" ` +
      `stroke="${i % 2 ? dark(colour, 0.45) : scales}" stroke-width="${n(k * 0.22 + 5)}"/>`;
  });
  return s;
};
const paw = (x, y, coat, k = 1) =>
  put(
    shape([[-130, -40], [-110, -120], [0, -150], [110, -120], [136, -30], [110, 50], [-110, 50]], coat, 16) +
      [-66, 0, 66].map(v => line([[v * 0.8, -60], [v, 30]], 11)).join('') +
      [-90, -30, 30, 90]
        .map(
          v =>
            `<path d="M${v - 16} 40h32l-16 62Z" fill="#f6ecd2" stroke="${INK}" ` +
            `stroke-width="9" stroke-linejoin="round"/>`
        )
        .join(''),
    x,
    y,
    k
  );
// belly: the colour of their light parts; striped: whether they are tigers
export const BODIES = {
  quad(coat, belly, traits, head, striped) {
    const stripes = striped ? (...p) => strokes(p, 42) : () => '';
    const way = [[420, 1200], [820, 1160], [900, 760], [700, 420], [860, 120]];
    return (
      (traits.beast === 'bear'
        ? ''
        : line(way, 170) +
          line(way, 134, { color: coat }) +
          (traits.beast === 'lion'
            ? [0, 1, 2]
                .map(i =>
                  put(
                    hard(
                      smooth(
                        [[0, 60], [-120, -40], [-60, -150], [0, -300], [80, -140], [110, -30], [0, 60]],
                        6
                      ),
                      i % 2 ? '#a23a2c' : '#c8553d',
                      14
                    ),
                    860 + (i - 1) * 90,
                    130,
                    1,
                    (i - 1) * 34
                  )
                )
                .join('')
            : '')) +
      (striped
        ? [[870, 980], [890, 780], [790, 560], [730, 360]]
            .map(([x, y]) => line([[x - 70, y], [x, y + 16], [x + 60, y - 10]], 34))
            .join('')
        : '') +
      shape(
        [
          [-520, 260], [-300, -60], [0, -130], [320, -60], [540, 260], [640, 800], [560, 1300], [-540, 1300],
          [-640, 800],
        ],
        dark(coat, 0.16),
        20
      ) +
      (striped
        ? [[-70, 110], [-40, 70], [10, 40]]
            .map(([y, x]) => line([[-x - 60, y], [0, y + 24], [x + 60, y]], 40))
            .join('') +
          strokes(
            [
              [[160, -90], [190, 10], [170, 80]],
              [[300, -50], [330, 60], [300, 130]],
              [[430, 60], [440, 160], [400, 220]],
            ],
            40
          )
        : '') +
      stripes(
        [[560, 300], [430, 350], [380, 420]],
        [[600, 520], [470, 550], [410, 620]],
        [[620, 760], [500, 770], [450, 830]]
      ) +
      both(side =>
        flip(
          (traits.beast === 'lion' && side > 0
            ? `<circle cx="360" cy="1640" r="230" fill="${GOLD.mid}" stroke="${INK}" stroke-width="20"/>` +
              `<path d="M150 1600Q360 1700 570 1600M200 1480Q360 1560 520 1480M360 1410V1870` +
              `M190 1780Q360 1680 530 1780" fill="none" stroke="#8d231a" stroke-width="22"/>`
            : '') +
            shape(
              [
                [150, 500], [420, 430], [520, 700], [480, 1200],
                [470, traits.beast === 'lion' && side > 0 ? 1380 : 1700],
                [200, traits.beast === 'lion' && side > 0 ? 1380 : 1700], [190, 1200], [110, 800],
              ],
              coat,
              20
            ) +
            paw(336, traits.beast === 'lion' && side > 0 ? 1410 : 1740, coat, 1.25),
          side
        )
      ) +
      (traits.spots
        ? both(side =>
            [
              [560, 420], [590, 640], [600, 860], [440, 620], [400, 900], [440, 1120], [300, 760],
              [300, 1080], [380, 1340], [250, 1300], [560, 1100],
            ]
              .map(
                ([x, y]) =>
                  `<circle cx="${side * x}" cy="${y}" r="34" fill="none" stroke="${INK}" ` +
                  `stroke-width="21" stroke-dasharray="60 24"/>`
              )
              .join('')
          )
        : '') +
      stripes(
        [[496, 860], [400, 890], [330, 880]],
        [[486, 1040], [390, 1070], [320, 1060]],
        [[478, 1220], [380, 1250], [310, 1240]]
      ) +
      jagged(
        [
          [0, 180], [150, 240], [130, 380], [220, 420], [150, 560], [210, 640], [120, 780], [130, 900],
          [0, 1060],
        ],
        belly,
        14
      ) +
      put(head, 0, ['tiger', 'leopard', 'boar'].includes(traits.beast) ? 400 : 60, 1.35)
    );
  },
  fox(coat, belly, traits, head) {
    let s = '';
    for (const i of [-4, 4, -3, 3, -2, 2, -1, 1, 0]) {
      const a = i * 24,
        p = [[0, 0], [-60 * Math.sign(i || 1), -420], [60 * Math.sign(i || 1), -860], [-20, -1260]];
      s += put(
        line(p, 280, { taper: [0.3, 0.05], wobble: 0 }) +
          line(p, 236, { color: coat, taper: [0.3, 0], wobble: 0 }) +
          hard(
            [
              [-112, -880], [-60, -820], [-20, -900], [30, -820], [92, -890], [70, -1090], [-20, -1250],
              [-90, -1080],
            ].map(([x, y]) => [x + (i < 0 ? -16 : 16), y]),
            '#fff8ea',
            10
          ),
        0,
        900,
        1,
        a
      );
    }
    return (
      s +
      shape(
        [
          [-330, 400], [-120, 200], [120, 200], [330, 400], [430, 900], [380, 1500], [-380, 1500], [-430, 900],
        ],
        coat,
        20
      ) +
      both(side =>
        flip(
          shape(
            [[60, 700], [230, 640], [270, 1000], [220, 1660], [60, 1660], [40, 1100]],
            light(coat, 0.08),
            17
          ) + paw(146, 1700, dark(coat, 0.6), 0.82),
          side
        )
      ) +
      jagged(
        [[0, 200], [130, 260], [120, 400], [170, 460], [110, 600], [120, 700], [0, 860]],
        '#fff8ea',
        13
      ) +
      put(head, 0, 60, 1.2)
    );
  },
  giant(coat, belly, traits, head) {
    const up = traits.beast === 'ape';
    return (
      (traits.beast === 'ox' ? put(item('axe', { quality: 4 }), 690, 640, 1.1, 5) : '') +
      shape(
        [
          [-420, 300], [-200, 120], [200, 120], [420, 300], [520, 800], [420, 1300], [460, 1900],
          [-460, 1900], [-420, 1300], [-520, 800],
        ],
        coat,
        20
      ) +
      shape(
        [[-260, 420], [0, 480], [260, 420], [300, 700], [180, 900], [0, 940], [-180, 900], [-300, 700]],
        belly,
        13
      ) +
      line([[0, 490], [0, 900]], 11) +
      line([[-200, 1020], [0, 1060], [200, 1020]], 11) +
      hard([[-460, 1280], [460, 1280], [480, 1420], [-480, 1420]], DYES.cinnabar, 16) +
      hard([[-170, 1420], [170, 1420], [120, 1900], [-120, 1900]], '#c98f4c', 15) +
      put(
        `<circle r="90" fill="${GOLD.mid}" stroke="${INK}" stroke-width="15"/>` +
          `<circle r="44" fill="#b8321f" stroke="${INK}" stroke-width="11"/>`,
        0,
        1350
      ) +
      (up
        ? shape(
            [[-300, 240], [-560, 250], [-800, 60], [-860, -240], [-680, -300], [-560, -40], [-300, 420]],
            light(coat, 0.06),
            20
          ) +
          hard([[-880, -220], [-660, -290], [-690, -400], [-900, -330]], '#6b3f26', 14) +
          shape(
            [[-690, -360], [-880, -310], [-930, -440], [-840, -570], [-690, -550], [-640, -440]],
            belly,
            17
          ) +
          [-860, -800, -740].map(x => line([[x + 10, -430], [x + 20, -550]], 10)).join('')
        : '') +
      [1, -1]
        .filter(v => !up || v > 0)
        .map(v =>
          flip(
            shape(
              [
                [330, 260], [560, 330], [760, 640], [800, 980], [720, 1260], [540, 1240], [560, 960],
                [460, 740],
              ],
              light(coat, 0.06),
              20
            ) +
              line([[600, 440], [700, 660]], 12) +
              hard([[548, 1030], [806, 1050], [780, 1170], [540, 1150]], '#6b3f26', 14) +
              shape(
                [[540, 1200], [720, 1200], [780, 1320], [700, 1450], [560, 1440], [500, 1320]],
                belly,
                17
              ) +
              [580, 640, 700].map(x => line([[x, 1330], [x - 6, 1430]], 10)).join(''),
            v
          )
        )
        .join('') +
      put(head, 0, 20, 1.15)
    );
  },
  coil(coat, belly, traits, head) {
    let s = '';
    [[0, 1640, 760, 200], [-40, 1400, 640, 180], [30, 1180, 520, 160]].forEach(([x, y, w, r]) => {
      s +=
        `<ellipse cx="${x}" cy="${y}" rx="${w}" ry="${r}" fill="${coat}" stroke="${INK}" stroke-width="20"/>` +
        `<path d="M${x - w * 0.9} ${y + r * 0.36}Q${x} ${y + r * 1.3} ${x + w * 0.9} ${y + r * 0.36}" ` +
        `fill="none" stroke="${belly}" stroke-width="46"/>`;
      for (let i = -5; i <= 5; i++)
        s +=
          `<path d="M${x + i * w * 0.16} ${y + r * 0.1 - Math.abs(i) * 6}l40 -44l40 44l-40 44` +
          `Z" fill="${dark(coat, 0.45)}"/>`;
    });
    return (
      tube([[620, 1500], [960, 1300], [1060, 960], [900, 760], [1000, 560]], 120, coat, belly) +
      s +
      tube(
        [[60, 1180], [-330, 1000], [-300, 640], [60, 520], [120, 260], [0, 60]].reverse(),
        300,
        coat,
        belly
      ).replace('taper', 'taper') +
      put(head, 0, 20, 1.3)
    );
  },
  squat(coat, belly, traits, head, striped, kind) {
    if (kind === 'toad')
      return (
        both(side =>
          flip(
            shape([[300, 700], [640, 560], [800, 900], [700, 1300], [400, 1300]], dark(coat, 0.14), 20) +
              put(
                shape(
                  [
                    [-60, -60], [60, -60], [190, 60], [120, 90], [60, 60], [0, 110], [-60, 60], [-130, 90],
                    [-190, 40],
                  ],
                  coat,
                  16
                ),
                640,
                1360,
                1.3
              ),
            side
          )
        ) +
        shape(
          [[-560, 460], [0, 140], [560, 460], [620, 900], [440, 1340], [-440, 1340], [-620, 900]],
          coat,
          20
        ) +
        shape(
          [[-360, 560], [0, 460], [360, 560], [420, 900], [260, 1260], [-260, 1260], [-420, 900]],
          belly,
          13
        ) +
        both(side =>
          flip(
            shape([[240, 760], [440, 720], [440, 1080], [360, 1420], [220, 1420], [260, 1080]], coat, 18) +
              put(
                shape(
                  [
                    [-50, -60], [50, -60], [150, 60], [80, 70], [40, 40], [0, 90], [-40, 40], [-90, 70],
                    [-150, 50],
                  ],
                  coat,
                  16
                ),
                300,
                1450,
                1.2
              ),
            side
          )
        ) +
        [[-480, 640], [470, 620], [-540, 860], [520, 880]]
          .map(
            ([x, y]) =>
              `<circle cx="${x}" cy="${y}" r="44" fill="${dark(coat, 0.25)}" stroke="${INK}" stroke-width="11"/>`
          )
          .join('') +
        put(head, 0, 220, 1.5)
      );
    return (
      put(`<ellipse cy="1080" rx="900" ry="120" fill="${INK}" opacity=".16"/>`, 0, 0) +
      (kind === 'bat'
        ? shape(
            [[-150, 400], [150, 400], [200, 800], [60, 1120], [-60, 1120], [-200, 800]],
            dark(coat, 0.1),
            18
          )
        : '') +
      (kind === 'spider'
        ? shape(
            [[-420, 260], [0, -280], [420, 260], [300, 560], [-300, 560]].map(([x, y]) => [x, y - 60]),
            dark(coat, 0.2),
            20
          )
        : '') +
      (kind === 'turtle'
        ? both(side =>
            flip(
              shape([[330, 560], [640, 560], [720, 900], [660, 1080], [440, 1080], [380, 800]], coat, 20),
              side
            )
          )
        : '') +
      put(head, 0, 420, 1.95)
    );
  },
  wings(coat, belly, traits, head) {
    const feather = (x, y, a, L, k) =>
      put(
        hard(smooth([[-52, 0], [-66, L * 0.6], [0, L], [66, L * 0.6], [52, 0]], 5), k, 13) +
          line([[0, 20], [0, L - 40]], 8),
        x,
        y,
        1,
        a
      );
    let s = '';
    for (const v of [1, -1]) {
      let w = '';
      for (let i = 0; i < 9; i++)
        w += feather(980 - i * 86, -250 + i * 70, -52 + i * 6, 780 - i * 36, dark(coat, 0.3));
      for (let i = 0; i < 8; i++)
        w += feather(860 - i * 84, -200 + i * 66, -46 + i * 6, 420, i % 2 ? coat : light(coat, 0.12));
      w += shape(
        [[180, 420], [420, 60], [800, -300], [1060, -330], [980, -160], [700, 60], [420, 460]],
        light(coat, 0.18),
        18
      );
      s += `<g transform="scale(.68 1.08)">${flip(w, v)}</g>`;
    } // narrow enough for the bird to fill its picture
    return (
      [-2, 2, -1, 1, 0].map(i => feather(i * 70, 1180, -i * 9, 560, dark(coat, 0.25))).join('') +
      s +
      shape(
        [[-240, 260], [0, 160], [240, 260], [330, 700], [220, 1160], [0, 1300], [-220, 1160], [-330, 700]],
        coat,
        20
      ) +
      [0, 1, 2, 3, 4]
        .flatMap(r =>
          [-2, -1, 0, 1, 2].map(
            i =>
              `<path d="M${i * 100 + (r % 2 ? 50 : 0) - 44} ${460 + r * 130}q44 90 88 0" fill="none" ` +
              `stroke="${light(coat, 0.4)}" stroke-width="12"/>`
          )
        )
        .join('') +
      both(side =>
        flip(
          shape([[60, 1140], [210, 1080], [230, 1300], [120, 1400]], dark(coat, 0.1), 16) +
            [-60, 0, 60]
              .map(x =>
                hard(
                  [
                    [130 + x * 0.4, 1380], [170 + x * 0.4, 1380], [160 + x * 1.5, 1560], [130 + x * 1.4, 1500],
                  ],
                  '#e0a63a',
                  11
                )
              )
              .join(''),
          side
        )
      ) +
      put(head, 0, 60, 1.15)
    );
  },
  drake(coat, belly, traits, head) {
    const mane = traits.mane,
      body = [
        [0, 200], [-420, 420], [-720, 800], [-420, 1160], [160, 1130], [640, 1240], [760, 1600], [320, 1860],
        [-260, 1800], [-760, 2000],
      ],
      points = smooth(body, 10);
    let s = '';
    points.forEach(([x, y], i) => {
      if (i % 4 === 2 && i < points.length - 8) {
        const [a, b] = points[i - 1],
          an = Math.atan2(y - b, x - a) * 57.3;
        const w = 1 - 0.62 * Math.max(0, i / points.length - 0.25);
        s +=
          put(hard([[-64, -110 * w], [30, -250 * w], [64, -110 * w]], mane, 13), x, y, 1, an) +
          put(hard([[-64, 110 * w], [30, 230 * w], [64, 110 * w]], dark(mane, 0.12), 13), x, y, 1, an);
      }
    });
    const claw = (x, y, a) =>
      put(
        line([[0, 0], [70, 130], [20, 260]], 130, { taper: [0.8, 0.6] }) +
          line([[0, 0], [70, 130], [20, 260]], 98, { color: coat, taper: [0.8, 0.6] }) +
          [-80, -20, 40, 100]
            .map(
              (v, i) =>
                hard(
                  smooth(
                    [[v - 34, 250], [v + 20, 250], [v + 34, 340], [v - 10 + i * 10, 430], [v - 20, 340]],
                    4
                  ),
                  i ? coat : light(coat, 0.2),
                  11
                ) + hard([[v - 14, 386], [v + 26, 386], [v - 16 + i * 12, 490]], '#f6ecd2', 8)
            )
            .join(''),
        x,
        y,
        1,
        a
      );
    const cloud = (x, y, k) =>
      put(
        `<path d="M-260 60Q-330 -50 -200 -70Q-190 -180 -60 -150Q20 -240 120 -140Q260 -150 240 -30` +
          `Q330 40 230 70Z" fill="${traits.fire ? '#e9a36a' : '#f3f6f0'}" stroke="${INK}" stroke-width="14"/>` +
          `<path d="M-150 20Q-160 -70 -70 -60Q-10 -40 -50 0M60 20Q50 -80 140 -60Q190 -30 150 10" ` +
          `fill="none" stroke="${traits.fire ? '#8d3a1e' : '#7fa0a6'}" ` +
          `stroke-width="13" stroke-linecap="round"/>`,
        x,
        y,
        k
      );
    return (
      s +
      claw(540, 1180, -46) +
      claw(-560, 660, 62) +
      line(body, 330, { taper: [0.8, 0.1], wobble: 0 }) +
      tube(body, 286, coat, belly) +
      cloud(620, 840, 1.15) +
      cloud(-640, 1480, 1.25) +
      claw(-150, 1190, 14) +
      claw(330, 260, -40) +
      (traits.fire
        ? flame(-760, 520, 240) + flame(800, 1130, 260) + flame(-500, 1000, 200)
        : put(
            `<circle r="96" fill="#fff8e4" stroke="${INK}" stroke-width="17"/>` +
              `<circle r="60" fill="#cfe9ee"/><circle cx="-26" cy="-30" r="18" fill="#ffffff"/>`,
            690,
            560
          ) +
          flame(640, 480, 150, '#e0a63a', -24) +
          flame(740, 480, 150, '#e0a63a', 24)) +
      put(head, 0, 60, 1.42)
    );
  },
  // on the move, seen from the side, the head turned to us
  prowl(coat, belly, traits, head) {
    const kind = traits.beast,
      hoof = ['goat', 'boar'].includes(kind),
      low = ['rat', 'lizard'].includes(kind) ? 190 : 0,
      bulk = kind === 'boar' ? 70 : 0,
      shaded = dark(coat, 0.22);
    const leg = (x, y, len, col, back) =>
      shape(
        [
          [x - 110, y], [x + 120, y - 10], [x + (back ? 150 : 80), y + len * 0.42], [x + 66, y + len],
          [x - 76, y + len], [x - (back ? 10 : 90), y + len * 0.46],
        ],
        col,
        20
      ) +
      (hoof
        ? hard(
            [[x - 84, y + len - 30], [x + 74, y + len - 30], [x + 92, y + len + 96], [x - 102, y + len + 96]],
            '#3a302c',
            15
          )
        : paw(x - 16, y + len + 24, col, 0.92));
    const tail = {
      wolf: [[780, 620], [1000, 700], [1080, 980], [980, 1240]],
      leopard: [[800, 560], [1040, 500], [1120, 240], [1000, 60]],
      rat: [[760, 860], [1060, 980], [1160, 760], [1010, 560], [1130, 380]],
      lizard: [[760, 820], [1060, 900], [1200, 700], [1080, 480], [880, 470]],
    }[kind] ?? [[800, 560], [930, 520], [960, 640]];
    const thick = { wolf: 250, lizard: 150, rat: 66, leopard: 110 }[kind] ?? 90;
    return (
      line(tail, thick + 34, { taper: [0.5, 0.1], wobble: 0 }) +
      line(tail, thick, { color: kind === 'rat' ? '#dba595' : coat, taper: [0.5, 0.06], wobble: 0 }) +
      leg(60, 1000 + low, 560 - low, shaded) +
      leg(820, 940 + low, 620 - low, shaded, 1) +
      shape(
        [
          [-420, 520 + low], [-120, 300 + low - bulk], [300, 330 + low - bulk], [680, 380 + low],
          [900, 600 + low], [900, 920 + low], [640, 1080 + low], [240, 1060 + low + bulk],
          [-140, 1110 + low + bulk], [-430, 920 + low],
        ],
        coat,
        20
      ) +
      fill(
        [
          [-300, 1000 + low], [0, 1000 + low], [320, 970 + low], [620, 1000 + low], [240, 1050 + low + bulk],
          [-140, 1100 + low + bulk],
        ],
        belly
      ) +
      (kind === 'lizard'
        ? [-60, 120, 300, 480, 650]
            .map(x =>
              hard(
                [[x - 60, 350 + low], [x + 10, 190 + low], [x + 70, 362 + low]],
                traits.lit ?? '#ff8a3a',
                14
              )
            )
            .join('')
        : '') +
      (traits.spots
        ? [
            [60, 470], [230, 430], [420, 470], [600, 520], [140, 640], [340, 640], [540, 700], [740, 640],
            [250, 830], [470, 860], [690, 830],
          ]
            .map(
              ([x, y]) =>
                `<circle cx="${x}" cy="${y}" r="38" fill="none" stroke="${INK}" stroke-width="22" ` +
                `stroke-dasharray="64 26"/>`
            )
            .join('')
        : '') +
      line([[560, 470 + low], [700, 620 + low], [680, 880 + low]], 14, { taper: [0.1, 0.4] }) +
      line([[120, 400 + low], [300, 380 + low], [460, 410 + low]], 11, {
        color: light(coat, 0.4),
        opacity: 0.7,
      }) +
      leg(-190, 1010 + low, 570 - low, coat) +
      leg(590, 920 + low, 660 - low, coat, 1) +
      (kind === 'wolf'
        ? jagged(
            [[0, 300], [190, 360], [160, 520], [250, 600], [150, 720], [170, 860], [0, 1010]].map(
              ([x, y]) => [x, y]
            ),
            belly,
            13
          ).replace('<path', '<path transform="translate(-330 0)"')
        : '') +
      put(head, -330, 480 + low * 0.8, 1.16)
    );
  },
  // a heavy body on two flippers
  slug(coat, belly, traits, head) {
    return (
      shape(
        [
          [-420, 300], [-120, 60], [240, 120], [560, 500], [880, 900], [1120, 1180], [1010, 1440],
          [700, 1460], [-360, 1460], [-560, 1100], [-540, 640],
        ],
        coat,
        20
      ) +
      shape(
        [[-330, 700], [0, 620], [260, 760], [330, 1120], [200, 1420], [-300, 1420], [-430, 1060]],
        belly,
        12
      ) +
      shape(
        [[1010, 1240], [1300, 1040], [1340, 1240], [1250, 1340], [1380, 1480], [1120, 1500], [960, 1400]],
        dark(coat, 0.2),
        18
      ) +
      both(side =>
        put(
          flip(
            shape(
              [[40, 900], [330, 960], [520, 1300], [640, 1480], [330, 1520], [120, 1400]],
              dark(coat, 0.1),
              18
            ),
            side
          ),
          -60,
          20
        )
      ) +
      [[-60, 760], [60, 880], [-160, 900]]
        .map(([x, y]) => line([[x, y], [x + 90, y + 16]], 11, { color: dark(coat, 0.3) }))
        .join('') +
      put(head, -60, 240, 1.3)
    );
  },
  // long legs in shallow water
  wader(coat, belly, traits, head) {
    return (
      `<ellipse cx="60" cy="1900" rx="700" ry="110" fill="#8fc0c6" opacity=".75"/>` +
      [[-60, 40], [180, 60]]
        .map(
          ([x, b]) =>
            line([[x, 1180], [x + b, 1540], [x - 10, 1890]], 62) +
            line([[x, 1180], [x + b, 1540], [x - 10, 1890]], 32, { color: '#b5674d' }) +
            line([[x - 130, 1900], [x - 10, 1880], [x + 130, 1910]], 34)
        )
        .join('') +
      shape(
        [
          [-420, 560], [-120, 420], [300, 520], [720, 800], [1080, 1160], [700, 1180], [240, 1240],
          [-220, 1160], [-440, 860],
        ],
        coat,
        20
      ) +
      shape(
        [[-160, 640], [260, 620], [700, 880], [1120, 1240], [720, 1160], [200, 1060], [-120, 880]],
        light(coat, 0.1),
        16
      ) +
      [[620, 960, 26], [720, 1020, 18], [800, 1100, 8], [520, 960, 36]]
        .map(([x, y, a]) => put(hard([[0, -50], [420, -20], [0, 60]], '#2d2a33', 12), x, y, 1, a))
        .join('') +
      line([[-60, 760], [240, 760], [560, 930]], 12, { color: dark(coat, 0.3) }) +
      put(head, -240, 110, 1.12)
    );
  },
  rock(coat, belly, traits, head) {
    const slab = (q, k) => hard(q, k, 19);
    return (
      both(side =>
        flip(
          slab(
            [[120, 1180], [400, 1160], [440, 1500], [430, 1900], [120, 1900]],
            dark(coat, 0.2 + (side > 0 ? 0.1 : 0))
          ) +
            slab(
              [[90, 1880], [450, 1880], [560, 2080], [540, 2300], [70, 2300]],
              dark(coat, 0.2 + (side > 0 ? 0.1 : 0))
            ),
          side
        )
      ) +
      slab(
        [[-420, 320], [-120, 260], [160, 250], [440, 330], [500, 700], [330, 900], [-340, 910], [-510, 680]],
        coat
      ) +
      slab([[-340, 880], [330, 870], [400, 1200], [-390, 1210]], dark(coat, 0.22)) +
      line([[-180, 420], [-60, 560], [-120, 760]], 15) +
      line([[200, 500], [120, 640], [200, 800]], 15) +
      put(
        `<path d="M0 -110L90 0L0 110L-90 0Z" fill="${traits.lit ?? '#ffb52e'}" ` +
          `stroke="${INK}" stroke-width="17"/>`,
        0,
        620
      ) +
      both(side =>
        flip(
          slab([[400, 260], [640, 210], [820, 420], [760, 640], [480, 620]], light(coat, 0.12)) +
            slab([[560, 620], [800, 610], [840, 960], [600, 990]], dark(coat, 0.08)) +
            slab(
              [[540, 960], [860, 940], [960, 1180], [860, 1400], [600, 1390], [500, 1180]],
              side > 0 ? dark(coat, 0.18) : coat
            ) +
            line([[680, 1180], [690, 1380]], 13) +
            line([[780, 1170], [800, 1370]], 13) +
            hard(
              smooth([[420, 260], [640, 200], [800, 380], [700, 330], [620, 290], [520, 320]], 4),
              traits.moss ?? '#5f8a5a',
              13
            ),
          side
        )
      ) +
      put(head, 0, 40, 1.15)
    );
  },
};
