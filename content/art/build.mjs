// Makes pictures and fonts: node content/art/build.mjs OUT [--release]
// OUT is the installed client's res folder. What has not changed since the last run is left as it is.
import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { remember, unchanged } from './changes.mjs';

const here = dirname(fileURLToPath(import.meta.url)),
  [folder] = process.argv.slice(2).filter(a => !a.startsWith('-'));
if (!folder) {
  console.error('usage: node content/art/build.mjs OUT [--release]');
  process.exit(2);
}
const out = resolve(folder),
  release = process.argv.includes('--release');
try {
  if (!unchanged(out, `release ${release}`)) {
    // Written last: without it npm was interrupted.
    if (!existsSync(join(here, 'node_modules/.package-lock.json'))) {
      console.log('art: npm fetches what pictures are made with, and gives up after 20 s without an answer');
      const npm = (...words) =>
        execFileSync('npm', [...words, '--silent'], { cwd: here, stdio: ['ignore', 'ignore', 'inherit'] });
      try {
        npm('view', '@dicebear/core', 'name', '--fetch-retries=0', '--fetch-timeout=10000'); // Tells soon when nobody answers.
        npm('ci');
      } catch (e) {
        if (e.code === 'ENOENT') throw e;
        throw new Error(
          `npm could not fetch what pictures are made with. With a network: npm ci --prefix ${here}`
        );
      }
    }
    const { make } = await import('./make.mjs');
    await make(out, { release });
    remember(out, `release ${release}`);
  }
} catch (e) {
  console.error(
    `art: ${e.code === 'ENOENT' && e.path === 'npm' ? 'npm is missing: sudo apt-get install npm' : e.message}`
  );
  process.exit(1);
}
