/*
 * Pays again a rent payment that was refused for lack of funds, this time from the bank account
 * handed to `payFrom`. The refusal lives in the store; its charge decides which fee schedule is
 * loaded, and an account's fee and total follow from both. A guarded flag spans the attempt.
 * Success leads to the confirmation, while a failure sets the error and then goes either to the
 * duplicate warning or to the common failure handling.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { getSeonFingerprint } from '@app/teams/platform/features/security/fingerprint';
import { RentPaymentEvents } from '@core/constants/analytics-events/payments-housing-events';
import { useGetRentFeeScheduleQuery } from '@core/features/payment/requests';
import { paymentRefusedForFunds, selectRefusedPayment } from '@core/features/payment/state';
import { feeAmountsOf } from '@core/features/payment-fees/rules';
import { inNetworkSelector, selectUnitUuid } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useGuardedFlag } from '@core/services/utilities/use-guarded-flag';
import { useSelector } from 'react-redux';
import { useDuplicatePaymentDetection } from '../use-duplicate-payment-detection';
import { PendingPaymentExistsError } from './errors';
import { useRentPaymentV2 } from './execute-payment';
import { getFailureReason, handlePaymentError } from './handle-payment-error';
import { useRentReceipt } from './leave-checkout';

interface Screen {
  /** Of the account that the member has chosen. */
  chosenId?: number;
  openWarningSheet: () => void;
}

/** The payment that an account had too little money for, and the way to pay it from another one. */
export function useRefusedPayment({ chosenId, openWarningSheet }: Screen) {
  const { error, setError } = useCheckoutError(undefined, { cardId: chosenId, details: undefined });
  const dispatch = useAppDispatch();
  const { navigateTo, navigation } = useZelkNavigation();
  const { navigateAndResetToPaymentConfirmation } = useRentReceipt();
  const refused = useSelector(selectRefusedPayment);
  const isInNetwork = useSelector(inNetworkSelector);
  const desiredUnitUuid = useSelector(selectUnitUuid);
  const { totalBalanceValue: balanceDue } = usePaymentButtons();
  const { executeV2Payment } = useRentPaymentV2();
  const busy = useGuardedFlag();
  const duplicates = useDuplicatePaymentDetection({
    openWarningSheet,
    setSubmitting: (isSubmitting) => void (isSubmitting ? busy.raise() : busy.lower()),
  });

  // A net amount of 0 is kept, since `??` passes over null and undefined alone. A refusal with
  // amount 1000 and net 950 charges 950, and one without a net amount charges 1000. With no
  // refusal the result is 0, which also skips the fee request.
  const charged = refused?.netPaymentAmount ?? refused?.amount ?? 0;
  // Read through `currentData`, which is empty while the schedule for a changed charge loads, so
  // the fee of an earlier charge isn't used for it.
  const fees = useGetRentFeeScheduleQuery({ chargeAmount: charged }, { skip: charged <= 0 });
  /** In dollars; absent while it isn't known. */
  const feeFor = (method: WalletBankAccount): number | undefined =>
    feeAmountsOf({ amount: charged, isFullPayment: true, method, schedule: fees.currentData }).netFeeAmount;

  async function payFrom(account: WalletBankAccount): Promise<void> {
    // The refusal is tested before the flag is raised, because a return at this point doesn't
    // reach the `finally` that lowers it.
    if (!refused || !busy.raise()) return;
    setError(undefined);
    const { amount, points, isRentCreditLeftOut } = refused;
    const review = { netPaymentAmount: charged, feeAmount: feeFor(account) ?? 0, balanceDue };
    // Consumed before the request, so a failed attempt can't leave the member's yes in force for
    // the next one.
    const forcePaymentInitiation = duplicates.consumeForcePaymentInitiation();
    try {
      const receipt = await executeV2Payment(
        {
          amount,
          accountId: account.id,
          payWithPoints: points > 0,
          usedPoints: points,
          seonFingerprint: isInNetwork ? await getSeonFingerprint() : undefined,
          paymentMethodType: 'BANK_ACCOUNT',
          selectedPaymentMethod: account,
          isZelkCardV2Selected: false,
          zelkCashEnabled: false,
          isRentCreditLeftOut,
          desiredUnitUuid,
          forcePaymentInitiation,
          review,
        },
        {
          // Writes the new price into the refusal in the store, so the next render works out
          // charge, fee and total from it. The `review` of the attempt under way keeps the old
          // figures.
          onPriceChange: ({ points, netPaymentAmount }) =>
            dispatch(paymentRefusedForFunds({ ...refused, points, netPaymentAmount })),
        },
      );
      trackPaymentEvent(RentPaymentEvents.PAID_RENT);
      navigateAndResetToPaymentConfirmation({ ...receipt, showV2: true });
    } catch (e) {
      setError(getFailureReason(e));
      if (e instanceof PendingPaymentExistsError) duplicates.handleDuplicatePaymentError(e);
      else handlePaymentError({ ...refused, e, account, pointAmount: points, navigateTo, navigation, dispatch });
    } finally {
      // Also runs after a duplicate, where the flag was already lowered so that the warning sheet
      // could answer.
      busy.lower();
    }
  }

  return {
    refused,
    balanceDue: Math.max(balanceDue, 0),
    isSubmitting: busy.isShown,
    /** Why the last attempt failed. */
    error,
    payFrom,
    /** What the account would be charged, its fee included; absent while the fee isn't known. */
    totalFor(account: WalletBankAccount): number | undefined {
      const fee = feeFor(account);
      // Compared with undefined because a fee of 0 is a known fee: a charge of 950 totals 950 with
      // it, and 955 with a fee of 5.
      return fee === undefined ? undefined : charged + fee;
    },
    hasFeeFailed: fees.isError && !fees.isFetching,
    retryFee: () => void fees.refetch(),
    ...duplicates,
    // Stands after the spread so that it replaces the `prepareForceRetry` that `duplicates` brings
    // along.
    prepareForceRetry() {
      // A double press would leave the flag armed for the next payment.
      if (!busy.isRaised()) duplicates.prepareForceRetry();
    },
  };
}
