import { CurrentTabProvider } from '@app/shared/tabs/CurrentTabProvider';
import { MapLocationProvider } from '@app/shared/tabs/map-location';
import { SheetControlProvider } from '@app/shared/tabs/sheet-control';
import { TAB_TRACKING_LABELS } from '@app/shared/tabs/tabs';
import { LayoutInsetsProvider } from '@kit/surfaces/insets/layout-insets';
import { type ComponentType, type ReactNode, Suspense } from 'react';
import { ErrorBoundary } from '../error-boundaries/ErrorBoundary';
import { TabBar } from './parts/TabBar';
import { NearbyLoading, TabLoading } from './parts/TabLoading';
import { CatalogHome } from './screens/CatalogHome';
import { createTabs } from './TabNavigator';
import {
  DeferredPayRentHomeScreen,
  DeferredTravelHomeScreen,
  DeferredWalletTab,
  NeighborhoodHomeScreen,
} from './tab-screens';
import { withTabPerformanceMonitoring } from './with-tab-performance-monitoring';

const HomeTabs = createTabs();

const screens = Object.entries<ComponentType<never>>({
  CatalogHome,
  NeighborhoodHome: NeighborhoodHomeScreen,
  TravelHome: DeferredTravelHomeScreen,
  RentHome: DeferredPayRentHomeScreen,
  WalletHome: DeferredWalletTab,
}).map(([name, component]) => ({
  name,
  component: withTabPerformanceMonitoring(component, TAB_TRACKING_LABELS[name] ?? name, 'bottom'),
}));

const loadingOf = (name: string) =>
  name === 'NeighborhoodHome' ? (
    <NearbyLoading />
  ) : (
    <TabLoading title={TAB_TRACKING_LABELS[name] ?? ''} hasControlRow={name === 'WalletHome'} />
  );

/** A tab that fails or loads leaves the others and the bar alone. */
const frame = ({ route, children }: { route: { name: string }; children: ReactNode }) => (
  <ErrorBoundary source="home-tab-error-boundary">
    <Suspense fallback={loadingOf(route.name)}>{children}</Suspense>
  </ErrorBoundary>
);

function HomeTabsRedesignInner() {
  return (
    <HomeTabs.Navigator bar={TabBar} initialRouteName="CatalogHome" backBehavior="history" screenLayout={frame}>
      {screens.map(({ name, component }) => (
        <HomeTabs.Screen key={name} name={name} component={component} />
      ))}
    </HomeTabs.Navigator>
  );
}

/** The home of the app. */
export function HomeTabsRedesign() {
  return (
    <CurrentTabProvider>
      <LayoutInsetsProvider>
        <SheetControlProvider>
          <MapLocationProvider>
            <HomeTabsRedesignInner />
          </MapLocationProvider>
        </SheetControlProvider>
      </LayoutInsetsProvider>
    </CurrentTabProvider>
  );
}
