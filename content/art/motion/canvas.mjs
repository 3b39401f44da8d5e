// Paints a pose, so that figures can be looked at without the client.
import { render, doc } from '../draw/core.mjs';
import { fullColour } from '../png.mjs';
import { multiply } from './player.mjs';

// A picture in halving sizes, premultiplied like everything that is drawn here.
function texture({ w, h, svg }) {
  const first = render(svg, w),
    levels = [{ w: first.width, h: first.height, px: Uint8Array.from(first.pixels) }];
  for (let l = levels[0]; l.w > 8 && l.h > 8; l = levels.at(-1)) {
    const half = { w: l.w >> 1, h: l.h >> 1, px: new Uint8Array((l.w >> 1) * (l.h >> 1) * 4) };
    for (let y = 0; y < half.h; y++)
      for (let x = 0; x < half.w; x++)
        for (let c = 0; c < 4; c++) {
          const i = (y * 2 * l.w + x * 2) * 4 + c;
          half.px[(y * half.w + x) * 4 + c] =
            (l.px[i] + l.px[i + 4] + l.px[i + l.w * 4] + l.px[i + l.w * 4 + 4]) / 4;
        }
    levels.push(half);
  }
  return { w, h, levels };
}

export class Canvas {
  constructor(w, h, svg, pictures) {
    Object.assign(this, { w, h, pictures, textures: new Map() });
    this.px = Uint8Array.from(render(doc(w, h, svg), w).pixels);
  }
  texture(name) {
    if (!this.textures.has(name)) this.textures.set(name, texture(this.pictures.get(name)));
    return this.textures.get(name);
  }
  // The figure's origin goes to x, y; k is its scale; nothing is drawn outside of box.
  draw(quads, { x, y, k = 1, box = [0, 0, this.w, this.h] }) {
    for (const quad of quads) this.quad(quad, multiply([k, 0, 0, -k, x, y], quad.m), box);
  }
  quad({ pic, pin, a, c, add }, view, box) {
    const t = this.texture(pic),
      size = Math.sqrt(Math.abs(view[0] * view[3] - view[1] * view[2]));
    const l =
      t.levels[
        Math.min(t.levels.length - 1, Math.max(0, Math.floor(Math.log2(1 / Math.max(size, 1e-4)) + 0.35)))
      ];
    const m = multiply(view, [t.w / l.w, 0, 0, -t.h / l.h, -t.w * pin[0], t.h * (1 - pin[1])]),
      D = m[0] * m[3] - m[1] * m[2];
    if (Math.abs(D) < 1e-9) return;
    const xs = [0, l.w, 0, l.w].map((X, i) => m[0] * X + m[2] * (i > 1 ? l.h : 0) + m[4]);
    const ys = [0, l.w, 0, l.w].map((X, i) => m[1] * X + m[3] * (i > 1 ? l.h : 0) + m[5]);
    const x0 = Math.max(box[0], Math.floor(Math.min(...xs))),
      x1 = Math.min(box[2], Math.ceil(Math.max(...xs)));
    const y0 = Math.max(box[1], Math.floor(Math.min(...ys))),
      y1 = Math.min(box[3], Math.ceil(Math.max(...ys)));
    for (let Y = y0; Y < y1; Y++)
      for (let X = x0; X < x1; X++) {
        const dx = X + 0.5 - m[4],
          dy = Y + 0.5 - m[5];
        const u = (m[3] * dx - m[2] * dy) / D - 0.5,
          v = (m[0] * dy - m[1] * dx) / D - 0.5;
        if (u <= -1 || v <= -1 || u >= l.w || v >= l.h) continue;
        const iu = Math.floor(u),
          iv = Math.floor(v),
          sum = [0, 0, 0, 0];
        for (let j = 0; j < 4; j++) {
          const tx = iu + (j & 1),
            ty = iv + (j >> 1);
          if (tx < 0 || ty < 0 || tx >= l.w || ty >= l.h) continue;
          const part = (j & 1 ? u - iu : 1 - u + iu) * (j >> 1 ? v - iv : 1 - v + iv),
            i = (ty * l.w + tx) * 4;
          for (let q = 0; q < 4; q++) sum[q] += l.px[i + q] * part;
        }
        if (sum[3] < 0.4) continue;
        const o = (Y * this.w + X) * 4,
          keep = add ? 1 : 1 - (sum[3] * a) / 255;
        for (let q = 0; q < 3; q++) this.px[o + q] = Math.min(255, this.px[o + q] * keep + sum[q] * a * c[q]);
      }
  }
  png() {
    return fullColour(Buffer.from(this.px), this.w, this.h);
  }
}
