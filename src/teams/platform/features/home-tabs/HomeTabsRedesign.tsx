/*
 * Puts together the home tabs: five screens wrapped for performance monitoring, each tab in its
 * own error boundary and loading state, inside the providers that the bar and the pages share.
 * When the session ends, a listener clears the parameters of the tabs from the navigation state,
 * so the next member doesn't start with them.
 */
import { CurrentTabProvider } from '@app/shared/tabs/CurrentTabProvider';
import { ProfileMenuProvider } from '@app/shared/tabs/ProfileMenu';
import { SheetControlProvider } from '@app/shared/tabs/sheet-control';
import { TAB_TRACKING_LABELS } from '@app/shared/tabs/tabs';
import { useDepartures } from '@core/features/auth/use-departures';
import { on } from '@core/services/events/event-bus';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { LayoutInsetsProvider } from '@kit/surfaces/insets/layout-insets';
import { CommonActions } from '@react-navigation/native';
import { type ComponentType, type ReactNode, Suspense } from 'react';
import { ErrorBoundary } from '../error-boundaries/ErrorBoundary';
import { SkipLink } from './parts/SkipLink';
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

/**
 * Created once for the module; a navigator made during render would be a new component type each
 * time and remount all tabs.
 */
const HomeTabs = createTabs();

/**
 * The keys are the route names, and they also look up the tracking label, with the name itself as
 * fallback.
 */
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

interface FrameProps {
  route: { name: string };
  children: ReactNode;
}

/** What the tabs were asked to show, such as a restaurant on the map, was the member's as well. */
function forgetTabParams() {
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  if (!state) return;
  const withoutParams = <Route extends { params?: object }>({ params: _params, ...route }: Route) => route;
  const routes = state.routes.map((route) => {
    // Only the route of this name is changed; other root routes keep their parameters.
    if (route.name !== 'HomeTabs') return route;
    // The nested state is absent until the tabs have been mounted, and then there is nothing to
    // strip.
    const tabs = route.state && { ...route.state, routes: route.state.routes.map(withoutParams) };
    return { ...withoutParams(route), state: tabs };
  });
  // The reset keeps the rest of the state, so the member stays on the same route and tab.
  navigationRef.dispatch(CommonActions.reset({ ...state, routes } as never));
}
// Subscribed when the module loads, not in a component, so it works whether or not the tabs are on
// screen.
on('onSessionEnded', forgetTabParams);

/** A tab that fails or loads leaves the others and the bar alone. */
function TabFrame({ route, children }: FrameProps) {
  // A new key remounts the boundary with all below it, which clears a caught error and the page's
  // local state.
  return (
    <ErrorBoundary key={useDepartures()} source="home-tab-error-boundary">
      <Suspense fallback={loadingOf(route.name)}>{children}</Suspense>
    </ErrorBoundary>
  );
}

/**
 * Returns an element instead of calling hooks itself, so that useDepartures runs inside TabFrame.
 */
const frame = ({ route, children }: FrameProps) => <TabFrame route={route}>{children}</TabFrame>;

function HomeTabsRedesignInner() {
  // With "history", going back returns to the tab visited before, not straight to the first one.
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
          <SkipLink />
          <ProfileMenuProvider>
            <HomeTabsRedesignInner />
          </ProfileMenuProvider>
        </SheetControlProvider>
      </LayoutInsetsProvider>
    </CurrentTabProvider>
  );
}
