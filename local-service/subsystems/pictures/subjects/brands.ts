/*
 * Draws pictures for a brand from nothing but its name: a square-style mark, a wordmark, a gift
 * card and a payment card, plus two fixed icons. The scene's seed goes through `brandOf`, which
 * starts its own random stream from the name, so colors, letters and emblem agree across the
 * pictures. The scene's own draws then vary just the layout around them. Coordinates have their
 * origin in the center of the picture, and art that comes later in a list is painted over what
 * came before.
 */
import { CREAM, darken, lighten, mix, WHITE } from '../toolkit/colors.ts';
import { type LetterStyle, lettering, wordsOf } from '../toolkit/lettering.ts';
import { createRandom, type Graphic } from '../toolkit/scene.ts';
import {
  type Art,
  arch,
  around,
  at,
  blend,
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
  times,
} from '../toolkit/shapes.ts';

/**
 * Picked by a generator seeded with the name, so adding, removing or reordering entries here or in
 * the other brand tables can change how existing brands look.
 */
const BRAND_COLORS = [
  '#1F5F58',
  '#C4492F',
  '#243E76',
  '#6B2C52',
  '#B9701C',
  '#2E6B3C',
  '#2B2733',
  '#5240A0',
  '#B52F4E',
  '#166A8C',
  '#7A4A2C',
];
const LETTER_STYLES: readonly LetterStyle[] = [
  { weight: 2.3 },
  { weight: 1.2, spacing: 3 },
  { weight: 2.2, slant: 12 },
  { weight: 2, breadth: 0.75 },
  { weight: 1.7, breadth: 1.15 },
];

/** Each fits in a circle of radius 50. */
const EMBLEMS: readonly ((color: string) => Art)[] = [
  (color) => around(6, 28, () => oval(0, 0, 11, 20, color)),
  (color) => [hoop(0, 0, 40, color, 8), shape('M16-22L8 6L-16 22L-8-6z', color)],
  (color) => shape('M-48 32L-14-36L6 2L20-16L48 32z', color),
  (color) => line([-24, 0, 24].map((y) => `M-42 ${y}q14-16 28 0t28 0t28 0`).join(''), color, 9),
  (color) => [circle(0, 0, 18, color), around(10, 30, () => line('M0 0V-14', color, 7))],
  (color) => shape('M-3 44Q-50 20-40-26Q0-14-3 44zM5 44Q-2-24 36-42Q54 14 5 44z', color),
  (color) => line('M-38 36V0a38 38 0 0 1 76 0V36M-16 36V0a16 16 0 0 1 32 0V36', color, 10),
  (color) => around(4, 26, () => shape('M0-22L21 0L0 22L-21 0z', color)),
  (color) => shape('M12-46L-30 8H-4L-12 46L30-10H4z', color),
  (color) => shape('M-48-14Q-14-18 0 6Q14-34 48-34Q26-14 14 32H-8Q-18 0-48-14z', color),
  (color) => line('M-40 0L0-36L40 0M-26 8V36H26V8', color, 10),
  (color) => [shape('M-42 0a42 42 0 0 0 84 0z', color), circle(0, -24, 15, color)],
  (color) => around(3, 24, () => circle(0, 0, 18, color)),
  (color) => shape('M-36 32L-44-24L-18-2L0-36L18-2L44-24L36 32z', color),
];

/** A brand's look follows from its name alone, so its mark, wordmark and gift card match. */
function brandOf(name: string) {
  // Seed, initials and printed name all start from this one word list, so spellings that split
  // into the same words get the same look.
  const words = wordsOf(name);
  const random = createRandom(words.join(' '));
  // Words that start with a symbol, and THE, give no initial: THE, BLUE, DOOR yields BD. The
  // pattern expects capitals, and it also guarantees that `word[0]` exists below. A name made of
  // nothing else leaves the initials empty, which `mark` handles. The four picks that follow share
  // one random stream, so their order matters: swapping two of them would restyle the brands.
  const significant = words.filter((word) => /^[A-Z0-9]/.test(word) && word !== 'THE');
  return {
    words,
    initials: significant
      .slice(0, 2)
      .map((word) => word[0])
      .join(''),
    color: random.pick(BRAND_COLORS),
    tint: random.pick([CREAM, WHITE, '#FBE2A8']),
    style: random.pick(LETTER_STYLES),
    emblem: random.pick(EMBLEMS),
  };
}

/** A long name breaks into two lines. */
function nameplate({ words, style }: ReturnType<typeof brandOf>, color: string, width: number, height: number): Art {
  // One word can't be broken, and up to 10 characters including spaces stay on one line. Past this
  // check there are at least two words, so neither line below is empty.
  if (words.length < 2 || words.join(' ').length <= 10) return lettering(words.join(' '), color, width, height, style);
  // Rounding up gives the extra word to the first line: three words split into two and one.
  const middle = Math.ceil(words.length / 2);
  const lines = [words.slice(0, middle).join(' '), words.slice(middle).join(' ')];
  // The longer line sets the size for both, so they match. With NORTH RIVER over COFFEE in a 230
  // by 28 box, 28 * 0.8 is 22.4 but 230 / 11 is 20.9, so 20.9 wins. The lines then sit 0.7 of that
  // above and below the center, about 14.6 each way.
  const lineHeight = Math.min(height * 0.8, width / Math.max(...lines.map(({ length }) => length)));
  return lines.map((text, index) =>
    at(0, (index - 0.5) * lineHeight * 1.4, lettering(text, color, width, lineHeight, style)),
  );
}

export const mark: Graphic = (s, width, height) => {
  const { initials, color, tint, style, emblem } = brandOf(s.seed);
  // Either pale ink on the brand color or the brand color on a tinted ground. The designs use just
  // these two, so each works both ways round.
  const [ground, ink] = s.chance(0.7) ? [color, tint] : [mix(tint, color, 0.12), color];
  const letters = (fill: string, size: number) => lettering(initials, fill, size * 1.3, size, style);
  // The candidates are all built before one is picked, so the nested badge pick uses up a random
  // draw even when another design wins.
  const design = s.pick<Art>([
    letters(ink, 78),
    [hoop(0, 0, 68, ink, 5), letters(ink, 56)],
    [at(0, -28, emblem(ink), 0.75), at(0, 42, letters(ink, 38))],
    [
      s.pick([circle(0, 0, 70, ink), arch(-56, -70, 112, 134, ink), shape('M0-74L64-37V37L0 74L-64 37V-37z', ink)]),
      letters(ground, 58),
    ],
    at(0, 0, emblem(ink), 1.25),
  ]);
  // Without initials the letter designs would be blank or half empty, so the bare emblem stands in
  // for them.
  return [sheet(width, height, ground), initials === '' ? emblem(ink) : design];
};

export const wordmark: Graphic = (s, width, height) => {
  const brand = brandOf(s.seed);
  const paper = sheet(width, height, WHITE);
  // Too narrow for emblem and name side by side, so they stack.
  if (width < 2 * height)
    return [
      paper,
      at(0, -40, brand.emblem(brand.color), 0.65),
      at(0, 38, nameplate(brand, brand.color, width - 44, 34)),
    ];
  // The emblem has radius 50 and its center is 88 from the left edge, so it ends at 138. The box
  // for the name starts at 164 and stops 36 short of the right edge, whatever the width.
  return [
    paper,
    at(88 - width / 2, 0, brand.emblem(brand.color)),
    at(64, 0, nameplate(brand, brand.color, width - 200, 64)),
  ];
};

export const giftCard: Graphic = (s, width, height) => {
  const brand = brandOf(s.seed);
  const { color, tint, emblem } = brand;
  const [left, top] = [-width / 2, -height / 2];
  const bow = bothSides([line('M0 0C14-34 46-12 0 0L16 22', s.second, 6)]);
  // In the first pattern odd columns drop by 28, half the step of 56, which staggers the emblems;
  // the loops run past the far edges so that no bare strip remains there. The ribbon design
  // centers its bow on the 11 high band.
  const pattern = s.pick<Art>([
    fade(
      0.12,
      every(left, -left + 50, 56, (x, column) =>
        every(top + (column % 2) * 28, -top + 28, 56, (y) => at(x, y, emblem(tint), 0.34)),
      ),
    ),
    [rect(left, top + 26, width, 11, s.second), at(-left - 48, top + 31, bow)],
    fade(0.16, at(-left - 30, -top - 30, emblem(tint), 2.4)),
    [circle(left, top, 70, s.second), circle(-left, -top, 84, lighten(color, 0.2)), circle(-left, -top, 46, s.second)],
    line(`M${left + 12} ${top + 12}H${-left - 12}V${-top - 12}H${left + 12}z`, tint, 2),
  ]);
  return [
    sheet(width, height, color),
    pattern,
    at(0, -34, emblem(tint), 0.42),
    at(0, 20, nameplate(brand, tint, Math.min(width - 64, 230), 28)),
    at(0, 70, lettering('GIFT CARD', tint, 70, 8, { spacing: 3 })),
  ];
};

/** Cards that are named after a color or a metal get it. */
const FINISHES: Record<string, string> = {
  OBSIDIAN: '#22212A',
  BLACK: '#22212A',
  SILVER: '#7C8490',
  PALLADIUM: '#7C8490',
  PLATINUM: '#7C8490',
  GOLD: '#A87C2A',
  BLUE: '#2447E0',
  ZELK: '#2447E0',
};

export const paymentCard: Graphic = (s, width, height) => {
  const brand = brandOf(s.seed);
  // Whole words are compared, and the order of the table decides when several match: a name with
  // both BLUE and GOLD gets the gold finish. Other names keep their brand color.
  const color = Object.entries(FINISHES).find(([word]) => brand.words.includes(word))?.[1] ?? brand.color;
  const [left, top] = [-width / 2, -height / 2];
  return [
    blend(lighten(color, 0.12), darken(color, 0.4), (fill) => sheet(width, height, fill)),
    [190, 140, 90].map((radius) => fade(0.07, circle(-left, top, radius, WHITE))),
    at(left + 76, top + 34, nameplate(brand, WHITE, 104, 18)),
    at(left + 26, -14, [rect(0, 0, 42, 32, '#E6C77C', 6), line('M1 11H41M1 21H41M21 1V31', '#B4923F', 1.5)]),
    at(-left - 44, 2, line('M0-7q5 7 0 14M8-12q8 12 0 24M16-17q11 17 0 34', WHITE, 3)),
    dots(
      times(4, (index): Point => [left + 30 + index * 13, -top - 34]),
      WHITE,
      6,
    ),
  ];
};

/** Has no background, and reads on light and on dark. */
export const sparkle: Graphic = () => shape('M0-84Q11-11 84 0Q11 11 0 84Q-11 11-84 0Q-11-11 0-84z', '#5B74F5');

/**
 * Takes nothing from the scene and paints no sheet behind itself. The two rings begin above the
 * block and share its color, so they merge with it.
 */
export const calendar: Graphic = () => [
  rect(-78, -66, 156, 148, '#A3297A', 20),
  rect(-62, -24, 124, 90, '#FFFFFF', 8),
  line('M-38-84V-50M38-84V-50', '#A3297A', 16),
  line('M-28 20L-6 42L32 0', '#A3297A', 16),
];
