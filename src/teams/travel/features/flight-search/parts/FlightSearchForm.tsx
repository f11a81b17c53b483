/*
 * Collects the route, dates and travelers of a flight search, or the new route and dates of a
 * flight change. The fields open sheets, which write into local state, and the button stays off
 * with a reason until the values fit together. A search is tracked, opens the results and then
 * reports its values through `onSearch`; a change just hands its values to `onChange`. Dates are
 * compared as strings, which needs year-month-day text, and a departure that has passed reads as
 * not chosen.
 */
import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import type { Navigate } from '@core/services/navigation/route-params';
import { pluralizeUnit } from '@core/services/text/words';
import { type CalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { Divider } from '@kit/layout/Divider';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { type AirportOrAreaItem, isSamePlace } from '@travel/flights/airports';
import type { FlightChangeFormValues } from '@travel/flights/change/types';
import { FlightType, SearchMode } from '@travel/search/enums';
import { formatAirportString } from '@travel/search/locations';
import { MAX_PASSENGERS } from '@travel/search/party-size';
import { addDays } from 'date-fns/addDays';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { AirportSheet } from '../../travel-search/parts/AirportSheet';
import {
  DatesInput,
  formatSearchDay,
  SearchButton,
  SingleInputContainer,
  SwapButton,
  TravelSearchInput,
  travelFormStyles,
} from '../../travel-search/parts/form-fields';
import { type Travelers, TravelersSheet } from '../../travel-search/parts/TravelersSheet';
import type { FlightSearch } from '../search-params';

/** What the form starts with. */
export interface FlightFormDefaults {
  defaultTripType?: FlightType;
  defaultDepartureDate?: string;
  /** The day of the return. */
  defaultArrivalDate?: string;
  defaultFromAirport?: AirportOrAreaItem;
  defaultToAirport?: AirportOrAreaItem;
  /**
   * May be a larger party than one booking holds; the form accepts it and explains the limit at
   * the button.
   */
  defaultTravelers?: Travelers;
}

interface Props extends FlightFormDefaults {
  navigateTo: Navigate;
  /** "change" hands the values to `onChange` in place of searching. */
  usecase?: 'change';
  /**
   * Called in "change" mode, where the trip type switch and the travelers field are hidden, so
   * both keep their defaults.
   */
  onChange?: (values: FlightChangeFormValues) => void;
  /** The days to choose from, where a flight before or after this one stays as it is. */
  firstDay?: string;
  /**
   * Replaces the limit of 330 days from today. The first day works differently: the calendar
   * starts at the later of it and today.
   */
  lastDay?: string;
  /** Called after a search has opened its results, with what starts the form as the member left it. */
  onSearch?: (searched: FlightFormDefaults) => void;
  /** The trip that a booking will join. */
  tripId?: string;
  /** Which prices the results start with. */
  view?: Pick<FlightSearch, 'showAwardPrice' | 'awardPriceCabinClass'>;
}

/**
 * In the order of the segment labels, since the switch turns a type into its index here and a
 * position back into a type.
 */
const TRIP_TYPES = [FlightType.Round, FlightType.OneWay];
/** Airlines sell about eleven months ahead. */
const DAYS_ON_SALE = 330;

/**
 * The defaults seed the state on the first render. Passing other ones later doesn't change a form
 * that is already mounted.
 */
export function FlightSearchForm({
  navigateTo,
  defaultTripType = FlightType.Round,
  defaultDepartureDate = '',
  defaultArrivalDate = '',
  defaultFromAirport,
  defaultToAirport,
  defaultTravelers = { numAdults: 1, numChildren: 0, numInfants: 0 },
  usecase,
  onChange,
  firstDay = '',
  lastDay,
  onSearch,
  tripId,
  view,
}: Props) {
  const [tripType, setTripType] = useState<FlightType>(defaultTripType);
  const [from, setFrom] = useState(defaultFromAirport);
  const [to, setTo] = useState(defaultToAirport);
  // The day as picked. Read `departureDate` and `endDate` below instead, which turn empty once the
  // departure has passed.
  const [chosenDeparture, setDepartureDate] = useState(defaultDepartureDate);
  const [chosenEnd, setEndDate] = useState(defaultArrivalDate);
  const [travelers, setTravelers] = useState(defaultTravelers);
  const fromSheet = useRef<SheetHandle>(null);
  const toSheet = useRef<SheetHandle>(null);
  const datesSheet = useRef<SheetHandle>(null);
  const travelersSheet = useRef<SheetHandle>(null);

  // Feeds the check for a past departure and both ends of the calendar, so they move together when
  // the day changes.
  const today = useToday();
  // The form stays open for days, and nobody sells a flight of yesterday.
  const isPast = chosenDeparture < today;
  // An empty string sorts before any day, so a missing departure counts as past too and hides a
  // return without one. If the 10th was chosen and today is the 11th, both dates read as empty and
  // the button asks for dates again.
  const departureDate = isPast ? '' : chosenDeparture;
  const endDate = isPast ? '' : chosenEnd;
  const isRound = tripType === FlightType.Round;
  const isChange = usecase === 'change';
  // One way needs the departure alone; a round trip needs the return as well.
  const hasDates = departureDate && (!isRound || endDate);
  // Infants count as travelers but not as seats. 8 adults, 1 child and 2 infants show as 11
  // travelers and pass the limit of 9 seats, while more infants than adults are refused.
  const { numAdults, numChildren, numInfants } = travelers;

  function submit() {
    // Narrows the types of both airports. The other conditions aren't checked again here: they
    // rest on the reason given to SearchButton, so a new rule belongs there.
    if (!from || !to) return;
    if (isChange) {
      // The change values carry a return date for one way too, and it equals the departure. The
      // casts rely on the button being off while the dates are empty.
      onChange?.({
        from,
        to,
        departureDate: departureDate as CalendarDate,
        returnDate: (isRound && endDate ? endDate : departureDate) as CalendarDate,
      });
      // Keeps a change out of the search tracking, the navigation and `onSearch`.
      return;
    }
    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: TravelTrackingEvents.FLIGHT_SEARCH,
      objectType: 'BUTTON',
      metadata: {
        screen: TravelTrackingScreens.FLIGHT_SEARCH,
        origin: from.iataCode,
        destination: to.iataCode,
        departureDate,
        returnDate: endDate,
        numAdults,
        numChildren,
        numInfants,
        tripType: isRound ? 'round-trip' : 'one-way',
        tripId,
      },
    });
    // A return day picked before switching to one way stays in the state, so it has to be left out
    // here. Without a `view`, the spread adds nothing.
    navigateTo('FlightSearch', {
      origin: from,
      destination: to,
      adults: numAdults,
      children: numChildren,
      infants: numInfants,
      departureDate,
      returnDate: isRound ? endDate : undefined,
      tripId,
      ...view,
    });
    // Passes the return day even for one way, so a form started from these values still has it
    // when switched to a round trip.
    onSearch?.({
      defaultTripType: tripType,
      defaultDepartureDate: departureDate,
      defaultArrivalDate: endDate,
      defaultFromAirport: from,
      defaultToAirport: to,
      defaultTravelers: travelers,
    });
  }

  // Both date fields open this one calendar, which picks a range for a round trip and a single day
  // otherwise.
  const openDates = () => datesSheet.current?.open();
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <View style={travelFormStyles.wrapper}>
        {!isChange && (
          <ButtonSegmented
            choices={2}
            accessibilityLabel="Trip type"
            segmentContent={['Round trip', 'One way']}
            position={TRIP_TYPES.indexOf(tripType)}
            onPositionChange={(position) => setTripType(TRIP_TYPES[position] ?? FlightType.Round)}
          />
        )}
        <SingleInputContainer>
          <TravelSearchInput
            label="From"
            icon="airplane-takeoff-regular"
            placeholder="City or airport"
            value={formatAirportString(from)}
            hasSwapButton
            onPress={() => fromSheet.current?.open()}
          />
          <Divider />
          <TravelSearchInput
            label="To"
            icon="airplane-landing-regular"
            placeholder="City or airport"
            value={formatAirportString(to)}
            hasSwapButton
            onPress={() => toSheet.current?.open()}
          />
          <SwapButton
            accessibilityLabel="Swap airports"
            from={formatAirportString(from)}
            to={formatAirportString(to)}
            isDisabled={!from && !to}
            onPress={() => {
              // Both setters use the values of this render, so no temporary variable is needed.
              // With one airport missing, the other moves across and its old side becomes empty.
              setFrom(to);
              setTo(from);
            }}
          />
        </SingleInputContainer>
        <DatesInput
          left={{ label: 'Depart', value: formatSearchDay(departureDate), onPress: openDates }}
          right={isRound ? { label: 'Return', value: formatSearchDay(endDate), onPress: openDates } : undefined}
        />
        {!isChange && (
          <SingleInputContainer>
            <TravelSearchInput
              label="Travelers"
              icon="users-regular"
              value={pluralizeUnit({
                count: numAdults + numChildren + numInfants,
                singularUnitName: 'traveler',
                showCount: true,
              })}
              onPress={() => travelersSheet.current?.open()}
            />
          </SingleInputContainer>
        )}
        <SearchButton
          offReason={
            (!from && 'Choose where you’re leaving from') ||
            (!to && 'Choose where you’re going') ||
            (from && to && isSamePlace(from, to) && 'Choose two different places.') ||
            (!hasDates && 'Choose your dates') ||
            // A trip may be planned for more people than one booking can hold.
            (numAdults + numChildren > MAX_PASSENGERS && `Choose up to ${MAX_PASSENGERS} seats at a time`) ||
            (numInfants > numAdults && 'Choose an adult for each infant')
          }
          label={isChange ? 'See new flights' : 'Search flights'}
          onPress={submit}
        />
      </View>
      <AirportSheet ref={fromSheet} mode={SearchMode.From} onSelect={setFrom} />
      <AirportSheet ref={toSheet} mode={SearchMode.To} onSelect={setTo} />
      <CalendarSheet
        ref={datesSheet}
        selectionType={isRound ? 'range' : 'single'}
        startDate={departureDate}
        endDate={isRound ? endDate : undefined}
        startDateLabel="Depart"
        endDateLabel="Return"
        allowSameDayRange
        minDay={firstDay > today ? firstDay : today}
        maxDay={lastDay ?? toCalendarDate(addDays(toLocalDay(today), DAYS_ON_SALE))}
        onSelectStartDate={(day) => {
          setDepartureDate(day);
          // The calendar stays open for the return day of a round trip.
          if (isRound) return;
          // Drops a hidden return that would lie before the new departure, so it can't reappear on
          // switching to a round trip. A return after it is kept.
          if (endDate < day) setEndDate('');
          datesSheet.current?.close();
        }}
        onSelectEndDate={setEndDate}
        closeCalendar={() => datesSheet.current?.close()}
      />
      {!isChange && <TravelersSheet ref={travelersSheet} travelers={travelers} onChange={setTravelers} />}
    </ThemeProvider>
  );
}
