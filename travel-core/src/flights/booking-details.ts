import { CurrencyCode } from '@core/services/format/money';
import type { BookingPassenger } from '../travelers/types';
import { formatIncludedServicesForBooking } from './included-services';
import { getRoundTripText } from './itinerary';
import { type Airline, type FormattedFlightOffer, formatItinerary, toAirline } from './offers';
import { type FormattedSlice, formatSliceData } from './slices';
import type { FlightBookingDetails, FlightPaymentDetails } from './types';

/** A booking may have no slices yet. */
export type BookingAsOffer = Omit<FormattedFlightOffer, 'outboundSlice'> & { outboundSlice: FormattedSlice | null };

export interface BookedFlightInfo {
  originCity?: string;
  destinationCity?: string;
  destinationIata: string;
  roundTripText: string;
  numberOfPassengers: number;
  bookingReference?: string;
  outboundSlice: FormattedSlice | null;
  returnSlice: FormattedSlice | null;
  airline: Airline;
  passengers: BookingPassenger[];
  paymentDetails: FlightPaymentDetails;
}

const getOfferBasics = ({ id, owner, passengers, paymentDetails: payment }: FlightBookingDetails) => ({
  id: id ?? '',
  cost: {
    baseAmount: payment?.baseAmount ?? 0,
    baseCurrency: payment?.baseCurrency ?? CurrencyCode.USD,
    taxAmount: payment?.taxAmount ?? 0,
    taxCurrency: payment?.taxCurrency ?? CurrencyCode.USD,
    totalAmount: payment?.totalAmount ?? 0,
    totalCurrency: payment?.totalCurrency ?? CurrencyCode.USD,
    totalPointsRequired: 0,
  },
  airline: toAirline(owner),
  passengers: passengers ?? [],
  expirationTime: '',
});

/** The booked itinerary as the change screens show a selected offer; null without slices. */
export function formatBookingAsSelectedOffer(booking: FlightBookingDetails): FormattedFlightOffer | null {
  const [outbound, ...later] = booking.slices ?? [];
  if (!outbound) return null;
  const basics = getOfferBasics(booking);
  const itinerary = formatItinerary([outbound, ...later]);
  const { name, icon } = itinerary.outboundAirline;
  return {
    ...basics,
    ...itinerary,
    outboundAirline: { name: name || basics.airline.name, icon: icon || basics.airline.icon },
  };
}

/** `includedServices` describes the return slice; for the outbound one read `includedServicesBySlice`. */
export function formatBookingAsOffer(booking: FlightBookingDetails, isNDC?: boolean): BookingAsOffer {
  const offer = formatBookingAsSelectedOffer(booking) ?? {
    ...getOfferBasics(booking),
    outboundAirline: toAirline(booking.owner),
    isRoundTrip: false,
    outboundSlice: null,
    returnSlice: null,
  };
  const returnServices = formatIncludedServicesForBooking(booking, false);
  return {
    ...offer,
    services: booking.services,
    isNDC,
    includedServices: returnServices,
    includedServicesBySlice: {
      outboundSlice: formatIncludedServicesForBooking(booking, true),
      returnSlice: returnServices,
    },
  };
}

const NO_PAYMENT_DETAILS: Record<keyof FlightPaymentDetails, null> = {
  baseAmount: null,
  baseCurrency: null,
  taxAmount: null,
  taxCurrency: null,
  totalAmount: null,
  totalCurrency: null,
  cashCharged: null,
  cashChargedCurrency: null,
  pointsUsed: null,
  pointsValueInUsd: null,
  zelkCashUsed: null,
  specificCreditUsed: null,
  globalCreditUsed: null,
  airlineCreditUsed: null,
  cardNumberLastFour: null,
  isZelkCard: null,
  cardBrand: null,
};

export function formatBookedFlightInfo(booking: FlightBookingDetails): BookedFlightInfo {
  const [outboundSlice = null, returnSlice = null] = booking.slices?.map(formatSliceData) ?? [];
  const passengers = booking.passengers ?? [];
  return {
    originCity: outboundSlice?.origin.cityName,
    destinationCity: outboundSlice?.destination.cityName,
    destinationIata: outboundSlice?.destination.iataCode ?? '',
    roundTripText: getRoundTripText(booking.slices),
    numberOfPassengers: passengers.length,
    bookingReference: booking.bookingReference ?? undefined,
    outboundSlice,
    returnSlice,
    airline: toAirline(booking.owner),
    passengers,
    paymentDetails: booking.paymentDetails ?? NO_PAYMENT_DETAILS,
  };
}
