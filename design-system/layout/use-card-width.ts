import { useWindowDimensions } from 'react-native';
import { LAYOUT } from '../tokens/sizes';
import { useTextScale } from '../typography/text-scale';

/** The space before the next card, and enough of it to show that there is one: a browser fades the end of the row. */
const NEXT_IN_SIGHT = 40;

/**
 * For a card in a row that scrolls sideways. It grows with the reader's text size, but a small phone shows all of it, and
 * the edge of the next one.
 */
export function useCardWidth(usual: number): number {
  const most = useWindowDimensions().width - 2 * LAYOUT.body['margin-standard'] - NEXT_IN_SIGHT;
  return Math.min(usual * Math.max(1, useTextScale()), most);
}
