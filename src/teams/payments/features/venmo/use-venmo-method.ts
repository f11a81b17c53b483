import { selectAcceptablePaymentMethods } from '@core/features/pay-rent/selectors';
import { mapVenmoBalanceToPaymentMethod } from '@core/features/wallet/venmo';
import { useGetLinkedAccountQuery } from '@core/features/wallet/venmo-requests';
import { useSelector } from 'react-redux';

/** Venmo as a way to pay this property's rent. `method` is absent until an account is linked and readable. */
export function useVenmoMethod() {
  const isAccepted = useSelector(selectAcceptablePaymentMethods).includes('VENMO');
  const { currentData, isError, isLoading, isFetching } = useGetLinkedAccountQuery(undefined, { skip: !isAccepted });
  const method = isError ? undefined : mapVenmoBalanceToPaymentMethod(currentData);
  return {
    isOffered: isAccepted && !isLoading,
    method,
    isFetching,
    needsRelink: !method && (isError || Boolean(currentData)),
  };
}
