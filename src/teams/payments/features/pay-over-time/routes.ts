import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    LivbleExperience: undefined;
    LivbleAutopay: undefined;
  }
}

export const payOverTimeScreens: RouteEntry[] = [
  {
    name: 'LivbleExperience',
    getComponent: lazyScreen(() => import('./screens/LivbleExperienceScreen')),
    options: { gestureEnabled: false },
  },
  {
    name: 'LivbleAutopay',
    path: 'rent/pay/plan',
    getComponent: lazyScreen(() => import('./screens/LivbleAutopayScreen')),
  },
];
