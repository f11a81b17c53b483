/** As many seats as one booking can hold. */
export const MAX_PASSENGERS = 9;

/** Reads "3,10". An age that is not a number comes back as NaN. */
export const getChildrenAgesAsArray = (ages?: string | null): number[] => (ages ? ages.split(',').map(Number) : []);

interface PassengerCount {
  value?: string | null;
  defaultValue?: number;
  min?: number;
  max?: number;
}

/** Reads a passenger count from a link. `max` wins over `min`. */
export function clampPassengers({ value, defaultValue = 0, min = 0, max = MAX_PASSENGERS }: PassengerCount): number {
  const count = Number.parseInt(value ?? '', 10);
  return Math.min(Math.max(Number.isNaN(count) ? defaultValue : count, min), max);
}
