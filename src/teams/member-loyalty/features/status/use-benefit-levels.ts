import { getLoyaltyStatuses } from '@core/features/status-tracking/requests';
import { loyaltySelector } from '@core/features/status-tracking/state';
import { useStatusLevels } from '@core/features/status-tracking/use-status-levels';
import { useAppDispatch } from '@core/features/store/hooks';
import { useSelector } from 'react-redux';

/** The status levels as a query. The built-in ones have no benefits, so they don't count as data. */
export function useBenefitLevels() {
  const dispatch = useAppDispatch();
  const levels = useStatusLevels();
  const { loading, error, needsInitialFetch } = useSelector(loyaltySelector).statusLevels;
  return {
    currentData: needsInitialFetch ? undefined : levels,
    isError: needsInitialFetch && error,
    // These are texts, and the content service has no messages for members.
    error: undefined,
    isFetching: loading,
    refetch: () => dispatch(getLoyaltyStatuses()),
  };
}
