// Who the people are: what content/world says about a hero or an enemy, as traits of the drawings.
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const world = join(dirname(fileURLToPath(import.meta.url)), '..', 'world');

function rows(file) {
  const [head, ...lines] = readFileSync(join(world, file), 'utf8')
    .trim()
    .split('\n')
    .map(l => l.split('\t'));
  return lines.map(l => Object.fromEntries(head.map((h, i) => [h, l[i] ?? ''])));
}

// a school's dye is its robe
const DYE = {
  ferry: 'celadon',
  abbey: 'ochre',
  inkstone: 'indigo',
  loom: 'wisteria',
  clinic: 'apricot',
  mirror: 'silver',
  sand: 'cinnabar',
  stove: 'rose',
  valley: 'pine',
  ledger: 'ink',
  snow: 'moon',
  mask: 'plum',
};

// Chosen by hand, and winning over everything else: the leads, and whoever looked like somebody else or
// unlike himself.
const CHOSEN = {
  1: {
    packHair: '33',
    anchors: { long: 1, bun: [372, 236] },
    packBeard: '',
    dress: 'cloak',
    robe: 'moon',
    trim: 'cinnabar',
    arm: 'sword',
    packEyes: '11',
    packBrows: '13',
    packMouth: 'happy01',
    scar: false,
    hairColor: '#211d22',
    skin: '#f6dfc2',
    hat: undefined,
    quality: 5,
    regalia: 1,
  },
  2: {
    packHair: '31',
    anchors: { bun: [395, 215] },
    robe: 'moon',
    trim: 'rose',
    dress: 'robe',
    packMouth: 'happy18',
    mark: true,
    arm: 'sword',
    skin: '#f6dfc2',
    packEyes: '11',
    packBrows: '02',
    hat: undefined,
    quality: 5,
    regalia: 1,
  },
  104: {
    hat: '',
    line: 'bald',
    beard: 'long',
    hairColor: '#dcd9d2',
    eye: 'smile',
    mouth: 'laugh',
    skinMark: 'dots',
    jaw: 'fat',
  },
  108: {
    hat: 'guan',
    top: 'tall',
    line: 'back',
    back: 'long',
    locks: 0,
    eye: 'stern',
    mouth: 'small',
    yaw: 0,
  },
  110: { hat: '', line: 'sweep', top: '', back: 'long', eye: 'round', mouth: 'smile', yaw: 18 },
  157: { hat: 'comb', line: 'peak', top: 'loops', back: 'long', hairColor: '#3d2c46', eye: 'phoenix' },
  164: { hat: 'band', line: 'peak', top: 'horn', mouth: 'laugh', wild: 1, yaw: 18 },
  169: {
    hat: '',
    line: 'bald',
    eye: 'round',
    mouth: 'smile',
    beard: '',
    patch: 0,
    skinMark: 'dots',
    yaw: 18,
  },
  205: { hat: 'wrap', line: 'back', beard: 'fu' },
  203: { hat: 'official', beard: 'moustache', jaw: 'fat', eye: 'narrow' },
  208: { hat: 'band', line: 'side', top: '', back: 'nape', mouth: 'smirk' },
  213: { hat: '', line: 'bald', beard: 'full', eye: 'shut', skinMark: 'dots' },
  216: { hat: 'band', line: 'peak', top: 'ponyR', back: '' },
  218: { hat: 'fur', eye: 'narrow', patch: 0, beard: '' },
  306: { hat: '', line: 'curtain', top: 'knot', back: 'long' },
  404: { hat: '', line: 'tuft', top: 'bun', eye: 'smile', mouth: 'laugh' },
  407: { hat: '', line: 'bald', beard: 'walrus', jaw: 'fat', yaw: 0 },
  459: { hat: '', line: 'back', top: 'pony', back: '', yaw: 34 },
  461: { hat: 'band', top: 'twin', yaw: 18 },
  502: { yaw: 18, locks: 16, eye: 'smile', mouth: 'smile' },
  515: { hat: '', line: 'tuft', top: '', wild: 1, eye: 'shut' },
  520: { hat: '', line: 'peak', top: '', back: 'mane', wild: 1, mouth: 'laugh' },
  522: { jaw: 'square', eye: 'smile', beard: 'stubble', dress: 'vest', line: 'bald', hat: 'band', yaw: 34 },
  602: { hat: 'scholar', line: 'back', beard: 'moustache', jaw: 'long' },
  612: { hat: 'wrap', eye: 'smile', beard: 'three' },
  613: { hat: '', line: 'back', top: 'tall', eye: 'fierce' },
  619: { hat: '', line: 'tuft', top: 'pony', eye: 'narrow', mouth: 'smirk' },
  622: { hat: 'guan', line: 'back', beard: 'three', jaw: 'square' },
  625: { hat: 'comb', jaw: 'round', eye: 'round' },
  627: { hat: 'band', beard: 'fu', eye: 'smile' },
  640: { hat: '', line: 'side', top: 'bun', yaw: 34 },
  707: { hat: 'kettle', jaw: 'square', eye: 'droop' },
  706: { hat: 'wrap', beard: 'walrus', jaw: 'round' },
  716: { hat: 'official', beard: 'three', yaw: 18 },
  718: { line: 'bald', eye: 'shut', mouth: 'laugh', beard: '', hat: 'chain', skinMark: '' },
  808: { line: 'bald', hat: 'bamboo', jaw: 'oval', yaw: 18, beard: '', eye: 'calm', skinMark: 'dots' },
};

// What the leads wear as they advance, class by class: their faces stay.
const ADVANCED = {
  1: [
    { robe: 'celadon', trim: 'ochre', dress: 'robe' },
    { robe: 'ochre', trim: 'pine', dress: 'strap' },
    { robe: 'indigo', trim: 'silver', dress: 'robe' },
    { robe: 'pine', trim: 'apricot', dress: 'scarf' },
    { robe: 'plum', trim: 'silver', dress: 'cloak' },
    { robe: 'cinnabar', trim: 'ink', dress: 'armour' },
    { robe: 'ink', trim: 'cinnabar', dress: 'cloak' },
    { robe: 'silver', trim: 'indigo', dress: 'lamellar' },
    { robe: 'cinnabar', trim: 'apricot', dress: 'cloak' },
  ],
  2: [
    { robe: 'celadon', trim: 'apricot' },
    { robe: 'apricot', trim: 'pine', dress: 'strap' },
    { robe: 'indigo', trim: 'silver', dress: 'shawl' },
    { robe: 'pine', trim: 'rose' },
    { robe: 'wisteria', trim: 'plum', dress: 'shawl' },
    { robe: 'cinnabar', trim: 'ink', dress: 'armour' },
    { robe: 'ink', trim: 'rose', dress: 'shawl' },
    { robe: 'silver', trim: 'indigo', dress: 'lamellar' },
    { robe: 'cinnabar', trim: 'apricot', dress: 'shawl' },
  ],
};

// What an enemy's name says about the beast he is drawn as; the first that fits. Signs are in
// draw/hero-signs.mjs.
const SPECIES = [
  [/夜枭/, { beast: 'owl', coat: '#4a5878', lit: '#cfe0ff', sign: 'stars' }],
  [/猫头鹰/, { beast: 'owl' }],
  [/火鸦/, { beast: 'crow', coat: '#7d2414', plume: '#b8401c', beak: '#3a2a26', lit: '#ffd35c' }],
  [/雪鸦/, { beast: 'crow', coat: '#9fb0ba', plume: '#dfe6ea', beak: '#6d7a84', lit: '#7fd0ff' }],
  [/独眼乌鸦/, { beast: 'crow', sign: 'patch' }],
  [/鸦/, { beast: 'crow' }],
  [/鹤王/, { beast: 'crane', sign: 'crown' }],
  [/云外鹤/, { beast: 'crane', coat: '#dfe8f2', plume: '#dfe8f2', sign: 'cloud' }],
  [/鹤/, { beast: 'crane' }],
  [/焚天鸟/, { beast: 'firebird' }],
  [/金翼/, { beast: 'eagle', coat: '#b07a2a', plume: '#f6dc92' }],
  [/蜂/, { beast: 'bee' }],
  [/羊/, { beast: 'goat' }],
  [/鼠王/, { beast: 'rat', sign: 'crown' }],
  [/海象/, { beast: 'walrus' }],
  [/蜥/, { beast: 'lizard' }],
  [/鱼人/, { beast: 'fish' }],

  [/青苔的铜狮/, { coat: '#8fa07a', mane: '#4f7a5e', sign: 'moss' }],
  [/铜狮/, { coat: '#c08f4c', mane: '#8f6a30', lit: '#ffe9a8', sign: 'patina' }],
  [/缠丝铜人/, { face: 'bronze', coat: '#b98a4a', moss: '#8f6020', sign: 'threads' }],
  [/点穴铜人/, { face: 'bronze', coat: '#c08a52', moss: '#8f6020', sign: 'needles' }],
  [/十八窍铜人/, { face: 'bronze', coat: '#96683a', moss: '#6b4a20', sign: 'holes' }],
  [/算命铜人/, { face: 'bronze', coat: '#a98a5a', moss: '#6b5a30', sign: 'fate' }],
  [/铜/, { face: 'bronze', coat: '#b98a4a', moss: '#8f6020' }],
  [/冰俑/, { face: 'ice', coat: '#a9cfe0', moss: '#ffffff', lit: '#7fd0ff' }],
  [/回声怪/, { face: 'echo', coat: '#7b86a8', moss: '#5d6a94', lit: '#cfe0ff' }],
  [/回声/, { face: 'echo', coat: '#a6a2cc', moss: '#7d78b0', lit: '#ffffff', sign: 'waves' }],
  [/石俑/, { face: 'clay', coat: '#b09a78' }],
  [/石碑巨人/, { coat: '#8b8880', sign: 'stele' }],
  [/机关/, { face: 'gear', coat: '#8a6a4a', moss: '#5b3a26' }],

  [/护院恶犬/, { coat: '#7a6650', sign: 'collar' }],
  [/狼王卫/, { coat: '#8f9eac', sign: 'helmet' }],
  [/白狼王/, { coat: '#f1efe8', lit: '#7fd0ff', sign: 'crown' }],
  [/白狼/, { coat: '#e2e4e2', sign: 'bones' }],
  [/雪狼/, { coat: '#a9b7c4', sign: 'frost' }],
  [/白毛巨熊/, { coat: '#efe9dd', sign: 'fringe' }],
  [/冰原巨熊/, { coat: '#a08a78', sign: 'snow' }],
  [/不冬眠/, { coat: '#d9dee0', sign: 'scar' }],
  [/池中白蟒/, { coat: '#d5dfd8', lit: '#d9442c', sign: 'crown' }],
  [/白蟒/, { coat: '#e9e6da' }],
  [/蛤蟆王/, { coat: '#a8733a', sign: 'towel' }],
  [/药渣怪/, { coat: '#7f8f45', sign: 'herbs' }],
  [/烫脚怪/, { coat: '#b5573a', lit: '#ffd35c', sign: 'steam' }],
  [/寒蟾老母/, { coat: '#8a8fb8', sign: 'pins' }],
  [/寒蟾/, { coat: '#6a9ab0' }],
  [/倒悬冰蛛/, { coat: '#4f7f9a', lit: '#dff3ff' }],
  [/冰蛛/, { coat: '#a9cfe0', lit: '#2f7fbd' }],
  [/背船老龟/, { sign: 'boat' }],
  [/熔岩龟/, { coat: '#7a4a3a', shell: '#4a3a38', sign: 'lava' }],
  [/冰狐/, { coat: '#8fb4cc' }],
  [/火狐/, { coat: '#d9502c' }],
  [/两季狐妖/, { coat: '#b58fb8', sign: 'petal' }],

  [/井底龙影/, { coat: '#46506e', mane: '#8f9cc0', lit: '#ffffff' }],
  [/老蛟/, { coat: '#5f8a6a', mane: '#f3ecdd' }],
  [/烛龙之须/, { beast: 'whisker' }],
  [/烛龙之爪/, { beast: 'claw', coat: '#8d2f2a' }],
  [/烛龙之息/, { beast: 'blaze', coat: '#7d3a8a', heart: '#e0562c' }],
  [/龙息化身/, { beast: 'dragon', coat: '#f0a04a', mane: '#ffe08a', lit: '#ffffff', sign: 'breath' }],
  [/冰龙/, { coat: '#8fc4dc', mane: '#ffffff' }],
];

// Whom the name calls a man, a woman, old or grown up.
const CALLED = {
  池中力士: { sex: 'male' },
  晒盐力士: { sex: 'male' },
  空灯侍女: { sex: 'female' },
  随军方士: { sex: 'male' },
  拦路执法: { age: 'young' },
  剥皮匠: { age: 'mid' },
  发狂病人: { age: 'mid' },
  扫墓老妇: { age: 'old' },
  林中老妖: { age: 'old' },
  守碑老鬼: { age: 'old' },
  执镜长老: { age: 'old' },
  铁面判官: { sex: 'male', hat: 'official', mask: 'iron' },
  账房刀客: { hat: 'scholar', beard: 'three', yaw: 18 },
};

// What an enemy's name puts into his hands. His face doesn't depend on it.
const TOOLS = [
  [/弓|弩|猎/, 'bow'], [/刀客|刀盾/, 'sabre'], [/剑客/, 'sword'], [/针|悬丝/, 'needles'], [/吏/, 'brush'],
  [/骑/, 'spear'], [/驯马/, 'whip'], [/吹角/, 'flute'],
];

// Every world has an army of its own: its metal, its cloth, its sign.
const ARMIES = {
  11: { iron: '#4f515c', robe: 'cinnabar', trim: 'ink', crest: 'tails' },
  12: { iron: '#e0ddd0', robe: 'silver', trim: 'celadon', crest: 'lotus' },
  13: { iron: '#c9973a', robe: 'apricot', trim: 'ochre', crest: 'sun' },
  14: { iron: '#9fb9c9', robe: 'moon', trim: 'indigo', crest: 'ice' },
  15: { iron: '#4f8a86', robe: 'indigo', trim: 'silver', crest: 'shell' },
  16: { iron: '#3a3036', robe: 'ink', trim: 'cinnabar', crest: 'horns' },
};

// Enemies of whom the story tells, by name.
const NAMED = {
  晏长明: {
    sex: 'male',
    age: 'mid',
    hat: 'guan',
    line: 'back',
    top: 'tall',
    back: 'long',
    locks: 0,
    eye: 'calm',
    brow: 'straight',
    mouth: 'flat',
    beard: 'goatee',
    hairColor: '#8e8c8d',
    mask: '',
    skinMark: '',
    robe: 'silver',
    trim: 'ink',
    dress: 'cloak',
    arm: 'none',
    build: 'thin',
    yaw: 18,
    view: 'own',
  },
  谈长生: {
    sex: 'female',
    age: 'mid',
    hat: 'phoenix',
    line: 'curtain',
    top: 'heap',
    back: 'long',
    eye: 'phoenix',
    mouth: 'small',
    hairColor: '#dcd9d2',
    mask: '',
    skinMark: 'petal',
    robe: 'moon',
    trim: 'celadon',
    dress: 'feather',
    arm: 'fan',
    yaw: 0,
    view: 'own',
  },
  术虎乌木: {
    sex: 'male',
    age: 'mid',
    hat: 'helmet',
    beard: 'wild',
    eye: 'fierce',
    jaw: 'square',
    robe: 'cinnabar',
    trim: 'ink',
    dress: 'lamellar',
    arm: 'axe',
    build: 'broad',
    yaw: 18,
    view: 'own',
    crest: 'tails',
  },
  镜中的你: {
    ...CHOSEN[1],
    sex: 'male',
    age: 'young',
    skin: '#cfdce4',
    robe: 'silver',
    trim: 'wisteria',
    packEyes: '12',
    packMouth: 'sad09',
  },
};

const PEOPLE = new Map();
for (const h of rows('heroes.tsv')) {
  const art = Object.fromEntries(
    h.art
      .split(' ')
      .filter(Boolean)
      .map(p => p.split('='))
      .map(([k, v]) => [k, /^-?\d+$/.test(v) ? +v : v])
  );
  const know = {
    beast: '',
    sex: h.sex === 'f' ? 'female' : 'male',
    age: h.age,
    arm: h.weapon,
    ...(h.build ? { build: h.build } : {}),
    ...(DYE[h.school] ? { robe: DYE[h.school] } : {}),
    ...art,
    ...CHOSEN[h.id],
  };
  if (!know.packHair && (know.hat || know.mask || know.skinMark || CHOSEN[h.id])) know.view = 'own'; // the package's faces wear no hats
  if (know.line === 'bald') Object.assign(know, { top: '', back: '', locks: 0, wild: 0 });
  PEOPLE.set('hero_' + h.id, { name: h.name, quality: +h.star, know });
}
for (const [id, clothes] of Object.entries(ADVANCED)) {
  const lead = PEOPLE.get('hero_' + id);
  clothes.forEach((worn, i) =>
    PEOPLE.set(`hero_${id}_${i + 1}`, { ...lead, know: { ...lead.know, ...worn } })
  );
}
// The leads once more, their heads turned, for whoever stands on the right and looks at those beside him.
const turned = [...PEOPLE].filter(([key]) => /^hero_[12](_\d)?$/.test(key));
for (const [key, lead] of turned)
  PEOPLE.set(key + '_turned', { ...lead, know: { ...lead.know, flip: true } });
export const turnable = turned.map(([key]) => key);
for (const f of [...rows('foes.tsv'), ...rows('guild_foes.tsv')]) {
  const [kind, beast] = f.kind.split(':'),
    one = { name: f.name, quality: f.boss === '0' ? 3 : 5, field: f.field };
  if (kind === 'beast') one.know = { beast, ...SPECIES.find(([name]) => name.test(f.name))?.[1] };
  else if (NAMED[f.name]) one.know = { beast: '', ...NAMED[f.name] };
  else {
    one.know = {
      beast: '',
      ...(kind !== 'none' && { role: kind }),
      ...(kind === 'soldier' && ARMIES[f.field.slice(0, 2)]),
      ...CALLED[f.name],
    };
    one.arm = TOOLS.find(([name]) => name.test(f.name))?.[1];
  }
  PEOPLE.set('foe_' + f.id, one);
}
for (const b of rows('bosses.tsv'))
  PEOPLE.set('foe_' + b.id, { ...PEOPLE.get('foe_' + b.like), name: b.name });

export const person = key => PEOPLE.get(key) ?? [...PEOPLE.values()].find(p => p.name === key);
export const people = () => [...PEOPLE.keys()];
