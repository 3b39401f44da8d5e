// Who the people are: what content/world says about a hero or an enemy, as traits of the drawings.
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const world = join(dirname(fileURLToPath(import.meta.url)), '..', 'world');

function rows(file) {
  const [head, ...lines] = readFileSync(join(world, file), 'utf8').trim().split('\n').map(l => l.split('\t'));
  return lines.map(l => Object.fromEntries(head.map((h, i) => [h, l[i] ?? ''])));
}

// a school's dye is its robe
const DYE = { ferry: 'celadon', abbey: 'ochre', inkstone: 'indigo', loom: 'wisteria', clinic: 'apricot', mirror: 'silver', sand: 'cinnabar',
  stove: 'rose', valley: 'pine', ledger: 'ink', snow: 'moon', mask: 'plum' };

// Faces that were chosen by hand win over everything else.
const CHOSEN = {
  1: { hair: '33', h: { long: 1 }, beard: '', dress: 'cloak', robe: 'moon', trim: 'cinnabar', arm: 'sword', eyes: '11', brows: '13', mouth: 'happy01',
    scar: false, hairColor: '#211d22', skin: '#f6dfc2', hat: undefined },
  2: { hair: '31', h: { bun: [395, 215] }, robe: 'moon', trim: 'rose', dress: 'robe', mouth: 'happy18', mark: true, arm: 'sword', skin: '#f6dfc2', eyes: '11',
    brows: '02', hat: undefined },
};

const PEOPLE = new Map();
for (const h of rows('heroes.tsv')) {
  const art = Object.fromEntries(h.art.split(' ').filter(Boolean).map(p => p.split('=')).map(([k, v]) => [k, /^-?\d+$/.test(v) ? +v : v]));
  const know = { beast: '', sex: h.sex === 'f' ? 'female' : 'male', age: h.age, arm: h.weapon, ...(h.build ? { build: h.build } : {}),
    ...(DYE[h.school] ? { robe: DYE[h.school] } : {}), ...art, ...CHOSEN[h.id] };
  PEOPLE.set('hero_' + h.id, { name: h.name, quality: +h.star, know });
}
for (const f of [...rows('foes.tsv'), ...rows('guild_foes.tsv')]) {
  const [kind, beast] = f.kind.split(':');
  PEOPLE.set('foe_' + f.id, { name: f.name, quality: f.boss === '0' ? 3 : 5,
    know: kind === 'beast' ? { beast } : kind === 'none' ? { beast: '' } : { beast: '', role: kind } });
}

export const person = key => PEOPLE.get(key) ?? [...PEOPLE.values()].find(p => p.name === key);
export const people = () => [...PEOPLE.keys()];
