/*
 * Composes house fronts outdoors: a street of joined row houses and a single cottage in a garden.
 * Both build on the same windows, doors and siding colors, and pass their paints through the
 * scene's lighting so that houses fit the sky. A house is drawn upward from y 0 at its foot and
 * then placed on the ground. Backdrop comes first and plants last, so shrubs overlap the walls.
 */
import { BRASS, CREAM, darken, GREENS, lighten, WHITE } from '../toolkit/colors.ts';
import { bush, FACADES, hills, pine, sky, skyline, street, streetLamp, tree } from '../toolkit/outdoors.ts';
import type { Composition, Scene } from '../toolkit/scene.ts';
import { type Art, arch, at, band, circle, every, line, rect, shape, times } from '../toolkit/shapes.ts';

const SIDINGS = [...FACADES, '#5F7F92', '#6F8F6B', '#F3EDE0', '#B5533C', '#4F5B6B'];

/**
 * Shutters are one wide panel behind the frame: 54 against 32 leaves 11 showing on either side.
 * Without a color the entry is false and draws nothing.
 */
const windowWithShutters = (s: Scene, shutters?: string): Art => [
  shutters ? rect(-27, -23, 54, 46, shutters) : false,
  rect(-16, -25, 32, 50, s.lit(WHITE)),
  rect(-13, -22, 26, 44, s.light.glass),
  line('M-13 0H13', s.lit(WHITE), 2.5),
];

const frontDoor = (s: Scene, color: string): Art => [
  arch(-20, -70, 40, 70, s.lit(CREAM)),
  arch(-15, -64, 30, 64, s.lit(color)),
  circle(8, -28, 2.5, BRASS),
];

/** One house of a row, 170 wide, standing on the origin. */
function rowHouse(s: Scene, floors: number): Art {
  const paint = s.lit(s.pick(SIDINGS));
  // The wall top as a negative height: two floors give -188 and three give -264. Windows use the
  // same 76 per floor, so keep the two in step.
  const top = -(36 + floors * 76);
  // This choice also sets the window layout below: two columns with shutters, three narrower ones
  // without.
  const shutters = s.chance(0.35) ? darken(paint, 0.45) : undefined;
  // The second and third roofs reach 1 unit below the wall top to avoid a seam.
  const roofs: Art[] = [
    [rect(-90, top - 10, 180, 12, darken(paint, 0.4)), rect(-85, top + 2, 170, 6, lighten(paint))],
    shape(`M-85 ${top + 1}v-14h28v-16h28v-16h58v16h28v16h28v14z`, paint),
    [shape(`M-90 ${top + 1}l16-40h148l16 40z`, s.lit('#55505C')), circle(0, top - 19, 11, s.light.glass)],
  ];
  // Floor 0 skips windows with negative x because the door stands there. The door sill is at -26,
  // and four steps of 7 lead down from it, widening by 6 each while staying centered on -48.
  return [
    rect(-85, top, 170, -top, paint),
    rect(-85, -28, 170, 28, darken(paint, 0.2)),
    s.pick(roofs),
    times(floors, (floor) =>
      (shutters ? [-42, 42] : [-50, 0, 50]).map(
        (x) => (floor > 0 || x >= 0) && at(x, -68 - floor * 76, windowWithShutters(s, shutters)),
      ),
    ),
    at(-48, -26, frontDoor(s, s.pick([s.accent, s.deep]))),
    times(4, (step) => rect(-70 - step * 3, step * 7 - 26, 44 + step * 6, 7, s.lit(step % 2 ? CREAM : '#D9CBB4'))),
    at(40, 2, bush(s), 0.55),
  ];
}

/**
 * The spacing equals the 170 width of a house, so neighbors meet without a gap. The middle house
 * is fixed at three floors.
 */
export const townhouse: Composition = (s) => [
  sky(s),
  skyline(s, 350, 230, s.light.haze),
  every(-510, 510, 170, (x) => at(x, 350, rowHouse(s, x === 0 ? 3 : s.int(2, 3)))),
  street(s, 350),
  at(s.pick([-95, 95]), 364, streetLamp(s), 0.8),
  [-260, 255].map((x) => at(x, 366, tree(s), s.range(0.7, 1))),
];

export const cottage: Composition = (s) => {
  const paint = s.lit(s.pick(SIDINGS));
  const roof = s.lit(s.pick([s.deep, '#8A4A3A', '#55505C', '#3F5A4C']));
  const trim = s.lit(WHITE);
  // Shuttered window in the roof color; openings without shutters call the helper directly.
  const sash = (x: number, y: number) => at(x, y, windowWithShutters(s, roof));
  const door = (x: number) => at(x, 0, frontDoor(s, s.accent));
  // All four cottages are built, then one is picked. They share a ground line at y 0 and keep the
  // door at 0 or -10, where the garden path arrives.
  const styles: Art[] = [
    [
      shape('M-130 0L0-240L130 0z', paint),
      line('M-138 0L0-248L138 0', roof, 16),
      shape('M-46-108L0-192L46-108z', s.light.glass),
      line('M0-190V-108M-70-100H70', trim, 5),
      [-58, 58].map((x) => at(x, -40, windowWithShutters(s))),
      door(0),
    ],
    [
      rect(-180, -92, 360, 92, paint),
      shape('M-200-86L-130-146H130L200-86z', roof),
      shape('M-70-84L-10-138L50-84z', lighten(paint)),
      rect(76, -66, 88, 66, trim),
      line('M80-44H160M80-22H160', darken(trim), 2),
      [-140, -76].map((x) => sash(x, -48)),
      door(-10),
    ],
    [
      rect(-130, -156, 200, 156, paint),
      shape('M-146-150L-100-216H70V-150z', roof),
      rect(52, -186, 84, 186, darken(paint, 0.1)),
      shape('M40-182L94-268L148-182z', roof),
      [-92, -10].map((x) => sash(x, -118)),
      [-140, -56].map((y) => at(94, y, windowWithShutters(s))),
      sash(-92, -44),
      door(-10),
      line('M-140-80H52M-134-80V0M40-80V0', trim, 7),
    ],
    [
      shape('M-120 0V-110L-84-186L0-226L84-186L120-110V0z', paint),
      line('M-130-102L-88-190L0-232L88-190L130-102', roof, 13),
      [-36, 36].map((x) => sash(x, -140)),
      [-74, 74].map((x) => sash(x, -48)),
      door(0),
    ],
  ];
  // Decided once, outside the loop, so that the trees are all pines or all not, while size still
  // varies per tree.
  const isWooded = s.chance(0.4);
  // The lawn starts at 312 and is drawn after the trees at 320, hiding their feet. The house at
  // 328 likewise covers the top of the path at 326.
  return [
    sky(s),
    hills(s, 300, s.int(50, 150), s.light.haze),
    [-480, -350, -235, 240, 350, 470].map((x) =>
      at(x, 320, isWooded ? pine(s.lit(s.pick(GREENS))) : tree(s), s.range(0.9, 1.4)),
    ),
    band(312, s.lit(s.pick(['#8DB56A', '#A7B86A', '#76A66B']))),
    shape('M-26 326H16L-10 460H-130z', s.lit('#E6D6B8')),
    at(0, 328, s.pick(styles)),
    [-160, 62, 176].map((x) => at(x, 344, bush(s), s.range(0.5, 0.8))),
  ];
};
