// Roads that lead through the world: the guild's valley, mountain paths, verges.
import { n, mix, lin, rng, ink, smooth, place } from './core.mjs';
import { LIGHT, crag, disc, land, mist, peaks, pine, sky } from './scene.mjs';
import { THINGS, thin } from './landmarks.mjs';

const at = (x, y, s, body) => place(body, x, y, s);

// a bridge that a road crosses upwards, between two rails
function planks(x, from, to) {
  let s =
    `<rect x="${x - 23}" y="${from}" width="46" height="${to - from}" fill="#b07a44" ` +
    `stroke="#1c1a1d" stroke-width="2.8"/>`;
  for (let y = from + 10; y < to; y += 10)
    s += `<path d="M${x - 22} ${y}h44" stroke="#1c1a1d" stroke-width="1.4" opacity=".5"/>`;
  for (const side of [x - 25, x + 25])
    s +=
      `<path d="M${side} ${from - 12}V${to - 4}" stroke="#1c1a1d" stroke-width="8" ` +
      `stroke-linecap="round"/><path d="M${side} ${from - 12}V${to - 4}" stroke="#a33325" ` +
      `stroke-width="4.4" stroke-linecap="round"/>`;
  return s;
}
// the guild's valley: paths from the gate below to seven buildings
const PATHS = [
  [[320, 540], [312, 670], [330, 790], [320, 1000], [300, 1240], [306, 1330]],
  [[320, 570], [220, 590], [130, 606]],
  [[320, 580], [420, 626], [510, 660]],
  [[316, 690], [220, 720], [126, 762]],
  [[324, 710], [420, 766], [510, 800]],
  [[330, 550], [440, 520], [530, 514]],
];
// above them the mountains that close it, below a river with its bridge: tall screens see both
export function guildland(w, h) {
  const L = LIGHT.day,
    thing = (name, x, y, s, o) => at(x, y, s, THINGS[name](L, o));
  let s = land(w, h, {
    seed: 21,
    paths: PATHS,
    river: [[-40, 1010], [110, 972], [240, 1004], [400, 1000], [530, 964], [690, 1002]],
  });
  for (const [i, [x, y, wide, high]] of [
    [-60, 196, 260, 150], [450, 190, 260, 164], [120, 214, 250, 176], [330, 226, 210, 132],
  ].entries())
    s +=
      crag(x, y, wide, high, 'guild' + i, L.peaks[i > 1 ? 2 : 1]) +
      mist(w, y - 6, 34, L.mist, { seed: i, opacity: 0.55 });
  s +=
    thing('house', 470, 280, 0.8) +
    thing('pool', 176, 276, 1.1) +
    thing('heron', 208, 284, 1) +
    thing('stele', 96, 290, 0.9) +
    thing('birds', 330, 210, 1.1);
  for (const [x, y, k, i] of [
    [50, 290, 0.17, 1], [250, 276, 0.15, 2], [400, 300, 0.16, 3], [546, 304, 0.18, 4], [590, 276, 0.14, 5],
    [120, 900, 0.17, 6], [212, 924, 0.14, 7], [430, 910, 0.16, 8], [548, 892, 0.18, 9], [90, 1084, 0.17, 10],
    [232, 1092, 0.15, 11], [420, 1080, 0.17, 12], [560, 1070, 0.15, 13],
  ])
    s += pine(x, y, k, L, { seed: i, flip: i % 2 ? 1 : -1 });
  return (
    s +
    planks(318, 948, 1052) +
    thing('lantern', 276, 950, 1) +
    thing('lantern', 352, 950, 1) +
    thing('boat', 150, 1004, 1) +
    thing('boat', 500, 992, 0.8) +
    thing('reeds', 60, 1022, 0.9) +
    thing('reeds', 590, 1012, 0.9) +
    thing('heron', 430, 1040, 0.9)
  );
}
// a mountain road in turns, for what is climbed floor by floor
export function stairs(w, h) {
  const L = LIGHT.day,
    turns = [...Array(9).keys()].map(i => [i % 2 ? w * 0.8 : w * 0.2, h - 60 - (i * (h - 160)) / 8]),
    r = rng('stairs');
  let s = sky(w, h, L) + disc(w * 0.7, 130, 56, L);
  for (let i = 0; i < 6; i++)
    s +=
      peaks(w, 330 + i * 190, 330, {
        seed: 'st' + i,
        color: mix(L.peaks[Math.min(3, i >> 1)], L.mist, 0.45 - i * 0.05),
        count: 4,
        strokes: 0.5,
      }) + mist(w, 310 + i * 190, 90, L.mist, { seed: i, opacity: 0.7 });
  s +=
    ink(turns, 74, { color: '#6d5433', taper: [0.9, 0.6], seed: 2, wobble: 0.15 }) +
    ink(turns, 60, { color: '#e6d3a6', taper: [0.9, 0.6], seed: 2, wobble: 0.15 });
  smooth(turns, 16).forEach(([x, y], i) => {
    if (i % 2)
      s += `<path d="M${n(x - 24)} ${n(y)}H${n(x + 24)}" stroke="#a98a57" stroke-width="3" opacity=".7"/>`;
  });
  const road = smooth(turns, 16),
    onRoad = (x, y) => road.some(([a, b]) => Math.abs(a - x) < 50 && Math.abs(b + 20 - y) < 62);
  for (let i = 0; i < 60; i++) {
    const x = r.range(20, w - 20),
      y = r.range(230, h - 30);
    if (!onRoad(x, y)) s += pine(x, y, r.range(0.12, 0.2), L, { seed: i, flip: i % 2 ? 1 : -1 });
  }
  return s;
}
// a bridge as wide as the road, for many at once
function deck(w, from, to) {
  const r = rng('deck'),
    post = (x, y) =>
      `<path d="M${x} ${y}v-34" stroke="#1c1a1d" stroke-width="13" stroke-linecap="round"/>` +
      `<path d="M${x} ${y - 2}v-30" stroke="#a33325" stroke-width="8" stroke-linecap="round"/>`;
  let s = '';
  for (let y = from; y < to; y += 14)
    s +=
      `<rect x="72" y="${y}" width="${w - 144}" height="14" ` +
      `fill="${mix('#b08a5c', '#7c5a36', r.range(0, 0.3))}"/>` +
      `<path d="M72 ${y}h${w - 144}" stroke="#4a3320" stroke-width="1.6" opacity=".55"/>`;
  for (const y of [from, to]) s += `<path d="M72 ${y}H${w - 72}" stroke="#1c1a1d" stroke-width="3"/>`;
  for (const x of [72, w - 72]) {
    s +=
      `<path d="M${x} ${from - 22}V${to - 22}" stroke="#1c1a1d" stroke-width="9"/>` +
      `<path d="M${x} ${from - 22}V${to - 22}" stroke="#a33325" stroke-width="5"/>`;
    for (let i = 0; i < 4; i++) s += post(x, from + 6 + (i * (to - from)) / 3);
  }
  return s;
}
// what grows on both sides of a road, the river that it crosses, and what closes it at its upper end; the
// road itself stays open
export function verges(w, h) {
  const r = rng('verges'),
    L = LIGHT.day,
    [g, gd] = lin([[0, '#dfd6a8'], [0.4, '#c3cf9f'], [1, '#a3be94']]),
    [up, down] = [962, 1112];
  const edge = smooth(
      [...Array(17).keys()].map(i => [i % 2 ? 84 : 68, 150 + i * 106]),
      8
    ),
    xs = [x => x, x => w - x];
  const along = (f, from, to) =>
    edge.filter(([, y]) => y >= from && y <= to).map(([x, y]) => `${n(f(x))} ${n(y)}`);
  // a bank turns away from the road to the picture's side
  const turn = (f, y, inland) => `${n(f(76))} ${y} ${n(f(44))} ${y + inland}T${n(f(-30))} ${y}`;
  const [left, right] = xs.map(f => along(f, 150, up - 22));
  const land =
    `M-30 -10H${w + 30}V${up}Q${n(w - 14)} ${up + 5} ${n(w - 44)} ${up - 2}T${right.reverse().join('L')}` +
    `Q${n(w * 0.7)} 188 ${w / 2} 182Q${n(w * 0.3)} 188 ${left.join('L')}Q${turn(xs[0], up, -2)}Z` +
    xs
      .map(
        f =>
          `M${f(-30)} ${h + 30}L${along(f, down + 22, h + 30)
            .reverse()
            .join('L')}Q${turn(f, down, 3)}Z`
      )
      .join('');
  const [river, rd] = lin([[0, '#a9cbbd'], [1, '#41747c']]);
  let s =
    `<defs>${gd}${rd}</defs><rect x="-4" y="${up - 20}" width="${w + 8}" ` +
    `height="${down - up + 40}" fill="url(#${river})"/>`;
  for (const [x, y, long] of [
    [8, 30, 34], [26, 62, 40], [4, 96, 26], [w - 52, 24, 40], [w - 30, 58, 26], [w - 56, 84, 34],
  ])
    s += thin(`M${x} ${up + y}h${long}`, '#eaf4ee', 2.4);
  s +=
    `<path d="${land}" fill="none" stroke="#4a3a22" stroke-width="14" opacity=".28"/>` +
    `<path d="${land}" fill="url(#${g})" stroke="#6f8558" stroke-width="3"/>`;
  s +=
    at(22, down + 2, 0.95, THINGS.reeds(L)) +
    at(w - 30, down + 2, 0.95, THINGS.reeds(L)) +
    deck(w, up - 40, down + 26);
  const isDry = (y, high) => y < up - 4 || y - high > down;
  for (let i = 0; i < 8; i++) {
    const x = i % 2 ? w - r.range(48, 60) : -r.range(50, 70),
      y = 330 + i * 190,
      wide = r.range(100, 120),
      high = r.range(70, 110);
    if (isDry(y, high)) s += crag(x, y, wide, high, 'verge' + i, L.peaks[2 + (i % 2)]);
  }
  for (let i = 0; i < 50; i++) {
    const x = r.range(4, 40),
      y = 210 + i * 31.4,
      k = r.range(0.11, 0.19);
    if (!isDry(y, 50)) continue;
    s +=
      i % 3
        ? pine(i % 2 ? w - x : x, y, k, L, { seed: i, flip: i % 2 ? 1 : -1 })
        : thin(
            `M${n(i % 2 ? w - 56 : 46)} ${n(y)}q-3 -9 -7 -12m8 12q0 -9 1 -15m1 15q2 -7 7 -10`,
            '#5f7a4c',
            2.4
          );
  }
  for (let i = 0; i < 12; i++)
    s += pine(i % 2 ? w - r.range(30, 150) : r.range(30, 150), r.range(50, 150), r.range(0.12, 0.2), L, {
      seed: 90 + i,
      flip: i % 2 ? 1 : -1,
    });
  [
    [38, 420, 'lantern'], [w - 34, 610, 'signpost'], [30, 820, 'stele'], [w - 40, 930, 'lantern'],
    [36, 1236, 'signpost'], [w - 36, 1440, 'stele'], [38, 1600, 'lantern'],
  ].forEach(([x, y, what]) => {
    s += at(x, y, 0.95, THINGS[what](L));
  });
  return (
    s +
    at(w / 2 - 118, 206, 1.35, THINGS.house(L)) +
    at(w / 2 + 118, 206, 1.35, THINGS.house(L)) +
    at(w / 2, 222, 1.7, THINGS.house(L, { tiers: 2 })) +
    at(w / 2 - 74, 232, 1.1, THINGS.lantern(L)) +
    at(w / 2 + 52, 232, 1.1, THINGS.lantern(L))
  );
}
