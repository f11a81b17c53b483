import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AddHsaFsaCard: undefined;
    HealthcareProviderSearch: { focusSearchBar?: boolean } | undefined;
    HealthcareProviderForm: { tpaId: string };
  }
}

export const healthAccountScreens: RouteEntry[] = [
  {
    name: 'AddHsaFsaCard',
    path: 'wallet/health/card',
    getComponent: lazyScreen(() => import('./screens/AddHsaFsaCard')),
  },
  {
    name: 'HealthcareProviderSearch',
    path: 'wallet/health/account',
    getComponent: lazyScreen(() => import('./screens/HealthcareProviderSearch')),
  },
  {
    // Without a path, so that the browser's history doesn't name the member's administrator.
    name: 'HealthcareProviderForm',
    getComponent: lazyScreen(() => import('./screens/HealthcareProviderForm')),
  },
];
