// The interface's colours. A set of tones runs from light to dark.

export const INK = '#12323D';
export const WHITE = '#FFFFFF';

/**
 * `ink` and `night` are single colours, the others are lists of two to four. `shaded` takes the
 * first two as light and shade; a third, where there is one, serves for dark lines. Check a list's
 * length before using index 2 or 3. Recolouring compares the hex text exactly, so case matters,
 * and drawings that write a value out by hand don't follow a change made here.
 */
export const TONES = {
  ink: INK,
  night: '#0D2A35',
  sail: ['#FFF4DC', '#F5E2BC', '#E2C48F', '#B98F57'],
  bamboo: ['#F6D06E', '#DDA441', '#9A6526'],
  mango: ['#FFC63F', '#FF9A1F', '#A94F08'],
  lagoon: ['#2BCBC1', '#0EA2A5', '#0A5C69'],
  coral: ['#FF7361', '#EC4137', '#931C22'],
  palm: ['#86D94B', '#4FB138', '#22692A'],
  sky: ['#57BEFF', '#2190E8', '#0E4B8E'],
  orchid: ['#C685FF', '#9552E8', '#50229A'],
  stone: ['#C3CDCB', '#94A5A7', '#4B5E64'],
  wood: ['#C98A4B', '#96592B'],
  bone: ['#FFF6E0', '#DCC79C'],
  steel: ['#DCE6E6', '#9DB0B4'],
  skin: ['#F2B27C', '#D98B55'],
  leather: ['#B9703A', '#83481F'],
  straw: ['#FFDF86', '#DDA542'],
  clay: ['#E8925E', '#B85F38'],
  iron: ['#9AA7B8', '#66738A'],
  coal: ['#5D5A70', '#38354A'],
  fur: ['#B4BDD0', '#7F89A6'],
  ember: ['#FF8A3C', '#D6421F'],
  chitin: ['#F2A544', '#B9661F'],
  obsidian: ['#7A5CA8', '#41305F'],
  venom: ['#B4E23A', '#5E9C1F'],
  jungle: ['#4FB957', '#2F8F4C', '#1C6238'],
  spark: ['#FFE35A', '#FFB01F'],
  pink: ['#FF8FB1', '#DB4F80'],
};

/**
 * These are the same lists as in TONES, not copies, and the five chosen have three tones apiece.
 */
export const RARITY_TONES = {
  common: TONES.stone,
  uncommon: TONES.palm,
  rare: TONES.sky,
  epic: TONES.orchid,
  legendary: TONES.mango,
};
/**
 * Has the same keys as RARITY_TONES, so one rarity name finds an entry in both; a new rarity needs
 * a line in each. These are paler pairs, again with the light tone first.
 */
export const RARITY_FACES = {
  common: ['#EEF2EF', '#D5DEDB'],
  uncommon: ['#E6F7D2', '#C3E6A4'],
  rare: ['#DDF0FF', '#ABD6F8'],
  epic: ['#F0E3FF', '#D3B5F5'],
  legendary: ['#FFF6CF', '#FFD877'],
};

/**
 * Blends channel by channel: share 0 gives `from`, 1 gives `to`. Black to white at 0.5 gives 127.5
 * per channel, rounded to 128, so #808080. Both colours must be written as # and six digits, and
 * the share must lie between 0 and 1 for the channels to stay within two digits.
 */
export function mix(from, to, share) {
  const channels = (color) => [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16));
  const mixed = channels(from).map((value, i) => Math.round(value + (channels(to)[i] - value) * share));
  // Without the padding a channel below 16 would give one digit and shift those after it: 10 has
  // to become 0A. Upper case matches the way the tones above are written.
  return (
    '#' +
    mixed
      .map((value) => value.toString(16).padStart(2, '0'))
      .join('')
      .toUpperCase()
  );
}
