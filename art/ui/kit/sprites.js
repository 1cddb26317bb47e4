// The list that the kit's modules add their sprites to.

import { svg } from '../drawing/svg.js';

export const SPRITES = new Map();
export const NO_PADDING = [0, 0, 0, 0];

/**
 * The size is that of the visible part; `pad` is room for its shadow and `slice` the border that does not stretch,
 * both as [top, right, bottom, left]. The note says what the sprite is for.
 */
export function sprite(name, width, height, pad, slice, body, note) {
  const [top, right, bottom, left] = pad;
  const size = [width + left + right, height + top + bottom];
  const metrics = { size, pad, slice: slice?.map((inner, side) => inner + pad[side]) };
  SPRITES.set(name, { metrics, note, document: svg(...size, `<g transform="translate(${left} ${top})">${body}</g>`) });
}
