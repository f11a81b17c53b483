import { MarkerDetails } from '@app/shared/maps/MarkerDetails';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { pluralizeUnit } from '@core/services/text/words';
import { useToday } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Page, PageFrame } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { MapMarker } from '@platform/map';
import type { MapPoint, MapRegion } from '@platform/map/types';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { BuyHomeTrackingEvents, trackHomeView } from '../events';
import { FullscreenMap, type FullscreenMapHandle } from '../map/FullscreenMap';
import { CenterOnUserButton, HomesMarker, MeasureMarkerRadius, UserMapMarker } from '../map/markers';
import {
  buildMapItems,
  clusterRadiusOf,
  createHomesIndex,
  describeMarker,
  homesWithin,
  isLocated,
  type MapItem,
} from '../map/rules';
import { useCardsOverMap } from '../map/use-cards-over-map';
import { useMapSearch } from '../map/use-map-search';
import { HomeCard } from '../parts/HomeCard';
import { useCardWidths } from '../parts/HomesCarousel';
import { MainTabFilters } from '../parts/MainTabFilters';
import { useCurrentArea } from '../parts/search-sheets';
import { ficoScoreOf } from '../search';
import { editSearchPreferences, setSearchArea } from '../state';
import type { HomeListing, SearchArea, SearchPreferences } from '../types';
import { type HomeSearch, useSearchPreferences, withArea } from '../use-home-search';

const OPENING_ZOOM = 14;
/** A larger cluster zooms in instead of listing its homes. */
const MOST_LISTED = 4;
const NO_HOMES: HomeListing[] = [];
const VISIBLE_AREA: SearchArea = { label: 'Map area' };

function SelectedHomes({ homes }: { homes: HomeListing[] }) {
  const { fullWidth, previewWidth } = useCardWidths();
  const [first] = homes;
  if (first && homes.length === 1) {
    return (
      <View style={styles.centered}>
        <HomeCard home={first} width={fullWidth} trackingId="map" inMap />
      </View>
    );
  }
  return (
    <HorizontalScroller contentContainerStyle={styles.cards}>
      {homes.map((home) => (
        <HomeCard key={home.listingId} home={home} width={previewWidth} trackingId="map" isPreview />
      ))}
    </HorizontalScroller>
  );
}

const Notice = ({ children }: { children: string }) => <Label.Md role="status">{children}</Label.Md>;

interface MapProps {
  search: HomeSearch;
  /** What finds the homes of a collection. The member's own search then stays as it is. */
  collection?: SearchPreferences;
}

function HomesMap({ search: current, collection }: MapProps) {
  const { navigateTo } = useZelkNavigation();
  const dispatch = useAppDispatch();
  const { width } = useWindowDimensions();
  const { locate } = useCurrentArea();
  const map = useRef<FullscreenMapHandle>(null);
  const initPreferences = collection ?? current.preferences;
  const [preferences, setPreferences] = useState(initPreferences);
  /** Undefined once the member has searched what the map shows. */
  const [area, setArea] = useState<SearchArea | undefined>(current.area);
  const [region, setRegion] = useState<MapRegion>();
  const [hasMoved, setMoved] = useState(false);
  const [selection, setSelection] = useState<MapItem & { homes: HomeListing[] }>();
  const [visitedIds, setVisitedIds] = useState<string[]>([]);
  const [markerRadius, setMarkerRadius] = useState(36);
  const [userPoint, setUserPoint] = useState<MapPoint>();

  const { homes, isSearching, isError, search, searchNext, retry, priceAgain, cancelShift } = useMapSearch({
    initPreferences,
    profile: current.profile,
    onStart() {
      setSelection(undefined);
      setMoved(false);
    },
    onShift({ latitude, longitude }) {
      // The member may have moved the map while the search ran.
      const showsHomes = region && homes && homesWithin(region, homes).length > 0;
      if (!hasMoved || !showsHomes) map.current?.shiftToLocation(latitude, longitude);
    },
  });
  // Whoever has moved the map since is offered a search of where they are.
  useRetryFailed(isError && !hasMoved, retry);
  // Also when the member has changed their buying profile on a home's page, which then shows another payment.
  const { annualIncome, liabilitiesSum } = current.profile;
  const searchNow = useEffectEvent(
    () => void (homes ? priceAgain() : searchNext({ sessionToken: area?.sessionToken })),
  );
  const today = useToday();
  useEffect(() => searchNow(), [annualIncome, liabilitiesSum, ficoScoreOf(current.profile), today]);

  const index = createHomesIndex(homes ?? NO_HOMES, clusterRadiusOf(markerRadius, region), width);
  const { items, clusters } = buildMapItems(homes ?? NO_HOMES, index, region);
  const homesOf = ({ id }: MapItem) => clusters.get(id) ?? homes?.filter(({ listingId }) => listingId === id) ?? [];
  const { setMapHeight, makeRoom, isInSight } = useCardsOverMap({ map, region, selection, markerRadius });
  // A search of what the map shows also finds homes beyond its edges.
  const found = homes && !area && region ? homesWithin(region, homes) : homes;

  /** Searches afresh, since the homes on the map may not match the new preferences. */
  function applyPreferences(next: SearchPreferences, nextArea = area) {
    const request = nextArea
      ? { preferences: withArea(next, nextArea), sessionToken: nextArea.sessionToken }
      : { region, preferences: next, isUpdate: true };
    if (!searchNext(request)) return;
    setPreferences(next);
    setArea(nextArea);
  }

  function changePreferences(edits: SearchPreferences) {
    applyPreferences({ ...preferences, ...edits });
    // A listing opened from here must show the payment that its card showed.
    if (!collection || edits.mortgageOptimization) dispatch(editSearchPreferences(edits));
  }

  function changeArea(next: SearchArea) {
    applyPreferences(preferences, next);
    if (!collection) dispatch(setSearchArea(next));
    // Where no home is found, nothing else would move the map.
    const { latitude, longitude } = next;
    if (latitude !== undefined && longitude !== undefined) map.current?.shiftToLocation(latitude, longitude);
  }

  function searchVisibleArea() {
    if (!region || !search({ region, preferences })) return;
    setArea(undefined);
  }

  function select(item: MapItem) {
    cancelShift();
    const selected = homesOf(item);
    if (selected.length > MOST_LISTED) {
      setSelection(undefined);
      map.current?.moveTo({ points: selected.filter(isLocated), maxZoom: 19 });
      return;
    }
    setSelection({ ...item, homes: selected });
    setVisitedIds((ids) => [...ids, item.id]);
  }

  async function centerOnUser() {
    const position = await locate();
    if (!position) return;
    setUserPoint(position);
    map.current?.shiftToLocation(position.latitude, position.longitude);
    setMoved(true);
  }

  function renderMarker({ id, item, selected }: { id: string; item: MapItem; selected: boolean }) {
    const restingState = visitedIds.includes(id) ? 'visited' : 'plain';
    return (
      <HomesMarker item={item} homes={homesOf(item)} region={region} state={selected ? 'selected' : restingState} />
    );
  }

  function renderStatus() {
    if (isSearching) return <Notice>Searching…</Notice>;
    const button = { size: 'medium', behavior: 'fill' } as const;
    if (hasMoved) return <Button {...button} content="Search this area" onPress={searchVisibleArea} />;
    if (isError) return <Button {...button} content="Search failed. Try again" onPress={retry} />;
    if (!found) return null;
    if (found.length === 0) return <Notice>No homes match your search here</Notice>;
    return (
      <>
        <Notice>{`${pluralizeUnit({ count: found.length, singularUnitName: 'home', showCount: true })} found`}</Notice>
        <Secondary.Xs>Prices are monthly payments</Secondary.Xs>
      </>
    );
  }

  // A place has no coordinates until its first home arrives.
  const { latitude, longitude } = area ?? region ?? VISIBLE_AREA;
  const isPoint = latitude !== undefined && longitude !== undefined;
  const center = isPoint ? { latitude, longitude } : homes?.find(isLocated);

  return (
    <PageFrame
      testID="homes-map"
      title="Homes for sale"
      footer={
        <Box flexDirection="row" alignItems="center" gap="between-md">
          <Box flex={1}>{renderStatus()}</Box>
          {center && <CenterOnUserButton onPress={() => void centerOnUser()} />}
        </Box>
      }
      action={
        <ButtonIcon
          icon="heart-regular"
          color="secondary"
          treatment="ghost"
          accessibilityLabel="Saved homes"
          onPress={() => navigateTo('SavedHomes')}
        />
      }
    >
      <Box px="padding-4xl" pb="padding-sm">
        <MainTabFilters
          showsBudget
          area={area ?? VISIBLE_AREA}
          preferences={preferences}
          onAreaChange={changeArea}
          onChange={changePreferences}
        />
      </Box>
      <Box
        flex={1}
        bg="element/background/container"
        onLayout={({ nativeEvent }) => setMapHeight(nativeEvent.layout.height)}
      >
        {!center && homes && !isSearching && (
          <EmptyState
            icon="house-line-regular"
            title="No homes to show here"
            text="Try a higher monthly payment, fewer filters or another city."
          />
        )}
        {center && (
          <FullscreenMap
            ref={map}
            label="Map of homes for sale"
            initialTarget={{ center, zoom: OPENING_ZOOM }}
            onReady={(viewport) => setRegion(viewport.region)}
            onIdle={(viewport, { isGesture }) => {
              setRegion(viewport.region);
              if (!isGesture) return;
              cancelShift();
              setMoved(true);
            }}
            onPress={() => setSelection(undefined)}
          >
            {userPoint && (
              <MapMarker point={userPoint} label="Your location">
                <UserMapMarker />
              </MapMarker>
            )}
            {items.filter(isInSight).map((item) => (
              <MapMarker
                key={item.id}
                point={item}
                label={describeMarker(item, homesOf(item))}
                zIndex={item.id === selection?.id ? 2 : 1}
                onPress={() => select(item)}
              >
                {renderMarker({ id: item.id, item, selected: item.id === selection?.id })}
              </MapMarker>
            ))}
          </FullscreenMap>
        )}
        <MeasureMarkerRadius mapItems={items} renderMarker={renderMarker} onSetRadius={setMarkerRadius} />
        {selection && (
          <MarkerDetails
            key={selection.id}
            press={selection}
            style={styles.selection}
            onLayout={({ nativeEvent }) => makeRoom(nativeEvent.layout.height)}
          >
            <SelectedHomes homes={selection.homes} />
          </MarkerDetails>
        )}
      </Box>
    </PageFrame>
  );
}

export default function HomesMapScreen({ route }: ScreenProps<'HomesMap'>) {
  const query = useSearchPreferences();
  const search = query.currentData;
  useEffect(() => {
    trackHomeView(BuyHomeTrackingEvents.ENTER_MAP_SCREEN);
    return () => trackHomeView(BuyHomeTrackingEvents.EXIT_MAP_SCREEN);
  }, []);
  if (search) return <HomesMap search={search} collection={route.params?.initPreferences} />;
  return (
    <Page title="Homes for sale">
      <QueryView query={query} errorTitle="We couldn’t load homes" />
    </Page>
  );
}

const styles = StyleSheet.create({
  selection: { position: 'absolute', left: 0, right: 0, bottom: 0, paddingBottom: 28, pointerEvents: 'box-none' },
  centered: { alignSelf: 'center' },
  cards: { gap: 12, paddingHorizontal: 20 },
});
