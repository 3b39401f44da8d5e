// Which pictures are needed, and what is known about each.
import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { KINDS } from './interface.mjs';

// interface.txt as { name, w, h, kind, args, options, group }
export function interfaceNames(folder) {
  const list = [],
    taken = new Set();
  let group = 'ui';
  readFileSync(join(folder, 'interface.txt'), 'utf8')
    .split('\n')
    .forEach((line, i) => {
      if (!line.trim() || line.startsWith('#')) return;
      if (line.startsWith('[')) {
        group = line.slice(1, line.indexOf(']'));
        return;
      }
      for (const one of each(line)) {
        const [name, size, kind, ...rest] = one.match(/(?:"[^"]*"|\S)+/g),
          [w, h] = (size ?? '').split('x').map(Number);
        if (!h || !KINDS[kind])
          throw new Error(`interface.txt:${i + 1}: name, size and a known kind are needed`);
        if (taken.has(name)) throw new Error(`interface.txt:${i + 1}: there is another ${name}`);
        taken.add(name);
        const options = Object.fromEntries(
          rest
            .filter(a => /^\w+=/.test(a))
            .map(a => [a.split('=')[0], a.slice(a.indexOf('=') + 1).replace(/"/g, '')])
        );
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
  const values = range
    ? Array.from({ length: range[2] - range[1] + 1 }, (_, i) => String(+range[1] + i))
    : m[2].split(',');
  return values.flatMap(v => each(m[1] + v + m[3], [...chosen, v]));
}

// The folder of an item's icon follows from its type, as the item table has it.
const FOLDERS = {
  1: 'equip',
  2: 'equip',
  3: 'equip',
  4: 'equip',
  5: 'hero',
  8: 'hero',
  9: 'equip',
  10: 'equip',
  13: 'pet',
  14: 'pet',
  15: 'hero',
};

// What the tables name, with the first row that names it. A column "picture PATTERN" names a picture, its
// value standing for the star; a battle scene names two pieces of ground.
export function tableNames(folder) {
  const found = new Map(),
    add = (name, row) => found.has(name) || found.set(name, row),
    tables = {};
  for (const file of readdirSync(folder)
    .filter(f => f.endsWith('.json'))
    .sort())
    tables[file.slice(0, -5)] = JSON.parse(readFileSync(join(folder, file)));
  for (const { columns = {}, rows = [] } of Object.values(tables)) {
    for (const [column, type] of Object.entries(columns)) {
      const pattern = column === 'ccb_bg' ? 'battle_bg/*' : type.match(/^\[*picture\]*\S* (\S*\*\S*)/)?.[1];
      if (!pattern) continue;
      for (const row of rows) {
        for (const value of [row[column] ?? []].flat(2)) {
          if (!value || typeof value !== 'string') continue;
          const name = pattern.replace('thing/', (FOLDERS[row.type] ?? 'items') + '/').replace('*', value);
          if (column === 'ccb_bg') for (const piece of ['far', 'near']) add(`${name}_${piece}.jpg`, row);
          else add(name, row);
        }
      }
    }
  }
  const fields = tables.data_field_field?.rows ?? [];
  for (const row of tables.data_world_world?.rows ?? [])
    row.road = fields
      .filter(f => f.world === row.id)
      .map(f => `${f.x_axis},${f.y_axis}`)
      .join(' ');
  return found;
}

// Files that code looks for and does without: they must not be drawn.
const OPTIONAL = new Set(['ui/TagLogo.png']);

// What code and layouts name in so many words. Names with gaps (%d, {}) and endings ("_up.png") are in
// interface.txt.
export function writtenNames(...folders) {
  const found = new Set();
  for (const file of folders.flatMap(files)) {
    if (!/\.(cpp|h|layout|theme)$/.test(file) || /Test\.(cpp|h)$/.test(file)) continue;
    for (const [, name] of readFileSync(file, 'utf8').matchAll(/"#?([\w./-]*\w\.(?:png|jpg))"/g))
      if (!OPTIONAL.has(name) && !/^(_|\d+\.)/.test(name)) found.add(name);
  }
  return found;
}

function files(folder) {
  if (!existsSync(folder)) return [];
  return readdirSync(folder, { withFileTypes: true }).flatMap(e =>
    e.isDirectory() ? files(join(folder, e.name)) : join(folder, e.name)
  );
}
