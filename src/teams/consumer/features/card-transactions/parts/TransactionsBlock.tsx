import { useFlag } from '@core/features/flags/flag-client';
import { getDateString } from '@core/features/member-day/rules';
import { isPendingTransaction } from '@core/features/zelk-card/transactions';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { QueryView } from '@kit/screen/QueryView';
import { Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useGetCardTransactionsInfiniteQuery } from '../requests';
import { TransactionRow, TransactionRowV2 } from './TransactionRow';

export function useOpenTransactions(cardId: string) {
  const { navigateTo } = useZelkNavigation();
  const isV2 = useFlag('cardTransactionsV2');
  return () => navigateTo(isV2 ? 'CardTransactionsV2Screen' : 'CardTransactionsScreen', { cardId });
}

/** The latest transactions. The second generation also shows what each one earned. */
export function TransactionsBlock({ uuid: cardId }: { uuid: string }) {
  const { navigateTo } = useZelkNavigation();
  const isV2 = useFlag('cardTransactionsV2');
  const Transaction = isV2 ? TransactionRowV2 : TransactionRow;
  const openAll = useOpenTransactions(cardId);
  const { currentData, isError, error, isFetching, refetch } = useGetCardTransactionsInfiniteQuery(
    { cardId, limit: 3 },
    { refetchOnFocus: true },
  );
  useRefetchOnReturn(refetch);
  return (
    <Box gap="between-xs">
      <SectionHeading title="Transactions" onSeeAll={openAll} />
      <QueryView
        query={{ currentData: currentData?.pages[0]?.transactions, isError, error, isFetching, refetch }}
        errorTitle="We couldn’t load your transactions"
        empty={
          <EmptyState icon="receipt-regular" title="No transactions yet" text="Your purchases will show up here." />
        }
      >
        {(transactions) => (
          <Rows>
            {transactions.map((item) => (
              <Transaction
                key={item.transactionId}
                item={item}
                note={
                  isPendingTransaction(item) ? 'Pending' : getDateString(new Date(item.updatedAt || item.createdAt))
                }
                onPress={({ transactionId }) => navigateTo('CardTransactionDetailV2Screen', { cardId, transactionId })}
              />
            ))}
          </Rows>
        )}
      </QueryView>
    </Box>
  );
}
