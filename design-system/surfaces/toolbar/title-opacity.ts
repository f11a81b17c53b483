export const OPACITY_RATIO = 0.6;

/** How far a screen scrolls until its own title is out of sight. */
export const COLLAPSE_DISTANCE = 60;

/** The inline title is whole before the screen's own title has quite gone. */
export function titleOpacity(scrollY: number, distance = COLLAPSE_DISTANCE, offset = 0): number {
  'worklet';
  const scrolled = Math.max(0, scrollY - offset);
  return Math.min(1, scrolled / (distance * OPACITY_RATIO));
}
