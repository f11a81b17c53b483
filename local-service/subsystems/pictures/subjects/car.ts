/*
 * Paints a car in side view on a street, in front of a random backdrop. `onTheRoad` turns a `Body`
 * into a composition, and the exported cars differ only in the measurements they pass to it. A
 * body is drawn with the road at y 0 and the front to the right, then moved down as a whole onto
 * the street.
 */
import { darken, GREENS, LAMP, RED, STEEL, WHITE } from '../toolkit/colors.ts';
import { hills, neighbors, palm, sky, skyline, street, tree, water } from '../toolkit/outdoors.ts';
import type { Composition, Scene } from '../toolkit/scene.ts';
import {
  type Art,
  around,
  at,
  bothSides,
  circle,
  every,
  fade,
  line,
  oval,
  rect,
  shadow,
  shape,
} from '../toolkit/shapes.ts';

interface Body {
  outline: string;
  windows: string;
  /** Where the pillars and door seams are. */
  seams: readonly number[];
  /**
   * The y of the roof line, negative because up is negative. It should match the top of `outline`,
   * since the pillars start 8 below it.
   */
  roof: number;
  wheelRadius: number;
}

/** A seed that names a color, as `Silver Camry` does, gets it. */
const NAMED_PAINTS: Readonly<Record<string, string>> = {
  silver: '#B7BDC6',
  black: '#2A2C38',
  white: '#F4F0E8',
  gray: '#7C828C',
  blue: '#2F4F86',
};
/**
 * The repeated dark paint gets two chances in the pick.
 */
const PAINTS = ['#2A2C38', '#2A2C38', '#F4F0E8', '#AEB6C0', '#2F4F86', '#B5382F', '#2F6B5C'];

/**
 * The options are functions and just the picked one is called, so the others cost no work and no
 * random draws.
 */
const backdrop = (s: Scene): Art =>
  s.pick([
    () => [skyline(s, 290, 220, s.light.haze), skyline(s, 290, 130, darken(s.light.haze, 0.15), s.light.glass)],
    () => [
      hills(s, 220, 90, s.light.haze),
      water(s, 218, 290),
      every(-450, 450, 300, (x) => at(x, 290, palm(s), 0.85)),
    ],
    () => neighbors(s, 282, 0),
    () => [
      hills(s, 230, 110, s.light.haze),
      hills(s, 285, 50, s.lit(GREENS[3])),
      every(-480, 480, 160, (x) => at(x, 288, tree(s), s.range(0.7, 1.1))),
    ],
  ])();

const onTheRoad =
  ({ outline, windows, seams, roof, wheelRadius }: Body): Composition =>
  (s) => {
    // Only the first word of the seed is looked up: `Metallic Blue` misses and falls through to a
    // random paint.
    const paint = NAMED_PAINTS[s.seed.split(' ')[0]?.toLowerCase() ?? ''] ?? s.pick(PAINTS);
    const wheel = [
      circle(0, 0, wheelRadius, '#1C1A22'),
      circle(0, 0, wheelRadius * 0.62, STEEL),
      around(5, wheelRadius * 0.38, () => oval(0, 0, 2.6, 4.4, '#55535C')),
    ];
    // Order matters: the pillars are strokes in the body paint, so they must come after the
    // windows they divide. Wheels go last to cover the sill, raised by their own radius so that
    // they touch the road at any size.
    const car = [
      shadow(0, 0, 170, 9),
      shape(outline, paint),
      shape(windows, '#A9CEDC'),
      seams.map((x) => [
        line(`M${x} ${roof + 8}V-70`, paint, 7),
        line(`M${x}-68V-28`, darken(paint, 0.3), 1.5),
        line(`M${x + 9}-61h13`, STEEL, 3),
      ]),
      fade(0.25, line('M-146-52H140', WHITE, 2)),
      rect(-152, -27, 306, 9, darken(paint, 0.4), 4),
      rect(136, -57, 19, 9, LAMP, 4),
      rect(-156, -63, 13, 11, RED, 3),
      bothSides(at(96, -wheelRadius, wheel)),
    ];
    return [sky(s), backdrop(s), street(s, 280), at(0, 346, car)];
  };

export const sedan = onTheRoad({
  outline: 'M-155-24V-62Q-150-72-112-74Q-76-112-40-112H10Q40-110 76-74Q140-68 154-54L157-24z',
  windows: 'M-94-73Q-68-104-40-104H8Q34-102 62-73z',
  seams: [-18],
  roof: -112,
  wheelRadius: 26,
});

export const suv = onTheRoad({
  outline: 'M-155-24V-80L-138-128Q-136-134-124-134H26Q38-134 46-124L78-86L142-78Q156-74 156-58V-24z',
  windows: 'M-140-85L-127-124H28L62-85z',
  seams: [-86, -20],
  roof: -134,
  wheelRadius: 31,
});

export const van = onTheRoad({
  outline: 'M-155-24V-142Q-155-160-136-160H58Q76-160 86-144L120-90Q154-80 156-58V-24z',
  windows: 'M-142-94V-142H70L102-94z',
  seams: [-88, -28, 32],
  roof: -160,
  wheelRadius: 27,
});
