// The shape of a head. There is one for all views: a point of it has a longitude, 0 in the middle of the
// face, and a height, and the view only turns it. The foot of the neck is near 465, 930, as in hero.mjs.
import { DEGREE } from './hero-brush.mjs';

const CENTRE = 465;

// Half the width at these heights, and last the height of the chin.
const HEIGHTS = [400, 480, 560, 630, 690, 745, 785];
const JAWS = {
  oval: [200, 206, 203, 188, 160, 114, 62, 804],
  round: [206, 214, 216, 208, 190, 150, 88, 800],
  square: [202, 208, 206, 195, 176, 144, 92, 806],
  point: [200, 206, 200, 176, 134, 84, 38, 808],
  long: [190, 194, 190, 178, 158, 126, 84, 838],
  fat: [206, 214, 226, 230, 220, 186, 118, 820],
  child: [206, 214, 220, 208, 176, 118, 58, 776],
};
// A woman's jaw is slighter than a man's of the same kind, and never longer than hers can be.
const SLIGHT = [1, 1, 0.99, 0.95, 0.89, 0.82, 0.84];
const slight = jaw => [...SLIGHT.map((k, i) => jaw[i] * k), Math.min(jaw[7], 812)];

// How far the outline and the middle of the face move in a profile: [height, distance].
const OUTLINE = [[560, 0], [630, 40], [690, 80], [745, 110], [785, 124], [840, 128]];
const MIDDLE = [[300, 150], [510, 165], [610, 188], [690, 165], [800, 122]];

// what stands in a list of [place, value] at a place, or between two of them
export function between(list, place) {
  if (place <= list[0][0]) return list[0][1];
  for (let i = 1; i < list.length; i++) {
    const [from, a] = list[i - 1],
      [to, b] = list[i];
    if (place <= to) return a + ((b - a) * (place - from)) / (to - from);
  }
  return list.at(-1)[1];
}

// yaw: 0 looks at us, 90 to the right
export function skullOf({ yaw = 0, jaw: kind, sex }) {
  const sin = Math.sin(yaw * DEGREE),
    cos = Math.cos(yaw * DEGREE),
    whole = JAWS[kind] ?? JAWS.oval,
    jaw = sex === 'female' && !['point', 'child'].includes(kind) ? slight(whole) : whole,
    chin = jaw[7];
  // A longer face is longer below the brows.
  const long = (chin - 400) / 404,
    widths = [...HEIGHTS.map((y, i) => [400 + (y - 400) * long, jaw[i]]), [chin, 0]];
  const half = y =>
    y < 450 ? Math.min(jaw[1], 207) * Math.sqrt(Math.max(0, 1 - ((450 - y) / 205) ** 2)) : between(widths, y);
  const at = (longitude, y) =>
    CENTRE + Math.sin((longitude + yaw) * DEGREE) * Math.min(207, half(Math.min(y, 640)));
  const profile = yaw > 60;
  return {
    yaw,
    sin,
    cos,
    profile,
    chin,
    centre: CENTRE,
    // the dome, an ellipse
    x: CENTRE - 34 * sin,
    y: 450,
    rx: 206 + 34 * sin,
    ry: 205,
    // where something lies, from left to right
    at,
    atEye: longitude => (profile ? CENTRE + 132 : at(longitude, 510)),
    middle: y => CENTRE + sin * between(MIDDLE, y),
    left: y => CENTRE - half(y) + sin * between(OUTLINE, y),
    right: y => CENTRE + half(y) + sin * between(OUTLINE, y),
  };
}
