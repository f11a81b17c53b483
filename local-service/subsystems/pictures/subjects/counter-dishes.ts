/*
 * Paints food and drink in two views. `onCounter` shows a subject from the side, standing on y 0,
 * with smaller things toward the edges; `laidTable` shows a subject from above, centered on the
 * origin. Burgers, desserts, cocktails and wine use the first, pastries the second, and coffee
 * picks one of them. Each composition first settles its colors and parts, then assembles them from
 * back to front, since later art covers earlier art.
 */
import { BRASS, CREAM, darken, GREENS, INK, lighten, RED, STEEL, WHITE } from '../toolkit/colors.ts';
import { anyBottle, bottle, cup, flowers, plant, stemGlass } from '../toolkit/indoors.ts';
import { type Composition, cycle, type Scene } from '../toolkit/scene.ts';
import {
  type Art,
  around,
  at,
  bothSides,
  circle,
  dots,
  every,
  fade,
  hoop,
  line,
  oval,
  rect,
  shadow,
  shape,
  times,
} from '../toolkit/shapes.ts';
import { board, citrus, counterTop, dip, glazeOf, laidTable, leaf, plate, strew } from '../toolkit/tableware.ts';

/**
 * Built from the tips inward, so each segment overlaps its outer neighbor and the middle piece
 * covers the seam between the halves. It takes no scene, so it looks the same wherever it is used.
 */
const croissant: Art = [
  shadow(4, 14, 70, 34),
  bothSides([
    at(60, 24, oval(0, 0, 13, 23, '#B96E2A'), 1, 20),
    at(44, 7, oval(0, 0, 19, 31, '#CF8636'), 1, 32),
    at(24, -3, oval(0, 0, 21, 38, '#DE9A44'), 1, 16),
  ]),
  shape('M-25-40Q0-52 25-40L13 34Q0 41-13 34z', '#EDB45C'),
  line('M-12-34Q0-39 12-34M-9-18H9', '#F9D896', 3),
];

/**
 * Nearly the same oval twice, the darker one 6 lower, so that a rim shows along the front edge.
 */
const platter = (color: string): Art => [
  shadow(6, 12, 160, 20),
  oval(0, 4, 156, 22, darken(color, 0.15)),
  oval(0, -2, 156, 21, color),
];

/** The subject on a counter, with `extra` things toward the edges. */
const onCounter = (s: Scene, subject: Art, extra: () => Art): Art => [
  counterTop(s),
  [-440, -340, -235, 235, 345, 445].map((x) => at(x + s.int(-14, 14), s.int(305, 335), [shadow(4, 0, 32), extra()])),
  at(s.int(-8, 8), 345, subject, s.range(0.96, 1.06)),
];
/**
 * Returns a function because `onCounter` calls it once per spot; passing finished art would repeat
 * the same thing at each of them.
 */
const cafeThings = (s: Scene) => () => s.pick([at(0, 0, flowers(s), 2), at(0, 0, cup(s.accent), 2.6), plant(s)]);

export const burger: Composition = (s) => {
  const bun = s.pick(['#E29A44', '#D2822F', '#EBB060']);
  // The cheese is part of the patty, so a double burger gets two slices as well.
  const patty = [
    rect(-100, -30, 200, 32, '#5E3020', 16),
    dots(s.spread(12, -86, -20, 86, -6), '#7F4830', 5),
    shape('M-98-32H98L70-22L48-2L14-22H-24L-54-6L-78-24z', '#F7BE34'),
  ];
  const tomatoes = [rect(-92, -18, 96, 18, RED, 9), rect(-2, -18, 94, 18, '#E4583A', 9)];
  // Eight waves of 25 span the 200 from -100 to 100. Each `t` mirrors the curve before it, which
  // makes the edge go up and down.
  const lettuce = line('M-100-8q12 14 25 0t25 0t25 0t25 0t25 0t25 0t25 0t25 0', '#6FB044', 15);
  const onions = line('M-80-7H-10M10-7H80', '#B5649A', 11);
  // Listed from the bottom up. The number is how far a layer lifts the next one; it is 2 less than
  // the height of the patty and tomato shapes, so they overlap and no gap shows.
  const layers: [Art, number][] = [
    [patty, 30],
    [tomatoes, 16],
    [lettuce, 14],
  ];
  // The second patty goes in at the bottom. The onions then land at index 1, so they lie on the
  // lowest patty, between the two in a double burger.
  if (s.chance()) layers.unshift([patty, 30]);
  if (s.chance()) layers.splice(1, 0, [onions, 11]);
  // Starts 2 below the top of the lower bun, at -38, and climbs as the layers are mapped. A plain
  // burger ends at -36 - 30 - 16 - 14 = -96, a double one with onions at -137. The upper bun is
  // placed at the final value, so the stack has to be built before it.
  let y = -36;
  const stack = layers.map(([art, height]) => {
    y -= height;
    return at(0, y + height, art);
  });
  // The little flag comes before the bun, which hides the lower end of its stick. When the chance
  // fails, `false` takes its place in the list and draws nothing.
  const top = [
    s.chance() && [line('M0-70V-122', CREAM, 3), shape('M0-124l36 11l-36 11z', s.accent)],
    shape('M-100-8C-102-102 102-102 100-8Q100 2 88 2H-88Q-100 2-100-8z', bun),
    fade(0.3, line('M-72-38Q-56-62-24-66', WHITE, 8)),
    dots(s.spread(14, -54, -62, 60, -20), CREAM, 4.5),
  ];
  // A function, so each portion gets its own stick lengths. The sticks are all 80 long and just
  // slide up or down by chance, with their lower ends hidden by the box painted after them. They
  // fan out from -14 to 14 degrees.
  const fries = () => [
    times(8, (index) =>
      at(
        index * 8 - 28,
        -40,
        rect(-5, -s.int(52, 80), 10, 80, index % 2 ? '#F5CB5C' : '#E5AC3C', 2),
        1,
        index * 4 - 14,
      ),
    ),
    shape('M-42-72Q0-52 42-72L32 0H-32z', s.accent),
    circle(0, -30, 12, CREAM),
  ];
  return onCounter(
    s,
    [
      platter(glazeOf(s)),
      at(112, -14, fries(), 1.2),
      at(-22, 0, [shape('M-96-38H96Q98-2 66-2H-66Q-98-2-96-38z', bun), stack, at(0, y, top)], 1.08),
    ],
    () => s.pick([fries(), at(0, 0, bottle(s.pick([RED, '#E9B42E'])), 2.2)]),
  );
};

export const pastry: Composition = (s) => {
  const swirl = [
    shadow(3, 6, 46, 46),
    circle(0, 0, 45, '#DE9F52'),
    line('M0 0a6 6 0 0 1 12 0a13 13 0 0 1-26 0a20 20 0 0 1 40 0a28 28 0 0 1-56 0a33 33 0 0 1 44-32', '#8F4E24', 4.5),
  ];
  // Twelve circles of radius 10 on a ring of 37 lie about 19 apart, just close enough to overlap
  // into a scalloped crust. The filling then covers their inner halves.
  const tart = [
    shadow(3, 6, 46, 46),
    around(12, 37, () => circle(0, 0, 10, '#D9994A')),
    circle(0, 0, 35, '#F8E4A8'),
    dots(s.scatter(8, 26), s.pick([RED, '#46488A']), 16),
  ];
  const loaf = [
    shadow(4, 8, 134, 40),
    rect(-134, -34, 268, 68, '#C98238', 34),
    every(-84, 84, 56, (x) => at(x, 0, oval(0, 0, 28, 8, '#F5D9A0'), 1, -38)),
  ];
  // Each serving is a function, so the random choices inside it are made only if it is picked.
  const served = s.pick([
    () => [plate(s, 160, s.pick([WHITE, s.deep])), at(0, -4, croissant, 1.8), dots(s.scatter(14, 116), '#D9994A', 4)],
    () => [
      board(316, 270, '#8F5E3C'),
      at(-66, -58, croissant, 1.05),
      at(66, 62, croissant, 1.05),
      at(86, -62, swirl, 1.1),
      at(-86, 62, tart, 1.1),
    ],
    () => [
      plate(s, 168, s.pick([WHITE, s.deep])),
      at(0, -56, croissant, 1.35),
      at(-54, 60, swirl, 1.1),
      at(54, 60, tart, 1.1),
    ],
    () => [board(320, 260, CREAM), at(0, -70, loaf), at(-56, 46, croissant, 1.2), at(96, 52, swirl)],
  ])();
  // `tart` was built once above, so its fruit is the same here as on the board or plate. The dips
  // are made anew on each call.
  return laidTable(s, served, () => s.pick([dip(s, 44, '#B82F44'), dip(s, 52, '#7A4A2A'), tart]));
};

export const dessert: Composition = (s) => {
  // Sponge and cream are picked as a pair so that they suit each other. `as const` keeps each pair
  // a tuple, which lets the type checker see two definite colors.
  const [sponge, cream] = s.pick([
    ['#5E3426', '#C99A74'],
    ['#F0CB84', '#F6B4BE'],
    ['#A82F38', CREAM],
    ['#9DB868', CREAM],
    ['#E9B662', '#6B3A28'],
  ] as const);
  const cherry = [
    line('M0-12Q2-32 14-38', GREENS[2], 2.5),
    circle(0, -8, 13, '#C6283A'),
    circle(-4, -12, 3.5, '#F29A9A'),
  ];
  // The shuffle makes the three scoops differ, since indexes 0 to 2 take distinct entries of the
  // five.
  const scoops = s.shuffle(['#F6B4BE', '#FBEBC4', '#7A4630', '#B4D294', '#F4B25A']);
  const scoop = (index: number) => [
    circle(0, 0, 48, cycle(scoops, index)),
    fade(0.35, line('M-32-12Q-26-32-6-35', WHITE, 6)),
  ];
  // A slice, a whole cake on a stand, or a sundae. On the whole cake the drips start inside the
  // icing band, so their upper ends don't show; in the sundae the bowl comes last and covers the
  // bottoms of the scoops.
  const served = s.pick([
    () => [
      platter(glazeOf(s)),
      rect(-112, -134, 224, 130, sponge, 5),
      [-100, -56].map((y) => rect(-112, y, 224, 17, cream)),
      shape('M-114-130L64-194Q112-176 120-134V-4H104V-122H-114z', cream),
      shape('M-114-132L64-194Q112-176 120-134z', lighten(cream, 0.25)),
      oval(54, -168, 28, 15, WHITE),
      at(54, -180, cherry, 1.3),
    ],
    () => [
      shadow(0, 0, 80),
      shape('M-56 0Q-10-12-12-56H12Q10-12 56 0z', WHITE),
      rect(-140, -64, 280, 12, WHITE, 6),
      rect(-112, -200, 224, 137, sponge, 10),
      rect(-112, -112, 224, 14, cream),
      rect(-116, -208, 232, 40, cream, 14),
      every(-104, 104, 26, (x) => line(`M${x}-180v${s.int(14, 50)}`, cream, 20)),
      every(-84, 84, 42, (x) => [oval(x, -210, 17, 11, WHITE), at(x, -214, cherry)]),
    ],
    () => [
      shadow(0, 0, 80),
      at(44, -190, rect(-9, -100, 18, 110, '#D9A050', 3), 1, 24),
      at(0, -208, scoop(0)),
      at(-48, -150, scoop(1)),
      at(48, -150, scoop(2)),
      at(0, -254, cherry),
      shape('M-112-136H112Q104-58 12-48V-16L54 0H-54L-12-16V-48Q-104-58-112-136z', s.deep),
      line('M-60-120Q-50-82-28-68M0-120V-66M60-120Q50-82 28-68', lighten(s.deep, 0.25), 4),
    ],
  ])();
  return onCounter(s, served, cafeThings(s));
};

export const coffee: Composition = (s) => {
  const glaze = s.pick([WHITE, s.accent, s.deep]);
  // About a third of the pictures show a mug from the side and return here; the rest go on to a
  // cup seen from above.
  if (s.chance(0.35)) {
    // The handle is painted before the body, which hides the half of the ring that would cross it.
    const mug = [
      platter(glaze),
      hoop(100, -98, 36, darken(glaze, 0.08), 16),
      shape('M-102-160H102C102-50 70-8 0-8S-102-50-102-160z', glaze),
      fade(0.12, shape('M60-160H102C102-50 70-8 0-8Q62-40 60-160z', INK)),
      oval(0, -160, 102, 26, lighten(glaze, 0.5)),
      oval(0, -158, 91, 20, '#9A5A2E'),
      shape('M0-144C-70-160-26-178 0-164C26-178 70-160 0-144z', CREAM),
      fade(0.6, line('M-40-200q-20-22 0-44t0-40M4-204q-20-24 0-48t0-50M46-200q-20-22 0-44t0-30', WHITE, 8)),
    ];
    return onCounter(s, mug, cafeThings(s));
  }
  const heart = shape('M0 52C-84-6-38-68 0-30C38-68 84-6 0 52z', CREAM);
  const crema = s.pick(['#B9743A', '#A5622E', '#C4874A']);
  // Each step up narrows the stroke and flattens its curve: the lowest runs from -50 to 50 at y
  // 20, the highest from -14 to 14 at y -48. The center line goes on top to join them.
  const fern = [
    times(5, (index) =>
      line(
        `M${index * 9 - 50} ${20 - index * 17}Q0 ${82 - index * 27} ${50 - index * 9} ${20 - index * 17}`,
        CREAM,
        10,
      ),
    ),
    line('M0-58V60', CREAM, 3),
  ];
  const bean = [oval(0, 0, 11, 8, '#56301E'), line('M-9 0Q0 3 9 0', '#9A6A44', 1.5)];
  // The circles shrink from 106 to 93 to 85 for rim, dark edge and crema. The cup covers the first
  // 16 of the handle, so the two look joined. The heart variant nests cream, crema at 0.6 and
  // cream at 0.42 to leave a ring.
  const latte = [
    plate(s, 150, glaze),
    shadow(8, 12, 108, 108),
    rect(90, -17, 66, 34, darken(glaze, 0.12), 16),
    circle(0, 0, 106, lighten(glaze, 0.35)),
    circle(0, 0, 93, darken(crema, 0.3)),
    circle(0, 0, 85, crema),
    s.pick<Art>([
      fern,
      [heart, at(0, 0, shape('M0 52C-84-6-38-68 0-30C38-68 84-6 0 52z', crema), 0.6), at(0, 0, heart, 0.42)],
    ]),
    at(-122, 0, [line('M0-30V70', BRASS, 6), oval(0, -44, 13, 20, BRASS)]),
  ];
  return laidTable(s, latte, () => s.pick([[plate(s, 78), at(0, 0, croissant, 0.8)], strew(s, 12, 48, bean)]));
};

export const cocktail: Composition = (s) => {
  const drinks = s.shuffle(['#E8522E', '#F2A0A0', '#F3BC44', '#B9D878', '#B82F52']);
  const glass = (path: string) => [fade(0.4, shape(path, WHITE)), line(path, WHITE, 3)];
  const stem = line('M0-124V-4M-42-2H42', WHITE, 6);
  const ice = (x: number, y: number) => fade(0.45, at(x, y, rect(-18, -18, 36, 36, WHITE, 6), 1, s.int(-25, 25)));
  // Glass styles and drink colors are shuffled separately, so any drink can land in any glass.
  // Inside a style, fruit and straws that come before the glass show through it or stick out
  // behind its rim.
  const styles = s.shuffle([
    (drink: string) => [
      stem,
      glass('M-92-232H92L0-122z'),
      shape('M-74-215H74L0-127z', drink),
      line('M-10-168L52-262', BRASS, 3),
      circle(4, -189, 14, '#7C9A38'),
      circle(8, -192, 5, RED),
    ],
    (drink: string) => [
      at(72, -212, citrus('#7DB040'), 1.5),
      stem,
      glass('M-82-208C-84-104 84-104 82-208z'),
      shape('M-75-192C-62-116 62-116 75-192z', drink),
      rect(-75, -198, 150, 10, CREAM, 5),
    ],
    (drink: string) => [
      line('M10-40L30-268L62-282', s.deep, 7),
      [-130, -80, -30].map((degrees) => at(-24 + degrees / 8 + 10, -236, leaf(GREENS[1]), 1.7, degrees)),
      glass('M-52-222H52L46-2H-46z'),
      shape('M-47-198H47L42-16H-42z', drink),
      ice(-14, -170),
      ice(14, -126),
      at(-6, -66, citrus('#F2C83C'), 1.3),
    ],
    (drink: string) => [
      at(54, -152, citrus('#F0862A'), 1.9),
      glass('M-72-156H72L64-2H-64z'),
      shape('M-66-122H66L60-22H-60z', drink),
      ice(-24, -104),
      ice(20, -76),
    ],
  ]);
  // The same index picks both the style and the color, so glasses 0 and 1 differ in both.
  const served = (index: number) => [shadow(6, 0, 66), cycle(styles, index)(cycle(drinks, index))];
  // A copy of the scene with another wall; `s` itself stays as it was. The copy works because
  // `onCounter` needs nothing but the scene's own properties, its random functions among them.
  const moody = { ...s, wall: s.pick([s.deep, darken(s.wall, 0.45)]) };
  const subject = s.chance(0.6)
    ? [at(84, -22, served(1), 0.85), at(-52, 4, served(0), 1.1)]
    : [at(0, 4, served(0), 1.2), at(108, -16, citrus('#F2C83C'), 1.2)];
  return onCounter(moody, subject, () => at(0, 0, anyBottle(s), 3.6));
};

export const wine: Composition = (s) => {
  const [drink, glass] = s.pick([
    ['#8A1F3C', '#2A3F30'],
    ['#8A1F3C', '#4A1A2A'],
    ['#F0D27A', '#7F9A48'],
    ['#F09A90', '#E58A80'],
  ] as const);
  // Scattered within a radius of 32, then stretched to 40 sideways and squeezed to about 26 in
  // height, and lifted by 28 so that the bunch rests on the counter.
  const grapes = [
    at(-22, -60, leaf(), 1.7, -30),
    s.scatter(13, 32).map(([x, y], index) => circle(x * 1.25, y * 0.8 - 28, 12, index % 2 ? '#6B3A78' : '#532C62')),
  ];
  const cheese = [
    shape('M-44 0V-34L26-58L46-34V0z', '#F6D880'),
    rect(-44, -34, 90, 34, '#E9BC50'),
    dots(
      [
        [-24, -16],
        [4, -22],
        [26, -11],
      ],
      '#CF9A34',
      10,
    ),
  ];
  // Measured in the bottle's own small units, as both are enlarged 4.4 times together: the 0.7
  // line comes out about 3 thick.
  const label = [
    circle(0, -20.5, 4.5, s.accent),
    line('M-6-14H6', INK, 0.7),
    fade(0.3, line('M-6.500-33Q-6-41-2-45', STEEL, 1.6)),
  ];
  // The optional second glass is smaller, higher and painted before the main one, so it seems to
  // stand farther back. The grapes are built once, so those beside the bottle and those at the
  // edges are the same bunch.
  const subject = [
    shadow(0, 0, 140, 14),
    at(-62, -10, [bottle(glass), label], 4.4),
    s.chance() && at(114, -20, stemGlass(drink), 3.5),
    at(44, 0, stemGlass(drink), 4.5),
    at(-112, 14, s.pick<Art>([grapes, cheese])),
  ];
  return onCounter({ ...s, wall: darken(s.wall, 0.15) }, subject, () =>
    s.pick<Art>([grapes, cheese, at(0, 0, anyBottle(s), 3.6)]),
  );
};
