import type { Amenity } from '@core/features/amenities/types';
import { toLocalDay } from '@core/services/time/calendar-date';
import { Radio } from '@kit/controls/selection/Radio';
import { ItemRow, RowGroup, Rows } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Choices } from '../../parts/service-page';
import { PartySizeRow } from './booking-parts';
import { getFirstTicketChoice, ticketsOn } from './choices';
import { formatDay, formatTimeRange } from './format';
import { dayIn, getDurationFromOccurrence, getOccurrenceTimeRange, rangeOf } from './slots';
import {
  type AmenityBookingState,
  setSelectedAvailabilityId,
  setSelectedDate,
  setSelectedDuration,
  setSelectedTimeSlot,
} from './state';

interface Props {
  amenity: Amenity;
  choices: AmenityBookingState;
  now: number;
  maxGuests: number;
  ticketOptionId?: string;
  onChoose: (ticketOptionId?: string) => void;
}

function placesLeft(count: number) {
  if (count < 1) return 'Full';
  return count === 1 ? '1 spot left' : `${count} spots left`;
}

export function TicketPicker({ amenity, choices, now, maxGuests, ticketOptionId, onChoose }: Props) {
  const zone = amenity.timezone;
  const dispatch = useDispatch();
  const [date, setDate] = useState<string>();
  const occurrences = (amenity.occurrences ?? []).filter((one) => rangeOf(one).start > now);
  const dates = [...new Set(occurrences.map((one) => dayIn(rangeOf(one).start, zone)))].sort();
  const hasRoom = (day: string) => ticketsOn(occurrences, day, zone).some(({ option }) => option.availability > 0);

  function choose(day?: string, optionId?: string) {
    setDate(day);
    onChoose(optionId);
    const ticket = day && ticketsOn(occurrences, day, zone).find(({ option }) => option.id === optionId);
    if (!day || !ticket) return;
    const startTime = getOccurrenceTimeRange(ticket.occurrence, day, zone)?.startTime ?? '';
    dispatch(setSelectedDate(day));
    dispatch(setSelectedTimeSlot(startTime));
    dispatch(setSelectedDuration(getDurationFromOccurrence(ticket.occurrence, day, startTime, zone) ?? null));
    dispatch(setSelectedAvailabilityId(ticket.occurrence.occurrence.occurrenceId));
  }

  const chooseFirst = useEffectEvent(() => {
    const first = getFirstTicketChoice(occurrences, zone, choices.prefillOccurrenceId);
    choose(first.date, first.ticketOptionId);
  });
  const needsChoice = !date && dates.length > 0;
  useLayoutEffect(() => {
    if (needsChoice) chooseFirst();
  }, [needsChoice]);

  if (!dates.some(hasRoom)) {
    const title = dates.length > 0 ? 'No spots left' : 'No dates to choose from right now';
    return <EmptyState icon="ticket-regular" title={title} text="Check back soon for new dates." />;
  }
  if (!date) return null;
  return (
    <>
      <Choices
        label="Date"
        selected={[date]}
        options={dates.map((day) => ({ value: day, label: formatDay(+toLocalDay(day)), isDisabled: !hasRoom(day) }))}
        onSelect={(day) => choose(day)}
      />
      <RowGroup title="Choose your spot">
        <View role="radiogroup" aria-label="Choose your spot">
          <Rows>
            {ticketsOn(occurrences, date, zone).map(({ occurrence, option }) => {
              const { start, end } = rangeOf(occurrence);
              return (
                <ItemRow
                  key={option.id}
                  title={option.title}
                  note={`${formatTimeRange(start, end, zone)} · ${placesLeft(option.availability)}`}
                  trailing={<Radio isSelected={option.id === ticketOptionId} />}
                  isDisabled={option.availability < 1}
                  onPress={() => choose(date, option.id)}
                />
              );
            })}
          </Rows>
        </View>
        <PartySizeRow guests={choices.selectedGuests} max={maxGuests} />
      </RowGroup>
    </>
  );
}
