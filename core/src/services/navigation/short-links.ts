import { createHttpClient } from '@platform/http';
import { getUserAgentAsync as readUserAgent } from '../config/network-config';
import { asAppLink } from './deep-links';
import { SHORT_LINK_HOST } from './link-settings';
import { isWebsitePage } from './linking-screens';
import { DEEP_LINK_SCHEME } from './route-names';

const TIMEOUT_MS = 5000;

export const checkIfZelkShortlink = (url: string) => url.startsWith(`${SHORT_LINK_HOST}/l/`);

export interface LongLink {
  /** Empty when the short link leads nowhere. */
  url: string;
  /** A screen of the app, also when it is written as a web address. */
  isDeepLink: boolean;
}

/** Asks the link service where a short link leads. Rejects when the service can't be asked. */
export async function getLongUrlFromFirebase(
  url: string,
  getUserAgentAsync: () => Promise<string> = readUserAgent,
): Promise<LongLink> {
  const headers = { Accept: 'application/json', 'User-Agent': await getUserAgentAsync() };
  const { data } = await createHttpClient({ timeout: TIMEOUT_MS }).get<{ longLink?: string } | undefined>(url, {
    headers,
  });
  const longLink = data?.longLink ?? '';
  return { url: longLink, isDeepLink: asAppLink(longLink).startsWith(DEEP_LINK_SCHEME) && !isWebsitePage(longLink) };
}
