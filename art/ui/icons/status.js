// Icons of what the player has and is.

import { INK, TONES, WHITE } from '../drawing/colors.js';
import { circle, ellipse, polygon, rect, star } from '../drawing/paths.js';
import { flat, gleam, group, inkLine, mark, markLine, shaded, shaft, stroke } from '../drawing/shapes.js';

/**
 * Maps each name to shapes listed from back to front, built once on import and spread into ICONS
 * by index.js, which leaves defence and speed out of SHOWN_ICONS. States of one thing share an
 * outline so that one can replace another in place: star, star_empty and star_failed use the same
 * star, and both energy icons the same bolt. The rays of sunrise turn about 48, 62, the centre of
 * its half disc, so move the two together. In critical, the inner star is turned by 22.5 degrees,
 * half the 45 between its eight points, so its points fall between the outer ones.
 */
export const STATUS = {
  heart: [
    shaded(
      'M48 83C22 64 10 50 10 34C10 20 20 12 30 12C38 12 45 17 48 24C51 17 58 12 66 12C76 12 86 20 86 34C86 50 74 64 48 83Z',
      TONES.coral,
    ),
    gleam('M20 34C19 25 25 20 31 20C34 20 35 24 31 25C27 26 26 29 25 34C24 38 20 38 20 34Z'),
  ],
  food: [
    stroke('M36 60L20 76', TONES.bone[0], 11),
    flat(circle(13, 73, 7.5), TONES.bone[0]),
    flat(circle(23, 83, 7.5), TONES.bone[0]),
    mark(circle(25, 84, 4), TONES.bone[1]),
    shaded('M33 63C24 52 26 30 40 19C56 6 80 12 85 32C89 52 76 66 60 68C48 70 42 69 33 63Z', ['#F08A3C', '#B9521C']),
    gleam('M40 36C43 27 50 21 58 20C62 20 62 24 58 25C52 27 47 32 45 38C43 42 39 41 40 36Z', 0.5),
    markLine('M66 54C70 51 73 47 74 42', '#8C3A12', 4, 0.6),
  ],
  water: [
    shaded('M48 8C62 29 79 42 79 59A31 28 0 0 1 17 59C17 42 34 29 48 8Z', TONES.sky),
    gleam('M27 58C27 49 33 42 38 37C42 34 44 38 41 41C36 46 34 52 34 59C34 64 27 64 27 58Z', 0.6),
  ],
  star: [
    shaded(star(48, 51, 42, 0.52, 5, -90, 7), ['#FFD84A', '#FF9E1B']),
    gleam('M45 22L38 38L24 41C21 41 21 37 25 36L34 34L40 21C42 17 46 18 45 22Z', 0.6),
  ],
  star_empty: [flat(star(48, 51, 42, 0.52, 5, -90, 7), '#5F8088'), mark(star(48, 55, 38, 0.52, 5, -90, 6), '#456670')],
  level: [
    shaded(polygon('48,8,8 84,28,8 84,68,8 48,88,8 12,68,8 12,28,8'), TONES.lagoon),
    mark(star(48, 48, 24, 0.5, 5, -90, 4), WHITE),
  ],
  energy_empty: [
    flat(polygon('54,8,4 18,54,5 42,54,3 36,88,4 78,38,5 54,38,3'), '#5F8088'),
    mark(polygon('50,20,3 28,50,3 47,50,2 43,72,3 68,42,3 49,42,2'), '#456670'),
  ],
  energy: [
    shaded(polygon('54,8,4 18,54,5 42,54,3 36,88,4 78,38,5 54,38,3'), ['#FFE35A', '#FFB01F']),
    gleam(polygon('49,20,2 29,47,3 37,47,2 49,30,2'), 0.6),
  ],
  clock: [shaded(circle(48, 48, 38), TONES.sail), flat(circle(48, 48, 27), WHITE, { key: 0 }), inkLine('M48 30V49L60 56', 7)],
  danger: [
    shaded(
      'M48 10C72 10 84 26 84 44C84 56 78 63 70 67V80A6 6 0 0 1 64 86H32A6 6 0 0 1 26 80V67C18 63 12 56 12 44C12 26 24 10 48 10Z',
      TONES.bone,
    ),
    mark(ellipse(33, 47, 10, 11), INK),
    mark(ellipse(63, 47, 10, 11), INK),
    mark(polygon('48,58,2 54,68,2 42,68,2', 2), INK),
    inkLine('M40 86V76M56 86V76', 4),
  ],
  gem: [
    shaded(polygon('28,14,5 68,14,5 88,38,5 48,86,5 8,38,5'), ['#3FE39B', '#12A968']),
    mark('M28 14L34 38L8 38Z', '#A6FFD6', 0.8),
    mark('M34 38L48 14L62 38Z', '#D6FFEE', 0.9),
    mark('M62 38L68 14L88 38Z', '#1FBF7C'),
    mark('M34 38H62L48 86Z', '#5BF2B2', 0.9),
    mark('M62 38H88L48 86Z', '#0B8A55'),
  ],
  shell: [
    flat(polygon('38,74,3 58,74,3 64,88,4 32,88,4'), '#E07F5E'),
    shaded('M42 80L12 52C5 44 9 32 18 32C17 20 28 14 36 20C38 9 58 9 60 20C68 14 79 20 78 32C87 32 91 44 84 52L54 80Z', [
      '#FFC9A8',
      '#EE8F6B',
    ]),
    markLine('M48 76V28M41 76L28 38M55 76L68 38M36 72L20 50M60 72L76 50', '#D06C4C', 4),
    gleam('M36 26C40 20 46 19 48 19C52 20 50 24 46 24C43 25 41 28 39 31C36 33 33 30 36 26Z', 0.7),
  ],
  attack: [
    group(
      { rot: 45 },
      shaded('M40 62V16L48 4L56 16V62Z', TONES.steel),
      shaded(rect(28, 60, 40, 11, 4), TONES.bamboo, { key: 2 }),
      ...shaft('M48 76V86', 11),
    ),
  ],
  defence: [
    shaded('M48 8C60 16 72 18 84 18C86 50 76 74 48 88C20 74 10 50 12 18C24 18 36 16 48 8Z', TONES.sky),
    mark('M48 20C56 25 64 27 73 28C73 50 66 66 48 76Z', WHITE, 0.28),
    mark('M48 20C40 25 32 27 23 28C23 50 30 66 48 76Z', WHITE, 0.55),
  ],
  speed: [
    shaded('M30 12H58V46C68 52 86 54 88 68V76H28C26 60 32 44 30 12Z', TONES.leather),
    flat(rect(26, 72, 64, 12, 5), '#4C2A14'),
    shaded(rect(26, 10, 36, 13, 5), TONES.sail, { key: 2 }),
    stroke('M6 36H20M4 52H18M8 68H18', WHITE, 6),
  ],
  critical: [shaded(star(48, 48, 43, 0.5, 8, -90, 3), TONES.coral), mark(star(48, 48, 25, 0.5, 8, -67.5, 2), '#FFE35A')],
  star_failed: [
    flat(star(48, 51, 42, 0.52, 5, -90, 7), '#8FA3A6'),
    mark(star(48, 55, 38, 0.52, 5, -90, 6), '#6F868B'),
    stroke('M56 54L84 82M84 54L56 82', TONES.coral[0], 11, { key: 3 }),
  ],
  warning: [
    shaded(polygon('48,8,12 92,84,12 4,84,12'), TONES.mango),
    mark(rect(42.5, 32, 11, 26, 5), INK),
    mark(circle(48, 69, 6.5), INK),
  ],
  sunrise: [
    ...[-60, -30, 0, 30, 60].map((a) => group({ rot: a, cx: 48, cy: 62 }, flat(rect(44, 6, 8, 17, 4), TONES.mango[0]))),
    shaded('M20 62A28 28 0 0 1 76 62Z', TONES.mango),
    shaded(rect(6, 60, 84, 12, 6), TONES.sky, { key: 2 }),
    shaded(rect(20, 76, 56, 10, 5), TONES.sky),
  ],
  sun: [
    ...[0, 45, 90, 135].map((a) => group({ rot: a }, flat(rect(43.5, 2, 9, 92, 4.5), TONES.mango[0]))),
    shaded(circle(48, 48, 27), ['#FFE35A', '#FFB01F'], { key: 3 }),
    gleam('M30 46C30 36 38 30 46 30C50 30 50 34 46 35C40 36 36 40 35 46C34 50 30 50 30 46Z'),
  ],
  moon: [
    shaded('M58 8C36 20 34 58 74 72C58 92 14 86 12 48C10 24 34 6 58 8Z', ['#FFF0A8', '#EBC765']),
    flat(star(70, 34, 15, 0.45, 5, -90, 2), WHITE),
  ],
};
