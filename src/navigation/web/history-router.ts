import type { NavigationAction, NavigationState, PartialState, Router } from '@react-navigation/native';
import { rootRouter } from '../root-router';

/** Stands in the history for a home tab that Back leads to, since the root holds all tabs as one screen. */
const FORMER_TAB = 'former-tab';

/** The tabs that Back leads through. The root doesn't hear of them before the member changes the first one. */
function tabsInHistory({ state }: NavigationState['routes'][number]): Array<string | undefined> {
  const {
    routes = [{ name: 'CatalogHome' }],
    index = routes.length - 1,
    history,
  } = (state ?? {}) as PartialState<NavigationState>;
  const entries = history as Array<{ key: string }> | undefined;
  return entries?.map(({ key }) => routes.find((tab) => tab.key === key)?.name) ?? [routes[index]?.name];
}

/** The pages that lay on the tabs have closed, and the tabs now show one that Back doesn't lead to yet. */
function opensNewTab(before: NavigationState, after: NavigationState): boolean {
  const [tabs] = before.routes;
  const [left] = after.routes;
  if (before.index === 0 || after.index > 0 || tabs?.key !== left?.key || tabs?.params === left?.params) return false;
  const { screen } = (left?.params ?? {}) as { screen?: string };
  return !!tabs && !!screen && !tabsInHistory(tabs).includes(screen);
}

/**
 * The root's router in a browser, whose history follows the number of open screens. A link from a page to another home tab
 * closes the page, so the new tab would take the place of the former one, and Back would leave the app.
 */
export const historyRouter = <State extends NavigationState, Action extends NavigationAction>(
  original: Router<State, Action>,
): Partial<Router<State, Action>> => {
  const router = { ...original, ...rootRouter(original) };
  return {
    getStateForAction(state, action, options) {
      const next = router.getStateForAction(state, action, options) as State | null;
      if (!next || next === state) return next;
      // Back and Forward bring a whole state with its own history.
      const isWhole = action.type === 'RESET' && (action.payload as Partial<State> | undefined)?.stale === false;
      const formerTabs = (isWhole ? next : state).history?.filter((entry) => entry === FORMER_TAB) ?? [];
      if (opensNewTab(state, next)) formerTabs.push(FORMER_TAB);
      return formerTabs.length > 0 ? { ...next, history: [...formerTabs, ...next.routes] } : next;
    },
  };
};
