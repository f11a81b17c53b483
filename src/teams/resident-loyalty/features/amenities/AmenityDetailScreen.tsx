import type { Amenity, AmenityReservation, BookingRequest } from '@core/features/amenities/types';
import type { ItemKey } from '@core/features/move-in-checklist/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { useSubmission } from '@core/services/submission/use-submission';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { useTimestamp } from '@core/services/time/use-time';
import { Calendar } from '@kit/calendar/Calendar';
import { Button } from '@kit/controls/buttons/Button';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { CoreImage } from '@kit/images/CoreImage';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ResultPage } from '@kit/screen/ResultPage';
import { ItemRow, LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Choices, ServicePage, ServiceSheet, showFailure, useResidency } from '../../parts/service-page';
import { useUpdateChecklistItemMutation } from '../move-in-checklist/requests';
import { useBookAmenityMutation, useGetAmenitiesQuery } from './requests';
import {
  dayIn,
  formatBookingDateTime,
  formatClock,
  getAvailableDates,
  getDurationOptionsForDate,
  getMaxGuestsForSlot,
  getTimeSlotsForDate,
  MINUTE_MS,
} from './slots';
import { imageOf, whenOf } from './tiles';

function Booking({ amenity, task }: { amenity: Amenity; task?: ItemKey }) {
  const { availabilities: windows, occurrences = [], taken = [] } = amenity;
  const zone = windows[0]?.timezone;
  const goBack = useNavigationGoBack();
  const now = useTimestamp({ every: 60_000 });
  const [choice, setChoice] = useState<{ date?: string; start?: number; minutes?: number; guests: number }>({
    guests: 1,
  });
  const [isCalendarOpen, setIsCalendarOpen] = useState(false);
  const [booked, setBooked] = useState<AmenityReservation>();
  const [error, setError] = useState<string>();
  const [book] = useBookAmenityMutation();
  const [updateTask] = useUpdateChecklistItemMutation();
  const { submit, isSubmitting } = useSubmission({
    name: 'amenity-booking',
    send: (booking: BookingRequest, { headers }) => book({ booking, headers }).unwrap(),
    readAnswer: ({ status }) => (status === 'APPROVED' || status === 'PENDING' ? 'accepted' : 'refused'),
    describe: ({ startsAt, endsAt }) => `${amenity.title}, ${formatBookingDateTime(startsAt, endsAt, zone)}`,
  });

  const isFree = (start: number, end: number) =>
    !taken.some(({ startsAt, endsAt }) => Date.parse(startsAt) < end && start < Date.parse(endsAt));
  const slotsOf = (day: string) =>
    getTimeSlotsForDate(windows, day, occurrences)
      .filter(({ start }) => start > now)
      .map((one) => ({ ...one, isAvailable: one.isAvailable && isFree(one.start, one.end) }))
      .sort((one, other) => one.start - other.start);
  const dates = getAvailableDates(windows, now, occurrences);
  const date = choice.date ?? dates.find((day) => slotsOf(day).some(({ isAvailable }) => isAvailable));
  const slots = date ? slotsOf(date) : [];
  // A chosen time that has been taken is never swapped for another one.
  const slot = slots.find(({ start, isAvailable }) => isAvailable && start === (choice.start ?? start));
  const lengths =
    date && slot
      ? getDurationOptionsForDate(windows, date, slot, occurrences).filter(({ minutes }) =>
          isFree(slot.start, slot.start + minutes * MINUTE_MS),
        )
      : [];
  const length = lengths.find(({ minutes }) => minutes === choice.minutes) ?? lengths[0];
  const maxGuests =
    slot && length
      ? getMaxGuestsForSlot(occurrences, slot.start, length.minutes, amenity.maxGuests)
      : amenity.maxGuests;
  const guests = Math.min(choice.guests, maxGuests);
  const booking = slot &&
    length && {
      amenityId: amenity.id,
      guests,
      startsAt: new Date(slot.start).toISOString(),
      endsAt: new Date(slot.start + length.minutes * MINUTE_MS).toISOString(),
    };
  const isInfoOnly = amenity.metadata.presentationType === 'INFORMATION_ONLY';

  async function confirm() {
    if (!booking) return;
    setError(undefined);
    setChoice({ date, start: slot?.start, minutes: length?.minutes, guests });
    const outcome = await submit(booking);
    if (outcome.kind === 'refused')
      setError(getErrorMessage(outcome.error, 'We couldn’t book this time. Please choose another.'));
    if (outcome.kind !== 'accepted') return;
    if (!outcome.answer) return goBack();
    setBooked(outcome.answer);
    if (task && (await updateTask({ ...task, bookingId: outcome.answer.id })).error)
      showFailure('You’re booked, but we couldn’t update your checklist.');
  }

  if (booked) {
    const isPending = booked.status === 'PENDING';
    return (
      <ResultPage
        status={isPending ? 'pending' : 'success'}
        title={isPending ? 'Waiting for approval' : 'You’re booked'}
        text={`${booked.experience.title}, ${whenOf(booked)}`}
        onDone={goBack}
      />
    );
  }
  const footer = (
    <Box gap="between-sm">
      <ErrorText>{error}</ErrorText>
      {booking && <ValueLine label="When" value={formatBookingDateTime(booking.startsAt, booking.endsAt, zone)} />}
      <ValueLine label="Total" value="Free" />
      <Button
        behavior="fill"
        content={isSubmitting ? 'Booking…' : 'Complete booking'}
        isLoading={isSubmitting}
        isDisabled={!booking}
        onPress={confirm}
      />
    </Box>
  );
  return (
    <Page title={amenity.title} footer={isInfoOnly ? undefined : footer}>
      <CoreImage source={{ uri: imageOf(amenity) }} alt="" style={styles.picture} />
      <Box gap="between-xs">
        <Heading.Sm>Details</Heading.Sm>
        <Secondary.Md>{amenity.shortDescription}</Secondary.Md>
        <Label.Sm>{amenity.metadata.highlights?.map(({ title }) => title).join(' · ')}</Label.Sm>
      </Box>
      {!isInfoOnly && (
        <>
          <RowGroup>
            <LinkRow
              icon="calendar-blank-regular"
              title="Date"
              note={date ? formatCalendarDate(date, 'MMM D, YYYY') : 'No dates available'}
              onPress={() => setIsCalendarOpen(true)}
            />
            <ItemRow
              icon="users-regular"
              title="Party size"
              trailing={
                <Stepper
                  size="small"
                  value={guests}
                  min={1}
                  max={maxGuests}
                  onIncrement={() => setChoice({ ...choice, guests: guests + 1 })}
                  onDecrement={() => setChoice({ ...choice, guests: guests - 1 })}
                />
              }
            />
          </RowGroup>
          <Choices
            label={slots.length > 0 ? 'Start time (at your building)' : 'No times left on this day'}
            selected={[slot?.start]}
            options={slots.map(({ start, isAvailable }) => ({
              value: start,
              isDisabled: !isAvailable,
              label: formatClock(start, zone) + (dayIn(start, zone) === date ? '' : ' next day'),
            }))}
            onSelect={(start) => setChoice({ date, start, guests })}
          />
          {length && (
            <Choices
              label="Duration"
              selected={[length.minutes]}
              options={lengths.map(({ minutes, label }) => ({ value: minutes, label }))}
              onSelect={(minutes) => setChoice({ ...choice, minutes })}
            />
          )}
          {slot?.requiresApproval && <Secondary.Sm>Your property needs to approve this booking.</Secondary.Sm>}
        </>
      )}
      {isCalendarOpen && (
        <ServiceSheet title="Choose a date" onClose={() => setIsCalendarOpen(false)}>
          <Calendar
            selected={date}
            minDay={dates[0]}
            maxDay={dates.at(-1)}
            isDayDisabled={(day) => !dates.includes(day)}
            onDayPress={(day) => {
              setChoice({ date: day, guests });
              setIsCalendarOpen(false);
            }}
          />
        </ServiceSheet>
      )}
    </Page>
  );
}

function Detail({ amenityId, task }: { amenityId: string; task?: ItemKey }) {
  const query = useGetAmenitiesQuery(useResidency().propertyUuid, { refetchOnMountOrArgChange: true });
  const amenity = query.currentData?.find(({ id }) => id === amenityId);
  if (amenity) return <Booking amenity={amenity} task={task} />;
  return (
    <Page title="Amenity">
      <QueryView query={query} errorTitle="We couldn’t load this amenity">
        {() => <EmptyState icon="swimming-pool-regular" title="This amenity isn’t available" />}
      </QueryView>
    </Page>
  );
}

export default function AmenityDetailScreen({ route }: ScreenProps<'AmenityDetail'>) {
  return (
    <ServicePage service="AMENITIES">
      <Detail {...route.params} />
    </ServicePage>
  );
}

const styles = StyleSheet.create({ picture: { height: 180, borderRadius: 16 } });
