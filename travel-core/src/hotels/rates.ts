import type { Hotel, HotelPriceDetails } from './types';

/** The key that is present decides: a null `lowestRate` means no rate, whatever `lowestRateDetails` holds. */
export const getLowestRate = (result: Pick<Hotel, 'lowestRate' | 'lowestRateDetails'>): HotelPriceDetails | undefined =>
  ('lowestRate' in result ? result.lowestRate : result.lowestRateDetails) ?? undefined;
