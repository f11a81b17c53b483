import { serviceOrigin } from '@platform/http/service-origin';
import { domainOf, isLocalServiceUrl, originOf } from '../config/origins';

const website = originOf('web');
const ownDomain = process.env.EXPO_PUBLIC_WEB_DOMAIN || (isLocalServiceUrl(website) ? '' : domainOf(website));
const alternativeDomain = process.env.EXPO_PUBLIC_WEB_DOMAIN_ALTERNATIVE || (ownDomain ? [] : 'zelkrewards.example');

/**
 * Each answers with and without "www."; phones hand links on any of them to the app. A build that names its own domain
 * claims no other by itself: older Android phones verify all of them or none.
 */
export const WEB_DOMAINS = [ownDomain || 'zelk.example', alternativeDomain].flat();

export const WEB_ORIGINS = WEB_DOMAINS.flatMap((domain) => [`https://${domain}/`, `https://www.${domain}/`]);

/** Links that members share start with it. Without a website, the app's own pages answer them. */
export const SHARE_ORIGIN = ownDomain ? `https://${ownDomain}/` : `${serviceOrigin}/`;

/** Short links look like `<host>/l/<code>` and say where they lead when they are asked. */
export const SHORT_LINK_HOST = process.env.EXPO_PUBLIC_SHORT_LINK_HOST || originOf('web');

export const CARD_ISSUER_DOMAIN = process.env.EXPO_PUBLIC_CARD_ISSUER_DOMAIN || 'card-issuer.example';
