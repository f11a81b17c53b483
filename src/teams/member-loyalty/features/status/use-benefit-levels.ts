import { getLoyaltyStatuses } from '@core/features/status-tracking/requests';
import { loyaltySelector } from '@core/features/status-tracking/state';
import { useStatusLevels } from '@core/features/status-tracking/use-status-levels';
import { useAppDispatch } from '@core/features/store/hooks';
import { useState } from 'react';
import { useSelector } from 'react-redux';

/** The status levels as a query. The built-in ones have no benefits, so they don't count as data. */
export function useBenefitLevels() {
  const dispatch = useAppDispatch();
  const levels = useStatusLevels();
  const { loading, error, needsInitialFetch } = useSelector(loyaltySelector).statusLevels;
  // An answer without levels is no failure to the slice, but there is nothing to show then.
  const [wasAsked, setWasAsked] = useState(loading);
  if (loading && !wasAsked) setWasAsked(true);
  return {
    currentData: needsInitialFetch ? undefined : levels,
    isError: needsInitialFetch && (error || (wasAsked && !loading)),
    // These are texts, and the content service has no messages for members.
    error: undefined,
    isFetching: loading,
    refetch: () => dispatch(getLoyaltyStatuses()),
  };
}
