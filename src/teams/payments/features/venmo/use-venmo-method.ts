import { selectAcceptablePaymentMethods } from '@core/features/pay-rent/selectors';
import { mapVenmoBalanceToPaymentMethod } from '@core/features/wallet/venmo';
import { useGetLinkedAccountQuery } from '@core/features/wallet/venmo-requests';
import { isRefusal } from '@core/services/errors/error-checks';
import { useSelector } from 'react-redux';

/** Venmo as a way to pay this property's rent. `method` is absent until an account is linked and readable. */
export function useVenmoMethod() {
  const isAccepted = useSelector(selectAcceptablePaymentMethods).includes('VENMO');
  const { currentData, error, isLoading, isFetching, refetch } = useGetLinkedAccountQuery(undefined, {
    skip: !isAccepted,
  });
  // A refusal says that the link has broken; anything else may pass by itself.
  const isBroken = isRefusal(error);
  const method = isBroken ? undefined : mapVenmoBalanceToPaymentMethod(currentData);
  return {
    isOffered: isAccepted && !isLoading,
    method,
    isLoading,
    isFetching,
    needsRelink: isBroken || (!method && Boolean(currentData)),
    /** Asks again. Undefined unless nobody can say whether an account is linked. */
    retry: error && !isBroken && !currentData ? refetch : undefined,
  };
}
