// Icons of food and materials.

import { INK, TONES, WHITE } from '../drawing/colors.js';
import { circle, ellipse, polygon, rect } from '../drawing/paths.js';
import { flat, gleam, group, mark, markLine, shaded, stroke } from '../drawing/shapes.js';

/**
 * Layers plain shapes into icons that other drawings shrink or recolour. Parts that overlap in the
 * same colour, like the berries, need a `key` to stay apart. Openings are marks in ink, as in the
 * key and the rope, not holes. In `chest` the metal bands cover the dark seam, so two ink marks
 * draw it again across them, and the lock goes on top. In `bandage` the heart is a mark at scale
 * 0.29, moved by 34 so that its middle lands at 34 + 48 * 0.29 = 47.9. The drop on `barrel` keeps
 * a shade of normal width, because groups divide the reach by their scale: 5 / 0.4 = 12.5.
 */
export const GOODS = {
  coconut: [
    shaded(circle(48, 50, 37), ['#9A5F33', '#6B3C1B']),
    mark(circle(48, 46, 30), WHITE),
    mark(ellipse(48, 48, 24, 23), '#E4F3EF'),
    mark(ellipse(50, 52, 18, 15), '#BFE7E2'),
    gleam(ellipse(40, 42, 7, 4), 0.95),
  ],
  banana: [
    shaded('M20 12L32 10C32 40 50 60 84 60C88 66 86 74 80 78C44 92 12 58 20 12Z', ['#FFE04F', '#F0AC1E']),
    mark('M20 12L32 10L32 20L20 22Z', '#6B4A1B'),
    markLine('M27 26C30 52 50 70 80 69', '#D48F14', 4),
  ],
  fish: [
    shaded(polygon('70,48,2 92,26,5 86,48,4 92,70,5'), TONES.sky),
    shaded('M6 50C16 28 36 20 54 26C66 30 74 40 78 48C74 58 66 68 54 72C36 78 16 70 6 50Z', TONES.sky),
    mark('M6 50C16 60 36 66 78 48C74 58 66 68 54 72C36 78 16 70 6 50Z', WHITE, 0.65),
    mark(circle(26, 42, 6.5), WHITE),
    mark(circle(25, 42, 3.5), INK),
    markLine('M42 34C48 42 48 54 42 62', TONES.sky[2], 4),
  ],
  berries: [
    stroke('M48 14C46 24 38 30 32 40M48 14C52 26 60 30 64 42', TONES.palm[2], 6),
    shaded(polygon('48,14,2 66,2,8 84,12,2 66,26,8'), TONES.palm),
    shaded(circle(30, 54, 19), TONES.coral),
    shaded(circle(66, 56, 19), TONES.coral, { key: 2 }),
    shaded(circle(48, 72, 18), TONES.coral, { key: 2 }),
    gleam(circle(24, 47, 4.5)),
    gleam(circle(60, 49, 4.5)),
    gleam(circle(42, 66, 4.5)),
  ],
  mushroom: [
    shaded('M36 46H60C58 62 64 74 66 84H30C32 74 38 62 36 46Z', TONES.bone),
    shaded('M8 50C8 24 26 10 48 10C70 10 88 24 88 50C88 58 8 58 8 50Z', TONES.ember),
    gleam(ellipse(34, 28, 12, 7), 0.6),
  ],
  soup: [
    flat(polygon('58,4,2 66,4,2 54,40,2 48,40,2'), TONES.wood[0]),
    shaded('M6 44H90C90 70 74 86 48 86C22 86 6 70 6 44Z', ['#B4723D', '#7C4520']),
    flat(ellipse(48, 44, 42, 11), '#7C4520'),
    mark(ellipse(48, 44, 35, 7.5), '#FFB03B'),
    mark(circle(36, 43, 5), TONES.palm[1]),
    mark(circle(58, 45, 5), TONES.coral[0]),
  ],
  meat: [
    shaded('M12 48C8 26 28 12 50 14C74 16 90 34 86 54C82 74 62 84 44 80C26 78 14 66 12 48Z', ['#F0685A', '#B8322F']),
    mark('M22 46C22 32 36 22 52 24C66 26 76 36 74 50C64 40 38 36 22 46Z', '#FFB3A4', 0.7),
    flat(circle(56, 50, 12), TONES.bone[0], { key: 0 }),
    mark(circle(57, 51, 6), TONES.coral[2], 0.55),
  ],
  log: [
    group(
      { rot: -24 },
      shaded(rect(14, 30, 72, 36, 6), TONES.wood),
      markLine('M34 40H66M42 52H78', '#7A451B', 4),
      shaded(ellipse(18, 48, 13, 18), ['#FFD9A0', '#DDA866'], { key: 2 }),
      markLine(ellipse(18, 48, 6, 9), '#A86E35', 3.5),
    ),
  ],
  stone: [
    shaded(polygon('10,62,6 24,30,6 50,16,6 78,28,6 90,60,6 74,80,6 24,82,6'), TONES.stone),
    mark(polygon('24,30,4 50,16,4 56,40,2 34,50,2'), WHITE, 0.45),
    mark(polygon('56,40,2 78,28,4 90,60,4 66,64,2'), '#7F9194', 0.5),
  ],
  rope: [
    shaded(ellipse(46, 50, 37, 33), ['#F1D190', '#C89450']),
    mark(ellipse(46, 50, 14, 11), INK),
    markLine(ellipse(46, 50, 26, 22), '#A87436', 4),
    stroke('M74 68C82 72 86 78 88 86', '#E5BD75', 10),
    markLine('M16 34L24 40M46 17V27M74 34L67 40M14 62L23 58M46 83V73', '#A87436', 4),
  ],
  leaf: [
    shaded('M14 84C8 44 30 12 86 10C88 62 60 88 14 84Z', TONES.palm),
    markLine('M14 84C30 60 46 42 68 26M34 60L32 42M48 46L48 30M40 56L58 58M54 42L70 44', TONES.palm[2], 4.5),
  ],
  cloth: [
    shaded('M30 34L84 16C92 34 92 54 86 74L36 88Z', TONES.sail),
    mark('M60 24L84 16C92 34 92 54 86 74L62 81C68 62 68 42 60 24Z', TONES.sail[2], 0.6),
    markLine('M50 30C56 48 56 66 50 82', TONES.lagoon[0], 7),
    shaded(ellipse(28, 61, 20, 27), TONES.sail, { key: 2.5 }),
    markLine('M28 61C28 54 36 56 36 64C36 74 20 74 20 60C20 46 38 44 42 56', TONES.sail[3], 4),
  ],
  bone: [
    group(
      { rot: 45 },
      flat(circle(38, 14, 10), TONES.bone[0]),
      flat(circle(58, 14, 10), TONES.bone[0]),
      flat(circle(38, 82, 10), TONES.bone[0]),
      flat(circle(58, 82, 10), TONES.bone[0]),
      flat(rect(40, 14, 16, 68, 4), TONES.bone[0]),
      mark(rect(50, 24, 6, 48, 3), TONES.bone[1]),
    ),
  ],
  feather: [
    stroke('M14 86L40 56', TONES.bone[0], 6),
    shaded('M26 72C20 36 44 10 86 8C88 46 66 74 26 72Z', TONES.coral),
    mark('M86 8C88 46 66 74 26 72Z', '#FFC63F'),
    markLine('M26 72L70 26', INK, 3.5),
  ],
  claw: [
    stroke('M60 66L78 86', TONES.coral[1], 16),
    shaded('M70 74C50 88 18 78 10 52C6 34 14 16 30 8C30 22 36 32 46 38C50 26 60 16 76 16C92 32 92 58 70 74Z', TONES.coral),
    mark(polygon('30,30,2 40,34,2 30,42,2', 2), WHITE),
    markLine('M46 38C48 46 46 54 40 58', TONES.coral[2], 4),
    mark(circle(66, 40, 5), WHITE, 0.5),
    mark(circle(74, 52, 3), WHITE, 0.5),
  ],
  potion: [
    shaded('M36 32V18H60V32C78 40 84 52 82 66C80 80 68 88 48 88C28 88 16 80 14 66C12 52 18 40 36 32Z', ['#E6FAF6', '#A4D9D6']),
    mark('M20 56H76C80 74 68 82 48 82C28 82 16 74 20 56Z', TONES.coral[0]),
    mark('M48 82C68 82 80 74 76 56H62C64 70 58 78 48 82Z', TONES.coral[1]),
    flat(rect(33, 8, 30, 14, 5), TONES.wood[0]),
    gleam(circle(34, 66, 5), 0.8),
    gleam(circle(46, 72, 3), 0.8),
  ],
  bandage: [
    group(
      { rot: -38 },
      shaded(rect(4, 32, 88, 32, 14), TONES.bone),
      mark(rect(32, 32, 32, 32), '#EBD6A6'),
      group(
        { x: 34, y: 34, s: 0.29 },
        mark(
          'M48 83C22 64 10 50 10 34C10 20 20 12 30 12C38 12 45 17 48 24C51 17 58 12 66 12C76 12 86 20 86 34C86 50 74 64 48 83Z',
          TONES.coral[1],
        ),
      ),
      mark(circle(18, 48, 2.6), TONES.bone[1]),
      mark(circle(78, 48, 2.6), TONES.bone[1]),
    ),
  ],
  key: [
    group(
      { rot: 45 },
      shaded(rect(42, 40, 12, 48, 4), TONES.bamboo),
      flat(rect(52, 66, 14, 9, 3), TONES.bamboo[0]),
      flat(rect(52, 79, 11, 9, 3), TONES.bamboo[0]),
      shaded(circle(48, 26, 21), TONES.bamboo),
      mark(circle(48, 26, 9), INK),
    ),
  ],
  chest: [
    shaded(rect(8, 40, 80, 44, 6), TONES.wood),
    shaded('M8 44V34C8 20 18 12 30 12H66C78 12 88 20 88 34V44Z', ['#DB9C58', '#A4662F'], { key: 0 }),
    flat(rect(8, 40, 80, 7, 2), INK),
    flat(rect(18, 12, 10, 72, 2), TONES.bamboo[1]),
    flat(rect(68, 12, 10, 72, 2), TONES.bamboo[1]),
    mark(rect(18, 40, 10, 7), INK),
    mark(rect(68, 40, 10, 7), INK),
    flat(rect(37, 34, 22, 24, 6), TONES.bamboo[0], { key: 2.5 }),
    mark(circle(48, 45, 4), INK),
    mark(rect(46, 45, 4, 8, 2), INK),
  ],
  barrel: [
    shaded('M20 14H76C88 36 88 62 76 86H20C8 62 8 36 20 14Z', TONES.wood),
    markLine('M34 30C28 44 28 58 34 78M62 30C68 44 68 58 62 78', '#7A451B', 4),
    flat('M14 30H82L85 40H11Z', TONES.steel[1], { key: 2 }),
    flat('M11 62H85L82 72H14Z', TONES.steel[1], { key: 2 }),
    flat(ellipse(48, 15, 30, 9), '#7A451B', { key: 2 }),
    mark(ellipse(48, 15, 24, 6), TONES.sky[0]),
    group(
      { x: 29, y: 31, s: 0.4 },
      shaded('M48 8C62 29 79 42 79 59A31 28 0 0 1 17 59C17 42 34 29 48 8Z', TONES.sky),
      gleam('M27 58C27 49 33 42 38 37C42 34 44 38 41 41C36 46 34 52 34 59C34 64 27 64 27 58Z', 0.6),
    ),
  ],
};
