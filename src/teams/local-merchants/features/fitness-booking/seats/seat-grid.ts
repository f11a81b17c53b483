import type { SeatMapSpot } from '@core/features/fitness/booking-types';
import { isSoulCycle } from '@core/features/fitness/rules';
import { ownValue } from '@core/services/utilities/own-value';

/** What a member can pick, by brand. */
export const SELECTABLE_SPOT_TYPES: Readonly<Record<string, readonly string[]>> = {
  soulcycle: ['BIKE'],
  barrys: ['TREADMILL', 'FLOOR', 'DOUBLE_FLOOR', 'BIKE', 'MAT', 'DOUBLE_BIKE'],
};

/** What is only drawn. */
export const DECORATIVE_SPOT_TYPES: Readonly<Record<string, readonly string[]>> = {
  soulcycle: ['FAN', 'INSTRUCTOR'],
  barrys: [],
};

const EXTRA_GRID_HEIGHT = 16;

export interface SeatGridOptions {
  brand: string;
  cellSize: number;
  isMobile?: boolean;
}

export interface SeatGridDimensions {
  width: number;
  height: number;
  /** The first row. */
  minX: number;
  /** The column furthest right. */
  minY: number;
}

export interface SpotPosition {
  top: number;
  right: number;
  width: number;
  height: number;
}

export interface PositionedSpot {
  spot: SeatMapSpot;
  position: SpotPosition;
}

export type SpotState = 'disabled' | 'selected' | 'unselected';

/** A spot without a coordinate stands in the first row or column. */
const rowOf = ({ coordinates }: SeatMapSpot) => coordinates?.xPosition ?? 0;
const columnOf = ({ coordinates }: SeatMapSpot) => coordinates?.yPosition ?? 0;

const UNPLACED_COLUMNS = 5;

/** A room that comes without any coordinates is drawn as rows, or its spots would cover each other. */
const withPlaces = (spots: readonly SeatMapSpot[]): readonly SeatMapSpot[] =>
  spots.some(({ coordinates }) => coordinates?.xPosition !== undefined || coordinates?.yPosition !== undefined)
    ? spots
    : spots.map((spot, index) => ({
        ...spot,
        coordinates: {
          xPosition: Math.floor(index / UNPLACED_COLUMNS),
          yPosition: UNPLACED_COLUMNS - 1 - (index % UNPLACED_COLUMNS),
        },
      }));

export function filterValidSeatMapSpots(spots: readonly SeatMapSpot[] | null | undefined, brand: string) {
  const key = brand.toLowerCase();
  const types = [...(ownValue(SELECTABLE_SPOT_TYPES, key) ?? []), ...(ownValue(DECORATIVE_SPOT_TYPES, key) ?? [])];
  return (spots ?? []).filter((spot) => types.includes(spot.type) && rowOf(spot) >= 0 && columnOf(spot) >= 0);
}

/** Turns the cycling partner's wide rooms a quarter clockwise on a phone. */
export function handleLayoutOrientation(
  spots: readonly SeatMapSpot[] | null | undefined,
  { brand, isMobile }: Pick<SeatGridOptions, 'brand' | 'isMobile'>,
): readonly SeatMapSpot[] {
  if (!spots?.length) return [];
  if (!isMobile || !isSoulCycle(brand)) return spots;
  const lastColumn = Math.max(...spots.map(columnOf));
  return spots.map((spot) => ({
    ...spot,
    coordinates: { xPosition: lastColumn - columnOf(spot), yPosition: rowOf(spot) },
  }));
}

export function buildSeatGridDimensions(
  spots: readonly SeatMapSpot[] | null | undefined,
  cellSize: number,
): SeatGridDimensions {
  if (!spots?.length) return { width: 0, height: 0, minX: 0, minY: 0 };
  const [rows, columns] = [spots.map(rowOf), spots.map(columnOf)];
  const [minX, minY] = [Math.min(...rows), Math.min(...columns)];
  return {
    width: (Math.max(...columns) - minY + 1) * cellSize,
    height: (Math.max(...rows) - minX + 1) * cellSize + EXTRA_GRID_HEIGHT,
    minX,
    minY,
  };
}

export const getSpotCellPosition = (
  spot: SeatMapSpot,
  { minX, minY }: SeatGridDimensions,
  cellSize: number,
): SpotPosition => ({
  top: (rowOf(spot) - minX) * cellSize,
  right: (columnOf(spot) - minY) * cellSize,
  width: cellSize,
  height: cellSize,
});

export function buildSeatGrid(spots: readonly SeatMapSpot[] | null | undefined, options: SeatGridOptions) {
  const { brand, cellSize } = options;
  const turned = handleLayoutOrientation(withPlaces(filterValidSeatMapSpots(spots, brand)), options);
  const dimensions = buildSeatGridDimensions(turned, cellSize);
  const positionedSpots = turned.map(
    (spot): PositionedSpot => ({
      spot,
      position: getSpotCellPosition(spot, dimensions, cellSize),
    }),
  );
  return { dimensions, positionedSpots };
}

/** A narrow map is centered in the viewport; a wide one scrolls. */
export const getGridContentWidth = (dimensions: SeatGridDimensions, viewportWidth: number, overflow: number): number =>
  Math.max(viewportWidth, dimensions.width + overflow);

/** Member-day seats are kept for member-day bookings, and the others for paid ones. One without an id can't be booked. */
export function isSpotDisabled(spot: SeatMapSpot, isVelloraBooking: boolean): boolean {
  if (spot.id === '') return true;
  if (isVelloraBooking) return !spot.velloraSpot || spot.velloraSpotStatus === 'BOOKED';
  return Boolean(spot.velloraSpot) || spot.status === 'BOOKED';
}

export const hasFreeSpot = (spots: readonly SeatMapSpot[], brand: string, isVelloraBooking: boolean): boolean =>
  spots.some(
    (spot) =>
      ownValue(SELECTABLE_SPOT_TYPES, brand.toLowerCase())?.includes(spot.type) &&
      !isSpotDisabled(spot, isVelloraBooking),
  );

export function getSpotState(isDisabled: boolean, isSelected: boolean): SpotState {
  if (isDisabled) return 'disabled';
  return isSelected ? 'selected' : 'unselected';
}

/** The legend's rows by the role of their color. `SeatLegend` has them with the theme's colors. */
export const getLegendItems = () =>
  [
    { label: 'Available', colorRole: 'available', outlined: true },
    { label: 'Unavailable', colorRole: 'unavailable', outlined: false },
    { label: 'Selected', colorRole: 'selected', outlined: false },
  ] as const;
