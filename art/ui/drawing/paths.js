// Outlines as SVG path data.

export const rounded = (value) => +(+value).toFixed(2);

const xy = (x, y) => `${rounded(x)} ${rounded(y)}`;

/**
 * Two half turns, from the leftmost point over the top to the right and back underneath, since SVG
 * draws nothing for an arc that ends where it starts. A circle of radius 41 at 48, 48 starts at 7,
 * 48 and moves by 82 and then -82.
 */
export const ellipse = (x, y, a, b) => `M${xy(x - a, y)}a${xy(a, b)} 0 1 1 ${xy(2 * a, 0)}a${xy(a, b)} 0 1 1 ${xy(-2 * a, 0)}Z`;

export const circle = (x, y, radius) => ellipse(x, y, radius, radius);

export function rect(x, y, width, height, radius = 0) {
  // A radius above half the shorter side would make the straight parts negative. A box 8 by 18
  // with radius 9 gets 4, which gives round ends.
  const r = Math.min(radius, width / 2, height / 2);
  // Without a radius the arcs are left out, which leaves plain square corners.
  const corner = (dx, dy) => (r ? `a${r} ${r} 0 0 1 ${dx} ${dy}` : '');
  const [across, down] = [rounded(width - 2 * r), rounded(height - 2 * r)];
  // Starts after the top left corner and goes clockwise in relative steps, which add up to zero
  // and lead back to the start.
  return `M${xy(x + r, y)}h${across}${corner(r, r)}v${down}${corner(-r, r)}h${-across}${corner(-r, -r)}v${-down}${corner(r, -r)}Z`;
}

/** With round corners, from "x,y[,radius] x,y ..." or from arrays of the same. */
export function polygon(corners, radius = 4) {
  // A corner's third number is its own radius; where it is absent, `radius` applies. A 0 is kept
  // as a sharp corner.
  const points =
    typeof corners === 'string'
      ? corners
          .trim()
          .split(/\s+/)
          .map((p) => p.split(',').map(Number))
      : corners;
  const towards = (from, to) => {
    // Two corners on the same spot have length 0; the 1 avoids a division by zero, and the point
    // stays where it is.
    const length = Math.hypot(to[0] - from[0], to[1] - from[1]) || 1;
    // Going no further than the middle of the edge keeps the curves of neighbouring corners from
    // overlapping: on an edge of 10, a radius of 8 becomes 5.
    const reach = Math.min(from[2] ?? radius, length / 2);
    return xy(from[0] + ((to[0] - from[0]) * reach) / length, from[1] + ((to[1] - from[1]) * reach) / length);
  };
  // Stops short of the corner on the side of the previous one, then curves to the same distance on
  // the next side, with the corner as control point. The joining L draws the straight edges, and
  // both ends of the list wrap around.
  const turns = points.map(
    (p, i) => `${towards(p, points.at(i - 1))}Q${xy(...p)} ${towards(p, points[(i + 1) % points.length])}`,
  );
  return `M${turns.join('L')}Z`;
}

/**
 * Corners alternate between tips, at the even places, and notches at `inner` times the radius.
 * Four tips give eight corners 45 degrees apart, and a turn of -90 points the first one up, as y
 * grows downwards. Notches are rounded less than tips, and these radii take the place of polygon's
 * default.
 */
export function star(x, y, radius, inner = 0.5, tips = 5, turn = -90, rounding = 5) {
  const corners = Array.from({ length: tips * 2 }, (_, i) => {
    const angle = ((turn + (i * 180) / tips) * Math.PI) / 180;
    const reach = i % 2 ? radius * inner : radius;
    return [x + reach * Math.cos(angle), y + reach * Math.sin(angle), i % 2 ? rounding * 0.6 : rounding];
  });
  return polygon(corners);
}

/** A smooth closed curve through the points. */
export function blob(points) {
  const curves = points.map((from, i) => {
    // The indexes wrap around, so the last point joins the first without a kink.
    const [before, to, after] = [points.at(i - 1), points[(i + 1) % points.length], points[(i + 2) % points.length]];
    // The handles follow the line between a point's two neighbours, at a sixth of its length. Both
    // curves that meet in a point use the same line, which is what makes the passage smooth.
    const leave = xy(from[0] + (to[0] - before[0]) / 6, from[1] + (to[1] - before[1]) / 6);
    const arrive = xy(to[0] - (after[0] - from[0]) / 6, to[1] - (after[1] - from[1]) / 6);
    return `C${leave} ${arrive} ${xy(...to)}`;
  });
  return `M${xy(...points[0])}${curves.join('')}Z`;
}

/** Returns a function that gives the same numbers between 0 and 1 for the same seed. */
export const rng = (seed) => () => {
  // The seed lives on in the closure and moves by a fixed step per call, so the sequence depends
  // on the order and number of calls. The `| 0` keeps it a 32-bit integer.
  seed = (seed + 0x6d2b79f5) | 0;
  // Math.imul multiplies in 32 bits; an ordinary product could lose its low digits.
  let t = Math.imul(seed ^ (seed >>> 15), 1 | seed);
  t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
  // Made unsigned first, then divided by 2 to the 32nd, so the result can be 0 but never reaches
  // 1.
  return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32;
};
