import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import type { Amenity } from '@core/features/amenities/types';
import { toLocalDay } from '@core/services/time/calendar-date';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { Choices } from '../../parts/service-page';
import { PartySizeRow } from './booking-parts';
import {
  getBookableDates,
  getUpcomingSlots,
  minGuestsOf,
  occurrencesOf,
  pickStartTime,
  prefillForDate,
} from './choices';
import { formatClock, formatDay, zoneNameAt } from './format';
import { dayIn, getDurationOptionsForDate } from './slots';
import { type AmenityBookingState, setSelectedDate, setSelectedDuration } from './state';

interface Props {
  amenity: Amenity;
  choices: AmenityBookingState;
  now: number;
  maxGuests: number;
  replacesBookingId?: string;
  /** What the picker starts with if it still has a free time, in place of the first such date. */
  firstDate?: string | null;
}

export function SlotPicker({ amenity, choices, now, maxGuests, replacesBookingId, firstDate }: Props) {
  const { availabilities: windows, timezone: zone } = amenity;
  const dispatch = useDispatch();
  const calendar = useRef<SheetHandle>(null);
  const {
    selectedDate: date,
    selectedTimeSlot: time,
    selectedDuration,
    selectedGuests,
    selectedAvailabilityId,
  } = choices;
  const occurrences = occurrencesOf(amenity, replacesBookingId);
  const dates = getBookableDates(windows, occurrences, now);
  // What the member chose themselves is back once another date or time has room for it again.
  const [wanted, setWanted] = useState({ time, minutes: selectedDuration });
  const minutes = wanted.minutes ?? selectedDuration;

  function chooseDate(day: string) {
    dispatch(setSelectedDate(day));
    const former = { selectedTimeSlot: wanted.time ?? time, selectedDuration: minutes, selectedGuests };
    prefillForDate(dispatch, windows, day, occurrences, now, former);
  }
  const dateToPrefill = date ? undefined : (dates.find((day) => day === firstDate) ?? dates[0]);
  const prefill = useEffectEvent(chooseDate);
  useLayoutEffect(() => {
    if (dateToPrefill) prefill(dateToPrefill);
  }, [dateToPrefill]);

  if (dates.length === 0) {
    // It may be fully booked, or closed.
    const title = 'No times to choose from right now';
    return <EmptyState icon="calendar-blank-regular" title={title} text="Check back soon for new dates." />;
  }
  if (!date) return null;

  const slots = getUpcomingSlots(windows, date, occurrences, now);
  const lengths = time ? getDurationOptionsForDate(windows, date, time, occurrences) : [];
  const firstStart = slots[0]?.start ?? now;
  const isElsewhere = formatClock(firstStart, zone) !== formatClock(firstStart);
  const timesLabel = isElsewhere ? `Start time (${zoneNameAt(firstStart, zone)})` : 'Start time';
  return (
    <>
      <RowGroup>
        <LinkRow
          icon="calendar-blank-regular"
          title="Date"
          note={formatDay(+toLocalDay(date))}
          onPress={() => calendar.current?.present()}
        />
        <PartySizeRow guests={selectedGuests} min={minGuestsOf(windows, selectedAvailabilityId)} max={maxGuests} />
      </RowGroup>
      <Choices
        label={slots.length > 0 ? timesLabel : 'No times left on this day'}
        selected={[time]}
        options={slots.map(({ start, startTime, isAvailable }) => ({
          value: startTime,
          isDisabled: !isAvailable,
          label:
            formatClock(start, zone) + (dayIn(start, zone) === date ? '' : ` ${formatDay(start, zone).slice(0, 3)}`),
        }))}
        onSelect={(startTime) => {
          setWanted({ ...wanted, time: startTime });
          pickStartTime(dispatch, startTime, { slots, windows, date, occurrences }, minutes);
        }}
      />
      {lengths.length > 0 && (
        <Choices
          label="Duration"
          selected={[selectedDuration]}
          options={lengths.map(({ minutes: value, label }) => ({ value, label }))}
          onSelect={(chosen) => {
            setWanted({ ...wanted, minutes: chosen });
            dispatch(setSelectedDuration(chosen));
          }}
        />
      )}
      <CalendarSheet
        ref={calendar}
        selectionType="single"
        startDate={date}
        startDateLabel="Date"
        today={dayIn(now, zone)}
        minDay={dates[0]}
        maxDay={dates.at(-1)}
        isDayDisabled={(day) => !dates.includes(day)}
        closeCalendar={() => calendar.current?.close()}
        onSelectStartDate={(day) => {
          if (day !== date) chooseDate(day);
          calendar.current?.close();
        }}
      />
    </>
  );
}
