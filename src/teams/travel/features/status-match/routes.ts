import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** Without a partner it lists those that offer a match. */
    StatusMatchPage: { recordId?: string } | undefined;
    StatusMatchForm: { recordId: string; partnerTier?: string };
    StatusMatchSuccess: { recordId: string; confirmationText?: string };
  }
}

export const statusMatchScreens: RouteEntry[] = [
  {
    name: 'StatusMatchPage',
    path: ScreenPaths.StatusMatchPage,
    getComponent: lazyScreen(() => import('./screens/StatusMatchPageScreen')),
    getId: ({ params }) => params?.recordId?.toString(),
  },
  {
    name: 'StatusMatchForm',
    path: ScreenPaths.StatusMatchForm,
    linkParams: { partnerTier: linkChecks.id },
    getComponent: lazyScreen(
      () => import('./screens/StatusMatchFormScreen'),
      () => import('./screens/StatusMatchSuccessScreen'),
    ),
  },
  {
    name: 'StatusMatchSuccess',
    path: ScreenPaths.StatusMatchSuccess,
    getComponent: lazyScreen(() => import('./screens/StatusMatchSuccessScreen')),
  },
];
