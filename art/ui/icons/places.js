// Icons of the places and screens that the player can go to.

import { INK, TONES, WHITE } from '../drawing/colors.js';
import { circle, polygon, rect, star } from '../drawing/paths.js';
import { flat, group, mark, markLine, shaded, shaft, stroke } from '../drawing/shapes.js';

/**
 * Maps each icon name to a list of shapes, ordered from back to front: the door of home follows
 * its wall, and a swap would hide it. All is built once on import, then index.js spreads it into
 * ICONS, where a later set with the same name wins. Details repeat the numbers of the shape
 * beneath, so move both together: the folds of map lie at x 34 and 62 in the sheet and in the
 * shadow on its middle panel. In wheel, four 92 px bars through the centre make eight handles, and
 * 42 px spokes just span the hole of radius 21.
 */
export const PLACES = {
  map: [
    shaded(polygon('8,22,5 34,12,3 62,24,3 88,14,5 88,74,5 62,84,3 34,72,3 8,82,5'), TONES.sail, {
      in: [mark('M0 60C10 50 22 62 34 56V90H0Z', TONES.lagoon[0]), mark('M34 56C44 60 52 74 62 72V90H34Z', TONES.lagoon[1])],
    }),
    mark('M34 12L62 24V84L34 72Z', TONES.sail[3], 0.35),
    markLine('M20 40L28 36M36 40L44 46M50 50L56 48', INK, 5),
    stroke('M64 38L78 52M78 38L64 52', TONES.coral[1], 7),
  ],
  // A stage's own map: where its beasts and its stars are.
  surroundings: [
    shaded(polygon('4,20,5 32,11,3 60,21,3 88,12,5 88,78,5 60,87,3 32,77,3 4,86,5'), ['#B4DD72', '#86B94C'], {
      in: [
        mark('M0 68C20 56 36 76 56 68C70 62 80 70 96 64V96H0Z', TONES.lagoon[0]),
        markLine('M14 14C18 34 44 30 42 50C41 58 36 64 34 72', '#FFEFC4', 12),
        mark('M32 8L60 18V90L32 80Z', INK, 0.1),
      ],
    }),
    flat(circle(72, 28, 20), TONES.coral[1], { key: 2 }),
    mark('M57 20L70 27L69 34C62 35 58 29 57 20ZM87 20L74 27L75 34C82 35 86 29 87 20Z', TONES.spark[0]),
    flat(star(68, 72, 22, 0.5, 5, -90, 4), TONES.spark[0], { key: 2 }),
  ],
  backpack: [
    stroke('M34 20C34 6 62 6 62 20', TONES.leather[1], 8),
    shaded('M18 40C18 24 30 16 48 16C66 16 78 24 78 40V76A10 10 0 0 1 68 86H28A10 10 0 0 1 18 76Z', ['#EBA24B', '#BD6E22']),
    shaded(rect(10, 50, 14, 26, 6), ['#D98B36', '#9F5716']),
    shaded(rect(72, 50, 14, 26, 6), ['#D98B36', '#9F5716']),
    shaded('M20 40C20 28 30 19 48 19C66 19 76 28 76 40V48A6 6 0 0 1 70 54H26A6 6 0 0 1 20 48Z', ['#FFC46B', '#DF8F36'], {
      key: 2,
    }),
    shaded(rect(30, 60, 36, 20, 6), ['#F3B055', '#C47A2A'], { key: 2 }),
    flat(rect(42, 46, 12, 18, 4), TONES.bone[0], { key: 2 }),
  ],
  camp: [
    stroke('M26 84V50M70 84V50', TONES.wood[1], 9),
    shaded(rect(28, 50, 40, 34, 2), ['#D99A57', '#A4662F']),
    mark(rect(41, 60, 16, 24, 3), '#4C2A14'),
    shaded(polygon('48,8,5 90,50,5 82,58,4 14,58,4 6,50,5'), ['#FFD873', '#DDA23A']),
    markLine('M48 22L42 50M56 30L62 50M36 34L26 50', '#B97A22', 4),
  ],
  build: [
    group(
      { rot: 40 },
      shaft('M48 36V88', 11),
      shaded(polygon('22,12,5 66,12,4 76,22,6 76,36,4 22,36,5'), TONES.steel),
      mark(rect(40, 12, 12, 24), TONES.steel[1], 0.7),
    ),
  ],
  craft: [
    group(
      { rot: -42 },
      shaft('M48 40V88', 10),
      shaded(rect(26, 12, 44, 26, 5), ['#D99A57', '#A4662F']),
      markLine('M34 20V30M62 20V30', '#7A451B', 4),
    ),
    group(
      { rot: 42 },
      shaft('M48 40V88', 10),
      shaded('M30 14H58C70 14 76 24 76 38C68 32 62 34 58 38H38C32 38 30 34 30 30Z', TONES.steel),
    ),
  ],
  quests: [
    shaded(rect(18, 12, 60, 72, 6), TONES.sail),
    shaded(rect(10, 8, 76, 15, 7), TONES.bamboo),
    shaded(rect(10, 73, 76, 15, 7), TONES.bamboo),
    markLine('M30 36H38M48 36H66M48 50H66M48 62H60', INK, 6),
    markLine('M27 50L32 55L40 45', TONES.palm[1], 6),
  ],
  letter: [
    group(
      { rot: 38 },
      shaded('M34 30C26 36 22 42 22 50V82A8 8 0 0 0 30 90H66A8 8 0 0 0 74 82V50C74 42 70 36 62 30Z', ['#A8EDE4', '#55BDB9']),
      shaded(rect(34, 14, 28, 18, 3), ['#8BDED7', '#45AAA8']),
      shaded(rect(38, 4, 20, 13, 4), TONES.wood),
      shaded(rect(34, 44, 28, 38, 6), TONES.sail, { key: 2 }),
      markLine('M41 56H55M41 66H55', TONES.coral[1], 5),
    ),
  ],
  friends: [
    shaded(circle(66, 32, 15), ['#E9A56C', '#C07743']),
    shaded('M44 84C44 62 54 52 66 52C80 52 90 62 90 84Z', TONES.lagoon),
    shaded(circle(36, 34, 19), TONES.skin, { key: 2.5 }),
    shaded('M6 88C6 66 18 56 36 56C54 56 66 66 66 88Z', TONES.coral, { key: 2.5 }),
  ],
  shop: [
    shaded(rect(16, 40, 64, 46, 4), ['#D99A57', '#A4662F']),
    mark(rect(46, 56, 24, 30, 2), '#4C2A14'),
    mark(rect(24, 56, 16, 14, 2), '#FFE7A8'),
    shaded(
      'M12 14H84L90 40C90 50 76 50 76 40C76 50 62 50 62 40C62 50 48 50 48 40C48 50 34 50 34 40C34 50 20 50 20 40C20 50 6 50 6 40Z',
      [WHITE, '#D9E6E4'],
    ),
    mark('M26 14H40L34 40C34 48 20 48 20 40ZM56 14H70L76 40C76 48 62 48 62 40Z', TONES.coral[0]),
  ],
  settings: [shaded(star(48, 48, 42, 0.78, 8, -90, 6), TONES.stone), mark(circle(48, 48, 15), INK)],
  home: [
    shaded(polygon('48,10,6 90,48,5 78,48,2 78,84,6 18,84,6 18,48,2 6,48,5'), [WHITE, '#CFE0DF']),
    mark(rect(39, 56, 18, 28, 4), INK),
  ],
  wheel: [
    ...[0, 45, 90, 135].map((a) => group({ rot: a }, shaded(rect(43, 2, 10, 92, 5), TONES.wood))),
    shaded(circle(48, 48, 32), TONES.bamboo, { key: 2 }),
    mark(circle(48, 48, 21), INK),
    ...[0, 45, 90, 135].map((a) => group({ rot: a }, mark(rect(44.5, 27, 7, 42, 0), TONES.wood[0]))),
    flat(circle(48, 48, 9), TONES.bamboo[0], { key: 2 }),
  ],
  island: [
    shaded('M4 70C20 60 76 60 92 70C88 88 8 88 4 70Z', TONES.sky),
    shaded('M16 68C24 50 72 50 80 68C72 76 24 76 16 68Z', ['#FFE3A0', '#E3B566'], { key: 2 }),
    stroke('M46 58C46 46 50 36 56 28', TONES.wood[0], 8),
    shaded('M56 30C42 18 24 20 16 36C30 32 44 34 56 30Z', TONES.palm, { key: 2 }),
    shaded('M54 30C46 14 54 4 70 4C70 16 66 26 56 32Z', TONES.palm, { key: 2 }),
    shaded('M54 28C70 18 86 26 88 44C76 36 66 34 54 32Z', TONES.palm, { key: 2 }),
  ],
  raft: [
    stroke('M44 70V10', TONES.wood[1], 8),
    shaded('M48 12C74 18 84 36 84 54C72 58 60 58 48 54Z', TONES.sail, { in: mark('M48 32H90V42H48Z', TONES.coral[0]) }),
    flat(polygon('44,6,2 20,14,3 44,24,2'), TONES.coral[0]),
    shaded(rect(6, 64, 84, 18, 9), TONES.wood),
    markLine('M30 66V80M64 66V80', TONES.bone[0], 6),
  ],
  flag: [
    stroke('M24 88V10', TONES.wood[1], 9),
    shaded('M28 12C44 4 54 22 86 12C80 28 82 38 88 52C60 62 46 44 28 54Z', [WHITE, '#CFE0DF']),
  ],
};
