// Pictures of sound: level over time above, spectrum (log pitch, 60 Hz to 16 kHz) below. node look.mjs
// OUT.png a.wav b.wav ..
import fs from 'node:fs';
import zlib from 'node:zlib';
import { SR, fft } from './dsp.mjs';
import { readWav } from './room.mjs';

const crcTable = Int32Array.from({ length: 256 }, (_, n) => {
  for (let k = 0; k < 8; k++) n = n & 1 ? 0xedb88320 ^ (n >>> 1) : n >>> 1;
  return n;
});
const chunk = (type, data) => {
  const b = Buffer.concat([Buffer.from(type), data]),
    h = Buffer.alloc(4),
    t = Buffer.alloc(4);
  let c = -1;
  for (const x of b) c = crcTable[(c ^ x) & 255] ^ (c >>> 8);
  h.writeUInt32BE(data.length);
  t.writeInt32BE(~c);
  return Buffer.concat([h, b, t]);
};
export function png(w, h, rgb) {
  const raw = Buffer.alloc(h * (w * 3 + 1)),
    head = Buffer.alloc(13);
  for (let y = 0; y < h; y++) Buffer.from(rgb.buffer, y * w * 3, w * 3).copy(raw, y * (w * 3 + 1) + 1);
  head.writeUInt32BE(w);
  head.writeUInt32BE(h, 4);
  head.set([8, 2, 0, 0, 0], 8);
  return Buffer.concat([
    Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
    chunk('IHDR', head),
    chunk('IDAT', zlib.deflateSync(raw)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
const heat = v => {
  v = Math.max(0, Math.min(1, v));
  return [
    255 * Math.min(1, v * 2.2),
    255 * Math.max(0, Math.min(1, v * 1.9 - 0.55)),
    255 * Math.max(0, v < 0.35 ? v * 1.6 : v > 0.8 ? (v - 0.8) * 5 : 0.56 - (v - 0.35) * 1.25),
  ];
};

export function picture(sounds, cellW = 560, cellH = 250, cols = 2) {
  // [[samples left], ..]
  const rows = Math.ceil(sounds.length / cols),
    W = cellW * Math.min(cols, sounds.length),
    H = cellH * rows,
    rgb = new Uint8Array(W * H * 3),
    N = 4096,
    wave = 46;
  const px = (x, y, c) => {
    if (x >= 0 && y >= 0 && x < W && y < H) rgb.set(c, (y * W + x) * 3);
  };
  sounds.forEach((s, k) => {
    const ox = (k % cols) * cellW,
      oy = Math.floor(k / cols) * cellH,
      w = cellW - 6,
      h = cellH - wave - 8,
      small = s.length < SR * 4 ? 1024 : N;
    for (let x = 0; x < w; x++) {
      const a = Math.floor((x * s.length) / w),
        b = Math.max(a + 1, Math.floor(((x + 1) * s.length) / w));
      let p = 0;
      for (let i = a; i < b; i++) p = Math.max(p, Math.abs(s[i]));
      for (let y = 0; y < p * wave; y++) px(ox + x, oy + wave - y, [190, 200, 170]);
      const re = new Float64Array(N),
        im = new Float64Array(N),
        mid = (a + b) >> 1;
      for (let i = 0; i < small; i++)
        re[i] = (s[mid - small / 2 + i] || 0) * (0.5 - 0.5 * Math.cos((2 * Math.PI * i) / small));
      fft(re, im);
      for (let y = 0; y < h; y++) {
        const f0 = 60 * (16000 / 60) ** (1 - (y + 1) / h),
          f1 = 60 * (16000 / 60) ** (1 - y / h),
          i0 = Math.floor((f0 * N) / SR),
          i1 = Math.max(i0 + 1, Math.ceil((f1 * N) / SR));
        let m = 0;
        for (let i = i0; i < i1; i++) m = Math.max(m, re[i] ** 2 + im[i] ** 2);
        px(ox + x, oy + wave + 4 + y, heat((10 * Math.log10((m / small ** 2) * 16 + 1e-12) + 82) / 78));
      }
    }
    for (const f of [100, 1000, 10000])
      for (let x = 0; x < w; x += 8)
        px(
          ox + x,
          oy + wave + 4 + Math.round(h * (1 - Math.log(f / 60) / Math.log(16000 / 60))),
          [120, 120, 140]
        );
  });
  return png(W, H, rgb);
}
if (process.argv[1]?.endsWith('look.mjs')) {
  const [out, ...files] = process.argv.slice(2);
  fs.writeFileSync(
    out,
    picture(
      files.map(f => readWav(fs.readFileSync(f))[0]),
      files.length === 1 ? 1500 : 560,
      files.length === 1 ? 560 : 250
    )
  );
}
