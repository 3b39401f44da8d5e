// The client's fonts: faces cut from Debian's packages, and the look of each font name that code and tables
// use.
import { execFileSync, spawn } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { digest, fetch, store } from './shelf.mjs';

const here = dirname(fileURLToPath(import.meta.url));
// file, family, package, its file, its number there, the letters that players may write in it
const FACES = [
  ['text.ttf', 'Shoudeng Text', 'fonts-lxgw-wenkai', 'LXGWWenKai-Bold.ttf', 0, 'gbk'],
  ['title.otf', 'Shoudeng Title', 'fonts-noto-cjk', 'NotoSerifCJK-Bold.ttc', 2, 'gb2312'],
  ['digits.otf', 'Shoudeng Digits', 'fonts-kaushanscript', 'KaushanScript-Regular.otf', 0, 'gb2312'],
];

// One bitmap font of the tables is one look here. Sizes are those at which labels show it unscaled.
const FONTS = {
  'fonts/FZCuYuan-M03S.ttf': { face: 'text.ttf' },
  'fonts/FZCuYuan-M03.ttf': { face: 'text.ttf' },
  'fonts/font_title.fnt': { face: 'title.otf', size: 32, fill: '#ffedb8', outline: ['#3a0c08', 2] },
  'fonts/font_buttons.fnt': { face: 'text.ttf', size: 28, fill: '#fff4d6', outline: ['#4a120d', 2] },
  'fonts/font_button_red.fnt': { face: 'text.ttf', size: 28, fill: '#fff4d6', outline: ['#4a120d', 2] },
  'fonts/font_property.fnt': { face: 'text.ttf', size: 24, fill: '#fff0bd', outline: ['#3a1c10', 2] },
  'fonts/font_fb_lv_title.fnt': { face: 'text.ttf', size: 24, fill: '#fff0bd', outline: ['#3a1c10', 2] },
  'fonts/font_zhaojiang.fnt': { face: 'title.otf', size: 34, fill: '#ffe9a8', outline: ['#4a120d', 3] },
  'fonts/font_equip_enhance.fnt': { face: 'text.ttf', size: 30, fill: '#c9ffb0', outline: ['#123d1d', 3] },
  'fonts/font_time.fnt': { face: 'text.ttf', size: 22, fill: '#fff4d6', outline: ['#1a0c0a', 2] },
  'fonts/font_vip.fnt': { face: 'digits.otf', size: 26, fill: '#ffd35c', outline: ['#5d1310', 2] },
  'fonts/font_zhanli.fnt': { face: 'digits.otf', size: 30, fill: '#ffd35c', outline: ['#1a0c0a', 2] },
  'fonts/font_battle_round.fnt': { face: 'digits.otf', size: 30, fill: '#ffedb8', outline: ['#3a0c08', 2] },
  'fonts/font_red.fnt': { face: 'digits.otf', size: 27, fill: '#ffe9a0', outline: ['#7d1108', 3] },
  'fonts/font_baoji.fnt': { face: 'digits.otf', size: 29, fill: '#ffe9a0', outline: ['#7d1108', 3] },
  'fonts/font_green.fnt': { face: 'digits.otf', size: 27, fill: '#c9ffb0', outline: ['#123d1d', 3] },
};

const python = () =>
  ['python3', '/usr/bin/python3'].find(p => {
    try {
      execFileSync(p, ['-c', 'import fontTools'], { stdio: 'ignore' });
      return true;
    } catch {
      return false;
    }
  });

function source(pack, file) {
  let list = '';
  try {
    list = execFileSync('dpkg', ['-L', pack], { encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'] });
  } catch {
    /* told below */
  }
  return list.split('\n').find(p => p.endsWith('/' + file));
}

// characters: all that the game writes by itself
export async function makeFonts(out, characters) {
  const folder = join(out, 'fonts'),
    note = join(folder, 'characters.txt');
  const wanted = [...new Set(characters)].sort().join(''),
    cut = digest(readFileSync(join(here, 'fonts.py')), JSON.stringify(FACES)), // How they are made.
    [cutBefore, had] = existsSync(note) ? readFileSync(note, 'utf8').split('\n') : [];
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, 'fonts.json'), JSON.stringify(FONTS, null, 1) + '\n');
  const have = new Set(had);
  if (cut === cutBefore && [...wanted].every(c => have.has(c))) return;

  const run = python(),
    files = FACES.map(f => source(f[2], f[3])),
    lacking = FACES.filter((_, i) => !files[i]).map(f => f[2]);
  if (!run) lacking.push('python3-fonttools');
  if (lacking.length)
    throw new Error(`The fonts need Debian packages: sudo apt-get install ${lacking.join(' ')}`);
  await Promise.all(
    FACES.map(
      ([target, family, , , number, charset], i) =>
        new Promise((done, fail) => {
          const kept = `${digest(wanted, cut)}_${target}`;
          if (fetch(kept, join(folder, target))) return done();
          const p = spawn(
            run,
            [join(here, 'fonts.py'), files[i], number, join(folder, target), family, charset],
            {
              stdio: ['pipe', 'ignore', 'inherit'],
            }
          );
          p.on('error', fail).on('exit', code => {
            if (code) return fail(new Error(`${target} could not be made`));
            store(kept, readFileSync(join(folder, target)));
            done();
          });
          p.stdin.end(wanted);
        })
    )
  );
  writeFileSync(join(folder, 'LICENCE.txt'), licence());
  writeFileSync(note, `${cut}\n${wanted}`);
}

// The text that has to travel with the fonts, as the package of one of them holds it.
function licence() {
  const text = readFileSync(source('fonts-lxgw-wenkai', 'copyright'), 'utf8')
    .split('\n')
    .map(l => l.replace(/^ \.?/, ''));
  return `These fonts are cut from the following, and renamed:

LXGW WenKai, copyright 2021-2023 LXGW, with Reserved Font Names "霞鹜" and "LXGW"
Noto Serif CJK, copyright 2017-2022 Adobe
Kaushan Script, copyright 2011 Pablo Impallari and Igino Marini, with Reserved Font Name "Kaushan Script"

${text
  .slice(text.findIndex(l => l.startsWith('SIL OPEN FONT LICENSE')))
  .join('\n')
  .trim()}
`;
}
