import { TabNames } from '@core/features/navigation-tabs/tab-ids';
import { decodeUriPart } from '@core/services/utilities/decode-uri';
import {
  getStateFromPath,
  type NavigationState,
  type PartialState,
  type PathConfigMap,
  type Route,
} from '@react-navigation/native';
import { getFullPathFromLinkingUrl, rewriteLegacyDeepLink } from './deep-links';
import { addressQuery, checkLinkParams } from './link-params';
import { WEB_ORIGINS } from './link-settings';
import routeNames, { DEEP_LINK_SCHEME, isHomeTab } from './route-names';
import { allScreenPaths, getCurrentRoutePath, pathPatternOf } from './screen-paths';

export type AnyState = NavigationState | PartialState<NavigationState>;
type AnyRoute = Route<string> & { state?: AnyState };

/** Every named route with its path, nested as the navigators nest. */
export function getOriginalNavigationConfig(names: Record<string, string>) {
  // One record for all who look links up: the navigator works it out once a record.
  if (names === routeNames) return linkingScreens;
  return nestedPaths(Object.values(names));
}

function nestedPaths(names: readonly string[], isWanted = (_path: string) => true) {
  const screens: Record<string, string | { path: string; screens: PathConfigMap<object> }> = {};
  const tabs: Record<string, string> = {};
  for (const name of names) {
    const path = pathPatternOf(name);
    if (path === undefined || !isWanted(path)) continue;
    if (isHomeTab(name)) tabs[name] = path;
    else screens[name] = path;
  }
  return {
    initialRouteName: 'HomeTabs' as never,
    screens: { HomeTabs: { path: '', screens: tabs }, ...screens } as PathConfigMap<object>,
  };
}

export const linkingScreens = nestedPaths(Object.values(routeNames));

const segmentsOf = (path: string) => (path.split('?', 1)[0] as string).split('/').filter(Boolean);

/** Whether a pattern like `articles/:recordId` can stand for a link of these segments. */
function fits(pattern: string, segments: string[]): boolean {
  const parts = pattern.split('/').filter(Boolean);
  return (
    segments.length <= parts.length &&
    parts.every((part, at) =>
      part.startsWith(':') ? at < segments.length || part.endsWith('?') : part === segments[at],
    )
  );
}

/** The paths that the link can mean. The library works out a table of all that it gets, which takes time and memory. */
function candidatesFor(link: string) {
  const segments = segmentsOf(link).map(decodeUriPart);
  return nestedPaths(Object.keys(allScreenPaths()), (path) => fits(path, segments));
}

/** Where the home tabs begin that keep the page on which the member left them. */
const FIRST_PAGES: Readonly<Record<string, string>> = { TravelHome: TabNames.BOOK_TRAVEL, WalletHome: TabNames.WALLET };

/** A link that names no page means the first one. */
function paramsOf({ name, params }: { name: string; params?: object }): object | undefined {
  const checked = checkLinkParams(name, params as Record<string, unknown> | undefined);
  const screen = checked?.deepLinkTabId ? undefined : FIRST_PAGES[name];
  return screen ? { ...checked, screen } : checked;
}

function checkState(state: PartialState<NavigationState>): PartialState<NavigationState> {
  const routes = state.routes.map((route) => ({
    name: route.name,
    params: paramsOf(route),
    ...(route.state && { state: checkState(route.state as PartialState<NavigationState>) }),
  }));
  return { ...state, routes } as PartialState<NavigationState>;
}

/**
 * The gate of every link, from wherever it comes: the screens that a path leads to, with checked parameters.
 * Nothing when it leads nowhere.
 */
export function stateFromPath(path: string, config: object = linkingScreens) {
  // A fragment names a place on a web page; no screen has one.
  const link = path.replace(/#.*$/s, '');
  const state = getStateFromPath(
    link,
    config === linkingScreens ? candidatesFor(link) : (config as typeof linkingScreens),
  );
  return state && checkState(state);
}

export const focusedRoute = (state: AnyState | undefined): AnyRoute | undefined =>
  state?.routes[state.index ?? state.routes.length - 1] as AnyRoute | undefined;

/** What a home tab's address says: also the page inside it, unless that is the one that it opens on. */
function homeTabParams({ params, state }: AnyRoute): object | undefined {
  if (!state) return params;
  return { ...params, deepLinkTabId: state.index ? focusedRoute(state)?.name : undefined };
}

/**
 * The address that a browser shows. A screen that no link can open (a step of a payment, say) shows the address
 * of the one beneath it, so that a reload leads to a place that makes sense on its own.
 */
export function pathFromState(state: AnyState): string {
  const top = state.index ?? state.routes.length - 1;
  for (let index = top; index >= 0; index -= 1) {
    let route = state.routes[index] as AnyRoute | undefined;
    const isHome = route?.name === 'HomeTabs';
    if (isHome) route = focusedRoute(route?.state) ?? ({ name: 'CatalogHome' } as AnyRoute);
    const params = (route && isHome ? homeTabParams(route) : route?.params) as Record<string, unknown> | undefined;
    const path = route && getCurrentRoutePath(route.name, params);
    if (!route || path === undefined) continue;
    const query = addressQuery(route.name, params);
    return `/${path}${query ? `?${query}` : ''}`;
  }
  return '/';
}

/**
 * The address in the browser's history. When several screens close at once, the browser finds the one to go back to by its
 * address, so the pages that share one with the screen beneath them are numbered.
 */
export function historyPathFromState(state: AnyState): string {
  const path = pathFromState(state);
  const opened = state.routes.slice(0, (state.index ?? state.routes.length - 1) + 1) as AnyRoute[];
  const top = opened.at(-1);
  if (!top || top.name === 'HomeTabs') return path;
  const isStep =
    Boolean(top.state?.index) || getCurrentRoutePath(top.name, top.params as Record<string, unknown>) === undefined;
  const place = opened.reduce(
    (pages, { name, state: flow }) => pages + (name === 'HomeTabs' ? 0 : (flow?.index ?? 0) + 1),
    0,
  );
  return isStep ? `${path}${path.includes('?') ? '&' : '?'}step=${place}` : path;
}

/** Paths that a link can have. */
export const getSupportedDeepLinkRoutes = (): string[] => Object.values(allScreenPaths());

/** Whether the app has a screen for the link, however it is written. */
export const isValidDeepLink = (link: string | null | undefined): boolean =>
  Boolean(link) && stateFromPath(`/${getFullPathFromLinkingUrl(rewriteLegacyDeepLink(link as string))}`) !== undefined;

/** The same for links of the app's own scheme only. */
export const isValidZelkDeepLink = (link: string | null | undefined): boolean =>
  Boolean(link?.startsWith(DEEP_LINK_SCHEME)) && isValidDeepLink(link);

/** Whether the link is to a page of the website that no screen of the app stands for, such as its terms. */
export const isWebsitePage = (link: string): boolean =>
  WEB_ORIGINS.some((origin) => link.startsWith(origin)) && !isValidDeepLink(link);

export const formatAsDeepLink = (link: string): string => `${DEEP_LINK_SCHEME}${getFullPathFromLinkingUrl(link)}`;
