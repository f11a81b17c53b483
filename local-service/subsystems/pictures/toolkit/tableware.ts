/*
 * Draws food, dishes and whole table settings as SVG art, seen from above apart from the counter.
 * Small items are built around the origin, either as constants or as functions of a color or
 * scene, so that they can be scaled, turned and repeated. `laidTable` brings them together: it
 * lays a random surface, spreads dishes, drinks and sprigs around it, and puts the caller's main
 * dish on top. Random choices come from the scene, so the order of the calls is part of the
 * result.
 */
import { BRASS, CREAM, darken, GREENS, INK, lighten, mix, STEEL, WHITE } from './colors.ts';
import { wall } from './indoors.ts';
import type { Scene } from './scene.ts';
import {
  type Art,
  at,
  band,
  circle,
  columns,
  dots,
  every,
  fade,
  hoop,
  line,
  type Point,
  rect,
  rows,
  shadow,
  shape,
  times,
} from './shapes.ts';

// Everything here is seen from above and centered on the origin, except `counterTop`.

export const leaf = (color: string = GREENS[0]): Art => [
  shape('M-16 0Q-2-17 17 0Q-2 17-16 0z', color),
  line('M-14 0H9', lighten(color, 0.3), 1.3),
];

/**
 * The three discs leave thin rings of peel and pith around the flesh.
 */
export const citrus = (color: string): Art => [
  circle(0, 0, 22, color),
  circle(0, 0, 19, CREAM),
  circle(0, 0, 17, lighten(color, 0.25)),
  line('M-17 0H17M-9-15L9 15M9-15L-9 15', CREAM, 1.8),
];

export const tomato: Art = [
  circle(0, 0, 15, '#D63F2C'),
  circle(0, 0, 11, '#EC6A45'),
  dots(
    [
      [-5, -3],
      [5, -3],
      [0, 5],
    ],
    '#F8CE78',
    4,
  ),
];

/** Copies spread over a disc, each turned its own way. */
export const strew = (s: Scene, count: number, radius: number, art: Art, scale = 1): Art =>
  s.scatter(count, radius).map(([x, y]) => at(x, y, art, scale, s.int(0, 359)));

/**
 * White is listed twice and so comes up twice as often as each other entry.
 */
export const glazeOf = (s: Scene) => s.pick([WHITE, WHITE, CREAM, s.deep, lighten(s.accent, 0.55), s.accent]);

export function plate(s: Scene, radius: number, glaze = glazeOf(s)): Art {
  // A pale glaze gets a colored trim and a colored glaze gets cream, so the rim pattern stays
  // visible. Only the pale case makes a random draw.
  const trim = glaze === WHITE || glaze === CREAM ? s.pick([s.deep, s.accent, BRASS]) : CREAM;
  // Tying the count to the radius keeps the beads about 29 units apart on plates of different
  // sizes; a radius of 60 gives 12.
  const count = Math.round(radius / 5);
  const beads = times(count, (index): Point => {
    const angle = (index / count) * 2 * Math.PI;
    return [Math.cos(angle) * radius * 0.91, Math.sin(angle) * radius * 0.91];
  });
  // The shadow needs its second radius, because the default is the flat shadow of a standing
  // object. The inner disc is slightly smaller than the darker one and shifted, which leaves a
  // crescent that reads as the edge of the well.
  return [
    shadow(radius * 0.05, radius * 0.08, radius * 1.02, radius * 1.02),
    circle(0, 0, radius, glaze),
    s.pick<Art>([
      hoop(0, 0, radius * 0.94, trim, radius / 50),
      dots(beads, trim, radius / 24),
      hoop(0, 0, radius * 0.97, trim, radius / 16),
      false,
    ]),
    circle(0, 0, radius * 0.82, darken(glaze, 0.1)),
    circle(radius * 0.015, radius * 0.025, radius * 0.79, glaze),
  ];
}

/**
 * The sauce stays just inside the plate's well of 0.79. The swirl is drawn for a radius of 36 and
 * scaled from there, so a radius of 72 doubles it.
 */
export const dip = (s: Scene, radius: number, color: string): Art => [
  plate(s, radius),
  circle(0, 0, radius * 0.76, color),
  at(0, 0, line('M-14-2a14 14 0 1 1 12 15a8 8 0 1 1 7-13', lighten(color, 0.22), 3), radius / 36),
];

/**
 * The grain lines start 14 in from the left and run for the width minus 28, so they end 14 before
 * the right edge.
 */
export const board = (width: number, height: number, color: string): Art => [
  fade(0.2, rect(7 - width / 2, 11 - height / 2, width, height, INK, 16)),
  rect(-width / 2, -height / 2, width, height, color, 16),
  line(
    every(24 - height / 2, height / 2 - 14, 30, (y) => `M${14 - width / 2} ${y}q${width / 2} 7 ${width - 28} 0`).join(
      '',
    ),
    darken(color, 0.09),
    2,
  ),
];

/**
 * The last stroke repaints the top 36 units of both sticks as brass caps.
 */
export const chopsticks = (color: string): Art => [
  fade(0.18, line('M-2-110L1 126M16-110L11 126', INK, 5)),
  line('M-8-118L-4 118M10-118L6 118', color, 5.5),
  line('M-8-118v36M10-118v36', BRASS, 5.5),
];

/**
 * The fork is on the left and the knife on the right. The thicker strokes over the lower part form
 * the handles.
 */
export const cutlery = (color: string): Art => [
  line('M-14 96V-44M-24-92V-58Q-14-36-4-58V-92M-14-92V-50', color, 4.5),
  line('M-14 96V10M18 96V10', color, 9),
  shape('M14 14V-96Q34-70 27-8L22 14z', color),
];

function surface(s: Scene): Art {
  const cloth = s.pick([s.wall, s.wall, s.second, s.accent]);
  // All six surfaces are built before one is picked, so their random draws happen whichever is
  // chosen. Adding or removing a draw in one of them changes the rest of the table for every
  // surface.
  return s.pick<Art>([
    [
      band(-60, s.wood),
      rows(-60, 460, 17, darken(s.wood, 0.04), 4),
      rows(-40, 460, 74, darken(s.wood, 0.2), 2.5),
      rect(-110, -60, 220, 520, s.wall),
    ],
    [band(-60, CREAM), fade(0.4, columns(-60, 460, 64, s.accent, 32)), fade(0.4, rows(-60, 460, 64, s.accent, 32))],
    [band(-60, cloth), columns(-60, 460, 66, lighten(cloth, 0.4), 3), rows(-60, 460, 66, lighten(cloth, 0.4), 3)],
    [
      band(-60, s.wall),
      [s.accent, CREAM, s.second].map((chip, index) =>
        fade(0.55, dots(s.spread(60, -530, -50, 530, 450), chip, 5 + index * 2)),
      ),
    ],
    [
      band(-60, s.deep),
      at(
        -60,
        230,
        [rect(-190, -150, 380, 300, cloth, 6), line('M-188-126H188M-188-116H188M-188 126H188M-188 116H188', CREAM, 3)],
        1,
        s.int(-30, 30),
      ),
    ],
    [band(-60, cloth), columns(-60, 460, 40, lighten(cloth, 0.3), 12)],
  ]);
}

/** A laid table with `main` in the middle and `side` dishes toward the edges. */
export function laidTable(s: Scene, main: Art, side: () => Art, utensils = cutlery(s.pick([STEEL, BRASS]))): Art {
  // A function rather than a value, so each glass picks its own drink. `side` is a function for
  // the same reason.
  const drink = (): Art => [
    shadow(5, 8, 36, 36),
    circle(0, 0, 36, mix(WHITE, s.wall, 0.25)),
    circle(0, 0, 30, s.pick(['#8A2438', '#E9B24C', '#BBDDE0', '#E98A52'])),
    fade(0.6, line('M-21-6a22 22 0 0 1 15-15', WHITE, 4)),
  ];
  // Built once and placed twice; only the angle differs. Odd leaves go to one side of the stem and
  // even ones to the other.
  const sprig = [
    line('M-50 0H50', GREENS[2], 2),
    every(-40, 44, 17, (x, index) =>
      at(x + 8, index % 2 ? 11 : -11, leaf(GREENS[index % 2]), 0.8, index % 2 ? 50 : -50),
    ),
  ];
  const napkin = s.pick([CREAM, s.second, lighten(s.deep, 0.15)]);
  // The main dish comes last, so it covers whatever reaches under it. It stays within 8 units of
  // the stage's center at (0, 200), while the place setting and side dishes lie toward the edges,
  // where narrower pictures may cut them off.
  return [
    surface(s),
    at(
      240,
      235,
      [fade(0.15, rect(-42, -108, 96, 228, INK, 5)), rect(-46, -114, 96, 228, napkin, 5), utensils],
      1,
      s.int(-10, 10),
    ),
    at(s.int(160, 185), s.int(30, 50), drink()),
    at(-s.int(275, 295), s.int(90, 140), side()),
    at(-s.int(172, 195), s.int(345, 370), side(), 0.72),
    at(410, s.int(100, 300), side(), 1.2),
    at(-420, s.int(270, 330), drink()),
    at(-150, 30, sprig, 1, s.int(-60, -20)),
    at(-450, 90, sprig, 1, s.int(0, 180)),
    at(s.int(-8, 8), 200 + s.int(-6, 6), main, s.range(0.94, 1.06), s.int(-28, 28)),
  ];
}

/** Seen from the side: a counter at y 300 with soft lights behind it. */
export const counterTop = (s: Scene): Art => [
  wall(s),
  s.spread(12, -500, 0, 500, 170).map(([x, y]) => fade(0.2, circle(x, y, s.int(12, 30), '#FFEDBE'))),
  band(284, darken(s.wood, 0.25)),
  band(290, s.pick([s.wood, s.wood, CREAM, s.deep])),
  fade(0.07, rows(308, 460, 26, INK, 2)),
];
