/*
 * Composes restaurant, bar, terrace and cafe scenes as nested lists of shapes. A composition takes
 * its random choices and palette from the scene and returns art listed back to front, so later
 * entries cover earlier ones. Floor-standing furniture is drawn around an origin at its foot, with
 * negative y going up, and is then placed and scaled. The table for two is shared by the bistro,
 * the terrace and the coffee counter, while bar and cafe each combine two rooms that are not
 * exported.
 */
import { BRASS, BRIGHTS, CREAM, darken, INK, LAMP, mix, STEEL, WHITE } from '../toolkit/colors.ts';
import {
  anyBottle,
  bottle,
  chair,
  counter,
  cup,
  curtainedWindow,
  flowers,
  lamp,
  painting,
  pendants,
  plant,
  room,
  shelf,
  stemGlass,
  stool,
  windowView,
} from '../toolkit/indoors.ts';
import { lettering } from '../toolkit/lettering.ts';
import { awning, hills, neighbors, parasol, sky, skyline, stringLights, tree, water } from '../toolkit/outdoors.ts';
import { person, SEATED, STANDING } from '../toolkit/people.ts';
import { type Composition, oneOf, type Scene } from '../toolkit/scene.ts';
import {
  type Art,
  arch,
  at,
  band,
  bothSides,
  columns,
  dots,
  every,
  fade,
  line,
  mirror,
  rect,
  rows,
  shadow,
  shape,
  stretch,
} from '../toolkit/shapes.ts';

/** A table for two, seen from the side. */
function tableForTwo(s: Scene, cloth: string, seat: string): Art {
  const drink = s.pick(['#8A1F3C', '#F0D27A']);
  // A function, so the two seats roll separately: both are taken about 36% of the time and both
  // stay empty about 16%. A failed roll yields false, which stands for no art.
  const guest = () => s.chance(0.6) && at(-100, 0, person(s, SEATED), 0.9);
  // Both tables have their top at about the same height, -94 and -95, so the glasses and
  // centerpiece placed at -94 rest on either one. Change the heights together.
  const table = s.pick<Art>([
    [
      line('M0-50V-2M-26 0H26', INK, 6),
      shape('M-66-94H66L72-44Q36-34 0-42T-72-44z', cloth),
      line('M-36-84L-40-44M34-84L38-48', darken(cloth, 0.1), 2),
    ],
    [line('M0-90V-14M-28 0Q0-28 28 0', INK, 6), rect(-68, -95, 136, 11, cloth, 5)],
  ]);
  // The table comes after the guests to hide their laps, and the glasses come after the table to
  // stand on it.
  return [
    shadow(0, 0, 130, 9),
    bothSides(at(-98, 0, chair(seat), 0.9)),
    guest(),
    mirror(guest()),
    table,
    bothSides(at(34, -94, stemGlass(drink), 0.7)),
    at(0, -94, s.pick<Art>([flowers(s), bottle('#2F5E44'), lamp(22)]), 0.8),
  ];
}

/**
 * All the wall decorations are built before one is picked, so their own random choices run even
 * when they are not shown. The larger center table comes last to overlap the pair behind it.
 */
export const bistro: Composition = (s) => [
  room(s),
  s.pick<Art>([
    at(0, 130, curtainedWindow(s, 200, 160)),
    [at(-92, 130, painting(s, 62, 80)), at(0, 118, painting(s, 84, 104)), at(92, 130, painting(s, 62, 80))],
    [at(0, 110, shelf(s, 250, 24, anyBottle)), at(0, 180, shelf(s, 250, 24, anyBottle))],
    bothSides(at(72, 130, windowView(s, 100, 180))),
  ]),
  [-330, 330].map((x) => at(x, 130, windowView(s, 110, 170))),
  s.chance() && [rect(-540, 222, 1080, 72, darken(s.accent), 14), columns(230, 290, 30, darken(s.accent, 0.32), 2)],
  pendants(s, 52, s.pick([200, 300])),
  [-350, 350].map((x) => at(x, 345, tableForTwo(s, WHITE, s.accent), 0.9)),
  at(0, 372, tableForTwo(s, WHITE, s.accent), 1.25),
];

const backBar: Composition = (s) => {
  // Both helpers take x, y, width, height and color in the same order, which lets one call draw
  // either form.
  const niche = s.pick([arch, rect]);
  // Shuffling first means that a lone guest may land on either side. Both positions are multiples
  // of 125, so they coincide with stools.
  const seats = s.shuffle([-125, 125]);
  // The inner niche is inset by 4 at the sides and top but ends at the same 250, leaving a brass
  // edge on three sides. The bartender precedes the counter, which hides the legs. Glasses at 243
  // match a counter top of about 100 units scaled by 1.1: 352 - 110 = 242.
  return [
    room(s, 340, mix(s.deep, s.wall, 0.15)),
    every(-440, 440, 220, (x) => [
      niche(x - 96, 30, 192, 220, BRASS),
      niche(x - 92, 34, 184, 216, mix(s.second, LAMP, 0.5)),
      [132, 200].map((y) => at(x, y, shelf(s, 180, 23, anyBottle))),
    ]),
    at(s.int(-30, 30), 350, person(s, STANDING, CREAM), 0.95),
    at(0, 352, counter(s, 940, s.pick([darken(s.wood, 0.3), darken(s.accent, 0.3)])), 1.1),
    [-300, -68, 72, 290].map((x) => at(x, 243, stemGlass(s.pick(BRIGHTS)), 0.9)),
    pendants(s, 70, 220),
    every(-375, 375, 125, (x) => at(x, 392, stool(s.accent))),
    seats.slice(0, s.int(1, 2)).map((x) => at(x, 372, stretch(-Math.sign(x), 1, person(s, SEATED)))),
  ];
};

const skyBar: Composition = (s) => {
  // Built once, so the tables in a picture repeat the same two drink colors.
  const highTable = [
    line('M0 0V-132M-26 0H26', BRASS, 6),
    rect(-48, -138, 96, 9, CREAM, 4),
    [-22, 22].map((x) => at(x, -138, stemGlass(s.pick(BRIGHTS)), 0.9)),
  ];
  // A function, so each call draws new people, although they all stand at the same table art.
  const couple = () => [
    shadow(0, 0, 120, 9),
    at(-92, 0, person(s, STANDING)),
    mirror(at(-92, 0, person(s, STANDING))),
    highTable,
  ];
  return [
    room(s, 320, s.deep),
    [-360, 0, 360].map((x) => at(x, 175, windowView(s, 320, 210))),
    at(0, 40, s.readable(lettering(s.pick(['COCKTAILS', 'CHEERS', 'HAPPY HOUR']), LAMP, 200, 24, { slant: 10 }))),
    [-350, 350].map((x) => at(x, 356, couple(), 0.85)),
    at(0, 378, couple(), 1.05),
  ];
};

export const bar = oneOf(backBar, skyBar);

/**
 * The backdrops are functions and the trailing call runs just the chosen one. In the table row, x
 * is 0 for the middle table, so the falsy branch gives it the lower position and larger scale. The
 * parasol precedes its table, which therefore covers the pole.
 */
export const terrace: Composition = (s) => [
  sky(s),
  s.pick([
    () => [hills(s, 215, 60, s.light.haze), water(s, 212, 310)],
    () => [skyline(s, 300, 190, s.light.haze), every(-480, 480, 160, (x) => at(x, 320, tree(s), 0.9))],
    () => neighbors(s, 300, 0),
  ])(),
  columns(250, 305, 20, s.lit(CREAM), 5),
  band(246, s.lit(CREAM), 254),
  band(300, s.lit(s.pick(['#D9A47C', '#E2D2B8', s.wood]))),
  fade(0.1, rows(318, 460, 24, INK, 2)),
  s.light.isDark && stringLights(24),
  bothSides(at(205, 325, plant(s), 0.9)),
  [-370, 0, 370].map((x) =>
    at(x, x ? 345 : 368, [at(0, -10, parasol(s.accent), 1.45), tableForTwo(s, CREAM, s.deep)], x ? 0.9 : 1.1),
  ),
];

const coffeeCounter: Composition = (s) => {
  // The base lies on y 0, so placing the machine at -100 stands it on the counter. The upper cups
  // use -66, the top of the body.
  const machine = [
    rect(-48, -66, 96, 66, s.pick([STEEL, s.accent]), 8),
    rect(-40, -40, 80, 34, INK, 3),
    dots(
      [
        [-24, -53],
        [0, -53],
        [24, -53],
      ],
      CREAM,
      9,
    ),
    bothSides([rect(12, -40, 16, 9, STEEL), at(20, -6, cup(WHITE), 0.8), at(22, -66, cup(CREAM), 0.8)]),
  ];
  // A pastry is 17 high and starts 17 above its shelf line, so it rests on it. The color is picked
  // inside the loop and can differ from one pastry to the next.
  const pastryCase = [
    fade(0.55, rect(-52, -62, 104, 62, WHITE, 10)),
    [-32, -2].map((y) => [
      every(-32, 32, 32, (x) => arch(x - 13, y - 17, 26, 17, s.pick(['#D9933F', '#EE9CA4', '#7A4630']))),
      rect(-50, y, 100, 3, WHITE),
    ]),
  ];
  // The item strokes end at 20 at the latest (-46 + 66), which keeps them clear of the price
  // strokes starting at 36.
  const menu = [
    rect(-66, -50, 132, 100, s.wood, 4),
    rect(-60, -44, 120, 88, '#2F3636'),
    at(0, -26, s.readable(lettering(s.pick(['COFFEE', 'MENU', 'TODAY']), CREAM, 84, 15))),
    fade(
      0.7,
      every(-4, 32, 16, (y) => line(`M-46 ${y}h${s.int(40, 66)}M36 ${y}h10`, CREAM, 3)),
    ),
  ];
  // The barista is drawn before the counter and shows in the gap between machine and pastry case,
  // roughly -53 to 51 after the 1.1 scale. Widening either one closes that gap.
  return [
    room(s, 320),
    at(-92, 98, menu),
    [84, 140].map((y) => at(106, y, shelf(s, 130, 32))),
    [-340, 340].map((x) => at(x, 150, windowView(s, 170, 170))),
    pendants(s, 40, 440),
    at(s.int(-6, 10), 375, person(s, STANDING), 1),
    at(
      0,
      376,
      [
        counter(s, 310, s.pick([s.deep, s.accent])),
        at(-96, -100, machine),
        at(98, -100, pastryCase),
        at(10, -100, cup(WHITE)),
      ],
      1.1,
    ),
    at(-225, 360, plant(s)),
    [-390, 350].map((x) => at(x, 370, tableForTwo(s, CREAM, s.second), 0.9)),
  ];
};

/**
 * The seat, table and cup share one group scaled by 1.25, so they keep their fit when moved.
 * Within it the chair comes before the person, who covers it.
 */
const windowSeat: Composition = (s) => [
  room(s, 316),
  at(0, 150, windowView(s, 280, 200)),
  at(0, 44, awning(300, s.accent), 1),
  bothSides([[110, 180].map((y) => at(340, y, shelf(s, 200))), at(220, 340, plant(s)), at(360, 360, chair(s.second))]),
  at(
    0,
    376,
    [
      shadow(0, 0, 130, 9),
      at(-84, 0, [chair(s.second), person(s, SEATED)], 0.95),
      line('M44-90V0M18 0H70', INK, 6),
      rect(-26, -98, 144, 10, CREAM, 5),
      at(16, -98, cup(s.accent), 1.4),
      fade(0.7, line('M16-134q-7-9 0-18t0-16', WHITE, 3)),
      at(86, -98, flowers(s)),
    ],
    1.25,
  ),
];

export const cafe = oneOf(coffeeCounter, windowSeat);
