/*
 * Draws short text as SVG strokes from a built-in table of capitals, digits and a few signs.
 * `wordsOf` reduces a name to words made of characters in that table, and `lettering` sets one
 * string as a centered line scaled to a box. Neither calls the other, so a caller splits first and
 * then draws. `lettering` does not change case, so a lowercase letter finds no glyph there.
 */
import { type Art, at, line } from './shapes.ts';

/**
 * Left open so that O and Q can each close it and Q can go on with its tail.
 */
const ROUND = 'M4.5 0C-1.5 0-1.5 10 4.5 10S10.5 0 4.5 0';
const BOWL = 'M0 10V0H3.4C7.5 0 7.5 5.7 3.4 5.7H0';

/** Width and center line of each capital, 10 units tall. Paths look the same everywhere; fonts do not. */
const GLYPHS: Record<string, readonly [width: number, path: string]> = {
  A: [8, 'M0 10L4 0L8 10M1.4 7H6.6'],
  B: [6.6, 'M0 4.7H3.2C6.8 4.7 6.8 0 3.2 0H0V10H3.5C7.6 10 7.6 4.7 3.5 4.7'],
  C: [8, 'M8 1.5C5 -1.5 0 0 0 5S5 11.5 8 8.5'],
  D: [7.6, 'M0 0V10H2.8C9.2 10 9.2 0 2.8 0z'],
  E: [6, 'M6 0H0V10H6M0 5H5'],
  F: [6, 'M6 0H0V10M0 5H5'],
  G: [8.6, 'M8 1.4C5 -1.5 0 0 0 5C0 11.5 8.6 11.5 8.6 5.4H5'],
  H: [7, 'M0 0V10M7 0V10M0 5H7'],
  I: [0, 'M0 0V10'],
  J: [5, 'M5 0V7C5 10.7 .6 10.7 0 8'],
  K: [6.6, 'M0 0V10M6.3 0L0 6.2M2.4 4.2L6.6 10'],
  L: [5.6, 'M0 0V10H5.6'],
  M: [9.4, 'M0 10V0L4.7 7.5L9.4 0V10'],
  N: [7.4, 'M0 10V0L7.4 10V0'],
  O: [9, `${ROUND}z`],
  P: [6.4, BOWL],
  Q: [9, `${ROUND}zM5.5 7L9 10.5`],
  R: [6.6, `${BOWL}M3.4 5.7L6.6 10`],
  S: [6.6, 'M6.2 1.2C4-.9 .3 0 .3 2.5C.3 5.6 6.6 4.2 6.6 7.4C6.6 10.2 2 10.9 0 8.5'],
  T: [7.4, 'M0 0H7.4M3.7 0V10'],
  U: [7.2, 'M0 0V6.2C0 11.3 7.2 11.3 7.2 6.2V0'],
  V: [8, 'M0 0L4 10L8 0'],
  W: [12, 'M0 0L2.8 10L6 1L9.2 10L12 0'],
  X: [7.4, 'M0 0L7.4 10M7.4 0L0 10'],
  Y: [7.6, 'M0 0L3.8 5.6L7.6 0M3.8 5.6V10'],
  Z: [7, 'M0 0H7L0 10H7'],
  0: [6.4, 'M3.2 0C-1 0-1 10 3.2 10S7.4 0 3.2 0z'],
  1: [3, 'M0 2L3 0V10'],
  2: [6.2, 'M0 2.2C1-1.2 8-.5 5.4 4.2L0 10H6.2'],
  3: [6, 'M.3 0H5.8L2.4 4C8 4 7 12.5 0 9'],
  4: [7, 'M5.2 10V0L0 7.2H7'],
  5: [6, 'M5.6 0H1L.5 4.4C8 2 8 12.7 0 9.2'],
  6: [6.4, 'M4.4 0L.6 5.4C-2 11.5 8 11.5 6.2 5.8C5.4 3.5 2 3.5 .6 5.4'],
  7: [6.2, 'M0 0H6.2L2 10'],
  8: [6.4, 'M3.2 4.6C-.5 4.6-.5 0 3.2 0S6.9 4.6 3.2 4.6C-1 4.6-1 10 3.2 10S7.4 4.6 3.2 4.6'],
  9: [6.4, 'M2 10L5.8 4.6C8.4-1.5-1.6-1.5 .2 4.2C1 6.5 4.4 6.5 5.8 4.6'],
  '&': [8, 'M8 10L2 3C0-1 7-1 5 2.8L1 6C-2 10.5 6 12 7.6 5.5'],
  '+': [6, 'M0 5H6M3 2V8'],
  '-': [3.5, 'M0 5.5H3.5'],
  '.': [0, 'M0 9.9V10'],
  "'": [0, 'M0 0V2.4'],
  ' ': [2, ''],
};

export interface LetterStyle {
  weight?: number;
  spacing?: number;
  /** Below 1 is condensed. */
  breadth?: number;
  slant?: number;
}

/** The words of a name or slug, in characters that have a glyph. Nothing else of a seed ever reaches the markup. */
export function wordsOf(name: string): string[] {
  // Hyphens and underscores become spaces only in a name without a space: `blue-note` gives BLUE
  // and NOTE, while `Sea-View Bar` keeps its hyphen.
  const spaced = name.includes(' ') ? name : name.replace(/[-_]/g, ' ');
  // NFD splits É into E and a combining mark; the mark has no glyph, so the filter drops it and
  // the E stays.
  const characters = [...spaced.replaceAll('’', "'").normalize('NFD').toUpperCase()];
  const known = characters.filter((character) => character in GLYPHS).slice(0, 48);
  return known.join('').split(' ').filter(Boolean);
}

/** One line of capitals centered on the origin, as large as fits the box. */
export function lettering(text: string, color: string, width: number, height: number, style: LetterStyle = {}): Art {
  const { weight = 1.7, spacing = 1.6, breadth = 1, slant = 0 } = style;
  let cursor = 0;
  const letters = [...text].map((character) => {
    // An unknown character draws nothing and has no width, but the cursor still moves on by weight
    // and spacing.
    const [advance, path] = GLYPHS[character] ?? [0, ''];
    const letter = path !== '' && at(cursor, 0, line(path, color, weight));
    cursor += advance + weight + spacing;
    return letter;
  });
  const length = Math.max(0, cursor - weight - spacing);
  // Strokes overhang the center line by half their weight on each side, hence the added weight.
  // With the default style, HI has a length of 7 + 3.3 + 0 = 10.3; in a box of 120 by 40 the
  // height allows 40 / 11.7 = 3.4 and the width 120 / 12 = 10, so the smaller 3.4 wins.
  const scale = Math.min(height / (10 + weight), width / ((length + weight + slant / 5) * breadth));
  // The letters are centered first, then skewed, then scaled, so a slant turns about the middle of
  // the line and does not push it off center.
  return `<g transform="scale(${scale * breadth} ${scale}) skewX(${-slant})">${at(-length / 2, -5, letters)}</g>`;
}
