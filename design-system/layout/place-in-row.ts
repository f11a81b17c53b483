import type { LayoutChangeEvent } from 'react-native';

export interface PlaceInRow {
  id: string;
  x: number;
  width: number;
}

export const placeInRow = (id: string, { nativeEvent: { layout } }: LayoutChangeEvent): PlaceInRow => ({
  id,
  x: layout.x,
  width: layout.width,
});
