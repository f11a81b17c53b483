import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    RecentActivity: undefined;
    RewardsActivityDetails: { transactionId: string };
    SpendInsights: undefined;
    /** It has no path: only the card service may say where the token goes. */
    DisputeWebView: { webviewUrl: string; jwt: string };
  }
}

export const earnScreens: RouteEntry[] = [
  {
    name: 'RecentActivity',
    path: ScreenPaths.RecentActivity,
    getComponent: lazyScreen(() => import('./screens/RecentActivityScreen')),
  },
  {
    name: 'RewardsActivityDetails',
    path: ScreenPaths.RewardsActivityDetails,
    getComponent: lazyScreen(() => import('./screens/RewardsActivityDetailsScreen')),
  },
  {
    name: 'SpendInsights',
    path: ScreenPaths.SpendInsights,
    getComponent: lazyScreen(() => import('../spend-insights/screens/SpendInsightsScreen')),
  },
  { name: 'DisputeWebView', getComponent: lazyScreen(() => import('./screens/DisputeWebViewScreen')) },
];
