/*
 * Lets a traveller pick another flight to replace a booked one, then hands the pick on to the
 * change checkout. The screen component loads the booking and the list of locations, turns away
 * bookings that can no longer be acted on, and mounts `ChangeSearch` once both loads have data.
 * `ChangeSearch` derives the search region from the two, searches one day at a time, and drops the
 * departure already booked. Picking a result goes through the fare sheet, whose selection
 * navigates to checkout with the order, flight and fare class ids.
 */
import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { useClock } from '@core/services/time/use-time';
import { Page, PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { StackActions } from '@react-navigation/native';
import { isBladeBookingActionable } from '@travel/blade/bookings';
import type { BladeBookingDetails, BladeOrigin } from '@travel/blade/types';
import { useRef, useState } from 'react';
import { BookingView, KEEPS_UP } from '../../travel-checkout/parts/BookingView';
import { useBladeContent } from '../content';
import { useBladeLocations } from '../parts/BladeSearchForm';
import { BladeFareClassSheet } from '../parts/FareSheet';
import { getFlightDay } from '../parts/flight';
import { BladeChangeBookingCard, BladeResultCard, BladeSearchSummary, NoBladeResults } from '../parts/results';
import { useGetBladeBookingQuery, useSearchBladeFlightsQuery } from '../requests';
import { getFirstDay, getRegionOfBooking } from '../search-params';
import { priceInFareClass, useFareChoice } from '../use-fare-choice';

const TITLE = 'Choose a new flight';

const Gap = () => <Box pb="padding-xl" />;

/**
 * Both loads have finished by the time these props exist, so `ChangeSearch` never handles a
 * missing booking or list. `onReloadLocations` backs the retry button shown when the stations are
 * known but no region was found.
 */
interface ChangeSearchProps {
  booking: BladeBookingDetails;
  locations: BladeOrigin[];
  onReloadLocations: () => unknown;
}

function ChangeSearch({ booking, locations, onReloadLocations }: ChangeSearchProps) {
  const { navigateTo } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const { changeNotice } = useBladeContent();
  // Starts on the day of the booked flight. The initial value is read at mount only, so a later
  // refresh of the booking does not move a date the traveller has picked.
  const [date, setDate] = useState(getFlightDay(booking, 'YYYY-MM-DD') as CalendarDate);
  const calendar = useRef<SheetHandle>(null);
  const { bladeOrderId, passengerCount, fareClassId, fareClassName } = booking;
  // May be undefined. That skips the search below and makes the list's empty state show
  // `noRegion`.
  const region = getRegionOfBooking(locations, booking);
  // The empty strings and 'CITY' only fill the required fields while there is no region, when the
  // query is skipped; a found region overwrites them. `date`, `time` and `passengers` come after
  // the spread, so they win over the region's fields. The passenger count comes from the booking
  // and can't be changed here.
  const query = useSearchBladeFlightsQuery(
    { regionName: '', airport: '', direction: 'CITY', ...region, date, time: '0:00', passengers: passengerCount },
    { skip: !region, refetchOnFocus: true },
  );
  // Compares moments, not text: 10:00Z and 06:00-04:00 on the same day are equal, so that flight
  // is left out even if the two sources write the time differently. Until the current search has
  // data, this is an empty array.
  const results = (query.currentData ?? []).filter(
    ({ product }) => Date.parse(product.departureDatetime) !== Date.parse(booking.departureDatetime),
  );
  // Starts from the booked fare class. A tap on a result calls `pick` with the flight, and the
  // sheet below reads `selection` from here.
  const choice = useFareChoice(results, fareClassId);
  const openCalendar = () => calendar.current?.open();
  // Separates two reasons for having no region. With both station codes present, reloading the
  // locations may help, so an error with a retry is shown. With either code missing, a reload
  // can't supply it, so the traveller is sent to support.
  const isRouteKnown = booking.originStationCode && booking.destinationStationCode;
  const noRegion = isRouteKnown ? (
    <ErrorState title="We couldn’t load flights" onRetry={onReloadLocations} error={undefined} />
  ) : (
    <EmptyState
      icon="helicopter-regular"
      title="Our support team can change this flight"
      text="Your booking doesn’t say where it leaves from or lands, so we can’t show you other flights here."
      action={{ label: 'Get help', onPress: () => navigateTo('Support') }}
    />
  );
  // Earliest day the calendar offers, worked out from the origin's time zone rather than the
  // phone's.
  const firstDay = useClock(() => getFirstDay(booking.originTimeZone));
  // `NoBladeResults` gets the search query with the filtered list put in place of its data. A day
  // whose sole flight is the booked one therefore arrives as an empty list, while data that hasn't
  // come yet stays undefined and isn't mistaken for an empty day.
  return (
    <PageFrame title={TITLE} onLeave={goBack} testID="blade-change-search">
      <PageList
        data={results}
        keyExtractor={({ product }) => product.id}
        ItemSeparatorComponent={Gap}
        ListHeaderComponent={
          <Box pt="padding-md" pb="padding-xl" gap="between-lg">
            <BladeChangeBookingCard booking={booking} fareName={fareClassName} />
            {changeNotice && <Secondary.Sm>{changeNotice}</Secondary.Sm>}
            <BladeSearchSummary
              date={date}
              passengers={passengerCount}
              action={{ label: 'Change date', onPress: openCalendar }}
            />
          </Box>
        }
        ListEmptyComponent={
          region ? (
            <NoBladeResults
              query={{ ...query, currentData: query.currentData && results }}
              empty={
                <EmptyState
                  icon="helicopter-regular"
                  title="No other flights that day"
                  action={{ label: 'Change date', onPress: openCalendar }}
                />
              }
            />
          ) : (
            noRegion
          )
        }
        renderItem={({ item }) => (
          <BladeResultCard
            flight={priceInFareClass(item, passengerCount, fareClassId)}
            onPress={() => choice.pick(item.product)}
          />
        )}
      />
      <BladeFareClassSheet
        ref={choice.sheet}
        selection={choice.selection}
        passengers={passengerCount}
        onClose={choice.close}
        onSelect={(flight, fare) => {
          // The sheet is closed before navigating so that it isn't still open over this screen
          // when the traveller comes back.
          choice.close();
          navigateTo('BladeChangeCheckout', { bladeOrderId, publishedFareId: flight.id, fareClassId: fare.id });
        }}
      />
      <CalendarSheet
        ref={calendar}
        selectionType="single"
        startDate={date}
        startDateLabel="Departure"
        minDay={firstDay}
        onSelectStartDate={(day) => {
          // A new date changes the search arguments, which starts a new search; `currentData` is
          // then undefined until that day's answer is in, so the old day's flights aren't listed
          // under the new date.
          setDate(day as CalendarDate);
          calendar.current?.close();
        }}
        closeCalendar={() => calendar.current?.close()}
      />
    </PageFrame>
  );
}

/** Other flights on the route of a booking, in its fare class. */
export default function BladeChangeSearchScreen({ route }: ScreenProps<'BladeChangeSearch'>) {
  const { navigation } = useZelkNavigation();
  const query = useGetBladeBookingQuery(route.params.bladeOrderId, KEEPS_UP);
  const locations = useBladeLocations();
  const booking = query.currentData;
  // False while the booking is still loading, so the closed message can't flash up before there is
  // a booking to judge.
  const isClosed = useClock(() => booking !== undefined && !isBladeBookingActionable(booking));
  // A link may name a booking that was canceled or has left.
  if (booking && isClosed) {
    const { bladeOrderId } = booking;
    return (
      <ThemeProvider colorOptions={{ context: 'travel' }}>
        <Page title={TITLE} testID="blade-change-search">
          <EmptyState
            icon="helicopter-regular"
            title="This flight can’t be changed anymore"
            action={{
              label: 'View booking',
              // `popTo` goes back to the booking screen if it is already in the stack, instead of
              // pushing a second copy on top.
              onPress: () => navigation.dispatch(StackActions.popTo('BladeBooking', { bladeOrderId })),
            }}
          />
        </Page>
      </ThemeProvider>
    );
  }
  // When the booking is missing, its query drives the placeholder; once it is there, the locations
  // query takes over. The child renders nothing because the branch above takes over as soon as
  // both have data.
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      {query.currentData && locations.currentData ? (
        <ChangeSearch
          booking={query.currentData}
          locations={locations.currentData}
          onReloadLocations={locations.refetch}
        />
      ) : (
        <Page title={TITLE} testID="blade-change-search">
          <BookingView<unknown> query={query.currentData ? locations : query}>{() => null}</BookingView>
        </Page>
      )}
    </ThemeProvider>
  );
}
