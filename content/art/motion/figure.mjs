// Builds one figure: bones with pictures and the keys by which they move. ARCHITECTURE.md describes the
// result.

// 'big/胜/gold' is drawn by paint/ and named "fx/big_胜_gold.png"; a name with an ending is a picture of the
// client's own
export const pictureName = pic => (pic.endsWith('.png') ? pic : `fx/${pic.replaceAll('/', '_')}.png`);

export class Figure {
  // size in points; hits: frames at which the blow lands; back: the frame to which a loop returns
  constructor(size, length, { hits = [], back, events = {} } = {}) {
    this.size = size;
    this.length = length;
    this.back = back;
    this.events = hits.length ? { atkEff: hits.length > 1 ? hits : hits[0], ...events } : events;
    this.bones = {};
    this.keys = {};
    this.moves = {};
    this.count = 0;
  }

  // a picture at rest and how it moves: add('ring', { y: -60, c: '#ffffff' }, { s: [0, 0.2, 'out', 8, 1] })
  add(pic, rest = {}, keys = {}, name = pic.replace(/[/.].*/, '') + ++this.count) {
    this.bones[name] = { pic: pictureName(pic), ...rest };
    if (Object.keys(keys).length) this.keys[name] = keys;
    return name;
  }

  // a bone without a picture, on which others hang
  group(rest = {}, keys = {}, name = 'group' + ++this.count) {
    this.bones[name] = rest;
    if (Object.keys(keys).length) this.keys[name] = keys;
    return name;
  }

  // what hangs on it lies flat on the ground
  floor(y, flat, width = 1) {
    return this.group({ y, sx: width, sy: flat });
  }

  // one more movement, of the bones that are there
  also(movement, len, keys) {
    this.moves[movement] = { len, keys };
    return this;
  }

  done(movement = 'play') {
    const { length: len, back, events, keys } = this;
    const move = {
      len,
      ...(back === undefined ? {} : { back }),
      ...(Object.keys(events).length ? { events } : {}),
      keys,
    };
    return { size: this.size.map(Math.round), bones: this.bones, moves: { [movement]: move, ...this.moves } };
  }
}

// One bone and one track a line.
export function print({ like, size, bones, moves }) {
  const json = value =>
    JSON.stringify(value, (_, v) => (typeof v === 'number' ? Math.round(v * 1000) / 1000 : v));
  const lines = object =>
    Object.entries(object)
      .map(([name, value]) => `  ${json(name)}: ${json(value)}`)
      .join(',\n');
  const parts = [];
  if (like) parts.push(`"like": ${json(like)}`);
  if (size) parts.push(`"size": ${json(size)}`);
  if (bones) parts.push(`"bones": {\n${lines(bones)} }`);
  if (moves) {
    parts.push(
      `"moves": {\n${Object.entries(moves)
        .map(
          ([name, { keys = {}, ...move }]) =>
            ` ${json(name)}: { ${json(move).slice(1, -1)}, "keys": {\n${lines(keys)} } }`
        )
        .join(',\n')} }`
    );
  }
  return `{\n${parts.join(',\n')}\n}\n`;
}
