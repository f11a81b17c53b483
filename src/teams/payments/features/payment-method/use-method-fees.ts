import { useGetRentFeeScheduleQuery } from '@core/features/payment/requests';
import { selectAmountWith } from '@core/features/payment-checkout/choices';
import { splitPayment } from '@core/features/payment-checkout/net-payment';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { feeAmountsOf } from '@core/features/payment-fees/rules';
import type { RootState } from '@core/features/store/slices';
import type { WalletAccount } from '@core/features/wallet/types';
import { convertCentsToDollar, ZERO_CENTS } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useSelector } from 'react-redux';

const LATER = 'Fee shown in the next step';

/** What each method would cost for this payment. Nothing is called free before that is known. */
export function useMethodFees() {
  const form = usePaymentForm();
  const amountInCents = useSelector((state: RootState) => selectAmountWith(state));
  const { netPaymentAmountInCents } = splitPayment({
    amountInCents,
    pointsValueInCents: form.payWithPointsAmountInCents,
    rentCreditInCents: form.effectiveRentCreditAmountInCents,
    // It goes with the program's own card alone, which has no fee.
    zelkCashInCents: ZERO_CENTS,
  });
  const amount = convertCentsToDollar(netPaymentAmountInCents);
  const { currentData: schedule, isError } = useGetRentFeeScheduleQuery(
    { chargeAmount: amount },
    { skip: amount <= 0 },
  );

  return (method: WalletAccount): string => {
    if (amountInCents === 0) return LATER;
    const { netFeeAmount } = feeAmountsOf({ amount, isFullPayment: true, method, schedule });
    if (netFeeAmount === undefined) return schedule || isError ? LATER : 'Checking the fee';
    return netFeeAmount === 0 ? 'No fee' : `${toCurrencyString(netFeeAmount)} fee`;
  };
}
