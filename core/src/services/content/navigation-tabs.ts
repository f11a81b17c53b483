import { isBelowVersion } from '@core/features/app-config/rules';
import { originOf } from '@core/services/config/origins';
import { getAppVersion } from '@core/services/config/platform-facts';
import { platformRoutes } from '@core/services/navigation/route-names';
import { appKeys } from '@platform/key-value/keys';
import { useZelkString } from '@platform/key-value/zelk-storage';
import { TargetIds } from './fragments/tab-block';
import type { ContentGroup, FrontendNav } from './queries/navigation-tabs';
import type { TabBlock } from './records';

/** Mortgage tabs have no home tab of their own. The order decides where a tab is found first. */
const HOME_ROUTES = [
  ['zelkForYou', platformRoutes.CatalogHome],
  ['neighborhood', platformRoutes.NeighborhoodHome],
  ['payRent', platformRoutes.RentHome],
  ['travel', platformRoutes.TravelHome],
  ['wallet', platformRoutes.WalletHome],
] as const satisfies readonly [ContentGroup, string][];

export type HomeRoute = (typeof HOME_ROUTES)[number][1];

export interface FoundTab {
  route: HomeRoute;
  /** The tab's name in lower case. */
  screen: string;
  tab: TabBlock;
}

function findTab(navigation: Partial<FrontendNav>, test: (tab: TabBlock['tab']) => boolean): FoundTab | null {
  for (const [group, route] of HOME_ROUTES) {
    const found = navigation[group]?.find(({ tab }) => test(tab));
    if (found) return { route, screen: found.tab.name.toLowerCase(), tab: found };
  }
  return null;
}

/** Finds a tab by its id in any group, else by its name in any letter case. */
export function findTabForId(navigation: Partial<FrontendNav>, idOrName?: string | null): FoundTab | null {
  if (!idOrName) return null;
  const name = idOrName.toLowerCase();
  return (
    findTab(navigation, (tab) => tab.id === idOrName) ?? findTab(navigation, (tab) => tab.name.toLowerCase() === name)
  );
}

export const hasSameParentTab = (tabs: readonly TabBlock[], firstId: string, secondId: string): boolean =>
  [firstId, secondId].every((id) => tabs.some(({ tab }) => tab.id === id));

/** What the tab rules need to know of the member. */
export interface TabViewer {
  isCardholder: boolean;
  isEmployee: boolean;
}

const isInTarget = (targetId: string, { isCardholder, isEmployee }: TabViewer) =>
  (targetId === TargetIds.CARDHOLDER_ONLY && isCardholder) || (targetId === TargetIds.EMPLOYEE_ONLY && isEmployee);

/** Whether a member sees a tab at a moment, given in milliseconds since the epoch. */
export function shouldDisplayTab(block: TabBlock, viewer: TabViewer, now: number, appVersion = getAppVersion): boolean {
  const { publishTime, unpublishTime, minimumAppVersion, maximumAppVersion, employeeOverride, target = [] } = block;
  // A link to a record that the editors took back is empty.
  if (!block.tab) return false;
  if (employeeOverride && viewer.isEmployee) return true;
  if (publishTime && now < Date.parse(publishTime)) return false;
  if (unpublishTime && now >= Date.parse(unpublishTime)) return false;
  if (minimumAppVersion && isBelowVersion(appVersion, minimumAppVersion)) return false;
  if (maximumAppVersion && isBelowVersion(maximumAppVersion, appVersion)) return false;
  return target.length === 0 || target.some(({ id }) => isInTarget(id, viewer));
}

/** The tabs that a member sees inside a home tab. */
export function getTabsForHomeTab(
  navigation: Partial<FrontendNav>,
  homeRoute: HomeRoute,
  viewer: TabViewer,
  now: number,
): TabBlock[] {
  const group = HOME_ROUTES.find(([, route]) => route === homeRoute)?.[0];
  return ((group && navigation[group]) ?? []).filter((block) => shouldDisplayTab(block, viewer, now));
}

export const gettingStartedTabData: TabBlock = {
  id: 'Gs4uQm7RTxK2vWb9-Lh3Zg',
  _modelApiKey: 'tab',
  tab: {
    id: 'Ya8fPd1nSEq6_tJc5Mw0Rw',
    _modelApiKey: 'tab',
    name: 'Getting started',
    showVelloraContent: false,
    tabIcon: { url: `${originOf('static')}/content/icons/star.svg` },
  },
  publishTime: null,
  unpublishTime: null,
  minimumAppVersion: '',
  employeeOverride: false,
  target: [],
};

/** Follows the switch that the navigation header writes. */
export const useMarketplaceRedesignEnabled = (): boolean =>
  useZelkString(appKeys.MARKETPLACE_REDESIGN_OVERRIDE)[0] === 'enabled';
