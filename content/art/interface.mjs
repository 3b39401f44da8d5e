// The kinds of interface pictures that interface.txt names. A kind draws itself into w x h points.
// cut: how far a nine-slice picture keeps its edges, in points: left, top, right, bottom.
import { CREAM, GOLD, LACQUER, SEAL } from './draw/palette.mjs';
import { KAI, SONG, column, ink, lin, n, place, rad, text } from './draw/core.mjs';
import { glyph, object, pick } from './draw/glyphs.mjs';
import * as C from './draw/cards.mjs';
import { mountain } from './draw/mountain.mjs';
import * as P from './draw/pieces.mjs';
import * as Q from './draw/qi.mjs';
import * as G from './draw/luck.mjs';
import * as R from './draw/portraits.mjs';
import { fightground, fightsky } from './draw/grounds.mjs';
import { field } from './draw/landmarks.mjs';
import { worldmap, worldtab } from './draw/maps.mjs';
import * as W from './draw/places.mjs';
import * as ROOMS from './draw/rooms.mjs';
import * as S from './draw/scene.mjs';
import * as U from './draw/ui.mjs';

// a word for a menu picture, or a thing's label
const named = (icon, family = 'item') => (/[^\x00-\x7f]/.test(icon) ? pick(icon, family, 4).glyph : icon);
const all = c => [c, c, c, c],
  sides = (c, h) => [c, Math.floor(h / 2) - 1, c, Math.floor(h / 2) - 1];
const round = (w, h) =>
  [w, h, w, h].map((side, i) =>
    side > Math.min(w, h) ? Math.floor(Math.min(w, h) / 2) : Math.floor(side / 2) - 1
  ); // for ends of half a circle
const { PLACES, ...LUCK } = G;
const CUTS = {
  sheet: () => all(24),
  plate: (w, h) => sides(14, h),
  slot: () => all(20),
  pictureframe: () => all(28),
  scroll: () => [8, 24, 8, 24],
  hanging: () => [16, 24, 16, 28],
};
const gilt = () => lin([[0, GOLD.hi], [0.45, GOLD.mid], [0.55, GOLD.lo], [1, GOLD.mid]]);
const fade = (c, a, b, across) => lin([[0, c, a], [1, c, b]], 0, 0, across ? 1 : 0, across ? 0 : 1);

export const KINDS = {
  // button red|blue|green|gold [pressed|disabled] [text=] [icon=]
  button: {
    cut: (w, h) => [22, Math.min(20, (h * 0.4) | 0), 22, Math.min(24, (h * 0.5) | 0)],
    draw: (w, h, [kind = 'red', state], o) =>
      U.button(w, h, {
        kind: kind === 'grey' ? 'red' : kind,
        label: o.text,
        size: o.size && +o.size,
        state: kind === 'grey' ? 'disabled' : state,
        icon: o.icon && glyph(o.icon, w / 2 - h * 0.3, h * 0.16, h * 0.6, { fill: CREAM }),
      }),
  },
  round: {
    draw: (w, h, [kind = 'red', state], o) => U.roundButton(w, { kind, state, mark: o.icon, label: o.text }),
  },
  close: { draw: (w, h, [state]) => place(U.closeButton(w), 0, state === 'pressed' ? 2 : 0) },
  back: { draw: (w, h, [state]) => place(U.backButton(w), 0, state === 'pressed' ? 2 : 0) },

  popup: { cut: () => all(48), draw: (w, h) => U.popup(w, h) },
  panel: { cut: () => all(24), draw: (w, h, [tone = 'light']) => U.panel(w, h, { tone }) },
  plaque: { cut: (w, h) => sides(60, h), draw: (w, h, args, o) => U.plaque(w, h, o.text) },
  input: {
    cut: (w, h) => all(Math.min(16, Math.floor(h / 2) - 1)),
    draw: (w, h, [tone]) => (tone === 'dark' ? darkInput(w, h) : U.input(w, h)),
  },
  tab: {
    cut: () => [22, 18, 22, 10],
    draw: (w, h, [state = 'on'], o) => U.tab(w, h, o.text ?? '', state === 'on' || state === 'p'),
  },
  tip: {
    cut: (w, h) => [Math.floor(w * 0.2), 8, Math.floor(w * 0.2), 8],
    draw: (w, h) => fit(U.tip(w, ''), w, 62, w, h),
  },
  band: {
    cut: round,
    draw: (w, h, [opacity = 0.62]) =>
      `<rect width="${w}" height="${h}" rx="${h / 2}" fill="#0f0706" opacity="${opacity}"/>`,
  },
  pill: { cut: round, draw: pill },
  tag: {
    cut: () => all(8),
    draw: (w, h, [kind = 'red'], o) =>
      `<path d="${U.begonia(w, h, 5)}" fill="${U.TAGS[kind][0]}"/>` +
      (o.text
        ? text(o.text, w / 2, h / 2 + h * 0.25, h * 0.68, { anchor: 'middle', fill: U.TAGS[kind][1] })
        : ''),
  },
  // a scrap of paper in an icon's corner: the thing is only a piece, or something else than it looks
  torn: {
    draw: (w, h, args, o) =>
      `<path d="M0 8Q0 0 8 0H41L34 9L38 16L27 22L26 31L15 32L9 42L0 39Z" fill="#1a1110"/>` +
      `<path d="M2 8Q2 2 8 2H37L31 9L35 15L25 20L24 29L13 30L8 38L2 37Z" fill="#f4e6c4"/>` +
      text(o.text, 14.5, 22, 19, { anchor: 'middle', fill: '#8d231a' }),
  },
  board: { cut: (w, h) => sides(12, h), draw: board },
  select: { cut: () => all(16), draw: select },
  fill: {
    cut: () => all(3),
    draw: (w, h, [colour, opacity = 1]) =>
      `<rect width="${w}" height="${h}" fill="${colour}" opacity="${opacity}"/>`,
  },

  // the empty track of a bar, or what fills it; both have the same size and lie on each other
  track: { cut: round, draw: (w, h) => U.bar(w, h, 0) },
  filling: { cut: round, draw: filling },

  dot: { draw: (w, h, args, o) => U.redDot(w, o.text) },
  badge: {
    cut: round,
    draw: (w, h) =>
      `<rect width="${w}" height="${h}" rx="${h / 2}" fill="#fff3d6"/>` +
      `<rect x="2" y="2" width="${w - 4}" height="${h - 4}" rx="${h / 2 - 2}" fill="#d8281c"/>`,
  },
  star: { draw: (w, h, [state = 'on']) => place(U.star(w * 0.41, state === 'on'), w / 2, h * 0.53) },
  check: { draw: (w, h, [state = 'on']) => U.check(w, state === 'on') },
  tick: {
    draw: (w, h) =>
      ink([[w * 0.12, h * 0.55], [w * 0.38, h * 0.82], [w * 0.6, h * 0.44], [w * 0.92, h * 0.1]], w * 0.2, {
        color: '#2c7d45',
        taper: [0.5, 0.2],
      }),
  },
  money: { draw: (w, h, [kind]) => U.resIcon(kind, w) },
  heading: {
    draw: (w, h) =>
      `<path d="M4 14L12 6L20 14L12 22Z" fill="${LACQUER.mid}" stroke="${GOLD.mid}" stroke-width="1.6"/>`,
  },
  line: { cut: (w, h) => [Math.floor(w * 0.3), 0, Math.floor(w * 0.3), 0], draw: line },
  // a way that turns down at its right end: from a player to his match
  elbow: { cut: () => [4, 26, 26, 4], draw: elbow },
  arrow: { draw: arrow },
  glow: {
    draw: (w, h, [colour = '#ffe9a8']) => {
      const [g, d] = rad([[0, colour, 0.95], [0.5, colour, 0.5], [1, colour, 0]]);
      return (
        `<defs>${d}</defs><ellipse cx="${w / 2}" cy="${h / 2}" rx="${w / 2}" ` +
        `ry="${h / 2}" fill="url(#${g})"/>`
      );
    },
  },
  shade: {
    cut: () => [2, 1, 2, 1],
    draw: (w, h, [to = 'down', colour = '#120806', most = 0.8]) => {
      const [g, d] = fade(colour, to === 'down' ? 0 : most, to === 'down' ? most : 0);
      return `<defs>${d}</defs><rect width="${w}" height="${h}" fill="url(#${g})"/>`;
    },
  },

  topbar: {
    cut: (w, h) => [20, 0, 20, 0],
    draw: (w, h) =>
      lacquerBar(w, h - 5) + `<rect y="${h - 5}" width="${w}" height="5" fill="#160b08" opacity=".3"/>`,
  },
  bottombar: {
    cut: (w, h) => [20, 0, 20, 0],
    draw: (w, h) => {
      const [g, d] = fade('#120806', 0, 0.5);
      return (
        `<defs>${d}</defs><rect width="${w}" height="13" fill="url(#${g})"/>` +
        place(lacquerBar(w, h - 13, true), 0, 13)
      );
    },
  },
  slab: { cut: () => all(16), draw: (w, h) => slab(w, h) },
  // one of the bottom bar's six: its picture and word, raised and lit when chosen
  bottomtab: {
    draw: (w, h, [icon, state = 'on'], o) =>
      (state === 'on' ? place(slab(w - 4, h - 1), 2, 0) : '') +
      object(icon, w / 2 - 25, state === 'on' ? 12 : 25, 50) +
      text(o.text, w / 2, state === 'on' ? 95 : 100, 23, {
        anchor: 'middle',
        fill: state === 'on' ? '#fff0bd' : '#d8bf95',
        stroke: '#1a0c0a',
        sw: 3.5,
      }),
  },

  // event icon: a painted thing on a paper disc with its word below
  medal: {
    draw: (w, h, [icon], o) => fit(place(U.medal(o.text ?? '', named(icon), {}), 3, 2), 82, 94, w, h),
  },
  disc: { draw: (w, h, [icon]) => place(U.medal('', named(icon), {}), w / 2 - 38, 2) },
  spot: { draw: (w, h, [what]) => place(S.spot(what, S.LIGHT.day), w / 2, h - 22) },
  thing: {
    draw: (w, h, [icon], o) =>
      object(
        named(icon, o.family),
        (w - Math.min(w, h)) / 2,
        (h - Math.min(w, h)) / 2,
        Math.min(w, h),
        o.matter
      ),
  },
  mark: { draw: (w, h, [icon, colour = CREAM]) => glyph(icon, 0, 0, Math.min(w, h), { fill: colour }) },
  seal: {
    draw: (w, h, [ring, colour = SEAL], o) =>
      U.seal(w, o.text, { ring: ring === 'ring' }).replaceAll(SEAL, colour),
  },
  // how hard a stage was, written from top to bottom
  grade: {
    draw: (w, h, [tone], o) =>
      P.plate(w, h, [tone, 'gilt']) +
      column(o.text, w / 2, h * 0.46, h * 0.36, {
        font: SONG,
        fill: CREAM,
        stroke: '#140b0a',
        sw: 3,
        lead: 1.05,
      }),
  },
  word: { draw: (w, h, [mood = 'gold'], o) => U.word(o.text, w, h, mood) },
  sign: { draw: (w, h, args, o) => fit(U.sign(o.text), 60, [...o.text].length * 29.2 + 34, w, h) },
  // writing alone; on=paper|dark|lacquer
  text: { draw: (w, h, [look = 'dark'], o) => writing(w, h, look, o) },

  // the red sun behind a figure
  sun: {
    draw: (w, h) => `<circle cx="${w / 2}" cy="${h / 2}" r="${w / 2 - 1}" fill="#ec7a58" opacity=".9"/>`,
  },

  // ornaments of old windows
  tassel: { draw: tassel },
  corner: {
    draw: (w, h) =>
      fit(
        `<path d="M2 46V10Q2 2 10 2H46M9 40V16Q9 9 16 9H40M16 34V22Q16 16 22 16H34" fill="none" ` +
          `stroke="${GOLD.lo}" stroke-width="3.4"/>`,
        48,
        48,
        w,
        h
      ),
  },
  sheetframe: {
    cut: () => all(32),
    draw: (w, h) =>
      `<path d="${U.begonia(w, h, 14)}${U.begonia(w, h, 12, 9)}" fill-rule="evenodd" fill="${LACQUER.lo}"/>` +
      `<path d="${U.begonia(w, h, 13, 5)}" fill="none" stroke="${GOLD.mid}" stroke-width="1.6"/>`,
  },
  frieze: { draw: frieze },
  logo: { draw: logo },

  ground: { draw: (w, h, [q]) => C.iconGround(+q, w, h) },
  rim: { draw: (w, h, [q]) => C.iconRim(+q, w, h) },
  cardground: { draw: (w, h, [q]) => C.cardGround(w, h, +q) },
  thingground: { draw: (w, h, [q]) => C.thingGround(w, h, +q) },
  frame: { draw: (w, h, [q]) => C.fighterFrame(w, h, +q) },
  job: { draw: (w, h, [kind]) => C.job(['', 'atk', 'def', 'sup'][kind], w) },

  // an event that runs now: a lacquer square with its picture and word
  quick: {
    draw: (w, h, [icon], o) =>
      `<path d="${U.begonia(w, h - 4, 9)}" transform="translate(0 4)" fill="#120806" opacity=".4"/>` +
      `<path d="${U.begonia(w, h - 4, 9)}" fill="${GOLD.edge}"/>` +
      `<path d="${U.begonia(w, h - 4, 9, 1.5)}" fill="${GOLD.mid}"/>` +
      `<path d="${U.begonia(w, h - 4, 9, 4)}" fill="#7d1f17"/>` +
      object(named(icon), w / 2 - 21, 5, 42) +
      text(o.text, w / 2, h - 13, Math.min(20, (w - 14) / [...o.text].length), {
        anchor: 'middle',
        fill: '#fff0bd',
        stroke: '#3a0c08',
        sw: 4,
      }),
  },
  // from a panel down to the button that opened it
  pointer: {
    draw: (w, h) =>
      `<path d="M0 0H${w}L${w / 2} ${h}Z" fill="${GOLD.edge}"/>` +
      `<path d="M3 0H${w - 3}L${w / 2} ${h - 2.4}Z" fill="#a57c3c"/>` +
      `<path d="M6 0H${w - 6}L${w / 2} ${h - 5}Z" fill="#26140f"/>`,
  },
  // a setting that is on or off
  switch: { draw: switched },
  playerboard: { cut: (w, h) => [124, Math.floor(h / 2) - 1, 8, Math.floor(h / 2) - 1], draw: playerboard },

  ...Object.fromEntries(
    Object.entries({
      ...P,
      ...W,
      ...LUCK,
      field,
      fightground,
      fightsky,
      worldmap,
      worldtab,
      head: R.head,
      fighter: R.fighter,
      figure: R.figure,
      item: R.item,
      largeitem: R.largeitem,
      banner: R.banner,
      skywheel: Q.skywheel,
      lakeshore: Q.lakeshore,
      lightbody: Q.lightbody,
      mountain,
    }).map(([kind, draw]) => [kind, { draw, cut: CUTS[kind] }])
  ),

  // a name without a drawing, in the developer build
  missing: {
    draw: (w, h, [name]) =>
      `<rect width="${w}" height="${h}" fill="#e03ad0"/>` +
      `<path d="M0 0L${w} ${h}M${w} 0L0 ${h}" stroke="#fff" stroke-width="3"/>` +
      text(name.replace(/.*\//, ''), w / 2, h / 2 + 4, 13, {
        anchor: 'middle',
        fill: '#fff',
        stroke: '#000',
        sw: 3,
      }),
  },

  scene: { draw: (w, h, [place, time]) => scene(w, h, place, time) },
};

function fit(body, w0, h0, w, h) {
  const k = Math.min(w / w0, h / h0);
  return place(body, (w - w0 * k) / 2, (h - h0 * k) / 2, k);
}

function tassel(w, h) {
  const x = w / 2,
    threads = [-8, -5, -2, 2, 5, 8];
  return (
    `<path d="M${x} 0V${h * 0.3}" stroke="${GOLD.mid}" stroke-width="3"/><path d="M${x} ${h * 0.22}` +
    `l9 10l-9 10l-9 -10Z" fill="${GOLD.mid}" stroke="${GOLD.edge}" stroke-width="2"/>` +
    `<rect x="${x - 9}" y="${h * 0.42}" width="18" height="8" rx="2" fill="${GOLD.mid}" ` +
    `stroke="${GOLD.edge}" stroke-width="1.6"/>` +
    threads
      .map(
        d =>
          `<path d="M${x + d} ${h * 0.49}Q${x + d * 1.5} ${h * 0.75} ${x + d * 1.2} ${h * 0.98}" ` +
          `stroke="${d % 5 ? LACQUER.hi : LACQUER.mid}" stroke-width="3.6" ` +
          `stroke-linecap="round" fill="none"/>`
      )
      .join('')
  );
}

function frieze(w, h) {
  let s = '';
  for (let x = 0; x < w / 2 - 40; x += 44) {
    const a = n(1 - x / (w / 2));
    for (const d of [1, -1])
      s +=
        `<path d="M${w / 2 + d * (x + 30)} ${h * 0.5}q${d * 11} ${-h * 0.34} ${d * 22} 0` +
        `q${d * 11} ${h * 0.34} ${d * 22} 0" fill="none" stroke="#8d6f48" ` +
        `stroke-width="3" opacity="${a}"/>`;
  }
  return (
    s +
    `<path d="M${w / 2} ${h * 0.12}L${w / 2 + 24} ${h / 2}L${w / 2} ${h * 0.88}` +
    `L${w / 2 - 24} ${h / 2}Z" fill="${LACQUER.mid}" stroke="${GOLD.mid}" stroke-width="2.4"/>`
  );
}

// the game's name, as metal letters that rise and fall a little, with a seal behind the last one
function logo(w, h, args, { text: s = '守灯录', seal = '江湖' }) {
  const size = w / 3.5,
    [g, d] = lin([[0, '#fffbe6'], [0.45, '#f9e3a0'], [0.8, '#e0a63a'], [1, '#c98526']], 0, 0, 0, 1),
    rise = [0, 0.09, -0.03];
  const letters = (fill, stroke, sw) =>
    [...s]
      .map((c, i) =>
        text(c, w * (0.18 + i * 0.3), h * 0.5 + size * (0.3 + rise[i % 3]), size, {
          font: SONG,
          anchor: 'middle',
          fill,
          stroke,
          sw,
        })
      )
      .join('');
  return (
    `<defs>${d}</defs><g opacity=".35" transform="translate(0 ${n(size * 0.05)})">` +
    `${letters('#120806', '#120806', size * 0.2)}</g>` +
    letters('#4a100d', '#4a100d', size * 0.2) +
    letters(`url(#${g})`, '#7d1a12', size * 0.07) +
    (seal ? place(U.seal(size * 0.4, seal), w * 0.9 - size * 0.1, h * 0.5 + size * 0.38) : '')
  );
}

function pill(w, h, [kind]) {
  const [g, d] = lin([[0, '#17100e'], [1, '#3a2820']]);
  return (
    `<defs>${d}</defs><rect width="${w}" height="${h}" rx="${h / 2}" fill="${GOLD.lo}"/>` +
    `<rect x="1.4" y="1.4" width="${w - 2.8}" height="${h - 2.8}" rx="${h / 2 - 1.4}" fill="url(#${g})"/>`
  );
}

function darkInput(w, h) {
  return (
    `<path d="${U.begonia(w, h, 6)}" fill="#a57c3c"/><path d="${U.begonia(w, h, 6, 1.4)}" ` +
    `fill="#1f1411"/><path d="M7 3.5H${w - 7}" stroke="#000" stroke-width="2" opacity=".4"/>`
  );
}

function board(w, h, [state]) {
  if (state === 'out')
    // no longer in the race
    return (
      `<path d="${U.begonia(w, h - 3, 7)}" fill="#6b625c" opacity=".8"/>` +
      `<path d="${U.begonia(w, h - 3, 7, 1.4)}" fill="#1c1614"/>`
    );
  const body =
    state === 'off'
      ? ['#6d675f', '#413c37']
      : state === 'now'
        ? ['#c4402c', '#6d1a12']
        : state === 'in'
          ? ['#2a1512', '#120a0c']
          : ['#4a2a20', '#27130e'];
  const [g, d] = lin([[0, body[0]], [1, body[1]]]);
  return (
    `<defs>${d}</defs><path d="${U.begonia(w, h - 3, 7)}" transform="translate(0 3)" ` +
    `fill="#120806" opacity=".4"/>` +
    `<path d="${U.begonia(w, h - 3, 7)}" fill="${GOLD.edge}"/>` +
    `<path d="${U.begonia(w, h - 3, 7, 1.4)}" fill="${state === 'off' ? '#9c958a' : GOLD.mid}"/>` +
    `<path d="${U.begonia(w, h - 3, 7, 3.4)}" fill="url(#${g})"/>`
  );
}

// a bright golden frame around what is chosen
function select(w, h, [colour = '#ffd35c']) {
  return (
    `<path d="${U.begonia(w, h, 9, 0)}${U.begonia(w, h, 9, 6)}" fill-rule="evenodd" fill="${GOLD.edge}"/>` +
    `<path d="${U.begonia(w, h, 9, 1.2)}${U.begonia(w, h, 9, 4.8)}" fill-rule="evenodd" fill="${colour}"/>`
  );
}

function filling(w, h, [kind = 'jade']) {
  const f = U.FILLS[kind],
    [g, d] = lin([[0, f[0]], [0.45, f[1]], [1, f[2]]]),
    i = h > 12 ? 3 : 1.8;
  return (
    `<defs>${d}</defs><rect x="${i}" y="${i}" width="${w - 2 * i}" height="${h - 2 * i}" ` +
    `rx="${h / 2 - i}" fill="url(#${g})"/>` +
    `<rect x="${i + 3}" y="${i + 1}" width="${w - 2 * i - 6}" height="${n((h - 2 * i) * 0.3)}" ` +
    `rx="${n((h - 2 * i) * 0.15)}" fill="#fff" opacity=".35"/>`
  );
}

function line(w, h, [colour = '#a98a57', opacity = 0.9]) {
  const [g, d] = lin(
    [[0, colour, 0], [0.3, colour, opacity], [0.7, colour, opacity], [1, colour, 0]],
    0,
    0,
    1,
    0
  );
  return `<defs>${d}</defs><rect width="${w}" height="${h}" fill="url(#${g})"/>`;
}

function elbow(w, h, [colour, lit]) {
  const stroke = (c, width, opacity = 1) =>
    `<path d="M-9 8H${w - 20}Q${w - 8} 8 ${w - 8} 20V${h + 9}" fill="none" stroke="${c}" ` +
    `stroke-width="${width}" opacity="${opacity}"/>`;
  return lit
    ? stroke(colour, 15, 0.18) +
        stroke(colour, 10, 0.3) +
        stroke('#3a1a0a', 7) +
        stroke(colour, 5) +
        stroke('#fff6d6', 1.8, 0.9)
    : stroke('#120c10', 6, 0.7) + stroke(colour, 3);
}

function arrow(w, h, [to = 'right', colour = '#d9ab4a']) {
  const turn = { right: 0, down: 90, left: 180, up: 270 }[to],
    s = Math.min(w, h);
  return (
    `<g transform="translate(${w / 2} ${h / 2}) rotate(${turn}) scale(${s / 40})">` +
    `<path d="M-10 -15L10 0L-10 15L-5 0Z" fill="${colour}" stroke="#2a1710" stroke-width="5" ` +
    `stroke-linejoin="round" paint-order="stroke"/></g>`
  );
}

function lacquerBar(w, h, up) {
  const [g, d] = lin([[0, '#4a2219'], [0.25, '#331713'], [1, '#1a0c0a']]),
    [r, rd] = gilt();
  return (
    `<defs>${d}${rd}</defs><rect width="${w}" height="${h}" fill="url(#${g})"/>` +
    `<rect y="${up ? 0 : h - 3.5}" width="${w}" height="3.5" fill="url(#${r})"/>` +
    (up ? `<path d="M0 7.5H${w}" stroke="${GOLD.lo}" stroke-width="1" opacity=".7"/>` : '')
  );
}

function switched(w, h, [state]) {
  const on = state === 'on',
    [g, d] = lin(on ? [[0, '#2b6b45'], [1, '#5fa673']] : [[0, '#6f6455'], [1, '#9a8d79']]),
    [r, rd] = gilt(),
    knob = h - 6;
  return (
    `<defs>${d}${rd}</defs><path d="${U.begonia(w, h - 3, 8)}" transform="translate(0 3)" ` +
    `fill="#160b08" opacity=".28"/><path d="${U.begonia(w, h - 3, 8)}" fill="${GOLD.edge}"/>` +
    `<path d="${U.begonia(w, h - 3, 8, 1.4)}" fill="${on ? GOLD.mid : '#b3a68e'}"/>` +
    `<path d="${U.begonia(w, h - 3, 8, 3.4)}" fill="url(#${g})"/>` +
    text(on ? '开' : '关', on ? (w - knob) / 2 + 1 : (w + knob) / 2 - 1, h / 2 + 7, 23, {
      anchor: 'middle',
      fill: on ? '#fff4d6' : '#f3ead6',
    }) +
    place(
      `<path d="${U.begonia(knob, knob, 7)}" fill="${GOLD.edge}"/>` +
        `<path d="${U.begonia(knob, knob, 7, 1.4)}" fill="${on ? `url(#${r})` : '#cfc4ad'}"/>` +
        `<path d="${U.begonia(knob, knob, 6, 5)}" fill="none" ` +
        `stroke="${on ? GOLD.lo : '#8a7f70'}" stroke-width="1.6"/>`,
      on ? w - knob - 1.5 : 1.5,
      1.5
    )
  );
}

// Above home: a lacquer bar with a round window, behind which the player's head lies, and a plate for his
// level.
function playerboard(w, h) {
  const bar = h - 10,
    [g, d] = lin([[0, '#4a2219'], [0.25, '#331713'], [1, '#1a0c0a']]),
    [r, rd] = gilt(),
    window = 'M12.4 54A45.6 45.6 0 1 0 103.6 54A45.6 45.6 0 1 0 12.4 54Z';
  const ring = (from, to, fill) =>
    `<circle cx="58" cy="54" r="${(from + to) / 2}" fill="none" stroke="${fill}" ` +
    `stroke-width="${to - from}"/>`;
  return (
    `<defs>${d}${rd}</defs><path d="M0 0H${w}V${bar}H0Z${window}" fill-rule="evenodd" ` +
    `fill="url(#${g})"/><rect y="${bar}" width="${w}" height="3.5" fill="url(#${r})"/>` +
    `<rect y="${bar + 3.5}" width="${w}" height="4" fill="#160b08" opacity=".3"/>` +
    `${ring(45, 51.5, GOLD.edge)}${ring(46.4, 50, `url(#${r})`)}${ring(45, 46.6, '#2b0a0a')}` +
    `<path d="M32 91H84L90 103L84 115H32L26 103Z" fill="${GOLD.edge}"/>` +
    `<path d="M33 92.6H83L88 103L83 113.4H33L28 103Z" fill="${GOLD.mid}"/>` +
    `<path d="M34.4 94.4H81.6L85.8 103L81.6 111.6H34.4L30.2 103Z" fill="#8d231a"/>`
  );
}

function slab(w, h) {
  const [s, sd] = lin([[0, '#c4452f'], [0.6, '#8d231a'], [1, '#5d1310']]),
    [r, rd] = gilt();
  return (
    `<defs>${sd}${rd}</defs><path d="${U.begonia(w, h, 10)}" fill="${GOLD.edge}"/>` +
    `<path d="${U.begonia(w, h, 10, 1.6)}" fill="url(#${r})"/>` +
    `<path d="${U.begonia(w, h, 10, 4.4)}" fill="url(#${s})"/><path d="${U.begonia(w, h, 9, 8)}" ` +
    `fill="none" stroke="${GOLD.hi}" stroke-width="1" opacity=".45"/>`
  );
}

const LOOKS = {
  paper: { fill: '#7a1b12', font: SONG },
  quiet: { fill: '#5f4c36', font: KAI },
  dark: { fill: '#ffe9a8', font: SONG, stroke: '#2a120a', sw: 0.14 },
  light: { fill: CREAM, font: KAI, stroke: '#2a120a', sw: 0.14 },
  green: { fill: '#d9ffc9', font: KAI, stroke: '#123d1d', sw: 0.14 },
  red: { fill: '#ffe9a0', font: SONG, stroke: '#7d1108', sw: 0.2 },
};
function writing(w, h, look, { text: s, down }) {
  const l = LOOKS[look],
    long = [...s].length;
  if (down) {
    const size = Math.min(w * 0.86, h / long / 1.06);
    return column(s, w / 2, (h - long * size * 1.06) / 2 + size * 0.88, size, {
      ...l,
      sw: size * (l.sw ?? 0),
    });
  }
  const size = Math.min(
    h * 0.78,
    (w * 0.96) / [...s].reduce((a, c) => a + (c.charCodeAt(0) > 255 ? 1 : 0.55), 0)
  );
  return text(s, w / 2, h / 2 + size * 0.36, size, { anchor: 'middle', ...l, sw: size * (l.sw ?? 0) });
}

const SCENES = {
  menu: time => S.menu(640, 960, time),
  calm: time => S.menu(640, 960, time, true),
  home: time => S.home(640, 960, time),
  inn: () => S.inn(640, 960),
  ...ROOMS,
  ...PLACES,
};
const TALL = { room: S.room, lamplake: Q.lamplake, silk: Q.silk }; // these fill any height
// Drawn for 640 x 960. A higher picture shows it larger, with more sky above and shade below.
function scene(w, h, name, time = 'day') {
  if (TALL[name]) return TALL[name](w, h, time);
  const k = Math.max(w / 640, (h / 960) * 0.86),
    H = 960 * k,
    top = Math.max(0, h - H) * 0.6,
    end = top + H,
    L = S.LIGHT[time] ?? S.LIGHT.day;
  const [g, d] = lin([[0, '#1a0f0d', 0], [1, '#1a0f0d', 1]]),
    left = (w - 640 * k) * (name === 'home' ? 0.85 : 0.5); // its pavilion stands on the right
  return (
    `<rect width="${w}" height="${h}" fill="${L.sky[0]}"/>` +
    place(SCENES[name](time), left, top, k) +
    (end < h
      ? `<defs>${d}</defs><rect y="${end - 260}" width="${w}" height="261" fill="url(#${g})"/>` +
        `<rect y="${end}" width="${w}" height="${h - end}" fill="#1a0f0d"/>`
      : '')
  );
}
