// Puts pictures on pages. Knows sizes only, so the whole layout stands before anything is drawn.
const SIDE = 2048,
  AIR = 2,
  OWN_PAGE = 512;

// pictures: { name, w, h (points), scale, group, colours? }; result: pages of { file, w, h, colours, items:
// [{ picture, x, y, w, h }] }
export function pack(pictures) {
  const pages = [],
    groups = new Map();
  for (const p of pictures) {
    const item = { picture: p, w: Math.ceil(p.w * p.scale), h: Math.ceil(p.h * p.scale) };
    if (p.alone || p.w > OWN_PAGE || p.h > OWN_PAGE) {
      pages.push({
        file: `big/${p.name.replace(/\.\w+$/, '').replace(/\W+/g, '_')}.png`,
        w: item.w,
        h: item.h,
        colours: p.colours,
        items: [{ ...item, x: 0, y: 0 }],
      });
    } else {
      if (!groups.has(p.group)) groups.set(p.group, []);
      groups.get(p.group).push(item);
    }
  }
  for (const [group, items] of groups) {
    shelves(items).forEach((page, i) =>
      pages.push({ file: `atlas/${group}_${i}.png`, colours: items[0].picture.colours, ...page })
    );
  }
  return pages;
}

// rows of like height, the highest first
function shelves(items) {
  const area = items.reduce((a, i) => a + (i.w + AIR) * (i.h + AIR), 0);
  const side =
    [256, 512, 1024, SIDE].find(s => s * s >= area * 1.15 && items.every(i => i.w + 2 * AIR <= s)) ?? SIDE;
  const pages = [];
  let page, x, y, row;
  for (const item of [...items].sort(
    (a, b) => b.h - a.h || b.w - a.w || (a.picture.name < b.picture.name ? -1 : 1)
  )) {
    if (page && x + item.w + AIR > side) {
      x = AIR;
      y += row + AIR;
      row = item.h;
    }
    if (!page || y + item.h + AIR > side) {
      page = { w: side, h: 0, items: [] };
      pages.push(page);
      x = y = AIR;
      row = item.h;
    }
    page.items.push({ ...item, x, y });
    page.h = Math.max(page.h, Math.ceil((y + item.h + AIR) / 4) * 4);
    x += item.w + AIR;
  }
  return pages;
}
