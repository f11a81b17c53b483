import { isNotFound } from '@core/services/errors/error-checks';
import {
  getFullPathFromLinkingUrl,
  getPathFromLinkingUrl,
  rewriteLegacyDeepLink,
} from '@core/services/navigation/deep-links';
import { WEB_ORIGINS } from '@core/services/navigation/link-settings';
import {
  focusedRoute,
  getOriginalNavigationConfig,
  historyPathFromState,
  isWebsitePage,
  pathFromState,
  stateFromPath,
} from '@core/services/navigation/linking-screens';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { registeredRoutes } from '@core/services/navigation/registered-routes';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { checkIfZelkShortlink, getLongUrlFromFirebase } from '@core/services/navigation/short-links';
import { showErrorBanner } from '@kit/toasts/banners';
import { getInitialLink, onLink, openSystemLink } from '@platform/links';
import {
  CommonActions,
  getActionFromState,
  type LinkingOptions,
  type ParamListBase,
  StackActions,
} from '@react-navigation/native';
import { openInAppReview } from './in-app-review';

interface ModalLink {
  name: string;
  params?: object;
}

const addressOf = ({ name, params }: ModalLink) => pathFromState({ routes: [{ name, params }] });

async function openPage(address: string) {
  const { inAppBrowser } = await import('@platform/in-app-browser');
  await inAppBrowser.open(address);
}

/** How long a modal takes to leave the screen. */
const MODAL_CLOSES_MS = 300;

function reportUnopened(error: unknown) {
  console.warn('A link could not be opened', error);
  const advice = isNotFound(error) ? 'It may have expired.' : 'Check your connection and try again.';
  showErrorBanner('We couldn’t open that link', advice);
}

let deferred: ModalLink | undefined;

/** The modal that the app was started for; whoever asks first gets it. */
export function consumeDeferredModalDeepLink(): ModalLink | undefined {
  const link = deferred;
  deferred = undefined;
  return link;
}

export type AppLinking = LinkingOptions<ParamListBase> & {
  /** `getInitialURL` for a link that is known already and needs no expansion. */
  openingLink(link: string): string | undefined;
};

export function createLinkingConfig(routeNames: Record<string, string>, modalRoutes: ReadonlySet<string>): AppLinking {
  const config = getOriginalNavigationConfig(routeNames);

  const resolve = (url: string) => {
    const state = stateFromPath(`/${getFullPathFromLinkingUrl(url)}`, config);
    return { state, target: focusedRoute(state) };
  };

  /** A modal needs the home tabs beneath it, so it waits until they are there. */
  function openingLink(url: string): string | undefined {
    const link = rewriteLegacyDeepLink(url);
    const { target } = resolve(link);
    if (target && modalRoutes.has(target.name)) {
      deferred = { name: target.name, params: target.params };
      return undefined;
    }
    openInAppReview(link);
    return link;
  }

  function startWith(link: string): string | null {
    if (!isWebsitePage(link)) return openingLink(link) ?? null;
    // An iPhone's browser answers only when it closes, which the start can't wait for.
    openPage(link).catch((error: unknown) => console.warn('A page could not be opened', error));
    return null;
  }

  async function getInitialURL(): Promise<string | null> {
    try {
      const url = await getInitialLink();
      if (!url) return null;
      if (!checkIfZelkShortlink(url)) return startWith(url);
      const { url: longUrl, isDeepLink } = await getLongUrlFromFirebase(url);
      if (longUrl && !isDeepLink) {
        await openSystemLink(longUrl);
        return null;
      }
      return startWith(longUrl || url);
    } catch (error) {
      // The app starts on its first screen whatever it was started with.
      reportUnopened(error);
      return null;
    }
  }

  function subscribe(listener: (url: string) => void) {
    let waiting: ReturnType<typeof setTimeout> | undefined;
    let newest = '';

    function modalOnTop() {
      if (!navigationRef.isReady()) return undefined;
      const name = focusedRoute(navigationRef.getRootState())?.name;
      return name && modalRoutes.has(name) ? name : undefined;
    }

    /**
     * For a link to the screen that is open. The navigator would only hand that screen the link's parameters in place of
     * its own. With other contents, it would keep what it shows and what was entered there; with the same ones, it would
     * lose what no link carries, such as the payment that is being changed.
     */
    function openAgain(target: ModalLink | undefined) {
      const shown = navigationRef.isReady() ? focusedRoute(navigationRef.getRootState()) : undefined;
      if (!target || target.name !== shown?.name || target.name === 'HomeTabs') return undefined;
      // Screens with an id are told apart by the navigator.
      if (registeredRoutes.get(target.name)?.getId) return undefined;
      const { name, params } = target;
      return addressOf(target) === addressOf(shown)
        ? CommonActions.navigate({ name, params, merge: true })
        : StackActions.push(name, params);
    }

    function show(url: string) {
      const action = openAgain(resolve(url).target);
      if (action) navigationRef.dispatch(action);
      else listener(url);
    }

    function openOver(modal: string, url: string): boolean {
      const { state, target } = resolve(url);
      if (!state || !target) return false;
      const action = openAgain(target) ?? getActionFromState(state, config as never);
      if (action && (target.name === modal || modalRoutes.has(target.name))) {
        navigationRef.dispatch(action);
        return true;
      }
      const isTravel = getPathFromLinkingUrl(url).startsWith('travel/');
      if (modal !== 'Concierge' || !isTravel || target.name === 'HomeTabs') return false;
      navigationRef.dispatch(CommonActions.navigate(target.name, { ...target.params, presentation: 'modal' }));
      return true;
    }

    function handle(link: string) {
      const url = rewriteLegacyDeepLink(link);
      // One that leads to no screen, such as the end of a page on the website, closes none.
      if (!resolve(url).state) return;
      const modal = modalOnTop();
      // An older link that still waits for a modal to close would open over this one.
      const isClosing = waiting !== undefined;
      clearTimeout(waiting);
      waiting = undefined;
      if (!modal && !isClosing) {
        show(url);
        return;
      }
      if (modal && openOver(modal, url)) return;
      if (modal && navigationRef.canGoBack()) navigationRef.goBack();
      waiting = setTimeout(() => {
        waiting = undefined;
        show(url);
      }, MODAL_CLOSES_MS);
    }

    /** Android hands every address of the website to the app, also when the app itself opened it. */
    const open = async (link: string) => (isWebsitePage(link) ? openPage(link) : handle(link));

    async function receive(url: string) {
      newest = url;
      if (!checkIfZelkShortlink(url)) {
        openInAppReview(url);
        await open(url);
        return;
      }
      const { url: longUrl, isDeepLink } = await getLongUrlFromFirebase(url);
      // The member has followed another link since.
      if (newest !== url) return;
      if (longUrl && !isDeepLink) await openSystemLink(longUrl);
      else await open(longUrl || url);
    }

    const stop = onLink((url) => {
      receive(url).catch((error: unknown) => {
        if (newest === url) reportUnopened(error);
      });
    });
    return () => {
      clearTimeout(waiting);
      stop();
    };
  }

  return {
    prefixes: [...WEB_ORIGINS, DEEP_LINK_SCHEME],
    config: config as LinkingOptions<ParamListBase>['config'],
    getInitialURL,
    subscribe,
    getStateFromPath: (path, options) => stateFromPath(path, options),
    getPathFromState: historyPathFromState,
    openingLink,
  };
}
