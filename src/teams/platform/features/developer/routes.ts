import { lazyScreen } from '@core/services/navigation/lazy-screen';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import type * as Screens from './screens';

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    DevOptions: undefined;
    SelectAPIHost: undefined;
    PerformanceDashboard: undefined;
    TeamSettings: undefined;
    InlineSheetSpike: undefined;
    PlacementTest: undefined;
    Playground: undefined;
    PlaceSearchDemo: undefined;
    test: undefined;
  }
}

function listScreens(load: () => Promise<typeof Screens>): RouteEntry[] {
  const screen = (name: keyof typeof Screens) => lazyScreen(async () => ({ default: (await load())[name] }));
  return [
    { name: 'DevOptions', getComponent: screen('DevOptionsScreen') },
    { name: 'SelectAPIHost', getComponent: screen('SelectAPIHostScreen') },
    { name: 'PerformanceDashboard', getComponent: screen('PerformanceDashboard') },
    { name: 'TeamSettings', getComponent: screen('TeamSettingsScreen') },
    { name: 'InlineSheetSpike', getComponent: screen('InlineSheetSpikeScreen') },
    { name: 'PlacementTest', getComponent: screen('PlacementTestScreen') },
    { name: 'Playground', getComponent: screen('PlaygroundScreen') },
    { name: 'PlaceSearchDemo', getComponent: screen('PlaceSearchScreen') },
    { name: 'test', getComponent: screen('TestScreen') },
  ];
}

/** Only in builds made for testing. The condition stands in full: the bundler leaves out what it rules out. */
export const developerScreens =
  process.env.EXPO_PUBLIC_DEPLOYMENT_ENVIRONMENT === 'production' ? [] : listScreens(() => import('./screens'));
