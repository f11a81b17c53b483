/**
 * Browsers grow only what is measured in "rem" with the reader's text size. 16 points are one rem,
 * so at the usual size nothing changes. Style types know numbers only; the browser takes the text.
 */
const inRem = (points: number) => `${points / 16}rem` as unknown as number;

export const getAdjustedFontSize = inRem;
export const getAdjustedLineHeight = inRem;
