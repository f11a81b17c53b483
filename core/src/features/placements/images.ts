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

/** Our own image host, the image CDN and the content service. */
const imageCdnHosts = () => [new URL(originOf('static')).hostname, 'imgix.net', new URL(originOf('content')).hostname];

export function isImgixUrl(url?: string | null): boolean {
  try {
    const { hostname } = new URL(url ?? '');
    return imageCdnHosts().some((host) => hostname === host || hostname.endsWith(`.${host}`));
  } catch {
    return false;
  }
}

/** A logo has to fit whole; a photo is cropped around its most detailed part. */
export const getMediaFill = (fit?: boolean) =>
  fit ? ({ mode: 'fit', upscale: true } as const) : ({ mode: 'crop', crop: 'entropy' } as const);

/** Asks the image CDN to fill the frame. Any other URL stays as it is. */
export function withMediaFill(url: string, fit?: boolean): string {
  if (!isImgixUrl(url)) return url;
  const fill = getMediaFill(fit);
  const address = new URL(url);
  address.searchParams.set('fit', fill.mode === 'fit' ? 'clip' : 'crop');
  if (fill.mode === 'crop') address.searchParams.set('crop', fill.crop);
  return address.toString();
}
