import {
  useCreateAwayNoticeMutation,
  useDeleteAwayNoticeMutation,
  useGetAwayNoticesQuery,
} from '@core/features/resident-services/requests';
import type { StoredAwayNotice } from '@core/features/resident-services/types';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { EmptyState } from '@kit/screen/states';
import { showToast } from '@kit/toasts/use-core-toast';
import { useState } from 'react';
import { DayField } from '../../parts/DayField';
import { DetailRow, ServicePage, ServiceSheet, showFailure, useResidency } from '../../parts/service-page';
import { formatGuestAuthorizationDates as formatDates } from '../guests/rules';

function CreateAwayNoticeSheet({ onClose }: { onClose: () => void }) {
  const home = useResidency();
  const [create, { isLoading }] = useCreateAwayNoticeMutation();
  const [{ body, startDate, endDate, allowPmUnitAccess }, setValues] = useState({
    body: '',
    startDate: '',
    endDate: '',
    allowPmUnitAccess: false,
  });
  const change = (part: object) => setValues((values) => ({ ...values, ...part }));

  async function submit() {
    if (isLoading) return;
    if (!startDate || !endDate) return showFailure('Failed to create away notice');
    const data = {
      body,
      startDate,
      endDate,
      allowPmUnitAccess,
      deliverMailToUnit: allowPmUnitAccess,
      deliverPackagesToUnit: allowPmUnitAccess,
    };
    const { error } = await create({ ...home, data });
    if (error) return showFailure('Failed to create away notice');
    showToast({ title: 'Away notice created', type: 'positive', animationType: 'TOP' });
    onClose();
  }

  return (
    <ServiceSheet title="New away notice" onClose={onClose}>
      <Rows>
        <DayField
          label="First day away"
          day={startDate}
          onChange={(day) => change({ startDate: day, endDate: endDate < day ? '' : endDate })}
        />
        <DayField label="Last day away" day={endDate} minDay={startDate} onChange={(day) => change({ endDate: day })} />
        <SwitchRow
          title="Deliver to my unit"
          note="Staff may enter to drop off mail and packages"
          isOn={allowPmUnitAccess}
          onChange={(isOn) => change({ allowPmUnitAccess: isOn })}
        />
      </Rows>
      <TextEntry
        label="Message (optional)"
        value={body}
        maxLength={1000}
        onChangeText={(text) => change({ body: text })}
      />
      <Button behavior="fill" content="Send notice" isLoading={isLoading} onPress={submit} />
    </ServiceSheet>
  );
}

function AwayNoticeInfoSheet({ notice, onClose }: { notice: StoredAwayNotice; onClose: () => void }) {
  const home = useResidency();
  const [remove, { isLoading }] = useDeleteAwayNoticeMutation();
  async function removeNotice() {
    if (isLoading) return;
    const { error } = await remove({ ...home, noteId: notice.id });
    if (error) return showFailure('Failed to delete away notice');
    onClose();
    showToast({ title: 'Away notice deleted', type: 'positive', animationType: 'TOP' });
  }
  return (
    <ServiceSheet title="Away notice" onClose={onClose}>
      <DetailRow label="Dates" value={formatDates(notice.startDate, notice.endDate)} />
      <DetailRow
        label="Mail and packages"
        value={notice.allowPmUnitAccess ? 'Delivered to your unit' : 'Held for you'}
      />
      <DetailRow label="Message" value={notice.body || null} />
      <Button
        behavior="fill"
        content="Remove notice"
        color="destructive"
        isLoading={isLoading}
        onPress={removeNotice}
      />
    </ServiceSheet>
  );
}

function AwayNotices() {
  const query = useGetAwayNoticesQuery(useResidency());
  const [isCreating, setIsCreating] = useState(false);
  const [shown, setShown] = useState<StoredAwayNotice>();
  return (
    <Page
      title="Away notices"
      onRefresh={query.refetch}
      footer={<Button behavior="fill" content="Create away notice" onPress={() => setIsCreating(true)} />}
    >
      <QueryView
        query={query}
        errorTitle="We couldn’t load your away notices"
        empty={<EmptyState icon="suitcase-regular" title="You don't have any away notices." />}
      >
        {(notices) => (
          <RowGroup>
            {notices.map((notice) => (
              <LinkRow
                key={notice.id}
                icon="suitcase-regular"
                title={formatDates(notice.startDate, notice.endDate)}
                note={notice.body || undefined}
                onPress={() => setShown(notice)}
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
      {isCreating && <CreateAwayNoticeSheet onClose={() => setIsCreating(false)} />}
      {shown && <AwayNoticeInfoSheet notice={shown} onClose={() => setShown(undefined)} />}
    </Page>
  );
}

export default function AwayNoticeScreen() {
  return (
    <ServicePage service="AWAY_NOTICES">
      <AwayNotices />
    </ServicePage>
  );
}
