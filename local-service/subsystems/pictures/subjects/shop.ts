/*
 * Composes pictures of shops, pharmacies, boutiques and parking places from toolkit parts. Apart
 * from the plain shop street, a composition first lets the scene choose between settings, such as
 * a street front, an interior or a close-up. It returns nested art in painting order, where later
 * parts cover earlier ones. The street fronts share one builder, and callers supply the sign, the
 * color, the window display and what stands outside. Small goods are drawn standing on y 0, so the
 * same piece can go on a shelf, in a window or, enlarged, in the foreground.
 */
import { BRASS, BRIGHTS, CREAM, darken, GREENS, INK, LAMP, lighten, mix, RED, WHITE } from '../toolkit/colors.ts';
import { anyBottle, bottle, counter, ornament, pendants, plant, room, rug, shelf } from '../toolkit/indoors.ts';
import { lettering } from '../toolkit/lettering.ts';
import { awning, facade, neighbors, sky, skyline, street, streetLamp, tree } from '../toolkit/outdoors.ts';
import { person, STANDING, WALKING } from '../toolkit/people.ts';
import { type Composition, cycle, type Scene } from '../toolkit/scene.ts';
import {
  type Art,
  at,
  band,
  bothSides,
  circle,
  dots,
  every,
  fade,
  line,
  rect,
  shadow,
  shape,
  stretch,
  times,
} from '../toolkit/shapes.ts';
import { counterTop, leaf, strew } from '../toolkit/tableware.ts';

/**
 * The display is a function because it runs once for each window, so the two can differ. What
 * stands outside is finished art and is drawn once.
 */
interface Storefront {
  sign: string;
  color: string;
  /** What one of the two windows shows, standing on its sill. */
  display: () => Art;
  /** What stands on the sidewalk. */
  outside: Art;
}

function storefront(s: Scene, { sign, color, display, outside }: Storefront): Art {
  // The shop is drawn with the middle of its doorstep at the origin and is moved to the street at
  // y 350 afterwards. A window spans y -150 to -28, and its display is placed at -30. When the 0.7
  // chance fails, the list holds false in place of an awning.
  const shop = [
    rect(-160, -214, 320, 214, color),
    rect(-168, -220, 336, 10, CREAM, 2),
    at(0, -187, s.readable(lettering(sign, CREAM, 240, 25, { spacing: 2.4 }))),
    [-92, 92].map((x) => [rect(x - 56, -150, 112, 122, '#FCE9BE', 3), at(x, -30, display())]),
    rect(-26, -138, 52, 138, darken(color, 0.3)),
    rect(-18, -128, 36, 78, '#FCE9BE', 2),
    circle(15, -40, 3, BRASS),
    s.chance(0.7) && at(0, -164, stretch(1, 0.7, awning(336, s.pick([color, s.accent])))),
  ];
  // Painted from back to front, with the shop over the taller facade and the sidewalk items last.
  // Each side of the street picks its own tree or lamp.
  return [
    sky(s),
    neighbors(s, 350, 166),
    at(0, 350, [at(0, -60, facade(s, 332, 290)), shop]),
    street(s, 350),
    [-290, 300].map((x) => at(x, 364, s.pick([tree(s), streetLamp(s)]))),
    at(0, 368, outside),
  ];
}

/**
 * Three spines with heights of 30, 27 and 24. Each top drops as much as its height shrinks, so
 * they share the bottom line y 0.
 */
const books = (s: Scene) =>
  times(3, (index) => rect(index * 9 - 13, -30 + index * 3, 8, 30 - index * 3, s.pick(BRIGHTS), 1));
/**
 * The boards are 104 wide to fit a 112-unit window. The lower one sits at -4 and is 6 thick, so
 * with the display at -30 it ends at -28, exactly on the window's lower edge.
 */
const twoShelves = (s: Scene, item: (scene: Scene) => Art) => [-4, -48].map((y) => at(0, y, shelf(s, 104, 31, item)));

export const shopStreet: Composition = (s) =>
  storefront(s, {
    sign: s.pick(['OPEN DAILY', 'WELCOME', 'COME ON IN', 'SHOP LOCAL']),
    color: s.pick([s.deep, darken(s.accent)]),
    // The kind of goods is picked once per window, so both shelves of a window hold the same kind
    // while the two windows may differ.
    display: () => twoShelves(s, s.pick([books, ornament])),
    outside: [at(-150, 0, plant(s), 0.6), at(s.int(50, 120), 4, person(s, WALKING), 0.55)],
  });

export const grocery: Composition = (s) => {
  const produce = s.shuffle([RED, '#F0922E', '#F2C83C', '#7DB040', '#7A4486', '#E9705A', GREENS[0]]);
  // The fruit lies in rows of three and four, centered on the crate, with the back row slightly
  // darker. The box is painted after the heap and hides the bottom of the front row, which makes
  // the fruit look as if it lies inside.
  const crate = (index: number) => {
    const color = cycle(produce, index);
    const heap = [3, 4].map((count, row) =>
      times(count, (column) =>
        at((column - (count - 1) / 2) * 22, row * 15 - 52, [
          circle(0, 0, 12, darken(color, 0.1 - row * 0.1)),
          circle(-4, -4, 3, lighten(color, 0.45)),
        ]),
      ),
    );
    return [
      heap,
      rect(-48, -34, 96, 34, '#D9A868', 2),
      line('M-46-17H46', '#B4823F', 2),
      rect(-13, -27, 26, 17, INK, 2),
      line('M-6-18H6', CREAM, 2),
    ];
  };
  // The settings are functions, and the call at the end runs only the chosen one. In the stacked
  // interior each row starts three colors further on, so with seven colors a crate's color differs
  // from the ones above, below and beside it.
  return s.pick([
    () =>
      storefront(s, {
        sign: s.pick(['MARKET', 'GROCERY']),
        color: s.deep,
        display: () => twoShelves(s, anyBottle),
        outside: [-102, 102].map((x, index) => at(x, 0, [at(0, -34, crate(index)), at(0, 6, crate(index + 2))])),
      }),
    () => [
      room(s, 340),
      at(0, 160, shelf(s, 1040, 34)),
      rect(-470, 210, 940, 160, darken(s.wood, 0.35)),
      [232, 298, 364].map((y, row) => every(-416, 416, 104, (x, index) => at(x, y, crate(index + row * 3)))),
      at(0, 4, awning(700, s.accent), 1.6),
    ],
    () => {
      // Bread, greens, bottle and fruit come before the bag's front, which starts at y -156 and
      // covers their lower ends. Painted later, they would seem to float in front of it.
      const bag = [
        at(
          -40,
          -190,
          [rect(-18, -80, 36, 150, '#D9994A', 18), line('M-8-56l16-8M-8-32l16-8M-8-8l16-8', '#F5D9A0', 5)],
          1,
          -14,
        ),
        at(22, -190, strew(s, 9, 34, leaf(GREENS[1]), 2)),
        at(58, -120, bottle(WHITE, s.accent), 1.9, 12),
        circle(-4, -164, 24, RED),
        shape('M-84-156H84L76 0H-76z', '#D2A066'),
        shape('M52-156H84L76 0H48z', '#B9854C'),
        circle(-14, -78, 34, s.deep),
        at(-14, -78, leaf(CREAM), 1.4, -40),
      ];
      return [
        counterTop(s),
        [-400, -260, 260, 400].map((x, index) => at(x, 335, crate(index), 1.2)),
        at(0, 356, [shadow(0, 0, 130), bag, circle(-110, -18, 22, '#F0922E'), circle(108, -16, 21, '#7DB040')], 1.1),
      ];
    },
  ])();
};

export const pharmacy: Composition = (s) => {
  const color = s.pick(['#1F7A74', '#2F7F56', '#2F5F9A', '#B5443A']);
  // A plus sign 42 units across with arms 14 wide, centered on the origin, so callers can scale it
  // without shifting it.
  const cross = (fill: string) => shape('M-7-21H7V-7H21V7H7V21H-7V7H-21V-7H-7z', fill);
  const pillBottle = [
    rect(-10, -26, 20, 26, '#E2923A', 3),
    rect(-12, -32, 24, 8, WHITE, 2),
    rect(-10, -19, 20, 12, WHITE),
  ];
  // A function, so each place on a shelf makes its own pick. The bottle is scaled by 0.6, from 66
  // units to about 40, to suit the other two, which are about 30 high.
  const remedy = () =>
    s.pick<Art>([
      pillBottle,
      [rect(-12, -30, 24, 30, lighten(s.pick(BRIGHTS), 0.2), 2), at(0, -15, cross(WHITE), 0.35)],
      at(0, 0, bottle('#8FBDB8', WHITE), 0.6),
    ]);
  const capsule = [rect(-26, -10, 52, 20, WHITE, 10), shape('M0-10H16a10 10 0 0 1 0 20H0z', s.accent)];
  // Behind the counter, the person is painted first so that the counter hides the lower part of
  // the figure. The same pill bottle serves the shelves, the counter and, at 4.4 times its size,
  // the close-up.
  return s.pick([
    () =>
      storefront(s, {
        sign: 'PHARMACY',
        color,
        display: () => twoShelves(s, remedy),
        outside: at(0, -286, [circle(0, 0, 38, WHITE), at(0, 0, cross(color), 1.25)]),
      }),
    () => [
      room(s, 330, lighten(s.wall, 0.4)),
      [90, 150, 210].map((y) => bothSides(at(290, y, shelf(s, 440, 32, remedy)))),
      at(0, 72, [circle(0, 0, 42, color), at(0, 0, cross(WHITE), 1.3)]),
      at(0, 372, person(s, STANDING, WHITE), 0.92),
      at(
        0,
        376,
        [
          counter(s, 330, color),
          at(-96, -100, pillBottle, 1.2),
          rect(76, -140, 56, 36, INK, 4),
          at(0, -48, cross(WHITE)),
        ],
        1.05,
      ),
    ],
    () => [
      counterTop(s),
      [-420, -330, -240, 250, 340, 430].map((x) => at(x, 325, remedy(), 2.8)),
      at(0, 345, [
        shadow(0, 0, 150),
        rect(-126, -226, 164, 220, WHITE, 5),
        rect(-126, -226, 164, 34, color, 5),
        at(-44, -104, cross(color), 2.2),
        at(78, 6, pillBottle, 4.4),
        at(-70, 16, capsule, 1, -14),
        at(-6, 24, capsule, 1, 20),
      ]),
    ],
  ])();
};

export const boutique: Composition = (s) => {
  // Hangs from the origin, with the longest outline reaching y 124. Outline and color are picked
  // anew on each call, so a rail shows a mixture.
  const garment = () => [
    line('M0-8V4M-20 14L0 4L20 14', BRASS, 2),
    shape(
      s.pick([
        'M-14 8L0 18L14 8L12 50L32 124H-32L-12 50z',
        'M-10 8Q0 18 10 8L34 22L28 42L20 38V84H-20V38L-28 42L-34 22z',
        'M-10 8L0 24L10 8L28 18L34 90H24V112H-24V90H-34L-28 18z',
      ]),
      s.pick([...BRIGHTS, CREAM]),
    ),
  ];
  const rail = () => [
    line('M-104 0V-190H104V0M-118 0H-90M90 0H118', BRASS, 5),
    every(-70, 70, 35, (x) => at(x, -184, garment())),
  ];
  const dressForm = [
    line('M0-70V0M-24 0H24M0-214v-12', INK, 5),
    rect(-8, -216, 16, 24, CREAM, 4),
    shape('M-28-200Q0-184 28-200L17-140L52-52Q0-36-52-52L-17-140z', s.accent),
    rect(-18, -145, 36, 9, s.deep),
  ];
  if (s.chance(0.35))
    return storefront(s, {
      sign: 'BOUTIQUE',
      color: darken(s.accent),
      // At 0.72 the longest garment is about 89 units, so from -96 it ends near -7 and stays clear
      // of the window's lower edge.
      display: () => [-26, 26].map((x) => at(x, -96, garment(), 0.72)),
      outside: bothSides(at(46, -10, plant(s), 0.5)),
    });
  return [
    room(s),
    at(-50, 100, shelf(s, 210)),
    pendants(s, 50, 240),
    at(0, 362, rug(s, 190)),
    [-370, -52, 370].map((x) => at(x, 340, rail())),
    at(120, 372, dressForm, 1.1),
    at(-215, 340, plant(s)),
  ];
};

export const parking: Composition = (s) => {
  const sign = [
    rect(-44, -44, 88, 88, WHITE, 16),
    rect(-39, -39, 78, 78, '#2F5FB4', 12),
    s.readable(lettering('P', WHITE, 50, 52, { weight: 2.2 })),
  ];
  if (s.chance(0.45)) {
    const fromAbove = () => [
      fade(0.25, rect(-27, -56, 62, 124, INK, 20)),
      rect(-30, -62, 60, 124, s.pick([...BRIGHTS, WHITE]), 20),
      shape('M-24-28Q0-40 24-28L20-10H-20zM-20 32H20L23 46Q0 52-23 46z', '#2F3E52'),
    ];
    // The lot seen from above. The bays cover y 20 to 160 and 240 to 380, which leaves a lane of
    // 80 units whose middle, y 200, carries the arrows and the sign. A car is 124 long in a bay of
    // 140, so the tilt of up to three degrees still looks parked.
    return [
      band(-60, mix('#6A6874', s.deep, 0.3)),
      [20, 240].map((y) =>
        every(-540, 540, 90, (x) => [
          line(`M${x - 45} ${y}v140`, CREAM, 3),
          s.chance(0.75) && at(x, y + 70, fromAbove(), 1, s.int(-3, 3)),
        ]),
      ),
      line('M-330 200h110l-16-12m16 12l-16 12M220 200h110l-16-12m16 12l-16 12', '#F2C83C', 5),
      at(0, 200, sign, 1.15),
    ];
  }
  const headOn = () => {
    const paint = s.pick([...BRIGHTS, WHITE]);
    return [
      bothSides(rect(18, -10, 12, 10, '#1C1A22', 2)),
      shape('M-33-6V-26L-23-48H23L33-26V-6z', paint),
      shape('M-26-28L-19-43H19L26-28z', '#BFDDE6'),
      dots(
        [
          [-23, -17],
          [23, -17],
        ],
        LAMP,
        8,
      ),
    ];
  };
  // Worked out once so that the floors and the pillars match.
  const concrete = s.lit(lighten(s.wall, 0.4));
  // Each floor slab is painted after its cars and starts two units above their wheels' lowest
  // point, so they don't hover. The building's wall starts at y 110, which leaves the top row of
  // cars standing on an open roof against the skyline.
  return [
    sky(s),
    skyline(s, 350, 260, s.light.haze),
    rect(-250, 110, 500, 240, darken(s.deep, 0.2)),
    [110, 190, 270, 350].map((y) => [
      every(-200, 200, 80, (x) => s.chance(0.7) && at(x, y - 4, headOn(), 0.9)),
      rect(-258, y - 6, 516, 16, concrete),
    ]),
    every(-246, 234, 160, (x) => rect(x, 110, 12, 240, concrete)),
    street(s, 354),
    bothSides(at(350, 366, tree(s))),
    line('M104 372V140', INK, 7),
    at(104, 124, sign, 1.2),
    line('M-140 374V330', '#F2C83C', 16),
    line('M-140 332L10 312', WHITE, 8),
    line('M-110 328l22-3M-60 321l22-3M-12 315l22-3', RED, 8),
  ];
};
