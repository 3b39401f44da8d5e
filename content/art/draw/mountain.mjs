// The mountain that is climbed floor by floor, from the gate in the valley to the lamp on the summit.
import { ink, lin, mix, n, place, poly, rad, rng, smooth, text, SONG } from './core.mjs';
import { GOLD, INK } from './palette.mjs';
import { LIGHT, birds, branch, cloud, crag, disc, mist, pavilion, peaks, pine, stars } from './scene.mjs';

// Places are counted as the layout counts them: from the lower left corner, floor by floor.
const HIGH = 3420,
  FIRST = 140,
  STEP = 198,
  foot = k => HIGH - FIRST - STEP * k;
const side = k => (k === 0 || k === 15 ? 0 : k % 2 ? -1 : 1);
const middle = k => 320 + side(k) * 128;

const glow = (x, y, rx, ry, c, o = 0.7) => {
  const [g, d] = rad([[0, c, o], [0.45, c, o * 0.42], [1, c, 0]]);
  return `<defs>${d}</defs><ellipse cx="${n(x)}" cy="${n(y)}" rx="${n(rx)}" ry="${n(ry)}" fill="url(#${g})"/>`;
};
// Morning in the valley, evening halfway, night above: a value for each, and what lies between.
const TIMES = [[0, 'day'], [0.4, 'day'], [0.66, 'dusk'], [0.86, 'night'], [1, 'night']];
function at(y, pick) {
  const t = 1 - y / HIGH,
    i = Math.max(0, TIMES.findIndex(([from]) => from >= t) - 1),
    [a, one] = TIMES[i],
    [b, other] = TIMES[i + 1];
  return mix(pick(LIGHT[one]), pick(LIGHT[other]), Math.max(0, Math.min(1, (t - a) / (b - a))));
}
const light = y => LIGHT[TIMES.findLast(([from]) => from <= 1.06 - y / HIGH)[1]];
const dark = y => Math.max(0, Math.min(1, (1 - y / HIGH - 0.5) / 0.3)); // how much night there is

function air(seen) {
  const stops = [
    [0, '#0d1733'], [0.12, '#1c3157'], [0.2, '#3d4f80'], [0.29, '#86688a'], [0.37, '#d98f78'],
    [0.45, '#f4cf98'], [0.54, '#d7dfc6'], [0.68, '#a9cbc4'], [0.84, '#d6e2cc'], [1, '#f6e6c4'],
  ];
  const [g, d] = lin(stops);
  let s =
    `<defs>${d}</defs><rect width="640" height="${HIGH}" fill="url(#${g})"/>` +
    stars(640, 620, 'summit') +
    disc(520, 176, 46, LIGHT.night);
  for (let i = 0; i < 11; i++) {
    const y = 700 + i * 272,
      c = at(y - 160, L => L.peaks[0]),
      veil = at(y, L => L.mist);
    s +=
      peaks(640, y, 330, { seed: 'far' + i, color: mix(c, veil, 0.25), count: 4, strokes: 0.35 }) +
      mist(640, y - 30, 110, veil, { seed: i, opacity: 0.72 });
  }
  for (const [x, y, k, o] of [
    [70, 420, 0.8, 0.3], [560, 640, 0.9, 0.34], [60, 900, 0.7, 0.5], [590, 1150, 0.9, 0.6],
    [40, 1690, 0.9, 0.7], [604, 1900, 0.8, 0.8], [50, 2230, 0.8, 0.8], [590, 2520, 0.8, 0.8],
  ])
    if (seen(y - 40, y + 30))
      s += cloud(
        x,
        y,
        k,
        at(y, L => L.cloud),
        o
      );
  return s + birds(540, 1500, 0.8, '#4a3440') + birds(70, 2040, 0.8, '#3d4b50');
}

// The rock itself: wide below, slender above, one crag growing out of another.
function rock() {
  const r = rng('rock'),
    top = foot(15) + 6,
    wide = y => 168 + 176 * Math.pow(y / HIGH, 2),
    edge = sign => {
      const list = [];
      for (let y = top; y <= HIGH + 30; y += r.range(26, 52))
        list.push([320 + sign * (Math.min(1, 0.7 + (y - top) / 400) * wide(y) + r.range(-14, 14)), y]);
      return list;
    };
  const tone = (y, lit = 0) =>
      mix(
        at(y, L => L.peaks[2]),
        at(y, L => L.mist),
        0.12 + lit
      ),
    stops = [];
  for (let i = 0; i <= 12; i++) stops.push([i / 12, tone(top + ((HIGH - top) * i) / 12)]);
  const [g, d] = lin(stops);
  let s = `<defs>${d}</defs><path d="${poly([...edge(-1), ...edge(1).reverse()])}" fill="url(#${g})"/>`;
  for (let y = top + 120, i = 0; y < HIGH + 60; y += 33, i++) {
    const w = wide(y),
      big = r.range(150, 230),
      at = [-1, 0.5, 1, -0.5][i % 4],
      x = 320 + at * (Math.abs(at) === 1 ? w - 26 : w * r.range(0.5, 1));
    s += crag(x - big / 2, y, big, r.range(120, 210), 'm' + i, tone(y - 90, [0.02, 0.22, 0.1, 0.16][i % 4]));
  }
  for (let i = 0; i < 200; i++) {
    const y = r.range(top + 40, HIGH - 10),
      x = 320 + r.range(-0.9, 0.9) * wide(y),
      q = r.range(16, 70),
      lean = Math.sign(x - 320) * r.range(0.04, 0.3) * q;
    s += ink([[x, y], [x + lean * 0.3, y + q * 0.5], [x + lean, y + q]], r.range(1.6, 4.6), {
      color: at(y, L => L.tree[0]),
      taper: [0.6, 0],
      seed: i,
      opacity: n(r.range(0.12, 0.34)),
    });
  }
  return s;
}

// Steps cut into the rock, from one terrace to the next.
function steps(k) {
  const from = [320 + side(k) * 24, foot(k) + (k ? -18 : 2)],
    to = [320 + side(k + 1) * 24, foot(k + 1) + 2],
    count = 21,
    tone = mix(
      at(from[1], L => L.wall),
      '#b99c6c',
      0.35
    ),
    edge = mix(tone, '#20161a', 0.55);
  const spot = t => {
    const e = t * t * (3 - 2 * t);
    return [from[0] + (to[0] - from[0]) * e, from[1] + (to[1] - from[1]) * t, 31 - 5 * t];
  };
  const line = sign =>
    Array.from({ length: 9 }, (_, i) => {
      const [x, y, w] = spot(i / 8);
      return [x + sign * w, y];
    });
  const left = line(-1),
    right = line(1),
    night = dark(from[1]),
    body = mix(tone, '#28365c', night * 0.5);
  let s = `<path d="${poly([...smooth(left, 4), ...smooth([...right].reverse(), 4)])}" fill="${body}"/>`;
  for (let i = 0; i <= count; i++) {
    const [x, y, w] = spot(i / count);
    s +=
      `<path d="M${n(x - w)} ${n(y)}H${n(x + w)}" stroke="${mix(edge, '#121a33', night * 0.6)}" ` +
      `stroke-width="2.2" opacity=".62"/><path d="M${n(x - w)} ${n(y + 2.6)}H${n(x + w)}" ` +
      `stroke="#fff6dc" stroke-width="1.8" opacity="${n(0.5 - night * 0.3)}"/>`;
  }
  for (const rail of [left, right])
    s +=
      ink(rail, 8, { color: INK, taper: [1, 1], seed: k, wobble: 0.1 }) +
      ink(rail, 4.4, { color: mix(body, '#ffffff', 0.12), taper: [1, 1], seed: k, wobble: 0.1 });
  return s;
}

function lantern(x, y, night) {
  return (
    (night > 0 ? glow(x, y - 62, 56 + night * 40, 56 + night * 40, '#ffce78', 0.35 + night * 0.45) : '') +
    `<path d="M${x} ${y}V${y - 84}M${x} ${y - 82}h13" stroke="${INK}" ` +
    `stroke-width="5" stroke-linecap="round"/>` +
    `<path d="M${x + 13} ${y - 82}v10" stroke="${INK}" stroke-width="2"/>` +
    `<ellipse cx="${x + 13}" cy="${y - 60}" rx="11" ry="13" ` +
    `fill="${mix('#c4402c', '#ffb75a', night * 0.7)}" stroke="${INK}" stroke-width="2.4"/>` +
    `<path d="M${x + 13} ${y - 72}v24M${x + 7} ${y - 70}q-4 10 0 20M${x + 19} ${y - 70}q4 10 0 20" ` +
    `stroke="#ffe3a0" stroke-width="1.4" fill="none" opacity=".8"/>` +
    `<path d="M${x + 8} ${y - 73}h10M${x + 8} ${y - 47}h10" stroke="${GOLD.mid}" stroke-width="3.4"/>`
  );
}

// A ledge with a paved top; rock below it falls back into the mountain.
function terrace(k) {
  const x = middle(k),
    y = foot(k),
    half = k === 15 ? 196 : 168,
    night = dark(y),
    r = rng('terrace' + k),
    a = x - half,
    b = x + half,
    snow = k > 11 && k < 15;
  const stone = mix(
      mix(
        '#e2d0a4',
        at(y, L => L.mist),
        0.25
      ),
      '#3a4870',
      night * 0.52
    ),
    front = mix(stone, '#2a1c22', 0.34),
    rockTone = at(y, L => L.peaks[2]),
    deep = at(y, L => L.tree[0]);
  const [g, d] = lin([[0, mix(rockTone, deep, 0.55)], [0.6, mix(rockTone, deep, 0.12)], [1, rockTone]]);
  const under = [[a + 6, y + 18]];
  for (let i = 1; i < 15; i++) {
    const t = i / 15,
      deepest = Math.pow(Math.sin(Math.PI * t), 0.8) * 92;
    under.push([
      a + 6 + t * (half * 2 - 12),
      y + 24 + deepest * r.range(0.55, 1) - (i % 2) * 14 * Math.sin(Math.PI * t),
    ]);
  }
  under.push([b - 6, y + 18]);
  let s =
    `<defs>${d}</defs><path d="${poly(under)}" fill="url(#${g})"/><path d="${poly(under, false)}" ` +
    `fill="none" stroke="${deep}" stroke-width="3" stroke-linejoin="round" opacity=".75"/>`;
  for (let i = 1; i < 15; i++) {
    const [px, py] = under[i],
      tall = py - y - 20;
    s += ink(
      [[px + (px - x) * 0.03, y + 20], [px + r.range(-3, 3), y + 20 + tall * 0.5], [px, py]],
      r.range(5, 11),
      {
        color:
          i % 3
            ? deep
            : mix(
                rockTone,
                at(y, L => L.mist),
                0.3
              ),
        taper: [1, 0.1],
        seed: i,
        opacity: i % 3 ? 0.42 : 0.5,
      }
    );
  }
  // paving seen from a little above, and its front of hewn blocks
  const top =
    `M${a + 20} ${y - 24}H${b - 20}Q${b - 4} ${y - 22} ${b} ${y + 4}H${a}` +
    `Q${a + 4} ${y - 22} ${a + 20} ${y - 24}Z`;
  s +=
    `<path d="M${a} ${y + 3}H${b}L${b - 5} ${y + 22}H${a + 5}Z" fill="${front}" stroke="${INK}" ` +
    `stroke-width="3" stroke-linejoin="round"/>` +
    `<path d="${top}" fill="${stone}" stroke="${INK}" stroke-width="3" stroke-linejoin="round"/>`;
  for (let px = a + 34; px < b - 12; px += r.range(34, 52))
    s +=
      `<path d="M${n(px)} ${y + 5}V${y + 20}" stroke="${INK}" stroke-width="1.6" opacity=".55"/>` +
      `<path d="M${n(px + 9)} ${y + 2}L${n(px + 9 + (x - px) * 0.05)} ${y - 22}" stroke="${front}" ` +
      `stroke-width="1.8" opacity=".6"/>`;
  s +=
    `<path d="M${a + 8} ${y - 9}H${b - 8}" stroke="${front}" stroke-width="1.6" opacity=".5"/>` +
    `<path d="M${a + 22} ${y - 21}H${b - 24}" stroke="#fffaf0" stroke-width="2" ` +
    `opacity="${n(0.55 - night * 0.35)}"/>`;
  if (snow)
    s +=
      `<path d="M${a - 2} ${y + 6}Q${a} ${y - 6} ${a + 26} ${y - 2}T${a + 90} ${y + 2}` +
      `Q${a + 62} ${y + 12} ${a + 44} ${y + 6}T${a - 2} ${y + 6}Z` +
      `M${b + 2} ${y + 6}Q${b - 4} ${y - 8} ${b - 34} ${y - 2}T${b - 84} ${y + 3}` +
      `Q${b - 52} ${y + 13} ${b - 36} ${y + 7}T${b + 2} ${y + 6}Z" fill="#e9f0f7"/>`;
  else
    for (let i = 0; i < 9; i++) {
      const px = i % 2 ? r.range(a + 4, a + 70) : r.range(b - 70, b - 4),
        q = r.range(7, 14);
      s +=
        `<path d="M${n(px)} ${y + 4}q-1 ${n(-q)} -6 ${n(-q)}M${n(px)} ${y + 4}V${n(y + 4 - q * 1.2)}` +
        `M${n(px)} ${y + 4}q1 ${n(-q)} 6 ${n(-q * 0.8)}" stroke="${at(y, L => L.tree[1])}" ` +
        `stroke-width="2.2" fill="none" stroke-linecap="round"/>`;
    }
  return s;
}

// What stands behind the terraces, so that no two of them look alike.
function sights(k) {
  const x = middle(k),
    y = foot(k),
    out = side(k),
    L = light(y),
    edge = x + out * 150,
    night = dark(y) > 0.5;
  const tree = (dx, s, seed) => pine(x + out * dx, y - 14, s, L, { seed, flip: -out });
  switch (k) {
    case 1:
      return tree(128, 0.5, 5);
    case 2:
      return waterfall(x + 96, y - 150, 190) + tree(150, 0.34, 9);
    case 3:
      return pavilion(x - 66, y - 18, 0.62, L, 1);
    case 4:
      return tree(138, 0.56, 2) + tree(70, 0.3, 8);
    case 5:
      return branch(edge - 36, y - 150, 0.62, L, { seed: 5, flip: 1 });
    case 6:
      return pavilion(x + 66, y - 18, 0.58, L, 2);
    case 7:
      return tree(140, 0.54, 12);
    case 8:
      return waterfall(x + 60, y - 150, 190) + tree(146, 0.4, 3);
    case 9:
      return pavilion(x - 70, y - 18, 0.66, L, 1, true);
    case 10:
      return branch(edge + 40, y - 150, 0.62, L, { seed: 2, flip: -1 });
    case 11:
      return tree(132, 0.5, 7);
    case 12:
      return pavilion(x + 70, y - 18, 0.58, L, 2, true);
    case 13:
      return tree(136, 0.5, 6) + tree(74, 0.3, 4);
    case 14:
      return pavilion(x + 74, y - 18, 0.6, L, 1, night);
    case 15:
      return (
        glow(320, y - 140, 320, 230, '#ffce78', 0.5) +
        pavilion(320, y - 18, 0.76, L, 3, true) +
        glow(320, y - 208, 80, 80, '#fff0b8', 0.85)
      );
  }
  return '';
}
function waterfall(x, y, h) {
  const fall = (dx, w, c, o) =>
    ink([[x + dx * 0.3, y], [x + dx * 0.8, y + h * 0.3], [x + dx, y + h]], w, {
      color: c,
      taper: [0.25, 1],
      seed: dx + y,
      wobble: 0.3,
      opacity: o,
    });
  let s =
    fall(0, 34, '#cfe6e6', 0.95) +
    fall(-8, 9, '#ffffff', 0.9) +
    fall(9, 6, '#ffffff', 0.8) +
    fall(2, 3, '#6fa0aa', 0.7) +
    fall(14, 3, '#6fa0aa', 0.6) +
    fall(-14, 3, '#6fa0aa', 0.6);
  for (const [dx, q] of [[-22, 12], [-8, 16], [8, 15], [22, 11]])
    s +=
      `<ellipse cx="${n(x + dx)}" cy="${n(y + h)}" rx="${q}" ry="${n(q * 0.6)}" ` +
      `fill="#f6fbfa" opacity=".85"/>`;
  return s;
}

// The valley: a road between pines, and the gate that everybody goes through.
function valley() {
  const y = foot(0),
    L = LIGHT.day,
    [g, d] = lin([[0, '#dfe0b4'], [1, '#9fb585']]);
  let s =
    `<defs>${d}</defs><path d="M-10 ${y - 18}Q140 ${y - 44} 320 ${y - 24}T650 ${y - 22}V${HIGH + 10}` +
    `H-10Z" fill="url(#${g})"/>` +
    mist(640, y - 26, 46, L.mist, { seed: 77, opacity: 0.6 });
  s +=
    `<path d="M276 ${y - 8}H364Q380 ${y + 60} 470 ${HIGH + 10}H170Q260 ${y + 60} 276 ${y - 8}Z" ` +
    `fill="#ecd9ab" stroke="#8a7450" stroke-width="3"/>`;
  for (let i = 0; i < 8; i++) {
    const t = i / 7,
      py = y + 6 + t * t * 134,
      w = 46 + t * t * 92;
    s += `<path d="M${n(320 - w)} ${n(py)}H${n(320 + w)}" stroke="#a98a57" stroke-width="2.4" opacity=".6"/>`;
  }
  return (
    s +
    pine(64, y + 34, 0.62, L, { seed: 3 }) +
    pine(584, y + 24, 0.56, L, { seed: 11, flip: -1 }) +
    pine(150, y + 2, 0.34, L, { seed: 6, flip: -1 }) +
    pine(500, y + 2, 0.32, L, { seed: 8 })
  );
}
// Four posts on drum stones, painted beams, and a tiled roof over each of the three ways.
function gate() {
  const y = foot(0),
    tiles = mix(LIGHT.day.roof[0], '#4d6a68', 0.4),
    line = `stroke="${INK}" stroke-width="2.6" stroke-linejoin="round"`,
    box = (x, top, w, h, c) =>
      `<path d="M${n(x - w / 2)} ${n(y - top)}h${n(w)}v${n(h)}h${n(-w)}Z" fill="${c}" ${line}/>`;
  const post = (x, h) =>
    box(x, h, 15, h - 4, '#98352a') +
    `<path d="M${x - 17} ${y + 4}h34v-9h-34Z" fill="#cdbb95" ${line}/>` +
    `<circle cx="${x}" cy="${y - 17}" r="13" fill="#e2d3ae" ${line}/>` +
    `<circle cx="${x}" cy="${y - 17}" r="6" fill="none" stroke="#a08a60" stroke-width="2.4"/>`;
  const beam = (x, top, w) =>
    box(x, top, w, 13, '#2c6f6a') +
    [-1, 1]
      .map(
        k =>
          `<path d="M${n(x + k * w * 0.42)} ${y - top + 6.5}L${n(x + k * w * 0.3)} ${y - top + 2.5}` +
          `H${n(x + k * w * 0.12)}V${y - top + 10.5}H${n(x + k * w * 0.3)}Z" fill="${GOLD.hi}"/>`
      )
      .join('');
  const roof = (x, top, w, h) => {
    let s = '';
    for (let k = -w + 22; k <= w - 22; k += 15)
      s +=
        `<path d="M${n(x + k - 6)} ${y - top + h - 1}h12l-3 11h-6Z" ` +
        `fill="${k % 2 ? '#c9963c' : '#3b8a80'}" stroke="${INK}" stroke-width="1.8"/>`; // the brackets that carry it
    const eave = y - top + h,
      ridge = w * 0.7;
    s +=
      `<path d="M${n(x - ridge)} ${y - top}` +
      `Q${n(x - w * 0.82)} ${n(eave - h * 0.32)} ${x - w - 12} ${n(eave - h * 0.62)}` +
      `Q${x - w - 2} ${n(eave + 3)} ${x - w + 16} ${eave}H${x + w - 16}` +
      `Q${x + w + 2} ${n(eave + 3)} ${x + w + 12} ${n(eave - h * 0.62)}` +
      `Q${n(x + w * 0.82)} ${n(eave - h * 0.32)} ${n(x + ridge)} ${y - top}Z" fill="${tiles}" ${line}/>`;
    for (let k = -0.9; k <= 0.91; k += 18 / w)
      s +=
        `<path d="M${n(x + k * ridge)} ${y - top + 4}L${n(x + k * (w - 14))} ${eave - 3}" ` +
        `stroke="${mix(tiles, '#16262a', 0.5)}" stroke-width="2"/>`;
    return (
      s +
      `<path d="M${n(x - ridge - 7)} ${y - top - 11}q1 9 9 8H${n(x + ridge - 2)}q8 1 9 -8l3 14` +
      `H${n(x - ridge - 10)}Z" fill="#d9b25a" ${line}/>`
    );
  };
  let s = '';
  for (const k of [-1, 1])
    s +=
      post(320 + k * 160, 112) +
      beam(320 + k * 126, 96, 68) +
      box(320 + k * 126, 112, 62, 16, '#7d1f17') +
      roof(320 + k * 130, 146, 46, 24);
  for (const k of [-1, 1]) s += post(320 + k * 92, 164);
  s += beam(320, 130, 196) + box(320, 164, 178, 34, '#7d1f17') + roof(320, 202, 118, 28);
  return (
    s +
    `<path d="M262 ${y - 167}H378V${y - 129}H262Z" fill="#1f3d48" stroke="${GOLD.mid}" stroke-width="3"/>` +
    text('论剑山', 320, y - 138, 27, { font: SONG, anchor: 'middle', fill: '#ffe9a8' })
  );
}

// The whole is higher than a picture may be: it is drawn in parts, the first of them below.
export function mountain(w, h, [part]) {
  const top = HIGH - part * h;
  let s = air((from, to) => to > top && from < top + h) + rock() + valley();
  for (let k = 15; k > 0; k--) s += sights(k);
  for (let k = 15; k > 0; k--) s += terrace(k);
  for (let k = 0; k < 15; k++) s += steps(k);
  s += gate();
  for (let k = 1; k <= 14; k++)
    s += lantern(middle(k) + side(k) * 148 - (side(k) > 0 ? 14 : 0), foot(k) - 6, dark(foot(k)));
  for (const k of [4, 8, 12])
    s += mist(
      640,
      foot(k) + 110,
      40,
      at(foot(k) + 110, L => L.mist),
      { seed: 'veil' + k, opacity: 0.5, k: 5 }
    );
  // The renderer can't fade what lies outside of the part, but it can draw it with paint that is thin.
  return place(
    s.replace(
      /<(path|ellipse|circle|rect)([^>]*) opacity="([^"]+)"/g,
      '<$1$2 fill-opacity="$3" stroke-opacity="$3"'
    ),
    0,
    -top
  );
}
