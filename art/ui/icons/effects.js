// Icons of skills and effects.

import { INK, TONES, WHITE } from '../drawing/colors.js';
import { ellipse, polygon, rect, star } from '../drawing/paths.js';
import { flat, gleam, group, inkLine, mark, markLine, shaded, shaft, stroke } from '../drawing/shapes.js';

/**
 * Lists the shapes of these icons from back to front, on a canvas of 96 by 96. Real shapes make
 * the inked silhouette, while marks such as eyes, highlights and the page's shadow only lie on it
 * and should stay inside. In `battle` the second sword's blade has a `key`, which sets it off from
 * the first where they cross; the swords turn by 45 and -45 degrees, yet the painter keeps the
 * light coming from one side. In `net` the rim follows the mesh and covers the ends of its lines.
 * Exact hex values matter, because recolouring finds colours by their text.
 */
export const EFFECTS = {
  slash: [
    flat('M10 74C40 70 66 48 78 10C88 52 60 88 10 74Z', WHITE),
    mark('M24 72C48 66 68 46 78 24C82 52 58 80 24 72Z', TONES.sky[0], 0.7),
    flat(star(26, 28, 16, 0.35, 4, -90, 2), '#FFE35A'),
  ],
  fire: [
    shaded('M50 6C64 22 80 36 78 58C76 76 64 88 48 88C32 88 18 76 18 58C18 42 32 36 34 20C42 24 48 18 50 6Z', [
      '#FFA62B',
      '#EA4A20',
    ]),
    mark('M50 42C58 50 64 56 62 68C61 77 55 82 48 82C40 82 34 76 34 67C34 58 46 56 50 42Z', '#FFEB8A'),
  ],
  poison: [
    shaded('M48 10C62 29 78 44 78 60A30 27 0 0 1 18 60C18 44 34 29 48 10Z', ['#B4E23A', '#5E9C1F']),
    mark(ellipse(37, 56, 7, 8), INK),
    mark(ellipse(59, 56, 7, 8), INK),
    inkLine('M42 74V68M48 75V69M54 74V68', 4),
  ],
  stun: [
    stroke('M48 46C52 38 62 44 58 54C52 66 32 62 32 46C32 26 62 20 74 38C82 52 76 70 64 78', '#FFE35A', 9),
    flat(star(24, 24, 14, 0.45, 5, -90, 2), '#FFE35A'),
    flat(star(24, 76, 11, 0.45, 5, -90, 2), '#FFE35A'),
  ],
  heal: [
    shaded(
      polygon('34,10,6 62,10,6 62,34,3 86,34,6 86,62,6 62,62,3 62,86,6 34,86,6 34,62,3 10,62,6 10,34,6 34,34,3'),
      TONES.palm,
    ),
    gleam(polygon('40,17,3 50,17,3 50,24,3 40,24,3'), 0.7),
  ],
  paw: [
    shaded('M48 44C64 44 78 60 74 74C70 86 58 80 48 80C38 80 26 86 22 74C18 60 32 44 48 44Z', TONES.leather),
    flat(ellipse(16, 46, 9, 12), TONES.leather[0]),
    flat(ellipse(35, 26, 10, 13), TONES.leather[0]),
    flat(ellipse(61, 26, 10, 13), TONES.leather[0]),
    flat(ellipse(80, 46, 9, 12), TONES.leather[0]),
  ],
  guard: [
    shaded('M48 8C60 16 72 18 84 18C86 50 76 74 48 88C20 74 10 50 12 18C24 18 36 16 48 8Z', TONES.bamboo),
    mark(polygon('42,26,3 54,26,3 54,42,2 70,42,3 70,54,3 54,54,2 54,70,3 42,70,3 42,54,2 26,54,3 26,42,3 42,42,2'), WHITE),
  ],
  net: [
    group(
      { rot: 40 },
      ...shaft('M48 62V98', 9),
      shaded(ellipse(48, 34, 32, 32), ['#D9F3EF', '#8CC9C6']),
      markLine('M26 14L70 58M18 30L54 66M42 4L78 40M70 10L26 56M78 28L44 64M54 4L18 40', WHITE, 3.5),
      markLine(ellipse(48, 34, 32, 32), TONES.wood[1], 8),
    ),
  ],
  battle: [
    group(
      { rot: 45 },
      shaded('M41 66V14L48 4L55 14V66Z', [WHITE, TONES.steel[0]]),
      flat(rect(30, 62, 36, 10, 4), TONES.bamboo[0], { key: 2 }),
      flat(rect(43, 74, 10, 16, 4), TONES.bamboo[1], { key: 2 }),
    ),
    group(
      { rot: -45 },
      shaded('M41 66V14L48 4L55 14V66Z', [WHITE, TONES.steel[0]], { key: 3 }),
      flat(rect(30, 62, 36, 10, 4), TONES.bamboo[0], { key: 2 }),
      flat(rect(43, 74, 10, 16, 4), TONES.bamboo[1], { key: 2 }),
    ),
  ],
  story: [
    shaded('M48 24C38 14 22 12 8 16V76C22 72 38 74 48 84C58 74 74 72 88 76V16C74 12 58 14 48 24Z', TONES.sail),
    mark('M48 24V84C58 74 74 72 88 76V16C74 12 58 14 48 24Z', TONES.sail[2], 0.55),
    markLine('M18 32C26 31 34 33 39 37M18 46C26 45 34 47 39 51M18 60C26 59 34 61 39 65', INK, 5),
    mark(star(68, 46, 16, 0.5, 5, -90, 2), TONES.coral[1]),
  ],
  sleep: [
    flat(polygon('12,34,3 52,34,3 52,44,3 30,72,2 52,72,3 52,84,3 12,84,3 12,74,3 34,46,2 12,46,3'), WHITE),
    flat(polygon('58,10,3 86,10,3 86,18,3 72,38,2 86,38,3 86,47,3 58,47,3 58,39,3 72,19,2 58,19,3'), WHITE),
  ],
};
