// Every sound by name, and how to make its samples.
import { readdirSync, readFileSync } from 'node:fs';
import { db, filter, scale } from './dsp.mjs';
import { EFFECTS } from './effects.mjs';
import { Mix, limit, punch } from './room.mjs';
import { perform } from './score.mjs';

const read = file => readFileSync(new URL(file, import.meta.url), 'utf8');

// name -> { kind, use, source }; source is what the sound is made from, so that a change of it shows
export const SOUNDS = new Map();
for (const file of readdirSync(new URL('music/', import.meta.url)).filter(file => file.endsWith('.txt'))) {
  const source = read(`music/${file}`);
  SOUNDS.set(file.slice(0, -4), { kind: 'music', use: source.match(/^# (.*)/)?.[1], source });
}
for (const piece of read('jingles.txt').split(/^== /m).slice(1)) {
  const [, name, level, use] = piece.match(/^(\S+) (\S+) (.*)/);
  SOUNDS.set(name, { kind: 'jingle', level: +level, use, source: piece });
}
for (const [name, level, use, make] of EFFECTS)
  SOUNDS.set(name, { kind: 'effect', level, use, make, source: `${level} ${make}` });

// Result: [left, right], and by how much the limiter pressed.
export function samples(name) {
  const sound = SOUNDS.get(name);
  if (sound.kind === 'music') return perform(sound.source, name);
  if (sound.kind === 'jingle') {
    const score = sound.source.slice(sound.source.indexOf('\n'));
    return short(perform(`loop no\n${score}`, name).out, sound.level);
  }
  const mix = new Mix(3.2);
  sound.make(mix);
  mix.room({ decay: 0.75, dark: 4800, size: 0.6 }); // the one small room of all effects
  return short(
    [mix.L, mix.R].map(channel => filter(channel, 'low', 8200, 0.6)), // no hiss: they are heard often
    sound.level
  );
}

// Short sounds: cut the silence, bring to level, let the end go softly.
function short([left, right], level) {
  const gain = db(level - punch([left, right]));
  scale(left, gain);
  scale(right, gain);
  const quiet = (i, limit) => Math.abs(left[i]) < db(limit) && Math.abs(right[i]) < db(limit);
  let end = left.length,
    from = 0;
  while (end > 1 && quiet(end - 1, -58)) end--;
  while (from < end && quiet(from, -60)) from++;
  const out = [left, right].map(channel => channel.slice(Math.max(0, from - 8), end));
  const fade = Math.min(1500, out[0].length >> 2);
  for (const channel of out) {
    for (let i = 0; i < fade; i++) channel[channel.length - 1 - i] *= i / fade;
    for (let i = 0; i < 8 && i < channel.length; i++) channel[i] *= i / 8;
  }
  return { out, cut: limit(out, -1.5) };
}
