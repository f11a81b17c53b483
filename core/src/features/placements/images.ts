import { IS_LOWER_ENVIRONMENT } from '@core/services/config/environment';
import { isLocalServiceUrl, originOf } from '@core/services/config/origins';

export const DEFAULT_IMAGE_URL = `${originOf('static')}/content/benefits/default-cover`;
export const DEFAULT_HERO_IMAGE_URL = `${originOf('static')}/content/benefits/default-hero`;
export const FITNESS_FALLBACK_IMAGE = `${originOf('static')}/43819/1734621105-fitness-general-cover.png`;
export const DEFAULT_LOGO_URL = '';

export const DEFAULT_MERCHANT_ASSETS = {
  coverImageUrl: DEFAULT_IMAGE_URL,
  logoUrl: DEFAULT_LOGO_URL,
  additionalImages: [DEFAULT_IMAGE_URL],
};

export function isValidImageUrl(value: unknown): boolean {
  if (typeof value !== 'string') return false;
  try {
    const { protocol, hostname } = new URL(value);
    return (protocol === 'http:' || protocol === 'https:') && hostname.length >= 4 && hostname.includes('.');
  } catch {
    return false;
  }
}

/** The local service's pictures have no public host, which is a fault only in a production build. */
export const isUsableImageUrl = (url: unknown): boolean =>
  isValidImageUrl(url) || (IS_LOWER_ENVIRONMENT && typeof url === 'string' && isLocalServiceUrl(url));
