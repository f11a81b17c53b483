import { selectAcceptablePaymentMethods } from '@core/features/pay-rent/selectors';
import { methodChanged } from '@core/features/payment-checkout/actions';
import { selectPaymentMethod } from '@core/features/payment-checkout/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { checkIsVenmoPaymentMethod, mapVenmoBalanceToPaymentMethod } from '@core/features/wallet/venmo';
import { useGetLinkedAccountQuery } from '@core/features/wallet/venmo-requests';
import { isRefusal } from '@core/services/errors/error-checks';
import { useEffect, useEffectEvent } from 'react';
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

/** The payment holds the balance as it was when Venmo was chosen. The member may leave the app to add money to it. */
export function useFreshVenmoBalance() {
  const dispatch = useAppDispatch();
  const isVenmo = checkIsVenmoPaymentMethod(useSelector(selectPaymentMethod));
  const { currentData } = useGetLinkedAccountQuery(undefined, { skip: !isVenmo, refetchOnFocus: true });
  const follow = useEffectEvent(() => {
    const method = mapVenmoBalanceToPaymentMethod(currentData);
    if (isVenmo && method) dispatch(methodChanged(method));
  });
  useEffect(() => follow(), [currentData]);
}
