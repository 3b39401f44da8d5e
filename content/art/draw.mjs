// From a picture's entry to its drawing.
import { doc, fresh, render } from './draw/core.mjs';
import { KINDS } from './interface.mjs';

export function svg({ name, w, h, kind, args, options, svg }) {
  if (svg) return svg;
  fresh();
  try {
    return doc(w, h, KINDS[kind].draw(w, h, args, options));
  } catch (e) {
    throw new Error(`${name} (${kind} ${args.join(' ')}): ${e.stack}`);
  }
}

// one page's pixels, straight alpha
export function paint(page, drawings) {
  const px = Buffer.alloc(page.w * page.h * 4);
  page.items.forEach((item, i) => {
    const r = render(drawings[i], item.w),
      from = r.pixels,
      high = Math.min(r.height, item.h),
      wide = Math.min(r.width, item.w);
    for (let y = 0; y < high; y++) {
      for (
        let x = 0, s = y * r.width * 4, t = ((item.y + y) * page.w + item.x) * 4;
        x < wide;
        x++, s += 4, t += 4
      ) {
        const a = from[s + 3];
        if (!a) continue;
        for (let c = 0; c < 3; c++)
          px[t + c] = a === 255 ? from[s + c] : Math.min(255, Math.round((from[s + c] * 255) / a));
        px[t + 3] = a;
      }
    }
  });
  if (!page.colours) bleed(px, page.w, page.h);
  return px;
}

// Clear pixels take the colour of their neighbours: where a picture is scaled, its edge mixes with them.
function bleed(px, w, h) {
  for (let round = 0; round < 2; round++) {
    const filled = [];
    for (let y = 1; y < h - 1; y++) {
      for (let x = 1, i = (y * w + 1) * 4; x < w - 1; x++, i += 4) {
        if (px[i + 3] || px[i] || px[i + 1] || px[i + 2]) continue;
        let n = 0,
          r = 0,
          g = 0,
          b = 0;
        for (const j of [i - 4, i + 4, i - w * 4, i + w * 4]) {
          if (!px[j + 3] && !px[j] && !px[j + 1] && !px[j + 2]) continue;
          n++;
          r += px[j];
          g += px[j + 1];
          b += px[j + 2];
        }
        if (n) filled.push(i, r / n, g / n, b / n);
      }
    }
    for (let k = 0; k < filled.length; k += 4) px.set(filled.slice(k + 1, k + 4), filled[k]);
  }
}
