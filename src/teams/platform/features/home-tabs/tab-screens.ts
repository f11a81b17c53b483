import { lazyPart } from '@core/services/navigation/lazy-screen';
import type { ComponentType } from 'react';
import { withDeferredMount } from './with-deferred-mount';

export interface TabScreenProps {
  navigation: unknown;
  route: { name: string; params?: Record<string, unknown> };
}

type TabModule = Promise<{ default: ComponentType<TabScreenProps> }>;

/**
 * The home tabs that other teams fill, one line each: the module whose default export is the tab's screen. It is
 * loaded when the tab is first opened.
 */
const places = {
  NeighborhoodHome: (): TabModule => import('./screens/NeighborhoodHome'),
  TravelHome: (): TabModule => import('./screens/TravelHome'),
  RentHome: (): TabModule => import('@app/teams/payments/features/rent-home/screens/PayRentHomeScreen'),
  WalletHome: (): TabModule => import('./screens/WalletHome'),
};

export const NeighborhoodHomeScreen = lazyPart(places.NeighborhoodHome);
export const DeferredTravelHomeScreen = withDeferredMount(lazyPart(places.TravelHome), 'TravelHome');
export const DeferredPayRentHomeScreen = withDeferredMount(lazyPart(places.RentHome), 'RentHome');
export const DeferredWalletTab = withDeferredMount(lazyPart(places.WalletHome), 'WalletHome');
