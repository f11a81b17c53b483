import { asDollars, type DollarAmount } from '@core/services/format/money';
import { formatAmount, getCostNumber, type TravelAmount } from '../../amounts';
import { flightChangeStrings } from '../../texts/flights';
import { getFormattedMixedCabinSegments, hasMixedCabinClassesForSlice } from '../cabins';
import {
  type CabinPriceEntry,
  createOfferGroup,
  type GroupedFlightOffer,
  type PriceData,
  type SlicePriceDetails,
} from '../grouped-offers';
import { getSliceServices } from '../included-services';
import { type FormattedFlightOffer, formatItinerary, toAirline } from '../offers';
import { getFirstPassenger } from '../slices';
import type { FlightConditions, OfferPassenger, Slice } from '../types';
import type { FlightChangeOffer, FlightChangeResults } from './types';

export function formatFlightChangeOffer(
  offer: FlightChangeOffer,
  slices: [Slice, ...Slice[]],
  passengers: OfferPassenger[],
): FormattedFlightOffer {
  const [outbound, inbound] = slices;
  const currency = offer.newTotalCurrency;
  const includedServices = getSliceServices(outbound, offer.conditions);
  return {
    id: offer.offerId,
    cost: {
      baseAmount: 0,
      baseCurrency: currency,
      taxAmount: 0,
      taxCurrency: currency,
      totalAmount: Number(offer.newTotalAmount) || 0,
      totalCurrency: currency,
      totalPointsRequired: 0,
    },
    airline: toAirline(outbound.segments[0]?.operatingCarrier),
    ...formatItinerary(slices),
    passengers,
    expirationTime: offer.expiresAt,
    includedServices,
    includedServicesBySlice: {
      outboundSlice: includedServices,
      ...(inbound && { returnSlice: getSliceServices(inbound, offer.conditions) }),
    },
    changeDetails: {
      changeTotalAmount: offer.changeTotalAmount,
      changeTotalCurrency: offer.changeTotalCurrency,
      newTotalAmount: offer.newTotalAmount,
      newTotalCurrency: offer.newTotalCurrency,
      penaltyTotalAmount: offer.penaltyTotalAmount,
      penaltyTotalCurrency: offer.penaltyTotalCurrency,
      refundTo: offer.refundTo,
    },
  };
}

/** The same for slices that fly the same itinerary, whatever the fare. */
export function getSliceIdentityKey({
  comparisonKey,
  segments: [first],
}: Pick<Slice, 'comparisonKey' | 'segments'>): string {
  return comparisonKey || `${first?.operatingCarrierFlightNumber}-${first?.departingAt}`;
}

function getShelfKey(entry: CabinPriceEntry, cabinKey: string, conditions?: FlightConditions | null): string {
  const { ngsShelf, cabinClassMarketingName, cabinClass } = entry;
  const refundability = conditions?.refundBeforeDeparture?.allowed ? 'refundable' : 'nonrefundable';
  if (ngsShelf === null && !cabinClassMarketingName) return `change-${cabinKey}-${refundability}`;
  return `${ngsShelf ?? 'none'}-${cabinClassMarketingName || 'none'}-${cabinClass || 'none'}-${refundability}`;
}

interface SlicePrice {
  details: SlicePriceDetails;
  slice: Slice;
  offerId: string;
  priceData: PriceData;
  changeTotalAmount: TravelAmount;
  conditions?: FlightConditions | null;
  formattedOffer: FormattedFlightOffer;
}

/** Files an offer in `details` under its cabin and its fare shelf, unless one at least as cheap is there. */
export function populateSliceDetails({
  details,
  slice,
  offerId,
  priceData,
  changeTotalAmount,
  conditions,
  formattedOffer,
}: SlicePrice): void {
  const passenger = getFirstPassenger(slice);
  const entry: CabinPriceEntry = {
    offerId,
    sliceId: slice.id,
    ngsShelf: slice.ngsShelf ?? null,
    cabinClass: passenger?.cabinClass,
    cabinClassMarketingName: passenger?.cabinClassMarketingName || slice.fareBrandName,
    priceData,
    hasMixedCabinClasses: hasMixedCabinClassesForSlice(slice),
    mixedCabinSegments: getFormattedMixedCabinSegments(slice.segments),
  };
  const replaces = (stored?: CabinPriceEntry) =>
    !stored || getCostNumber(stored.priceData.totalAmount) > getCostNumber(changeTotalAmount);

  const cabinKey = entry.cabinClass || offerId;
  if (replaces(details.classesAndPrices[cabinKey])) details.classesAndPrices[cabinKey] = entry;

  const shelfKey = getShelfKey(entry, cabinKey, conditions);
  if (!replaces(details.classesAndPricesByNgsShelf[shelfKey])) return;
  const includedServices = {
    ...getSliceServices(slice),
    conditions,
    advanceSeatSelection: slice.conditions?.advanceSeatSelection ?? null,
  };
  details.classesAndPricesByNgsShelf[shelfKey] = { ...entry, offer: formattedOffer, includedServices };
}

type Priced = { priceData: Pick<PriceData, 'totalAmount'> };

/** The cheapest change, or the largest refund, first. */
export const sortChangeOffersByTotalAmount = (a: Priced, b: Priced): number =>
  getCostNumber(a.priceData.totalAmount) - getCostNumber(b.priceData.totalAmount);

/** An offer with an unreadable price would show as free. */
const hasReadablePrice = ({ changeTotalAmount, newTotalAmount }: FlightChangeOffer) =>
  [changeTotalAmount, newTotalAmount].every(
    (amount) => String(amount ?? '').trim() !== '' && Number.isFinite(Number(amount)),
  );

function groupBySlice({ offers, passengers }: FlightChangeResults, sliceIndex: 0 | 1): GroupedFlightOffer[] {
  const cheapestFirst = offers
    .filter(hasReadablePrice)
    .map((offer) => ({
      offer,
      priceData: { totalAmount: getCostNumber(offer.changeTotalAmount), totalCurrency: offer.changeTotalCurrency },
    }))
    .sort(sortChangeOffersByTotalAmount);

  const groups = new Map<string, GroupedFlightOffer>();
  for (const { offer, priceData } of cheapestFirst) {
    const slice = offer.slices[sliceIndex];
    if (!slice) continue;
    const formattedOffer = formatFlightChangeOffer(offer, offer.slices, passengers);
    const key = getSliceIdentityKey(slice);
    const group = groups.get(key) ?? createOfferGroup(formattedOffer);
    groups.set(key, group);
    const details = sliceIndex === 0 ? group.outboundDetails : group.returnDetails;
    const { offerId, changeTotalAmount, conditions } = offer;
    populateSliceDetails({ details, slice, offerId, priceData, changeTotalAmount, conditions, formattedOffer });
  }
  return [...groups.values()];
}

/** One group for each itinerary of the first slice, cheapest first. */
export const groupChangeOffers = (results: FlightChangeResults): GroupedFlightOffer[] => groupBySlice(results, 0);

const getFareKey = (slice: Slice) =>
  [getSliceIdentityKey(slice), getFirstPassenger(slice)?.cabinClass, slice.fareBrandName].join('|');

/** The return flights that go with the chosen offer's outbound flight and fare, cheapest first. */
export function groupChangeOffersForReturn(
  { offers, passengers }: FlightChangeResults,
  outboundOfferId: string,
): GroupedFlightOffer[] {
  const chosen = offers.find(({ offerId }) => offerId === outboundOfferId);
  if (!chosen) return [];
  const fareKey = getFareKey(chosen.slices[0]);
  return groupBySlice({ offers: offers.filter(({ slices }) => getFareKey(slices[0]) === fareKey), passengers }, 1);
}

/** A difference that rounds to no whole unit has no sign. */
function getSign(amount: number): string {
  const rounded = Math.round(amount);
  if (rounded === 0) return '';
  return rounded < 0 ? '-' : '+';
}

export const getFlightChangePriceDiffUI = (amount: DollarAmount, currency: string) =>
  ({
    colorToken: 'element/foreground/content/on-surface',
    formattedPrice: `${getSign(amount)}${formatAmount(asDollars(Math.abs(amount)), currency)}`,
    label: flightChangeStrings.TOTAL_DIFFERENCE,
  }) as const;
