import type { ItemKey } from '@core/features/move-in-checklist/types';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AmenitiesList: undefined;
    AmenityDetail: { amenityId: string; task?: ItemKey };
  }
}

export const amenityScreens: RouteEntry[] = [
  { name: 'AmenitiesList', path: 'my-home/amenities', getComponent: lazyScreen(() => import('./AmenitiesListScreen')) },
  {
    name: 'AmenityDetail',
    path: 'my-home/amenities/:amenityId',
    getComponent: lazyScreen(() => import('./AmenityDetailScreen')),
  },
];
