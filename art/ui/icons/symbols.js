// Symbols; the white ones may be tinted freely.

import { INK, TONES, WHITE } from '../drawing/colors.js';
import { circle, polygon, rect } from '../drawing/paths.js';
import { flat, mark, markLine, shaded, stroke, symbolLine } from '../drawing/shapes.js';

/**
 * Gives the one-shape lists that SYMBOLS uses as its up and down icons; the rest of SYMBOLS are
 * literal lists, ordered from back to front. The arrow is a constant, so it must stay above
 * SYMBOLS, which calls it while the module loads. Any true value of up gives the upward arrow. The
 * downward one has the same points with y replaced by 96 - y, so the notch at 50 becomes 46 and
 * the tip at 12 becomes 84; change both strings together.
 */
const badgeArrow = (tones, up) => [
  shaded(
    up
      ? polygon('48,12,6 84,50,6 64,50,4 64,84,6 32,84,6 32,50,4 12,50,6')
      : polygon('48,84,6 84,46,6 64,46,4 64,12,6 32,12,6 32,46,4 12,46,6'),
    tones,
  ),
];

/**
 * The order in a list is the paint order: the shackle of lock comes first, so its ends at y 46
 * vanish behind the body, which starts at 42. Pairs are balanced around the middle at 48: the bars
 * of pause span 22 to 41 and 55 to 74, those of equal 26 to 42 and 54 to 70. In speed2 the second
 * triangle starts at x 48, where the first one ends. The check passes its own green to symbolLine,
 * so it is not one of the white symbols. Of these names, index.js keeps auto out of SHOWN_ICONS.
 */
export const SYMBOLS = {
  pause: [flat(rect(22, 16, 19, 64, 7), WHITE), flat(rect(55, 16, 19, 64, 7), WHITE)],
  sound: [
    shaded(polygon('10,36,4 28,36,2 52,14,4 52,82,4 28,60,2 10,60,4'), TONES.bamboo),
    symbolLine('M64 36Q72 48 64 60M76 24Q94 48 76 72', 7),
  ],
  music: [
    shaded('M32 20L82 8V66A14 12 0 1 1 72 55V28L42 35V74A14 12 0 1 1 32 63Z', TONES.bamboo),
  ],
  play: [flat(polygon('26,12,8 82,48,8 26,84,8'), WHITE)],
  speed2: [flat(polygon('10,18,6 48,48,6 10,78,6'), WHITE), flat(polygon('48,18,6 88,48,6 48,78,6'), WHITE)],
  auto: [
    symbolLine('M78 40A32 32 0 0 0 22 32M18 56A32 32 0 0 0 74 64', 11),
    flat(polygon('12,18,3 34,38,3 10,44,3'), WHITE),
    flat(polygon('84,78,3 62,58,3 86,52,3'), WHITE),
  ],
  close: [symbolLine('M24 24L72 72M72 24L24 72', 15)],
  back: [symbolLine('M54 18L24 48L54 78M26 48H78', 14)],
  check: [symbolLine('M18 50L40 72L78 26', 15, '#8FEA55')],
  plus: [symbolLine('M48 18V78M18 48H78', 15)],
  minus: [symbolLine('M18 48H78', 15)],
  info: [flat(circle(48, 20, 9), WHITE), flat(rect(38, 38, 20, 44, 8), WHITE)],
  lock: [
    stroke('M30 46V32C30 10 66 10 66 32V46', TONES.steel[1], 10),
    shaded(rect(16, 42, 64, 44, 10), TONES.bamboo),
    mark(circle(48, 60, 7.5), INK),
    mark(rect(44, 60, 8, 16, 4), INK),
  ],
  hand: [
    flat(
      'M30 52V24C30 15 42 15 42 24V18C42 9 54 9 54 18V24C54 16 66 16 66 25V34C66 27 77 27 77 36V60C77 78 66 88 52 88C40 88 33 82 27 73L14 54C10 46 19 41 25 47Z',
      WHITE,
    ),
    markLine('M42 24V44M54 24V44M66 34V46', '#B8CBCB', 4),
  ],
  up: badgeArrow(TONES.palm, 1),
  down: badgeArrow(TONES.coral, 0),
  equal: [shaded(rect(14, 26, 68, 16, 6), TONES.stone), shaded(rect(14, 54, 68, 16, 6), TONES.stone)],
  offline: [
    stroke('M8 38C30 14 66 14 88 38', WHITE, 12),
    stroke('M24 56C38 42 58 42 72 56', WHITE, 12),
    flat(circle(48, 76, 10), WHITE),
    stroke('M64 62L88 86M88 62L64 86', TONES.coral[0], 12, { key: 3 }),
  ],
  gamepad: [
    shaded('M28 24H68C84 24 92 44 90 64C88 82 74 82 66 68H30C22 82 8 82 6 64C4 44 12 24 28 24Z', [WHITE, '#C9D8D9']),
    mark(polygon('27,34,2 34,34,2 34,41,1 41,41,2 41,48,2 34,48,1 34,55,2 27,55,2 27,48,1 20,48,2 20,41,2 27,41,1', 2), INK),
    mark(circle(62, 50, 5.5), TONES.coral[0]),
    mark(circle(73, 39, 5.5), TONES.lagoon[1]),
  ],
  point: [
    shaded(
      'M38 50V14C38 2 56 2 56 14V40C58 36 68 37 69 44C72 40 81 42 81 49C85 47 92 50 91 57V66C91 82 80 92 64 92H56C46 92 40 87 34 79L17 58C11 49 21 41 30 48Z',
      [WHITE, '#CFE0DF'],
    ),
    markLine('M56 42V56M69 46V58M81 51V60', '#8FA9AC', 4),
  ],
};
