import { LayoutInsetsProvider } from '@kit/surfaces/insets/layout-insets';
import { type ComponentType, type ReactNode, Suspense } from 'react';
import { ScreenLoading } from '../../parts/ScreenLoading';
import { ErrorBoundary } from '../error-boundaries/ErrorBoundary';
import { CurrentTabProvider } from './CurrentTabProvider';
import { TabBar } from './parts/TabBar';
import { CatalogHome } from './screens/CatalogHome';
import { SheetControlProvider } from './sheet-control';
import { createTabs } from './TabNavigator';
import {
  DeferredPayRentHomeScreen,
  DeferredTravelHomeScreen,
  DeferredWalletTab,
  NeighborhoodHomeScreen,
} from './tab-screens';

const HomeTabs = createTabs();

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
    <HomeTabs.Navigator bar={TabBar} initialRouteName="CatalogHome" backBehavior="history" screenLayout={frame}>
      {Object.entries(screens).map(([name, component]) => (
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
          <HomeTabsRedesignInner />
        </SheetControlProvider>
      </LayoutInsetsProvider>
    </CurrentTabProvider>
  );
}
