// Icons of what is held and worn.

import { leafShape } from './materials.js';
import { INK, TONES, WHITE } from '../drawing/colors.js';
import { circle, ellipse, polygon, rect } from '../drawing/paths.js';
import { flat, group, inkLine, inset, mark, markLine, recolored, shaded, stroke } from '../drawing/shapes.js';
import { ICONS } from '../icons/index.js';

/**
 * Common outline of the four tops, mirrored around x 48: the x values of paired corners add up to
 * 96, as 30 and 66 do. Changing it moves the base under the leaves, lacing, plates and scales
 * drawn on top, whose coordinates are fixed separately.
 */
const CUIRASS = polygon('30,10,4 40,20,8 56,20,8 66,10,4 78,16,4 72,44,8 78,84,6 18,84,6 24,44,8 18,16,4');
/**
 * Source colours for recolouring ICONS.trousers in both leg pieces. They have to match the colours
 * in that icon, or the swap finds nothing to replace.
 */
const KHAKI = ['#CDB07E', '#94774A'];

/**
 * The right plate mirrors the left with x replaced by 96 - x. The result is a list of two shapes,
 * which the tops nest in their own lists after the cuirass so that the plates lie over it.
 */
const shoulders = (tones) =>
  ['M32 14C14 10 4 24 4 40L26 38Z', 'M64 14C82 10 92 24 92 40L70 38Z'].map((plate) => shaded(plate, tones, { key: 2 }));
/**
 * Each row is six arcs of 14, 84 in total. Even rows start at x 13 and odd rows at x 6, half an
 * arc apart, which staggers the scales. For 30, 42, 54 the rows start at 13,30, then 6,42, then
 * 13,54. Rows run past the cuirass, which spans 18 to 78.
 */
const scales = (color, ...rows) =>
  markLine(rows.map((y, i) => `M${i % 2 ? 6 : 13} ${y}` + 'q7 13 14 0'.repeat(6)).join(''), color, 3);
/**
 * Drawn around x 48 and then moved, so x is an offset and not a position: -19 puts the left sole
 * near 29 and 19 puts the right one near 67.
 */
const sandal = (x, y, rot) =>
  group(
    { x, y, rot },
    shaded('M48 8C66 8 68 30 64 46C60 60 64 86 48 86C32 86 36 60 32 46C28 30 32 8 48 8Z', TONES.straw, { key: 2 }),
    stroke('M33 46L48 24L63 46', TONES.leather[1], 6),
  );

/**
 * Long weapons are drawn upright or level and then turned as a group, so their coordinates may
 * leave the 0 to 96 range: StingLance runs from y -12 to 102 and fits along the diagonal. Its
 * bands come from y 38 and 49; each is 15 high, so the second overlaps the first. combat.js,
 * progress.js and the blueprint list in index.js look weapons up by these keys, so a renamed key
 * must change there too.
 */
export const WEAPONS = {
  Club: ICONS.club,
  StoneSpear: recolored(ICONS.spear, [[TONES.bone[0], TONES.bone[1]], TONES.stone]),
  BambooBow: group(
    { rot: -45 },
    stroke('M8 56L48 76L88 56', WHITE, 2.5),
    stroke('M4 58C12 20 84 20 92 58', TONES.palm[1], 9),
    markLine('M4 57C12 19 84 19 92 57', TONES.palm[0], 4),
    markLine('M22 33l4 7M74 33l-4 7', TONES.bamboo[0], 4),
    stroke('M48 14V84', TONES.wood[0], 5, { key: 1.5 }),
    shaded(polygon('48,-4 58,16 38,16', 2), TONES.steel),
    flat(polygon('48,72 57,82 57,94 48,86 39,94 39,82', 1), TONES.coral[0], { key: 1.5 }),
  ),
  Machete: ICONS.machete,
  SteelKnife: group(
    { rot: 42 },
    shaded('M38 56V22L44 14L46 0C60 12 62 34 59 56Z', ['#E4F3FA', '#9DB9CE']),
    markLine('M46 26V50', '#7F9DB5', 3),
    shaded(rect(40, 60, 17, 30, 6), ['#4C6C9E', '#2F4772']),
    shaded(rect(30, 54, 37, 10, 5), TONES.bamboo, { key: 2 }),
    mark(circle(48, 72, 2.2) + circle(48, 81, 2.2), WHITE),
  ),
  StingLance: group(
    { rot: 45 },
    stroke('M48 40V102', TONES.bone[1], 7),
    shaded(polygon('48,-12 58,12 68,26 55,22 60,42 36,42 41,22 28,26 38,12', 1), TONES.orchid),
    mark('M48 -9L40 12L44 20L40 40H48Z', WHITE, 0.3),
    [38, 49].map((y) =>
      shaded(polygon(`33,${y - 3} 48,${y + 1} 63,${y - 3} 55,${y + 12} 41,${y + 12}`, 2), TONES.chitin, { key: 1.5, off: 0.5 }),
    ),
  ),
  ObsidianBlade: group(
    { rot: 45 },
    shaded(polygon('48,-8 62,12 58,22 63,32 58,42 61,62 35,62 38,42 33,32 38,22 34,12', 1), TONES.obsidian),
    mark('M48 -6L36 12L40 22L35 32L40 42L37 60H48Z', '#B79BF0', 0.6),
    stroke('M48 70V90', TONES.coal[0], 10),
    shaded(polygon('26,56 48,61 70,56 66,70 30,70', 3), TONES.mango, { key: 2 }),
    shaded(circle(48, 93, 7), TONES.ember, { off: 0.5 }),
  ),
};

/**
 * Order builds the depth. WolfHood paints the dark face opening before the fangs and muzzle that
 * sit in it. ChitinHelm starts with the horn, whose base at y 24 vanishes under the dome, which
 * rises to y 18.
 */
export const HEADWEAR = {
  Bandana: ICONS.headband,
  StrawHat: ICONS.hat,
  WolfHood: [
    shaded(polygon('14,4 38,18 58,18 82,4 82,36,8 90,62 80,62 84,88 12,88 16,62 6,62 14,36,8'), TONES.fur),
    mark(polygon('20,14 31,21 20,30', 1) + polygon('76,14 65,21 76,30', 1), '#626A88'),
    mark('M26 88C22 52 74 52 70 88Z', INK),
    flat(polygon('36,60 43,62 39,73', 1) + polygon('60,60 53,62 57,73', 1), WHITE),
    shaded(polygon('40,38 56,38 64,62,8 32,62,8'), [WHITE, '#CFD6E4'], { key: 1.5 }),
    mark(ellipse(48, 52, 7, 5), INK),
    inkLine('M24 38L35 43M72 38L61 43', 5),
  ],
  ChitinHelm: [
    shaded(polygon('40,24 48,0 56,24', 2), TONES.orchid),
    shaded('M12 60C10 4 86 4 84 60L80 86L62 78V56H34V78L16 86Z', TONES.chitin, { key: 2 }),
    mark('M34 56H62V76Q48 70 34 76Z', INK),
    shaded(polygon('12,44 48,50 84,44 84,56 54,60 48,72 42,60 12,56', 2), ['#B9661F', '#8A4414'], { key: 1.5, off: 0.5 }),
    markLine('M34 24Q28 34 29 44M62 24Q68 34 67 44', TONES.chitin[1], 3.5),
  ],
  IslandCrown: [
    shaded(polygon('14,76 10,28 31,52 48,12 65,52 86,28 82,76', 3), TONES.mango, { key: 2 }),
    shaded(polygon('12,64 84,64 82,84 14,84', 3), TONES.stone, { key: 2 }),
    shaded(circle(48, 74, 6), TONES.ember, { off: 0.5 }),
  ],
};

/**
 * The leaves of LeafShirt overlap like shingles and must go from bottom to top. Turned by 180, a
 * leaf hangs from its base: the lower row covers y 58 to 92, and the upper row, 32 to 64, then
 * hides its roots.
 */
export const TOPS = {
  LeafShirt: [
    shaded(CUIRASS, TONES.jungle),
    [26, 41, 56, 70].map((x) => leafShape(x, 58, 180, 34)),
    [33, 48, 63].map((x) => leafShape(x, 32, 180, 32)),
    leafShape(32, 14, -128, 34),
    leafShape(64, 14, 128, 34),
  ],
  LeatherVest: [
    shaded(CUIRASS, TONES.leather),
    mark('M38 18Q48 24 58 18L51 44V84H45V44Z', '#4C2A14'),
    markLine('M39 48L57 58M57 48L39 58M39 64L57 74M57 64L39 74', TONES.bone[0], 3.5),
    shoulders(TONES.coral),
  ],
  ChitinArmor: [
    shaded(CUIRASS, TONES.chitin, { in: markLine('M16 42L48 52L80 42M16 56L48 66L80 56M16 70L48 80L80 70', '#8A4414', 4) }),
    shoulders(['#C97428', '#8A4414']),
    shaded(circle(48, 35, 6), TONES.orchid, { key: 1.5, off: 0.4 }),
  ],
  EmberMail: [
    shaded(CUIRASS, TONES.ember, { in: scales(TONES.spark[0], 30, 42, 54) }),
    shoulders(TONES.coal),
    flat(rect(19, 70, 58, 11, 3), TONES.coal[1], { key: 1.5 }),
    flat(rect(41, 68, 14, 15, 3), TONES.mango[0], { key: 1.5 }),
  ],
};

/**
 * LeatherTrousers lists the swap of leather[0] to dark brown before KHAKI to leather; in the other
 * order, swaps made in turn would darken the new leather as well. In EmberGreaves each x yields a
 * plate reaching 13 to either side, so 30 gives 17 to 43.
 */
export const LEGWEAR = {
  ClothShorts: [
    shaded(polygon('20,20 76,20 88,70 56,78 48,54 40,78 8,70'), TONES.sail, {
      in: markLine('M6 61L42 69M90 61L54 69', TONES.lagoon[0], 7),
    }),
    flat(rect(19, 18, 58, 11, 4), TONES.bamboo[1], { key: 1.5 }),
    markLine('M48 26L41 42M48 26L56 40', TONES.bamboo[2], 4),
  ],
  LeatherTrousers: recolored(ICONS.trousers, [[TONES.leather[0]], ['#4C2A14']], [KHAKI, TONES.leather]),
  EmberGreaves: [
    recolored(ICONS.trousers, [KHAKI, TONES.coal], [['#E9D2A2'], TONES.coal]),
    [30, 66].map((x) => [
      shaded(polygon(`${x - 13},46 ${x},38 ${x + 13},46 ${x + 10},72 ${x},80 ${x - 10},72`), TONES.ember, { key: 1.5 }),
      mark(circle(x, 52, 4.5), TONES.spark[0]),
    ]),
  ],
};

/**
 * EmberBoots names the colours of ICONS.boots by value in the first half of each pair, so a new
 * colour in that icon needs a matching change here.
 */
export const FOOTWEAR = {
  Sandals: [sandal(-19, 2, -10), sandal(19, -2, 10)],
  LeatherBoots: ICONS.boots,
  EmberBoots: [
    recolored(
      ICONS.boots,
      [TONES.leather, TONES.coal],
      [['#CC8147', '#96541F'], TONES.coal],
      [['#4C2A14'], TONES.ember],
      [TONES.bone, TONES.ember],
    ),
    inset(ICONS.fire, 58, 50, 0.3, 0.1),
  ],
};

/**
 * The strap comes first and ends at y 44, behind the body that starts at y 40. The flap covers the
 * top of the lattice, and the button closes it.
 */
export const BAGS = {
  LeafBag: [
    stroke('M22 44C18 0 78 0 74 44', TONES.bamboo[1], 6),
    shaded('M12 40H84C88 74 76 88 48 88C20 88 8 74 12 40Z', TONES.palm, {
      in: markLine('M8 52L44 90M26 40L70 88M50 40L86 78M88 52L52 90M70 40L26 88M46 40L10 78', TONES.palm[2], 3, 0.55),
    }),
    shaded('M12 38H84C80 56 60 60 48 68C36 60 16 56 12 38Z', TONES.jungle, { key: 2 }),
    flat(circle(48, 58, 5), TONES.bone[0], { key: 1.5 }),
  ],
  Backpack: ICONS.backpack,
};
