// Icons of what is eaten, drunk, used up or spent.

import { leafShape } from './materials.js';
import { TONES, WHITE } from '../drawing/colors.js';
import { circle, ellipse, polygon, rect } from '../drawing/paths.js';
import { readPicture } from '../drawing/render.js';
import { flat, gleam, group, inkLine, inset, mark, markLine, rawMarkup, recolored, shaded, stroke } from '../drawing/shapes.js';
import { image } from '../drawing/svg.js';
import { ICONS } from '../icons/index.js';

/**
 * Defines drawings as plain data, on the same 96 by 96 canvas as the icons they build on. Fixed
 * pictures are made when the module loads, while the functions make a new drawing for the tones,
 * subject or pet they are given. Shared icons are either used as they are or passed through
 * `recolored`, which returns a copy, so the originals keep their colours. Within a list the later
 * shape covers the earlier one, and a shape with `key` draws its own ink line against what it
 * covers. Constants that others use while loading, such as `coopCoin`, have to stand above them.
 */
const steam = (x, y) => stroke(`M${x} ${y}q-7 -7 0 -13t0 -13`, WHITE, 4.5);
/**
 * The neck comes first, the body covers its lower end, and the pale band from y 28 to 37 hides the
 * seam where they meet. Only two tones are used, so a list of two is enough and further ones are
 * ignored.
 */
export const sack = (tones) => [
  shaded('M34 34L24 12Q36 18 48 10Q60 18 72 12L62 34Z', tones),
  shaded('M36 32H60C80 44 88 62 84 76C80 90 16 90 12 76C8 62 16 44 36 32Z', tones, { key: 2 }),
  flat(rect(31, 28, 34, 9, 4), TONES.bone[0], { key: 2 }),
];
/**
 * The emblem comes last, over the disc and its ring. The ring is a mark at radius 34, inside the
 * disc of 41, so the ink runs around the disc alone.
 */
const medal = (tones, ...emblem) => [shaded(circle(48, 48, 41), tones), markLine(circle(48, 48, 34), WHITE, 2.5, 0.5), ...emblem];

/**
 * Built from the back: the rear cover, the pages, the front cover, its spine and the ribbon. The
 * pages start at y 72, just where the front cover ends (8 + 64), and are a mark because they stay
 * within the rear cover. The ribbon hangs down to y 94, beyond the cover's edge at 88, and so has
 * to be a real shape to get an outline there.
 */
export const book = (tones) => [
  flat(rect(18, 12, 62, 76, 7), tones[1]),
  mark(rect(24, 72, 56, 11, 3), TONES.sail[0]),
  shaded(rect(16, 8, 64, 64, 7), tones, { key: 1.5 }),
  mark(rect(16, 8, 11, 64, 5), tones[1]),
  flat('M58 74H70V94L64 89L58 94Z', TONES.coral[0], { key: 1.5 }),
];

/**
 * The grid is given as `in`, so it is clipped to the rounded sheet. Its lines at 29, 48 and 67 cut
 * the sheet, 76 wide from 10 to 86, into quarters of 19. The rolled edge then covers the sheet's
 * left side, and the subject sits at x 52, a little to the right, to balance it.
 */
export const blueprint = (subject) => [
  shaded(rect(10, 10, 76, 76, 5), ['#3F97E8', '#2673C4'], {
    in: markLine('M10 29H86M10 48H86M10 67H86M29 10V86M48 10V86M67 10V86', WHITE, 1.5, 0.4),
  }),
  shaded(rect(4, 6, 15, 84, 7), ['#A8D8FF', '#5FA9EC'], { key: 2 }),
  inset(subject, 52, 48, 0.66, 5),
];

/**
 * Reads the pet's portrait from disk at the time of the call, so that PNG must have been written
 * before; if it is absent, the read throws. The portrait is raw markup, which counts as a mark: it
 * neither gets ink nor is clipped, so it relies on its own transparency. At 13 with a size of 70
 * it is centred on 48.
 */
export const shard = (pet) => [
  shaded(polygon('48,4 86,24 88,66 50,92 10,70 8,28'), ['#9BF0E4', '#39BDBD']),
  gleam('M48 7L11 29L24 38L48 22Z', 0.6),
  rawMarkup(image(readPicture(`portraits/pet_${pet}`), 13, 13, 70, 70)),
];

/**
 * The swaps pair colours by position and match the exact text of the hex value. For ELEMENTAL,
 * #FFA62B becomes the first tone of `spark`, #EA4A20 the second and #FFEB8A white. PLANT lists a
 * third tone equal to the one it replaces, because otherwise the darkest green would take the last
 * tone given, #9BD94B. ANCIENT has no icon to borrow, so its column is drawn in place, with the
 * two slabs keyed against the shaft.
 */
export const KNOWLEDGE = {
  ANIMAL: medal(TONES.mango, inset(recolored(ICONS.paw, [TONES.leather, TONES.bone]), 48, 47, 0.62, 5)),
  PLANT: medal(TONES.jungle, inset(recolored(ICONS.leaf, [TONES.palm, ['#D9F58A', '#9BD94B', '#22692A']]), 48, 48, 0.6, 5)),
  ANCIENT: medal(
    TONES.orchid,
    inset(
      [
        shaded(rect(28, 20, 40, 56), TONES.bone),
        markLine('M41 28V70M55 28V70', TONES.sail[3], 5),
        shaded(rect(14, 8, 68, 16, 5), TONES.bone, { key: 3 }),
        shaded(rect(14, 74, 68, 14, 4), TONES.bone, { key: 3 }),
      ],
      48,
      48,
      0.58,
      5,
    ),
  ),
  TECHNOLOGY: medal(TONES.sky, inset(recolored(ICONS.settings, [TONES.stone, [WHITE, '#C3D3DB']]), 48, 48, 0.66, 5)),
  ELEMENTAL: medal(
    TONES.coral,
    inset(
      recolored(ICONS.fire, [
        ['#FFA62B', '#EA4A20', '#FFEB8A'],
        [...TONES.spark, WHITE],
      ]),
      48,
      46,
      0.64,
      5,
    ),
  ),
};

/**
 * The same object is also the `CoopCoin` entry of CONSUMABLES. The emblem sits at y 43, above the
 * centre, as the optical place for this icon on the disc.
 */
export const coopCoin = medal(TONES.bamboo, inset(ICONS.friends, 48, 43, 0.54, 5));

/**
 * Some entries depend on what is grouped. The spines of `CactusFruit` stand outside the turned
 * group, so their coordinates are those of the canvas, not of the tilted fruit. The skewer of
 * `GrilledFish` precedes the fish, which hides its middle; it runs from -6 to 102 and is turned
 * with the fish. `JungleStew` swaps one colour only, #FFB03B, and leaves the rest of the soup
 * alone. The stripe of `Cake` is clipped to the side by `in`, and the cherry's `off` of 0.6 cuts a
 * shade reach of 5 to 3, to suit its small radius.
 */
export const FOOD = {
  Banana: ICONS.banana,
  Coconut: ICONS.coconut,
  Berries: ICONS.berries,
  CactusFruit: [
    group(
      { rot: 16 },
      shaded(polygon('30,26 26,8 40,16 48,4 56,16 70,8 66,26', 2), TONES.palm),
      shaded('M32 22H64C84 44 78 88 48 88C18 88 12 44 32 22Z', TONES.pink, { key: 2 }),
    ),
    markLine('M36 42l-3 -4M56 40l2 -5M46 56v-5M30 62l-4 -3M62 62l4 -3M42 76l-1 -4', '#FFF0A0', 3.5),
  ],
  GrilledFish: [
    group(
      { rot: -32 },
      stroke('M-6 49H102', TONES.bamboo[0], 5),
      recolored(ICONS.fish, [TONES.sky, ['#EBA24B', '#BD6E22', '#7A451B']]),
      markLine('M52 34L48 58M62 38L58 56', '#7A451B', 4),
    ),
  ],
  RoastMeat: ICONS.food,
  JungleStew: [recolored(ICONS.soup, [['#FFB03B'], ['#A8CF45']]), steam(26, 30), steam(76, 30)],
  Cake: [
    shaded('M10 44V72C10 92 86 92 86 72V44Z', ['#EBB56A', '#C4833C'], {
      in: markLine('M8 62C24 78 72 78 88 62', TONES.coral[1], 6),
    }),
    shaded(
      'M10 42C10 20 86 20 86 42V52C80 60 74 52 70 56C64 68 56 58 50 60C42 70 36 56 30 57C22 62 16 52 10 52Z',
      [WHITE, '#F5DDC4'],
      { key: 2 },
    ),
    shaded(circle(48, 26, 11), TONES.coral, { key: 2, off: 0.6 }),
    leafShape(50, 18, 55, 18),
    mark(ellipse(28, 40, 6, 3.5) + ellipse(68, 41, 6, 3.5), TONES.spark[0]),
  ],
  FirePot: [
    stroke('M14 56C0 54 2 70 16 68M82 56C96 54 94 70 80 68', TONES.coal[1], 5),
    shaded('M14 46H82C90 74 72 88 48 88C24 88 6 74 14 46Z', TONES.coal),
    flat(ellipse(48, 46, 37, 10), TONES.coal[0], { key: 2 }),
    mark(ellipse(48, 46, 30, 6), TONES.ember[1]),
    inset(ICONS.fire, 48, 26, 0.54, 5),
    gleam(rect(22, 62, 6, 12, 3), 0.3),
  ],
};

/**
 * Entries such as `Bandage`, `Gem` and `MysteryKey` are the icon objects themselves, not copies.
 * `Shells` uses one icon twice: the recoloured copy is listed first and smaller, so it lies behind
 * the plain one.
 */
export const CONSUMABLES = {
  Bandage: ICONS.bandage,
  Antidote: recolored(ICONS.potion, [TONES.coral, TONES.palm]),
  Salve: [
    shaded(rect(16, 36, 64, 50, 14), TONES.clay),
    shaded(rect(12, 20, 72, 22, 8), TONES.sail, { key: 2 }),
    markLine('M14 36H82', TONES.lagoon[1], 5),
    inset(ICONS.heal, 48, 64, 0.34, 4),
  ],
  Water45: ICONS.barrel,
  Gem: ICONS.gem,
  GemPouch: [sack(TONES.orchid), inset(ICONS.gem, 48, 63, 0.48, 5)],
  MysteryKey: ICONS.key,
  Shells: [inset(recolored(ICONS.shell, [['#FFC9A8', '#EE8F6B'], TONES.bone]), 64, 34, 0.6), inset(ICONS.shell, 40, 56, 0.78)],
  CoopCoin: coopCoin,
  Logbook: [book(TONES.leather), inset(ICONS.wheel, 53, 40, 0.46, 4)],
};

/**
 * The needle of `PatchKit` is a triangle whose corner radii differ: 1 keeps the point sharp, 6
 * rounds the blunt end. It follows the thread and so lies over it. In `Toolbox` the box covers the
 * lower ends of the handle, and the latches, from y 44 to 62, straddle the lid's line at 52. They
 * form a nested list, which is fine because the painter flattens lists.
 */
export const REPAIR_KITS = {
  PatchKit: [
    group(
      { rot: -12 },
      shaded(rect(10, 22, 62, 62, 8), TONES.lagoon),
      markLine('M26 22v9M42 22v9M58 22v9M26 75v9M42 75v9M58 75v9M10 44h9M10 62h9', WHITE, 3.5),
    ),
    stroke('M80 16C96 30 70 44 86 64', TONES.coral[0], 4),
    flat(polygon('36,68,1 76,8,6 86,16,6'), TONES.steel[0], { key: 2 }),
    inkLine('M78 17L74 22'),
  ],
  Toolbox: [
    stroke('M34 34V18H62V34', TONES.steel[1], 8),
    shaded(rect(8, 32, 80, 52, 8), TONES.coral),
    inkLine('M8 52H88', 4),
    [20, 64].map((x) => flat(rect(x, 44, 12, 18, 3), TONES.steel[0], { key: 2 })),
    gleam(rect(16, 37, 40, 4, 2)),
  ],
};

/**
 * The paws want no visible ink, yet their outline is 0.1 and not 0: the painter tests it for
 * truth, and with 0 it would treat the inset as a plain group, which widens the shade inside from
 * 5 to 5 / 0.42 = 11.9. For `Feast` both leather tones become white, which makes the paw a single
 * flat colour. The bowl follows the food and hides its lower part.
 */
export const PET_FOOD = {
  Nibbles: [sack(['#E2C48F', '#B98F57']), inset(ICONS.paw, 48, 62, 0.42, 0.1)],
  Feast: [
    inset(ICONS.food, 60, 32, 0.6, 5),
    inset(ICONS.berries, 28, 36, 0.46, 5),
    shaded(polygon('16,48,4 80,48,4 92,86,6 4,86,6'), TONES.sky, { key: 2.5 }),
    inset(recolored(ICONS.paw, [TONES.leather, [WHITE, WHITE]]), 48, 67, 0.34, 0.1),
  ],
};
