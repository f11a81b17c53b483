import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { RelinkNotice } from '@app/shared/wallet/RelinkLink';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { ValueLine } from '@kit/screen/rows';
import { Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { type ReactNode, useState } from 'react';
import { useCancelCardScheduledPaymentMutation } from '../requests';
import { formatPaymentAmount, formatScheduledPaymentDate, getPaymentTypeLabel } from '../rules';
import type { CardScheduledPayment } from '../types';
import { useIsAutopaidBillPaid } from '../use-uncovered-due-date';
import { useBankAccount, useBankAccountText } from './bank-accounts';

const StatusPillScheduled = () => (
  <Badge
    content="Scheduled"
    leftIcon="clock-counter-clockwise-regular"
    color="secondary"
    size="small"
    shape="rounded"
  />
);

export const StatusPillRecurring = () => (
  <Badge content="Recurring" leftIcon="arrows-clockwise-regular" color="warning" size="small" shape="rounded" />
);

export function DetailFields({ payment, children }: { payment: CardScheduledPayment; children?: ReactNode }) {
  const bankAccount = useBankAccountText(payment.bankAccountId);
  const isAutopay = payment.paymentType === 'AUTOPAY';
  const dateLabel = isAutopay ? 'Next payment' : 'Date';
  const isNothingDue = useIsAutopaidBillPaid(payment);
  const pill = isAutopay ? <StatusPillRecurring /> : <StatusPillScheduled />;
  return (
    <Card layout="dense">
      <Box>
        {(payment.status ?? 'SCHEDULED') === 'SCHEDULED' && <ValueLine label="Status" value={<Box>{pill}</Box>} />}
        <ValueLine label="Type" value={getPaymentTypeLabel(payment)} />
        <ValueLine
          label={isNothingDue ? 'Nothing due on' : dateLabel}
          value={formatScheduledPaymentDate(payment.scheduledAt)}
        />
        <ValueLine label="From" value={bankAccount.text} />
        {children}
      </Box>
    </Card>
  );
}

/** With these the service says that there is nothing left to cancel. */
const TOO_LATE_CODES = ['ALREADY_PAID', 'PAYMENT_NOT_FOUND'];

/** `onSettled` is called once the payment is no longer scheduled, whether it was canceled or made. */
function useCancelPayment(payment: CardScheduledPayment, onSettled: () => void) {
  const [cancelCardScheduledPayment, { isLoading }] = useCancelCardScheduledPaymentMutation();
  const [refusal, setError] = useState<string>();
  async function cancel() {
    setError(undefined);
    if (payment.paymentType === 'AUTOPAY') return;
    const { error } = await cancelCardScheduledPayment(payment);
    if (error) {
      if (__DEV__) console.warn('Failed to cancel payment:', 'code' in error ? error.code : undefined);
      const isTooLate = TOO_LATE_CODES.some((code) => checkIsSameErrorCode(error, code));
      const fallback = 'Failed to cancel payment. Please try again.';
      const message = isTooLate ? getErrorMessage(error, fallback) : fallback;
      setError(message);
      showErrorBanner(message);
      if (isTooLate) onSettled();
      return;
    }
    showToast({ title: 'Payment has been canceled', type: 'positive' });
    onSettled();
  }
  return {
    error: refusal,
    forgetError: () => setError(undefined),
    button: { isLoading, onPress: () => void cancel() },
  };
}

export interface ScheduledPaymentDetail {
  kind: 'oneTime' | 'autopay';
  payment: CardScheduledPayment;
}

const NO_BANK_ACCOUNT = {
  oneTime: 'This payment can’t be made: its bank account can’t be used anymore. Cancel it and pay another way.',
  autopay: 'Autopay can’t pay until you choose another bank account.',
};

interface DetailProps extends ScheduledPaymentDetail {
  onManageAutopay: () => void;
  close: () => void;
}

function ScheduledPaymentDetails({ kind, payment, onManageAutopay, close }: DetailProps) {
  const cancel = useCancelPayment(payment, close);
  const account = useBankAccount(payment.bankAccountId);
  const lacksBankAccount = useBankAccountText(payment.bankAccountId).isUnavailable;
  const action =
    kind === 'oneTime'
      ? { content: 'Cancel payment', ...cancel.button }
      : { content: 'Manage autopay', onPress: onManageAutopay };
  return (
    <Box gap="between-lg">
      <Box alignItems="center" pt="padding-3xl">
        <Strong.Lg mask>{formatPaymentAmount(payment)}</Strong.Lg>
      </Box>
      <DetailFields payment={payment} />
      {lacksBankAccount && <NotificationBanner type="warning" description={NO_BANK_ACCOUNT[kind]} />}
      <RelinkNotice account={account} />
      <ErrorText isTriedAgain={cancel.button.isLoading}>{cancel.error}</ErrorText>
      <Button {...action} size="large" behavior="fill" color="secondary" />
    </Box>
  );
}

interface DetailSheetProps {
  sheet: SheetController;
  detail?: ScheduledPaymentDetail;
  onManageAutopay: () => void;
}

export const ScheduledPaymentDetailSheet = ({ sheet, detail, onManageAutopay }: DetailSheetProps) => (
  <SheetPartial ref={sheet.ref} accessibilityLabel="Scheduled payment">
    {detail && <ScheduledPaymentDetails {...detail} onManageAutopay={onManageAutopay} close={sheet.close} />}
  </SheetPartial>
);

interface SingleProps {
  show: boolean;
  payment: CardScheduledPayment;
  /** Called once the payment is canceled or turns out to have been made. */
  onClose: () => void;
  onKeep: () => void;
}

export function CancelPaymentSheet({ show, payment, onClose, onKeep }: SingleProps) {
  const cancel = useCancelPayment(payment, onClose);
  return (
    <ConfirmDialog
      show={show}
      title="Cancel this payment?"
      text={`We won’t send ${formatPaymentAmount(payment)} on ${formatScheduledPaymentDate(payment.scheduledAt)}.`}
      action={{ label: 'Cancel payment', ...cancel.button }}
      error={cancel.error}
      onClose={() => {
        cancel.forgetError();
        onKeep();
      }}
    />
  );
}
