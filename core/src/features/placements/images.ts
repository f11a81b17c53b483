import { originOf } from '@core/services/config/origins';

export const DEFAULT_IMAGE_URL = `${originOf('static')}/content/benefits/default-cover`;
export const DEFAULT_HERO_IMAGE_URL = `${originOf('static')}/content/benefits/default-hero`;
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
