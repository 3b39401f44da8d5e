// What stands at each field of the campaign's world.
import { inside, place, rad } from './core.mjs';
import { GOLD, INK } from './palette.mjs';
import { LIGHT, birds, pavilion, pine } from './scene.mjs';
import { object } from './glyphs.mjs';

const line = (w = 2.6) =>
  `stroke="${INK}" stroke-width="${w}" stroke-linejoin="round" stroke-linecap="round"`;
const p = (d, fill, w) => `<path d="${d}" fill="${fill}" ${line(w)}/>`;
export const thin = (d, c, w = 2, o = 1) =>
  `<path d="${d}" fill="none" stroke="${c}" stroke-width="${w}" stroke-linecap="round" ` +
  `stroke-linejoin="round" opacity="${o}"/>`;
const at = (x, y, s, body) => place(body, x, y, s);

/* ---------- things that stand on a map; 0,0 is the middle of their foot ---------- */
export const THINGS = {
  house: (L, o = {}) => pavilion(0, 0, 0.47, L, o.tiers ?? 1, o.lit),
  boat: () =>
    p('M-44 -8Q-30 8 0 8T46 -12L36 -10Q0 0 -36 -8Z', '#7a4a2b') +
    p('M-20 -7Q-16 -28 4 -28T24 -8Q2 -2 -20 -7Z', '#c9a05a') +
    thin('M-12 -10Q-8 -24 4 -26M4 -6Q8 -20 6 -27', '#7a5a2b') +
    thin('M30 -8L52 -40', INK, 3.4),
  reeds: () =>
    [-28, -18, -8, 4, 14, 26]
      .map(
        (x, i) =>
          thin(`M${x} 4Q${x + 3} ${-20 - (i % 3) * 7} ${x + 10} ${-34 - (i % 3) * 8}`, '#6f8a4a', 2.6) +
          `<ellipse cx="${x + 12}" cy="${-40 - (i % 3) * 8}" rx="4" ry="9" ` +
          `transform="rotate(24 ${x + 12} ${-40 - (i % 3) * 8})" fill="#f3ead0" ${line(1.4)}/>`
      )
      .join(''),
  stall: (L, o = {}) =>
    p('M-30 -4V-34M30 -4V-34', 'none', 3) +
    p('M-26 -18H26V0H-26Z', '#8b5a39') +
    p(
      'M-38 -30L-30 -50H30L38 -30Q32 -22 25 -30Q19 -22 12 -30Q6 -22 0 -30Q-6 -22 -12 -30Q-19 -22 -25 -30Q-32 -22 -38 -30Z',
      o.c ?? '#c4402c'
    ) +
    thin('M-20 -48L-25 -30M-7 -48L-9 -30M7 -48L9 -30M20 -48L25 -30', '#f6e6c4', 4) +
    [-16, -4, 9].map(x => `<circle cx="${x}" cy="-21" r="5" fill="#e2a63a" ${line(1.6)}/>`).join(''),
  lantern: (L, o = {}) =>
    thin('M0 0V-46', INK, 4) +
    thin('M0 -44H14V-38', INK, 3) +
    `<ellipse cx="14" cy="-28" rx="9" ry="11" fill="${o.c ?? '#e2553c'}" ${line(1.8)}/>` +
    thin('M14 -38V-18', '#ffe9a8', 1.6) +
    `<circle cx="14" cy="-28" r="19" fill="${o.glow ?? '#ffcf7a'}" opacity=".28"/>`,
  crow: () => p('M-18 -8Q-8 -16 0 -3Q8 -16 18 -8Q9 -8 4 5Q0 9 -4 5Q-9 -8 -18 -8Z', '#2a2730', 1.2),
  stele: (L, o = {}) =>
    p('M-13 2L-12 -40Q0 -52 12 -40L14 2Z', o.c ?? '#a9aaa2') +
    thin('M-4 -34V-8M4 -34V-14', '#5d5f5c', 2) +
    (o.broken ? thin('M-12 -24L-2 -18L4 -26L13 -20', INK, 2) : ''),
  wall: (L, o = {}) =>
    p(`M${-(o.w ?? 60)} 2V-26H${o.w ?? 60}V2Z`, o.c ?? '#b5a68a') +
    [-1, 0, 1].map(i => thin(`M${i * 34 - 14} -14H${i * 34 + 14}`, '#7c6f57', 1.6, 0.7)).join('') +
    p('M-13 2V-12Q0 -24 13 -12V2Z', '#3a2a26', 2),
  beacon: () =>
    p('M-20 2L-14 -52H14L20 2Z', '#a58a68') +
    thin('M-17 -14H17M-16 -30H16', '#6d5433', 1.8) +
    p('M-18 -52H18V-60H-18Z', '#8d7250') +
    p('M0 -96Q18 -78 12 -62H-12Q-18 -76 -6 -82Q-2 -86 0 -96Z', '#ff9a3c') +
    p('M1 -80Q8 -72 5 -62H-5Q-8 -70 1 -80Z', '#ffe08a', 0.1) +
    thin('M8 -96Q22 -106 16 -120Q30 -124 26 -138', '#6d6a70', 6, 0.45),
  pot: () =>
    p('M-26 0L-22 -7H22L26 0Z', '#d2552c') +
    p('M-24 -8Q-30 -34 -16 -36H16Q30 -34 24 -8Z', '#8f6d42') +
    p('M-22 -36H22V-42H-22Z', '#b98d4f') +
    thin('M-10 -48Q-18 -60 -8 -70T-12 -90M8 -48Q0 -62 10 -72T8 -94', '#ffffff', 6, 0.6),
  threads: () =>
    thin('M-44 2V-44M44 2V-44', INK, 5) +
    [0, 7, 14, 21].map(d => thin(`M-44 ${-42 + d}Q0 ${-30 + d} 44 ${-42 + d}`, '#c22c2c', 1.6)).join('') +
    [-22, 2, 24]
      .map(x => p(`M${x - 5} -14Q${x - 5} -25 ${x} -26Q${x + 5} -25 ${x + 5} -14Z`, GOLD.mid, 1.8))
      .join(''),
  bronze: () =>
    p('M-18 2H18V-6H-18Z', '#7c6f57') +
    p('M-12 -6Q-16 -36 -9 -44H9Q16 -36 12 -6Z', '#b98a4a') +
    `<circle cy="-54" r="10" fill="#c99a55" ${line()}/>` +
    [[-5, -36], [5, -36], [0, -28], [-4, -18], [5, -18]]
      .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="2" fill="#ffe9a8"/>`)
      .join(''),
  pool: (L, o = {}) =>
    `<ellipse rx="52" ry="19" cy="-4" fill="${o.rim ?? '#a9aaa2'}" ${line()}/>` +
    `<ellipse rx="45" ry="14" cy="-5" fill="${o.c ?? '#e9f3ee'}"/>` +
    thin('M-24 -6Q-10 -10 2 -6M6 -1Q18 -5 28 -1', '#ffffff', 2.4, 0.9) +
    (o.steam === 0
      ? ''
      : thin('M-14 -18Q-22 -30 -12 -40T-16 -58M14 -18Q6 -32 16 -42T14 -60', '#ffffff', 6, 0.6)),
  heron: () =>
    thin('M-2 0V-14M3 0V-14', INK, 1.8) +
    p('M-12 -16Q-4 -28 10 -20Q6 -12 -6 -12Z', '#ffffff', 1.8) +
    thin('M8 -20Q12 -32 7 -38', INK, 4.4) +
    thin('M8 -20Q12 -32 7 -38', '#ffffff', 2.4) +
    thin('M7 -38L17 -37', '#d9802c', 2.2),
  stairs: () =>
    [0, 1, 2, 3, 4, 5]
      .map(i =>
        p(
          `M${-34 + i * 4} ${2 - i * 10}H${34 - i * 4}V${-8 - i * 10}H${-34 + i * 4}Z`,
          i % 2 ? '#d8c8a4' : '#c5b28c',
          2
        )
      )
      .join(''),
  flags: () =>
    thin('M-40 -30Q0 -14 40 -40', INK, 1.8) +
    ['#c4402c', '#2f7fbd', '#e0ac3c', '#3f9a5b', '#f6eed8']
      .map((c, i) =>
        p(`M${-34 + i * 15} ${-27 + Math.abs(i - 1.6) * -1 + i * 0.4}h11v11l-5 -4l-6 4Z`, c, 1.3)
      )
      .join(''),
  mirror: () =>
    thin('M-12 2L0 -20L12 2', INK, 5) +
    `<circle cy="-36" r="24" fill="${GOLD.mid}" ${line()}/><circle cy="-36" r="18" fill="#eef8fb"/>` +
    thin('M-9 -30L6 -47M-2 -26L12 -41', '#ffffff', 4) +
    [0, 45, 90, 135, 180, 225, 270, 315]
      .map(a => `<path d="M0 -64L2.6 -74L-2.6 -74Z" transform="rotate(${a} 0 -36)" fill="#ffe9a8"/>`)
      .join(''),
  shelves: () =>
    p('M-30 2V-56H30V2Z', '#6b3d22') +
    [0, 1, 2]
      .map(
        r =>
          p(`M-25 ${-2 - r * 18}h50v-14h-50Z`, '#2b1712', 1.4) +
          [-22, -15, -8, 0, 8, 15]
            .map(
              (x, i) =>
                `<rect x="${x}" y="${-14 - r * 18}" width="5" height="12" ` +
                `fill="${['#e6d5a8', '#a23a2c', '#34506e', '#c98f3e'][(i + r) % 4]}"/>`
            )
            .join('')
      )
      .join(''),
  court: L =>
    `<ellipse rx="46" ry="17" cy="-2" fill="#c5b28c" ${line()}/>` +
    `<path d="M-8 -120L-30 0H30L8 -120Z" fill="#fff2c0" opacity=".5"/>` +
    at(0, 0, 0.8, THINGS.stele(L, { c: '#5d5f66' })),
  icegate: () =>
    p('M-44 2L-38 -58L-30 -74L-20 -52L-18 2ZM44 2L38 -54L29 -70L20 -50L18 2Z', '#cfe6ef') +
    p('M-40 -50Q0 -78 40 -50L38 -40Q0 -64 -38 -40Z', '#e9f5f8') +
    thin('M-34 -52L-30 -10M32 -48L28 -10', '#8fb4c6', 2.4),
  totem: () =>
    thin('M0 2V-46', '#6b3d22', 7) +
    p('M-13 -46Q-16 -66 0 -68Q16 -66 13 -46L6 -38H-6Z', '#f0e9d8') +
    `<circle cx="-5" cy="-54" r="3.4" fill="${INK}"/><circle cx="5" cy="-54" r="3.4" fill="${INK}"/>` +
    thin('M-13 -60Q-26 -66 -26 -80M13 -60Q26 -66 26 -80', INK, 5) +
    thin('M-13 -60Q-26 -66 -26 -80M13 -60Q26 -66 26 -80', '#e6dcc4', 2.6),
  tent: () =>
    p('M-40 2L-6 -54L32 2Z', '#8d5a39') +
    p('M-6 -54L-16 2H6Z', '#3a221a') +
    thin('M-6 -54L-12 -64M-6 -54L2 -64', INK, 3),
  horn: () =>
    p('M-40 -4Q-20 8 6 -6T42 -52Q48 -58 52 -50Q52 -18 22 4T-40 -4Z', '#e2cf9f') +
    thin('M-22 -2Q-18 6 -16 4M6 -6Q12 2 12 8M28 -22Q36 -16 38 -12', '#8f6020', 4),
  ice: () =>
    `<ellipse rx="54" ry="20" cy="-4" fill="#d5ebf3" ${line()}/>` +
    `<ellipse rx="22" ry="8" cy="-4" fill="#ffe9a8" opacity=".8"/>` +
    thin('M-40 -4L-22 -10L-12 -2L4 -12L20 -4L40 -8M-12 -2L-18 8M20 -4L26 6', '#7fb0c6', 2),
  shaft: () =>
    `<ellipse rx="34" ry="14" cy="0" fill="#dfe9ee" ${line()}/>` +
    `<ellipse rx="26" ry="9" cy="0" fill="#14202c"/>` +
    thin('M-28 2V-44M28 2V-44M-34 -44H34', '#6b3d22', 5) +
    thin('M0 -44V2', '#e6d5a8', 2) +
    `<circle cy="-44" r="6" fill="#8f6d42" ${line(2)}/>`,
  bluelamps: () =>
    [[-34, 2], [-20, -8], [-4, 3], [14, -7], [30, 3]]
      .map(
        ([x, y]) =>
          thin(`M${x} ${y}V${y - 24}`, INK, 3.4) +
          `<circle cx="${x}" cy="${y - 30}" r="13" fill="#8fd0ff" opacity=".35"/>` +
          p(
            `M${x} ${y - 44}Q${x + 8} ${y - 32} ${x} ${y - 24}Q${x - 8} ${y - 32} ${x} ${y - 44}Z`,
            '#7fd0ff',
            1.6
          )
      )
      .join(''),
  cairn: () =>
    [[0, 0, 22, 10], [-2, -13, 17, 8], [2, -24, 12, 7], [0, -33, 8, 5]]
      .map(([x, y, a, b]) => `<ellipse cx="${x}" cy="${y}" rx="${a}" ry="${b}" fill="#dfe4e4" ${line()}/>`)
      .join(''),
  chasm: () =>
    p('M-54 4L-40 -40L-30 -62L-18 -34L-12 -40L-6 4ZM54 4L42 -48L30 -70L20 -30L12 -38L6 4Z', '#cfe0ea') +
    thin('M-32 -56L-28 -20M-42 -34L-40 -8M30 -62L28 -22M42 -40L42 -10', '#8fb4c6', 2.2) +
    `<path d="M-6 2L-10 -28L14 -32L6 2Z" fill="#ffcf7a" opacity=".85"/>` +
    `<ellipse cy="-10" rx="30" ry="26" fill="#ffcf7a" opacity=".25"/>`,
  sea: () =>
    `<ellipse rx="58" ry="18" cy="0" fill="#7fb0b4" ${line()}/>` +
    thin('M-40 -2Q-32 -8 -24 -2T-8 -2M6 4Q14 -2 22 4T38 4', '#ffffff', 2.4, 0.9),
  saltpans: () =>
    [[-30, -14], [4, -18], [-14, 0], [22, -3]]
      .map(([x, y]) => p(`M${x - 18} ${y}L${x - 8} ${y - 12}H${x + 20}L${x + 10} ${y}Z`, '#f7fbfa', 2))
      .join('') + p('M-2 4L8 -16L18 4Z', '#ffffff', 2),
  wreck: () =>
    p('M-46 -12Q-36 8 0 6L22 2L14 -8L24 -16L10 -18Q-20 -8 -46 -12Z', '#6b4a38') +
    thin('M-14 -10L-2 -66', INK, 5) +
    thin('M-14 -10L-2 -66', '#8b6a4a', 2.6) +
    p('M-3 -62Q20 -54 24 -30L-6 -34Z', '#d8cdb4', 2) +
    thin('M-34 -4L-28 4M-18 -2L-14 6', INK, 1.8),
  dyke: () =>
    p('M-58 4L-48 -26H48L58 4Z', '#a9a08c') +
    [0, 1].map(r => thin(`M${-50 + r * 4} ${-8 - r * 9}H${50 - r * 4}`, '#6d6454', 1.8)).join('') +
    p('M-58 4Q-44 -14 -34 0T-8 0T18 0T46 2L58 4V14H-58Z', '#5d93a0', 2.2),
  signpost: () =>
    thin('M0 2V-58', INK, 7) +
    thin('M0 2V-58', '#8b6a4a', 4) +
    p('M-2 -56H30L38 -50L30 -44H-2Z', '#c9a05a', 2) +
    p('M2 -40H-30L-38 -34L-30 -28H2Z', '#c9a05a', 2) +
    p('M-2 -25H24L31 -20L24 -15H-2Z', '#c9a05a', 2),
  floes: () =>
    [[-30, 0, 24], [16, -8, 30], [30, 8, 18], [-8, 10, 16]]
      .map(([x, y, w]) =>
        p(
          `M${x - w} ${y}L${x - w * 0.5} ${y - 9}L${x + w * 0.6} ${y - 8}L${x + w} ${y + 1}` +
            `L${x + w * 0.3} ${y + 8}L${x - w * 0.6} ${y + 7}Z`,
          '#eef6f8',
          2
        )
      )
      .join(''),
  dunes: () =>
    p('M-56 6Q-34 -26 -6 -4Q14 -36 56 6Z', '#c96a4a') +
    p('M-34 -13Q-22 -22 -8 -5Q-20 -8 -34 -13ZM16 -16Q26 -20 42 -4Q28 -8 16 -16Z', '#ffffff', 0.1) +
    thin('M-18 -22Q-26 -36 -16 -46M20 -28Q12 -42 22 -54', '#ffffff', 6, 0.6),
  vents: () =>
    [[-28, 0, 1], [2, 4, 1.2], [30, -2, 0.9]]
      .map(([x, y, k]) =>
        at(
          x,
          y,
          k,
          p('M-14 2L-6 -16H6L14 2Z', '#8d7a3c', 2) +
            `<ellipse cy="-16" rx="6" ry="2.6" fill="#ffd35c"/>` +
            thin('M0 -20Q-10 -34 2 -44T-2 -66', '#e2cf5a', 8, 0.6)
        )
      )
      .join(''),
  twotrees: L =>
    at(-20, 2, 0.26, pine(0, 0, 1, L, { seed: 2 })) +
    at(22, 2, 0.26, pine(0, 0, 1, LIGHT.snow, { seed: 3, flip: -1 })),
  scales: () =>
    [0, 1, 2]
      .flatMap(r =>
        [0, 1, 2, 3, 4].map(i =>
          p(
            `M${-44 + i * 20 + (r % 2) * 10} ${-34 + r * 14}q10 -14 20 0q-2 16 -10 20q-8 -4 -10 -20Z`,
            r % 2 ? '#3a3340' : '#4d4454',
            2
          )
        )
      )
      .join('') + thin('M-50 8Q0 -2 54 8', '#ff8a4a', 4, 0.8),
  emptylamps: () =>
    [-34, -12, 12, 34]
      .map(
        x => thin(`M${x} 2V-30`, INK, 4) + p(`M${x - 8} -30H${x + 8}L${x + 6} -46H${x - 6}Z`, '#5d5f66', 2)
      )
      .join(''),
  eye: () =>
    p('M-58 -4Q0 -44 58 -4Q0 30 -58 -4Z', '#fff6cf') +
    `<circle cy="-6" r="17" fill="#ffb52e" ${line()}/>` +
    p('M0 -22Q5 -6 0 10Q-5 -6 0 -22Z', '#3a0c08', 1),
  dragon: () =>
    `<ellipse cy="-34" rx="56" ry="46" fill="#ff8a4a" opacity=".35"/>` +
    object({ thing: 'dragon', label: '烛龙', family: 'pet', q: 5 }, -46, -86, 92),
  birds: () => at(0, -70, 0.9, birds(0, 0, 1, '#3d4b50')),
};

// What stands at a field: things from the back to the front, each [name, x, y, size, options].
const FIELDS = {
  1101: ['dusk', ['house', -26, -8, 0.9], ['boat', 22, 6, 1.05], ['lantern', -52, 8, 0.9]],
  1102: ['day', ['reeds', -34, -6, 1.1], ['boat', 8, 4, 0.9], ['reeds', 38, 8, 1.1]],
  1103: ['day', ['house', 0, -24, 0.7], ['stall', -32, 2, 0.9], ['stall', 34, 6, 0.9, { c: '#34506e' }]],
  1104: ['night', ['house', 8, 0, 1], ['crow', -38, -46, 1], ['crow', 40, -66, 0.8], ['stele', -42, 6, 0.6]],
  1105: ['dusk', ['wall', 0, 0, 1.05], ['house', 0, -24, 0.8], ['lantern', 50, 8, 1]],
  1106: ['night', ['house', 0, 0, 1, { lit: 1 }], ['signpost', 50, 8, 0.7], ['lantern', -54, 8, 0.9]],
  1107: [
    'night',
    ['stele', -34, -8, 1.1, { broken: 1 }],
    ['stele', 2, -14, 1.4],
    ['stele', 34, 2, 1, { broken: 1 }],
    ['stele', -12, 8, 0.8],
  ],
  1108: ['dusk', ['wall', 0, 2, 1.2], ['house', 0, -27, 1], ['boat', -48, 14, 0.6], ['boat', 50, 14, 0.6]],
  1201: ['day', ['house', 12, -6, 0.9], ['heron', -38, 6, 1], ['stall', 48, 10, 0.6, { c: '#5d918a' }]],
  1202: ['day', ['stairs', -16, 2, 0.8], ['house', 22, -14, 0.8], ['reeds', -46, 8, 0.7]],
  1203: ['night', ['house', -4, -20, 0.8, { lit: 1 }], ['pot', -36, 6, 0.85], ['pot', 34, 8, 1]],
  1204: ['night', ['house', 0, -24, 0.8, { lit: 1 }], ['threads', 0, 6, 1]],
  1205: ['dusk', ['house', 0, -18, 0.95], ['bronze', -42, 6, 0.95], ['bronze', 42, 6, 0.95]],
  1206: ['day', ['house', 0, -26, 0.7], ['pool', 0, 4, 1.05], ['heron', 36, 6, 0.9]],
  1207: ['night', ['house', 0, 0, 0.72, { tiers: 3 }], ['bluelamps', 0, 10, 0.6]],
  1208: [
    'night',
    ['wall', 0, 4, 1.1, { c: '#e6e2d4' }],
    ['house', 0, -22, 0.84, { tiers: 2, lit: 1 }],
    ['lantern', 56, 8, 0.9],
  ],
  1301: ['day', ['stairs', 0, 2, 1.2], ['flags', 0, -34, 1]],
  1302: ['day', ['house', 0, 0, 1], ['signpost', -48, 8, 0.8]],
  1303: ['day', ['mirror', -34, -4, 0.9], ['mirror', 30, -12, 1.1], ['mirror', 0, 8, 0.7]],
  1304: ['day', ['house', -24, -8, 0.8], ['house', 28, -4, 0.8], ['stall', 0, 10, 0.8, { c: '#e0ac3c' }]],
  1305: ['night', ['house', 0, -40, 0.6], ['shelves', -24, 2, 1], ['shelves', 32, 6, 0.9]],
  1306: ['dusk', ['beacon', -30, -4, 0.7], ['beacon', 22, 4, 0.95]],
  1307: ['night', ['court', 0, 4, 1.1]],
  1308: ['day', ['stairs', 0, 8, 0.9], ['mirror', 0, -40, 1.1]],
  1401: ['snow', ['house', 0, -16, 0.7], ['icegate', 0, 4, 1.2]],
  1402: ['snow', ['tent', -30, 0, 0.9], ['tent', 34, 4, 0.8], ['totem', 2, 8, 0.9]],
  1403: ['snow', ['horn', 0, 0, 1.25]],
  1404: ['snow', ['ice', 0, 2, 1.2], ['house', -30, -18, 0.45]],
  1405: ['night', ['shaft', 0, 4, 1.3]],
  1406: ['night', ['house', 0, -14, 0.9], ['bluelamps', 0, 10, 1.15]],
  1407: [
    'snow',
    ['cairn', -36, 0, 0.9],
    ['stele', 4, -6, 1.1, { c: '#dfe4e4' }],
    ['cairn', 40, 6, 1],
    ['crow', 4, -66, 0.9],
  ],
  1408: ['snow', ['chasm', 0, 4, 1.3]],
  1501: ['day', ['sea', 10, -4, 1.1], ['house', -36, 2, 0.7], ['birds', 10, 10, 1]],
  1502: ['day', ['saltpans', 0, 4, 1.3], ['heron', -46, 8, 1]],
  1503: ['dusk', ['sea', 0, 4, 1.1], ['wreck', 0, 0, 1.15]],
  1504: [
    'night',
    ['stall', -32, -4, 0.9, { c: '#34506e' }],
    ['stall', 32, 2, 0.9, { c: '#6d4263' }],
    ['lantern', -2, 10, 1, { c: '#7fd0ff', glow: '#8fd0ff' }],
  ],
  1505: ['dusk', ['dyke', 0, 0, 1.1], ['house', 0, -28, 0.6]],
  1506: ['dusk', ['signpost', 0, 2, 1.4]],
  1507: ['night', ['house', 0, 4, 0.68, { tiers: 4, lit: 1 }]],
  1508: ['day', ['sea', 0, 4, 1.1], ['stele', -20, -2, 1.1], ['birds', 20, 10, 1.1]],
  1601: ['snow', ['floes', 0, 4, 1.25], ['boat', 2, -8, 0.8]],
  1602: ['dusk', ['dunes', 0, 2, 1.2]],
  1603: ['dusk', ['vents', 0, 4, 1.25]],
  1604: ['day', ['twotrees', 0, 4, 1.25]],
  1605: ['dusk', ['scales', 0, 0, 1.2]],
  1606: ['night', ['house', 0, -14, 0.8, { tiers: 2 }], ['emptylamps', 0, 10, 1]],
  1607: ['day', ['eye', 0, 0, 1.1]],
  1608: ['night', ['dragon', 0, 4, 1.2]],
};

export function field(w, h, [id]) {
  const [time, ...things] = FIELDS[id] ?? ['day', ['house', 0, 0, 1]],
    L = LIGHT[time],
    [g, d] = rad([[0, '#2b2a22', 0.42], [1, '#2b2a22', 0]]);
  return (
    `<defs>${d}</defs><ellipse cx="${w / 2}" cy="${h - w * 0.12}" rx="${w * 0.48}" ` +
    `ry="${w * 0.113}" fill="url(#${g})"/>` +
    inside(w, h, things.map(([name, x, y, s, o]) => at(x, y, s, THINGS[name](L, o))).join(''), {
      x: w / 2,
      y: h - w * 0.147,
      k: w / 150,
      step: 2,
    })
  );
}

// the place that stands for its world
export const SIGHTS = { 11: 1108, 12: 1208, 13: 1308, 14: 1401, 15: 1507, 16: 1608 };
