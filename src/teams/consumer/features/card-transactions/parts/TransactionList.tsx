import { checkIfVellora, getDateString } from '@core/features/member-day/rules';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useNextPage } from '@core/services-query/use-next-page';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { LoadingRows } from '@kit/screen/loading';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { SearchCount } from '@kit/screen/SearchCount';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { useGetCardTransactionsInfiniteQuery } from '../requests';
import { PENDING, type TransactionDateRange, type TransactionSection, toSections, totalOf } from '../rules';
import { InfoState } from './InfoState';
import { CREDIT_COLOR, TransactionRow, TransactionRowV2 } from './TransactionRow';

const MEMBER_DAY_COLOR = 'action/foreground/content/context';

function SectionTitle({ section: { date, data } }: { section: TransactionSection }) {
  if (date === PENDING) {
    const total = totalOf(data);
    return (
      <Label.Sm color={SECONDARY_COLOR}>
        Pending{' '}
        <Label.Sm mask color={total < 0 ? CREDIT_COLOR : SECONDARY_COLOR}>
          ({formatCardAmount(total)})
        </Label.Sm>
      </Label.Sm>
    );
  }
  if (!checkIfVellora(date)) return <Label.Sm color={SECONDARY_COLOR}>{getDateString(date)}</Label.Sm>;
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <Icon token="vellora" size="content-xs" color={MEMBER_DAY_COLOR} />
      <Label.Sm color={MEMBER_DAY_COLOR}>{getDateString(date)} • Vellora</Label.Sm>
    </ThemeProvider>
  );
}

interface Props {
  cardId: string;
  /** Without one, every transaction. */
  range?: TransactionDateRange;
  showsBenefits?: boolean;
  /** The way on from an empty month. */
  onShowRecent?: () => void;
}

export function TransactionList({ cardId, range, showsBenefits, onShowRecent }: Props) {
  const { navigateTo } = useZelkNavigation();
  const Transaction = showsBenefits ? TransactionRowV2 : TransactionRow;
  const query = useGetCardTransactionsInfiniteQuery(
    { cardId, start: range?.start, end: range?.end },
    { refetchOnMountOrArgChange: true, refetchOnFocus: true },
  );
  const { currentData, hasNextPage, isFetching, isError, error, fetchNextPage, refetch } = query;
  const loadMore = useNextPage(query);
  const transactions = currentData?.pages.flatMap((page) => page.transactions);
  const rows = toSections(transactions ?? []).flatMap((section) => [section, ...section.data]);
  const more = isError ? (
    <ErrorState title="We couldn’t load more" onRetry={fetchNextPage} isRetrying={isFetching} error={error} />
  ) : (
    <LoadingRows count={1} />
  );

  return (
    <>
      <SearchCount search={range?.displayName ?? ''} count={transactions?.length} hasMore={hasNextPage} />
      <PageList
        key={range?.displayName}
        data={rows}
        keyExtractor={(row) => ('key' in row ? row.key : row.transactionId)}
        getItemType={(row) => ('key' in row ? 'header' : 'transaction')}
        ItemSeparatorComponent={undefined}
        renderItem={({ item }) =>
          'key' in item ? (
            <Row style={styles.header}>
              <SectionTitle section={item} />
            </Row>
          ) : (
            <Transaction
              item={item}
              onPress={({ transactionId }) => navigateTo('CardTransactionDetailV2Screen', { cardId, transactionId })}
            />
          )
        }
        onRefresh={refetch}
        onEndReached={loadMore}
        ListFooterComponent={hasNextPage && rows.length > 0 ? more : null}
        ListEmptyComponent={
          <QueryView
            query={{ currentData: transactions, isError, error, isFetching, refetch }}
            errorTitle="We couldn’t load your transactions"
            loading={<LoadingRows count={8} />}
            empty={
              <InfoState
                iconName="receipt-regular"
                description={range ? 'No transactions in this period.' : 'Your purchases will show up here.'}
                callback={onShowRecent}
                callbackMsg="Show the last 30 days"
              />
            }
          />
        }
      />
    </>
  );
}

const styles = StyleSheet.create({ header: { gap: 6, paddingTop: 14 } });
