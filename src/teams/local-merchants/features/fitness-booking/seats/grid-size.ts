import { getGridContentWidth as getContentWidth, type SeatGridDimensions } from './seat-grid';

/** The side of one cell. */
export const CELL_SIZE = 42;

/** What the map's sideways scroll is wider than the map. */
export const SCROLL_HORIZONTAL_OVERFLOW = 40;

export const getGridContentWidth = (dimensions: SeatGridDimensions, viewportWidth: number): number =>
  getContentWidth(dimensions, viewportWidth, SCROLL_HORIZONTAL_OVERFLOW);
