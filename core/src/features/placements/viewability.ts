/*
 * Supplies the analytics side of offer cards: a flat record of what an offer displayed, and a
 * meter for how visibly and how long a card was shown. The meter is a closure to create once per
 * card, since its progress lives in local variables. Its owner keeps passing the visible
 * percentage, and milestones come back through the callback, at once for percentages and from
 * timers for time.
 */
import { getOfferId } from './rules';
import type { PlxOffer } from './types';

export const BENEFIT_VIEWABILITY_CONFIG = { itemVisiblePercentThreshold: 90 } as const;
export const TIME_THRESHOLDS_MS = [500, 750, 1000] as const;
export const PERCENT_THRESHOLDS = [10, 25, 50, 75, 90] as const;

/** The offer as it was displayed, for analytics. */
export function getOfferTrackingData(offer: PlxOffer) {
  const { merchant, offerConfig, displayConfig: display = {} } = offer;
  // `??` falls back only on null or undefined, so an empty title is recorded as empty.
  return {
    campaignId: offer.campaignId,
    merchantId: merchant?.zelkMerchantId,
    merchantName: merchant?.zelkMerchantName,
    valueType: offer.valueType,
    zelkCategory: offer.zelkCategory,
    primaryValue: offerConfig?.primaryValue,
    valueFormat: offerConfig?.valueFormat,
    displayedTitle: display.title ?? display.emphasisTitle,
    displayedDistance: merchant?.distance?.value,
    displayedDistanceUnit: merchant?.distance?.unit,
    displayedDescription: display.baseDescription ?? display.emphasisDescription,
    displayedCta: display.buttonText,
    displayedInlineTitle: display.inlineSmallTitle ?? display.inlineLargeTitle,
    displayedInlineDescription: display.inlineSmallDescription ?? display.inlineLargeDescription,
    displayedInlineOverlineText: display.inlineSmallOverlineText ?? display.inlineLargeOverlineText,
    hasDisplayedImage: Boolean(display.tallImageUrl),
    hasDisplayedVideo: Boolean(display.tallVideoUrl),
    offerId: getOfferId(offer),
  };
}

export type ViewMilestone = { percentVisible: number } | { millisecondsInView: number };

/**
 * Follows how much of one card is visible, and reports each threshold once. Time counts only while the card is
 * viewable, and starts over when it no longer is.
 */
export function createViewMeter(report: (milestone: ViewMilestone) => void) {
  let mostSeen = 0;
  // Highest time threshold reported so far; it outlives a view, so later views skip what was
  // reached.
  let longestView = 0;
  let timers: ReturnType<typeof setTimeout>[] | undefined;

  function reportTime(millisecondsInView: number) {
    longestView = millisecondsInView;
    report({ millisecondsInView });
  }

  /** Returns whether the card is viewable. Pass 0 when it leaves the screen. */
  return function update(percent: number): boolean {
    // After 0, an update to 60 reports 10, 25 and 50; dropping to 30 reports nothing, and 80 then
    // adds just 75.
    for (const percentVisible of PERCENT_THRESHOLDS) {
      if (percentVisible > mostSeen && percentVisible <= percent) report({ percentVisible });
    }
    mostSeen = Math.max(mostSeen, percent);

    const isViewable = percent >= BENEFIT_VIEWABILITY_CONFIG.itemVisiblePercentThreshold;
    if (isViewable) {
      // `??=` keeps running timers through further updates. If a view ends at 800 ms, the next one
      // schedules only the 1000 ms timer, counted from its own start.
      timers ??= TIME_THRESHOLDS_MS.filter((ms) => ms > longestView).map((ms) => setTimeout(() => reportTime(ms), ms));
    } else {
      timers?.forEach(clearTimeout);
      // Without this reset the next view would find the old list and start no timers.
      timers = undefined;
    }
    return isViewable;
  };
}
