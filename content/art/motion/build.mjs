// Writes the figures that tables and code ask for.   node build.mjs OUT   (OUT/figures/<name>.json)
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { figures, text } from './figures.mjs';

const out = process.argv[2];
if (!out) {
    console.error('node build.mjs OUT');
    process.exit(2);
}
mkdirSync(`${out}/figures`, { recursive: true });
let written = 0;
const all = figures();
for (const [name, figure] of all) {
    const file = `${out}/figures/${name}.json`, now = text(figure);
    let before;
    try { before = readFileSync(file, 'utf8'); } catch { }
    if (before === now) continue;
    writeFileSync(file, now);
    written++;
}
console.log(`${all.size} figures, ${written} written`);
