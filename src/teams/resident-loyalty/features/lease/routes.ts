import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    MyLease: undefined;
    LeaseRenewal: { selectedLeaseRenewalEventId?: string } | undefined;
    LeaseRenewalConfirmation: undefined;
    NewLease: undefined;
    NewLeaseConfirmation: undefined;
    PublicLeaseOffer: { offerEventId: string; selectedLeaseRenewalEventId?: string };
  }
}

/** Each shows the selected lease. */
export const leaseScreens: RouteEntry[] = [
  { name: 'MyLease', path: 'my-lease', getComponent: lazyScreen(() => import('./screens/MyLease')) },
  {
    name: 'LeaseRenewal',
    path: 'lease-renewal',
    getComponent: lazyScreen(
      () => import('./screens/LeaseRenewalScreen'),
      () => import('./screens/LeaseConfirmation'),
    ),
  },
  {
    name: 'LeaseRenewalConfirmation',
    path: 'lease-renewal/status',
    getComponent: lazyScreen(() => import('./screens/LeaseConfirmation')),
  },
  {
    name: 'NewLease',
    path: 'new-lease',
    getComponent: lazyScreen(
      () => import('./screens/NewLease'),
      () => import('./screens/LeaseConfirmation'),
    ),
  },
  {
    name: 'NewLeaseConfirmation',
    path: 'new-lease/status',
    getComponent: lazyScreen(() => import('./screens/LeaseConfirmation')),
  },
];

/** Where a property's renewal email leads. */
export const openLeaseScreens: RouteEntry[] = [
  {
    name: 'PublicLeaseOffer',
    path: 'lease-offer/:offerEventId',
    getComponent: lazyScreen(() => import('./screens/PublicLeaseOffer')),
  },
];
