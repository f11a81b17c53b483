import { PixelRatio, type TextStyle, useWindowDimensions } from 'react-native';

/** Made by `getAdjustedFontSize`. A text component takes no other size, because browsers wouldn't grow it. */
export type GrowingSize = number & { readonly isGrowing: true };
export type GrowingTextStyle = Omit<TextStyle, 'fontSize'> & { fontSize?: GrowingSize };

/**
 * Phones scale text themselves, so sizes pass as they are.
 * How far a text may grow is the platform's own property there.
 */
export const getAdjustedFontSize = (size: number, _most?: number) => size as GrowingSize;
export const getAdjustedLineHeight = getAdjustedFontSize;

export const getTextScale = () => PixelRatio.getFontScale();

/** The same for what must be drawn anew when the reader changes the setting. */
export const useTextScale = () => useWindowDimensions().fontScale;
