import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import {
  getItemRecommendation,
  getItineraryItemRecommendationState,
  recordReview,
} from '@travel/trips/recommendations-groups';
import {
  tripsApi,
  useGetTripsQuery,
  useReviewActivityMutation,
  useReviewSavedItemMutation,
} from '@travel/trips/requests';
import { findTrip } from '@travel/trips/rules';
import type { ItineraryItem, RecommendationReviewState } from '@travel/trips/types';
import { useState } from 'react';

/** Records what the member decides about a recommendation. */
export function useReview(tripId: string) {
  const [reviewSavedItem] = useReviewSavedItemMutation();
  const [reviewActivity] = useReviewActivityMutation();
  const { refetch } = useGetTripsQuery();
  const { handleError } = useErrorHandler();
  const dispatch = useAppDispatch();
  const [pending, setPending] = useState<{ itemId: string; state: RecommendationReviewState }>();

  async function isRecorded(itemId: string, state: RecommendationReviewState) {
    const { data, isSuccess } = await refetch();
    const items = findTrip(data?.trips ?? [], tripId)?.itinerary?.items ?? [];
    const item = items.find(({ id }) => id === itemId);
    return isSuccess && item !== undefined && getItineraryItemRecommendationState(item) === state;
  }

  async function send(item: ItineraryItem, state: RecommendationReviewState, userNote?: string) {
    const { activityRecommendation } = item;
    const recommendation = getItemRecommendation(item);
    if (activityRecommendation) {
      const activityId = activityRecommendation.activityDetails.id ?? activityRecommendation.id;
      await reviewActivity({ tripId, activityId, state, userNote }).unwrap();
    } else if (recommendation) {
      await reviewSavedItem({ tripId, savedItemId: recommendation.id, state, userNote }).unwrap();
    }
  }

  function showDecision(item: ItineraryItem, state: RecommendationReviewState) {
    const edit = tripsApi.util.updateQueryData('getTrips', undefined, ({ trips }) => {
      const trip = findTrip(trips, tripId);
      if (trip) recordReview(trip, item, state);
    });
    dispatch(edit);
  }

  return {
    pending,
    /** Returns whether the decision was recorded. */
    async review(item: ItineraryItem, state: RecommendationReviewState, userNote?: string): Promise<boolean> {
      if (pending) return false;
      setPending({ itemId: item.id, state });
      try {
        await send(item, state, userNote);
        // The trips may fail to load again.
        showDecision(item, state);
        await refetch();
        return true;
      } catch (error) {
        // Only the answer may have been lost.
        if (await isRecorded(item.id, state)) return true;
        handleError({
          error,
          trackingCode: TravelTrackingEvents.TRIP_ERROR,
          trackingScreen: TravelTrackingScreens.TRIP,
          errorMessage: getErrorMessage(error, 'We couldn’t confirm that your choice was saved. Please try again.'),
        });
        return false;
      } finally {
        setPending(undefined);
      }
    },
  };
}
