import { Viewer as StatementPdf } from '@app/teams/platform/features/pdf-viewer/screens/PDFViewer';
import { useGetCardStatementsQuery } from '@core/features/zelk-card/requests';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { useGetStatementFileQuery } from '../requests';

export default function StatementDetailV2({ route }: ScreenProps<'StatementDetailV2'>) {
  const { cardId, statementId } = route.params;
  const file = useGetStatementFileQuery({ cardId, statementId });
  const statement = useGetCardStatementsQuery({ cardId }).currentData?.find((it) => it.statementId === statementId);
  const title = statement ? formatCalendarDate(statement.endDate, 'MMMM YYYY') : 'Statement';
  if (file.currentData) return <StatementPdf key={file.currentData.uri} file={file.currentData} title={title} />;
  return (
    <Page title={title}>
      <QueryView query={file} errorTitle="We couldn’t open this statement" loading={<ScreenLoading />} />
    </Page>
  );
}
