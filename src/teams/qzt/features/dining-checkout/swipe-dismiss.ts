/** Points after which a released banner goes. Down is further, since a scrolling finger strays there. */
export const DISMISS_THRESHOLD_X = 96;
export const DISMISS_THRESHOLD_Y = 56;

export type SwipeDirection = 'none' | 'horizontal' | 'vertical';

interface Travel {
  translationX: number;
  translationY: number;
}

/** The first move decides for the whole gesture; a tie counts as vertical. */
export function directionOf({ translationX, translationY }: Travel): SwipeDirection {
  'worklet';
  if (translationX === 0 && translationY === 0) return 'none';
  return Math.abs(translationX) > Math.abs(translationY) ? 'horizontal' : 'vertical';
}

/** Where a released banner goes: away to the side it was moved to, or back to rest. */
export function isDismissed(direction: SwipeDirection, { translationX, translationY }: Travel): boolean {
  'worklet';
  if (direction === 'horizontal') return Math.abs(translationX) > DISMISS_THRESHOLD_X;
  return direction === 'vertical' && translationY > DISMISS_THRESHOLD_Y;
}

/** Gone at twice the way that dismisses it. */
export function bannerOpacity(direction: SwipeDirection, x: number, y: number): number {
  'worklet';
  const isSideways = direction === 'horizontal';
  const away = Math.abs(isSideways ? x : y) / (2 * (isSideways ? DISMISS_THRESHOLD_X : DISMISS_THRESHOLD_Y));
  return Math.max(0, 1 - away);
}
