// What hides a face: cloth, iron, demons, paper.
import { mix, n, smooth } from './core.mjs';
import { dark, hard, line, shape, sides } from './hero-brush.mjs';
import { DYES, GOLD, INK } from './palette.mjs';

const RED = '#a5322a';

// the face of a demon, in wood: its colour, and those of its brows and eyes
function grimace({ skull, left, right, middle, chin }, wood, brows, eyes) {
  const outline = [
    [left - 8, 430], [middle(330), 336], [right + 6, 430], [right, 620], [middle(800) + 110, chin - 40],
    [middle(800), chin + 22], [middle(800) - 120, chin - 40], [left - 2, 620],
  ];
  const eye = (x, side, k) => {
    const [from, to] = side < 0 ? [492, 530] : [530, 492]; // The outer corner is the higher one.
    return (
      `<path d="M${n(x - 50 * k)} ${from}Q${n(x)} 470 ${n(x + 50 * k)} ${to}` +
      `Q${n(x)} 560 ${n(x - 50 * k)} ${from}Z" fill="#17120f"/>` +
      `<circle cx="${n(x)}" cy="515" r="8" fill="${eyes}"/>` +
      line([[x + side * 62 * k, 420], [x, 452], [x - side * 42 * k, 486]], 24, { color: brows })
    );
  };
  const x = middle(690),
    mouth = [[x - 78, 672], [x, 690], [x + 74, 672], [x + 50, 724], [x, 738], [x - 56, 724], [x - 78, 672]];
  return (
    shape(outline, wood, 15) +
    eye(skull.at(-29, 510), -1, 1) +
    eye(skull.at(29, 510), 1, 0.6 + 0.4 * skull.cos) +
    hard(smooth(mouth, 6), '#2a1210', 8) +
    [-50, 46].map(aside => `<path d="M${n(x + aside - 12)} 682h24l-12 44Z" fill="#fff6e0"/>`).join('')
  );
}

// left, right: the edges of the face; middle(y): its middle; lower: the outline of its lower half
const MASKS = {
  cloth: ({ middle, trim, lower }) =>
    shape(lower, dark(trim, 0.45)) +
    line([[middle(620) - 70, 650], [middle(620), 636], [middle(620) + 70, 650]], 8) +
    line([[middle(700) - 110, 720], [middle(700), 706], [middle(700) + 70, 722]], 8),
  veil({ trim, left, right, middle, chin, lower }) {
    const cloth = [
      ...lower.slice(0, 4), [right + 4, 740], [middle(800) + 110, chin + 90], [middle(800) - 10, chin + 130],
      [middle(800) - 130, chin + 90], [left + 2, 740],
    ];
    const coin = i =>
      `<circle cx="${n(left + 30 + ((right - left - 60) * i) / 3)}" cy="580" r="9" ` +
      `fill="${GOLD.mid}" stroke="${INK}" stroke-width="6"/>`;
    return (
      `<g opacity=".86">${shape(cloth, mix(trim, '#fff6ea', 0.62), 10)}</g>` + [0, 1, 2, 3].map(coin).join('')
    );
  },
  // one half of the face
  iron({ skull, left, middle }) {
    const eye = skull.atEye(-29);
    return (
      shape(
        [
          [middle(400) + 6, 384], [middle(500) + 10, 500], [middle(600) + 20, 604], [eye + 10, 650],
          [left + 4, 640], [left - 4, 480], [eye - 60, 392],
        ],
        '#8b9094'
      ) +
      `<path d="M${eye - 46} 516q46 -42 92 0q-46 34 -92 0Z" fill="#17120f"/>` +
      `<circle cx="${n(eye)}" cy="512" r="9" fill="#f1d27a"/>` +
      line([[middle(420) - 10, 420], [eye, 440], [left + 20, 480]], 8, { color: '#d8dcdc' })
    );
  },
  ghost: face => {
    const [left, right] = [face.skull.at(-29, 510), face.skull.at(29, 510)];
    return (
      grimace(face, '#efe6d2', RED, '#c8442f') +
      line([[left - 10, 590], [left - 26, 650]], 14, { color: RED }) +
      line([[right + 10, 590], [right + 16, 650]], 12, { color: RED })
    );
  },
  oni: face => {
    const x = face.middle(330),
      horn = side => hard([[x + side * 70, 380], [x + side * 120, 240], [x + side * 130, 400]], GOLD.mid);
    return grimace(face, RED, GOLD.mid, '#ffd35c') + sides(horn);
  },
  talisman: ({ middle }) =>
    hard(
      [[middle(420) - 70, 330], [middle(420) + 70, 330], [middle(700) + 66, 640], [middle(700) - 60, 646]],
      '#f0d78c',
      11
    ) +
    `<path d="M${middle(420) - 30} 380h60M${middle(420)} 360v110M${middle(500) - 36} 440q36 40 72 0` +
    `M${middle(560) - 30} 500l60 30l-60 30l60 30M${middle(620)} 590v34" stroke="#b8321f" stroke-width="13" ` +
    `fill="none" stroke-linecap="round"/>`,
  blind: ({ trim, left, right, middle }) =>
    shape(
      [
        [left - 8, 470], [middle(500), 458], [right + 2, 470], [right + 2, 548], [middle(500), 560],
        [left - 8, 548],
      ],
      mix(trim, '#f3ecdd', 0.7)
    ) + line([[left, 512], [middle(500), 506], [right, 512]], 7),
};

export function mask(traits, skull) {
  const { profile, centre, chin, middle } = skull,
    left = profile ? centre + 4 : skull.left(600),
    right = profile ? centre + 232 : skull.right(600);
  const lower = [
    [left + 2, 574], [middle(580) - 50, 584], [middle(580), 566], [right - 2, 574], [right - 8, 680],
    [middle(800) + 96, chin - 20], [middle(800), chin + 16], [middle(800) - 110, chin - 20], [left + 18, 690],
  ];
  return MASKS[traits.mask]?.({ skull, left, right, middle, chin, lower, trim: DYES[traits.trim] }) ?? '';
}
