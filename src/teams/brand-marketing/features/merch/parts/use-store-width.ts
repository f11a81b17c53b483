import { LAYOUT } from '@kit/tokens/sizes';
import { useWindowDimensions } from 'react-native';

/** The width of a page's column, from edge to edge. */
export const useStoreWidth = () => Math.min(useWindowDimensions().width, LAYOUT.maxWidth.compact);
