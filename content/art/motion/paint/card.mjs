// The card of a fight, 160 x 180, in layers: ground, the hero's own picture, rim. And the back that a drawn
// card shows.
import { ink, lin, rad, mix } from '../../draw/core.mjs';
import { QUALITY, GOLD, INK } from '../../draw/palette.mjs';
import { begonia } from '../../draw/ui.mjs';

const W = 160,
  H = 180,
  CORNER = 10,
  DARK = '#1a1110';
const outline = inset => begonia(W, H, CORNER, inset);

export const CARD = {
  ground: quality => {
    const q = QUALITY[quality];
    const [id, def] = rad(
      [[0, mix(q.lit, '#ffffff', 0.15)], [0.5, q.soft], [1, mix(q.mid, q.deep, 0.35)]],
      0.5,
      0.42,
      0.72
    );
    return [
      W,
      H,
      `<defs>${def}</defs><path d="${outline(4)}" fill="url(#${id})"/>` +
        ink([[12, 122], [70, 98], [148, 106]], 24, {
          color: '#fff',
          taper: [0, 0],
          opacity: 0.25,
          wobble: 0.5,
        }),
    ];
  },
  rim: quality => {
    const q = QUALITY[quality];
    const [metal, metalDef] = lin([[0, q.lit], [0.3, q.mid], [0.65, q.deep], [1, q.mid]], 0, 0, 0.7, 1);
    const [shade, shadeDef] = lin([[0, '#140b0a', 0], [1, '#140b0a', 0.8]]);
    const corner = ([x, y, turn]) =>
      `<path transform="translate(${x} ${y}) rotate(${turn})" ` +
      `d="M1 4Q1 1 4 1H29L21 9H15V15H9L9 21L1 29Z" fill="${q.mid}" stroke="${DARK}" stroke-width="1.6"/>`;
    return [
      W,
      H,
      `<defs>${metalDef}${shadeDef}</defs><path d="M6 128H154V174H6Z" fill="url(#${shade})"/>` +
        `<path d="${outline(0) + outline(8)}" fill-rule="evenodd" fill="${DARK}"/>` +
        `<path d="${outline(1.5) + outline(6.5)}" fill-rule="evenodd" fill="url(#${metal})"/>` +
        (quality > 2 ? [[0, 0, 0], [W, 0, 90], [W, H, 180], [0, H, 270]].map(corner).join('') : ''),
    ];
  },
  flash: () => [W, H, `<path d="${outline(2)}" fill="#fff"/>`],
  back: () => {
    const [id, def] = lin([[0, '#c4402c'], [0.5, '#98251c'], [1, '#5d1310']]);
    const petals = [0, 45, 90, 135, 180, 225, 270, 315]
      .map(
        turn =>
          `<path transform="rotate(${turn} 80 90)" ` +
          `d="M80 90Q62 62 80 40Q98 62 80 90Z" fill="none" stroke="${GOLD.mid}" stroke-width="3"/>`
      )
      .join('');
    return [
      W,
      H,
      `<defs>${def}</defs><path d="${outline(0)}" fill="${INK}"/>` +
        `<path d="${outline(2)}" fill="${GOLD.mid}"/>` +
        `<path d="${outline(7)}" fill="${INK}"/><path d="${outline(8.5)}" fill="url(#${id})"/>` +
        `<path d="${outline(16)}" fill="none" stroke="${GOLD.mid}" stroke-width="1.6"/>${petals}` +
        `<circle cx="80" cy="90" r="13" fill="${GOLD.mid}" stroke="${INK}" stroke-width="2"/>`,
    ];
  },
  // the rim of an icon of 110 that light runs round
  border: () => [
    126,
    126,
    `<path transform="translate(3 3)" d="${begonia(120, 120, 11, 0) + begonia(120, 120, 11, 5)}" ` +
      `fill-rule="evenodd" fill="#fff" opacity=".55"/>` +
      `<path transform="translate(3 3)" d="${begonia(120, 120, 11, 1.5) + begonia(120, 120, 11, 3.5)}" ` +
      `fill-rule="evenodd" fill="#fff"/>`,
  ],
};
