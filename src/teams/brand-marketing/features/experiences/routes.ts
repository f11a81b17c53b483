import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type { SpotChoice } from './detail/SpotPicker';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** `category` is a value of the category filter. */
    ExperiencesList: { category?: string } | undefined;
    /** `choice` is what a guest picked before they signed in. */
    ExperienceDetail: { id: string; choice?: SpotChoice };
    /** Shows what the member chose on the experience's page. */
    ExperienceCheckoutV2: undefined;
    ExperienceBookings: undefined;
  }
}

export const experienceScreens: RouteEntry[] = [
  {
    name: 'ExperiencesList',
    path: 'experiences',
    linkParams: { category: linkChecks.word },
    getComponent: lazyScreen(() => import('./screens/ExperiencesListScreen')),
  },
  {
    name: 'ExperienceDetail',
    path: 'experiences/:id',
    getComponent: lazyScreen(() => import('./screens/ExperienceDetailScreen')),
  },
];

export const experienceCheckoutScreens: RouteEntry[] = [
  { name: 'ExperienceCheckoutV2', getComponent: lazyScreen(() => import('./screens/ExperienceCheckoutV2Screen')) },
  {
    name: 'ExperienceBookings',
    path: 'experience-bookings',
    getComponent: lazyScreen(() => import('./screens/ExperienceBookingsScreen')),
  },
];
