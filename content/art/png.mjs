// Pixels to PNG: in full colour, or with a palette of 256 colours for busy pictures (a third of the size).
import { deflateSync } from 'node:zlib';

const CRC = Array.from({ length: 256 }, (_, i) => {
  for (let k = 0; k < 8; k++) i = i & 1 ? 0xedb88320 ^ (i >>> 1) : i >>> 1;
  return i >>> 0;
});

function crc(bytes) {
  let c = ~0;
  for (const v of bytes) c = CRC[(c ^ v) & 255] ^ (c >>> 8);
  return ~c >>> 0;
}

function chunk(type, data) {
  const b = Buffer.alloc(12 + data.length);
  b.writeUInt32BE(data.length);
  b.write(type, 4, 'latin1');
  data.copy(b, 8);
  b.writeUInt32BE(crc(b.subarray(4, 8 + data.length)), 8 + data.length);
  return b;
}

function file(w, h, colourType, chunks) {
  const head = Buffer.alloc(13);
  head.writeUInt32BE(w);
  head.writeUInt32BE(h, 4);
  head.set([8, colourType, 0, 0, 0], 8);
  return Buffer.concat([
    Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
    chunk('IHDR', head),
    ...chunks,
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

// Each row is stored as the difference from its left or upper neighbours, whichever leaves less.
export function fullColour(px, w, h) {
  const row = w * 4,
    out = Buffer.alloc((row + 1) * h),
    tries = [0, 1, 2, 4].map(() => Buffer.alloc(row));
  const zero = Buffer.alloc(row);
  for (let y = 0; y < h; y++) {
    const now = px.subarray(y * row, (y + 1) * row),
      up = y ? px.subarray((y - 1) * row, y * row) : zero;
    const cost = [0, 0, 0, 0];
    for (let i = 0; i < row; i++) {
      const a = i < 4 ? 0 : now[i - 4],
        b = up[i],
        c = i < 4 ? 0 : up[i - 4],
        v = now[i];
      const p = a + b - c,
        pa = Math.abs(p - a),
        pb = Math.abs(p - b),
        pc = Math.abs(p - c);
      const guess = pa <= pb && pa <= pc ? a : pb <= pc ? b : c;
      const t0 = v,
        t1 = (v - a) & 255,
        t2 = (v - b) & 255,
        t3 = (v - guess) & 255;
      tries[0][i] = t0;
      tries[1][i] = t1;
      tries[2][i] = t2;
      tries[3][i] = t3;
      cost[0] += t0 < 128 ? t0 : 256 - t0;
      cost[1] += t1 < 128 ? t1 : 256 - t1;
      cost[2] += t2 < 128 ? t2 : 256 - t2;
      cost[3] += t3 < 128 ? t3 : 256 - t3;
    }
    const best = cost.indexOf(Math.min(...cost));
    out[y * (row + 1)] = [0, 1, 2, 4][best];
    tries[best].copy(out, y * (row + 1) + 1);
  }
  return file(w, h, 6, [chunk('IDAT', deflateSync(out, { level: 7 }))]);
}

export function palette(px, w, h, colours = 256) {
  const boxes = [box(histogram(px))];
  while (boxes.length < colours) {
    let widest = 0;
    for (let i = 1; i < boxes.length; i++) if (boxes[i].spread > boxes[widest].spread) widest = i;
    const { list, mean, axis, spread } = boxes[widest];
    if (!spread || list.length < 2) break;
    const low = list.filter(e => e.c[axis] <= mean[axis]),
      high = list.filter(e => e.c[axis] > mean[axis]);
    if (!low.length || !high.length) {
      boxes[widest].spread = 0;
      continue;
    }
    boxes[widest] = box(low);
    boxes.push(box(high));
  }
  const P = boxes.map(b => ruling(b).map(Math.round)).sort((a, b) => a[3] - b[3]);
  const out = dithered(px, w, h, P);
  return file(w, h, 3, [
    chunk('PLTE', Buffer.from(P.flatMap(p => p.slice(0, 3)))),
    chunk('tRNS', Buffer.from(P.map(p => p[3]))),
    chunk('IDAT', deflateSync(out, { level: 7 })),
  ]);
}

// What a pixel's colour lacks is made up for by its neighbours, so that shades stay smooth at every scale.
// Plain areas stay plain: what is too little to be seen isn't passed on, and at hard edges not all of it.
const UNSEEN = 3,
  MOST = 20;

function dithered(px, w, h, P) {
  const nearest = finder(P),
    clear = nearest(0, 0, 0, 0),
    clamp = v => (v < 0 ? 0 : v > 255 ? 255 : v);
  const out = Buffer.alloc((w + 1) * h);
  let owed = new Float32Array((w + 2) * 3),
    below = new Float32Array((w + 2) * 3);
  for (let y = 0, i = 0; y < h; y++) {
    for (let x = 0, o = 3; x < w; x++, i += 4, o += 3) {
      const a = px[i + 3];
      if (a < 8) {
        out[y * (w + 1) + 1 + x] = clear;
        continue;
      }
      const r = clamp(px[i] + owed[o]),
        g = clamp(px[i + 1] + owed[o + 1]),
        b = clamp(px[i + 2] + owed[o + 2]);
      const best = nearest(r, g, b, a),
        p = P[best],
        lacks = [r - p[0], g - p[1], b - p[2]];
      out[y * (w + 1) + 1 + x] = best;
      if (Math.max(...lacks.map(Math.abs)) < UNSEEN) continue;
      for (let c = 0; c < 3; c++) {
        const e = Math.max(-MOST, Math.min(MOST, lacks[c])) / 16;
        owed[o + 3 + c] += e * 7;
        below[o - 3 + c] += e * 3;
        below[o + c] += e * 5;
        below[o + 3 + c] += e;
      }
    }
    [owed, below] = [below, owed.fill(0)];
  }
  return out;
}

// colours that nearly agree are counted together, their average is kept exact
const SUMS = new Float64Array(5 << 19);
function histogram(px) {
  const used = [];
  for (let i = 0; i < px.length; i += 4) {
    const a = px[i + 3],
      k =
        a < 8 ? 0 : (((px[i] >> 3) << 14) | ((px[i + 1] >> 3) << 9) | ((px[i + 2] >> 3) << 4) | (a >> 4)) * 5;
    if (!SUMS[k]) used.push(k);
    SUMS[k]++;
    if (a < 8) continue;
    SUMS[k + 1] += px[i];
    SUMS[k + 2] += px[i + 1];
    SUMS[k + 3] += px[i + 2];
    SUMS[k + 4] += a;
  }
  const list = used.map(k => ({ n: SUMS[k], c: [1, 2, 3, 4].map(j => SUMS[k + j] / SUMS[k]) }));
  for (const k of used) SUMS.fill(0, k, k + 5);
  return list;
}

function box(list) {
  let count = 0;
  const mean = [0, 0, 0, 0],
    v = [0, 0, 0, 0];
  for (const e of list) {
    count += e.n;
    for (let j = 0; j < 4; j++) mean[j] += e.n * e.c[j];
  }
  for (let j = 0; j < 4; j++) mean[j] /= count;
  for (const e of list) for (let j = 0; j < 4; j++) v[j] += Math.sqrt(e.n) * (e.c[j] - mean[j]) ** 2;
  const spread = Math.max(...v);
  return { list, mean, axis: v.indexOf(spread), spread };
}

// A colour that fills half of its box stays as it is, so that plain areas need no dots; others are averaged.
function ruling({ list, mean }) {
  const most = list.reduce((a, b) => (b.n > a.n ? b : a));
  return most.n * 2 > list.reduce((sum, e) => sum + e.n, 0) ? most.c : mean;
}

const NEAREST = new Int16Array(1 << 22);
function finder(P) {
  NEAREST.fill(-1);
  return (r, g, b, a) => {
    const k = ((r >> 2) << 16) | ((g >> 2) << 10) | ((b >> 2) << 4) | (a >> 4);
    let best = NEAREST[k];
    if (best >= 0) return best;
    let least = Infinity;
    for (let i = 0; i < P.length; i++) {
      const p = P[i],
        d = (p[0] - r) ** 2 * 2 + (p[1] - g) ** 2 * 4 + (p[2] - b) ** 2 + (p[3] - a) ** 2 * 5;
      if (d < least) {
        least = d;
        best = i;
      }
    }
    NEAREST[k] = best;
    return best;
  };
}
