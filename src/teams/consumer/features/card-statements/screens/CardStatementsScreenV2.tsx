import { formatCardAmount } from '@core/features/zelk-card/format';
import { useGetCardStatementsQuery } from '@core/features/zelk-card/requests';
import type { CardStatement } from '@core/features/zelk-card/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { AmountRow } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { showErrorBanner } from '@kit/toasts/banners';
import { shareFile } from '@platform/share/file';
import { Button } from '../parts/Button';
import { useLazyGetStatementFileQuery } from '../requests';

interface Props {
  cardId: string;
  statement: CardStatement;
}

function StatementItem({ cardId, statement: { statementId, startDate, endDate, statementBalance } }: Props) {
  const { navigateTo } = useZelkNavigation();
  return (
    <AmountRow
      icon="document-lines-regular"
      title={formatCalendarDate(endDate, 'MMMM YYYY')}
      note={`${formatCalendarDate(startDate, 'MMM D')} – ${formatCalendarDate(endDate, 'MMM D')}`}
      amount={formatCardAmount(statementBalance.amount)}
      onPress={() => navigateTo('StatementDetailV2', { cardId, statementId })}
    />
  );
}

function SaveLatestButton({ cardId, statement: { statementId } }: Props) {
  const [getStatementFile, { isFetching }] = useLazyGetStatementFileQuery();
  function save() {
    if (isFetching) return;
    getStatementFile({ cardId, statementId }, true)
      .unwrap()
      .then((file) => shareFile(file, 'Zelk Card statement'))
      .catch((failure: unknown) =>
        showErrorBanner(getErrorMessage(failure, 'We couldn’t save your statement. Please try again.')),
      );
  }
  return (
    <Button iconSrc="download-simple-regular" onPress={save}>
      {isFetching ? 'Getting your statement…' : 'Save latest statement'}
    </Button>
  );
}

export default function CardStatementsScreenV2({ route }: ScreenProps<'CardStatementsScreen'>) {
  const { cardId } = route.params;
  const query = useGetCardStatementsQuery({ cardId }, { refetchOnMountOrArgChange: true });
  const statements = query.currentData && [...query.currentData].sort((a, b) => (a.endDate < b.endDate ? 1 : -1));
  const latest = statements?.[0];
  return (
    <PageFrame title="Statements" testID="card-statements">
      <PageList
        data={statements}
        keyExtractor={({ statementId }) => statementId}
        renderItem={({ item }) => <StatementItem cardId={cardId} statement={item} />}
        onRefresh={query.refetch}
        ListHeaderComponent={latest && <SaveLatestButton cardId={cardId} statement={latest} />}
        ListEmptyComponent={
          <QueryView
            query={query}
            errorTitle="We couldn’t load your statements"
            empty={
              <EmptyState
                icon="document-lines-regular"
                title="No statements yet"
                text="Your first one will show up here after your billing period ends."
              />
            }
          />
        }
      />
    </PageFrame>
  );
}
