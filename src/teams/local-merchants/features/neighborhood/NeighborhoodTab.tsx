import { useMapLocation } from '@app/shared/tabs/map-location';
import type { NeighborhoodParams } from '@app/shared/tabs/params';
import { useSheetControl } from '@app/shared/tabs/sheet-control';
import { useBottomTabBarHeight } from '@app/shared/tabs/use-bottom-tab-bar-height';
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import { useAuth } from '@core/features/auth/selectors';
import { usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import { PlxRoutingProvider } from '@core/features/placements/routing';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import type { SheetHandle } from '@kit/sheets/core/types';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { useCloseRequest } from '@platform/close-request/use-close-request';
import { Suspense, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useDerivedValue, useSharedValue } from 'react-native-reanimated';
import { useDiningDeeplinkSync } from '../category/dining-params';
import { SNAP_COLLAPSED_OFFSET, SNAP_INDEX_EXPANDED } from '../neighborhood-map/constants';
import NeighborhoodMapBottomSheet, { type MapLayerHandle } from '../neighborhood-map/NeighborhoodMapBottomSheet';
import { TabLayer } from '../neighborhood-map/TabLayer';
import { useMapAnalytics } from '../neighborhood-map/use-map-analytics';
import { useMapPosition } from '../neighborhood-map/use-map-position';
import { CHIP_ROW_HEIGHT } from './parts/CategorySelectorBottom';
import { InlineMerchantSheet } from './parts/InlineMerchantSheet';
import { NeighborhoodSheet } from './parts/NeighborhoodSheet';
import { TabsRedesignHeader } from './parts/TabsRedesignHeader';
import { useAndroidBackHandler } from './use-android-back-handler';
import { useMapHandlers } from './use-map-handlers';
import { useNeighborhoodOverlayController } from './use-neighborhood-overlay-controller';
import { useRequestedCategory, useSelectedMerchant } from './use-route-selection';

const InlineCategorySheet = lazyPart(() => import('./parts/InlineCategorySheet'));

/** The share of the screen that the sheet covers when the tab opens. */
const EXPANDED_SHARE = 0.56;
const CATEGORY_SNAP_POINTS = ['45%', '100%'];
/** After a press on the tab bar, the sheet waits for the map to finish moving. */
export const NEIGHBORHOOD_TAB_BAR_DEFER_SHEET_MS = 440;

/** Collapsed, the sheet shows its chips above the tab bar. */
function useSnapPoints() {
  const { top, bottom } = useZelkSafeInsets();
  const room = useWindowDimensions().height - top;
  const tabBarHeight = useBottomTabBarHeight();
  const collapsed = Math.max(bottom, 16) + tabBarHeight + 12 + CHIP_ROW_HEIGHT + SNAP_COLLAPSED_OFFSET;
  const expanded = Math.max(room * EXPANDED_SHARE, collapsed);
  return { snapPoints: [collapsed, (collapsed + expanded) / 2, expanded, '100%'], expandedTop: top + room - expanded };
}

/** Nearby: a map of merchants under three sheets, for the neighborhood, a category and a merchant. */
export function NeighborhoodTab({ params }: { params: NeighborhoodParams }) {
  const { merchantId, categoryToken } = params;
  const { navigation, navigateTo } = useZelkNavigation();
  const { openNeighborhoodSheet, onOpenNeighborhoodSheet } = useSheetControl();
  const { mapLocation } = useMapLocation();
  const location = useMapPosition();
  const locationCoordinates = mapLocation ?? location.position;
  const place = { locationCoordinates, isPlaceAwaited: useBriefWait(!locationCoordinates) };
  const { trackPinPress } = useMapAnalytics();
  const { snapPoints, expandedTop } = useSnapPoints();
  const map = useRef<MapLayerHandle>(null);
  const sheet = useRef<SheetHandle>(null);
  const [isMapReady, setMapReady] = useState(false);

  const { height } = useWindowDimensions();
  const neighborhoodPosition = useSharedValue(height);
  const categoryPosition = useSharedValue(height);
  const merchantPosition = useSharedValue(height);
  const activeSheetPos = useDerivedValue(() =>
    Math.min(neighborhoodPosition.get(), categoryPosition.get(), merchantPosition.get()),
  );

  const isOverlayOpen = Boolean(merchantId || categoryToken);
  const [hasOpenedCategory, setHasOpenedCategory] = useState(false);
  if (categoryToken && !hasOpenedCategory) setHasOpenedCategory(true);
  const handlers = useMapHandlers(map, sheet);
  const [startCount, setStartCount] = useState(0);
  const showFirstPlaces = () => setStartCount((count) => count + 1);
  const { handleNeighborhoodSheetChange } = useNeighborhoodOverlayController(sheet, isOverlayOpen);
  useRequestedCategory(params, handlers, showFirstPlaces);
  useSelectedMerchant(merchantId, map, isMapReady);
  useDiningDeeplinkSync({ routeParams: params, plxPlacementFiltered: usePlxPlacementFilteredContext() });

  const isMember = useAuth().isAuthenticated;
  const openConcierge = useOpenConcierge();
  const askConcierge = (request = '') =>
    openConcierge({
      source: 'category',
      shouldOpenNewConversation: true,
      initialMessage: { message: request, shouldSend: false },
    });

  function onOverlayBack() {
    if (merchantId) handlers.closeMerchant();
    else if (categoryToken) handlers.closeCategory();
    return isOverlayOpen;
  }
  useAndroidBackHandler({ onOverlayBack });
  useCloseRequest(Platform.OS === 'web' && isOverlayOpen, onOverlayBack);

  const bringSheetBack = useEffectEvent(() => {
    if (isOverlayOpen) handlers.closeCategory();
    else sheet.current?.snapToIndex(SNAP_INDEX_EXPANDED);
  });
  useEffect(() => onOpenNeighborhoodSheet(() => bringSheetBack()), [onOpenNeighborhoodSheet]);

  // Pressing the tab again starts over.
  const startOver = useEffectEvent(() => {
    handlers.resetSelection();
    showFirstPlaces();
    map.current?.centerOnUser(expandedTop);
    return setTimeout(openNeighborhoodSheet, NEIGHBORHOOD_TAB_BAR_DEFER_SHEET_MS);
  });
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = navigation.addListener('tabPress' as never, () => {
      clearTimeout(timer);
      timer = startOver();
    });
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [navigation]);

  // Drawn in the order that the keyboard should reach them; `zIndex` stacks them.
  return (
    <PlxRoutingProvider value={{ MAP_PDP: handlers.pressMerchantOffer, CURRENT_PLX: handlers.pressPlacementLink }}>
      <View style={styles.container}>
        <TabsRedesignHeader sheetPosition={activeSheetPos} onSearch={() => navigateTo('Search')} />
        <TabLayer isActive={!isOverlayOpen} style={styles.neighborhoodSheetStack}>
          <NeighborhoodSheet
            ref={sheet}
            snapPoints={snapPoints}
            initialCollapsed={isOverlayOpen}
            startCount={startCount}
            animatedPosition={neighborhoodPosition}
            onChange={handleNeighborhoodSheetChange}
            origin={location.position}
            {...place}
            onSelectMerchant={handlers.selectMerchant}
            onOpenCategory={handlers.openCategory}
            onSearchAgain={() => map.current?.searchAgain()}
            onRecenter={() => map.current?.centerOnUser()}
          />
        </TabLayer>
        <TabLayer isActive={Boolean(categoryToken) && !merchantId} takesFocus style={styles.pdpSheetWrapper}>
          {hasOpenedCategory && (
            <Suspense fallback={null}>
              <InlineCategorySheet
                categoryToken={categoryToken}
                pdpOpen={Boolean(merchantId)}
                {...place}
                snapPoints={CATEGORY_SNAP_POINTS}
                animatedPosition={categoryPosition}
                onClosed={handlers.closeCategory}
                onAskCategoryConcierge={isMember ? askConcierge : undefined}
              />
            </Suspense>
          )}
        </TabLayer>
        <TabLayer isActive={Boolean(merchantId)} takesFocus style={styles.pdpSheetWrapper}>
          <InlineMerchantSheet
            merchantId={merchantId}
            offer={params.offer}
            animatedPosition={merchantPosition}
            onClosed={handlers.closeMerchant}
          />
        </TabLayer>
        <NeighborhoodMapBottomSheet
          ref={map}
          location={location}
          activeSheetPos={activeSheetPos}
          initialSheetPos={expandedTop}
          onMapReady={() => setMapReady(true)}
          onMarkerPress={(item) => {
            trackPinPress(item);
            handlers.selectMerchant(item.id);
          }}
          onHomePress={handlers.pressHome}
          onMapPress={() => merchantId && handlers.closeMerchant()}
        />
      </View>
    </PlxRoutingProvider>
  );
}

const styles = StyleSheet.create({
  container: { flex: 1, zIndex: 0 },
  neighborhoodSheetStack: { zIndex: 58 },
  pdpSheetWrapper: { zIndex: 60 },
});
