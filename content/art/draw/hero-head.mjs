// A head of our own, for every view: from the front, turned a little, three-quarter, in profile, and from
// behind.
import { mix, n, poly, smooth, uid } from './core.mjs';
import { beard } from './hero-beards.mjs';
import { DEGREE, fill, gem, hard, line, shape, sides, strip } from './hero-brush.mjs';
import { crest } from './hero-crests.mjs';
import { face } from './hero-face.mjs';
import { cap, hairBehind, hairInFront, top } from './hero-hair.mjs';
import { hat, hidesKnot } from './hero-hats.mjs';
import { marks } from './hero-marks.mjs';
import { mask } from './hero-masks.mjs';
import { skullOf } from './hero-skull.mjs';
import { DYES } from './palette.mjs';

const tiedUp = (traits, skull) => (hidesKnot(traits.hat) ? '' : top(traits, skull));
const shade = skin => mix(skin, '#a5573a', 0.24);

// The parts of a head, for whoever lays a body between them: behind lies below all else, front above the
// robe.
export function head(traits) {
  const skull = skullOf(traits),
    { skin } = traits,
    bald = traits.line === 'bald';
  let s = tiedUp(traits, skull);
  if (skull.yaw < 12) s += ear(traits, skull.centre + 200, -1) + ear(traits, skull.centre - 200, 1);
  s += `<ellipse cx="${n(skull.x)}" cy="${skull.y}" rx="${n(skull.rx)}" ry="${skull.ry}" fill="${skin}"/>`;
  s += flesh(skin, skull) + marks(traits, skull) + face(traits, skull);
  s += bald ? crown(skull) : cap(traits, skull);
  if (skull.yaw >= 12) s += ear(traits, skull.profile ? skull.centre - 14 : skull.at(-90, 560) + 4, 1);
  if (traits.patch)
    s += line([[skull.left(500) - 8, 390], [skull.middle(450), 422], [skull.right(500) + 2, 470]], 12);
  s += beard(traits, skull) + mask(traits, skull) + hat(traits, skull) + crest(traits, skull);
  return {
    behind: hairBehind(traits, skull),
    rear: rear({ ...traits, yaw: 0 }),
    neck: neck(traits, skull),
    head: s,
    front: hairInFront(traits, skull),
  };
}

function ear({ skin, earring }, x, side) {
  return (
    `<g transform="translate(${n(x)} 566) scale(${side} 1)">` +
    shape([[16, -52], [-26, -58], [-48, -20], [-36, 36], [-4, 60], [18, 40]], skin) +
    line([[-4, -28], [-26, -16], [-16, 10], [-6, 22]], 9) +
    (earring ? gem(-10, 80, 14, earring) : '') +
    '</g>'
  );
}

// brow, nose, lips, chin and jaw of a profile, counted from the centre
const PROFILE = [
  [150, 300], [198, 380], [208, 468], [196, 512], [232, 570], [256, 604], [222, 630], [228, 662], [210, 680],
  [220, 704], [202, 728], [208, 776], [160, 812], [70, 790], [-30, 720], [-60, 600], [-100, 420], [0, 300],
];

// the skin below the dome, with the shade of the jaw and its contour
function flesh(skin, skull) {
  const { centre, chin, sin, middle } = skull,
    id = uid('f'),
    heights = [340, ...[420, 490, 560, 630, 690, 745, 785].map(y => 400 + ((y - 400) * (chin - 400)) / 404)],
    right = heights.map(y => [skull.right(y) - (y > 470 && y < 530 ? 9 * sin : 0), y]),
    left = heights.map(y => [skull.left(y), y]).reverse(),
    tip = [centre + sin * 122, chin],
    profile = PROFILE.map(([x, y]) => [centre + x, y]),
    outline = skull.profile ? profile : [...right, tip, ...left];
  const shaded = [
    [skull.left(560) - 60, 560], [skull.left(600) + 26, 600], [skull.left(690) + 64, 700],
    [middle(780) - 40, chin - 34], [middle(780) + 120, chin - 40], [middle(780) + 100, 900],
    [skull.left(800) - 100, 900],
  ];
  const contour = skull.profile
    ? line(profile.slice(0, 15), 14, { taper: [0.5, 0.3] })
    : line([...right, tip], 15, { taper: [0.6, 0.35] }) +
      line([[tip[0] + 14, chin], ...left.slice(0, skull.yaw > 12 ? 5 : 7)], 15, { taper: [0.35, 0.5] });
  return (
    fill(outline, skin) +
    `<clipPath id="${id}"><path d="${poly(smooth([...outline, outline[0]], 8))}"/></clipPath>` +
    `<g clip-path="url(#${id})">${fill(shaded, shade(skin), 'opacity=".62"')}</g>` +
    contour
  );
}

// the contour and the shine of a skull without hair
function crown({ x, y, rx, ry, yaw }) {
  const outline = [];
  for (let angle = yaw > 12 ? 206 : 188; angle >= 0; angle -= 8) {
    outline.push([x + Math.cos(angle * DEGREE) * rx, y - Math.sin(angle * DEGREE) * ry]);
  }
  return (
    line(outline, 15, { taper: [0.5, 0.6] }) +
    line([[x - 110, 330], [x - 60, 288], [x, 276]], 9, { color: '#ffffff', opacity: 0.4 })
  );
}

function neck({ skin, build, sex }, skull) {
  const x = skull.centre - (skull.profile ? 44 : 0),
    broad = build === 'broad' || build === 'round',
    slim = build === 'thin' || sex === 'female',
    w = broad ? 140 : slim ? 100 : 120;
  const outline = [
    [x - w, 640], [x - w + 6, 790], [x - w - 24, 900], [x, 1000], [x + w + 24, 900], [x + w - 4, 790],
    [x + w, 640],
  ];
  return (
    fill(outline, shade(skin)) +
    line([[x - w + 4, 720], [x - w + 6, 800], [x - w - 26, 880]], 13) +
    line([[x + w - 4, 740], [x + w - 4, 810], [x + w + 26, 876]], 13)
  );
}

/* ---------- from behind, for figures that turn their back ---------- */
function rear(traits) {
  const skull = skullOf(traits),
    { x } = skull,
    { skin, hairColor } = traits,
    bald = traits.line === 'bald';
  const back = [
    [x - 210, 420], [x - 150, 270], [x, 226], [x + 150, 270], [x + 210, 420], [x + 190, 620], [x + 90, 780],
    [x, 810], [x - 90, 780], [x - 190, 620], [x - 210, 420],
  ];
  let s =
    tiedUp(traits, skull) +
    shape([[x + 196, 520], [x + 240, 500], [x + 236, 590], [x + 200, 620]], skin) +
    shape([[x - 196, 520], [x - 240, 500], [x - 236, 590], [x - 200, 620]], skin) +
    hard(smooth(back, 8), bald ? skin : hairColor, 14);
  if (bald) return s + line([[x - 60, 700], [x, 716], [x + 60, 700]], 10) + hat(traits, skull);
  const light = { color: mix(hairColor, '#b5a3ac', 0.3), taper: [0.05, 0.05] };
  for (const v of [-150, -90, -30, 30, 90, 150]) {
    s += line([[x + v * 0.2, 250], [x + v, 430], [x + v * 0.6, 720]], 8, { ...light, opacity: 0.6 });
  }
  if (traits.back) s += longHair(x, hairColor, DYES[traits.trim], light);
  return s + hat(traits, skull);
}

// down the back, tied at the neck
function longHair(x, colour, trim, light) {
  const half = [[196, 440], [206, 640], [128, 880], [176, 1120], [190, 1400], [110, 1600]],
    left = half.map(([aside, y]) => [x - aside, y]),
    right = half.map(([aside, y]) => [x + aside, y]).reverse(),
    tie = [[x - 140, 860], [x, 890], [x + 140, 860]];
  const strand = v =>
    line([[x + v, 560], [x + v * 0.7, 880], [x + v * 1.3, 1180], [x + v, 1500]], 9, {
      ...light,
      opacity: 0.7,
    });
  const end = side => {
    const way = [[x, 890], [x + side * 60, 1010], [x + side * 44, 1150]];
    return line(way, 40, { taper: [0.8, 0.3] }) + line(way, 24, { color: trim, taper: [0.8, 0.3] });
  };
  return (
    shape([...left, [x, 1660], ...right], colour, 16) +
    [-120, -50, 30, 100].map(strand).join('') +
    strip(tie, 66) +
    strip(tie, 44, trim) +
    sides(end)
  );
}
