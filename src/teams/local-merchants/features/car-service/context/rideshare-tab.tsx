/*
 * Supplies rides outside a check with their configuration and offer. The one `offer` goes into two
 * contexts: the one read through the hook here, and the pricing context of `offer.tsx`.
 */
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import type { RideOffer } from '@core/features/rides/offers';
import type { ReactNode } from 'react';
import { createBridgedContext } from './bridged-context';
import { OfferProvider } from './offer';

interface TabValue {
  carServiceConfig?: CarServiceConfig;
  offer: RideOffer | null;
}

const { Bridge, useValue } = createBridgedContext<TabValue>(
  'useZelkCarServiceContext must be used within ZelkCarServiceProvider',
);

/**
 * Carries the tab's value alone: content that also calls `useOffer` outside this tree needs its
 * own `OfferProvider`.
 */
export const ZelkCarServiceProviderContextBridge = Bridge;
export const useZelkCarServiceContext = useValue;

/** The configuration and offer of rides that start outside a restaurant's check. */
export function ZelkCarServiceProvider({ carServiceConfig, offer, children }: TabValue & { children: ReactNode }) {
  const value = { carServiceConfig, offer };
  return (
    <Bridge value={value}>
      <OfferProvider offer={offer}>{children}</OfferProvider>
    </Bridge>
  );
}
