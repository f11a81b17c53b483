/*
 * Draws outdoor scenery as SVG art: backgrounds that span the stage, such as sky, hills and
 * streets, and props that a composition places with `at`. Functions that take a scene get their
 * variety from its seeded random calls and pass many of their colors through `s.lit` to match the
 * time of day. Those calls share one running state, so adding, removing or reordering one changes
 * what is drawn after it for the same seed. Art is returned in painting order, with later parts
 * covering earlier ones.
 */
import { BRIGHTS, CREAM, darken, GREENS, INK, LAMP, lighten, mix, WHITE } from './colors.ts';
import { cycle, type Scene } from './scene.ts';
import {
  type Art,
  arch,
  at,
  band,
  blend,
  bothSides,
  circle,
  dots,
  every,
  fade,
  glow,
  line,
  rect,
  shadow,
  shape,
  times,
} from './shapes.ts';

// Props stand on the origin unless they take a position.

export function sky(s: Scene, horizon = 300): Art {
  const { zenith, sun, isDark } = s.light;
  // The sun or moon stands 70 to 165 units left or right of the center, so it stays clear of the
  // middle.
  const [x, y] = [s.pick([-1, 1]) * s.int(70, 165), s.int(50, 110)];
  const radius = isDark ? 20 : s.int(26, 44);
  const cloud = shape('M-60 0a16 16 0 0 1 18-17a26 26 0 0 1 48-9a19 19 0 0 1 30 11a14 14 0 0 1 22 15z', WHITE);
  // The flat horizon color fills the whole stage first, because the blend above it stops at
  // `horizon`. Clouds come last so that they can pass in front of the sun.
  return [
    band(-60, s.light.horizon),
    blend(zenith, s.light.horizon, (fill) => band(-60, fill, horizon)),
    isDark && fade(0.8, dots(s.spread(46, -520, -40, 520, 150), CREAM, 2.2)),
    glow(x, y, radius * 2.6, sun),
    circle(x, y, radius, sun),
    fade(
      isDark ? 0.14 : 0.7,
      every(-440, 440, 215, (left) => at(left + s.int(-50, 50), s.int(40, 150), cloud, s.range(0.6, 1.2))),
    ),
  ];
}

export function hills(s: Scene, y: number, height: number, color: string): Art {
  let path = `M-560 460V${y}`;
  let level = y;
  // Odd steps rise and even steps stay low, and the random start decides which comes first. With y
  // 300 and height 100, an odd step ends between 200 and 240 and an even one between 275 and 300.
  // The path starts and ends at or beyond the stage's edges, so no gap shows at the sides.
  for (let x = -560, crest = s.int(0, 1); x < 540; crest++) {
    const width = s.int(130, 230);
    const next = y - height * (crest % 2 ? s.range(0.6, 1) : s.range(0, 0.25));
    // Both control points sit halfway across, each level with its own end, so the curve is flat
    // where pieces meet and the ridge has no kinks.
    path += `C${x + width / 2} ${level} ${x + width / 2} ${next} ${x + width} ${next}`;
    x += width;
    level = next;
  }
  return shape(`${path}V460z`, color);
}

/** A grid of small windows as one element, some of them left out. */
export function panes(s: Scene, x: number, y: number, width: number, height: number, color: string, share = 0.65): Art {
  // The margins keep windows off the walls. A block of 50 by 100 gets 3 columns and 5 rows; one
  // too small for a single window gets an empty path.
  const cells = every(y + 10, y + height - 14, 17, (top) =>
    every(x + 7, x + width - 12, 12, (left) => (s.chance(share) ? `M${left} ${top}h6v9h-6z` : '')),
  );
  return shape(cells.flat().join(''), color);
}

export function skyline(s: Scene, y: number, height: number, color: string, windows?: string): Art {
  // Buildings start 52 apart but are 42 to 60 wide, so neighbors may overlap or leave a gap of up
  // to 10.
  return every(-540, 500, 52, (x) => {
    const [width, tall] = [s.int(42, 60), Math.round(height * s.range(0.35, 1))];
    // Half of the choices are a flat roof. The others add a box or a peak, inset by 10 on each
    // side and started one unit inside the wall so that no seam shows.
    const crown = s.pick(['', '', `h${width - 20}v-12h${20 - width}z`, `h${width - 20}l${10 - width / 2}-26z`]);
    return [
      shape(`M${x} ${y}v${-tall}h${width}V${y}z${crown && `M${x + 10} ${y - tall + 1}${crown}`}`, color),
      windows !== undefined && panes(s, x, y - tall, width, tall, windows, 0.45),
    ];
  });
}

/**
 * A point in a template string becomes `x,y`, which SVG accepts as path coordinates. Joining the
 * ripples into one path keeps them a single element.
 */
export const water = (s: Scene, y: number, bottom = 460, color = s.light.water): Art => [
  blend(lighten(color, 0.3), color, (fill) => band(y, fill, bottom)),
  fade(
    0.45,
    line(
      s
        .spread(34, -520, y + 6, 500, bottom - 6)
        .map((point) => `M${point}h${s.int(12, 48)}`)
        .join(''),
      WHITE,
      2.4,
    ),
  ),
];

/**
 * Listing the greens twice makes them likelier than the two warm tones. Passing `foliage` skips
 * this random pick, which shifts the draws that follow.
 */
export function tree(s: Scene, foliage = s.pick([...GREENS, ...GREENS, '#DE9A3C', '#E9A3A8'])): Art {
  const color = s.lit(foliage);
  return [
    shadow(0, 0, 40),
    circle(-28, -96, 34, darken(color)),
    circle(30, -100, 35, darken(color, 0.1)),
    circle(0, -128, 42, color),
    circle(-14, -142, 20, lighten(color, 0.14)),
    line('M0 0V-104M0-58L-22-86M0-70L20-98', s.lit('#5E4030'), 6),
  ];
}

/**
 * There is no scene here, so a color that should follow the time of day must be passed in already
 * lit. The second shape repeats the right half in shade.
 */
export const pine = (color: string): Art => [
  rect(-3, -14, 6, 14, '#4A342A'),
  shape('M0-110L20-72H11L29-40H17L36-12H-36L-17-40H-29L-11-72H-20z', color),
  shape('M0-110L20-72H11L29-40H17L36-12H0z', darken(color)),
];

export function palm(s: Scene): Art {
  // The trunk's top is centered on this x at y -200, and the crown is placed at the same point;
  // change them together.
  const lean = s.int(-36, 36);
  const frond = (color: string) => shape('M0 0Q46-40 96 10Q76-2 68 4L62-6L52 2L44-8Q20-8 0 0z', s.lit(color));
  // Four fronds fan out to the right, and mirroring them makes eight. The dots drawn afterwards
  // cover the point where they meet.
  const half = [-52, -20, 12, 44].map((degrees, index) => at(0, 0, frond(cycle(GREENS, index)), 0.9, degrees));
  return [
    shape(`M-8 0Q-8-110 ${lean - 4}-200h8Q4-110 8 0z`, s.lit('#8A6040')),
    at(lean, -200, [
      bothSides(half),
      dots(
        [
          [-6, 7],
          [6, 8],
        ],
        '#5E4030',
        12,
      ),
    ]),
  ];
}

export const bush = (s: Scene): Art => [
  shape('M-44 0a20 20 0 0 1 14-30a26 26 0 0 1 48-4a22 22 0 0 1 26 34z', s.lit(s.pick(GREENS))),
  dots(s.spread(7, -28, -34, 28, -8), s.pick([CREAM, '#F0A0A8', '#F2C654']), 5),
];

export const streetLamp = (s: Scene): Art => [
  s.light.isDark && glow(0, -150, 48),
  line('M0 0V-138M-6 0H6', INK, 5),
  shape('M-7-138L-11-162H11L7-138z', s.light.isDark ? LAMP : CREAM),
  shape('M-14-161L0-173L14-161z', INK),
];

/** Hangs from the origin, centered. */
export function awning(width: number, color: string, stripe = CREAM): Art {
  // The count is odd, so both outer stripes have the main color. A width of 150 gives 2 * 3 + 1 =
  // 7 stripes.
  const count = 2 * Math.round(width / 52) + 1;
  const step = width / count;
  return [
    fade(0.2, rect(-width / 2 + 8, 30, width - 16, 30, INK)),
    times(count, (index) => {
      // The top edge uses 0.92 of these positions, which makes the cloth flare toward its lower
      // edge.
      const [left, fill] = [index * step - width / 2, index % 2 ? stripe : color];
      return [
        shape(`M${left * 0.92} 0h${step * 0.92}L${left + step} 34H${left}z`, fill),
        shape(`M${left} 33.5v6a${step / 2} ${step / 2.6} 0 0 0 ${step} 0v-6z`, darken(fill, 0.12)),
      ];
    }),
  ];
}

export const parasol = (color: string): Art => [
  line('M0 0V-176', '#6B4A36', 4),
  shape('M-100-128Q-70-172 0-174Q70-172 100-128z', color),
  bothSides(shape('M20-128Q16-160 0-174Q44-164 60-128z', CREAM)),
  every(-80, 80, 40, (x, index) => shape(`M${x - 20}-128.5q20 20 40 0z`, darken(index % 2 ? CREAM : color, 0.1))),
];

export const lounger = (color: string): Art => [
  shadow(0, 0, 62),
  line('M-34 0L-26-20M46 0L40-20M-48-40L-36-18', '#7A543A', 5),
  line('M-58-58L-24-24H56', CREAM, 11),
  line('M-55-64L-22-30H54', color, 7),
];

/** Swags across the stage; `hang` draws what hangs at each point. */
export function garland(y: number, hang: (index: number) => Art): Art {
  // Four swags of 270 join up from -540 to 540. The curve lies 140 * t * (1 - t) below `y` at
  // share t, 35 at its lowest, and the inner call uses the same formula so that the items sit on
  // the string. Each swag hangs six of them, and the index starts again at 0 in each.
  return every(-540, 300, 270, (x) => [
    line(`M${x} ${y}q135 70 270 0`, '#54434A', 1.5),
    every(0.08, 0.95, 0.168, (share, index) => at(x + 270 * share, y + 140 * share * (1 - share), hang(index))),
  ]);
}
export const stringLights = (y: number) =>
  garland(y, () => [fade(0.3, circle(0, 6, 12, LAMP)), circle(0, 6, 5, '#FFEFC0')]);
export const bunting = (y: number) => garland(y, (index) => shape('M-14 0H14L0 30z', cycle(BRIGHTS, index)));

export const FACADES = ['#C4694A', '#E8C48C', '#EFE0C6', '#9DB5A6', '#DE9C84', '#8FA6BE', '#A85A48', '#E2AE58'];

/** A town house with a cornice and rows of windows above its ground floor. */
export function facade(s: Scene, width: number, height: number, paint = s.pick(FACADES)): Art {
  const [color, trim] = [s.lit(paint), s.lit(CREAM)];
  const count = Math.max(2, Math.floor(width / s.int(42, 54)));
  // `rect` and `arch` take the same leading arguments, so either can draw the window openings.
  const opening = s.pick([rect, rect, arch]);
  const shutters = s.chance(0.35) && s.lit(s.pick([s.deep, s.accent]));
  // Rows run down from 24 below the roof and start no lower than -110, which leaves room for the
  // door and shop windows. A height of 280 gives three rows, 170 gives one, and less than 134
  // gives none.
  const windows = every(24 - height, -110, 52, (y) =>
    times(count, (index) => {
      // Spreads the window centers evenly about the middle: a width of 150 with three windows
      // gives -45, 0 and 45.
      const x = Math.round(((index + 0.5) / count - 0.5) * (width - 14));
      return [
        shutters && rect(x - 18, y + 4, 36, 28, shutters),
        opening(x - 11, y, 22, 32, s.chance(0.75) ? s.light.glass : mix(s.light.glass, INK, 0.55)),
        line(`M${x - 13} ${y + 33}h26M${x} ${y + 1}v32`, trim, 2.2),
      ];
    }),
  );
  // Shop windows need a width of 140 to fit beside the door; a second one on each side fits from
  // 240.
  return [
    rect(-width / 2, -height, width, height, color),
    rect(width / 2 - 8, -height, 8, height, darken(color, 0.12)),
    rect(-width / 2, -height, width, 12, darken(color)),
    rect(-width / 2 - 5, -height - 5, width + 10, 10, trim, 2),
    windows,
    width >= 140 &&
      bothSides(
        every(48, width / 2 - 22, 50, (x) => [
          rect(x - 14, -62, 28, 42, trim, 2),
          rect(x - 11, -59, 22, 36, s.light.glass),
        ]),
      ),
    arch(-15, -56, 30, 56, s.lit(s.deep)),
  ];
}

/** Houses to the left and right of a gap in the middle. */
export const neighbors = (s: Scene, y: number, gap: number): Art =>
  [-1, 1].map((side) => every(gap + 75, 600, 150, (x) => at(side * x, y, facade(s, 150, s.int(170, 280)))));

/**
 * Each band runs to the bottom of the stage and the next covers its lower part, which leaves
 * strips of pavement and curb above the road.
 */
export const street = (s: Scene, y: number): Art => [
  band(y, s.lit('#DCCDB8')),
  band(y + 26, s.lit('#B3A594')),
  band(y + 32, s.lit('#625E6A')),
  shape(every(-520, 520, 110, (x) => `M${x} ${y + 76}h56v4h-56z`).join(''), s.lit(CREAM)),
];
