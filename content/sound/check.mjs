// What ears can't count. node check.mjs [piece ..]: pitch and time against the score, harmony, the seam; then
// the instruments.
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { SR, hz, silence, add, db, toDb } from './dsp.mjs';
import { ORCHESTRA } from './instruments.mjs';
import { parse, notes, renderPart, perform } from './score.mjs';

const here = path.dirname(fileURLToPath(import.meta.url));
// cents between the buffer around "from" and hertz f: autocorrelation over a few periods
export function cents(buf, f, from, len = 0.12) {
  const o = Math.round(from * SR),
    n = Math.round(len * SR),
    k = Math.max(1, Math.min(12, Math.floor(0.02 * f)));
  const c = l => {
    let s = 0,
      a = 0,
      b = 0;
    for (let i = o; i < o + n; i++) {
      const x = buf[i] || 0,
        y = buf[i + l] || 0;
      s += x * y;
      a += x * x;
      b += y * y;
    }
    return s / Math.sqrt(a * b + 1e-20);
  };
  const mid = (SR / f) * k,
    r = mid * Math.min(0.03, 0.4 / k);
  let best = -2,
    at = 0;
  for (let l = Math.floor(mid - r); l <= mid + r + 1; l++) {
    const v = c(l);
    if (v > best) {
      best = v;
      at = l;
    }
  }
  const a = c(at - 1),
    b = c(at + 1),
    d = (a - b) / (2 * (a - 2 * best + b) || 1);
  return 1200 * Math.log2((SR * k) / (at + d) / f);
}
const rank = (list, q) =>
  list.sort((a, b) => a - b)[Math.min(list.length - 1, Math.floor(q * list.length))] ?? NaN;

const only = process.argv.slice(2),
  files = fs.readdirSync(path.join(here, 'music')).filter(f => !only.length || only.includes(f.slice(0, -4)));
for (const file of files) {
  const score = parse(fs.readFileSync(path.join(here, 'music', file), 'utf8'), file),
    row = [],
    all = [];
  for (const part of score.parts) {
    const track = silence(score.seconds + 6),
      list = notes(score, part),
      kind = ORCHESTRA[part.play].kind;
    renderPart(score, part, (b, t, g = 0) => add(track, b, t + 0.5, db(g)));
    if (kind !== 'beat') all.push(...list.map(n => ({ ...n, part: part.name })));
    if (kind === 'line') {
      // sung notes: pitch in the middle
      const off = list
        .filter(n => n.d > 0.3 && !/[%\\]/.test(n.orn))
        .map(n => Math.abs(cents(track, hz(n.m[0]), n.t + 0.5 + n.d * 0.45)));
      row.push(`${part.name} ${rank(off, 0.5).toFixed(0)}/${rank(off, 0.95).toFixed(0)} c`);
    } else {
      // struck notes: when does the energy rise?
      const off = list
        .filter(n => !/[%*^v]/.test(n.orn) && n.t > 0.1)
        .map(n => {
          let best = 0,
            at = 0;
          for (let ms = -30; ms <= 30; ms += 2) {
            let a = 1e-9,
              b = 1e-9;
            const o = Math.round((n.t + 0.5 + ms / 1000) * SR);
            for (let i = 0; i < 200; i++) {
              a += track[o - i] ** 2;
              b += track[o + i] ** 2;
            }
            if (b / a > best) {
              best = b / a;
              at = ms;
            }
          }
          return Math.abs(at);
        });
      row.push(`${part.name} ${rank(off, 0.5)}/${rank(off, 0.95)} ms`);
    }
  }
  // semitones and tritones that sound together for longer than a passing note
  const rough = new Map();
  all
    .sort((a, b) => a.t - b.t)
    .forEach((x, i) => {
      for (let j = i + 1; j < all.length && all[j].t < x.t + x.d - 0.25; j++) {
        const y = all[j];
        if (y.d < 0.3 || y.part === x.part) continue;
        for (const a of x.m)
          for (const b of y.m) {
            const k = Math.abs(a - b) % 12;
            if (k === 1 || k === 11 || k === 6)
              rough.set(`${x.part}-${y.part}`, (rough.get(`${x.part}-${y.part}`) || 0) + 1);
          }
      }
    });
  const { out } = perform(fs.readFileSync(path.join(here, 'music', file), 'utf8'), file),
    x = out[0],
    n = x.length;
  const rms = (o, len) => {
    let s = 0;
    for (let i = 0; i < len; i++) s += x[(o + i + n) % n] ** 2;
    return toDb(Math.sqrt(s / len));
  };
  let step = 0;
  for (let i = n - 2000; i < n + 2000; i++)
    if (i !== n - 1) step = Math.max(step, Math.abs(x[(i + 1) % n] - x[i % n]));
  console.log(
    `${file.slice(0, -4).padEnd(12)} ${score.seconds.toFixed(1)} s | ${row.join(', ')} | ` +
      `clashes ${[...rough].map(([k, v]) => k + ' ' + v).join(', ') || 'none'} | seam: ` +
      `step ${toDb(Math.abs(x[0] - x[n - 1])).toFixed(0)} dB (largest beside ` +
      `it ${toDb(step).toFixed(0)}), level before it ${rms(-3000, 3000).toFixed(0)} dB`
  );
}
if (!only.length)
  for (const [name, ins] of Object.entries(ORCHESTRA))
    if (ins.kind !== 'beat' && name !== 'bell')
      console.log(
        name.padEnd(12),
        [45, 57, 62, 69, 74, 81, 86]
          .map(
            m =>
              `${m}: ${cents(ins.kind === 'note' ? ins.play({ m, v: 0.7, d: 1, seed: 'a' }) : ins.phrase([{ t: 0, d: 1.2, m, v: 0.7 }], 'a'), hz(m), 0.15, 0.1).toFixed(1)}`
          )
          .join('  '),
        'cents'
      );
