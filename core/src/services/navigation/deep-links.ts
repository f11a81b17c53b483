import { decodeUriPart } from '@core/services/utilities/decode-uri';
import { CARD_ISSUER_DOMAIN, WEB_ORIGINS } from './link-settings';
import { DEEP_LINK_SCHEME } from './route-names';

const ownPrefixes = [DEEP_LINK_SCHEME, ...WEB_ORIGINS];

/** The same page under the app's own scheme: an iPhone shows a web address that the app itself opens in the browser. */
export function asAppLink(url: string): string {
  const origin = WEB_ORIGINS.find((own) => url.startsWith(own));
  return origin ? DEEP_LINK_SCHEME + url.slice(origin.length) : url;
}

const withoutLeadingSlashes = (text: string) => text.replace(/^\/+/, '');

/** What follows the scheme or the host of a link, with its query and fragment. */
export function getFullPathFromLinkingUrl(url: string): string {
  const link = withoutLeadingSlashes(url.trim());
  const own = ownPrefixes.find((prefix) => link.startsWith(prefix));
  if (own) return withoutLeadingSlashes(link.slice(own.length));
  const rest = link.replace(/^[^:]+:\/\//, '');
  const slash = rest.indexOf('/');
  return slash === -1 ? rest : withoutLeadingSlashes(rest.slice(slash + 1));
}

const splitPath = (fullPath: string): [path: string, suffix: string] => {
  const end = fullPath.search(/[?#]/);
  return end === -1 ? [fullPath, ''] : [fullPath.slice(0, end), fullPath.slice(end)];
};

/** The path that the rewrite rules compare: no query, no fragment, no slash at its end. */
export const getPathFromLinkingUrl = (url: string) => splitPath(getFullPathFromLinkingUrl(url))[0].replace(/\/+$/, '');

export function parseLinkingQueryParams(url: string): Record<string, string> {
  const fullPath = getFullPathFromLinkingUrl(url);
  const start = fullPath.indexOf('?');
  if (start === -1) return {};
  const query = fullPath.slice(start + 1).split('#')[0] ?? '';
  const params: Record<string, string> = {};
  for (const pair of query.split('&')) {
    const [key = '', value = ''] = pair.split('=');
    if (key !== '') params[decodeUriPart(key)] = decodeUriPart(value);
  }
  return params;
}

const NEIGHBORHOOD_CATEGORIES = ['dining', 'fitness', 'rideshare', 'pharmacy', 'parking', 'experiences'];

/** Categories once stood among the rewards: `rewards/dining`, `rewards/category/Dining`. */
export function rewriteRewardsCategoryDeepLink(url: string): string | undefined {
  const [path, suffix] = splitPath(getFullPathFromLinkingUrl(url));
  const category = /^rewards\/(?:category\/)?([^/]+)/i.exec(path)?.[1]?.toLowerCase();
  if (!category || !NEIGHBORHOOD_CATEGORIES.includes(category)) return undefined;
  return `${DEEP_LINK_SCHEME}neighborhood/${category}${suffix}`;
}

const legacyCollectionForms: [form: RegExp, target: (id: string) => string][] = [
  [/^rewards\/collection\/i\/([^/?#]+)/, (id) => `rewards/collection/p/${id}`],
  [/^rewards\/collection\/g\/([^/?#]+)/, () => 'rewards/collection'],
  [/^rewards\/collection\/capsule\/([^/?#]+)/, (id) => `rewards/collection/c/${id}`],
  [/^rewards\/collection\/(?!(?:orders|order-history)$)([^/?#]+)$/, (id) => `rewards/collection/p/${id}`],
];

/** Links to the merch store have had other forms; any other link comes back as it is. */
export function normalizeLegacyCollectionDeepLink(url: string | null | undefined): string | null {
  if (!url) return null;
  const own = ownPrefixes.find((prefix) => url.startsWith(prefix));
  const [path, suffix] = splitPath(own ? withoutLeadingSlashes(url.slice(own.length)) : url);
  for (const [form, target] of legacyCollectionForms) {
    const match = form.exec(path);
    if (match?.[1]) return `${DEEP_LINK_SCHEME}${target(match[1])}${suffix}`;
  }
  return url;
}

const HEALTH_WALLET = `${DEEP_LINK_SCHEME}wallet?cardType=hsa-fsa&sheet=`;

/**
 * Letters and other people's pages keep links for years. Every rule looks at the path that the link came with,
 * so that no rule feeds another; the last one that applies decides.
 */
export function rewriteLegacyDeepLink(url: string): string {
  const path = getPathFromLinkingUrl(url);
  let link = url;
  // The address of a class that a member shares.
  const classId = /^redeem\/fitness\/[^/]+\/([^/]+)$/.exec(path)?.[1];
  if (classId) link = `${DEEP_LINK_SCHEME}fitness/classes/${classId}`;
  if (path.startsWith('fitness/vellora-classes')) link = `${DEEP_LINK_SCHEME}neighborhood/fitness?filter=vellora`;
  link = rewriteRewardsCategoryDeepLink(link) ?? link;
  if (path === 'rewards/pharmacy/eligible-reimbursements') link = `${HEALTH_WALLET}eligibleTransactions`;
  if (path === 'rewards/pharmacy/reimbursement-history') link = `${HEALTH_WALLET}reimbursementHistory`;
  if (path.startsWith('neighborhood/pharmacy/healthcare-reimbursement')) {
    const isHistory = parseLinkingQueryParams(link).type === 'history';
    link = `${HEALTH_WALLET}${isHistory ? 'reimbursementHistory' : 'eligibleTransactions'}`;
  }
  const capsule = /^collectionsv2\/(?:capsule|c)\/([^/]+)/.exec(path)?.[1];
  const product = /^collectionsv2\/(?:product|p|i)\/([^/]+)/.exec(path)?.[1];
  if (capsule) link = `${DEEP_LINK_SCHEME}rewards/collection/c/${capsule}`;
  if (product) link = `${DEEP_LINK_SCHEME}rewards/collection/p/${product}`;
  if (!capsule && !product && /^collectionsv2(?:\/|$)/.test(path)) {
    link = `${DEEP_LINK_SCHEME}rewards/collection${path.slice('collectionsv2'.length)}`;
  }
  return normalizeLegacyCollectionDeepLink(link) ?? link;
}

/** The address when a web view may open it as a page of the card issuer. */
export function parseCardlessWebViewUrl(url: string): string | undefined {
  try {
    const { protocol, hostname } = new URL(url);
    const host = hostname.toLowerCase();
    const isIssuer = host === CARD_ISSUER_DOMAIN || host.endsWith(`.${CARD_ISSUER_DOMAIN}`);
    return protocol === 'https:' && isIssuer ? url : undefined;
  } catch {
    return undefined;
  }
}
