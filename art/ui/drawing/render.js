// From SVG to PNG files.

import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { Resvg } from '@resvg/resvg-js';
import { INK } from './colors.js';
import { inked } from './shapes.js';
import { box, image, svg } from './svg.js';

/**
 * Turns SVG text into pictures and handles their files, with paths counted from the repository's
 * root, three folders up from here. One function does the rasterising, both for finished PNGs and
 * for measuring. An icon is therefore drawn twice: `iconSvg` first has `bounds` render it to find
 * its visible edges, then writes it again, moved and scaled to fit. Its result is still SVG and
 * has to go through `png` before it is saved as a picture.
 */
const REPOSITORY = fileURLToPath(new URL('../../..', import.meta.url));
/**
 * With the system's fonts switched off, text is set from this one file and doesn't vary from
 * machine to machine.
 */
const FONT = {
  loadSystemFonts: false,
  fontFiles: [join(REPOSITORY, 'art/fonts/Nunito_800ExtraBold.ttf')],
  defaultFontFamily: 'Nunito',
};

const rasterise = (document, zoom = 1) => new Resvg(document, { font: FONT, fitTo: { mode: 'zoom', value: zoom } }).render();

export const png = (document, zoom) => rasterise(document, zoom).asPng();

/**
 * Returns the raw bytes, which `image` can embed as they are. Throws when there is no such file.
 */
export const readPicture = (name) => readFileSync(join(REPOSITORY, `assets/pictures/${name}.png`));

/**
 * Creates the folders that are lacking and replaces a file that already exists.
 */
export function save(path, content) {
  mkdirSync(dirname(join(REPOSITORY, path)), { recursive: true });
  writeFileSync(join(REPOSITORY, path), content);
}

/** On a canvas of 96, centred and scaled so that its longer side, outline included, is about 88. */
export function iconSvg(icon) {
  // Measured with the default outline of 9, so the ink counts towards the size.
  const [left, top, right, bottom] = bounds(inked(icon));
  // Limits keep small icons from being blown up and large ones from shrinking too far: a longer
  // side of 100 gives 0.88, while one of 44 would give 2 and is held at 1.14.
  const scale = Math.max(0.8, Math.min(1.14, 88 / Math.max(right - left, bottom - top)));
  // Moves the scaled middle of the drawing to 48, 48.
  const [x, y] = [48 - (scale * (left + right)) / 2, 48 - (scale * (top + bottom)) / 2];
  // The group's scale applies to the outline too, so it is divided by it beforehand: 9 / 0.88 =
  // 10.2 comes out as 9 again, and icons of different sizes share one line width.
  return svg(
    96,
    96,
    `<g transform="translate(${x.toFixed(2)} ${y.toFixed(2)}) scale(${scale.toFixed(3)})">${inked(icon, { ow: 9 / scale })}</g>`,
  );
}

/** From [label, png] pairs. */
export function contactSheet(pictures, columns = 14) {
  const [width, height] = [136, 140];
  const cells = pictures.map(([label, picture], i) => {
    // Fills row by row: with 14 columns, picture 15 (index 14) starts the second row.
    const [x, y] = [(i % columns) * width, Math.floor(i / columns) * height];
    const caption = `<text x="${x + width / 2}" y="${y + 132}" font-size="13" text-anchor="middle" fill="${INK}">${label}</text>`;
    return image(picture, x + 12, y + 6, 112, 112) + caption;
  });
  const size = [columns * width, Math.ceil(pictures.length / columns) * height];
  return png(svg(...size, box(0, 0, ...size, 0, '#F6E6C3') + cells.join('')));
}

function bounds(body) {
  // Shows 160 units on 320 pixels, two per unit, with a margin of 32 around the canvas so that
  // parts reaching beyond it are measured as well.
  const { pixels, width } = rasterise(svg(320, 320, body, '-32 -32 160 160'));
  // The edges start reversed, so the first visible pixel sets all four.
  let [left, top, right, bottom] = [width, width, 0, 0];
  for (let at = 0; at < width * width; at++) {
    // The fourth byte of a pixel is its opacity; very faint ones, up to 40 of 255, don't count.
    if (pixels[at * 4 + 3] <= 40) continue;
    const [x, y] = [at % width, Math.floor(at / width)];
    // The right and bottom edges lie behind the pixel, hence the 1.
    [left, top, right, bottom] = [Math.min(left, x), Math.min(top, y), Math.max(right, x + 1), Math.max(bottom, y + 1)];
  }
  // Back to canvas units: pixel 64 is 0 and pixel 256 is 96.
  return [left, top, right, bottom].map((edge) => edge / 2 - 32);
}
