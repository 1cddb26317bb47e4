// Icons of raw materials and tools.

import { INK, TONES, WHITE } from '../drawing/colors.js';
import { blob, circle, ellipse, polygon, rect, star } from '../drawing/paths.js';
import { flat, gleam, group, inset, mark, markLine, rawMarkup, recolored, shaded, shaft, stroke } from '../drawing/shapes.js';
import { ICONS } from '../icons/index.js';

/**
 * The shape of the star is fixed and only place and size vary. Callers put it last, since a later
 * shape would cover the glint.
 */
const sparkle = (x, y, size) => mark(star(x, y, size, 0.3, 4, -90, 1), WHITE);
/**
 * Three faces come from one silhouette. The gleam covers the top and tones[1] the long side; they
 * meet along the edge from 34,63 to 84,32, so those two corners must agree in both polygons. The
 * short end keeps the base fill. tones needs at least two entries because the second is read
 * directly. Brick uses the same block with clay colours and holes.
 */
const ingot = (tones) => [
  shaded(polygon('8,52 58,22 84,32 90,52 38,82 6,68'), tones),
  gleam(polygon('8,52 58,22 84,32 34,63'), 0.5),
  mark(polygon('34,63 84,32 90,52 38,82', 2), tones[1]),
];
/**
 * Mirrored around x 48, so paired corners have x values that add up to 96, such as 38 and 58 or 12
 * and 84. Hide and WolfFur lay their own markings over it; moving the outline means checking both.
 */
const pelt = (tones) =>
  shaded(
    polygon('38,8 58,8 64,22 84,14 88,30 74,42 74,56 88,68 82,84 62,76 48,90 34,76 14,84 8,68 22,56 22,42 8,30 12,14 32,22', 6),
    tones,
  );
/**
 * Grain and nail heads are placed relative to y, so a board moves as a whole. Each is 24 high: the
 * calls with 22 and 50 fill 22 to 46 and 50 to 74, leaving a gap of 4.
 */
const board = (y) => [
  shaded(rect(4, y, 86, 24, 4), ['#E8B26E', '#B97A3C'], { key: 2 }),
  markLine(`M22 ${y + 9}H50M42 ${y + 16}H70`, '#A4662F', 3),
  mark(circle(12, y + 11, 2.5) + circle(80, y + 11, 2.5), INK),
];
/**
 * The foot stays at y 90 whatever top is, because the height is 90 - top: cane(26, 16) is 74 high,
 * cane(49, 6) is 84. The joints sit 26 and 54 below the top, here at 42 and 70, then 32 and 60.
 * With a top above 36 the lower joint would slip past the foot.
 */
const cane = (x, top) => [
  shaded(rect(x, top, 20, 90 - top, 5), TONES.palm, { key: 2 }),
  markLine(`M${x + 1} ${top + 26}h18M${x + 1} ${top + 54}h18`, TONES.palm[2], 4),
  flat(ellipse(x + 10, top + 3, 10, 5), '#E9F7B8', { key: 1.5 }),
];
/**
 * Built upright around x 48, then turned and shifted by the group. The head, y 10 to 21, follows
 * the shank and covers its top edge at y 18.
 */
const nail = (rot, x) =>
  group(
    { rot, x },
    shaded(polygon('43,18,1 53,18,1 53,72,2 48,90,1 43,72,2'), TONES.steel, { key: 2, off: 0.7 }),
    shaded(rect(34, 10, 28, 11, 5), TONES.steel, { key: 2, off: 0.7 }),
  );
/**
 * Drawn large at full size and then shrunk by inset, so s is a factor and not a width. EmberScale
 * paints the two small ones first and the 0.76 one last, over their inner edges.
 */
const scale = (x, y, s) =>
  inset(
    [
      shaded('M48 92C18 70 10 44 14 14C36 4 60 4 82 14C86 44 78 70 48 92Z', TONES.ember),
      mark('M48 70C36 56 32 40 34 24H62C64 40 60 56 48 70Z', TONES.spark[0]),
    ],
    x,
    y,
    s,
    5,
  );

/**
 * Draws a leaf from its base at the origin straight up to -length. cx and cy of 0 make the turn
 * pivot on that base, so x and y name the spot where the leaf grows: rot 0 points up, 90 right,
 * 180 down. Width follows length: for 40 the curve controls lie 22 to each side, the leaf bulges
 * 11 each way, and the vein runs from -3 to -26. The vein uses the third tone, or the second for
 * palettes of two. equipment.js builds LeafShirt from it.
 */
export const leafShape = (x, y, rot, length, tones = TONES.palm) =>
  group(
    { x, y, rot, cx: 0, cy: 0 },
    shaded(`M0 0Q${-length * 0.55} ${-length * 0.5} 0 ${-length}Q${length * 0.55} ${-length * 0.5} 0 0Z`, tones, {
      key: 1.5,
      off: 0.7,
    }),
    markLine(`M0 -3V${-length * 0.65}`, tones[2] ?? tones[1], 2.5),
  );

/**
 * The straight spokes reach 40 from the centre and the diagonal ones, 28 both ways, about 39.6, so
 * all look equally long. Both rings are joined into one path. combat.js uses this web for an
 * action and a debuff as well as for SpiderSilk here.
 */
export const web = [
  flat(star(48, 48, 44, 0.74, 8, -90, 1), '#8FA9BC'),
  markLine('M48 8V88M8 48H88M20 20L76 76M76 20L20 76', WHITE, 3.5),
  markLine(star(48, 48, 33, 0.8, 8, -90, 1) + star(48, 48, 18, 0.8, 8, -90, 1), WHITE, 3.5),
];

/**
 * Lists are painted in order. Chitin steps y through 52, 32, 12, so each upper plate overlaps the
 * one below, while i widens it by 5 a side: the first spans x 22 to 74, the last 12 to 84.
 * RuneShard draws the same rune twice, 10 wide in a dark tone and then 5 wide in a bright one,
 * which leaves a dark edge. Leather uses raw SVG for its dashed seam. The keys are looked up by
 * combat.js and progress.js and become item_MATERIAL_ names in index.js.
 */
export const MATERIALS = {
  Branch: [
    shaft('M14 84C30 66 44 54 54 36L72 12M40 56C56 58 68 54 80 44', 11),
    shaft('M52 38L40 22', 8),
    leafShape(40, 26, -48, 26),
    flat(ellipse(14, 84, 6, 6), '#FFD9A0'),
  ],
  Stone: ICONS.stone,
  Liana: [
    stroke('M18 10C70 8 84 34 52 44C14 54 16 82 50 82C66 82 74 76 80 70', TONES.jungle[1], 11),
    markLine('M18 9C68 7 82 33 51 43C13 53 15 81 49 81', TONES.jungle[0], 5),
    leafShape(66, 24, 72, 28),
    leafShape(30, 56, -52, 28),
    leafShape(74, 76, 22, 30),
  ],
  Palmleaf: [
    stroke('M10 88L30 66', TONES.palm[2], 7),
    shaded(
      polygon('24,72 10,44 24,52 18,26 34,40 34,14 47,30 54,8 60,22 88,8 76,36 90,42 68,50 82,62 58,62 70,78 46,72 52,86', 2),
      TONES.palm,
    ),
    markLine('M24 72Q46 42 78 17', TONES.palm[2], 4),
  ],
  Cloth: ICONS.cloth,
  CrabShell: [
    shaded(
      polygon(
        '4,52,2 16,42,2 10,28,2 26,30,4 36,18,10 60,18,10 70,30,4 86,28,2 80,42,2 92,52,2 78,58,4 64,78,12 32,78,12 18,58,4',
      ),
      TONES.coral,
    ),
    markLine('M30 44Q48 58 66 44M48 52V68', TONES.coral[2], 4, 0.6),
    gleam(circle(38, 32, 5) + circle(54, 30, 3.5) + circle(28, 56, 3)),
  ],
  RawFish: ICONS.fish,
  Rope: ICONS.rope,
  Plank: group({ rot: -28 }, board(22), group({ x: 4 }, board(50))),
  Bamboo: [group({ rot: 18 }, cane(26, 16), cane(49, 6)), leafShape(68, 44, 68, 28)],
  Hide: [
    pelt(['#C99A62', '#96693A']),
    mark(ellipse(46, 48, 14, 24), '#F1D3A0'),
    mark(circle(28, 30, 3) + circle(68, 66, 3) + circle(26, 68, 3) + circle(68, 28, 3), '#7A4C2A'),
  ],
  Tusk: [
    shaded('M10 62C36 66 62 52 70 8C98 44 76 90 16 86Z', TONES.bone),
    shaded(ellipse(14, 74, 8, 13), ['#E2C48F', '#B98F57'], { key: 2 }),
    markLine('M34 64Q39 72 36 83M47 58Q53 65 54 75', TONES.bone[1], 3.5),
  ],
  SpiderSilk: web,
  Herb: [
    stroke('M40 90C44 70 48 52 52 30', TONES.palm[2], 6),
    leafShape(43, 76, -66, 38, TONES.jungle),
    leafShape(44, 74, 72, 40, TONES.jungle),
    leafShape(47, 54, -46, 36),
    leafShape(48, 52, 54, 36),
    flat(star(53, 20, 15, 0.66, 5, -90, 7), WHITE, { key: 1.5 }),
    mark(circle(53, 20, 4.5), TONES.mango[0]),
  ],
  Resin: [
    shaded('M44 10C56 26 70 36 72 56C86 58 90 70 84 79C78 88 24 90 14 74C2 52 32 34 44 10Z', ['#FFB62E', '#D9731A']),
    mark(ellipse(44, 64, 17, 13), '#FFE08A'),
    gleam('M24 54C26 46 32 40 36 35C40 33 42 37 39 40C35 45 32 49 31 55C30 59 23 59 24 54Z', 0.85),
    mark(circle(52, 68, 3) + circle(74, 72, 2.5), '#D9731A'),
  ],
  Mushroom: ICONS.mushroom,
  RawMeat: ICONS.meat,
  Leather: [
    shaded(polygon('12,22,8 76,10,8 88,58,4 66,82,4 20,86,8'), TONES.leather),
    rawMarkup(
      '<path d="M60 74L27 77L21 29L70 20L78 52" fill="none" stroke="#F5E2BC" stroke-width="3.5" stroke-dasharray="6 6" stroke-linecap="round"/>',
    ),
    shaded('M88 58L66 82C62 72 62 64 64 56C72 60 80 60 88 58Z', ['#E8B27A', '#C98A4B'], { key: 2 }),
  ],
  IronOre: [
    recolored(ICONS.stone, [TONES.stone, TONES.iron]),
    ...['22,56 34,48 42,60 30,70', '50,30 64,30 66,42 54,46', '56,60 72,54 76,68 62,73'].map((nugget) =>
      shaded(polygon(nugget, 2), TONES.clay, { key: 1.5, off: 0.5 }),
    ),
  ],
  WolfFur: [
    pelt(TONES.fur),
    mark(polygon('48,14 58,30 54,32 62,48 56,48 60,64 48,80 36,64 40,48 34,48 42,32 38,30', 1), '#626A88'),
    markLine('M20 24l6 5M22 72l6 -5M72 26l4 -3', WHITE, 3.5),
  ],
  RuneShard: [
    shaded(polygon('30,12 58,6 66,22 80,28 74,74 52,90 38,78 18,72'), ['#B9C4B0', '#7F8F86']),
    markLine('M40 26V68M40 28L60 38L42 48L60 66', TONES.lagoon[2], 10),
    markLine('M40 26V68M40 28L60 38L42 48L60 66', '#7FFFF0', 5),
  ],
  IronIngot: ingot(TONES.iron),
  Nails: [nail(-24, -14), nail(28, 16), nail(2, 0)],
  Clay: [
    shaded(
      blob([
        [10, 66],
        [20, 40],
        [38, 32],
        [50, 18],
        [70, 26],
        [78, 44],
        [88, 66],
        [70, 82],
        [28, 82],
      ]),
      TONES.clay,
    ),
    markLine('M30 52Q40 46 48 52M52 36Q60 34 64 42M50 68Q62 70 70 62', TONES.clay[1], 4),
    gleam(ellipse(26, 50, 4, 6), 0.4),
  ],
  Chitin: group(
    { rot: -20 },
    [52, 32, 12].map((y, i) =>
      shaded(
        `M${22 - i * 5} ${y + 6}Q48 ${y - 8} ${74 + i * 5} ${y + 6}L${72 + i * 5} ${y + 26}L48 ${y + 36}L${24 - i * 5} ${y + 26}Z`,
        TONES.chitin,
        { key: 2 },
      ),
    ),
    gleam(rect(24, 18, 18, 5, 2.5), 0.6),
  ),
  Sunstone: [
    shaded(polygon('32,10 64,10 86,32 86,62 64,86 32,86 10,62 10,32'), TONES.mango),
    mark(star(47, 47, 31, 0.62, 8, -90, 1), '#FFE98A'),
    mark(circle(47, 47, 13), WHITE),
    sparkle(24, 24, 10),
  ],
  Brick: [
    ingot(['#DB6B4A', '#A8422F']),
    mark(ellipse(33, 49, 6, 3.5) + ellipse(47, 42, 6, 3.5) + ellipse(61, 34, 6, 3.5), '#8A3224'),
  ],
  Coal: [
    shaded(polygon('22,36 42,12 68,18 76,46 50,62'), TONES.coal),
    shaded(polygon('6,62 20,44 44,48 52,74 34,86 12,80'), TONES.coal, { key: 2 }),
    shaded(polygon('50,60 68,46 88,56 88,78 60,84'), TONES.coal, { key: 2 }),
    gleam(polygon('32,34 44,19 54,22', 1) + polygon('14,61 23,50 33,53', 1) + polygon('58,61 68,53 74,57', 1), 0.35),
  ],
  Obsidian: [
    shaded(polygon('8,50 26,54 40,86 20,84', 2), TONES.obsidian),
    shaded(polygon('88,38 86,68 66,86 56,70', 2), TONES.obsidian),
    shaded(polygon('52,4 70,36 62,88 36,88 28,40', 2), TONES.obsidian, { key: 2 }),
    mark('M52 6L46 42L30 40Z', '#C2A8FF', 0.8),
    mark('M52 6L46 42L48 87H61L69 36Z', TONES.obsidian[1]),
    sparkle(38, 58, 7),
  ],
  EmberScale: [scale(28, 56, 0.5), scale(68, 56, 0.5), scale(48, 44, 0.76)],
  WardenCrown: [
    shaded(polygon('10,82 6,30 28,54 48,10 68,54 90,30 86,82', 3), TONES.mango, { key: 2 }),
    shaded(polygon('10,66 86,66 84,88 12,88', 3), TONES.stone, { key: 2 }),
    sparkle(48, 40, 9),
  ],
  SteelIngot: [ingot(['#CFE8F5', '#86A9C4']), sparkle(58, 36, 13)],
  FishingRod: [
    stroke('M80 10V58C80 74 62 74 64 62', WHITE, 3),
    stroke('M12 86C26 50 48 20 80 10', TONES.bamboo[1], 8),
    markLine('M12 86L21 66', TONES.leather[1], 9),
    shaded(circle(34, 66, 10), TONES.steel, { key: 2 }),
    mark(circle(34, 66, 3), INK),
    shaded(circle(80, 38, 8), TONES.coral, { off: 0.5, in: mark(rect(70, 38, 20, 10), WHITE) }),
  ],
  StoneAxe: group(
    { rot: 36 },
    shaft('M52 10V90', 11),
    shaded(polygon('12,10,8 44,16 72,18,8 72,42,8 44,44 14,54,8 6,32,8'), TONES.stone, { key: 2 }),
    gleam(polygon('13,13 24,16 20,32 24,49 15,51 8,32'), 0.5),
    markLine('M42 16L62 44M62 16L42 44', TONES.leather[0], 6),
  ),
  Pickaxe: ICONS.pickaxe,
  Saw: group(
    { rot: -32 },
    shaded('M28 28L96 42V58L90 66L84 58L78 67L72 59L66 68L60 60L54 69L48 61L42 70L36 62L28 70Z', TONES.steel),
    shaded(rect(0, 24, 34, 48, 11), TONES.wood, { key: 2 }),
    mark(rect(9, 36, 11, 24, 5), INK),
  ),
  RustyKey: [
    recolored(ICONS.key, [TONES.bamboo, ['#C98456', '#8E4F30']]),
    mark(circle(52, 22, 3) + circle(76, 42, 3.5) + circle(36, 60, 2.5), '#6E3A24'),
  ],
};
