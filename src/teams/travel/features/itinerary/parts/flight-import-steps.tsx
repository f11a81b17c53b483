import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { Rows } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Heading } from '@kit/typography/families';
import type { FlightImportRoute } from '@travel/itinerary/flight-lookup';
import { formatDateForDisplay, formatScheduledTime, getAirlineLogoUrl } from '@travel/itinerary/flight-number';
import { flightImportStrings } from '@travel/texts/flights';
import { useRef } from 'react';
import { View } from 'react-native';

/** A day is handed on as midnight in UTC, so that it is the same day wherever the device is. */
const toUtcDay = (day: string) => new Date(`${day}T00:00:00Z`);

interface DateChoiceProps {
  onSelectDate: (date: Date) => void;
  disabled?: boolean;
}

function DateSuggestion({ suggestedDate, onSelectDate, disabled }: DateChoiceProps & { suggestedDate: string }) {
  const styles = useThemedStyles(themedStyles);
  const { day, date } = formatDateForDisplay(suggestedDate);
  return (
    <PressTarget
      role="button"
      isDisabled={disabled}
      onPress={() => onSelectDate(toUtcDay(suggestedDate))}
      style={[styles.choice, styles.suggestion, disabled && styles.disabled]}
      pressedStyle={styles.pressed}
    >
      <Secondary.Xs>{day}</Secondary.Xs>
      <Strong.Xs>{date}</Strong.Xs>
    </PressTarget>
  );
}

function DateSelector({ onSelectDate, disabled, initialMonth }: DateChoiceProps & { initialMonth?: string }) {
  const styles = useThemedStyles(themedStyles);
  const calendar = useRef<SheetHandle>(null);
  const close = () => calendar.current?.close();
  return (
    <>
      <PressTarget
        role="button"
        isDisabled={disabled}
        onPress={() => calendar.current?.open()}
        style={[styles.choice, styles.selector, disabled && styles.disabled]}
        pressedStyle={styles.pressed}
      >
        <Icon token="calendar-regular" size="content-sm" color="action/foreground/content/context" />
        <Strong.Xs color="action/foreground/content/context">{flightImportStrings.SELECT_DATE}</Strong.Xs>
      </PressTarget>
      <CalendarSheet
        ref={calendar}
        selectionType="single"
        startDateLabel="Departure"
        initialMonth={initialMonth}
        onSelectStartDate={(day) => {
          onSelectDate(toUtcDay(day));
          close();
        }}
        closeCalendar={close}
      />
    </>
  );
}

interface DateStepProps extends DateChoiceProps {
  description: string;
  suggestedDates: string[];
  imageUrl?: string | null;
}

export function ImportDateSelectorView({ description, suggestedDates, imageUrl, ...choice }: DateStepProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <Box gap="between-xl">
      <View style={styles.head}>
        <Box role="status" style={styles.texts}>
          <Heading.Md>{flightImportStrings.DATE_TITLE}</Heading.Md>
          <Secondary.Md>{description}</Secondary.Md>
        </Box>
        {imageUrl && <CoreImage source={{ uri: imageUrl }} style={styles.picture} alt="" />}
      </View>
      <View style={styles.choices}>
        {suggestedDates.map((day) => (
          <DateSuggestion key={day} suggestedDate={day} {...choice} />
        ))}
        <DateSelector {...choice} initialMonth={suggestedDates[0]?.slice(0, 7)} />
      </View>
    </Box>
  );
}

function AirlineLogo({ airline }: { airline?: string }) {
  const styles = useThemedStyles(themedStyles);
  const url = getAirlineLogoUrl(airline);
  return (
    <View style={styles.logo}>
      {url ? (
        <CoreImage source={{ uri: url }} style={styles.logoImage} alt="" />
      ) : (
        <Icon token="plane-right-regular" color={SECONDARY_COLOR} />
      )}
    </View>
  );
}

const Stop = ({ icon, code, time }: { icon: IconToken; code?: string; time?: string }) => (
  <Box flexDirection="row" alignItems="center" gap="between-2xs">
    <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
    <Secondary.Sm tabular style={{ flexShrink: 1 }}>
      {[code, time].filter(Boolean).join(' ')}
    </Secondary.Sm>
  </Box>
);

function getRouteText({ origin, destination, originCity, destinationCity }: FlightImportRoute): string {
  if (originCity && destinationCity) {
    return `${originCity} ${flightImportStrings.SELECT_ROUTE_CITY_CONNECTOR} ${destinationCity}`;
  }
  return `${origin} ${flightImportStrings.ROUTE_ARROW} ${destination}`;
}

interface RouteStepProps {
  candidateRoutes: FlightImportRoute[];
  onRouteSelected: (route: FlightImportRoute) => void;
  disabled?: boolean;
}

export function SelectRouteView({ candidateRoutes, onRouteSelected, disabled }: RouteStepProps) {
  const styles = useThemedStyles(themedStyles);
  const { ROUTE_TITLE, ROUTES_TITLE, ROUTE_DESCRIPTION } = flightImportStrings;
  return (
    <Box gap="between-lg">
      <Box role="status" style={styles.texts}>
        <Heading.Md>{candidateRoutes.length === 1 ? ROUTE_TITLE : ROUTES_TITLE}</Heading.Md>
        <Secondary.Md>{ROUTE_DESCRIPTION}</Secondary.Md>
      </Box>
      <Rows>
        {candidateRoutes.map((route, index) => {
          const { airline, flightNumber, origin, destination, departureTime, arrivalTime } = route;
          const text = getRouteText(route);
          return (
            <PressTarget
              key={`${origin}-${destination}-${index}`}
              role="button"
              isDisabled={disabled}
              onPress={() => onRouteSelected(route)}
              style={[styles.route, disabled && styles.disabled]}
              pressedStyle={styles.pressed}
            >
              <AirlineLogo airline={airline} />
              <View style={styles.texts}>
                {airline && flightNumber && <Secondary.Sm>{`${airline} ${flightNumber}`}</Secondary.Sm>}
                <Strong.Xs>{text}</Strong.Xs>
                <View style={styles.stops}>
                  <Stop icon="plane-takeoff-regular" code={origin} time={formatScheduledTime(departureTime)} />
                  <Stop icon="plane-landing-regular" code={destination} time={formatScheduledTime(arrivalTime)} />
                </View>
              </View>
            </PressTarget>
          );
        })}
      </Rows>
    </Box>
  );
}

const themedStyles = createThemedStyleSheet({
  head: { flexDirection: 'row', gap: 16 },
  texts: { flex: 1, gap: 4 },
  picture: { width: 96, height: 124, borderRadius: 16 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  choice: {
    flexGrow: 1,
    flexBasis: '45%',
    minHeight: 64,
    padding: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
  },
  suggestion: { backgroundColor: 'theme:element/background/container' },
  selector: {
    flexDirection: 'row',
    gap: 8,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
  },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.5 },
  route: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 14 },
  logo: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 8,
    backgroundColor: 'theme:element/background/container',
  },
  logoImage: { width: 28, height: 28, borderRadius: 6 },
  stops: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 2 },
});
