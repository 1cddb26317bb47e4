// The pictures behind the start screen, the loading screen and live portraits.

import { INK, TONES } from '../drawing/colors.js';
import { blob, polygon, rect, rng, rounded } from '../drawing/paths.js';
import { BOLD, flat, inked, mark, markLine, shaded, stroke } from '../drawing/shapes.js';
import { castaway, chest, parrot, piglet } from './figures.js';
import { area, bush, cloud, isle, palm, put, tuft } from './scenery.js';

/**
 * Builds the large background pictures as strings of SVG markup, without the enclosing document.
 * Each one is painted from back to front, from sky through sea to the foreground, so the order of
 * the statements is the order of depth. Many layers simply run down to the bottom edge and rely on
 * the next one to hide the rest. Figures come from other modules and are placed among these
 * layers.
 */
export function title() {
  let s =
    `<rect width="1920" height="1080" fill="#8FE0DC"/>` +
    area('M0 0H1920V250Q1400 310 960 250T0 270Z', '#7BD6D8') +
    area('M0 0H1920V110Q1400 170 960 110T0 130Z', '#68CBD1');
  // The sun reaches down to y 636. The sea, painted next from y 610, hides its lowest part, so the
  // sun has to come first.
  s += `<circle cx="1150" cy="520" r="170" fill="#FFF3C4" opacity=".3"/><circle cx="1150" cy="520" r="116" fill="#FFF3C4"/>`;
  s += cloud(150, 250, 1.3) + cloud(1590, 190, 1.5) + cloud(560, 500, 0.8) + cloud(60, 480, 0.8) + cloud(1780, 470, 0.9);
  s += `<rect y="610" width="1920" height="470" fill="#2FB9C0"/><rect y="610" width="1920" height="34" fill="#55D0CC"/>`;
  s += isle(960, 624, 0.8, { foam: '#CFF7EE', m0: '#8E8798', m1: '#6B627A', j1: '#37904A', j0: '#5FBF57', s: '#F7E0A4' });
  for (const [x, y, q, l] of [
    [680, 632, 0.38, -30],
    [736, 640, 0.3, 24],
    [1226, 634, 0.4, 30],
    [1170, 642, 0.3, -26],
    [1286, 640, 0.26, 20],
    [900, 644, 0.26, -16],
    [1030, 646, 0.3, 22],
  ])
    s += palm(x, y, q, l);
  // The points go 100 past both sides and 120 below the picture, which keeps the shape's side and
  // bottom corners out of sight.
  s += area(
    blob([
      [-100, 790],
      [300, 760],
      [900, 800],
      [1500, 770],
      [2020, 800],
      [2020, 1200],
      [-100, 1200],
    ]),
    '#26A9B6',
  );
  s += `<g stroke="#fff" stroke-width="6" stroke-linecap="round" fill="none" opacity=".7"><path d="M860 720q26 -12 52 0t52 0M1100 760q22 -10 44 0t44 0M700 770q20 -10 40 0M1330 720q20 -10 40 0"/></g>`;
  // near beach
  s +=
    area('M0 800C260 770 470 800 620 870C800 950 1100 960 1290 900C1450 846 1700 790 1920 806V1080H0Z', '#7FE3D4') +
    area('M0 818C250 790 460 824 600 892C790 972 1110 984 1310 922C1470 868 1700 810 1920 826V1080H0Z', '#FFF6DC') +
    area('M0 838C240 812 440 846 580 912C780 994 1120 1008 1330 944C1490 890 1700 832 1920 848V1080H0Z', '#F7E0A4') +
    area('M0 930C240 900 420 940 560 990C760 1050 1140 1060 1360 1010C1520 970 1720 920 1920 930V1080H0Z', '#EFD08C');
  // The second big palm is mirrored: the group sends x to 3700 - x, which leaves the foot at 1850
  // in place and flips the rest about it.
  s +=
    palm(70, 900, 2.5, 60) +
    `<g transform="translate(3700 0) scale(-1 1)">${palm(1850, 900, 2.35, 60)}</g>` +
    bush(30, 930, 1.7) +
    bush(1880, 940, 1.9) +
    bush(1700, 912, 1) +
    tuft(1440, 944, 1.3, '#7FC65C');
  // These shadows go in before the figures that stand on them. The right one lies under the chest,
  // whose middle is at 1500 + 100 * 0.92 = 1592.
  s += `<g fill="${INK}" opacity=".2"><ellipse cx="372" cy="1010" rx="150" ry="26"/><ellipse cx="1590" cy="1008" rx="150" ry="26"/></g>`;
  // The parrot follows the chest because its feet overlap the lid.
  s += put(castaway(), 216, 496, 0.98) + put(chest(), 1500, 868, 0.92) + put(parrot(), 1526, 632, 0.62);
  return s;
}

/**
 * Bands of sea and beach overlap down to the bottom edge. The pale one starts 14 above the sand,
 * at 408 against 422 on the left, and that strip is all that stays visible of it, as an edge
 * between water and beach.
 */
export function shore() {
  return (
    `<rect width="640" height="640" fill="#A4E6DE"/><circle cx="320" cy="290" r="210" fill="#C9F2E9"/>` +
    cloud(30, 138, 0.6) +
    cloud(480, 130, 0.7) +
    area('M0 350Q160 336 320 350T640 346V640H0Z', '#42C6C0') +
    area('M0 408Q200 372 380 392T640 384V640H0Z', '#FFF6DC') +
    area('M0 422Q200 386 380 406T640 398V640H0Z', '#F8E4AC') +
    area('M0 560Q260 520 640 552V640H0Z', '#F1D592') +
    tuft(70, 470, 0.8) +
    tuft(575, 450, 0.6)
  );
}

/**
 * Extra width on each side: voyage() draws from x -320 to 2240, and its usual 1920 wide scene
 * keeps its coordinates in the middle.
 */
const VOYAGE_MARGIN = 320;
export const VOYAGE_WIDTH = 1920 + 2 * VOYAGE_MARGIN;

/** Wider than a screen: a wide window shows more sea at the sides, where it would else cut off the parrot and the raft. */
export function voyage() {
  // Stretches bands drawn for 1920 by 4/3 and shifts them, so x 0 lands on -320 and x 1920 on
  // 2240. It suits only sky and water; the sun, isle and figures stay outside it, or they would
  // come out too wide.
  const fullWidth = (bands) => `<g transform="translate(${-VOYAGE_MARGIN} 0) scale(${VOYAGE_WIDTH / 1920} 1)">${bands}</g>`;
  let s = fullWidth(
    `<rect width="1920" height="1080" fill="#FFB77A"/>` +
      area('M0 0H1920V520Q1400 560 960 500T0 540Z', '#FF9F7A') +
      area('M0 0H1920V370Q1400 430 960 360T0 400Z', '#EC7F86') +
      area('M0 0H1920V230Q1400 290 960 220T0 260Z', '#B9638F') +
      area('M0 0H1920V100Q1400 160 960 90T0 130Z', '#85508F'),
  );
  // Each dot takes four numbers in turn, for x, y, radius and opacity, so one more call in the
  // loop would change all the dots after it.
  const R = rng(5);
  for (let i = 0; i < 34; i++)
    s += `<circle cx="${rounded(R() * VOYAGE_WIDTH - VOYAGE_MARGIN)}" cy="${rounded(R() * 200)}" r="${rounded(2 + R() * 3)}" fill="#FFF3C4" opacity="${rounded(0.4 + R() * 0.5)}"/>`;
  // The sun's lower edge is at y 780, and the sea added later from y 640 covers it up to the
  // horizon.
  s += `<circle cx="1360" cy="600" r="270" fill="#FFE39A" opacity=".3"/><circle cx="1360" cy="600" r="180" fill="#FFE9A8"/>`;
  s +=
    cloud(240, 330, 1.4, '#FFC9A0', 0.75) +
    cloud(-190, 210, 0.9, '#F2A0A0', 0.7) +
    cloud(2010, 240, 0.9, '#F2A0A0', 0.7) +
    cloud(980, 250, 1, '#F2A0A0', 0.7) +
    cloud(1660, 350, 1.3, '#FFC9A0', 0.75) +
    cloud(640, 470, 0.8, '#FFD9B0', 0.7);
  s +=
    fullWidth(`<rect y="640" width="1920" height="440" fill="#3C8FA8"/><rect y="640" width="1920" height="30" fill="#E9A58C"/>`) +
    isle(1440, 652, 0.84, { foam: '#FFE0B8', m0: '#8A6590', m1: '#6A4A7C', j1: '#3B6B72', j0: '#52887A', s: '#F3C690' });
  for (const [x, y, q, l] of [
    [1130, 660, 0.34, -26],
    [1180, 666, 0.28, 20],
    [1730, 660, 0.36, 28],
    [1670, 668, 0.28, -20],
  ])
    s += palm(x, y, q, l, ['#4C8A78', '#3A7070', '#5E9C80']);
  s += `<g fill="#FFE9A8" opacity=".75"></g>`;
  // This swell lies behind the raft, so it has to be added before it.
  s += fullWidth(area('M0 700Q160 676 320 700T640 700T960 700T1280 700T1600 700T1920 700V1080H0Z', '#2F7F9C'));
  // raft
  s +=
    `<g transform="translate(30 18) scale(.9) rotate(-2 640 800)">` +
    inked(
      [
        stroke('M706 800V190', TONES.wood[1], 22),
        markLine('M702 800V190', TONES.wood[0], 9),
        stroke('M560 250H852', TONES.wood[1], 18),
        shaded('M566 262H846C880 380 874 500 842 600C760 570 650 570 570 600C600 500 600 380 566 262Z', TONES.sail, {
          in: [
            mark('M540 330H900V384H540ZM540 452H900V506H540Z', TONES.lagoon[0]),
            mark('M800 250H900V610H830C856 500 850 380 800 250Z', INK, 0.12),
          ],
        }),
        flat(polygon('706,190,3 620,212,6 706,240,3'), TONES.coral[0]),
      ],
      BOLD,
    ) +
    put(castaway(), 340, 308, 0.84) +
    put(piglet(), 850, 626, 0.74) +
    put(parrot(), 762, 88, 0.5) +
    inked(
      [
        [0, 1, 2].map((i) =>
          shaded(rect(250 + i * 14, 768 + i * 28, 800 - i * 28, 40, 20), i % 2 ? TONES.wood : ['#D99A57', '#A4662F'], { key: 3 }),
        ),
        [360, 640, 920].map((x) => shaded(rect(x, 756, 30, 100, 9), TONES.bone, { key: 3 })),
      ],
      BOLD,
    ) +
    `</g>`;
  // Added after the raft, so that the water at about y 776 laps over its lowest log, which ends
  // near 0.9 * 864 + 18 = 796 before the slight tilt.
  s +=
    fullWidth(area('M0 776Q120 746 240 776T480 776T720 776T960 776T1200 776T1440 776T1680 776T1920 776V1080H0Z', '#256E8E')) +
    `<g stroke="#BDE8EC" stroke-width="7" stroke-linecap="round" fill="none" opacity=".8"><path d="M200 770Q264 744 330 770M900 768Q970 744 1046 770M1180 730q24 -12 48 0t48 0M70 724q24 -12 48 0M1560 738q24 -12 48 0t48 0"/></g>` +
    fullWidth(area('M0 880Q150 846 300 880T600 880T900 880T1200 880T1500 880T1800 880T2100 880V1080H0Z', '#1B5A7A'));
  // Moves the range from -320 to 2240 onto 0 to VOYAGE_WIDTH, the width of the sprite.
  return `<g transform="translate(${VOYAGE_MARGIN} 0)">${s}</g>`;
}
