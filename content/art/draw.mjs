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
    const r = render(drawings[i], item.w), from = r.pixels, high = Math.min(r.height, item.h), wide = Math.min(r.width, item.w);
    for (let y = 0; y < high; y++) {
      for (let x = 0, s = y * r.width * 4, t = ((item.y + y) * page.w + item.x) * 4; x < wide; x++, s += 4, t += 4) {
        const a = from[s + 3];
        if (!a) continue;
        for (let c = 0; c < 3; c++) px[t + c] = a === 255 ? from[s + c] : Math.min(255, Math.round(from[s + c] * 255 / a));
        px[t + 3] = a;
      }
    }
  });
  return px;
}
