// Buttons, at rest and pressed.

import { INK, TONES, mix } from '../drawing/colors.js';
import { circle, ellipse, rect, rounded } from '../drawing/paths.js';
import { box, gradient, shadow, uniqueId } from '../drawing/svg.js';
import { sprite } from './sprites.js';

/**
 * Builds the wide and the round buttons from the same layers, an ink outline, a lip and a gradient
 * face, and registers them on import. Tones are read in a fixed order: top of the face, bottom of
 * the face, lip. A pressed button has the canvas and padding of the one at rest, but its top sinks
 * by 8 px, its lip gets thinner and its shadow goes, so swapping the sprites looks like a push
 * while the bottom edge stays put.
 */
const button = (name, tones, options = {}) => {
  const w = 128,
    h = 112;
  // Disabled buttons take fixed greys for the face and the lip in place of the tones.
  const f0 = options.disabled ? '#C2CCC7' : tones[0],
    f1 = options.disabled ? '#A9B6B2' : mix(tones[0], tones[1], 0.75),
    lip = options.disabled ? '#7E8E8D' : tones[2];
  const pressed = options.pressed;
  // Both values change by 8, so the face keeps its height of 90 and only slides: from 5 to 95 at
  // rest, from 13 to 103 when pressed. Change one alone and the face would stretch.
  const dy = pressed ? 8 : 0,
    lipHeight = pressed ? 4 : 12;
  // When pressed, the top is blended with the bottom colour and the bottom with the lip, so the
  // face looks flatter.
  const [defs, paint] = gradient(pressed ? mix(f0, f1, 0.8) : f0, pressed ? mix(f1, lip, 0.18) : f1);
  // The edges leave a middle of 40 by 20 px to stretch, clear of the round corners. The highlight
  // uses dy too, so it moves with the face; disabled buttons go without it.
  sprite(
    name,
    w,
    h,
    [8, 12, 20, 12],
    [44, 44, 48, 44],
    (pressed ? '' : shadow(rect(2, 4, w - 4, h - 4, 28), 8, 6, 0.38)) +
      defs +
      box(0, dy, w, h - dy, 28, INK) +
      box(5, dy + 5, w - 10, h - dy - 10, 23, lip) +
      `<path d="${rect(5, dy + 5, w - 10, h - dy - 10 - lipHeight, 23)}" fill="${paint}"/>` +
      (options.disabled
        ? ''
        : `<path d="M14 ${dy + 24}A14 14 0 0 1 28 ${dy + 11}H${w - 28}A14 14 0 0 1 ${w - 14} ${dy + 24}" fill="none" stroke="#fff" stroke-opacity="${pressed ? 0.25 : 0.6}" stroke-width="4.5" stroke-linecap="round"/>`),
    options.note,
  );
};

/**
 * Shared by the neutral and the round_nav buttons, in the order that both builders expect: face
 * top, face bottom, lip.
 */
const CLOTH_TONES = ['#FFF8E6', '#EFD9AC', '#B98F57'];

for (const [kind, tones, note] of [
  ['primary', TONES.mango, 'one per screen'],
  ['secondary', TONES.lagoon, 'other positive actions'],
  ['neutral', CLOTH_TONES, 'back, sort, navigation'],
  ['danger', TONES.coral, 'destroy, flee'],
]) {
  // Only the sprite at rest carries the note; the pressed one below differs by name and state.
  button('btn_' + kind, tones, { note: note });
  button(`btn_${kind}_pressed`, tones, { pressed: 1 });
}

button('btn_disabled', TONES.stone, { disabled: 1 });

const roundButton = (name, tones, size, options = {}) => {
  // q is both the centre and the outer radius. A pressed button has a lip of 5 whatever
  // options.lip says, and a lip or ow of 0 falls back to the default.
  const q = size / 2,
    pressed = options.pressed,
    dy = pressed ? 8 : 0,
    lipH = pressed ? 5 : options.lip || 12,
    ow = options.ow || 6;
  // The same flattening as in button, with blends of its own.
  const [defs, paint] = gradient(
    pressed ? mix(tones[0], tones[1], 0.6) : tones[0],
    pressed ? mix(tones[1], tones[2], 0.15) : mix(tones[0], tones[1], 0.8),
  );
  const id = uniqueId();
  // Ellipses are squashed by half of dy and moved down by the other half, so only the top sinks:
  // at size 176 the ink spans 0 to 176 at rest and 8 to 176 when pressed. Without a ring, a
  // highlight arc is drawn; its ends lie at 0.8 and 0.6 of the radius from the centre, which puts
  // them exactly on the circle, as 0.64 + 0.36 = 1.
  sprite(
    name,
    size,
    size,
    [12, 16, 24, 16],
    null,
    (pressed ? '' : shadow(circle(q, q, q - 4), 10, 8, 0.42)) +
      defs +
      `<path d="${ellipse(q, q + dy / 2, q, q - dy / 2)}" fill="${INK}"/><path d="${ellipse(q, q + dy / 2, q - ow, q - ow - dy / 2)}" fill="${tones[2]}"/><path d="${ellipse(q, q + dy / 2 - lipH / 2, q - ow, q - ow - dy / 2 - lipH / 2)}" fill="${paint}"/>` +
      (options.ring
        ? `<path d="${ellipse(q, q + dy / 2 - lipH / 2, q - ow - 9, q - ow - 9 - dy / 2 - lipH / 2)}" fill="none" stroke="#fff" stroke-opacity=".55" stroke-width="4"/>`
        : `<path d="M${rounded(q - (q - ow - 9) * 0.8)} ${rounded(dy + q - (q - ow - 9) * 0.6)}A${q - ow - 9} ${q - ow - 9} 0 0 1 ${rounded(q + (q - ow - 9) * 0.8)} ${rounded(dy + q - (q - ow - 9) * 0.6)}" fill="none" stroke="#fff" stroke-opacity=".6" stroke-width="5" stroke-linecap="round"/>`),
    options.note,
  );
};

roundButton('round_action', TONES.mango, 176, { ring: 1, lip: 14, note: 'the one thing to do now' });

// Needs no lip option, since the pressed lip is fixed, but must repeat ring or the inner circle
// would turn into an arc.
roundButton('round_action_pressed', TONES.mango, 176, { ring: 1, pressed: 1 });

roundButton('round_nav', CLOTH_TONES, 144, { note: 'places: map, backpack, camp (coloured icon)' });

roundButton('round_nav_pressed', CLOTH_TONES, 144, { pressed: 1 });

roundButton('round_system', TONES.lagoon, 112, { lip: 10, ow: 5, note: 'pause, speed, back (white icon)' });

// ow has to match round_system, or the outline would change its width on a press.
roundButton('round_system_pressed', TONES.lagoon, 112, { lip: 10, ow: 5, pressed: 1 });

// Lip and outline are thinner to suit the size: the face spans 5 to 53 of the 64 px, and the lip
// ends at 59.
roundButton('round_small', TONES.lagoon, 64, { lip: 6, ow: 5, note: 'plus on currencies, with a 112 px touch area' });

roundButton('round_close', TONES.coral, 96, { lip: 9, ow: 5, note: 'closes a window, top right corner' });
