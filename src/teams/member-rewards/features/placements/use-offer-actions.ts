import { isScreenBuilt } from '@app/navigation/built-screens';
import type { OfferBlockVariant } from '@core/features/placements/display-types';
import { getMerchantPdpNavParams } from '@core/features/placements/offer-card';
import {
  getConciergePayloadConfig,
  getEntityType,
  matchConciergeVariant,
  resolveCardRoute,
  usePlxRouteHandlers,
} from '@core/features/placements/routing';
import { getOfferTarget } from '@core/features/placements/rules';
import type { PlxOffer } from '@core/features/placements/types';
import { navigate } from '@core/services/navigation/navigation-ref';
import { getValueByPath } from '@core/services/utilities/value-by-path';
import { createContext } from 'react';
import { getNavigationRouteFromPLXOffer, navigateFromPlxOffer } from './offer-navigation';

/** True around the offers on a merchant's own page, which must not lead to that page again. */
export const OnMerchantPageContext = createContext(false);

/** Undefined for an offer without a merchant page. */
export function getMerchantPageOpener(offer: PlxOffer) {
  const params = isScreenBuilt('Merchant') && getMerchantPdpNavParams(offer);
  return params ? () => navigate('Merchant', { ...params }) : undefined;
}

function askConcierge(offer: PlxOffer, variant: OfferBlockVariant, message?: string) {
  const payload = matchConciergeVariant(getConciergePayloadConfig(offer.zelkCategory), getEntityType(variant), offer);
  const pickup = Object.fromEntries((payload?.fields ?? []).map(String).map((at) => [at, getValueByPath(offer, at)]));
  // TODO(concierge): hand these to `useOpenConcierge`.
  navigate('Concierge', { source: 'placement', message, pickup: { pickup, prompts: payload?.prompts ?? [] } });
}

/** What the presses of a card do. An offer with nowhere to lead, or with something to claim first, shows its details. */
export function useOfferActions(offer: PlxOffer, variant: OfferBlockVariant, showDetails: () => void) {
  const handlers = usePlxRouteHandlers();
  const { main = 'CURRENT_PLX', chin } = resolveCardRoute(offer, variant);

  function open() {
    const handler = handlers[main];
    if (handler && handler(offer) !== false) return;
    const openMerchant = main === 'MAP_PDP' && getMerchantPageOpener(offer);
    if (openMerchant) return openMerchant();
    const canFollow = getNavigationRouteFromPLXOffer(offer).mobileLink && !getOfferTarget(offer)?.actionKeys?.length;
    return canFollow ? void navigateFromPlxOffer(offer) : showDetails();
  }

  const canAsk = chin === 'CONCIERGE' && isScreenBuilt('Concierge');
  return { open, ask: canAsk ? (message?: string) => askConcierge(offer, variant, message) : undefined };
}
