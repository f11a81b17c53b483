import { getApiHosts, PRODUCTION_WEBSITE } from '@core/services/config/hosts';
import { originOf } from '@core/services/config/origins';
import { WEB_DOMAINS } from '@core/services/navigation/link-settings';

/** Against the local service these are path prefixes on the app's own origin. */
export const PROD_DOMAIN = PRODUCTION_WEBSITE;
export const STAGING_DOMAIN = originOf('web', 'staging');
export const PROD_HOSTNAME = new URL(PROD_DOMAIN).hostname;
export const STAGING_HOSTNAME = new URL(STAGING_DOMAIN).hostname;
export const ZELK_COM_HOSTNAME = WEB_DOMAINS.at(-1);

/** The trailing "r" is part of the address that Marriott has on file. */
export const MARRIOTT_REDIRECT_PATHNAME = '/rewards/partner/marriott-bonvoyr';
export const BRITISH_AIRWAYS_REDIRECT_PATHNAME = '/rewards/partner/british-airways-executive-club';
export const AER_LINGUS_REDIRECT_PATHNAME = '/rewards/partner/aer-lingus-aerclub';
export const IBERIA_REDIRECT_PATHNAME = '/rewards/partner/iberia-plus';
export const VIRGIN_REDIRECT_PATHNAME = '/rewards/partner/virgin-red-direct';
export const ETIHAD_REDIRECT_PATHNAME = '/rewards/partner/etihad';
export const UNITED_REDIRECT_PATHNAME = '/rewards/partner/united-mileageplus';
export const JETBLUE_REDIRECT_PATHNAME = '/rewards/partner/jetblue';

const PATHNAMES = new Map([
  ['BRITISH_AIRWAYS', BRITISH_AIRWAYS_REDIRECT_PATHNAME],
  ['AER_LINGUS', AER_LINGUS_REDIRECT_PATHNAME],
  ['IBERIA', IBERIA_REDIRECT_PATHNAME],
  ['VIRGIN_RED', VIRGIN_REDIRECT_PATHNAME],
  ['ETIHAD', ETIHAD_REDIRECT_PATHNAME],
  ['UNITED', UNITED_REDIRECT_PATHNAME],
  ['JETBLUE', JETBLUE_REDIRECT_PATHNAME],
]);

/** Partners know only two of our sites, so development uses the production one. */
export const getRedirectUriDomain = () => (getApiHosts().isStaging ? STAGING_DOMAIN : PROD_DOMAIN);

export const createPartnerRedirectUri = (partnerKey = '') => getRedirectUriDomain() + (PATHNAMES.get(partnerKey) ?? '');

/** A partner redirects to its own page of the website, so its slug names its key. */
export const partnerKeyOf = ({ slug }: { slug: string }) =>
  [...PATHNAMES].find(([, pathname]) => pathname === `/rewards/partner/${slug}`)?.[0];

export function modifyVirginEnrollmentUrlWithRedirectParams(enrollmentUrl: string): string {
  const url = new URL(enrollmentUrl);
  url.searchParams.set('redirect_uri', createPartnerRedirectUri('VIRGIN_RED'));
  return url.toString();
}

export function createVirginUnlinkCallback({ userId, redirectPath }: { userId: string; redirectPath: string }) {
  const callback = {
    action: 'UNLINK',
    partner: 'ZELKREWARDS',
    stepupRequired: false,
    partnerCustomerId: userId,
    redirectPath,
  };
  // `btoa` takes one character for each UTF-8 byte.
  const escaped = encodeURIComponent(JSON.stringify(callback));
  return btoa(escaped.replace(/%(..)/g, (_, hex: string) => String.fromCharCode(Number.parseInt(hex, 16))));
}

interface VirginUnlinking {
  unlinkingUrl: string;
  userId: string;
  currentUrl: string;
}

export function appendVirginCallback({ unlinkingUrl, userId, currentUrl }: VirginUnlinking): string {
  const callback = encodeURIComponent(createVirginUnlinkCallback({ userId, redirectPath: currentUrl }));
  return `${unlinkingUrl}${unlinkingUrl.includes('?') ? '&' : '?'}callback=${callback}`;
}

/** Records may name a partner's page relative to the service. */
export const toPartnerUrl = (url: string) => new URL(url, getApiHosts().apiHost).toString();
