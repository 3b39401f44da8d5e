// Lays pictures out on one sheet, taken at random, to look at them: node content/art/sheet.mjs RES PATTERN
// [COUNT] [FILE] e.g. sheet.mjs build/content/res '^hero/icon' 50 heroes.png
import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const [res, pattern = '.', count = 50, file = 'sheet.png'] = process.argv.slice(2);
const { pages, frames } = JSON.parse(readFileSync(join(res, 'frames.json')));
const names = Object.keys(frames).filter(n => new RegExp(pattern).test(n));
for (let i = names.length - 1; i > 0; i--) {
  const j = Math.floor(Math.random() * (i + 1));
  [names[i], names[j]] = [names[j], names[i]];
}
const cells = names.slice(0, count).flatMap(name => {
  const [page, x, y, w, h] = frames[name];
  return [
    '(',
    join(res, pages[page][0]),
    '-crop',
    `${w}x${h}+${x}+${y}`,
    '+repage',
    '-set',
    'label',
    name.replace(/.*\//, ''),
    ')',
  ];
});
execFileSync('montage', [
  ...cells,
  '-background',
  '#b9b3a4',
  '-geometry',
  '160x160>+4+4',
  '-tile',
  `${Math.ceil(Math.sqrt(count * 1.5))}x`,
  file,
]);
console.log(`${file}: ${Math.min(count, names.length)} of ${names.length}`);
