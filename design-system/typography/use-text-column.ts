import { useTextScale } from '@kit/typography/text-scale';

/** For the text of a row that wraps: on a narrow screen or with larger text, what stands beside it moves below. */
export const useTextColumn = () => ({ flex: 1, gap: 2, minWidth: 110 * useTextScale() });
