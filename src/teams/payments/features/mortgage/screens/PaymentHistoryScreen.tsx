import { PAYMENT_WINDOW_DAYS } from '@core/features/mortgage/dates';
import { formatMortgageApiDateEtLabel, paymentWindow } from '@core/features/mortgage/eastern-time';
import { useGetPaymentHistoryQuery } from '@core/features/mortgage/requests';
import type { MortgagePaymentRecord } from '@core/features/mortgage/types';
import { LoadingRows } from '@kit/screen/loading';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { ListHeading } from '../../payment-history/parts/PaymentList';
import { LoanInfoView } from '../parts/LoanView';
import { PaymentHistoryRow } from '../parts/PaymentHistoryRow';
import PaymentInformationSheet, { canChange, MortgagePaymentRow } from '../parts/PaymentInformationSheet';
import { isScheduled } from '../rules';
import { PAYMENT_HISTORY_MESSAGES } from '../texts';

const TITLE = 'Payment history';
const HISTORY_DAYS = 2 * 365;

const PaymentHistorySkeletonLoader = () => <LoadingRows count={6} />;

const yearOf = (payment?: MortgagePaymentRecord) => formatMortgageApiDateEtLabel(payment?.paymentDate, 'YYYY');

const withYears = (payments: MortgagePaymentRecord[]) =>
  payments.flatMap((payment, index) =>
    yearOf(payments[index - 1]) === yearOf(payment) ? [payment] : [yearOf(payment), payment],
  );

function MortgagePaymentsList({ loanId }: { loanId: string }) {
  const [window] = useState(() => paymentWindow(-HISTORY_DAYS, PAYMENT_WINDOW_DAYS + 1));
  // The form for a change, which opens over this page, keeps what it began with.
  const options = { refetchOnMountOrArgChange: true, refetchOnFocus: useIsFocused() };
  const query = useGetPaymentHistoryQuery({ loanId, ...window }, options);
  const [opened, setOpened] = useState<MortgagePaymentRecord>();
  const payments = [...(query.currentData?.payments ?? [])].sort((a, b) => a.paymentDate.localeCompare(b.paymentDate));
  const scheduled = payments.filter(isScheduled);
  const past = payments.filter((payment) => !isScheduled(payment)).reverse();
  const rowOf = (payment: MortgagePaymentRecord) => (
    <MortgagePaymentRow key={payment.id} payment={payment} onPress={() => setOpened(payment)} />
  );
  const header = scheduled.length > 0 && (
    <Box gap="between-xl" pt="padding-md">
      <Box gap="between-sm">
        <SectionHeading title="Scheduled" />
        {scheduled.some(canChange) && (
          <Secondary.Sm>{PAYMENT_HISTORY_MESSAGES.scheduledPaymentsDescription}</Secondary.Sm>
        )}
        <RowGroup>{scheduled.map(rowOf)}</RowGroup>
      </Box>
      {past.length > 0 && <SectionHeading title="Past payments" />}
    </Box>
  );
  return (
    <PageFrame title={TITLE}>
      <PageList
        data={withYears(past)}
        keyExtractor={(item) => (typeof item === 'string' ? item : item.id)}
        getItemType={(item) => typeof item}
        renderItem={({ item }) =>
          typeof item === 'string' ? (
            <ListHeading>{item}</ListHeading>
          ) : (
            <PaymentHistoryRow payment={item} onPress={() => setOpened(item)} />
          )
        }
        onRefresh={query.refetch}
        ListHeaderComponent={header || undefined}
        ListEmptyComponent={
          <QueryView
            query={query}
            isEmpty={(history) => history.payments.length === 0}
            errorTitle={PAYMENT_HISTORY_MESSAGES.errorMessage}
            errorText={PAYMENT_HISTORY_MESSAGES.tryAgainMessage}
            loading={<PaymentHistorySkeletonLoader />}
            empty={
              <EmptyState icon="clock-counter-clockwise-regular" title={PAYMENT_HISTORY_MESSAGES.emptyStateMessage} />
            }
          />
        }
      />
      <PaymentInformationSheet payment={opened} onClose={() => setOpened(undefined)} />
    </PageFrame>
  );
}

export default function PaymentHistoryScreen() {
  return (
    <LoanInfoView title={TITLE} loading={<PaymentHistorySkeletonLoader />}>
      {({ loanId }) => <MortgagePaymentsList loanId={loanId} />}
    </LoanInfoView>
  );
}
