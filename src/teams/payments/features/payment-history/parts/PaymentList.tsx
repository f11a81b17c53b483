import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { PageList } from '@kit/screen/PageList';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Label } from '@kit/typography/families';
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { yearOf } from '../rules';
import { PaymentRow } from './PaymentRow';

type Entry = string | PaymentHistoryItem;

/** Puts a heading before the first payment of each year. */
function withYears(payments: PaymentHistoryItem[]): Entry[] {
  const entries: Entry[] = [];
  const seen = new Set<string>();
  for (const payment of payments) {
    const year = yearOf(payment);
    if (!seen.has(year)) entries.push(year);
    seen.add(year);
    entries.push(payment);
  }
  return entries;
}

export const ListHeading = ({ children }: { children: string }) => (
  <Label.Sm role="heading" color={SECONDARY_COLOR} style={styles.heading}>
    {children}
  </Label.Sm>
);

const renderEntry = ({ item }: { item: Entry }) =>
  typeof item === 'string' ? <ListHeading>{item}</ListHeading> : <PaymentRow payment={item} />;

interface Props {
  payments: PaymentHistoryItem[];
  header: ReactElement;
  /** Shown while there are no rows: loading, an error or an empty state. */
  placeholder: ReactElement;
  footer?: ReactElement;
  onRefresh: () => unknown;
}

export const PaymentList = ({ payments, header, placeholder, footer, onRefresh }: Props) => (
  <PageList
    data={withYears(payments)}
    renderItem={renderEntry}
    keyExtractor={(item) => (typeof item === 'string' ? item : item.id)}
    getItemType={(item) => typeof item}
    onRefresh={onRefresh}
    ListHeaderComponent={header}
    ListEmptyComponent={placeholder}
    ListFooterComponent={footer}
  />
);

const styles = StyleSheet.create({ heading: { paddingTop: 16, paddingBottom: 8 } });
