// The three gestures of the finger game: a sleeve from the left, a hand that points to the right.
const SKIN = '#f1d3b0',
  SHADE = '#c99a6e',
  INK = '#1c1a1d';

// fingers: [x1, y1, x2, y2, width]; their common outline lies under all of them
function hand(fingers, creases = '') {
  const stroke = ([x1, y1, x2, y2, width], colour, more) =>
    `<path d="M${x1} ${y1}L${x2} ${y2}" stroke="${colour}" ` +
    `stroke-width="${width + more}" stroke-linecap="round"/>`;
  const palm = 'M104 62Q104 46 122 44H164Q182 46 182 66V112Q180 132 160 134H122Q104 130 104 114Z';
  return [
    260,
    180,
    fingers.map(f => stroke(f, INK, 9)).join('') +
      `<path d="${palm}" fill="${INK}" stroke="${INK}" stroke-width="9"/>` +
      fingers
        .map(f => stroke(f, SHADE, 0) + stroke([f[0], f[1] - 2, f[2], f[3] - 2, f[4] - 5], SKIN, 0))
        .join('') +
      `<path d="${palm}" fill="${SKIN}"/>` +
      `<path d="M112 122Q150 138 176 116Q172 130 158 131H124Q114 128 112 122Z" fill="${SHADE}"/>` +
      `<path d="${creases}" fill="none" stroke="${SHADE}" stroke-width="3.5" stroke-linecap="round"/>` +
      `<path d="M2 40L96 50Q108 90 96 130L2 146Z" fill="#98251c" stroke="${INK}" ` +
      `stroke-width="5" stroke-linejoin="round"/>` +
      '<path d="M78 48L96 50Q108 90 96 130L78 133Q90 90 78 48Z" fill="#d9ab4a" stroke="#4a2e0e" stroke-width="3"/>' +
      '<path d="M8 64Q40 70 66 62M8 120Q40 112 68 118" fill="none" stroke="#5d1310" stroke-width="4" stroke-linecap="round"/>',
  ];
}

export const HANDS = {
  fist: () =>
    hand(
      [[170, 58, 190, 58, 24], [174, 80, 196, 80, 25], [174, 102, 194, 102, 24], [166, 122, 184, 122, 22]],
      'M164 68H186M166 91H190M162 112H184M128 60Q150 66 150 84Q148 96 130 94'
    ),
  two: () =>
    hand(
      [[164, 60, 246, 34, 22], [168, 80, 250, 88, 22], [168, 104, 188, 104, 23], [160, 124, 178, 124, 21]],
      'M166 92H186M160 113H182M128 104Q150 108 164 98'
    ),
  palm: () =>
    hand(
      [
        [158, 54, 234, 26, 21], [170, 72, 250, 62, 22], [170, 94, 248, 98, 22], [162, 116, 232, 132, 20],
        [130, 50, 158, 14, 21],
      ],
      'M124 76Q150 70 168 78M126 98Q148 100 166 92'
    ),
};
