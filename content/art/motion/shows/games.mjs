// The finger game, the spinner, and other small ones.
import { DYE } from '../effects/words.mjs';
import { impact } from '../effects/impact.mjs';
import { Figure } from '../figure.mjs';
import { letters } from './parts.mjs';
const { ink, gold } = DYE;

// Two beats of the fist, on the third the choice, which is its event. Drawn for the left edge; the client mirrors the other one.
function gesture(choice) {
  const f = new Figure([300, 240], 46, { hits: [24] });
  const arm = f.group({ x: -30 }, { x: [0, -300, 'out', 5, 0, 40, 0, 'in', 45, -300], y: [5, 0, 'io', 9, 40, 'in', 12, 0, 'io', 16, 40, 'in', 19, 0, 'io', 22, 46, 'in', 24, 0], r: [5, 0, 'io', 9, -14, 'in', 12, 0, 'io', 16, -14, 'in', 19, 0, 'io', 22, -16, 'in', 24, 0] });
  f.add('sweep', { c: ink.dark, sx: 0.6, sy: 0.9, x: -60, y: -20 }, { x: [0, -300, 'out', 6, 0, 40, 0, 'in', 45, -300] });
  f.add('fist', { in: arm }, { a: choice === 'fist' ? 1 : [23, 1, 23.9, 1, 24, 0] });
  if (choice !== 'fist') f.add(choice, { in: arm }, { a: [23.9, 0, 24, 1] });
  f.add('wave', { x: 30, c: gold.light, add: 1 }, { s: [24, 0.3, 'out', 32, 1.1], a: [23.9, 0, 24, 0.9, 32, 0] });
  f.add('spark', { x: 30, c: gold.light, swarm: { n: 12, seed: 4, from: 24, life: [6, 10], dir: [90, 160], gap: 60, reach: [40, 90], size: [0.8, 0.3], face: 1 } });
  return f;
}

function verdict(word, mood, won) {
  const f = new Figure([460, 260], 48);
  f.add('sweep', { c: won ? gold.dark : '#34323a', sx: 0.9 }, { sx: [0, 0.1, 'out', 6, 1], x: [0, -170, 'out', 6, 0], a: [0, 0, 1, 1, 40, 1, 47, 0] });
  const group = f.group({}, { a: [40, 1, 47, 0] }), before = new Set(Object.keys(f.bones));
  letters(f, word, mood, 4, { dye: won ? gold : undefined, step: 5, k: 0.9 });
  for (const [name, bone] of Object.entries(f.bones)) if (!before.has(name)) bone.in = group;
  if (won) impact(f, gold, 8, { k: 1.6, splinters: 20, blot: false });
  else f.add('leaf', { c: '#8b7a5a', y: 120, swarm: { n: 8, seed: 3, from: 6, over: 12, life: [24, 34], area: [380, 20], dir: [190, 20], reach: [180, 250], size: [0.6, 0.5], spin: 240, sway: 26, steady: 1 } });
  return f;
}

export const GAMES = {
  caiquan_shitou: () => gesture('fist'),
  caiquan_jiandao: () => gesture('two'),
  caiquan_bu: () => gesture('palm'),
  caiquan_chenggong: () => verdict('赢了', 'gold', true),
  caiquan_shibai: () => verdict('输了', 'grey', false),

  // waiting: the lamp's flame in a turning brush ring
  jiazai() {
    const f = new Figure([90, 90], 36, { back: 0 });
    f.add('glow', { c: '#000000', s: 1, a: 0.45 });
    f.add('ring', { c: gold.dark, s: 0.34 }, { r: [0, 0, 36, 360] });
    f.add('ring', { c: gold.dye, s: 0.31 }, { r: [0, 0, 36, 360] });
    f.add('flame', { s: 0.28 }, { sy: [0, 1, 'io', 9, 1.12, 'io', 18, 1, 'io', 27, 1.1, 'io', 36, 1] });
    return f;
  },
};
