/*
 * Draws people as layered SVG shapes. A pose holds only joint positions, and `person` joins them
 * with tapered strokes, picks skin, hair and clothes from the scene's random source, and paints
 * from the far side to the near side. New postures therefore need only new coordinates. `crowd`
 * uses no pose and repeats one simple silhouette across the stage.
 */
import { BRIGHTS, CREAM, darken, HAIRS, INK, SKINS } from './colors.ts';
import type { Scene } from './scene.ts';
import { type Art, at, circle, every, line, oval, type Point, shape } from './shapes.ts';

/**
 * The elbow or knee, then the hand or foot. The limb's start is not stored, because `person`
 * begins it at the shoulder or hip.
 */
type Limb = readonly [jointX: number, jointY: number, endX: number, endY: number];

/** A figure that faces right, about 250 units tall, with the floor at y 0. Far limbs come first. */
export interface Pose {
  head: Point;
  shoulder: Point;
  hip: Point;
  arms: readonly [far: Limb, near: Limb];
  legs: readonly [far: Limb, near: Limb];
}

/**
 * Up is negative. Ankles end at -8 because the shoe is drawn around a point 2 lower with a half
 * height of 6.5, so its sole meets the floor.
 */
export const STANDING: Pose = {
  head: [2, -228],
  shoulder: [0, -188],
  hip: [0, -124],
  arms: [
    [-20, -150, -22, -114],
    [20, -150, 44, -168],
  ],
  legs: [
    [-8, -64, -14, -8],
    [10, -64, 12, -8],
  ],
};
/**
 * Arms swing against the legs: the near leg is forward while the near arm is back.
 */
export const WALKING: Pose = {
  head: [6, -226],
  shoulder: [2, -186],
  hip: [0, -122],
  arms: [
    [18, -150, 38, -124],
    [-18, -150, -24, -114],
  ],
  legs: [
    [-12, -64, -42, -12],
    [22, -66, 32, -8],
  ],
};
export const CHEERING: Pose = {
  head: [4, -226],
  shoulder: [2, -186],
  hip: [-4, -122],
  arms: [
    [-38, -208, -46, -252],
    [42, -204, 56, -248],
  ],
  legs: [
    [-20, -64, -30, -8],
    [24, -70, 12, -8],
  ],
};
/**
 * Hip and knees are almost level, so the thighs lie flat. The seat itself is not part of the
 * figure.
 */
export const SEATED: Pose = {
  head: [8, -178],
  shoulder: [3, -138],
  hip: [0, -76],
  arms: [
    [28, -110, 62, -112],
    [24, -104, 54, -130],
  ],
  legs: [
    [54, -74, 58, -8],
    [50, -72, 40, -8],
  ],
};

/** A tapered stroke with round ends. */
function taper([x1, y1]: Point, [x2, y2]: Point, start: number, end: number, color: string): Art {
  const length = Math.hypot(x2 - x1, y2 - y1);
  const degrees = (Math.atan2(y2 - y1, x2 - x1) * 180) / Math.PI;
  // The stroke is drawn along the x axis from the origin, with an arc at each end, and then turned
  // and moved into place. `start` and `end` are radii, so the limb is twice as wide.
  const outline = `M0 ${start}A${start} ${start} 0 0 1 0 ${-start}L${length} ${-end}A${end} ${end} 0 0 1 ${length} ${end}z`;
  return at(x1, y1, shape(outline, color), 1, degrees);
}

export function person(s: Scene, { head, shoulder, hip, arms, legs }: Pose, top: string = s.pick(BRIGHTS)): Art {
  const skin = s.pick(SKINS);
  const hair = s.pick(HAIRS);
  const trousers = s.pick([INK, '#2F3F66', '#4B3550', '#27504C']);
  // `dim` darkens the far limb to give depth. The sleeve comes last, covers half of the upper arm,
  // and is slightly darker than the torso so that the near arm stands out against it.
  const arm = ([x, y, handX, handY]: Limb, dim: number) => [
    taper(shoulder, [x, y], 9.5, 7, darken(skin, dim)),
    taper([x, y], [handX, handY], 7, 5.5, darken(skin, dim)),
    taper(shoulder, [(shoulder[0] + x) / 2, (shoulder[1] + y) / 2], 11.5, 9.5, darken(top, dim + 0.06)),
  ];
  const leg = ([x, y, footX, footY]: Limb, dim: number) => [
    oval(footX + 6, footY + 2, 15, 6.5, darken(CREAM, dim)),
    taper(hip, [x, y], 17, 11.5, darken(trousers, dim)),
    taper([x, y], [footX, footY - 3], 11.5, 6.5, darken(trousers, dim)),
  ];
  const hairdo = s.pick<Art>([
    circle(-14, -19, 10, hair),
    shape('M-12-14Q-44-20-36 22Q-22 12-14-2z', hair),
    circle(-4, -7, 25, hair),
    shape('M-20-4Q-26 30-4 26L4-10z', hair),
    false,
  ]);
  const face = [hairdo, oval(0, 0, 17, 19, skin), shape('M17-8C12-28-24-26-19 2L-13 12L-6-3Q6-3 17-8z', hair)];
  // Tilts the head along the neck. `WALKING` has its head 4 to the right and 40 above the
  // shoulder, which gives about 6 degrees; a head straight above gives 0.
  const lean = (Math.atan2(head[0] - shoulder[0], shoulder[1] - head[1]) * 180) / Math.PI;
  // The torso stops a fifth of the way up from the hip, at about -137 for `STANDING`, and its
  // round end covers the tops of the legs.
  const waist: Point = [hip[0] + (shoulder[0] - hip[0]) * 0.2, hip[1] + (shoulder[1] - hip[1]) * 0.2];
  return [
    arm(arms[0], 0.12),
    leg(legs[0], 0.22),
    leg(legs[1], 0),
    line(`M${shoulder}L${head}`, darken(skin, 0.1), 13),
    taper(shoulder, waist, 20, 17.5, top),
    at(head[0], head[1], face, 1, lean),
    arm(arms[1], 0),
  ];
}

/** A row of heads and shoulders, seen from behind. */
export const crowd = (s: Scene, y: number, color: string, scale: number, cheering = 0): Art =>
  every(-530, 530, 50 * scale, (x) => {
    // The body reaches 120 units below the shoulders before scaling, so whatever stands in front
    // should hide its lower edge.
    const figure = [
      shape('M-30 120V42Q-30 20-8 18A17 19 0 1 1 8 18Q30 20 30 42V120z', color),
      s.chance(cheering) && line(`M22 34L36 0L${s.int(26, 48)} -40`, color, 11),
    ];
    return at(x + s.int(-6, 6), y + s.int(-9, 9), figure, scale);
  });
