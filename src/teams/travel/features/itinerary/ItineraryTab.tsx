import { formatCalendarDate } from '@core/services/time/calendar-date';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Divider } from '@kit/layout/Divider';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { isDayInPast } from '@travel/dates';
import { TravelTrackingScreens } from '@travel/events';
import { getTripCalendarEvents } from '@travel/itinerary/calendar';
import { groupItemsByDay, type ItineraryDay, isPlanned } from '@travel/itinerary/days';
import type { Trip } from '@travel/trips/types';
import { View } from 'react-native';
import { TripActivitySheetProvider, useTripActivitySheet } from './parts/ActivitySheet';
import { FlightImportButton } from './parts/FlightImport';
import { ItineraryNode } from './parts/nodes';
import { StackedIconButton } from './parts/StackedIconButton';
import { useAddToCalendar } from './use-add-to-calendar';

function Actions({ trip }: { trip: Trip }) {
  const { addActivity } = useTripActivitySheet();
  const { addToCalendar, addedToCalendar, isAddingToCalendar } = useAddToCalendar(
    getTripCalendarEvents(trip),
    TravelTrackingScreens.TRIP,
  );
  return (
    <Box flexDirection="row" gap="between-sm" alignItems="flex-start">
      <StackedIconButton icon="plus-regular" label="Add activity" onPress={() => addActivity()} />
      <FlightImportButton trip={trip} />
      <StackedIconButton
        icon={addedToCalendar ? 'calendar-check-regular' : 'calendar-plus-regular'}
        label={addedToCalendar ? 'In your calendar' : 'Add to calendar'}
        isBusy={isAddingToCalendar}
        onPress={() => void addToCalendar()}
      />
    </Box>
  );
}

interface DaySectionProps {
  day: ItineraryDay;
  tripId: string;
  canAdd: boolean;
}

function DaySection({ day: { date, dayNumber, items }, tripId, canAdd }: DaySectionProps) {
  const { addActivity } = useTripActivitySheet();
  const dayText = formatCalendarDate(date, 'dddd, MMMM D');
  return (
    <Box gap="between-md">
      <Box flexDirection="row" alignItems="center" gap="between-md">
        <View style={{ flex: 1 }}>
          <Secondary.Sm>{`Day ${dayNumber}`}</Secondary.Sm>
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
      {items.length > 0 ? (
        <Box gap="between-xl" pb="padding-xl">
          {items.map((item) => (
            <ItineraryNode key={item.id} item={item} tripId={tripId} />
          ))}
        </Box>
      ) : (
        <Secondary.Sm>Nothing planned yet</Secondary.Sm>
      )}
    </Box>
  );
}

/** The trip day by day, with what the member booked and planned. */
export function ItineraryTab({ trip }: { trip: Trip }) {
  const days = groupItemsByDay((trip.itinerary?.items ?? []).filter(isPlanned), trip);
  const isOver = isDayInPast(trip.returnDate);
  return (
    <TripActivitySheetProvider tripId={trip.id}>
      <Box gap="between-2xl">
        {!isOver && <Actions trip={trip} />}
        {days.map((day, index) => (
          <Box key={day.date} gap="between-2xl">
            {index > 0 && <Divider />}
            <DaySection day={day} tripId={trip.id} canAdd={!isOver} />
          </Box>
        ))}
      </Box>
    </TripActivitySheetProvider>
  );
}
