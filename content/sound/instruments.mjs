// The orchestra. Struck and plucked things give one buffer a note; blown and bowed ones get whole phrases.
import {
  SR,
  random,
  noise,
  hump,
  silence,
  filter,
  sweep,
  shape,
  scale,
  unit,
  modes,
  add,
  hz,
} from './dsp.mjs';

// ---------- strings: extended Karplus-Strong, two loops a little apart, then a body ----------
// f hertz, v force 0..1, t60 ring at the note, bend(t) in semitones
function loopFilter(f, t60, bright) {
  // one pole whose losses give t60 at the note and less above it
  const g0 = 10 ** (-3 / (f * t60)),
    fh = 3500,
    th = t60 * (0.03 + 0.2 * bright),
    gh = 10 ** (-3 / (f * th));
  const mag = (a, w) => (1 - a) / Math.sqrt(1 + a * a - 2 * a * Math.cos(w)),
    w0 = (2 * Math.PI * f) / SR,
    wh = (2 * Math.PI * Math.max(fh, f * 3)) / SR;
  let lo = 0,
    hi = 0.95;
  for (let i = 0; i < 30; i++) {
    const m = (lo + hi) / 2;
    if (mag(m, wh) / mag(m, w0) > gh / g0) lo = m;
    else hi = m;
  }
  const a = (lo + hi) / 2;
  return { a, g: g0 / mag(a, w0), delay: Math.atan2(a * Math.sin(w0), 1 - a * Math.cos(w0)) / w0 };
}
export function string({
  f,
  v = 0.7,
  seconds = 3,
  t60 = 3,
  bright = 0.5,
  at = 0.13,
  soft = 0.3,
  grain = 0.12,
  detune = 0.6,
  bend = null,
  seed = 1,
}) {
  const out = silence(seconds),
    n = out.length,
    r = random(`${seed}`);
  for (const [cents, level, ring] of [[-detune / 2, 0.62, 1], [detune / 2 + 0.15, 0.38, 0.45]]) {
    const f1 = f * 2 ** (cents / 1200),
      { a, g, delay } = loopFilter(f1, t60 * ring, bright),
      period = SR / f1;
    const size = Math.ceil(period * 1.5) + 8,
      line = new Float64Array(size),
      P = Math.round(period);
    // the string's shape at the moment of release: a step as wide as the place of the finger, rounded by the
    // flesh
    const k = 1 - Math.min(0.93, soft * (1.25 - 0.6 * v) * (0.5 + 0.5 * Math.min(1, 330 / f)) + 0.1),
      ex = new Float64Array(P);
    for (let i = 0; i < P; i++) ex[i] = (i < at * P ? 1 - at : -at) + (r() * 2 - 1) * grain;
    for (let pass = 0; pass < 2; pass++) {
      let y = 0;
      for (let i = 0; i < 2 * P; i++) {
        y += k * (ex[i % P] - y);
        if (i >= P) ex[i % P] = y;
      }
    }
    const mean = ex.reduce((p, q) => p + q, 0) / P;
    for (let i = 0; i < P; i++) line[i] = ex[i] - mean;
    let w = P % size,
      lp = 0,
      D = 0,
      whole = 0,
      h0 = 0,
      h1 = 0,
      h2 = 0,
      h3 = 0;
    for (let i = 0; i < n; i++) {
      if (i === 0 || (bend && i % 16 === 0)) {
        D = (bend ? period / 2 ** (bend(i / SR) / 12) : period) - delay;
        whole = Math.floor(D) - 1;
        const d = D - whole; // Lagrange, third order, d between 1 and 2
        h0 = (-(d - 1) * (d - 2) * (d - 3)) / 6;
        h1 = (d * (d - 2) * (d - 3)) / 2;
        h2 = (-d * (d - 1) * (d - 3)) / 2;
        h3 = (d * (d - 1) * (d - 2)) / 6;
      }
      let p = w - whole;
      if (p < 0) p += size;
      const p1 = p ? p - 1 : size - 1,
        p2 = p1 ? p1 - 1 : size - 1,
        p3 = p2 ? p2 - 1 : size - 1;
      const x = line[p] * h0 + line[p1] * h1 + line[p2] * h2 + line[p3] * h3;
      lp = (1 - a) * x + a * lp;
      const y = lp * g;
      line[w] = y;
      if (++w === size) w = 0;
      out[i] += y * level;
    }
  }
  const on = Math.round(Math.min(0.003, 0.35 / f) * SR); // the finger leaves, it doesn't jump
  for (let i = 0; i < on; i++) out[i] *= 0.5 - 0.5 * Math.cos((Math.PI * i) / on);
  return out;
}
function body(buf, dry, res) {
  // wood that answers: [hz, q, gain]
  const out = scale(buf.slice(), dry);
  for (const [f, q, g] of res) add(out, filter(buf.slice(), 'band', f, q), 0, g);
  return out;
}
export const tail = (buf, s = 0.03) => {
  const n = Math.min(buf.length, Math.round(s * SR)),
    o = buf.length - n;
  for (let i = 0; i < n; i++) buf[o + i] *= 1 - i / n;
  return buf;
};
const nail = (v, f, seed) =>
  shape(
    filter(filter(noise(0.012, seed), 'band', f, 0.8), 'high', 900),
    t => (t < 0.0006 ? t / 0.0006 : Math.exp(-(t - 0.0006) / 0.0022)) * v * v * 0.35
  );

const ZHENG = [
  [142, 5, 0.5], [238, 6, 0.6], [395, 6, 0.45], [610, 5, 0.35], [1180, 3, 0.3], [2600, 1.6, 0.35],
];
const PIPA = [[260, 5, 0.35], [455, 5, 0.8], [760, 4, 0.6], [1350, 3, 0.55], [2700, 2, 0.7]];
const QIN = [[98, 5, 0.6], [176, 5, 0.6], [310, 5, 0.35], [720, 3, 0.15]];

function zheng({ m, v, d, bend, stop, overtone, seed }) {
  const f = hz(m),
    low = Math.max(0.5, Math.min(1.5, 300 / f));
  const t60 = stop ? 0.5 : 2.6 * low ** 0.6,
    seconds = Math.min(4.5, stop ? 0.5 : Math.max(1.6, t60 * 0.95));
  const s = string({
    f,
    v,
    seconds,
    t60,
    bright: 0.5 + 0.35 * v,
    at: overtone ? 0.5 : 0.11,
    soft: overtone ? 0.9 : 0.5,
    grain: overtone ? 0 : 0.07,
    bend,
    seed,
  });
  return tail(add(body(s, 0.75, ZHENG), nail(overtone ? v * 0.4 : v, 2600, seed)), 0.25);
}
function pipa({ m, v, d, bend, stop, seed }) {
  const f = hz(m),
    t60 = stop ? 0.35 : 1.5 * Math.max(0.6, Math.min(1.3, 300 / f)) ** 0.5;
  const s = string({
    f,
    v,
    seconds: t60,
    t60,
    bright: 0.45 + 0.4 * v,
    at: 0.075,
    soft: 0.33,
    grain: 0.1,
    detune: 0.9,
    bend,
    seed,
  });
  const out = tail(add(filter(body(s, 0.55, PIPA), 'high', 130), nail(v * 1.3, 3300, seed)), 0.12);
  for (let i = 0; i < out.length; i++) out[i] /= 0.45 + Math.abs(out[i]); // the snap is caught, the tone behind it stays
  return scale(out, 0.75);
}
function qin({ m, v, bend, stop, overtone, seed }) {
  // low silk string, almost no nail
  const f = hz(m),
    t60 = stop ? 0.7 : 3.4;
  const s = string({
    f,
    v,
    seconds: stop ? 0.7 : 3.6,
    t60,
    bright: 0.22 + 0.2 * v,
    at: overtone ? 0.5 : 0.17,
    soft: 0.8,
    grain: 0.05,
    detune: 0.4,
    bend,
    seed,
  });
  return tail(add(body(s, 0.8, QIN), nail(v * 0.35, 1500, seed)), 0.3);
}

// ---------- skins, metal, wood ----------
const SKIN = [
  [1, 1, 1], [1.593, 0.62, 0.62], [2.135, 0.42, 0.45], [2.295, 0.34, 0.42], [2.653, 0.26, 0.34],
  [2.917, 0.2, 0.3], [3.5, 0.14, 0.22], [4.06, 0.1, 0.16],
];
export function skin(f, v, t60, { drop = 0.12, stick = 1800, edge = 0, thud = 0.5, seed = 1 } = {}) {
  const list = SKIN.map(([k, a, d], i) => [
    f * k,
    a * (edge && i === 0 ? 1 - edge * 0.8 : 1 + edge * i * 0.35) * (0.6 + 0.4 * v) ** i,
    t60 * d,
  ]);
  const out = modes(list, t60 * 1.1 + 0.05, { glide: t => 1 + drop * v * Math.exp(-t / 0.035) });
  const n = shape(filter(noise(0.09, seed), 'low', stick * (0.5 + v), 0.7), t =>
    t < 0.0007 ? t / 0.0007 : Math.exp(-(t - 0.0007) / 0.009)
  );
  return tail(add(out, n, 0, thud * (0.4 + v)), 0.04);
}
const bigDrum = (v, edge, seed) =>
  unit(
    edge
      ? add(
          skin(168, v * 0.7, 0.16, { drop: 0.02, stick: 3800, edge: 1, thud: 1.1, seed }),
          modes([[910, 0.3, 0.06], [1460, 0.2, 0.04]], 0.1)
        )
      : add(
          skin(66, v, 1.15, { drop: 0.22, stick: 1500, thud: 0.75, seed }),
          modes([[236, 0.34, 0.2], [338, 0.26, 0.14], [512, 0.16, 0.09]], 0.25),
          0,
          0.4 + 0.6 * v
        ),
    0.9 * v + 0.05
  ); // the shell speaks too: small speakers hear nothing else
const frameDrum = (v, edge, seed) =>
  unit(
    edge
      ? skin(330, v, 0.16, { drop: 0.03, stick: 6500, edge: 1, thud: 0.8, seed })
      : skin(128, v, 0.42, { drop: 0.1, stick: 2600, thud: 0.45, seed }),
    0.8 * v + 0.05
  );

export const wood = (f, v = 0.8, seed = 1) =>
  add(
    modes([[f, 1, 0.075], [f * 2.42, 0.42, 0.04], [f * 3.9, 0.2, 0.022]], 0.13),
    shape(filter(noise(0.01, seed), 'band', f * 2.6, 0.7), t => Math.exp(-t / 0.0013)),
    0,
    0.5 * v
  );

// Big gong: a hum first, then the upper voices bloom. Small gong of the stage: its pitch slides (up or down).
export function gong(f = 92, v = 0.7, seconds = 6, seed = 'g') {
  const r = random(seed),
    list = [];
  for (let i = 0; i < 64; i++) {
    const k = 1 + (0.62 * i ** 1.13 * (0.9 + 0.2 * r())) / 1.7,
      up = Math.log2(k);
    list.push([
      f * k * (1 + 0.004 * (r() - 0.5)),
      ((i ? 0.75 : 1.1) * (0.55 + 0.9 * r())) / (1 + 0.55 * up ** 1.7 * (1.5 - v)),
      (seconds * 0.95) / (1 + 0.52 * up),
      0.004 + 0.07 * up * (0.5 + r()),
    ]);
  }
  const out = modes(list, seconds, { seed });
  add(
    out,
    shape(filter(noise(0.08, seed), 'low', 900), t => Math.exp(-t / 0.015)),
    0,
    1.4 * v
  );
  return tail(unit(out, v), 0.5);
}
export function stageGong(f = 620, v = 0.7, up = 1, seed = 's') {
  const k = [1, 1.48, 1.93, 2.36, 2.87, 3.41, 4.2, 5.1, 6.3],
    r = random(seed);
  const list = k.map((x, i) => [
    f * x * (1 + 0.006 * r()),
    0.95 ** i * (i === 0 ? 1.2 : 0.5 + 0.3 * r()),
    0.85 / (1 + 0.25 * i),
  ]);
  const out = modes(list, 0.95, { glide: t => 1 + up * 0.075 * (1 - Math.exp(-t / 0.11)) });
  return tail(
    unit(
      add(
        out,
        shape(filter(noise(0.03, seed), 'band', 3200, 0.6), t => Math.exp(-t / 0.005)),
        0,
        0.8
      ),
      v
    ),
    0.1
  );
}
export const cymbal = (v = 0.6, seconds = 0.9, seed = 'c') => {
  const r = random(seed),
    list = Array.from({ length: 46 }, (_, i) => [
      900 * 1.058 ** i * (1 + 0.03 * r()) + 140 * r(),
      0.4 + r(),
      seconds * (0.9 - 0.01 * i),
      0.001,
    ]);
  return tail(
    unit(
      add(
        modes(list, seconds, { seed }),
        shape(filter(noise(0.2, seed), 'high', 4500), t => Math.exp(-t / 0.04)),
        0,
        3
      ),
      v
    ),
    0.1
  );
};
// Temple bell with its hum an octave below; chime: a stone or metal plate, clear and cold
export const bell = (f, v = 0.6, seconds = 3.2) =>
  tail(
    unit(
      modes(
        [
          [f * 0.5, 0.45, seconds], [f, 1, seconds * 0.8], [f * 1.003, 0.35, seconds * 0.75],
          [f * 1.19, 0.3, seconds * 0.5], [f * 1.5, 0.16, seconds * 0.4], [f * 2.01, 0.5, seconds * 0.38],
          [f * 2.66, 0.26 * v, seconds * 0.22], [f * 3.01, 0.2 * v, seconds * 0.16],
          [f * 4.2, 0.2 * v, seconds * 0.09],
        ],
        seconds
      ),
      v
    ),
    0.3
  );
export const chime = (f, v = 0.6, seconds = 1.8) =>
  tail(
    unit(
      modes(
        [
          [f, 1, seconds], [f * 1.002, 0.3, seconds * 0.9], [f * 2.756, 0.3 * (0.4 + v), seconds * 0.3],
          [f * 5.404, 0.14 * v, seconds * 0.1], [f * 8.93, 0.05 * v, 0.05],
        ],
        seconds
      ),
      v
    ),
    0.2
  );

// ---------- air and water ----------
export function wind(seconds, { low = 260, high = 800, q = 1.6, seed = 'w' } = {}) {
  // overlapping gusts, each rises and falls
  const out = silence(seconds + 7),
    r = random(seed),
    gusts = Math.round(seconds / 1.9);
  for (let i = 0; i < gusts; i++) {
    const len = 4.5 + 2.5 * r(),
      f = low + (high - low) * r(),
      to = f * (0.8 + 0.6 * r());
    add(
      out,
      shape(
        sweep(noise(len, seed + i), t => f + ((to - f) * t) / len, q + r()),
        hump(len, 0.3 + 0.4 * r())
      ),
      (i * seconds) / gusts,
      0.35 + 0.5 * r()
    );
  }
  return out;
}
export function drop(f, len = 0.07, rise = 0.5) {
  // a bubble: a short sine whose pitch climbs
  const out = silence(len),
    n = out.length;
  let ph = 0;
  for (let i = 0; i < n; i++) {
    const t = i / n;
    ph += (2 * Math.PI * f * (1 + rise * t * t)) / SR;
    out[i] = Math.sin(ph) * Math.min(1, t * 14) * Math.exp(-4.2 * t) * (1 - t);
  }
  return out;
}
export function water(seconds, { rate = 9, low = 420, high = 1500, seed = 'r' } = {}) {
  // a boat's side: laps of low noise, drops on them
  const out = silence(seconds + 5),
    r = random(seed),
    laps = Math.round(seconds / 2.3);
  for (let i = 0; i < laps; i++)
    add(
      out,
      shape(
        sweep(noise(3.4, seed + i), t => 300 + 260 * Math.sin((Math.PI * t) / 3.4), 0.8),
        hump(3.4, 0.25 + 0.2 * r())
      ),
      (i * seconds) / laps + 0.5 * r(),
      0.16 + 0.14 * r()
    );
  for (let i = 0; i < seconds * rate; i++)
    add(
      out,
      drop(low * (high / low) ** r(), 0.04 + 0.07 * r(), 0.2 + 0.5 * r()),
      r() * seconds,
      0.16 * r() ** 2
    );
  return out;
}

// ---------- blown and bowed: one breath or bow through the whole phrase ----------
// notes: {t, d, m, v, slide, vib, trill, grace, fall}; t from the beginning of the phrase
function curves(
  notes,
  {
    glide = 0.012,
    slide = 0.05,
    attack = 0.045,
    release = 0.1,
    dip = 0.35,
    rate = 5.2,
    depth = 0.12,
    late = 0.22,
    scoop = 0.2,
  },
  seed
) {
  const step = 64,
    end = Math.max(...notes.map(n => n.t + n.d)) + release * 2.2,
    n = Math.ceil((end * SR) / step) + 2,
    dt = step / SR,
    r = random(seed);
  const pitch = new Float32Array(n),
    amp = new Float32Array(n);
  let p = notes[0].m - scoop,
    a = 0,
    wob = 0,
    shake = 0,
    ph = 0,
    i = 0,
    rough = 0;
  for (let k = 0; k < n; k++) {
    const t = k * dt;
    while (i + 1 < notes.length && t >= notes[i + 1].t - (notes[i + 1].slide ? slide * 1.1 : 0.004)) i++;
    const o = notes[i],
      in_ = t - o.t,
      left = o.t + o.d - t;
    let goal = o.m;
    if (o.grace && in_ < Math.min(0.085, o.d * 0.3)) goal = o.grace;
    if (o.trill && in_ > 0.06 && left > 0.1 && Math.floor(in_ * 15) % 2) goal = o.trill;
    if (o.fall && left < 0.16) goal = o.m - 2.5 * (1 - Math.max(0, left) / 0.16);
    const tau = o.slide && in_ < slide * 2 ? slide * 0.5 : !i && in_ < 0.15 ? 0.03 : glide; // a phrase is approached from just below
    p += (goal - p) * (1 - Math.exp(-dt / tau));
    const want =
      left > 0 && !o.trill && (o.d > 0.45 || o.vib)
        ? Math.min(1, Math.max(0, (in_ - late) / 0.35)) * (o.vib ? 1.6 : 1)
        : 0;
    shake += (want - shake) * (1 - Math.exp(-dt / 0.06));
    wob += (r() - 0.5 - wob) * 0.02;
    rough += (r() - 0.5 - rough) * 0.06;
    ph += 2 * Math.PI * rate * (1 + 0.35 * wob) * dt;
    pitch[k] = p + depth * shake * Math.sin(ph) + 0.12 * wob;
    // the note swells a little and lets go; between notes the tongue or the bow leaves a dent
    const arc = 0.84 + 0.2 * Math.sin(Math.PI * Math.min(1, Math.max(0, in_ / o.d)) ** 0.8),
      dent = i && !o.slide && in_ < 0.03 ? 1 - dip : 1;
    const target = left <= 0 ? 0 : o.v * arc * dent * (1 + 0.1 * shake * Math.sin(ph + 0.8) + 0.25 * rough);
    a +=
      (target - a) * (1 - Math.exp(-dt / (target > a ? attack * 0.45 : left <= 0 ? release * 0.5 : 0.014)));
    amp[k] = a;
  }
  return { pitch, amp, step, n: (n - 1) * step };
}
function blown(notes, { harm, air = 0.05, chiff = 0.6, bright = 0.45, ...c }, seed) {
  const { pitch, amp, step, n } = curves(notes, c, seed),
    out = new Float32Array(n),
    r = random(seed + 'air'),
    H = harm.length;
  let ph = 0,
    lo = 0,
    ba = 0,
    last = 0,
    puff = 0;
  const h = new Float64Array(H);
  for (let k = 0; k < n / step; k++) {
    const f0 = hz(pitch[k]),
      f1 = hz(pitch[k + 1]),
      a0 = amp[k],
      a1 = amp[k + 1],
      fc = 2 * Math.sin((Math.PI * Math.min(6000, f0 * 2.2)) / SR);
    puff = Math.max(puff * 0.965, a1 > last * 1.02 + 0.004 ? Math.min(1, (a1 - last) * 18) : 0);
    last = a1;
    for (let j = 0; j < H; j++)
      h[j] = (j + 1) * f0 > 13000 ? 0 : harm[j] * Math.max(0.02, a0) ** (bright * j);
    for (let i = 0; i < step; i++) {
      const x = i / step,
        a = a0 + (a1 - a0) * x;
      ph += (2 * Math.PI * (f0 + (f1 - f0) * x)) / SR;
      if (ph > 6.283185307179586) ph -= 6.283185307179586;
      const s = Math.sin(ph),
        c2 = 2 * Math.cos(ph);
      let s1 = s,
        s0 = 0,
        y = s * h[0];
      for (let j = 1; j < H; j++) {
        const s2 = c2 * s1 - s0;
        s0 = s1;
        s1 = s2;
        y += s2 * h[j];
      }
      // breath: noise coloured by the tube and pulsed by the tone, so that it belongs to it
      const w = r() * 2 - 1;
      lo += fc * ba;
      const hi = w - lo - ba * 0.7;
      ba += fc * hi;
      out[k * step + i] = a * y + (ba * 0.7 + w * 0.1) * (0.55 + 0.45 * s) * a * (air + chiff * puff * 0.3);
    }
  }
  return tail(out, 0.06);
}
function bowed(notes, { res, dry = 0.3, cut = 5200, hair = 0.05, ...c }, seed) {
  const { pitch, amp, step, n } = curves(notes, c, seed),
    out = new Float32Array(n),
    r = random(seed + 'bow');
  let ph = 0,
    l1 = 0,
    l2 = 0,
    bn = 0;
  for (let k = 0; k < n / step; k++) {
    const f0 = hz(pitch[k]) / SR,
      f1 = hz(pitch[k + 1]) / SR,
      a0 = amp[k],
      a1 = amp[k + 1],
      kf = 1 - Math.exp((-2 * Math.PI * (700 + cut * Math.min(1, a0) ** 0.8)) / SR);
    for (let i = 0; i < step; i++) {
      const x = i / step,
        a = a0 + (a1 - a0) * x,
        dp = f0 + (f1 - f0) * x;
      ph += dp;
      if (ph >= 1) ph -= 1;
      let s = 2 * ph - 1; // a saw with rounded edges: the string sticks to the bow and slips
      if (ph < dp) {
        const q = ph / dp;
        s -= q + q - q * q - 1;
      } else if (ph > 1 - dp) {
        const q = (ph - 1) / dp;
        s -= q * q + q + q + 1;
      }
      bn += 0.35 * (r() * 2 - 1 - bn);
      const y = s + bn * hair * (ph < 0.25 ? 3 : 1);
      l1 += kf * (y - l1);
      l2 += kf * (l1 - l2);
      out[k * step + i] = l2 * a;
    }
  }
  return tail(body(filter(out, 'high', 60), dry, res), 0.08);
}
const DIZI = {
  harm: [1, 0.62, 0.5, 0.34, 0.3, 0.2, 0.13, 0.09, 0.05],
  air: 0.1,
  attack: 0.03,
  bright: 0.3,
  depth: 0.1,
  rate: 5.4,
};
const XIAO = {
  harm: [1, 0.3, 0.17, 0.06, 0.03],
  air: 0.2,
  attack: 0.07,
  release: 0.16,
  bright: 0.4,
  depth: 0.13,
  rate: 4.6,
  late: 0.3,
  glide: 0.016,
};
const ERHU = {
  scoop: 0.5,
  res: [[430, 3, 0.8], [880, 3, 0.75], [1420, 3.5, 0.5], [2650, 2.6, 0.55], [3900, 3, 0.2]],
  dry: 0.16,
  cut: 5200,
  hair: 0.05,
  attack: 0.06,
  release: 0.12,
  glide: 0.016,
  slide: 0.075,
  dip: 0.3,
  rate: 5.7,
  depth: 0.26,
  late: 0.16,
};
const GEHU = {
  res: [[110, 3, 0.5], [215, 3, 0.7], [420, 3, 0.6], [780, 2.5, 0.35], [1500, 2, 0.2]],
  dry: 0.2,
  cut: 2300,
  hair: 0.04,
  attack: 0.09,
  release: 0.2,
  glide: 0.022,
  slide: 0.09,
  dip: 0.25,
  rate: 4.9,
  depth: 0.14,
  late: 0.3,
};
const HORN = {
  scoop: 0.45,
  harm: [1, 0.85, 0.7, 0.52, 0.4, 0.3, 0.2, 0.14, 0.09],
  air: 0.03,
  chiff: 0.2,
  bright: 0.55,
  attack: 0.09,
  release: 0.14,
  depth: 0.05,
  late: 0.4,
  glide: 0.02,
};

// kind note: play(note) -> buffer; kind line: phrase(notes) -> buffer; kind beat: the digit is the way to
// strike
const trim =
  (fn, g) =>
  (...a) =>
    scale(fn(...a), g);
export const ORCHESTRA = {
  zheng: { kind: 'note', play: trim(zheng, 1) },
  pipa: { kind: 'note', play: trim(pipa, 1) },
  qin: { kind: 'note', play: trim(qin, 1) },
  bell: { kind: 'note', play: ({ m, v }) => scale(bell(hz(m), v), 0.3) },
  chime: { kind: 'note', play: ({ m, v }) => scale(chime(hz(m), v), 0.3) },
  dizi: { kind: 'line', phrase: trim((n, s) => blown(n, DIZI, s), 0.3) },
  xiao: { kind: 'line', phrase: trim((n, s) => blown(n, XIAO, s), 0.4) },
  horn: { kind: 'line', phrase: trim((n, s) => blown(n, HORN, s), 0.25) },
  erhu: { kind: 'line', phrase: trim((n, s) => bowed(n, ERHU, s), 0.6) },
  gehu: { kind: 'line', phrase: trim((n, s) => bowed(n, GEHU, s), 0.6) },
  bigdrum: { kind: 'beat', play: ({ k, v, seed }) => bigDrum(v, k === 2, seed) },
  drum: { kind: 'beat', play: ({ k, v, seed }) => frameDrum(v, k === 2, seed) },
  block: {
    kind: 'beat',
    play: ({ k, v, seed }) => scale(wood([0, 780, 620, 980][k] || 780, v, seed), 0.6 * v),
  },
  gong: {
    kind: 'beat',
    play: ({ k, v }) =>
      k === 1 ? gong(88, v) : k === 2 ? stageGong(590, v * 0.7, 1) : stageGong(330, v * 0.8, -1),
  },
  cymbal: { kind: 'beat', play: ({ k, v }) => (k === 1 ? cymbal(v * 0.7) : cymbal(v * 0.5, 0.16)) },
};
