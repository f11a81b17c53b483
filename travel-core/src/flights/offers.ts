import type { FlightChangeDetails } from './change/types';
import type { IncludedServices } from './included-services';
import { type FormattedSlice, formatSliceData, formattedSliceToSlice } from './slices';
import type { FlightCarrier, FlightCost, FlightOffer, FlightService, OfferPassenger, Slice } from './types';

export interface Airline {
  name: string;
  /** The logo's URL. */
  icon: string;
}

/** The offer that checkout and change screens work with. */
export interface FormattedFlightOffer {
  id: string;
  cost: FlightCost;
  airline: Airline;
  outboundAirline: Airline;
  returnAirline?: Airline;
  isRoundTrip: boolean;
  outboundSlice: FormattedSlice;
  returnSlice: FormattedSlice | null;
  passengers: OfferPassenger[];
  expirationTime: string;
  isNDC?: boolean;
  /** Only when built from a change offer or a booking. */
  includedServices?: IncludedServices;
  includedServicesBySlice?: { outboundSlice: IncludedServices; returnSlice?: IncludedServices };
  /** Only when built from a change offer. */
  changeDetails?: FlightChangeDetails;
  /** Only when built from a booking. */
  services?: FlightService[] | null;
}

export const toAirline = (carrier?: FlightCarrier | null): Airline => ({
  name: carrier?.name ?? '',
  icon: carrier?.logoSymbolUrl ?? '',
});

/** The fields of a formatted offer that follow from its slices alone. */
export function formatItinerary([outbound, inbound]: readonly [Slice, ...Slice[]]) {
  const returnSegment = inbound?.segments[0];
  return {
    outboundAirline: toAirline(outbound.segments[0]?.marketingCarrier),
    ...(returnSegment && { returnAirline: toAirline(returnSegment.marketingCarrier) }),
    isRoundTrip: inbound !== undefined,
    outboundSlice: formatSliceData(outbound),
    returnSlice: inbound ? formatSliceData(inbound) : null,
  };
}

export function formatFlightOffer(offer: FlightOffer): FormattedFlightOffer {
  const { baseAmount, baseCurrency, taxAmount, taxCurrency, totalAmount, totalCurrency, totalPointsRequired } = offer;
  return {
    id: offer.id,
    cost: { baseAmount, baseCurrency, taxAmount, taxCurrency, totalAmount, totalCurrency, totalPointsRequired },
    airline: toAirline(offer.owner),
    ...formatItinerary(offer.slices),
    passengers: offer.passengers,
    expirationTime: offer.expiresAt,
    isNDC: offer.isNDC,
  };
}

/** Back to the service's shape. What formatting dropped comes back empty or false, so don't book from the result. */
export function formattedFlightOfferToOffer(offer: FormattedFlightOffer): FlightOffer {
  const outbound = formattedSliceToSlice(offer.outboundSlice);
  return {
    id: offer.id,
    slices: offer.returnSlice ? [outbound, formattedSliceToSlice(offer.returnSlice)] : [outbound],
    passengers: offer.passengers,
    isNDC: offer.isNDC,
    owner: {
      name: offer.airline.name,
      logoSymbolUrl: offer.airline.icon,
      logoLockupUrl: '',
      id: '',
      iataCode: '',
      conditionsOfCarriageUrl: '',
    },
    conditions: offer.includedServices?.conditions ?? { refundBeforeDeparture: null, changeBeforeDeparture: null },
    ...offer.cost,
    expiresAt: offer.expirationTime,
    totalEmissionsKg: '',
    supportedPassengerIdentityDocumentTypes: [],
    privateFares: [],
    paymentRequirements: { requiresInstantPayment: false, priceGuaranteeExpiresAt: null, paymentRequiredBy: '' },
    passengerIdentityDocumentsRequired: false,
    partial: false,
    liveMode: false,
    createdAt: '',
    updatedAt: null,
    availableServices: null,
    supportedLoyaltyProgrammes: null,
  };
}
