// From names to pages: collects, lays out, lets workers draw what has changed, writes the index.
import { existsSync, mkdirSync, readFileSync, readdirSync, rmSync } from 'node:fs';
import { cpus } from 'node:os';
import { dirname, join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { Worker } from 'node:worker_threads';
import { credits } from './credits.mjs';
import { guessed } from './draw/portraits.mjs';
import { makeFonts } from './fonts.mjs';
import { KINDS } from './interface.mjs';
import { interfaceNames, tableNames, writtenNames } from './names.mjs';
import { pack } from './pack.mjs';
import { byRule, unnamed } from './rules.mjs';
import { digest, tidy, write } from './shelf.mjs';

const here = dirname(fileURLToPath(import.meta.url));

export async function make(out, { release }) {
  const { pictures, unknown } = await collect(),
    note = join(out, '..', 'art.json');
  const before = existsSync(note) ? JSON.parse(readFileSync(note)) : { pages: {} },
    code = drawingCode(),
    state = digest(code, JSON.stringify(pictures));
  if (unknown.length) {
    const list = `no line in interface.txt and no rule for ${unknown.length} pictures: ${unknown.join(' ')}`;
    if (release) throw new Error(list);
    console.log(`art: ${list}`);
  }
  if (before.state === state && existsSync(join(out, 'frames.json'))) return;

  mkdirSync(out, { recursive: true });
  await makeFonts(out, characters());
  const pages = pack(distinct(pictures)),
    done = await drawAll(pages, out, before.pages, code);
  write(join(out, 'frames.json'), index(pages));
  write(join(out, 'CREDITS.txt'), credits([...new Set(done.flatMap(d => d.glyphs))].sort()));
  for (const file of Object.keys(before.pages))
    if (!pages.some(p => p.file === file)) rmSync(join(out, file), { force: true });
  write(note, JSON.stringify({ state, pages: Object.fromEntries(done.map(d => [d.file, d])) }));
  tidy();
  const fresh = done.filter(d => d.hash !== before.pages[d.file]?.hash).length;
  if (fresh) console.log(`art: ${pictures.length} pictures, ${fresh} of ${pages.length} pages drawn`);
}

// Every picture that is asked for, and the names that no line and no rule knows.
async function collect() {
  const pictures = new Map(interfaceNames(here).map(p => [p.name, { scale: 2, ...p }])),
    unknown = [],
    root = join(here, '..');
  for (const p of await figurePictures())
    pictures.set(p.name, { group: 'figures', kind: 'drawn', args: [], options: {}, scale: 1, ...p });
  for (const p of unnamed()) pictures.set(p.name, p);
  const asked = new Map([
    ...[...writtenNames(join(root, '..', 'client'), join(root, 'layouts'))].map(n => [n]),
    ...tableNames(join(root, 'tables')),
  ]);
  for (const [name, row] of asked) {
    if (pictures.has(name)) continue;
    const picture = byRule(name, row);
    if (!picture) unknown.push(name);
    pictures.set(
      name,
      picture ?? {
        name,
        w: 120,
        h: 60,
        kind: 'missing',
        args: [name],
        options: {},
        scale: 1,
        group: 'missing',
      }
    );
  }
  const labels = new Set([...pictures.values()].filter(guessed).map(p => p.args[0]));
  if (labels.size)
    console.log(`art: no drawing for the last word of ${[...labels].join(' ')}: something alike was taken`);
  return { pictures: [...pictures.values()], unknown };
}

// What skeletal figures are made of comes from their own folder, if it is there.
async function figurePictures() {
  const file = join(here, 'motion', 'pictures.mjs');
  return existsSync(file) ? (await import(pathToFileURL(file))).pictures() : [];
}

// Pictures that look alike are drawn once and listed under all their names.
function distinct(pictures) {
  const seen = new Map();
  for (const p of pictures) {
    const { name, ...look } = p,
      key = JSON.stringify(look);
    if (seen.has(key)) seen.get(key).names.push(name);
    else seen.set(key, { ...p, names: [name] });
  }
  return [...seen.values()];
}

function sources(folder = here) {
  return readdirSync(folder, { withFileTypes: true })
    .filter(e => e.name !== 'node_modules')
    .flatMap(e => (e.isDirectory() ? sources(join(folder, e.name)) : join(folder, e.name)));
}

// All that decides how an entry looks.
function drawingCode() {
  const own = ['draw.mjs', 'png.mjs', 'fonts.py', 'interface.mjs', 'people.mjs'].map(f => join(here, f));
  return digest(
    ...[...own, ...sources(join(here, 'draw')), ...sources(join(here, '..', 'world'))].map(f =>
      readFileSync(f)
    )
  );
}

// Every letter that the game writes by itself.
function characters() {
  const folders = ['art', 'layouts', 'sound', 'tables', 'texts', 'world']
    .map(f => join(here, '..', f))
    .filter(existsSync);
  return [
    ...new Set(
      folders
        .flatMap(f => sources(f))
        .filter(f => /\.(txt|mjs|json|tsv|layout)$/.test(f))
        .map(f => readFileSync(f, 'utf8').replace(/[\0-\x7f]/g, ''))
        .join('')
    ),
  ].join('');
}

// Each worker takes the next page when it has finished one; the largest go first.
async function drawAll(pages, out, before, code) {
  const done = [],
    queue = [];
  for (const page of [...pages].sort((a, b) => b.w * b.h - a.w * a.h)) {
    const order = digest(code, JSON.stringify(page)),
      last = before[page.file];
    if (last?.order === order && existsSync(join(out, page.file))) done.push(last);
    else queue.push({ page, order, drawn: last?.hash });
  }
  if (queue.length > 1)
    console.log(
      `art: looks through ${queue.length} pages and draws what is new, for the first time some minutes`
    );
  await Promise.all(
    Array.from(
      { length: Math.min(cpus().length, queue.length) },
      () =>
        new Promise((ok, fail) => {
          const worker = new Worker(new URL('./worker.mjs', import.meta.url), { workerData: { out } });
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

function index(pages) {
  const frames = pages.flatMap((page, p) =>
    page.items.flatMap(({ picture, x, y, w, h }) =>
      picture.names.map(
        name => `${JSON.stringify(name)}:${JSON.stringify([p, x, y, w, h, picture.scale, ...cut(picture)])}`
      )
    )
  );
  return (
    `{\n"pages": [\n${pages.map(p => JSON.stringify([p.file, p.w, p.h])).join(',\n')}\n],\n"frames": ` +
    `{\n${frames.sort().join(',\n')}\n}\n}\n`
  );
}

function cut({ name, kind, w, h }) {
  const c = KINDS[kind]?.cut?.(w, h) ?? [];
  if (c[0] + c[2] >= w || c[1] + c[3] >= h) throw new Error(`${name} is too small for its cuts`);
  return c;
}
