// What the great moments share.

// rays that turn behind something
export function wheel(f, dye, from, { rays = 12, k = 1, a = 0.5, y = 0, turn = 60, until = 200 } = {}) {
  const hub = f.group({ y }, { r: [0, 0, until, turn], s: [from, 0.3, 'out', from + 8, 1] });
  for (let i = 0; i < rays; i++) {
    const wide = i % 2,
      alpha = wide ? a * 0.7 : a;
    f.add(
      'ray',
      {
        in: hub,
        c: wide ? dye.dye : dye.light,
        add: 1,
        r: (i * 360) / rays,
        pin: [0.5, 0],
        sx: wide ? 1.2 : 0.8,
        sy: (wide ? 0.8 : 1) * k,
      },
      { a: [from, 0, from + 6, alpha, until - 8, alpha, until, until >= 200 ? alpha : 0] }
    );
  }
  return hub;
}

// letters that fall one after another, each with a flash; as: the brush of paint/words.mjs;
// high: how large they begin
export function letters(
  f,
  words,
  mood,
  from,
  { dye, x: middle = 0, y = 0, step = 5, k = 1, as = 'big', gap = 136, high = 3.4 } = {}
) {
  [...words].forEach((letter, i, all) => {
    const x = middle + (i - (all.length - 1) / 2) * gap * k,
      start = from + i * step;
    f.add(
      `${as}/${letter}/${mood}`,
      { x, y, s: k },
      {
        s: [start, high, 'in', start + 4, 0.92, start + 7, 0.92, 'back', start + 14, 1],
        r: [start, i % 2 ? 12 : -12, 'in', start + 4, 0],
        a: [start - 0.1, 0, start, 0, start + 2, 1],
      }
    );
    if (!dye) return;
    f.add('spark', {
      x,
      y,
      c: dye.light,
      add: 1,
      swarm: {
        n: 12,
        seed: 3 + i,
        from: start + 4,
        life: [7, 12],
        gap: 50,
        reach: [60, 130],
        size: [0.9, 0.3],
        face: 1,
      },
    });
    f.add(
      'glow',
      { x, y, c: dye.glow, add: 1 },
      { s: [start + 4, 2, start + 12, 3], a: [start + 3.9, 0, start + 4, 0.9, 'out', start + 12, 0] }
    );
  });
}

// light that glides over letters
export function gleam(f, dye, from, { width = 170, y = 0, k = 0.42 } = {}) {
  f.add(
    'edge',
    { add: 1, c: dye.light, r: -63, s: k, y },
    { x: [from, -width, 'io', from + 22, width], a: [from, 0, from + 5, 0.9, from + 16, 0.9, from + 22, 0] }
  );
}

// embers, snow or petals that go on for ever; way: 0 up, 180 down
export function drift(
  f,
  pic,
  {
    length,
    c,
    n = 16,
    way = 180,
    area = [600, 40],
    reach = [520, 640],
    size = 0.8,
    x = 0,
    y = 320,
    spin = 260,
    sway = 26,
    life = [90, 120],
    add,
    seed = 5,
  }
) {
  f.add(pic, {
    c,
    x,
    y,
    add,
    swarm: {
      n,
      seed,
      over: length,
      inTurn: 1,
      life,
      area,
      dir: [way, 16],
      reach,
      size: [size, size * 0.8],
      spin,
      sway,
      steady: 1,
    },
  });
}
