// Heads of animals and monsters: the middle of the face lies at 0, 0, and it is about 560 wide.
import { n, smooth } from './core.mjs';
import { both, flame, flip, jagged, mirrored, rounded, strokes } from './hero-beast-brush.mjs';
import { dark, fill, hard, light, line, shape } from './hero-brush.mjs';
import { SPIRITS } from './hero-spirits.mjs';
import { STATUES } from './hero-statues.mjs';
import { GOLD, INK } from './palette.mjs';

const eye = (x, y, width, height, colour, tilt = 0, slit = 9) =>
  both(
    side =>
      `<g transform="translate(${x * side} ${y}) rotate(${tilt * side})">` +
      `<path d="M${-width} 0Q0 ${-height * 1.7} ${width} 0Q0 ${height * 1.5} ${-width} 0Z" fill="${colour}" stroke="${INK}" ` +
      `stroke-width="13" stroke-linejoin="round"/><ellipse rx="${slit}" ry="${height * 0.74}" ` +
      `fill="${INK}"/><circle cx="${-width * 0.3}" cy="${-height * 0.35}" r="6" fill="#ffffff"/></g>`
  );
const fang = (x, y, height, width = 26) =>
  both(
    side =>
      `<path d="M${(x - width / 2) * side} ${y}H${(x + width / 2) * side}L${x * side} ${y + height}Z" fill="#fffaf0" ` +
      `stroke="${INK}" stroke-width="8" stroke-linejoin="round"/>`
  );
const shine = (coat, points, width = 10) =>
  line(points, width, { color: light(coat, 0.4), opacity: 0.7, taper: [0.1, 0.1] });
const maw = (width, y, height, tongue = '#c8553d') =>
  hard(
    smooth(
      [
        ...mirrored([
          [0, y], [width * 0.6, y - 14], [width, y - 40], [width * 0.82, y + height * 0.55],
          [width * 0.4, y + height], [0, y + height + 6],
        ]),
        [0, y],
      ],
      5
    ),
    '#4a1210',
    13
  ) +
  fill(
    [
      [-width * 0.4, y + height * 0.8], [0, y + height * 0.45], [width * 0.4, y + height * 0.8],
      [0, y + height],
    ],
    tongue
  );

// How each is drawn in its colour. traits: lit, the light in its eyes, and what only some have: mane, plume,
// moss ...
export const HEADS = {
  ...SPIRITS,
  tiger(coat, traits) {
    const pale = '#fbf1dc';
    return (
      both(side =>
        flip(
          shape([[110, -190], [150, -300], [250, -290], [262, -150]], coat, 15) +
            fill([[150, -190], [172, -262], [226, -256], [230, -170]], '#e9b59a'),
          side
        )
      ) +
      jagged(
        [
          [0, -240], [110, -228], [200, -170], [246, -80], [250, 0], [318, 70], [262, 84], [310, 168],
          [236, 164], [250, 236], [160, 226], [110, 296], [0, 318],
        ],
        coat
      ) +
      fill(
        mirrored([[0, 20], [70, 60], [130, 60], [236, 60], [226, 150], [150, 214], [96, 280], [0, 300]]),
        pale
      ) +
      fill(mirrored([[60, -110], [110, -140], [170, -110], [150, -70], [90, -70]]), pale) +
      (traits.spots
        ? both(side =>
            [[60, -190], [130, -176], [196, -110], [40, -130], [226, -30], [250, 50], [206, 110], [270, 130]]
              .map(
                ([x, y]) =>
                  `<circle cx="${side * x}" cy="${y}" r="17" fill="none" stroke="${INK}" ` +
                  `stroke-width="13" stroke-dasharray="34 14"/>`
              )
              .join('')
          )
        : '') +
      (traits.spots
        ? ''
        : line([[-56, -206], [0, -196], [56, -206]], 20) +
          line([[-70, -164], [0, -152], [70, -164]], 22) +
          line([[0, -214], [0, -96]], 24) +
          line([[-40, -118], [0, -108], [40, -118]], 16)) +
      strokes(
        traits.spots
          ? []
          : [
              [[236, -60], [170, -30], [150, -34]],
              [[252, 10], [190, 20], [160, 14]],
              [[280, 90], [210, 84], [176, 74]],
              [[270, 160], [200, 140], [172, 124]],
              [[196, -170], [150, -140], [128, -146]],
            ],
        24
      ) +
      maw(92, 196, 64) +
      fang(50, 182, 50) +
      rounded([[0, 70], [50, 76], [118, 124], [104, 184], [40, 200], [0, 176]], pale, 11) +
      jagged([[0, 120], [20, 112], [56, 66], [0, 58]], '#c8553d', 11) +
      line([[0, 118], [0, 172]], 9) +
      eye(104, -18, 56, 30, traits.lit ?? '#f0b83a', 16) +
      strokes([[[60, -34], [110, -74], [174, -78]]], 17)
    );
  },
  wolf(coat, traits) {
    const pale = light(coat, 0.72);
    return (
      both(side =>
        flip(
          hard([[90, -180], [150, -370], [236, -120]], coat, 15) +
            fill([[128, -190], [156, -300], [204, -150]], dark(coat, 0.45)),
          side
        )
      ) +
      jagged(
        [
          [0, -220], [100, -200], [190, -120], [236, -20], [300, 60], [250, 70], [290, 150], [218, 146],
          [232, 220], [150, 210], [96, 270], [0, 330],
        ],
        coat
      ) +
      jagged(
        [
          [0, -20], [40, -60], [110, -84], [180, -30], [250, 86], [190, 92], [206, 154], [140, 150],
          [80, 230], [0, 280],
        ],
        pale,
        1
      ) +
      fill(mirrored([[0, -200], [36, -120], [54, 20], [34, 120], [0, 130]]), dark(coat, 0.3)) +
      maw(70, 214, 70) +
      fang(38, 196, 52, 22) +
      rounded([[0, 60], [48, 72], [90, 150], [70, 206], [0, 214]], pale, 11) +
      rounded([[0, 86], [44, 84], [40, 126], [0, 146]], INK, 6) +
      eye(96, -26, 50, 22, traits.lit ?? '#ffd35c', 24, 11) +
      strokes([[[40, -20], [96, -74], [176, -96]]], 22) +
      strokes([[[150, 60], [190, 90]], [[130, 110], [166, 142]]], 8)
    );
  },
  fox(coat, traits) {
    const pale = '#fff8ea';
    return (
      both(side =>
        flip(
          hard([[70, -170], [172, -400], [246, -110]], coat, 15) +
            hard([[140, -324], [172, -400], [206, -272]], dark(coat, 0.7), 6) +
            fill([[112, -190], [166, -320], [212, -150]], '#f0d3bd'),
          side
        )
      ) +
      jagged(
        [
          [0, -200], [90, -190], [180, -120], [224, -20], [290, 70], [236, 72], [262, 140], [186, 132],
          [100, 210], [40, 290], [0, 304],
        ],
        coat
      ) +
      jagged(
        [
          [0, 60], [40, 20], [100, 40], [170, 44], [250, 84], [204, 94], [206, 132], [130, 140], [70, 220],
          [0, 284],
        ],
        pale,
        1
      ) +
      jagged([[0, 218], [30, 200], [40, 224], [0, 256]], INK, 4) +
      line([[-64, 236], [-20, 268], [0, 262], [20, 268], [64, 236]], 9) +
      eye(100, -6, 58, 22, traits.lit ?? '#d9442c', 26, 9) +
      strokes([[[52, -6], [104, -44], [176, -64]]], 15) +
      strokes([[[124, 22], [150, 60]]], 12, '#b8321f') +
      `<path d="M0 -168Q-42 -112 0 -54Q42 -112 0 -168Z" fill="#b8321f"/><circle cx="-46" cy="-84" ` +
      `r="10" fill="#b8321f"/><circle cx="46" cy="-84" r="10" fill="#b8321f"/>`
    );
  },
  bear(coat, traits) {
    const muzzle = light(coat, 0.4);
    return (
      both(
        side =>
          `<circle cx="${side * 196}" cy="-196" r="82" fill="${coat}" stroke="${INK}" stroke-width="15"/>` +
          `<circle cx="${side * 192}" cy="-186" r="44" fill="${muzzle}"/>`
      ) +
      jagged(
        [
          [0, -262], [110, -250], [210, -180], [262, -60], [290, 30], [268, 60], [292, 130], [244, 150],
          [250, 220], [170, 246], [120, 300], [0, 320],
        ],
        coat
      ) +
      maw(112, 190, 88) +
      fang(70, 166, 56) +
      fang(30, 254, -34, 18) +
      rounded([[0, 10], [70, 24], [132, 96], [128, 160], [60, 196], [0, 186]], muzzle, 12) +
      rounded([[0, 28], [58, 32], [50, 84], [0, 104]], INK, 6) +
      line([[0, 100], [0, 178]], 9) +
      eye(112, -44, 38, 19, traits.lit ?? '#e9a23b', 14, 10) +
      strokes([[[62, -70], [120, -96], [180, -86]]], 28) +
      line([[-190, -100], [-120, -10], [-150, 60]], 15, { color: '#b5674d' }) +
      shine(coat, [[-150, -210], [-60, -240], [40, -242]])
    );
  },
  boar(coat, traits) {
    return (
      both(side =>
        flip(hard([[120, -170], [230, -290], [290, -150], [220, -80]], dark(coat, 0.2), 15), side)
      ) +
      jagged(
        [
          [0, -350], [34, -250], [60, -300], [90, -222], [180, -170], [236, -60], [262, 40], [240, 70],
          [264, 140], [200, 170], [180, 250], [90, 300], [0, 310],
        ],
        coat
      ) +
      rounded([[0, 40], [90, 50], [140, 130], [120, 230], [0, 256]], light(coat, 0.3), 13) +
      both(side => `<ellipse cx="${side * 46}" cy="142" rx="22" ry="36" fill="${INK}"/>`) +
      both(side =>
        flip(
          hard(
            smooth([[96, 236], [180, 230], [236, 120], [226, 30], [280, 130], [236, 260], [140, 300]], 6),
            '#f6ecd2',
            13
          ),
          side
        )
      ) +
      eye(120, -40, 40, 20, traits.lit ?? '#d9442c', 20, 10) +
      strokes([[[60, -60], [120, -96], [190, -90]]], 26) +
      strokes([[[150, 20], [200, 50]], [[40, -200], [70, -150]], [[100, -180], [130, -130]]], 10)
    );
  },
  lion(coat, traits) {
    const mane = traits.mane ?? '#a23a2c';
    let s = '';
    for (const [R, k, N] of [[330, 104, 15], [250, 88, 13]])
      for (let i = 0; i < N; i++) {
        const a = (Math.PI * 2 * i) / N - Math.PI / 2,
          x = Math.cos(a) * R * 0.94,
          y = Math.sin(a) * R;
        s +=
          `<g transform="translate(${n(x)} ${n(y)}) rotate(${n(a * 57.3)})">` +
          `<circle r="${k}" fill="${R > 300 ? dark(mane, 0.2) : mane}" stroke="${INK}" stroke-width="13"/>` +
          `<path d="M40 -10A44 44 0 1 0 10 40A24 24 0 1 0 -6 -4" fill="none" stroke="${light(mane, 0.35)}" ` +
          `stroke-width="11" stroke-linecap="round"/></g>`;
      }
    return (
      s +
      rounded([[0, -190], [120, -180], [204, -90], [216, 40], [190, 170], [110, 256], [0, 276]], coat) +
      maw(120, 130, 110) +
      fang(78, 104, 60, 30) +
      [-30, 0, 30]
        .map(x => `<path d="M${x - 13} 128h26v22h-26Z" fill="#fffaf0" stroke="${INK}" stroke-width="6"/>`)
        .join('') +
      rounded([[0, 10], [70, 10], [112, 60], [90, 112], [0, 124]], light(coat, 0.3), 13) +
      both(side => `<circle cx="${side * 40}" cy="68" r="17" fill="${INK}"/>`) +
      eye(96, -50, 56, 40, '#fffaf0', 8, 17) +
      strokes([[[40, -90], [90, -134], [170, -120], [196, -80]]], 32, GOLD.lo)
    );
  },
  ape(coat, traits) {
    const face = traits.face ?? '#d0a58a';
    return (
      both(
        side => `<circle cx="${side * 236}" cy="10" r="56" fill="${face}" stroke="${INK}" stroke-width="14"/>`
      ) +
      jagged(
        [
          [0, -300], [50, -262], [120, -276], [170, -200], [236, -160], [240, -60], [280, 20], [246, 90],
          [282, 170], [206, 200], [180, 290], [90, 300], [0, 340],
        ],
        coat
      ) +
      rounded(
        [[0, -90], [60, -130], [150, -110], [172, -20], [150, 60], [186, 150], [140, 250], [0, 284]],
        face,
        12
      ) +
      maw(122, 146, 90) +
      fang(76, 122, 62, 30) +
      fang(50, 222, -44, 24) +
      rounded([[0, 6], [30, 20], [64, 56], [40, 82], [0, 76]], dark(face, 0.15), 10) +
      both(side => `<ellipse cx="${side * 24}" cy="58" rx="11" ry="9" fill="${INK}"/>`) +
      eye(84, -38, 42, 24, traits.lit ?? '#ffb52e', 12, 11) +
      strokes([[[20, -50], [80, -92], [160, -74]]], 34) +
      shine(coat, [[-120, -210], [-20, -250], [70, -236]])
    );
  },
  ox(coat, traits) {
    return (
      both(side =>
        flip(
          hard(
            smooth([[90, -190], [230, -250], [330, -380], [400, -210], [300, -110], [150, -90]], 7),
            '#e6d8b8',
            16
          ) +
            line([[200, -220], [230, -130]], 9) +
            line([[270, -270], [310, -170]], 9) +
            hard(smooth([[180, -80], [330, -60], [340, 20], [200, 20]], 6), dark(coat, 0.15), 14),
          side
        )
      ) +
      rounded(
        [[0, -230], [120, -210], [190, -110], [190, 20], [170, 130], [180, 230], [110, 310], [0, 326]],
        coat
      ) +
      jagged([[0, -60], [30, -130], [60, -100], [110, -190], [60, -250], [0, -270]], dark(coat, 0.6), 10) +
      rounded([[0, 110], [100, 120], [156, 210], [110, 300], [0, 316]], light(coat, 0.35), 13) +
      both(side => `<ellipse cx="${side * 62}" cy="204" rx="26" ry="20" fill="${INK}"/>`) +
      `<path d="M-40 236A46 50 0 1 0 40 236" fill="none" stroke="${INK}" stroke-width="32"/>` +
      `<path d="M-40 236A46 50 0 1 0 40 236" fill="none" stroke="${GOLD.mid}" stroke-width="14"/>` +
      eye(112, -14, 44, 24, traits.lit ?? '#e0562c', 18, 12) +
      strokes([[[60, -40], [120, -74], [180, -60]]], 26)
    );
  },
  snake(coat, traits) {
    const belly = light(coat, 0.66);
    return (
      jagged([[0, -210], [120, -170], [200, -80], [230, 40], [180, 150], [90, 230], [0, 250]], coat) +
      rounded([[0, 60], [80, 70], [170, 120], [90, 220], [0, 240]], belly, 11) +
      [[0, -130, 40], [-70, -70, 32], [70, -70, 32], [0, -30, 36]]
        .map(
          ([x, y, r]) =>
            `<path d="M${x} ${y - r}L${x + r} ${y}L${x} ${y + r}L${x - r} ${y}Z" fill="${dark(coat, 0.45)}"/>`
        )
        .join('') +
      line([[-174, 130], [-80, 166], [0, 156], [80, 166], [174, 130]], 13) +
      fang(74, 152, 78, 24) +
      `<path d="M0 166V300L-44 380M0 300L44 380" fill="none" stroke="${INK}" stroke-width="28" ` +
      `stroke-linecap="round"/><path d="M0 166V300L-44 380M0 300L44 380" fill="none" ` +
      `stroke="#c8442f" stroke-width="13" stroke-linecap="round"/>` +
      both(side => `<circle cx="${side * 26}" cy="90" r="9" fill="${INK}"/>`) +
      eye(130, 4, 48, 28, traits.lit ?? '#ffd35c', 30, 8) +
      strokes([[[70, -20], [140, -54], [206, -40]]], 20)
    );
  },
  toad(coat, traits) {
    const belly = light(coat, 0.6);
    return (
      both(
        side =>
          `<circle cx="${side * 176}" cy="-150" r="104" fill="${coat}" stroke="${INK}" stroke-width="15"/>` +
          `<circle cx="${side * 180}" cy="-156" r="66" fill="${traits.lit ?? '#e9a23b'}" stroke="${INK}" ` +
          `stroke-width="11"/><ellipse cx="${side * 180}" cy="-156" rx="46" ry="15" fill="${INK}"/>`
      ) +
      rounded([[0, -150], [130, -120], [270, -20], [350, 90], [320, 190], [180, 270], [0, 290]], coat) +
      rounded([[0, 130], [160, 130], [330, 110], [290, 200], [170, 262], [0, 280]], belly, 1) +
      line([[-330, 84], [-240, 130], [0, 142], [240, 130], [330, 84]], 17) +
      both(
        side =>
          `<circle cx="${side * 34}" cy="20" r="11" fill="${INK}"/>` +
          [[110, -40, 24], [190, 20, 30], [250, 70, 18], [60, -96, 18], [120, 60, 16]]
            .map(
              ([x, y, r]) =>
                `<circle cx="${side * x}" cy="${y}" r="${r}" fill="${dark(coat, 0.25)}" ` +
                `stroke="${INK}" stroke-width="7"/>` +
                `<circle cx="${side * x - 6}" cy="${y - 6}" r="${r * 0.3}" fill="${light(coat)}"/>`
            )
            .join('')
      ) +
      strokes([[[120, 200], [150, 240]], [[60, 210], [70, 250]]], 8)
    );
  },
  eagle(coat, traits) {
    const plume = traits.plume ?? '#f6efe0',
      beak = traits.beak ?? '#e0a63a';
    return (
      hard(
        [
          [-250, -60], [-330, -150], [-240, -150], [-270, -250], [-170, -220], [-130, -300], [-60, -240],
          [60, -250], [150, -190], [190, -90], [150, 60], [60, 150], [40, 320], [-20, 250], [-70, 340],
          [-120, 250], [-190, 320], [-200, 200], [-290, 220], [-250, 110], [-330, 60],
        ],
        plume,
        15
      ) +
      fill([[-40, -230], [60, -236], [150, -180], [186, -96], [100, -60], [0, -90]], light(plume, 0.6)) +
      hard(
        smooth(
          [[100, -120], [220, -140], [330, -60], [336, 110], [280, 60], [200, 40], [120, 50], [92, -40]],
          6
        ),
        beak,
        15
      ) +
      line([[110, 0], [200, -10], [290, 20]], 11) +
      `<circle cx="190" cy="-70" r="11" fill="${INK}"/><circle cx="44" cy="-74" r="40" ` +
      `fill="${traits.lit ?? '#ffd35c'}" stroke="${INK}" stroke-width="13"/>` +
      `<circle cx="52" cy="-72" r="18" fill="${INK}"/>` +
      line([[-50, -130], [40, -126], [124, -84]], 32) +
      [[-180, -60], [-120, 60], [-40, 140], [-200, 100], [-100, -170]]
        .map(([x, y]) => line([[x, y], [x - 20, y + 50]], 10, { color: dark(plume, 0.4) }))
        .join('')
    );
  },
  dragon(coat, traits) {
    const mane = traits.mane ?? '#e0a63a',
      belly = light(coat, 0.6),
      fire = traits.fire,
      lock = (p, k) => hard(smooth(p, 6), k, 14),
      tooth = (x, y, h, w = 17) =>
        `<path d="M${x - w} ${y}L${x + 4} ${y + h}L${x + w} ${y - 4}Z" fill="#fffaf0" ` +
        `stroke="${INK}" stroke-width="7" stroke-linejoin="round"/>`;
    return (
      [
        [[-60, -150], [-210, -260], [-430, -250], [-300, -180], [-180, -80]],
        [[-120, -110], [-300, -150], [-480, -60], [-330, -60], [-180, 0]],
        [[-130, -30], [-310, -10], [-440, 120], [-300, 80], [-170, 90]],
        [[-130, 60], [-270, 130], [-350, 290], [-210, 200], [-90, 170]],
        [[-60, 120], [-130, 250], [-90, 380], [-30, 250], [40, 170]],
      ]
        .map((q, i) => lock(q, i % 2 ? dark(mane, 0.14) : mane))
        .join('') +
      [[[-40, -170], [-90, -330], [-240, -440]], [[-76, -290], [-10, -390], [0, -450]]]
        .map(q => line(q, 62, { taper: [0.9, 0.1] }))
        .join('') +
      [[[-40, -170], [-90, -330], [-240, -440]], [[-76, -290], [-10, -390], [0, -450]]]
        .map(q => line(q, 38, { color: '#eadcb9', taper: [0.9, 0.1] }))
        .join('') +
      lock([[-70, -130], [-190, -230], [-230, -130], [-150, -60]], coat) +
      hard(smooth([[-60, 60], [60, 40], [230, 10], [290, 60], [250, 110], [40, 130]], 6), '#5a1512', 12) +
      (fire ? '' : fill([[20, 104], [140, 60], [270, 70], [200, 112]], '#d0604a')) +
      hard(
        smooth(
          [
            [-150, 20], [-60, 86], [40, 118], [160, 116], [262, 84], [316, 50], [318, 110], [250, 176],
            [90, 214], [-70, 180], [-170, 110],
          ],
          7
        ),
        coat,
        16
      ) +
      [[150, 116], [80, 122], [214, 104]].map(([x, y]) => tooth(x, y, -34, 13)).join('') +
      tooth(270, 84, -62, 15) +
      line([[-60, 150], [80, 180], [230, 140]], 26, { color: belly }) +
      hard(
        smooth(
          [
            [-170, 30], [-180, -90], [-110, -180], [0, -204], [70, -150], [150, -132], [230, -176],
            [310, -170], [352, -110], [340, -40], [290, -6], [190, 4], [90, 30], [0, 66], [-90, 90],
          ],
          7
        ),
        coat,
        16
      ) +
      [[60, 40], [116, 22], [172, 6]].map(([x, y]) => tooth(x, y, 38, 14)).join('') +
      tooth(264, -8, 92, 21) +
      line([[330, -34], [250, -20], [150, 0], [30, 44], [-50, 84]], 24, { color: belly, taper: [0.5, 0.2] }) +
      `<path d="M262 -96q44 -36 56 8q-10 30 -44 20" fill="none" stroke="${INK}" ` +
      `stroke-width="15" stroke-linecap="round"/>` +
      [[110, -100], [160, -90], [-70, -40], [-110, -90], [-30, 10], [-100, 20]]
        .map(
          ([x, y]) =>
            `<path d="M${x - 24} ${y}q24 30 48 0" fill="none" stroke="${dark(coat, 0.5)}" stroke-width="9"/>`
        )
        .join('') +
      `<path d="M-60 -84Q0 -170 86 -84Q10 -30 -60 -84Z" fill="${traits.lit ?? '#ffe08a'}" stroke="${INK}" ` +
      `stroke-width="14" stroke-linejoin="round"/>` +
      `<ellipse cx="24" cy="-92" rx="12" ry="28" fill="${INK}"/>` +
      lock(
        [[100, -130], [30, -150], [-50, -150], [-130, -230], [-60, -220], [0, -250], [20, -200], [70, -190]],
        mane
      ) +
      [[[330, -70], [450, -130], [430, -260], [330, -330]], [[300, -40], [420, 20], [400, 190], [460, 290]]]
        .slice(0, fire ? 1 : 2)
        .map(q => line(q, 30, { taper: [0.8, 0.05] }) + line(q, 14, { color: mane, taper: [0.8, 0.05] }))
        .join('') +
      (fire
        ? lock(
            [
              [220, 40], [330, 30], [400, 90], [470, 60], [450, 160], [530, 210], [450, 250], [480, 380],
              [380, 330], [330, 430], [290, 310], [200, 330], [230, 210], [190, 130],
            ],
            '#dd4a26'
          ) +
          fill(
            [
              [240, 60], [330, 70], [390, 140], [440, 230], [390, 270], [380, 330], [320, 280], [270, 270],
              [270, 180], [226, 120],
            ],
            '#ffae2e'
          ) +
          fill([[250, 70], [310, 100], [350, 170], [340, 240], [290, 200], [260, 140]], '#fff0bd')
        : '')
    );
  },
  stone(coat, traits) {
    if (traits.face) return STATUES[traits.face](coat, traits);
    const slab = (q, k) => hard(q, k, 15),
      moss = traits.moss ?? '#5f8a5a';
    return (
      slab([[-200, -180], [-90, -290], [70, -280], [210, -190], [240, -40], [-230, -30]], light(coat, 0.16)) +
      slab([[-250, -50], [250, -60], [230, 30], [60, 60], [-60, 60], [-240, 40]], dark(coat, 0.12)) +
      slab([[-240, 30], [-70, 50], [-50, 160], [-180, 190], [-260, 130]], coat) +
      slab([[240, 20], [70, 50], [50, 160], [180, 190], [262, 120]], dark(coat, 0.2)) +
      slab([[-60, 30], [60, 30], [76, 150], [-76, 150]], light(coat, 0.1)) +
      slab([[-210, 180], [0, 150], [210, 176], [170, 310], [-160, 316]], dark(coat, 0.08)) +
      both(
        side =>
          `<path d="M${side * 60} 44L${side * 170} 20L${side * 160} 76L${side * 80} 84Z" fill="#17120f"/><path ` +
          `d="M${side * 84} 56L${side * 150} 42L${side * 140} 66L${side * 92} 72Z" fill="${traits.lit ?? '#ffb52e'}"/>`
      ) +
      line([[-130, 232], [-40, 216], [50, 236], [130, 222]], 17) +
      line([[-60, -270], [-30, -190], [-70, -130]], 9) +
      line([[120, -230], [90, -150]], 9) +
      hard(
        smooth(
          [
            [-190, -190], [-90, -300], [20, -296], [0, -250], [-50, -262], [-80, -210], [-130, -220],
            [-150, -160],
          ],
          4
        ),
        moss,
        11
      ) +
      hard(smooth([[120, -250], [210, -190], [230, -110], [190, -150], [160, -190]], 4), moss, 11)
    );
  },
  spider(coat, traits) {
    return (
      both(side =>
        [
          [-160, -300, -420, -120, -470, 200], [-150, -190, -360, -40, -400, 330],
          [-140, -40, -300, 80, -320, 400],
        ]
          .map(
            ([a, b, e, f, h, i]) =>
              line([[side * 60, 0], [side * a * 1.1, b], [side * e, f], [side * h, i]], 58) +
              line([[side * 60, 0], [side * a * 1.1, b], [side * e, f], [side * h, i]], 34, { color: coat }) +
              line([[side * e, f - 20], [side * e, f + 20]], 30, { color: '#b8321f' })
          )
          .join('')
      ) +
      rounded([[0, -250], [130, -220], [220, -90], [200, 80], [110, 190], [0, 210]], coat) +
      strokes([[[40, -210], [110, -140], [150, -40]]], 22, '#b8321f') +
      `<path d="M0 -210L46 -130L0 -60L-46 -130Z" fill="#b8321f" stroke="${INK}" stroke-width="9"/>` +
      both(
        side =>
          [[44, 20, 34], [112, -8, 26], [96, 62, 18], [150, 50, 16]]
            .map(
              ([x, y, r]) =>
                `<circle cx="${side * x}" cy="${y}" r="${r}" fill="${traits.lit ?? '#d9442c'}" ` +
                `stroke="${INK}" stroke-width="10"/>` +
                `<circle cx="${side * x - r * 0.3}" cy="${y - r * 0.3}" r="${r * 0.28}" fill="#fff"/>`
            )
            .join('') +
          flip(
            hard(
              smooth([[20, 130], [90, 140], [100, 230], [40, 320], [50, 230], [14, 190]], 6),
              dark(coat, 0.2),
              12
            ),
            side
          )
      )
    );
  },
  scorpion(coat, traits) {
    const rings = [[0, -60, 96], [40, -180, 84], [110, -290, 74], [120, -400, 62]];
    return (
      rings
        .slice()
        .reverse()
        .map(
          ([x, y, r]) =>
            `<ellipse cx="${x}" cy="${y - 60}" rx="${r}" ry="${r * 0.84}" fill="${coat}" ` +
            `stroke="${INK}" stroke-width="14"/>` +
            shine(coat, [[x - r * 0.5, y - 70], [x - r * 0.1, y - 60 - r * 0.5]])
        )
        .join('') +
      hard(
        smooth([[90, -470], [20, -540], [-90, -470], [-120, -330], [-60, -420], [10, -430]], 6),
        '#b8321f',
        14
      ) +
      both(side =>
        flip(
          line([[120, 60], [290, 20], [330, -90]], 80) +
            line([[120, 60], [290, 20], [330, -90]], 54, { color: coat }) +
            hard(
              smooth(
                [
                  [270, -60], [230, -200], [290, -320], [330, -200], [350, -210], [420, -300], [430, -150],
                  [370, -40],
                ],
                7
              ),
              coat,
              15
            ) +
            [60, 140, 210]
              .map(
                y =>
                  line([[130, y], [300, y + 10], [360, y + 130]], 34) +
                  line([[130, y], [300, y + 10], [360, y + 130]], 15, { color: coat })
              )
              .join(''),
          side
        )
      ) +
      rounded([[0, -90], [120, -60], [190, 60], [150, 200], [0, 250]], coat) +
      strokes([[[20, 100], [100, 90], [170, 60]], [[20, 160], [90, 156], [160, 130]]], 10) +
      eye(60, 20, 30, 18, traits.lit ?? '#ffd35c', 18, 8) +
      fang(40, 226, 56, 30)
    );
  },
  bat(coat, traits) {
    return (
      both(side =>
        flip(
          hard(
            [
              [90, -60], [200, -250], [420, -330], [470, -60], [420, 60], [390, -20], [320, 120], [280, 30],
              [200, 190], [110, 130],
            ],
            dark(coat, 0.25),
            15
          ) +
            line([[130, -40], [420, -320]], 12) +
            line([[130, -10], [320, 110]], 10) +
            line([[130, -20], [420, 40]], 10) +
            hard([[50, -140], [120, -360], [180, -90]], coat, 14) +
            fill([[84, -150], [118, -290], [152, -110]], '#b5674d'),
          side
        )
      ) +
      jagged(
        [
          [0, -180], [70, -170], [150, -90], [170, 20], [150, 60], [170, 120], [100, 150], [80, 220], [0, 240],
        ],
        coat
      ) +
      maw(70, 100, 50) +
      fang(36, 84, 62, 22) +
      rounded([[0, 10], [40, 20], [36, 62], [0, 74]], '#b5674d', 10) +
      eye(74, -30, 40, 22, traits.lit ?? '#d9442c', 22, 9) +
      strokes([[[30, -50], [76, -80], [130, -76]]], 14)
    );
  },
  // it stands on its feet and looks out from under its shell; a snake lives on top
  turtle(coat, traits) {
    const shell = traits.shell ?? '#5a5a52',
      plate = (x, y, r) =>
        hard(
          [0, 60, 120, 180, 240, 300].map(a => [
            x + Math.cos(a / 57.3) * r,
            y + Math.sin(a / 57.3) * r * 0.86,
          ]),
          light(shell, 0.24),
          11
        ),
      snake = [[-330, 40], [-430, -140], [-250, -330], [40, -350], [260, -400], [330, -300]];
    const foot = v =>
      flip(
        rounded(
          [[170, 110], [330, 60], [410, 150], [420, 290], [440, 360], [300, 376], [230, 350], [200, 220]],
          dark(coat, 0.12),
          15
        ) +
          [270, 330, 390].map(x => hard([[x - 20, 352], [x + 22, 350], [x + 6, 396]], '#f6ecd2', 8)).join(''),
        v
      );
    return (
      both(foot) +
      rounded([[0, -330], [200, -290], [340, -140], [400, 60], [330, 130], [0, 150]], shell, 17) +
      plate(0, -190, 92) +
      both(side => plate(side * 152, -106, 84) + plate(side * 270, -16, 66)) +
      line([[-396, 60], [-210, 120], [0, 132], [210, 120], [396, 60]], 44) +
      line([[-384, 60], [-206, 114], [0, 128], [206, 114], [384, 60]], 24, { color: '#c98f3e' }) +
      line(snake, 74, { taper: [0.3, 0.9] }) +
      line(snake, 48, { color: '#3f6a58', taper: [0.3, 0.9] }) +
      hard(
        smooth([[290, -350], [340, -380], [420, -330], [440, -270], [370, -250], [300, -270]], 5),
        '#3f6a58',
        12
      ) +
      `<circle cx="374" cy="-318" r="12" fill="#ffd35c" stroke="${INK}" stroke-width="6"/>` +
      `<path d="M430 -276l56 22m-56 -22l44 48" stroke="#b8321f" stroke-width="9"/>` +
      // neck and head in front of the shell, chin up
      rounded([[0, 60], [90, 110], [120, 260], [110, 390], [0, 410]], dark(coat, 0.1), 15) +
      [210, 270, 330]
        .map(y => line([[-90, y + 50], [0, y + 72], [90, y + 50]], 9, { color: dark(coat, 0.4) }))
        .join('') +
      rounded([[0, -116], [110, -96], [172, 0], [160, 120], [84, 196], [0, 210]], coat, 16) +
      fill([[-110, 120], [0, 100], [110, 120], [80, 186], [0, 202], [-80, 186]], light(coat, 0.5)) +
      line([[-140, 100], [-60, 138], [0, 130], [60, 138], [140, 100]], 14) +
      [[0, -70], [-52, -44], [52, -44]]
        .map(
          ([x, y]) =>
            `<path d="M${x - 22} ${y}L${x} ${y - 20}L${x + 22} ${y}L${x} ${y + 20}Z" fill="${dark(coat, 0.4)}"/>`
        )
        .join('') +
      both(side => `<circle cx="${side * 24}" cy="76" r="8" fill="${INK}"/>`) +
      eye(92, 14, 40, 27, traits.lit ?? '#ffd35c', 20, 8) +
      strokes([[[44, -18], [96, -42], [152, -18]]], 17)
    );
  },
  owl(coat, traits) {
    const face = light(coat, 0.55);
    return (
      both(side => flip(hard([[60, -190], [210, -350], [250, -130]], coat, 15), side)) +
      rounded([[0, -210], [150, -200], [262, -70], [270, 90], [190, 230], [0, 290]], coat) +
      both(
        side =>
          `<circle cx="${side * 112}" cy="-10" r="122" fill="${face}" stroke="${INK}" stroke-width="12"/>` +
          [30, 90, 150, 210, 270, 330]
            .map(a =>
              line(
                [
                  [side * 112 + Math.cos(a / 57.3) * 84, -10 + Math.sin(a / 57.3) * 84],
                  [side * 112 + Math.cos(a / 57.3) * 112, -10 + Math.sin(a / 57.3) * 112],
                ],
                9,
                { color: dark(coat, 0.2) }
              )
            )
            .join('') +
          `<circle cx="${side * 108}" cy="-10" r="66" fill="${traits.lit ?? '#ffb52e'}" stroke="${INK}" ` +
          `stroke-width="13"/><circle cx="${side * 104}" cy="-8" r="34" fill="${INK}"/>` +
          `<circle cx="${side * 104 - 12}" cy="-22" r="10" fill="#fff"/>`
      ) +
      hard(smooth([[0, 20], [40, 60], [0, 150], [-40, 60], [0, 20]], 4), traits.beak ?? '#c98a3a', 13) +
      strokes([[[30, -90], [120, -160], [220, -150]]], 30) +
      strokes([[[70, 200], [84, 240]], [[130, 170], [150, 214]], [[30, 220], [32, 262]]], 11, dark(coat, 0.4))
    );
  },
  crane(coat, traits) {
    const plume = traits.plume ?? '#fbfaf4';
    return (
      line([[-60, 520], [-170, 300], [-90, 90], [-20, -60]], 190, { taper: [1, 0.8], wobble: 0 }) +
      line([[-60, 520], [-170, 300], [-90, 90], [-20, -60]], 158, {
        color: plume,
        taper: [1, 0.8],
        wobble: 0,
      }) +
      hard([[60, -90], [430, -10], [60, 30]], traits.beak ?? '#c98a3a', 14) +
      line([[80, -30], [400, -10]], 10) +
      rounded(
        [[0, -190], [90, -170], [130, -60], [80, 50], [0, 70]].map(([x, y]) => [x, y]),
        plume,
        15
      ) +
      hard(
        smooth(
          [[-110, -120], [-50, -200], [50, -196], [104, -124], [40, -140], [-40, -140], [-110, -120]],
          4
        ),
        '#c8321f',
        12
      ) +
      `<circle cx="52" cy="-60" r="25" fill="${traits.lit ?? '#ffd35c'}" stroke="${INK}" ` +
      `stroke-width="11"/><circle cx="58" cy="-60" r="11" fill="${INK}"/>` +
      line([[-90, -20], [-60, 60], [-120, 200]], 34, { color: '#2d2a33' })
    );
  },
  firebird(coat, traits) {
    return (
      [-50, -25, 0, 25]
        .map((a, i) =>
          flame(-40 + i * 34, -190, 190 - Math.abs(i - 1.5) * 24, i % 2 ? '#ffb52e' : '#e0562c', a)
        )
        .join('') + HEADS.eagle(coat, { ...traits, plume: '#e8742c', beak: '#ffd35c' })
    );
  },
  bee(coat, traits) {
    const yellow = '#f0b83a';
    return (
      both(side =>
        flip(
          `<ellipse cx="300" cy="-190" rx="250" ry="116" transform="rotate(-28 300 -190)" ` +
            `fill="#eaf3f4" opacity=".9" stroke="${INK}" stroke-width="13"/>` +
            line([[110, -130], [460, -270]], 8) +
            line([[120, -110], [420, -150]], 8),
          side
        )
      ) +
      rounded([[0, -60], [120, -30], [170, 100], [120, 250], [0, 360]], yellow) +
      [20, 120, 220].map(q => line([[-150 + q * 0.16, q], [0, q + 24], [150 - q * 0.16, q]], 50)).join('') +
      hard([[-26, 340], [26, 340], [0, 450]], INK, 6) +
      rounded([[0, -230], [120, -210], [160, -110], [110, -20], [0, 0]], dark(yellow, 0.55)) +
      both(
        side =>
          `<ellipse cx="${side * 84}" cy="-130" rx="50" ry="66" fill="${traits.lit ?? '#b8321f'}" ` +
          `stroke="${INK}" stroke-width="12"/>` +
          `<ellipse cx="${side * 84 - 12}" cy="-154" rx="12" ry="18" fill="#fff" opacity=".8"/>` +
          line([[side * 40, -220], [side * 90, -320], [side * 160, -330]], 17)
      ) +
      fang(34, -40, 50, 22)
    );
  },
  goat(coat, traits) {
    return (
      both(side =>
        flip(
          hard(
            smooth(
              [
                [60, -200], [120, -330], [260, -380], [380, -250], [350, -80], [290, -130], [300, -240],
                [220, -280], [150, -180],
              ],
              6
            ),
            '#c9b48a',
            16
          ) +
            [[150, -300], [230, -340], [310, -300], [346, -210]]
              .map(([x, y]) => line([[x - 14, y + 44], [x + 6, y - 14]], 9))
              .join('') +
            hard(smooth([[150, -70], [300, -40], [290, 30], [150, 10]], 5), dark(coat, 0.12), 13),
          side
        )
      ) +
      rounded([[0, -220], [110, -210], [160, -90], [130, 60], [104, 200], [0, 260]], coat) +
      rounded([[0, 90], [70, 100], [96, 190], [60, 246], [0, 256]], light(coat, 0.4), 12) +
      both(side => `<ellipse cx="${side * 34}" cy="176" rx="14" ry="10" fill="${INK}"/>`) +
      line([[-40, 226], [0, 236], [40, 226]], 9) +
      hard([[-50, 250], [50, 250], [24, 350], [0, 420], [-24, 350]], light(coat, 0.55), 13) +
      eye(92, -40, 40, 22, traits.lit ?? '#e9b04a', 14, 15) +
      strokes([[[50, -80], [100, -108], [150, -90]]], 18)
    );
  },
  rat(coat, traits) {
    return (
      both(
        side =>
          `<circle cx="${side * 220}" cy="-190" r="122" fill="${coat}" stroke="${INK}" stroke-width="15"/>` +
          `<circle cx="${side * 218}" cy="-180" r="78" fill="#dba595"/>`
      ) +
      rounded([[0, -210], [130, -190], [220, -60], [200, 70], [100, 190], [0, 270]], coat) +
      rounded([[0, 110], [60, 120], [84, 190], [40, 256], [0, 266]], light(coat, 0.45), 11) +
      rounded([[0, 120], [38, 126], [34, 166], [0, 184]], '#c8705d', 9) +
      hard([[-34, 236], [34, 236], [30, 316], [-30, 316]], '#fffaf0', 10) +
      line([[0, 240], [0, 310]], 7) +
      strokes([[[90, 170], [250, 130]], [[90, 196], [260, 196]], [[86, 220], [240, 262]]], 7) +
      eye(104, -30, 42, 26, traits.lit ?? '#d9442c', 18, 12) +
      strokes([[[56, -70], [110, -100], [170, -86]]], 20)
    );
  },
  walrus(coat, traits) {
    const muzzle = light(coat, 0.42);
    return (
      rounded([[0, -240], [150, -220], [262, -90], [290, 70], [240, 210], [0, 270]], coat) +
      both(side =>
        flip(
          hard(
            smooth([[60, 150], [130, 150], [140, 330], [96, 480], [70, 330], [60, 150]], 5),
            '#fbf3dc',
            14
          ),
          side
        )
      ) +
      both(
        side =>
          `<ellipse cx="${side * 94}" cy="116" rx="116" ry="88" fill="${muzzle}" ` +
          `stroke="${INK}" stroke-width="13"/>` +
          [[60, 90], [110, 80], [150, 110], [80, 130], [124, 140]]
            .map(
              ([x, y]) =>
                `<circle cx="${side * x}" cy="${y}" r="7" fill="${INK}"/>` +
                line([[side * x, y], [side * (x + 74), y + 40]], 6)
            )
            .join('')
      ) +
      rounded([[0, 20], [56, 28], [48, 74], [0, 90]], INK, 6) +
      eye(120, -60, 34, 20, traits.lit ?? '#e9b04a', 12, 11) +
      strokes([[[64, -96], [124, -124], [190, -100]]], 22) +
      shine(coat, [[-140, -180], [-40, -216], [60, -212]])
    );
  },
  lizard(coat, traits) {
    return (
      [-3, -2, -1, 0, 1, 2, 3]
        .map(i =>
          hard(
            [
              [i * 74 - 40, -150 + Math.abs(i) * 26], [i * 96, -350 + Math.abs(i) * 44],
              [i * 74 + 40, -150 + Math.abs(i) * 26],
            ],
            traits.lit ?? '#ff8a3a',
            13
          )
        )
        .join('') + HEADS.snake(coat, traits)
    );
  },
  fish(coat, traits) {
    return (
      both(side =>
        flip(
          hard(
            [[180, -60], [420, -190], [380, -20], [440, 90], [330, 110], [200, 130]],
            dark(coat, 0.2),
            15
          ) +
            line([[210, 0], [400, -130]], 9) +
            line([[220, 60], [390, 60]], 9),
          side
        )
      ) +
      hard([[-70, -180], [-30, -360], [30, -300], [80, -380], [90, -170]], dark(coat, 0.2), 14) +
      rounded([[0, -220], [150, -190], [246, -50], [240, 120], [150, 240], [0, 270]], coat) +
      rounded([[0, 100], [120, 96], [180, 140], [110, 210], [0, 226]], '#f0b7a2', 13) +
      line([[-170, 150], [0, 164], [170, 150]], 12) +
      both(
        side =>
          `<circle cx="${side * 140}" cy="-40" r="66" fill="#f6f1d8" stroke="${INK}" stroke-width="13"/>` +
          `<circle cx="${side * 148}" cy="-34" r="30" fill="${INK}"/>`
      ) +
      both(side =>
        [[40, -130], [90, -110], [30, -60], [60, 30], [20, 40]]
          .map(
            ([x, y]) =>
              `<path d="M${side * x - 22} ${y}q22 30 44 0" fill="none" stroke="${dark(coat, 0.4)}" stroke-width="9"/>`
          )
          .join('')
      )
    );
  },
};
