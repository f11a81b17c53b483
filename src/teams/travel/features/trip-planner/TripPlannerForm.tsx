/*
 * Collects origin, destination, dates and travelers for a trip and creates it. Each input opens a
 * sheet that writes to the form's state, and getProblem is worked out from that state on each
 * render. Pressing the search button checks the sign-in first, then shows the problem or opens
 * CreateTripSheet. That sheet calls back with who manages the trip, which starts the request;
 * success leads on to the trip, while a failure leaves the sheet open with the error.
 */
import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { whenIdle } from '@core/services/navigation/lazy-screen';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { DAY_MS } from '@core/services/time/durations';
import { useToday } from '@core/services/time/use-time';
import { ErrorText } from '@kit/screen/ErrorText';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { getTravelDatesString } from '@travel/dates';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import type { AirportOrAreaItem } from '@travel/flights/airports';
import { getLocationDetailsFromSearchResult } from '@travel/places/trip-location';
import type { TripLocation } from '@travel/places/types';
import { getCoordsFromLocation } from '@travel/search/coordinates';
import { SearchMode } from '@travel/search/enums';
import { formatAirportString } from '@travel/search/locations';
import { ManagedBy, TripTabs } from '@travel/trips/types';
import { addDays } from 'date-fns/addDays';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { GuestsSheet } from '../guest-selector/GuestsSheet';
import { DestinationSheet } from '../hotel-search/parts/DestinationSheet';
import { LocationSearchInput } from '../hotel-search/parts/HotelSearchForm';
import { AirportSheet } from '../travel-search/parts/AirportSheet';
import {
  DatesInput,
  formatSearchDay,
  SearchButton,
  SingleInputContainer,
  TravelSearchInput,
  travelFormStyles,
} from '../travel-search/parts/form-fields';
import { useSignInGate } from '../travel-search/search-routing';
import { useAirportSearch } from '../travel-search/use-airport-search';
import { CreateTripSheet } from './CreateTripSheet';
import { usePlanTripMutation } from './requests';

/** Airlines sell about eleven months ahead. */
const DAYS_ON_SALE = 330;
/**
 * Inclusive: 30 nights pass and 31 don't.
 */
const MAX_NIGHTS = 30;
/** As many as one flight booking can hold. */
const MAX_TRAVELERS = 9;

/**
 * Kept apart from the advice below because the refusal notice takes the two as separate arguments,
 * while the sheet joins them into one fallback text.
 */
const NOT_CREATED = 'We couldn’t create your trip.';
const TRY_AGAIN = 'Please try again.';

/** The next screen's files come while the member chooses who plans. One that can't be loaded is told of over there. */
const loadTrip = whenIdle(() => import('../trips/screens/TripScreen'));

/**
 * An empty string stands for a day that isn't chosen. It also sorts before every real day, so the
 * check for past dates can treat it like one.
 */
const NO_DATES = { departureDate: '', returnDate: '' };

/**
 * Rounded because a local day lasts 23 or 25 hours when the clocks change: two nights across the
 * change in spring are 47 hours, or 1.96 days, and must count as 2. A return before the departure
 * gives a negative number.
 */
const countNights = (from: string, to: string) =>
  Math.round((toLocalDay(to).getTime() - toLocalDay(from).getTime()) / DAY_MS);

/** The airport nearest to the member, until they choose another one. */
function useOrigin() {
  // Without a known location there is no position. Spreading it below then adds nothing, and the
  // search is skipped.
  const position = getCoordsFromLocation(useEffectiveLocation().effectiveLocationCoordinates);
  const [chosen, choose] = useState<AirportOrAreaItem>();
  // An empty query with a limit of one asks for just the airport nearby. Once the member has
  // chosen, the search is skipped, so a change of location can't replace their choice.
  const { results } = useAirportSearch({
    query: '',
    limit: 1,
    ...position,
    skipQuery: !position || chosen !== undefined,
  });
  // Undefined until an airport is found or chosen, which getProblem reports as a missing origin.
  return [chosen ?? results[0], choose] as const;
}

interface FormValues {
  origin?: AirportOrAreaItem;
  destination?: TripLocation;
  departureDate: string;
  returnDate: string;
  /** Of travelers. */
  count: number;
}

/** The first thing that is missing or can't be planned. */
function getProblem({ origin, destination, departureDate, returnDate, count }: FormValues): string | undefined {
  // The checks follow the form from top to bottom, so the member is told of one thing at a time.
  // Their order also matters to the code: nights can be counted only after both dates are known to
  // be there.
  if (!origin) return 'Choose where you’re leaving from.';
  if (!destination) return 'Choose where you’d like to go.';
  if (!departureDate || !returnDate) return 'Choose your dates.';
  const nights = countNights(departureDate, returnDate);
  // Leaving and returning on the same day is 0 nights and is refused, as is a return before the
  // departure. From March 3 to March 8 is 5 nights and passes.
  if (nights < 1) return 'Choose a return date after your departure.';
  if (count > MAX_TRAVELERS) return `You can plan a trip for up to ${MAX_TRAVELERS} travelers.`;
  return nights > MAX_NIGHTS ? `A trip can be up to ${MAX_NIGHTS} nights long.` : undefined;
}

/** Where, when and who. The trip is created in the sheet that follows. */
export default function TripPlannerForm() {
  const { moveOnTo } = useZelkNavigation();
  const checkSignIn = useSignInGate();
  const tellRefused = useRefusalNotice();
  const [origin, setOrigin] = useOrigin();
  const [destination, setDestination] = useState<TripLocation>();
  // What was picked, even if it has passed since. The rest of the form reads the dates derived
  // from it below.
  const [chosenDates, setDates] = useState(NO_DATES);
  const [travelers, setTravelers] = useState({ numAdults: 2, childrenAges: [] as number[] });
  // Stays at 0 until a signed-in member presses the button, so that an untouched form doesn't open
  // with a complaint.
  const [checkCount, setCheckCount] = useState(0);
  const { handleError } = useErrorHandler();
  const [planTrip, { isLoading, error, reset }] = usePlanTripMutation();
  const originSheet = useRef<SheetHandle>(null);
  const destinationSheet = useRef<SheetHandle>(null);
  const datesSheet = useRef<SheetHandle>(null);
  const travelersSheet = useRef<SheetHandle>(null);
  const createSheet = useRef<SheetHandle>(null);

  // Days are compared as text, which works because year, month and day come in that order with
  // leading zeros: "2027-03-02" sorts before "2027-03-03". A departure today is kept; once it has
  // passed, both dates are dropped together.
  const today = useToday();
  // The form stays open for days.
  const dates = chosenDates.departureDate < today ? NO_DATES : chosenDates;
  const { departureDate, returnDate } = dates;
  // Children count as travelers: 2 adults with children aged 4 and 7 make 4.
  const count = travelers.numAdults + travelers.childrenAges.length;
  // Worked out on each render, so a message on screen moves on to the next problem, or goes away,
  // as soon as a field changes.
  const problem = getProblem({ origin, destination, ...dates, count });

  function plan() {
    // Comes before the count goes up, so a press that ends at the sign-in shows no problem yet.
    if (!checkSignIn()) return;
    setCheckCount(checkCount + 1);
    if (problem) return;
    // Clears the error of an earlier attempt, which the sheet would otherwise show as soon as it
    // opens.
    reset();
    createSheet.current?.open();
    // Not awaited, so the sheet needn't wait for the files. The empty catch keeps a failed load
    // from becoming an unhandled rejection.
    loadTrip().catch(() => {});
  }

  async function create(managedBy: ManagedBy) {
    // Narrows the two optional places for the request below and ignores a press while a request is
    // running.
    if (!origin || !destination || isLoading) return;
    // The mutation isn't unwrapped, so it resolves with either data or an error and needs no try
    // block.
    const { data, error: failure } = await planTrip({
      origin: origin.iataCode,
      destination: destination.searchId,
      ...dates,
      travelers,
      managedBy,
    });
    if (!data) {
      tellRefused(NOT_CREATED, getErrorMessage(failure, TRY_AGAIN));
      const [trackingCode, trackingScreen] = [TravelTrackingEvents.TRIP_ERROR, TravelTrackingScreens.TRIP];
      // The sheet is still open and shows the mutation's error, so this call asks for no toast and
      // only passes on the failure with its tracking codes.
      return handleError({ error: failure, trackingCode, trackingScreen, shouldShowToast: false });
    }
    createSheet.current?.close();
    const { tripId } = data;
    // A trip with an advisor opens on the advisor's tab; for the other choice no tab is named.
    const tab = managedBy === ManagedBy.ADVISOR ? { initialTab: TripTabs.AdvisorTab } : {};
    // Without a connection, the trip itself can't show yet.
    showToast({ type: 'positive', title: 'Your trip is created.' });
    // A trip can be created without its id being known here. The list of trips is then the nearest
    // place to show it.
    if (tripId) moveOnTo('Trip', { tripId, ...tab });
    else moveOnTo('YourTrips');
  }

  // Both date inputs open the same sheet, since it selects a range.
  const openDates = () => datesSheet.current?.open();
  // Uses "or" so that an empty preferred name, too, gives way to the plain name.
  const destinationName = destination?.preferredName || destination?.name || '';
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <View style={travelFormStyles.wrapper}>
        <LocationSearchInput
          label="From"
          icon="airplane-takeoff-regular"
          placeholder="City or airport"
          value={formatAirportString(origin)}
          onPress={() => originSheet.current?.open()}
        />
        <LocationSearchInput
          label="Where to"
          icon="map-pin-regular"
          placeholder="City, landmark or hotel"
          value={destinationName}
          onPress={() => destinationSheet.current?.open()}
        />
        <DatesInput
          left={{ label: 'Leave', value: formatSearchDay(departureDate), onPress: openDates }}
          right={{ label: 'Return', value: formatSearchDay(returnDate), onPress: openDates }}
        />
        <SingleInputContainer>
          <TravelSearchInput
            label="Travelers"
            icon="users-regular"
            value={pluralizeUnit({ count, singularUnitName: 'traveler', showCount: true })}
            onPress={() => travelersSheet.current?.open()}
          />
        </SingleInputContainer>
        {/* New with each press, so that a screen reader says it again. */}
        {checkCount > 0 && problem && <ErrorText key={checkCount}>{problem}</ErrorText>}
        <SearchButton label="Plan trip" onPress={plan} />
      </View>
      <AirportSheet ref={originSheet} mode={SearchMode.From} onSelect={setOrigin} />
      <DestinationSheet
        ref={destinationSheet}
        onSelect={(result) => setDestination(getLocationDetailsFromSearchResult(result))}
      />
      <CalendarSheet
        ref={datesSheet}
        selectionType="range"
        startDate={departureDate}
        endDate={returnDate}
        startDateLabel="Leave"
        endDateLabel="Return"
        minDay={today}
        maxDay={toCalendarDate(addDays(toLocalDay(today), DAYS_ON_SALE))}
        onSelectStartDate={(day) => setDates((current) => ({ ...current, departureDate: day }))}
        onSelectEndDate={(day) => setDates((current) => ({ ...current, returnDate: day }))}
        closeCalendar={() => datesSheet.current?.close()}
      />
      <GuestsSheet
        ref={travelersSheet}
        guests={travelers}
        hasRooms={false}
        onChange={({ numAdults, childrenAges }) => setTravelers({ numAdults, childrenAges })}
      />
      <CreateTripSheet
        ref={createSheet}
        summary={`${destinationName}, ${getTravelDatesString(departureDate, returnDate)}`}
        isLoading={isLoading}
        error={error && getErrorMessage(error, `${NOT_CREATED} ${TRY_AGAIN}`)}
        onCreate={(managedBy) => void create(managedBy)}
      />
    </ThemeProvider>
  );
}
