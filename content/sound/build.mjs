// Makes the client's sounds.   node build.mjs OUT [name ..] [--release] [--wav] [--check]
// (OUT/sound/**.mp3) Without names: all that has changed since the last run. A sound that is asked for but
// not made is listed; with --release it stops the build. --wav keeps the WAV files, --check prints lengths
// and loudness.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { cpus } from 'node:os';
import { join, resolve } from 'node:path';
import { Worker } from 'node:worker_threads';
import { asked } from './asked.mjs';
import { SOUNDS } from './sounds.mjs';

const args = process.argv.slice(2),
  flags = args.filter(a => a.startsWith('--')),
  [target, ...chosen] = args.filter(a => !a.startsWith('--'));
if (!target) stop('node build.mjs OUT [name ..] [--release] [--wav] [--check]');
const unknown = chosen.filter(name => !SOUNDS.has(name));
if (unknown.length) stop(`no sound named ${unknown.join(', ')}; there are ${[...SOUNDS.keys()].join(', ')}`);

const out = join(resolve(target), 'sound'),
  note = join(resolve(target), '..', 'sound.json');
const before = existsSync(note) ? JSON.parse(readFileSync(note)) : {},
  state = Object.fromEntries(fingerprints());
const old = name => before[name] !== state[name] || !existsSync(join(out, `${name}.mp3`));
const todo = chosen.length ? chosen : [...SOUNDS.keys()].filter(old).sort((a, b) => length(b) - length(a));
if (todo.length) {
  if (spawnSync('lame', ['--help']).error) stop('lame is missing: sudo apt-get install lame');
  if (todo.length > 1)
    console.log(`sound: makes ${todo.length} of ${SOUNDS.size}, all of them in about a minute`);
  const done = await make(todo);
  if (flags.includes('--check')) report(done);
  console.log(
    `sound: ${done.length} of ${SOUNDS.size} ` +
      `made, ${(done.reduce((sum, d) => sum + d.bytes, 0) / 1e6).toFixed(1)} MB`
  );
}
for (const name of Object.keys(before)) if (!state[name]) rmSync(join(out, `${name}.mp3`), { force: true });
mkdirSync(out, { recursive: true });
writeFileSync(
  note,
  JSON.stringify({ ...before, ...Object.fromEntries(todo.map(name => [name, state[name]])) })
);

const missing = [...asked()].filter(([name]) => !SOUNDS.has(name));
if (missing.length) {
  console.error(
    `${missing.length} sounds are asked for and not ` +
      `made:\n${missing.map(([name, who]) => `  ${name} (${who})`).join('\n')}`
  );
  if (flags.includes('--release')) process.exit(1);
}

function stop(why) {
  console.error(why);
  process.exit(2);
}

// long pieces first, so that no worker is left with one at the end
function length(name) {
  return SOUNDS.get(name).kind === 'music' ? 1 : 0;
}

// A sound is made anew when its own lines change or the instruments do.
function fingerprints() {
  const here = new URL('.', import.meta.url),
    shared = ['dsp.mjs', 'instruments.mjs', 'room.mjs', 'score.mjs', 'sounds.mjs', 'worker.mjs'];
  const effects = readFileSync(new URL('effects.mjs', here), 'utf8').split('export const EFFECTS')[0]; // their materials
  const all = shared.map(file => readFileSync(new URL(file, here), 'utf8')).join('');
  const hash = text => createHash('sha1').update(text).digest('hex').slice(0, 12),
    common = hash(all),
    materials = hash(all + effects);
  return [...SOUNDS].map(([name, { kind, source }]) => [
    name,
    hash((kind === 'effect' ? materials : common) + source),
  ]);
}

async function make(names) {
  const queue = [...names],
    done = [];
  await Promise.all(
    Array.from(
      { length: Math.min(cpus().length, names.length) },
      () =>
        new Promise((ok, fail) => {
          const worker = new Worker(new URL('./worker.mjs', import.meta.url), {
            workerData: { out, wav: flags.includes('--wav'), check: flags.includes('--check') },
          });
          const next = () => (queue.length ? worker.postMessage(queue.shift()) : worker.terminate().then(ok));
          worker.on('error', fail).on('message', result => {
            done.push(result);
            next();
          });
          next();
        })
    )
  );
  return done;
}

function report(done) {
  for (const d of done.sort((a, b) => (a.name < b.name ? -1 : 1))) {
    console.log(
      `${d.name.padEnd(30)} ${d.seconds.toFixed(2).padStart(6)} s  ${d.level.toFixed(1).padStart(6)} ` +
        `LUFS  peak ${d.peak.toFixed(1).padStart(5)}  limiter ${d.cut.toFixed(1)}  ${d.bytes >> 10} KB`
    );
  }
}
