import type { PointAmount } from '@core/services/format/money';
import { parseInTimezone } from '@core/services/time/date-time';
import type { TravelAmount } from '../amounts';
import { CabinClass } from './enums';

/** The price of a seat in an airline's own points. */
export interface AwardPrice {
  pointsCost: PointAmount;
  /** Taxes and fees that points don't cover. */
  cashAmount?: TravelAmount;
  cashCurrency?: string;
}

export type AwardPricesByClass = Partial<Record<CabinClass, AwardPrice>>;

export interface AwardPricingResult {
  flightIdentifier?: {
    outboundFlightNumber?: string | null;
    outboundDepartureTime?: string | null;
    outboundArrivalTime?: string | null;
  } | null;
  carrier: { iataCode: string };
  cabinClass: CabinClass;
  priceOptions?: AwardPrice[] | null;
}

/** "UA 0123", "B6123" and "123" all become "123". Use it on both sides of an award lookup. */
export const normalizeFlightNumber = (flightNumber: string): string =>
  flightNumber
    .toUpperCase()
    .replace(/[\s-]/g, '')
    .replace(/^(?:[A-Z]{2,3}|[A-Z]\d|\d[A-Z])(?=\d)/, '')
    .replace(/^0+(?=\d)/, '');

interface AwardFlight {
  carrierCode: string;
  flightNumber: string;
  departureTime: string;
  arrivalTime: string;
}

/** "UA123-20260305-0805-1140", read in UTC so that it is the same on every device. Null for an invalid time. */
export function buildAwardPricingFlightKey({
  carrierCode,
  flightNumber,
  departureTime,
  arrivalTime,
}: AwardFlight): string | null {
  // The zoned parser would roll a month 13 over into the next year.
  if ([departureTime, arrivalTime].some((time) => Number.isNaN(Date.parse(time)))) return null;
  const departure = parseInTimezone(departureTime, 'UTC').format('YYYYMMDD-HHmm');
  const arrival = parseInTimezone(arrivalTime, 'UTC').format('HHmm');
  if (!departure || !arrival) return null;
  return `${carrierCode.toUpperCase()}${flightNumber.toUpperCase()}-${departure}-${arrival}`;
}

function getResultKey({ carrier, flightIdentifier }: AwardPricingResult): string | null {
  const { outboundFlightNumber, outboundDepartureTime, outboundArrivalTime } = flightIdentifier ?? {};
  if (!outboundFlightNumber || !outboundDepartureTime || !outboundArrivalTime) return null;
  return buildAwardPricingFlightKey({
    carrierCode: carrier.iataCode,
    flightNumber: normalizeFlightNumber(outboundFlightNumber),
    departureTime: outboundDepartureTime,
    arrivalTime: outboundArrivalTime,
  });
}

/** The first price option of each cabin, by flight key. A later result replaces an earlier one. */
export function buildAwardPricingMap(results?: AwardPricingResult[] | null): Map<string, AwardPricesByClass> {
  const prices = new Map<string, AwardPricesByClass>();
  for (const result of results ?? []) {
    const price = result.priceOptions?.[0];
    const key = price && getResultKey(result);
    if (key) prices.set(key, { ...prices.get(key), [result.cabinClass]: price });
  }
  return prices;
}

interface ClassData {
  priceData: { awardPrice?: AwardPrice; awardPricesByClass?: AwardPricesByClass };
}

type ByCabin<Data> = Record<string, Data | undefined>;

/** Domestic flights sell their front cabin as first class, so it stands in for business. */
export function getClassDataWithFallback<Data>(
  classes: ByCabin<Data> | undefined,
  cabinClass: CabinClass,
): Data | undefined {
  return classes?.[cabinClass] ?? (cabinClass === CabinClass.BUSINESS ? classes?.[CabinClass.FIRST] : undefined);
}

/** A cabin's entry with its `awardPrice` set. A cabin that has award seats but no cash fare borrows another's entry. */
export function getAwardClassData<Data extends ClassData>(
  classes: ByCabin<Data> | undefined,
  cabinClass: CabinClass,
): Data | undefined {
  const own = getClassDataWithFallback(classes, cabinClass);
  const source = [own, ...Object.values(classes ?? {})].find(
    (data) => data?.priceData.awardPricesByClass?.[cabinClass],
  );
  if (!source) return own;
  const base = own ?? source;
  const { awardPricesByClass } = source.priceData;
  return {
    ...base,
    priceData: {
      ...base.priceData,
      awardPrice: awardPricesByClass?.[cabinClass],
      awardPricesByClass: base.priceData.awardPricesByClass ?? awardPricesByClass,
    },
  };
}
