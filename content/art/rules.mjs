// Pictures that follow from what the tables hold. The name tells which picture it is, the row tells whose:
// [pattern of the name, width, height, kind, what the kind takes (given the pattern's groups and the row),
// how it is kept]
import { person, turnable } from './people.mjs';

const BUSY = { colours: 256 };
const thing = family => (name, row) => [
  [row.name ?? name],
  { family, quality: row.quality ?? row.star ?? 4, type: row.type ?? '', pos: row.pos ?? '' },
];
const somebody = who => person(who) && [[who]];
// a stage's picture for a list: its name, its boss, the place where he is met, the light of its ground
const stage = row => {
  const boss = person(row.boss) ? row.boss : person(row.bossicon) ? row.bossicon : '';
  return [
    [row.ccb_bg?.match(/_(day|dusk|night|snow)$/)?.[1] ?? 'dusk', row.id],
    {
      text: (row.title ?? row.name ?? row.bossname ?? '').replace(/^.*[-· ]/, ''),
      who: boss,
      place: person(boss)?.field ?? '',
    },
  ];
};

// grounds with a name of their own: whose floor, in what light. Where the bosses are met nothing else stands
// behind them.
const GROUNDS = {
  jingjichang: ['13', 'day'],
  kunlunxueshan_normal: ['14', 'snow'],
  qiaobishanlu_boss: ['13', 'dusk'],
  sujia_normal: ['11', 'day'],
  zhulongdian: ['16', 'night'],
};

const RULES = [
  [/^hero\/icon\/(.+)\.png$/, 110, 110, 'head', somebody, { group: 'heads', ...BUSY }],
  [/^ccs\/cardHeros\/(.+)0\.png$/, 160, 180, 'fighter', somebody, { group: 'fighters', ...BUSY }],
  [
    /^hero\/podium\/(.+)\.png$/,
    264,
    370,
    'figure',
    who => somebody(who + '_turned'),
    { alone: true, ...BUSY },
  ],
  [/^hero\/large\/(hero_[12](?:_\d)?)\.png$/, 400, 560, 'figure', somebody, { alone: true }], // The player: seen most, and larger than all others.
  [/^hero\/large\/(foe_.+)\.png$/, 400, 560, 'figure', somebody, { alone: true, scale: 1.25, ...BUSY }],
  [/^hero\/large\/(.+)\.png$/, 400, 560, 'figure', somebody, { alone: true, ...BUSY }],

  [/^items\/icon\/(.+)\.png$/, 110, 110, 'item', thing('item'), { group: 'items', ...BUSY }],
  [/^equip\/icon\/(.+)\.png$/, 110, 110, 'item', thing('equip'), { group: 'equip', ...BUSY }],
  [/^equip\/large\/(.+)\.png$/, 240, 300, 'largeitem', thing('equip'), { group: 'equip_large', ...BUSY }],
  [/^pet\/icon\/(.+)\.png$/, 110, 110, 'item', thing('pet'), { group: 'pets', ...BUSY }],
  [/^pet\/large\/(.+)\.png$/, 240, 300, 'largeitem', thing('pet'), { group: 'pets_large', ...BUSY }],
  [
    /^pet\/skill\/(.+)\.png$/,
    110,
    110,
    'item',
    (name, row) => [[`${row.skillDesc} ${row.name}`], { family: 'skill' }],
    { group: 'pets', ...BUSY },
  ],

  [
    /^image_name\/talent_image\/.+\.png$/,
    200,
    34,
    'shout',
    row => [['gold'], { text: row.name }],
    { group: 'talents', scale: 1.5, ...BUSY },
  ],
  [
    /^image_name\/rage_image\/.+\.png$/,
    400,
    100,
    'call',
    row => [[], { text: row.name }],
    { group: 'calls', scale: 1.5, ...BUSY },
  ],

  [/^lvl\/field_(\d+)\.png$/, 180, 156, 'field', id => [[id]], { group: 'fields' }],
  [
    /^ui\/jpg_bg\/bigmap\/.+\.jpg$/,
    640,
    1240,
    'worldmap',
    row => [[row.id], { road: row.road }],
    { alone: true },
  ],
  [/^bigmap_top_small_bg\d+\.png$/, 104, 80, 'worldtab', row => [[row.id]], { group: 'fields' }],
  [
    /^battle_bg\/world(\d+)_([a-z]+)_(far|near)\.jpg$/,
    640,
    960,
    'fightground',
    (world, light, piece) => [[world, light, piece]],
    { alone: true, ...BUSY },
  ],

  [
    /^battle_bg\/world\d+_([a-z]+)_sky\.jpg$/,
    640,
    240,
    'fightsky',
    light => [[light]],
    { alone: true, ...BUSY },
  ],
  [
    /^battle_bg\/(.+)_sky\.jpg$/,
    640,
    240,
    'fightsky',
    name => GROUNDS[name] && [[GROUNDS[name][1]]],
    { alone: true, ...BUSY },
  ],
  [
    /^battle_bg\/(.+)_(far|near)\.jpg$/,
    640,
    960,
    'fightground',
    (name, piece) => GROUNDS[name] && [[...GROUNDS[name], piece], { bare: name === 'zhulongdian' }],
    { alone: true, ...BUSY },
  ],

  [
    /^ui\/ui_guild_fb\/.+\.png$/,
    560,
    170,
    'banner',
    row => [stage(row)[0], { ...stage(row)[1], high: 1 }],
    { alone: true, ...BUSY },
  ], // Room for a life below.
  [/^ui\/ui_(?:jingying|huodong)_fb\/.+\.png$/, 560, 170, 'banner', stage, { alone: true, ...BUSY }],
];

// Those that the client finds by itself, and no table names.
export const unnamed = () => turnable.map(who => byRule(`hero/podium/${who}.png`));

// the entry of a picture, or nothing when no rule knows it
export function byRule(name, row = {}) {
  for (const [pattern, w, h, kind, take, store] of RULES) {
    const m = name.match(pattern),
      taken = m && take(...m.slice(1), row);
    if (taken) return { name, w, h, kind, args: taken[0], options: taken[1] ?? {}, scale: 2, ...store };
  }
}
