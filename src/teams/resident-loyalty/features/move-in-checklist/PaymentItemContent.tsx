/*
 * Shows the charges of a payment task with, while the task is open, a button that starts a
 * payment. The charges are for reading: what the button does follows from the shared payment
 * state, not from their sum. The ledger and the payment history are requested here, and their
 * loading and failure decide whether the button pays, waits or tries again. Once both are known,
 * the balance and the payments on their way decide whether there is a reason to turn it off.
 */
import type { PaymentButtonState } from '@app/shared/home/payment-button-state';
import {
  useIsBalanceLoading,
  usePaymentButtons,
  usePaymentsPausedReason,
  useProcessingPaymentsTotal,
} from '@app/shared/home/use-payment-buttons';
import { useStartPayment } from '@app/shared/home/use-start-payment';
import { MISSING_VALUE } from '@core/features/invoices/rules';
import type { ChecklistItem } from '@core/features/move-in-checklist/types';
import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { selectLoadingLedgerError, selectPendingPayments } from '@core/features/pay-rent/selectors';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { formatDate } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

/** The Rent tab alone keeps the ledger up to date, and a link may open this screen first. */
function useBalance() {
  const dispatch = useAppDispatch();
  // The effect runs after the first render, when the ledger request has not started and nothing
  // counts as loading yet. Without this flag that render would treat a balance nobody has asked
  // for as known, and could offer to pay or say that nothing is due.
  const [isAsked, setAsked] = useState(false);
  useEffect(() => {
    void dispatch(tenantLedgerGet());
    setAsked(true);
  }, [dispatch]);
  const hasLedgerFailed = useSelector(selectLoadingLedgerError);
  const retryLedger = () => void dispatch(tenantLedgerGet());
  useRetryFailed(hasLedgerFailed, retryLedger);
  // Many ledgers don't know of a payment on its way, but the history does.
  const history = useGetPaymentHistoryQuery({});
  // A history that was read before stays in use when a later read fails, so only a failure that
  // leaves no data at all blocks paying.
  const hasHistoryFailed = history.isError && !history.data;
  return {
    isLoading: useIsBalanceLoading() || !isAsked,
    hasFailed: hasLedgerFailed || hasHistoryFailed,
    retry() {
      // Repeats just the part that failed, so a ledger that was read well is not requested again
      // because of the history.
      if (hasLedgerFailed) retryLedger();
      if (hasHistoryFailed) void history.refetch();
    },
  };
}

/** The property may check a payment off only once it has arrived, days later. Until then nobody is asked to pay again. */
function useNothingLeft({ totalBalanceValue, shouldOpenEditAmountSheet }: PaymentButtonState) {
  const { processingCount } = useProcessingPaymentsTotal();
  const isOnItsWay = useSelector(selectPendingPayments).length + processingCount > 0;
  // The balance is looked at first: while anything is due, paying stays possible even with another
  // payment on its way. The payments in progress matter once the balance is zero or a credit, such
  // as -10.
  if (totalBalanceValue > 0) return undefined;
  if (isOnItsWay) return 'Your payment is on its way. This task is done once it arrives.';
  // Where the amount can be edited, a resident may still pay with nothing due, so no reason is
  // given and the button stays on.
  return shouldOpenEditAmountSheet ? undefined : 'Nothing is due right now.';
}

export function PaymentItemContent({
  item: { charges = [], completionTime },
  onLeave,
}: {
  item: ChecklistItem;
  onLeave: () => void;
}) {
  const paymentState = usePaymentButtons();
  const pausedReason = usePaymentsPausedReason();
  const nothingLeft = useNothingLeft(paymentState);
  const startPayment = useStartPayment();
  const { isLoading, hasFailed, retry } = useBalance();
  // The caller is told to leave before the payment starts, so whatever holds this content can
  // close first.
  function pay() {
    onLeave();
    startPayment(paymentState);
  }
  // A failure drops every reason for turning the button off, since it then retries instead of
  // paying. While loading, a pause is already shown but "nothing left" is held back, because it
  // would rest on an unfinished balance.
  return (
    <>
      <Box>
        {charges.map(({ id, description, amount }) => (
          <ValueLine
            key={id}
            label={description}
            value={amount === undefined ? MISSING_VALUE : toCurrencyString(amount)}
          />
        ))}
        {completionTime && <ValueLine label="Completed" value={formatDate(new Date(completionTime), 'MMM D, YYYY')} />}
      </Box>
      {!completionTime && (
        <>
          <ErrorText isTriedAgain={isLoading}>{hasFailed ? 'We couldn’t load your balance.' : undefined}</ErrorText>
          <Button
            behavior="fill"
            size="large"
            content={hasFailed ? 'Try again' : 'Pay now'}
            isLoading={isLoading}
            offReason={!hasFailed && ((!isLoading && nothingLeft) || pausedReason)}
            onPress={hasFailed ? retry : pay}
          />
        </>
      )}
    </>
  );
}
