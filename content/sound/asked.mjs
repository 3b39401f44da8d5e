// The sounds that somebody asks for: names.txt and the tables. Result: name -> who asks.
import { readdirSync, readFileSync } from 'node:fs';

const TABLES = new URL('../tables/', import.meta.url);
// column -> folder; a table may write the ending, or 0 for silence
const COLUMNS = { bgm: '', sfx: 'skill/', sfx2: 'skill/', displaySound: 'person/', battleSound: 'person/' };

export function asked() {
  const names = new Map();
  for (const line of readFileSync(new URL('names.txt', import.meta.url), 'utf8').split('\n')) {
    if (!line.startsWith('#'))
      for (const name of line.split(/\s+/).filter(Boolean)) names.set(name, 'names.txt');
  }
  for (const file of readdirSync(TABLES).filter(file => file.endsWith('.json'))) {
    const text = readFileSync(new URL(file, TABLES), 'utf8');
    const columns = Object.keys(COLUMNS).filter(column => text.includes(`"${column}"`));
    if (!columns.length) continue;
    for (const row of JSON.parse(text).rows ?? []) {
      for (const column of columns) {
        if (typeof row[column] !== 'string' || !row[column]) continue;
        const name = COLUMNS[column] + row[column].replace(/\.mp3$/, '');
        if (!names.has(name)) names.set(name, `${file.slice(0, -5)} ${column}`);
      }
    }
  }
  return names;
}
