/*
 * Composes exercise and wellness scenes from a table of body poses, matching equipment and two
 * kinds of studio. A pose lists joint positions with the floor near y 0 and up as negative, and
 * equipment is drawn in the same coordinates so that hands, feet and hips meet it. Changing a pose
 * therefore usually means changing its prop too. Most class scenes pass a function to a shared
 * layout, which calls it once per participant and puts the largest one in front. The running and
 * spa scenes arrange their own foregrounds.
 */
import { BRASS, CREAM, darken, GREENS, INK, lighten, mix, RED, STEEL, WHITE } from '../toolkit/colors.ts';
import { plant, room, windowView } from '../toolkit/indoors.ts';
import { hills, sky, skyline, tree, water } from '../toolkit/outdoors.ts';
import { type Pose, person } from '../toolkit/people.ts';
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
  glow,
  hoop,
  line,
  mirror,
  oval,
  rect,
  rows,
  shadow,
  shape,
  times,
} from '../toolkit/shapes.ts';
import { counterTop, leaf } from '../toolkit/tableware.ts';

// biome-ignore format: one pose a line reads as a table
const POSES = {
  warrior: { head: [4, -198], shoulder: [0, -160], hip: [0, -96], arms: [[-44, -162, -88, -164], [44, -162, 88, -164]], legs: [[-44, -54, -90, -8], [58, -74, 62, -8]] },
  tree: { head: [0, -226], shoulder: [0, -188], hip: [0, -124], arms: [[-38, -222, -5, -268], [38, -222, 5, -268]], legs: [[0, -64, 0, -8], [52, -92, 10, -70]] },
  downwardDog: { head: [64, -42], shoulder: [42, -68], hip: [-10, -116], arms: [[66, -38, 96, -6], [74, -38, 104, -6]], legs: [[-46, -62, -82, -8], [-40, -62, -72, -8]] },
  lotus: { head: [0, -130], shoulder: [0, -92], hip: [0, -26], arms: [[-30, -56, -62, -38], [30, -56, 62, -38]], legs: [[-62, -18, 4, -8], [62, -18, -14, -6]] },
  teaser: { head: [-66, -108], shoulder: [-48, -74], hip: [-10, -18], arms: [[-8, -88, 32, -102], [-6, -80, 36, -92]], legs: [[36, -62, 80, -108], [40, -56, 88, -98]] },
  kneeling: { head: [8, -176], shoulder: [2, -138], hip: [0, -74], arms: [[36, -162, 72, -186], [42, -140, 84, -144]], legs: [[-4, -12, -62, -8], [4, -12, -54, -8]] },
  plank: { head: [92, -102], shoulder: [56, -88], hip: [-8, -68], arms: [[56, -48, 58, -6], [64, -48, 66, -6]], legs: [[-66, -92, -120, -114], [-62, -40, -112, -8]] },
  riding: { head: [48, -222], shoulder: [22, -192], hip: [-34, -146], arms: [[42, -162, 80, -160], [36, -156, 76, -156]], legs: [[22, -124, 12, -70], [-2, -92, -22, -34]] },
  jab: { head: [18, -214], shoulder: [10, -176], hip: [-4, -114], arms: [[52, -180, 96, -184], [22, -142, 48, -172]], legs: [[-28, -62, -60, -8], [32, -64, 40, -8]] },
  press: { head: [0, -206], shoulder: [0, -168], hip: [0, -106], arms: [[-44, -196, -52, -246], [44, -196, 52, -246]], legs: [[-36, -62, -44, -8], [36, -62, 38, -8]] },
  squat: { head: [0, -180], shoulder: [0, -142], hip: [0, -78], arms: [[-42, -122, -62, -154], [42, -122, 62, -154]], legs: [[-54, -62, -46, -8], [54, -62, 40, -8]] },
  sprint: { head: [30, -226], shoulder: [18, -188], hip: [0, -126], arms: [[42, -156, 74, -180], [-22, -166, -14, -130]], legs: [[-30, -74, -88, -72], [54, -100, 48, -38]] },
  arabesque: { head: [34, -220], shoulder: [20, -184], hip: [0, -124], arms: [[58, -204, 94, -232], [-20, -178, -62, -182]], legs: [[-60, -126, -120, -140], [2, -64, 0, -8]] },
  plie: { head: [0, -200], shoulder: [0, -162], hip: [0, -98], arms: [[-40, -140, -80, -142], [42, -196, 14, -240]], legs: [[-50, -66, -40, -8], [50, -66, 34, -8]] },
} as const satisfies Record<string, Pose>;

/**
 * The window layouts are functions, so only the chosen one is built. Plants come last and stand in
 * front of the wall.
 */
const studio = (s: Scene): Art => [
  room(s, 296),
  s.pick([
    () => every(-450, 450, 150, (x) => at(x, 150, windowView(s, 104, 200))),
    () => [-360, 0, 360].map((x) => at(x, 145, windowView(s, 280, 190))),
    () => [
      glow(0, 160, 175),
      circle(0, 160, 118, lighten(s.second, 0.35)),
      bothSides(at(330, 150, windowView(s, 150, 180))),
    ],
  ])(),
  bothSides(at(186, 312, plant(s), 0.9)),
];

const darkStudio = (s: Scene): Art => {
  const neon = lighten(s.pick([s.accent, s.second]), 0.25);
  // The options are all plain path strings rather than art, because the chosen one is stroked
  // twice below. In the zigzag, one repeat advances 180, so six cover the 1080 from -540 to 540.
  const tubes = s.pick([
    every(-480, 480, 120, (x) => `M${x} 30V250`).join(''),
    [50, 110].map((y) => `M-540 ${y}${'l90 50l90-50'.repeat(6)}`).join(''),
    [110, 170, 300, 430].map((radius) => `M${-radius} 290V190a${radius} ${radius} 0 0 1 ${2 * radius} 0V290`).join(''),
  ]);
  // A faint stroke of 18 under a solid one of 4 makes the tube appear to glow. Both must use the
  // same path.
  return [
    band(-60, mix(s.deep, s.accent, 0.12)),
    fade(0.2, line(tubes, neon, 18)),
    line(tubes, neon, 4),
    glow(0, 200, 190, neon),
    band(296, mix(s.deep, CREAM, 0.22)),
    fade(0.3, oval(0, 368, 190, 30, neon)),
  ];
};

/** One person in front, and classmates toward the edges. */
const inClass = (member: () => Art, scale = 1.15): Art => [
  at(-330, 340, member(), 0.85),
  at(330, 340, member(), 0.85),
  at(0, 366, member(), scale),
];

export const yoga: Composition = (s) => {
  // Scale travels with the pose so that low poses still fill the picture: the lotus head at -130
  // times 1.6 gives -208, while the tree's raised hands at -268 times 1.15 give about -308.
  const [pose, scale] = s.pick([
    [POSES.warrior, 1.35],
    [POSES.tree, 1.15],
    [POSES.downwardDog, 1.4],
    [POSES.lotus, 1.6],
  ] as const);
  const lakeside = () => [
    sky(s),
    hills(s, 240, 110, s.light.haze),
    water(s, 238, 310),
    band(300, s.lit(s.wood)),
    fade(0.12, rows(316, 460, 22, INK, 2)),
  ];
  // The scale affects the front figure alone; the two classmates keep 0.85. The mat comes before
  // the person so that it lies underneath.
  return [
    s.chance(0.3) ? lakeside() : studio(s),
    inClass(() => [shape('M-104-14H104L122 12H-122z', s.accent), person(s, pose)], scale),
  ];
};

export const pilates: Composition = (s) => {
  const pose = s.pick([POSES.teaser, POSES.kneeling, POSES.plank]);
  const frame = s.pick([lighten(s.wood, 0.6), INK]);
  // The padded top is at -55. Poses are placed at -52, so a foot or knee joint at -8 ends up at
  // -60, just above the pad.
  const reformer = [
    shadow(0, 0, 150, 8),
    line('M-122 0V-30M122 0V-30', frame, 12),
    line('M132-36V-128M-128-40L-112-84h-14', STEEL, 6),
    line('M132-122L60-54M-130-44H-70', INK, 2),
    rect(-142, -42, 284, 18, frame, 5),
    rect(-112, -55, 200, 14, s.deep, 6),
  ];
  return [studio(s), inClass(() => [reformer, at(0, -52, person(s, pose))], 1.15)];
};

export const cycling: Composition = (s) => {
  // Shares its origin with the riding pose. The pedal hub at (-8, -52) lies midway between the
  // feet at (12, -70) and (-22, -34), and the saddle at -130 is just under the hip at -146. Moving
  // one without the other separates rider and bike.
  const bike = [
    shadow(0, 0, 110),
    circle(62, -54, 44, INK),
    hoop(62, -54, 36, s.accent, 6),
    line('M-80-3H104M-60-3L-8-52L-36-126M-8-52L56-108M88-3L62-54L52-148', CREAM, 10),
    line('M-56-130H-18M48-150H84L96-168', INK, 9),
    circle(-8, -52, 17, STEEL),
  ];
  return [s.chance(0.7) ? darkStudio(s) : studio(s), inClass(() => [bike, person(s, POSES.riding)], 1.25)];
};

export const boxing: Composition = (s) => {
  // Red is listed twice and so has two chances in three.
  const gloves = s.pick([RED, RED, s.second]);
  // Each arm is elbow x, elbow y, hand x, hand y, and the first two are skipped. The hand at (96,
  // -184) gets a glove centered at 99 with the cuff from 80 to 86. Gloves follow the person so
  // that they cover the hands.
  const boxer = () => [
    shadow(-6, 0, 70),
    person(s, POSES.jab),
    POSES.jab.arms.map(([, , x, y]) => [oval(x + 3, y, 18, 15, gloves), rect(x - 16, y - 9, 6, 18, WHITE, 2)]),
  ];
  // Measured from the floor like the boxer, although it hangs: the bag ends at -70 and its rope
  // runs up to -460.
  const bag = [
    line('M0-460V-250M-24-226L0-254L24-226', STEEL, 3),
    rect(-32, -230, 64, 160, s.accent, 18),
    rect(-32, -172, 64, 30, CREAM),
    fade(0.16, rect(12, -226, 20, 152, INK, 10)),
  ];
  const ring = [
    band(318, CREAM),
    [190, 232, 274].map((y, index) => band(y, cycle([RED, WHITE, s.second], index), y + 6)),
    bothSides(rect(176, 170, 20, 156, s.accent, 7)),
  ];
  const backdrop = s.chance()
    ? darkStudio(s)
    : [room(s), every(-450, 450, 180, (x) => at(x, 90, windowView(s, 130, 90)))];
  // For sparring, the second boxer is placed on the left and then mirrored as a whole, which both
  // moves him to 118 and turns him to face the first.
  if (s.chance(0.35)) return [backdrop, ring, at(-108, 372, boxer(), 1.1), mirror(at(-118, 362, boxer(), 0.98))];
  // The punch is meant to land. The lead glove reaches about x 80 (-66 + 1.25 × 117) and the bag's
  // left edge is near 66 (104 - 1.2 × 32), so they overlap, with the glove drawn on top. Recheck
  // this when changing a position or scale.
  return [
    backdrop,
    [-420, -280, 290, 430].map((x) => at(x, 310, bag, 0.8)),
    at(104, 370, bag, 1.2),
    at(-66, 370, boxer(), 1.25),
  ];
};

export const strength: Composition = (s) => {
  const pose = s.pick([POSES.press, POSES.squat]);
  // Centered on its own origin, so it can be placed directly at the height of the hands.
  const barbell = [
    line('M-128 0H128', STEEL, 6),
    bothSides([rect(84, -38, 16, 76, INK, 5), rect(101, -29, 13, 58, s.accent, 4)]),
  ];
  const kettlebell = (color: string) => [hoop(0, -36, 12, INK, 6), circle(0, -18, 19, color)];
  const rack = [
    line('M-84 0V-96M84 0V-96M-84-40H84M-84-88H84', STEEL, 5),
    [-52, -100].map((y) =>
      every(-56, 56, 56, (x) => [
        line(`M${x - 14} ${y}h28`, STEEL, 5),
        line(`M${x - 16} ${y - 6}v12M${x + 16} ${y - 6}v12`, INK, 10),
      ]),
    ),
  ];
  // The bar sits at the hand height of the pose, -154 for the squat and -246 for the press. It is
  // drawn behind the squatting body but in front of the pressing one. The tests compare object
  // identity, so the pose must remain the very entry from the table, not a copy.
  return [
    s.chance(0.35) ? darkStudio(s) : studio(s),
    bothSides([at(310, 335, rack), at(450, 320, circle(0, 0, 36, s.second))]),
    at(-132, 376, kettlebell(s.second)),
    at(136, 380, kettlebell(s.deep), 1.15),
    at(
      0,
      368,
      [
        shadow(0, 0, 80),
        pose === POSES.squat && at(0, -154, barbell),
        person(s, pose),
        pose === POSES.press && at(0, -246, barbell),
      ],
      pose === POSES.press ? 1.15 : 1.3,
    ),
  ];
};

export const running: Composition = (s) => {
  const runner = () => [shadow(0, 0, 54), person(s, POSES.sprint)];
  // The track starts at 300 and is drawn after the scenery, covering the feet of trees placed at
  // 305. The front runner comes last and is larger.
  return [
    sky(s),
    s.pick([
      () => [skyline(s, 250, 160, s.light.haze), water(s, 248, 310)],
      () => [
        hills(s, 250, 100, s.light.haze),
        hills(s, 300, 50, s.lit(GREENS[3])),
        every(-500, 500, 165, (x) => at(x, 305, tree(s), s.range(0.7, 1))),
      ],
    ])(),
    band(300, s.lit(s.pick(['#C9664A', '#DCC29A', '#5F86A8']))),
    fade(0.7, rows(308, 460, 38, CREAM, 3)),
    [-350, -105, 320].map((x) => at(x, 335, runner(), 0.85)),
    at(45, 380, runner(), 1.2),
  ];
};

export const barre: Composition = (s) => {
  const pose = s.pick([POSES.arabesque, POSES.plie]);
  // Built once and repeated. Panes are 168 wide at a spacing of 180, which leaves 12 between them.
  const pane = [
    rect(-84, 40, 168, 246, CREAM, 4),
    rect(-79, 45, 158, 236, mix('#DCE8E6', s.wall, 0.6)),
    fade(0.4, shape('M-79 170L30 45H66L-79 210z', WHITE)),
  ];
  // The rails go in before the class, so the dancers stand in front of them, with the wall or
  // studio behind.
  return [
    s.chance(0.4) ? [room(s), every(-360, 360, 180, (x) => at(x, 0, pane))] : studio(s),
    line(every(-450, 450, 180, (x) => `M${x} 200V304`).join(''), BRASS, 5),
    line('M-540 198H540M-540 232H540', darken(s.wood), 7),
    inClass(() => [shadow(0, 0, 56), person(s, pose)], 1.25),
  ];
};

export const spa: Composition = (s) => {
  // The base stays at y 0, and glow and flame are offset from the height, so a candle of any
  // height stands on the surface with its flame 2 above the wax.
  const candle = (height: number) => [
    glow(0, -height - 10, 34),
    rect(-16, -height, 32, height, CREAM, 5),
    shape(`M0 ${-height - 22}q12 18 0 20q-12-2 0-20`, '#F2A53A'),
  ];
  // The spiral is made of half circles with growing radii: 5, 12 and 19 carry the end point to x
  // 10, -14 and 24 before the last arc runs out toward the edge.
  const towel = (x: number, y: number, color: string) =>
    at(x, y, [
      circle(0, 0, 34, color),
      line('M0 0a5 5 0 0 1 10 0a12 12 0 0 1-24 0a19 19 0 0 1 38 0a25 25 0 0 1-30 24', darken(color, 0.2), 2.5),
    ]);
  // Outer petals come first and the upright one last, so the middle lies on top. Lightness rises
  // with the index, from 0 to 0.48. All petals turn around their shared base at the origin.
  const lotus = [-70, 70, -36, 36, 0].map((degrees, index) =>
    at(0, 0, shape('M0 0Q-26-28 0-56Q26-28 0 0z', lighten('#E47F94', index * 0.12)), 1, degrees),
  );
  // Spacing shrinks along with the stones. Centers fall at -20, -58, -92, -122 and -148, and the
  // half heights drop from 24 to 16, so neighbors overlap by a constant 8 and the pile shows no
  // gaps.
  const stones = times(5, (index) =>
    oval(
      s.int(-5, 5),
      -20 - index * (40 - index * 2),
      84 - index * 14,
      24 - index * 2,
      lighten('#46424E', index * 0.09),
    ),
  );
  // The stalk is 14 wide, so its middle is x + 7, and leaves at x - 22 or x + 36 lie 29 to either
  // side of it. The random start keeps the joints of different stalks from lining up.
  const bamboo = (x: number) => [
    rect(x, -60, 14, 350, GREENS[1]),
    every(s.int(0, 50), 260, 70, (y) => [
      rect(x - 2, y, 18, 4, GREENS[2], 2),
      at(x + s.pick([-22, 36]), y - 10, leaf(GREENS[0]), 1.6, s.int(-40, 40)),
    ]),
  ];
  // Foam is drawn first so that the rim and tub hide its lower part, leaving bubbles above the
  // edge.
  const tub = [
    at(0, -100, dots(s.spread(22, -104, -22, 104, 4), WHITE, 36)),
    line('M-78 0L-70-26M78 0L70-26M122-100V-170q0-24-26-18v12', BRASS, 8),
    shape('M-130-100H130Q126-14 70-14H-70Q-126-14-130-100z', s.accent),
    rect(-138, -106, 276, 14, CREAM, 7),
    rect(-84, -108, 46, 62, WHITE, 4),
  ];
  // All the options are built before one is picked. Towels have radius 34, so centers at -34 rest
  // on the surface, and the third at (0, -94) is about 69 from the lower two, just touching them.
  const subject = s.pick<Art>([
    [at(-20, 0, stones, 1.15), at(92, 12, lotus, 1.1), at(-132, 10, candle(44))],
    [
      at(-34, 0, [towel(-35, -34, WHITE), towel(35, -34, s.accent), towel(0, -94, CREAM)], 1.4),
      at(108, 0, candle(84), 1.2),
      at(70, 20, lotus),
    ],
    [tub, at(-130, 22, candle(30))],
  ]);
  // The bamboo function is passed straight to map, which also supplies an index; a second
  // parameter added to it would silently receive that number.
  return [
    counterTop(s),
    circle(0, 170, 130, lighten(s.wall, 0.35)),
    [-430, -380, -200, -165, 170, 215, 400].map(bamboo),
    bothSides([at(290, 335, candle(60)), at(335, 345, candle(36))]),
    at(0, 350, [shadow(0, 0, 140, 12), subject]),
  ];
};
