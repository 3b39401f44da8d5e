// Pictures that follow from what the tables hold. The name tells which picture, the row tells whose:
// [pattern of the name, size, kind, what the kind takes (given the pattern's groups and the row), where it is kept]
import { person } from './people.mjs';

const busy = { colours: 256 };
const thing = (name, row) => [[row.name ?? name], { quality: row.quality ?? row.star ?? 3, type: row.type ?? '', pos: row.pos ?? '' }];
const RULES = [
  [/^hero\/icon\/(.+)\.png$/, [110, 110], 'head', who => person(who) && [[who]], { group: 'heads', ...busy }],
  [/^ccs\/cardHeros\/(.+)0\.png$/, [160, 180], 'fighter', who => person(who) && [[who]], { group: 'fighters', ...busy }],
  [/^hero\/large\/(.+)\.png$/, [400, 560], 'figure', who => person(who) && [[who]], { alone: true, ...busy }],
];

// the entry of a picture, or nothing when no rule knows it
export function byRule(name, row = {}) {
  for (const [pattern, [w, h], kind, take, store] of RULES) {
    const m = name.match(pattern), taken = m && take(...m.slice(1), row);
    if (taken) return { name, w, h, kind, args: taken[0], options: taken[1] ?? {}, scale: 2, ...store };
  }
}
