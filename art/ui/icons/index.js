// The kit's icons, by name. Each is drawn on a canvas of 96.

import { EFFECTS } from './effects.js';
import { FLAGS } from './flags.js';
import { GEAR } from './gear.js';
import { GOODS } from './goods.js';
import { PLACES } from './places.js';
import { STATUS } from './status.js';
import { SYMBOLS } from './symbols.js';

export const ICONS = { ...STATUS, ...PLACES, ...SYMBOLS, ...GEAR, ...GOODS, ...EFFECTS, ...FLAGS };

// Parts of other icons, and what an item's icon shows already: the game never asks for these by name.
const PARTS = ['auto', 'banana', 'claw', 'cloth', 'coconut', 'defence', 'headband', 'mushroom', 'rope', 'slash', 'speed'];

export const SHOWN_ICONS = Object.fromEntries(Object.entries(ICONS).filter(([name]) => !PARTS.includes(name)));
