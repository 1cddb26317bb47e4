// Scenery, which never has an outline.

import { INK } from '../drawing/colors.js';
import { blob, circle, polygon, rounded } from '../drawing/paths.js';
import { BOLD, inked } from '../drawing/shapes.js';

/**
 * Draws one palm leaf from the crown at 0, 0, where a is its angle in degrees and negative angles
 * point up.
 */
const frond = (a, len, w, col, dark) => {
  // Leaves to the left are drawn as if to the right and then mirrored, which is why dx drops the
  // sign of the cosine. Thus -160 and -20 give the same shape, flipped.
  const m = Math.cos((a * Math.PI) / 180) < 0 ? -1 : 1;
  const t = (a * Math.PI) / 180,
    dx = Math.abs(Math.cos(t)),
    dy = Math.sin(t);
  // The tip sags by 0.46 of the length, while the bend at 0.62 is lifted a little, so the leaf
  // arches. With a = -160 and len = 132, the tip is at about 128, 16: below the crown, although
  // the leaf sets out upwards.
  const ex = len * dx + 4,
    ey = len * dy + len * 0.46,
    mx = len * 0.62 * dx,
    my = len * 0.62 * dy - len * 0.1;
  // The two edges share the tip but bend apart, one by w upwards and the other by 1.2 w downwards,
  // which makes the blade; the rib follows the curve between them.
  return `<g transform="scale(${m} 1)"><path d="M0 -4Q${rounded(mx + w * 0.4)} ${rounded(my - w)} ${rounded(ex)} ${rounded(ey)}Q${rounded(mx - w * 0.5)} ${rounded(my + w * 1.2)} 0 6Z" fill="${col}"/><path d="M0 0Q${rounded(mx)} ${rounded(my)} ${rounded(ex)} ${rounded(ey)}" stroke="${dark}" stroke-width="3" fill="none" opacity=".5"/></g>`;
};

/**
 * The foot of the trunk stands at x, y and the crown sits 200 higher, shifted sideways by lean.
 * The colours go by position: cols[1] for the leaves behind, cols[2] and cols[0] for those in
 * front, to the left and to the right.
 */
export const palm = (x, y, s = 1, lean = 30, cols = ['#3FA653', '#2F8F4C', '#57BD58']) => {
  const h = 200,
    tx = lean,
    ty = -h;
  // The bark rings shift with the square of their height, to follow the bend of the trunk. With a
  // lean of 30, the one at 0.72 starts at about 7, -144 and is about 20 wide.
  return `<g transform="translate(${x} ${y}) scale(${s})"><ellipse cx="30" cy="4" rx="80" ry="17" fill="${INK}" opacity=".18"/>
 <path d="M-13 2C-6 -60 ${lean * 0.2 - 8} -130 ${tx - 8} ${ty}L${tx + 9} ${ty}C${lean * 0.5 + 9} -130 10 -60 15 2Z" fill="#B98350"/><path d="M4 3C6 -60 ${lean * 0.4 + 4} -130 ${tx + 2} ${ty}L${tx + 9} ${ty}C${lean * 0.5 + 9} -130 10 -60 15 2Z" fill="#8E5D35"/>
 ${[0.18, 0.36, 0.54, 0.72].map((t) => `<path d="M${rounded(-11 + lean * t * t + 4 * t)} ${rounded(-h * t)}q12 7 ${rounded(24 - 6 * t)} 0" stroke="#7A4C2A" stroke-width="4" fill="none" opacity=".6"/>`).join('')}
 <g transform="translate(${tx} ${ty})">${[-160, -20, -120, -60].map((a, i) => frond(a, 132, 20, cols[1], '#1F6E3E')).join('')}${[178, 2, 150, 30].map((a, i) => frond(a, 124, 22, i % 2 ? cols[0] : cols[2], '#1F6E3E')).join('')}<circle cx="-9" cy="9" r="11" fill="#6B4023"/><circle cx="11" cy="11" r="11" fill="#7F4E2B"/></g></g>`;
};

/**
 * Both facets reuse corners of the silhouette and meet at 10, -40, with b showing between them.
 * Move a corner in each polygon that has it, or a facet leaves the rim.
 */
export const rock = (x, y, s = 1, a = '#B9C4BD', b = '#8C9C9A', d = '#71827F') =>
  `<g transform="translate(${x} ${y}) scale(${s})"><ellipse cx="8" cy="2" rx="72" ry="14" fill="${INK}" opacity=".18"/><path d="${polygon('-60,2,8 -50,-34,8 -14,-62,8 30,-52,8 60,-20,8 64,4,8')}" fill="${b}"/><path d="${polygon('-50,-34,6 -14,-62,8 10,-40,3 -20,-22,3')}" fill="${a}"/><path d="${polygon('10,-40,3 30,-52,6 60,-20,6 64,4,6 24,4,3')}" fill="${d}"/></g>`;

/**
 * The lighter k[2] lies within the body of k[1], up and to the left, so the lower right stays in
 * shade. A palette of one's own needs an entry at both places.
 */
export const bush = (x, y, s = 1, k = ['#4DB35A', '#3A9A4E', '#6CCB63']) =>
  `<g transform="translate(${x} ${y}) scale(${s})"><ellipse cx="6" cy="3" rx="70" ry="12" fill="${INK}" opacity=".16"/><path d="M-62 4C-78 -26 -50 -44 -36 -36C-34 -66 14 -70 22 -44C44 -56 70 -34 60 -14C72 -6 66 4 60 4Z" fill="${k[1]}"/><path d="M-52 -6C-60 -26 -42 -36 -30 -28C-28 -54 8 -58 14 -36C30 -44 48 -30 42 -16C20 -26 -20 -2 -52 -6Z" fill="${k[2]}"/></g>`;

/**
 * The blades stand on y 0 and reach 34 up, so x, y is the spot on the ground.
 */
export const tuft = (x, y, s = 1, k = '#7FC65C') =>
  `<path transform="translate(${x} ${y}) scale(${s})" d="M-16 0C-16 -12 -22 -18 -26 -22C-14 -20 -8 -12 -6 -6C-6 -20 0 -30 4 -34C6 -24 6 -14 6 -8C10 -14 18 -18 24 -18C18 -12 16 -6 16 0Z" fill="${k}"/>`;

/**
 * Takes finished path data in the coordinates of whatever surrounds it, as nothing here moves or
 * scales it.
 */
export const area = (d, f, o = 1) => `<path d="${d}" fill="${f}" opacity="${o}"/>`;

/**
 * The bar runs from -46 to 168, just as far as the outer puffs, and closes the gaps below them.
 * The opacity belongs to the group, so overlapping puffs do not show through each other.
 */
export const cloud = (x, y, q, col = '#fff', o = 0.9) =>
  `<g transform="translate(${x} ${y}) scale(${q})" fill="${col}" opacity="${o}"><path d="${circle(0, 0, 46)}"/><path d="${circle(58, -16, 58)}"/><path d="${circle(124, 2, 44)}"/><rect x="-46" y="0" width="214" height="46" rx="23"/></g>`;

/**
 * The drawing goes through inked inside the scaled group, so q scales whatever that adds as well.
 * Without o, the style is BOLD.
 */
export const put = (f, x, y, q, o) => `<g transform="translate(${x} ${y}) scale(${q})">${inked(f, o || BOLD)}</g>`;
// island seen from the sea; k = colours
export const isle = (
  x,
  y,
  s,
  k,
) => `<g transform="translate(${x} ${y}) scale(${s})"><ellipse cx="0" cy="14" rx="520" ry="34" fill="${k.foam}" opacity=".8"/><path d="M-300 0C-250 -60 -190 -110 -150 -190C-132 -226 -110 -270 -84 -276H-16C10 -270 34 -226 60 -180C96 -110 190 -50 260 0Z" fill="${k.m1}"/><path d="M-300 0C-250 -60 -190 -110 -150 -190C-132 -226 -110 -270 -84 -276H-50C-70 -210 -40 -170 -70 -110C-90 -70 -60 -30 -80 0Z" fill="${k.m0}"/><path d="M-84 -276Q-50 -262 -16 -276Q-24 -240 -36 -232C-42 -204 -56 -208 -58 -236Q-76 -248 -84 -276Z" fill="#FF7A3C"/><path d="M-68 -276Q-50 -270 -32 -276Q-40 -256 -50 -254Q-62 -258 -68 -276Z" fill="#FFD25A"/>
 <path d="${blob([
   [-440, 6],
   [-420, -40],
   [-350, -62],
   [-290, -48],
   [-240, -86],
   [-170, -70],
   [-110, -96],
   [-40, -70],
   [30, -98],
   [110, -74],
   [180, -92],
   [250, -56],
   [330, -70],
   [400, -34],
   [440, 6],
   [0, 14],
 ])}" fill="${k.j1}"/><path d="${blob([
   [-400, 8],
   [-370, -24],
   [-310, -34],
   [-240, -22],
   [-170, -46],
   [-100, -30],
   [-20, -50],
   [70, -28],
   [150, -46],
   [240, -24],
   [330, -34],
   [400, 8],
   [0, 14],
 ])}" fill="${k.j0}"/><path d="${blob([
   [-500, 8],
   [-400, -10],
   [-200, -6],
   [0, -12],
   [220, -6],
   [420, -12],
   [500, 8],
   [400, 24],
   [0, 30],
   [-400, 24],
 ])}" fill="${k.s}"/></g>`;
