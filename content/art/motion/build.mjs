// Writes the figures that the client's code and tables ask for.   node build.mjs OUT [--release]   (OUT/figures/<name>.json)
// A name without a rule is listed; with --release it stops the build.
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { asked } from './asked.mjs';
import { print } from './figure.mjs';
import { figures } from './figures.mjs';

const out = process.argv[2], release = process.argv.includes('--release');
if (!out || out.startsWith('--')) {
  console.error('node build.mjs OUT [--release]');
  process.exit(2);
}
const folder = `${out}/figures`, names = asked(), all = figures(names), missing = [...names.keys()].filter(name => !all.has(name));
mkdirSync(folder, { recursive: true });
let written = 0;
for (const [name, figure] of all) {
  const now = print(figure), file = `${folder}/${name}.json`;
  let before;
  try { before = readFileSync(file, 'utf8'); } catch { /* new */ }
  if (before === now) continue;
  writeFileSync(file, now);
  written++;
}
for (const file of readdirSync(folder)) if (!all.has(file.replace(/\.json$/, ''))) rmSync(`${folder}/${file}`);

console.log(`${all.size} figures, ${written} written`);
if (missing.length) {
  console.error(`${missing.length} figures have no rule:\n${missing.map(name => `  ${name} (${names.get(name)})`).join('\n')}`);
  if (release) process.exit(1);
}
