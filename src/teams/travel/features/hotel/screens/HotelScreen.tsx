import { withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { FallbackScreen } from '@app/teams/platform/features/error-boundaries/FallbackScreen';
import { useAuth } from '@core/features/auth/selectors';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { useContentQuery } from '@core/services/content/use-content-query';
import { isNotFound } from '@core/services/errors/error-checks';
import { format } from '@core/services/errors/zelk-error';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { hasSameContent } from '@core/services/submission/content';
import { toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { FloatingBackButton } from '@kit/controls/navigation-buttons/FloatingBackButton';
import { PullToRefresh } from '@kit/screen/PullToRefresh';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useTextColumn } from '@kit/typography/use-text-column';
import { TravelApiPattern } from '@travel/errors/codes';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { HOTEL_RATE_PROMOS_QUERY } from '@travel/hotels/content';
import { getMinPrices, getNightlyRateFromTotal } from '@travel/hotels/rates';
import { getNumberOfNights } from '@travel/hotels/stays';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { Footer } from '../../../parts/place-layout';
import { TravelErrorState } from '../../../parts/TravelErrorState';
import { GuestsSheet } from '../../guest-selector/GuestsSheet';
import { StayBar } from '../../guest-selector/StayBar';
import { UnfinishedStay } from '../../hotel-checkout/parts/UnfinishedStay';
import { HotelDatesSheet } from '../../hotel-search/parts/HotelDatesSheet';
import { type HotelStay, useGetHotelDetailsQuery } from '../../hotel-search/requests';
import { readHotelStay, toStayAddress } from '../../hotel-search/search-params';
import { TravelTabBar } from '../../travel-search/parts/TravelTabBar';
import { useHeaderScrollAnimation } from '../../travel-search/use-header-scroll-animation';
import { useHotelsVelloraModule } from '../content';
import { HotelOverview } from '../parts/HotelOverview';
import { HotelRoomSelections } from '../parts/HotelRoomSelections';
import { HOTEL_HEADER_HEIGHT, HotelCollapsedHeader, HotelHeader, HotelHeaderDetails } from '../parts/headers';
import { LoadingHotel } from '../parts/loading';

const TABS = [
  { id: 'overview', label: 'Overview' },
  { id: 'rooms', label: 'Rooms' },
] as const;
type TabId = (typeof TABS)[number]['id'];

/** The hotel for a stay. It stays on the screen while other dates load, and if they can't be loaded. */
function useHotel(hotelId: string, stay: HotelStay) {
  const { isAuthenticated } = useAuth();
  const { data, isFetching, error, refetch } = useGetHotelDetailsQuery({
    hotelId,
    ...stay,
    isAuthenticated,
  });
  const report = useEffectEvent((failure: unknown) => {
    const { code, message } = format(failure);
    void trackEvent(ZelkEventType.ERROR, {
      code: TravelTrackingEvents.HOTEL_DETAILS_ERROR,
      metadata: { screen: TravelTrackingScreens.HOTEL, errorCode: code, errorMessage: message, hotelId },
    });
  });
  useEffect(() => {
    if (error) report(error);
  }, [error]);
  const [hotel, setHotel] = useState(data);
  if (data && data !== hotel) setHotel(data);
  return { hotel, hasRates: data !== undefined, isFetching, error, refetch };
}

interface PriceFooterProps {
  price?: number;
  numNights: number;
  onPress: () => void;
}

const PriceFooter = ({ price, numNights, onPress }: PriceFooterProps) => (
  <Footer>
    <View style={useTextColumn()}>
      {price !== undefined && (
        <>
          <Strong.Sm tabular>
            From {toCurrencyString(getNightlyRateFromTotal(price, numNights), { round: true })}
          </Strong.Sm>
          <Secondary.Xs>per night</Secondary.Xs>
        </>
      )}
    </View>
    <Button content="See rooms" size="large" onPress={onPress} />
  </Footer>
);

function HotelPage({ route }: ScreenProps<'Hotel'>) {
  const { hotelId, tripId, hideRoomSelector = false, showFees = true } = route.params;
  const { navigation } = useZelkNavigation();
  const [stay, setStay] = useState(() => readHotelStay(route.params));
  // The page stays open for days, and no room is free yesterday.
  const today = useToday();
  if (stay.checkInDate < today) setStay(readHotelStay(stay, toLocalDay(today)));
  // A link to the hotel that is open may name another stay.
  const [followed, setFollowed] = useState(route.params);
  if (followed !== route.params) {
    setFollowed(route.params);
    const asked = readHotelStay(route.params, toLocalDay(today));
    if (route.params.checkInDate && !hasSameContent(asked, stay)) setStay(asked);
  }
  const [tab, setTab] = useState<TabId>('overview');
  /** By buttons, which are gone with the overview. */
  const [roomVisits, setRoomVisits] = useState(0);
  const [isCollapsed, setCollapsed] = useState(false);
  const datesSheet = useRef<SheetHandle>(null);
  const guestsSheet = useRef<SheetHandle>(null);
  const scroller = useRef<Animated.ScrollView>(null);
  const { top } = useZelkSafeInsets();
  const { hotel, hasRates, isFetching, error, refetch } = useHotel(hotelId, stay);
  // Asked for here, so that it is known by the time the hotel is.
  const velloraModule = useHotelsVelloraModule();
  // Most days there is none. Its placeholder would go, and another room move to under the finger.
  const isModuleAwaited = useBriefWait(velloraModule === undefined);
  const { data: promos } = useContentQuery(HOTEL_RATE_PROMOS_QUERY, { useCache: true });

  // A reload finds the stay as it was changed.
  const keepInAddress = useEffectEvent(() => navigation.setParams(toStayAddress(stay)));
  useEffect(() => keepInAddress(), [stay]);

  const motion = useHeaderScrollAnimation(HOTEL_HEADER_HEIGHT);
  const { scrollY } = motion;
  useAnimatedReaction(
    () => scrollY.get() > HOTEL_HEADER_HEIGHT / 2,
    (isNow, was) => {
      if (isNow !== (was ?? false)) scheduleOnRN(setCollapsed, isNow);
    },
  );

  const { checkInDate, checkOutDate, numGuestAdults, childrenAges, numRooms } = stay;
  const numNights = getNumberOfNights(checkInDate, checkOutDate);
  const change = (changed: Partial<HotelStay>) => setStay((current) => ({ ...current, ...changed }));
  const openDates = () => datesSheet.current?.open();
  const goToRooms = () => {
    setTab('rooms');
    setRoomVisits(roomVisits + 1);
    // The hotel's name then stands right below the collapsed header.
    scroller.current?.scrollTo({ y: HOTEL_HEADER_HEIGHT - top - 36, animated: false });
  };
  const retry = () => void refetch();
  // Rooms that were loaded stay when a refresh fails.
  const hasFailed = Boolean(error) && !isFetching && !hasRates;
  const hasHotel = hotel !== undefined || !hasFailed;

  const content = () => {
    if (!hotel && hasFailed && (!hotelId || isNotFound(error))) {
      return (
        <EmptyState
          icon="hotel-bed-regular"
          title="We couldn’t find this hotel"
          text="It may no longer be listed."
          action={{ label: 'Find another hotel', onPress: () => navigation.replace('HotelSearch', undefined) }}
        />
      );
    }
    if (hasFailed) {
      return (
        <TravelErrorState
          error={error}
          apiPattern={TravelApiPattern.HOTELS}
          title={hotel ? 'We couldn’t load rooms for these dates' : 'We couldn’t load this hotel'}
          onRetry={retry}
        />
      );
    }
    if (!hotel) return <LoadingHotel />;
    if (tab === 'rooms') {
      return (
        <HotelRoomSelections
          hotel={hotel}
          stay={stay}
          numNights={numNights}
          ratePromos={promos?.allHotelRatePromos ?? []}
          isFetching={!hasRates || isFetching}
          tripId={tripId}
          showFees={showFees}
          onChangeDates={openDates}
        />
      );
    }
    if (isModuleAwaited) return <LoadingHotel />;
    return (
      <HotelOverview
        hotel={hotel}
        velloraModule={velloraModule}
        numNights={numNights}
        hideRooms={hideRoomSelector || !hasRates}
        showDvraBenefitsBlock={Boolean(hotel.isDvra)}
        showFees={showFees}
        goToRooms={goToRooms}
      />
    );
  };

  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Box flex={1} bg="element/background/section">
        <ZelkSystemBars style={isCollapsed ? undefined : 'light'} />
        {isCollapsed ? (
          <HotelCollapsedHeader name={hotel?.name} opacityStyles={motion.collapsedOpacityStyles} />
        ) : (
          <FloatingBackButton />
        )}
        <Animated.ScrollView
          keyboardShouldPersistTaps="handled"
          ref={scroller}
          onScroll={motion.scrollHandler}
          scrollEventThrottle={16}
          refreshControl={<PullToRefresh onRefresh={refetch} />}
          contentContainerStyle={styles.scroll}
        >
          <HotelHeader hotel={hotel} />
          <View style={styles.column}>
            {hasHotel && <HotelHeaderDetails hotel={hotel} />}
            <UnfinishedStay />
            {hasHotel && !hideRoomSelector && (
              <StayBar
                checkInDate={checkInDate}
                checkOutDate={checkOutDate}
                numGuests={numGuestAdults + childrenAges.length}
                numRooms={numRooms}
                onPressDates={openDates}
                onPressGuests={() => guestsSheet.current?.open()}
              />
            )}
            {hasHotel && !hideRoomSelector && (
              <TravelTabBar label="Hotel" tabs={TABS} selected={tab} onSelect={setTab} inset={0} />
            )}
            <SpokenMessage id={`${roomVisits}`} text={roomVisits > 0 ? 'Rooms' : undefined} />
            {content()}
          </View>
        </Animated.ScrollView>
        {hotel && tab === 'overview' && !hideRoomSelector && !hasFailed && (
          <PriceFooter
            price={hasRates ? getMinPrices(hotel.rooms, showFees).minPriceCash : undefined}
            numNights={numNights}
            onPress={goToRooms}
          />
        )}
      </Box>
      <HotelDatesSheet
        ref={datesSheet}
        checkInDate={checkInDate}
        checkOutDate={checkOutDate}
        onSelectCheckIn={(day) => change({ checkInDate: day })}
        onSelectCheckOut={(day) => change({ checkOutDate: day })}
      />
      <GuestsSheet
        ref={guestsSheet}
        guests={{ numAdults: numGuestAdults, childrenAges, numRooms }}
        onChange={(guests) =>
          change({ numGuestAdults: guests.numAdults, childrenAges: guests.childrenAges, numRooms: guests.numRooms })
        }
      />
    </ThemeProvider>
  );
}

/** A link to another hotel opens it in the place of this one. */
const HotelScreen = (screen: ScreenProps<'Hotel'>) => <HotelPage key={screen.route.params.hotelId} {...screen} />;

export default withErrorBoundary(HotelScreen, () => <FallbackScreen screen="HotelScreen" />);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  scroll: { paddingBottom: 40 },
  column: { gap: 20, width: '100%', maxWidth: 600, alignSelf: 'center', paddingTop: 20, paddingHorizontal: 20 },
});
