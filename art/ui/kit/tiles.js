// Item tiles, badges and portrait frames.

import { INK, RARITY_FACES, RARITY_TONES, TONES } from '../drawing/colors.js';
import { circle, polygon, rect, star } from '../drawing/paths.js';
import { group, inked, mark, shaded } from '../drawing/shapes.js';
import { box, disc, gradient, shadow, uniqueId } from '../drawing/svg.js';
import { NO_PADDING, sprite } from './sprites.js';

/**
 * Adds item tiles, badges, buff backs and portrait frames to the sprite list. One loop makes a
 * tile for each rarity, and the rarity's position in RARITY_TONES decides its decoration, so
 * reordering that object changes the pictures without an error. TILE sets the visible size of the
 * slots, but some coordinates, such as the rays' centre at 68 66, are plain numbers and do not
 * follow it.
 */
const TILE = 136;

sprite(
  'slot_empty',
  TILE,
  TILE,
  NO_PADDING,
  [40, 40, 40, 40],
  box(0, 0, TILE, TILE, 26, '#C9A870') +
    box(3, 5, TILE - 6, TILE - 8, 23, '#E9D2A2') +
    box(5, 10, TILE - 10, TILE - 15, 21, '#EEDAAF'),
);

Object.entries(RARITY_TONES).forEach(([kind, tones], i) => {
  // RARITY_FACES needs an entry for each kind in RARITY_TONES, since spreading a missing one
  // throws.
  const [defs, paint] = gradient(...RARITY_FACES[kind]);
  const [rimDefs, rimPaint] = gradient(tones[0], tones[1]);
  let rays = '';
  if (i >= 3) {
    const id = uniqueId();
    // The rays reach up to y -40, far outside the tile, so they are clipped to the face, which
    // starts at 13.
    rays = `<clipPath id="${id}"><path d="${rect(13, 13, TILE - 26, TILE - 28, 15)}"/></clipPath><g clip-path="url(#${id})" fill="#fff" fill-opacity="${i == 4 ? 0.62 : 0.42}">`;
    // Eight rays stand 45 degrees apart, from 11 to 326; the 11 keeps them off the upright.
    for (let a = 0; a < 8; a++) rays += `<path transform="rotate(${a * 45 + 11} 68 66)" d="M68 66L56 -40H80Z"/>`;
    rays += '</g>';
  }
  let pips = '';
  for (let j = 0; j < i; j++) {
    // Centres the row of pips, 19 apart, on the tile: three pips stand at 49, 68 and 87, two at
    // 58.5 and 77.5.
    const x = TILE / 2 + (j - (i - 1) / 2) * 19;
    // The diamond starts at y -7, above the tile, which the top padding of 8 has to hold.
    pips += `<path d="${polygon([
      [x, -7, 2],
      [x + 10.5, 5, 2],
      [x, 17, 2],
      [x - 10.5, 5, 2],
    ])}" fill="${INK}"/><path d="${polygon([
      [x, -1.5, 1],
      [x + 5.5, 5, 1],
      [x, 11.5, 1],
      [x - 5.5, 5, 1],
    ])}" fill="${i == 4 ? '#FFF3B0' : '#fff'}"/>`;
  }
  sprite(
    'slot_' + kind,
    TILE,
    TILE,
    [8, 4, 10, 4],
    null,
    shadow(rect(2, 4, TILE - 4, TILE - 4, 26), 5, 3, 0.3) +
      defs +
      rimDefs +
      box(0, 0, TILE, TILE, 26, INK) +
      box(5, 5, TILE - 10, TILE - 10, 21, tones[2]) +
      `<path d="${rect(5, 5, TILE - 10, TILE - 14, 21)}" fill="${rimPaint}"/>` +
      box(13, 13, TILE - 26, TILE - 28, 15, '#fff') +
      `<path d="${rect(13, 13, TILE - 26, TILE - 28, 15)}" fill="${paint}"/>` +
      rays +
      pips,
    i + ' pips',
  );
});

// The wide stroke spans -15.5 to 1.5 and the coloured one -11.5 to -2.5, so 4 units of INK remain
// on both sides and all fits into the padding of 20.
sprite(
  'slot_selected',
  TILE,
  TILE,
  [20, 20, 20, 20],
  null,
  `<g fill="none"><path d="${rect(-7, -7, TILE + 14, TILE + 14, 32)}" stroke="${INK}" stroke-width="17"/><path d="${rect(-7, -7, TILE + 14, TILE + 14, 32)}" stroke="${TONES.mango[0]}" stroke-width="9"/></g>`,
  'drawn under the tile, so the pips stay visible',
);

sprite(
  'badge_new',
  48,
  48,
  [2, 2, 4, 2],
  null,
  inked(
    [
      group(
        { x: 0, y: 0 },
        shaded(star(24, 24, 23, 0.78, 10, -90, 2), TONES.coral),
        mark(rect(20.5, 10, 7, 17, 3.5), '#fff'),
        mark(circle(24, 33, 4), '#fff'),
      ),
    ],
    { ow: 7, off: 2 },
  ),
);

sprite(
  'badge_count',
  44,
  44,
  [2, 2, 4, 2],
  [20, 21, 20, 21],
  box(0, 0, 44, 44, 22, INK) + box(4, 4, 36, 36, 18, TONES.coral[1]) + box(4, 4, 36, 30, 15, TONES.coral[0]),
  'number of news',
);

sprite(
  'buff_good',
  64,
  64,
  NO_PADDING,
  null,
  box(0, 0, 64, 64, 18, INK) + box(4, 4, 56, 56, 14, TONES.palm[1]) + box(8, 8, 48, 48, 10, '#DDF4C6'),
);

sprite(
  'buff_bad',
  64,
  64,
  NO_PADDING,
  null,
  box(0, 0, 64, 64, 18, INK) + box(4, 4, 56, 56, 14, TONES.coral[1]) + box(8, 8, 48, 48, 10, '#FFD9D0'),
);

// The lighter bamboo disc is smaller by 1 and higher by 2, which leaves a darker edge 1 wide at
// the top and 3 at the bottom.
sprite(
  'portrait_frame',
  160,
  160,
  [8, 12, 20, 12],
  null,
  shadow(circle(80, 80, 76), 8, 6, 0.4) +
    disc(80, 80, 80, INK) +
    disc(80, 80, 74, TONES.bamboo[2]) +
    disc(80, 78, 73, TONES.bamboo[1]) +
    `<path d="M16 66A66 66 0 0 1 144 66" fill="none" stroke="${TONES.bamboo[0]}" stroke-width="8" stroke-linecap="round"/>` +
    disc(80, 80, 62, INK) +
    disc(80, 80, 57, '#8FE0D6'),
  'picture is masked to r 57',
);

// The scale 0.667 brings a drawing on the 96 unit grid to 64.
sprite(
  'level_badge',
  64,
  64,
  NO_PADDING,
  null,
  inked([group({ x: 0, y: 0, s: 0.667 }, shaded(polygon('48,8,8 84,28,8 84,68,8 48,88,8 12,68,8 12,28,8'), TONES.lagoon))], {
    ow: 11,
    off: 4,
  }),
);
