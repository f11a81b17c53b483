import { useTextScale } from './text-scale';

/** True when the reader has set text clearly larger than usual: what is fixed for the usual size must give way. */
export const useHasLargerText = () => useTextScale() > 1.2;

/** Larger text needs more lines to say the same: two accounts must not both end as "Checking …". */
export function useLineLimit() {
  const isLarger = useHasLargerText();
  return (lines?: number) => (lines && isLarger ? lines * 2 : lines);
}
