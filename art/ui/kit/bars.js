// Tracks and fills of bars.

import { INK, TONES, mix } from '../drawing/colors.js';
import { box } from '../drawing/svg.js';
import { NO_PADDING, sprite } from './sprites.js';

// Registers the sprites of the bars as a side effect of import, in a large and a small size. A
// fill is made to fit the hollow of its track: 44 less an inset of 5 on both sides is 34, the
// height of the large fills, and 24 less twice 4 is 16, that of the small ones. Change a track's
// height or inset only together with its fills.
sprite(
  'bar_track_l',
  80,
  44,
  NO_PADDING,
  [21, 22, 21, 22],
  box(0, 0, 80, 44, 22, INK) + box(5, 5, 70, 34, 17, '#2B4A54') + box(5, 5, 70, 10, 10, '#0A222B', 0.35),
  'fill inset 5',
);

// The hollow has a radius of 8, the same as the small fills, so their round ends meet its corners
// without a gap.
sprite(
  'bar_track_s',
  48,
  24,
  NO_PADDING,
  [11, 12, 11, 12],
  box(0, 0, 48, 24, 12, INK) + box(4, 4, 40, 16, 8, '#2B4A54'),
  'fill inset 4',
);

// Each kind gives one large and one small fill, and its key becomes the end of both sprite names,
// as in bar_fill_l_health.
for (const [kind, tones] of Object.entries({
  health: TONES.coral,
  hunger: ['#FFB84D', '#F0862B', '#9A4B10'],
  experience: ['#FFE35A', '#FFB01F', '#9A5B08'],
  water: TONES.sky,
  initiative: ['#6FE8E0', '#1FB5B5', '#0A5C69'],
  good: TONES.palm,
  special: TONES.orchid,
})) {
  // The lighter box is 26 px high on a base of 34, which leaves an 8 px darker edge below. The
  // white gloss is painted last, over both.
  sprite(
    'bar_fill_l_' + kind,
    60,
    34,
    NO_PADDING,
    [16, 17, 16, 17],
    box(0, 0, 60, 34, 17, tones[1]) + box(0, 0, 60, 26, 13, mix(tones[0], tones[1], 0.15)) + box(12, 5, 36, 7, 3.5, '#fff', 0.5),
  );
  // Too low for a gloss: the light box of 11 px leaves a 5 px darker edge below.
  sprite(
    'bar_fill_s_' + kind,
    30,
    16,
    NO_PADDING,
    [7, 8, 7, 8],
    box(0, 0, 30, 16, 8, tones[1]) + box(0, 0, 30, 11, 5.5, tones[0]),
  );
}

// Same size, radius and edges as the large fills, so it lines up with them in the same track.
sprite('bar_lost_l', 60, 34, NO_PADDING, [16, 17, 16, 17], box(0, 0, 60, 34, 17, '#FFFFFF', 0.85), 'trails behind health lost');
