import { ErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useAuth } from '@core/features/auth/selectors';
import { useFlag } from '@core/features/flags/flag-client';
import type { ParamsOf, ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useToday } from '@core/services/time/use-time';
import { FloatingBackButton } from '@kit/controls/navigation-buttons/FloatingBackButton';
import { FloatingButton } from '@kit/controls/navigation-buttons/FloatingButton';
import { Page } from '@kit/screen/Page';
import { PullToRefresh } from '@kit/screen/PullToRefresh';
import { EmptyState, ErrorState } from '@kit/screen/states';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useIsFocused } from '@react-navigation/native';
import { getRideBookingState } from '@travel/blacklane/booking';
import { isPendingBladeBooking } from '@travel/blade/bookings';
import { isPendingBooking } from '@travel/bookings/status';
import { TravelTrackingScreens } from '@travel/events';
import { getTripCalendarEvents } from '@travel/itinerary/calendar';
import { useGetTripsQuery } from '@travel/trips/requests';
import {
  findTrip,
  getInitialTab,
  groupTrips,
  isTripAhead,
  lacksTrips,
  processBookingsForModal,
  tabsToShow,
} from '@travel/trips/rules';
import { type Trip, TripTabs } from '@travel/trips/types';
import { type ComponentType, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { type AddToCalendar, useAddToCalendar } from '../../../parts/use-add-to-calendar';
import { AdvisorIntroduction, AdvisorTab } from '../../advisor/AdvisorTab';
import { ItineraryTab } from '../../itinerary/ItineraryTab';
import { useGrowingWait } from '../../travel-checkout/use-growing-wait';
import { TravelTabBar } from '../../travel-search/parts/TravelTabBar';
import { useHeaderScrollAnimation } from '../../travel-search/use-header-scroll-animation';
import { EmptyTab, FlightsTab, HotelsTab } from '../parts/BookingTabs';
import { CancelledRides } from '../parts/cancelled-rides';
import { EXPANDED_HEADER_HEIGHT, LoadingTripScreen, TripHeader, TripHeaderCollapsed } from '../parts/headers';
import { BookingsSheet, ManageTripSheet, MergeTripsSheet } from '../parts/sheets';
import { TabFallback } from '../parts/TabFallback';
import { getTripLines } from '../parts/trip-cards';

interface TabProps {
  trip: Trip;
  /** Held by the page: a tab that is opened again must not write the bookings a second time. */
  calendar: AddToCalendar;
  onSelectTab: (tab: TripTabs) => void;
}

const makeTab = (id: TripTabs, label: string, Body: ComponentType<TabProps>) => ({
  id,
  label,
  Body,
  Fallback: () => <TabFallback tab={id} />,
});

const Itinerary = ({ trip, ...tab }: TabProps) => (
  <>
    <ItineraryTab trip={trip} {...tab} />
    <CancelledRides trip={trip} />
  </>
);

const TABS = [
  makeTab(TripTabs.ItineraryTab, 'Itinerary', Itinerary),
  makeTab(TripTabs.FlightsTab, 'Flights', FlightsTab),
  makeTab(TripTabs.HotelsTab, 'Hotels', HotelsTab),
  makeTab(TripTabs.AdvisorTab, 'Advisor', AdvisorTab),
];

type TripParams = ParamsOf<'Trip'>;

/** The chosen tab. A link or a finished flow that names one wins until the member chooses. */
function useTripTab(trip: Trip, params: TripParams) {
  const options = { itineraryBuilderEnabled: useFlag('travel.itinerary-builder'), today: useToday() };
  const tabs = tabsToShow(trip, options).tabs.flatMap((id) => TABS.find((tab) => tab.id === id) ?? []);
  const [chosen, setChosen] = useState<TripTabs>();
  // What is booked or removed meanwhile doesn't turn the page.
  const [opened] = useState(() => getInitialTab(trip, options));
  // Each link brings parameters of its own, also when it names the same tab as the last one.
  const [followed, setFollowed] = useState(params);
  if (followed !== params) {
    setFollowed(params);
    setChosen(undefined);
  }
  const find = (id: TripTabs | undefined) => tabs.find((tab) => tab.id === id);
  const current = find(chosen) ?? find(params.initialTab) ?? find(opened) ?? tabs[0];
  return { tabs, current, select: setChosen };
}

interface TripPageProps {
  trip: Trip;
  /** The member's other trips that are still ahead. */
  others: Trip[];
  params: TripParams;
  onRefresh: () => unknown;
}

function TripPage({ trip, others, params, onRefresh }: TripPageProps) {
  const { bottom } = useZelkSafeInsets();
  const { navigateTo } = useZelkNavigation();
  const { tabs, current, select } = useTripTab(trip, params);
  const isAhead = isTripAhead(trip, useToday());
  const canAskAdvisor = isAhead && !tabs.some(({ id }) => id === TripTabs.AdvisorTab);
  const [isCollapsed, setCollapsed] = useState(false);
  const manageSheet = useRef<SheetHandle>(null);
  const bookingsSheet = useRef<SheetHandle>(null);
  const mergeSheet = useRef<SheetHandle>(null);
  const motion = useHeaderScrollAnimation(EXPANDED_HEADER_HEIGHT);
  const { scrollY } = motion;
  useAnimatedReaction(
    () => scrollY.get() > EXPANDED_HEADER_HEIGHT / 2,
    (isNow, was) => {
      if (isNow !== (was ?? false)) scheduleOnRN(setCollapsed, isNow);
    },
  );

  const calendarEvents = getTripCalendarEvents(trip);
  const calendar = useAddToCalendar(calendarEvents, TravelTrackingScreens.TRIP);
  // The itinerary has a button of its own, and a second export would write every event twice.
  const canExport =
    isAhead &&
    calendarEvents.length > 0 &&
    !(calendar.addedToCalendar || calendar.isAddingToCalendar) &&
    !tabs.some(({ id }) => id === TripTabs.ItineraryTab);

  const options = [
    canExport && {
      icon: 'calendar-plus-regular',
      title: 'Add to calendar',
      text: 'Keep this trip’s bookings in your own calendar',
      onPress: () => void calendar.addToCalendar(),
    },
    processBookingsForModal(trip).length > 0 && {
      icon: 'headset-regular',
      title: 'Get help with a booking',
      text: 'Ask about a flight or a stay, or change it',
      onPress: () => bookingsSheet.current?.open(),
    },
    others.length > 0 && {
      icon: 'arrows-left-right-regular',
      title: 'Merge with another trip',
      text: 'Keep everything in one place',
      onPress: () => mergeSheet.current?.open(),
    },
  ].filter((option) => option !== false);

  return (
    <Box flex={1} bg="element/background/section" testID="trip">
      <ZelkSystemBars style={isCollapsed ? undefined : 'light'} />
      <FloatingBackButton />
      {options.length > 0 && (
        <FloatingButton
          icon="dots-three-bold"
          accessibilityLabel="Manage trip"
          onPress={() => manageSheet.current?.open()}
          style={styles.manage}
        />
      )}
      <Animated.ScrollView
        onScroll={motion.scrollHandler}
        scrollEventThrottle={16}
        keyboardShouldPersistTaps="handled"
        refreshControl={<PullToRefresh onRefresh={onRefresh} />}
        contentContainerStyle={{ paddingBottom: bottom + 32 }}
      >
        <TripHeader trip={trip} />
        <View style={styles.column}>
          {current && tabs.length > 1 && (
            <TravelTabBar label="Trip" tabs={tabs} selected={current.id} onSelect={select} inset={0} />
          )}
          {current ? (
            <ErrorBoundary key={current.id} source="trip-tab" onError={() => {}} FallbackComponent={current.Fallback}>
              <current.Body trip={trip} calendar={calendar} onSelectTab={select} />
            </ErrorBoundary>
          ) : (
            <EmptyTab title="Nothing booked" text="This trip had no flights or stays." />
          )}
          {canAskAdvisor && (
            <AdvisorIntroduction trip={trip} onContact={() => navigateTo('TripAdvisorChat', { tripId: trip.id })} />
          )}
        </View>
      </Animated.ScrollView>
      {isCollapsed && (
        <TripHeaderCollapsed {...getTripLines(trip)} collapsedHeaderOpacityStyles={motion.collapsedOpacityStyles} />
      )}
      <ManageTripSheet sheet={manageSheet} options={options} />
      <BookingsSheet sheet={bookingsSheet} trip={trip} />
      <MergeTripsSheet sheet={mergeSheet} trip={trip} targets={others} />
    </Box>
  );
}

/** A partner has yet to confirm a booking. */
const hasPendingBooking = ({ hotelBookings, flightBookings, bladeBookings, blacklaneBookings }: Trip) =>
  [...(hotelBookings ?? []), ...(flightBookings ?? [])].some(isPendingBooking) ||
  (bladeBookings ?? []).some(isPendingBladeBooking) ||
  (blacklaneBookings ?? []).some((ride) => getRideBookingState(ride) === 'pending');

/** One trip with everything that is booked or planned for it. */
export default function TripScreen({ route }: ScreenProps<'Trip'>) {
  const { tripId } = route.params;
  const { navigation } = useZelkNavigation();
  const { isAuthenticated } = useAuth();
  const isFocused = useIsFocused();
  const [isPending, setIsPending] = useState(false);
  const { currentData, error, isFetching, refetch } = useGetTripsQuery(undefined, {
    skip: !isAuthenticated,
    pollingInterval: useGrowingWait(isPending && isFocused),
    // A booking may have been confirmed in the meantime.
    refetchOnMountOrArgChange: 20,
    refetchOnFocus: true,
  });
  const trips = currentData?.trips ?? [];
  const trip = findTrip(trips, tripId);
  const isNowPending = trip !== undefined && hasPendingBooking(trip);
  if (isNowPending !== isPending) setIsPending(isNowPending);
  const others = groupTrips(trips, useToday()).activeUpcomingTrips.filter((other) => other !== trip);

  const content = () => {
    if (trip) return <TripPage key={trip.id} {...{ trip, others }} params={route.params} onRefresh={refetch} />;
    if (isFetching && !error) return <LoadingTripScreen />;
    return (
      <Page>
        {error || (currentData && lacksTrips(currentData)) ? (
          <ErrorState title="We couldn’t load this trip" onRetry={refetch} error={error} isRetrying={isFetching} />
        ) : (
          <EmptyState
            icon="suitcase-rolling-regular"
            title="We couldn’t find this trip"
            text="It may have been removed or merged with another one."
            action={{ label: 'See your trips', onPress: () => navigation.replace('YourTrips') }}
          />
        )}
      </Page>
    );
  };
  return <ThemeProvider colorOptions={{ context: 'travel' }}>{content()}</ThemeProvider>;
}

const styles = StyleSheet.create({
  column: { gap: 20, width: '100%', maxWidth: 600, alignSelf: 'center', paddingTop: 20, paddingHorizontal: 20 },
  manage: { left: 'auto', right: 20 },
});
