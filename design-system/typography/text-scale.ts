/** Phones scale text themselves, so sizes pass as they are. */
export const getAdjustedFontSize = (size: number): number => size;
export const getAdjustedLineHeight = (height: number): number => height;
