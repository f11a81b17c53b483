/*
 * Composes hotel pictures: the front on a street or by the sea, guest rooms, the pool and the
 * lobby. One factory makes both fronts, while guest rooms and lobbies are sets of separate
 * compositions joined with `oneOf`. As with the other scenes, layers run from back to front, and
 * random choices come from the scene passed in. Furniture is shared with the home pictures through
 * the toolkit, so the variants here differ mainly in what they place and where.
 */
import { BRASS, CREAM, darken, INK, LAMP, lighten, mix, RED, WHITE } from '../toolkit/colors.ts';
import {
  counter,
  curtainedWindow,
  flowers,
  lamp,
  painting,
  plant,
  room,
  rug,
  sofa,
  suitcase,
  wall,
  windowView,
} from '../toolkit/indoors.ts';
import { lettering } from '../toolkit/lettering.ts';
import {
  awning,
  FACADES,
  facade,
  hills,
  lounger,
  neighbors,
  palm,
  parasol,
  sky,
  skyline,
  street,
  streetLamp,
  tree,
  water,
} from '../toolkit/outdoors.ts';
import { person, STANDING, WALKING } from '../toolkit/people.ts';
import { bed, bedroomFromTheSide, bedroomWith, coffeeTable } from '../toolkit/rooms.ts';
import { type Composition, oneOf } from '../toolkit/scene.ts';
import {
  type Art,
  arch,
  around,
  at,
  band,
  bothSides,
  circle,
  columns,
  every,
  fade,
  glow,
  hoop,
  line,
  rect,
  rows,
  shadow,
  shape,
  stretch,
  times,
} from '../toolkit/shapes.ts';

/**
 * The outer call fixes the setting and the inner function draws a scene; both settings share
 * building, roof and entrance, and differ in the background and the greenery.
 */
const facadeBy =
  (setting: 'street' | 'sea'): Composition =>
  (s) => {
    // `as const` keeps these as pairs, so width and height are plain numbers. A wide building is
    // low and a narrow one tall.
    const [width, height] = s.pick([
      [250, 270],
      [320, 225],
      [200, 290],
    ] as const);
    const paint = s.pick(FACADES);
    // Roofs are drawn with their foot on y 0 and later raised by the building's height. The first
    // follows the width: at 250 it slopes in 22 on each side to a top of 206. The others are sized
    // for the middle and fit any of the three widths.
    const roof = s.pick<Art>([
      [
        shape(`M${-width / 2} 0l22-34h${width - 44}l22 34z`, s.lit(s.deep)),
        every(-60, 60, 60, (x) => arch(x - 8, -26, 16, 22, s.light.glass)),
      ],
      [
        shape('M-62 0a62 44 0 0 1 124 0z', s.lit('#5F9C8C')),
        line('M0-44V-66', INK, 2),
        shape('M0-66l24 7l-24 7z', s.accent),
      ],
      every(-80, 80, 80, (x) => [line(`M${x} 0V-38`, INK, 2), shape(`M${x}-38l26 8l-26 8z`, s.accent)]),
    ]);
    const isBySea = setting === 'sea';
    // The kind is picked once but built anew for each spot, so a street has all trees or all lamps
    // while the single trees may still differ.
    const greenery = isBySea ? () => at(0, 0, palm(s), 0.8) : s.pick([() => tree(s), () => streetLamp(s)]);
    const entrance = [
      rect(-width / 2, -84, width, 84, s.lit(lighten(paint, 0.45))),
      bothSides([arch(68, -66, 26, 56, LAMP), at(54, 2, plant(s), 0.4)]),
      rect(-32, -60, 64, 60, LAMP),
      line('M-32 0V-60M0 0V-60M32 0V-60', s.deep, 4),
      at(0, -80, awning(130, s.accent, s.accent), 0.8),
      rect(-56, -108, 112, 30, s.deep, 4),
      at(0, -93, s.readable(lettering('HOTEL', LAMP, 88, 16))),
    ];
    // Building, street and carpet share the line y 345; move them together. The carpet widens from
    // 60 to 84 toward the viewer.
    return [
      sky(s),
      isBySea
        ? [hills(s, 270, 130, s.light.haze), water(s, 268, 350)]
        : s.pick([() => skyline(s, 345, 260, s.light.haze), () => neighbors(s, 345, width / 2 + 10)])(),
      at(0, 345, [at(0, -height, roof), facade(s, width, height, paint), entrance]),
      street(s, 345),
      shape('M-30 345H30L42 371H-42z', s.lit(RED)),
      [-420, -178, 178, 420].map((x) => at(x, 358, greenery(), 0.9)),
    ];
  };

export const front = facadeBy('street');
export const seafront = facadeBy('sea');

/**
 * The suitcase is added after the whole bedroom so that it stands in front of the furniture.
 */
const kingRoom: Composition = (s) => [
  bedroomWith(s, [
    at(340, 150, curtainedWindow(s, 170, 190)),
    at(340, 350, sofa(s, 110, s.deep)),
    at(-340, 130, painting(s, 110, 130)),
    at(-330, 335, plant(s), 1.1),
  ]),
  at(160, 388, suitcase(s.second)),
];

const twinRoom: Composition = (s) => {
  // A normal bed squeezed to half its width. It is built once and mirrored, so the two beds look
  // alike.
  const twin = stretch(0.5, 0.85, bed(s));
  // Without the wide window, paintings hang at -92 and 92, right above the beds; shift them
  // together.
  return [
    room(s),
    s.chance() ? at(0, 125, curtainedWindow(s, 250, 150)) : [-92, 92].map((x) => at(x, 128, painting(s, 84, 100))),
    bothSides([at(340, 150, windowView(s, 130, 180)), at(330, 350, sofa(s, 110, s.deep)), at(225, 325, plant(s))]),
    at(0, 322, [rect(-24, -58, 48, 58, darken(s.wood, 0.25), 4), at(0, -60, lamp(26))]),
    bothSides(at(92, 364, twin)),
  ];
};

export const guestRoom = oneOf(kingRoom, twinRoom, bedroomFromTheSide);

/**
 * Three times in ten the pool is seen from above, otherwise across the water from the side.
 */
export const pool: Composition = (s) => {
  // The white blocks are 17 long, the width of the ring, and sit on its radius of 26. The side
  // view flattens this same float so that it lies on the water.
  const float = [hoop(0, 0, 26, s.accent, 17), around(4, 26, () => rect(-5, -8.5, 10, 17, WHITE))];
  if (s.chance(0.3)) {
    const sunbed = [
      fade(0.2, rect(-16, -40, 40, 92, INK, 5)),
      rect(-20, -46, 40, 92, WHITE, 5),
      rect(-13, -22, 26, 62, s.accent),
    ];
    // Eight wedges of 45 degrees close the circle, and at 44 wide they just overlap at radius 52.
    // The number must stay even or two neighbors would share a color.
    const umbrella = [
      shadow(10, 14, 52, 52),
      around(8, 0, (index) => shape('M0 0L-22-52H22z', index % 2 ? CREAM : s.second)),
    ];
    // Sunbeds stand in pairs 34 to either side of each stop, with a parasol at +95, halfway to the
    // next stop 190 on. A point written into the path text becomes `x,y`, which is a valid move.
    return [
      band(-60, '#EFDDBE'),
      fade(0.06, columns(-60, 460, 44, INK, 2)),
      rect(-470, 140, 940, 300, WHITE, 50),
      rect(-458, 152, 916, 280, '#4DBBC8', 40),
      fade(
        0.4,
        s.spread(44, -430, 170, 390, 410).map((point) => line(`M${point}q10-8 20 0t20 0`, WHITE, 2.5)),
      ),
      every(-480, 480, 190, (x) => [at(x - 34, 76, sunbed), at(x + 34, 76, sunbed), at(x + 95, 50, umbrella, 0.85)]),
      at(s.int(-90, -30), 250, float, 1.6),
      at(90, 310, sunbed, 1.1, 60),
    ];
  }
  // The white band begins 8 above the water and remains as the pool's edge. The ladder comes after
  // the water so that its rails show in front.
  return [
    sky(s, 240),
    s.pick([
      () => [hills(s, 190, 70, s.light.haze), water(s, 188, 250)],
      () => skyline(s, 250, 180, s.light.haze, s.light.glass),
      () => every(-400, 400, 400, (x) => at(x, 246, facade(s, 300, 180, CREAM))),
    ])(),
    band(242, s.lit('#F0DFC2')),
    [-450, -165, 170, 440].map((x) => at(x, 252, palm(s), s.range(0.7, 0.9))),
    [-310, 0, 310].map((x) => at(x, 264, [parasol(s.accent), bothSides(at(-74, 0, lounger(s.second)))], 0.85)),
    band(276, WHITE),
    water(s, 284, 460, '#22A8C0'),
    line('M112 318V268a11 11 0 0 1 22 0v8M140 318V268a11 11 0 0 1 22 0v8M112 294h28M112 310h28', WHITE, 4),
    at(s.int(-100, 10), 336, stretch(1.4, 0.62, float)),
  ];
};

const frontDesk: Composition = (s) => {
  // The spacing is fitted so that drops land on both ends of a bar: half 60 gives 60/6 = 10, half
  // 42 gives 42/4 = 10.5, half 22 gives 22/2 = 11. A fixed 10 would leave the shorter bars uneven.
  const chandelier = [
    glow(0, 10, 90),
    line('M0-160V0', BRASS, 3),
    [60, 42, 22].map((half, tier) => [
      line(`M${-half} ${tier * 18 - 16}H${half}`, BRASS, 4),
      line(
        every(-half, half, half / Math.round(half / 10), (x) => `M${x} ${tier * 18 - 10}v11`).join(''),
        '#FFF2C8',
        5,
      ),
    ]),
  ];
  const clock = [circle(0, 0, 19, BRASS), circle(0, 0, 16, WHITE), line('M0-11V0L8 4', INK, 2)];
  const column = [
    rect(-17, -60, 34, 366, CREAM),
    line('M-7-60V290M7-60V290', darken(CREAM, 0.1), 3),
    rect(-23, 292, 46, 16, BRASS, 2),
  ];
  // Odd tile rows shift by 45, one tile, to form a checkerboard in rows 32 high from y 300. The
  // clerk must be drawn before the counter, which hides the legs.
  return [
    wall(s),
    s.pick([
      () => [arch(-120, 20, 240, 280, s.deep), bothSides(at(76, 160, clock))],
      () => at(0, 165, windowView(s, 250, 230)),
      () => bothSides(at(90, 165, painting(s, 70, 96))),
    ])(),
    band(300, '#EFE4D0'),
    times(5, (row) =>
      shape(
        every(-540 + (row % 2) * 45, 540, 90, (x) => `M${x} ${300 + row * 32}h45v32h-45z`).join(''),
        mix(s.deep, CREAM, 0.55),
      ),
    ),
    bothSides([at(178, 0, column), at(340, 140, windowView(s, 130, 190)), at(340, 358, sofa(s, 190))]),
    at(0, 62, chandelier),
    at(0, 348, person(s, STANDING, s.accent), 0.82),
    at(0, 352, [
      counter(s, 220, darken(s.wood, 0.2)),
      at(-76, -100, flowers(s)),
      shape('M52-100a13 13 0 0 1 26 0z', BRASS),
    ]),
    at(-150, 366, plant(s), 1.05),
    at(118, 384, suitcase(s.accent), 1.1),
    at(160, 388, suitcase(s.second), 0.8),
  ];
};

const fireside: Composition = (s) => {
  // Glow and flame follow the dark opening, and the log covers the flame's foot.
  const fireplace = [
    rect(-84, -380, 168, 380, lighten(s.wall, 0.45)),
    rect(-92, -128, 184, 12, darken(s.wood), 3),
    arch(-50, -100, 100, 100, INK),
    glow(0, -30, 70),
    shape('M-28-6Q-40-40-14-58Q-10-40 2-80Q44-40 28-6z', '#F2A53A'),
    line('M-32-6H32', '#7A543A', 9),
    at(0, -196, painting(s, 104, 84)),
  ];
  return [
    room(s),
    bothSides([
      at(160, 150, windowView(s, 90, 220)),
      at(370, 150, windowView(s, 200, 200)),
      at(370, 352, sofa(s, 190, s.deep)),
      at(240, 326, plant(s), 1.1),
    ]),
    at(0, 304, fireplace),
    at(0, 362, rug(s, 200)),
    bothSides(at(120, 366, sofa(s, 104))),
    at(0, 384, coffeeTable(s), 0.85),
  ];
};

/**
 * Stairs seen head-on, widening toward the viewer, with railings and furniture mirrored on both
 * sides.
 */
const grandStaircase: Composition = (s) => [
  wall(s),
  at(0, 104, windowView(s, 110, 140)),
  band(300, '#EFE4D0'),
  fade(0.08, rows(320, 460, 30, INK, 2)),
  times(9, (step) => {
    // The first step is 144 wide at y 184, the ninth 272 wide at 312, ending at 328 where the
    // railing posts end too. The drop of 16 equals a step's height, so no gaps open.
    const [half, y] = [72 + step * 8, 184 + step * 16];
    // The top 5 of a step is the lighter tread and the other 11 the darker riser; the carpet, half
    // as wide, follows the same split.
    return [
      rect(-half, y, half * 2, 16, WHITE),
      rect(-half, y + 5, half * 2, 11, darken(CREAM, 0.12)),
      rect(-half / 2, y, half, 16, darken(s.accent, 0.15)),
      rect(-half / 2, y, half, 5, s.accent),
    ];
  }),
  bothSides([
    line('M74 140Q96 220 138 276V328M74 140V186M92 196V232M114 240V280', BRASS, 5),
    at(138, 276, lamp(14), 0.7),
    at(150, 110, painting(s, 50, 76)),
    at(172, 372, plant(s)),
    at(350, 140, windowView(s, 130, 190)),
    at(350, 358, sofa(s, 190)),
  ]),
  at(-70, 384, [at(-50, 0, suitcase(s.second)), person(s, WALKING)], 0.7),
];

export const lobby = oneOf(frontDesk, fireside, grandStaircase);
