import type { KeyboardEvent } from 'react';
import type * as phone from './text-semantics';

/** In a browser a text takes clicks only: holding it and the Enter key are ours to follow. */
export const pressProps: typeof phone.pressProps = (onPress, onHold) => ({
  onMouseDown: () => onHold(true),
  onMouseUp: () => onHold(false),
  onMouseLeave: () => onHold(false),
  onTouchStart: () => onHold(true),
  onTouchEnd: () => onHold(false),
  onKeyDown: (event: KeyboardEvent) => {
    if (event.key === 'Enter') onPress(event as never);
  },
});

const levels: Partial<Record<string, number>> = { xl: 1, lg: 1, md: 2, sm: 2 };

export const headingProps: typeof phone.headingProps = (type, size) => ({
  'aria-level': type === 'display' ? 1 : (levels[size] ?? 3),
});
