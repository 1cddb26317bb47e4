// Tabs, switches and the tutorial's marks.

import { INK, TONES } from '../drawing/colors.js';
import { rect } from '../drawing/paths.js';
import { box, disc } from '../drawing/svg.js';
import { NO_PADDING, sprite } from './sprites.js';

// Registers the sprites of tabs, switches, scrolling, ribbons and the tutorial on import, each
// drawn as layers of SVG with ink at the back. Things with two states share their measures where
// they must line up. The open tab is 16 px taller than the closed one, and neither has ink along
// its base, so the open one can run into the panel below. Its bottom edge of 20 is smaller than
// the others because only the top has corners to protect.
sprite(
  'tab_on',
  112,
  96,
  NO_PADDING,
  [36, 36, 20, 36],
  `<path d="M0 96V28A28 28 0 0 1 28 0H84A28 28 0 0 1 112 28V96Z" fill="${INK}"/><path d="M5 96V28A23 23 0 0 1 28 5H84A23 23 0 0 1 107 28V96Z" fill="#F6E6C3"/><path d="M13 30A16 16 0 0 1 28 12H84A16 16 0 0 1 99 30" fill="none" stroke="#fff" stroke-width="4" stroke-linecap="round"/>`,
  'reaches 4 px into panel_inset',
);

// Same width, curves and side edges as tab_on, so a tab keeps its outline when it opens; it is
// darker and has no highlight.
sprite(
  'tab_off',
  112,
  80,
  NO_PADDING,
  [36, 36, 20, 36],
  `<path d="M0 80V28A28 28 0 0 1 28 0H84A28 28 0 0 1 112 28V80Z" fill="${INK}"/><path d="M5 80V28A23 23 0 0 1 28 5H84A23 23 0 0 1 107 28V80Z" fill="#DDBE88"/>`,
);

/**
 * The knob's centre is 36 from the near end, half the height, so it sits at 36 when off and at 128
 * - 36 = 92 when on. Its top disc is 2 px smaller and 2 px higher than the one beneath, which
 * leaves a 4 px lip at the bottom only.
 */
const toggle = (on) =>
  box(0, 0, 128, 72, 36, INK) +
  box(5, 5, 118, 62, 31, on ? TONES.palm[1] : '#5F7A80') +
  box(5, 5, 118, 12, 12, '#000', 0.12) +
  disc(on ? 92 : 36, 36, 30, INK) +
  disc(on ? 92 : 36, 36, 25, '#EFD9AC') +
  disc(on ? 92 : 36, 34, 23, '#FFFDF4');

sprite('toggle_on', 128, 72, NO_PADDING, null, toggle(1));

sprite('toggle_off', 128, 72, NO_PADDING, null, toggle(0));

// The edges take up the whole width of 16 but leave 48 px of the height, so the thumb can grow in
// length while its round ends keep their shape.
sprite('scroll_thumb', 16, 64, NO_PADDING, [8, 8, 8, 8], box(0, 0, 16, 64, 8, '#B98F57'));

// The tails are drawn first and the band over them, 14 px higher. Side edges of 56 hold the tails
// and the ends of the band, which leaves the plain 48 px between them to stretch.
sprite(
  'ribbon',
  160,
  80,
  [0, 0, 8, 0],
  [30, 56, 30, 56],
  `<path d="M0 14H160L142 47L160 80H0L18 47Z" fill="${INK}"/><path d="M9 19H151L136 47L151 75H9L24 47Z" fill="${TONES.coral[2]}"/><path d="M26 0H134V72H26Z" fill="${INK}"/><path d="M31 5H129V67H31Z" fill="${TONES.coral[1]}"/><path d="M31 5H129V56H31Z" fill="${TONES.coral[0]}"/>`,
  'results and rewards',
);

// tutorial
sprite(
  'mask_hole',
  160,
  160,
  NO_PADDING,
  [56, 56, 56, 56],
  `<path fill-rule="evenodd" d="M0 0H160V160H0Z${rect(16, 16, 128, 128, 38)}" fill="${TONES.night}" fill-opacity=".62"/><path d="${rect(16, 16, 128, 128, 38)}" fill="none" stroke="${INK}" stroke-width="18"/><path d="${rect(16, 16, 128, 128, 38)}" fill="none" stroke="${TONES.mango[0]}" stroke-width="9"/>`,
  'hole is 16 inside; four dark rectangles around it',
);

// Each entry is radius, stroke width and colour, painted in this order. Ink spans 88 to 112 and
// the mango ring 93 to 107, so 5 px of outline show on both sides and 8 px stay free at the rim.
// The strings are joined with nothing between them, as the default comma would end up in the
// markup.
sprite(
  'pointer_ring',
  240,
  240,
  NO_PADDING,
  null,
  [
    [100, 24, INK],
    [100, 14, TONES.mango[0]],
    [78, 5, '#fff'],
  ]
    .map(([q, w, f]) => `<circle cx="120" cy="120" r="${q}" fill="none" stroke="${f}" stroke-width="${w}"/>`)
    .join(''),
  'instead of the hand; scale 1.2 to 1 in 700 ms',
);
