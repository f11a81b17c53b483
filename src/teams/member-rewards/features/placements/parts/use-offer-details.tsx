import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { getOfferCardKey } from '@core/features/placements/offer-card';
import type { PlxOffer } from '@core/features/placements/types';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { Suspense, useState } from 'react';

const OfferDetails = withWidgetBoundary(lazyPart(() => import('./OfferDetails')));

/** Call it above the cards: their offers may be read again while the member has one open, and come without that one. */
export function useOfferDetails() {
  const [offer, setOffer] = useState<PlxOffer>();
  return {
    showDetails: (pressed: PlxOffer) => setOffer(pressed),
    /** Draw it beside the cards. */
    details: offer && (
      <Suspense fallback={null}>
        {/* The next one may be pressed while the last is still sliding away. */}
        <OfferDetails key={getOfferCardKey(offer, 0)} offer={offer} onClose={() => setOffer(undefined)} />
      </Suspense>
    ),
  };
}
