// The story's full-screen pictures, each a few breaths long. The lines stand in them as pictures: they belong to the timing.
import { DYE } from '../effects/words.mjs';
import { Figure } from '../figure.mjs';
const { frost, fire, gold } = DYE;

const SCREEN = [640, 960];
// a column of text, read from the top, that comes out of the dark letter by letter
function line(f, words, from, until, { x = 250, y = 330 } = {}) {
  [...words].forEach((letter, i) => f.add(`line/${letter}`, { x, y: y - i * 44 }, {
    a: [from + i * 3, 0, from + i * 3 + 10, 1, until, 1, until + 14, 0], x: [from + i * 3, 8, 'out', from + i * 3 + 12, 0] }));
}
const curtain = (f, length) => f.add('dark', { sx: 12, sy: 16, z: 1 }, { a: [0, 1, 26, 0, length - 24, 0, length - 2, 1] });
const snow = (f, length, n = 46) => f.add('flake', { y: 520, c: '#e6eefc', swarm: { n, seed: 3, from: -200, over: length + 160, life: [190, 260], area: [760, 40], dir: [190, 10], reach: [1040, 1160],
  size: [0.14, 0.22], spin: 160, sway: 26, steady: 1, vary: 0.5 } }, { a: 0.85 });

export const STORY = {
  // before the first fight: six keepers, six lights, and what the lamp burns
  juqing_liudeng() {
    const f = new Figure(SCREEN, 330);
    f.add('nightsky', {}, { s: [0, 1.08, 330, 1], y: [0, -20, 330, 0] });
    const ridge = f.group({ y: -330 }, { y: [0, -46, 'out', 200, 0], s: [0, 1.1, 330, 1.02] });
    [[-250, 62], [-160, 56], [-66, 74], [48, 92], [142, 70], [246, 88]].forEach(([x, y], i) => {
      const lit = 56 + i * 13;
      f.add('glow', { in: ridge, x: x + 20, y: y + 26, c: fire.glow, add: 1 }, { s: [lit, 0.3, 'out', lit + 5, 1.9, 'io', lit + 16, 1.2, 'io', lit + 60, 1.4, 'io', lit + 110, 1.15, 'io', lit + 170, 1.4], a: [lit, 0, lit + 2, 1, i === 4 ? 262 : 340, 1, i === 4 ? 270 : 341, i === 4 ? 0 : 1] });
      f.add(`keeper/${i}`, { in: ridge, x, y: y + 6, s: 0.94, sx: i > 2 ? -1 : 1 }, { a: [lit - 30, 0, lit, 1] });
      f.add('flame', { in: ridge, x: x + 20, y: y + 28, s: 0.14 }, { sy: [0, 1, 'io', 7, 1.2, 'io', 15, 0.9, 'io', 22, 1.15, 'io', 300, 1], a: [lit, 0, lit + 2, 1, i === 4 ? 262 : 340, 1, i === 4 ? 268 : 341, i === 4 ? 0 : 1] });
    });
    f.add('ridge', { in: ridge, y: -60, pin: [0.5, 0.5], sx: 1.05 });
    snow(f, 330);
    line(f, '雪脊上有六盏灯', 40, 148, { x: 262 });
    line(f, '灯亮着，龙就睡着', 96, 150, { x: 206 });
    line(f, '灯里烧的是什么', 172, 300, { x: 262 });
    line(f, '第五个人没有说话', 214, 300, { x: 206 });
    curtain(f, 330);
    return f;
  },

  // after it: a boat, a child, no light
  juqing_duhe() {
    const f = new Figure(SCREEN, 260);
    f.add('nightsky', {}, { s: 1.1, y: [0, 60, 260, 90] });
    f.add('dark', { y: -330, sx: 12, sy: 5.4 }, { a: 0.62 });
    f.add('streak', { y: -190, c: frost.dye, swarm: { n: 26, seed: 4, from: -60, over: 320, life: [50, 80], area: [760, 240], dir: [90, 0], reach: [30, 60], size: [0.5, 0.9], fade: [0.4, 0.5], steady: 1 } }, { a: 0.4 });
    const boat = f.group({ y: -150 }, { x: [0, 250, 260, -130], y: [0, 0, 'io', 40, 7, 'io', 80, 0, 'io', 120, 7, 'io', 160, 0, 'io', 200, 7, 'io', 260, 0], r: [0, 0, 'io', 60, 1.4, 'io', 120, -1, 'io', 180, 1.4, 'io', 260, 0] });
    f.add('boat/child', { in: boat, s: 0.86 });
    f.add('glow', { in: boat, x: -30, y: -28, c: '#ff3a2a', add: 1, s: 0.5 }, { a: [0, 0.4, 'io', 30, 0.9, 'io', 60, 0.4, 'io', 90, 0.9, 'io', 120, 0.4, 'io', 150, 0.9, 'io', 180, 0.4, 'io', 260, 0.9] });
    snow(f, 260, 30);
    line(f, '他带走了孩子', 34, 206, { x: 262 });
    line(f, '灯灭了', 84, 206, { x: 206 });
    curtain(f, 260);
    return f;
  },

  // sixteen years on, at the ferry
  juqing_dukou() {
    const f = new Figure(SCREEN, 250);
    f.add('dusk', {}, { s: [0, 1.02, 250, 1.1], y: [0, 0, 250, -24] });
    const boat = f.group({ y: -210, x: -20 }, { x: [0, -60, 250, 40], y: [0, 0, 'io', 50, 6, 'io', 100, 0, 'io', 150, 6, 'io', 200, 0, 'io', 250, 6], r: [0, -0.8, 'io', 60, 0.8, 'io', 125, -0.8, 'io', 190, 0.8, 'io', 250, -0.8] });
    f.add('boat/child', { in: boat, s: 1.02 });
    f.add('reeds', { y: -368, x: 0, sx: 1.06 }, { r: [0, -0.6, 'io', 60, 0.8, 'io', 125, -0.6, 'io', 190, 0.8, 'io', 250, -0.6], x: [0, 12, 250, -14] });
    f.add('feather', { c: '#f4efe0', swarm: { n: 12, seed: 6, from: -80, over: 300, life: [120, 180], area: [700, 600], dir: [250, 20], reach: [160, 320], size: [0.16, 0.2], spin: 200, sway: 40, steady: 1 } }, { a: 0.7 });
    line(f, '十六年后', 30, 206, { x: 262 });
    line(f, '青蓑渡', 66, 206, { x: 206 });
    curtain(f, 250);
    return f;
  },

  // every evening at nine, under the ice
  juqing_zhulong() {
    const f = new Figure(SCREEN, 210);
    f.add('scales', { sx: 1.1, sy: 2.2 }, { y: [0, 0, 'io', 70, 16, 'io', 140, 0, 'io', 210, 16] });
    const eye = f.group({ y: 20 }, { x: [104, 0, 107, 5, 110, -5, 113, 3, 116, 0] });
    f.add('glow', { in: eye, c: fire.glow, add: 1, sx: 1.6 }, { s: [60, 0.4, 'out', 104, 2.4, 'out', 112, 6, 'io', 150, 4.4, 'io', 210, 5], a: [60, 0, 100, 0.6, 106, 1] });
    f.add('eye', { in: eye, s: 0.96 }, { sy: [0, 0.01, 60, 0.01, 'io', 84, 0.09, 'io', 96, 0.04, 'out', 110, 1.06, 'io', 130, 1, 'in', 168, 0.05, 'out', 173, 1], a: [58, 0, 62, 1], x: [118, 0, 'io', 130, -22, 150, -22, 'io', 160, 20] });
    f.add('spark', { c: fire.light, add: 1, y: -460, swarm: { n: 40, seed: 7, from: 96, over: 110, life: [50, 90], area: [640, 40], dir: [0, 16], reach: [500, 900], size: [0.6, 0.2], sway: 24, face: 1 } });
    line(f, '每晚九点', 18, 176, { x: 262 });
    line(f, '它翻一个身', 46, 176, { x: 206 });
    curtain(f, 210);
    return f;
  },
};
