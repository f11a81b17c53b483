import { isLocalServiceUrl } from '@core/services/config/origins';
import { openExternalLink, openLink } from '@core/services/links/open-link';
import { parseAsWritten } from '@core/services/time/date-time';
import { resolveServiceUrl } from '@platform/http/service-origin';

const PROVIDERS = ['opentable', 'sevenrooms', 'resy'] as const;
export type BookingProvider = (typeof PROVIDERS)[number];

export const DEFAULT_PARTY_SIZE = 2;

export const detectBookingProvider = (url?: string | null): BookingProvider | undefined =>
  PROVIDERS.find((provider) => url?.toLowerCase().includes(`${provider}.`));

function slotQuery(provider: BookingProvider | undefined, time: string, partySize: number) {
  if (provider === 'opentable') return `sd=${encodeURIComponent(time)}&p=${partySize}`;
  if (provider !== 'sevenrooms') return undefined;
  // The provider reads these on the restaurant's clock, so they must not be converted to UTC.
  const start = parseAsWritten(time);
  if (Number.isNaN(start.getTime())) return undefined;
  return `default-date=${start.format('YYYY-MM-DD')}&default-time=${start.format('HH:mm')}&default-party-size=${partySize}`;
}

/** The provider's booking page with the slot filled in, where the provider takes one. */
export function buildDiningSlotDeepLink(bookingUrl: string, time: string, partySize: number): string {
  const query = slotQuery(detectBookingProvider(bookingUrl), time, partySize);
  return query ? `${bookingUrl}${bookingUrl.includes('?') ? '&' : '?'}${query}` : bookingUrl;
}

/** Booking links come with the service's data, so only web pages are opened. */
export function openBookingPage(url: string) {
  // The system would hand a page of our own origin back to the app.
  if (isLocalServiceUrl(url)) void openLink(resolveServiceUrl(url));
  else if (/^https?:\/\//i.test(url)) void openExternalLink(url);
  else console.warn('Failed to open booking URL:', new Error('Not a web address'));
}
