import { coreFetcher } from '@app/teams/platform/features/network/fetcher';
import { getApiHosts } from '@core/services/config/hosts';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { retryOnce } from '@core/services/network/retry';

/** What the web site can do for a signed-in member. A link can name a target too, so nothing else is let through. */
const TARGETS = ['CARD_APPLICATION', 'MORTGAGE_CLAIM'] as const;
export type WebTarget = (typeof TARGETS)[number];

export const isWebTarget = (target: unknown): target is WebTarget => TARGETS.includes(target as WebTarget);

/** The web site leads here when the member is done. */
export const WEB_SESSION_END = `${DEEP_LINK_SCHEME}sso/done`;

/** An address that signs this member in to the web site, once and within a minute. */
export async function startWebSession(target: WebTarget, queryString = ''): Promise<string> {
  const { data } = await coreFetcher.post<{ address: string }>({
    url: `${getApiHosts().authApiHost}/web-sessions`,
    baseApiHost: '',
    auth: true,
    ...retryOnce,
    body: { target, redirectUri: WEB_SESSION_END },
  });
  const query = new URLSearchParams(queryString).toString();
  return query ? `${data.address}?${query}` : data.address;
}

/**
 * What the web site says in the link that ends a session. Any app or page can open that link, so it counts only when
 * it names the session's one-time address as its sender.
 */
export function readWebSessionMessage(endLink: string | undefined, address: string): string | undefined {
  const query = new URLSearchParams(endLink?.split('?')[1]);
  return query.get('from') === address.split('?')[0] ? (query.get('message') ?? undefined) : undefined;
}
