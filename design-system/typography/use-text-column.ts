import { useTextScale } from '@kit/typography/text-scale';

/** Phones let text grow to three times its size, with which the column would outgrow its row. */
const MOST_GROWTH = 2;

/** For the text of a row that wraps: on a narrow screen or with larger text, what stands beside it moves below. */
export const useTextColumn = () => ({ flex: 1, gap: 2, minWidth: 110 * Math.min(useTextScale(), MOST_GROWTH) });
