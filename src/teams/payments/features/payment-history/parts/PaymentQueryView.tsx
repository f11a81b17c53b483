import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { type QueryResult, QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import type { ReactNode } from 'react';

interface Props {
  query: QueryResult<PaymentHistoryItem | null>;
  children: (payment: PaymentHistoryItem) => ReactNode;
}

/** The loading, error and not-found states of a screen about one payment. */
export function PaymentQueryView({ query, children }: Props) {
  const { navigateTo } = useZelkNavigation();
  return (
    <QueryView
      query={query}
      errorTitle="We couldn’t load this payment"
      isEmpty={(payment) => payment === null}
      loading={
        <LoadingState>
          <Skeleton width={196} height={46} />
          <Skeleton height={160} borderRadius={16} />
          <Skeleton height={120} borderRadius={16} />
        </LoadingState>
      }
      empty={
        <EmptyState
          icon="receipt-regular"
          title="We couldn’t find this payment"
          text="If it’s for another home, switch to that home to see it."
          action={{ label: 'View all payments', onPress: () => navigateTo('PaymentHistory') }}
        />
      }
    >
      {(payment) => payment && children(payment)}
    </QueryView>
  );
}
