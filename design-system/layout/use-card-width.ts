import { useWindowDimensions } from 'react-native';
import { LAYOUT } from '../tokens/sizes';

/** How much of the next card shows that there is one. */
const NEXT_IN_SIGHT = 16;

/** For a card in a row that scrolls sideways: a small phone shows all of it, and the edge of the next one. */
export const useCardWidth = (most: number) =>
  Math.min(most, useWindowDimensions().width - 2 * LAYOUT.body['margin-standard'] - NEXT_IN_SIGHT);
