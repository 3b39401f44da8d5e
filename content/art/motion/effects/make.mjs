// A short line becomes a figure: make('slash heavy gold').
import { readFileSync } from 'node:fs';
import { BLOWS } from './blows.mjs';
import { LOOPS, STATES } from './loops.mjs';
import { OWN } from './own.mjs';
import { SPELLS } from './spells.mjs';
import { AREA, DYE, THINGS, WEIGHT } from './words.mjs';

const TIMING = JSON.parse(readFileSync(new URL('timing.json', import.meta.url), 'utf8'));
const KINDS = { ...BLOWS, ...SPELLS, ...OWN, ...LOOPS };
export const isKind = word => word in KINDS;

// what a kind takes when its line doesn't say
const THING = { rain: 'needles', bloom: 'leaves', fly: 'flames', storm: 'petals' };
const COLOUR = {
  bloom: 'jade',
  smoke: 'poison',
  freeze: 'frost',
  column: 'gold',
  halo: 'gold',
  frame: 'gold',
  shield: 'frost',
  seal: 'gold',
};
// frames that a kind needs behind its last strike
const LINGER = { freeze: 5, smoke: 10, bloom: 8, shield: 8, seal: 6, wave: 2, quake: 5, bind: 8 };
const TIMES = { twice: 2, thrice: 3 };

export function make(line) {
  const [kind, ...words] = line.trim().split(/[\s_]+/);
  if (!isKind(kind)) throw Error(`no effect "${kind}" in "${line}"`);
  const lists = [DYE, WEIGHT, AREA, THINGS, TIMES, ...(kind === 'aura' ? [STATES] : [])];
  const odd = words.find(word => !lists.some(list => word in list));
  if (odd) throw Error(`no word "${odd}" in "${line}"`);
  const said = list => words.find(word => word in list);

  const given = said(THINGS),
    thingName = given ?? THING[kind] ?? 'sparks',
    weightName = said(WEIGHT) ?? 'normal';
  const area = said(AREA) ?? (kind === 'storm' ? 'all' : 'one'),
    box = AREA[area],
    weight = { name: weightName, hit: TIMING.strike[weightName], ...WEIGHT[weightName] };
  const thing = { name: thingName, ...THINGS[thingName] };
  const name = said(DYE) ?? (given || THING[kind] ? thing.dye : (COLOUR[kind] ?? 'ink'));
  const first = weight.hit + (TIMING.before[kind] ?? 0);
  const hits = Array.from({ length: TIMES[said(TIMES)] ?? 1 }, (_, i) => first + i * TIMING.again);
  return KINDS[kind]({
    name,
    dye: DYE[name],
    thing,
    given,
    weight,
    area,
    box,
    hits,
    state: said(STATES),
    length: hits.at(-1) + weight.tail + (LINGER[kind] ?? 0),
    size: [Math.max(260, box[0] + 60), Math.max(260, box[1] + 60)],
  });
}
