// node --test content/art
import assert from 'node:assert/strict';
import { existsSync } from 'node:fs';
import test from 'node:test';

const skip = !existsSync(new URL('./node_modules', import.meta.url)) && 'nothing has been drawn here yet';

test('somebody has the same face in all pictures, whatever he holds in them', { skip }, async () => {
  const { people, person } = await import('./people.mjs'),
    { traits } = await import('./draw/portraits.mjs');
  for (const who of people())
    assert.deepEqual(traits(person(who), { arm: 'none' }), { ...traits(person(who)), arm: 'none' }, who);
});

test('figures stand in their picture whole', { skip }, async () => {
  const { people } = await import('./people.mjs'),
    { figure } = await import('./draw/portraits.mjs'),
    { doc, render } = await import('./draw/core.mjs');
  for (const who of people().filter((_, i) => i % 9 === 0)) {
    const { width, height, pixels } = render(doc(400, 560, figure(400, 560, [who])), 200);
    const seen = (x, y) => pixels[(y * width + x) * 4 + 3] > 0;
    for (let x = 0; x < width; x++)
      assert.ok(!seen(x, 0) && !seen(x, height - 1), `${who} is cut off above or below`);
    for (let y = 0; y < height; y++)
      assert.ok(!seen(0, y) && !seen(width - 1, y), `${who} is cut off at a side`);
  }
});
