// All figures by name.
import { readFileSync } from 'node:fs';
import { isKind, make } from './effects/make.mjs';
import { pictureName } from './figure.mjs';
import { SHOWS } from './shows/index.mjs';

const here = file => readFileSync(new URL(file, import.meta.url), 'utf8');

// asked: name -> who asks, as asked.mjs gives it
export function figures(asked = new Map()) {
  const all = new Map([['card', JSON.parse(here('card.json'))]]);
  for (let star = 1; star <= 5; star++) all.set(`anim_card_kadi_st0${star}`, frame(star));
  for (const [name, show] of Object.entries(SHOWS)) all.set(name, show().done());
  for (const line of here('names.txt').split('\n')) {
    if (!line || line.startsWith('#')) continue;
    const [name, recipe] = line.split('=').map(part => part.trim());
    all.set(name, make(recipe).done());
  }
  for (const [name, who] of asked) {
    if (all.has(name)) continue;
    if (who.endsWith('arr_image')) all.set(name, hero(name));
    else if (who === 'boss') all.set(name, boss(name));
    else if (isKind(name.split('_')[0])) all.set(name, make(name).done());
  }
  return all;
}

// A fighter is two figures that play the same movement: a frame by its star, and in it the hero.
function frame(star) {
  return {
    like: 'card',
    bones: {
      floor: { pic: pictureName('shadow') },
      ground: { in: 'body', pic: pictureName(`ground/${star}`), z: 1 },
      rim: { in: 'body', pic: pictureName(`rim/${star}`), z: 201 },
      flash: { in: 'body', pic: pictureName('flash'), a: 0, z: 203 },
    },
  };
}
const hero = name => ({ like: 'card', bones: { bust: { pic: `ccs/cardHeros/${name}0.png` } } });
const boss = name => ({
  like: 'card',
  size: [280, 390],
  bones: {
    floor: { pic: pictureName('shadow'), y: -180, s: 1.7 },
    bust: { pic: `hero/large/${name}.png`, s: 0.7 },
  },
});
