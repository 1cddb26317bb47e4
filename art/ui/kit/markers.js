// Markers on the island map and the minimap.

import { INK, TONES } from '../drawing/colors.js';
import { circle, ellipse } from '../drawing/paths.js';
import { inked } from '../drawing/shapes.js';
import { disc, gradient, shadow } from '../drawing/svg.js';
import { ICONS } from '../icons/index.js';
import { NO_PADDING, sprite } from './sprites.js';

/**
 * Adds the markers of the island map and then those of the minimap to the sprite list. Both marker
 * helpers stack the same layers: shadow, INK shape, a rim in the third tone and a gradient face
 * set slightly higher, so that more of the rim shows below. The pieces paint in the order of the
 * string, so moving one changes what covers what.
 */
const stageMarker = (name, tones, icon, iconScale = 0.72, options = {}) => {
  const [defs, paint] = gradient(tones[0], tones[1]);

  // The translation puts the middle of the icon's 96 unit grid, 48,48, on 64,58 at any iconScale:
  // at 0.72 the icon starts at 29.44,23.44.
  sprite(
    name,
    128,
    128,
    [8, 12, 20, 12],
    null,
    shadow(ellipse(64, 76, 60, 54), 10, 6, 0.4) +
      `<path d="${ellipse(64, 66, 64, 62)}" fill="${INK}"/><path d="${ellipse(64, 66, 58, 56)}" fill="${tones[2]}"/>` +
      defs +
      `<path d="${ellipse(64, 60, 58, 50)}" fill="${paint}"/><path d="${ellipse(64, 60, 46, 39)}" fill="none" stroke="#fff" stroke-opacity=".55" stroke-width="4"/>` +
      `<g transform="translate(${64 - 48 * iconScale} ${58 - 48 * iconScale}) scale(${iconScale})">${inked(ICONS[icon], { ow: 11 })}</g>`,
    options.note,
  );
};

stageMarker('stage_camp', TONES.mango, 'camp', 0.86);

stageMarker('stage_story', TONES.orchid, 'story');

stageMarker('stage_normal', TONES.lagoon, 'battle');

stageMarker('stage_coop', TONES.sky, 'friends');

// A tones array needs three colours: two for the gradient of the face and a third for the rim.
stageMarker('stage_locked', ['#B4C0BE', '#8A9B9D', '#4B5E64'], 'lock', 0.62);

// Larger than it mostly shows: the dots grow with the map's zoom.
sprite(
  'path_dot',
  84,
  60,
  NO_PADDING,
  null,
  `<path d="${ellipse(42, 30, 41, 29)}" fill="${INK}" fill-opacity=".75"/><path d="${ellipse(42, 28, 31, 20.5)}" fill="#FFF8E6"/>`,
);

// The tip at 52,132 is the bottom middle of the visible size; the padding below it only holds the
// shadow.
sprite(
  'player_pin',
  104,
  132,
  [4, 4, 12, 4],
  null,
  shadow(ellipse(52, 130, 20, 6), 0, 4, 0.5) +
    `<path d="M52 132C40 112 0 90 0 52A52 52 0 0 1 104 52C104 90 64 112 52 132Z" fill="${INK}"/><path d="M52 122C42 104 6 86 6 52A46 46 0 0 1 98 52C98 86 62 104 52 122Z" fill="${TONES.coral[0]}"/>` +
    disc(52, 52, 38, INK) +
    disc(52, 52, 34, '#8FE0D6'),
  'head is masked to r 34',
);

// minimap
const minimapMarker = (name, tones, note) => {
  const [defs, paint] = gradient(tones[0], tones[1]);
  sprite(
    name,
    72,
    72,
    [4, 6, 10, 6],
    null,
    shadow(circle(36, 38, 32), 4, 4, 0.4) +
      defs +
      disc(36, 36, 36, INK) +
      disc(36, 36, 31, tones[2]) +
      `<path d="${ellipse(36, 34, 31, 29)}" fill="${paint}"/>`,
    note,
  );
};

minimapMarker('marker_poi', TONES.mango, 'chest, knowledge, exit');
minimapMarker('marker_enemy', TONES.coral);
minimapMarker('marker_hazard', TONES.orchid);
minimapMarker('marker_other', TONES.lagoon);

// The discs are centred on 52,78, not on the sprite's middle at 52,64, so turning it about the
// middle would make the head wander.
sprite(
  'marker_player',
  104,
  128,
  [4, 6, 10, 6],
  null,
  shadow(circle(52, 80, 44), 4, 5, 0.4) +
    `<path d="M52 0L78 36A50 50 0 1 1 26 36Z" fill="${INK}" stroke="${INK}" stroke-width="4" stroke-linejoin="round"/><path d="M52 12L74 42A43 43 0 1 1 30 42Z" fill="#fff"/>` +
    disc(52, 78, 35, INK) +
    disc(52, 78, 31, '#8FE0D6'),
  'turns with the player about (52,78); the head, r 31, stays upright',
);
