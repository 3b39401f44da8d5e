// Finished files under what they were made from, for all working copies of this user; gone when unused for a
// month.
import {
  copyFileSync,
  existsSync,
  mkdirSync,
  readFileSync,
  readdirSync,
  renameSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { createHash } from 'node:crypto';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { threadId } from 'node:worker_threads';

const folder = join(process.env.XDG_CACHE_HOME ?? join(homedir(), '.cache'), 'shoudenglu-art'),
  MONTH = 30 * 24 * 3600e3;
mkdirSync(folder, { recursive: true });

export const digest = (...parts) => parts.reduce((h, p) => h.update(p), createHash('sha1')).digest('hex');

// A file is replaced whole or not at all: a client may be reading it, and another working copy may share it
// by a hard link.
function replace(target, fill) {
  const half = `${target}.${process.pid}.${threadId}`;
  fill(half);
  renameSync(half, target);
}
export const write = (target, data) => replace(target, half => writeFileSync(half, data));

// Copies the file to the target, if it is there.
export function fetch(name, target) {
  const kept = join(folder, name);
  if (!existsSync(kept)) return false;
  replace(target, half => copyFileSync(kept, half));
  utimesSync(kept, new Date(), new Date());
  return true;
}
export const read = name =>
  existsSync(join(folder, name)) ? readFileSync(join(folder, name), 'utf8') : undefined;

export const store = (name, data) => write(join(folder, name), data);

export function tidy() {
  for (const f of readdirSync(folder))
    if (Date.now() - statSync(join(folder, f)).mtimeMs > MONTH) rmSync(join(folder, f), { force: true });
}
