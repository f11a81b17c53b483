import { ConfirmedAction } from '@app/shared/sheets/ConfirmedAction';
import { unitNameSelector } from '@core/features/residence/selectors';
import {
  useDeleteGuestAuthorizationMutation,
  useGetGuestAuthorizationsQuery,
} from '@core/features/resident-services/requests';
import type { GuestAuthorization } from '@core/features/resident-services/types';
import { selectUserName } from '@core/features/user/selectors';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { getInitialsFromFullName } from '@core/services/format/initials';
import { formatClockTime, formatDate } from '@core/services/time/date-pattern';
import { useToday } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Avatar } from '@kit/controls/thumbnails/Avatar';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { DetailRow, ResidentPage, ServiceSheet, showFailure, useResidency } from '../../parts/service-page';
import { useHomeForm } from '../../parts/use-home-form';
import { forgetCreated } from '../../parts/use-service-submission';
import { GuestRegistrationSheet } from './GuestRegistrationSheet';
import {
  describeRecurrence,
  EMPTY_GUEST_FORM,
  formatGuestAuthorizationDates,
  getEffectiveGuestAuthDates,
} from './rules';

function datesOf(guest: GuestAuthorization) {
  const { startDate, endDate } = getEffectiveGuestAuthDates(guest);
  return formatGuestAuthorizationDates(startDate, endDate);
}

const CANCELLATION = {
  label: 'Cancel authorization',
  question: 'Cancel this guest’s access?',
  confirmLabel: 'Yes, cancel it',
};
/** Of a guest whose last day has passed. */
const REMOVAL = { label: 'Remove guest', question: 'Remove this guest?', confirmLabel: 'Yes, remove them' };
const NOT_REMOVED = 'Failed to cancel authorization';

function GuestInfoSheet({ guest, onClose }: { guest: GuestAuthorization; onClose: () => void }) {
  const home = useResidency();
  const memberName = useSelector(selectUserName);
  const unitName = useSelector(unitNameSelector);
  const [remove, { isLoading, error: failure }] = useDeleteGuestAuthorizationMutation();
  const isOver = getEffectiveGuestAuthDates(guest).endDate < useToday();
  async function cancel() {
    const { error } = await remove({ ...home, guestId: guest.id });
    if (error) {
      console.warn('Failed to delete guest authorization:', error);
      return showFailure(getErrorMessage(error, NOT_REMOVED));
    }
    forgetCreated('Guest registration', home.residentUuid);
    onClose();
    showToast({ title: isOver ? 'Guest removed' : 'Guest access canceled', type: 'positive', animationType: 'TOP' });
  }
  return (
    <ServiceSheet title="Guest details" onClose={onClose}>
      <Box alignItems="center">
        <Avatar size="xl" fallback={getInitialsFromFullName(guest.guestName)} />
      </Box>
      <DetailRow label="Guest name" value={guest.guestName} />
      <DetailRow label="Authorization" value={datesOf(guest)} />
      {guest.accessStartTime && guest.accessEndTime && (
        <DetailRow
          label="Hours"
          value={`${formatClockTime(guest.accessStartTime)} – ${formatClockTime(guest.accessEndTime)}`}
        />
      )}
      <DetailRow label="Frequency" value={describeRecurrence(guest.recurrence)} />
      <DetailRow label="Key access" value={guest.hasKeyAccess ? 'Yes' : 'No'} />
      <DetailRow label="Guest registered by" value={memberName || '-'} />
      <DetailRow label="Unit" value={unitName} />
      <DetailRow label="Registered on" value={formatDate(new Date(guest.createdAt), 'MMM D, YYYY') || null} />
      <DetailRow label="Notes" value={guest.notes || null} />
      <ConfirmedAction
        {...(isOver ? REMOVAL : CANCELLATION)}
        text={`The front desk ${isOver ? 'no longer lets' : 'will no longer let'} ${guest.guestName} in.`}
        isLoading={isLoading}
        error={failure && getErrorMessage(failure, NOT_REMOVED)}
        onConfirm={cancel}
      />
    </ServiceSheet>
  );
}

const RegisterGuestCard = ({ onPress }: { onPress: () => void }) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <Box gap="between-md">
      <Box gap="between-2xs">
        <Heading.Sm>Expecting someone?</Heading.Sm>
        <Secondary.Sm>Tell the front desk who’s coming, even when you’re not home.</Secondary.Sm>
      </Box>
      <Button behavior="fill" content="Register a guest" onPress={onPress} />
    </Box>
  </Card>
);

function Guests() {
  const query = useGetGuestAuthorizationsQuery(useResidency());
  const [isRegistering, setIsRegistering] = useState(false);
  const [form, setForm] = useHomeForm('guest', EMPTY_GUEST_FORM);
  const [shown, setShown] = useState<GuestAuthorization>();
  return (
    <Page title="Guests" onRefresh={query.refetch}>
      <RegisterGuestCard onPress={() => setIsRegistering(true)} />
      <QueryView
        query={query}
        errorTitle="We couldn’t load your guests"
        empty={
          <EmptyState icon="user-plus-regular" title="No guests yet" text="Guests you register will show up here." />
        }
      >
        {(guests) => (
          <RowGroup title="Your guests">
            {guests.map((guest) => (
              <LinkRow
                key={guest.id}
                leading={
                  <View aria-hidden>
                    <Avatar fallback={getInitialsFromFullName(guest.guestName)} />
                  </View>
                }
                title={guest.guestName}
                note={datesOf(guest)}
                onPress={() => setShown(guest)}
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
      {isRegistering && (
        <GuestRegistrationSheet form={form} onChangeForm={setForm} onClose={() => setIsRegistering(false)} />
      )}
      {shown && <GuestInfoSheet guest={shown} onClose={() => setShown(undefined)} />}
    </Page>
  );
}

export default function GuestRegistrationScreen() {
  return (
    <ResidentPage>
      <Guests />
    </ResidentPage>
  );
}
