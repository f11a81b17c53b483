/*
 * Shows the found hotels as price markers on a map, with a carousel of cards at the bottom. A
 * press on a marker selects its hotel, which brings it into the carousel, turns the cards to it
 * and centers the map; a swipe of the cards selects in the other direction. useCarousel holds that
 * selection, and HotelMapView hands it to the clusters, the markers and the cards. The camera also
 * moves when the set of found hotels changes, and after a gesture of the member a button offers to
 * search the visible area.
 */
import { MarkerDetails } from '@app/shared/maps/MarkerDetails';
import { getRegionRadius } from '@core/features/map/geometry';
import { formatNumber, toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { PaginatedCarousel } from '@kit/layout/PaginatedCarousel';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import { MapMarker, MapView } from '@platform/map';
import { MapClusters } from '@platform/map/MapClusters';
import type { MapHandle, MapViewport } from '@platform/map/types';
import { getDisplayAmount, getDisplayPoints, getLowestRate } from '@travel/hotels/rates';
import type { Hotel } from '@travel/hotels/types';
import { memo, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SHOWS_FEES, useHotelSearchContext } from '../HotelSearchProvider';
import { extendCarousel } from '../map-carousel';
import { useOpenHotel } from '../use-open-hotel';
import { MAP_CARD_WIDTH_RATIO, useMapCardHeight } from './card-sizes';
import { DVRAHotelCard, HotelCard } from './HotelCard';
import { HotelNoResultsView, HotelsNotLoadedView } from './result-states';
import { SearchFloatingPill } from './SearchFloatingPill';

/** Prices for one night. A hotel without a rate has a sign in their place. */
export function getMarkerTexts(hotel: Hotel, numNights: number, isRateLoading: boolean) {
  const rate = getLowestRate(hotel);
  // Three dots mean that a rate may still arrive, the dash that there is none.
  if (!rate) return { price: isRateLoading ? '...' : '—' };
  // The amount covers the whole stay: 600 dollars over 3 nights show as 200. numNights has to be
  // above zero, here and for the points.
  const dollars = getDisplayAmount(rate.usdAmounts, SHOWS_FEES) / numNights;
  const points = getDisplayPoints(rate, SHOWS_FEES);
  // Points are left out for an isDvra hotel and where the rate has none, since spreading false
  // adds no key. Otherwise 30000 points over 3 nights become 10000.
  return {
    price: toCurrencyString(dollars, { currency: 'USD', round: true }),
    ...(!hotel.isDvra && points !== undefined && { points: `${formatNumber(points / numNights)} pts` }),
  };
}

/**
 * Plain values instead of the hotel object, because memo compares props one by one: getMarkerTexts
 * builds a new object each time, but equal strings inside it still count as unchanged.
 * onSelectItem has to keep its identity for the same reason.
 */
interface MarkerProps {
  id: string;
  name: string;
  latitude: number;
  longitude: number;
  price: string;
  points?: string;
  isDvra: boolean;
  isSelected: boolean;
  onSelectItem: (id: string) => void;
}

/** Drawn again only when its own price or selection changes. */
const HotelMarker = memo(function HotelMarker({
  id,
  name,
  latitude,
  longitude,
  price,
  points,
  isDvra,
  isSelected,
  onSelectItem,
}: MarkerProps) {
  const styles = useThemedStyles(themedStyles);
  // Selection swaps the surface and text colors of a regular marker. An isDvra marker keeps its
  // one background and text color, and shows selection by size and by its place on top.
  const regular = isSelected ? 'element/foreground/content/on-surface' : 'element/background/surface';
  const background = isDvra ? 'visual/fixed/context/context-fixed-deep' : regular;
  const text = isSelected ? 'element/background/surface' : 'element/foreground/content/on-surface';
  const color = isDvra ? 'visual/foreground/content/on-scrim-black' : text;
  // Points appear on the selected marker alone, and the spoken label follows what is shown.
  const shownPoints = isSelected ? points : undefined;
  return (
    <MapMarker
      point={{ latitude, longitude }}
      anchor={{ x: 0.5, y: 1 }}
      zIndex={isSelected ? 1 : 0}
      label={[name, price, shownPoints].filter(Boolean).join(' ')}
      onPress={() => onSelectItem(id)}
    >
      <View style={styles.marker}>
        <Box bg={background} style={[styles.bubble, isSelected && styles.selected]}>
          {isSelected ? <Label.Md color={color}>{price}</Label.Md> : <Label.Sm color={color}>{price}</Label.Sm>}
          {shownPoints && <Label.Xs color={color}>{` ${shownPoints}`}</Label.Xs>}
        </Box>
        <Box bg={background} style={styles.point} />
      </View>
    </MapMarker>
  );
});

/**
 * The ids are the cards in their order, which can be fewer than the hotels found. Without a target
 * the carousel is not asked to turn.
 */
interface CarouselState {
  ids: string[];
  selectedId?: string;
  /** Each press on a marker turns the cards once. */
  target?: { page: number; request: object };
}

/** A scroll that a marker started passes other cards, which must not select them. */
const APP_SCROLL_MS = 1000;

/**
 * Keeps the cards and the selection together, so that both change in one update. The hook returns
 * new functions with each render, and they see the ids and hotels of that render.
 */
function useCarousel(hotels: Hotel[]) {
  const [state, setState] = useState<CarouselState>({ ids: [] });
  // A ref, since it is read when a page changes and nothing drawn depends on it.
  const appScrollEndsAt = useRef(0);
  // Hotels that are no longer found drop out here, during rendering, without a change of state.
  // The selection goes with its hotel, because selectedId is returned only while its id is still
  // in this list.
  const ids = state.ids.filter((id) => hotels.some((hotel) => hotel.id === id));
  return {
    ids,
    selectedId: ids.includes(state.selectedId ?? '') ? state.selectedId : undefined,
    target: state.target,
    // A marker was pressed. The page is looked up in the extended list, since the pressed hotel
    // may not have had a card before.
    select(selectedId: string) {
      // For a press at 5000 ms, follow ignores page changes until 6000 ms.
      appScrollEndsAt.current = Date.now() + APP_SCROLL_MS;
      const extended = extendCarousel(ids, selectedId, hotels);
      // The new request object sets this press apart from an earlier one that led to the same
      // page.
      setState({ ids: extended, selectedId, target: { page: extended.indexOf(selectedId), request: {} } });
    },
    /** The member swiped to another card. */
    follow(page: number) {
      // A page beyond the list gives undefined, and the next line then leaves the selection as it
      // is.
      const selectedId = ids[page];
      if (!selectedId || Date.now() < appScrollEndsAt.current) return;
      // No target is set: the member has already brought the card into view, and a target would
      // turn the carousel again.
      setState({ ids: extendCarousel(ids, selectedId, hotels), selectedId });
    },
  };
}

/**
 * A hotel without a geolocation gets no marker but stays among the hotels. The id is written after
 * the spread, so the hotel's own id is the one that counts.
 */
const locate = (hotels: Hotel[]) =>
  hotels.flatMap((hotel) => (hotel.geolocation ? { ...hotel.geolocation, id: hotel.id, hotel } : []));
const countHotels = (count: number) => `${count} hotels`;

/** Only hotels whose prices would cover each other share a marker. */
const CLUSTER_RADIUS = 16;
/**
 * The bottom edge is missing because it depends on whether cards are shown; the map's padding adds
 * it.
 */
const EDGES = { top: 24, right: 24, left: 24 };
/**
 * Room at the bottom of the map for the floating pill, needed with and without cards.
 */
const PILL_SPACE = 88;
/** The carousel cuts off what lies outside it. */
const SHADOW_HEIGHT = 20;

/** A marker with its price for each hotel, over cards that follow the selected one. */
export function HotelMapView() {
  const context = useHotelSearchContext();
  const { hotels, numNights, isHotelRateLoading, isLoading, region, searchLocation, view } = context;
  const { type } = useZelkTheme();
  const styles = useThemedStyles(themedStyles);
  const { bottom } = useZelkSafeInsets();
  const width = Math.round(useWindowDimensions().width * MAP_CARD_WIDTH_RATIO);
  // Infinite until the first layout, so the minimum below picks the regular card height. With a
  // measured height of 600 and a bottom inset of 34, a card may take up to 600 - 88 - 34 = 478.
  const [mapHeight, setMapHeight] = useState(Number.POSITIVE_INFINITY);
  // In the largest text, a whole card would cover the header as well.
  const cardHeight = Math.min(useMapCardHeight(), mapHeight - PILL_SPACE - bottom);
  const isWidestText = useIsWidestText();
  const openHotel = useOpenHotel();
  const map = useRef<MapHandle>(null);
  const [viewport, setViewport] = useState<MapViewport>();
  const { ids, selectedId, target, select, follow } = useCarousel(hotels);
  // Joins a changing function to a stable one: select is new with each render, while the markers
  // need a callback that stays the same.
  const latestSelect = useRef(select);
  // It has no dependency list, so it runs after every commit, and a press on a marker then works
  // with the current ids and hotels.
  useLayoutEffect(() => {
    latestSelect.current = select;
  });
  // The state initializer runs once per mount, which gives selectItem one identity for the life of
  // the view. Passing select directly would make every marker render again with each render of the
  // map.
  const [selectItem] = useState(() => (id: string) => latestSelect.current(id));

  // Once the cards are there, so that none of them covers the marker.
  const showSelected = useEffectEvent(() => {
    // A selected hotel without a geolocation leaves the camera where it is.
    const selected = hotels.find(({ id }) => id === selectedId)?.geolocation;
    if (selected) map.current?.moveTo({ center: selected });
  });
  useEffect(() => {
    // Only a change of the selected id moves the map. The effect event reads the latest hotels
    // without depending on them, so rates that arrive later do not pull the camera back.
    if (selectedId) showSelected();
  }, [selectedId]);

  // The region that was searched goes before the place that was searched.
  const center = region ?? searchLocation?.geolocation;
  const located = locate(hotels);
  // Joined into a string so that the effect compares contents: a new array with the same ids in
  // the same order moves nothing, while "a,b" becoming "b,a" counts as a change.
  const found = hotels.map(({ id }) => id).join();
  const showFound = useEffectEvent(() => {
    // The offer to search this area belongs to the earlier results, so it goes until the next
    // gesture.
    setViewport(undefined);
    if (region) map.current?.moveTo({ region });
    else if (located.length > 0) map.current?.moveTo({ points: located, margin: 56 });
    else if (center) map.current?.moveTo({ center });
  });
  useEffect(() => {
    // An empty result gives an empty string, and the map then stays at the area the member was
    // looking at.
    if (found) showFound();
  }, [found]);

  function searchHere() {
    if (!viewport) return;
    const { latitude, longitude, latitudeDelta, longitudeDelta } = viewport.region;
    // Rounded to one decimal and at least 1: 3.27 becomes 3.3, and 0.42 becomes 1.
    const radius = Math.max(1, Math.round(getRegionRadius(viewport.region) * 10) / 10);
    // Hides the button at once, without waiting for the new results.
    setViewport(undefined);
    context.onUpdateRegion({ latitude, longitude, latitudeDelta, longitudeDelta, radius });
  }

  // The first camera position, used when no region was searched: all located hotels, else the
  // center, else a fixed point. The margin matches showFound, so the same hotels are framed alike.
  const start =
    located.length > 0 ? { points: located, margin: 56 } : { center: center ?? { latitude: 40.74, longitude: -73.99 } };
  return (
    <View style={styles.fill} onLayout={({ nativeEvent }) => setMapHeight(nativeEvent.layout.height)}>
      <MapView
        ref={map}
        label="Map of hotels"
        colorScheme={type}
        initialTarget={region ? { region } : start}
        padding={{ ...EDGES, bottom: PILL_SPACE + (ids.length > 0 ? cardHeight : 0) }}
        onIdle={(rest, { isGesture }) => {
          // Moves that the app makes itself also end here, and they must not offer a new search.
          if (isGesture) setViewport(rest);
        }}
        testID="hotel-map"
      >
        <MapClusters
          items={located}
          radius={CLUSTER_RADIUS}
          separateId={selectedId}
          getClusterLabel={countHotels}
          renderCluster={(count) => (
            <Box bg="element/background/surface" style={styles.bubble}>
              <Label.Sm>{countHotels(count)}</Label.Sm>
            </Box>
          )}
          renderItem={({ id, latitude, longitude, hotel }) => (
            <HotelMarker
              id={id}
              name={hotel.name}
              latitude={latitude}
              longitude={longitude}
              {...getMarkerTexts(hotel, numNights, isHotelRateLoading(id))}
              isDvra={Boolean(hotel.isDvra)}
              isSelected={id === selectedId}
              onSelectItem={selectItem}
            />
          )}
        />
      </MapView>
      <View style={styles.top}>
        {isLoading && (
          <Box bg="element/background/surface" radius="radius-max" p="padding-lg">
            <ActivityIndicator />
          </Box>
        )}
        {viewport && !isLoading && (
          <Button
            content="Search this area"
            size="small"
            color="contrast"
            treatment="solid"
            onPress={searchHere}
            style={styles.button}
          />
        )}
      </View>
      <View style={[styles.bottom, { paddingBottom: bottom + 16 }]}>
        <SearchFloatingPill view={view} onChangeView={context.onChangeView} />
        {ids.length > 0 && (
          <PaginatedCarousel
            data={ids}
            width={width}
            style={[styles.cards, { height: cardHeight + SHADOW_HEIGHT }]}
            target={target}
            paginationPosition="none"
            onPageChange={follow}
            renderItem={({ item: id, index: page }) => {
              // The carousel holds ids alone, so each card looks up the current hotel and shows
              // its latest rate.
              const hotel = hotels.find((candidate) => candidate.id === id);
              if (!hotel) return null;
              // In the widest text, isDvra hotels use the regular card as well.
              const Card = hotel.isDvra && !isWidestText ? DVRAHotelCard : HotelCard;
              return (
                <MarkerDetails press={page === target?.page && target.request}>
                  <Card
                    hotel={hotel}
                    numNights={numNights}
                    isRateLoading={isHotelRateLoading(id)}
                    width={width}
                    isOnMap
                    onPress={() => openHotel(hotel)}
                  />
                </MarkerDetails>
              );
            }}
          />
        )}
        {!isLoading && hotels.length === 0 && (
          <Box bg="element/background/surface" radius="radius-lg" mx="margin-standard">
            {context.error ? (
              <HotelsNotLoadedView error={context.error} onRetry={context.refetch} />
            ) : (
              <HotelNoResultsView onClearFilters={context.onClearFilters} />
            )}
          </Box>
        )}
      </View>
    </View>
  );
}

/**
 * The cards get SHADOW_HEIGHT more height and the same amount as a negative margin, which makes
 * room for the shadow without moving the layout. The point is a square turned by 45 degrees and
 * pulled up under the bubble. In top and bottom, box-none leaves the map around the controls open
 * to touches.
 */
const themedStyles = createThemedStyleSheet({
  fill: { flex: 1 },
  top: { position: 'absolute', top: 12, left: 0, right: 0, alignItems: 'center', pointerEvents: 'box-none' },
  bottom: { position: 'absolute', left: 0, right: 0, bottom: 0, gap: 12, pointerEvents: 'box-none' },
  button: { alignSelf: 'center' },
  cards: { alignSelf: 'center', marginBottom: -SHADOW_HEIGHT },
  marker: { alignItems: 'center' },
  bubble: {
    alignItems: 'center',
    minWidth: 44,
    paddingVertical: 5,
    paddingHorizontal: 10,
    borderRadius: 14,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    boxShadow: '0px 2px 6px rgba(0, 0, 0, 0.25)',
  },
  point: {
    width: 8,
    height: 8,
    marginTop: -5,
    transform: [{ rotate: '45deg' }],
  },
  selected: { paddingVertical: 8, paddingHorizontal: 12 },
});
