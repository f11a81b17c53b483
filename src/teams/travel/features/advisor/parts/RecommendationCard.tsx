import { getItemRecommendation } from '@travel/trips/recommendations-groups';
import { type ItineraryItem, ItineraryItemType } from '@travel/trips/types';
import type { ReactNode } from 'react';
import { ActivityRecCard, FlightRecCard, HotelRecCard } from './cards';

/** What a recommendation is called in a sentence. */
export function getItemName({ flightRecommendation, hotelRecommendation, activityRecommendation }: ItineraryItem) {
  if (flightRecommendation)
    return ['the', flightRecommendation.offerDetails.owner.name, 'flight'].filter(Boolean).join(' ');
  return hotelRecommendation?.quoteDetails.hotelDetails.name ?? activityRecommendation?.activityDetails.title ?? '';
}

const KINDS: Partial<Record<ItineraryItemType, string>> = {
  [ItineraryItemType.FLIGHT]: 'flight',
  [ItineraryItemType.HOTEL]: 'hotel',
  [ItineraryItemType.ACTIVITY]: 'activity',
};

/** The parameters of the recommendation's screen. */
export const toRecommendationParams = (tripId: string, item: ItineraryItem) => ({
  tripId,
  kind: KINDS[item.type] ?? '',
  recommendationId: item.activityRecommendation?.activityDetails.id ?? getItemRecommendation(item)?.id ?? item.id,
});

interface Props {
  item: ItineraryItem;
  isPreferred?: boolean;
  onPress?: () => void;
  footer?: ReactNode;
}

export function RecommendationCard({ item, ...card }: Props) {
  const { flightRecommendation, hotelRecommendation, activityRecommendation } = item;
  if (flightRecommendation) return <FlightRecCard recommendation={flightRecommendation} {...card} />;
  if (hotelRecommendation) return <HotelRecCard recommendation={hotelRecommendation} {...card} />;
  if (!activityRecommendation) return null;
  return <ActivityRecCard item={{ ...item, activityRecommendation }} {...card} />;
}
