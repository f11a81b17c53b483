import type { ItemKey } from '@core/features/move-in-checklist/types';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

type BookingParams = {
  amenityId: string;
  /** The move-in task that the booking completes. */
  task?: ItemKey;
  /** The task's current reservation, canceled once the new one is made. */
  replacesBookingId?: string;
};

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AmenitiesList: undefined;
    AmenityDetail: BookingParams & {
      occurrenceId?: string;
      /** Of the reservation that is replaced. The new one starts with the same. */
      former?: { guests: number; minutes: number };
    };
    AmenityCheckout: BookingParams & { ticketOptionId?: string };
  }
}

export const amenityScreens: RouteEntry[] = [
  { name: 'AmenitiesList', path: 'my-home/amenities', getComponent: lazyScreen(() => import('./AmenitiesListScreen')) },
  {
    name: 'AmenityDetail',
    path: 'my-home/amenities/:amenityId',
    getComponent: lazyScreen(() => import('./AmenityDetailScreen')),
  },
  {
    name: 'AmenityCheckout',
    path: 'my-home/amenities/:amenityId/review',
    getComponent: lazyScreen(() => import('./AmenityCheckoutScreen')),
  },
];
