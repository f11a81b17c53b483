import { useTextScale } from '@kit/typography/text-scale';

/** Phones let text grow to three times its size, with which the column would outgrow its row. */
const MOST_GROWTH = 2;

/**
 * For the text of a row that wraps: on a narrow screen or with larger text, what stands beside it moves below. `edges` is
 * what padding and icons take of the column's width.
 */
export const useTextColumn = (edges = 0) => ({
  flex: 1,
  gap: 2,
  minWidth: edges + 110 * Math.min(useTextScale(), MOST_GROWTH),
});
