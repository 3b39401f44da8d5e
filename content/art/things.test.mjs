// node --test content/art
import assert from 'node:assert/strict';
import { existsSync, readFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import test from 'node:test';
import { fileURLToPath } from 'node:url';

const here = dirname(fileURLToPath(import.meta.url)),
  skip = !existsSync(join(here, 'node_modules')) && 'nothing has been drawn here yet';

test('no two things have the same picture', { skip }, async () => {
  const { interfaceNames, tableNames } = await import('./names.mjs'),
    { byRule } = await import('./rules.mjs'),
    { svg } = await import('./draw.mjs');
  const own = new Map(interfaceNames(here).map(p => [p.name, p])),
    owned = new Set(
      JSON.parse(readFileSync(join(here, '../tables/data_item_item.json'))).rows.map(r => r.icon)
    ),
    seen = new Map();
  for (const [name, row] of tableNames(join(here, '../tables'))) {
    if (!/^(items|equip|pet)\/icon\//.test(name) || !owned.has(basename(name, '.png'))) continue;
    const drawing = svg(own.get(name) ?? byRule(name, row));
    assert.ok(!seen.has(drawing), `${row.name} looks like ${seen.get(drawing)}`);
    seen.set(drawing, row.name);
  }
});
