/*
 * Draws a single product in front of a pale sheet, a white disc and a ground shadow. The scene's
 * seed supplies the product's words, and three sources are tried in turn: a drawing made here for
 * the noun, an icon found by name, and otherwise a package with the words on its label. Goods sit
 * around the origin and end at about y 66, just above the shadow at 68. The loaded icon set is the
 * one piece of state kept between pictures.
 */
import type { PictureKind } from '../catalog.ts';
import { BRASS, BRIGHTS, CREAM, darken, INK, lighten, WHITE } from '../toolkit/colors.ts';
import { flowers } from '../toolkit/indoors.ts';
import { lettering, wordsOf } from '../toolkit/lettering.ts';
import type { Composition, Graphic, Scene } from '../toolkit/scene.ts';
import { type Art, around, at, circle, fade, hoop, line, oval, rect, shadow, shape, sheet } from '../toolkit/shapes.ts';
import { leaf } from '../toolkit/tableware.ts';

type Department = PictureKind<'product'>;

let icons: Record<string, { body: string }> | undefined;

/** The set is 25 MB, so it loads with the first product picture. Its icons are 128 units square. */
function iconNamed(name: string): string | undefined {
  icons ??= require('@iconify-json/noto/icons.json').icons;
  // The name comes from free text, so only the set's own keys count. Otherwise a word such as
  // "constructor" would reach a member inherited from Object.
  return icons && Object.hasOwn(icons, name) ? icons[name]?.body : undefined;
}

/** Icons for words that aren't an icon's name. */
// biome-ignore format: a table
const ICON_WORDS: Record<string, string> = {
  'red-apple': 'apple', tangerine: 'orange clementine citrus', 'glass-of-milk': 'milk', 'cheese-wedge': 'cheese cheddar parmesan',
  bread: 'sourdough loaf toast', 'baguette-bread': 'baguette', 'leafy-green': 'lettuce spinach kale greens', 'green-salad': 'salad',
  'cut-of-meat': 'steak beef pork meat', 'poultry-leg': 'chicken turkey', fish: 'salmon branzino tuna', 'cooked-rice': 'rice',
  spaghetti: 'pasta tagliatelle', 'hot-beverage': 'coffee espresso latte coffee-beans', 'teacup-without-handle': 'tea matcha',
  'honey-pot': 'honey', 'wine-glass': 'wine', 'beer-mug': 'beer', 'beverage-box': 'juice', 'cup-with-straw': 'soda smoothie',
  'chocolate-bar': 'chocolate', 'ear-of-corn': 'corn', 'bell-pepper': 'pepper', shortcake: 'cake tiramisu', 'canned-food': 'soup',
  'bowl-with-spoon': 'cereal granola oats oatmeal yogurt', peanuts: 'nuts almonds', 'roll-of-paper': 'tissue paper',
  'adhesive-bandage': 'bandage', 'lotion-bottle': 'lotion sunscreen shampoo moisturizer sanitizer', toothbrush: 'toothpaste',
  'running-shoe': 'shoe sneaker', 'billed-cap': 'cap hat', 't-shirt': 'shirt tee', coat: 'jacket hoodie', handbag: 'bag',
  'potted-plant': 'plant planter', 'couch-and-lamp': 'sofa couch', 'framed-picture': 'print poster art', 
  'wrapped-gift': 'gift', bouquet: 'flowers', cooking: 'pan skillet', 'kitchen-knife': 'knife', luggage: 'suitcase', radio: 'speaker',
};
/**
 * Turns the table around, so that "steak" and "beef" both lead to "cut-of-meat". Keep a word under
 * one icon, since a later entry replaces an earlier one.
 */
const ICON_BY_WORD = new Map(
  Object.entries(ICON_WORDS).flatMap(([icon, words]) => words.split(' ').map((word) => [word, icon] as const)),
);

/** The whole name first, then its last word, which is the noun: "cherry tomatoes" are tomatoes, "olive oil" is no olive. */
function findIcon(words: string[]): string | undefined {
  // Endings of the name, longest first: "cherry tomatoes" gives "cherry-tomatoes", then
  // "tomatoes". The hyphens match the spelling of the icon names.
  const phrases = words.map((_, index) => words.slice(index).join('-'));
  // Plurals are undone by trial, in order of preference: "tomatoes" is also tried as "tomatoe" and
  // "tomato", and "berries" ends at "berry".
  const names = phrases.flatMap((phrase) => [
    phrase,
    phrase.replace(/s$/, ''),
    phrase.replace(/es$/, ''),
    phrase.replace(/ies$/, 'y'),
  ]);
  // The word table is asked before the icon set, so a listed word overrides an icon of the same
  // name. No words, or no hit, gives undefined.
  return names.map((name) => iconNamed(ICON_BY_WORD.get(name) ?? name)).find((body) => body !== undefined);
}

/**
 * Three layers, bottom first. Each is 32 high and placed 33 above the last, so their tops fall at
 * 34, 1 and -32, and the line marks the middle of the layer.
 */
const folded = (s: Scene): Art =>
  [s.deep, s.second, s.accent].map((color, index) => [
    rect(-60, 34 - index * 33, 120, 32, color, 15),
    line(`M-40 ${50 - index * 33}H58`, darken(color), 2.5),
  ]);

const FIRST_AID = '#2F8078';

/** Common goods that the icon set lacks, by their noun. */
const DRAWN_GOODS = new Map<string, Composition>([
  [
    'lamp',
    (s) => [shape('M-20 66Q-44 24-8 0V-14H8V0Q44 24 20 66z', s.deep), shape('M-48-10L-28-68H28L48-10z', s.second)],
  ],
  [
    'mug',
    (s) => [
      hoop(42, 14, 22, darken(s.accent), 11),
      rect(-52, -36, 92, 102, s.accent, 14),
      oval(-6, -32, 42, 7, darken(s.accent, 0.4)),
    ],
  ],
  [
    'tote',
    (s) => [
      line('M-24-24C-28-84 28-84 24-24', s.deep, 7),
      shape('M-52-28H52L46 66H-46z', s.accent),
      at(0, 20, leaf(CREAM), 1.7, -40),
    ],
  ],
  [
    'kit',
    () => [
      line('M-20-34V-52H20V-34', darken(FIRST_AID, 0.35), 8),
      rect(-62, -36, 124, 102, FIRST_AID, 14),
      circle(0, 15, 34, WHITE),
      rect(-7, -7, 14, 44, FIRST_AID, 2),
      rect(-22, 8, 44, 14, FIRST_AID, 2),
    ],
  ],
  ['vase', (s) => at(0, 66, flowers(s), 1.9)],
  [
    'mat',
    (s) => [
      rect(-62, 50, 110, 16, s.accent, 4),
      circle(24, 22, 44, s.accent),
      line('M24 22a7 7 0 0 1 14 0a16 16 0 0 1-32 0a26 26 0 0 1 52 0a33 33 0 0 1-34 34', darken(s.accent, 0.3), 3),
    ],
  ],
  [
    'pillow',
    (s) => [
      shape('M-60-50Q0-36 60-50Q48 8 60 66Q0 54-60 66Q-48 8-60-50z', s.accent),
      at(
        0,
        8,
        around(6, 18, () => oval(0, 0, 7, 13, CREAM)),
      ),
    ],
  ],
  [
    'water',
    (s) => [
      shape('M-31 58V-4Q-31-28-13-40V-54H13V-40Q31-28 31-4V58Q31 66 23 66H-23Q-31 66-31 58z', '#BFE0EA'),
      shape('M-31 0H31V58Q31 66 23 66H-23Q-31 66-31 58z', '#8CC7DB'),
      rect(-31, 4, 62, 38, s.accent),
      shape('M0 9Q13 23 9 31Q0 42-9 31Q-13 23 0 9z', WHITE),
      rect(-16, -68, 32, 16, s.deep, 4),
    ],
  ],
  ['blanket', folded],
  ['towels', folded],
  ['sheets', folded],
]);

/** Goods without an icon come in a package with their name on the label. */
function packaged(s: Scene, department: Department, words: string[]): Art {
  const color = s.pick(BRIGHTS);
  const lines = words.slice(-3);
  // Lines are 14 units apart around y 17, the middle of the label: three words sit at 3, 17 and
  // 31, two at 10 and 24. Keeping only the last three words holds them within its 50 units.
  const label = (width: number) => [
    rect(-width / 2, -8, width, 50, WHITE, 4),
    lines.map((word, index) =>
      at(0, 17 + (index - (lines.length - 1) / 2) * 14, lettering(word.toUpperCase(), INK, width - 10, 10.5)),
    ),
  ];
  // The front face runs from x -50 to 38, so its center is -6, and the label and disc are shifted
  // to match.
  const box = [
    shape('M38-58L54-66V56L38 66z', darken(color, 0.25)),
    shape('M-50-58L-32-66H54L38-58z', lighten(color)),
    rect(-50, -58, 88, 124, color),
    at(-6, 4, label(76)),
    circle(-6, -31, 15, lighten(color, 0.6)),
  ];
  const jar = [
    rect(-44, -42, 88, 108, color, 16),
    rect(-38, -60, 76, 20, department === 'health' ? WHITE : BRASS, 5),
    label(76),
  ];
  const flask = [
    shape('M-33 66V-14Q-33-30-11-40V-68H11V-40Q33-30 33-14V66z', s.pick(['#7C8A2E', '#4F7A48', '#B5692A'])),
    rect(-13, -76, 26, 14, BRASS, 3),
    at(0, 8, label(60)),
  ];
  const pouch = [
    shape('M-44-62H44L40-44L50 66H-50L-40-44z', color),
    rect(-44, -64, 88, 12, darken(color), 2),
    at(0, 6, label(76)),
    at(0, -25, leaf(CREAM), 1.1, -30),
  ];
  // These liquids get a flask in any department. The pattern covers the whole last word, so "olive
  // oil" matches but "foil" does not.
  if (/^(oil|vinegar|syrup|sauce)$/.test(words.at(-1) ?? '')) return flask;
  return s.pick({ grocery: [jar, pouch, box], health: [jar, box], merch: [box] }[department]);
}

export const product =
  (department: Department): Graphic =>
  (s, width, height) => {
    const words = wordsOf(s.seed).map((word) => word.toLowerCase());
    // "bag" and "set" are passed over to reach the noun, so "tote bag" finds the tote. The icon
    // search still sees them.
    const drawn = DRAWN_GOODS.get(words.findLast((word) => word !== 'bag' && word !== 'set') ?? '');
    const icon = findIcon(words);
    // The 128-unit icon is moved by -64 and -62, which centers it across and puts its bottom at
    // 66, level with the other goods.
    return [
      sheet(width, height, lighten(s.wall, 0.62)),
      fade(0.5, circle(0, 0, 82, WHITE)),
      shadow(0, 68, 54, 6),
      drawn?.(s) ?? (icon ? at(-64, -62, icon) : packaged(s, department, words)),
    ];
  };
