/*
 * Shows a trip as a list of days, with runs of empty days folded into one block until the member
 * unfolds them. The planned items are grouped by day, the days become spans, and a span is drawn
 * either as a single day or as a range. The sheet provider wraps the whole tab because the actions
 * at the top and the plus button of a day open the same activity sheet through its context. A trip
 * that is over keeps its days but loses the ways to add to it and the advisor's suggestions.
 */
import { pluralizeUnit } from '@core/services/text/words';
import { formatCalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { useToday } from '@core/services/time/use-time';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { CoreImage } from '@kit/images/CoreImage';
import { Divider } from '@kit/layout/Divider';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import {
  type DaySpan,
  getPlannedItems,
  groupItemsByDay,
  type ItineraryDay,
  spanEmptyDays,
} from '@travel/itinerary/days';
import { countOpenChoices } from '@travel/trips/recommendations-groups';
import { getSuggestionThumbnails } from '@travel/trips/recommendations-proposal';
import { useGetTripsQuery } from '@travel/trips/requests';
import { isTripAhead } from '@travel/trips/rules';
import { type Trip, TripTabs } from '@travel/trips/types';
import { useState } from 'react';
import { View } from 'react-native';
import type { AddToCalendar } from '../../parts/use-add-to-calendar';
import { TripActivitySheetProvider, useTripActivitySheet } from './parts/ActivitySheet';
import { FlightImportButton } from './parts/FlightImport';
import { ItineraryNode } from './parts/nodes';
import { StackedIconButton } from './parts/StackedIconButton';

/** A trip under way continues today. */
function getNextDay({ departureDate }: Trip): string {
  const today = toCalendarDate(new Date(getCurrentTimestamp()));
  // Dates written as YYYY-MM-DD sort correctly as plain text. With a departure on 2026-05-01, a
  // member who adds something on 2026-05-04 starts at 2026-05-04; on 2026-04-20 it would be
  // 2026-05-01.
  return today > departureDate ? today : departureDate;
}

/**
 * Must be rendered inside `TripActivitySheetProvider`, since adding an activity goes through its
 * context. The calendar state is handed in from the tab's parent.
 */
function Actions({ trip, calendar }: Pick<Props, 'trip' | 'calendar'>) {
  const { addActivity } = useTripActivitySheet();
  const { addToCalendar, addedToCalendar, isAddingToCalendar } = calendar;
  return (
    <Box flexDirection="row" gap="between-sm" alignItems="flex-start">
      <StackedIconButton icon="plus-regular" label="Add activity" onPress={() => addActivity(getNextDay(trip))} />
      <FlightImportButton trip={trip} />
      <StackedIconButton
        icon={addedToCalendar ? 'calendar-check-regular' : 'calendar-plus-regular'}
        label={addedToCalendar ? 'In your calendar' : 'Add to calendar'}
        isBusy={isAddingToCalendar || addedToCalendar}
        onPress={() => void addToCalendar()}
      />
    </Box>
  );
}

interface DaySectionProps {
  day: ItineraryDay;
  tripId: string;
  canAdd: boolean;
  /**
   * Carries its own leading separator, as it is put straight after the day number: “Day 1” and “ •
   * Nothing planned yet”. It is empty when the latest load failed.
   */
  emptyText: string;
}

/**
 * A day with items shows its number alone; `emptyText` is added just for a day without any. The
 * date goes to the sheet as it is, so the new activity starts on this day.
 */
function DaySection({ day: { date, dayNumber, items }, tripId, canAdd, emptyText }: DaySectionProps) {
  const { addActivity } = useTripActivitySheet();
  const dayText = formatCalendarDate(date, 'dddd, MMMM D');
  return (
    <Box gap="between-md">
      <Box flexDirection="row" alignItems="center" gap="between-md">
        <View style={{ flex: 1 }}>
          <Secondary.Sm>{`Day ${dayNumber}${items.length > 0 ? '' : emptyText}`}</Secondary.Sm>
          <Heading.Sm>{dayText}</Heading.Sm>
        </View>
        {canAdd && (
          <ButtonIcon
            icon="plus-regular"
            color="secondary"
            size="small"
            accessibilityLabel={`Add an activity on ${dayText}`}
            onPress={() => addActivity(date)}
          />
        )}
      </Box>
      {items.length > 0 && (
        <Box gap="between-xl" pb="padding-xl">
          {items.map((item) => (
            <ItineraryNode key={item.id} item={item} tripId={tripId} />
          ))}
        </Box>
      )}
    </Box>
  );
}

/**
 * `first` and `last` are the two ends of the run, both included in the text, as in “Days 3 – 6”.
 */
interface EmptyDaysProps extends DaySpan {
  emptyText: string;
  onShow: () => void;
}

/** Stands for many days in a row without anything. */
const EmptyDays = ({ first, last, emptyText, onShow }: EmptyDaysProps) => (
  <Box gap="between-2xs" alignItems="flex-start">
    <Secondary.Sm>{`Days ${first.dayNumber} – ${last.dayNumber}${emptyText}`}</Secondary.Sm>
    <Heading.Sm>{`${formatCalendarDate(first.date, 'MMMM D')} – ${formatCalendarDate(last.date, 'MMMM D')}`}</Heading.Sm>
    <ButtonLink content="Show each day" onPress={onShow} />
  </Box>
);

interface Props {
  trip: Trip;
  calendar: AddToCalendar;
  onSelectTab: (tab: TripTabs) => void;
}

/** Leads to what the advisor suggests and the member hasn't decided on. */
function OpenProposal({ trip, onSelectTab }: Omit<Props, 'calendar'>) {
  const count = countOpenChoices(trip);
  // With nothing left to decide the row disappears altogether, and the pictures aren't collected.
  if (count === 0) return null;
  const pictures = getSuggestionThumbnails(trip);
  return (
    <RowGroup>
      <LinkRow
        leading={
          <Box flexDirection="row" gap="between-2xs">
            {pictures.map((uri) => (
              <CoreImage key={uri} source={{ uri }} style={{ width: 40, height: 40, borderRadius: 10 }} alt="" />
            ))}
          </Box>
        }
        title="Your advisor has ideas for this trip"
        note={pluralizeUnit({ count, singularUnitName: 'suggestion', showCount: true })}
        onPress={() => onSelectTab(TripTabs.AdvisorTab)}
      />
    </RowGroup>
  );
}

/** The trip day by day, with what the member booked and planned. */
export function ItineraryTab({ trip, calendar, onSelectTab }: Props) {
  // The days come from the trip's dates as well as its items, so a day without items still has an
  // entry.
  const days = groupItemsByDay(getPlannedItems(trip), trip);
  const isOver = !isTripAhead(trip, useToday());
  // The trip to draw is the prop. This query supplies just the state of the latest load and the
  // way to repeat it, so the days stay visible below the error.
  const { error, isFetching, refetch } = useGetTripsQuery();
  // After a failed reload, what the member has just added is missing. More can come as long as the trip isn't over.
  const emptyText = error ? '' : ` • Nothing planned${isOver ? '' : ' yet'}`;
  // Nothing sets this back, so the days stay unfolded until the tab unmounts.
  const [showsEachDay, setShowsEachDay] = useState(false);
  // When unfolded, each day becomes a span whose two ends are the same object. The rendering below
  // compares them with `===` to tell a single day from a range, so copying a day here would turn
  // it into a range such as “Days 3 – 3”.
  const spans = showsEachDay ? days.map((day) => ({ first: day, last: day })) : spanEmptyDays(days);
  return (
    <TripActivitySheetProvider tripId={trip.id}>
      <Box gap="between-2xl">
        {!isOver && <Actions trip={trip} calendar={calendar} />}
        {!isOver && <OpenProposal trip={trip} onSelectTab={onSelectTab} />}
        {error && (
          <ErrorState
            title="We couldn’t load your latest itinerary"
            onRetry={refetch}
            isRetrying={isFetching}
            error={error}
          />
        )}
        {spans.map(({ first, last }, index) => (
          <Box key={first.date} gap="between-2xl">
            {index > 0 && <Divider />}
            {first === last ? (
              <DaySection day={first} tripId={trip.id} canAdd={!isOver} emptyText={emptyText} />
            ) : (
              <EmptyDays first={first} last={last} emptyText={emptyText} onShow={() => setShowsEachDay(true)} />
            )}
          </Box>
        ))}
      </Box>
    </TripActivitySheetProvider>
  );
}
