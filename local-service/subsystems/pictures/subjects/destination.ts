/*
 * Paints travel scenes: a city, a beach, mountains, an old town and a desert. Each composition
 * settles the choices that its parts must share, such as season, rock color or roof tile, and then
 * lists the layers from the sky forward, so that near things cover the feet of far ones. Cities
 * and old towns first ask `famousCity` for a picture of their own and use the generic scene only
 * without one. Colors mixed with the haze of the light push things into the distance.
 */
import { CREAM, darken, GREENS, INK, LAMP, lighten, mix, RED, WHITE } from '../toolkit/colors.ts';
import { FACADES, facade, hills, lounger, palm, parasol, pine, sky, skyline, water } from '../toolkit/outdoors.ts';
import { person, STANDING } from '../toolkit/people.ts';
import { type Composition, cycle } from '../toolkit/scene.ts';
import { type Art, arch, at, band, circle, every, line, rect, shadow, shape } from '../toolkit/shapes.ts';
import { bridge, capitol, cityLights, famousCity, ferrisWheel, needle, spire } from './landmarks.ts';

const sailboat = (color: string): Art => [
  shape('M-28-8H30L20 2H-20z', color),
  shape('M0-12V-68L28-12zM-4-12V-54L-24-12z', WHITE),
];

export const city: Composition = (s) => {
  const known = famousCity(s);
  if (known) return known;
  // One tone for the nearer skyline and the quay, leaning toward the haze so that both belong to
  // the same light.
  const tone = s.lit(mix(s.deep, s.light.haze, 0.25));
  const landmark = s.pick([spire, needle, ferrisWheel, bridge, capitol])(s);
  // The landmark stands at 298, on the quay band that runs from 296 to 304 and hides where the
  // buildings meet the water.
  return [
    sky(s),
    skyline(s, 300, 220, s.light.haze),
    skyline(s, 300, 135, mix(tone, s.light.haze, 0.4), cityLights(s)),
    water(s, 300),
    band(296, darken(tone), 304),
    at(s.int(-40, 40), 298, landmark),
    [-320, s.int(-130, 130), 360].map((x) => at(x, s.int(350, 376), sailboat(s.accent), 0.75)),
  ];
};

export const beach: Composition = (s) => {
  // Kept as one string because foam and sand must follow the same curve, and its height is random.
  // The foam is an 18 wide stroke along it; the sand, the same path closed at the bottom, is
  // painted afterwards and leaves just the seaward half of the foam.
  const shore = `M-540 310Q-300 270-80 ${s.int(280, 300)}T540 262`;
  const surfboard = (color: string) => [shape('M-13 0Q-30-80 0-136Q30-80 13 0z', color), line('M0-4V-126', CREAM, 4)];
  const hut = (color: string) => [
    shape('M-36 0V-70L0-100L36-70V0z', s.lit(color)),
    line('M-42-66L0-102L42-66', WHITE, 7),
    rect(-13, -54, 26, 54, CREAM),
  ];
  return [
    sky(s, 210),
    at(s.pick([-190, 200]), 202, shape('M-190 0Q-90-30-40-62Q0-80 50-44T190 0z', s.light.haze)),
    water(s, 200, 330),
    at(s.int(-60, 60), 228, sailboat(s.accent), 0.6),
    line(shore, WHITE, 18),
    shape(`${shore}V460H-540z`, s.lit('#F4DDAA')),
    [-440, -310, -140, 330, 420].map((x) => at(x, s.int(350, 380), palm(s), s.range(1, 1.3))),
    at(
      48,
      362,
      s.pick<Art>([
        [at(20, 0, parasol(s.accent), 0.95, -8), lounger(s.deep)],
        [s.accent, s.second, s.deep].map((color, index) => at(index * 44 - 30, 0, surfboard(color), 1, index * 8 - 8)),
        [s.accent, s.deep, s.second].map((color, index) => at(index * 84 - 70, -6, hut(color))),
      ]),
    ),
  ];
};

export const mountains: Composition = (s) => {
  // Decided once, since ground, hills, water, gondola and shelter all depend on it.
  const isWinter = s.chance(0.35);
  // The shaded side and the snow repeat points of the first outline, so a change to the silhouette
  // has to be made in all three paths.
  const peak = (color: string) => [
    shape('M-200 0L-70-140L-48-132L0-200L60-124L80-130L200 0z', color),
    shape('M0-200L60-124L80-130L200 0H40L-8-70L14-126z', darken(color, 0.2)),
    shape('M0-200L-46-135L-20-146L-4-122L16-146L52-134z', s.lit(WHITE)),
  ];
  const ground = s.lit(isWinter ? '#F2F2F4' : s.pick(['#86AE62', '#C9A84E']));
  const cabin = [
    shape('M-50 0L0-88L50 0z', s.lit('#A8623C')),
    line('M-54 0L0-92L54 0', s.lit(s.deep), 8),
    shape('M-20-8L0-52L20-8z', LAMP),
  ];
  const tent = [
    shape('M-50 0L-14-58H34L70 0z', s.accent),
    shape('M-50 0L-14-58L22 0z', lighten(s.accent)),
    shape('M-28 0L-14-40L0 0z', INK),
  ];
  // The cable falls 180 over a width of 1080, so at x 60 it is at 200 - 180 * 600 / 1080 = 100,
  // exactly where the hanger starts. Moving the cable means moving the hanger and cabin too.
  const gondola = [
    line('M-540 200L540 20M60 100v24', INK, 2.5),
    rect(38, 122, 44, 42, RED, 10),
    rect(44, 129, 32, 15, LAMP, 3),
  ];
  // The list of pines leaves a gap from -136 to 130. The cabin or tent stands there, between -50
  // and 30, so the trees painted after it don't hide it.
  return [
    sky(s),
    [-430, -190, 200, 440].map((x) => at(x + s.int(-30, 30), 290, peak(s.light.haze), s.range(0.75, 1))),
    at(s.int(-50, 50), 290, peak(mix(s.light.haze, s.deep, 0.45)), s.range(1.05, 1.25)),
    hills(s, 290, 40, isWinter ? darken(ground, 0.1) : s.lit(GREENS[0])),
    !isWinter && water(s, 288),
    hills(s, 356, 26, ground),
    isWinter && gondola,
    at(s.int(-50, 30), 366, isWinter ? cabin : s.pick([cabin, tent])),
    [-480, -420, -330, -250, -180, -136, 130, 178, 270, 380, 450].map((x) =>
      at(x, s.int(365, 395), pine(s.lit(s.pick([GREENS[0], GREENS[2]]))), s.range(0.9, 1.4)),
    ),
  ];
};

export const oldTown: Composition = (s) => {
  const known = famousCity(s);
  if (known) return known;
  const tile = s.lit('#B9553A');
  // Drawn upward from y 0 so that either kind of town can place it: behind the row of houses at
  // full size, or on top of the hill at 0.75.
  const tower = [
    rect(-26, -230, 52, 230, s.lit('#EBD6AE')),
    shape('M-32-228L0-290L32-228z', tile),
    circle(0, -196, 15, WHITE),
    line('M0-206V-196L7-192', INK, 2),
    arch(-8, -166, 16, 30, s.lit(s.deep)),
  ];
  // Half of the towns are a row of gabled houses along the water; the others climb a hill.
  if (s.chance()) {
    const gable = (color: string) =>
      s.pick([
        shape('M-44 1L0-52L44 1z', tile),
        shape('M-42 1v-16h14v-16h14v-16h28v16h14v16h14V1z', s.lit(color)),
        shape('M-42 1Q-20-6-20-30a20 20 0 0 1 40 0Q20-6 42 1z', s.lit(color)),
      ]);
    const colors = s.shuffle(FACADES);
    // The step equals the width of a facade, 86, so the houses stand wall to wall. The gable sits
    // 4 above the top of its own facade and so follows the random height; colors start over when
    // the shuffled list runs out.
    const houses = every(-516, 516, 86, (x, index) => {
      const [height, color] = [s.int(140, 200), cycle(colors, index)];
      return at(x, 300, [facade(s, 86, height, color), at(0, -height - 4, gable(color))]);
    });
    return [
      sky(s),
      at(s.int(-100, 100), 310, tower),
      houses,
      water(s, 306),
      band(298, s.lit('#9A8878'), 312),
      at(s.int(-70, 70), 362, [
        at(0, -8, person(s, STANDING), 0.3),
        shape('M-84-26Q-50-6 0-8T84-26Q66 10 0 10T-84-26z', s.deep),
      ]),
    ];
  }
  // Drawn once for the whole village, so white and colored cottages never mix.
  const isWhitewashed = s.chance(0.4);
  const cottage = () => {
    const color = s.lit(isWhitewashed ? WHITE : s.pick(FACADES));
    // In a white village about three in ten cottages get a dome; for the rest `roof` is `false`,
    // which leaves them flat.
    const roof = isWhitewashed
      ? s.chance(0.3) && shape('M-24-60a24 26 0 0 1 48 0z', s.lit('#2F62B4'))
      : shape('M-38-58L-26-76H26L38-58z', tile);
    return [
      rect(-33, -60, 66, 90, color),
      rect(19, -60, 14, 90, darken(color, 0.14)),
      roof,
      arch(-22, -46, 11, 20, s.light.glass),
      arch(-1, -46, 11, 20, s.light.glass),
    ];
  };
  // Four rows, 42 apart and each wider than the one above, follow the slope. Walls reach 30 below
  // a cottage's own origin, so the next row covers them, and the water, painted later, covers
  // those of the last row.
  return [
    sky(s),
    hills(s, 270, 110, s.light.haze),
    shape('M-480 340Q-160 170 0 160T480 340z', s.lit(GREENS[1])),
    at(s.int(-40, 40), 250, tower, 0.75),
    [70, 140, 245, 350].map((half, tier) =>
      every(-half, half, 70, (x) => at(x + s.int(-6, 6), 200 + tier * 42 + s.int(-8, 8), cottage())),
    ),
    water(s, 340),
    at(s.int(-120, 120), 378, sailboat(s.accent), 0.8),
  ];
};

export const desert: Composition = (s) => {
  // Shared by the near rock shapes and, mixed with haze, by the far mesas, so that the landscape
  // looks like one kind of stone.
  const rock = s.lit(s.pick(['#C4623C', '#B9704E', '#D27E48']));
  const mesa = (color: string) => [
    shape('M-130 0L-72-52L-64-140H-20L-14-126H30L36-150H56L66-54L130 0z', color),
    shape('M36-150H56L66-54L130 0H50L30-56z', darken(color)),
    line('M-66-100H28M-70-70H26', darken(color, 0.1), 4),
  ];
  const stoneArch = shape('M-150 0L-116-130Q-90-200 10-196T120-120L156 0H76Q74-136 0-140T-74 0z', rock);
  const cactus = [
    shadow(0, 0, 30),
    line('M0-8V-140', s.lit(GREENS[0]), 24),
    line('M0-58H-22Q-34-58-34-72V-104M0-78H22Q34-78 34-90V-120', s.lit(GREENS[0]), 16),
    line('M-3-10V-140', s.lit(GREENS[3]), 2),
  ];
  // The envelope comes after the ropes and the inner stripe after the envelope, each covering the
  // ends of what lies beneath.
  const balloon = [
    line('M-14 40L-7 60H7L14 40', INK, 1.5),
    rect(-8, 58, 16, 12, '#7A543A', 2),
    shape('M-14 42C-78-20-36-52 0-52S78-20 14 42z', s.accent),
    shape('M-6 42C-32-20-16-52 0-52S32-20 6 42z', CREAM),
  ];
  // The dunes at 330 and 385 come after the centerpiece and bury its base. Cacti alternate between
  // large at even indexes and small at odd ones, which gives depth along a single ground line.
  return [
    sky(s),
    [-400, -170, 210, 430].map((x) => at(x, 280, mesa(mix(rock, s.light.haze, 0.6)), s.range(0.5, 0.9))),
    band(276, s.lit('#E2AA6A')),
    s.pick<Art>([
      at(-20, 300, mesa(rock), 1.25),
      at(-10, 304, stoneArch),
      [hills(s, 290, 90, s.lit('#DE9C5A')), at(-50, 120, balloon, 1.25), at(70, 90, balloon, 0.6)],
    ]),
    hills(s, 330, 40, s.lit('#EEC080')),
    hills(s, 385, 40, s.lit('#D9955A')),
    [-380, -140, 125, 330].map((x, index) => at(x, 378, cactus, index % 2 ? s.range(0.5, 0.7) : s.range(1, 1.3))),
  ];
};
