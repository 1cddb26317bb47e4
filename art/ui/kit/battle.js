// The battle's rings, slots and turn frames.

import { INK, TONES } from '../drawing/colors.js';
import { polygon, rect } from '../drawing/paths.js';
import { inked, shaded } from '../drawing/shapes.js';
import { box, disc, gradient, shadow } from '../drawing/svg.js';
import { NO_PADDING, sprite } from './sprites.js';

/**
 * Draws the battle's sprites as SVG strings and registers them on import. The two ring sprites
 * stack circles from this helper, whose centre is fixed at 160, so it suits only a canvas of 320.
 * The slots, badge and turn frames stack ever smaller shapes on an ink one, so the order of the
 * joined strings is the order of the layers. States of one thing keep the same size, so the game
 * can swap them in place.
 */
const ring = (radius, w, col, opacity = 1) =>
  `<circle cx="160" cy="160" r="${radius}" fill="none" stroke="${col}" stroke-width="${w}" stroke-opacity="${opacity}"/>`;

// A stroke spreads evenly to both sides of its radius: ink covers 118 to 146 and green 123 to 141,
// which leaves a 5 px outline on either side. Ink has to come first or it would cover the rest.
sprite(
  'ring_target',
  320,
  320,
  NO_PADDING,
  null,
  ring(132, 28, INK) + ring(132, 18, TONES.palm[1]) + ring(135, 6, TONES.palm[0]) + ring(124, 3, '#fff', 0.5),
  'still; tap when the white ring meets it',
);

// Its white line has radius 146 against 132 for the target's green band, so the two meet at a
// scale of about 0.9, shortly before the end of the shrinking.
sprite('ring_moving', 320, 320, NO_PADDING, null, ring(146, 20, INK) + ring(146, 10, '#fff'), 'scale 1.8 to 0.8 in 900 ms');

// The block keeps defs and paint local to this one sprite.
{
  // The definitions must be part of the same markup as the path that uses paint, or the fill would
  // refer to nothing.
  const [defs, paint] = gradient('#2FB4B4', '#15838B');

  // The face is 127 px high on a plate of 140, so 13 px of the darkest lagoon tone show below it
  // as a lip. The padding leaves room for the shadow, most of it at the bottom.
  sprite(
    'slot_action',
    152,
    152,
    [8, 12, 20, 12],
    null,
    shadow(rect(2, 4, 148, 148, 36), 8, 6, 0.4) +
      defs +
      box(0, 0, 152, 152, 36, INK) +
      box(6, 6, 140, 140, 30, TONES.lagoon[2]) +
      `<path d="${rect(6, 6, 140, 127, 30)}" fill="${paint}"/><path d="M18 36A20 20 0 0 1 36 16H116A20 20 0 0 1 134 36" fill="none" stroke="#fff" stroke-opacity=".55" stroke-width="5" stroke-linecap="round"/>`,
    'skill button',
  );
}

// Has no shadow, but keeps the size and padding of slot_action, so a skill that becomes
// unavailable does not shift.
sprite(
  'slot_action_disabled',
  152,
  152,
  [8, 12, 20, 12],
  null,
  box(0, 0, 152, 152, 36, INK) + box(6, 6, 140, 140, 30, '#3B555D') + box(6, 6, 140, 128, 30, '#53707A'),
);

// Only an outline, to lie over a slot. It runs 7 px outside the 152 px box, and half of the 16 px
// stroke takes it to 15 px outside, hence the wider padding of 20.
sprite(
  'slot_action_selected',
  152,
  152,
  [20, 20, 20, 20],
  null,
  `<path d="${rect(-7, -7, 166, 166, 42)}" fill="none" stroke="${INK}" stroke-width="16"/><path d="${rect(-7, -7, 166, 166, 42)}" fill="none" stroke="${TONES.mango[0]}" stroke-width="9"/>`,
);

// The last disc is 2 px smaller and 2 px higher than the one below it, so their tops meet at y 5
// and a 4 px lip shows at the bottom.
sprite(
  'cost_badge',
  56,
  56,
  NO_PADDING,
  null,
  disc(28, 28, 28, INK) + disc(28, 28, 23, TONES.mango[1]) + disc(28, 26, 21, '#FFE35A'),
);

// Each box is inset by 5 more and its radius is 5 smaller (26, 21, 16), which keeps the borders
// equally wide round the corners.
sprite(
  'turn_friend',
  96,
  96,
  NO_PADDING,
  null,
  box(0, 0, 96, 96, 26, INK) + box(5, 5, 86, 86, 21, TONES.lagoon[1]) + box(10, 10, 76, 76, 16, '#BFF0E6'),
);

// Same geometry as turn_friend with other colours; keep the two alike so that frames in a row
// match.
sprite(
  'turn_enemy',
  96,
  96,
  NO_PADDING,
  null,
  box(0, 0, 96, 96, 26, INK) + box(5, 5, 86, 86, 21, TONES.coral[1]) + box(10, 10, 76, 76, 16, '#FFD3C4'),
);

// The tip points down at y 54. The bottom padding is 4 px more than on the other sides, as much as
// the offset given to inked.
sprite(
  'target_arrow',
  72,
  60,
  [4, 4, 8, 4],
  null,
  inked([shaded(polygon('6,8,8 66,8,8 36,54,8'), TONES.mango)], { ow: 10, off: 4 }),
);
