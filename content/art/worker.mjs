// Draws the pages that it is sent, one after the other.
import { existsSync, mkdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { parentPort, workerData } from 'node:worker_threads';
import { digest, fetch, read, store } from './shelf.mjs';

const { out } = workerData,
  writing = digest(readFileSync(new URL('./png.mjs', import.meta.url)));

// Loaded when something has to be drawn: it takes longer than to fetch all that is known.
async function brushes() {
  const [core, glyphs, draw, png] = await Promise.all(
    ['./draw/core.mjs', './draw/glyphs.mjs', './draw.mjs', './png.mjs'].map(f => import(f))
  );
  core.useFonts(join(out, 'fonts'));
  return { ...glyphs, ...draw, ...png };
}

// order: what the page is made from; drawn: the picture that lies there already
parentPort.on('message', async ({ page, order, drawn }) => {
  const file = join(out, page.file);
  mkdirSync(dirname(file), { recursive: true });
  const known = JSON.parse(read(order + '.json') ?? 'null');
  if (known && ((known.hash === drawn && existsSync(file)) || fetch(known.hash + '.png', file))) {
    parentPort.postMessage({ file: page.file, order, ...known });
    return;
  }
  // Code may have changed and the drawings not: only new ones cost time.
  const { svg, paint, palette, fullColour, usedGlyphs } = await brushes();
  const drawings = page.items.map(i => svg(i.picture)),
    layout = [writing, page.w, page.h, page.colours, page.items.map(i => [i.x, i.y, i.w])];
  const hash = digest(JSON.stringify(layout), drawings.join()),
    result = { hash, glyphs: usedGlyphs() };
  if (!(hash === drawn && existsSync(file)) && !fetch(hash + '.png', file)) {
    store(
      hash + '.png',
      (page.colours ? palette : fullColour)(paint(page, drawings), page.w, page.h, page.colours)
    );
    fetch(hash + '.png', file);
  }
  store(order + '.json', JSON.stringify(result));
  parentPort.postMessage({ file: page.file, order, ...result });
});
