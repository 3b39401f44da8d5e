// The words of an effect's line: "rain needles thrice row frost".

// dark: the ink of its body; dye: its colour; light: its heart; glow: what shines; bit: what flies off
export const DYE = {
  ink: { dark: '#1c1a1d', dye: '#5b5350', light: '#fff4d6', glow: '#ff8a3a' },
  gold: { dark: '#5a3208', dye: '#e0a63a', light: '#fff3c4', glow: '#ffb347', bit: 'sparks' },
  fire: { dark: '#4a120c', dye: '#e2502a', light: '#ffe08a', glow: '#ff7a2a', bit: 'flames' },
  frost: { dark: '#173f69', dye: '#8cc4e6', light: '#f2fbff', glow: '#6fbdf0', bit: 'snow' },
  poison: { dark: '#22331a', dye: '#7d9b3a', light: '#e6f29a', glow: '#9ad04a', bit: 'bubbles' },
  jade: { dark: '#123f2a', dye: '#4fae7c', light: '#e9fbe4', glow: '#7fe0a0', bit: 'leaves' },
  thunder: { dark: '#35184a', dye: '#9a5cc0', light: '#f6eaff', glow: '#b58aff', bit: 'bolts' },
  rose: { dark: '#6a1f33', dye: '#e08aa0', light: '#fff0f2', glow: '#ff9fb4', bit: 'petals' },
  blood: { dark: '#2b0a0a', dye: '#b8321f', light: '#ffd9c0', glow: '#ff5a3a', bit: 'drops' },
};

// tail: frames behind the last strike; k: size
export const WEIGHT = {
  touch: { tail: 9, k: 0.7 },
  light: { tail: 10, k: 0.8 },
  normal: { tail: 13, k: 1 },
  heavy: { tail: 18, k: 1.25 },
};

// the points that an effect fills: a card, a row of three, a column of two, a whole side
export const AREA = { one: [150, 170], row: [540, 170], column: [150, 350], all: [560, 370] };
// where the cards of an area stand
export const SPOTS = {
  one: [[0, 0]],
  column: [[0, 91], [0, -91]],
  row: [[-192, 0], [0, 0], [192, 0]],
  all: [-192, 0, 192].flatMap(x => [[x, 91], [x, -91]]),
};

// pic and size of what falls, flies or rises; own: painted in its own colours;
// sharp: points along its way; upright: doesn't tumble; dye: unless the line says another
export const THINGS = {
  needles: { pic: 'needle', k: 1.1, dye: 'ink', sharp: true },
  petals: { pic: 'petal', k: 0.8, dye: 'rose' },
  leaves: { pic: 'leaf', k: 0.7, dye: 'jade' },
  blades: { pic: 'blade', k: 0.8, dye: 'ink', sharp: true },
  arrows: { pic: 'shaft', k: 0.8, dye: 'ink', sharp: true, own: true },
  feathers: { pic: 'feather', k: 0.7, dye: 'ink' },
  flames: { pic: 'flame', k: 0.5, dye: 'fire', own: true, upright: true },
  snow: { pic: 'flake', k: 0.5, dye: 'frost' },
  shards: { pic: 'shard', k: 0.6, dye: 'frost', sharp: true },
  stones: { pic: 'stone', k: 0.8, dye: 'ink', sharp: true, own: true },
  drops: { pic: 'drop', k: 0.6, dye: 'poison', upright: true },
  bubbles: { pic: 'bubble', k: 0.6, dye: 'poison' },
  papers: { pic: 'paper', k: 0.5, dye: 'gold', own: true },
  notes: { pic: 'note', k: 0.8, dye: 'jade' },
  coins: { pic: 'coin', k: 0.7, dye: 'gold', own: true },
  sparks: { pic: 'spark', k: 1.2, dye: 'gold', sharp: true },
  bolts: { pic: 'bolt', k: 0.3, dye: 'thunder', sharp: true },
};
export const colourOf = (thing, otherwise) => (thing.own ? '#ffffff' : otherwise);
