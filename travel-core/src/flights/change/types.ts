import type { CalendarDate } from '@core/services/time/calendar-date';
import type { TravelAmount } from '../../amounts';
import type { AirportOrAreaItem } from '../airports';
import type { FlightConditions, OfferPassenger, Slice } from '../types';
import type { FlightChangeRefundTo } from './enums';

export interface FlightChangeFormValues {
  from: AirportOrAreaItem;
  to: AirportOrAreaItem;
  departureDate: CalendarDate;
  /** The request reads this for the return flight, so a form that changes only that flight sets both dates. */
  returnDate?: CalendarDate;
}

/** The body of a search for other flights. */
export interface FlightChangeRequest {
  bookingId: string;
  slices: {
    sliceId: string;
    origin: string;
    destination: string;
    departureDate: CalendarDate | '';
    cabinClass: null;
  }[];
}

export interface FlightChangeDetails {
  /** The difference: positive when the member pays more, negative when money comes back. */
  changeTotalAmount: TravelAmount;
  changeTotalCurrency: string;
  /** The price of the trip after the change. */
  newTotalAmount: TravelAmount;
  newTotalCurrency: string;
  /** The change fee. */
  penaltyTotalAmount?: TravelAmount | null;
  penaltyTotalCurrency?: string | null;
  refundTo?: FlightChangeRefundTo | null;
}

export interface FlightChangeOffer extends FlightChangeDetails {
  offerId: string;
  expiresAt: string;
  conditions?: FlightConditions | null;
}

export interface FlightChangeResults {
  offers: (FlightChangeOffer & { slices: [Slice, ...Slice[]] })[];
  passengers: OfferPassenger[];
}

/** What a cancellation gives back. It is confirmed by its id, so the member gets what they were shown. */
export interface FlightCancellationQuote {
  cancellationQuoteId: string;
  refundTo: FlightChangeRefundTo | null;
  refundAmount: TravelAmount;
  refundCurrency: string;
  refundPoints: number;
  refundZelkCash: TravelAmount;
  /** Credits from us that paid for the booking. */
  refundTravelCredit?: TravelAmount;
  /** Airline credits that paid for the booking and can be used again. */
  returnedAirlineCredit?: TravelAmount;
  /** What the airline keeps. */
  penaltyAmount: TravelAmount;
  expiresAt: string;
}
