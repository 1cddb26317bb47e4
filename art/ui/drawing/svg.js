// Pieces of SVG markup.

import { circle, rect } from './paths.js';

/**
 * Writes SVG markup as strings, with no document object behind them. Pieces that refer to a
 * definition, such as shadows, gradients and the clips of shaded shapes, draw their ids from this
 * one counter. It is never reset, so ids differ between the pieces made in one run, and these can
 * be joined freely in one document; the price is that the markup for a drawing depends on what was
 * made before it.
 */
let lastId = 0;

export const uniqueId = () => `id${++lastId}`;

export const svg = (width, height, body, viewBox = `0 0 ${width} ${height}`) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">${body}</svg>`;

const filled = (path, color, opacity = 1) => `<path d="${path}" fill="${color}" fill-opacity="${opacity}"/>`;

export const box = (x, y, width, height, radius, color, opacity) => filled(rect(x, y, width, height, radius), color, opacity);

export const disc = (x, y, radius, color, opacity) => filled(circle(x, y, radius), color, opacity);

/**
 * Needs a Node Buffer: on a plain byte array, toString would ignore 'base64' and list the numbers.
 * The picture is embedded, so the SVG needs no file beside it.
 */
export const image = (png, x, y, width, height) =>
  `<image href="data:image/png;base64,${png.toString('base64')}" x="${x}" y="${y}" width="${width}" height="${height}"/>`;

export function shadow(path, drop, blur, opacity) {
  const id = uniqueId();
  // The filter's area reaches half the shape's size beyond it on each side, which gives the blur
  // room before it is cut off.
  const filter = `<filter id="${id}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${blur}"/></filter>`;
  return (
    filter + `<path d="${path}" transform="translate(0 ${drop})" fill="#0A222B" fill-opacity="${opacity}" filter="url(#${id})"/>`
  );
}

/** From top to bottom. Returns the definition, which must be drawn too, and the paint that refers to it. */
export function gradient(top, bottom) {
  const id = uniqueId();
  const stops = `<stop offset="0" stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/>`;
  // The coordinates are shares of the painted shape's box, so one gradient fits shapes of
  // different sizes.
  return [`<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1">${stops}</linearGradient>`, `url(#${id})`];
}
