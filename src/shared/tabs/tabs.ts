import type { HomeTabName } from '@core/services/navigation/route-names';
import type { IconToken } from '@kit/icons/icon-token';

export interface HomeTab {
  route: HomeTabName;
  label: string;
  icon: IconToken;
  selectedIcon: IconToken;
}

/** The tabs in the order of the bar. */
export const TAB_BAR_ITEMS: readonly HomeTab[] = [
  { route: 'CatalogHome', label: 'For you', icon: 'sparkle-regular', selectedIcon: 'sparkle-fill' },
  { route: 'NeighborhoodHome', label: 'Nearby', icon: 'map-trifold-regular', selectedIcon: 'map-trifold-fill' },
  { route: 'TravelHome', label: 'Travel', icon: 'airplane-tilt-regular', selectedIcon: 'airplane-tilt-fill' },
  { route: 'RentHome', label: 'Rent', icon: 'house-line-regular', selectedIcon: 'house-line-fill' },
  { route: 'WalletHome', label: 'Wallet', icon: 'wallet-regular', selectedIcon: 'wallet-fill' },
];

/** Tabs that show nothing but the member's own affairs. */
export const AUTH_GATED_TABS: ReadonlySet<string> = new Set(['RentHome', 'WalletHome']);

/**
 * Tabs whose parameters are what the member has open, such as a restaurant or My Home, and are still there when they come
 * back. The others' are a link's request, which is over by then.
 */
export const TABS_WITH_SELECTION: ReadonlySet<string> = new Set(['NeighborhoodHome', 'RentHome']);

/** The names under which a press and the mount that follows it are paired. */
export const TAB_PROFILER_KEYS: Partial<Record<string, string>> = {
  CatalogHome: 'CatalogHome',
  NeighborhoodHome: 'NeighborhoodHome',
  TravelHome: 'TravelHome',
  RentHome: 'RentHome',
  WalletHome: 'WalletHome',
};

export const TAB_TRACKING_LABELS: Partial<Record<string, string>> = Object.fromEntries(
  TAB_BAR_ITEMS.map(({ route, label }) => [route, label]),
);

/** Height of the bar itself; content that has to clear it adds the room around it. */
export const TAB_BAR_HEIGHT = 64;

/** The row below a tab's title, for controls that don't fit beside it. */
export const CONTROL_ROW_HEIGHT = 52;
