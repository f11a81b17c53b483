import * as uris from './redirect-uris';
import type { LinkingData } from './types';

type Query = Partial<Record<string, string>>;

export interface AuthorizationCode {
  code: string;
  state?: string;
}

/** What the linking screen does when a partner sends the member back. */
export interface RedirectSteps {
  linkingData: LinkingData;
  handleSSOLinking: (authorization: AuthorizationCode) => unknown;
  /** The partner completed the link itself. */
  onLinkedByPartner: () => void;
  onRedirectError: (query: Query) => void;
  injectScript: (script: string) => void;
}

const REDIRECT_PATHNAMES = [
  uris.MARRIOTT_REDIRECT_PATHNAME,
  uris.BRITISH_AIRWAYS_REDIRECT_PATHNAME,
  uris.AER_LINGUS_REDIRECT_PATHNAME,
  uris.IBERIA_REDIRECT_PATHNAME,
  uris.ETIHAD_REDIRECT_PATHNAME,
  uris.VIRGIN_REDIRECT_PATHNAME,
  uris.UNITED_REDIRECT_PATHNAME,
  uris.JETBLUE_REDIRECT_PATHNAME,
];

/** Undefined for the partner's own pages, and for a redirect path on a host that isn't ours. */
function parseRedirect(address: string): { pathname: string; query: Query } | undefined {
  let url: URL;
  try {
    url = new URL(address);
  } catch {
    return undefined;
  }
  const page = url.origin + url.pathname;
  const pathname =
    page === `https://${uris.ZELK_COM_HOSTNAME}${uris.JETBLUE_REDIRECT_PATHNAME}`
      ? uris.JETBLUE_REDIRECT_PATHNAME
      : REDIRECT_PATHNAMES.find((known) => page === uris.getRedirectUriDomain() + known);
  return pathname ? { pathname, query: Object.fromEntries(url.searchParams) } : undefined;
}

function authorizationOf(pathname: string, { code, state, ciToken }: Query): AuthorizationCode | undefined {
  if (pathname !== uris.UNITED_REDIRECT_PATHNAME) return code && state ? { code, state } : undefined;
  const unitedCode = code || ciToken;
  return unitedCode ? { code: unitedCode, ...(state && { state }) } : undefined;
}

function loginScript(loginUrl: string, returnUrl: string): string {
  const login = new URL(loginUrl);
  login.searchParams.set('returnUrl', returnUrl);
  return `window.location.href = ${JSON.stringify(login.toString())}; true;`;
}

/**
 * Makes the `navigationStateChangeHandler` of one linking screen. The web view reports an address more than once, and
 * every ending closes the screen, so only the first one is acted on.
 */
export function createNavigationStateChangeHandler() {
  let hasEnded = false;

  return function navigationStateChangeHandler({ url }: { url: string }, steps: RedirectSteps): void {
    const redirect = parseRedirect(url);
    if (!redirect || hasEnded) return;
    const { pathname, query } = redirect;
    const { loginUrl, url: returnUrl } = steps.linkingData;

    if (pathname === uris.JETBLUE_REDIRECT_PATHNAME && query.error === 'login_required' && loginUrl && returnUrl) {
      steps.injectScript(loginScript(loginUrl, returnUrl));
      return;
    }

    hasEnded = true;
    const authorization = authorizationOf(pathname, query);
    if (query.error !== undefined) steps.onRedirectError(query);
    else if (pathname === uris.MARRIOTT_REDIRECT_PATHNAME) steps.onLinkedByPartner();
    else if (authorization) steps.handleSSOLinking(authorization);
    else steps.onRedirectError(query);
  };
}
