import { domainOf, isLocalServiceUrl, originOf } from '../config/origins';

const website = originOf('web');

/** Both domains answer with and without "www."; phones hand links on either of them to the app. */
export const WEB_DOMAINS = [
  process.env.EXPO_PUBLIC_WEB_DOMAIN || (isLocalServiceUrl(website) ? 'zelk.example' : domainOf(website)),
  process.env.EXPO_PUBLIC_WEB_DOMAIN_ALTERNATIVE || 'zelkrewards.example',
] as const;

export const WEB_ORIGINS = WEB_DOMAINS.flatMap((domain) => [`https://${domain}/`, `https://www.${domain}/`]);

/** Short links look like `<host>/l/<code>` and say where they lead when they are asked. */
export const SHORT_LINK_HOST = process.env.EXPO_PUBLIC_SHORT_LINK_HOST || originOf('web');

export const CARD_ISSUER_DOMAIN = process.env.EXPO_PUBLIC_CARD_ISSUER_DOMAIN || 'card-issuer.example';
