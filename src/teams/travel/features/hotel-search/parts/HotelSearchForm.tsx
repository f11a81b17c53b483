/*
 * Collects a destination, dates and guests for a hotel search and opens the screen that fits them.
 * Each field opens its own sheet, and the sheets write into the state of the form. A press on the
 * search button asks onBeforeSearch first, then checks that nothing is missing, records the event,
 * navigates and at last reports the values through onSearch. A destination that is a hotel leads
 * straight to that hotel, any other one to the results.
 */
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import type { Navigate } from '@core/services/navigation/route-params';
import { useToday } from '@core/services/time/use-time';
import { ErrorText } from '@kit/screen/ErrorText';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { TravelTrackingEvents } from '@travel/events';
import { LocationSearchType } from '@travel/hotels/enums';
import { formatNumberRoomsAndGuests, getSearchResultName } from '@travel/hotels/labels';
import type { LocationSearchResult } from '@travel/hotels/types';
import { HOTEL_DEFAULT_SEARCH_PARAMS } from '@travel/search/links';
import { type ComponentProps, useRef, useState } from 'react';
import { View } from 'react-native';
import { GuestsSheet, type HotelGuests } from '../../guest-selector/GuestsSheet';
import {
  DatesInput,
  formatSearchDay,
  SearchButton,
  SingleInputContainer,
  TravelSearchInput,
  travelFormStyles,
} from '../../travel-search/parts/form-fields';
import { DestinationSheet } from './DestinationSheet';
import { HotelDatesSheet } from './HotelDatesSheet';

/** The destination field of a search form; a press opens the destination search. */
export const LocationSearchInput = (props: ComponentProps<typeof TravelSearchInput>) => (
  <SingleInputContainer>
    <TravelSearchInput {...props} />
  </SingleInputContainer>
);

/**
 * An empty string means that no day is chosen; the validity check and the dates sheet both rely on
 * it.
 */
const NO_DATES = { checkInDate: '', checkOutDate: '' };

/** What the form starts with. */
export interface HotelFormDefaults {
  /** Searched until the member chooses another place. */
  defaultDestination?: LocationSearchResult;
  defaultDates?: { checkInDate: string; checkOutDate: string };
  defaultGuests?: HotelGuests;
}

/**
 * onSearch hands back the same shape that the defaults have, so a parent can keep it and start the
 * next form with it.
 */
interface Props extends HotelFormDefaults {
  navigateTo: Navigate;
  /** Returns whether the search may go on. */
  onBeforeSearch?: () => boolean;
  /** Called after a search has opened its results, with what starts the form as the member left it. */
  onSearch?: (searched: HotelFormDefaults) => void;
  /** The trip that a booking will join. */
  tripId?: string;
}

export function HotelSearchForm({
  navigateTo,
  onBeforeSearch,
  onSearch,
  tripId,
  defaultDestination,
  defaultDates = NO_DATES,
  defaultGuests = { numAdults: HOTEL_DEFAULT_SEARCH_PARAMS.numGuestAdults, childrenAges: [] },
}: Props) {
  // Stays undefined until the member chooses, so a default destination that changes later still
  // shows. The default dates and guests are copied on mount, and later changes to them have no
  // effect.
  const [chosen, setChosen] = useState<LocationSearchResult>();
  // The sheet reports its two days one after the other, so the setters below build on the current
  // state. Spreading the dates of this render instead would let the second call undo the first.
  const [chosenDates, setDates] = useState(defaultDates);
  const [guests, setGuests] = useState(defaultGuests);
  // Counts the presses that could not search, and so decides whether the error shows and gives it
  // a new key each time.
  const [vainPresses, setVainPresses] = useState(0);
  const destinationSheet = useRef<SheetHandle>(null);
  const datesSheet = useRef<SheetHandle>(null);
  const guestsSheet = useRef<SheetHandle>(null);

  const destination = chosen ?? defaultDestination;
  // The form stays open for days.
  const dates = chosenDates.checkInDate < useToday() ? NO_DATES : chosenDates;
  // Both days are empty if the check-in lies before today, even where the check-out is still to
  // come. A check-in today remains valid.
  const { checkInDate, checkOutDate } = dates;
  const { numAdults, childrenAges, numRooms } = guests;
  // The guests are not checked, since they have a default.
  const isValid = destination !== undefined && checkInDate !== '' && checkOutDate !== '';

  function search() {
    // A refusal ends here, before a press in vain is counted or an event is sent.
    if (onBeforeSearch && !onBeforeSearch()) return;
    // Two presses in vain count 1 and then 2, and a search that goes through returns to 0, so the
    // error does not come back when the dates later expire.
    setVainPresses(isValid ? 0 : vainPresses + 1);
    // The early return also tells TypeScript that destination is defined in the lines below.
    if (!isValid) {
      void trackEvent(ZelkEventType.ERROR, { code: TravelTrackingEvents.HOTEL_SEARCH_INVALID, metadata: {} });
      return;
    }
    const { searchType, locationSuggestion, hotelSuggestion } = destination;
    void trackEvent(ZelkEventType.OBJECT_CLICK, {
      code: TravelTrackingEvents.HOTEL_SEARCH,
      objectType: 'BUTTON',
      metadata: {
        searchType,
        checkInDate,
        checkOutDate,
        numRooms,
        numGuestAdults: numAdults,
        numChildren: childrenAges.length,
        searchId: locationSuggestion?.searchId,
        hotelId: hotelSuggestion?.id,
      },
    });
    // The dates here are the ones that passed the check, not the raw state. A room count that was
    // not chosen becomes 1, while the event above reports it as undefined.
    const stay = { tripId, ...dates, numGuestAdults: numAdults, numRooms: numRooms ?? 1, childrenAges };
    // A hotel needs only its id, whereas the results take the search id and the destination
    // itself.
    if (searchType === LocationSearchType.hotel) {
      navigateTo('Hotel', { ...stay, hotelId: hotelSuggestion?.id ?? '' });
    } else {
      navigateTo('HotelSearch', { ...stay, searchId: locationSuggestion?.searchId, destination });
    }
    onSearch?.({ defaultDestination: destination, defaultDates: dates, defaultGuests: guests });
  }

  // Both date fields open the same sheet, since it picks the whole range.
  const openDates = () => datesSheet.current?.open();
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <View style={travelFormStyles.wrapper}>
        <LocationSearchInput
          label="Where to"
          icon="map-pin-regular"
          placeholder="City, landmark or hotel"
          value={destination && getSearchResultName(destination)}
          onPress={() => destinationSheet.current?.open()}
        />
        <DatesInput
          left={{ label: 'Check in', value: formatSearchDay(checkInDate), onPress: openDates }}
          right={{ label: 'Check out', value: formatSearchDay(checkOutDate), onPress: openDates }}
        />
        <SingleInputContainer>
          <TravelSearchInput
            label="Rooms and guests"
            icon="users-regular"
            value={formatNumberRoomsAndGuests({ numGuestAdults: numAdults, childrenAges, numRooms: numRooms ?? 1 })}
            onPress={() => guestsSheet.current?.open()}
          />
        </SingleInputContainer>
        {/* New with each press, so that a screen reader says it again. */}
        {vainPresses > 0 && !isValid && (
          <ErrorText key={vainPresses}>
            {destination ? 'Choose your dates to search.' : 'Choose where you’re going to search.'}
          </ErrorText>
        )}
        <SearchButton label="Search hotels" onPress={search} />
      </View>
      <DestinationSheet ref={destinationSheet} onSelect={setChosen} />
      <HotelDatesSheet
        ref={datesSheet}
        {...dates}
        onSelectCheckIn={(day) => setDates((current) => ({ ...current, checkInDate: day }))}
        onSelectCheckOut={(day) => setDates((current) => ({ ...current, checkOutDate: day }))}
      />
      <GuestsSheet ref={guestsSheet} guests={guests} onChange={setGuests} />
    </ThemeProvider>
  );
}
