/*
 * Holds the data shape of an instant offer and the pure decisions made from it. getCtaForTier
 * narrows an offer to one call to action, which getOfferState then weighs against the viewer to
 * name a single state.
 */
import { isBelowVersion } from '@core/features/app-config/rules';
import type { RouteRecord } from '@core/services/content/records';
import { toInstant } from '@core/services/time/date-time';

/** The fields that begin with "active" describe the offer once the member has activated it. */
export interface TieredCta {
  title?: string | null;
  description?: string | null;
  icon?: { name: string } | null;
  ctaText?: string | null;
  activeTitle?: string | null;
  activeDescription?: string | null;
  activeIcon?: { name: string } | null;
  /** The toast after activating. */
  activeText?: string | null;
  ctaActivatedText?: string | null;
  ctaRedirectText?: string | null;
  redirectLink?: RouteRecord | null;
  /**
   * Only an explicit false makes the member ineligible; null or a missing value doesn't.
   */
  isEligible?: boolean | null;
  minimumAppVersion?: string | null;
  tiers?: { displayName: string }[];
}

/** What `INSTANT_OFFER_FRAGMENT` selects. */
export interface InstantOffer {
  offerId: string;
  activeTime?: string | null;
  tieredCtaGroup?: { baseCta?: TieredCta | null; ctaOverrides?: TieredCta[] | null } | null;
}

/**
 * The first override that lists the tier wins, and names must match exactly. Without a match the
 * base one applies, and without that the result is undefined.
 */
export const getCtaForTier = ({ tieredCtaGroup: group }: InstantOffer, tierName: string) =>
  group?.ctaOverrides?.find(({ tiers }) => tiers?.some(({ displayName }) => displayName === tierName)) ??
  group?.baseCta ??
  undefined;

export type OfferState = 'signed-out' | 'activated' | 'ineligible' | 'needs-update' | 'upcoming' | 'open';

interface Viewer {
  isAuthenticated: boolean;
  hasActivated: boolean;
  appVersion: string;
  now: number;
}

/**
 * The order of the checks is the rule. An offer that was activated stays activated even if the
 * member is no longer eligible, and a signed-out viewer is asked to sign in before anything else.
 */
export function getOfferState({ activeTime }: InstantOffer, cta: TieredCta, viewer: Viewer): OfferState {
  if (!viewer.isAuthenticated) return 'signed-out';
  if (viewer.hasActivated) return 'activated';
  if (cta.isEligible === false) return 'ineligible';
  if (cta.minimumAppVersion && isBelowVersion(viewer.appVersion, cta.minimumAppVersion)) return 'needs-update';
  // An offer without a start time is open at once.
  return activeTime && toInstant(activeTime) > viewer.now ? 'upcoming' : 'open';
}
