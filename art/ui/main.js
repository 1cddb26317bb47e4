// Draws the interface kit and all icons to assets/pictures, and their contact sheets to artifacts/sheets.

import './kit/bars.js';
import './kit/battle.js';
import './kit/buttons.js';
import './kit/controls.js';
import './kit/cursors.js';
import './kit/lights.js';
import './kit/markers.js';
import './kit/panels.js';
import './kit/pictures.js';
import './kit/speech.js';
import './kit/tiles.js';
import { DEFINITION_ICONS } from './definitions/index.js';
import { SHOP_COVERS } from './definitions/shop.js';
import { contactSheet, iconSvg, png, save } from './drawing/render.js';
import { SHOWN_ICONS } from './icons/index.js';
import { SPRITES } from './kit/sprites.js';

/**
 * Writes the sprites and icons as PNG files, the sprites' metrics as JSON and contact sheets of
 * the results. The kit modules are imported for their side effect of filling SPRITES, which is
 * complete before this body runs. The draw functions save each picture and also return label and
 * picture pairs, which the sheets are then made from.
 */
const ICON_ZOOM = 2;
const COVER_ZOOM = 4;

function drawSprites() {
  // Sorting by name keeps the order of the JSON and the sheet independent of the order of the
  // imports.
  const sprites = [...SPRITES].sort(([a], [b]) => (a < b ? -1 : 1));
  const lines = sprites.map(([name, { metrics }]) => ` "${name}": ${JSON.stringify(metrics)}`);
  save('assets/pictures/ui/slices.json', `{\n${lines.join(',\n')}\n}\n`);
  return sprites.map(([name, { document }]) => savePicture('ui', name, png(document)));
}

function drawIcons(folder, icons, zoom = ICON_ZOOM) {
  return Object.entries(icons).map(([name, icon]) => savePicture(folder, name, png(iconSvg(icon), zoom)));
}

function savePicture(folder, name, picture) {
  save(`assets/pictures/${folder}/${name}.png`, picture);
  // The label loses a leading part up to the last underscore after capitals, so a_BC_DE becomes
  // DE, while panel_cloth stays whole. Only the label is shortened to 19 characters; the file
  // keeps its full name.
  return [name.replace(/^([a-z]+_)?[A-Z_]+_/, '').slice(0, 19), picture];
}

const { items, ...others } = DEFINITION_ICONS;
const sheets = {
  kit: [...drawSprites(), ...drawIcons('icons', SHOWN_ICONS)],
  item_icons: drawIcons('items', items),
  shop_covers: drawIcons('shop', SHOP_COVERS, COVER_ZOOM),
  other_icons: Object.entries(others).flatMap(([folder, icons]) => drawIcons(folder, icons)),
};
for (const [name, pictures] of Object.entries(sheets)) save(`artifacts/sheets/${name}.png`, contactSheet(pictures));
