import { PixelRatio, useWindowDimensions } from 'react-native';

/**
 * Phones scale text themselves, so sizes pass as they are.
 * How far a text may grow is the platform's own property there.
 */
export const getAdjustedFontSize = (size: number, _most?: number): number => size;
export const getAdjustedLineHeight = getAdjustedFontSize;

export const getTextScale = () => PixelRatio.getFontScale();

/** The same for what must be drawn anew when the reader changes the setting. */
export const useTextScale = () => useWindowDimensions().fontScale;
