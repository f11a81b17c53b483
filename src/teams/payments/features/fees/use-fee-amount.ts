import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { type FeeAmounts, feeAmountsOf } from '@core/features/payment-fees/rules';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import { checkIsVenmoUnlinkedPlaceholder } from '@core/features/wallet/venmo';
import { convertCentsToDollarTyped } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useFeeSchedule } from './use-fee-schedule';

export interface KnownFee extends FeeAmounts {
  isLoading: boolean;
  /** The fee could not be read: say so, offer `retry`, and let nobody pay. */
  hasFailed: boolean;
  error: unknown;
  retry: () => void;
}

/** The fee of the chosen method, in dollars; absent while it isn't known. */
export function useFeeAmount(): KnownFee {
  const { isLoading, hasFailed, error, retry, ...question } = useFeeSchedule();
  return {
    ...feeAmountsOf(question),
    isLoading: isLoading || checkIsVenmoUnlinkedPlaceholder(question.method),
    hasFailed,
    error,
    retry,
  };
}

/** What is left for the method, and what the rest is paid with; dollars. */
export function useNetPaymentAmount() {
  const form = usePaymentForm();
  return {
    netPaymentAmount: convertCentsToDollarTyped(form.netPaymentAmountInCents),
    breakdown: {
      pointsCashValue: convertCentsToDollarTyped(form.payWithPointsAmountInCents),
      rentCreditAmount: convertCentsToDollarTyped(form.effectiveRentCreditAmountInCents),
      zelkCashAmount: convertCentsToDollarTyped(form.zelkCashAmountInCents),
    },
  };
}

/** "$2,143.00"; nothing while the fee isn't known, since the total isn't either. */
export function useFormattedTotalAmount(): string | undefined {
  const { netPaymentAmount } = useNetPaymentAmount();
  const { netFeeAmount } = useFeeAmount();
  const { paymentMethod } = usePaymentForm();
  if (selectZelkV2Card(paymentMethod)) return toCurrencyString(netPaymentAmount);
  return netFeeAmount === undefined ? undefined : toCurrencyString(netPaymentAmount + netFeeAmount);
}
