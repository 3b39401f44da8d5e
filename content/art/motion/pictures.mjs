// The pictures of which all figures are made: few, mostly white, so that a bone's colour dyes them.
// A figure's builder asks for 'rim/5' and gets "fx/rim_5.png"; names with an ending are pictures of the
// client's own.
import { doc, fresh } from '../draw/core.mjs';
import { BITS } from './paint/bits.mjs';
import { CARD } from './paint/card.mjs';
import { CLOUDS } from './paint/clouds.mjs';
import { HANDS } from './paint/hands.mjs';
import { PEOPLE } from './paint/people.mjs';
import { SCENES } from './paint/scenes.mjs';
import { STROKES } from './paint/strokes.mjs';
import { WORDS } from './paint/words.mjs';
import { asked } from './asked.mjs';
import { figures } from './figures.mjs';

const PAINT = { ...STROKES, ...CLOUDS, ...BITS, ...HANDS, ...CARD, ...WORDS, ...PEOPLE, ...SCENES };
const SHARP = { ...HANDS, ...CARD, ...WORDS, lamp: 1, jade: 1, paper: 1, hammer: 1, puff: 1, bird: 1 }; // seen long and large enough for twice the pixels
const SHOWN = { ...HANDS, ...WORDS, ...PEOPLE, ...SCENES }; // kept apart from what a fight draws in one go

export function pictures(all = figures(asked())) {
  const names = new Set();
  for (const { bones = {} } of all.values())
    for (const { pic } of Object.values(bones)) if (pic?.startsWith('fx/')) names.add(pic);
  return [...names].sort().map(name => {
    const [kind, ...words] = name.slice(3, -4).split('_');
    if (!PAINT[kind]) throw Error(`no picture ${name}`);
    fresh();
    const [w, h, body] = PAINT[kind](...words);
    return {
      name,
      w,
      h,
      svg: doc(w, h, body),
      scale: SHARP[kind] ? 2 : 1,
      group: kind in SHOWN ? 'shows' : 'fx',
    };
  });
}
