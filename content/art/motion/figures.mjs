// All figures by name: the lines of names.txt, the shows, the cards.
import { readFileSync } from 'node:fs';
import { make, reads, print } from './effects.mjs';
import { SHOWS } from './shows.mjs';
import { atlasName } from './names.mjs';

const here = file => readFileSync(new URL(file, import.meta.url), 'utf8');

export function figures() {
    const all = new Map([['card', JSON.parse(here('card.json'))]]);
    for (const line of here('names.txt').split('\n'))
        if (line.includes('=')) all.set(line.split('=')[0].trim(), make(line.split('=')[1].trim()));
    for (const line of here('skills.txt').split('\n').filter(Boolean)) all.set(line, make(reads(line)));
    for (const [name, figure] of Object.entries(SHOWS)) all.set(name, figure);
    for (let star = 1; star <= 5; star++) all.set('anim_card_kadi_st0' + star, frame(star));
    return all;
}

function frame(star) {
    return { like: 'card', bones: {
        floor: { pic: 'shadow' },
        ground: { in: 'body', pic: 'ground/' + star, z: 1 },
        rim: { in: 'body', pic: 'rim/' + star, z: 201 },
        flash: { in: 'body', pic: 'flash', a: 0, z: 203 } } };
}

export function text(figure) {
    const bones = Object.fromEntries(Object.entries(figure.bones ?? {})
        .map(([name, bone]) => [name, bone.pic ? { ...bone, pic: atlasName(bone.pic) } : bone]));
    return print({ ...figure, bones });
}
