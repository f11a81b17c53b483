import { useTask } from '@app/shared/tasks/use-task';
import {
  useGetDocumentDownloadUrlMutation,
  useGetPropertyDocumentsQuery,
} from '@core/features/resident-services/requests';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { ButtonIconCore } from '@kit/controls/buttons/ButtonIcon';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { downloadPdf, NotPdfError } from '@platform/pdf';
import { StyleSheet } from 'react-native';
import { openWebUrl, ResidentPage, showFailure, useResidency } from '../../parts/service-page';

function DocumentCard({ title, date, documentId }: { title: string; date: string; documentId: string }) {
  const { navigation, navigateTo } = useZelkNavigation();
  const [getUrl] = useGetDocumentDownloadUrlMutation();
  const { isRunning, run } = useTask();
  const fetchUrl = async () => {
    const { url } = await getUrl({ documentId }).unwrap();
    if (!url || !/^https?:\/\//i.test(url)) throw new Error('No document address');
    return url;
  };
  async function view() {
    const url = await fetchUrl();
    const file = await downloadPdf(url, title).catch((error) => {
      if (!(error instanceof NotPdfError)) throw error;
    });
    // The member may have gone elsewhere meanwhile.
    if (!navigation.isFocused()) return;
    if (file) navigateTo('PDFViewer', { pdfPath: file.uri, title });
    else await openWebUrl(url);
  }
  async function download() {
    const url = await fetchUrl();
    if (navigation.isFocused()) await openWebUrl(url);
  }
  const orTell = (work: () => Promise<void>, failureText: string) =>
    run(() => work().catch((error) => showFailure(getErrorMessage(error, failureText))));
  return (
    <Box gap="between-sm" style={styles.card}>
      <Box style={styles.link}>
        <ItemRow
          icon="document-lines-regular"
          title={title}
          note={date}
          isDisabled={isRunning}
          onPress={() => orTell(view, 'Unable to load document')}
        />
      </Box>
      <ButtonIconCore
        icon="download-simple-regular"
        size="small"
        color="secondary"
        style={styles.download}
        accessibilityLabel={`Download ${title}`}
        isDisabled={isRunning}
        onPress={() => orTell(download, 'Unable to download document')}
      />
    </Box>
  );
}

const DocumentCardSkeleton = () => <LoadingRowGroup count={3} />;

function Documents() {
  const query = useGetPropertyDocumentsQuery(useResidency(), { refetchOnFocus: true });
  return (
    <Page title="Documents" onRefresh={query.refetch}>
      <QueryView
        query={query}
        errorTitle="We couldn’t load your documents"
        loading={<DocumentCardSkeleton />}
        empty={
          <Box style={styles.empty}>
            <EmptyState
              icon="document-stack-regular"
              title="No documents yet. Uploaded property documents will appear here."
            />
          </Box>
        }
      >
        {(documents) => (
          <RowGroup>
            {documents.map(({ id, name, description, createdAt }) => (
              <DocumentCard
                key={id}
                documentId={id}
                title={description || name}
                date={formatDate(new Date(createdAt), 'MMM D, YYYY')}
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
    </Page>
  );
}

export default function DocumentCenterScreen() {
  return (
    <ResidentPage>
      <Documents />
    </ResidentPage>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center' },
  empty: { minHeight: 400 },
  link: { flex: 1 },
  download: { alignSelf: 'center' },
});
