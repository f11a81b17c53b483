/*
 * Composes pictures of homes, from street and garden views to rooms, a roof terrace and an
 * elevator. Each composition takes a scene, which supplies the colors and the random choices, and
 * returns layers from back to front: sky or room first, then walls, then what stands nearest.
 * Pieces are mostly built standing on y 0, with negative y going up, and then moved to their floor
 * line with `at`. Where a pick list holds functions, the chosen one is called afterwards, so the
 * others are never built; lists of finished art are built whole before the pick.
 */
import { BRASS, CREAM, darken, INK, LAMP, lighten, RED, STEEL, WHITE } from '../toolkit/colors.ts';
import {
  counter,
  curtainedWindow,
  lamp,
  ornament,
  painting,
  plant,
  room,
  rug,
  shelf,
  sofa,
  stool,
  windowView,
} from '../toolkit/indoors.ts';
import {
  awning,
  bush,
  FACADES,
  facade,
  hills,
  lounger,
  neighbors,
  parasol,
  sky,
  skyline,
  street,
  stringLights,
  tree,
} from '../toolkit/outdoors.ts';
import { bedroomFromTheSide, bedroomWith, coffeeTable } from '../toolkit/rooms.ts';
import type { Composition } from '../toolkit/scene.ts';
import {
  type Art,
  at,
  band,
  bothSides,
  circle,
  columns,
  dots,
  every,
  fade,
  glow,
  line,
  type Point,
  rect,
  rows,
  shape,
  times,
} from '../toolkit/shapes.ts';

/**
 * A city street with a balcony block, a row of three houses with stoops, or one wide front with an
 * awning, all standing at y 350.
 */
export const building: Composition = (s) => {
  const paint = s.lit(s.pick(FACADES));
  // Floors are 54 apart from y -280, the lowest at -118. Its slab ends at -72, well above the
  // entrance at -48. The chance of a bush is drawn once per floor, so the left and right balconies
  // match.
  const balconies = [
    rect(-125, -296, 250, 296, paint),
    rect(-18, -312, 36, 312, s.lit(s.deep)),
    every(-280, -70, 54, (y) =>
      bothSides([
        rect(32, y, 78, 40, s.light.glass),
        line(`M71 ${y}v40`, paint, 3),
        fade(0.55, rect(26, y + 24, 92, 18, WHITE)),
        rect(24, y + 41, 96, 5, s.lit(CREAM)),
        s.chance(0.4) && at(98, y + 41, bush(s), 0.35),
      ]),
    ),
    rect(-70, -48, 140, 48, LAMP),
    line('M-24-48V0M24-48V0M-80-50H80', s.lit(s.deep), 5),
  ];
  // Steps grow by 4 on each side and drop by 6: the first is 48 wide at y -24, the fourth 72 wide
  // at -6, ending on the ground at 0. The door is drawn first and the top step overlaps its foot.
  const stoop = [
    rect(-22, -66, 44, 44, s.lit(s.accent)),
    times(4, (step) => rect(-24 - step * 4, step * 6 - 24, 48 + step * 8, 6, s.lit(step % 2 ? CREAM : '#D9CBB4'))),
  ];
  return [
    sky(s),
    skyline(s, 350, 280, s.light.haze),
    neighbors(s, 350, 180),
    at(
      0,
      350,
      s.pick<Art>([
        balconies,
        [-120, 0, 120].map((x) => at(x, 0, [facade(s, 120, s.int(220, 285)), stoop])),
        [facade(s, 270, 285), at(0, -78, awning(110, s.accent), 0.8)],
      ]),
    ),
    street(s, 350),
    [-400, -172, 180, 380].map((x) => at(x, 364, tree(s), s.range(0.7, 0.9))),
  ];
};

/**
 * A detached house in a fenced garden, in one of four styles.
 */
export const house: Composition = (s) => {
  // `s.lit` is handed to map detached from the scene, so it must work without `this`, and map also
  // passes it the index as a second argument. The cast is there because map returns string[] and
  // not a triple.
  const [paint, roof, trim] = [s.pick(FACADES), s.pick([s.deep, '#8A4A3A', '#55505C']), WHITE].map(s.lit) as [
    string,
    string,
    string,
  ];
  // Placed by its center, unlike the chimney, which is placed by its top left corner.
  const sash = (x: number, y: number) =>
    at(x, y, [
      rect(-20, -24, 40, 48, trim, 2),
      rect(-16, -20, 32, 40, s.light.glass),
      line('M0-20V20M-16 0H16', trim, 2.5),
    ]);
  const door = (x: number) => [
    rect(x - 21, -70, 42, 70, trim),
    rect(x - 17, -66, 34, 66, s.lit(s.accent)),
    circle(x + 9, -32, 2.5, BRASS),
  ];
  // Draw it before the roof or gable, which hides its foot. In the first style it reaches down to
  // y -164, just inside the roof that ends at -162.
  const chimney = (x: number, y: number) => rect(x, y, 24, 80, s.lit('#A85A48'));
  // Each style stands on y 0 with its door at x 0, where the garden path meets it. Porch roofs and
  // dormers come after the main roof so that they lie over it.
  const styles: Art[] = [
    [
      chimney(70, -244),
      rect(-130, -166, 260, 166, paint),
      shape('M-146-162L-104-222H104L146-162z', roof),
      [-84, 0, 84].map((x) => sash(x, -126)),
      sash(-84, -46),
      sash(84, -46),
      door(0),
      shape('M-42-72L0-98L42-72z', roof),
      bothSides(line('M33-70V0', trim, 6)),
    ],
    [
      rect(20, -92, 135, 92, darken(paint, 0.1)),
      shape('M20-136H132L168-88H20z', roof),
      rect(66, -66, 76, 66, trim),
      line('M70-44H138M70-22H138', darken(trim), 2),
      chimney(-112, -236),
      shape('M-136 0V-144L-42-232L52-144V0z', paint),
      line('M-148-136L-42-236L64-136', roof, 14),
      circle(-42, -176, 13, s.light.glass),
      sash(-76, -120),
      sash(-8, -120),
      sash(-88, -44),
      door(0),
    ],
    [
      rect(-146, -92, 292, 92, trim),
      rect(-70, -186, 200, 94, paint),
      rect(-84, -194, 230, 11, roof),
      rect(-158, -98, 316, 10, roof),
      rect(-54, -166, 120, 54, s.light.glass),
      rect(-132, -74, 96, 66, s.light.glass),
      rect(40, -74, 92, 46, s.light.glass),
      line('M6-166v54M-84-74v66', roof, 3),
      door(0),
    ],
    [
      chimney(-96, -216),
      rect(-136, -100, 272, 100, paint),
      shape('M-158-92L-108-186H108L158-92z', roof),
      bothSides([
        shape('M24-106V-152L52-176L80-152V-106z', paint),
        sash(52, -132),
        sash(78, -50),
        line('M40-90V0M138-90V0M40-22H138', trim, 6),
      ]),
      door(0),
    ],
  ];
  // The path widens from 40 at the house to 140 at the front to give depth. The house is painted
  // after it and the fence, covering the ends of both; low bushes then hide the foot of the wall.
  return [
    sky(s),
    hills(s, 300, 90, s.light.haze),
    [-470, -330, -190, 195, 340, 460].map((x) => at(x, 318, tree(s), s.range(0.9, 1.35))),
    band(312, s.lit('#8DB56A')),
    bothSides([line(every(160, 530, 14, (x) => `M${x} 322v-32`).join(''), trim, 6), line('M160 302H540', trim, 4)]),
    shape('M-20 324H20L70 460H-70z', s.lit('#E6D6B8')),
    at(0, 326, s.pick(styles), 1.05),
    [-130, -76, 140].map((x) => at(x, 338, bush(s), 0.7)),
  ];
};

/**
 * A sofa on a rug, with side furniture along the wall and a coffee table nearest the viewer.
 */
export const livingRoom: Composition = (s) => {
  const bookcase = [
    rect(-66, -220, 132, 220, darken(s.wood, 0.35), 3),
    every(-166, -10, 52, (y) => at(0, y, shelf(s, 124, 30))),
  ];
  // The wall above the sofa gets a curtained window, three paintings, or a window with two
  // shelves. The sofa's list names the accent twice, which makes it likelier than the deep color.
  return [
    room(s),
    s.pick([
      () => at(0, 130, curtainedWindow(s, 220, 150)),
      () => [at(-58, 128, painting(s, 90, 116)), at(52, 100, painting(s, 76, 56)), at(44, 166, painting(s, 58, 44))],
      () => [at(-70, 130, windowView(s, 110, 170)), at(80, 104, shelf(s, 120, 30)), at(80, 164, shelf(s, 120, 30))],
    ])(),
    at(-340, 312, bookcase),
    at(350, 140, windowView(s, 150, 170)),
    at(330, 352, sofa(s, 110, s.deep)),
    at(0, 358, rug(s, 195)),
    at(164, 322, lamp(140)),
    at(-166, 324, plant(s), 1.1),
    at(0, 332, sofa(s, 250, s.pick([s.accent, s.deep, s.accent])), 1.08),
    at(s.int(-30, 30), 380, coffeeTable(s)),
  ];
};

/**
 * A run of cabinets with a worktop at y 220 and the floor at 320, with stove and fridge set in
 * front.
 */
export const kitchen: Composition = (s) => {
  const paint = s.pick([s.deep, s.accent, darken(s.second, 0.1)]);
  // Here x is the center and y the top. At 70 wide it matches the spacing of the row below, so
  // cabinets meet without gaps, and the panel's inset of 2 leaves a dark seam.
  const cabinet = (x: number, y: number, height: number) => [
    rect(x - 35, y, 70, height, darken(paint)),
    rect(x - 33, y + 2, 66, height - 4, paint, 2),
    line(`M${x - 8} ${y + 14}h16`, BRASS, 3),
  ];
  // The hood is part of the stove and hangs above it, so the two stay aligned when the piece is
  // moved.
  const stove = [
    rect(-42, -100, 84, 100, STEEL, 3),
    rect(-32, -68, 64, 50, INK, 5),
    dots(
      every(-27, 27, 18, (x): Point => [x, -86]),
      INK,
      7,
    ),
    rect(-26, -128, 46, 27, s.second, 6),
    line('M-32-124H26M-6-133h6', INK, 4),
    shape('M-48-196L-16-232V-380H16V-232L48-196z', STEEL),
  ];
  const fridge = [
    rect(-46, -230, 92, 230, s.pick([CREAM, STEEL]), 12),
    line('M-45-150H45M-32-196v28M-32-132v46', '#85848C', 4),
  ];
  // The bowl is painted after the fruit to hide its lower half. It is used on the island or on the
  // worktop, whichever layout is chosen.
  const fruit = [
    dots(
      [
        [-13, -20],
        [0, -27],
        [13, -20],
      ],
      s.pick(['#F0922E', RED, '#F2C83C']),
      18,
    ),
    shape('M-28-18H28Q22 0 0 0T-28-18z', s.accent),
  ];
  // Upper cabinets are skipped where x is within 150 of the middle, dropping those at -105, -35,
  // 35 and 105. That opens the wall from -140 to 140 for the window, spanning -126 to -6, and the
  // hood, spanning 30 to 126.
  return [
    room(s, 320),
    band(140, lighten(s.second, 0.55), 226),
    fade(0.12, [rows(140, 220, 17, INK, 1.5), columns(140, 226, 28, INK, 1.5)]),
    every(-525, 525, 70, (x) => [cabinet(x, 228, 92), Math.abs(x) > 150 && cabinet(x, 40, 96)]),
    band(220, lighten(s.wood), 229),
    at(-66, 118, windowView(s, 120, 120)),
    line('M-66 220V190a11 11 0 0 1 22 0v5', BRASS, 5),
    at(78, 320, stove),
    at(-270, 322, fridge),
    [-150, 160, 260, 380].map((x) => at(x, 220, ornament(s), 1.1)),
    s.chance(0.6)
      ? at(
          -50,
          384,
          [
            counter(s, 200, lighten(s.wall, 0.4)),
            at(-30, -100, fruit),
            [-48, 48].map((x) => at(x, 8, stool(s.second), 0.8)),
          ],
          0.9,
        )
      : [at(0, 364, rug(s, 150)), at(-4, 220, fruit)],
  ];
};

/**
 * Shows the side view 45 times in 100, otherwise a front view with window and wardrobe. The plant
 * is added after the room so that it stands in front.
 */
export const bedroom: Composition = (s) =>
  s.chance(0.45)
    ? bedroomFromTheSide(s)
    : [
        bedroomWith(s, [
          at(-340, 150, curtainedWindow(s, 150, 170)),
          at(350, 316, [
            rect(-70, -240, 140, 240, lighten(s.wood), 5),
            line('M0-236V-4M-10-130v26M10-130v26', darken(s.wood), 3),
          ]),
        ]),
        at(-176, 392, plant(s), 0.8),
      ];

/**
 * Two skylines give depth: the nearer is lower and darker, and its last color turns to lamplight
 * when the scene is dark. Railing posts end at y 292, just past the deck's edge at 290, so they
 * seem to rise from it.
 */
export const rooftop: Composition = (s) => [
  sky(s),
  skyline(s, 290, 200, s.light.haze),
  skyline(s, 290, 130, darken(s.light.haze, 0.25), s.light.isDark ? LAMP : s.light.horizon),
  fade(0.3, band(240, WHITE, 292)),
  line(`M-540 240H540${every(-495, 495, 90, (x) => `M${x} 240v52`).join('')}`, INK, 3),
  band(290, s.lit(s.wood)),
  fade(0.14, rows(304, 460, 18, INK, 2)),
  stringLights(s.int(20, 50)),
  [-440, -180, 180, 440].map((x) => at(x, 312, [at(0, -26, bush(s)), rect(-44, -30, 88, 30, s.deep, 3)])),
  bothSides(at(-320, 360, lounger(s.second), 1.2)),
  s.pick([
    () => [at(0, 346, sofa(s, 220)), at(0, 384, coffeeTable(s))],
    () => at(0, 364, [at(0, -12, parasol(s.accent), 1.2), bothSides(at(-84, 0, lounger(s.second), 1.15))]),
    () =>
      at(0, 368, [
        bothSides(at(112, -6, sofa(s, 96), 0.95)),
        glow(0, -50, 80),
        shape('M-22-30Q-32-56-10-70Q-8-56 2-88Q34-56 22-30z', '#F2A53A'),
        shape('M-44-32H44Q36 0 0 0T-44-32z', INK),
      ]),
  ])(),
];

/** Padded for a move, with its doors half open. */
export const elevator: Composition = (s) => {
  // Stands on y 0, centered, with height 0.8 of its width: size 84 is 67.2 high. Set at y -8 its
  // top is at -75.2, which is why the small box on it is placed at -76; resizing one means moving
  // the other.
  const box = (size: number) => [
    rect(-size / 2, -size * 0.8, size, size * 0.8, '#C99A62', 3),
    rect(-size / 10, -size * 0.8, size / 5, size * 0.8, '#E3C08C'),
  ];
  const cabin = [
    rect(-118, -262, 236, 262, '#6E747C'),
    every(-98, 98, 28, (x) => rect(x - 13, -226, 26, 196, '#5B7FA6', 6)),
    rect(-118, -262, 236, 18, LAMP),
    rect(-118, -16, 236, 16, '#4C5058'),
    at(-22, -8, box(84)),
    at(46, -8, box(58)),
    at(-30, -76, box(48)),
  ];
  // One leaf, 44 wide. Set at x 76 and mirrored, it leaves an opening from -76 to 76, wide enough
  // to show the boxes, which reach from -64 to 75.
  const door = [rect(0, -262, 44, 262, STEEL), line('M14-246V-14M30-246V-14', darken(STEEL, 0.14), 2)];
  const panel = [rect(-14, -34, 28, 68, darken(STEEL, 0.25), 5), circle(0, -14, 7, LAMP), circle(0, 12, 7, WHITE)];
  // The frame is 22 higher than the cabin, and the floor indicator fits in that strip. The doors
  // follow the cabin so that they cover its sides.
  return [
    room(s, 340),
    at(0, 344, [
      rect(-136, -284, 272, 284, darken(STEEL, 0.35), 4),
      cabin,
      bothSides(at(76, 0, door)),
      rect(-30, -280, 60, 14, INK, 3),
      shape('M-8-269L0-277L8-269z', LAMP),
    ]),
    at(168, 216, panel),
    bothSides([at(300, 150, painting(s, 100, 130)), at(330, 350, plant(s), 1.1)]),
  ];
};
