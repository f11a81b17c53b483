/*
 * Prices rides under one offer: consumers take `offer` and `withDiscount` from the nearest
 * provider. The hook throws without a provider, while a null offer is a valid value that still
 * goes to `discountRide`.
 */
import { discountRide, type RideOffer } from '@core/features/rides/offers';
import type { DiscountedCost } from '@core/features/rides/types';
import type { Cents } from '@core/services/format/money';
import type { ReactNode } from 'react';
import { createBridgedContext } from './bridged-context';

interface OfferValue {
  offer: RideOffer | null;
  /** Nothing for a ride without a price. */
  withDiscount: (costCents?: Cents | null) => DiscountedCost | undefined;
}

const { Bridge, useValue } = createBridgedContext<OfferValue>('useOffer must be used within OfferProvider');

export const OfferProviderContextBridge = Bridge;
export const useOffer = useValue;

/** The offer that the rides below it are priced with. */
export function OfferProvider({ offer, children }: { offer: RideOffer | null; children: ReactNode }) {
  const value: OfferValue = {
    offer,
    withDiscount: (costCents) => {
      // Zero cents counts as a price and goes through the discount; only undefined and null give
      // undefined.
      const hasPrice = costCents !== undefined && costCents !== null;
      return hasPrice ? discountRide(costCents, offer) : undefined;
    },
  };
  return <Bridge value={value}>{children}</Bridge>;
}
