import { FULL_PAYMENT_OPTION } from '@core/features/pay-rent/constants';
import { selectPaymentOption } from '@core/features/pay-rent/selectors';
import { useGetRentFeeScheduleQuery } from '@core/features/payment/requests';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { feeAmountsOf, needsFeeSchedule } from '@core/features/payment-fees/rules';
import { getWalletMethodFee } from '@core/features/wallet/method-fees';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { convertCentsToDollar } from '@core/services/format/money';
import { useDebounce } from '@core/services/utilities/use-debounce';
import { useLatestData } from '@core/services-query/use-latest-data';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

/** The amount follows a slider; the service is asked where it rests. */
const PAUSE_MS = 300;

/** What the property charges for the amount as it stands now, never for an earlier one. */
export function useFeeSchedule() {
  const { paymentMethod: method, netPaymentAmountInCents } = usePaymentForm();
  const isFullPayment = useSelector(selectPaymentOption) === FULL_PAYMENT_OPTION;
  const amount = convertCentsToDollar(netPaymentAmountInCents);
  const rested = useDebounce(amount, PAUSE_MS);
  const isNeeded = amount > 0 && needsFeeSchedule(isFullPayment, method);
  const fees = useGetRentFeeScheduleQuery({ chargeAmount: rested }, { skip: !isNeeded || rested <= 0 });
  const { isError, isFetching, refetch } = fees;
  const latestSchedule = useLatestData(fees);
  const isCurrent = rested === amount;
  const schedule = isCurrent ? fees.data : undefined;
  const isUnclear =
    schedule !== undefined && feeAmountsOf({ amount, isFullPayment, method, schedule }).netFeeAmount === undefined;
  const hasFailed = isNeeded && isCurrent && (isError || isUnclear) && !isFetching;

  const methodId = method?.id;
  const askForNewMethod = useEffectEvent(() => {
    if (!methodId || checkIsVenmoPaymentMethod(method) || !schedule) return;
    if (!getWalletMethodFee(schedule.walletFeeSchedule, method)) void refetch();
  });
  useEffect(askForNewMethod, [methodId]);

  return {
    method,
    amount,
    isFullPayment,
    schedule,
    /** The newest answer, which may be for the amount of a moment ago: for words, never for the fee. */
    latestSchedule,
    hasFailed,
    error: hasFailed ? fees.error : undefined,
    isLoading: isNeeded && !schedule && !hasFailed,
    retry: () => void (isNeeded && refetch()),
  };
}
