import { useState } from 'react';
import type { LayoutChangeEvent, LayoutRectangle } from 'react-native';

/**
 * For a `HorizontalScroller` that may open with its chosen item out of sight. Give it the `chosenPlace`, and each item
 * `onLayout={placeOf(id)}`.
 */
export function useChosenPlace<Id extends string>(chosenId?: Id) {
  const [places, setPlaces] = useState<Partial<Record<Id, LayoutRectangle>>>({});
  return {
    chosenPlace: chosenId && places[chosenId],
    placeOf:
      (id: Id) =>
      ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
        setPlaces((known) => ({ ...known, [id]: layout })),
  };
}
