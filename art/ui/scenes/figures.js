// The drawn castaway, his friends and his chest.

import { INK, TONES, WHITE } from '../drawing/colors.js';
import { circle, ellipse, polygon, rect } from '../drawing/paths.js';
import { flat, group, mark, markLine, shaded, stroke } from '../drawing/shapes.js';

/**
 * Describes the castaway, the piglet, the chest and the parrot as nested arrays of shapes, which
 * callers hand to inked() or put(). Later shapes cover earlier ones, so the position in an array
 * sets the depth, and an empty array stands for a part left out. The figures are functions that
 * build their array on each call, while the spear and the parrot's moods are built once at load
 * and shared, so they should not be changed afterwards.
 */
const hair = ['#6B3F2A', '#45261A'],
  navy = ['#2F5597', '#1E3A6D'];

/**
 * Draws one path twice: at full width in the darker tone, then at 0.62 of it in the lighter one. A
 * width of 32 gets a light core of 19.84 and a dark rim of about 6 on each side. The options reach
 * only the wide stroke.
 */
const limb = (d, w, tones, o = {}) => [stroke(d, tones[1], w, o), markLine(d, tones[0], w * 0.62)];

/**
 * The shaft stands near x 268, the x at which castaway() places the gripping hand, so the two have
 * to be moved together.
 */
const spear = [
  group(
    { x: 0, y: 0 },
    stroke('M268 86V506', TONES.wood[1], 13),
    markLine('M266 86V506', TONES.wood[0], 6),
    shaded('M268 6C290 36 292 62 280 92H256C244 62 246 36 268 6Z', TONES.bone),
    flat(rect(255, 86, 26, 26, 5), TONES.coral[0], { key: 2.5 }),
    stroke('M278 112L292 146', TONES.coral[1], 10),
  ),
];

/**
 * Uses the castaway's coordinates, so it needs no placing there. The ponytail and ear come before
 * the face, which hides their inner parts; the eyes and mouth go on the face, then the hair over
 * the forehead, and last the band over the hair.
 */
export const head = (o = {}) => [
  // ponytail
  shaded('M118 66C90 36 46 44 30 82C16 118 36 150 16 184C52 190 82 166 86 134C88 110 100 100 118 96Z', hair, { key: 3 }),
  markLine('M84 66C58 66 46 88 50 116', '#8E5A3E', 6),
  shaded(ellipse(102, 80, 13, 19), TONES.coral, { key: 3 }),
  shaded(ellipse(104, 138, 17, 20), TONES.skin),
  mark(ellipse(106, 140, 8, 10), TONES.skin[1]),
  shaded('M104 118C102 72 132 48 170 48C212 48 240 78 239 124C238 170 206 200 174 200C136 200 106 166 104 118Z', TONES.skin, {
    key: 3,
    off: 1.2,
    in: [mark(ellipse(228, 150, 15, 9), '#F08C66', 0.55), mark(ellipse(146, 156, 15, 9), '#F08C66', 0.55)],
  }),
  mark('M112 98C108 116 110 134 118 146C124 138 126 124 128 104Z', hair[0]),
  mark(ellipse(166, 130, 9, 12.5), INK),
  mark(ellipse(212, 130, 8.5, 12.5), INK),
  mark(circle(169, 125, 3.6), WHITE),
  mark(circle(215, 125, 3.6), WHITE),
  markLine('M150 108C157 102 168 101 176 105M204 104C211 100 220 101 226 106', hair[1], 7.5),
  markLine('M192 138C198 142 198 149 190 150', TONES.skin[1], 5.5),
  mark('M168 166C182 172 200 171 212 163C211 182 200 188 190 188C179 188 171 180 168 166Z', '#7A2A22'),
  mark('M172 169C184 173 199 172 209 167L208 173C198 177 182 177 174 174Z', WHITE),
  // hair and band
  shaded('M98 92C86 62 104 30 134 30C142 10 176 4 190 20C212 8 246 26 244 54C256 66 252 84 242 94C200 82 146 82 98 96Z', hair, {
    key: 3,
  }),
  markLine('M128 54C138 42 152 36 164 38M182 34C196 30 212 36 220 46', '#8E5A3E', 6),
  shaded('M97 84C146 66 206 68 243 82L242 104C204 88 144 88 98 106Z', TONES.coral, { key: 3 }),
  mark(circle(171, 82, 7), TONES.sail[0]),
];

/**
 * The spear comes first and the fist at 268,304 near the end, so that the shaft passes behind the
 * fingers and looks held. The head follows the torso and covers the top of the neck. With noSpear
 * only the spear is dropped; the raised arm and the fist are still drawn. The soles are at y 530,
 * which counts when the figure is set on the ground.
 */
export const castaway = (o = {}) => [
  o.noSpear ? [] : spear,
  // back arm to the spear
  limb('M212 250L240 300L264 304', 32, TONES.skin),
  // legs
  limb('M136 440V504', 30, TONES.skin),
  limb('M196 440V504', 30, TONES.skin),
  shaded('M112 500H154V530H96C94 512 102 504 112 500Z', TONES.leather),
  shaded('M180 500H214C228 504 236 514 236 530H178Z', TONES.leather),
  markLine('M120 500L140 508M210 500L194 508', TONES.sail[0], 5),
  shaded(polygon('112,336,8 218,336,8 226,446,8 174,450,8 166,392,5 158,450,8 104,446,8'), navy),
  flat(rect(101, 432, 60, 18, 7), '#4B74B8', { key: 2.5 }),
  flat(rect(171, 432, 58, 18, 7), '#4B74B8', { key: 2.5 }),
  // torso
  shaded(rect(146, 186, 48, 40, 10), [TONES.skin[1], TONES.skin[1]]),
  shaded(
    'M106 238C112 220 130 212 148 210C156 224 184 224 192 210C210 212 222 222 226 238L218 352L200 344L186 354L166 344L148 354L130 344L114 352Z',
    [WHITE, '#CBDDDA'],
    {
      key: 3,
      in: [
        mark('M206 208H240V360H196C206 310 210 260 206 208Z', INK, 0.16),
      ],
    },
  ),
  markLine('M146 212C156 250 184 250 194 212', TONES.leather[1], 4),
  flat('M160 236H180C180 250 176 260 170 268C164 260 160 250 160 236Z', TONES.bone[0], { key: 2.5 }),
  shaded('M196 346L188 402L204 394L216 404L214 346Z', TONES.coral, { key: 2.5 }),
  shaded(rect(106, 330, 118, 26, 8), TONES.coral, { key: 2.5 }),
  // head
  head(),
  // front arm, hand on hip; spear hand
  limb('M112 254L80 308L112 346', 32, TONES.skin, { key: 3 }),
  flat(circle(268, 304, 20), TONES.skin[0], { key: 3 }),
  markLine('M256 300H278M257 310H277', TONES.skin[1], 4),
];

/**
 * The two far legs come before the body, which hides their tops, and are darker and end higher, at
 * 178 against 184, than the near legs drawn after it. The head overlaps the front of the body, and
 * the neckerchief comes last to cover the join.
 */
export const piglet = () => [
  stroke('M34 92C14 84 16 66 30 70C38 74 30 84 22 80', '#B9683A', 8),
  limb('M66 140V178', 26, ['#B9683A', '#8E4A25']),
  limb('M150 140V178', 26, ['#B9683A', '#8E4A25']),
  shaded(ellipse(110, 108, 84, 56), ['#E08B4E', '#B4602E'], {
    key: 3,
    in: [
      markLine('M44 72C80 52 130 50 170 66M34 98C74 78 130 76 176 92M40 124C80 106 130 104 170 118', '#FFD59B', 9),
      mark(ellipse(110, 164, 70, 24), '#FFD9A8', 0.7),
    ],
  }),
  limb('M88 146V184', 28, ['#E08B4E', '#B4602E'], { key: 3 }),
  limb('M174 146V184', 28, ['#E08B4E', '#B4602E'], { key: 3 }),
  markLine('M80 188H98M166 188H184', INK, 9),
  shaded(polygon('150,46,8 146,8,10 186,30,8'), ['#D07A42', '#9C4F26'], { key: 3 }),
  shaded(circle(198, 84, 52), ['#EE9C5C', '#C06C36'], { key: 3 }),
  shaded(polygon('196,40,8 226,2,10 234,46,8'), ['#EE9C5C', '#C06C36'], { key: 3 }),
  mark(polygon('208,36,4 223,15,5 226,40,4'), '#FFB9A0'),
  mark(ellipse(206, 76, 8, 11), INK),
  mark(circle(209, 71, 3.5), WHITE),
  markLine('M192 58C200 52 210 53 216 57', '#7A3D1C', 6),
  mark(ellipse(186, 102, 13, 8), '#F0705A', 0.5),
  shaded(ellipse(238, 98, 20, 18), ['#FFB9A0', '#E07F6A'], { key: 3 }),
  mark(ellipse(234, 97, 3.5, 5.5), '#7A2A22'),
  mark(ellipse(246, 97, 3.5, 5.5), '#7A2A22'),
  markLine('M212 120C222 128 234 126 240 122', '#7A2A22', 5),
  shaded('M146 106C152 132 172 146 204 140L196 158C164 160 140 142 134 112Z', TONES.lagoon, { key: 3 }),
  flat(polygon('142,128,4 122,150,5 146,158,5 154,142,4'), TONES.lagoon[0], { key: 3 }),
];

/**
 * The INK strip from y 66 to 78 is laid over the seam of box and lid, and the bands and the lock
 * then cross it. The bands are each 22 from their side, so the chest is symmetric about x 100.
 */
export const chest = (open) => [
  shaded(rect(10, 66, 180, 86, 10), TONES.wood, { in: [markLine('M10 96H190M10 124H190', '#7A451B', 5, 0.6)] }),
  shaded('M10 74V56C10 28 32 10 58 10H142C168 10 190 28 190 56V74Z', ['#E0A25C', '#A4662F'], {
    key: 3,
    in: [markLine('M10 48H190', '#8A5224', 5, 0.6)],
  }),
  flat(rect(10, 66, 180, 12, 2), INK),
  shaded(rect(32, 10, 22, 142, 4), TONES.bamboo, { key: 3 }),
  shaded(rect(146, 10, 22, 142, 4), TONES.bamboo, { key: 3 }),
  shaded(rect(78, 54, 44, 48, 10), TONES.bamboo, { key: 3 }),
  mark(circle(100, 74, 8), INK),
  mark(rect(96, 74, 8, 16, 3), INK),
];
// the parrot, facing right, 300 x 400
const parrotEye = (height) => [mark(ellipse(166, 98, 13, height), INK), mark(circle(171, 92, 5), WHITE)];
const parrotBrow = (path, width = 7) => markLine(path, TONES.coral[2], width);

// A mood turns the crest, the head, the lower beak and the wing by so many degrees, and has a look and a sign of its own.
const CALM = { crest: 0, head: 0, jaw: 0, wing: 0, look: [parrotEye(16), parrotBrow('M146 70C156 62 168 62 176 66')], sign: [] };

/**
 * Each key also names a sprite, portrait_parrot_ plus the key, so renaming a mood renames its
 * picture. The spread of CALM supplies the fields that a mood leaves out, and it has to stand
 * first or it would overwrite the mood's own values; suspicious takes its jaw, wing and sign from
 * there. The angry mood sets all six fields itself and needs no spread.
 */
export const PARROT_MOODS = {
  idea: {
    ...CALM,
    crest: 6,
    head: -10,
    jaw: 16,
    look: [parrotEye(20), mark(circle(161, 107, 2.5), WHITE), parrotBrow('M144 64C152 50 168 48 178 56')],
    sign: [
      stroke('M204 -4L194 -10M240 -22V-28M276 -4L286 -10', TONES.spark[0], 5),
      shaded(rect(231, 26, 18, 18, 4), TONES.steel, { key: 3 }),
      shaded(circle(240, 10, 22), TONES.spark, { key: 3 }),
      markLine('M229 6C230 0 234 -3 239 -4', WHITE, 5),
    ],
  },
  suspicious: {
    ...CALM,
    crest: -16,
    head: 7,
    look: [
      mark('M150 96H182C182 120 150 120 150 96Z', INK),
      mark(circle(158, 103, 3.5), WHITE),
      mark('M144 96C144 68 184 66 187 96Z', TONES.coral[1]),
      markLine('M143 96H186', INK, 5),
      parrotBrow('M140 62L160 54L182 66'),
    ],
  },
  angry: {
    crest: 14,
    head: 4,
    jaw: 30,
    wing: 12,
    look: [mark(ellipse(166, 102, 11, 14), INK), mark(circle(169, 104, 3.5), WHITE), markLine('M140 72L184 96', INK, 12)],
    sign: [stroke('M222 14Q236 16 236 2M250 2Q250 16 264 14M264 28Q250 26 250 40M236 40Q236 26 222 28', TONES.coral[1], 6)],
  },
};

/**
 * The roots of the feathers lie at most about 72 from 138,104, inside the head circle of radius
 * 78. The crest also turns about that point, so the head, drawn later, keeps the roots covered.
 */
const parrotCrest = () => [
  shaded('M134 44C108 30 94 4 100 -18C124 -14 146 6 156 34Z', TONES.mango),
  shaded('M108 56C78 50 52 30 50 4C78 4 106 22 122 44Z', TONES.coral, { key: 3 }),
  shaded('M94 84C64 90 36 76 24 52C52 44 82 50 104 66Z', TONES.mango, { key: 3 }),
];

/**
 * Drawn hanging down at rest; parrot() turns it about 104,190, near its upper end, so that mostly
 * the tip swings.
 */
const parrotWing = () =>
  shaded('M72 178C40 222 36 290 66 346C108 332 146 282 146 222C146 190 104 160 72 178Z', TONES.lagoon, {
    key: 3,
    in: [
      mark('M40 160H160V214C120 196 84 200 40 226Z', TONES.mango[0]),
      markLine('M62 250C88 250 112 240 138 222M58 286C86 284 108 272 128 252', TONES.lagoon[2], 5, 0.55),
    ],
  });

/**
 * Takes only the jaw and the look from the mood; the tilt of the head is applied by parrot(). The
 * dark inside of the beak appears only when the jaw is open. The lower beak turns about its hinge
 * at 188,150 and is drawn before the upper one, which overlaps it when closed.
 */
const parrotHead = (mood) => [
  shaded(circle(138, 104, 78), TONES.coral, { key: 3 }),
  mark('M158 62C196 56 214 92 202 128C194 156 150 160 136 134C124 108 132 68 158 62Z', '#FFF6E6'),
  markLine('M146 140C156 146 168 146 178 142M152 128C160 132 168 132 176 130', TONES.coral[0], 4.5),
  mood.jaw > 0 ? flat('M190 138L232 152L214 180L186 164Z', TONES.coral[2]) : [],
  group(
    { rot: mood.jaw, cx: 188, cy: 150 },
    shaded('M190 148C206 160 226 160 236 166C230 190 200 192 184 168Z', ['#E08A2E', '#A9571A'], { key: 3 }),
  ),
  shaded('M192 68C244 58 284 98 274 160C272 180 258 188 253 180C248 154 224 144 192 144C178 120 178 88 192 68Z', TONES.mango, {
    key: 3,
  }),
  markLine('M212 84C232 84 248 96 254 112', WHITE, 7, 0.75),
  mark(circle(206, 104, 4.5), TONES.mango[2]),
  mood.look,
];

/**
 * The crest is drawn before the body and so lies outside the head's group; it must therefore add
 * the head's angle to its own, which for idea gives -10 + 6 = -4 degrees. The wing covers the
 * body, the head covers both the crest's roots and the neck, and the sign comes last and outside
 * the groups, so it does not tilt. Only a missing mood falls back to CALM; null would fail at the
 * first angle.
 */
export const parrot = (mood = CALM) => [
  shaded(polygon('84,300,10 132,306,10 112,404,18 76,396,18'), TONES.sky),
  shaded(polygon('60,286,10 104,304,10 70,388,18 34,370,18'), TONES.palm),
  group({ rot: mood.head + mood.crest, cx: 138, cy: 104 }, parrotCrest()),
  shaded('M76 120C40 170 34 250 64 304C92 344 164 342 196 300C222 262 218 186 190 136Z', TONES.coral, {
    key: 3,
    in: [mark('M128 190C168 176 214 190 222 220C224 290 190 340 150 336C170 290 166 226 128 190Z', '#FFC46B', 0.9)],
  }),
  group({ rot: mood.wing, cx: 104, cy: 190 }, parrotWing()),
  group({ rot: mood.head, cx: 138, cy: 124 }, parrotHead(mood)),
  mood.sign,
];
