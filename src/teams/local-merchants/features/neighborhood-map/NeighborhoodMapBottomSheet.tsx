import { useMapLocation } from '@app/shared/tabs/map-location';
import { useTask } from '@app/shared/tasks/use-task';
import { usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import type { MapItem } from '@core/features/map/map-items';
import { initializeMapStore } from '@core/features/map/map-store';
import { selectIsSearchingMap } from '@core/features/map/state';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { getShadow } from '@kit/shadows/shadow-text';
import { useLayoutInsets } from '@kit/surfaces/insets/layout-insets';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { MapRegion } from '@platform/map/types';
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { type SharedValue, useAnimatedReaction, useDerivedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useSelector } from 'react-redux';
import { BlurGradient, MapPlaceholderOverlay, SearchAreaButton, SearchIndicator } from './map-overlays';
import { RadialSearchMap, type RadialSearchMapHandle } from './RadialSearchMap';
import { TabLayer } from './TabLayer';
import { followsMember, type MapPosition } from './use-map-position';
import { useRadialSearch } from './use-radial-search';

initializeMapStore();

/** By how much of the screen's height the middle of the uncovered map lies above the screen's middle. */
export function getCenteringOffset(activeSheetPos: number, screenH: number) {
  'worklet';
  return Math.max(0, 0.5 - activeSheetPos / (2 * screenH));
}

const SHEET_STEP = 12;
const SHEET_REST_MS = 80;

/** Where the sheet's top edge last rested, rounded upwards. */
function useRestingPosition(position: Pick<SharedValue<number>, 'get'>, initial: number) {
  const [resting, setResting] = useState(initial);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  function noteMove(top: number) {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setResting(top), SHEET_REST_MS);
  }
  useAnimatedReaction(
    () => Math.floor(position.get() / SHEET_STEP) * SHEET_STEP,
    (top, before) => {
      if (before !== null && top !== before) scheduleOnRN(noteMove, top);
    },
  );
  return resting;
}

const CONTROL_SIZE = 36;
const CONTROL_MARGIN = 20;
const SEARCH_AREA_WIDTH = 170;
/** With less room than this between the header and the sheet, the map counts as covered. */
const LEAST_FREE_HEIGHT = 100;

export interface MapLayerHandle extends Pick<RadialSearchMapHandle, 'animateToCoordinate' | 'returnFromCoordinate'> {
  /** Give `sheetPos` when the sheet is about to move there. */
  centerOnUser(sheetPos?: number): void;
  searchAgain(): void;
}

interface Props {
  ref?: Ref<MapLayerHandle>;
  location: MapPosition;
  /** The top edge of the highest sheet. */
  activeSheetPos: Pick<SharedValue<number>, 'get'>;
  /** Where that edge will be once the sheet has first risen. */
  initialSheetPos: number;
  onMapReady(): void;
  onMarkerPress(item: MapItem): void;
  onHomePress(): void;
  onMapPress(): void;
}

/** The map layer of the Nearby tab: the map, its searches and its controls. */
export default function NeighborhoodMapBottomSheet({ ref, location, activeSheetPos, initialSheetPos, ...on }: Props) {
  const { position, home, isDevicePosition, locate } = location;
  const { type, newTheme } = useZelkTheme();
  const { headerInset } = useLayoutInsets();
  const { width, height: screenH } = useWindowDimensions();
  const { setMapLocation } = useMapLocation();
  const { reset } = usePlxPlacementFilteredContext();
  const { handleRegionChange, searchRegion, searchAgain, showSearchArea, selectedType } = useRadialSearch();
  const isSearching = useSelector(selectIsSearchingMap);
  const locating = useTask();
  const isBusy = isSearching || locating.isRunning;
  const map = useRef<RadialSearchMapHandle>(null);
  const [isReady, setReady] = useState(false);
  const [centerings, setCenterings] = useState(0);
  const isReturning = useRef(false);
  const centeredOn = useRef(position);
  const sheetTop = useRestingPosition(activeSheetPos, initialSheetPos);
  const isCovered = sheetTop < headerInset + LEAST_FREE_HEIGHT;
  // A full sheet leaves the map and its list as they are in the usual view.
  const freeBottom = isCovered ? initialSheetPos : sheetTop;
  // The header covers the map's top, as the sheet does its foot.
  const currentOffset = useDerivedValue(() => getCenteringOffset(activeSheetPos.get() + headerInset, screenH));

  function searchThisArea() {
    const region = map.current?.getRegion();
    if (!region) return;
    map.current?.keepView();
    searchRegion(region);
    // An earlier search in words may have named another place.
    reset(['searchCoordinates', 'searchNeighborhood']);
    setMapLocation({
      latitude: region.latitude + region.latitudeDelta * currentOffset.get(),
      longitude: region.longitude,
    });
  }

  function centerOnUser(sheetPos = freeBottom) {
    isReturning.current = true;
    centeredOn.current = position;
    setMapLocation(undefined);
    map.current?.centerOnUser(getCenteringOffset(sheetPos + headerInset, screenH));
  }

  function handleSettled(region: MapRegion) {
    if (isReturning.current) searchRegion(region);
    else handleRegionChange(region);
    isReturning.current = false;
  }

  useImperativeHandle(ref, () => ({
    animateToCoordinate: (...target) => map.current?.animateToCoordinate(...target),
    returnFromCoordinate: () => map.current?.returnFromCoordinate(),
    centerOnUser,
    searchAgain,
  }));

  // A bucket's limit may have cut off merchants of the category that is now selected.
  const searchForCategory = useEffectEvent(searchAgain);
  useEffect(() => searchForCategory(), [selectedType]);

  const followPosition = useEffectEvent(() => {
    centeredOn.current ??= position;
    const region = map.current?.getRegion();
    if (region && centeredOn.current && followsMember(region, centeredOn.current, location)) centerOnUser();
  });
  // Also once the map is ready: the position may have been found before.
  useEffect(() => followPosition(), [position?.latitude, position?.longitude, isReady]);

  // In an effect, so that the map has the position that the press found.
  const center = useEffectEvent(centerOnUser);
  useEffect(() => {
    if (centerings > 0) center();
  }, [centerings]);

  const freeBand = { from: (headerInset + 4) / screenH, to: freeBottom / screenH };
  const controlAt = (left: number, size: number) => ({
    minX: left,
    maxX: left + size,
    minY: 0,
    maxY: CONTROL_SIZE + 12,
  });
  const controls = [
    controlAt(width - CONTROL_MARGIN - CONTROL_SIZE - 4, CONTROL_SIZE + 8),
    ...(showSearchArea ? [controlAt((width - SEARCH_AREA_WIDTH) / 2, SEARCH_AREA_WIDTH)] : []),
  ];

  const surface = {
    borderColor: newTheme.color['element/foreground/contour/divider'],
    backgroundColor: newTheme.color['element/background/surface'],
    boxShadow: getShadow({ mode: type }).large(),
  };
  return (
    <TabLayer isActive={!isCovered}>
      <View pointerEvents="box-none" style={[styles.controls, { top: headerInset + 8 }]}>
        {showSearchArea && !isBusy ? (
          <SearchAreaButton onPress={searchThisArea} isDarkMode={type === 'dark'} />
        ) : (
          <SearchIndicator isLoading={isBusy} />
        )}
        <PressTarget
          role="button"
          aria-label="Show my location"
          reach={4}
          onPress={() => void locating.run(() => locate().then(() => setCenterings((count) => count + 1)))}
          style={[styles.locate, surface]}
        >
          <Icon token={isDevicePosition ? 'navigation-arrow-fill' : 'navigation-arrow-regular'} size="content-xs-h" />
        </PressTarget>
      </View>
      {position && (
        <RadialSearchMap
          ref={map}
          {...position}
          home={home}
          showUserPosition={isDevicePosition}
          currentOffset={currentOffset}
          initialOffset={getCenteringOffset(initialSheetPos + headerInset, screenH)}
          freeBand={freeBand}
          controls={controls}
          onMapReady={(region) => {
            setReady(true);
            handleRegionChange(region);
            on.onMapReady();
          }}
          onRegionChangeComplete={handleSettled}
          onMarkerPress={on.onMarkerPress}
          onHomePress={on.onHomePress}
          onPress={on.onMapPress}
        />
      )}
      <MapPlaceholderOverlay showMapLoadingOverlay={!isReady} />
      <BlurGradient height={headerInset + 16} />
    </TabLayer>
  );
}

const styles = StyleSheet.create({
  controls: { position: 'absolute', left: 0, right: 0, zIndex: 1, alignItems: 'center' },
  locate: {
    position: 'absolute',
    right: CONTROL_MARGIN,
    width: CONTROL_SIZE,
    height: CONTROL_SIZE,
    borderRadius: CONTROL_SIZE,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
