// One room for everything, the mixer in front of it, and the master: loudness, limiter, files.
import { SR, db, toDb, random } from './dsp.mjs';

const LINES = [
    1187, 1319, 1471, 1621, 1801, 1987, 2179, 2377, 2593, 2801, 3019, 3251, 3511, 3769, 4051, 4373,
  ],
  N = 16;
const EARLY = [
  [0.0113, 0.7], [0.0197, -0.55], [0.0271, 0.5], [0.0359, 0.42], [0.0467, -0.34], [0.0593, 0.28],
];

// Feedback delay network of sixteen lines. decay: seconds to -60 dB; dark: Hz above which it dies sooner
export function reverb(inL, inR, { decay = 1.6, dark = 5200, size = 1 } = {}) {
  const n = inL.length,
    outL = new Float32Array(n),
    outR = new Float32Array(n);
  const len = LINES.map(l => Math.round(l * size)),
    gain = len.map(l => 10 ** ((-3 * l) / (decay * SR)));
  const mem = len.map(l => new Float64Array(l)),
    pos = new Int32Array(N),
    lp = new Float64Array(N),
    y = new Float64Array(N);
  const k = 1 - Math.exp((-2 * Math.PI * dark) / SR),
    pre = Math.round(0.012 * SR);
  const taps = EARLY.map(([t, g], i) => [
    Math.round(t * SR * size),
    Math.round((t + 0.0017 * (i + 1)) * SR * size),
    g,
  ]);
  const apL = [new Float64Array(241), new Float64Array(557)],
    apR = [new Float64Array(263), new Float64Array(523)],
    ap = [0, 0, 0, 0];
  let hpL = 0,
    hpR = 0;
  for (let i = 0; i < n; i++) {
    let eL = 0,
      eR = 0;
    for (const [a, b, g] of taps) {
      if (i >= a) eL += inL[i - a] * g;
      if (i >= b) eR += inR[i - b] * g;
    }
    let l = i >= pre ? inL[i - pre] : 0,
      r = i >= pre ? inR[i - pre] : 0;
    for (let j = 0; j < 2; j++) {
      // diffusion, so that a click doesn't come back as clicks
      let m = apL[j],
        p = ap[j],
        d = m[p],
        v = l - 0.6 * d;
      m[p] = v;
      l = d + 0.6 * v;
      ap[j] = p + 1 === m.length ? 0 : p + 1;
      m = apR[j];
      p = ap[j + 2];
      d = m[p];
      v = r - 0.6 * d;
      m[p] = v;
      r = d + 0.6 * v;
      ap[j + 2] = p + 1 === m.length ? 0 : p + 1;
    }
    let sum = 0,
      wl = 0,
      wr = 0;
    for (let j = 0; j < N; j++) {
      lp[j] += k * (mem[j][pos[j]] * gain[j] - lp[j]);
      const v = (y[j] = lp[j]);
      sum += v;
      if (j & 1) wr += j & 4 ? -v : v;
      else wl += j & 4 ? -v : v;
    }
    sum *= 2 / N; // Householder: every line hears all others
    for (let j = 0; j < N; j++) {
      const m = mem[j],
        p = pos[j];
      m[p] = y[j] - sum + (j & 1 ? r : l) * 0.5;
      pos[j] = p + 1 === m.length ? 0 : p + 1;
    }
    hpL += 0.02 * (wl - hpL);
    hpR += 0.02 * (wr - hpR); // no rumble in the tail
    outL[i] = (wl - hpL) * 0.75 + eL * 0.3;
    outR[i] = (wr - hpR) * 0.75 + eR * 0.3;
  }
  return [outL, outR];
}

export class Mix {
  constructor(seconds) {
    this.n = Math.ceil(seconds * SR);
    [this.L, this.R, this.sL, this.sR] = [0, 0, 0, 0].map(() => new Float32Array(this.n));
  }
  // at in seconds, gain in dB, pan -1..1, room 0..1 (part of the sound that goes into the room)
  add(buf, at = 0, { gain = 0, pan = 0, room = 0.25 } = {}) {
    const g = db(gain),
      a = ((pan + 1) * Math.PI) / 4,
      l = Math.cos(a) * g * 1.19,
      r = Math.sin(a) * g * 1.19;
    const o = Math.round(at * SR),
      n = Math.min(buf.length, this.n - o),
      { L, R, sL, sR } = this;
    for (let i = Math.max(0, -o); i < n; i++) {
      const x = buf[i],
        j = o + i;
      L[j] += x * l;
      R[j] += x * r;
      sL[j] += x * l * room;
      sR[j] += x * r * room;
    }
    return this;
  }
  room(options) {
    const [l, r] = reverb(this.sL, this.sR, options);
    for (let i = 0; i < this.n; i++) {
      this.L[i] += l[i];
      this.R[i] += r[i];
    }
    return this;
  }
}

// The ear's weighting of ITU-R BS.1770
function weigh(x) {
  const y = new Float32Array(x.length);
  let K = Math.tan((Math.PI * 1681.974450955533) / SR),
    Q = 0.7071752369554196,
    V = 10 ** (3.999843853973347 / 20),
    W = V ** 0.4996667741545416,
    a = 1 + K / Q + K * K;
  const b0 = (V + (W * K) / Q + K * K) / a,
    b1 = (2 * (K * K - V)) / a,
    b2 = (V - (W * K) / Q + K * K) / a,
    a1 = (2 * (K * K - 1)) / a,
    a2 = (1 - K / Q + K * K) / a;
  K = Math.tan((Math.PI * 38.13547087602444) / SR);
  Q = 0.5003270373238773;
  a = 1 + K / Q + K * K;
  const c1 = (2 * (K * K - 1)) / a,
    c2 = (1 - K / Q + K * K) / a;
  let x1 = 0,
    x2 = 0,
    y1 = 0,
    y2 = 0,
    z1 = 0,
    z2 = 0;
  for (let i = 0; i < x.length; i++) {
    const u = b0 * x[i] + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2,
      z = u - 2 * y1 + y2 - c1 * z1 - c2 * z2;
    x2 = x1;
    x1 = x[i];
    y2 = y1;
    y1 = u;
    z2 = z1;
    z1 = z;
    y[i] = z;
  }
  return y;
}
// energy in each hundredth of a second, all channels together
function energy(chans) {
  const hop = SR / 100,
    out = new Float64Array(Math.ceil(chans[0].length / hop));
  for (const chan of chans) {
    const w = weigh(chan);
    for (let k = 0, i = 0; k < out.length; k++)
      for (const end = Math.min(w.length, (k + 1) * hop); i < end; i++) out[k] += w[i] * w[i];
  }
  return out;
}
// mean energy of windows that overlap; lengths in hundredths
function blocks(energies, window, step) {
  const out = [];
  for (let o = 0; o === 0 || o + window <= energies.length; o += step) {
    let sum = 0;
    for (let i = o; i < Math.min(o + window, energies.length); i++) sum += energies[i];
    out.push(sum / (window * (SR / 100)));
  }
  return out;
}
const lufs = list => -0.691 + 10 * Math.log10(list.reduce((a, b) => a + b, 0) / (list.length || 1) + 1e-12);
function integrated(energies) {
  // with both gates
  const heard = blocks(energies, 40, 10).filter(e => lufs([e]) > -70),
    gate = lufs(heard) - 10;
  return lufs(heard.filter(e => lufs([e]) > gate));
}
export const loudness = chans => integrated(energy(chans));
// how loud a part of a piece is: as a whole, or by its strokes when it is made of short ones
export function presence(buf) {
  const energies = energy([buf]),
    strokes = blocks(energies, 10, 5)
      .filter(e => e > 1e-7)
      .sort((p, q) => q - p);
  return strokes.length
    ? Math.max(integrated(energies), lufs([strokes[Math.floor(strokes.length * 0.08)]]) - 4)
    : -99;
}
// how loud its loudest tenth of a second is: the measure for effects
export const punch = chans => lufs([Math.max(...blocks(energy(chans), 10, 2))]);

// Looks 4 ms ahead, lets go slowly. loop: the end knows the beginning.
export function limit(chans, ceiling = -1.5, loop = false) {
  const n = chans[0].length,
    c = db(ceiling),
    w = Math.round(0.004 * SR),
    g = new Float32Array(n).fill(1);
  for (let i = 0; i < n; i++) {
    const p = Math.max(Math.abs(chans[0][i]), Math.abs(chans[1][i]));
    if (p > c) {
      const v = c / p;
      for (let j = i - w; j <= i + w; j++) {
        const k = loop ? (j + n) % n : j;
        if (k >= 0 && k < n && v < g[k]) g[k] = v;
      }
    }
  }
  const rel = 1 - Math.exp(-1 / (0.12 * SR)),
    s = new Float32Array(n);
  let v = 1;
  for (let pass = loop ? 0 : 1; pass < 2; pass++)
    for (let i = 0; i < n; i++) {
      v = g[i] < v ? g[i] : v + (g[i] - v) * rel;
      s[i] = v;
    }
  let acc = 0; // a moving average inside the held minimum rounds the corners and never lets a peak through
  const at = i => (loop ? s[(i + n) % n] : s[Math.min(n - 1, Math.max(0, i))]);
  for (let i = -w; i <= w; i++) acc += at(i);
  let least = 1;
  for (let i = 0; i < n; i++) {
    const k = Math.min(acc / (2 * w + 1), 1);
    if (k < least) least = k;
    g[i] = k;
    acc += at(i + w + 1) - at(i - w);
  }
  for (const ch of chans) for (let i = 0; i < n; i++) ch[i] *= g[i];
  return toDb(least); // the deepest cut in dB
}

export function wav(chans) {
  const n = chans[0].length,
    k = chans.length,
    b = Buffer.alloc(44 + n * 2 * k),
    r = random('dither');
  b.write('RIFF', 0);
  b.writeUInt32LE(36 + n * 2 * k, 4);
  b.write('WAVEfmt ', 8);
  b.writeUInt32LE(16, 16);
  b.writeUInt16LE(1, 20);
  b.writeUInt16LE(k, 22);
  b.writeUInt32LE(SR, 24);
  b.writeUInt32LE(SR * 2 * k, 28);
  b.writeUInt16LE(2 * k, 32);
  b.writeUInt16LE(16, 34);
  b.write('data', 36);
  b.writeUInt32LE(n * 2 * k, 40);
  const s = new Int16Array(b.buffer, b.byteOffset + 44, n * k);
  for (let i = 0; i < n; i++)
    for (let c = 0; c < k; c++) {
      const v = chans[c][i] * 32767;
      s[i * k + c] = v === 0 ? 0 : Math.max(-32768, Math.min(32767, Math.round(v + r() - r())));
    }
  return b;
}
export function readWav(b) {
  const k = b.readUInt16LE(22),
    at = b.indexOf('data') + 8,
    n = Math.floor((b.length - at) / 2 / k);
  return Array.from({ length: k }, (_, c) =>
    Float32Array.from({ length: n }, (_, i) => b.readInt16LE(at + (i * k + c) * 2) / 32768)
  );
}
