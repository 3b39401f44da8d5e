// Which pictures are needed, and what is known about each.
import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { KINDS } from './interface.mjs';

// interface.txt as { name, w, h, kind, args, options, group }
export function interfaceNames(folder) {
  const list = [];
  let group = 'ui';
  readFileSync(join(folder, 'interface.txt'), 'utf8').split('\n').forEach((line, i) => {
    if (!line.trim() || line.startsWith('#')) return;
    if (line.startsWith('[')) {
      group = line.slice(1, line.indexOf(']'));
      return;
    }
    for (const one of each(line)) {
      const [name, size, kind, ...rest] = one.match(/(?:"[^"]*"|\S)+/g), [w, h] = (size ?? '').split('x').map(Number);
      if (!h || !KINDS[kind]) throw new Error(`interface.txt:${i + 1}: name, size and a known kind are needed`);
      const options = Object.fromEntries(rest.filter(a => /^\w+=/.test(a)).map(a => [a.split('=')[0], a.slice(a.indexOf('=') + 1).replace(/"/g, '')]));
      list.push({ name, w, h, kind, args: rest.filter(a => !/^\w+=/.test(a)), options, group });
    }
  });
  return list;
}

// "a_{1-3}.png x=$1" as three lines
function each(line, chosen = []) {
  const m = line.match(/^(\S*?)\{([^}]+)\}(.*)$/);
  if (!m) return [line.replace(/\$(\d)/g, (_, i) => chosen[i - 1])];
  const range = m[2].match(/^(\d+)-(\d+)$/);
  const values = range ? Array.from({ length: range[2] - range[1] + 1 }, (_, i) => String(+range[1] + i)) : m[2].split(',');
  return values.flatMap(v => each(m[1] + v + m[3], [...chosen, v]));
}

// What the tables name, as [name, row]. A column "picture PATTERN" names a picture, its value standing for the star.
export function tableNames(folder) {
  const found = new Map();
  for (const file of readdirSync(folder).filter(f => f.endsWith('.json'))) {
    const { columns = {}, rows = [] } = JSON.parse(readFileSync(join(folder, file)));
    for (const [column, type] of Object.entries(columns)) {
      const pattern = type.match(/^\[*picture\]*\S* (\S*\*\S*)/)?.[1];
      if (!pattern) continue;
      for (const row of rows) {
        for (const value of [row[column] ?? []].flat(2)) {
          const name = pattern.replace('*', value);
          if (value && !found.has(name)) found.set(name, row);
        }
      }
    }
  }
  return found;
}
