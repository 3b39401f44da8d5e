// Quiet grounds behind the screens of single features, 640 x 960. Their middle stays calm, the interface lies
// there.
import { n, mix, lin, rad, rng, ink, text, SONG, place } from './core.mjs';
import { GOLD, INK, LACQUER, DYES } from './palette.mjs';
import { LIGHT, sky, disc, peaks, mist, cloud, pavilion, pine, branch } from './scene.mjs';

const W = 640,
  H = 960,
  box = (d, c, w = 3) =>
    `<path d="${d}" fill="${c}" stroke="${INK}" stroke-width="${w}" stroke-linejoin="round"/>`;
const glow = (x, y, r, c, o = 0.7) => {
  const [g, d] = rad([[0, c, o], [0.5, c, o * 0.4], [1, c, 0]]);
  return `<defs>${d}</defs><circle cx="${x}" cy="${y}" r="${r}" fill="url(#${g})"/>`;
};

// mountains in mist and nothing else
export function quiet(time = 'day') {
  const L = LIGHT[time],
    [g, d] = lin([[0, L.mist, 0], [1, L.mist, 0.95]]);
  return (
    sky(W, H, L) +
    disc(470, 190, 62, L) +
    cloud(150, 210, 0.8, L.cloud, 0.55) +
    peaks(W, 470, 270, { seed: 'q1', color: L.peaks[0], count: 5, strokes: 0.45 }) +
    mist(W, 440, 90, L.mist, { seed: 1 }) +
    peaks(W, 640, 290, { seed: 'q2', color: mix(L.peaks[1], L.mist, 0.3), count: 4, strokes: 0.6 }) +
    mist(W, 610, 110, L.mist, { seed: 2 }) +
    peaks(W, 860, 280, { seed: 'q3', color: mix(L.peaks[2], L.mist, 0.35), count: 4, strokes: 0.6 }) +
    `<defs>${d}</defs><rect y="640" width="${W}" height="320" fill="url(#${g})"/>` +
    branch(660, 40, 0.8, L, { seed: 3, flip: -1, bloom: time === 'night' ? '#b98aa8' : '#d8503f' })
  );
}
export function garden() {
  const L = LIGHT.day,
    r = rng('garden'),
    [g, d] = lin([[0, '#cfe0b8'], [1, '#8fb07c']]);
  let s =
    sky(W, 420, L) +
    peaks(W, 330, 200, { seed: 'g1', color: L.peaks[0], count: 5, strokes: 0.4 }) +
    mist(W, 320, 70, L.mist, { seed: 3 }) +
    pavilion(500, 372, 0.66, L, 1) +
    `<defs>${d}</defs><path d="M0 372Q200 340 420 366T640 356V960H0Z" fill="url(#${g})"/>`;
  for (let i = 0; i < 9; i++) {
    const x = 30 + i * 26 - (i > 4 ? -340 : 0);
    s +=
      ink([[x, 390 + (i % 3) * 8], [x + 5, 250], [x - 3, 90], [x + 8, -20]], 13, {
        color: '#4d7a45',
        taper: [1, 0.8],
        seed: i,
      }) +
      [120, 200, 290]
        .map(y =>
          ink([[x + 3, y], [x + 34, y - 12], [x + 62, y + 6]], 9, {
            color: '#6f9a5a',
            taper: [0.4, 0],
            seed: i + y,
          })
        )
        .join('');
  }
  s +=
    `<ellipse cx="330" cy="690" rx="270" ry="120" fill="#a9cfc8" stroke="#6d7a5a" stroke-width="9"/>` +
    `<ellipse cx="320" cy="680" rx="240" ry="100" fill="#c3e2da" opacity=".7"/>`;
  for (let i = 0; i < 9; i++) {
    const x = r.range(110, 550),
      y = r.range(620, 760);
    s +=
      `<ellipse cx="${n(x)}" cy="${n(y)}" rx="26" ry="9" fill="#5f9a63" ` +
      `stroke="${INK}" stroke-width="1.6"/>` +
      (i % 3
        ? ''
        : `<path d="M${n(x)} ${n(y - 4)}q-14 -14 0 -26q14 12 0 26Zq-22 -6 -20 -18q16 0 20 18Z` +
          `q22 -6 20 -18q-16 0 -20 18Z" fill="#f0b7b2" stroke="${INK}" stroke-width="1.6"/>`);
  }
  for (let i = 0; i < 60; i++) {
    const x = r() * W,
      y = r.range(400, 950),
      q = r.range(8, 16);
    s +=
      `<path d="M${n(x)} ${n(y)}q2 ${-q} 5 ${-q}M${n(x)} ${n(y)}q-2 ${-q} -5 ${n(-q * 0.9)}" ` +
      `stroke="#5d8a4d" stroke-width="2" fill="none" opacity=".55"/>`;
  }
  return s;
}
// a walled court of flagstones with banners
export function court(time = 'dusk') {
  const L = LIGHT[time],
    stone = mix('#d8c39a', L.peaks[1], time === 'day' ? 0 : 0.28),
    [g, d] = lin([[0, mix(stone, L.mist, 0.4)], [1, mix(stone, '#3a2a2a', 0.3)]]),
    r = rng('court');
  let s =
    sky(W, 420, L) +
    disc(320, 150, 56, L) +
    peaks(W, 300, 190, { seed: 'c1', color: L.peaks[0], count: 6, strokes: 0.5 }) +
    mist(W, 280, 60, L.mist, { seed: 4 }) +
    pavilion(320, 330, 1, L, 2) +
    box('M-10 300H640V372H-10Z', '#8d4a34') +
    box('M-10 292H650V306H-10Z', '#3b2f38') +
    `<defs>${d}</defs><rect y="370" width="${W}" height="590" fill="url(#${g})"/>`;
  for (let i = 0; i < 9; i++) {
    const y = 372 + Math.pow(i / 8, 1.6) * 580;
    s += ink([[-10, y], [320, y + r.range(-2, 2)], [650, y]], 1.4 + i * 0.3, {
      color: '#3a2a26',
      taper: [0.9, 0.9],
      seed: i,
      opacity: 0.28,
    });
  }
  for (let i = -6; i <= 6; i++)
    s += ink([[320 + i * 40, 372], [320 + i * 96, 640], [320 + i * 170, 960]], 2.4, {
      color: '#3a2a26',
      taper: [0.4, 1],
      seed: i + 20,
      opacity: 0.22,
    });
  s +=
    `<ellipse cx="320" cy="690" rx="230" ry="98" fill="none" stroke="${LACQUER.mid}" ` +
    `stroke-width="7" opacity=".4"/>`;
  for (const [x, c] of [[44, '#a32a1e'], [150, '#2b5c80'], [490, '#2b5c80'], [596, '#a32a1e']])
    s +=
      box(`M${x - 3} 420V180H${x + 3}V420Z`, '#4a2a22', 2) +
      box(`M${x + 3} 186H${x + 48}L${x + 38} 246L${x + 48} 306H${x + 3}Z`, c) +
      text('武', x + 24, 258, 30, { font: SONG, anchor: 'middle', fill: '#ffe9a8' });
  return s;
}
// the room of the furnace: a wall of clay far behind, and flagstones that its fire warms
export function smithy() {
  const r = rng('smithy'),
    [g, d] = lin([[0, '#c9ad7c'], [0.2, '#e0c99c'], [1, '#e6d3aa']]),
    [w, wd] = lin([[0, '#4a2a1e'], [1, '#8a5a3a']]),
    seam = '#6d4a30';
  let s =
    `<defs>${d}${wd}</defs><rect width="${W}" height="${H}" fill="url(#${g})"/>` +
    `<rect width="${W}" height="140" fill="url(#${w})"/>`;
  for (let row = 0; row < 5; row++)
    for (let i = -1; i < 8; i++)
      s +=
        `<path d="M${i * 92 + (row % 2) * 46} ${row * 28}v28" stroke="#3a1f16" ` +
        `stroke-width="2" opacity=".5"/>` +
        (i ? '' : `<path d="M0 ${row * 28}H${W}" stroke="#3a1f16" stroke-width="2" opacity=".5"/>`);
  for (const [x, head] of [
    [96, 'M-26 0H26V22H-26Z'], [170, 'M-9 0Q-24 26 -9 44M9 0Q24 26 9 44'], [470, 'M-20 0L20 -6V18L-20 22Z'],
    [544, 'M-26 0H26V22H-26Z'],
  ])
    s += place(
      `<path d="M0 -34V84" stroke="${INK}" stroke-width="11" stroke-linecap="round"/>` +
        `<path d="M0 -34V84" stroke="#a3683c" stroke-width="6" stroke-linecap="round"/>` +
        `<path d="${head}" fill="#6d6a70" stroke="${INK}" stroke-width="3.4" stroke-linejoin="round"/>`,
      x,
      28
    );
  s += box('M-10 134H650V148H-10Z', '#3b241c', 2.6);
  for (let i = 0; i < 9; i++) {
    const y = 148 + Math.pow(i / 8, 1.5) * 800;
    s += ink([[-10, y], [320, y + r.range(-2, 2)], [650, y]], 1.4 + i * 0.25, {
      color: seam,
      taper: [0.9, 0.9],
      seed: i,
      opacity: 0.3,
    });
  }
  for (let i = -6; i <= 6; i++)
    s += ink([[320 + i * 52, 148], [320 + i * 104, 560], [320 + i * 160, 960]], 2, {
      color: seam,
      taper: [0.4, 1],
      seed: i + 20,
      opacity: 0.24,
    });
  return s + glow(320, 330, 330, '#ff9a3c', 0.5);
}
// the court before the last fights: night has come, and what stands on it is read
export function eve() {
  const [g, d] = lin([[0, '#0b0a16', 0.5], [0.3, '#100d18', 0.78], [1, '#120e14', 0.88]]);
  return court('night') + `<defs>${d}</defs><rect width="${W}" height="${H}" fill="url(#${g})"/>`;
}
// shelves from floor to ceiling, and light between them
export function library() {
  const r = rng('library'),
    [g, d] = lin([[0, '#3a2018'], [0.5, '#5b3222'], [1, '#2a1510']]);
  let s = `<defs>${d}</defs><rect width="${W}" height="${H}" fill="url(#${g})"/>`;
  for (const x0 of [0, 470])
    for (let row = 0; row < 9; row++) {
      const y = 40 + row * 104;
      s += box(`M${x0} ${y}H${x0 + 170}V${y + 96}H${x0}Z`, '#24120d', 4);
      for (let x = x0 + 8; x < x0 + 160;) {
        const w = r.range(9, 19),
          h = r.range(54, 84),
          lie = r.chance(0.1);
        s += lie
          ? ''
          : `<rect x="${n(x)}" y="${n(y + 94 - h)}" width="${n(w)}" height="${n(h)}" ` +
            `fill="${mix(r.pick(Object.values(DYES)), '#2a1510', 0.42)}" ` +
            `stroke="#140b0a" stroke-width="1.6"/>` +
            `<rect x="${n(x + 2)}" y="${n(y + 100 - h)}" width="${n(w - 4)}" height="9" ` +
            `fill="#d8c39a" opacity=".4"/>`;
        x += w + 1;
      }
    }
  return (
    s +
    glow(320, 300, 380, '#ffcf7a', 0.55) +
    box('M150 820H490L540 900H100Z', '#6b3520') +
    box('M100 900H540V930H100Z', '#4a2315')
  );
}
// the hall above the dragon: pillars, embers, and light that comes up between the scales
export function lair() {
  const r = rng('lair'),
    [g, d] = lin([[0, '#170d14'], [0.45, '#3a1a22'], [0.8, '#7a2a1c'], [1, '#2a0d0a']]);
  let s =
    `<defs>${d}</defs><rect width="${W}" height="${H}" fill="url(#${g})"/>` +
    glow(320, 400, 330, '#ff7a3a', 0.5);
  for (let row = 0; row < 7; row++)
    for (let i = -1; i < 10; i++) {
      const x = i * 74 + (row % 2) * 37,
        y = 170 + row * 52;
      s +=
        `<path d="M${x} ${y}q37 -36 74 0q-6 50 -37 62q-31 -12 -37 -62Z" ` +
        `fill="${mix('#2b1a22', '#5d2a26', row / 8)}" stroke="#120806" stroke-width="3"/>` +
        `<path d="M${x + 12} ${y + 2}q25 -18 50 0" stroke="#c2552c" stroke-width="2" ` +
        `fill="none" opacity=".5"/>`;
    }
  s += glow(320, 420, 190, '#ffcf5a', 0.5);
  for (const x of [30, 560])
    s +=
      box(`M${x} 0H${x + 50}V${H}H${x}Z`, '#4a1612') +
      `<rect x="${x + 8}" width="8" height="${H}" fill="#8d2a1c" opacity=".6"/>`;
  const [f, fd] = lin([[0, '#2a0d0a', 0], [1, '#120806', 0.95]]);
  s += `<defs>${fd}</defs><rect y="560" width="${W}" height="400" fill="url(#${f})"/>`;
  for (let i = 0; i < 60; i++)
    s +=
      `<circle cx="${n(r() * W)}" cy="${n(r() * H)}" r="${n(r.range(1, 3.4))}" ` +
      `fill="${r.pick(['#ff9a4a', '#ffd35c', '#ff6a2a'])}" opacity="${n(r.range(0.3, 0.9))}"/>`;
  return s;
}
export function lake() {
  const L = LIGHT.day,
    r = rng('lake'),
    [g, d] = lin([[0, '#dcefe6'], [0.3, '#9fcac6'], [1, '#4f8a92']]);
  let s =
    sky(W, 420, L) +
    disc(200, 170, 50, L) +
    peaks(W, 330, 220, { seed: 'l1', color: L.peaks[0], count: 5, strokes: 0.5 }) +
    mist(W, 310, 60, L.mist, { seed: 5 }) +
    peaks(W, 380, 120, { seed: 'l2', color: L.peaks[1], count: 6, strokes: 0.6 }) +
    `<defs>${d}</defs><rect y="366" width="${W}" height="594" fill="url(#${g})"/>`;
  for (let i = 0; i < 70; i++) {
    const y = 380 + Math.pow(r(), 1.5) * 570,
      q = r.range(30, 60 + (y - 370) * 0.3),
      x = r.range(-40, W);
    s += ink([[x, y], [x + q / 2, y + r.range(-3, 3)], [x + q, y]], r.range(1.4, 3.6), {
      color: r.chance(0.6) ? '#ffffff' : '#2a5a66',
      taper: [0, 0],
      seed: i,
      opacity: 0.32,
    });
  }
  for (const [x, y, k] of [[150, 560, 1], [430, 700, 1.3], [240, 840, 1.1]])
    s +=
      `<g transform="translate(${x} ${y}) scale(${k})" opacity=".85">` +
      `<path d="M-44 0Q-10 -26 34 -4L60 -20Q56 0 62 18L34 6Q-10 24 -44 0Z" fill="#e8a23a" ` +
      `stroke="#8a4a1a" stroke-width="3"/><circle cx="-26" cy="-3" r="3.4" fill="#2a1510"/><path ` +
      `d="M-6 -12Q6 0 -6 12M10 -11Q20 0 10 11" stroke="#c2742a" stroke-width="2.6" fill="none"/></g>`;
  return (
    s +
    box('M430 960L470 860H660V960Z', '#8b5a39') +
    [480, 540, 600]
      .map(x => `<path d="M${x} 862L${x - 16} 960" stroke="#4a2a1a" stroke-width="3"/>`)
      .join('') +
    pine(70, 372, 0.42, L, { seed: 5 })
  );
}
// half buried walls under an evening sky
export function ruins() {
  const L = LIGHT.dusk,
    r = rng('ruins'),
    [sand, sandDef] = lin([[0, '#e8c08a'], [0.4, '#c9955f'], [1, '#6d4436']]);
  const clay = '#b98a58',
    shade = mix(clay, '#4a2a3a', 0.45);
  // a broken wall: its light side, its end in the shade, rows of brick, and the sand that has blown against
  // it
  const wall = (x, y, w, h, door) => {
    const top = [
      [0, h], [w * 0.16, h * 0.94], [w * 0.24, h * 0.78], [w * 0.42, h * 0.84], [w * 0.56, h * 0.62],
      [w * 0.74, h * 0.68], [w, h * 0.5],
    ]
      .map(([a, b]) => `${n(x + a)} ${n(y - b)}`)
      .join('L');
    const rows = [0.14, 0.28, 0.42]
      .map(
        k =>
          `<path d="M${x + 6} ${n(y - h * k)}H${x + w - 6}" stroke="${shade}" stroke-width="2" ` +
          `stroke-dasharray="22 7" opacity=".6"/>`
      )
      .join('');
    return (
      box(`M${x} ${y}L${top}V${y}Z`, clay) +
      box(`M${x} ${y}V${y - h}L${x - w * 0.14} ${n(y - h * 0.9)}V${y - 6}Z`, shade) +
      rows +
      (door
        ? `<path d="M${x + w * 0.4} ${y}V${n(y - h * 0.34)}` +
          `Q${x + w * 0.52} ${n(y - h * 0.46)} ${x + w * 0.64} ${n(y - h * 0.34)}V${y}Z" fill="#3a211f"/>`
        : '') +
      `<path d="M${x - w * 0.4} ${y + 10}Q${x + w * 0.1} ${y - 26} ${x + w * 0.5} ${y - 8}` +
      `Q${x + w} ${y - 26} ${x + w * 1.4} ${y + 10}Z" fill="#dcb07a"/>`
    );
  };
  // a shrine that still stands: steps, dome, spire
  const shrine = (x, y, k) =>
    place(
      box('M-62 0V-22H62V0Z', shade) +
        box('M-50 -22V-44H50V-22Z', clay) +
        box('M-42 -44Q-50 -104 0 -112Q50 -104 42 -44Z', mix(clay, '#fff0cf', 0.25)) +
        box('M-14 -110V-126H14V-110Z', clay) +
        box('M-9 -126L0 -184L9 -126Z', GOLD.mid) +
        '<path d="M-30 -60Q-34 -92 -8 -100" fill="none" stroke="#fff0cf" stroke-width="5" stroke-linecap="round" opacity=".7"/>',
      x,
      y,
      k
    );
  let s =
    sky(W, 420, L) +
    disc(440, 180, 60, L) +
    peaks(W, 330, 130, { seed: 'r1', color: L.peaks[0], count: 6, strokes: 0.3 }) +
    mist(W, 320, 50, L.mist, { seed: 3 }) +
    `<defs>${sandDef}</defs><path d="M0 356Q160 320 330 352T640 340V960H0Z" fill="url(#${sand})"/>` +
    shrine(300, 366, 0.62) +
    wall(452, 384, 74, 104) +
    wall(30, 400, 130, 190, true) +
    wall(540, 424, 120, 230, true) +
    wall(176, 408, 66, 70);
  for (let i = 0; i < 16; i++) {
    const y = 440 + i * 33,
      x = r.range(-60, 300);
    s += ink([[x, y], [x + 150, y - 16], [x + 330, y + 6]], r.range(4, 12), {
      color: i % 2 ? '#f1d0a0' : '#7a4a34',
      taper: [0, 0],
      seed: i,
      opacity: 0.28,
    });
  }
  return s;
}
