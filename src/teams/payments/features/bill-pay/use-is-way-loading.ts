import type { PaymentHome } from '@core/features/bill-pay/types';
import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import { useMortgageLoans } from '@core/features/bill-pay/use-mortgage-loans';
import { useGetVirtualAccountConfigQuery, virtualAccountApi } from '@core/features/virtual-account/requests';
import { useGetLinkedAccountQuery } from '@core/features/wallet/venmo-requests';
import { useGetCardAccountAttributesQuery } from '@core/features/zelk-card/requests';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { useGetUserConnectionInfoQuery } from '../bill-pay-portal/requests';
import { usePortalBalance } from '../bill-pay-portal/use-portal-balance';

/**
 * Whether the block of the way to pay in front still waits for what it shows, which would push the buttons below away from
 * under the finger. The home's other ways are read too, so that they have theirs when their tabs are opened.
 */
export function useIsWayLoading(): boolean {
  const { isLoadingSettings } = useCheckoutSettings();
  const { currentPaymentHome, isPaymentMethodAvailable } = useCurrentPaymentHome();
  const { isLoadingLoans } = useMortgageLoans();
  const onlyFor = (kind: PaymentHome) => ({ skip: kind !== currentPaymentHome && !isPaymentMethodAvailable(kind) });
  const queries: Record<PaymentHome, { isLoading: boolean }[]> = {
    VACCOUNT: [
      virtualAccountApi.useGetVirtualAccountQuery(undefined, onlyFor('VACCOUNT')),
      useGetVirtualAccountConfigQuery(undefined, onlyFor('VACCOUNT')),
      // Cardholders are offered to pay from their card there.
      useGetCardAccountAttributesQuery(undefined, onlyFor('VACCOUNT')),
    ],
    VENMO: [useGetLinkedAccountQuery(undefined, onlyFor('VENMO'))],
    AI: [useGetUserConnectionInfoQuery(undefined, onlyFor('AI')), usePortalBalance(onlyFor('AI'))],
    CHECK: [],
    RPPS: [],
  };
  const inFront = currentPaymentHome ? queries[currentPaymentHome] : [];
  return useBriefWait(isLoadingSettings || isLoadingLoans || inFront.some(({ isLoading }) => isLoading));
}
