import { needsRelink } from '@core/features/wallet/bank-accounts';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { useState } from 'react';
import { useBankAccount, useBankAccountText } from '../parts/bank-accounts';
import { type ScheduledPaymentDetail, ScheduledPaymentDetailSheet } from '../parts/payment-sheets';
import { useScheduledPayments } from '../requests';
import {
  formatPaymentAmount,
  formatScheduledPaymentDate,
  getAutopayScheduledPayment,
  getOneTimeScheduledPayments,
  getPaymentTypeLabel,
} from '../rules';
import { useIsAutopaidBillPaid } from '../use-uncovered-due-date';

function ScheduledPaymentRow({ kind, payment, onPress }: ScheduledPaymentDetail & { onPress: () => void }) {
  const { isUnavailable } = useBankAccountText(payment.bankAccountId);
  const isRelinkDue = needsRelink(useBankAccount(payment.bankAccountId));
  const isNothingDue = useIsAutopaidBillPaid(payment);
  const obstacle = (isUnavailable && 'Needs a bank account') || (isRelinkDue && 'Relink required');
  const news = obstacle || (isNothingDue && 'Nothing due');
  return (
    <LinkRow
      icon={kind === 'autopay' ? 'arrows-clockwise-regular' : 'calendar-check-regular'}
      title={formatPaymentAmount(payment)}
      note={`${news || getPaymentTypeLabel(payment)} · ${formatScheduledPaymentDate(payment.scheduledAt)}`}
      onPress={onPress}
    />
  );
}

export default function CardScheduledPaymentScreen({ route }: ScreenProps<'CardScheduledPaymentScreen'>) {
  const { cardId } = route.params;
  const { navigateTo } = useZelkNavigation();
  const query = useScheduledPayments(cardId);
  const sheet = useZelkSheet();
  const [detail, setDetail] = useState<ScheduledPaymentDetail>();

  // Canceled under this id: an entry may leave out its card, or name one that has been replaced.
  const payments = query.currentData?.scheduledPayments?.map((payment) => ({ ...payment, cardId }));
  const autopay = getAutopayScheduledPayment(payments);
  // Its next payment isn't planned yet, or can't be read.
  const unplannedAutopay = autopay ? undefined : query.currentData?.autopay;
  const details: ScheduledPaymentDetail[] = [
    ...getOneTimeScheduledPayments(payments).map((payment) => ({ kind: 'oneTime' as const, payment })),
    ...(autopay ? [{ kind: 'autopay' as const, payment: autopay }] : []),
  ];

  function open(chosen: ScheduledPaymentDetail) {
    setDetail(chosen);
    sheet.open();
  }
  function openAutopay() {
    sheet.close();
    navigateTo('CardAutopayScreen', { cardId });
  }

  return (
    <Page title="Scheduled payments" testID="scheduled-payments" onRefresh={query.refetch}>
      <QueryView
        query={query}
        errorTitle="We couldn’t load your scheduled payments"
        isEmpty={() => details.length === 0 && !unplannedAutopay}
        empty={
          <EmptyState
            icon="calendar-check-regular"
            title="Nothing scheduled"
            text="Payments you schedule for later will show up here."
            action={{ label: 'Set up autopay', onPress: openAutopay }}
          />
        }
      >
        {() => (
          <RowGroup>
            {details.map((entry) => (
              <ScheduledPaymentRow key={entry.payment.paymentId} {...entry} onPress={() => open(entry)} />
            ))}
            {unplannedAutopay && (
              <LinkRow icon="arrows-clockwise-regular" title="Autopay" note="On" onPress={openAutopay} />
            )}
          </RowGroup>
        )}
      </QueryView>
      <ScheduledPaymentDetailSheet sheet={sheet} detail={detail} onManageAutopay={openAutopay} />
    </Page>
  );
}
