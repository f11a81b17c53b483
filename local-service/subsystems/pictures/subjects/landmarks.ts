/*
 * Draws a handful of city landmarks as vector art and builds a full city scene around one of them.
 * A landmark is a function from the scene to art, drawn upward from its foot at the origin, so y
 * values are mostly negative. The scene's seed is looked up in a table that names the landmark and
 * its surroundings; the picture is then stacked from sky to foreground, with later layers covering
 * earlier ones. Colours pass through the scene's lighting, so one drawing serves both bright and
 * dark scenes.
 */
import { BRIGHTS, CREAM, darken, GREENS, LAMP, lighten, mix, RED, WHITE } from '../toolkit/colors.ts';
import { hills, panes, sky, skyline, tree, water } from '../toolkit/outdoors.ts';
import { type Composition, cycle, type Scene } from '../toolkit/scene.ts';
import {
  type Art,
  arch,
  around,
  at,
  band,
  bothSides,
  circle,
  dots,
  every,
  hoop,
  line,
  oval,
  type Point,
  rect,
  shape,
} from '../toolkit/shapes.ts';

/** Stands on the origin and is up to 275 high. */
type Landmark = (s: Scene) => Art;

const stone = (s: Scene) => s.lit('#E6D2AC');
const silhouette = (s: Scene) => s.lit(mix(s.deep, s.light.haze, 0.25));
/**
 * Dark scenes get lamp-coloured windows; in other light the panes take the horizon colour, as if
 * reflecting the sky.
 */
export const cityLights = (s: Scene) => (s.light.isDark ? LAMP : s.light.horizon);

export const spire: Landmark = (s) => [
  shape('M-40 0V-140h10v-44h12v-30h10L0-274L8-214h10v30h12v44h10V0z', silhouette(s)),
  panes(s, -30, -180, 62, 180, cityLights(s)),
];

export const needle: Landmark = (s) => [
  shape('M-20 0L-6-170L0-276L6-170L20 0z', s.lit(CREAM)),
  oval(0, -186, 38, 16, s.lit(s.accent)),
  rect(-32, -190, 64, 6, cityLights(s), 3),
];

/**
 * The hub sits 112 above the ground and the legs reach back down by the same 112. Rim radius 92
 * plus cabin radius 10 makes 102, which leaves the wheel 10 clear of the ground. Each spoke is as
 * long as the rim radius, so the hoop, the ring and the spoke length have to change together.
 */
export const ferrisWheel: Landmark = (s) =>
  at(0, -112, [
    line('M-44 112L0 0L44 112', s.lit(CREAM), 6),
    hoop(0, 0, 92, s.lit(CREAM), 4),
    around(12, 92, (index) => [line('M0 0V92', s.lit(CREAM), 1.5), circle(0, 0, 10, cycle(BRIGHTS, index))]),
  ]);

/**
 * Takes the paint first and returns a landmark, so a caller can fix the colour before there is a
 * scene. One half is drawn and repeated on the other side: the cable starts low at x 0, peaks at
 * 110 between the two tower legs at 102 and 118, and runs out to 540, where the deck ends too. The
 * legs go 26 below the origin, so they stand in the water instead of on its edge.
 */
const suspensionBridge =
  (paint: string): Landmark =>
  (s) => {
    const color = s.lit(paint);
    return [
      bothSides([
        line('M0-34Q70-34 110-170Q200-30 540-22', color, 4),
        line(
          'M102 26V-176M118 26V-176M102-160h16M102-110h16M102-64h16M40-44V-16M74-86V-16M160-114V-16M220-76V-16',
          color,
          5,
        ),
      ]),
      rect(-540, -20, 1080, 9, color),
    ];
  };

/**
 * Picks its paint from the scene on each call, unlike the bridge in the table of places, whose
 * colour is fixed.
 */
export const bridge: Landmark = (s) => suspensionBridge(s.pick(['#C9503A', CREAM]))(s);

/**
 * The window row steps by 25 from -70 and ends at 55; with a width of 14 the last one closes at
 * 69, which keeps the row centred on the wall.
 */
export const capitol: Landmark = (s) => [
  rect(-84, -84, 168, 84, s.lit(CREAM)),
  rect(-48, -124, 96, 42, s.lit('#E6D6B8')),
  shape('M-52-122C-52-204 52-204 52-122zM-5-180L0-226L5-180z', s.lit('#5F9C8C')),
  every(-70, 56, 25, (x) => arch(x, -66, 14, 54, silhouette(s))),
];

/**
 * Curried like the bridge, because two places share this outline with different paint and trim.
 */
const latticeTower =
  (paint: string, trim: string): Landmark =>
  (s) => {
    const [color, light] = [s.lit(paint), s.lit(trim)];
    return [
      line('M0-240V-274', color, 4),
      shape('M-78 0Q-34-62-17-142L-5-250H5L17-142Q34-62 78 0H50Q40-42 0-44Q-40-42-50 0z', color),
      line('M-52-40L-22-72M52-40L22-72M-30-84L22-134M30-84L-22-134M-14-156L9-196M14-156L-9-196M-8-204L6-232', light, 2),
      rect(-42, -80, 84, 9, light, 2),
      rect(-23, -148, 46, 7, light, 2),
      rect(-8, -246, 16, 7, light, 2),
    ];
  };

/**
 * The wall is high on the left and drops to the right of x 18. The two lower rows of arches
 * therefore run the whole width, while the top row stops at -2, the last step of 24 from -146 that
 * does not pass 10.
 */
const arena: Landmark = (s) => {
  const [wall, shade] = [stone(s), darken(s.lit('#8A6246'))];
  return [
    shape('M-160 0V-136Q-70-150 18-142L34-116L60-112L74-86Q130-84 160-78V0z', wall),
    shape('M74-86Q130-84 160-78V0H74z', darken(wall, 0.08)),
    line('M-160-96Q-60-104 46-98M-160-50Q0-58 160-50', darken(wall, 0.2), 4),
    every(-146, 150, 24, (x) => arch(x - 7, -38, 14, 38, shade)),
    every(-146, 150, 24, (x) => arch(x - 6, -83, 12, 26, shade)),
    every(-146, 10, 24, (x) => arch(x - 6, -128, 12, 24, shade)),
  ];
};

/**
 * The hands meet at (0, -177), the centre of the clock face, so moving the face means moving the
 * bend in that line as well.
 */
const clockTower: Landmark = (s) => {
  const [wall, roof, shade] = [stone(s), s.lit('#5C6A70'), darken(s.lit('#A98F62'))];
  return [
    rect(20, -70, 190, 70, wall),
    every(34, 200, 22, (x) => [arch(x - 5, -54, 10, 40, shade), shape(`M${x - 5}-70L${x}-92L${x + 5}-70z`, wall)]),
    rect(-24, -204, 48, 204, wall),
    line('M-12-18V-138M0-18V-138M12-18V-138', darken(wall, 0.16), 3),
    rect(-28, -202, 56, 50, darken(wall, 0.08), 2),
    circle(0, -177, 19, WHITE),
    line('M0-190V-177L9-171', '#2B2733', 2.6),
    shape('M-28-204L-15-228H15L28-204zM-11-228V-240H11V-228z', roof),
    shape('M-13-240L0-275L13-240z', roof),
  ];
};

const basilica: Landmark = (s) => {
  const wall = stone(s);
  // The windows start at 72% of the height and go down in steps of 17 until they would pass -84. A
  // height of 200 gives four, at -144, -127, -110 and -93; a height of 252 gives six.
  const tower = (x: number, height: number) =>
    at(x, 0, [
      shape(`M-17 0Q-17 ${-height * 0.7} 0 ${-height}Q17 ${-height * 0.7} 17 0z`, wall),
      dots(
        every(-height * 0.72, -84, 17, (y): Point => [0, y]),
        darken(s.lit('#8A6246')),
        6,
      ),
      circle(0, -height, 7, s.lit(s.accent)),
    ]);
  return [
    tower(-62, 200),
    tower(62, 200),
    tower(-22, 252),
    tower(22, 252),
    shape('M-92 0V-52L0-112L92-52V0z', darken(wall, 0.08)),
    arch(-14, -58, 28, 58, darken(s.lit('#8A6246'))),
    bothSides(arch(40, -42, 20, 42, darken(s.lit('#8A6246')))),
  ];
};

const operaHouse: Landmark = (s) => {
  // Each shell is lifted by 22 while the base is 24 high and painted last, so the feet stay tucked
  // behind it at any size.
  const shell = (x: number, size: number) =>
    at(
      x,
      -22,
      [
        shape('M-60 0Q-40-92 44-120Q20-60 34 0z', s.lit(WHITE)),
        shape('M34 0Q20-60 44-120Q58-50 52 0z', darken(s.lit(WHITE), 0.14)),
      ],
      size,
    );
  return [
    shell(-96, 0.7),
    shell(-28, 1.15),
    shell(50, 0.95),
    shell(114, 0.62),
    rect(-170, -24, 340, 24, s.lit('#C9A98C'), 3),
  ];
};

/**
 * The dome's curve peaks at about -129.5, so the mast that starts at -128 grows out of it without
 * a gap.
 */
const mosque: Landmark = (s) => {
  const [wall, dome] = [s.lit('#EADBC0'), s.lit('#6F8FA0')];
  const minaret = [
    rect(-6, -196, 12, 196, wall),
    rect(-10, -150, 20, 6, darken(wall), 2),
    shape('M-8-196L0-240L8-196z', dome),
  ];
  return [
    bothSides([at(142, 0, minaret), at(98, 0, minaret)]),
    rect(-84, -70, 168, 70, wall),
    shape('M-60-68C-60-150 60-150 60-68z', dome),
    bothSides(shape('M46-68C46-104 88-104 88-68z', lighten(dome, 0.12))),
    line('M0-128V-150', dome, 4),
    every(-66, 66, 22, (x) => arch(x - 6, -44, 12, 44, darken(s.lit('#8A6246')))),
  ];
};

const twinMast: Landmark = (s) => [
  line('M-14-230V-274M14-230V-274', s.lit(CREAM), 4),
  shape('M-46 0V-110H-34V-176H-24V-232H24V-176H34V-110H46V0z', silhouette(s)),
  panes(s, -44, -108, 90, 108, cityLights(s), 0.5),
  panes(s, -24, -226, 50, 116, cityLights(s), 0.5),
];

interface Place {
  landmark: Landmark;
  /** Low roofs behind the landmark in place of towers. */
  isLow?: boolean;
  /** Stands in a park; otherwise at the water. */
  hasPark?: boolean;
}

/**
 * Keys are compared exactly with the scene's seed, capitals and spaces included. A place without
 * flags gets towers behind it and water in front.
 */
const PLACES = new Map<string, Place>([
  ['New York', { landmark: spire }],
  ['Chicago', { landmark: twinMast }],
  ['Los Angeles', { landmark: ferrisWheel }],
  ['San Francisco', { landmark: suspensionBridge('#C9503A'), isLow: true }],
  ['Seattle', { landmark: needle }],
  ['Washington', { landmark: capitol, isLow: true, hasPark: true }],
  ['London', { landmark: clockTower, isLow: true }],
  ['Paris', { landmark: latticeTower('#8A6A52', '#B08E6E'), isLow: true, hasPark: true }],
  ['Rome', { landmark: arena, isLow: true, hasPark: true }],
  ['Barcelona', { landmark: basilica, isLow: true, hasPark: true }],
  ['Istanbul', { landmark: mosque, isLow: true }],
  ['Tokyo', { landmark: latticeTower(RED, CREAM) }],
  ['Sydney', { landmark: operaHouse }],
]);

/** A city that everybody knows by one building, or nothing for the others. */
export function famousCity(s: Scene): ReturnType<Composition> | undefined {
  const place = PLACES.get(s.seed);
  if (!place) return undefined;
  const { landmark, isLow = false, hasPark = false } = place;
  // More haze than in the plain silhouette colour, so the nearer row of buildings stays paler than
  // a landmark drawn in that colour.
  const near = mix(silhouette(s), s.light.haze, 0.4);
  const grass = s.lit(GREENS[3]);
  // The order is the depth: sky, far backdrop, nearer roofs, ground, landmark, trees. The ground
  // bands begin at 296, slightly above the roofs' base line at 300, to cover the seam. By the
  // water the landmark stands at 298, inside the quay strip from 296 to 304. In a park it stands
  // at 312, and the trees at 330 to 366 come in front of it, with a gap from -170 to 180 that
  // keeps the middle open.
  return [
    sky(s),
    isLow ? hills(s, 290, 50, s.light.haze) : skyline(s, 300, 200, s.light.haze),
    skyline(s, 300, isLow ? 62 : 120, near, cityLights(s)),
    hasPark
      ? [band(296, grass), band(340, darken(grass, 0.1))]
      : [water(s, 300), band(296, darken(silhouette(s)), 304)],
    s.readable(at(0, hasPark ? 312 : 298, landmark(s))),
    hasPark &&
      [-470, -380, -250, -170, 180, 262, 390, 480].map((x) => at(x, s.int(330, 366), tree(s, GREENS[0]), 0.62)),
  ];
}
