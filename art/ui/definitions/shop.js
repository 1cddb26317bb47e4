// The covers of the shop's packs and offers: heaps of the things that they hold.

import { BAGS, WEAPONS } from './equipment.js';
import { PET_FOOD, REPAIR_KITS, sack } from './supplies.js';
import { TONES, WHITE } from '../drawing/colors.js';
import { rect, star } from '../drawing/paths.js';
import { flat, inset, mark, shaded } from '../drawing/shapes.js';
import { ICONS } from '../icons/index.js';

/**
 * Composes the covers from finished icons, placed by hand on a canvas whose centre is 48, 48. A
 * list is painted in order, so what comes later lies on top: heaps come before the chest or barrel
 * that hides their lower part, loose gems come after it, and glints come last. The helpers for
 * gems, heaps and calendars return lists, which the covers spread into their own. Everything is
 * built once, when the module loads, and holds the icons by reference, so a change to an icon
 * object would show in other drawings that use it.
 */
const OUTLINE = 4;

/**
 * Puts the icon's centre on x, y. The painter divides the outline by the scale before it shrinks
 * the icon, so the line stays 4 wide on the cover whether the scale is 0.28 or 0.92. At 48, 58
 * with scale 0.82 the icon is moved by 48 - 39.36 = 8.64 and 58 - 39.36 = 18.64.
 */
const put = (icon, x, y, scale) => inset(icon, x, y, scale, OUTLINE);
const gems = (...places) => places.map(([x, y, scale]) => put(ICONS.gem, x, y, scale));
/**
 * A four-pointed star, almost sharp, as its corners are rounded by 0.5 at most. With radius 7 the
 * notches lie 7 * 0.3 = 2.1 from the centre. As a mark it gets no ink, so it reads as light and
 * not as a thing.
 */
const glint = (x, y, radius) => mark(star(x, y, radius, 0.3, 4, -90, 0.5), WHITE);
/**
 * Listed from back to front: heap(30) puts gems at heights 17, 26, 26 and 31, and the lowest,
 * painted last, overlaps the others.
 */
const heap = (y) => gems([48, y - 13, 0.3], [31, y - 4, 0.28], [65, y - 4, 0.28], [48, y + 1, 0.3]);
/**
 * The rings are an inset of their own because an inset draws its ink before its shapes: that way
 * the rings are outlined against the page and not merely around the whole calendar. Both insets
 * need the same centre and scale, or the rings would slip from the page. Of the tones only the
 * first two are used, for the header.
 */
const calendar = (tones) => [
  put([shaded(rect(12, 14, 72, 72, 10), TONES.bone), shaded(rect(12, 14, 72, 22, 9), tones)], 48, 48, 0.95),
  put([flat(rect(28, 6, 8, 18, 4), WHITE), flat(rect(60, 6, 8, 18, 4), WHITE)], 48, 48, 0.95),
];

/**
 * In `gems_hoard` the order makes the depth: two gems at the sides, the heap, the chest over both,
 * then seven gems in front of the chest. When a container is moved, its heap must move too,
 * because nothing ties the two together.
 */
export const SHOP_COVERS = {
  gems_handful: [...gems([31, 60, 0.36], [66, 60, 0.36], [48, 50, 0.5]), glint(63, 31, 7)],
  gems_pouch: [put(sack(TONES.leather), 48, 46, 0.78), ...gems([48, 58, 0.34], [76, 76, 0.28]), glint(57, 48, 6)],
  gems_sack: [put(sack(TONES.orchid), 48, 45, 0.92), ...gems([48, 57, 0.42], [17, 77, 0.3], [79, 77, 0.3]), glint(60, 45, 7)],
  gems_barrel: [...heap(32), put(ICONS.barrel, 48, 60, 0.72), ...gems([48, 62, 0.3], [17, 78, 0.3], [79, 78, 0.3]), glint(57, 10, 7)],
  gems_chest: [...heap(30), put(ICONS.chest, 48, 58, 0.82), ...gems([15, 80, 0.28], [81, 80, 0.28]), glint(57, 9, 7)],
  gems_hoard: [
    ...gems([15, 42, 0.27], [81, 42, 0.27]),
    ...heap(28),
    put(ICONS.chest, 48, 54, 0.8),
    ...gems([15, 64, 0.28], [81, 64, 0.28], [14, 81, 0.26], [82, 81, 0.26], [31, 80, 0.3], [65, 80, 0.3], [48, 79, 0.34]),
    glint(57, 8, 7),
    glint(20, 32, 6),
  ],
  gems_week: [...calendar(TONES.lagoon), ...gems([48, 60, 0.42])],
  gems_month: [...calendar(TONES.orchid), ...gems([32, 64, 0.28], [64, 64, 0.28], [48, 58, 0.4])],
  gems_fortnight: [...calendar(TONES.coral), ...gems([37, 62, 0.32], [58, 59, 0.38])],
  castaway_kit: [put(BAGS.Backpack, 46, 43, 0.8), put(ICONS.key, 21, 74, 0.4), ...gems([74, 73, 0.42])],
  machete: [put(WEAPONS.Machete, 48, 46, 0.92), put(REPAIR_KITS.PatchKit, 73, 74, 0.4), glint(66, 20, 8)],
  pet_food: [put(PET_FOOD.Feast, 44, 43, 0.8), put(PET_FOOD.Nibbles, 72, 72, 0.46)],
  keys: [put(ICONS.key, 32, 38, 0.58), put(ICONS.key, 66, 42, 0.58), put(ICONS.key, 46, 62, 0.64)],
  tools: [put(REPAIR_KITS.Toolbox, 46, 44, 0.8), put(REPAIR_KITS.PatchKit, 22, 74, 0.4), ...gems([76, 74, 0.36])],
};
