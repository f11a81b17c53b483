import type { CarServiceConfig } from './offer-data';

export interface CarServiceMerchant {
  name: string;
  address: string;
  latitude: number;
  longitude: number;
}

/** How far a pickup that belongs to a merchant may be moved. */
export const LOCKED_PICKUP_BOUNDING_RADIUS_METERS = 100;

/** A ride now, from or to a merchant. The merchant's end is fixed. */
export function merchantToCarServiceConfig({
  merchant: { name, address, latitude, longitude },
  direction,
}: {
  merchant: CarServiceMerchant;
  direction?: string;
}): CarServiceConfig {
  const side = direction === 'FROM_MERCHANT' ? 'origin' : 'destination';
  return {
    defaultFormValues: {
      [side]: { lat: latitude, lng: longitude, address, mainText: name, secondaryText: address },
    },
    optionalFields: { passenger: { email: true }, pickupTime: true },
    hiddenFields: { pickupTime: true },
    lockedFields: { [side]: true, pickupTime: true },
    pickupPinSelection: { enabled: true, boundingRadiusMeters: LOCKED_PICKUP_BOUNDING_RADIUS_METERS },
  };
}
