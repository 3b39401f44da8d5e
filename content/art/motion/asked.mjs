// The names of all figures that somebody asks for: asked.txt and the tables. Result: name -> who asks.
import { readdirSync, readFileSync } from 'node:fs';

const TABLES = new URL('../../tables/', import.meta.url);
const COLUMNS = [
  'effectName',
  'beEffect',
  'beEffect2',
  'special',
  'particle',
  'anim',
  'cloud_live_anim',
  'cloud_die_anim',
  'arr_image',
];

const BOSSES = [4901, 4902]; // the world's and the guild's: they stand without a frame

export function asked() {
  const names = new Map(),
    ask = (name, who) => {
      if (name && !names.has(name)) names.set(name, who);
    };
  for (const line of readFileSync(new URL('asked.txt', import.meta.url), 'utf8').split('\n')) {
    if (!line.startsWith('#')) line.split(/\s+/).forEach(name => ask(name, 'asked.txt'));
  }
  for (const file of readdirSync(TABLES).filter(file => file.endsWith('.json'))) {
    const text = readFileSync(new URL(file, TABLES), 'utf8'),
      table = file.slice(0, -5);
    const columns = COLUMNS.filter(column => text.includes(`"${column}"`));
    if (!columns.length && table !== 'data_item_item') continue;
    for (const row of JSON.parse(text).rows ?? []) {
      for (const column of columns) {
        [row[column] ?? []]
          .flat()
          .forEach(name =>
            ask(name, column === 'arr_image' && BOSSES.includes(row.id) ? 'boss' : `${table} ${column}`)
          );
      }
      if (table === 'data_item_item' && row.type === 6) ask(row.icon, 'true qi');
    }
  }
  return names;
}
