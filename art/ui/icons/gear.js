// Icons of weapons, tools and clothes.

import { TONES, WHITE } from '../drawing/colors.js';
import { circle, ellipse, polygon, rect } from '../drawing/paths.js';
import { flat, group, lashing, mark, markLine, shaded, shaft, stroke } from '../drawing/shapes.js';

/**
 * Draws long things upright and then turns them in a group, which keeps the coordinates simple
 * while the shade still falls as on unturned icons. Coordinates may leave the canvas for this: the
 * spear's tip at 48, -8 lands near 88, 8 after 45 degrees. The order builds the object: shaft,
 * then head, then the lashing over both. Spikes on the club are real shapes, as they stick out and
 * need ink; the shine on blades is a mark. The second boot is keyed to stand out against the
 * first, and the bowstring is a mark, so it has no outline.
 */
export const GEAR = {
  axe: [
    group(
      { rot: 38 },
      shaft('M50 18V90', 10),
      shaded('M58 14V44H44C34 46 24 54 12 60C6 42 6 26 10 8C22 12 34 14 44 14Z', TONES.steel),
      mark('M12 60C6 42 6 26 10 8L17 10.500C13 26 14 42 19 56Z', WHITE, 0.75),
      ...lashing(41, 22, 20, 14),
    ),
  ],
  pickaxe: [
    group(
      { rot: 38 },
      shaft('M48 20V92', 10),
      shaded('M4 46C14 20 34 12 48 12C62 12 82 20 92 46C78 34 64 31 48 31C32 31 18 34 4 46Z', TONES.bone),
      ...lashing(38, 14, 20, 15),
    ),
  ],
  spear: [
    group(
      { rot: 45 },
      shaft('M48 30V100', 8),
      shaded('M48 -8C60 10 62 22 55 36H41C34 22 36 10 48 -8Z', TONES.bone),
      ...lashing(40, 34, 16, 13),
      stroke('M57 46L68 62', TONES.coral[0], 8),
    ),
  ],
  machete: [
    group(
      { rot: 42 },
      shaded('M40 62V14C40 4 52 0 62 6C64 22 62 44 58 62Z', TONES.steel),
      mark('M58 62C62 44 64 22 62 6L57 4.500C58 24 56 44 52 62Z', WHITE, 0.8),
      shaded(rect(38, 62, 20, 30, 7), TONES.leather),
      markLine('M42 72H54M42 81H54', TONES.bone[1], 4),
    ),
  ],
  bow: [
    markLine('M24 80L80 24', WHITE, 3),
    stroke('M22 82C18 40 40 18 82 22', TONES.wood[1], 10),
    markLine('M22 82C18 40 40 18 82 22', TONES.wood[0], 5),
    stroke('M40 40L52 52', TONES.coral[0], 0),
    stroke('M26 26L70 70', TONES.bone[1], 5),
    shaded(polygon('14,14,3 36,20,3 20,36,3'), TONES.steel),
  ],
  club: [
    group(
      { rot: 42 },
      shaded('M36 10C36 2 60 2 60 10L62 46C60 60 56 66 54 88H42C40 66 36 60 34 46Z', TONES.wood),
      flat(polygon('34,18,2 22,23,2 34,29,2'), TONES.bone[0]),
      flat(polygon('62,18,2 74,23,2 62,29,2'), TONES.bone[0]),
      flat(polygon('33,38,2 21,42,2 34,49,2'), TONES.bone[0]),
      flat(polygon('63,38,2 75,42,2 62,49,2'), TONES.bone[0]),
      markLine('M42 74H54M42 82H54', TONES.bone[0], 5),
    ),
  ],
  hat: [
    shaded(ellipse(48, 62, 42, 17), ['#FFDF86', '#DDA542']),
    shaded('M24 58C24 30 34 18 48 18C62 18 72 30 72 58C60 66 36 66 24 58Z', ['#FFE79B', '#E3AE4C']),
    mark('M24 58C24 53 24.5 49 25.5 45C38 52 58 52 70.5 45C71.500 49 72 53 72 58C60 66 36 66 24 58Z', TONES.coral[1]),
  ],
  headband: [
    stroke('M20 58C12 66 12 76 6 82M26 60C26 70 20 80 22 88', TONES.coral[1], 11),
    shaded('M18 40C30 22 66 22 86 36L88 54C70 44 38 46 20 60Z', TONES.coral),
    mark('M18 40C30 22 66 22 86 36L87 43C66 32 34 34 19 50Z', '#FF9A8A', 0.7),
    flat(circle(58, 39, 7), TONES.sail[0], { key: 2.5 }),
  ],
  shirt: [
    shaded(
      polygon('32,12,4 40,20,8 56,20,8 64,12,4 90,30,5 78,50,5 70,46,2 70,84,6 26,84,6 26,46,2 18,50,5 6,30,5'),
      TONES.lagoon,
    ),
    markLine('M26 62H70M26 74H70', WHITE, 5, 0.85),
    mark('M40 19C44 27 52 27 56 19Z', TONES.lagoon[2]),
  ],
  trousers: [
    shaded(polygon('22,12,5 74,12,5 82,82,5 56,86,5 48,46,3 40,86,5 14,82,5'), ['#CDB07E', '#94774A']),
    mark(rect(20, 12, 56, 11, 3), TONES.leather[0]),
    flat(rect(42, 11, 12, 13, 3), TONES.bamboo[0], { key: 1.5 }),
    mark(rect(60, 50, 12, 13, 2), '#E9D2A2'),
  ],
  boots: [
    shaded('M14 12H42V50C50 56 60 58 60 70V78H12C10 56 16 40 14 12Z', TONES.leather),
    mark(rect(10, 74, 52, 10, 4), '#4C2A14'),
    group(
      { x: 30, y: 6 },
      shaded('M14 12H42V50C50 56 60 58 60 70V74H12C10 56 16 40 14 12Z', ['#CC8147', '#96541F'], { key: 2 }),
      flat(rect(10, 70, 52, 11, 4), '#4C2A14', { key: 2 }),
      flat(rect(12, 9, 32, 12, 4), TONES.bone[0], { key: 2 }),
    ),
  ],
  shield: [
    shaded('M48 8C60 16 72 18 84 18C86 50 76 74 48 88C20 74 10 50 12 18C24 18 36 16 48 8Z', TONES.wood),
    markLine('M30 24V70M48 17V79M66 24V70', '#A56A34', 4),
    flat(circle(48, 46, 11), TONES.bone[0], { key: 2.5 }),
  ],
};
