import { createContext, type ReactNode } from 'react';

/** As far as phones go. */
export const MOST_GROWTH = 3;

/** How many times its size any text may grow to: less beside a main button, which must stay in sight on a small phone. */
export const TextGrowthContext = createContext(MOST_GROWTH);
export const GROWTH_BESIDE_BUTTON = 1.75;

/** What is large already stops growing here: an amount must not break in the middle. */
const LARGEST_TEXT = 60;
/** Plain text at three times its size. Headings are cut to it, where that is still twice theirs: long words would break. */
const LARGEST_PLAIN_TEXT = 48;

/** How wide a letter is for its size. */
const LETTER_WIDTH = 0.55;
/** What a small phone has within a card for a line of a heading, and for a row's title beside a switch. */
export const NARROWEST_LINE = { heading: 240, row: 200 };

/** The size at which the longest word of a title, such as “Neighborhood”, still fits a line. An email address may break. */
export function largestUnbroken(title: ReactNode, place: keyof typeof NARROWEST_LINE): number {
  if (typeof title !== 'string') return LARGEST_TEXT;
  const letters = Math.max(...title.split(/[\s@-]/).map((word) => word.length));
  return NARROWEST_LINE[place] / (letters * LETTER_WIDTH);
}

/** How many times its size a text may grow to, which is no limit where phones don't go further. */
export function growthOf(size: number, most: number, unbroken = LARGEST_TEXT): number | undefined {
  const largest = Math.min(Math.max(LARGEST_PLAIN_TEXT, 2 * size), LARGEST_TEXT, unbroken, most * size);
  return largest < MOST_GROWTH * size ? Math.max(1, largest / size) : undefined;
}
