/*
 * Draws one store item, centered on a plain backdrop, for each goods kind. A drawing gets a color
 * already worked out and the scene, and returns shapes placed around the origin with y growing
 * downward. At load time the table of drawings is turned into the exported map, where a wrapper
 * reads the color from the seed, chooses a contrasting backdrop, and lays sheet, shadow and item
 * in that order. Later shapes cover earlier ones, so the order inside a drawing decides what is
 * hidden.
 */
import type { PictureKind } from '../catalog.ts';
import { BRASS, CREAM, darken, INK, lighten, mix, WHITE } from '../toolkit/colors.ts';
import { lettering, wordsOf } from '../toolkit/lettering.ts';
import type { Graphic, Scene } from '../toolkit/scene.ts';
import {
  type Art,
  at,
  bothSides,
  circle,
  fade,
  hoop,
  line,
  oval,
  rect,
  shadow,
  shape,
  sheet,
} from '../toolkit/shapes.ts';

/** The seed's first word names the color: `sage tee`. */
// biome-ignore format: a table
const COLORS = new Map(Object.entries({
  ink: '#2E3440', charcoal: '#54555C', bone: '#EFE6D6', cream: '#F4EAD6', natural: '#E6D8BD', oat: '#D8C3A0',
  sage: '#93A98D', moss: '#66764F', forest: '#2F5D49', sky: '#8DB5CE', navy: '#2F4569', blue: '#4468AE', butter: '#EBCB74',
  brass: '#CFA04A', clay: '#CB8160', rust: '#B4553A', rose: '#DFA5A1', plum: '#75415C', walnut: '#8A5F43',
}));
const BACKDROPS = ['#E9DECC', '#DDE4D9', '#EBDACF', '#D8E1E7', '#F0E4C9', '#E3DCE6'];
/** Behind light goods. */
const DEEP_BACKDROPS = ['#C9B594', '#A9B79C', '#D3A78F', '#A3B8C4', '#D6B978'];

/**
 * Judges lightness by the red channel alone, so the color must be written as '#RRGGBB'. Butter
 * '#EBCB74' gives 0xEB = 235, above 208, and counts as light; brass '#CFA04A' gives 207 and counts
 * as dark. The answer steers both the print color and the backdrop, so moving the limit changes
 * both.
 */
const isLight = (color: string) => Number.parseInt(color.slice(1, 3), 16) > 0xd0;
/** Ink on light goods, cream on dark ones. */
const printOn = (color: string) => (isLight(color) ? INK : CREAM);

/**
 * Outlines a house with a door, about 22 wide and 20 high, centered on the given point. Scale
 * comes before the position here, the reverse of `at`.
 */
const emblem = (color: string, scale = 1, x = 0, y = 0): Art =>
  at(x, y, line('M-11 0L0-10L11 0M-8-2V10H8V-2M-2.5 10V3H2.5V10', color, 2.4), scale);

/** Soft light from the left: the right side of a shape lies in shade. */
const shaded = (path: string, color: string, shade: string): Art => [
  shape(path, color),
  fade(0.16, shape(shade, '#2A1810')),
];

/**
 * The color arrives resolved, so a drawing never looks at the seed for it. Poster is the one
 * drawing that reads the scene itself.
 */
type Drawing = (color: string, s: Scene) => Art;

/**
 * Lowercased because the keys of COLORS and SCENES are lowercase; without it `Sage tee` would miss
 * its color.
 */
const lowerWordsOf = ({ seed }: Scene) => wordsOf(seed).map((word) => word.toLowerCase());

/**
 * The shade path repeats the outline's right-hand points (30-58, 74-34, 58 0, 42-10), so a change
 * to the sleeve or side must be made in both or the shade spills past the cloth.
 */
const tee: Drawing = (color) => [
  shaded(
    'M-30-58Q0-42 30-58L74-34L58 0L42-10V64Q0 70-42 64V-10L-58 0L-74-34z',
    color,
    'M30-58L74-34L58 0L42-10V64Q34 66 24 66Q34 0 22-54z',
  ),
  line('M-30-58Q0-34 30-58', darken(color, 0.3), 4),
  emblem(printOn(color), 1.1, 0, 0),
];

/**
 * Shared body of the sweatshirt and the hoodie, so an edit here shows in both. The cuff is given
 * for the right sleeve and repeated on the left.
 */
const crewneck = (color: string): Art => [
  shaded(
    'M-28-58Q0-46 28-58L56-46Q72-20 78 46L58 52L44 0V62H-44V0L-58 52L-78 46Q-72-20-56-46z',
    color,
    'M28-58L56-46Q72-20 78 46L58 52L44 0V62H26Q36 0 20-56z',
  ),
  line('M-28-58Q0-36 28-58', darken(color, 0.28), 5),
  rect(-44, 54, 88, 10, darken(color, 0.16), 3),
  bothSides(line('M58 50L77 45', darken(color, 0.24), 6)),
];

const sweatshirt: Drawing = (color) => [crewneck(color), lettering('VELLORA', printOn(color), 54, 13)];

/**
 * Hood and dark opening come before the body, which then covers their lower edge; pocket, cords
 * and emblem follow because they lie on the cloth.
 */
const hoodie: Drawing = (color) => [
  shape('M-34-48Q-30-84 0-84T34-48Q0-30-34-48z', darken(color, 0.14)),
  shape('M-20-52Q-16-72 0-72T20-52Q0-42-20-52z', darken(color, 0.5)),
  crewneck(color),
  shape('M-24 22H24L34 50H-34z', darken(color, 0.12)),
  bothSides(line('M9-44V-18', lighten(color, 0.5), 3)),
  emblem(printOn(color), 0.85, 0, -2),
];

/**
 * The brim is drawn after the crown and seams to cover their lower ends at y 18 to 20. It runs out
 * to x 86 on the right only, which turns the cap to that side.
 */
const cap: Drawing = (color) => [
  shaded('M-58 20Q-58-48-4-48T50 20z', color, 'M6-48Q50-40 50 20H26Q30-20 6-48z'),
  line('M-4-48Q-22-20-22 18M-4-48Q18-20 18 18', darken(color, 0.2), 2),
  shape('M-58 18Q0 4 50 18Q88 26 86 40Q30 24-58 30z', darken(color, 0.22)),
  circle(-4, -49, 5, darken(color, 0.22)),
  emblem(printOn(color), 1, -3, -8),
];

/**
 * The cuff starts at y 18 and so hides the crown's edge at 26 and the feet of the ribs. The label
 * is cream whatever the color, hence a fixed ink emblem instead of printOn.
 */
const beanie: Drawing = (color) => [
  shaded('M-52 26Q-56-60 0-60T52 26z', color, 'M10-58Q56-50 52 26H28Q34-20 10-58z'),
  fade(0.3, line('M-34 18Q-36-30-12-54M-12 18V-56M12 18V-56M34 18Q36-30 12-54', darken(color, 0.5), 2)),
  rect(-58, 18, 116, 36, darken(color, 0.12), 10),
  rect(-14, 26, 28, 20, CREAM, 3),
  emblem(INK, 0.6, 0, 37),
];

/**
 * Cuff, band and toe share the stripe color. The toe path reuses the outline's last curve (42 58
 * to 28 64), so the two must be edited together.
 */
const sock = (color: string, stripe: string): Art => [
  shape('M-18-66H14V12Q16 24 36 32Q52 42 42 58Q38 64 28 64H2Q-24 62-20 26z', color),
  rect(-18, -66, 32, 14, stripe, 2),
  rect(-18, -44, 32, 5, stripe),
  shape('M24 64Q22 44 38 33Q52 42 42 58Q38 64 28 64z', stripe),
];
/**
 * The darker sock goes first to sit behind its pair. The front one takes a rust stripe on light
 * wool and cream on dark, so the stripe stays visible.
 */
const socks: Drawing = (color) => [
  at(26, -2, sock(darken(color, 0.18), darken(color, 0.4)), 0.98),
  at(-26, 2, sock(color, isLight(color) ? '#B4553A' : CREAM)),
];

/**
 * The handles end at y -20, inside the bag that begins at -28, so drawing the bag second makes
 * them seem to come from behind it.
 */
const tote: Drawing = (color) => [
  line('M-24-20C-28-86 28-86 24-20', darken(color, 0.3), 7),
  shaded('M-56-28H56L50 66H-50z', color, 'M32-28H56L50 66H26z'),
  lettering('HOME', printOn(color), 64, 22),
  at(0, 22, lettering('AGAIN', printOn(color), 64, 22)),
];

/**
 * The handle is a full ring around x 44; the body, whose edge is at 42, is painted over it and
 * leaves just the outer half showing.
 */
const mug: Drawing = (color) => [
  hoop(44, 10, 23, darken(color, 0.2), 11),
  shaded('M-54-40H42V48Q42 66 24 66H-36Q-54 66-54 48z', color, 'M18-40H42V48Q42 66 24 66H6Q18 60 18 48z'),
  oval(-6, -40, 48, 8, darken(color, 0.12)),
  oval(-6, -39, 40, 5.5, '#6B4630'),
  emblem(printOn(color), 1.5, -8, 14),
];

const tumbler: Drawing = (color) => [
  shaded('M-34-46H34L26 66Q0 70-26 66z', color, 'M14-46H34L26 66Q18 68 10 68z'),
  rect(-38, -60, 76, 16, darken(color, 0.35), 6),
  rect(-14, -68, 24, 9, darken(color, 0.35), 3),
  emblem(printOn(color), 1.2, -4, 10),
];

/**
 * The wax oval comes after the wick and covers its foot. The white label stays the same for all
 * colors, so its emblem and rule are ink.
 */
const candle: Drawing = (color) => [
  fade(0.5, circle(0, -58, 24, '#FFE7AE')),
  shape('M0-76Q11-60 0-50Q-11-60 0-76z', '#F2A33C'),
  line('M0-50V-40', INK, 2.5),
  shaded('M-44-38H44V52Q44 66 30 66H-30Q-44 66-44 52z', color, 'M22-38H44V52Q44 66 30 66H10Q22 60 22 50z'),
  oval(0, -38, 44, 7, lighten(color, 0.6)),
  rect(-28, -10, 56, 44, WHITE, 3),
  emblem(INK, 1, 0, 4),
  line('M-14 24H14', INK, 1.6),
];

/**
 * Folds are stacked upward, 33 apart and 33 high, so they touch: fold 0 starts at y 32, fold 1 at
 * -1, fold 2 at -34. The darker middle one keeps them apart to the eye.
 */
const blanket: Drawing = (color) => [
  [0, 1, 2].map((fold) => [
    rect(-66, 32 - fold * 33, 132, 33, fold === 1 ? darken(color, 0.1) : color, 15),
    line(`M-46 ${40 - fold * 33}H62M-46 ${56 - fold * 33}H62`, isLight(color) ? darken(color, 0.3) : CREAM, 2.5),
  ]),
  line('M-60 66V74M-48 66V74M-36 66V74M-24 66V74M-12 66V74M0 66V74M12 66V74M24 66V74M36 66V74M48 66V74', color, 3),
];

/**
 * Three towels 26 high at a pitch of 28 leave gaps of 2 and span y -16 to 66. The band runs from
 * -18 to 68 so that it wraps the whole stack.
 */
const towels: Drawing = (color) => [
  [color, lighten(color, 0.45), color].map((tone, index) => [
    rect(-58, 40 - index * 28, 116, 26, tone, 11),
    fade(0.22, line(`M-40 ${53 - index * 28}H56`, '#2A1810', 2)),
  ]),
  rect(-14, -18, 28, 86, mix(color, '#2A1810', 0.45), 2),
  emblem(CREAM, 0.8, 0, 24),
];

/**
 * Blossom centers repeat the stem ends, for example -22 -62, so move both together. The vase is
 * painted last to hide where the stems meet, at y -14 below its rim at -18.
 */
const vase: Drawing = (color) => [
  line('M0-14Q-4-40-22-62M0-14Q2-44 4-78M0-14Q6-38 26-56', '#5C7A50', 3),
  [
    [-22, -62],
    [4, -78],
    [26, -56],
  ].map(([x = 0, y = 0], index) => [circle(x, y, 10, index === 1 ? '#EBCB74' : '#D9694A'), circle(x, y, 3.5, CREAM)]),
  shaded(
    'M-14-18H14Q10 0 30 14Q50 42 22 68H-22Q-50 42-30 14Q-10 0-14-18z',
    color,
    'M6-18H14Q10 0 30 14Q50 42 22 68H4Q36 40 14 12Q4 0 6-18z',
  ),
];

/**
 * The emblem sits at x -3, near the middle of the cover left free between the spine, ending at
 * -33, and the strap, starting at 28.
 */
const notebook: Drawing = (color) => [
  rect(-42, -62, 92, 130, darken(color, 0.3), 6),
  rect(-46, -66, 92, 130, color, 6),
  rect(-46, -66, 13, 130, darken(color, 0.16), 5),
  rect(28, -66, 6, 130, darken(color, 0.4)),
  emblem(printOn(color), 1.4, -3, -8),
];

const apron: Drawing = (color) => [
  line('M-24-56C-22-88 22-88 24-56', darken(color, 0.25), 5),
  line('M-50 2L-74 14M50 2L74 14', darken(color, 0.25), 5),
  shaded('M-26-58H26Q28-20 52-4V66H-52V-4Q-28-20-26-58z', color, 'M10-58H26Q28-20 52-4V66H30V4Q10-20 10-58z'),
  rect(-26, 14, 52, 28, darken(color, 0.12), 4),
  emblem(printOn(color), 0.8, 0, -30),
];

/**
 * The shaft is drawn before the canopy, which hides its upper part. The tip is a separate line at
 * the end because it must show above.
 */
const umbrella: Drawing = (color) => [
  line('M0-10V54Q0 68 12 66T22 52', '#8A5F43', 5),
  shape('M-78 4Q-74-66 0-66T78 4Q64-8 52 4Q38-8 26 4Q12-8 0 4Q-12-8-26 4Q-38-8-52 4Q-64-8-78 4z', color),
  fade(0.18, shape('M0-66Q74-66 78 4Q64-8 52 4Q50-50 0-66z', '#2A1810')),
  line('M0-66Q-26-40-26 2M0-66Q26-40 26 2', darken(color, 0.25), 2),
  line('M0-66V-76', '#8A5F43', 5),
];

const keyring: Drawing = (color) => [
  hoop(0, -38, 24, BRASS, 6),
  at(
    -24,
    10,
    [
      shape('M-26 0L0-26L26 0V40H-26z', color),
      circle(0, -10, 4, darken(color, 0.5)),
      rect(-6, 18, 12, 22, darken(color, 0.25)),
    ],
    1,
    10,
  ),
  at(30, 8, [hoop(0, 0, 11, '#A9ADB2', 6), line('M0 14V50M0 40H10M0 49H8', '#A9ADB2', 6)], 1, -12),
];

const tray: Drawing = (color) => [
  oval(0, 36, 80, 28, darken(color, 0.3)),
  oval(0, 30, 80, 28, color),
  oval(0, 30, 68, 21, lighten(color, 0.14)),
  rect(-34, -14, 26, 42, '#DCE8EA', 5),
  rect(-34, 4, 26, 24, '#E9B04A', 5),
  shape('M8-20H40V12Q40 28 24 28T8 12z', CREAM),
  hoop(44, 0, 9, CREAM, 5),
];

/**
 * A darker copy 6 lower gives the mat its thickness. The shape widens from 148 at the back to 176
 * in front, so it looks flat on the floor.
 */
const mat: Drawing = (color) => [
  shape('M-74-30H74L88 50H-88z', darken(color, 0.3)),
  shape('M-74-36H74L88 44H-88z', color),
  line('M-66-28H66L77 36H-77z', darken(color, 0.45), 2.5),
  at(0, -2, lettering('HOME AGAIN', darken(color, 0.75), 118, 20)),
  emblem(darken(color, 0.75), 0.9, 0, 20),
];

/**
 * Only the round pin at the upper left takes the seed's color; the others are fixed.
 */
const pins: Drawing = (color) => [
  rect(-54, -66, 108, 134, WHITE, 6),
  circle(-22, -28, 18, color),
  emblem(printOn(color), 0.9, -22, -28),
  rect(8, -44, 32, 32, '#4468AE', 9),
  at(24, -28, lettering('Z', CREAM, 18, 18)),
  shape('M-24 6L-4 40H-44z', '#EBCB74'),
  circle(24, 24, 17, '#B4553A'),
  line('M16 24H32M24 16V32', CREAM, 4),
  line('M-20 56H20', '#B9B2A4', 2.5),
];

const window = (x: number, y: number) => rect(x, y, 7, 9, '#FFD88A');
/** What a poster shows, by a word of its seed. */
const SCENES = new Map<string, Art>(
  Object.entries({
    stoop: [
      rect(-42, -56, 84, 112, '#E9A06A'),
      rect(-26, -40, 52, 80, '#A6482F'),
      rect(-10, -10, 20, 34, '#24544F'),
      [0, 1, 2].map((step) =>
        rect(-14 - step * 5, 24 + step * 6, 28 + step * 10, 6, ['#F3E8D4', '#E2D3B8', '#CDBB9B'][step] ?? CREAM),
      ),
      window(-21, -30),
      window(-3, -30),
      window(14, -30),
      circle(31, 20, 9, '#3F7D55'),
      rect(-42, 42, 84, 14, '#6B4B3E'),
    ],
    rooftops: [
      rect(-42, -56, 84, 112, '#7FA9BE'),
      circle(18, -28, 12, '#FBE6B4'),
      rect(-42, 0, 30, 56, '#2F4569'),
      rect(-14, -14, 26, 70, '#4A6287'),
      rect(12, 8, 30, 48, '#24365A'),
      [-3, -34].map((x, index) => [
        rect(x, index * 12 - 30, 14, 16, '#8A5F43', 2),
        shape(`M${x - 2} ${index * 12 - 30}H${x + 16}L${x + 7} ${index * 12 - 38}z`, '#5F3F2D'),
      ]),
      window(-34, 14),
      window(-8, 4),
      window(2, 22),
      window(20, 20),
      window(28, 36),
      window(-24, 34),
    ],
    corner: [
      rect(-42, -56, 84, 112, '#F0C35E'),
      rect(-32, -28, 64, 70, '#2E6B62'),
      [0, 1, 2, 3].map((stripe) => rect(-36 + stripe * 18, -10, 18, 14, stripe % 2 ? CREAM : '#D4593A')),
      rect(-26, 8, 28, 22, '#FFE7AE'),
      rect(10, 8, 14, 34, '#1E3A3A'),
      at(0, -18, lettering('FRUIT', CREAM, 40, 10)),
      [-22, -14, -6].map((x, index) => circle(x, 36, 5, ['#D4593A', '#E9B04A', '#7FA65A'][index] ?? CREAM)),
      rect(-42, 42, 84, 14, '#7C4D36'),
    ],
  }),
);
/**
 * A framed print whose scene comes from the seed's words, or from a random pick when none of them
 * names one.
 */
const poster: Drawing = (color, s) => {
  // The order of the words decides, not that of the map: `corner rooftops` shows the corner. The
  // scenes are built once at load and shared, so they look the same in each poster.
  const scene =
    lowerWordsOf(s)
      .map((word) => SCENES.get(word))
      .find((art) => art !== undefined) ?? s.pick([...SCENES.values()]);
  // Scenes are 84 by 112 around the origin. On the 108 by 138 white sheet, centered at y -1, that
  // leaves margins of 12 at the sides and 13 above and below.
  return [
    rect(-57, -73, 120, 150, darken(color, 0.4), 2),
    rect(-60, -76, 120, 150, color, 2),
    rect(-54, -70, 108, 138, WHITE),
    at(0, -1, scene),
  ];
};

/**
 * Moves a shallow drawing down to its shadow at y 72. The cap's brim ends at 40 and lands on 68
 * when lowered by 28; without the shift it would float.
 */
const lowered =
  (by: number, drawing: Drawing): Drawing =>
  (color, s) =>
    at(0, by, drawing(color, s));

/**
 * The Record type makes the compiler reject a goods kind with no drawing, and the keys here become
 * the keys of the exported map.
 */
const DRAWINGS: Record<PictureKind<'goods'>, Drawing> = {
  tee,
  sweatshirt,
  hoodie,
  cap: lowered(28, cap),
  beanie: lowered(14, beanie),
  socks,
  tote,
  mug,
  tumbler,
  candle,
  blanket,
  towels,
  vase,
  notebook,
  apron,
  umbrella,
  keyring,
  tray,
  mat: lowered(20, mat),
  pins,
  poster,
};

/** One thing from the program's own store, on a plain backdrop. */
const onBackdrop =
  (drawing: Drawing): Graphic =>
  (s, width, height) => {
    // Only the first word counts: `sage tee` is '#93A98D', while `tee sage` falls back to the
    // scene's accent, as does a seed with no words.
    const color = COLORS.get(lowerWordsOf(s)[0] ?? '') ?? s.accent;
    const backdrop = mix(s.pick(isLight(color) ? DEEP_BACKDROPS : BACKDROPS), s.wall, s.range(0, 0.15));
    // Painted back to front. Width and height reach the sheet alone; the item keeps its own units.
    return [sheet(width, height, backdrop), shadow(0, 72, s.range(58, 66), 7), drawing(color, s)];
  };

/**
 * Object.fromEntries forgets the exact keys, so the cast restores them; it holds because DRAWINGS
 * is checked against the same kinds.
 */
export const goods = Object.fromEntries(
  Object.entries(DRAWINGS).map(([kind, drawing]) => [kind, onBackdrop(drawing)]),
) as Record<PictureKind<'goods'>, Graphic>;
