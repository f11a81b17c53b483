import { BRASS, CREAM, darken, INK, WHITE } from './colors.ts';
import { cup, curtainedWindow, flowers, lamp, painting, room, rug, windowView } from './indoors.ts';
import type { Scene } from './scene.ts';
import { type Art, arch, at, bothSides, every, line, oval, rect, shadow, shape } from './shapes.ts';

// Rooms that hotels and homes share.

/** Seen from its foot. */
function bed(s: Scene): Art {
  const headboard = s.pick<Art>([
    rect(-118, -176, 236, 120, s.deep, 46),
    [
      rect(-124, -168, 248, 110, darken(s.wood), 5),
      line(every(-108, 108, 18, (x) => `M${x}-162V-70`).join(''), s.wood, 5),
    ],
    every(-120, 80, 40, (x) => arch(x, -184 + Math.abs(x + 20) / 4, 39, 120, darken(s.accent, 0.2))),
  ]);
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

export const coffeeTable = (s: Scene): Art => [
  line('M-44 0L-36-34M44 0L36-34', INK, 4),
  oval(0, -36, 64, 10, darken(s.wood, 0.35)),
  at(-18, -38, flowers(s), 0.7),
  at(24, -37, cup(CREAM), 0.8),
];
