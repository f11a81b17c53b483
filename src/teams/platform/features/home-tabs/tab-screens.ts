import { lazyPart } from '@core/services/navigation/lazy-screen';
import { afterNextPaint } from '@platform/frames';
import { withDeferredMount } from './with-deferred-mount';

/**
 * The home tabs that other teams fill, one line each: the module whose default export is the tab's screen. It is
 * loaded when the tab is first opened.
 */
const places = {
  NeighborhoodHome: () => import('./screens/NeighborhoodHome'),
  TravelHome: () => import('./screens/TravelHome'),
  RentHome: () => import('@app/teams/payments/features/rent-home/screens/PayRentHomeScreen'),
  WalletHome: () => import('./screens/WalletHome'),
};

/** Asking for dozens of files takes a while on a slow phone, so the tab bar answers first. */
export const NeighborhoodHomeScreen = lazyPart(async () => {
  await new Promise<void>(afterNextPaint);
  return places.NeighborhoodHome();
});
export const DeferredTravelHomeScreen = withDeferredMount(lazyPart(places.TravelHome), 'TravelHome');
export const DeferredPayRentHomeScreen = withDeferredMount(lazyPart(places.RentHome), 'RentHome');
export const DeferredWalletTab = withDeferredMount(lazyPart(places.WalletHome), 'WalletHome');
