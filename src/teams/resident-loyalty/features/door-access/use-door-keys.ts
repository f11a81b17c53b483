import { useGetResidentClientSessionTokenQuery } from '@core/features/resident-services/requests';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useResidency } from '../../parts/service-page';
import { useDoorKit } from './use-door-kit';

/** The resident's keys, in the shape of a query. */
export function useDoorKeys() {
  const query = useGetResidentClientSessionTokenQuery(useResidency());
  const { keys, hasFailed, restart } = useDoorKit(query.currentData?.token);
  // With a fresh token, in case the kit refused the last one.
  const refetch = () => query.refetch().then(restart);
  useRetryFailed(hasFailed, () => void refetch());
  return {
    currentData: keys,
    isError: query.isError || hasFailed,
    error: query.error,
    isFetching: query.isFetching,
    refetch,
  };
}
