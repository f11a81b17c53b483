import { useWindowDimensions } from 'react-native';
import { useTextScale } from './text-scale';

/** True when the reader has set text clearly larger than usual: what is fixed for the usual size must give way. */
export const useHasLargerText = () => useTextScale() > 1.2;

const NARROW_WIDTH = 360;

/** True where a line holds few words: on a small phone, or with larger text. */
export const useIsNarrow = () => useWindowDimensions().width / useTextScale() < NARROW_WIDTH;

/** Larger text needs more lines to say the same: two accounts must not both end as "Checking …". */
export function useLineLimit() {
  const isLarger = useHasLargerText();
  return (lines?: number) => (lines && isLarger ? lines * 2 : lines);
}
