// Contact sheets of figures in motion.   node look.mjs OUT.png NAME[:MOVEMENT] ...
//   --frames 16  --size 120  --from 0  --to 20   --cards 1 lays cards of a fight under them   --fonts FOLDER
// Red numbers are frames with an event. A loop stops one step before its seam, so that its last and first
// picture can be compared.
import { writeFileSync } from 'node:fs';
import { doc, place, text, useFonts } from '../draw/core.mjs';
import { object, pick } from '../draw/glyphs.mjs';
import { bust, heroTraits } from '../draw/hero.mjs';
import { whole as standing } from '../draw/portraits.mjs';
import { Canvas } from './canvas.mjs';
import { figures } from './figures.mjs';
import { eventsOf, movement, placed, pose, whole } from './player.mjs';
import { pictures } from './pictures.mjs';

const options = { frames: 16, size: 120, from: 0, fonts: 'build/content/res/fonts' },
  names = [];
for (let i = 2; i < process.argv.length; i++) {
  if (process.argv[i].startsWith('--')) {
    const [name, value] = [process.argv[i].slice(2), process.argv[++i]];
    options[name] = name === 'fonts' ? value : +value;
  } else names.push(process.argv[i]);
}
const out = names.shift();
if (!names.length) {
  console.error('node look.mjs OUT.png NAME[:MOVEMENT] ...');
  process.exit(2);
}
useFonts(options.fonts);

const { frames: count, size } = options,
  all = figures(new Map(names.map(name => [name.split(':')[0], 'look']))),
  line = size + 18,
  left = 110;
const GROUNDS = ['#3a2f33', '#d9c59a'];

const rows = names.map(name => {
  const [figureName, moveName] = name.split(':'),
    figure = whole(figureName, all),
    move = movement(figure, moveName);
  const to = options.to ?? move.len,
    steps = move.back === undefined ? count - 1 : count,
    events = eventsOf(move);
  const frames = Array.from({ length: count }, (_, i) => options.from + ((to - options.from) * i) / steps);
  for (const event of events) {
    if (event < options.from || event > to) continue;
    frames[
      frames.reduce((best, f, i) => (Math.abs(f - event) < Math.abs(frames[best] - event) ? i : best), 0)
    ] = event;
  }
  return { name, figure, moveName, frames, events };
});

// heroes to lay under an effect: one, a row of three, or both rows
const heroes = ['柳疏影', '独眼狼', '岳沉舟'].map((name, i) => [
  `hero${i}`,
  {
    w: 160,
    h: 180,
    svg: doc(160, 180, place(bust(heroTraits(name, { quality: 3 + i })), 80 - 440 * 0.162 + 6, 4, 0.162)),
  },
]);
function cards(width, height) {
  const places = [[0, 0], ...(width > 400 ? [[-192, 0], [192, 0]] : [])].flatMap(([x, y]) =>
    height > 300 ? [[x, 91], [x, -91]] : [[x, y]]
  );
  return places.flatMap(([x, y], i) => {
    const card = pose(whole(`anim_card_kadi_st0${3 + (i % 3)}`, all), 'stop', 0, { m: placed(x, y, 0, 0.9) }),
      m = placed(x, y, 0, 0.9);
    return [
      ...card.filter(quad => quad.z < 200),
      { pic: `hero${i % 3}`, pin: [0.5, 0.5], m, a: 1, c: [1, 1, 1] },
      ...card.filter(quad => quad.z > 200),
    ];
  });
}

let ground = '<rect width="100%" height="100%" fill="#efe1c0"/>';
rows.forEach(({ name, figure, frames, events }, i) => {
  const y = i * line;
  ground +=
    `<rect x="${left}" y="${y}" width="${size * count}" height="${size}" fill="${GROUNDS[i % 2]}"/>` +
    text(figure.size.join(' x '), 6, y + size - 4, 12);
  name.split(/[_:]/).forEach((word, j) => {
    ground += text(word, 6, y + 18 + j * 16, 15);
  });
  frames.forEach((frame, j) => {
    ground += text(Math.round(frame * 10) / 10, left + (j + 0.5) * size, y + size + 13, 12, {
      anchor: 'middle',
      fill: events.includes(frame) ? '#d8281c' : '#6d5840',
    });
  });
});
// stand-ins for pictures of the client's own that a figure borrows
const STAND_INS = [
  [/^hero\/large\//, [400, 560], name => standing(400, 560, heroTraits(name, { quality: 3 }))],
  [
    /^items\/icon\/zhenqi_(\d+)_(\d)/,
    [110, 110],
    (_, pos, grade) => object(pick('真气', 'orb', +grade, { pos: +pos }).glyph, 5, 5, 100),
  ],
];
const borrowed = rows
  .flatMap(({ figure }) => Object.values(figure.bones))
  .flatMap(({ pic = '' }) =>
    STAND_INS.filter(([pattern]) => pattern.test(pic)).map(([pattern, [w, h], draw]) => [
      pic,
      { w, h, svg: doc(w, h, draw(...pic.match(pattern))) },
    ])
  );
const canvas = new Canvas(
  left + size * count,
  line * rows.length,
  ground,
  new Map([...heroes, ...borrowed, ...pictures(all).map(p => [p.name, p])])
);
rows.forEach(({ figure, moveName, frames }, i) =>
  frames.forEach((frame, j) => {
    const x = left + j * size,
      y = i * line,
      [width, height] = figure.size,
      k = (size - 4) / Math.max(width, height);
    const view = { x: x + size / 2, y: y + size / 2, k, box: [x, y, x + size, y + size] };
    if (options.cards) canvas.draw(cards(width, height), view);
    canvas.draw(pose(figure, moveName, frame), view);
  })
);
writeFileSync(out, canvas.png());
