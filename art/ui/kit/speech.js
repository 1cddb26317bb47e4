// Tooltips, speech, dialogs and objective banners.

import { INK, TONES, mix } from '../drawing/colors.js';
import { rect } from '../drawing/paths.js';
import { box, gradient, shadow } from '../drawing/svg.js';
import { NO_PADDING, sprite } from './sprites.js';

/**
 * Adds tooltips, speech bubbles, dialog parts, objective banners and a row and map frame to the
 * sprite list. Panels that stretch pass a slice, while the pointers attached to them pass null and
 * keep their shape. DEEP_GLASS is shared by the tooltip and its arrow, which have to match where
 * they overlap, and it also backs the banners.
 */
const DEEP_GLASS = '#123642';

// tooltip: opaque, so that the arrow joins without a seam
sprite(
  'panel_tip',
  96,
  96,
  [12, 16, 24, 16],
  [32, 32, 32, 32],
  shadow(rect(2, 2, 92, 92, 28), 8, 8, 0.4) +
    box(0, 0, 96, 96, 28, DEEP_GLASS) +
    `<path d="M12 28A16 16 0 0 1 28 10H68A16 16 0 0 1 84 28" fill="none" stroke="#7FD3D0" stroke-opacity=".35" stroke-width="4" stroke-linecap="round"/>`,
  'tooltip',
);

// The flat top is laid against the panel's lower edge, and the rounded tip ends at about y 28.5 of
// the 30.
sprite(
  'tip_down',
  56,
  30,
  NO_PADDING,
  null,
  `<path d="M0 0H56L33 26Q28 31 23 26Z" fill="${DEEP_GLASS}"/>`,
  'under panel_tip, 1 px overlap',
);

sprite(
  'panel_speech',
  96,
  96,
  [12, 16, 24, 16],
  [36, 36, 36, 36],
  shadow(rect(2, 2, 92, 92, 34), 8, 8, 0.35) + box(0, 0, 96, 96, 34, TONES.sail[0]) + box(0, 0, 96, 96, 34, '#fff', 0.35),
  'speech in the world; no outline, not touchable',
);

sprite(
  'speech_down',
  56,
  34,
  NO_PADDING,
  null,
  `<path d="M0 0H56C40 8 30 20 20 33Q16 36 16 31C18 20 14 8 0 0Z" fill="#FFF8E8"/>`,
);

// dialog
sprite(
  'dialog_tail',
  76,
  64,
  NO_PADDING,
  null,
  `<path d="M67 0C50 22 30 30 4 30Q-2 32 3 37C24 54 46 62 67 60Z" fill="${INK}"/><path d="M76 9H65C52 27 37 35 18 37C36 49 50 54 65 54H76Z" fill="${TONES.sail[0]}"/>`,
  'on the left edge of panel_cloth, 14 px overlap',
);

{
  const [defs, paint] = gradient(mix(TONES.coral[0], TONES.coral[1], 0.1), TONES.coral[1]);
  // The gradient face is 59 high on a box of 66, so 7 units of the darker third tone stay visible
  // as a lower edge. The slice leaves a middle of 48 x 4 to stretch.
  sprite(
    'name_tag',
    128,
    76,
    [4, 8, 12, 8],
    [36, 40, 36, 40],
    shadow(rect(2, 2, 124, 72, 24), 5, 4, 0.3) +
      defs +
      box(0, 0, 128, 76, 24, INK) +
      box(5, 5, 118, 66, 19, TONES.coral[2]) +
      `<path d="${rect(5, 5, 118, 59, 19)}" fill="${paint}"/><path d="M14 26A14 14 0 0 1 28 13H100A14 14 0 0 1 114 26" fill="none" stroke="#fff" stroke-opacity=".5" stroke-width="4" stroke-linecap="round"/>`,
    'headline over a dialog',
  );
}

// objective banners: 104 high, a coloured head with the star, dark glass behind the text
for (const [kind, tones] of [
  ['available', TONES.lagoon],
  ['successful', TONES.mango],
  ['failed', TONES.coral],
]) {
  const [defs, paint] = gradient(tones[0], tones[1]);
  // The slanted head and its pale stripe reach to x 138, just within the left border of 140, so
  // they keep their slope when the banner is widened. Only the 48 units between the left and right
  // borders stretch sideways.
  sprite(
    'banner_' + kind,
    240,
    112,
    [8, 12, 20, 12],
    [52, 48, 52, 140],
    shadow(rect(2, 2, 236, 108, 30), 8, 7, 0.35) +
      box(0, 0, 240, 112, 30, DEEP_GLASS) +
      defs +
      `<path d="M30 0H128L104 112H30A30 30 0 0 1 0 82V30A30 30 0 0 1 30 0Z" fill="${paint}"/><path d="M128 0H138L114 112H104Z" fill="${tones[0]}" fill-opacity=".45"/><path d="M10 32A22 22 0 0 1 32 10H108" fill="none" stroke="#fff" stroke-opacity=".5" stroke-width="4" stroke-linecap="round"/>`,
    'objective ' + kind,
  );
}

sprite(
  'panel_row_on',
  80,
  80,
  NO_PADDING,
  [28, 28, 28, 28],
  box(0, 0, 80, 80, 20, TONES.mango[1]) + box(5, 5, 70, 70, 15, '#FFFDF4'),
  'the row that can be used now',
);

// The even-odd rule cuts the rounded rect out of the square, which leaves the middle open for the
// map. The INK stroke runs from the edge to 8 and covers the sail colour along the sides, so that
// this shows only in the corners.
sprite(
  'frame_map',
  128,
  128,
  NO_PADDING,
  [44, 44, 44, 44],
  `<path fill-rule="evenodd" d="M0 0H128V128H0Z${rect(6, 6, 116, 116, 26)}" fill="${TONES.sail[0]}"/><path d="${rect(4, 4, 120, 120, 28)}" fill="none" stroke="${INK}" stroke-width="8"/><path d="${rect(12, 12, 104, 104, 20)}" fill="none" stroke="${INK}" stroke-opacity=".22" stroke-width="8"/>`,
  'over a dragged map; hides its corners on cloth',
);
