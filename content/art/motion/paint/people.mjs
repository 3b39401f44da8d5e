// People who belong to one figure only; heroes and enemies have pictures of their own.
import { heroTraits } from '../../draw/hero.mjs';
import { whole } from '../../draw/portraits.mjs';

export const PEOPLE = {
  // the old man of the fishing activity, seated, 400 x 560
  fisher: () => [
    400,
    560,
    whole(
      400,
      560,
      heroTraits('钓叟', {
        quality: 4,
        beast: '',
        sex: 'male',
        age: 'old',
        hat: 'bamboo',
        dress: 'straw',
        pose: 'sit',
        arm: '',
        robe: 'celadon',
      })
    ),
  ],
  rod: () => [
    300,
    200,
    '<path d="M4 196Q160 120 296 6" fill="none" stroke="#1c1a1d" stroke-width="8" stroke-linecap="round"/>' +
      '<path d="M4 196Q160 120 296 6" fill="none" stroke="#a8742c" stroke-width="4.5" stroke-linecap="round"/>' +
      '<path d="M40 178L52 170M92 150L104 142M150 114L162 104" stroke="#4a2e0e" stroke-width="7"/>',
  ],
  thread: () => [6, 220, '<path d="M3 0V220" stroke="#f4efe0" stroke-width="2"/>'],
  float: () => [
    26,
    44,
    '<path d="M13 0V12" stroke="#1c1a1d" stroke-width="3"/><path d="M13 8Q25 16 23 28Q20 40 13 42Q6 40 3 28Q1 16 13 8Z" fill="#f4efe0" stroke="#1c1a1d" stroke-width="2.5"/>' +
      '<path d="M13 8Q25 16 23 26H3Q1 16 13 8Z" fill="#b8321f"/>',
  ],
  raft: () => [
    360,
    70,
    [0, 1, 2, 3]
      .map(
        i =>
          `<path d="M${8 + i * 5} ${14 + i * 12}H${352 - i * 5}" stroke="#1c1a1d" ` +
          `stroke-width="16" stroke-linecap="round"/>` +
          `<path d="M${8 + i * 5} ${13 + i * 12}H${352 - i * 5}" ` +
          `stroke="${['#b79a5a', '#a88a4c', '#97793f', '#7d6233'][i]}" ` +
          `stroke-width="11" stroke-linecap="round"/>`
      )
      .join('') + '<path d="M70 6V62M290 6V62" stroke="#5a3b1c" stroke-width="7"/>',
  ],
};
