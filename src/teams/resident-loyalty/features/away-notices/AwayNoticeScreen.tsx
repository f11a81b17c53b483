/*
 * Lists a resident's away notices and lets them create or remove one, each in a sheet of its own.
 * The list component holds the draft form, so closing the create sheet unmounts it without losing
 * what was typed. The draft is passed through withoutPastDays whenever it is read or changed, and
 * sending it leads either to a confirmation in the same sheet or to an error with the draft
 * intact. Removal goes through a confirmation and then clears the submission remembered under the
 * same name and resident.
 */
import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import { ConfirmedAction } from '@app/shared/sheets/ConfirmedAction';
import {
  useCreateAwayNoticeMutation,
  useDeleteAwayNoticeMutation,
  useGetAwayNoticesQuery,
} from '@core/features/resident-services/requests';
import type { AwayNotice, StoredAwayNotice } from '@core/features/resident-services/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { EmptyState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { type Dispatch, type ReactNode, type SetStateAction, useRef, useState } from 'react';
import { DetailRow, ResidentPage, ServiceSheet, showFailure, useResidency } from '../../parts/service-page';
import { useHomeForm } from '../../parts/use-home-form';
import { forgetCreated, useServiceSubmission } from '../../parts/use-service-submission';
import { formatGuestAuthorizationDates as formatDates, withoutPastDays } from '../guests/rules';

/**
 * The least rightward travel, in the units of pageX, that a drag must exceed to count as a swipe.
 */
const SWIPE_DISTANCE = 50;

/**
 * Closes on a drag to the right that is longer than SWIPE_DISTANCE and also longer than its
 * vertical travel. Moving 80 right and 30 down closes, since 80 exceeds both 50 and 30. Moving 80
 * right and 100 down doesn't, so a scroll isn't taken for a swipe, and a leftward drag gives a
 * negative distance.
 */
function SwipeToClose({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  // A ref, because the starting point is needed only when the touch ends and storing it shouldn't
  // render anything.
  const origin = useRef<{ pageX: number; pageY: number }>(undefined);
  return (
    <Box
      gap="between-lg"
      onTouchStart={({ nativeEvent }) => {
        origin.current = nativeEvent.changedTouches[0];
      }}
      onTouchEnd={({ nativeEvent }) => {
        const [from, to] = [origin.current, nativeEvent.changedTouches[0]];
        if (from && to && to.pageX - from.pageX > Math.max(SWIPE_DISTANCE, Math.abs(to.pageY - from.pageY))) onClose();
      }}
    >
      {children}
    </Box>
  );
}

const DateRow = ({ title, day, onPress }: { title: string; day: string; onPress: () => void }) => (
  <LinkRow
    icon="calendar-blank-regular"
    title={title}
    note={day ? formatCalendarDate(day, 'MMM D, YYYY') : 'Choose a date'}
    onPress={onPress}
  />
);

const MailDeliverySection = (props: { isOn: boolean; onChange: (isOn: boolean) => void }) => (
  <SwitchRow
    icon="package-regular"
    title="Deliver to my unit"
    note="Staff may enter to drop off mail and packages"
    {...props}
  />
);

const AwayNoticeCard = ({ notice, onPress }: { notice: StoredAwayNotice; onPress: () => void }) => (
  <LinkRow
    icon="suitcase-regular"
    title={formatDates(notice.startDate, notice.endDate)}
    note={notice.body || undefined}
    maxLines={2}
    onPress={onPress}
  />
);

/**
 * An empty string marks a date as not chosen, which DateRow and the send button both test for. The
 * same object is the starting draft and the value restored after a successful send.
 */
const EMPTY_FORM = { body: '', startDate: '', endDate: '', allowPmUnitAccess: false };

interface CreateProps {
  /** Held above the sheet, so that closing it loses nothing. */
  form: typeof EMPTY_FORM;
  /**
   * Accepts an updater function, which lets several changes in a row build on the latest draft
   * instead of the one last rendered.
   */
  onChangeForm: Dispatch<SetStateAction<typeof EMPTY_FORM>>;
  onClose: () => void;
}

function CreateAwayNoticeSheet({ form: kept, onChangeForm, onClose }: CreateProps) {
  const home = useResidency();
  const today = useToday();
  const calendar = useRef<SheetHandle>(null);
  const openCalendar = () => calendar.current?.present();
  const [create] = useCreateAwayNoticeMutation();
  // The submission wrapper supplies the headers, and unwrap turns a failed request into a
  // rejection that the wrapper can see.
  const { submit: send, isSubmitting: isLoading } = useServiceSubmission('Away notice', (data: AwayNotice, headers) =>
    create({ ...home, data, headers }).unwrap(),
  );
  const refusal = useCheckoutError(undefined, { details: kept });
  // Keeps the formatted dates of the sent notice, because the draft they came from is emptied on
  // success. Once set, it also switches the sheet to its confirmation.
  const [sentDates, setSentDates] = useState<string>();
  // A draft may outlive the day it was begun, so the fields shown and sent come from this filtered
  // copy and not from the kept form.
  const { body, startDate, endDate, allowPmUnitAccess } = withoutPastDays(kept, today);
  // Filters the latest values first and then lays the change over them, so a day just picked is
  // taken as given.
  const change = (part: Partial<typeof kept>) =>
    onChangeForm((values) => ({ ...withoutPastDays(values, today), ...part }));

  // Returns early while a send is running, and checks the dates again even though the button has
  // an off reason without them. The old error is cleared before sending, so that a new attempt
  // doesn't run under the message of the last one.
  async function submit() {
    if (isLoading) return;
    if (!startDate || !endDate) return showFailure('Failed to create away notice');
    refusal.setError(undefined);
    // One switch decides all three permissions: turning it on sends true for unit access, mail and
    // packages alike, and leaving it off sends false for all three.
    const data = {
      body,
      startDate,
      endDate,
      allowPmUnitAccess,
      deliverMailToUnit: allowPmUnitAccess,
      deliverPackagesToUnit: allowPmUnitAccess,
    };
    const result = await send(data);
    if (result.kind === 'accepted') {
      setSentDates(formatDates(startDate, endDate));
      onChangeForm(EMPTY_FORM);
    }
    // A result that is neither accepted nor refused ends here without a message and leaves the
    // draft as it was.
    if (result.kind !== 'refused') return;
    console.warn('Failed to create away notice:', result.error);
    const message = getErrorMessage(result.error, 'Failed to create away notice');
    refusal.setError(message);
    showFailure(message);
  }

  // Sits after the hooks, since React needs the same hooks to run on every render, whichever view
  // is returned.
  if (sentDates) {
    return (
      <ServiceSheet title="New away notice" onClose={onClose} action={{ content: 'Done', onPress: onClose }}>
        <EmptyState
          role="status"
          icon="check-circle-regular"
          title="Your property knows you’re away"
          text={sentDates}
        />
      </ServiceSheet>
    );
  }
  // Swiping is ignored while a send is running. Both date rows open the same range calendar, which
  // reports the two ends separately, and each updates only its own field.
  return (
    <ServiceSheet
      title="New away notice"
      onClose={onClose}
      action={{
        content: 'Send notice',
        isLoading,
        offReason: !(startDate && endDate) && 'Choose your dates',
        onPress: submit,
      }}
      error={refusal.error}
    >
      <SwipeToClose onClose={() => !isLoading && onClose()}>
        <Rows>
          <DateRow title="First day away" day={startDate} onPress={openCalendar} />
          <DateRow title="Last day away" day={endDate} onPress={openCalendar} />
        </Rows>
      </SwipeToClose>
      <MailDeliverySection isOn={allowPmUnitAccess} onChange={(isOn) => change({ allowPmUnitAccess: isOn })} />
      <TextEntry
        label="Message (optional)"
        multiline
        editable={!isLoading}
        value={body}
        maxLength={1000}
        onChangeText={(text) => change({ body: text })}
      />
      <CalendarSheet
        ref={calendar}
        selectionType="range"
        allowSameDayRange
        minDay={today}
        startDate={startDate}
        endDate={endDate}
        startDateLabel="First day away"
        endDateLabel="Last day away"
        onSelectStartDate={(day) => change({ startDate: day })}
        onSelectEndDate={(day) => change({ endDate: day })}
        closeCalendar={() => calendar.current?.close()}
      />
    </ServiceSheet>
  );
}

const NOT_DELETED = 'Failed to delete away notice';

function AwayNoticeInfoSheet({ notice, onClose }: { notice: StoredAwayNotice; onClose: () => void }) {
  const home = useResidency();
  const [remove, { isLoading, error: failure }] = useDeleteAwayNoticeMutation();
  // The comparison is strict: a notice whose last day is today isn't over yet, so the question
  // still says that the property will go back to its usual handling.
  const isOver = notice.endDate < useToday();
  // The mutation result is inspected for an error instead of being unwrapped, so a failure doesn't
  // throw. It leaves the sheet open for another try.
  async function removeNotice() {
    if (isLoading) return;
    const { error } = await remove({ ...home, noteId: notice.id });
    if (error) {
      console.warn('Failed to delete away notice:', error);
      return showFailure(getErrorMessage(error, NOT_DELETED));
    }
    // Uses the same name as the create submission and runs only after the deletion succeeded, so a
    // failed removal leaves that record in place.
    forgetCreated('Away notice', home.residentUuid);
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
      <ConfirmedAction
        label="Remove notice"
        question="Remove this away notice?"
        text={`Your property ${isOver ? 'is already' : 'will go'} back to handling your mail as usual.`}
        confirmLabel="Yes, remove it"
        isLoading={isLoading}
        error={failure && getErrorMessage(failure, NOT_DELETED)}
        onConfirm={removeNotice}
      />
    </ServiceSheet>
  );
}

/**
 * The create action appears in one place at a time: in the footer once there are notices,
 * otherwise inside the empty state. Each sheet is mounted only while needed, so a reopened create
 * sheet starts without the former confirmation or error.
 */
function AwayNotices() {
  const query = useGetAwayNoticesQuery(useResidency());
  const [isCreating, setIsCreating] = useState(false);
  const [form, setForm] = useHomeForm('away_notice', EMPTY_FORM);
  // Holds the notice itself and not its id, so the open sheet keeps its content when the list is
  // refetched.
  const [shown, setShown] = useState<StoredAwayNotice>();
  const create = { label: 'Create away notice', onPress: () => setIsCreating(true) };
  return (
    <Page
      title="Away notices"
      onRefresh={query.refetch}
      footer={
        query.currentData?.length ? (
          <Button behavior="fill" size="large" content={create.label} onPress={create.onPress} />
        ) : undefined
      }
    >
      <QueryView
        query={query}
        errorTitle="We couldn’t load your away notices"
        empty={<EmptyState icon="suitcase-regular" title="You don't have any away notices." action={create} />}
      >
        {(notices) => (
          <RowGroup>
            {notices.map((notice) => (
              <AwayNoticeCard key={notice.id} notice={notice} onPress={() => setShown(notice)} />
            ))}
          </RowGroup>
        )}
      </QueryView>
      {isCreating && <CreateAwayNoticeSheet form={form} onChangeForm={setForm} onClose={() => setIsCreating(false)} />}
      {shown && <AwayNoticeInfoSheet notice={shown} onClose={() => setShown(undefined)} />}
    </Page>
  );
}

/**
 * AwayNotices reads the residency as soon as it renders, so it is a child of ResidentPage and not
 * merged into this component.
 */
export default function AwayNoticeScreen() {
  return (
    <ResidentPage>
      <AwayNotices />
    </ResidentPage>
  );
}
