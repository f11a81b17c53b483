/*
 * Carries the merchant, the dining context and the optional ride offer of one check to the
 * components below the provider. The hook throws when no provider is above it, so content drawn
 * outside that tree has to be wrapped in the bridge with the same value.
 */
import type { CarServiceMerchant } from '@core/features/rides/merchant-config';
import type { RideShareOfferData } from '@core/features/rides/offer-data';
import type { ReactNode } from 'react';
import type { DiningContext } from '../types';
import { createBridgedContext } from './bridged-context';

interface CheckValue {
  merchant: CarServiceMerchant;
  diningContext: DiningContext;
  rideShareOffer?: RideShareOfferData;
}

const { Bridge, useValue } = createBridgedContext<CheckValue>(
  'useZelkCarServiceContext must be used within ZelkCarServiceProvider',
);

export const ZelkCarServiceProviderContextBridge = Bridge;
export const useZelkCarServiceContext = useValue;

/** The restaurant, the check and the ride offer that belong to it. */
export function ZelkCarServiceProvider({
  merchant,
  diningContext,
  rideShareOffer,
  children,
}: CheckValue & { children: ReactNode }) {
  const value = { merchant, diningContext, rideShareOffer };
  return <Bridge value={value}>{children}</Bridge>;
}
