import { useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { type PlaceInRow, placeInRow } from './place-in-row';

/**
 * For a `HorizontalScroller` that may open with its chosen item out of sight. Give it the `chosenPlace`, and each item
 * `onLayout={placeOf(id)}`.
 */
export function useChosenPlace<Id extends string>(chosenId?: Id) {
  const [places, setPlaces] = useState<Partial<Record<Id, PlaceInRow>>>({});
  return {
    chosenPlace: chosenId && places[chosenId],
    placeOf: (id: Id) => (event: LayoutChangeEvent) =>
      setPlaces((known) => ({ ...known, [id]: placeInRow(id, event) })),
  };
}
