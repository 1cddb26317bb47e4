// The flags of the game's languages.

import { rect } from '../drawing/paths.js';
import { gleam, mark, shaded } from '../drawing/shapes.js';

/**
 * Builds flags that share one frame, 80 by 56 at 8, 20, so that they line up when shown together.
 * Stripes and emblems are marks inside one rounded shape, which clips them and alone carries the
 * outline. The constants are read while the module loads and must precede the flags.
 */
const [LEFT, TOP, WIDTH, HEIGHT] = [8, 20, 80, 56];
const [RED, WHITE, BLUE] = ['#E5403A', '#FFFFFF', '#2B5CB8'];

/**
 * Seven colours give stripes of 56 / 7 = 8. Each rectangle has the flag's full height, though: the
 * next one covers the rest, which leaves no gaps between stripes, and the clip cuts off what hangs
 * out below. The extra marks come after the stripes, and the light and dark edges over both.
 */
function striped(colors, ...marks) {
  const height = HEIGHT / colors.length;
  const stripes = colors.map((color, i) => mark(rect(LEFT, TOP + i * height, WIDTH, HEIGHT), color));
  const light = [gleam(rect(LEFT, TOP, WIDTH, 5), 0.25), mark(rect(LEFT, TOP + HEIGHT - 5, WIDTH, 5), '#000000', 0.14)];
  return [shaded(rect(LEFT, TOP, WIDTH, HEIGHT, 8), colors, { in: [stripes, marks, light] })];
}

/**
 * Four in a row, three rows: dots of 4 with radius 2, spanning 13 to 41 across and 26 to 47 down,
 * within the blue field of 38 by 32.
 */
const stars = Array.from({ length: 12 }, (_, i) => mark(rect(13 + (i % 4) * 8, 26 + Math.floor(i / 4) * 8.5, 4, 4, 2), WHITE));

export const FLAGS = {
  language_en_US: striped([RED, WHITE, RED, WHITE, RED, WHITE, RED], mark(rect(LEFT, TOP, 38, 32), BLUE), stars),
  language_nl_NL: striped([RED, WHITE, BLUE]),
  language_de_DE: striped(['#33333B', RED, '#FFC63F']),
};
