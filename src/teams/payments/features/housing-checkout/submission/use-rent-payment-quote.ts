import { leaveOutRentCredit } from '@core/features/payment-checkout/state';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { selectRentCreditError, selectRentCreditLoading } from '@core/features/rent-credits/state';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import type { WalletAccount } from '@core/features/wallet/types';
import { convertCentsToDollarTyped, type Dollars, type Points } from '@core/services/format/money';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { useFeeAmount } from '../../fees/use-fee-amount';
import { useIsRentZelkCashAwaited } from '../use-rent-zelk-cash';

/** A payment as the member sees it when they press pay. Nothing that loads afterwards changes it. */
export interface RentPaymentQuote {
  /** All that the rent goes down by. */
  amount: Dollars;
  points: Points;
  pointsCashValue: Dollars;
  rentCreditAmount: Dollars;
  zelkCashAmount: Dollars;
  /** Charged to the method, and the fee beside it. */
  netPaymentAmount: Dollars;
  feeAmount: number;
  method: WalletAccount;
  zelkCashEnabled: boolean;
  isRentCreditLeftOut: boolean;
  unitUuid?: string;
}

/** What paying waits for, in the order in which the member meets it. */
export type MissingForPayment = 'amount' | 'method' | 'zelkCash' | 'rentCredit' | 'fee';

/**
 * The payment to show and to submit. There is no quote before amount, method, Zelk Cash, rent credit and fee are known;
 * `waitsFor` says which is missing, and `hasFailed` that it will not come without `retry`.
 */
export function useRentPaymentQuote() {
  const dispatch = useAppDispatch();
  const form = usePaymentForm();
  const fee = useFeeAmount();
  const unitUuid = useSelector(selectUnitUuid);
  const isCreditLoading = useSelector(selectRentCreditLoading);
  const isRentCreditLeftOut = useSelector((state: RootState) => state.paymentCheckout.isRentCreditLeftOut);
  const hasCreditFailed = useSelector(selectRentCreditError) && !isRentCreditLeftOut;
  const isZelkCashAwaited = useIsRentZelkCashAwaited();
  const [isCreditAsked, setCreditAsked] = useState(false);

  useEffect(() => {
    void dispatch(getRentCreditTotal());
    setCreditAsked(true);
  }, [dispatch]);
  useRetryFailed(hasCreditFailed, () => void dispatch(getRentCreditTotal()));

  function findMissing(): MissingForPayment | undefined {
    if (form.paymentAmountInCents < 100) return 'amount';
    if (!form.paymentMethod) return 'method';
    if (isZelkCashAwaited) return 'zelkCash';
    if (!isRentCreditLeftOut && (!isCreditAsked || isCreditLoading || hasCreditFailed)) return 'rentCredit';
    return fee.netFeeAmount === undefined || fee.isLoading ? 'fee' : undefined;
  }

  const { paymentMethod: method } = form;
  const waitsFor = findMissing();
  const quote: RentPaymentQuote | undefined =
    waitsFor || !method
      ? undefined
      : {
          amount: convertCentsToDollarTyped(form.paymentAmountInCents),
          points: form.payWithPoints,
          pointsCashValue: convertCentsToDollarTyped(form.payWithPointsAmountInCents),
          rentCreditAmount: convertCentsToDollarTyped(form.effectiveRentCreditAmountInCents),
          zelkCashAmount: convertCentsToDollarTyped(form.zelkCashAmountInCents),
          netPaymentAmount: convertCentsToDollarTyped(form.netPaymentAmountInCents),
          feeAmount: fee.netFeeAmount ?? 0,
          method,
          zelkCashEnabled: form.zelkCashEnabled,
          isRentCreditLeftOut,
          unitUuid,
        };

  return {
    quote,
    waitsFor,
    hasFailed: (waitsFor === 'rentCredit' && hasCreditFailed) || (waitsFor === 'fee' && fee.hasFailed),
    feeError: fee.error,
    retry() {
      if (hasCreditFailed) void dispatch(getRentCreditTotal());
      if (fee.hasFailed) fee.retry();
    },
    /** For a member who was told that the credit can't be read. */
    payWithoutRentCredit: () => dispatch(leaveOutRentCredit(true)),
  };
}
