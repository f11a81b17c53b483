import type { NeighborhoodParams } from '@app/shared/tabs/params';
import { usePlxPlacementFilteredContext } from '@core/features/categories/filter-state';
import { getCategoryById } from '@core/features/categories/tokens';
import type { Point } from '@core/features/location/distance';
import { NEIGHBORHOOD_HOME_MARKER_SELECTION_ID } from '@core/features/map/map-items';
import { findMapItem, mapStoreActions } from '@core/features/map/map-store';
import { setActiveCategoryToken, setSelectedMerchantId, setSelectedMerchantType } from '@core/features/map/state';
import { useIsMarketplacePdpRedesign } from '@core/features/merchants/use-pdp-redesign';
import { merchantCategoryToCategoryToken } from '@core/features/placements/category-display/tokens';
import { getMerchantPdpNavParams } from '@core/features/placements/offer-card';
import type { PlxOffer } from '@core/features/placements/types';
import type { LatLng } from '@core/features/residence/address';
import { useAppDispatch } from '@core/features/store/hooks';
import { useMarketplaceRedesignEnabled } from '@core/services/content/navigation-tabs';
import { useRouteParams, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { SheetHandle } from '@kit/sheets/core/types';
import { afterNextPaint } from '@platform/frames';
import type { RefObject } from 'react';
import { Keyboard } from 'react-native';
import { CLEAR_DINING_BOOKING_ROUTE_PARAMS, toMerchantVisit } from '../category/dining-params';
import type { LinkedFilters } from '../category/linked-filters';
import { openNeighborhoodCategory } from '../category/open-category';
import { MAP_CENTER_OFFSET, SNAP_INDEX_COLLAPSED } from '../neighborhood-map/constants';
import type { MapLayerHandle } from '../neighborhood-map/NeighborhoodMapBottomSheet';
import { getLinkedCategory, resolveFocusPoint } from './rules';

const NO_MERCHANT = { merchantId: undefined, offer: undefined, visit: undefined };
/** Everything with which a link or another feature asks for a category. */
export const NO_CATEGORY_REQUEST = {
  ...CLEAR_DINING_BOOKING_ROUTE_PARAMS,
  filter: undefined,
  brand: undefined,
  category: undefined,
  screen: undefined,
  deepLinkTabId: undefined,
};
const NO_CATEGORY = { ...NO_CATEGORY_REQUEST, categoryToken: undefined, sheet: undefined };

/** What presses on the map and in its sheets do. The route's parameters carry the selection to the sheets. */
export function useMapHandlers(map: RefObject<MapLayerHandle | null>, sheet: RefObject<SheetHandle | null>) {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo, navigateToModal } = useZelkNavigation();
  const appMarketplaceRedesign = useMarketplaceRedesignEnabled();
  const isPdpRedesign = useIsMarketplacePdpRedesign();
  const { categoryToken } = useRouteParams<'NeighborhoodHome'>() ?? {};
  const filters = usePlxPlacementFilteredContext();
  // With no category open, its filters are left over from an earlier look.
  const visit = categoryToken ? toMerchantVisit(filters) : {};

  const setParams = (params: NeighborhoodParams) => navigation.setParams(params);
  const collapseSheet = () => sheet.current?.snapToIndex(SNAP_INDEX_COLLAPSED);
  const focus = (point?: Point) =>
    point && map.current?.animateToCoordinate(point.latitude, point.longitude, MAP_CENTER_OFFSET);

  /** False when there is no such category. */
  function openCategory(id: string, params?: LinkedFilters) {
    const entry = getCategoryById(id, appMarketplaceRedesign);
    if (entry) openNeighborhoodCategory(entry, { dispatch, navigateTo, navigation, appMarketplaceRedesign }, params);
    return Boolean(entry);
  }

  function closeCategory() {
    dispatch(setActiveCategoryToken(merchantCategoryToCategoryToken(null)));
    dispatch(setSelectedMerchantType(null));
    setParams({ ...NO_MERCHANT, ...NO_CATEGORY });
  }

  return {
    openCategory,
    closeCategory,
    closeMerchant: () => setParams(NO_MERCHANT),

    resetSelection() {
      Keyboard.dismiss();
      dispatch(setSelectedMerchantType(null));
      setParams({ ...NO_MERCHANT, ...NO_CATEGORY });
      collapseSheet();
    },

    pressHome() {
      collapseSheet();
      dispatch(setSelectedMerchantId(NEIGHBORHOOD_HOME_MARKER_SELECTION_ID));
      mapStoreActions.setSelectedMerchantId(NEIGHBORHOOD_HOME_MARKER_SELECTION_ID);
      navigateToModal('PayRentHomeModal');
    },

    /** False when the press is left to the card: the offer has no category to open, or something to claim first. */
    pressPlacementLink(offer: PlxOffer) {
      const link = getLinkedCategory(offer);
      return link !== undefined && openCategory(link.categoryId, link.params);
    },

    /** False for an offer without a merchant. */
    pressMerchantOffer(offer: PlxOffer): boolean {
      const { zelkMerchantId: merchantId, category, latitude, longitude, address } = offer.merchant ?? {};
      if (!merchantId) return false;
      const page = isPdpRedesign && category === 'FITNESS' && getMerchantPdpNavParams(offer);
      if (page) {
        navigateTo('Merchant', { ...page, visit, presentation: 'fullScreenModal' });
        return true;
      }

      mapStoreActions.setSelectedMerchantId(merchantId);
      setParams({ merchantId, offer, visit });
      const own = { latitude: latitude ?? address?.latitude, longitude: longitude ?? address?.longitude };
      const point = resolveFocusPoint(own, findMapItem(merchantId));
      // Offers without a place carry zeros.
      if (point?.latitude && point.longitude) focus(point);
      return true;
    },

    selectMerchant(merchantId: string, location?: LatLng) {
      mapStoreActions.setSelectedMerchantId(merchantId);
      // The pin answers first; the sheets take longer to draw.
      afterNextPaint(() => {
        setParams({ merchantId, offer: undefined, visit });
        focus(resolveFocusPoint({ latitude: location?.lat, longitude: location?.lng }, findMapItem(merchantId)));
      });
    },
  };
}
