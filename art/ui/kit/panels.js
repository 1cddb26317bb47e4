// Windows, popups and the glass that information sits on.

import { INK, RARITY_TONES, TONES, mix } from '../drawing/colors.js';
import { rect } from '../drawing/paths.js';
import { box, gradient, shadow } from '../drawing/svg.js';
import { NO_PADDING, sprite } from './sprites.js';

// Adds the windows, popups, glass panels and popup headers to the sprite list. They are built from
// stacked boxes: each smaller one leaves the edge of the one before it showing as outline, rim or
// shade. All of them pass a slice, so corners keep their size while the middle stretches, and any
// detail that must not distort has to lie within those borders.
{
  // bamboo window: lashed poles with sailcloth stretched between
  const w = 256,
    h = 256,
    B = TONES.bamboo,
    t = 30;
  // Draws a pole lying along x. For a vertical one the group is turned by 90 degrees, which sends
  // a local u,v to x + t - v, y + u; the added t keeps the pole between x and x + t.
  const pole = (x, y, len, vert) => {
    const a = vert ? `translate(${x + t} ${y}) rotate(90)` : `translate(${x} ${y})`;
    // The window's poles are 296 long and start at -20, so the nodes fall at 54 and 197, inside
    // the 76 wide borders that do not stretch.
    const node = (q) =>
      `<path d="M${q} 1.500V${t - 1.5}" stroke="${B[2]}" stroke-width="4"/><path d="M${q + 5} 3V${t - 4}" stroke="${B[0]}" stroke-width="4"/>`;
    // Turning reverses the cross axis, so highlight and shade swap places for a vertical pole: the
    // highlight at 19 to 27 comes out 3 to 11 from the left edge.
    return `<g transform="${a}">${box(-5, -5, len + 10, t + 10, 11, INK)}${box(0, 0, len, t, 7, B[1])}${box(0, vert ? t - 11 : 3, len, 8, 3, B[0])}${box(0, vert ? 0 : t - 7, len, 7, 3, '#B97C2C')}${box(0, 0, 9, t, 6, '#FCE6A4')}${box(len - 9, 0, 9, t, 6, '#FCE6A4')}${node(74)}${node(len - 79)}</g>`;
  };
  const lash = (x, y) => {
    const s = (q, a) => `<path d="M${-19} ${q}L${19} ${q}" transform="rotate(${a})"/>`;
    // All three INK strokes come before the light ones. Drawn strand by strand, the next outline,
    // 15 wide and only 9 away, would cover part of the strand before it.
    const set = (a) =>
      `<g stroke="${INK}" stroke-width="15" stroke-linecap="round">${s(-9, a) + s(0, a) + s(9, a)}</g><g stroke="#F7E7BE" stroke-width="7.5" stroke-linecap="round">${s(-9, a) + s(0, a) + s(9, a)}</g>`;
    return `<g transform="translate(${x} ${y}) scale(.92)">${set(45)}${set(-45)}</g>`;
  };
  // Half the pole's thickness t, which centres each lashing on the crossing of two poles.
  const m = 15;
  sprite(
    'panel_window',
    w,
    h,
    [36, 36, 44, 36],
    [76, 76, 76, 76],
    shadow(rect(0, 6, w, h, 20), 12, 12, 0.45) +
      box(10, 10, w - 20, h - 20, 8, INK) +
      box(14, 14, w - 28, h - 28, 6, TONES.sail[0]) +
      box(30, 30, w - 60, 12, 0, TONES.sail[2], 0.7) +
      box(30, 30, 8, w - 60, 0, TONES.sail[2], 0.35) +
      pole(0, -20, h + 40, 1) +
      pole(w - t, -20, h + 40, 1) +
      pole(-20, 0, w + 40) +
      pole(-20, h - t, w + 40) +
      [
        [m, m],
        [w - m, m],
        [m, h - m],
        [w - m, h - m],
      ]
        .map((q) => lash(...q))
        .join(''),
    'full-screen windows; content inset 48',
  );
}

sprite(
  'panel_cloth',
  160,
  160,
  [20, 24, 32, 24],
  [48, 48, 48, 48],
  shadow(rect(0, 0, 160, 160, 32), 10, 10, 0.45) +
    box(0, 0, 160, 160, 32, INK) +
    box(5, 5, 150, 150, 27, TONES.sail[2]) +
    box(5, 5, 150, 144, 27, '#FFFDF4') +
    box(9, 9, 142, 139, 24, TONES.sail[0]),
  'popups; content inset 32',
);

sprite(
  'panel_inset',
  80,
  80,
  NO_PADDING,
  [28, 28, 28, 28],
  box(0, 0, 80, 80, 20, '#DDBE88') + box(0, 4, 80, 76, 20, '#F3E0B8') + box(3, 5, 74, 72, 17, '#F6E6C3'),
  'sunken area on cloth',
);

sprite(
  'panel_hud',
  96,
  96,
  NO_PADDING,
  [32, 32, 32, 32],
  box(0, 0, 96, 96, 26, TONES.night, 0.84) +
    `<path d="${rect(1.5, 1.5, 93, 93, 24.5)}" fill="none" stroke="#7FD3D0" stroke-opacity=".22" stroke-width="3"/>`,
  'information only, never touchable',
);

// The radius is half the height, which makes the ends round; the slice leaves only 2 units of
// height to stretch, but 32 of width.
sprite(
  'pill_hud',
  96,
  64,
  NO_PADDING,
  [31, 32, 31, 32],
  box(0, 0, 96, 64, 32, TONES.night, 0.84) +
    `<path d="${rect(1.5, 1.5, 93, 61, 30.5)}" fill="none" stroke="#7FD3D0" stroke-opacity=".22" stroke-width="3"/>`,
  'currencies, timers',
);

sprite('pill_small', 56, 44, NO_PADDING, [21, 22, 21, 22], box(0, 0, 56, 44, 22, TONES.night, 0.84), 'timers under a pill');

for (const [kind, tones] of Object.entries({ ...RARITY_TONES, stage: TONES.lagoon, story: TONES.coral })) {
  const [defs, paint] = gradient(mix(tones[0], tones[1], 0.15), tones[1]);
  sprite(
    'header_' + kind,
    160,
    112,
    NO_PADDING,
    [40, 40, 30, 40],
    defs +
      box(0, 0, 160, 112, 26, INK, 0) +
      `<path d="M0 112V26A26 26 0 0 1 26 0H134A26 26 0 0 1 160 26V112Z" fill="${paint}"/><path d="M4 40V26A22 22 0 0 1 26 4H134A22 22 0 0 1 156 26V40" fill="none" stroke="#fff" stroke-opacity=".45" stroke-width="4" stroke-linecap="round"/><path d="M0 104H160V112H0Z" fill="${tones[2]}" fill-opacity=".55"/>`,
    'popup header, 9 px inside panel_cloth',
  );
}
