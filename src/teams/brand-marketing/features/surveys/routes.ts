import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    BrandSurvey: { surveyId: string };
  }
}

export const surveyScreens: RouteEntry[] = [
  {
    name: 'BrandSurvey',
    path: 'surveys/:surveyId',
    getComponent: lazyScreen(() => import('./screens/BrandSurveyScreen')),
  },
];
