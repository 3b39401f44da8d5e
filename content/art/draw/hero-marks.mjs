// What the skin shows: colour in the cheeks, wrinkles, scars, paint and tattoos.
import { n } from './core.mjs';
import { line } from './hero-brush.mjs';
import { coversBrow } from './hero-hats.mjs';
import { GOLD, INK } from './palette.mjs';

const scar = path =>
  `<path d="${path}" stroke="#9a4a35" stroke-width="12" fill="none" stroke-linecap="round"/>`;

// left: the middle of the eye on the left; the skull tells where all else lies
const MARKS = {
  slash: ({ left }) => scar(`M${left - 34} 420L${left + 26} 640`),
  cross: ({ left }) => scar(`M${left - 44} 590L${left + 30} 668M${left + 26} 596L${left - 36} 660`),
  brow: ({ left }) => scar(`M${left + 20} 400L${left + 44} 476`),
  bridge({ skull }) {
    const x = skull.middle(560);
    return scar(`M${x - 92} 574L${x + 84} 552M${x - 40} 552v36M${x + 26} 542v36`);
  },
  flame: ({ skull }) =>
    `<path d="M${skull.middle(400)} 368q-30 34 -6 74q12 12 18 -2q20 -44 -12 -72Z" fill="#b8321f"/>`,
  petal: ({ skull }) =>
    [0, 72, 144, 216, 288]
      .map(
        turn =>
          `<ellipse cx="0" cy="-15" rx="9" ry="14" ` +
          `transform="translate(${n(skull.middle(410))} 412) rotate(${turn})" fill="#b8321f"/>`
      )
      .join(''),
  moon: ({ skull }) =>
    `<path d="M${skull.middle(410) - 22} 396a26 26 0 1 0 44 0a30 30 0 0 1 -44 0Z" fill="${GOLD.mid}" ` +
    `stroke="${INK}" stroke-width="5"/>`,
  mole: ({ skull }) => `<circle cx="${n(skull.middle(690) + 58)}" cy="664" r="8" fill="${INK}"/>`,
  tears: ({ left, right }) =>
    `<path d="M${left} 560v92M${right} 560v92" stroke="#2f6f86" stroke-width="15" stroke-linecap="round"/>`,
  war: ({ left, right }) =>
    [586, 616]
      .map(
        y =>
          `<path d="M${left - 54} ${y}h92M${right - 34} ${y}h70" stroke="#a23a2c" ` +
          `stroke-width="15" stroke-linecap="round"/>`
      )
      .join(''),
  ink: ({ left }) =>
    `<path d="M${left - 66} 470q-40 60 -6 120q30 40 -6 84M${left - 50} 560q40 8 34 50q-8 34 -40 24" ` +
    `fill="none" stroke="#2d5a5e" stroke-width="13" stroke-linecap="round" opacity=".85"/>`,
  // the scars that incense leaves on a monk's head
  dots({ skull }) {
    const x = skull.profile ? skull.centre + 60 : skull.middle(330);
    return [-44, 0, 44]
      .flatMap(aside => [296, 340].map(y => `<circle cx="${n(x + aside)}" cy="${y}" r="10" fill="#a8765a"/>`))
      .join('');
  },
};
const ON_THE_BROW = ['flame', 'petal', 'moon'];

function blush(skull) {
  const cheek = (x, width) =>
    `<ellipse cx="${n(x)}" cy="618" rx="${width}" ry="28" fill="#dd6b56" opacity="0.26"/>`;
  const far = n(50 * Math.max(0.6, skull.cos - skull.sin * 0.3));
  return cheek(skull.atEye(-32) - 6, 50) + (skull.profile ? '' : cheek(skull.atEye(32) + 6, far));
}

function wrinkles(skull) {
  const brow = skull.middle(400),
    x = skull.middle(640);
  return (
    line([[brow - 60, 404], [brow, 396], [brow + 60, 404]], 6, { opacity: 0.55 }) +
    line([[x - 84, 616], [x - 96, 660], [x - 86, 696]], 7, { opacity: 0.6 }) +
    (skull.profile ? '' : line([[x + 74, 616], [x + 84, 660], [x + 74, 696]], 7, { opacity: 0.6 }))
  );
}

export function marks(traits, skull) {
  const { sex, age, skinMark: mark } = traits,
    hidden = ON_THE_BROW.includes(mark) && (coversBrow(traits.hat) || traits.line === 'fringe');
  return (
    (sex === 'female' || age === 'child' ? blush(skull) : '') +
    (age === 'old' ? wrinkles(skull) : '') +
    ((!hidden && MARKS[mark]?.({ skull, left: skull.atEye(-29), right: skull.atEye(29) })) || '')
  );
}
