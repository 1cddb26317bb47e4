// The drawing language: two-tone shapes lit from the top left, with one ink outline around the whole silhouette.
// A drawing is a list of shapes, nested at will. Options of a shape: `key`, the width of an outline of its own
// against what lies under it; `in`, shapes that are clipped to it; `off`, how far its shade reaches.

import { INK, TONES, WHITE } from './colors.js';
import { rect, rounded } from './paths.js';
import { uniqueId } from './svg.js';

/** For figures that are drawn large. */
export const BOLD = { ow: 12, off: 9 };

export const flat = (path, color, options) => ({ path, color, ...options });
export const shaded = (path, [color, shade], options) => ({ path, color, shade, ...options });
export const stroke = (path, color, width, options) => ({ path, color, width, ...options });

// Marks lie on other shapes and add nothing to the silhouette.
export const mark = (path, color, opacity) => ({ path, color, opacity, isMark: true });
export const markLine = (path, color, width, opacity) => ({ path, color, width, opacity, isMark: true });
export const inkLine = (path, width = 3) => markLine(path, INK, width);
export const gleam = (path, opacity = 0.55) => mark(path, WHITE, opacity);

/** place: x, y, s (scale), and rot (degrees) about cx, cy. */
export const group = (place, ...children) => ({ place, children });

/** A whole icon, shrunk to the scale and centred on x, y, with an outline of its own. */
export const inset = (icon, x, y, s, outline = 7) => ({ ...group({ x: x - 48 * s, y: y - 48 * s, s }, icon), outline });

/** An icon with a smaller one at its lower right. */
export const badged = (icon, badge, scale = 0.52) => [inset(icon, 43, 43, 0.88), inset(badge, 72, 72, scale)];

export const rawMarkup = (markup) => ({ markup, isMark: true });

export const shaft = (path, width, options) => [
  stroke(path, TONES.wood[1], width, options),
  markLine(path, TONES.wood[0], width * 0.5),
];
export const symbolLine = (path, width = 13, color = WHITE) => stroke(path, color, width);
export const lashing = (x, y, width, height) => [
  flat(rect(x, y, width, height, 3), TONES.bone[0], { key: 1.5 }),
  markLine(`M${x + 3} ${y + height - 2}l${width - 6} ${4 - height}`, TONES.bone[1], 2),
];

/** A copy in which each pair's first tones are replaced by its second. */
export function recolored(drawing, ...pairs) {
  const swaps = new Map(pairs.flatMap(([from, to]) => from.map((color, i) => [color, to[i] ?? to.at(-1)])));
  return JSON.parse(JSON.stringify(drawing), (_, value) => swaps.get(value) ?? value);
}

/** The drawing as SVG. ow: twice the outline's width; off: how far shades reach. */
export function inked(drawing, { ow = 9, off = 5 } = {}) {
  return silhouette(drawing, ow) + paint(drawing, off, 0);
}

const ROUND = 'stroke-linejoin="round" stroke-linecap="round"';

const each = (drawing, draw) => [drawing].flat(Infinity).map(draw).join('');

function placed({ x = 0, y = 0, rot = 0, cx = 48, cy = 48, s = 1 }, body) {
  return `<g transform="translate(${rounded(x)} ${rounded(y)}) rotate(${rot} ${cx} ${cy}) scale(${s})">${body}</g>`;
}

function inkAround(shape, width) {
  const fill = shape.width === undefined ? INK : 'none';
  return `<path d="${shape.path}" fill="${fill}" stroke="${INK}" stroke-width="${rounded((shape.width ?? 0) + width)}" ${ROUND}/>`;
}

function silhouette(drawing, width) {
  return each(drawing, (shape) => {
    if (shape.children) return placed(shape.place, silhouette(shape.children, width / (shape.place.s ?? 1)));
    return shape.isMark ? '' : inkAround(shape, width);
  });
}

function paint(drawing, reach, turned) {
  return each(drawing, (shape) => {
    if (shape.markup) return shape.markup;
    if (!shape.children) return (shape.key ? inkAround(shape, shape.key * 2) : '') + paintShape(shape, reach, turned);
    const { s = 1, rot = 0 } = shape.place;
    if (shape.outline)
      return placed(shape.place, silhouette(shape.children, shape.outline / s) + paint(shape.children, reach, turned));
    return placed(shape.place, paint(shape.children, reach / s, turned + rot));
  });
}

function paintShape(shape, reach, turned) {
  const { path, color, opacity = 1 } = shape;
  if (shape.width !== undefined)
    return `<path d="${path}" fill="none" stroke="${color}" stroke-width="${shape.width}" opacity="${opacity}" ${ROUND}/>`;
  if (!shape.shade) return `<path d="${path}" fill="${color}" opacity="${opacity}"/>`;

  // The light tone is the shape itself, pushed towards the light whichever way its group is turned.
  const [left, up, angle] = [-(shape.off ?? 1) * reach, -(shape.off ?? 1) * reach * 1.1, (-turned * Math.PI) / 180];
  const [x, y] = [left * Math.cos(angle) - up * Math.sin(angle), left * Math.sin(angle) + up * Math.cos(angle)];
  const id = uniqueId();
  const light = `<path d="${path}" fill="${color}" transform="translate(${rounded(x)} ${rounded(y)})"/>`;
  return (
    `<clipPath id="${id}"><path d="${path}"/></clipPath><path d="${path}" fill="${shape.shade}"/>` +
    `<g clip-path="url(#${id})">${light}${paint(shape.in ?? [], reach, turned)}</g>`
  );
}
