/*
 * Draws head-and-shoulders portraits from random skin, hair and clothes. A hairstyle comes in two
 * parts, because the back must be painted before the face and the front after it. One builder
 * makes both exported graphics; they differ in the set of hairstyles, the chance of earrings and
 * the chance of a beard.
 */
import { BRASS, darken, HAIRS, INK, lighten, RED, SKINS, WHITE } from '../toolkit/colors.ts';
import type { Graphic } from '../toolkit/scene.ts';
import {
  type Art,
  arch,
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
  type Point,
  rect,
  shape,
  sheet,
} from '../toolkit/shapes.ts';

/** What lies behind the head, and what lies over the forehead. */
type Hairstyle = readonly [back: Art, front: Art];

/**
 * Builds every style in the given colour, though the caller picks one. A back of false draws
 * nothing. The curls follow small formulas: across the forehead the height is -56 in the middle
 * and -44 at x 30 on either side.
 */
function hairstyles(color: string): Record<'long' | 'short', Hairstyle[]> {
  const parted = shape('M-40-8C-52-78 52-78 40-8Q32-34 12-44Q-10-24-40-8z', color);
  const short = shape('M-39-12C-52-76 52-76 39-12L32-36Q0-46-32-36z', color);
  return {
    long: [
      [arch(-50, -64, 100, 132, color), parted],
      [rect(-51, -62, 102, 96, color, 40), shape('M-40-16C-48-76 48-76 40-16V-26H-40z', color)],
      [at(0, -24, [circle(0, 0, 46, color), around(12, 44, () => circle(0, 0, 16, color))]), short],
      [circle(0, -68, 19, color), parted],
      [
        bothSides(
          dots(
            every(-34, 50, 21, (y): Point => [40 + y / 8, y]),
            color,
            32,
          ),
        ),
        parted,
      ],
    ],
    short: [
      [false, short],
      [false, [short, shape('M-34-40Q-34-78 30-66Q48-52 32-36z', color)]],
      [
        false,
        [
          short,
          dots(
            every(-30, 30, 15, (x): Point => [x, Math.abs(x) / 2.5 - 56]),
            color,
            24,
          ),
        ],
      ],
    ],
  };
}

const portrait =
  (hairLength: 'long' | 'short'): Graphic =>
  (s, width, height) => {
    const [skin, hair, top] = [s.pick(SKINS), s.pick(HAIRS), s.pick([s.deep, s.accent, darken(s.second)])];
    const [back, fringe] = s.pick(hairstyles(hair)[hairLength]);
    // The length is tested first, so long-haired portraits use no random value here. A beard also
    // removes the blush on the cheeks.
    const hasBeard = hairLength === 'short' && s.chance(0.4);
    // The clothes run down to the picture's lower edge. Their sides start at y 100, which counts
    // on a height above 200.
    const bottom = height / 2;
    // The order matters: the face covers the inner halves of the ears and the top of the neck, the
    // beard goes under the mouth, and the glasses come last, over the eyes.
    return [
      sheet(width, height, lighten(s.wall, 0.15)),
      fade(0.25, circle(0, 0, 86, WHITE)),
      back,
      shape(`M-74 ${bottom}V100Q-72 58-18 52H18Q72 58 74 100V${bottom}z`, top),
      shape(s.pick(['M-15 20V52Q0 72 15 52V20z', 'M-15 20V52L0 80L15 52V20z']), darken(skin, 0.14)),
      bothSides([
        circle(38, -6, 8, darken(skin, 0.06)),
        hairLength === 'long' && s.chance() && hoop(40, 7, 5, BRASS, 2.2),
      ]),
      oval(0, -10, 38, 46, skin),
      hasBeard && shape('M-38-8Q-38 42 0 42T38-8Q30 12 18 8Q0 2-18 8Q-30 12-38-8z', hair),
      fringe,
      bothSides([
        oval(15, -10, 3.2, 3.8, INK),
        line('M9-20q6-4 13 0', darken(hair), 2.4),
        !hasBeard && fade(0.2, circle(23, 5, 7, RED)),
      ]),
      line('M-4 4q4 4 8 0', darken(skin, 0.3), 2.2),
      s.pick([shape('M-12 14H12Q10 25 0 25T-12 14z', WHITE), line('M-10 16q10 9 20 0', '#A8443C', 3)]),
      s.chance(0.28) && [bothSides(hoop(16, -9, 12, INK, 2.4)), line('M-4-10H4', INK, 2.4)],
    ];
  };

export const woman = portrait('long');
export const man = portrait('short');
