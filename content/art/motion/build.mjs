// Writes the figures that the client's code and tables ask for.   node build.mjs OUT [--release]
// (OUT/figures/<name>.json) Names without a rule and pictures that no atlas has are listed; with --release
// they stop the build.
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { asked } from './asked.mjs';
import { print } from './figure.mjs';
import { figures } from './figures.mjs';

const out = process.argv[2],
  release = process.argv.includes('--release');
if (!out || out.startsWith('--')) {
  console.error('node build.mjs OUT [--release]');
  process.exit(2);
}
const folder = `${out}/figures`,
  names = asked(),
  all = figures(names),
  missing = [...names.keys()].filter(name => !all.has(name));
mkdirSync(folder, { recursive: true });
let written = 0;
for (const [name, figure] of all) {
  const now = print(figure),
    file = `${folder}/${name}.json`;
  let before;
  try {
    before = readFileSync(file, 'utf8');
  } catch {
    /* new */
  }
  if (before === now) continue;
  writeFileSync(file, now);
  written++;
}
for (const file of readdirSync(folder))
  if (!all.has(file.replace(/\.json$/, ''))) rmSync(`${folder}/${file}`);

if (written) console.log(`figures: ${written} of ${all.size} written`);
const faults = missing.map(name => `no rule for the figure ${name} (${names.get(name)})`);
if (existsSync(`${out}/frames.json`)) {
  // the atlases stand: do they have what figures borrow?
  const { frames } = JSON.parse(readFileSync(`${out}/frames.json`, 'utf8'));
  for (const [name, { bones = {} }] of all) {
    for (const { pic } of Object.values(bones))
      if (pic && !frames[pic]) faults.push(`no picture ${pic} for the figure ${name}`);
  }
}
if (faults.length) {
  console.error(`figures: ${faults.length} faults\n${faults.slice(0, 40).join('\n')}`);
  if (release) process.exit(1);
}
