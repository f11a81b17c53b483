import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    MortgageClaim: undefined;
    MortgageInvite: { inviteCode: string };
  }
}

export const mortgageClaimScreens: RouteEntry[] = [
  { name: 'MortgageClaim', getComponent: lazyScreen(() => import('./screens/MortgageClaimScreen')) },
];

export const mortgageInviteScreens: RouteEntry[] = [
  {
    name: 'MortgageInvite',
    path: 'mortgage/invite/:inviteCode',
    getComponent: lazyScreen(() => import('./screens/MortgageInviteScreen')),
  },
];
