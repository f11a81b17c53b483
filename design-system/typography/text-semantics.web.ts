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

/** A screen has one title and below it its parts; their sizes say nothing about their order. */
const titleSizes = ['xl', 'lg'];

export const headingProps: typeof phone.headingProps = (type, size, isScreenTitle) => ({
  'aria-level': isScreenTitle || type === 'display' || titleSizes.includes(size) ? 1 : 2,
});

export const spokenLabel: typeof phone.spokenLabel = () => undefined;
