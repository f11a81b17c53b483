import { isLocalServiceUrl } from '@core/services/config/origins';
import { WEB_DOMAINS } from '@core/services/navigation/link-settings';
import { cookieStore } from '@platform/cookies';

/** These hold the member's own session. */
const isOurs = (url: string) =>
  isLocalServiceUrl(url) || WEB_DOMAINS.some((domain) => `.${new URL(url).hostname}`.endsWith(`.${domain}`));

/**
 * Signs the member out of the partner's pages that they have visited. Phones would keep the session, and the partner would
 * link the same account again without asking, also after an unlinking because it is somebody else's.
 */
export async function forgetSignIn(visited: Iterable<string>) {
  for (const url of visited) {
    if (!/^https?:/.test(url) || isOurs(url)) continue;
    const names = Object.keys(await cookieStore.get(url, 'web-view'));
    await Promise.all(names.map((name) => cookieStore.clearByName(url, name, 'web-view')));
  }
}
