import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

/** The partner's content record. */
type OfPartner = { recordId: string };

interface TransferParams extends OfPartner {
  /** How many points the member needs there, such as for an award flight. */
  points?: number;
}

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    TransferPartnerHome: undefined;
    TransferPartner: TransferParams;
    PartnerSettings: OfPartner;
    TransferPartnerLinking: OfPartner;
    PointsCredentialCatcher: OfPartner;
    TransferComplete: OfPartner & { transactionId?: string };
    TransferPoints: TransferParams;
  }
}

export const transferPartnerScreens: RouteEntry[] = [
  {
    name: 'TransferPartnerHome',
    path: ScreenPaths.TransferPartnerHome,
    getComponent: lazyScreen(() => import('./screens/TransferPartnerHomeScreen')),
  },
  {
    name: 'TransferPartner',
    path: ScreenPaths.TransferPartner,
    getComponent: lazyScreen(() => import('./screens/TransferPartnerScreen')),
    getId: ({ params }) => params?.recordId?.toString(),
  },
  {
    name: 'PartnerSettings',
    path: ScreenPaths.PartnerSettings,
    getComponent: lazyScreen(() => import('./screens/PartnerSettingsScreen')),
  },
  {
    name: 'TransferPartnerLinking',
    path: ScreenPaths.TransferPartnerLinking,
    getComponent: lazyScreen(() => import('./screens/TransferPartnerLinkingScreen')),
    options: { presentation: 'formSheet' },
  },
  {
    name: 'PointsCredentialCatcher',
    path: ScreenPaths.PointsCredentialCatcher,
    getComponent: lazyScreen(() => import('./screens/PointsCredentialCatcherScreen')),
    options: { presentation: 'formSheet' },
  },
  {
    name: 'TransferComplete',
    path: ScreenPaths.TransferComplete,
    linkParams: { transactionId: linkChecks.id },
    getComponent: lazyScreen(() => import('./screens/TransferCompleteScreen')),
  },
  {
    name: 'TransferPoints',
    path: ScreenPaths.TransferPoints,
    getComponent: lazyScreen(
      () => import('./screens/TransferPointsScreen'),
      () => import('./screens/TransferCompleteScreen'),
    ),
  },
];
