import type { LayoutChangeEvent, LayoutRectangle } from 'react-native';

export type PlaceInRow = Pick<LayoutRectangle, 'x' | 'width'>;

export const placeInRow = ({ nativeEvent }: LayoutChangeEvent): PlaceInRow => nativeEvent.layout;
