// Hats, helmets, crowns and flowers. They lie round the skull, so one drawing serves all views.
import { mix, n, smooth } from './core.mjs';
import { DEGREE, dark, fill, flower, gem, hard, line, sides, strip, tail } from './hero-brush.mjs';
import { DYES, GOLD, INK } from './palette.mjs';

const CLOSED = 'bamboo gauze scholar official helmet fur wrap hood horns kettle plumes'.split(' ');
// Under such a hat no hair can be tied up.
export const hidesKnot = hat => CLOSED.includes(hat);
export const coversBrow = hat => hidesKnot(hat) || ['band', 'five', 'chain'].includes(hat);

// x: the middle of the skull; r: half its width; brow: the middle of the forehead; trim and robe: colours of
// cloth
const HATS = {
  bamboo: ({ x, straw }) =>
    `<path d="M${x - 420} 420Q${x - 200} 250 ${x - 30} 120Q${x} 96 ${x + 30} 120` +
    `Q${x + 200} 250 ${x + 420} 420Q${x} 500 ${x - 420} 420Z" fill="${straw}" ` +
    `stroke="${INK}" stroke-width="15"/>` +
    [-320, -210, -100, 0, 100, 210, 320]
      .map(v =>
        line([[x + v * 0.06, 130], [x + v * 0.55, 280], [x + v, 434 + (1 - Math.abs(v) / 320) * 24]], 8, {
          color: mix(straw, '#2a1408', 0.5),
          taper: [0.4, 0.8],
        })
      )
      .join('') +
    line([[x - 230, 330], [x, 364], [x + 230, 330]], 8, { color: mix(straw, '#2a1408', 0.5) }) +
    line([[x - 400, 424], [x, 486], [x + 400, 424]], 14, { color: dark(straw), taper: [0.4, 0.4] }),
  gauze({ x, trim, straw, brim }) {
    const veil = mix(trim, '#fff6ea', 0.74);
    return (
      `<path d="M${x - 330} 350L${x - 350} 1020Q${x - 250} 1060 ${x - 190} 1000L${x - 170} 380Z` +
      `M${x + 330} 350L${x + 350} 1020Q${x + 250} 1060 ${x + 200} 1000L${x + 180} 380Z" ` +
      `fill="${veil}" opacity=".8" stroke="${INK}" stroke-width="9"/>` +
      [-300, -240, 230, 300]
        .map(v => line([[x + v, 400], [x + v * 1.03, 960]], 6, { color: dark(veil), opacity: 0.5 }))
        .join('') +
      brim(340, 366, 74, straw) +
      `<path d="M${x - 130} 330Q${x - 110} 190 ${x} 180Q${x + 110} 190 ${x + 130} 330` +
      `Q${x} 366 ${x - 130} 330Z" fill="${straw}" stroke="${INK}" stroke-width="13"/>` +
      strip([[x - 128, 316], [x, 350], [x + 128, 316]], 22, trim) +
      line([[x - 340, 346], [x, 402], [x + 340, 346]], 9, { color: mix(straw, '#2a1408', 0.5) })
    );
  },
  scholar: ({ x, r, trim, robe, brow, rim }) =>
    tail([[x - r + 20, 330], [x - r - 60, 420], [x - r - 40, 620], [x - r - 90, 800]], 46, robe) +
    hard(
      smooth([...rim(396, 352), [x + r - 10, 200], [x + 60, 120], [x - r + 30, 140], [x - r - 14, 396]], 8),
      dark(robe),
      14
    ) +
    strip(rim(388, 346), 34, trim) +
    line([[x + 70, 130], [x + 40, 220], [x + 60, 330]], 10) +
    gem(brow, 352, 22, '#5d918a'),
  official: ({ x, r, brow, jewel, rim }) =>
    sides(
      side =>
        `<path d="M${x + side * 190} 316L${x + side * 250} 296H${x + side * 440}` +
        `Q${x + side * 476} 318 ${x + side * 440} 340H${x + side * 250}Z" fill="#2d2a30" ` +
        `stroke="${INK}" stroke-width="12"/>`
    ) +
    hard(
      smooth(
        [
          ...rim(398, 356), [x + r, 270], [x + 120, 244], [x + 100, 130], [x - 20, 104], [x - 130, 140],
          [x - r + 4, 270], [x - r - 14, 398],
        ],
        8
      ),
      '#343139',
      14
    ) +
    line([[x - r + 10, 282], [x, 244], [x + r - 10, 282]], 10, { color: '#6d6872' }) +
    gem(brow, 318, 26, jewel),
  helmet: ({ traits, skull, x, r, trim, brow, metal, iron, rim }) =>
    tail(
      [[x, 150], [x - 60, 40], [x - 220, 60], [x - 320, 220], [x - 300, 380]],
      84,
      traits.robe === 'cinnabar' ? '#c98f3e' : mix(trim, '#b8321f', 0.5)
    ) +
    sides(side =>
      side > 0 && skull.yaw > 20
        ? ''
        : hard(
            smooth(
              [
                [x + side * (r - 4), 390], [x + side * (r + 30), 560], [x + side * (r - 20), 700],
                [x + side * (r - 70), 560],
              ],
              6
            ),
            dark(iron),
            13
          )
    ) +
    hard(
      smooth(
        [
          ...rim(410, 368), [x + r, 290], [x + 110, 180], [x, 140], [x - 110, 180], [x - r - 2, 290],
          [x - r - 14, 410],
        ],
        8
      ),
      iron,
      15
    ) +
    strip([[x - r, 396], [x - r * 0.5, 356], [x + r * 0.5, 356], [x + r, 396]], 34, metal) +
    `<path d="M${brow} 250L${brow + 30} 330L${brow} 384L${brow - 30} 330Z" fill="${metal}" ` +
    `stroke="${INK}" stroke-width="10"/>` +
    line([[x, 150], [x - 70, 240], [x - 90, 350]], 8, { color: '#c9ced0' }) +
    gem(x, 142, 24, metal),
  fur({ traits, x, r, robe, brow, jewel }) {
    // a ragged ring, its lower edge from left to right and its upper one back
    const lower = Array.from({ length: 21 }, (_, i) => [
      x - r - 34 + (i / 20) * (2 * r + 68),
      392 - Math.sin((i / 20) * Math.PI) * 34 + (i % 2 ? 22 : 0),
    ]);
    const upper = Array.from({ length: 21 }, (_, i) => [
      x - r - 30 + (i / 20) * (2 * r + 60),
      290 - Math.sin((i / 20) * Math.PI) * 40 - (i % 2 ? 22 : 0),
    ]);
    return (
      hard(
        smooth([[x - r, 320], [x - 120, 160], [x + 20, 120], [x + 130, 170], [x + r, 320]], 8),
        mix(robe, '#5b3a26', 0.62),
        14
      ) +
      hard([...lower, ...upper.reverse()], traits.quality >= 3 ? '#ece4d3' : '#8a6242', 12) +
      gem(brow, 316, 22, jewel) +
      tail([[x - r + 10, 380], [x - r - 40, 520], [x - r - 10, 700]], 52, '#ece4d3')
    );
  },
  wrap: ({ x, r, trim, rim }) =>
    tail([[x - r + 10, 330], [x - r - 90, 360], [x - r - 130, 480]], 48, trim) +
    tail([[x - r + 10, 340], [x - r - 50, 430], [x - r - 60, 560]], 44, trim) +
    hard(
      smooth(
        [
          ...rim(390, 346), [x + r - 4, 280], [x + 110, 210], [x - 20, 190], [x - 130, 214], [x - r, 290],
          [x - r - 14, 390],
        ],
        8
      ),
      trim,
      14
    ) +
    line([[x - r, 330], [x, 270], [x + r - 20, 300]], 9) +
    line([[x - r + 50, 262], [x + 20, 316], [x + r - 10, 340]], 9),
  hood: ({ x, r, robe }) =>
    `<path d="M${x - r - 10} 900Q${x - r - 110} 560 ${x - r - 40} 330Q${x - 80} 110 ${x + 60} 150` +
    `Q${x + r + 60} 220 ${x + r + 50} 480Q${x + r + 50} 760 ${x + r - 6} 900L${x + r - 40} 760` +
    `Q${x + r + 16} 520 ${x + r - 20} 400Q${x + 60} 270 ${x - 60} 290` +
    `Q${x - r - 10} 350 ${x - r + 10} 560Q${x - r + 10} 760 ${x - r + 60} 880Z" fill="${dark(robe)}" ` +
    `stroke="${INK}" stroke-width="15" stroke-linejoin="round"/>` +
    line([[x - r - 20, 420], [x - 70, 210], [x + 100, 210]], 9, { color: mix(robe, '#ffffff', 0.2) }),
  lotus: ({ x, metal, shine, jewel }) =>
    `<path d="M${x - 130} 254L${x - 150} 150L${x - 84} 186L${x - 60} 90L${x} 160L${x + 60} 90` +
    `L${x + 84} 186L${x + 150} 150L${x + 130} 254Q${x} 290 ${x - 130} 254Z" fill="${metal}" ` +
    `stroke="${INK}" stroke-width="13" stroke-linejoin="round"/>` +
    line([[x - 200, 232], [x + 200, 214]], 20, { color: shine, taper: [1, 1] }) +
    gem(x, 214, 24, jewel),
  five: ({ x, r, trim }) =>
    [-2, -1, 0, 1, 2]
      .map(i => {
        const X = x + i * 92,
          Y = 360 + Math.abs(i) * 14;
        return (
          hard(
            smooth([[X - 48, Y], [X - 54, Y - 110], [X, Y - 190], [X + 54, Y - 110], [X + 48, Y]], 7),
            i % 2 ? trim : GOLD.mid,
            12
          ) + gem(X, Y - 84, 17, i % 2 ? GOLD.mid : '#b8321f')
        );
      })
      .join('') +
    line([[x - r - 10, 396], [x, 356], [x + r + 10, 396]], 26, { color: '#5d1310', taper: [1, 1] }),
  phoenix: ({ x, jewel }) =>
    sides(
      side =>
        line([[x + side * 160, 270], [x + side * 250, 200], [x + side * 300, 250]], 30) +
        line([[x + side * 160, 270], [x + side * 250, 200], [x + side * 300, 250]], 16, { color: GOLD.mid }) +
        `<path d="M${x + side * 292} 256v150" stroke="${INK}" stroke-width="14"/>` +
        `<path d="M${x + side * 292} 256v150" stroke="${GOLD.mid}" stroke-width="6"/>` +
        gem(x + side * 292, 416, 16, jewel)
    ) +
    `<path d="M${x - 170} 300Q${x - 160} 200 ${x - 90} 214Q${x - 70} 120 ${x} 84` +
    `Q${x + 70} 120 ${x + 90} 214Q${x + 160} 200 ${x + 170} 300Q${x} 250 ${x - 170} 300Z" ` +
    `fill="${GOLD.mid}" stroke="${INK}" stroke-width="13"/>` +
    gem(x, 180, 28, jewel) +
    gem(x - 96, 252, 15, '#5d918a') +
    gem(x + 96, 252, 15, '#5d918a'),
  horns: ({ x, r, brow, metal, jewel, rim }) =>
    sides(side =>
      hard(
        smooth(
          [
            [x + side * 150, 300], [x + side * 270, 240], [x + side * 330, 90], [x + side * 200, 180],
            [x + side * 110, 240],
          ],
          8
        ),
        '#e6d8b8',
        14
      )
    ) +
    hard(
      smooth(
        [
          ...rim(400, 360), [x + r, 290], [x + 110, 190], [x, 160], [x - 110, 190], [x - r, 290],
          [x - r - 14, 400],
        ],
        8
      ),
      '#7a5636',
      15
    ) +
    strip(rim(388, 348), 30, metal) +
    gem(brow, 350, 22, jewel),
  band: ({ traits, x, r, trim, brow, metal }) =>
    tail([[x - r + 6, 372], [x - r - 90, 400], [x - r - 120, 560]], 30, trim) +
    tail([[x - r + 6, 380], [x - r - 50, 460], [x - r - 60, 640]], 28, trim) +
    strip([[x - r - 6, 384], [x - r * 0.5, 364], [x + r * 0.5, 358], [x + r + 4, 380]], 62) +
    strip([[x - r - 6, 384], [x - r * 0.5, 364], [x + r * 0.5, 358], [x + r + 4, 380]], 42, trim) +
    (traits.quality >= 3
      ? `<path d="M${brow - 34} 362L${brow} 336L${brow + 34} 362L${brow} 390Z" fill="${metal}" ` +
        `stroke="${INK}" stroke-width="9"/>`
      : ''),
  plumes: ({ traits, x, brow, metal, jewel }) =>
    sides(side => {
      const far = [[60, 220], [110, 60], [270, -10], [400, 80], [430, 250]],
        bent = [[60, 220], [110, 130], [220, 100], [310, 170], [320, 320]],
        q = (traits.close ? bent : far).map(([a, b]) => [x + side * a, b]); // in a picture of the head alone they stay inside
      return (
        line(q, 40, { taper: [0.6, 0.1] }) +
        line(q, 24, { color: '#c98f3e', taper: [0.6, 0.1] }) +
        smooth(q, 6)
          .filter((_, i) => i > 4 && i % 3 === 0)
          .map(([a, b]) => `<circle cx="${n(a)}" cy="${n(b)}" r="8" fill="#5d2a18"/>`)
          .join('')
      );
    }) +
    `<path d="M${x - 206} 392Q${x} 320 ${x + 206} 392L${x + 190} 300Q${x + 130} 250 ${x + 90} 262` +
    `L${x + 60} 180L${x} 226L${x - 60} 180L${x - 90} 262Q${x - 130} 250 ${x - 190} 300Z" ` +
    `fill="${metal}" stroke="${INK}" stroke-width="14" stroke-linejoin="round"/>` +
    [-150, -76, 76, 150].map(v => gem(x + v, 322 + Math.abs(v) * 0.12, 14, '#5d918a')).join('') +
    gem(brow, 296, 26, jewel) +
    sides(
      side =>
        `<circle cx="${n(x + side * 214)}" cy="400" r="34" fill="#b8321f" ` +
        `stroke="${INK}" stroke-width="11"/>`
    ),
  kettle: ({ x, iron, brim }) =>
    hard(smooth([[x - 170, 350], [x - 150, 230], [x, 150], [x + 150, 230], [x + 170, 350]], 8), iron, 14) +
    brim(360, 300, 62, dark(iron, 0.18)) +
    line([[x - 290, 356], [x, 410], [x + 290, 356]], 10, { color: '#aeb6ba' }) +
    tail([[x, 160], [x + 30, 110], [x - 50, 90], [x - 110, 170]], 40, '#b8321f') +
    [[-120, 270], [0, 250], [120, 270]]
      .map(([a, b]) => `<circle cx="${x + a}" cy="${b}" r="9" fill="#c9ced0"/>`)
      .join(''),
  chain: ({ x, r, brow, jewel }) =>
    line([[x - r, 380], [brow - 80, 344], [brow, 372], [brow + 70, 344], [x + r, 372]], 18) +
    line([[x - r, 380], [brow - 80, 344], [brow, 372], [brow + 70, 344], [x + r, 372]], 8, {
      color: GOLD.mid,
    }) +
    gem(brow, 396, 20, jewel),
  wreath: ({ x, r, trim, robe }) =>
    Array.from({ length: 7 }, (_, i) => {
      const a = (168 - i * 26) * DEGREE;
      return flower(
        x + Math.cos(a) * (r + 4),
        400 - Math.sin(a) * 120,
        30,
        mix(i % 2 ? trim : robe, '#ffffff', 0.35)
      );
    }).join(''),
  ears: ({ traits, x }) =>
    sides(
      side =>
        hard(
          smooth(
            [[x + side * 60, 270], [x + side * 120, 70], [x + side * 210, 60], [x + side * 216, 330]],
            7
          ),
          traits.hairColor,
          14
        ) +
        fill(
          [[x + side * 104, 262], [x + side * 140, 130], [x + side * 186, 120], [x + side * 190, 300]],
          '#e3a79a'
        )
    ),
  guan: ({ x, metal, shine, jewel }) =>
    line([[x - 150, 226], [x + 150, 206]], 28) +
    line([[x - 150, 226], [x + 150, 206]], 12, { color: shine }) +
    `<path d="M${x - 74} 256Q${x - 92} 180 ${x - 52} 150L${x - 26} 178L${x} 120L${x + 26} 178` +
    `L${x + 52} 150Q${x + 92} 180 ${x + 74} 256Q${x} 280 ${x - 74} 256Z" fill="${metal}" ` +
    `stroke="${INK}" stroke-width="13" stroke-linejoin="round"/>` +
    gem(x, 214, 18, jewel),
  pins: ({ x, r, trim, robe, metal, jewel }) =>
    flower(x - r * 0.74, 330, 38, mix(robe, '#ffffff', 0.4)) +
    flower(x - r * 0.96, 400, 26, mix(trim, '#ffffff', 0.4)) +
    line([[x - 60, 230], [x + 190, 150]], 24) +
    line([[x - 60, 230], [x + 190, 150]], 10, { color: metal }) +
    gem(x + 194, 148, 18, jewel),
  peony: ({ traits, x, r, trim }) =>
    flower(x + r * 0.62, 300, 62, mix(traits.quality >= 5 ? '#c8442f' : trim, '#ffffff', 0.25)),
  comb: ({ x, metal, jewel }) =>
    `<path d="M${x - 110} 250Q${x} 150 ${x + 110} 236L${x + 90} 284Q${x} 220 ${x - 90} 296Z" ` +
    `fill="${metal}" stroke="${INK}" stroke-width="12"/>` +
    gem(x, 216, 16, jewel) +
    sides(
      side =>
        `<path d="M${x + side * 186} 330v130" stroke="${INK}" stroke-width="14"/>` +
        `<path d="M${x + side * 186} 330v130" stroke="${metal}" stroke-width="5"/>` +
        gem(x + side * 186, 466, 14, jewel)
    ),
};

export function hat(traits, skull) {
  const { x, rx: r } = skull,
    { quality } = traits,
    precious = quality >= 4;
  const drawn = HATS[traits.hat]?.({
    traits,
    skull,
    x,
    r,
    brow: skull.middle(360),
    trim: DYES[traits.trim],
    robe: DYES[traits.robe],
    metal: precious ? GOLD.mid : '#aeb2b4',
    shine: precious ? GOLD.hi : '#e3e6e6',
    jewel: quality >= 5 ? '#c22c2c' : quality === 4 ? '#8c45ab' : '#3f8f86',
    straw: traits.straw ?? '#d9b36a',
    iron: traits.iron ?? '#7d838a',
    brim: (y, width, height, colour) =>
      `<ellipse cx="${n(x)}" cy="${y}" rx="${width}" ry="${height}" fill="${colour}" ` +
      `stroke="${INK}" stroke-width="14"/>`,
    // the lower edge, from ear to ear: how high at the sides and in front
    rim: (side, front) => [
      [x - r - 14, side], [x - r * 0.5, front], [x + r * 0.5, front], [x + r + 12, side],
    ],
  });
  return drawn ?? '';
}
