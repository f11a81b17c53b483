/*
 * Draws laid tables seen from above, one composition per kind of meal. A composition first
 * prepares its ingredients around the origin, then picks one of several servings, and hands the
 * result to the shared table helper together with a function for the side dish and, for some
 * meals, chopsticks. Variety comes from the scene's picks, shuffles and scatters, so the order of
 * those calls is part of what a picture looks like. Art is painted in list order, which is why
 * shadows and plates come first and garnishes last.
 */
import { CREAM, darken, GREENS, INK, lighten, RED, STEEL, WHITE } from '../toolkit/colors.ts';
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
import { board, chopsticks, citrus, dip, laidTable, leaf, plate, strew, tomato } from '../toolkit/tableware.ts';

const SOY = '#4A2418';
const NORI = '#24352C';
const LEMON = '#F2C83C';
const LIME = '#7DB040';
/**
 * This and the other plain constants below take nothing from the scene, so they look the same
 * wherever a dish uses them.
 */
const scallion = hoop(0, 0, 4.5, '#6FAE4A', 3);
const onion = line('M-16 4a17 17 0 0 1 32 0', '#A8508C', 4);
const olive = [oval(0, 0, 10, 7.5, '#4A3444'), oval(-3, -2, 3, 1.6, '#8C7484')];
const mushroom = shape('M-15 2a15 14 0 0 1 30 0H5V15H-5V2z', '#C9A582');
/**
 * Four slices fanned out: x runs -16, -5, 6, 17 while the turn runs -12, -4, 4, 12 degrees, so
 * each slice overlaps the one before it.
 */
const avocado = times(4, (index) =>
  at(
    index * 11 - 16,
    0,
    [shape('M0-36Q30 0 0 36Q8 0 0-36z', '#5C8F3A'), shape('M0-34Q22 0 0 34Q-2 0 0-34z', '#CADB7C')],
    1,
    index * 8 - 12,
  ),
);
const egg = [oval(0, 0, 25, 32, WHITE), circle(0, 4, 16, '#F2B134'), circle(1, 5, 10, '#EB8C22')];
const shrimp = [
  line('M-16-18C22-34 34 18 0 22', '#F08A5C', 18),
  line('M-4-29V-13M14-22L6-9M27-4L11-1M20 18L9 8', '#FCD2B4', 2.5),
  shape('M0 22L-24 10L-19 23L-24 35z', RED),
];
/**
 * Takes the scene because its brown spots are scattered anew on each call; two breads in one
 * picture differ.
 */
const flatbread = (s: Scene): Art => [
  shadow(4, 6, 62, 50),
  oval(0, 0, 62, 50, '#EDCB8E'),
  dots(s.scatter(11, 42), '#C48C48', 8),
];
const sideSalad = (s: Scene): Art => [
  plate(s, 64),
  strew(s, 10, 32, leaf(GREENS[1]), 1.3),
  strew(s, 3, 28, tomato, 0.7),
];
const lemons = (s: Scene, color = LEMON): Art => [plate(s, 58), strew(s, 3, 28, citrus(color))];

export const sushi: Composition = (s) => {
  // Shuffled once for the whole dish. Pieces then take colours by index, so four neighbours in a
  // row show four different ones.
  const fish = s.shuffle(['#F4875A', '#CF3C48', '#F6A27C', '#F3CC52']);
  // The dark strip is decided inside the function, so it varies from piece to piece instead of for
  // the whole platter.
  const nigiri = (color: string) => [
    shadow(4, 6, 29, 50),
    rect(-27, -46, 54, 92, WHITE, 24),
    rect(-22, -52, 44, 100, color, 17),
    line('M-17-22L17-36M-18-2L18-16M-18 18L18 4M-17 36L17 24', lighten(color, 0.5), 3),
    s.chance(0.3) && rect(-28, -9, 56, 18, NORI, 2),
  ];
  const maki = (color: string) => [
    shadow(3, 5, 32, 32),
    circle(0, 0, 31, NORI),
    circle(0, 0, 26, WHITE),
    circle(-3, 1, 13, color),
    rect(4, -11, 10, 14, LIME, 3),
  ];
  // The choices are functions and only the picked one is called, by the parentheses at the end.
  // The layouts not picked therefore build nothing and take no random values from the scene. On
  // the board the columns lie at -105, -35, 35 and 105, and the lower row is shifted by one colour
  // so that it does not repeat the piece above it. The last layout alternates two colours around
  // the ring and keeps the third for the middle.
  const pieces = s.pick([
    () => [
      board(310, 240, s.pick(['#E2BC84', '#3A3840'])),
      times(4, (index) => [
        at(index * 70 - 105, -48, nigiri(cycle(fish, index))),
        at(index * 70 - 105, 62, maki(cycle(fish, index + 1))),
      ]),
    ],
    () => [plate(s, 166), around(6, 96, (index) => at(0, 0, nigiri(cycle(fish, index)), 0.92)), maki(cycle(fish, 0))],
    () => [
      plate(s, 166),
      at(0, -10, leaf(), 8.6, -8),
      times(3, (index) => [
        at(index * 70 - 70, -44, nigiri(cycle(fish, index)), 1.08, 12),
        at(index * 68 - 68, 66, maki(cycle(fish, index))),
      ]),
    ],
    () => [plate(s, 162), around(8, 92, (index) => maki(cycle(fish, index % 2))), nigiri(cycle(fish, 2))],
  ])();
  // The side dish is passed as a function, so nothing in it is drawn from the scene until the
  // table helper calls it.
  return laidTable(
    s,
    pieces,
    () => s.pick([dip(s, 48, SOY), [plate(s, 60), strew(s, 7, 30, line('M-16 0Q0-8 16 0', LIME, 11))]]),
    chopsticks(INK),
  );
};

export const ramen: Composition = (s) => {
  const pork = [
    circle(0, 0, 35, '#A8623C'),
    circle(0, 0, 30, '#EBBFA0'),
    line('M-18 4a18 18 0 1 1 20 14a10 10 0 1 1 4-20', '#CF9070', 4),
  ];
  // Five entries for five positions around the bowl, so each topping appears once and the shuffle
  // only decides where. The inner choice gets finished art, not functions, so all three of its
  // options use the scene's randomness even though one is shown.
  const toppings = s.shuffle<Art>([
    [at(-22, 0, egg, 1, -14), at(26, 4, egg, 1, 14)],
    [at(-20, 0, pork), at(20, 4, pork)],
    [at(-14, -20, rect(-26, -38, 52, 76, NORI, 3), 1, -12), at(14, -18, rect(-26, -38, 52, 76, '#34483A', 3), 1, 10)],
    s.pick([dots(s.scatter(24, 30), '#F5C838', 10), strew(s, 5, 28, mushroom), strew(s, 2, 28, shrimp)]),
    strew(s, 6, 24, leaf(GREENS[0]), 1.4),
  ]);
  // Twelve small coils of three nested arcs, each turned by a random whole angle; overlapping
  // hides the repetition and reads as a tangle.
  const noodles = s
    .scatter(12, 72)
    .map(([x, y]) =>
      at(
        x,
        y,
        line('M-38 0a38 32 0 0 1 76 0M-29 2a29 24 0 0 1 58 0M-20 4a20 16 0 0 1 40 0', '#F9E2A0', 5),
        1,
        s.int(0, 359),
      ),
    );
  // The scallions come after the toppings so that they lie on top, and the chopsticks come last
  // because they rest across the rim.
  const bowl = [
    plate(s, 162, s.pick([INK, '#B8352C', WHITE, s.deep])),
    circle(0, 0, 132, s.pick(['#D9963E', '#CF5A2C', '#E3BC78', '#9C5A2C'])),
    noodles,
    around(5, 80, (index) => cycle(toppings, index)),
    strew(s, 11, 30, scallion),
    at(128, 30, chopsticks('#C79458'), 1.2, 14),
  ];
  return laidTable(s, bowl, () => dip(s, 50, s.pick([SOY, RED])), chopsticks(RED));
};

export const tacos: Composition = (s) => {
  // Picked outside the function below, so all tacos of one serving share a shell colour, while
  // each picks its own filling.
  const shell = s.pick(['#F0BE50', '#F2D496', '#E9AC44']);
  const taco = () => {
    const filling = s.pick(['#7A3E26', '#C9582C', '#E58E58']);
    // Lays items along an arch from left to right, one per equal slot. The arch spans 0.08 to 0.92
    // of a half turn, about 14 to 166 degrees, which keeps the ends clear of the shell's corners.
    const heap = (count: number, radius: number, art: Art) =>
      times(count, (index) => {
        // The random part stays within 0.2 to 0.8 of a slot, so neighbours keep their order. With
        // nine items and 0.5 as the random value, the first lands at about 23 degrees and the last
        // at about 157.
        const angle = Math.PI * (0.08 + (0.84 * (index + s.range(0.2, 0.8))) / count);
        return at(-radius * Math.cos(angle), 30 - radius * Math.sin(angle) * 0.95, art, 1, s.int(0, 180));
      });
    // The back half of the shell goes first, then the fillings, then the front half over them. The
    // front edge peaks at -22 and the heap of radius 76 reaches up to about -42, so the fillings
    // show in the strip between.
    return [
      shadow(4, 34, 92, 14),
      shape('M-84 34a86 92 0 0 1 172 0z', darken(shell, 0.14)),
      heap(9, 76, oval(0, 0, 17, 11, '#69A844')),
      heap(9, 64, rect(-12, -10, 24, 20, filling, 6)),
      heap(6, 73, rect(-6, -6, 12, 12, RED, 2)),
      heap(8, 70, rect(-6, -2, 12, 4, CREAM, 2)),
      shape('M-88 38C-78-42 70-42 80 38z', shell),
      dots(s.spread(9, -48, 0, 44, 30), darken(shell, 0.18), 4),
    ];
  };
  const served = s.pick([
    () => [
      plate(s, 166),
      [-68, 6, 80].map((y, index) => at(index % 2 ? 20 : -12, y, taco(), 1.08)),
      at(-112, 6, citrus(LIME)),
    ],
    () => [
      board(310, 260, '#B9804E'),
      at(-34, -38, taco(), 1.25),
      at(30, 62, taco(), 1.25),
      at(112, -80, citrus(LIME), 1.2),
      at(-116, 86, citrus(LIME)),
    ],
    () => [plate(s, 168), at(0, -6, taco(), 1.6), at(-34, 98, citrus(LIME)), at(30, 98, dip(s, 30, RED))],
  ])();
  return laidTable(s, served, () => s.pick([dip(s, 54, '#93B04C'), dip(s, 54, RED), lemons(s, LIME)]));
};

export const pizza: Composition = (s) => {
  const pepperoni = [
    circle(0, 0, 18, '#B42F26'),
    dots(
      [
        [-7, -4],
        [6, -6],
        [2, 7],
      ],
      '#E58262',
      4,
    ),
  ];
  // A layer of its own because the first set of toppings leaves it out and lets the red sauce
  // show.
  const cheese = [circle(0, 0, 123, '#F6D47C'), dots(s.scatter(22, 112), '#E9A948', 13)];
  const toppings = s.pick([
    () => [strew(s, 10, 108, shape('M-22 0Q-24-22 0-20T24 2T0 20T-22 0', '#FDF2D6')), strew(s, 8, 100, leaf(), 1.15)],
    () => [cheese, strew(s, 15, 110, pepperoni)],
    () => [
      cheese,
      strew(s, 9, 105, mushroom),
      strew(s, 10, 112, olive),
      strew(s, 7, 100, line('M-15 0Q0-16 15 0', GREENS[0], 5)),
    ],
    () => [cheese, strew(s, 9, 108, tomato), strew(s, 12, 100, leaf(GREENS[1])), strew(s, 6, 100, onion)],
  ])();
  // Used twice, for the plate and for the missing slice, so the gap looks like bare plate.
  const base = s.pick(['#B9804E', '#4A464E', WHITE]);
  // The three cuts make six slices of 60 degrees. The missing one is not cut out but painted over:
  // its wedge runs from (154, 0) to (77, 133), exactly between two cuts. Its radius of 154 is a
  // little more than the crust's 152, so no rim is left, and it has to stay last to cover the
  // toppings too.
  const pie = [
    plate(s, 172, base),
    circle(0, 0, 152, '#E2A85C'),
    around(13, 142, () => oval(s.int(-9, 9), 0, s.int(4, 10), 3, '#A9662F')),
    circle(0, 0, 132, '#CE432A'),
    toppings,
    fade(0.35, line('M-150 0H150M-75-130L75 130M75-130L-75 130', '#7A3418', 2.5)),
    s.chance(0.6) && shape('M0 0L154 0A154 154 0 0 1 77 133z', base),
  ];
  return laidTable(s, pie, () => s.pick([sideSalad(s), dip(s, 46, '#C9A62E')]));
};

export const pasta: Composition = (s) => {
  // One yellow is listed twice among the four, which makes it the likeliest dough.
  const dough = s.pick(['#F3CE72', '#F0B858', '#F3CE72', '#BCC662']);
  const strands = 'M-34 0a34 32 0 0 1 68 0M-25 2a25 23 0 0 1 50 0M-16 4a16 14 0 0 1 32 0';
  // Each curl is stroked twice along one path, darker at 9 and lighter at 5.5, which leaves an
  // edge of 1.75 on both sides to separate the strands.
  const nest = () => [
    circle(0, 0, 102, darken(dough, 0.2)),
    strew(s, 22, 88, [line(strands, darken(dough, 0.18), 9), line(strands, dough, 5.5)]),
  ];
  const raviolo = [
    rect(-33, -33, 66, 66, darken(dough, 0.1), 5),
    rect(-29, -29, 58, 58, dough, 4),
    circle(2, 3, 21, darken(dough, 0.14)),
    circle(0, 0, 20, lighten(dough, 0.25)),
  ];
  // Scattered before the serving is picked, so it uses the scene's randomness even for the
  // servings that leave it out.
  const sauce = dots(s.scatter(14, 40), '#C63F26', 34);
  const served = s.pick([
    () => [nest(), sauce, strew(s, 4, 52, [circle(0, 0, 20, '#743A22'), circle(-4, -5, 10, '#955230')])],
    () => [nest(), sauce],
    () => [nest(), strew(s, 6, 88, s.pick<Art>([tomato, shrimp, mushroom]))],
    () => [circle(0, 0, 112, '#D4552E'), around(6, 76, () => raviolo), raviolo],
  ])();
  // Cheese and leaves go over whichever serving was picked, so they belong here and not in the
  // single servings.
  return laidTable(
    s,
    [plate(s, 164), served, dots(s.scatter(26, 70), CREAM, 3.5), around(3, 14, () => at(0, 0, leaf(), 1.15, 90))],
    () => s.pick([sideSalad(s), [plate(s, 56), strew(s, 5, 30, tomato)]]),
  );
};

export const steak: Composition = (s) => {
  // Shared by the outline and the fill. The outline is 9 wide and painted first, so only its outer
  // 4.5 shows, as a rim of fat.
  const cut = 'M-92-10C-96-70-20-76 30-62S108-30 94 18S30 50-8 56S-88 50-92-10z';
  // Either one whole piece with grill marks or six slices. The slices are 38 wide at a spacing of
  // 32, so each covers 6 of the one before. Their y goes from 2.5 at the ends to -7.5 in the
  // middle, which bends the row slightly.
  const meat = s.chance(0.55)
    ? [
        line(cut, '#D9A46C', 9),
        shape(cut, '#80402A'),
        line('M-70 14L-34-48M-42 36L8-50M-4 38L42-42M36 30L70-24', '#47200F', 7),
        rect(-16, -22, 32, 26, '#F8DF8C', 6),
      ]
    : times(6, (index) =>
        at(
          index * 32 - 80,
          Math.abs(index - 2.5) * 5 - 10,
          [
            rect(-19, -58, 38, 116, '#5E2C1A', 15),
            rect(-13, -51, 26, 102, '#B86450', 11),
            rect(-7, -40, 14, 80, '#D4605C', 7),
          ],
          1,
          10,
        ),
      );
  // These options are finished art, so all three are built before one is picked. Turning them into
  // functions would change which random values the later parts receive.
  const garnish = s.pick([
    times(5, (index) =>
      at(
        0,
        index * 10 - 18,
        [line('M-70 0H56', cycle(GREENS, index % 2), 8), oval(62, 0, 13, 6, GREENS[2])],
        1,
        index * 3 - 6,
      ),
    ),
    s
      .spread(15, -46, -16, 46, 18)
      .map(([x, y], index) => at(x, y, rect(-34, -5, 68, 10, index % 2 ? '#F2C45A' : '#E2A63C', 2), 1, s.int(-35, 35))),
    every(-60, 60, 30, (x, index) => [
      circle(x, (index % 2) * 20 - 6, 20, '#C98A3A'),
      circle(x - 1, (index % 2) * 20 - 8, 15, '#F0C770'),
    ]),
  ]);
  // In the pan version the handle is painted before the plate, whose edge then hides the inner
  // end.
  const base = s.pick([
    plate(s, 166, WHITE),
    board(316, 262, '#D6A66C'),
    [line('M150 0H240', INK, 28), plate(s, 160, '#3C3942')],
  ]);
  return laidTable(
    s,
    [base, at(0, -34, meat, 1.12), at(-6, 78, garnish), at(102, 52, tomato), at(-104, 50, leaf(), 1.2, 50)],
    () => s.pick([sideSalad(s), dip(s, 46, '#6C8F34')]),
  );
};

/** A grill in the middle of the table, with the side dishes around it. */
export const barbecue: Composition = (s) => {
  const slice = [
    rect(-34, -13, 68, 26, '#8E4A30', 10),
    line('M-24-5q12-6 24 0t24 0M-24 5q12-6 24 0t24 0', '#E3AE8C', 3.5),
  ];
  // Coals lie below the bars and the meat above them. The zero defaults for x and y are there for
  // the type checker, as every pair in the list has both numbers.
  const grill = [
    shadow(4, 8, 112, 112),
    circle(0, 0, 110, '#55525A'),
    circle(0, 0, 98, '#2B2930'),
    dots(s.scatter(16, 78), '#D9582A', 12),
    every(-84, 84, 14, (x) => {
      // Half the length of a bar inside a circle of radius 96, by Pythagoras: 96 at the centre and
      // 46 at x 84. The bars must stay within 96 of the centre, or the root is of a negative
      // number and the path breaks.
      const half = Math.round(Math.sqrt(96 ** 2 - x ** 2));
      return line(`M${x} ${-half}V${half}`, '#9A989E', 3.5);
    }),
    [
      [-36, -44],
      [40, -40],
      [-42, 4],
      [38, 8],
      [-30, 50],
      [42, 54],
    ].map(([x = 0, y = 0]) => at(x, y, slice, 0.95, s.int(-18, 18))),
    strew(s, 7, 70, scallion),
  ];
  const sides = s.shuffle<Art>([
    [dip(s, 34, '#C8402A'), strew(s, 4, 16, leaf(GREENS[2]), 0.6)],
    [plate(s, 34, WHITE), dots(s.scatter(14, 20), '#F1E3A8', 7)],
    [plate(s, 34, WHITE), strew(s, 6, 18, leaf(GREENS[1]), 0.8)],
    [plate(s, 34, WHITE), dots(s.scatter(22, 22), '#FBF6EA', 9)],
    dip(s, 34, SOY),
    [plate(s, 34, WHITE), strew(s, 5, 16, mushroom, 0.7)],
    [plate(s, 34, WHITE), dots(s.scatter(12, 20), '#E8892F', 8)],
  ]);
  // Nine places for seven dishes, so the first two of the shuffled list come round again.
  const sideDishes = around(9, 154, (index) => cycle(sides, index));
  return laidTable(s, [sideDishes, grill], () => dip(s, 46, RED), chopsticks(STEEL));
};

export const seafood: Composition = (s) => {
  const oyster = [
    shape('M0 42C-42 20-36-42 0-42S42 20 0 42z', '#8C8A8C'),
    shape('M0 35C-33 16-29-35 0-35S33 16 0 35z', '#F3EDE0'),
    oval(0, -4, 15, 22, '#D2BC98'),
    oval(-3, -8, 6, 10, '#E9DCC2'),
  ];
  const mussel = [oval(0, 0, 16, 30, '#2A2F48'), oval(0, 2, 8, 18, '#F0A04C')];
  const scales = s.pick(['#8CA6B4', '#E27F68']);
  // The head points left. The tail and fins go first, so that the body covers their roots.
  const fish = [
    shape('M84 0L142-40Q128 0 142 40zM-30-44L30-70L52-26z', darken(scales)),
    shape('M-136 0C-90-70 40-62 100 0C40 62-90 70-136 0z', scales),
    shape('M-134 4C-60 24 40 20 98 2C40 62-90 70-134 4z', lighten(scales, 0.6)),
    line('M-76-34Q-58 0-76 34M-30-30L-42 20M2-30L-10 20M34-24L24 16', darken(scales, 0.4), 4),
    circle(-102, -8, 8, WHITE),
    circle(-102, -8, 4, INK),
  ];
  // In the pan of yellow rice the eight outer places alternate, even ones with shrimp and odd ones
  // with mussels.
  const served = s.pick([
    () => [plate(s, 166, '#C5D8DE'), dots(s.scatter(60, 124), WHITE, 11), around(7, 94, () => oyster), citrus(LEMON)],
    () => [
      plate(s, 166),
      strew(s, 12, 112, leaf(GREENS[1]), 1.3),
      fish,
      [-46, 0, 46].map((x) => at(x, 84, citrus(LEMON), 1.1)),
    ],
    () => [
      plate(s, 166, '#3C3942'),
      circle(0, 0, 138, '#EDB23F'),
      dots(s.scatter(40, 128), GREENS[1], 7),
      around(8, 100, (index) => (index % 2 ? mussel : at(0, 0, shrimp, 1.15))),
      around(3, 38, () => shrimp),
    ],
    () => [plate(s, 164, WHITE), around(7, 92, () => at(0, 0, shrimp, 1.35)), dip(s, 44, RED)],
  ])();
  return laidTable(s, served, () => lemons(s));
};

export const salad: Composition = (s) => {
  const cucumber = [circle(0, 0, 18, GREENS[0]), circle(0, 0, 15, '#D9EAB0'), hoop(0, 0, 6, '#B4D084', 3)];
  const radish = [circle(0, 0, 15, '#D43F6A'), circle(0, 0, 12, WHITE)];
  const parts = s.shuffle<Art>([
    tomato,
    cucumber,
    radish,
    rect(-10, -10, 20, 20, CREAM, 3),
    rect(-12, -11, 24, 22, '#F09044', 5),
    onion,
  ]);
  // Either four of the six ingredients strewn over the whole bowl, or five separate heaps. In the
  // second case index 0 counts as false and becomes the avocado, so the heaps use entries 1 to 4
  // of the shuffled list.
  const served = s.chance()
    ? parts.slice(0, 4).map((part) => strew(s, 7, 108, part))
    : around(5, 76, (index) => (index ? strew(s, 7, 32, cycle(parts, index)) : at(0, 0, avocado, 1.2)));
  const greens = [GREENS[0], GREENS[1], '#9CC45E'].map((color) => strew(s, 15, 106, leaf(color), 2.3));
  return laidTable(s, [plate(s, 164), circle(0, 0, 124, GREENS[2]), greens, served, s.chance() && egg], () =>
    s.pick([lemons(s), dip(s, 46, '#E2C25A')]),
  );
};

export const curry: Composition = (s) => {
  const sauces = s.shuffle(['#D9632A', '#E5A22E', '#B8402A', '#8FA044']);
  // The index selects the sauce, so the three small bowls on the tray get three different ones. At
  // a scale of 0.38 the radius of 116 shrinks to 44 and fits a bowl of 54.
  const stew = (index: number) => {
    const sauce = cycle(sauces, index);
    return [
      circle(0, 0, 116, sauce),
      strew(s, 11, 94, [rect(-15, -12, 34, 28, darken(sauce), 9), rect(-17, -15, 32, 26, lighten(sauce, 0.25), 9)]),
      line('M-56 0a56 56 0 1 1 60 54a34 34 0 1 1 26-62', CREAM, 4),
      strew(s, 7, 80, leaf(), 0.75),
    ];
  };
  // Scattered once and reused, so the rice on the plate and the rice in the side bowl have the
  // same grains.
  const rice = [dots(s.scatter(30, 48), WHITE, 30), dots(s.scatter(40, 54), '#E9D9B0', 4)];
  const served = s.pick([
    () => [bothSides(hoop(150, 0, 28, '#9A5A30', 9)), plate(s, 150, '#C47C44'), at(0, 0, stew(0), 1.08)],
    () => [plate(s, 164), at(0, 0, stew(0), 1.1), at(-52, 0, rice, 1.3), at(-52, 0, leaf())],
    () => [
      plate(s, 172, '#CFCBC4'),
      [
        [-88, -34],
        [0, -94],
        [88, -34],
      ].map(([x = 0, y = 0], index) => at(x, y, [plate(s, 54, '#C47C44'), at(0, 0, stew(index), 0.38)])),
      at(54, 72, flatbread(s), 1.1),
      at(-40, 62, rice),
    ],
  ])();
  return laidTable(s, served, () => s.pick([flatbread(s), [plate(s, 70), at(0, 0, rice, 0.8)]]));
};

export const dumplings: Composition = (s) => {
  const dough = s.pick([CREAM, CREAM, '#F6E2B4', '#CFE0A4']);
  // The ring of pleats has radius 0: it only turns the same line eight times around the centre,
  // where the dot covers the inner ends.
  const bun = [
    shadow(3, 5, 39, 39),
    circle(0, 0, 38, dough),
    around(8, 0, () => line('M0-5Q12-14 8-29', darken(dough, 0.17), 2.4)),
    circle(0, 0, 4, '#E98A3C'),
  ];
  const crescent = [
    shadow(2, 8, 48, 22),
    shape('M-50 12C-36-40 36-40 50 12Q0 34-50 12z', dough),
    shape('M-46 12Q0 0 46 12Q0 34-46 12z', '#D9994A'),
    line('M-26-14l5 12M-10-22l3 15M8-22l-2 15M25-14l-5 12', darken(dough, 0.2), 2.4),
  ];
  const steamer = [
    plate(s, 160, '#D9AC66'),
    hoop(0, 0, 148, '#B4823F', 4),
    circle(0, 0, 132, '#A8763A'),
    around(9, 74, () => at(0, 0, leaf('#7FAE5E'), 3.3, 90)),
  ];
  // Six buns at radius 84 leave room for a seventh in the middle. The larger ones, scaled by 1.1,
  // are about 84 across and sit nearly 85 apart at radius 72, so five just touch and the middle
  // has to stay empty.
  const served = s.pick([
    () => [steamer, around(6, 84, () => bun), bun],
    () => [steamer, around(5, 72, () => at(0, 0, bun, 1.1))],
    () => [
      plate(s, 166, s.deep),
      around(7, 98, () => at(0, 0, crescent, 0.98, 55)),
      dip(s, 42, SOY),
      strew(s, 14, 120, scallion),
    ],
  ])();
  return laidTable(s, served, () => dip(s, 48, s.pick([SOY, '#C2401F'])), chopsticks('#B8352C'));
};

export const mezze: Composition = (s) => {
  const dishes = s.shuffle<Art>([
    [dip(s, 62, '#C8466C'), leaf()],
    [plate(s, 62), strew(s, 10, 36, olive)],
    [
      plate(s, 62),
      around(5, 28, () => [
        circle(0, 0, 17, '#8A5428'),
        dots(
          [
            [-5, -4],
            [5, 0],
            [-1, 7],
          ],
          '#D9B070',
          3,
        ),
      ]),
    ],
    sideSalad(s),
    [at(-6, -6, flatbread(s), 0.9), at(8, 10, flatbread(s), 0.9)],
    [dip(s, 62, '#DD6A34'), strew(s, 4, 22, rect(-6, -6, 12, 12, CREAM, 2))],
  ]);
  const hummus = [
    dip(s, 68, '#E9CB90'),
    circle(0, 0, 20, '#D2A22E'),
    dots(s.scatter(7, 16), '#F3DFAE', 9),
    dots(s.scatter(12, 42), RED, 3),
  ];
  // There are six dishes to choose from, so neither five nor six places repeat one; with five, the
  // last of the shuffled list is left out.
  const count = s.int(5, 6);
  return laidTable(
    s,
    [
      s.chance() && plate(s, 184, '#C99A4E'),
      around(count, 118, (index) => at(0, 0, cycle(dishes, index), 0.9)),
      hummus,
    ],
    () => s.pick([flatbread(s), lemons(s)]),
  );
};

export const brunch: Composition = (s) => {
  const fried = [
    shape('M-46 0C-52-40-10-48 14-42S56-14 44 18S-38 54-46 0z', WHITE),
    circle(0, -2, 19, '#F4A82A'),
    circle(-6, -8, 5, '#FBD88A'),
  ];
  const toast = [rect(-54, -62, 108, 124, '#A9662F', 26), rect(-47, -55, 94, 110, '#EDC888', 21)];
  // Made once for both the pancakes and the waffle, as only one of them is served.
  const berries = [
    dots(s.scatter(7, 56), '#3F4680', 16),
    strew(s, 5, 72, [shape('M0 17C-26-4-12-18 0-13C12-18 26-4 0 17z', RED), oval(0, -13, 8, 3, GREENS[1])]),
  ];
  // Both strokes follow the same wave, so the pale stripe stays in the middle of the strip; a
  // change to one path belongs in the other.
  const bacon = [
    line('M-60 0q15-12 30 0t30 0t30 0t30 0', '#A8402E', 19),
    line('M-60 0q15-12 30 0t30 0t30 0t30 0', '#F0B898', 4),
  ];
  // The pancakes are listed from the bottom up, each shifted by 12 towards the top left. The
  // outermost corner of the waffle's pockets is at (75, 75), about 106 from the centre and so
  // still inside the radius of 112.
  const served = s.pick([
    () => [
      at(-52, -8, [toast, at(-4, 0, avocado, 1.3)], 1, -10),
      at(56, 6, [toast, fried], 1, 10),
      at(-14, 94, tomato),
      at(18, -94, tomato),
    ],
    () => [
      [12, 0, -12].map((offset) => [circle(offset, offset, 98, '#F0CC84'), circle(offset, offset, 89, '#D9933F')]),
      dots(s.scatter(6, 40), '#A85A1E', 48),
      berries,
      rect(-20, -20, 32, 28, '#FBE69A', 5),
    ],
    () => [
      circle(0, 0, 112, '#E9B662'),
      every(-64, 64, 32, (x) => every(-64, 64, 32, (y) => rect(x - 11, y - 11, 22, 22, '#C4832F', 4))),
      berries,
      circle(0, 0, 24, WHITE),
    ],
    () => [
      at(62, -36, toast, 0.85, 20),
      at(-50, -48, fried, 1.1),
      at(-30, 22, fried, 1.1, 80),
      at(34, 66, bacon, 1, -30),
      at(48, 88, bacon, 0.9, -30),
    ],
  ])();
  return laidTable(s, [plate(s, 166, s.pick([s.deep, lighten(s.accent, 0.5), '#EFE6D6'])), served], () =>
    s.pick([dip(s, 48, '#6B3E24'), lemons(s, '#F0922E')]),
  );
};
