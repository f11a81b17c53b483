import type { RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';

export interface MouseDragOptions {
  enabled?: boolean;
  /** Called when a drag ends, with how far it scrolled (positive toward the end) and the offset it started at. */
  onRelease?: (distance: number, startOffset: number) => void;
}

/** Phones scroll by touch. */
export const useHasMouse = (): boolean => false;

export function useMouseDrag(_scroller: RefObject<ScrollViewInstance | null>, _options?: MouseDragOptions) {}
