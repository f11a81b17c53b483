import type { LayoutChangeEvent } from 'react-native';
import type { PlaceInRow } from './place-in-row';

/** A browser reports an item’s new size, but not that those before it have moved it. So its place is read when it is needed. */
export function placeInRow(id: string, { nativeEvent }: LayoutChangeEvent): PlaceInRow {
  const { target: item } = nativeEvent as unknown as { target: HTMLElement };
  return {
    id,
    get x() {
      return item.offsetLeft;
    },
    get width() {
      return item.offsetWidth;
    },
  };
}
