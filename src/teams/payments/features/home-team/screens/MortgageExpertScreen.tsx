import { useTask } from '@app/shared/tasks/use-task';
import { getDateString } from '@core/features/member-day/rules';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { MissingRecord } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { pickDocuments, toFormPart } from '@platform/file-picker';
import type { LocalFile } from '@platform/file-picker/types';
import { BrokerContact } from '../parts/BrokerContact';
import {
  reloadLead,
  useGetCurrentLeadQuery,
  useUploadLeadDocumentMutation,
  useUploadLeadDocumentVersionMutation,
} from '../requests';
import { mapResponseToMatchedBroker } from '../rules';
import type { Lead } from '../types';

const ACCEPTED_FILES = { types: ['application/pdf', 'image/jpeg', 'image/png'], limit: 1, maxBytes: 20 * 1024 * 1024 };
const UPLOAD_FAILED = 'We couldn’t upload your document. Please try again.';

function LeadPage({ lead }: { lead: Lead }) {
  const dispatch = useAppDispatch();
  const [uploadDocument] = useUploadLeadDocumentMutation();
  const [uploadVersion] = useUploadLeadDocumentVersionMutation();
  const uploading = useTask(UPLOAD_FAILED);

  async function send(file: LocalFile, documentId?: string) {
    const upload = { leadId: lead.id, file: await toFormPart(file), fileName: file.name, contentType: file.type };
    await (documentId ? uploadVersion({ ...upload, documentId }) : uploadDocument(upload)).unwrap();
  }

  /** With a `documentId`, the file becomes that document's next version. */
  async function pickAndUpload(documentId?: string) {
    const picked = await pickDocuments(ACCEPTED_FILES).catch(() => undefined);
    if (!picked) return showErrorBanner(UPLOAD_FAILED);
    if (picked.status !== 'picked') return;
    const [file] = picked.files;
    if (!file) return showErrorBanner('Choose a PDF, JPG or PNG file under 20 MB.');
    await uploading.run(async () => {
      await send(file, documentId);
      // The list must have it before the member is told.
      await dispatch(reloadLead());
      showToast({ title: 'Document uploaded', type: 'positive' });
    });
  }

  return (
    <Page
      testID="mortgage-expert"
      heading="Your mortgage expert"
      footer={
        <>
          <ErrorText isTriedAgain={uploading.isRunning}>{uploading.error}</ErrorText>
          <Button
            content="Upload a document"
            size="large"
            behavior="fill"
            isLoading={uploading.isRunning}
            onPress={() => void pickAndUpload()}
          />
        </>
      }
    >
      <BrokerContact broker={mapResponseToMatchedBroker(lead)} />
      {lead.documents.length === 0 ? (
        <EmptyState
          icon="document-stack-regular"
          title="No documents yet"
          text="Most lenders ask for recent pay stubs, W-2s and bank statements."
        />
      ) : (
        <RowGroup title="Documents">
          {lead.documents.map(({ id, fileName, version, uploadedAt }) => (
            <ItemRow
              key={id}
              icon="document-lines-regular"
              title={fileName}
              note={[version && `Version ${version}`, uploadedAt && getDateString(uploadedAt)]
                .filter(Boolean)
                .join(' · ')}
              trailing={
                <ButtonLink
                  content="Replace"
                  size="small"
                  accessibilityLabel={`Replace ${fileName}`}
                  isDisabled={uploading.isRunning}
                  onPress={() => void pickAndUpload(id)}
                />
              }
            />
          ))}
        </RowGroup>
      )}
    </Page>
  );
}

export default function MortgageExpertScreen() {
  const { navigation } = useZelkNavigation();
  const query = useGetCurrentLeadQuery();
  if (query.data?.lead) return <LeadPage lead={query.data.lead} />;
  return (
    <Page heading="Your mortgage expert">
      <MissingRecord
        query={query}
        errorTitle="We couldn’t load your mortgage expert"
        empty={
          <EmptyState
            icon="handshake-regular"
            title="You haven’t been matched yet"
            action={{ label: 'Find an expert', onPress: () => navigation.replace('FindBroker') }}
          />
        }
      />
    </Page>
  );
}
