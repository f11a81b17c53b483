import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AccessControl: undefined;
    AccessControlUnlock: { credentialId: string };
  }
}

export const doorAccessScreens: RouteEntry[] = [
  { name: 'AccessControl', path: 'my-home/doors', getComponent: lazyScreen(() => import('./AccessControlScreen')) },
  {
    name: 'AccessControlUnlock',
    path: 'my-home/doors/:credentialId',
    getComponent: lazyScreen(() => import('./AccessControlUnlockScreen')),
  },
];
