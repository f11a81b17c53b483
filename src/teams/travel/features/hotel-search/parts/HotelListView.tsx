/*
 * Shows the hotels of the current search as a scrolling column of cards, headed by their count,
 * with a floating pill for changing the view. The hotels, their rate states and the callbacks come
 * from the hotel search context, while useOpenHotel supplies what a press on a card does. With no
 * hotels, ListEmpty takes the place of the rows and picks between loading, failure and no results.
 * The exported view wraps the list in an error boundary, so an error thrown during rendering shows
 * TravelErrorView instead.
 */
import { withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { pluralizeUnit } from '@core/services/text/words';
import { PullToRefresh } from '@kit/screen/PullToRefresh';
import { pageColumn } from '@kit/screen/page-layout';
import { Secondary } from '@kit/screen/text';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { FlashList } from '@shopify/flash-list';
import { TravelTrackingScreens } from '@travel/events';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useHotelSearchContext } from '../HotelSearchProvider';
import { useOpenHotel } from '../use-open-hotel';
import { LIST_PADDING_HORIZONTAL, LIST_PADDING_HORIZONTAL_TOTAL } from './card-sizes';
import { DVRAHotelCard, HotelCard } from './HotelCard';
import { HotelLoadingView, HotelNoResultsView, HotelsNotLoadedView, TravelErrorView } from './result-states';
import { SearchFloatingPill } from './SearchFloatingPill';

/** A wider window shows the list as a column. */
const MAX_WIDTH = 560;

/**
 * The list gets this as a component and passes it no state, so it reads the context itself.
 */
function ListEmpty() {
  const { isLoading, isFetching, error, refetch, onClearFilters } = useHotelSearchContext();
  // Loading is tested first, so neither an error nor the message about no results shows while it
  // lasts.
  if (isLoading) return <HotelLoadingView />;
  if (error) {
    return (
      <View style={pageColumn}>
        <HotelsNotLoadedView error={error} onRetry={refetch} isRetrying={isFetching} />
      </View>
    );
  }
  return <HotelNoResultsView onClearFilters={onClearFilters} />;
}

function HotelList() {
  // isHotelRateLoading also serves as the list's extraData: when it changes, the rows render again
  // even if the hotels array is the same.
  const { hotels, filters, numNights, isHotelRateLoading, onRefresh, view, onChangeView } = useHotelSearchContext();
  const openHotel = useOpenHotel();
  const { bottom } = useZelkSafeInsets();
  // Cards take their width as a number, so this has to agree with the maxWidth and padding of the
  // content container below. A window 800 wide gives 560 less the padding, one 390 wide gives 390
  // less the padding.
  const width = Math.min(useWindowDimensions().width, MAX_WIDTH) - LIST_PADDING_HORIZONTAL_TOTAL;
  const count = pluralizeUnit({ count: hotels.length, singularUnitName: 'hotel', showCount: true });
  return (
    <View style={styles.fill}>
      <FlashList
        // Another order or filter shows its hotels from the top.
        key={JSON.stringify(filters)}
        keyboardShouldPersistTaps="handled"
        data={hotels}
        keyExtractor={({ id }) => id}
        getItemType={({ isDvra }) => (isDvra ? 'curated' : 'regular')}
        renderItem={({ item: hotel }) => {
          // This choice has to match getItemType above: FlashList reuses views within one type,
          // and the two cards are different components.
          const Card = hotel.isDvra ? DVRAHotelCard : HotelCard;
          return (
            <Card
              hotel={hotel}
              numNights={numNights}
              isRateLoading={isHotelRateLoading(hotel.id)}
              width={width}
              onPress={() => openHotel(hotel)}
            />
          );
        }}
        extraData={isHotelRateLoading}
        maintainVisibleContentPosition={{ disabled: true }}
        refreshControl={onRefresh && <PullToRefresh onRefresh={onRefresh} />}
        ItemSeparatorComponent={Separator}
        ListHeaderComponent={
          hotels.length > 0 ? (
            <Secondary.Xs style={styles.note}>{count} • Prices include taxes and fees</Secondary.Xs>
          ) : null
        }
        ListEmptyComponent={ListEmpty}
        contentContainerStyle={{
          width: '100%',
          maxWidth: MAX_WIDTH,
          alignSelf: 'center',
          paddingHorizontal: hotels.length > 0 ? LIST_PADDING_HORIZONTAL : 0,
          paddingBottom: bottom + 88,
        }}
      />
      {hotels.length > 0 && (
        <View style={[styles.pill, { bottom: bottom + 20 }]}>
          <SearchFloatingPill view={view} onChangeView={onChangeView} />
        </View>
      )}
    </View>
  );
}

export const HotelListView = withErrorBoundary(HotelList, () => (
  <TravelErrorView screen={TravelTrackingScreens.HOTEL_LIST} />
));

/**
 * Kept outside HotelList so that its identity is stable and the separators are not mounted anew
 * with each render.
 */
const Separator = () => <View style={styles.separator} />;

/**
 * The pill's container spans the full width, and box-none lets touches beside the pill reach the
 * cards under it.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  note: { paddingBottom: 12 },
  separator: { height: 16 },
  pill: { position: 'absolute', left: 0, right: 0, pointerEvents: 'box-none' },
});
