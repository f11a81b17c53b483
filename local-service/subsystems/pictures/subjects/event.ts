/*
 * Composes scenes of public events: a concert, a stage show, a sports ground, a party and an
 * exhibition. Each composition first builds its props around local origins, then returns a list
 * running from backdrop to foreground, where later art covers earlier art. Many joins rely on that
 * order, with a floor, stand or curtain drawn late to hide the loose ends behind it. Props held as
 * values repeat identically, while props held as functions make fresh random choices on each call.
 * Light beams are shared by the concert and the party.
 */
import { BRASS, BRIGHTS, CREAM, darken, INK, LAMP, lighten, mix, RED, SKINS, STEEL, WHITE } from '../toolkit/colors.ts';
import { ornament, painting, room } from '../toolkit/indoors.ts';
import { bunting, hills, sky, skyline, stringLights } from '../toolkit/outdoors.ts';
import { CHEERING, crowd, person, STANDING, WALKING } from '../toolkit/people.ts';
import { type Composition, cycle, type Scene } from '../toolkit/scene.ts';
import {
  type Art,
  around,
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
  type Point,
  rect,
  rows,
  shadow,
  shape,
  stretch,
} from '../toolkit/shapes.ts';

/**
 * Colors wrap around when there are more beams than entries, so with three colors the fourth beam
 * repeats the first. The lamp sits on the local origin, which makes the random tilt of up to 26
 * degrees swing the beam from its lamp.
 */
const beams = (s: Scene, colors: readonly string[]): Art =>
  every(-480, 480, 120, (x, index) =>
    at(
      x,
      14,
      [
        fade(0.24, shape('M-6 0H6L70 380H-70z', cycle(colors, index))),
        circle(0, 0, 11, lighten(cycle(colors, index), 0.6)),
      ],
      1,
      s.int(-26, 26),
    ),
  );

/**
 * The piece is centered on its own origin so that it turns in place. Angles up to 180 are enough,
 * because a rectangle looks the same after half a turn.
 */
const confetti = (s: Scene): Art =>
  s
    .spread(60, -520, 0, 520, 260)
    .map(([x, y]) => at(x, y, rect(-4, -2, 8, 4, lighten(s.pick(BRIGHTS))), 1, s.int(0, 180)));

export const concert: Composition = (s) => {
  // The neck is drawn before the body circles, which cover its inner end, and the whole instrument
  // comes after the person to lie across the chest.
  const guitarist = () => [
    person(s, STANDING),
    at(
      0,
      -128,
      [line('M0 0H84', '#5A3A28', 7), circle(-10, 0, 24, s.second), circle(16, 0, 18, s.second), circle(10, 0, 7, INK)],
      1,
      -28,
    ),
  ];
  // The stands stop at -96 and -84, just below the brass strokes at -98 and -86, so a change of
  // height has to be made in both lines.
  const drums = [
    line('M-54 0V-96M54 0V-84', STEEL, 3),
    line('M-76-98H-32M34-86H76', BRASS, 5),
    bothSides(rect(4, -92, 34, 24, s.accent, 4)),
    circle(0, -36, 36, s.accent),
    circle(0, -36, 29, CREAM),
  ];
  const speaker = [rect(-36, -130, 72, 130, INK, 5), hoop(0, -40, 22, '#5E5A68', 6), hoop(0, -98, 14, '#5E5A68', 5)];
  // The stage band at 296 follows the backdrop and beams to cut them off. Beams reach down to 394
  // when upright, and the bars end between 300 and 430, so no bar stops short above the stage. The
  // second crowd is lower and larger than the first and reads as nearer.
  return [
    band(-60, darken(s.deep, 0.25)),
    glow(0, 190, 230, s.accent),
    s.pick<Art>([
      circle(0, 180, 112, s.accent),
      every(-190, 170, 24, (x) => rect(x, s.int(70, 200), 17, 230, s.accent, 4)),
      [70, 110, 150].map((radius) => hoop(0, 200, radius, s.second, 6)),
    ]),
    beams(s, [s.second, LAMP, s.accent]),
    band(296, mix(s.deep, s.wood, 0.4)),
    bothSides(at(300, 300, speaker)),
    at(116, 302, drums, 0.85),
    at(-112, 304, guitarist(), 0.7),
    at(0, 310, [line('M34 0V-206l-8-8', STEEL, 4), person(s, CHEERING, CREAM)], 0.85),
    crowd(s, 338, darken(s.deep, 0.5), 0.8, 0.5),
    crowd(s, 376, '#191522', 1.05, 0.2),
  ];
};

export const theater: Composition = (s) => {
  // The repeated red gives that color two chances in five. Curtain, valance and seats all derive
  // from this one value, so they match.
  const velvet = s.pick(['#A82A36', '#A82A36', '#7A2448', '#1F5F5C', '#2F3F86']);
  // Drawn for the right half and mirrored later. The pleats are joined into a single path, such as
  // M220-60V306M256-60V306, and stroked in one go.
  const curtain = [
    shape('M50-60Q70 130 160 200Q136 260 140 310H540V-60z', velvet),
    line('M90-40Q110 120 176 196M140-40Q150 110 190 190M176 214Q160 260 164 306', darken(velvet, 0.3), 5),
    line(every(220, 520, 36, (x) => `M${x}-60V306`).join(''), darken(velvet, 0.3), 8),
    line('M158 202l44-6', BRASS, 9),
  ];
  // Only the chosen cast is built, because the options are functions. In the pair, mirroring the
  // figure placed at -42 moves it to 42 and turns it toward its partner.
  const cast = s.pick([
    () => at(0, 304, person(s, CHEERING), 0.72),
    () => [at(-42, 304, person(s, STANDING), 0.68), mirror(at(-42, 304, person(s, CHEERING), 0.68))],
    () => [at(-14, 304, person(s, STANDING), 0.72), line('M34 304V164M22 304H46', INK, 3), circle(32, 158, 6, INK)],
  ])();
  // The dark veil lies over the scenery but under the stage, so it dims the backdrop without
  // dulling the cast. The velvet ovals sit 6 above brass ones of equal size, leaving a brass trim
  // along the lower edge. The second seat row is shifted by 28, half the 56 pitch, to stagger the
  // seats.
  return [
    sky(s),
    s.pick([() => skyline(s, 290, 130, s.light.haze), () => hills(s, 270, 80, s.light.haze)])(),
    fade(0.35, band(-60, INK)),
    band(280, s.wood, 318),
    fade(0.35, [shape('M-14 0H14L96 300H-96z', LAMP), oval(0, 300, 96, 13, WHITE)]),
    cast,
    bothSides(curtain),
    every(-540, 540, 90, (x) => [oval(x, 14, 56, 48, BRASS), oval(x, 8, 56, 48, darken(velvet, 0.15))]),
    band(-60, darken(velvet, 0.15), 8),
    band(314, '#241A24'),
    dots(
      every(-520, 520, 40, (x): Point => [x, 316]),
      LAMP,
      7,
    ),
    [340, 372].map((y, row) =>
      every(-540 + row * 28, 540, 56, (x) => rect(x, y, 50, 100, darken(velvet, 0.4 - row * 0.2), 15)),
    ),
  ];
};

export const stadium: Composition = (s) => {
  // The origin is the lamp, not the foot. Placed at 62, the pole ends at 172, below the rim of the
  // stand, which is drawn later and hides the foot.
  const floodlight = [
    glow(0, 0, 70, WHITE),
    line('M0 0V110', STEEL, 5),
    rect(-30, -17, 60, 34, INK, 4),
    dots(
      [-18, 0, 18].flatMap((x): Point[] => [
        [x, -7],
        [x, 7],
      ]),
      '#FFF6D6',
      10,
    ),
  ];
  // Shared by three of the four fields; the hard court paints its own floor.
  const turf = [band(236, '#4F9A54'), fade(0.14, rows(248, 460, 56, WHITE, 28))];
  // All four fields are built before one is picked, including the random player in the third. In
  // the last, a yard line runs from x to twice x, for example 90 to 180, and this spreading gives
  // the perspective.
  const field = s.pick<Art>([
    [
      band(236, '#E2B070'),
      shape('M-250 238a250 108 0 0 0 500 0z', s.accent),
      band(222, s.deep, 240),
      shape('M-50 240H50L76 310H-76z', s.deep),
      line('M0 250V170', STEEL, 7),
      rect(-48, 120, 96, 62, WHITE, 4),
      line('M-17 172V146H17V172', RED, 3),
      line('M-18 176L-10 204H10L18 176M-6 176L-3 204M6 176L3 204', WHITE, 2),
      line('M-21 175H21', '#E2702E', 5),
      at(70, 338, [circle(0, 0, 36, '#E2702E'), line('M-36 0H36M0-36V36M-25-25Q-4 0-25 25M25-25Q4 0 25 25', INK, 2)]),
    ],
    [
      turf,
      line('M-540 250H540M-110 250L-150 296H150L110 250M-62 250V204H62V250', WHITE, 4),
      fade(0.3, rect(-62, 204, 124, 46, WHITE)),
      at(40, 340, [
        shadow(0, 36, 38),
        circle(0, 0, 36, WHITE),
        shape('M0-13L12-4L8 11H-8L-12-4z', INK),
        around(5, 29, () => oval(0, 0, 10, 6, INK)),
      ]),
    ],
    [
      turf,
      shape('M0 396L-210 300Q0 214 210 300z', '#D29A62'),
      shape('M0 366L-126 306L0 272L126 306z', '#5FA85C'),
      line('M-330 244L0 380L330 244', WHITE, 3),
      oval(0, 312, 22, 8, '#D29A62'),
      dots(
        [
          [0, 378],
          [-146, 306],
          [146, 306],
          [0, 266],
        ],
        WHITE,
        11,
      ),
      at(0, 312, person(s, STANDING, WHITE), 0.32),
    ],
    [
      turf,
      line(every(-360, 360, 90, (x) => `M${x} 244L${x * 2} 460`).join(''), WHITE, 3),
      line('M0 270V204M-50 110V204H50V110', '#F6D03C', 7),
      at(
        50,
        340,
        [shape('M-54 0Q0-60 54 0Q0 60-54 0z', '#8F4A28'), line('M-22 0H22M-14-7V7M0-7V7M14-7V7', WHITE, 3)],
        1,
        -24,
      ),
    ],
  ]);
  // The rim dips to 130 at the center, so spectators starting at 142 stay on the stand. The field
  // comes last and overlaps the barrier, which ends at 238, by 2 units so that no gap shows.
  return [
    sky(s, 170),
    [-400, -130, 130, 400].map((x) => at(x, 62, floodlight)),
    shape('M-540 90Q0 170 540 90V240H-540z', s.deep),
    line('M-540 90Q0 170 540 90', CREAM, 8),
    [CREAM, s.accent, s.second, SKINS[2]].map((color) => dots(s.spread(170, -535, 142, 535, 216), color, 6.5)),
    band(222, s.accent, 238),
    field,
  ];
};

export const party: Composition = (s) => {
  // Strings end 5 units inside their balloon, which is drawn afterwards and covers the tip: for
  // index 2 the string stops at -210 and the balloon's lower edge is at -205. Adjust both offsets
  // together.
  const balloons = () =>
    [-26, 24, 0].map((x, index) => [
      line(`M0 0L${x} ${-170 - index * 20}`, CREAM, 1),
      oval(x, -192 - index * 20, 22, 27, s.pick(BRIGHTS)),
    ]);
  const mirrorBall = [
    line('M0-160V0', STEEL, 2),
    glow(0, 0, 70, WHITE),
    circle(0, 0, 32, '#D9DEE6'),
    line('M-32 0H32M-27-16H27M-27 16H27M0-32V32M0-32Q-34 0 0 32Q34 0 0-32', '#8E96A8', 1.5),
  ];
  // The guest at 0 is last in the list so that the larger middle figure overlaps its neighbors.
  // Guests right of center are flipped to face inward, and cheering is listed twice to make it
  // half of the picks.
  return [
    s.pick([
      () => [room(s, 310, s.deep), beams(s, [s.accent, s.second]), at(0, 66, mirrorBall)],
      () => [room(s, 310), bunting(24)],
      () => [sky(s), skyline(s, 310, 170, s.light.haze, LAMP), band(306, s.lit(s.wood)), stringLights(30)],
    ])(),
    confetti(s),
    [-430, -180, 180, 440].map((x) => at(x, 320, balloons())),
    [-370, -270, -104, 104, 270, 360, 0].map((x) =>
      at(
        x,
        x ? 356 : 382,
        [shadow(0, 0, 44), stretch(x > 0 ? -1 : 1, 1, person(s, s.pick([CHEERING, CHEERING, WALKING, STANDING])))],
        x ? 0.85 : 0.98,
      ),
    ),
  ];
};

export const gallery: Composition = (s) => {
  // The plinth top is at -84 and the pieces are set to rest there. For the ring, center -116 plus
  // radius 25 plus half the stroke, 7, gives exactly -84.
  const sculpture = [
    shadow(0, 0, 40),
    rect(-26, -84, 52, 84, WHITE),
    rect(12, -84, 14, 84, darken(WHITE, 0.1)),
    s.pick<Art>([
      hoop(0, -116, 25, BRASS, 14),
      [shape('M-24-84L0-130L24-84z', s.deep), circle(0, -144, 16, s.accent)],
      at(0, -84, ornament(s), 1.8),
    ]),
  ];
  // Side pictures are at most 104 wide and their centers are 140 apart, so even the largest leave
  // 36 between them. The inner ones start at 218 or beyond, clear of the large middle picture,
  // which ends at 110.
  return [
    band(-60, s.pick([s.wall, lighten(s.wall, 0.6)])),
    band(292, WHITE),
    band(300, lighten(s.wood, 0.25)),
    band(22, INK, 26),
    every(-420, 420, 140, (x) => [
      fade(0.16, shape(`M${x - 6} 34h12l70 230h-152z`, WHITE)),
      rect(x - 7, 24, 14, 16, INK, 3),
    ]),
    s.chance() ? at(0, 150, painting(s, 220, 160)) : [-72, 72].map((x) => at(x, 140, painting(s, 110, 140))),
    [-410, -270, 270, 410].map((x) => at(x, 150, painting(s, s.int(70, 104), s.int(80, 130)))),
    at(130, 366, sculpture, 1.1),
    at(-126, 378, [shadow(0, 0, 36), person(s, STANDING)], 0.85),
    mirror(at(-340, 366, person(s, WALKING), 0.8)),
  ];
};
