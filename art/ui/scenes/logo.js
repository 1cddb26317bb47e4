// The logo, 900 x 470: a life ring and two letters on palm leaves.

import { INK, TONES } from '../drawing/colors.js';
import { rounded } from '../drawing/paths.js';
import { group, inked, markLine, shaded } from '../drawing/shapes.js';

/** Around 196, 255; it fills 380 x 380. */
export function lifeRing() {
  // Radius of the band's centre line. A stroke of 88 reaches 44 to either side, from 78 to 166,
  // and the ink of 112 shows 12 more at both edges.
  const R = 122,
    seg = (a0, a1, col) => {
      // Angles are in degrees and grow clockwise, since y points down. The template turns the pair
      // into x,y.
      const f = (a) => [rounded(196 + R * Math.cos((a * Math.PI) / 180)), rounded(246 + R * Math.sin((a * Math.PI) / 180))];
      // The large-arc flag stays 0, so a segment must span less than 180 degrees.
      return `<path d="M${f(a0)}A${R} ${R} 0 0 1 ${f(a1)}" fill="none" stroke="${col}" stroke-width="88"/>`;
    };
  // Painted from back to front; the copies at 264 and 262 peep out below as the ring's thickness.
  // Coral runs from 20 to 70, 110 to 160 and so on, leaving 40 degrees of white between. The ink
  // lines repeat those ends, so both lists must change together.
  return `<g transform="rotate(-8 196 246)"><g fill="none"><circle cx="196" cy="246" r="${R}" stroke="${INK}" stroke-width="112"/><circle cx="196" cy="264" r="${R}" stroke="${INK}" stroke-width="112"/><circle cx="196" cy="262" r="${R}" stroke="${TONES.coral[2]}" stroke-width="88"/><circle cx="196" cy="246" r="${R}" stroke="#fff" stroke-width="88"/></g>${[20, 110, 200, 290].map((a) => seg(a, a + 50, TONES.coral[0])).join('')}<circle cx="196" cy="246" r="${R - 36}" fill="none" stroke="${TONES.coral[2]}" stroke-opacity=".22" stroke-width="16"/><path d="M92 196A118 118 0 0 1 160 136" fill="none" stroke="#fff" stroke-opacity=".8" stroke-width="10" stroke-linecap="round" transform="translate(-12 -14)"/>${[
    [20],
    [70],
    [110],
    [160],
    [200],
    [250],
    [290],
    [340],
  ]
    .map(([a]) => {
      const f = (q) => `${rounded(196 + q * Math.cos((a * Math.PI) / 180))} ${rounded(246 + q * Math.sin((a * Math.PI) / 180))}`;
      return `<path d="M${f(R - 44)}L${f(R + 44)}" stroke="${INK}" stroke-width="5"/>`;
    })
    .join('')}</g>`;
}

export function logo() {
  // The stalk's foot is at 0, 0 and the blade rises 226 above it, so x, y is the point from which
  // a leaf fans out and about which it turns. A palette needs three tones, as the veins take p[2].
  const leaf = (x, y, a, s, p = TONES.palm) =>
    group(
      { x, y, s },
      group(
        { rot: a, cx: 0, cy: 0 },
        shaded('M-16 0C-74 -60 -60 -168 0 -226C60 -168 74 -60 16 0Z', p),
        markLine('M0 -10V-186M0 -50L-34 -84M0 -50L34 -84M0 -96L-34 -132M0 -96L34 -132', p[2], 7),
      ),
    );
  // Each foot lies where the ring or a letter later covers it; a leaf moved far from there shows
  // its cut end.
  const back = inked(
    [
      leaf(96, 220, -58, 0.72, TONES.palm),
      leaf(196, 150, -22, 0.72, ['#4FB957', '#2F8F4C', '#1C6238']),
      leaf(450, 170, -16, 0.8),
      leaf(560, 170, 14, 0.86, ['#4FB957', '#2F8F4C', '#1C6238']),
      leaf(720, 190, 34, 0.98),
      leaf(760, 260, 68, 1, ['#4FB957', '#2F8F4C', '#1C6238']),
      leaf(90, 330, -112, 0.6, ['#4FB957', '#2F8F4C', '#1C6238']),
      leaf(700, 330, 116, 0.86),
    ],
    { ow: 14, off: 10 },
  );
  // A letter is one centre line, stroked again and again: ink, ink and shade further down for
  // thickness, then the face. The clip lays p[0] over the part above y 226 and tilts with the
  // letter. Its id comes from cx, so two letters must not share a cx.
  const letter = (d, gl, rot, cx, cy, p) => {
    const q = (w, col, dy = 0, o = '') =>
      `<path d="${d}" fill="none" stroke="${col}" stroke-width="${w}" stroke-linecap="round" stroke-linejoin="round" transform="translate(0 ${dy})"${o}/>`;
    return `<g transform="rotate(${rot} ${cx} ${cy})">${q(112, INK) + q(112, INK, 18) + q(88, p[2], 16) + q(88, p[1])}<clipPath id="k${cx}"><rect x="300" y="0" width="700" height="226"/></clipPath><g clip-path="url(#k${cx})">${q(88, p[0])}</g><path d="${gl}" fill="none" stroke="#fff" stroke-opacity=".75" stroke-width="10" stroke-linecap="round"/></g>`;
  };
  const letterR = letter(
    'M424 350V146H508A62 62 0 0 1 508 270H430M500 274L566 350',
    'M398 330V124Q398 120 404 120H470',
    3,
    490,
    250,
    TONES.mango,
  );
  // The arms mirror each other about x 742, 82 to either side. Its turn of -4 against the other
  // letter's 3 makes their tops lean together.
  const letterV = letter('M660 146L742 350L824 146', 'M642 136L660 182M806 140L790 178', -4, 742, 250, TONES.lagoon);
  return back + lifeRing() + letterR + letterV;
}
