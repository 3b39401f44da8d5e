// Letters of the great moments, each a picture of its own, so that they can fall one by one.
import { fray, lin, text, KAI, SONG } from '../../draw/core.mjs';
import { MOODS } from '../../draw/ui.mjs';

function letters(words, mood, { font, size, height, edge }) {
  const [, tones, dark] = MOODS[mood],
    width = Math.round(size * 1.05) * [...words].length + 20;
  const [id, def] = lin(
    [[0, tones[0]], [0.5, tones[1]], [1, tones[2]]],
    0,
    height * 0.12,
    0,
    height * 0.86,
    'gradientUnits="userSpaceOnUse"'
  );
  const [rough, roughDef] = fray(font === KAI ? 5 : 0.1, 0.05, 7);
  return [
    width,
    height,
    `<defs>${def}${roughDef}</defs><g${font === KAI ? ` filter="url(#${rough})"` : ''}>` +
      text(words, width / 2, height * 0.5 + size * 0.36, size, {
        font,
        anchor: 'middle',
        ls: 4,
        fill: `url(#${id})`,
        stroke: dark,
        sw: edge,
      }) +
      '</g>',
  ];
}

export const WORDS = {
  big: (words, mood = 'gold') => letters(words, mood, { font: SONG, size: 124, height: 170, edge: 16 }),
  // a letter of the story's lines
  line: letter => [
    48,
    48,
    text(letter, 24, 37, 36, { anchor: 'middle', fill: '#fff4d6', stroke: '#120806', sw: 6 }),
  ],
  // the game's own name, written with a brush
  brush: (words, mood = 'gold') => letters(words, mood, { font: KAI, size: 190, height: 250, edge: 20 }),
};
