import { decodeHtmlEntities as decodeOnce } from '@core/services/text/html-entities';

export const MAX_QUERY_LENGTH = 200;

/** The category under which searches across all categories are remembered. */
export const ALL_CATEGORIES = 'NEIGHBORHOOD';

export const normalizeSearchQuery = (text: string) => text.replace(/\s+/g, ' ').trim();

/** Uses the browser's parser, on a detached document, where there is one. Elsewhere "&amp;lt;" is decoded in full. */
export function decodeHtmlEntities(text?: string | null): string {
  if (!text) return '';
  if (typeof DOMParser === 'undefined') return decodeOnce(text.replaceAll('&amp;', '&'));
  return new DOMParser().parseFromString(`<div>${text}</div>`, 'text/html').body.textContent || text;
}

const CATEGORY_ICONS = new Map(
  Object.entries({
    DINING: 'fork-knife-vertical-fill',
    FITNESS: 'dumbell-fill',
    PHARMACY: 'pill-bottle-fill',
    RIDESHARE: 'car-front-fill',
    TRANSPORTATION: 'car-front-fill',
    PARKING: 'parking-fill',
    TRAVEL: 'plane-up-bold',
    HOME: 'house-simple-fill',
    SHOPPING: 'store-fill',
  }),
);

export const getCategoryIcon = (category?: string) => CATEGORY_ICONS.get(category?.toUpperCase() ?? '');

/** Only dining and fitness keep to their own merchants. */
export function keepToCategory<Merchant extends { category?: string }>(merchants: Merchant[], category?: string) {
  const wanted = category?.toUpperCase();
  if (wanted !== 'DINING' && wanted !== 'FITNESS') return merchants;
  return merchants.filter((merchant) => merchant.category?.toUpperCase() === wanted);
}
