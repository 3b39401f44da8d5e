// Draws the pages that it is sent, one after the other.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { parentPort, workerData } from 'node:worker_threads';
import { useFonts } from './draw/core.mjs';
import { usedGlyphs } from './draw/glyphs.mjs';
import { paint, svg } from './draw.mjs';
import { fullColour, palette } from './png.mjs';

const { out } = workerData;
useFonts(join(out, 'fonts'));

parentPort.on('message', ({ page, drawn }) => {
  const drawings = page.items.map(i => svg(i.picture)), file = join(out, page.file);
  const hash = createHash('sha1').update(JSON.stringify([page.w, page.h, page.colours, page.items.map(i => [i.x, i.y, i.w])])).update(drawings.join()).digest('hex');
  if (hash !== drawn || !existsSync(file)) {
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, (page.colours ? palette : fullColour)(paint(page, drawings), page.w, page.h, page.colours));
  }
  parentPort.postMessage({ file: page.file, hash, glyphs: usedGlyphs() });
});
