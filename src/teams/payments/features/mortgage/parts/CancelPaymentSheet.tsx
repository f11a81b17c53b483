import { useIsZelkCardFrozen } from '@app/shared/wallet/delinquency';
import { useTodayInET } from '@core/features/mortgage/eastern-time';
import { useCancelMortgagePaymentMutation } from '@core/features/mortgage/requests';
import type { MortgagePaymentRecord } from '@core/features/mortgage/types';
import { useUpcomingPayments } from '@core/features/mortgage/use-upcoming-payments';
import { isPaymentSourceAutopay } from '@core/features/wallet/payment-labels';
import { isRefusal } from '@core/services/errors/error-checks';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { InnMortgageEvents } from '../events';
import { amountPaidOf, hasNoCharge, isCanceled, isDueOnItsWay, isInTime, lateFeeReason } from '../rules';
import { cancelPaymentSubmission, readUpcoming } from '../submissions';
import { formatMonthDay } from '../texts';
import { useCancellation } from '../use-cancellation';
import { useIsLoanMethodGone, useLoan, useLoanId, useWalletAccount } from '../use-loan';
import { MessageContent } from './MessageSheet';

interface Props {
  payment: MortgagePaymentRecord;
  show: boolean;
  onClose: () => void;
}

interface ContentProps {
  isLoading?: boolean;
  onConfirm: () => void;
  onClose: () => void;
}

const CancelPaymentMessageContent = ({
  payment,
  isLoading,
  onConfirm,
  onClose,
}: ContentProps & Pick<Props, 'payment'>) => (
  <MessageContent
    title="Cancel this payment?"
    text={`Your ${toCurrencyString(amountPaidOf(payment))} payment won’t be sent on ${formatMonthDay(payment.paymentDate)}.`}
    actions={[
      { label: 'No, keep it', isSecondary: true, isDisabled: isLoading, onPress: onClose },
      { label: 'Yes, cancel payment', isLoading, onPress: onConfirm },
    ]}
  />
);

interface AutopayInstead {
  day: string;
  isLate: boolean;
  reason: string;
  isMethodGone: boolean;
  isCardFrozen: boolean;
}

function describeAutopay({ day, isLate, reason, isMethodGone, isCardFrozen }: AutopayInstead) {
  if (isMethodGone) return 'Autopay can’t make this monthly payment until you choose a new payment method for it.';
  if (isCardFrozen) return 'Autopay can’t make this monthly payment while your Zelk Card is frozen.';
  return isLate
    ? `Autopay won’t make this monthly payment until ${day}. Make it yourself${reason}.`
    : `Autopay will make this monthly payment on ${day} instead.`;
}

/**
 * Autopay leaves a month to the member's own payment, and takes it over again when that is canceled. Once its day has
 * passed, the month stays theirs to pay.
 */
function CancelPaymentSuccessContent({ payment, onClose }: Pick<ContentProps, 'onClose'> & Pick<Props, 'payment'>) {
  const { payments, all, isLoading, isFetching, isError } = useUpcomingPayments(useLoanId());
  const { id, dueDate } = payment;
  // A list that still has the canceled payment says nothing of what autopay does without it.
  const isKnown = !isLoading && !isError && !payments.some((upcoming) => upcoming.id === id);
  const autopays = payments.filter(({ paymentSource }) => isPaymentSourceAutopay(paymentSource));
  const autopay = autopays.find((upcoming) => dueDate && upcoming.dueDate === dueDate);
  // Such as one that was scheduled with the servicer.
  const others = all.filter((other) => other !== autopay && other.id !== id && !hasNoCharge(other));
  const isPaidOtherwise = isDueOnItsWay(others, { dueDate });
  const isMethodGone = useIsLoanMethodGone(autopay?.paymentAccountId);
  const isCardFrozen = useIsZelkCardFrozen(useWalletAccount(autopay?.paymentAccountId));
  const balance = useLoan().currentData?.balance;
  const today = useTodayInET();
  let text = isKnown ? 'You won’t be charged.' : undefined;
  if (autopay) {
    const due = balance?.dueDate === dueDate ? { ...balance } : { dueDate };
    const isLate = !isPaidOtherwise && !isInTime(autopay.paymentDate, due);
    const reason = lateFeeReason(due, today);
    text = describeAutopay({ day: formatMonthDay(autopay.paymentDate), isLate, reason, isMethodGone, isCardFrozen });
  }
  if (isKnown && autopays.length > 0 && !autopay && dueDate && !isPaidOtherwise)
    text = `Autopay won’t make this monthly payment. Make another one for ${formatMonthDay(dueDate)}.`;
  return (
    <MessageContent
      role="status"
      title="Payment canceled"
      text={text}
      // Behind the sheet, the payment is listed until the list has been read again.
      actions={[{ label: 'Done', isLoading: isFetching && !isKnown, onPress: onClose }]}
    />
  );
}

const CancelPaymentErrorContent = ({
  errorMessage,
  isLoading,
  onConfirm,
  onClose,
}: ContentProps & { errorMessage: string }) => (
  <MessageContent
    role="status"
    title="We had trouble canceling this payment"
    text={errorMessage}
    actions={[
      { label: 'Try again', isLoading, onPress: onConfirm },
      { label: 'Close', isSecondary: true, onPress: onClose },
    ]}
  />
);

export default function CancelPaymentSheet({ payment, show, onClose }: Props) {
  const loanId = useLoanId();
  const [cancelPayment] = useCancelMortgagePaymentMutation();
  const { isDone, errorMessage, isSubmitting, confirm, finish } = useCancellation(
    {
      ...cancelPaymentSubmission(loanId, payment.id),
      async send(_, { headers }) {
        const { data, error } = await cancelPayment({ loanId, paymentId: payment.id, headers });
        if (!error) return data;
        // A co-borrower or another device may have canceled it before, which the servicer refuses to do again.
        const stored = isRefusal(error) && (await readUpcoming(loanId, payment.id).catch(() => undefined));
        if (!stored || !isCanceled(stored)) throw error;
        return stored;
      },
    },
    { loanId, clickCode: InnMortgageEvents.CLICK_CANCEL_PAYMENT, errorCode: InnMortgageEvents.CANCEL_PAYMENT_FAILED },
  );
  function close() {
    onClose();
    finish();
  }
  const buttons = { isLoading: isSubmitting, onConfirm: confirm, onClose: close };
  return (
    <SheetDialog show={show} close={close} accessibilityLabel="Cancel payment">
      {isDone && <CancelPaymentSuccessContent payment={payment} onClose={onClose} />}
      {errorMessage && <CancelPaymentErrorContent {...buttons} errorMessage={errorMessage} />}
      {!isDone && !errorMessage && <CancelPaymentMessageContent {...buttons} payment={payment} />}
    </SheetDialog>
  );
}
