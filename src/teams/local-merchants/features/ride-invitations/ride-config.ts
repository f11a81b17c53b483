import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { enforceLyftMaximumPickupTime, enforceLyftMinimumPickupTime } from '@core/features/rides/pickup-times';

const toIso = (timeMs: number) => new Date(timeMs).toISOString();

/** What a ride without an offer allows. Call it when the form opens: the earliest pickup moves on with the clock. */
export const getDefaultLyftConfigData = (): CarServiceConfig => ({
  defaultFormConfig: {
    pickupTime: { min: toIso(enforceLyftMinimumPickupTime()), max: toIso(enforceLyftMaximumPickupTime()) },
  },
  optionalFields: { passenger: { email: true }, pickupTime: true },
  pickupPinSelection: { enabled: true },
});
