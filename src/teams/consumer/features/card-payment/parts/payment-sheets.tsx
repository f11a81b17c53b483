import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ValueLine } from '@kit/screen/rows';
import { Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import type { ReactNode } from 'react';
import { useCancelCardScheduledPaymentMutation } from '../requests';
import { formatPaymentAmount, formatScheduledPaymentDate, getPaymentTypeLabel } from '../rules';
import type { CardScheduledPayment } from '../types';
import { useBankAccountName } from './bank-accounts';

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
  const bankAccount = useBankAccountName(payment.bankAccountId);
  const isAutopay = payment.paymentType === 'AUTOPAY';
  const pill = isAutopay ? <StatusPillRecurring /> : <StatusPillScheduled />;
  return (
    <Card layout="dense">
      <Box>
        {payment.status === 'SCHEDULED' && <ValueLine label="Status" value={<Box>{pill}</Box>} />}
        <ValueLine label="Type" value={getPaymentTypeLabel(payment)} />
        <ValueLine
          label={isAutopay ? 'Next payment' : 'Date'}
          value={formatScheduledPaymentDate(payment.scheduledAt)}
        />
        <ValueLine label="From" value={bankAccount ?? 'Account unavailable'} />
        {children}
      </Box>
    </Card>
  );
}

function useCancelPayment(payment: CardScheduledPayment | undefined, onCanceled: () => void) {
  const [cancelCardScheduledPayment, { isLoading }] = useCancelCardScheduledPaymentMutation();
  async function cancel() {
    if (!payment || payment.paymentType === 'AUTOPAY') return;
    const { error } = await cancelCardScheduledPayment({ cardId: payment.cardId, paymentId: payment.paymentId });
    if (error) {
      if (__DEV__) console.warn('Failed to cancel payment:', 'code' in error ? error.code : undefined);
      return showErrorBanner('Failed to cancel payment. Please try again.');
    }
    showToast({ title: 'Payment has been canceled', type: 'positive' });
    onCanceled();
  }
  return { isLoading, onPress: () => void cancel() };
}

export interface ScheduledPaymentDetail {
  kind: 'oneTime' | 'autopay';
  payment: CardScheduledPayment;
}

interface DetailProps {
  sheet: SheetController;
  detail?: ScheduledPaymentDetail;
  onManageAutopay: () => void;
}

export function ScheduledPaymentDetailSheet({ sheet: { ref, close }, detail, onManageAutopay }: DetailProps) {
  const cancel = useCancelPayment(detail?.payment, close);
  const action =
    detail?.kind === 'oneTime'
      ? { content: 'Cancel payment', ...cancel }
      : { content: 'Manage autopay', onPress: onManageAutopay };
  return (
    <SheetPartial ref={ref} accessibilityLabel="Scheduled payment">
      {detail && (
        <Box gap="between-lg">
          <Box alignItems="center" pt="padding-3xl">
            <Strong.Lg mask>{formatPaymentAmount(detail.payment)}</Strong.Lg>
          </Box>
          <DetailFields payment={detail.payment} />
          <Button {...action} size="large" behavior="fill" color="secondary" />
        </Box>
      )}
    </SheetPartial>
  );
}

interface SingleProps {
  show: boolean;
  payment: CardScheduledPayment;
  /** Called once the payment is canceled. */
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
      action={{ label: 'Cancel payment', ...cancel }}
      onClose={onKeep}
    />
  );
}
