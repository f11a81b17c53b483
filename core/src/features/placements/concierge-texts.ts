import type { CategoryFilters } from '@core/features/categories/types';
import { formatDate } from '@core/services/time/date-pattern';
import { parsePlaceTime } from '@core/services/time/date-time';
import { getDayName } from '@core/services/time/day-name';
import { useMemo } from 'react';
import { useWindowDimensions } from 'react-native';
import { formatPlxTimeSlotLabel } from './card-texts';
import { trimText } from './offer-card';
import { type ConciergeSummary, getOfferCategory, isDiningExperiencesListing } from './section-data';
import type { PlxOffer } from './types';

export function getPartySize(filters?: CategoryFilters | null): number | undefined {
  const size = filters?.diningFilters?.availability?.partySize;
  return typeof size === 'number' && Number.isFinite(size) && size > 0 ? size : undefined;
}

/** " on Thursday, Mar 5"; nothing for today, nor for a text that names no day. */
function otherDayOf(time: string): string {
  const date = parsePlaceTime(time);
  return getDayName(date, Date.now()) === 'Today' ? '' : formatDate(date, '[ on] dddd, MMM D');
}

/**
 * The member's first message when a time slot is booked through the concierge. A slot only shows its time, and without
 * its day the concierge would look for it today.
 */
export function getPlxTimeSlotConciergeMessage(
  offer: PlxOffer,
  slot: { time: string },
  filters?: CategoryFilters | null,
): string {
  const { item, displayConfig: display } = offer;
  const time = formatPlxTimeSlotLabel(slot.time);
  const day = otherDayOf(slot.time);
  const category = trimText(getOfferCategory(offer)).toUpperCase();
  const merchant = trimText(offer.merchant?.zelkMerchantName) || trimText(offer._serviceSearch?.displayName);
  const title =
    trimText(item?.name ?? display?.featuredTitle ?? display?.title ?? display?.featuredDescription) ||
    merchant ||
    'this experience';

  if (category === 'COMEDY') return `Please book me the ${title}`;
  if (category === 'EXPERIENCES' || isDiningExperiencesListing(offer)) {
    return `Please reserve the ${time} for the ${title}${day}`;
  }
  if (category === 'FITNESS') return `Please book me the ${time} class${day}`;
  if (category !== 'DINING') return `Please reserve me the ${time} timeslot${day}`;
  const size = getPartySize(filters);
  const reservation = [`Please make me a ${time} reservation`, size && `for ${size}`, merchant && `at ${merchant}`];
  return `${reservation.filter(Boolean).join(' ')}${day}`;
}

const AVERAGE_CHARACTER_WIDTH = 7;
const LEAST_PER_LINE = 20;
const STATIC_BULLETS = 2;

/** Roughly how many characters fit on two lines. */
export function useTwoLineMaxChars({ horizontalInset }: { horizontalInset: number }): number {
  const { width, fontScale } = useWindowDimensions();
  return 2 * Math.max(LEAST_PER_LINE, Math.floor((width - horizontalInset) / (AVERAGE_CHARACTER_WIDTH * fontScale)));
}

/** Cuts after a whole word where it can. The ellipsis counts toward the limit. */
export function truncateReason(text: string, limit: number): string {
  if (text.length <= limit) return text;
  const lastSpace = text.lastIndexOf(' ', limit - 1);
  return `${text.slice(0, lastSpace > 0 ? lastSpace : limit - 1).replace(/[\s,;:.]+$/, '')}…`;
}

interface SummarySources {
  conciergeSummary: ConciergeSummary;
  aiSummaryHeader?: string;
  aiSummaryBullets?: readonly string[];
  aiSummaryLoading?: boolean;
  aiSummaryError?: boolean;
}

/** Chooses between an offer's own summary and the one written for the member's search. */
export function usePlxConciergeSummaryDisplay({
  conciergeSummary,
  aiSummaryHeader,
  aiSummaryBullets,
  aiSummaryLoading: isLoading = false,
  aiSummaryError = false,
}: SummarySources) {
  const limit = useTwoLineMaxChars({ horizontalInset: 48 });
  return useMemo(() => {
    const aiBullets = aiSummaryBullets?.length ? aiSummaryBullets : undefined;
    const bullets = aiBullets ?? conciergeSummary.bullets.slice(0, STATIC_BULLETS);
    const description = isLoading ? aiSummaryHeader : aiSummaryHeader || conciergeSummary.heading;
    return {
      truncatedDescription: description ? truncateReason(description, limit) : undefined,
      showHighlights: bullets.length > 0 && (!aiSummaryError || Boolean(aiBullets)),
      bullets,
      aiSummaryBullets,
      aiSummaryError,
      isLoading,
    };
  }, [conciergeSummary, aiSummaryHeader, aiSummaryBullets, isLoading, aiSummaryError, limit]);
}
