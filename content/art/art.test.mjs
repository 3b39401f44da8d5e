// node --test content/art
import assert from 'node:assert/strict';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import test from 'node:test';
import { inflateSync } from 'node:zlib';
import { interfaceNames, tableNames } from './names.mjs';
import { pack } from './pack.mjs';
import { fullColour } from './png.mjs';

function folder(t, files) {
  const path = mkdtempSync(join(tmpdir(), 'art-'));
  t.after(() => rmSync(path, { recursive: true }));
  for (const [name, text] of Object.entries(files)) writeFileSync(join(path, name), text);
  return path;
}

test('pictures of a page stand apart and inside it', () => {
  const pictures = Array.from({ length: 900 }, (_, i) => ({
    name: `p${i}`,
    group: 'g',
    scale: i % 3 ? 2 : 1.5,
    w: 8 + ((i * 37) % 200),
    h: 8 + ((i * 53) % 160),
  }));
  const pages = pack(pictures);
  assert.equal(pages.flatMap(p => p.items).length, 900);
  for (const { w, h, items } of pages) {
    for (const a of items) {
      assert.ok(a.x > 0 && a.y > 0 && a.x + a.w < w && a.y + a.h < h, `${a.picture.name} leaves its page`);
      for (const b of items) {
        const apart = a === b || a.x + a.w < b.x || b.x + b.w < a.x || a.y + a.h < b.y || b.y + b.h < a.y;
        assert.ok(apart, `${a.picture.name} touches ${b.picture.name}`);
      }
    }
  }
});

test('a line with braces stands for several pictures, and a wrong one is told by its number', t => {
  const names = interfaceNames(
    folder(t, { 'interface.txt': '[a]\nx_{1-2}_{n,p}.png 72x54 button red text=$1$2\n' })
  );
  assert.deepEqual(
    names.map(p => [p.name, p.options.text, p.group]),
    [['x_1_n.png', '1n', 'a'], ['x_1_p.png', '1p', 'a'], ['x_2_n.png', '2n', 'a'], ['x_2_p.png', '2p', 'a']]
  );
  assert.throws(
    () => interfaceNames(folder(t, { 'interface.txt': '# fine\nx.png 10x10 nosuchkind\n' })),
    /interface\.txt:2/
  );
});

test('tables name pictures by the pattern of their column and things by their type', t => {
  const columns = {
    id: 'int',
    icon: 'picture? thing/icon/*.png',
    faces: '[picture] hero/icon/*.png = []',
    ccb_bg: 'text',
  };
  const rows = [
    { id: 1, icon: 'sword', type: 1 },
    { id: 2, icon: 'bun', type: 7 },
    { id: 3, faces: ['a', 'a', ''] },
    { id: 4, ccb_bg: 'road' },
  ];
  const found = tableNames(folder(t, { 'data_x.json': JSON.stringify({ columns, rows }) }));
  assert.deepEqual([...found.keys()].sort(), [
    'battle_bg/road_far.jpg',
    'battle_bg/road_near.jpg',
    'equip/icon/sword.png',
    'hero/icon/a.png',
    'items/icon/bun.png',
  ]);
});

test('a picture in full colour loses nothing', () => {
  const w = 23,
    h = 17,
    px = Buffer.from(Array.from({ length: w * h * 4 }, (_, i) => (i * i * 7 + (i >> 3)) & 255)),
    png = fullColour(px, w, h);
  const at = png.indexOf('IDAT'),
    rows = inflateSync(png.subarray(at + 4, at + 4 + png.readUInt32BE(at - 4))),
    back = Buffer.alloc(px.length),
    row = w * 4;
  for (let y = 0; y < h; y++) {
    for (let i = 0; i < row; i++) {
      const a = i < 4 ? 0 : back[y * row + i - 4],
        b = y ? back[(y - 1) * row + i] : 0,
        c = i < 4 || !y ? 0 : back[(y - 1) * row + i - 4];
      const near = [a, b, c].reduce((m, v) => (Math.abs(a + b - c - v) < Math.abs(a + b - c - m) ? v : m));
      back[y * row + i] = rows[y * (row + 1) + 1 + i] + [0, a, b, 0, near][rows[y * (row + 1)]];
    }
  }
  assert.ok(back.equals(px));
});
