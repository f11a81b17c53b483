import { leadsSomewhere } from '@app/navigation/known-links';
import { TrackEventNavigationType } from '@core/features/placements/events';
import type { PlxOffer } from '@core/features/placements/types';
import { openExternalLink, openLink } from '@core/services/links/open-link';
import { getFullPathFromLinkingUrl } from '@core/services/navigation/deep-links';
import { focusedRoute, isValidZelkDeepLink, stateFromPath } from '@core/services/navigation/linking-screens';

export interface OfferRoute {
  /** The screen that the offer's link opens. */
  route?: string;
  /** "modal" for an offer that leads nowhere in this version, and opens in a sheet instead. */
  navigationType: TrackEventNavigationType;
  mobileLink?: string;
}

/** Links come with the service's data, so only the app's own and web pages are followed. */
export function getNavigationRouteFromPLXOffer({ displayConfig, redirectUrl }: PlxOffer): OfferRoute {
  const { mobileLink, webLink = redirectUrl } = displayConfig ?? {};
  if (mobileLink && isValidZelkDeepLink(mobileLink) && leadsSomewhere(mobileLink)) {
    const route = focusedRoute(stateFromPath(`/${getFullPathFromLinkingUrl(mobileLink)}`))?.name;
    return { route, navigationType: TrackEventNavigationType.INTERNAL, mobileLink };
  }
  const webPage = [mobileLink, webLink].find((link) => link && /^https?:\/\//i.test(link));
  return webPage
    ? { navigationType: TrackEventNavigationType.EXTERNAL, mobileLink: webPage }
    : { navigationType: TrackEventNavigationType.MODAL };
}

/** Opens the offer's own destination, if it has one. */
export async function navigateFromPlxOffer(offer: PlxOffer) {
  const { route, mobileLink } = getNavigationRouteFromPLXOffer(offer);
  if (mobileLink) await (route ? openLink(mobileLink) : openExternalLink(mobileLink));
}
