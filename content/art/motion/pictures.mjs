// The pictures that figures are made of, for the atlas.
import { figures } from './figures.mjs';
import { names, picture } from './kit.mjs';
import { atlasName } from './names.mjs';

export function pictures() {
    const used = new Set(names);
    for (const figure of figures().values())
        for (const bone of Object.values(figure.bones ?? {})) if (bone.pic) used.add(bone.pic);
    return [...used].map(name => ({ name: atlasName(name), ...picture(name), scale: 1 }));
}
