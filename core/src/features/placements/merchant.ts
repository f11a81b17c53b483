import { calculateDistance, type Point } from '@core/features/location/distance';
import { roundTo } from '@core/services/format/decimals';
import { createDollarString } from '@core/services/format/money';
import { captureProcessingError, ErrorCategory, type ProcessingErrorReporter } from './processing-errors';
import type { MerchantDistance, OfferMerchant, PlxOffer } from './types';

export const MERCHANT_INFO_SEPARATOR = ' • ';

const UNITS = [
  ['mile', 'mi'],
  ['kilometer', 'km'],
  ['feet', 'ft'],
];

/** The short form of a unit, or "" for an unknown one. Offers built from fitness studios already say "mi". */
export const getDistanceUnit = (unit: string) => UNITS.find((names) => names.includes(unit.toLowerCase()))?.[1] ?? '';

const shortUnitOf = ({ unit }: MerchantDistance) => getDistanceUnit(unit || 'mile');

/** Nothing for a unit that the app doesn't know: the number alone would pass for miles. */
function withUnit(value: string | number, distance: MerchantDistance): string | undefined {
  const unit = shortUnitOf(distance);
  return unit ? `${value} ${unit}` : undefined;
}

/** `toFixed` alone rounds the binary fraction, so a rating of 4.35 would read 4.3. */
const withDecimals = (value: number, decimals: number) => roundTo(value, decimals).toFixed(decimals);

export const formatRating = (rating: number) => withDecimals(rating, 1);

export const formatPriceLevel = (priceRange: string) => createDollarString(Number.parseInt(priceRange, 10));

/** "4.6 • $$ • Thai • 0.8 mi". The distance is not rounded. */
export function generateMerchantAttributes(merchant?: OfferMerchant | null): string | undefined {
  if (!merchant) return undefined;
  const { rating, priceRange, cuisineName, distance } = merchant;
  const parts = [
    rating && formatRating(rating),
    priceRange && formatPriceLevel(priceRange),
    cuisineName,
    distance?.value && withUnit(distance.value, distance),
  ];
  return parts.filter(Boolean).join(MERCHANT_INFO_SEPARATOR) || undefined;
}

/** Adds the attribute line. A merchant without an id or a name is reported and still returned. */
export function transformMerchant(
  merchant: OfferMerchant,
  campaignId?: string,
  reporter?: ProcessingErrorReporter,
): OfferMerchant {
  const report = (message: string) =>
    captureProcessingError(
      {
        message,
        component: 'transformMerchant',
        errorCategory: ErrorCategory.DATA_QUALITY,
        context: { merchant, campaignId },
      },
      reporter,
    );
  if (!merchant.zelkMerchantId) report('Missing merchant ID');
  if (!merchant.zelkMerchantName) report('Missing merchant name');
  return { ...merchant, merchantAttributes: generateMerchantAttributes(merchant) };
}

const KM_PER_MILE = 1.609344;

/** The service measures from the place that it searched around. Offers without a place of their own stay as they are. */
export function measureFrom(origin: Partial<Point>, offer: PlxOffer): PlxOffer {
  const { latitude = offer.merchant?.address?.latitude, longitude = offer.merchant?.address?.longitude } =
    offer.merchant ?? {};
  const { latitude: fromLatitude, longitude: fromLongitude } = origin;
  if (latitude == null || longitude == null || fromLatitude == null || fromLongitude == null) return offer;
  const miles = calculateDistance(fromLatitude, fromLongitude, latitude, longitude) / KM_PER_MILE;
  return { ...offer, merchant: { ...offer.merchant, distance: { value: roundTo(miles, 2), unit: 'mile' } } };
}

/** The distance in slots and badges: "0.46 mi", "3 km", "121 ft". A distance of 0 is shown. */
export function getPlxDistance(distance?: MerchantDistance | null): string | undefined {
  if (distance?.value == null) return undefined;
  const unit = shortUnitOf(distance);
  if (unit === 'mi') return withUnit(withDecimals(distance.value, 2), distance);
  return withUnit(roundTo(distance.value, unit === 'ft' ? 0 : 1), distance);
}

/** The distance on offer cards: "4.20 mi" up to 10, "13 mi" above. A distance of 0 is not shown. */
export function useMerchantDistanceString(merchant?: OfferMerchant | null): string | undefined {
  const distance = merchant?.distance;
  if (!distance?.value) return undefined;
  return withUnit(withDecimals(distance.value, distance.value > 10 ? 0 : 2), distance);
}

export const formatDistanceString = (text?: string | null) => (text ? `(${text})` : '');

export const getPlxLocation = (distance?: MerchantDistance | null) => formatDistanceString(getPlxDistance(distance));

export const getProcessedBadgeTitle = (title: string, offer: PlxOffer) =>
  title.replace('{{merchant.distance}}', () => getPlxLocation(offer.merchant?.distance));

/** "12 Main St, New York, NY 10011". A missing part is left out with its separator. */
export function buildMerchantAddress({ merchant }: PlxOffer, neighborhoodOnly = false): string {
  const { street, city, state, postalCode, neighborhood } = merchant?.address ?? {};
  if (neighborhoodOnly) return neighborhood ?? '';
  return [street, city, [state, postalCode].filter(Boolean).join(' ')].filter(Boolean).join(', ');
}

export const getMerchantLocation = ({ merchant }: PlxOffer) =>
  merchant?.neighborhood ?? merchant?.address?.neighborhood ?? merchant?.address?.city;

export const getMerchantCoverImageUrl = ({ merchant }: PlxOffer) =>
  merchant?.assets?.coverImageUrl || merchant?.coverImageUrl;
