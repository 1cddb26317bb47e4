// Icons of combat actions, buffs, stances and the attributes that they change.

import { WEAPONS } from './equipment.js';
import { MATERIALS, web } from './materials.js';
import { FOOD } from './supplies.js';
import { INK, TONES, WHITE } from '../drawing/colors.js';
import { circle, ellipse, polygon, rect } from '../drawing/paths.js';
import { badged, flat, gleam, group, inset, mark, markLine, recolored, shaded, stroke, symbolLine } from '../drawing/shapes.js';
import { ICONS } from '../icons/index.js';

/**
 * Light and shade pair for white surfaces: the target's disc, the eyeball and the arrow in Burrow,
 * where it replaces the coral tones.
 */
const WHITES = [WHITE, '#CFE0DF'];

/**
 * Only place and size vary between calls, from 0.38 in Lunge to 0.84 in Overload; the last
 * argument stays 5.
 */
const burst = (x, y, size) => inset(ICONS.critical, x, y, size, 5);
const streaks = (path) => symbolLine(path, 5);
/**
 * Mirrored across the diagonal x + y = 96, on which the shaft (16,80 to 68,28) and the tip (86,10)
 * lie. Move a corner together with its twin: 78,40 mirrors to 56,18. The shaft comes first so that
 * head and feathers cover its ends.
 */
const arrow = [
  stroke('M16 80L68 28', TONES.wood[0], 6),
  shaded(polygon('86,10 78,40 56,18', 2), TONES.steel),
  flat(polygon('28,68 26,84 16,92 16,80 4,80 12,70', 1), TONES.coral[0], { key: 1.5 }),
];
/**
 * Painted from large to small, so the order matters. The ring of radius 29 and width 9 covers 24.5
 * to 33.5, which leaves white between it and the centre disc of radius 12, and again out to 38.
 */
const target = [
  shaded(circle(48, 48, 38), WHITES),
  markLine(circle(48, 48, 29), TONES.coral[1], 9),
  mark(circle(48, 48, 12), TONES.coral[1]),
];
/**
 * Both arcs are centred on y 48, the inner from 34 to 62 and the outer from 24 to 72. Callers
 * shift them with a group to put them in front of a mouth or horn.
 */
const waves = (color) => stroke('M62 34Q70 48 62 62M74 24Q88 48 74 72', color, 6);
/**
 * The sign of length sets the direction: tooth(26, 30, 26) points down to y 56, tooth(34, 70, -16)
 * points up to y 54. The base is 14 wide in both cases.
 */
const tooth = (x, y, length) => flat(polygon(`${x - 7},${y} ${x + 7},${y} ${x},${y + length}`, 2), WHITE, { key: 1.5 });
/**
 * The dark throat has to precede the teeth, or it would cover them. Teeth pair up around x 48 (26
 * with 70, 41 with 55, 34 with 62), and the lower row comes last, so it lies over the long upper
 * fangs.
 */
const maw = [
  shaded('M6 48C12 4 84 4 90 48C84 92 12 92 6 48Z', TONES.coral),
  mark('M14 48C22 16 74 16 82 48C74 80 22 80 14 48Z', '#5E1216'),
  tooth(26, 30, 26),
  tooth(70, 30, 26),
  tooth(41, 24, 16),
  tooth(55, 24, 16),
  tooth(34, 70, -16),
  tooth(48, 73, -15),
  tooth(62, 70, -16),
];
/**
 * The head disc follows both halves of the bill and hides the root of the upper one: its corners
 * 38,18 and 34,52 lie within 24 of the centre 26,36.
 */
const toucan = [
  shaded('M40 42C56 56 70 66 84 76C66 74 46 70 32 62Z', TONES.ember),
  shaded('M38 18C66 16 90 40 90 84C76 64 56 54 34 52Z', TONES.mango),
  mark('M90 84C91 68 88 54 81 42C74 50 74 62 78 70C83 75 87 79 90 84Z', TONES.coral[1]),
  shaded(circle(26, 36, 24), TONES.coal),
  mark(circle(30, 32, 11), WHITE),
  mark(circle(32, 33, 6), INK),
];
/**
 * Shared by the ShellUp action and the Shelled stance, so an edit changes both. The rim, y 64 to
 * 78, is last and covers the shell's lower edge at y 68.
 */
const carapace = [
  shaded('M8 68C6 8 90 8 88 68Z', TONES.jungle),
  markLine('M34 36H62L68 54L58 68M34 36L28 54L38 68M34 36L28 30M62 36L68 30M28 54H10M68 54H86', TONES.jungle[2], 4),
  shaded(rect(4, 64, 88, 14, 7), TONES.bamboo, { key: 2 }),
];
/**
 * The eyes are two ellipses joined into one path string, so a single mark paints both inside the
 * dark hollow.
 */
const mound = [
  shaded('M4 80C14 44 82 44 92 80Z', TONES.wood),
  mark(ellipse(48, 66, 22, 10), INK),
  mark(ellipse(40, 65, 4, 5) + ellipse(56, 65, 4, 5), TONES.spark[0]),
];
const scratches = flat('M8 62Q20 22 54 6Q36 34 8 62ZM16 82Q34 36 76 14Q52 50 16 82Z', TONES.coral[0]);
const anger = stroke('M38 12Q40 38 12 38M58 12Q56 38 84 38M38 84Q40 58 12 58M58 84Q56 58 84 58', TONES.coral[0], 12);
/**
 * Drawn in TONES.orchid only, because Confused recolours its second copy by swapping that whole
 * tone for spark; a part in another tone would keep its colour there.
 */
const question = [
  stroke('M28 32C28 6 70 6 68 32C66 46 48 44 48 60', TONES.orchid[0], 13),
  flat(circle(48, 82, 8), TONES.orchid[0]),
];

/**
 * progress.js also reads this while it loads. index.js loads this module first, so importing
 * progress.js from here would close a cycle in which eyeIcon is read before it is set.
 */
export const eyeIcon = [
  shaded('M4 48C24 14 72 14 92 48C72 82 24 82 4 48Z', WHITES),
  shaded(circle(48, 48, 20), TONES.lagoon, { key: 1.5 }),
  mark(circle(48, 48, 9), INK),
  mark(circle(41, 41, 5), WHITE),
];
export const bloodDrop = recolored(ICONS.water, [TONES.sky, TONES.coral]);
/**
 * The tail ends at 66,32, inside the arrowhead that starts at x 60 and is painted after it, so the
 * blunt end of the stroke stays hidden. progress.js uses the same shape as a badge.
 */
export const dodge = [
  streaks('M6 40H22M4 56H16M10 72H22'),
  stroke('M34 84C30 52 44 34 66 32', TONES.lagoon[0], 14),
  shaded(polygon('60,10 92,32 60,54'), TONES.lagoon, { off: 0.4 }),
];

/**
 * Keys are the action names, and index.js passes them on without a prefix. A value may be one
 * icon, a list of shapes or nested lists, and later entries lie over earlier ones. In Volley the
 * middle arrow at 50,48 is therefore listed last. The shared shapes above must stay above, since
 * this table reads them as soon as the module loads.
 */
export const ACTIONS = {
  Default: ICONS.attack,
  Bash: [burst(66, 30, 0.62), inset(ICONS.club, 42, 54, 0.86)],
  Thrust: [streaks('M12 52L34 30M44 84L66 62'), inset(WEAPONS.StoneSpear, 48, 48, 0.98)],
  Sweep: [
    shaded('M6 36C14 66 62 70 74 42L62 38L88 18L94 52L84 47C72 92 4 88 6 36Z', [WHITE, TONES.sky[0]]),
    streaks('M24 30Q36 46 52 36'),
  ],
  Slash: ICONS.slash,
  Cleave: [
    inset(
      recolored(ICONS.slash, [
        [WHITE, TONES.sky[0]],
        [TONES.spark[0], TONES.ember[0]],
      ]),
      54,
      54,
      0.92,
    ),
    inset(ICONS.machete, 42, 42, 0.8),
  ],
  QuickStab: [streaks('M8 44L26 26M24 22L34 12M54 88L72 70'), inset(WEAPONS.SteelKnife, 50, 48, 0.92)],
  AimedShot: [inset(target, 56, 40, 0.88), inset(arrow, 32, 64, 0.68, 5)],
  Volley: [
    [30, 32],
    [66, 66],
    [50, 48],
  ].map(([x, y]) => inset(arrow, x, y, 0.66, 5)),
  VenomSting: badged(WEAPONS.StingLance, ICONS.poison),
  VenomScratch: [scratches, inset(ICONS.poison, 68, 64, 0.62)],
  Brace: ICONS.guard,
  BattleCry: [
    shaded('M6 70C20 60 34 44 40 20L58 66C40 76 22 78 6 78Z', TONES.bone),
    group(
      { rot: -22, cx: 49, cy: 43 },
      shaded(ellipse(49, 43, 9, 26), TONES.bamboo, { key: 2 }),
      mark(ellipse(50, 43, 4, 19), INK),
    ),
    group({ rot: -20, x: 6, y: -4 }, waves(TONES.spark[0])),
  ],
  SecondWind: [streaks('M4 36H22M2 52H18M10 68H28'), badged(group({ x: 12 }, ICONS.heart), ICONS.up, 0.46)],
  FirstAid: ICONS.heal,
  Taunt: badged(ICONS.shield, anger),
  Pinch: ICONS.claw,
  Bite: maw,
  Scratch: [inset(scratches, 42, 46, 0.96), burst(72, 74, 0.5)],
  Peck: [burst(80, 82, 0.4), inset(toucan, 42, 44, 0.86)],
  Slam: [burst(40, 40, 0.82), inset(ICONS.stun, 64, 62, 0.66)],
  Charge: [streaks('M2 30H22M6 46H26'), burst(74, 26, 0.46), inset(MATERIALS.Tusk, 46, 54, 0.82)],
  Rampage: [streaks('M2 30H22M6 46H26'), burst(74, 26, 0.46), inset(ICONS.paw, 46, 56, 0.72)],
  Lunge: [streaks('M2 32H20M6 50H22M2 68H20'), inset(maw, 60, 52, 0.7), burst(80, 22, 0.38)],
  ShellUp: carapace,
  Screech: [inset(maw, 32, 48, 0.66), group({ x: 8 }, waves(TONES.orchid[0]))],
  Web: web,
  Burrow: [group({ y: 10 }, mound), inset(recolored(ICONS.down, [TONES.coral, WHITES]), 48, 28, 0.52)],
  Quake: [
    shaded(polygon('4,58 40,50 34,66 44,74 38,88 6,88'), TONES.wood),
    shaded(polygon('54,48 92,58 90,88 52,88 58,72 48,64'), TONES.wood),
    inset(ICONS.stone, 22, 32, 0.3),
    inset(ICONS.stone, 50, 20, 0.38),
    inset(ICONS.stone, 78, 34, 0.26),
  ],
  FireBreath: [
    shaded('M4 76C20 56 22 28 48 20L46 30C56 14 72 10 88 12C82 18 80 24 80 28L92 28C90 40 84 46 78 50L88 56C68 80 34 68 4 76Z', [
      '#FFA62B',
      '#EA4A20',
    ]),
    mark('M18 68C32 56 38 38 66 32C62 38 62 42 68 48C56 62 38 62 18 68Z', '#FFEB8A'),
  ],
  CallPack: [inset(ICONS.moon, 66, 28, 0.56), inset(ICONS.paw, 30, 46, 0.5), inset(ICONS.paw, 60, 72, 0.5)],
  Gulp: badged(maw, ICONS.leaf),
  TidyUp: [
    streaks('M66 62H90M60 78H84'),
    stroke('M76 10L44 50', TONES.wood[0], 8),
    shaded(polygon('36,40 56,56 42,90 6,62', 3), TONES.straw),
    markLine('M32 48L50 62', TONES.coral[1], 5),
  ],
  Compact: [
    burst(48, 56, 0.62),
    shaded(rect(40, 4, 16, 20, 2), TONES.iron),
    shaded(rect(14, 20, 68, 18, 4), TONES.mango),
    shaded(rect(10, 74, 76, 16, 4), TONES.iron),
  ],
  OilChange: badged(ICONS.settings, ICONS.heal),
  Overload: [burst(56, 40, 0.84), inset(ICONS.settings, 30, 68, 0.54)],
};

/**
 * Keys already carry their own group, and index.js puts buff_ in front: food_Cake becomes
 * buff_food_Cake. Food buffs reuse the pictures of the dishes, but each is listed by hand, so a
 * new dish gets no buff icon by itself.
 */
export const BUFFS = {
  food_GrilledFish: FOOD.GrilledFish,
  food_RoastMeat: FOOD.RoastMeat,
  food_JungleStew: FOOD.JungleStew,
  food_Cake: FOOD.Cake,
  food_FirePot: FOOD.FirePot,
  injury_Cut: [scratches, inset(bloodDrop, 68, 66, 0.56)],
  injury_Sprain: [
    group({ rot: 45 }, shaded('M40 46V24C24 22 30 0 44 6H52C66 0 72 22 56 24V38L48 34Z', TONES.bone)),
    group({ rot: 24 }, shaded('M40 62L48 52L56 56V74C72 76 66 98 52 92H44C30 98 24 76 40 74Z', TONES.bone)),
    stroke('M16 34L28 40M30 18L36 30M68 60L82 64', TONES.coral[0], 6),
  ],
  injury_Fever: group(
    { rot: 24 },
    flat(rect(36, 4, 24, 66, 12), WHITE),
    flat(circle(48, 72, 19), WHITE),
    mark(rect(43, 20, 10, 48, 5) + circle(48, 72, 13), TONES.coral[1]),
    gleam(circle(43, 68, 4)),
    stroke('M72 16H80M72 30H80M72 44H80', TONES.mango[0], 5),
  ),
  injury_Weakness: badged(ICONS.boots, ICONS.down),
  injury_Burn: badged(ICONS.fire, ICONS.bandage, 0.58),
  combat_Fury: badged(ICONS.attack, ICONS.up),
  combat_Guard: badged(ICONS.defence, ICONS.up),
  combat_Mending: badged(ICONS.heart, ICONS.heal),
  combat_Poison: ICONS.poison,
  combat_Ablaze: ICONS.fire,
  combat_Webbed: badged(web, ICONS.down),
};

/**
 * index.js adds stance_ to these keys. In Hidden the bar follows the eye because it has to cross
 * it out.
 */
export const STANCES = {
  Hidden: [eyeIcon, stroke('M18 82L78 14', TONES.coral[0], 9, { key: 3 })],
  Shelled: carapace,
  Taunting: anger,
  Confused: [
    inset(group({ rot: -16 }, question), 34, 46, 0.92),
    inset(group({ rot: 20 }, recolored(question, [TONES.orchid, TONES.spark])), 72, 58, 0.6),
  ],
  Stunned: ICONS.stun,
  Winded: [inset(ICONS.energy_empty, 40, 48, 0.96), inset(ICONS.water, 74, 28, 0.36), inset(ICONS.water, 72, 68, 0.44)],
  Overheated: badged(ICONS.settings, ICONS.fire, 0.58),
};

/**
 * RankingPoints is added in index.js from progress.js. That module imports dodge and eyeIcon from
 * this one, so fetching its trophy here would create a cycle.
 */
export const ATTRIBUTES = {
  WalkingSpeed: ICONS.speed,
  Perception: eyeIcon,
  Attack: ICONS.attack,
  Defense: ICONS.defence,
  MaxHitPoints: ICONS.heart,
  Toughness: [
    shaded('M8 84C4 60 12 32 26 14C34 6 52 8 52 20C52 30 42 32 36 30L34 56C44 40 76 38 86 58C94 78 74 88 48 88Z', TONES.skin),
    markLine('M36 58Q42 64 52 62M36 20L38 28', TONES.skin[1], 4),
    gleam(ellipse(62, 54, 9, 4), 0.5),
  ],
  InventorySize: ICONS.backpack,
  AttackSpeed: badged(ICONS.attack, ICONS.energy, 0.58),
  StarvationRate: badged(ICONS.food, ICONS.clock, 0.48),
  ExperienceRate: badged(ICONS.level, ICONS.up, 0.48),
  Dodge: dodge,
  Crit: ICONS.critical,
};
