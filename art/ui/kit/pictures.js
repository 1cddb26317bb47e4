// The parrot, the logo and the full-screen pictures.

import { circle } from '../drawing/paths.js';
import { BOLD, inked } from '../drawing/shapes.js';
import { disc } from '../drawing/svg.js';
import { NO_PADDING, sprite } from './sprites.js';
import { PARROT_MOODS, parrot } from '../scenes/figures.js';
import { lifeRing, logo } from '../scenes/logo.js';
import { shore, title, voyage, VOYAGE_WIDTH } from '../scenes/backdrops.js';

/**
 * Adds the parrot portraits, the logo, the window icon and the large background pictures to the
 * sprite list, fitting drawings from the scenes modules into each sprite's size. parrotPortrait()
 * runs once without a mood, which makes parrot() use its calm look, and then once for each entry
 * of PARROT_MOODS.
 */
function parrotPortrait(name, mood) {
  // The shift of 48 leaves room for signs above the parrot's zero line: a ray that ends at -28
  // lands at 48 - 42 = 6.
  const picture = `<g transform="translate(-16 48) scale(1.5)">${inked(parrot(mood), BOLD)}</g>`;
  sprite(name, 450, 680, [20, 20, 20, 20], null, picture, 'dialog portrait, looks to the right');
}

parrotPortrait('portrait_parrot');
for (const [name, mood] of Object.entries(PARROT_MOODS)) parrotPortrait(`portrait_parrot_${name}`, mood);

sprite(
  'head_parrot',
  160,
  160,
  NO_PADDING,
  null,
  `<clipPath id="hp"><path d="${circle(80, 80, 80)}"/></clipPath><g clip-path="url(#hp)">${disc(80, 80, 80, '#BFF0E6')}<g transform="translate(-6 26) scale(.62)">${inked(parrot(), BOLD)}</g></g>`,
  'round, for portrait_frame',
);

sprite('logo', 1060, 440, [30, 10, 30, 10], null, `<g transform="translate(70 18)">${logo()}</g>`, 'title');
sprite('window_icon', 128, 128, NO_PADDING, null, `<g transform="scale(0.3368) translate(-6 -65)">${lifeRing()}</g>`, 'of the window');

sprite('picture_shore', 640, 640, NO_PADDING, null, shore(), 'behind live portraits; bears being cut to any shape');

sprite('picture_title', 1920, 1080, NO_PADDING, null, title(), 'start screen');

sprite('picture_voyage', VOYAGE_WIDTH, 1080, NO_PADDING, null, voyage(), 'loading screen');
