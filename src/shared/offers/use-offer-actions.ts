import { toConciergePickup } from '@concierge/open/pickup';
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import type { ConciergeOpenParams } from '@concierge/types';
import type { OfferBlockVariant } from '@core/features/placements/display-types';
import { getMerchantPdpNavParams } from '@core/features/placements/offer-card';
import {
  getConciergePayloadConfig,
  getEntityType,
  matchConciergeVariant,
  resolveCardRoute,
  usePlxRouteHandlers,
} from '@core/features/placements/routing';
import { opensDetailsFirst } from '@core/features/placements/rules';
import type { PlxOffer } from '@core/features/placements/types';
import { navigate } from '@core/services/navigation/navigation-ref';
import { getValueByPath } from '@core/services/utilities/value-by-path';
import { createContext, use } from 'react';
import { toPlainBenefit } from './benefit-text';
import { getNavigationRouteFromPLXOffer, navigateFromPlxOffer } from './offer-navigation';

/** True around the offers on a merchant's own page, which must not lead to that page again. */
export const OnMerchantPageContext = createContext(false);

/** Undefined for an offer without a merchant page. */
export function getMerchantPageOpener(offer: PlxOffer) {
  const params = getMerchantPdpNavParams(offer);
  return params ? () => navigate('Merchant', { ...params }) : undefined;
}

/** A message is typed in for the member, never sent. */
function toConciergeParams(offer: PlxOffer, variant: OfferBlockVariant, message?: string): ConciergeOpenParams {
  const payload = matchConciergeVariant(getConciergePayloadConfig(offer.zelkCategory), getEntityType(variant), offer);
  const { zelkMerchantId, zelkMerchantName = '', address, assets } = offer.merchant ?? {};
  const fields = (payload?.fields ?? []).map(String).map((at) => [at, getValueByPath(offer, at)]);
  const pickup = {
    type: 'MERCHANT',
    id: zelkMerchantId ?? '',
    title: zelkMerchantName,
    subtitle: [address?.street, address?.city].filter(Boolean).join(', '),
    imageUrl: assets?.coverImageUrl,
    category: offer.zelkCategory ?? '',
    metafields: Object.fromEntries(fields),
  };
  const title = zelkMerchantId ? undefined : offer.displayConfig?.baseTitle;
  const text = message ?? (title && `Tell me more about ${toPlainBenefit(title)}`);
  return {
    source: 'placement',
    pickup: zelkMerchantId ? toConciergePickup(pickup, payload?.prompts?.map(String)) : undefined,
    initialMessage: text ? { message: text, shouldSend: false } : undefined,
  };
}

/** What the presses of a card do. An offer with nowhere to lead, or with something to claim first, shows its details. */
export function useOfferActions(offer: PlxOffer, variant: OfferBlockVariant, showDetails: () => void) {
  const openConcierge = useOpenConcierge();
  const handlers = usePlxRouteHandlers();
  const { main = 'CURRENT_PLX', chin } = resolveCardRoute(offer, variant);
  const route = use(OnMerchantPageContext) ? 'CURRENT_PLX' : main;

  function open() {
    if (handlers[route]?.(offer)) return;
    const openMerchant = route === 'MAP_PDP' && getMerchantPageOpener(offer);
    if (openMerchant) return openMerchant();
    const canFollow = getNavigationRouteFromPLXOffer(offer).mobileLink && !opensDetailsFirst(offer);
    return canFollow ? void navigateFromPlxOffer(offer) : showDetails();
  }

  const ask = (message?: string) => openConcierge(toConciergeParams(offer, variant, message));
  return { open, ask: chin === 'CONCIERGE' ? ask : undefined };
}
