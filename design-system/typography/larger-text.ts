import { Dimensions, useWindowDimensions } from 'react-native';
import { getTextScale, useTextScale } from './text-scale';

/** True when the reader has set text clearly larger than usual: what is fixed for the usual size must give way. */
export const useHasLargerText = () => useTextScale() > 1.2;

/** The least room for words, such as “September” at twice its size, and what “Checking” takes at the usual size. */
const READABLE_WIDTH = 150;
const WORD_WIDTH = 68;

/**
 * The least width of the words in a row that wraps. With larger text, what leaves less room beside them moves below; at
 * the usual size nothing does. `edges` is what padding and icons take of the words' width.
 */
export function useWordsWidth(edges = 0): number {
  const scale = useTextScale();
  return useHasLargerText() ? Math.max(READABLE_WIDTH, WORD_WIDTH * scale) + edges : 0;
}

/** Below it, a row has no room for an icon beside a word such as “Neighborhood”. */
const WIDEST_TEXT_WIDTH = 185;

/** True where a word takes half of a line or more: icons that only adorn a row give way, and columns become one. */
export const useIsWidestText = () => useWindowDimensions().width / useTextScale() < WIDEST_TEXT_WIDTH;

/** Below it, a line in a row may be shorter than a time such as “12:30 PM”. */
const TIME_WIDTH = 170;

/** True where a time must be allowed to break. It need not be drawn anew at once. */
export const mayBreakTimes = () => Dimensions.get('window').width / getTextScale() < TIME_WIDTH;

const NARROW_WIDTH = 360;

/** True where a line holds few words: on a small phone, or with larger text. */
export const useIsNarrow = () => useWindowDimensions().width / useTextScale() < NARROW_WIDTH;

/** Larger text needs more lines to say the same: two accounts must not both end as "Checking …". */
export function useLineLimit() {
  const isLarger = useHasLargerText();
  const growth = Math.max(2, Math.round(useTextScale()));
  return (lines?: number) => (lines && isLarger ? lines * growth : lines);
}
