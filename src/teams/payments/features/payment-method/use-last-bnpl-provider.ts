import type { BnplProvider } from '@core/features/payment-checkout/types';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';

/** The partner of the newest payment, if that one was paid over time. Payments with points alone don't count. */
export function useGetLastBnplProviderUsed(): BnplProvider | undefined {
  const { data } = useGetPaymentHistoryQuery({});
  const last = data?.payments.find(({ paymentMethodDetails }) => paymentMethodDetails?.moneyAccountType !== 'POINTS');
  const details = last?.paymentMethodDetails;
  if (details?.moneyAccountType !== 'BNPL') return undefined;
  return details.bnplPaymentDetails?.bnplProvider?.toLowerCase() as BnplProvider | undefined;
}
