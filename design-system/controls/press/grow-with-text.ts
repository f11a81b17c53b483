import { PixelRatio } from 'react-native';
import { getAdjustedLineHeight } from '../../typography/text-scale';

/** A height that keeps its proportion to the text, however large the reader has set it. */
export const growWithText = (points: number) => getAdjustedLineHeight(points * PixelRatio.getFontScale());
