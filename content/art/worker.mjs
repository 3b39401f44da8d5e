// Draws the pages that it is sent, one after the other. Pages that another working copy has drawn are taken from there.
import { createHash } from 'node:crypto';
import { copyFileSync, existsSync, mkdirSync, renameSync, utimesSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { parentPort, threadId, workerData } from 'node:worker_threads';
import { useFonts } from './draw/core.mjs';
import { usedGlyphs } from './draw/glyphs.mjs';
import { paint, svg } from './draw.mjs';
import { fullColour, palette } from './png.mjs';

const { out, how, shelf } = workerData;
useFonts(join(out, 'fonts'));
mkdirSync(shelf, { recursive: true });

parentPort.on('message', ({ page, drawn }) => {
  const drawings = page.items.map(i => svg(i.picture)), file = join(out, page.file);
  const layout = [page.w, page.h, page.colours, page.items.map(i => [i.x, i.y, i.w])];
  const hash = createHash('sha1').update(how + JSON.stringify(layout) + drawings.join()).digest('hex'), kept = join(shelf, hash + '.png');
  if (hash !== drawn || !existsSync(file)) {
    mkdirSync(dirname(file), { recursive: true });
    if (!existsSync(kept)) {
      const half = `${kept}.${process.pid}.${threadId}`;
      writeFileSync(half, (page.colours ? palette : fullColour)(paint(page, drawings), page.w, page.h, page.colours));
      renameSync(half, kept);
    }
    copyFileSync(kept, file);
    utimesSync(kept, new Date(), new Date());
  }
  parentPort.postMessage({ file: page.file, hash, glyphs: usedGlyphs() });
});
