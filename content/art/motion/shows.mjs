// shows.mjs: the great moments, each a figure under the name that the client asks for.
// node shows.mjs   writes them to data/
import { Fig, DYE, impact, print, make } from './effects.mjs';
const { ink, gold, blood, jade, frost, thunder } = DYE;
const wheel = (f, c, from, { n = 12, k = 1, a = .5, y = 0, turn = 60, len = 200 } = {}) => { const b = f.add('-', { y }, { r: [0, 0, len, turn], s: [from, .3, 'out', from + 8, 1] }, 'wheel' + f.i++);
  for (let i = 0; i < n; i++) f.add('ray', { in: b, c: i % 2 ? c[1] : c[2], add: 1, r: i * 360 / n, pin: [.5, 0], sx: i % 2 ? 1.2 : .8, sy: (i % 2 ? .8 : 1) * k }, { a: [from, 0, from + 6, i % 2 ? a * .7 : a] }); };
const letters = (f, s, mood, from, { y = 0, step = 5, c = gold, k = 1, fall = 1 } = {}) => [...s].forEach((q, i, l) => { const x = (i - (l.length - 1) / 2) * 136 * k, t = from + i * step;
  f.add(`big/${q}/${mood}`, { x, y, s: k }, { s: [t, 3.4, 'in', t + 4, .92, t + 7, .92, 'back', t + 14, 1], r: [t, i % 2 ? 12 : -12, 'in', t + 4, 0], a: [t - .1, 0, t, 0, t + 2, 1] }, 'letter' + (i + 1));
  if (fall) { f.add('spark', { x, y, c: c[2], add: 1, swarm: { n: 12, seed: 3 + i, from: t + 4, life: [7, 12], gap: 50, reach: [60, 130], size: [.9, .3], face: 1 } }); f.add('glow', { x, y, c: c[3], add: 1 }, { s: [t + 4, 2, t + 12, 3], a: [t + 3.9, 0, t + 4, .9, 'out', t + 12, 0] }); } });
export const SHOWS = {}, S = SHOWS;

/* rage: the caption's ground, and what the card gives off */
{ const f = new Fig([640, 260], 36, []);          // caption stands from 0.1 to 0.9 s, leaves to the left until 1.1 s
  for (const [c, s, y, d] of [[ink[0], 1.55, -4, 0], ['#7d1a12', 1.4, 0, 1]]) f.add('sweep', { c, y, sy: s * .82 }, { x: [d, 420, 'out', 4 + d, 0, 27, -14, 'in', 33 + d, -620], sx: [d, .3, 'out', 4 + d, s, 27, s * 1.04], a: [0, 0, 1 + d, 1, 29, 1, 34, 0] });
  f.add('streak', { c: gold[2], add: 1, swarm: { n: 22, seed: 4, over: 24, life: [5, 9], area: [300, 170], dir: [270, 0], reach: [300, 520], size: [.6, 1.2], steady: 1 } });
  f.add('glow', { c: gold[3], add: 1, sx: 2.6 }, { s: [2, 1, 'out', 4, 2.4, 12, 1.6], a: [2, 0, 3, 1, 'out', 16, 0] }); S.nuqiji_zi = f.json(); }
{ const f = new Fig([460, 420], 34, []), F = f.flat(-128, .26);      // the face stays free: light behind, flames only at the sides
  f.add('ring', { in: F, c: gold[1] }, { s: [0, 2.6, 'in', 6, .9, 'out', 12, 1.7, 30, 1.9], r: [0, 0, 34, 260], a: [0, 0, 2, 1, 22, 1, 32, 0] });
  f.add('wave', { c: gold[2], add: 1 }, { s: [6, .5, 'out', 15, 2], a: [5.9, 0, 6, .8, 15, 0] });
  f.add('spark', { c: gold[2], add: 1, swarm: { n: 20, seed: 4, from: 6, life: [6, 11], gap: 120, reach: [50, 120], size: [1.2, .4], face: 1 } });
  for (const d of [-1, 1]) { f.add('column', { c: gold[3], add: 1, x: d * 172, y: -130, pin: [.5, 0], sy: 1.1 }, { sx: [5, .1, 'out', 8, .7, 24, .6, 'in', 32, .1], a: [5, 0, 6, .7, 24, .5, 32, 0] });
    f.add('flame', { x: d * 172, y: -118, swarm: { n: 8, seed: 5 + d, from: 5, over: 18, life: [8, 13], area: [56, 20], dir: [0, 14], reach: [60, 170], size: [.75, .25] } }); }
  S.dazhaoshifang = f.json(); }
{ const f = new Fig([190, 40], 34, []), b = f.add('-', {}, { x: [0, -50, 'out', 4, 0, 26, 0, 'in', 33, 40], a: [0, 0, 2, 1, 27, 1, 33, 0] }, 'rage_bg');   // the skill's name hangs on rage_bg
  f.add('sweep', { in: b, c: ink[0], x: 46, sx: .36, sy: .27 }); f.add('edge', { in: b, c: blood[1], x: 46, y: -17, sx: .44, sy: .3 }, { sx: [1, .1, 'out', 8, 1] }); S.nuqidonghua = f.json(); }
{ const f = new Fig([240, 120], 44, []); f.add('sweep', { c: ink[0], sx: .56, sy: .62 }, { x: [0, 190, 'out', 4, 0, 34, -6, 'in', 41, 190], a: [0, 0, 1, .9, 35, .9, 41, 0] });
  f.add('sweep', { c: blood[0], sx: .5, sy: .46 }, { x: [1, 190, 'out', 5, 0, 34, -6, 'in', 42, 190], a: [1, 0, 2, 1, 35, 1, 42, 0] });
  f.add('-', {}, { s: [3, 2.6, 'in', 7, .94, 9, .94, 'back', 15, 1], x: [34, 0, 'in', 41, 190], a: [3, 0, 5, 1, 35, 1, 41, 0] }, 'gunbai'); S.zongshanghai = f.json(); }

/* victory: rays and clouds behind, then letter by letter */
{ const f = new Fig([640, 360], 160, [], { back: 40 }); f.add('glow', { c: gold[3], add: 1, sx: 2 }, { s: [0, .5, 'out', 8, 2.6, 'io', 100, 3, 'io', 160, 2.6], a: [0, 0, 4, .8] });
  wheel(f, gold, 2, { n: 14, k: 1.05, a: .5, len: 160, turn: 360 / 7 });
  for (const d of [-1, 1]) f.add('cloud', { sx: d, y: -62 }, { x: [4, d * 40, 'out', 14, d * 176, 'io', 100, d * 186, 'io', 160, d * 176], s: [4, .3, 'back', 14, 1.05], a: [3, 0, 5, 1] });
  f.add('petal', { y: 190, c: '#e6a23a', swarm: { n: 20, seed: 8, from: 40, over: 120, life: [60, 90], area: [600, 20], dir: [180, 20], reach: [280, 380], size: [.5, .5], spin: 300, sway: 26, steady: 1 } }); S.zhandoushengli = f.json(); }
{ const f = new Fig([520, 240], 130, [], { back: 40 }); f.add('sweep', { c: gold[0], y: -4 }, { sx: [0, .08, 'out', 6, 1.08, 'io', 40, 1.02], sy: [0, .7, 5, 1], x: [0, -190, 'out', 6, 0], a: [0, 0, 1, 1] }); f.add('sweep', { c: '#98251c' }, { sx: [1, .08, 'out', 7, 1, 'io', 40, .96], sy: [0, .6, 5, .86], x: [1, -190, 'out', 7, 0], a: [1, 0, 2, 1] });
  letters(f, '胜利', 'gold', 6, { step: 7 }); f.add('edge', { add: 1, c: gold[2], r: -62, s: .7 }, { x: [60, -190, 'io', 78, 190], a: [60, 0, 64, .9, 74, .9, 78, 0] }); S.zhandoushengli_zi = f.json(); }
/* defeat: the letters sink, one hangs askew; ash, no fireworks */
{ const f = new Fig([520, 260], 60, []); f.add('sweep', { c: '#34323a' }, { sx: [0, .2, 'out', 10, 1], x: [0, -150, 'out', 10, 0], a: [0, 0, 4, 1] });
  [['失', -70, 0], ['败', 70, 12]].forEach(([q, x, r], i) => f.add(`big/${q}/grey`, { x }, { y: [4 + i * 8, 120, 'in', 13 + i * 8, 0, 'out', 16 + i * 8, 7, 'in', 19 + i * 8, 0, ...(i ? [30, 0, 'in', 36, -9] : [])], r: [4 + i * 8, i ? -8 : 6, 13 + i * 8, 0, ...(i ? [30, 0, 'back', 42, r] : [])], a: [3 + i * 8, 0, 8 + i * 8, 1] }));
  f.add('smoke', { c: '#4a4650', y: -52, swarm: { n: 10, seed: 4, from: 12, over: 12, life: [20, 30], area: [360, 16], reach: 40, size: [.3, .9], fade: [.2, .7] } }, { a: .6 });
  f.add('leaf', { c: '#8b7a5a', y: 130, swarm: { n: 7, seed: 2, from: 16, over: 30, life: [30, 40], area: [460, 30], dir: [190, 20], reach: [180, 260], size: [.5, .5], spin: 260, sway: 30, steady: 1 } }); S.zhandoushibai = f.json(); }
/* level-up: light rises, the word rises with it */
{ const f = new Fig([520, 460], 54, []), F = f.flat(-130, .3); f.add('ring', { in: F, c: gold[1] }, { s: [0, .3, 'out', 10, 1.7, 44, 1.9], r: [0, 0, 54, 200], a: [0, 0, 3, 1, 38, 1, 50, 0] });
  f.add('column', { add: 1, c: gold[3], y: -150, pin: [.5, 0] }, { sx: [2, .1, 'out', 9, 3.2, 36, 2.6, 'in', 50, .2], sy: [2, .3, 'out', 9, 1.7], a: [2, 0, 4, .85, 36, .6, 50, 0] }); wheel(f, gold, 8, { n: 12, k: .85, a: .4, y: 40, len: 54 });
  f.add('spark', { add: 1, c: gold[2], y: -140, swarm: { n: 34, seed: 6, from: 2, over: 34, life: [12, 20], area: [380, 40], dir: [0, 6], reach: [200, 360], size: [1, .3], face: 1 } });
  f.add('big/升级/gold', {}, { y: [6, -150, 'out', 14, 52, 'io', 18, 40, 42, 44, 'in', 52, 110], sy: [6, .3, 'out', 11, 1.25, 'io', 18, 1], sx: [6, .7, 11, .88, 'io', 18, 1], a: [6, 0, 9, 1, 44, 1, 52, 0] }); S.shengji = f.json(); }
/* advance and hero drawn: six flames and ink are drawn into one, hold their breath, burst; the hero comes on the event */
{ const f = new Fig([640, 640], 48, [26]), F = f.add('-', {}, { s: [0, 1, 'in', 24, .3] }, 'pull');
  for (let i = 0; i < 3; i++) f.add('arc', { c: [gold[1], ink[0], gold[2]][i], r: i * 120 }, { s: [i * 2, 2.1 - i * .3, 'in', 23, .24], r: [0, 0, 'in', 24, 430], a: [i * 2, 0, i * 2 + 5, .95, 23, 1, 24, 0] });
  for (let i = 0; i < 6; i++) { const a = i * Math.PI / 3, R = 235; f.add('flame', { in: F, s: 1, x: Math.round(Math.sin(a) * R), y: Math.round(Math.cos(a) * R) }, { s: [1 + i * 2, .2, 'back', 7 + i * 2, 1, 13 + i, .9, 18 + i, 1.08], sx: [7, 1, 10 + i, .88, 14 + i, 1.05, 20, .95], a: [1 + i * 2, 0, 3 + i * 2, 1, 22, 1, 24, 0] }); }
  f.add('glow', { add: 1, c: gold[3] }, { s: [0, .4, 'in', 20, 1.4, 'in', 24, .3, 'out', 27, 6, 44, 4], a: [0, 0, 12, .9, 24, 1, 30, 1, 'out', 46, 0] }); impact(f, gold, 26, { k: 2.4, n: 26 });
  f.add('petal', { c: '#f0b64a', swarm: { n: 26, seed: 9, from: 26, life: [14, 22], gap: 40, reach: [160, 300], size: [.9, .6], spin: 260, fall: 60 } }); S.xiakejinjie_qishou = f.json(); }
{ const f = new Fig([640, 640], 240, [], { back: 0 }); f.add('glow', { add: 1, c: gold[3] }, { s: [0, 3.6, 'io', 120, 4.2, 'io', 240, 3.6], a: [0, .55, 'io', 120, .8, 'io', 240, .55] });
  for (const [k, n, a, turn] of [[1.5, 9, .55, 40], [1.15, 9, .3, -40]]) { const b = f.add('-', {}, { r: [0, 0, 240, turn] }, 'wheel' + n + turn); for (let i = 0; i < n; i++) f.add('ray', { in: b, add: 1, a, c: turn > 0 ? gold[2] : gold[1], r: i * 40, pin: [.5, 0], sx: turn > 0 ? 1.5 : 2, sy: k }); }
  f.add('petal', { c: '#f0b64a', y: 300, swarm: { n: 16, seed: 5, over: 240, inTurn: 1, life: [90, 120], area: [600, 30], dir: [180, 20], reach: [520, 620], size: [.8, .8], spin: 320, sway: 28, steady: 1 } }); S.xiakejinjie_xunhuan = f.json(); }
{ const f = new Fig([520, 170], 90, [], { back: 0 }); f.add('big/进阶/gold'); f.add('edge', { add: 1, c: gold[2], r: -64, s: .62 }, { x: [20, -170, 'io', 46, 170], a: [20, 0, 26, 1, 40, 1, 46, 0] }); S.xiakejinjie_zitiliuguang = f.json(); }
/* ten drawn: a five-star card bursts while it turns */
S.shilianchou_baoguang = make('burst heavy gold'); S.shilianchou_xunhuan = make('halo light gold');
/* strengthen: three blows of a hammer, the third with light; sparks fly up and fall */
{ const f = new Fig([380, 380], 40, [4, 12, 21]); [4, 12, 21].forEach((h, i) => { const k = [.7, .85, 1.35][i], x = [-34, 30, 0][i], y = [20, -14, 4][i]; impact(f, i < 2 ? ink : gold, h, { x, y, k, n: 10, blot: i === 2, ring: i === 2 });
    f.add('spark', { x, y, add: 1, c: gold[3], swarm: { n: 14 + i * 8, seed: h, from: h, life: [12, 19], dir: [0, 130], gap: 16, reach: [80 * k, 210 * k], size: [.7, .25], fall: 150, face: 1 } }); });
  f.add('ring', { c: gold[1] }, { s: [21, .3, 'out', 28, 1.2, 38, 1.3], r: [21, 0, 40, 90], a: [20.9, 0, 21, 1, 30, 1, 39, 0] }); S.zhuangbeiqianghua = f.json(); }

{ const f = new Fig([320, 320], 22, []); f.extra.events = { effect: 9 };   // the smith's hammer: its event is called "effect"
  f.add('hammer', { x: 46, y: 26, pin: [.05, .5] }, { x: [0, 60], r: [0, 20, 'out', 5, 66, 6, 66, 'in', 9, -10, 12, -10, 'out', 20, 26], a: [0, 0, 2, 1, 16, 1, 21, 0], sx: [0, -1], y: [0, 0, 'out', 5, 26, 'in', 9, 0] });
  f.add('spark', { add: 1, c: gold[3], x: -60, y: -40, swarm: { n: 16, seed: 2, from: 9, life: [7, 11], dir: [0, 150], gap: 14, reach: [60, 150], size: [.7, .2], fall: 90, face: 1 } }); S.hammer = f.json(); }

/* small ones of the interface */
{ const f = new Fig([90, 90], 36, [], { back: 0 }); f.add('ring', { c: gold[1], s: .3 }, { r: [0, 0, 36, 360] }); f.add('flame', { s: .28 }, { sy: [0, 1, 'io', 9, 1.12, 'io', 18, 1, 'io', 27, 1.1, 'io', 36, 1] }); S.jiazai = f.json(); }
{ const f = new Fig([80, 110], 30, [], { back: 0 }); f.add('arrow', { s: .8, r: 90, c: '#f3c14b' }, { y: [0, 0, 'io', 15, 14, 'in', 30, 0], sx: [0, .88, 'out', 5, 1] }); S.dangqianguankatexiao_jiantou = f.json(); }
{ const f = new Fig([70, 40], 24, [], { back: 0 }); for (let i = 0; i < 3; i++) f.add('arrow', { s: .32, c: '#f3c14b' }, { x: [0, -30 + i * 20, 24, -10 + i * 20], a: i === 0 ? [0, 0, 24, 1] : i === 2 ? [0, 1, 24, 0] : 1 }); S.xiakejinjie_fuhao = f.json(); }
{ const f = JSON.parse(JSON.stringify(S.xiakejinjie_qishou)); for (const b of Object.values(f.bones)) if (b.c === gold[1]) b.c = jade[1]; else if (b.c === gold[3]) b.c = jade[3]; S.petcard_anim_1 = f; }
// three gestures: two beats of the fist, on the third the choice (its event) ; drawn for the left edge
for (const [k, t] of [['shitou', 'rock'], ['jiandao', 'scissors'], ['bu', 'papers']]) { const f = new Fig([260, 260], 44, [24]);
  f.add('sweep', { c: ink[0], sx: .5, sy: .9, x: -40 }, { x: [0, -260, 'out', 5, 0, 38, 0, 'in', 43, -260] });
  f.add('thing/fist/bone', { x: 10 }, { x: [0, -260, 'out', 5, 0], y: [5, 0, 'io', 9, 34, 'in', 12, 0, 'io', 16, 34, 'in', 19, 0, 'io', 22, 40], r: [5, 0, 'io', 9, -16, 'in', 12, 0, 'io', 16, -16, 'in', 19, 0], a: [22, 1, 23, 0] });
  f.add(`thing/${t}/${t === 'scissors' ? 'steel' : 'silver'}`, { x: 10 }, { s: [23, 1.7, 'in', 24, .94, 28, .94, 'back', 34, 1], x: [38, 0, 'in', 43, -260], a: [22, 0, 23, 1] }); f.add('wave', { x: 10, c: gold[2], add: 1 }, { s: [24, .3, 'out', 32, 1.1], a: [23.9, 0, 24, .8, 32, 0] }); S['caiquan_' + k] = f.json(); }

