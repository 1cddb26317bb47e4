// Icons of skills, perks, jobs and quests.

import { dodge, eyeIcon } from './combat.js';
import { TOPS, WEAPONS } from './equipment.js';
import { MATERIALS } from './materials.js';
import { CONSUMABLES, FOOD, PET_FOOD, REPAIR_KITS, blueprint, book } from './supplies.js';
import { TONES, WHITE } from '../drawing/colors.js';
import { polygon, rect, star } from '../drawing/paths.js';
import { badged, flat, gleam, group, inset, mark, markLine, shaded, stroke } from '../drawing/shapes.js';
import { ICONS } from '../icons/index.js';

/**
 * Used for smithing, forging and the legendary crafting quest, so it has to stay readable when
 * scaled down or badged.
 */
const anvil = [
  shaded('M4 26H88V42C76 44 68 48 66 60L78 72V84H24V72L36 60C34 50 14 48 4 26Z', TONES.iron),
  gleam(rect(18, 30, 62, 5, 2.5)),
];
/**
 * The handles come first so that the body hides their inner ends. The zigzag takes seven steps of
 * 8, from x 24 to 80.
 */
const amphora = [
  stroke('M32 26C8 20 8 50 24 52M64 26C88 20 88 50 72 52', TONES.clay[1], 6),
  shaded('M30 8H66L60 26C88 44 76 74 60 88H36C20 74 8 44 36 26Z', TONES.clay),
  markLine('M24 56l8 -8l8 8l8 -8l8 8l8 -8l8 8', TONES.bone[0], 4.5),
];
/**
 * The straw looks woven because it is cut where it passes under. The palm strips lie at y 20, 40
 * and 60, each 16 high. Columns 20 and 60 leave out y 38 to 58 and so go under the middle strip;
 * column 40 has its piece exactly there and goes under the outer two. Moving a strip means
 * recutting the columns.
 */
const weave = group(
  { rot: 45 },
  [20, 40, 60].map((y) => shaded(rect(10, y, 76, 16, 3), TONES.palm, { key: 1.5 })),
  [
    [20, 10, 28],
    [20, 58, 28],
    [40, 10, 9],
    [40, 38, 20],
    [40, 77, 9],
    [60, 10, 28],
    [60, 58, 28],
  ].map(([x, y, length]) => shaded(rect(x, y, 16, length, 3), TONES.straw, { key: 1.5 })),
);
/**
 * The lid spans y 18 to 32 and comes last, covering the body's top edge at 30 and the feet of the
 * handle at 18.
 */
const bin = [
  shaded(polygon('20,30 76,30 70,88,8 26,88,8'), TONES.stone),
  markLine('M36 42L38 76M48 42V76M60 42L58 76', TONES.stone[2], 4),
  stroke('M38 18V10H58V18', TONES.stone[1], 5),
  shaded(rect(12, 18, 72, 14, 6), TONES.stone, { key: 2 }),
];

/**
 * Exported because index.js also uses it as the icon of the RankingPoints attribute.
 */
export const trophy = [
  stroke('M26 20C0 16 6 48 32 48M70 20C96 16 90 48 64 48', TONES.mango[1], 6),
  flat(rect(42, 54, 12, 22), TONES.mango[1]),
  shaded('M22 8H74C76 44 66 60 48 60C30 60 20 44 22 8Z', TONES.mango, { key: 1.5 }),
  shaded(rect(26, 74, 44, 15, 4), TONES.wood, { key: 1.5 }),
  mark(star(47, 31, 14, 0.5, 5, -90, 2), WHITE),
];

/**
 * index.js puts skill_ in front of these keys. In t5_forging the fire precedes the anvil, so the
 * flames rise from behind it.
 */
export const SKILLS = {
  t1_fishing: MATERIALS.FishingRod,
  t1_weaving: weave,
  t1_woodwork: badged(ICONS.log, MATERIALS.StoneAxe, 0.62),
  t1_taming: badged(ICONS.paw, ICONS.heart),
  t2_hunting: badged(WEAPONS.BambooBow, ICONS.meat),
  t2_herbalism: badged(MATERIALS.Herb, CONSUMABLES.Antidote),
  t2_fishing: badged(ICONS.net, ICONS.fish, 0.62),
  t2_mining: badged(ICONS.pickaxe, MATERIALS.IronOre),
  t3_smithing: anvil,
  t3_baking: badged(FOOD.Cake, ICONS.fire),
  t3_runes: badged(MATERIALS.RuneShard, eyeIcon),
  t4_pottery: amphora,
  t4_armouring: badged(TOPS.ChitinArmor, ICONS.build, 0.58),
  t5_forging: [inset(ICONS.fire, 50, 30, 0.66), inset(anvil, 48, 62, 0.84)],
};

/**
 * Keys reach index.js unchanged. blueprint and book are functions and need their argument, whereas
 * trophy is a finished icon that must be defined above this table.
 */
export const PERKS = {
  ExtraBlueprints: badged(blueprint(ICONS.build), ICONS.up),
  ExtraFoodHeal: badged(ICONS.food, ICONS.heal),
  FreeCraft: badged(ICONS.craft, ICONS.star),
  InverseDamage: badged(ICONS.critical, ICONS.heart),
  ExtraJobLoot: badged(ICONS.chest, ICONS.up),
  AvoidHazard: badged(ICONS.warning, dodge, 0.58),
  ExtraShells: badged(ICONS.shell, ICONS.up),
  IgnoreDurabilityLoss: badged(ICONS.machete, ICONS.defence),
  InjuryRecovery: badged(ICONS.bandage, ICONS.clock),
  ExtraKnowledge: badged(book(TONES.lagoon), ICONS.up),
  FoodBuffDuration: badged(ICONS.soup, ICONS.clock),
  ExtraRepair: badged(REPAIR_KITS.Toolbox, ICONS.up),
  ExtraRankingPoints: badged(trophy, ICONS.up),
};

/**
 * The content is painted first and the basket over it: the rim from y 52 and the body from y 56
 * hide its lower part, so the goods seem to lie inside. Only the upper part of an icon stays
 * visible.
 */
const basket = (content) => [
  inset(content, 48, 36, 0.72),
  shaded(polygon('12,56 84,56 76,90,10 20,90,10'), TONES.straw, {
    key: 2.5,
    in: markLine('M10 74H86M32 56L35 90M48 56V90M64 56L61 90', TONES.bamboo[2], 3, 0.6),
  }),
  shaded(rect(8, 52, 80, 11, 5), TONES.wood, { key: 2, off: 0.6 }),
];

/**
 * Has to stay above QUESTS, which reads bananas and berries while the module loads. index.js adds
 * job_ to the keys.
 */
export const JOBS = {
  bananas: basket(ICONS.banana),
  herbs: basket(MATERIALS.Herb),
  berries: basket(ICONS.berries),
  beachcombing: basket(MATERIALS.Cloth),
  hunt: basket(MATERIALS.Hide),
  prospecting: basket(MATERIALS.IronOre),
};

/**
 * Keys are complete quest ids and get no prefix. A misspelt name on ICONS or JOBS yields undefined
 * without an error at the lookup, so check new entries by eye.
 */
export const QUESTS = {
  ACHIEVEMENT_GATHER_JOURNEY_POINTS: trophy,
  ACHIEVEMENT_UPGRADE_BUILDINGS: badged(ICONS.camp, ICONS.up),
  ACHIEVEMENT_KILL_ENEMIES: badged(ICONS.battle, ICONS.danger),
  ACHIEVEMENT_LEARN_SKILLS: badged(book(TONES.lagoon), ICONS.star),
  ACHIEVEMENT_CRAFT_ITEMS: ICONS.craft,
  ACHIEVEMENT_COLLECT_ITEMS: ICONS.backpack,
  ACHIEVEMENT_REACH_LEVEL: ICONS.level,
  ACHIEVEMENT_COMPLETE_STAGES: badged(ICONS.map, ICONS.check),
  ACHIEVEMENT_CRAFT_LEGENDARY: badged(anvil, ICONS.star),
  ACHIEVEMENT_UNLOCK_RECIPES: badged(blueprint(ICONS.build), ICONS.key),
  ACHIEVEMENT_COLLECT_PETS: ICONS.paw,
  ACHIEVEMENT_ERRAND_COMPLETED: badged(ICONS.friends, ICONS.star),
  HIDDEN_TRASH_ITEMS: bin,
  HIDDEN_REROLL_CRAFTING: badged(ICONS.craft, ICONS.auto),
  HIDDEN_IGNORE_COOP: badged(ICONS.friends, ICONS.sleep),
  HIDDEN_FAIL_OBJECTIVES: ICONS.star_failed,
  HIDDEN_SPEND_PREMIUM: CONSUMABLES.GemPouch,
  HIDDEN_REVIVE: badged(ICONS.danger, ICONS.heart),
  DAILY_LOGIN: ICONS.sunrise,
  DAILY_EAT: ICONS.food,
  DAILY_DRINK: ICONS.water,
  DAILY_GATHER_KNOWLEDGE: badged(book(TONES.lagoon), ICONS.leaf),
  DAILY_COMPLETE_QUESTS: badged(ICONS.quests, ICONS.check),
  DAILY_ERRAND_COMPLETED: badged(ICONS.friends, ICONS.check),
  DAILY_JOB_STARTED: JOBS.bananas,
  PROGRESS_FIND_BLUEPRINTS: blueprint(ICONS.build),
  PROGRESS_CONSUME: ICONS.soup,
  PROGRESS_START_JOB: JOBS.berries,
  PROGRESS_ITEM_EQUIPPED: badged(ICONS.shirt, ICONS.check),
  PROGRESS_FRIEND_CONFIRMED: badged(ICONS.friends, ICONS.heart),
  PROGRESS_MYSTERY_CHEST_OPEN: badged(ICONS.chest, ICONS.key),
  PROGRESS_STAGE_START: badged(ICONS.map, ICONS.flag),
  PROGRESS_PET_LEVEL: badged(ICONS.paw, ICONS.up),
  PROGRESS_PET_FEED: PET_FOOD.Feast,
  PROGRESS_PET_PLAY_STAGE: badged(ICONS.map, ICONS.paw),
};
