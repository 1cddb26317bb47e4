// Mouse cursors, 48 x 48.

import { TONES, WHITE } from '../drawing/colors.js';
import { polygon } from '../drawing/paths.js';
import { group, inked, markLine, shaded, symbolLine } from '../drawing/shapes.js';
import { ICONS } from '../icons/index.js';
import { NO_PADDING, sprite } from './sprites.js';

/**
 * Adds the mouse cursors to the sprite list while the module loads, so importing it is all that is
 * needed. Drawings use a grid of 96 units, which cursor() halves to 48 pixels, while the hot spots
 * in the notes are in final pixels.
 */
const arrow = shaded(polygon('10,8,3 78,52,6 50,58,2 64,82,5 50,90,5 37,65,2 16,84,6'), TONES.sail);
const fist = [
  shaded(
    'M22 44C22 34 34 33 35 41C36 30 48 30 49 39C51 30 62 31 63 41C66 34 77 36 77 45V60C77 78 66 88 52 88C36 88 22 78 22 62Z',
    [WHITE, '#CFE0DF'],
  ),
  markLine('M35 42V52M49 40V52M63 42V52', '#8FA9AC', 4),
];

function cursor(name, drawing, note) {
  // The scale also halves the outline, so ow: 10 counts as 5 in the finished cursor.
  sprite(`cursor_${name}`, 48, 48, NO_PADDING, null, `<g transform="scale(0.5)">${inked(drawing, { ow: 10 })}</g>`, note);
}

cursor('arrow', arrow, 'hot spot 4, 3');
cursor('point', group({ x: 2, y: 3, s: 0.94 }, ICONS.point), 'over what can be pressed; hot spot 23, 3');
cursor('grab', ICONS.hand, 'over what can be dragged; hot spot 24, 24');
cursor('drag', fist, 'while dragging; hot spot 24, 24');
cursor('attack', group({ rot: -90, x: -8, y: -8 }, ICONS.attack), 'over an enemy; hot spot 4, 4');
cursor('text', symbolLine('M34 14H62M48 14V82M34 82H62', 7), 'over a text field; hot spot 24, 24');
