import { LayoutInsetsProvider } from '@kit/surfaces/insets/layout-insets';
import { type ComponentType, type ReactNode, Suspense } from 'react';
import { ScreenLoading } from '../../parts/ScreenLoading';
import { ErrorBoundary } from '../error-boundaries/ErrorBoundary';
import { CurrentTabProvider } from './CurrentTabProvider';
import { HomeTabNavigator } from './HomeTabNavigator';
import { CatalogHome } from './screens/CatalogHome';
import { SheetControlProvider } from './sheet-control';
import {
  DeferredPayRentHomeScreen,
  DeferredTravelHomeScreen,
  DeferredWalletTab,
  NeighborhoodHomeScreen,
} from './tab-screens';

const screens: Record<string, ComponentType<never>> = {
  CatalogHome,
  NeighborhoodHome: NeighborhoodHomeScreen,
  TravelHome: DeferredTravelHomeScreen,
  RentHome: DeferredPayRentHomeScreen,
  WalletHome: DeferredWalletTab,
};

/** A tab that fails or loads leaves the others and the bar alone. */
const frame = ({ children }: { children: ReactNode }) => (
  <ErrorBoundary source="home-tab-error-boundary">
    <Suspense fallback={<ScreenLoading />}>{children}</Suspense>
  </ErrorBoundary>
);

function HomeTabsRedesignInner() {
  return (
    <HomeTabNavigator.Navigator initialRouteName="CatalogHome" backBehavior="history" screenLayout={frame}>
      {Object.entries(screens).map(([name, component]) => (
        <HomeTabNavigator.Screen key={name} name={name} component={component} />
      ))}
    </HomeTabNavigator.Navigator>
  );
}

/** The home of the app. */
export function HomeTabsRedesign() {
  return (
    <CurrentTabProvider>
      <LayoutInsetsProvider>
        <SheetControlProvider>
          <HomeTabsRedesignInner />
        </SheetControlProvider>
      </LayoutInsetsProvider>
    </CurrentTabProvider>
  );
}
