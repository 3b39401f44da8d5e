// Beards. They hang from two places: the upper lip and the chin.
import { ink, mix, n, smooth } from './core.mjs';
import { fill, hard, isGrey, line } from './hero-brush.mjs';
import { INK } from './palette.mjs';

// What a beard is drawn with: lip and chin are the places from left to right, y where the chin begins. In a
// profile only one half is seen, and narrower.
function brushes({ hairColor: colour, skin }, skull) {
  const { profile, centre } = skull,
    chin = profile ? centre + 176 : skull.middle(780),
    lip = profile ? centre + 216 : skull.middle(650),
    k = profile ? 0.6 : 1,
    light = mix(colour, isGrey(colour) ? '#77716e' : '#8d7f86', 0.45);
  const strand = (points, width) =>
    ink(points, width + 14, { color: INK, taper: [0.4, 0.03] }) +
    ink(points, width, { color: colour, taper: [0.3, 0] });
  // reaching so far to the side and down
  const moustache = (width, aside, down) => {
    const left = [
      [lip - 6, 646], [lip - aside * 0.5 * k, 650], [lip - aside * k, 664 + down * 0.4],
      [lip - (aside + 12) * k, 664 + down],
    ];
    const right = [
      [lip + 6, 646], [lip + aside * 0.5, 650], [lip + aside * 0.92, 664 + down * 0.4],
      [lip + (aside + 8) * 0.95, 664 + down],
    ];
    return strand(left, width) + (profile ? '' : strand(right, width));
  };
  // from ear to ear; pointed: 0 as broad as the jaw, up to 1
  const full = (length, ragged, pointed = 0) => {
    const left = profile ? centre + 10 : skull.left(600) + 12,
      right = profile ? centre + 206 : skull.right(600) - 10;
    const hem = Array.from({ length: 15 }, (_, i) => {
      const deep = Math.sin((i / 14) * Math.PI),
        x = left + (right - left) * (i / 14),
        y = 600 + (skull.chin - 600 + length) * Math.pow(deep, pointed ? 1.15 : 0.55);
      return [x + (chin - x) * pointed * deep, y + (i % 2 ? ragged : -ragged * 0.4)];
    });
    const outline = [
      ...hem,
      [right - 8, 566],
      [right - 22, 636],
      [lip + 84 * k, 660],
      [lip, 646],
      [lip - 88 * k, 660],
      [left + 30, 636],
      [left + 8, 566],
      hem[0],
    ];
    const strands = [-0.55, -0.2, 0.2, 0.55].map(at =>
      line([[chin + at * 190 * k, 742], [chin + at * 150 * k, skull.chin + length * 0.4]], 8, {
        color: light,
        taper: [0.1, 0.05],
      })
    );
    const mouth = [[lip - 46 * k, 690], [lip, 680], [lip + 46 * k, 690], [lip, 712]];
    return (
      hard(smooth(outline, ragged > 20 ? 1 : 3), colour, 12) +
      strands.join('') +
      fill(mouth, mix(skin, '#a5573a', 0.45)) +
      moustache(30, 78, 34)
    );
  };
  return { skull, chin, y: skull.chin - 14, light, strand, moustache, full };
}

const BEARDS = {
  moustache: ({ moustache }) => moustache(24, 60, 14),
  fu: ({ moustache }) => moustache(20, 66, 190),
  walrus: ({ moustache }) => moustache(44, 70, 46),
  goatee: ({ chin, y, strand, moustache }) =>
    strand([[chin, y - 16], [chin - 4, y + 50], [chin + 4, y + 110]], 54) + moustache(18, 54, 20),
  three: ({ chin, y, strand, moustache }) =>
    moustache(22, 66, 230) + strand([[chin - 8, y], [chin - 14, y + 150], [chin + 2, y + 330]], 56),
  long: ({ chin, y, strand, moustache, light }) =>
    strand([[chin - 40, y - 14], [chin - 60, y + 140], [chin - 20, y + 330]], 64) +
    strand([[chin + 34, y - 14], [chin + 50, y + 130], [chin + 10, y + 310]], 60) +
    strand([[chin, y - 10], [chin - 6, y + 200], [chin, y + 440]], 84) +
    moustache(26, 66, 110) +
    ink([[chin - 6, y + 60], [chin - 12, y + 240], [chin, y + 380]], 8, { color: light }),
  full: ({ full }) => full(34, 10),
  wild: ({ full }) => full(80, 30),
  wave: ({ full }) => full(300, 12, 0.5),
  stubble({ skull }) {
    const dots = Array.from({ length: 34 }, (_, i) => {
      const y = 650 + ((i * 37) % 130),
        left = skull.left(y) + 24,
        x = left + (skull.right(y) - 20 - left) * ((i * 0.618) % 1),
        fromMouth = Math.abs(x - skull.middle(690)) + Math.abs(y - 692) * 2;
      return y < skull.chin - 14 && fromMouth > 76 ? `<circle cx="${n(x)}" cy="${y}" r="4.5"/>` : '';
    });
    return `<g fill="${INK}" opacity=".5">${dots.join('')}</g>`;
  },
};

export const beard = (traits, skull) => BEARDS[traits.beard]?.(brushes(traits, skull)) ?? '';
