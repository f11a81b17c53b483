import type { PointsOption } from '@core/features/rent-credits/content';

export const MIN_POINTS = 1000;
/** The key under which the chosen points are kept. */
export const RENT_CREDIT_CHOICE = 'rent-credit-points';

/** The largest set of suggestions that the member can afford in full. */
export const pickSuggestion = (options: PointsOption[] | undefined, available: number) =>
  options?.filter(({ max }) => max <= available).sort((a, b) => b.max - a.max)[0];
