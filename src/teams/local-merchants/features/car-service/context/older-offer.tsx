/** The offer as the older ride blocks pass it on. Rides are priced with `offer.tsx`. */
import { createContext, type ReactNode, useContext } from 'react';

export const OfferType = { FIXED_AMOUNT: 'FIXED_AMOUNT', PERCENT_OFF: 'PERCENT_OFF', FREE: 'FREE' } as const;

export interface OlderOffer {
  offerType: (typeof OfferType)[keyof typeof OfferType];
  offerValue?: number;
}

const OfferContext = createContext<OlderOffer | null>(null);

export const OfferContextBridge = OfferContext;
/**
 * Gives null without a provider as well as for a provider without an offer; unlike the bridged
 * contexts, it doesn't throw.
 */
export const useOffer = () => useContext(OfferContext);
export const OfferProvider = ({ offer, children }: { offer: OlderOffer | null; children: ReactNode }) => (
  <OfferContext value={offer}>{children}</OfferContext>
);

/**
 * Compares by content, so two separately built offers of PERCENT_OFF with 20 match. Two nulls
 * match through `===`.
 */
export const isSameOffer = (a?: OlderOffer | null, b?: OlderOffer | null): boolean =>
  a === b || Boolean(a && b && a.offerType === b.offerType && a.offerValue === b.offerValue);
