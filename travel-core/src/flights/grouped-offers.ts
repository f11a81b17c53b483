import type { AwardPrice, AwardPricesByClass } from './award-prices';
import type { CabinClass } from './enums';
import type { IncludedServices } from './included-services';
import { type FormattedFlightOffer, formatFlightOffer } from './offers';
import type { FlightCost, FlightOffer } from './types';

/** Search results carry the whole cost; change results only the difference to pay, as `totalAmount`. */
export interface PriceData extends Partial<FlightCost> {
  totalAmount: FlightCost['totalAmount'];
  totalCurrency: string;
  awardPrice?: AwardPrice;
  awardPricesByClass?: AwardPricesByClass;
}

export interface CabinPriceEntry {
  offerId: string;
  sliceId?: string;
  ngsShelf: number | null;
  cabinClass?: CabinClass | null;
  cabinClassMarketingName?: string | null;
  priceData: PriceData;
  hasMixedCabinClasses: boolean;
  mixedCabinSegments: string[] | null;
}

export interface ShelfPriceEntry extends CabinPriceEntry {
  offer: FormattedFlightOffer;
  includedServices: IncludedServices;
}

/** The lowest price of one itinerary in each cabin and on each fare shelf. */
export interface SlicePriceDetails {
  /** By cabin class, or by offer id for a slice that names no cabin. */
  classesAndPrices: Record<string, CabinPriceEntry>;
  classesAndPricesByNgsShelf: Record<string, ShelfPriceEntry>;
}

/** One row of a result list: an itinerary with the prices of all offers that fly it. */
export interface GroupedFlightOffer
  extends Pick<
      FormattedFlightOffer,
      | 'cost'
      | 'airline'
      | 'outboundAirline'
      | 'returnAirline'
      | 'isRoundTrip'
      | 'outboundSlice'
      | 'returnSlice'
      | 'passengers'
      | 'isNDC'
    >,
    Pick<FlightOffer, 'availableAirlineCreditIds' | 'intendedTotalAmount'> {
  groupId: string;
  outboundDetails: SlicePriceDetails;
  returnDetails: SlicePriceDetails;
}

/** Starts a group from its first offer, with no prices filed yet. */
export function createOfferGroup(offer: FormattedFlightOffer): GroupedFlightOffer {
  const { cost, airline, outboundAirline, returnAirline, isRoundTrip, outboundSlice, returnSlice, passengers } = offer;
  return {
    groupId: offer.id,
    cost,
    airline,
    outboundAirline,
    ...(returnAirline && { returnAirline }),
    isRoundTrip,
    outboundSlice,
    returnSlice,
    passengers,
    isNDC: offer.isNDC,
    outboundDetails: { classesAndPrices: {}, classesAndPricesByNgsShelf: {} },
    returnDetails: { classesAndPrices: {}, classesAndPricesByNgsShelf: {} },
  };
}

export const formatOffersIntoGroupedFlightOffers = (offer: FlightOffer): GroupedFlightOffer => ({
  ...createOfferGroup(formatFlightOffer(offer)),
  availableAirlineCreditIds: offer.availableAirlineCreditIds,
  intendedTotalAmount: offer.intendedTotalAmount,
});
