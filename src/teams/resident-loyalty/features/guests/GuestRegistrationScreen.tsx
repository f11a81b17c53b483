import { initialsOf } from '@app/teams/operations/features/account/initials';
import { selectResidentUnit } from '@core/features/residence/selectors';
import {
  useDeleteGuestAuthorizationMutation,
  useGetGuestAuthorizationsQuery,
} from '@core/features/resident-services/requests';
import type { GuestAuthorization } from '@core/features/resident-services/types';
import { selectUserName } from '@core/features/user/selectors';
import { formatDate } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { DetailRow, ServicePage, ServiceSheet, showFailure, useResidency } from '../../parts/service-page';
import { formatTime, GuestRegistrationSheet } from './GuestRegistrationSheet';
import { formatGuestAuthorizationDates, getEffectiveGuestAuthDates } from './rules';

function datesOf(guest: GuestAuthorization) {
  const { startDate, endDate } = getEffectiveGuestAuthDates(guest);
  return formatGuestAuthorizationDates(startDate, endDate);
}

function GuestInfoSheet({ guest, onClose }: { guest: GuestAuthorization; onClose: () => void }) {
  const home = useResidency();
  const memberName = useSelector(selectUserName);
  const unit = useSelector(selectResidentUnit);
  const [remove, { isLoading }] = useDeleteGuestAuthorizationMutation();
  async function cancel() {
    const { error } = await remove({ ...home, guestId: guest.id });
    if (error) return showFailure('Failed to cancel authorization');
    onClose();
  }
  return (
    <ServiceSheet title="Guest details" onClose={onClose}>
      <Thumbnail variant="text-tile" text01={initialsOf(...guest.guestName.split(/\s+/, 2))} />
      <DetailRow label="Guest name" value={guest.guestName} />
      <DetailRow label="Authorization" value={datesOf(guest)} />
      {guest.accessStartTime && guest.accessEndTime && (
        <DetailRow label="Hours" value={`${formatTime(guest.accessStartTime)} – ${formatTime(guest.accessEndTime)}`} />
      )}
      <DetailRow label="Key access" value={guest.hasKeyAccess ? 'Yes' : 'No'} />
      <DetailRow label="Guest registered by" value={memberName || '-'} />
      <DetailRow label="Unit" value={unit?.name} />
      <DetailRow label="Registered on" value={formatDate(new Date(guest.createdAt), 'MMM D, YYYY')} />
      <DetailRow label="Notes" value={guest.notes || null} />
      <Button
        behavior="fill"
        content="Cancel authorization"
        color="destructive"
        isLoading={isLoading}
        onPress={cancel}
      />
    </ServiceSheet>
  );
}

function Guests() {
  const query = useGetGuestAuthorizationsQuery(useResidency());
  const [isRegistering, setIsRegistering] = useState(false);
  const [shown, setShown] = useState<GuestAuthorization>();
  return (
    <Page
      title="Guests"
      onRefresh={query.refetch}
      footer={<Button behavior="fill" content="Register a guest" onPress={() => setIsRegistering(true)} />}
    >
      <QueryView
        query={query}
        errorTitle="We couldn’t load your guests"
        empty={
          <EmptyState
            icon="user-plus-regular"
            title="No guests yet"
            text="Register a guest so the front desk can let them in."
          />
        }
      >
        {(guests) => (
          <RowGroup>
            {guests.map((guest) => (
              <LinkRow
                key={guest.id}
                icon="user-regular"
                title={guest.guestName}
                note={datesOf(guest)}
                onPress={() => setShown(guest)}
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
      {isRegistering && <GuestRegistrationSheet onClose={() => setIsRegistering(false)} />}
      {shown && <GuestInfoSheet guest={shown} onClose={() => setShown(undefined)} />}
    </Page>
  );
}

export default function GuestRegistrationScreen() {
  return (
    <ServicePage service="GUESTS">
      <Guests />
    </ServicePage>
  );
}
