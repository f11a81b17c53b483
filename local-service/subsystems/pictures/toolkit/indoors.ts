/*
 * Supplies the indoor parts of the pictures: walls, floors, windows, furniture, lights and small
 * tableware. Apart from walls, rooms and rows of pendants, the helpers draw around the origin and
 * leave placement and scale to the caller. Larger parts are built from smaller ones: a room starts
 * with a wall, a curtained window with a window view, and a shelf calls its item function for each
 * place. Choices are made while a helper runs, so one result used twice looks the same, while two
 * calls may differ.
 */
import { BRASS, BRIGHTS, CREAM, darken, GREENS, INK, LAMP, lighten, mix, WHITE } from './colors.ts';
import { cycle, type Scene } from './scene.ts';
import {
  type Art,
  arch,
  around,
  at,
  band,
  bothSides,
  circle,
  columns,
  dots,
  every,
  fade,
  glow,
  hoop,
  line,
  oval,
  rect,
  shadow,
  shape,
  stretch,
  times,
} from './shapes.ts';

// Furniture stands on the origin; what hangs on a wall is centered on it.

export function wall(s: Scene, floor = 300, color = s.wall): Art {
  const seam = darken(color, 0.08);
  // Odd rows shift by 28, half of the 56-unit step, as in real brickwork. A brick of 51 by 17
  // leaves joints of 5, and only about three in ten are drawn, so the wall shows scattered bricks.
  const bricks = every(-60, floor, 22, (y, row) =>
    every(-540 + (row % 2) * 28, 540, 56, (x) => (s.chance(0.3) ? `M${x} ${y}h51v17h-51z` : '')).join(''),
  );
  const finish = s.pick<Art>([
    columns(-60, floor, 44, seam, 18),
    shape(bricks.join(''), seam),
    [
      band(floor - 90, darken(color, 0.2)),
      columns(floor - 90, floor, 26, darken(color, 0.3), 2),
      band(floor - 94, lighten(color), floor - 88),
    ],
    every(-520, 520, 130, (x) =>
      line(`M${x - 50} 10h100V${floor - 100}h-100zM${x - 50} ${floor - 82}h100v56h-100z`, seam, 3),
    ),
    [arch(-170, 10, 340, floor, lighten(color, 0.2)), bothSides(arch(220, 60, 220, floor, seam))],
  ]);
  return [band(-60, color), finish];
}

/** Wall and floor, with a patch of daylight on the boards. */
export function room(s: Scene, floor = 300, color = s.wall): Art {
  // The wall must come first, because some finishes run past the floor line: the middle arch ends
  // ten units below it, and the floor covers the excess. The board seams fan out, with x 100 at
  // the wall reaching 180 at the bottom, which gives the floor depth.
  return [
    wall(s, floor, color),
    band(floor - 8, lighten(color, 0.45)),
    band(floor, s.wood),
    line(every(-540, 540, 45, (x) => `M${x} ${floor + 1}L${x * 1.8} 460`).join(''), darken(s.wood, 0.12), 1.5),
    fade(0.12, [band(floor, INK, floor + 8), shape(`M-110 ${floor + 8}h190l130 152h-270z`, WHITE)]),
  ];
}

export function windowView(s: Scene, width: number, height: number): Art {
  const { zenith, horizon, haze, isDark } = s.light;
  const [left, top, bottom] = [-width / 2, -height / 2, height / 2];
  // Only windows taller than they are wide may get an arched top.
  const opening = width < height && s.chance(0.6) ? arch : rect;
  const frame = s.pick([CREAM, CREAM, s.deep]);
  const count = Math.round(width / 20);
  // Continues a path that starts at the lower left corner. Each tower sets an absolute height and
  // then moves right by an equal part, so together they end exactly at the right edge.
  const towers = (tallest: number) => times(count, () => `V${bottom - s.int(10, tallest)}h${width / count}`).join('');
  // Two joined curves, each half the width, so a ridge also ends at the right edge. The closing
  // steps of the shape can then be the same for towers and hills.
  const ridge = (rise: number) => `v${-rise}q${width / 4} ${-rise} ${width / 2} ${-rise / 5}t${width / 2} ${-rise / 4}`;
  const [far, near] = s.chance(0.6)
    ? [towers(height / 2), towers(height / 3.5)]
    : [ridge(height / 4), ridge(height / 9)];
  // At least two panes, so there is always one dividing bar: a width of 60 still gives 2, and 225
  // gives 3.
  const bars = Math.max(2, Math.round(width / 75));
  // The sky brightens toward the horizon in three steps, each covering the lower part of the one
  // before. Stars or a cloud follow, then the far and the darker near outline. Bars and sill come
  // last, to lie over the view.
  return [
    opening(left - 6, top - 6, width + 12, height + 12, frame),
    opening(left, top, width, height, mix(zenith, horizon, 0.3)),
    rect(left, 0, width, bottom, mix(zenith, horizon, 0.55)),
    rect(left, bottom / 3, width, bottom / 1.5, mix(zenith, horizon, 0.8)),
    isDark
      ? dots(s.spread(6, left * 0.8, top / 2, -left * 0.8, 0), CREAM, 2.4)
      : fade(0.7, at(s.range(-0.15, 0.15) * width, -height / 7, line('M-18 0H18M-6-7H6', WHITE, 10))),
    shape(`M${left} ${bottom}${far}V${bottom}z`, haze),
    shape(`M${left} ${bottom}${near}V${bottom}z`, darken(haze, 0.25)),
    line(times(bars - 1, (index) => `M${left + ((index + 1) * width) / bars} ${top}v${height}`).join(''), frame, 4),
    rect(left - 12, bottom, width + 24, 8, frame, 2),
  ];
}

/**
 * The rod is 16 above the window. The curtains hang from it for the height plus 50, so they end 34
 * below the opening.
 */
export const curtainedWindow = (s: Scene, width: number, height: number): Art => [
  windowView(s, width, height),
  bothSides(
    at(width / 2, -height / 2 - 16, [
      shape(`M-22 0H24V${height + 50}H-4Q6 ${height * 0.7} -22 0z`, s.second),
      line(`M0 4Q12 ${height / 2} 10 ${height + 46}`, darken(s.second, 0.14), 3),
    ]),
  ),
  line(`M${-width / 2 - 30} ${-height / 2 - 16}h${width + 60}`, INK, 4),
];

export function painting(s: Scene, width: number, height: number): Art {
  const [first = INK, second = INK, third = INK] = s.shuffle([s.accent, s.second, s.deep, s.pick(BRIGHTS)]);
  // The motifs fill a square of 80, while the scale is worked out for 96, which leaves a margin of
  // cream: a painting 192 wide shows a motif 160 wide. Unequal sides stretch it.
  const motif = s.pick<Art>([
    [
      rect(-40, -40, 80, 80, lighten(first, 0.5)),
      circle(14, -14, 13, third),
      shape('M-40 40V10Q-15-18 8 14T40 8V40z', second),
    ],
    [arch(-32, -34, 64, 70, first), arch(-20, -20, 40, 56, CREAM), arch(-10, -6, 20, 42, second)],
    [rect(-40, -40, 80, 80, third), rect(-32, -32, 64, 36, first, 3), rect(-32, 9, 64, 23, second, 3)],
    [circle(-12, -12, 24, first), shape('M-8 36L36 36L36-24z', second), rect(-34, 18, 22, 18, third)],
    [around(7, 21, () => oval(0, 0, 8, 15, first)), circle(0, 0, 9, second)],
  ]);
  // The shadow reaches further right and down than the frame, so it shows by 4 units on the right
  // and 5 below.
  return [
    fade(0.16, rect(-width / 2, -height / 2, width + 8, height + 9, INK)),
    rect(-width / 2 - 4, -height / 2 - 4, width + 8, height + 8, s.pick([INK, BRASS, darken(s.wood)])),
    rect(-width / 2, -height / 2, width, height, CREAM),
    stretch(width / 96, height / 96, motif),
  ];
}

export function plant(s: Scene): Art {
  // Picks the drawing function once, so the five leaves of a plant share a shape.
  const leaf = s.pick([
    (color: string) => [line('M0 0V-70', color, 3), shape('M0-56C-32-66-20-108 0-122C20-108 32-66 0-56z', color)],
    (color: string) => shape('M-3 0Q-16-60 0-116Q14-60 3 0z', color),
    (color: string) => [
      line('M0 0V-104', color, 2),
      every(-104, -44, 20, (y, index) => oval(index % 2 ? 9 : -9, y, 12, 8, color)),
    ],
  ]);
  const pot = s.pick([CREAM, '#C46F4A', s.deep, s.second]);
  // The outer leaves come first and the upright one last, on top. Leaning shortens them: 38
  // degrees gives a scale of about 0.75, and 0 gives 1. The pot is painted over their lower ends.
  return [
    shadow(0, 0, 30),
    [-38, 36, -18, 19, 0].map((degrees, index) =>
      at(0, -34, leaf(cycle(GREENS, index)), 1 - Math.abs(degrees) / 150, degrees),
    ),
    shape('M-24-42H24L18 0H-18z', pot),
    shape('M10-42H24L18 0H7z', darken(pot, 0.12)),
  ];
}

/** Hangs from the ceiling down to the origin. */
export function pendant(s: Scene): Art {
  return [
    glow(0, 6, 56),
    line('M0-260V-14', INK, 2),
    circle(0, 4, 9, '#FFF2C8'),
    s.pick<Art>([
      shape('M-30 4a30 28 0 0 1 60 0z', s.accent),
      shape('M-28 4L-7-24H7L28 4z', s.deep),
      [circle(0, 0, 19, '#FFEFC4'), rect(-6, -24, 12, 8, BRASS, 2)],
      shape('M-34 4Q-8-6-5-24H5Q8-6 34 4z', BRASS),
    ]),
  ];
}

export function pendants(s: Scene, y: number, step: number): Art {
  // Built once, so the lamps in a row match. Starting at half a step keeps the gap across the
  // middle equal to the others: a step of 240 puts lamps at 120 and 360 on either side.
  const lamp = pendant(s);
  return bothSides(every(step / 2, 520, step, (x) => at(x, y, lamp)));
}

export const lamp = (height: number): Art => [
  glow(0, -height - 12, 52),
  line(`M0 0V${-height}M-12 0H12`, BRASS, 4),
  shape(`M-24 ${-height}l9-34h30l9 34z`, lighten(LAMP, 0.4)),
];

export function sofa(s: Scene, width: number, color = s.accent): Art {
  const half = width / 2;
  // Only sofas wider than 150 get a seam in the back and a second cushion. The seat is painted
  // after the cushions and covers their lower edges, so they seem to rest on it. The arms reach 4
  // units past the given width on each side.
  return [
    shadow(0, 0, half + 14, 9),
    bothSides(line(`M${half - 20}-20l5 20`, '#5A3A28', 6)),
    rect(8 - half, -108, width - 16, 80, darken(color, 0.12), s.pick([14, 24, 38])),
    width > 150 && line('M0-104V-54', darken(color, 0.26), 2),
    at(42 - half, -74, rect(-21, -21, 42, 42, CREAM, 9), 1, 12),
    width > 150 && at(half - 44, -74, rect(-22, -21, 44, 42, s.second, 9), 1, -12),
    rect(-half, -38, width, 22, darken(color, 0.2), 7),
    rect(14 - half, -56, width - 28, 24, lighten(color, 0.1), 9),
    bothSides(rect(half - 20, -76, 24, 58, color, 11)),
  ];
}

export const rug = (s: Scene, radius: number): Art => [
  oval(0, 0, radius, 34, lighten(s.second, 0.45)),
  oval(0, 0, radius - 14, 28, s.deep),
  oval(0, 0, radius - 20, 25, lighten(s.second, 0.6)),
];

/** Seen from the side, facing right. */
export const chair = (color: string): Art => [
  line('M-26 0L-20-58L-30-122M26 0L20-58M-22-28H22', darken(color, 0.35), 5),
  line('M-22-60H22M-25-90L-30-122', color, 10),
];

export const stool = (color: string): Art => [
  line('M-20 0L-12-80M20 0L12-80M-16-28H16', INK, 4),
  rect(-25, -92, 50, 15, color, 7),
];

export const bottle = (color: string, label = CREAM): Art => [
  shape('M-10 0V-36Q-10-43-4-47V-64H4V-47Q10-43 10-36V0z', color),
  rect(-10, -29, 20, 17, label),
  rect(-4, -66, 8, 8, BRASS),
];

export const stemGlass = (drink: string): Art => [
  fade(0.65, shape('M-9-44C-17-20-6-18-1-17V-2L-9 0H9L1-2V-17C6-18 17-20 9-44z', WHITE)),
  shape('M-10.500-32C-11-16 11-16 10.500-32z', drink),
];

/**
 * The handle comes first, so the body hides its inner half.
 */
export const cup = (color: string): Art => [hoop(11, -11, 5, color, 3), shape('M-11-20H11V-8Q11 0 0 0T-11-8z', color)];

/**
 * Petals, centers and stem tips share the same three points, so move them together. The vase
 * covers the foot of the stems.
 */
export const flowers = (s: Scene): Art => [
  line('M0-20L-16-54M0-20V-64M0-20L17-52', GREENS[0], 2.5),
  dots(
    [
      [-16, -54],
      [0, -64],
      [17, -52],
    ],
    s.pick(['#EE8E94', '#F4C24E', '#E2603F']),
    17,
  ),
  dots(
    [
      [-16, -54],
      [0, -64],
      [17, -52],
    ],
    CREAM,
    5,
  ),
  shape('M-8 0Q-17-16-5-30H5Q17-16 8 0z', s.pick([s.deep, s.accent])),
];

const BOTTLE_COLORS = ['#2F5E44', '#B5692A', '#7A2838', '#DDB25A', '#8FBDB8'];
export const anyBottle = (s: Scene) => at(0, 0, bottle(s.pick(BOTTLE_COLORS)), s.range(0.65, 0.85));

/**
 * Functions again, so only the chosen ornament is built, and with it only that one's own picks are
 * made.
 */
export const ornament = (s: Scene): Art =>
  s.pick([
    () => at(0, 0, plant(s), 0.28),
    () => times(3, (index) => rect(index * 9 - 13, -32 + index * 3, 8, 32 - index * 3, s.pick(BRIGHTS), 1)),
    () => [rect(-11, -26, 22, 26, CREAM, 4), rect(-9, -31, 18, 6, s.deep, 2)],
    () => shape('M-8 0Q-20-16-5-26V-34H5V-26Q20-16 8 0z', s.second),
  ])();

/**
 * Items stand on y 0, the top of the board. The first is 20 units from the left end and none comes
 * closer than 16 to the right: a width of 210 with the default step gives five. Each place calls
 * the item function anew, so neighbors can differ.
 */
export const shelf = (s: Scene, width: number, step = 38, item: (scene: Scene) => Art = ornament): Art => [
  every(20 - width / 2, width / 2 - 16, step, (x) => at(x, 0, item(s))),
  rect(-width / 2, 0, width, 6, darken(s.wood), 2),
];

/** Its top is 100 units high. */
export const counter = (s: Scene, width: number, color = s.deep): Art => [
  shadow(0, 0, width / 2 + 16, 8),
  rect(-width / 2, -92, width, 92, color),
  line(
    every(12 - width / 2, width / 2 - 8, s.pick([12, 18, 60]), (x) => `M${x}-84V-8`).join(''),
    lighten(color, 0.14),
    3,
  ),
  rect(-width / 2, -6, width, 6, BRASS),
  rect(-width / 2 - 8, -100, width + 16, 11, s.pick([CREAM, lighten(s.wood)]), 3),
];

/**
 * The wheels are painted before the case, which covers their upper part.
 */
export const suitcase = (color: string): Art => [
  line('M-9-60V-86H9V-60', INK, 3),
  dots(
    [
      [-14, -3],
      [14, -3],
    ],
    INK,
    8,
  ),
  rect(-23, -66, 46, 61, color, 8),
  line('M-11-56V-15M0-56V-15M11-56V-15', darken(color), 2),
];
