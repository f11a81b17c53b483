import { PixelRatio } from 'react-native';

const POINTS_IN_REM = 16;

/**
 * Browsers grow only what is measured in "rem" with the reader's text size. 16 points are one rem,
 * so at the usual size nothing changes. Style types know numbers only; the browser takes the text.
 */
export function getAdjustedFontSize(size: number, most?: number): number {
  const growing = `${size / POINTS_IN_REM}rem`;
  return (most ? `min(${growing}, ${size * most}px)` : growing) as unknown as number;
}
export const getAdjustedLineHeight = getAdjustedFontSize;

export function getTextScale(): number {
  const root = Number.parseFloat(getComputedStyle(document.documentElement).fontSize);
  return PixelRatio.getFontScale() * (root ? root / POINTS_IN_REM : 1);
}
