import { PixelRatio } from 'react-native';

type Size = number | string | undefined;

const devicePixels = (size: Size) =>
  typeof size === 'number' && size ? Math.round(size * PixelRatio.get()) : undefined;

/** A picture that lies in its own address, or on the device, would break with a parameter at its end. */
const isOnline = ({ protocol }: URL) => protocol === 'https:' || protocol === 'http:';

/** Asks the image service for the format and the size that the screen will show. What an address says stays. */
export function createImageSourceFromDimensions<Source extends { uri?: string }>(
  source: Source,
  width?: Size,
  height?: Size,
): Source {
  try {
    const address = new URL(source.uri ?? '');
    if (!isOnline(address)) return source;
    const wanted = { fm: 'webp', w: devicePixels(width), h: devicePixels(height) };
    for (const [name, value] of Object.entries(wanted)) {
      if (value !== undefined && !address.searchParams.has(name)) address.searchParams.set(name, String(value));
    }
    return { ...source, uri: address.toString() };
  } catch (failure) {
    console.warn('Error parsing image URI:', failure);
    return source;
  }
}

export interface ImageAddressOptions {
  /** In device pixels. */
  width?: number;
  aspectRatio?: number;
  dpr?: number;
}

export function generateImgixUrl(url: string, { width, aspectRatio, dpr }: ImageAddressOptions = {}): { url: string } {
  try {
    const address = new URL(url);
    if (!isOnline(address)) return { url };
    const set = (name: string, value: string | number) => address.searchParams.set(name, String(value));
    if (!address.searchParams.has('fm')) set('fm', 'webp');
    if (width) set('w', Math.round(width));
    if (dpr) set('dpr', dpr);
    if (aspectRatio) {
      set('ar', `${Math.round(aspectRatio * 1000) / 1000}:1`);
      set('fit', 'crop');
    }
    return { url: address.toString() };
  } catch {
    return { url };
  }
}

const isBetween = (least: number, most: number) => (value: string) => Number(value) >= least && Number(value) <= most;

const isValid: Record<string, (value: string) => boolean> = {
  w: isBetween(1, 8192),
  h: isBetween(1, 8192),
  dpr: isBetween(0.75, 5),
  q: isBetween(0, 100),
  fm: (value) => ['avif', 'gif', 'jpg', 'json', 'mp4', 'pjpg', 'png', 'png8', 'png32', 'webm', 'webp'].includes(value),
  ar: (value) => /^\d+(\.\d+)?:\d+(\.\d+)?$/.test(value),
};

/** Tells the developer of an address that the image service would answer with the wrong picture. */
export function logInvalidImgixParams(uri: string, component: string) {
  if (!__DEV__) return;
  const query = uri.split('#')[0]?.split('?')[1];
  if (!query) return;
  for (const [name, value] of new URLSearchParams(query)) {
    if (isValid[name]?.(value) === false) console.warn(`${component}: image parameter ${name}=${value} is not valid.`);
  }
}

/** Width divided by height. */
export const AspectRatios = { SQUARE: 1, BASE: 3 / 2, BASE_EMPHASIS: 6 / 5, WIDE: 16 / 9 } as const;
