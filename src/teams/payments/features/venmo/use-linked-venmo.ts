import { useGetLinkedAccountQuery } from '@core/features/wallet/venmo-requests';
import { isRefusal } from '@core/services/errors/error-checks';

/**
 * The Venmo account that pays a landlord outside the network. Null if none is linked or if the link has broken, which a
 * refusal says; undefined while nobody can tell.
 */
export function useLinkedVenmo() {
  const { currentData, error, isLoading, isFetching, refetch } = useGetLinkedAccountQuery(undefined, {
    refetchOnFocus: true,
  });
  return { account: isRefusal(error) ? null : currentData, isLoading, isFetching, refetch };
}
