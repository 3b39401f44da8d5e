// Small things that fall, fly and whirl; they point upwards. Grey ones take a bone's colour.
import { rng, ink, place } from '../../draw/core.mjs';
import { star } from '../../draw/ui.mjs';

const shape = (d, fill, more = '') => `<path d="${d}" fill="${fill}" ${more}/>`;
const line = (d, stroke, width) =>
  `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}" ` +
  `stroke-linejoin="round" stroke-linecap="round"/>`;

export const BITS = {
  spark: () => [14, 70, shape('M7 0Q13 44 9 64Q7 70 5 64Q1 44 7 0Z', '#fff')],
  needle: () => [
    12,
    130,
    shape('M6 0L9.5 24L8 126Q6 132 4 126L2.5 24Z', '#fff') + shape('M6 6L7 24L6.6 120L6 120Z', '#b9b9b9'),
  ],
  petal: () => [
    36,
    44,
    shape(
      'M18 43Q-3 26 5 9Q11 -1 18 8Q25 -1 31 9Q39 26 18 43Z',
      '#fff',
      'stroke="#6a6a6a" stroke-width="2"'
    ) + line('M18 40Q15 24 18 12', '#a5a5a5', 2),
  ],
  leaf: () => [
    26,
    52,
    shape('M13 1Q29 22 13 51Q-3 22 13 1Z', '#fff', 'stroke="#5c5c5c" stroke-width="2"') +
      line('M13 8V46', '#9a9a9a', 2),
  ],
  feather: () => [
    34,
    96,
    shape(
      'M17 2Q36 34 24 74Q18 80 17 94Q15 80 10 74Q-2 34 17 2Z',
      '#fff',
      'stroke="#5c5c5c" stroke-width="2"'
    ) + line('M17 8V94M17 34L27 26M17 48L28 40M17 62L25 56M17 40L8 32M17 54L7 46', '#9a9a9a', 1.8),
  ],
  flake: () => [
    64,
    64,
    [0, 60, 120]
      .map(
        turn =>
          `<g transform="rotate(${turn} 32 32)">` +
          ink([[32, 3], [32, 32], [32, 61]], 6, { color: '#fff', taper: [0.3, 0.3] }) +
          [14, 50]
            .map(y =>
              ink([[23, y + (y < 32 ? -7 : 7)], [32, y], [41, y + (y < 32 ? -7 : 7)]], 4.5, {
                color: '#fff',
                taper: [0.2, 0.2],
                seed: y,
              })
            )
            .join('') +
          '</g>'
      )
      .join(''),
  ],
  shard: () => {
    const rim = 'M28 1L51 44L42 126L28 139L12 122L5 40Z';
    return [
      56,
      140,
      shape(rim, '#fff') +
        shape('M28 1L33 50L28 139L12 122L5 40Z', '#c4c4c4') +
        shape('M28 1L33 50L51 44Z', '#e2e2e2') +
        shape('M33 50L28 139L42 126Z', '#a2a2a2') +
        line(rim, '#6e6e6e', 2.5),
    ];
  },
  stone: () => {
    const rim = 'M10 30L24 6L48 4L62 24L56 48L30 58L8 46Z';
    return [
      68,
      62,
      shape(rim, '#b4aca2') +
        shape('M10 30L24 6L48 4L38 22Z', '#e6dfd4') +
        shape('M38 22L62 24L56 48L30 58Z', '#857c74') +
        line(rim, '#2a2320', 3),
    ];
  },
  flame: () => [
    90,
    140,
    shape(
      'M46 2Q54 34 72 56Q94 86 80 112Q68 138 44 138Q14 137 8 108Q4 86 22 66Q26 82 34 82Q28 42 46 2Z',
      '#c8321a'
    ) +
      shape(
        'M46 34Q50 58 62 74Q76 94 66 114Q58 130 44 130Q22 128 20 106Q20 94 28 86Q32 96 40 94Q38 62 46 34Z',
        '#ff8f2e'
      ) +
      shape('M46 76Q60 96 55 112Q50 124 43 124Q31 120 33 106Q38 106 42 102Q46 90 46 76Z', '#fff0b0'),
  ],
  drop: () => [
    30,
    40,
    shape('M15 1Q30 22 26 30Q22 39 15 39Q8 39 4 30Q0 22 15 1Z', '#d0d0d0') +
      '<circle cx="12" cy="28" r="5" fill="#fff"/>',
  ],
  bubble: () => [
    40,
    40,
    '<circle cx="20" cy="20" r="17" fill="#fff" fill-opacity=".28" stroke="#fff" stroke-width="3"/>' +
      line('M11 17Q13 10 20 9', '#fff', 3.4),
  ],
  blade: () => {
    const rim = 'M22 2L31 26L29 150H15L13 26Z';
    return [
      44,
      210,
      shape(rim, '#f4f4f4') +
        shape('M22 2L22 150H15L13 26Z', '#bdbdbd') +
        shape('M4 148Q22 158 40 148L38 160Q22 166 6 160Z', '#8e8e8e') +
        shape('M17 162H27L26 196H18Z', '#5a5a5a') +
        '<circle cx="22" cy="201" r="7" fill="#8e8e8e"/>' +
        line(rim, '#3c3c3c', 2),
    ];
  },
  // a shot arrow, not a pointer
  shaft: () => [
    26,
    180,
    line('M13 22V150', '#8a6a44', 5) +
      shape('M13 0L22 24L13 19L4 24Z', '#f4f4f4', 'stroke="#2a2320" stroke-width="2"') +
      shape('M13 138L24 150V176L13 166L2 176V150Z', '#e8e2d4', 'stroke="#2a2320" stroke-width="2"'),
  ],
  arrow: () => [
    90,
    80,
    shape(
      'M6 26Q30 32 48 26L46 6Q70 20 86 40Q70 60 46 74L48 54Q30 48 6 54Q14 40 6 26Z',
      '#fff',
      'stroke="#4c4c4c" stroke-width="5" stroke-linejoin="round"'
    ) + line('M14 34Q34 39 54 33L53 20Q66 30 74 38', '#fff', 4),
  ],
  // three strings of a zither, or the lines of a song
  note: () => [
    40,
    60,
    shape(
      'M14 44Q14 36 24 36L26 6L38 14L36 22L29 18L28 48Q27 57 18 57Q8 56 14 44Z',
      '#fff',
      'stroke="#4c4c4c" stroke-width="2.5" stroke-linejoin="round"'
    ),
  ],
  coin: () => [
    48,
    48,
    '<circle cx="24" cy="24" r="21" fill="#e0a63a" stroke="#4a2e0e" stroke-width="3"/>' +
      '<circle cx="24" cy="24" r="15.5" fill="none" stroke="#8f6020" stroke-width="2"/>' +
      '<path d="M18 18H30V30H18Z" fill="#4a2e0e"/>' +
      line('M8 19Q12 9 22 7', '#fff3c4', 3),
  ],
  plus: () => [80, 80, line('M40 14V66M14 40H66', '#1c1a1d', 26) + line('M40 14V66M14 40H66', '#fff', 16)],
  star: () => [64, 64, place(star(28), 32, 32)],
  chain: () => [
    30,
    52,
    '<rect x="5" y="4" width="20" height="44" rx="10" fill="none" stroke="#2a2320" stroke-width="9"/>' +
      '<rect x="5" y="4" width="20" height="44" rx="10" fill="none" stroke="#d8d8d8" stroke-width="5"/>',
  ],
  hammer: () => {
    const dark = 'stroke="#1c1a1d" stroke-width="4" stroke-linejoin="round"';
    return [
      200,
      150,
      shape('M6 66L150 56V76L8 86Z', '#8b5a39', dark) +
        shape('M120 14H186L192 24V112L184 124H124L116 112V26Z', '#8b8f96', dark) +
        shape('M124 20H182V40H122Z', '#c9ccd0') +
        shape('M116 96H192V112L184 124H124L116 112Z', '#5b5f66'),
    ];
  },
  // a talisman: red signs on a yellow strip
  paper: () => {
    const signs = [
      [[30, 34], [44, 30], [60, 36]],
      [[45, 26], [44, 60], [46, 92]],
      [[28, 52], [46, 50], [62, 56]],
      [[30, 66], [22, 84], [34, 98]],
      [[58, 66], [68, 80], [58, 98]],
      [[32, 110], [46, 104], [60, 112]],
      [[36, 124], [45, 118], [56, 126]],
    ];
    return [
      90,
      160,
      shape('M8 4L45 7L83 3L80 80L84 156L46 153L7 157L10 82Z', '#4a2e0e') +
        shape('M11 7L45 10L80 6L77 80L81 152L46 150L10 153L13 82Z', '#f0c65a') +
        line('M17 14H73V146H17Z', '#b8321f', 2.5) +
        signs.map((points, i) => ink(points, 6.5, { color: '#b8321f', taper: [0.4, 0.2], seed: i })).join(''),
    ];
  },
  // the lamp that the story turns on: a small bronze bowl with a flame
  lamp: () => [
    120,
    160,
    shape(
      'M60 6Q66 28 80 44Q92 62 80 78Q72 90 60 90Q44 90 38 76Q34 62 46 50Q50 60 54 58Q52 30 60 6Z',
      '#ff8f2e',
      'stroke="#7d1a12" stroke-width="3"'
    ) +
      shape('M60 44Q72 60 68 72Q64 82 58 82Q48 78 52 66Q58 64 60 44Z', '#fff0b0') +
      shape(
        'M12 84Q60 104 108 84Q104 118 74 124V136H92L96 150H24L28 136H46V124Q16 118 12 84Z',
        '#a8742c',
        'stroke="#1c1a1d" stroke-width="4" stroke-linejoin="round"'
      ) +
      line('M20 92Q60 108 100 92', '#f0cf7a', 4) +
      line('M34 142H86', '#f0cf7a', 3),
  ],
  // the red stone round the player's neck
  jade: () => [
    120,
    170,
    line('M60 52Q30 20 8 2M60 52Q90 20 112 2', '#3a2a22', 5) +
      shape(
        'M60 44Q104 70 100 114Q92 156 60 160Q28 156 20 114Q16 70 60 44Z',
        '#c4301e',
        'stroke="#1c1a1d" stroke-width="5"'
      ) +
      shape('M60 52Q92 76 90 112Q84 146 60 152Q74 120 60 52Z', '#8e1a12') +
      shape('M44 78Q28 98 34 122Q44 112 44 78Z', '#ff9a7a') +
      '<circle cx="60" cy="58" r="7" fill="#1c1a1d"/><circle cx="60" cy="58" r="3.5" fill="#f0cf7a"/>',
  ],
  // dust and ash
  grain: () => {
    const random = rng('grain');
    return [20, 20, shape(`M10 ${random.range(0, 3).toFixed(1)}L18 9L13 18L4 16L2 7Z`, '#fff')];
  },
};
