import type { ReactNode } from 'react';

/** How a toast comes, follows the finger and leaves. */
export interface ToastMotionProps {
  children: ReactNode;
  /** Towards the edge it belongs to: up or down. */
  outwards: -1 | 1;
  isLeaving: boolean;
  /** A finger has taken it, or let it go. */
  onHold: (isHeld: boolean) => void;
  onSwipedAway: () => void;
  /** It is out of sight. */
  onGone: () => void;
}

/** Points that a finger pushes a toast towards its edge, or points a second, to send it away. */
const AWAY = { distance: 24, velocity: 400 };

/** Points that a finger moves before it drags instead of pressing. */
export const TOUCH_SLOP = 6;

export function isAway(distance: number, velocity: number): boolean {
  'worklet';
  return distance > AWAY.distance || velocity > AWAY.velocity;
}

/** Where a dragged toast stands: pulled away from its edge it gives way only a little. */
export function followFinger(moved: number, outwards: -1 | 1): number {
  'worklet';
  return moved * outwards > 0 ? moved : moved * 0.15;
}
