// Grounds and silhouettes of the story's full-screen pictures, 640 x 960.
import { ink, lin, rad, rng } from '../../draw/core.mjs';
import { LIGHT, birds, cloud, mist, peaks } from '../../draw/scene.mjs';

const W = 640,
  H = 960;
function sky(colours, moon) {
  const [id, def] = lin(colours.map((c, i) => [i / (colours.length - 1), c]));
  const [halo, haloDef] = rad([[0, '#c9d6f2', 0.5], [0.25, '#c9d6f2', 0.2], [1, '#c9d6f2', 0]]);
  return (
    `<defs>${def}${haloDef}</defs><rect width="${W}" height="${H}" fill="url(#${id})"/>` +
    (moon
      ? `<circle cx="${moon[0]}" cy="${moon[1]}" r="220" fill="url(#${halo})"/>` +
        `<circle cx="${moon[0]}" cy="${moon[1]}" r="${moon[2]}" fill="#fff3cf"/>`
      : '')
  );
}

// a cloaked keeper seen from afar, 60 x 110; heads differ
const HATS = [
  '',
  '<path d="M8 26L30 6L52 26Z"/>',
  '<path d="M26 2H34V14H26Z"/>',
  '<path d="M20 10Q30 -2 40 10L44 18H16Z"/>',
  '<circle cx="30" cy="8" r="6"/>',
  '<path d="M30 22Q50 18 46 48L36 40Z"/>',
];
const keeper = hat =>
  `<g fill="#0b1020"><circle cx="30" cy="24" r="11"/>${HATS[hat % HATS.length]}` +
  '<path d="M30 32Q46 34 48 58Q52 88 58 110H2Q8 88 12 58Q14 34 30 32Z"/></g>' +
  '<path d="M40 38Q46 60 52 100" stroke="#6f83b4" stroke-width="2.4" fill="none" opacity=".7"/>';

export const SCENES = {
  nightsky: () => [
    W,
    H,
    sky(['#070c1c', '#101c38', '#263a66', '#5b688f'], [168, 196, 44]) +
      peaks(W, 640, 330, { seed: 21, color: '#33466f', count: 5, strokes: 0.7 }) +
      mist(W, 620, 130, '#8fa0c4', { seed: 4, opacity: 0.5 }) +
      peaks(W, 780, 300, { seed: 33, color: '#1d2c4c', count: 4, strokes: 0.7, rim: '#93a7d6' }) +
      mist(W, 780, 120, '#7386b0', { seed: 8, opacity: 0.4 }),
  ],
  // the snow ridge in front, on which the six stand
  ridge: () => {
    const random = rng('ridge');
    let svg =
      `<path d="M0 92Q60 60 110 60Q190 90 250 84Q330 44 380 44Q460 80 520 74` +
      `Q590 44 640 40V300H0Z" fill="#c3cfe6"/>` +
      '<path d="M0 118Q60 86 110 88Q190 120 250 112Q330 74 380 76Q460 112 520 104Q590 76 640 70V300H0Z" fill="#7c8db6"/>' +
      '<path d="M0 190Q150 140 320 172Q480 200 640 140V300H0Z" fill="#2b3a5e"/>';
    for (let i = 0; i < 46; i++) {
      const x = random.range(0, W),
        y = 120 + random.range(0, 100);
      svg += ink(
        [[x, y], [x + 16, y + random.range(-3, 5)], [x + random.range(26, 60), y + 6]],
        random.range(2, 6),
        { color: '#1a2644', seed: i, opacity: 0.35 }
      );
    }
    return [W, 300, svg];
  },
  keeper: hat => [60, 110, keeper(+hat)],
  // dusk on the river, long after
  dusk: () => [
    W,
    H,
    sky(['#4a3b55', '#a8676a', '#e39f6f', '#f6d79b']) +
      '<circle cx="210" cy="470" r="54" fill="#fff0c0"/>' +
      peaks(W, 600, 260, { seed: 5, color: LIGHT.dusk.peaks[1], count: 6 }) +
      mist(W, 590, 110, LIGHT.dusk.mist, { seed: 3 }) +
      (() => {
        const [id, def] = lin([[0, '#e7b489'], [1, '#5a3a48']]),
          random = rng('river');
        let svg = `<defs>${def}</defs><rect y="600" width="${W}" height="360" fill="url(#${id})"/>`;
        for (let i = 0; i < 60; i++) {
          const y = 612 + i * 5.6,
            x = i < 14 ? random.range(120, 260) : random.range(-20, W);
          svg += ink([[x, y], [x + 40, y + 1.5], [x + random.range(60, 130), y]], random.range(1.5, 4), {
            color: i < 14 ? '#fff0c0' : '#8d5d63',
            seed: i,
            opacity: 0.5,
          });
        }
        return svg;
      })(),
  ],
  // a boat with a ferryman; whoever sits in it is small
  boat: child => [
    330,
    210,
    '<g fill="#17121c">' +
      '<path d="M10 142Q70 168 160 168Q260 168 322 128Q306 182 256 192H84Q34 186 10 142Z"/>' +
      '<circle cx="232" cy="54" r="12"/><path d="M206 50L232 28L258 50Z"/><path d="M232 62Q254 68 254 96L262 150H208L212 96Q212 68 232 62Z"/>' +
      (child
        ? '<circle cx="126" cy="122" r="9"/><path d="M126 130Q142 134 142 160H110Q110 134 126 130Z"/>'
        : '') +
      '</g>' +
      '<path d="M252 92L286 20L322 208" fill="none" stroke="#17121c" stroke-width="5" stroke-linejoin="round" stroke-linecap="round"/>' +
      '<path d="M14 144Q80 166 160 166Q250 166 318 132" fill="none" stroke="#f6d79b" stroke-width="2.5" opacity=".6"/>',
  ],
  reeds: () => {
    const random = rng('reeds');
    let svg = '';
    for (let i = 0; i < 70; i++) {
      const x = (i / 70) * 660 - 10,
        tall = random.range(90, 230) * (1 - 0.6 * Math.sin((x / W) * Math.PI)),
        lean = random.range(-24, 34);
      svg += ink([[x, 260], [x + lean * 0.3, 260 - tall * 0.5], [x + lean, 260 - tall]], random.range(3, 7), {
        color: '#1c1522',
        taper: [1, 0],
        seed: i,
      });
      if (i % 3 === 0)
        svg += ink([[x + lean, 262 - tall], [x + lean + 8, 240 - tall], [x + lean + 22, 226 - tall]], 11, {
          color: '#5a4048',
          seed: i,
        });
    }
    return [W, 260, svg];
  },
  // the dragon's eye under the ice: lid above, lid below, what burns between them
  eye: () => {
    const [id, def] = rad([[0, '#fff6c8'], [0.3, '#ffc04a'], [0.65, '#d8481a'], [1, '#4a0c08']]);
    return [
      560,
      300,
      `<defs>${def}</defs><path d="M10 150Q140 10 290 20Q450 30 550 150Q430 280 280 282` +
        `Q130 282 10 150Z" fill="url(#${id})"/>` +
        Array.from({ length: 40 }, (_, i) => {
          const angle = (i / 40) * 6.283,
            from = 52,
            to = 118;
          return ink(
            [
              [280 + Math.cos(angle) * from, 150 + Math.sin(angle) * from],
              [280 + Math.cos(angle + 0.05) * to, 150 + Math.sin(angle + 0.05) * to],
            ],
            4,
            { color: i % 2 ? '#7d1a12' : '#ffe08a', seed: i, opacity: 0.6 }
          );
        }).join('') +
        '<path d="M280 34Q316 150 280 266Q244 150 280 34Z" fill="#140606"/><path d="M262 90Q250 120 252 150" stroke="#fff" stroke-width="8" fill="none" stroke-linecap="round" opacity=".85"/>',
    ];
  },
  scales: () => {
    const random = rng('scales');
    let svg = '<rect width="640" height="480" fill="#150a0c"/>';
    for (let row = 12; row >= 0; row--)
      for (let i = -1; i < 12; i++) {
        const x = i * 58 + (row % 2) * 29,
          y = row * 40 - 10,
          tone = ['#2c1416', '#371a1a', '#421f1c', '#26110f'][random.int(0, 3)];
        svg +=
          `<path d="M${x} ${y}H${x + 58}Q${x + 56} ${y + 44} ${x + 29} ${y + 62}` +
          `Q${x + 2} ${y + 44} ${x} ${y}Z" fill="${tone}" stroke="#0a0405" stroke-width="3"/>` +
          `<path d="M${x + 8} ${y + 20}Q${x + 14} ${y + 44} ${x + 29} ${y + 54}" stroke="#8a4a30" ` +
          `stroke-width="2.4" fill="none" opacity=".55"/>`;
      }
    return [640, 480, svg];
  },
  // the air over home: a cloud, a bird, a bank of mist
  puff: () => [210, 70, cloud(102, 40, 1, '#ffffff', 1)],
  bird: () => [36, 20, birds(18, 11, 1, '#ffffff').replace(/(<path.*?\/>).*/, '$1</g>')],
  bank: () => [620, 170, mist(620, 85, 60, '#ffffff', { seed: 12, k: 7, opacity: 0.9 })],
};
