import { useSyncExternalStore } from 'react';
import { PixelRatio } from 'react-native';
import type { GrowingSize } from './text-scale';

const POINTS_IN_REM = 16;

/**
 * Browsers grow only what is measured in "rem" with the reader's text size. 16 points are one rem,
 * so at the usual size nothing changes. Style types know numbers only; the browser takes the text.
 */
export function getAdjustedFontSize(size: number, most?: number): GrowingSize {
  const growing = `${size / POINTS_IN_REM}rem`;
  return (most ? `min(${growing}, ${size * most}px)` : growing) as unknown as GrowingSize;
}
export const getAdjustedLineHeight = getAdjustedFontSize;

export function getTextScale(): number {
  const root = Number.parseFloat(getComputedStyle(document.documentElement).fontSize);
  return PixelRatio.getFontScale() * (root ? root / POINTS_IN_REM : 1);
}

let scale: number | undefined;
let probe: HTMLElement | undefined;
const readers = new Set<() => void>();

/** No event tells of the reader's text size, but what is one rem wide changes with it. */
function watch() {
  if (probe) return;
  probe = document.createElement('div');
  probe.style.cssText = 'position: absolute; visibility: hidden; width: 1rem';
  document.body.append(probe);
  new ResizeObserver(() => {
    scale = getTextScale();
    for (const redraw of readers) redraw();
  }).observe(probe);
}

function follow(redraw: () => void) {
  watch();
  readers.add(redraw);
  return () => void readers.delete(redraw);
}

function read() {
  scale ??= getTextScale();
  return scale;
}

export const useTextScale = () => useSyncExternalStore(follow, read);
