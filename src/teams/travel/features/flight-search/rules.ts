import {
  type AwardPricesByClass,
  buildAwardPricingFlightKey,
  getAwardClassData,
  normalizeFlightNumber,
} from '@travel/flights/award-prices';
import {
  type AwardPricing,
  getAwardBonus,
  getRoundedAwardPricing,
  getTransferTerms,
} from '@travel/flights/award-pricing';
import {
  getSliceIdentityKey,
  populateSliceDetails,
  sortChangeOffersByTotalAmount,
} from '@travel/flights/change/offers';
import { CabinClass, FlightStopsType } from '@travel/flights/enums';
import { formatOffersIntoGroupedFlightOffers, type GroupedFlightOffer } from '@travel/flights/grouped-offers';
import { formatFlightOffer } from '@travel/flights/offers';
import { getFirstPassenger } from '@travel/flights/slices';
import type { FlightOffer, FlightOwner, Slice } from '@travel/flights/types';

export const FlightStopsOptions = {
  ANY: 'any',
  NON_STOP_ONLY: 'nonstop',
  ONE_OR_LESS_STOPS: 'one-or-less',
  TWO_OR_LESS_STOPS: 'two-or-less',
} as const;
export type FlightStopsOptions = (typeof FlightStopsOptions)[keyof typeof FlightStopsOptions];

export const FLIGHT_STOP_OPTIONS: { name: FlightStopsOptions; label: string }[] = [
  { name: FlightStopsOptions.ANY, label: 'Any number of stops' },
  { name: FlightStopsOptions.NON_STOP_ONLY, label: 'Nonstop only' },
  { name: FlightStopsOptions.ONE_OR_LESS_STOPS, label: '1 stop or fewer' },
  { name: FlightStopsOptions.TWO_OR_LESS_STOPS, label: '2 stops or fewer' },
];

export const FLIGHT_SORT_OPTIONS = [
  { name: 'best', label: 'Best' },
  { name: 'price', label: 'Lowest price' },
  { name: 'points', label: 'Fewest points' },
  { name: 'duration', label: 'Shortest trip' },
  { name: 'departure', label: 'Earliest departure' },
  { name: 'arrival', label: 'Earliest arrival' },
] as const;
export type FlightSort = (typeof FLIGHT_SORT_OPTIONS)[number]['name'];

export interface FlightFilters {
  selectedSort: FlightSort;
  stopsFilter?: FlightStopsOptions;
  /** Empty keeps all. */
  airlines?: FlightOwner[];
  showBasicFares?: boolean;
  showAwardAvailability?: boolean;
}

export const FLIGHT_DEFAULT_FILTERS: FlightFilters = {
  selectedSort: 'best',
  stopsFilter: FlightStopsOptions.ANY,
  airlines: [],
  showBasicFares: true,
  showAwardAvailability: false,
};

export const AWARD_PRICING_DEFAULT_FILTERS: FlightFilters = {
  ...FLIGHT_DEFAULT_FILTERS,
  selectedSort: 'points',
  showAwardAvailability: true,
};

/** Whether a filter may hide flights. The order hides none. */
export const isFiltering = ({ stopsFilter, airlines = [], showBasicFares, showAwardAvailability }: FlightFilters) =>
  stopsFilter !== FlightStopsOptions.ANY || airlines.length > 0 || !showBasicFares || Boolean(showAwardAvailability);

type AwardPricingMap = Map<string, AwardPricesByClass>;
type CarrierEquivalencyMap = Readonly<Record<string, string>>;

/** The shelf of fares that allow no changes and no choice of seat. */
const BASIC_SHELF = 1;

/**
 * By the flight's number, or by that of a subsidiary which flies for the airline. What another airline asks for the same
 * flight is in the points of its own program.
 */
function findAwardPrices(slice: Slice, prices?: AwardPricingMap, equivalents: CarrierEquivalencyMap = {}) {
  const [first] = slice.segments;
  if (!first || !prices?.size) return undefined;
  const times = { departureTime: first.departingAt, arrivalTime: slice.segments.at(-1)?.arrivingAt ?? '' };
  const carrierCode = first.marketingCarrier?.iataCode ?? '';
  const operator = first.operatingCarrier?.iataCode ?? '';
  const isOwnFlight = (equivalents[operator] ?? operator) === carrierCode;
  const numbers = [first.marketingCarrierFlightNumber, isOwnFlight && first.operatingCarrierFlightNumber];
  for (const flightNumber of numbers) {
    const key =
      flightNumber &&
      buildAwardPricingFlightKey({ carrierCode, flightNumber: normalizeFlightNumber(flightNumber), ...times });
    const found = key && prices.get(key);
    if (found) return found;
  }
  return undefined;
}

export interface OfferGrouping {
  offers: FlightOffer[];
  /** Given, the result lists the return flights that continue this outbound flight on this fare. */
  outboundComparisonKey?: string | null;
  outboundFareBrandName?: string | null;
  /** Some airlines name no fares, and others sell one name in several cabins. */
  outboundCabinClass?: string | null;
  tripType: 'one-way' | 'round-trip';
  showBasicFares?: boolean;
  awardPricingMap?: AwardPricingMap;
  carrierEquivalencyMap?: CarrierEquivalencyMap;
}

export const isOutboundList = ({ outboundComparisonKey, tripType }: Partial<OfferGrouping>) =>
  !outboundComparisonKey || tripType === 'one-way';

/** One item for each itinerary of the leg, with its lowest price in each cabin and on each fare. */
export function groupOffers(grouping: OfferGrouping): GroupedFlightOffer[] {
  const { offers, outboundComparisonKey, outboundFareBrandName, outboundCabinClass, showBasicFares = true } = grouping;
  const isOutbound = isOutboundList(grouping);
  const groups = new Map<string, GroupedFlightOffer>();
  for (const offer of offers) {
    const [outbound, inbound] = offer.slices;
    const slice = isOutbound ? outbound : inbound;
    if (!slice) continue;
    if (!showBasicFares && slice.ngsShelf === BASIC_SHELF) continue;
    const continuesOutbound =
      getSliceIdentityKey(outbound) === outboundComparisonKey &&
      outbound.fareBrandName === outboundFareBrandName &&
      (!outboundCabinClass || getFirstPassenger(outbound)?.cabinClass === outboundCabinClass);
    if (!isOutbound && !continuesOutbound) continue;

    const key = getSliceIdentityKey(slice);
    const group = groups.get(key) ?? formatOffersIntoGroupedFlightOffers(offer);
    groups.set(key, group);
    const formattedOffer = formatFlightOffer(offer);
    const awardPricesByClass = findAwardPrices(slice, grouping.awardPricingMap, grouping.carrierEquivalencyMap);
    const cabin = getFirstPassenger(slice)?.cabinClass;
    populateSliceDetails({
      details: isOutbound ? group.outboundDetails : group.returnDetails,
      slice,
      offerId: offer.id,
      priceData: {
        ...formattedOffer.cost,
        awardPrice: cabin ? awardPricesByClass?.[cabin] : undefined,
        awardPricesByClass,
      },
      changeTotalAmount: offer.totalAmount,
      conditions: offer.conditions,
      formattedOffer,
    });
  }
  return [...groups.values()];
}

interface Leg {
  isOutbound: boolean;
}

interface ResultList extends Leg {
  offers: GroupedFlightOffer[];
}

export const getLegDetails = (offer: GroupedFlightOffer, isOutbound: boolean) =>
  isOutbound ? offer.outboundDetails : offer.returnDetails;

export const getLegSlice = (offer: GroupedFlightOffer, isOutbound: boolean) =>
  isOutbound ? offer.outboundSlice : offer.returnSlice;

interface PriceQuestion extends Leg {
  offer: GroupedFlightOffer;
  cabinClass: CabinClass;
}

const KNOWN_CABINS: ReadonlySet<string> = new Set(Object.values(CabinClass));

/**
 * The entry behind a leg's price. Business stands for first class too, whichever is cheaper. A flight without any known
 * cabin would be in no list at all, so it is among the economy ones.
 */
export function getCabinEntry({ offer, cabinClass, isOutbound }: PriceQuestion) {
  const { classesAndPrices } = getLegDetails(offer, isOutbound) ?? {};
  const entry = classesAndPrices?.[cabinClass];
  if (cabinClass === CabinClass.ECONOMY && classesAndPrices && !entry) {
    const hasKnownCabin = Object.keys(classesAndPrices).some((cabin) => KNOWN_CABINS.has(cabin));
    return hasKnownCabin ? undefined : getCheapestEntry(offer, isOutbound);
  }
  if (cabinClass !== CabinClass.BUSINESS) return entry;
  const first = classesAndPrices?.[CabinClass.FIRST];
  if (!entry || !first) return entry ?? first;
  return Number(first.priceData.totalAmount) < Number(entry.priceData.totalAmount) ? first : entry;
}

/** A leg's lowest price in any cabin. */
export const getCheapestEntry = (offer: GroupedFlightOffer, isOutbound: boolean) =>
  Object.values(getLegDetails(offer, isOutbound).classesAndPrices).sort(sortChangeOffersByTotalAmount)[0];

/** Infinity when the leg has no price in the cabin. */
export function getOfferPriceForCabinClass(question: PriceQuestion): number {
  const amount = getCabinEntry(question)?.priceData.totalAmount;
  return amount === undefined || amount === null ? Number.POSITIVE_INFINITY : Number(amount);
}

export const getFlightOffersForClass = ({ offers, cabinClass, isOutbound }: ResultList & { cabinClass: CabinClass }) =>
  offers.filter((offer) => getCabinEntry({ offer, cabinClass, isOutbound }) !== undefined);

const MOST_STOPS: Partial<Record<FlightStopsOptions, number>> = {
  [FlightStopsOptions.ONE_OR_LESS_STOPS]: 1,
  [FlightStopsOptions.TWO_OR_LESS_STOPS]: 2,
};

export function filterResultsByStops({
  offers,
  stopsFilter,
  isOutbound,
}: ResultList & { stopsFilter?: FlightStopsOptions }) {
  const isNonstopOnly = stopsFilter === FlightStopsOptions.NON_STOP_ONLY;
  const most = stopsFilter && MOST_STOPS[stopsFilter];
  if (!isNonstopOnly && most === undefined) return [...offers];
  return offers.filter((offer) => {
    const slice = getLegSlice(offer, isOutbound);
    if (!slice) return false;
    if (isNonstopOnly) return slice.flightStopsType === FlightStopsType.NON_STOP;
    return slice.numberOfStops + slice.numberOfPitStops <= (most ?? 0);
  });
}

export function filterResultsByAirline({
  offers,
  airlines,
}: {
  offers: GroupedFlightOffer[];
  airlines?: FlightOwner[];
}) {
  if (!airlines?.length) return [...offers];
  const names = new Set(airlines.map(({ name }) => name));
  return offers.filter(({ airline }) => names.has(airline.name));
}

/** A list of one cabin keeps the flights with award seats in that cabin, as each flight shows only those. */
export const filterResultsByAwardAvailability = ({
  offers,
  isOutbound,
  cabinClass,
}: ResultList & { cabinClass?: CabinClass }) =>
  offers.filter((offer) => {
    const awardPrices = cabinClass
      ? [getAwardPriceForCabinClass({ offer, cabinClass, isOutbound })]
      : Object.values(getLegDetails(offer, isOutbound)?.classesAndPrices ?? {}).map(
          ({ priceData }) => priceData.awardPrice,
        );
    return awardPrices.some((price) => (price?.pointsCost ?? 0) > 0);
  });

interface Sorting extends ResultList {
  awardPricing?: AwardPricing;
  cabinClass: CabinClass;
  selectedSort?: FlightSort;
  /** The cabin that the filters restrict to; it prices the sort when given. */
  cabinClassFilter?: CabinClass;
}

const DOLLARS_AN_HOUR = 35;
const DOLLARS_A_STOP = 45;

export const getAwardPriceForCabinClass = ({ offer, cabinClass, isOutbound }: PriceQuestion) =>
  getAwardClassData(getLegDetails(offer, isOutbound)?.classesAndPrices, cabinClass)?.priceData.awardPrice;

/** What a list is sorted by, first difference first. Times at the leg's airports compare as texts. */
function getSortKeys(offer: GroupedFlightOffer, { cabinClass, isOutbound, selectedSort, awardPricing }: Sorting) {
  const slice = getLegSlice(offer, isOutbound);
  const { days, hours, minutes } = slice?.duration ?? { days: 0, hours: 0, minutes: 0 };
  const duration = days * 24 + hours + minutes / 60;
  const price = getOfferPriceForCabinClass({ offer, cabinClass, isOutbound });
  const departure = slice?.times.departure ?? '';
  switch (selectedSort) {
    case 'points': {
      const points = getAwardPriceForCabinClass({ offer, cabinClass, isOutbound })?.pointsCost;
      const airline = slice?.segments[0]?.marketingCarrier?.iataCode ?? '';
      const terms = getTransferTerms(awardPricing, airline);
      const rounded = getRoundedAwardPricing(points, getAwardBonus(awardPricing, airline), terms);
      return [rounded?.priceToDisplay ?? Number.POSITIVE_INFINITY, duration];
    }
    case 'duration':
      return [duration, price];
    case 'departure':
      return [departure, price];
    case 'arrival':
      return [slice?.times.arrival ?? '', price];
    case 'price':
      return [price, duration];
    default: {
      const stops = (slice?.numberOfStops ?? 0) + (slice?.numberOfPitStops ?? 0);
      return [price + duration * DOLLARS_AN_HOUR + stops * DOLLARS_A_STOP, departure];
    }
  }
}

function compareKeys(a: readonly (string | number)[], b: readonly (string | number)[]): number {
  for (const [index, key] of a.entries()) {
    const other = b[index] ?? key;
    if (key !== other) return key < other ? -1 : 1;
  }
  return 0;
}

export function sortResults(sorting: Sorting): GroupedFlightOffer[] {
  const { offers, cabinClass, cabinClassFilter = cabinClass } = sorting;
  return offers
    .map((offer) => ({ offer, keys: getSortKeys(offer, { ...sorting, cabinClass: cabinClassFilter }) }))
    .sort((a, b) => compareKeys(a.keys, b.keys))
    .map(({ offer }) => offer);
}

/** The airlines that sell the offers, by name. */
export const getAirlinesForResults = (offers: FlightOffer[]): FlightOwner[] =>
  [...new Map(offers.map(({ owner }) => [owner.id, owner])).values()].sort((a, b) => a.name.localeCompare(b.name));

export const areArraysEqual = (one: FlightOwner[], other: FlightOwner[]): boolean =>
  one.length === other.length && one.every(({ id }) => other.some((airline) => airline.id === id));

export interface Filtering extends Leg {
  /** Whose bonus the points of a sort include. */
  awardPricing?: AwardPricing;
  /** The cabin that the list shows. */
  cabinClass: CabinClass;
  filters?: Partial<FlightFilters> & { cabinClass?: CabinClass };
  filterByAwardAvailability?: boolean;
  skipClassFiltering?: boolean;
}

/** The shown list, from items that are already grouped. */
export function filterAndSortOffers(
  groups: GroupedFlightOffer[],
  {
    isOutbound,
    cabinClass,
    filters = {},
    filterByAwardAvailability = false,
    skipClassFiltering = false,
    awardPricing,
  }: Filtering,
): GroupedFlightOffer[] {
  const { stopsFilter, selectedSort, airlines, cabinClass: cabinClassFilter } = filters;
  let offers = filterResultsByStops({
    offers: filterResultsByAirline({ offers: groups, airlines }),
    stopsFilter,
    isOutbound,
  });
  if (!skipClassFiltering || cabinClassFilter) {
    offers = getFlightOffersForClass({ offers, cabinClass: cabinClassFilter ?? cabinClass, isOutbound });
  }
  if (filterByAwardAvailability)
    offers = filterResultsByAwardAvailability({ offers, isOutbound, cabinClass: cabinClassFilter });
  return sortResults({ offers, cabinClass, isOutbound, selectedSort, cabinClassFilter, awardPricing });
}
