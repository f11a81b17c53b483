/*
 * Composes bedrooms and their furniture from the indoor props and basic shapes. Furniture is drawn
 * around the origin with its foot at y 0, and the room functions place it on the stage. Each room
 * paints walls first, then what hangs on them, then furniture from back to front, so the order of
 * the lists decides what hides what.
 */
import { BRASS, CREAM, darken, INK, lighten, WHITE } from './colors.ts';
import { cup, curtainedWindow, flowers, lamp, painting, plant, room, rug, sofa, windowView } from './indoors.ts';
import type { Scene } from './scene.ts';
import { type Art, arch, at, bothSides, every, line, oval, rect, shadow, shape } from './shapes.ts';

// Rooms that hotels and homes share.

/** Seen from its foot. */
export function bed(s: Scene): Art {
  // The third headboard is a row of six arches. Their tops step from -159 at the outer ones to
  // -179 at the middle two, and the offset of 20 keeps the row symmetrical although x is each
  // arch's left edge.
  const headboard = s.pick<Art>([
    rect(-118, -176, 236, 120, s.deep, 46),
    [
      rect(-124, -168, 248, 110, darken(s.wood), 5),
      line(every(-108, 108, 18, (x) => `M${x}-162V-70`).join(''), s.wood, 5),
    ],
    every(-120, 80, 40, (x) => arch(x, -184 + Math.abs(x + 20) / 4, 39, 120, darken(s.accent, 0.2))),
  ]);
  // The pillows come before the white bedding, which covers their lower edges and makes them look
  // tucked in.
  return [
    shadow(0, 0, 165, 12),
    headboard,
    bothSides([rect(6, -134, 94, 48, WHITE, 15), rect(16, -116, 54, 34, s.second, 10)]),
    shape('M-112-92H112L146-44V-14Q146-4 136-4H-136Q-146-4-146-14V-44z', WHITE),
    shape('M-112-92H112L121-79H-121z', '#E9E0D2'),
    shape('M-131-66H131L147-44V-16H-147V-44z', s.accent),
    rect(-147, -44, 294, 28, darken(s.accent, 0.12)),
  ];
}

/** `setting` is what stands toward the edges, behind the bed. */
export function bedroomWith(s: Scene, setting: Art): Art {
  const nightstand = [
    rect(-26, -58, 52, 50, darken(s.wood, 0.25), 4),
    line('M-20 0V-10M20 0V-10M-6-36H6', BRASS, 4),
    at(0, -60, lamp(26)),
  ];
  // The wall options are functions, so only the chosen one is built and only its random draws are
  // made. The three small paintings are drawn separately and can differ, while the paired windows
  // are mirror images.
  return [
    room(s),
    s.pick([
      () => at(0, 102, painting(s, 150, 84)),
      () => [-76, 0, 76].map((x) => at(x, 110, painting(s, 52, 68))),
      () => at(0, 122, curtainedWindow(s, 270, 160)),
      () => bothSides(at(90, 120, windowView(s, 100, 160))),
    ])(),
    setting,
    at(0, 368, rug(s, 220)),
    bothSides(at(156, 318, nightstand)),
    at(0, 366, bed(s), 1.02),
  ];
}

export function bedroomFromTheSide(s: Scene): Art {
  // Without a canopy this is `false`, which the markup step skips.
  const posts = s.chance(0.4) && [
    line('M-146 0V-262H146V0', darken(s.wood, 0.4), 7),
    shape('M-146-260H-80Q-96-170-146-130z', WHITE),
  ];
  // The head of the bed is at the left. Pillows precede the blanket, and the posts come last so
  // that they stand in front.
  const sideOn = [
    shadow(0, 0, 165, 10),
    line('M-128 0V-24M128 0V-24', '#5A3A28', 8),
    rect(-150, -156, 20, 140, s.deep, 9),
    rect(-146, -46, 290, 28, s.deep, 6),
    rect(-132, -84, 272, 42, WHITE, 14),
    at(-108, -104, rect(-17, -34, 34, 68, WHITE, 15), 1, -24),
    at(-78, -100, rect(-13, -24, 26, 48, s.second, 11), 1, -30),
    rect(-50, -92, 196, 64, s.accent, 16),
    rect(-54, -94, 34, 68, lighten(s.accent, 0.65), 10),
    rect(70, -95, 48, 76, s.second, 5),
    posts,
  ];
  return [
    room(s),
    at(40, 150, windowView(s, 250, 210)),
    at(-134, 110, painting(s, 44, 60)),
    at(-330, 130, painting(s, 120, 90)),
    at(-205, 345, lamp(150)),
    at(215, 330, plant(s), 1.1),
    at(360, 350, sofa(s, 110)),
    at(0, 366, rug(s, 220)),
    at(0, 366, sideOn),
  ];
}

/**
 * The legs are painted before the top so that it hides their upper ends. The flowers and cup stand
 * close to the top's center at y -36.
 */
export const coffeeTable = (s: Scene): Art => [
  line('M-44 0L-36-34M44 0L36-34', INK, 4),
  oval(0, -36, 64, 10, darken(s.wood, 0.35)),
  at(-18, -38, flowers(s), 0.7),
  at(24, -37, cup(CREAM), 0.8),
];
