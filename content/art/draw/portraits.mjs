// Pictures of people and things without a ground: the client puts them over frames of their quality.
import { inside, place, text, lin, hash, SONG } from './core.mjs';
import { begonia } from './ui.mjs';
import { object, pick } from './glyphs.mjs';
import { bust, heroTraits } from './hero.mjs';
import { choose } from './things.mjs';
import { field } from './landmarks.mjs';
import { peaks, mist, pavilion, LIGHT, spot } from './scene.mjs';
import { person } from '../people.mjs';

// What a picture asks for comes last: it must not change what the name decides, so that all pictures show one
// face.
export const traits = (p, more) => ({
  ...heroTraits(p.name, { quality: p.quality, ...p.know }),
  ...(p.arm && { arm: p.arm }),
  ...more,
});
const clip = (w, h, r, i, body) =>
  `<defs><clipPath id="clip"><path d="${begonia(w, h, r, i)}"/></clipPath></defs>` +
  `<g clip-path="url(#clip)">${body}</g>`;

export function head(w, h, [who]) {
  const p = person(who);
  return clip(
    w,
    h,
    8,
    5,
    place(bust(traits(p, p.know.beast ? {} : { arm: 'none', close: true })), 55 - 462 * 0.12, -11, 0.12)
  );
}
export function fighter(w, h, [who]) {
  return clip(w, h, 10, 5, place(bust(traits(person(who), { close: true })), 80 - 460 * 0.165, -7, 0.165));
}
// o: pose and arm, when he shall not stand as he likes to
export const figure = (w, h, [who], { pose, arm } = {}) =>
  whole(w, h, traits(person(who), { ...(pose && { pose }), ...(arm && { arm }) }));

// the whole figure, feet at the bottom
export const whole = (w, h, someone) =>
  inside(w, h, bust(someone, true), {
    x: w / 2,
    y: Infinity,
    k: w * 0.00056,
    middle: 440,
    air: w / 80,
    step: 25,
  });

// o: quality, family (equip, item, pet, skill), type and pos as the item table has them
const chosen = (label, o) =>
  pick(label, o.family ?? 'item', +(o.quality ?? 3), {
    type: +o.type || undefined,
    pos: +o.pos || undefined,
  });
export const guessed = ({ kind, args: [label], options: o }) =>
  /item$/.test(kind) &&
  !choose(label, o.family, +(o.quality ?? 3), { type: +o.type || undefined, pos: +o.pos || undefined }).sure;
export function item(w, h, [label], o) {
  const p = chosen(label, o),
    size = p.rot ? w * 0.855 : w * 0.745;
  return object(p.glyph, (w - size) / 2, (h - size) / 2, size, p.matter, p.rot);
}
// a thing as the main figure of its card; a finer contour than an icon's
export function largeitem(w, h, [label], o) {
  const p = chosen(label, o),
    pet = o.family === 'pet',
    size = w * (p.rot ? 0.94 : pet ? 0.88 : 0.78);
  return object(p.glyph, (w - size) / 2, h * (pet ? 0.51 : 0.47) - size / 2, size, p.matter, p.rot).replace(
    /(stroke="#1c1a1d" stroke-width=")(\d+)/g,
    (_, a, c) => a + (c > 33 ? c - 16 : c)
  );
}

// A wide picture for a list: a place in its light, who waits there, and its name. o: text, place (a field's
// number, or a word), who ("hero_101,foe_11011" or "thing:元宝")
export function banner(w, h, [time = 'day', seed = 1], o) {
  const L = LIGHT[time],
    [s, sd] = lin([[0, L.sky[0]], [0.5, L.sky[1]], [1, L.sky[2]]]),
    [d, dd] = lin(
      [[0, '#140b0a', 0.72], [0.4, '#140b0a', 0.34], [0.62, '#140b0a', 0.06], [1, '#140b0a', 0]],
      0,
      0,
      1,
      0
    ),
    [f, fd] = lin([[0, '#140b0a', 0], [1, '#140b0a', 0.55]]),
    who = (o.who ?? '').split(',').filter(Boolean),
    r = hash(o.text + seed) % 90;
  let b =
    `<defs>${sd}${dd}${fd}</defs><rect width="${w}" height="${h}" fill="url(#${s})"/>` +
    `<circle cx="${w * 0.56 + r}" cy="${h * 0.38}" r="${h * 0.24}" fill="${L.disc}" opacity=".9"/>` +
    peaks(w, h * 0.82, h * 0.62, { seed: 'ba' + seed + o.text, color: L.peaks[0], count: 7, strokes: 0.5 }) +
    mist(w, h * 0.76, h * 0.3, L.mist, { seed: 1 }) +
    peaks(w, h * 1.04, h * 0.6, { seed: 'bb' + seed + o.text, color: L.peaks[1], count: 5, strokes: 0.8 }) +
    (+o.place
      ? place(field(180, 156, [o.place]), w * (o.high ? 0.48 : 0.6) - h * 0.64, h * -0.04, h / 145)
      : o.place
        ? place(spot(o.place, L, { night: time === 'night' }), w * 0.5, h * 0.86, h / 150)
        : pavilion(w * 0.47, h * 0.9, h / 420, L, 2, time === 'night')) +
    mist(w, h * 0.96, h * 0.3, L.mist, { seed: 3, opacity: 0.7 });
  who.forEach((p, i) => {
    const x = w * (o.high ? 0.66 : 0.84) - i * h * 0.66;
    b += p.startsWith('thing:')
      ? object(pick(p.slice(6), 'item', 5).glyph, x - h * 0.42, h * 0.08, h * 0.84)
      : place(bust(traits(person(p), { close: true })), x - (440 * h) / 1080, h * 0.02, h / 1080);
  });
  b +=
    `<rect width="${w}" height="${h}" fill="url(#${d})"/>` +
    `<rect y="${h * 0.6}" width="${w}" height="${h * 0.4}" fill="url(#${f})"/>`;
  const size = Math.min(h * (o.high ? 0.29 : 0.36), (w * 0.44) / [...o.text].length);
  return (
    `<defs><clipPath id="banner"><path d="${begonia(w, h, 11)}"/></clipPath></defs>` +
    `<g clip-path="url(#banner)">${b}</g>` +
    text(o.text, w * 0.05, h * (o.high ? 0.27 : o.lift ? 0.44 : 0.5) + size * 0.36, size, {
      font: SONG,
      fill: '#ffedb8',
      stroke: '#3a0c08',
      sw: size * 0.2,
    })
  );
}
