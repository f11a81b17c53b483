import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { formatDate } from '@core/services/time/date-pattern';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { PaymentRow } from '../parts/PaymentRow';
import { usePaymentsQuery } from '../use-payments-query';

type Entry = string | PaymentHistoryItem;

const yearOf = ({ time }: PaymentHistoryItem) => (time ? formatDate(new Date(time), 'YYYY') : '');

/** Newest first, each year under its number. */
const withYears = (payments: PaymentHistoryItem[]): Entry[] =>
  payments.flatMap((payment, index) => {
    const year = yearOf(payment);
    const before = payments[index - 1];
    return before && yearOf(before) === year ? [payment] : [year, payment];
  });

const renderEntry = ({ item }: { item: Entry }) =>
  typeof item === 'string' ? (
    <Label.Sm role="heading" color={SECONDARY_COLOR} style={styles.year}>
      {item}
    </Label.Sm>
  ) : (
    <PaymentRow payment={item} />
  );

/** Members are sent here to see whether a payment has arrived: an older answer is asked for again. */
const FRESH = { paymentHistory: { options: { refetchOnMountOrArgChange: 10 } } };

/** Every payment that the member has made. */
export default function PaymentHistory() {
  const query = usePaymentsQuery(FRESH);
  return (
    <PageFrame testID="payment-history" title="Payment history">
      <PageList
        data={withYears(query.currentData ?? [])}
        renderItem={renderEntry}
        keyExtractor={(item) => (typeof item === 'string' ? item : item.id)}
        getItemType={(item) => typeof item}
        ListEmptyComponent={
          <QueryView
            query={query}
            errorTitle="We couldn’t load your payments"
            empty={
              <EmptyState
                icon="receipt-regular"
                title="No payments yet"
                text="Once you pay rent with Zelk, your payments will show up here."
              />
            }
          />
        }
      />
    </PageFrame>
  );
}

const styles = StyleSheet.create({ year: { paddingTop: 16, paddingBottom: 8 } });
