import { formatDate } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { DetailRow, ServicePage, ServiceSheet } from '../../parts/service-page';
import { useHomeForm } from '../../parts/use-home-form';
import { CreateRequestForm, EMPTY_FORM, FileItem, photoStyles } from './CreateRequestForm';
import { RequestItem, StatusBadge, useMaintenanceRequests } from './RequestItem';
import { useGetServiceRequestPhotosQuery } from './requests';
import { describeFailedPhotos, type MaintenanceRequest } from './rules';

const POLL_MS = 30_000;
const formatTime = (time: string) => formatDate(new Date(time), 'MMM D, YYYY [at] h:mm A');

function RequestDetailSheet({ request, onClose }: { request: MaintenanceRequest; onClose: () => void }) {
  const { data: photos = [], isError } = useGetServiceRequestPhotosQuery(request.id);
  return (
    <ServiceSheet title={request.category || 'Request'} onClose={onClose}>
      <Box style={photoStyles.grid}>
        <StatusBadge request={request} />
      </Box>
      <DetailRow label="Description" value={request.description} />
      <DetailRow label="Type of problem" value={request.subCategory || null} />
      <DetailRow label="Priority" value={request.priority} />
      <DetailRow label="Reported" value={formatTime(request.createdAt)} />
      <DetailRow label="Last update" value={formatTime(request.updatedAt)} />
      <DetailRow label="Permission to enter" value={request.hasPermissionToEnter ? 'Yes' : 'No'} />
      <DetailRow label="Access notes" value={request.accessNotes || null} />
      <DetailRow label="Reference" value={request.externalServiceRequestId} />
      <Box gap="between-lg" style={photoStyles.grid}>
        {photos.map(({ name, url }) => (
          <FileItem key={name} file={{ name, uri: url }} />
        ))}
      </Box>
      {isError && <ErrorText>We couldn’t load the photos.</ErrorText>}
    </ServiceSheet>
  );
}

function ConfirmationSheet({ failedPhotos, onClose }: { failedPhotos: number; onClose: () => void }) {
  return (
    <ServiceSheet title="Request sent" onClose={onClose} action={{ content: 'Done', onPress: onClose }}>
      <EmptyState
        icon="check-circle-regular"
        title="Your property has your request"
        text="You can follow its progress here."
      />
      {failedPhotos > 0 && <ErrorText>{describeFailedPhotos(failedPhotos)}</ErrorText>}
    </ServiceSheet>
  );
}

function MaintenanceRequests() {
  const query = useMaintenanceRequests(useIsFocused() ? POLL_MS : 0);
  const [isCreating, setIsCreating] = useState(false);
  const [form, setForm] = useHomeForm('maintenance_request', EMPTY_FORM);
  const [shownId, setShownId] = useState<string>();
  // From the list, which keeps its status up to date.
  const shown = query.currentData?.requests.find(({ id }) => id === shownId);
  const [sent, setSent] = useState<{ failedPhotos: number }>();

  return (
    <Page
      title="Maintenance"
      onRefresh={query.refetch}
      footer={<Button behavior="fill" size="large" content="Report a problem" onPress={() => setIsCreating(true)} />}
    >
      <QueryView
        query={query}
        errorTitle="We couldn’t load your requests"
        isEmpty={({ requests }) => requests.length === 0}
        empty={<EmptyState icon="wrench-regular" title="No requests made yet." />}
      >
        {({ requests, totalCount }) => (
          <>
            <RowGroup>
              {requests.map((request) => (
                <RequestItem key={request.id} request={request} onPress={() => setShownId(request.id)} />
              ))}
            </RowGroup>
            {totalCount > requests.length && (
              <Secondary.Sm>
                Showing your latest {requests.length} of {totalCount} requests
              </Secondary.Sm>
            )}
          </>
        )}
      </QueryView>
      {isCreating && (
        <CreateRequestForm
          form={form}
          onChangeForm={setForm}
          onClose={() => setIsCreating(false)}
          onCreated={(failedPhotos) => {
            setIsCreating(false);
            setForm(EMPTY_FORM);
            setSent({ failedPhotos });
          }}
        />
      )}
      {sent && <ConfirmationSheet failedPhotos={sent.failedPhotos} onClose={() => setSent(undefined)} />}
      {shown && <RequestDetailSheet request={shown} onClose={() => setShownId(undefined)} />}
    </Page>
  );
}

export default function MaintenanceRequestScreen() {
  return (
    <ServicePage>
      <MaintenanceRequests />
    </ServicePage>
  );
}
