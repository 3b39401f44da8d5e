// Whether anything that pictures and fonts are made of was touched since the last build.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync, readdirSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { write } from './shelf.mjs';

const here = dirname(fileURLToPath(import.meta.url));
const SOURCES = [here, ...['world', 'tables', 'layouts', 'texts', '../client'].map(f => join(here, '..', f))];

function touched(folder) {
  if (!existsSync(folder)) return [];
  return readdirSync(folder, { withFileTypes: true })
    .filter(e => e.name !== 'node_modules')
    .flatMap(e => {
      const path = join(folder, e.name);
      if (e.isDirectory()) return touched(path);
      const { size, mtimeMs } = statSync(path);
      return `${path} ${size} ${mtimeMs}`;
    });
}

const note = out => join(out, '..', 'art.seen');
const state = how =>
  createHash('sha1')
    .update(how + SOURCES.flatMap(touched).join('\n'))
    .digest('hex');

export const unchanged = (out, how) =>
  existsSync(note(out)) &&
  existsSync(join(out, 'frames.json')) &&
  readFileSync(note(out), 'utf8') === state(how);
export const remember = (out, how) => write(note(out), state(how));
