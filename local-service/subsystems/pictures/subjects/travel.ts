/*
 * Composes pictures of flights, an airport lounge and a helicopter. Views are layered from far to
 * near: the sky, then land, water or clouds, then the craft, and last whatever frames the view,
 * such as the cabin wall or the lounge's window bars. One airliner drawing, colored by its
 * argument, serves both the open sky and the view from the lounge.
 */
import { BRASS, CREAM, darken, GREENS, INK, LAMP, lighten, mix, STEEL, WHITE } from '../toolkit/colors.ts';
import { pendants, plant, rug, sofa, stemGlass, suitcase } from '../toolkit/indoors.ts';
import { hills, sky, skyline, water } from '../toolkit/outdoors.ts';
import { type Composition, oneOf, type Scene } from '../toolkit/scene.ts';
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
  oval,
  type Point,
  rect,
  shape,
} from '../toolkit/shapes.ts';

/**
 * The nose points right. The far wing comes first and is darker, so the fuselage covers its root;
 * the near wing and the engine come last.
 */
const airliner = (livery: string): Art => [
  shape('M-6-14L-50-66H-30L50-14z', darken(WHITE, 0.22)),
  shape('M-146-16L-166-82H-140L-92-18z', livery),
  shape('M-156-20H104Q150-16 164 8Q160 22 116 22H-76Q-126 14-156-20z', WHITE),
  shape('M-110 11H163Q156 22 116 22H-76z', livery),
  dots(
    every(-84, 100, 14, (x): Point => [x, -5]),
    '#3F5878',
    6,
  ),
  shape('M122-9H139L151 1H122z', '#3F5878'),
  shape('M-20 8L-74 78H-48L50 8zM-136-10L-166 14H-148L-108-8z', darken(WHITE, 0.12)),
  rect(-8, 30, 46, 22, livery, 10),
];

/**
 * The smallest puff is 76 units across and they stand 64 apart, so neighbors overlap. The band
 * fills in below them.
 */
const cloudBank = (s: Scene, y: number, color: string): Art => [
  every(-540, 540, 64, (x) => circle(x, y + s.int(0, 24), s.int(38, 62), color)),
  band(y + 20, color),
];

/**
 * A negative angle tips the nose upward, and the trails turn with the plane because they share its
 * group.
 */
const inFlight: Composition = (s) => [
  sky(s, 380),
  s.pick([
    () => [cloudBank(s, 335, mix(s.light.horizon, WHITE, 0.45)), cloudBank(s, 395, s.lit(WHITE))],
    () => [hills(s, 340, 30, s.light.haze), water(s, 338)],
    () => [hills(s, 340, 80, s.light.haze), hills(s, 390, 60, s.lit(GREENS[1]))],
  ])(),
  at(
    4,
    190,
    [fade(0.5, line('M-90 40H-520M-180 0H-480', WHITE, 5)), airliner(s.pick([s.accent, s.deep]))],
    0.92,
    -s.int(4, 18),
  ),
];

const windowSeat: Composition = (s) => {
  // A half circle, a straight side of 70 and a second half circle, centered on y 200. With half at
  // 104 it spans y 61 to 339.
  const porthole = (x: number, half: number) =>
    `M${x - half} 165a${half} ${half} 0 0 1 ${2 * half} 0v70a${half} ${half} 0 0 1 ${-2 * half} 0z`;
  const portholes = (half: number) => [-320, 0, 320].map((x) => porthole(x, half)).join('');
  // The even-odd rule turns the porthole outlines into holes in the wall panel, so the wall must
  // follow the view it reveals. The white rim is 16 wide on a radius of 110, covering 102 to 118
  // and thus the cut edge at 104.
  return [
    sky(s, 280),
    cloudBank(s, 290, mix(s.light.horizon, WHITE, 0.6)),
    shape('M-120 250L62 204L74 206L-120 320z', darken(STEEL, 0.2)),
    shape('M58 206L78 166H88L74 206z', s.accent),
    `<path d="M-540-60H540V460H-540z${portholes(104)}" fill="${lighten(s.wall, 0.35)}" fill-rule="evenodd"/>`,
    line(portholes(110), WHITE, 16),
    line(portholes(122), darken(s.wall, 0.05), 4),
  ];
};

/**
 * Listing inFlight twice gives it two of the three entries.
 */
export const plane = oneOf(inFlight, inFlight, windowSeat);

/**
 * Everything outside comes before the bars, ceiling and floor that cover its edges. The parked
 * plane's legs reach about y 238, just past the top of the apron at 234.
 */
export const lounge: Composition = (s) => [
  sky(s, 250),
  hills(s, 236, 30, s.light.haze),
  band(234, s.lit('#A9A8B0')),
  s.pick([
    at(10, 130, airliner(s.accent), 0.7, -14),
    at(0, 196, [line('M-10 20V50M110 20V50', INK, 7), airliner(s.accent)], 0.85),
  ]),
  at(-300, 236, [rect(-10, -110, 20, 110, s.lit(CREAM)), shape('M-30-140H30L20-108H-20z', s.deep)]),
  line(every(-450, 450, 300, (x) => `M${x} -60V280`).join(''), s.deep, 8),
  band(-60, s.deep, 30),
  band(270, s.deep),
  band(284, mix(s.wall, s.wood, 0.4)),
  pendants(s, 58, 220),
  at(0, 364, rug(s, 200)),
  bothSides([at(104, 362, sofa(s, 110)), at(360, 350, sofa(s, 190, s.deep)), at(215, 325, plant(s))]),
  at(0, 366, [line('M0 0V-54M-16 0H16M-28-56H28', BRASS, 5), at(0, -58, stemGlass('#F0D27A'), 0.8)]),
  at(170, 392, suitcase(s.second), 0.9),
];

export const helicopter: Composition = (s) => {
  const paint = s.pick([s.accent, s.deep, INK]);
  const craft = [
    line('M-24 40L-32 66M54 40L60 66M-62 68H92l14-10M10-44V-68', INK, 5),
    shape('M-40-26L-150-18L-166-56H-180L-168 2L-40 22z', paint),
    fade(0.4, circle(-166, -12, 26, WHITE)),
    shape('M-60-6Q-58-48 10-48Q96-46 116 12Q118 46 60 46H-6Q-58 40-60-6z', paint),
    shape('M44-36Q90-28 104 10H44zM-18-34H34V10H-18z', '#C4E2EA'),
    line('M-48 22H110', CREAM, 5),
    fade(0.35, oval(10, -70, 160, 9, WHITE)),
    line('M-130-72L150-68', INK, 4),
  ];
  return [
    sky(s),
    skyline(s, 345, 150, s.light.haze),
    skyline(s, 345, 85, darken(s.light.haze, 0.25), LAMP),
    water(s, 344),
    at(16, 160, craft, 0.92, s.int(0, 9)),
  ];
};
