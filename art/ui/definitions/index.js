// The icons of the game's definitions: by folder under assets/pictures, then by the definition's type.

import { ACTIONS, ATTRIBUTES, BUFFS, STANCES } from './combat.js';
import { BAGS, FOOTWEAR, HEADWEAR, LEGWEAR, TOPS, WEAPONS } from './equipment.js';
import { MATERIALS } from './materials.js';
import { JOBS, PERKS, QUESTS, SKILLS, trophy } from './progress.js';
import { CONSUMABLES, FOOD, KNOWLEDGE, PET_FOOD, REPAIR_KITS, blueprint, coopCoin, shard } from './supplies.js';
import { ICONS } from '../icons/index.js';

/**
 * Each id yields two icons from shard: wolfPup gives the item ShardWolfPup and the currency
 * shards_wolfPup.
 */
const PETS = ['piglet', 'turtle', 'monkey', 'gecko', 'wolfPup', 'toucan', 'otter'];
/**
 * Every name must be a key of WEAPONS or BAGS, or blueprint receives undefined.
 */
const PLANNED = ['BambooBow', 'Backpack', 'SteelKnife', 'StingLance', 'ObsidianBlade'];

/**
 * Changes the first letter alone, so the inner capital of wolfPup survives. An empty string
 * throws.
 */
const capital = (word) => word[0].toUpperCase() + word.slice(1);
/**
 * entry must return a [key, value] pair; on equal keys the later one wins.
 */
const table = (keys, entry) => Object.fromEntries(keys.map(entry));
const prefixed = (prefix, icons) => table(Object.keys(icons), (name) => [prefix + name, icons[name]]);

/**
 * The outer keys become part of the final item names, so Cake under FOOD ends up as
 * item_FOOD_Cake.
 */
const ITEM_CATEGORIES = {
  MATERIAL: MATERIALS,
  FOOD,
  CONSUMABLE: {
    ...CONSUMABLES,
    ...table(Object.keys(KNOWLEDGE), (kind) => [`Knowledge${capital(kind.toLowerCase())}`, KNOWLEDGE[kind]]),
    ...table(PETS, (pet) => [`Shard${capital(pet)}`, shard(pet)]),
    ...table(PLANNED, (item) => [`Blueprint${item}`, blueprint(WEAPONS[item] ?? BAGS[item])]),
  },
  REPAIR: REPAIR_KITS,
  PET_FOOD,
  HANDS: WEAPONS,
  HEAD: HEADWEAR,
  TORSO: TOPS,
  LEGS: LEGWEAR,
  FEET: FOOTWEAR,
  BACK: BAGS,
};

/**
 * Merging all items into one object is lossless across categories because each name carries its
 * category.
 */
export const DEFINITION_ICONS = {
  items: Object.assign({}, ...Object.entries(ITEM_CATEGORIES).map(([category, icons]) => prefixed(`item_${category}_`, icons))),
  actions: ACTIONS,
  buffs: prefixed('buff_', BUFFS),
  stances: prefixed('stance_', STANCES),
  attributes: { ...ATTRIBUTES, RankingPoints: trophy },
  currencies: { shells: ICONS.shell, coop_coins: coopCoin, ...table(PETS, (pet) => [`shards_${pet}`, shard(pet)]) },
  knowledge: KNOWLEDGE,
  skills: prefixed('skill_', SKILLS),
  perks: PERKS,
  jobs: prefixed('job_', JOBS),
  quests: QUESTS,
};
