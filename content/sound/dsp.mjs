// Small tools that every sound is made of: numbers by seed, filters, decaying modes, shapes.
export const SR = 44100;

export function random(seed) {
  // the same seed gives the same noise, so builds are repeatable
  let s = 2166136261;
  for (const c of String(seed)) s = Math.imul(s ^ c.charCodeAt(0), 16777619);
  return () => {
    s = (s + 0x6d2b79f5) | 0;
    let t = Math.imul(s ^ (s >>> 15), 1 | s);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}
export const hz = midi => 440 * 2 ** ((midi - 69) / 12);
export const db = x => 10 ** (x / 20);
export const toDb = x => 20 * Math.log10(Math.max(x, 1e-9));
export const silence = seconds => new Float32Array(Math.max(1, Math.ceil(seconds * SR)));

export function noise(seconds, seed) {
  const out = silence(seconds),
    r = random(seed);
  for (let i = 0; i < out.length; i++) out[i] = r() * 2 - 1;
  return out;
}

// Filters work in place and give the buffer back. kind: low high band peak
export function filter(buf, kind, freq, q = 0.707, gain = 0) {
  const w = (2 * Math.PI * Math.min(freq, SR * 0.45)) / SR,
    c = Math.cos(w),
    al = Math.sin(w) / (2 * q),
    A = 10 ** (gain / 40);
  let b0,
    b1,
    b2,
    a0 = 1 + al,
    a1 = -2 * c,
    a2 = 1 - al;
  if (kind === 'low') {
    b1 = 1 - c;
    b0 = b2 = b1 / 2;
  } else if (kind === 'high') {
    b1 = -(1 + c);
    b0 = b2 = -b1 / 2;
  } else if (kind === 'band') {
    b0 = al;
    b1 = 0;
    b2 = -al;
  } else {
    b0 = 1 + al * A;
    b1 = a1;
    b2 = 1 - al * A;
    a0 = 1 + al / A;
    a2 = 1 - al / A;
  }
  b0 /= a0;
  b1 /= a0;
  b2 /= a0;
  a1 /= a0;
  a2 /= a0;
  let x1 = 0,
    x2 = 0,
    y1 = 0,
    y2 = 0;
  for (let i = 0; i < buf.length; i++) {
    const x = buf[i],
      y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
    x2 = x1;
    x1 = x;
    y2 = y1;
    y1 = y;
    buf[i] = y;
  }
  return buf;
}

// A band that moves: freq(t) in Hz, t in seconds. For swishes, flames, wind.
export function sweep(buf, freq, q = 2, kind = 'band') {
  let lo = 0,
    ba = 0,
    f = 0;
  for (let i = 0; i < buf.length; i++) {
    if (i % 32 === 0) f = 2 * Math.sin((Math.PI * Math.min(freq(i / SR), SR / 7)) / SR);
    lo += f * ba;
    const hi = buf[i] - lo - ba / q;
    ba += f * hi;
    buf[i] = kind === 'band' ? ba / q : kind === 'low' ? lo : hi;
  }
  return buf;
}

export function shape(buf, fn) {
  for (let i = 0; i < buf.length; i++) buf[i] *= fn(i / SR);
  return buf;
}
export const scale = (buf, g) => {
  for (let i = 0; i < buf.length; i++) buf[i] *= g;
  return buf;
};
export const drive = (buf, g) => {
  for (let i = 0; i < buf.length; i++) buf[i] = Math.tanh(buf[i] * g) / Math.tanh(g);
  return buf;
};
export function peak(buf) {
  let m = 0;
  for (let i = 0; i < buf.length; i++) {
    const a = Math.abs(buf[i]);
    if (a > m) m = a;
  }
  return m;
}
export const unit = (buf, to = 1) => scale(buf, to / (peak(buf) || 1));
// attack and decay (time to -60 dB); hump: rise to the middle and fall
export const hit = (attack, t60) => t => (t < attack ? t / attack : 10 ** ((-3 * (t - attack)) / t60));
export const hump =
  (len, at = 0.4, pow = 1) =>
  t =>
    t <= 0 || t >= len
      ? 0
      : Math.sin((Math.PI / 2) * (t < at * len ? t / (at * len) : (len - t) / (len - at * len))) ** (2 * pow);

export function add(into, buf, at = 0, gain = 1) {
  const o = Math.round(at * SR),
    n = Math.min(buf.length, into.length - o);
  for (let i = Math.max(0, -o); i < n; i++) into[o + i] += buf[i] * gain;
  return into;
}

// Decaying sines, the heart of drums, gongs, bells and wood.
// each mode: [hz, amplitude, t60, rise]; glide bends all pitches: ratio(t)
export function modes(list, seconds, { glide = null, seed = 1 } = {}) {
  const out = silence(seconds),
    n = out.length,
    r = random(seed);
  for (const [f, amp, t60, rise = 0] of list) {
    if (f > SR * 0.45 || f < 15) continue;
    const len = Math.min(n, Math.ceil((t60 * 1.2 + rise * 3) * SR)),
      d = 10 ** (-3 / (t60 * SR));
    let env = amp,
      up = rise ? 0 : 1;
    const k = rise ? 1 - Math.exp(-1 / (rise * SR)) : 1;
    if (glide) {
      let ph = 0,
        step = 0;
      for (let i = 0; i < len; i++) {
        if (i % 16 === 0) step = (2 * Math.PI * f * glide(i / SR)) / SR;
        up += (1 - up) * k;
        ph += step;
        out[i] += Math.sin(ph) * env * up;
        env *= d;
      }
    } else {
      const w = (2 * Math.PI * f) / SR,
        ph = rise ? r() * 6.28 : 0,
        c = 2 * Math.cos(w);
      let y1 = Math.sin(ph - w),
        y2 = Math.sin(ph - 2 * w);
      for (let i = 0; i < len; i++) {
        const y = c * y1 - y2;
        y2 = y1;
        y1 = y;
        up += (1 - up) * k;
        out[i] += y * env * up;
        env *= d;
      }
    }
  }
  return out;
}

export function fft(re, im) {
  const n = re.length;
  for (let i = 1, j = 0; i < n; i++) {
    let b = n >> 1;
    for (; j & b; b >>= 1) j ^= b;
    j ^= b;
    if (i < j) {
      let t = re[i];
      re[i] = re[j];
      re[j] = t;
      t = im[i];
      im[i] = im[j];
      im[j] = t;
    }
  }
  for (let len = 2; len <= n; len <<= 1) {
    const a = (-2 * Math.PI) / len,
      wr = Math.cos(a),
      wi = Math.sin(a),
      h = len >> 1;
    for (let i = 0; i < n; i += len) {
      let cr = 1,
        ci = 0;
      for (let k = i; k < i + h; k++) {
        const xr = re[k + h] * cr - im[k + h] * ci,
          xi = re[k + h] * ci + im[k + h] * cr;
        re[k + h] = re[k] - xr;
        im[k + h] = im[k] - xi;
        re[k] += xr;
        im[k] += xi;
        const t = cr * wr - ci * wi;
        ci = cr * wi + ci * wr;
        cr = t;
      }
    }
  }
}
