import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useAuth } from '@core/features/auth/selectors';
import { DEVICE_SAFE_TOP_PADDING } from '@core/services/config/app-constants';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { Button } from '@kit/controls/buttons/Button';
import { FloatingBackButton } from '@kit/controls/navigation-buttons/FloatingBackButton';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { HeaderScrollContext, ListScroller } from '@kit/surfaces/headers/ListScroller';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { Heading } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useIsFocused } from '@react-navigation/native';
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { TravelApiPattern } from '@travel/errors/codes';
import type { AwardPricing } from '@travel/flights/award-pricing';
import { getSliceIdentityKey } from '@travel/flights/change/offers';
import { MARKETING_OPERATING_CARRIER_EQUIVALENCY_MAP } from '@travel/flights/checkout/carriers';
import { useFlightBookingLookUp } from '@travel/flights/checkout/use-flight-booking-look-up';
import { CabinClass } from '@travel/flights/enums';
import type { GroupedFlightOffer } from '@travel/flights/grouped-offers';
import { FlightType } from '@travel/search/enums';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedReaction, useAnimatedStyle } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { TravelErrorState } from '../../../parts/TravelErrorState';
import { UnfinishedBooking } from '../../travel-checkout/parts/UnfinishedBooking';
import {
  AnimatedCollapsedHeader,
  COLLAPSED_HEADER_HEIGHT,
  EXPANDED_HEADER_HEIGHT,
  getGuestsText,
  TravelType,
} from '../../travel-search/parts/headers';
import { useHeaderScrollAnimation } from '../../travel-search/use-header-scroll-animation';
import { useAwardPricing } from '../award-pricing';
import { useTransferPartnerByAirline } from '../content';
import { useFlightSearchContext } from '../FlightSearchProvider';
import { FLIGHT_DEFAULT_FILTERS, isFiltering } from '../rules';
import { getPartySize, getTotalNote } from '../search-params';
import { useFilteredAndSortedOffers } from '../use-results';
import { AwardPricingBanner } from './awards';
import { FlightPreviewSheet } from './FlightPreviewSheet';
import { FlightResultCard, type ResultSettings } from './FlightResultCard';
import { FlightSearchForm } from './FlightSearchForm';
import { FlightNoResultsView, FlightsIconLegend, FlightsLoadingView } from './indicators';
import {
  FlightSearchHeaderCollapsed,
  FlightSearchHeaderExpanded,
  FlightSearchHeaderSticky,
  SelectedFlightsBlock,
} from './results-headers';

/** What the list shows now: outbound flights or, once one is chosen, the returns that go with it. */
function useShownResults(awardPricing: AwardPricing | undefined) {
  const context = useFlightSearchContext();
  const { filterState, showAwardPrice, selectedOutboundOffer, returnCabinClass, ...data } = context;
  const { filters, selectedTab, cabinClass: cabinFilter } = filterState;
  const tabCabin = selectedTab === 'award' ? (cabinFilter ?? CabinClass.ECONOMY) : selectedTab;
  const cabinClass = selectedOutboundOffer ? returnCabinClass : tabCabin;
  const offers = useFilteredAndSortedOffers({
    offers: data.offers,
    tripType: data.tripType,
    outboundComparisonKey: selectedOutboundOffer && getSliceIdentityKey(selectedOutboundOffer.outboundSlice),
    outboundFareBrandName: selectedOutboundOffer?.outboundSlice.fareBrandName,
    outboundCabinClass: selectedOutboundOffer?.outboundSlice.segments[0]?.passengers?.[0]?.cabinClass,
    awardPricingMap: data.awardPricingMap,
    carrierEquivalencyMap: MARKETING_OPERATING_CARRIER_EQUIVALENCY_MAP,
    cabinClass,
    filters: showAwardPrice ? { ...filters, cabinClass } : filters,
    filterByAwardAvailability: showAwardPrice && filters.showAwardAvailability,
    // The outbound flight's price may be that of a way back in another cabin.
    skipClassFiltering: selectedOutboundOffer !== null,
    awardPricing,
  });
  return { offers, cabinClass, isOutbound: !selectedOutboundOffer };
}

/** Asks whether to look again once the shown prices no longer hold. */
function ExpiredDialog() {
  const { showExpiredAlert, searchAgain } = useFlightSearchContext();
  // A checkout that lies over the results has its own word on expired offers.
  const isFocused = useIsFocused();
  return (
    <SheetDialog
      show={showExpiredAlert && isFocused}
      close={searchAgain}
      accessibilityLabel="These prices have expired"
    >
      <Box gap="between-lg" py="padding-3xl">
        <Heading.Sm>These prices have expired</Heading.Sm>
        <Secondary.Md>Airlines update fares often. Refresh to see what’s available now.</Secondary.Md>
        <Button content="Refresh prices" size="large" behavior="fill" onPress={searchAgain} />
      </Box>
    </SheetDialog>
  );
}

const UnfinishedFlight = () => <UnfinishedBooking submission={useFlightBookingLookUp()} noun="flight" />;

/** The results of a flight search under a picture of the destination. */
export function FlightResults() {
  const context = useFlightSearchContext();
  const { search, isLoading, error, showAwardPrice, previewOffer, selectedOutboundOffer } = context;
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const { data: awardPricing } = useAwardPricing();
  const { offers, cabinClass, isOutbound } = useShownResults(awardPricing);
  const { airlineToCurrencyMap } = useTransferPartnerByAirline(undefined, { skip: !showAwardPrice });
  const { top, bottom } = useZelkSafeInsets();
  const [stickyHeight, setStickyHeight] = useState(102);
  const [isCollapsed, setCollapsed] = useState(false);
  const editSheet = useRef<SheetHandle>(null);
  const isFocused = useIsFocused();
  // Back leads from the return flights to the outbound ones. A checkout on top may leave altogether.
  useStepBack(isFocused && selectedOutboundOffer !== null, () => context.setSelectedOutboundOffer(null));

  const motion = useHeaderScrollAnimation(EXPANDED_HEADER_HEIGHT);
  const { scrollY } = motion;
  // Another choice shows its list from the top, below the headers as they are.
  const list = useRef<FlashListRef<GroupedFlightOffer>>(null);
  /** How far the outbound flights were scrolled when one was opened, for a member who comes back from the return flights. */
  const outboundOffset = useRef(0);
  const { filterState } = context;
  const showTop = useEffectEvent(() => {
    outboundOffset.current = 0;
    if (scrollY.get() > SCROLL_TO_COLLAPSED)
      list.current?.scrollToOffset({ offset: SCROLL_TO_COLLAPSED, animated: false });
  });
  useEffect(() => showTop(), [filterState]);

  // The filters lie over the list, so in a browser the mouse wheel has to be handed on to it.
  const handOnWheel = {
    onWheel({ deltaY }: { deltaY: number }) {
      if (deltaY !== 0) list.current?.scrollToOffset({ offset: scrollY.get() + deltaY, animated: false });
    },
  };

  const collapsedBottom = top + DEVICE_SAFE_TOP_PADDING + COLLAPSED_HEADER_HEIGHT;
  const stickyMotion = useAnimatedStyle(() => ({
    transform: [{ translateY: Math.max(collapsedBottom, EXPANDED_HEADER_HEIGHT - scrollY.get()) }],
  }));
  useAnimatedReaction(
    () => scrollY.get() > EXPANDED_HEADER_HEIGHT / 2,
    (isNow, was) => {
      if (isNow !== (was ?? false)) scheduleOnRN(setCollapsed, isNow);
    },
  );

  const header = {
    destination: isOutbound ? search.destination : search.origin,
    numPassengers: getPartySize(search),
    departureDate: isOutbound ? search.departureDate : (search.returnDate ?? ''),
    returnDate: isOutbound ? search.returnDate : undefined,
    onPress: () => editSheet.current?.open(),
  };
  const settings: ResultSettings = {
    isOutbound,
    cabinClass,
    isSignedIn: isAuthenticated,
    isAwardMode: showAwardPrice,
    awardPricing,
    airlineToCurrencyMap,
  };
  const open = (offer: GroupedFlightOffer) => {
    if (isOutbound) outboundOffset.current = scrollY.get();
    if (isAuthenticated) return context.setPreviewOffer(offer);
    // A guest is sent to sign in, whichever fare it is.
    const [fare] = Object.values(offer.outboundDetails.classesAndPricesByNgsShelf);
    if (fare) context.selectOffer(fare.offer);
  };

  const emptyState = () => {
    if (isLoading) return <FlightsLoadingView />;
    if (!error) {
      const { filters } = filterState;
      const clear = () => context.setFilters({ ...FLIGHT_DEFAULT_FILTERS, selectedSort: filters.selectedSort });
      return (
        <FlightNoResultsView
          hasForeignFaresOnly={context.hasForeignFaresOnly}
          onClearFilters={context.offers.length > 0 && isFiltering(filters) ? clear : undefined}
        />
      );
    }
    return (
      <TravelErrorState
        error={error}
        apiPattern={TravelApiPattern.FLIGHTS}
        title="We couldn’t load flights"
        onRetry={context.searchAgain}
      />
    );
  };
  const priceNote = showAwardPrice
    ? `Points for ${getGuestsText(getPartySize(search), TravelType.FLIGHT)}, one way`
    : getTotalNote(search, isOutbound);
  const hasMarks =
    !showAwardPrice &&
    offers.some(({ isNDC, availableAirlineCreditIds }) => isNDC || availableAirlineCreditIds?.length);

  return (
    <Box flex={1} bg="element/background/section" testID="flight-results">
      <ZelkSystemBars style={isCollapsed ? undefined : 'light'} />
      <FloatingBackButton />
      <SpokenMessage text={isOutbound ? 'Outbound flights' : 'Return flights'} />
      <HeaderScrollContext value={scrollY}>
        <FlashList
          keyboardShouldPersistTaps="handled"
          ref={list}
          // The return flights start at their top.
          key={isOutbound ? 'outbound' : 'return'}
          onLoad={() => {
            if (isOutbound) list.current?.scrollToOffset({ offset: outboundOffset.current, animated: false });
          }}
          data={isLoading ? [] : offers}
          // Otherwise another order scrolls along with the flight that was on top.
          maintainVisibleContentPosition={{ disabled: true }}
          keyExtractor={(offer) => offer.groupId}
          renderItem={({ item }) => <FlightResultCard offer={item} onPress={open} {...settings} />}
          extraData={settings}
          renderScrollComponent={ListScroller}
          ItemSeparatorComponent={Separator}
          ListHeaderComponent={
            <View>
              <View style={styles.picture}>
                <FlightSearchHeaderExpanded {...header} opacityStyles={motion.expandedOpacityStyles} />
              </View>
              <View style={{ height: stickyHeight }} />
              <View style={styles.notes}>
                <SelectedFlightsBlock isInList />
                {/* After a reload in the middle of a booking, the member is back here. */}
                {isAuthenticated && <UnfinishedFlight />}
                {showAwardPrice && <AwardPricingBanner />}
                {!isLoading && offers.length > 0 && (
                  <Secondary.Xs role="status">
                    {pluralizeUnit({
                      count: offers.length,
                      singularUnitName: isOutbound ? 'flight' : 'return flight',
                      showCount: true,
                    })}
                    {isAuthenticated && ` • ${priceNote}`}
                  </Secondary.Xs>
                )}
              </View>
            </View>
          }
          ListEmptyComponent={<View style={styles.empty}>{emptyState()}</View>}
          ListFooterComponent={
            !isLoading && hasMarks ? (
              <View style={styles.legend}>
                <FlightsIconLegend />
              </View>
            ) : null
          }
          contentContainerStyle={{ paddingBottom: bottom + 24 }}
        />
      </HeaderScrollContext>

      <Animated.View
        {...handOnWheel}
        style={[styles.sticky, stickyMotion]}
        onLayout={({ nativeEvent }) => setStickyHeight(nativeEvent.layout.height)}
      >
        <FlightSearchHeaderSticky />
      </Animated.View>

      <Animated.View
        pointerEvents="none"
        style={[styles.backdrop, { height: collapsedBottom }, motion.collapsedOpacityStyles]}
      >
        <Box flex={1} bg="element/background/section" />
      </Animated.View>
      {isCollapsed && (
        <AnimatedCollapsedHeader height={COLLAPSED_HEADER_HEIGHT} opacityStyles={motion.collapsedOpacityStyles}>
          <FlightSearchHeaderCollapsed {...header} />
        </AnimatedCollapsedHeader>
      )}

      {previewOffer && (
        <FlightPreviewSheet
          key={previewOffer.groupId}
          offer={previewOffer}
          isOutbound={isOutbound}
          cabinClass={cabinClass}
        />
      )}
      <SheetPartial
        ref={editSheet}
        accessibilityLabel="Edit your search"
        head={<SheetCloseToolBar title="Edit your search" onClose={() => editSheet.current?.close()} />}
      >
        <FlightSearchForm
          navigateTo={navigateTo}
          defaultTripType={search.returnDate ? FlightType.Round : FlightType.OneWay}
          defaultDepartureDate={search.departureDate}
          defaultArrivalDate={search.returnDate}
          defaultFromAirport={search.origin}
          defaultToAirport={search.destination}
          defaultTravelers={{ numAdults: search.adults, numChildren: search.children, numInfants: search.infants }}
          tripId={search.tripId}
          view={{ showAwardPrice, awardPriceCabinClass: search.awardPriceCabinClass }}
          onSearch={() => editSheet.current?.close()}
        />
      </SheetPartial>
      <ExpiredDialog />
    </Box>
  );
}

/** How far the picture scrolls until the filters stand at the top. */
const SCROLL_TO_COLLAPSED = EXPANDED_HEADER_HEIGHT - COLLAPSED_HEADER_HEIGHT - DEVICE_SAFE_TOP_PADDING;

const Separator = () => <View style={styles.separator} />;

const styles = StyleSheet.create({
  picture: { height: EXPANDED_HEADER_HEIGHT },
  notes: { gap: 10, paddingBottom: 12, paddingHorizontal: 20, width: '100%', maxWidth: 560, alignSelf: 'center' },
  empty: { paddingHorizontal: 20, width: '100%', maxWidth: 560, alignSelf: 'center' },
  legend: { alignItems: 'center', padding: 20 },
  separator: { height: 12 },
  sticky: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  backdrop: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 2 },
});
