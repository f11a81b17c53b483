import type { NeighborhoodParams } from '@app/shared/tabs/params';
import { findMapItem, mapStoreActions } from '@core/features/map/map-store';
import { setActiveCategoryToken, setSelectedMerchantId } from '@core/features/map/state';
import { useGetMerchantQuery } from '@core/features/merchants/requests';
import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { skipToken } from '@reduxjs/toolkit/query';
import { type RefObject, useEffect, useEffectEvent } from 'react';
import { pickLinkedFilters } from '../category/linked-filters';
import { MAP_CENTER_OFFSET } from '../neighborhood-map/constants';
import type { MapLayerHandle } from '../neighborhood-map/NeighborhoodMapBottomSheet';
import { resolveFocusPoint } from './rules';
import { NO_CATEGORY_REQUEST, type useMapHandlers } from './use-map-handlers';

/** Links and other features name a category by its id or by a sub-screen. Each request is followed once. */
export function useRequestedCategory(
  params: NeighborhoodParams,
  handlers: ReturnType<typeof useMapHandlers>,
  showFirstPlaces: () => void,
) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const { categoryToken } = params;
  const requested = params.category ?? params.screen ?? params.deepLinkTabId;

  const follow = useEffectEvent((id: string) => {
    if (id === TabNames.ALL_NEIGHBORHOOD) {
      showFirstPlaces();
      return handlers.closeCategory();
    }
    handlers.openCategory(id, pickLinkedFilters(params));
    // The address keeps naming a category for as long as its sheet is open; any other request is done with.
    const { routes } = navigation.getState();
    const opened = routes.find(({ name }) => name === 'NeighborhoodHome')?.params as NeighborhoodParams | undefined;
    if (!opened?.categoryToken) navigation.setParams(NO_CATEGORY_REQUEST);
  });
  // A navigation replaces the parameters, so a new request always comes without an open sheet.
  useEffect(() => {
    if (requested && !categoryToken) follow(requested);
  }, [requested, categoryToken]);

  // A category's screen may have made another token active while this tab's sheet stayed open behind it.
  useEffect(() => {
    if (!categoryToken) return;
    const activate = () => void dispatch(setActiveCategoryToken(categoryToken));
    activate();
    return navigation.addListener('focus', activate);
  }, [categoryToken, dispatch, navigation]);
}

/**
 * Keeps the map's selection on the route's merchant, and moves the map to one that no search has found yet. Once its page is
 * closed, the map and the list of what it shows are as they were, for the next one to look at.
 */
export function useSelectedMerchant(
  merchantId: string | undefined,
  map: RefObject<MapLayerHandle | null>,
  isMapReady: boolean,
) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    mapStoreActions.setSelectedMerchantId(merchantId ?? null);
    dispatch(setSelectedMerchantId(merchantId ?? null));
    if (!merchantId) map.current?.returnFromCoordinate();
  }, [merchantId, map, dispatch]);

  const isUnknown = merchantId !== undefined && !findMapItem(merchantId);
  const { currentData: merchant } = useGetMerchantQuery(isUnknown ? { merchantId } : skipToken);
  useEffect(() => {
    const point = isMapReady && merchant && resolveFocusPoint(merchant);
    if (point) map.current?.animateToCoordinate(point.latitude, point.longitude, MAP_CENTER_OFFSET);
  }, [merchant, isMapReady, map]);
}
