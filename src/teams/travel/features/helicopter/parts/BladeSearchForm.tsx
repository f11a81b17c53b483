/*
 * Shows the search form for helicopter flights and hands a chosen trip to its parent. Locations
 * come from the content query, and the defaults are matched against them until the user picks a
 * place. From then on the choice is kept as a pair, since the origin decides which destinations
 * there are. The sheets and the time dialog write to the state, and the search reads it together
 * with the date, which is checked against the first day on sale.
 */
import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import { useContentQuery } from '@core/services/content/use-content-query';
import { type CalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { useClock } from '@core/services/time/use-time';
import { DateTimePickerDialog } from '@kit/calendar/DateTimePicker';
import { Stepper } from '@kit/controls/steppers/Stepper';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { BladeLocation, BladeOrigin } from '@travel/blade/types';
import { addDays } from 'date-fns/addDays';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  formatSearchDay,
  SearchButton,
  Separator,
  SingleInputContainer,
  SwapButton,
  TravelSearchInput,
  TwoInputContainer,
  travelFormStyles,
} from '../../travel-search/parts/form-fields';
import type { BladeSearch } from '../../travel-search/search-routing';
import { BLADE_LOCATIONS_QUERY } from '../content';
import { findDefaultLocations, getFirstDay, MAX_PASSENGERS } from '../search-params';
import { LocationSheet } from './LocationSheet';

/**
 * Counted from the first day on offer, so the last day moves along with it.
 */
const DAYS_ON_SALE = 90;
const MINUTE_STEP = 30;

/** The helicopter locations, in the form that `QueryView` reads. */
export function useBladeLocations() {
  // Errors and data are reported separately, so an answer that comes with both is a success and an
  // error at once.
  const { data, error, loading, refetch } = useContentQuery(BLADE_LOCATIONS_QUERY, { useCache: true });
  return {
    currentData: data?.allBladeLocations,
    isError: error !== undefined,
    error,
    isFetching: loading,
    isSuccess: data !== undefined,
    refetch,
  };
}

/** A day's clock time, as in "14:30". */
function toClock(time = '12:00'): Date {
  // "14:30" gives 14 and 30, and "9" gives nine o'clock, since missing minutes count as zero. The
  // day is only there because a Date needs one.
  const [hours = 12, minutes = 0] = time.split(':').map(Number);
  return new Date(2000, 0, 1, hours, minutes);
}

interface Props {
  /** Returns whether the search may go on. */
  onBeforeSearch: () => boolean;
  /**
   * `arrivalTime` holds the chosen time on a fixed day in 2000, so only its clock time means
   * anything. The day of the flight is in `departDate`.
   */
  onSearch: (search: BladeSearch & { departDate: CalendarDate }) => void;
  /**
   * The default places are looked up among the loaded locations and aren't shown as they are
   * given.
   */
  defaultOrigin?: BladeLocation;
  defaultDestination?: BladeLocation;
  defaultDate?: string;
  /** H:mm */
  defaultTime?: string;
  defaultPassengers?: number;
}

export function BladeSearchForm({
  onBeforeSearch,
  onSearch,
  defaultOrigin,
  defaultDestination,
  defaultDate = '',
  defaultTime,
  defaultPassengers = 1,
}: Props) {
  const locations = useBladeLocations();
  // Undefined until the user picks something. After that the defaults no longer count, even while
  // `to` is empty, so a cleared destination doesn't come back.
  const [chosen, setChosen] = useState<{ from?: BladeOrigin; to?: BladeLocation }>();
  // This may be a day that has passed since. Read `date` below instead.
  const [chosenDate, setDate] = useState(defaultDate);
  // Like the other defaults kept in state, this one counts on the first render only.
  const [time, setTime] = useState(toClock(defaultTime));
  const [isChoosingTime, setIsChoosingTime] = useState(false);
  const [passengers, setPassengers] = useState(defaultPassengers);
  const fromSheet = useRef<SheetHandle>(null);
  const toSheet = useRef<SheetHandle>(null);
  const datesSheet = useRef<SheetHandle>(null);

  // The form stays open for days.
  const firstDay = useClock(getFirstDay);
  // Calendar dates sort as text, so they can be compared directly. With a first day of 2026-05-02,
  // a choice of 2026-05-01 becomes empty and has to be made again.
  const date = chosenDate < firstDay ? '' : chosenDate;
  const all = locations.currentData ?? [];
  // Worked out on each render, so the defaults appear as soon as the locations have loaded,
  // without an effect to copy them into state.
  const { from, to } = chosen ?? findDefaultLocations(all, { origin: defaultOrigin, destination: defaultDestination });

  function chooseOrigin(origin: BladeOrigin) {
    // A place that is coming soon can't be flown to yet, so it is neither kept nor picked.
    const reachable = origin.destinations.filter(({ comingSoon }) => !comingSoon);
    // Each origin has its own list of destinations, so the same place is recognized by its name
    // and taken from the new list.
    const kept = reachable.find(({ name }) => name === to?.name);
    // The old destination stays if the new origin reaches it. Otherwise a single reachable place
    // is picked at once, and with several the user has to choose.
    setChosen({ from: origin, to: kept ?? (reachable.length === 1 ? reachable[0] : undefined) });
  }

  function swap() {
    // A destination doesn't carry destinations of its own, so its entry among the origins is
    // needed. If there is none, the swap does nothing.
    const origin = all.find(({ name }) => name === to?.name);
    if (origin) setChosen({ from: origin, to: from });
  }

  function search() {
    // The parent is asked first, so its check runs even when a place is missing.
    if (!onBeforeSearch() || !from || !to) return;
    // The date can still be empty as far as this function knows. The search button gets a reason
    // to be off while it is.
    onSearch({ from, to, departDate: date as CalendarDate, arrivalTime: time, numAdults: passengers });
  }

  // Both location sheets get the same query state, so they load and fail together. The second
  // one's list is replaced by the destinations of the chosen origin, and picking there keeps that
  // origin. The stepper holds the passengers between one and the maximum.
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <View style={travelFormStyles.wrapper}>
        <SingleInputContainer>
          <TravelSearchInput
            label="From"
            icon="helicopter-regular"
            placeholder="City or airport"
            value={from?.name ?? undefined}
            hasSwapButton
            onPress={() => fromSheet.current?.open()}
          />
          <Divider />
          <TravelSearchInput
            label="To"
            icon="map-pin-regular"
            placeholder="City or airport"
            value={to?.name ?? undefined}
            disabled={!from}
            hasSwapButton
            onPress={() => toSheet.current?.open()}
          />
          <SwapButton
            accessibilityLabel="Swap locations"
            from={from?.name ?? undefined}
            to={to?.name ?? undefined}
            isDisabled={!from || !to}
            onPress={swap}
          />
        </SingleInputContainer>
        <View style={styles.when}>
          <TwoInputContainer>
            <TravelSearchInput
              label="Date"
              icon="calendar-fill"
              placeholder="Add date"
              value={formatSearchDay(date)}
              hasSibling
              onPress={() => datesSheet.current?.open()}
            />
            <Separator />
            <TravelSearchInput
              label="Time"
              value={formatDate(time, 'h:mm A')}
              hasSibling
              onPress={() => setIsChoosingTime(true)}
            />
          </TwoInputContainer>
          <Secondary.Xs color="action/foreground/content/secondary" style={styles.note}>
            Local time at departure
          </Secondary.Xs>
        </View>
        <SingleInputContainer>
          <View style={styles.passengers}>
            <Icon token="users-regular" size="content-sm" color={SECONDARY_COLOR} />
            <Strong.Xxs style={styles.label}>Passengers</Strong.Xxs>
            <Stepper
              label="Passengers"
              size="small"
              value={passengers}
              min={1}
              max={MAX_PASSENGERS}
              onIncrement={() => setPassengers(passengers + 1)}
              onDecrement={() => setPassengers(passengers - 1)}
            />
          </View>
        </SingleInputContainer>
        <SearchButton
          offReason={
            (!from && 'Choose where you’re leaving from') ||
            (!to && 'Choose where you’re going') ||
            (!date && 'Choose a date')
          }
          label="Search helicopters"
          onPress={search}
        />
      </View>
      <LocationSheet ref={fromSheet} title="Where from?" query={locations} onSelect={chooseOrigin} />
      <LocationSheet
        ref={toSheet}
        title="Where to?"
        query={{ ...locations, currentData: from?.destinations }}
        onSelect={(destination) => setChosen({ from, to: destination })}
      />
      <CalendarSheet
        ref={datesSheet}
        selectionType="single"
        startDate={date}
        startDateLabel="Departure"
        minDay={firstDay}
        maxDay={toCalendarDate(addDays(toLocalDay(firstDay), DAYS_ON_SALE))}
        onSelectStartDate={(day) => {
          // One day is all that is needed, so the sheet closes with the choice.
          setDate(day);
          datesSheet.current?.close();
        }}
        closeCalendar={() => datesSheet.current?.close()}
      />
      <DateTimePickerDialog
        isOpen={isChoosingTime}
        title="Departure time"
        mode="time"
        minuteStep={MINUTE_STEP}
        value={time}
        onResult={(result) => {
          // The dialog closes on any result, but only one that sets a time changes it. Cancelling
          // keeps the old time.
          setIsChoosingTime(false);
          if (result.type === 'set') setTime(result.date);
        }}
      />
    </ThemeProvider>
  );
}

/**
 * The passenger row has a minimum height and not a fixed one, so it can grow when its content
 * wraps to a second line.
 */
const styles = StyleSheet.create({
  when: { gap: 4 },
  note: { textAlign: 'right' },
  /** On a small phone the stepper goes below its label. */
  passengers: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingVertical: 8,
    paddingHorizontal: 14,
  },
  label: { flexGrow: 1 },
});
