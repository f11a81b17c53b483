import { asPoints, type Dollars, type PointAmount, type Points } from '@core/services/format/money';
import { getCostNumber, type TravelAmount } from '../../amounts';
import type { BookingPassenger } from '../../travelers/types';
import type { FlightService } from '../types';

/** The card vault puts the security code in place of this, so the app never holds it. */
const CVV_PLACEHOLDER = '{{cvv}}';

export interface FlightBookingRequest {
  offerId: string;
  amountInUSD: Dollars;
  currency: string;
  passengers: BookingPassenger[];
  services: FlightService[];
  /** A request that has this must be sent through the card vault. */
  cvc?: typeof CVV_PLACEHOLDER;
  cardId: string | null;
  points: Points;
  zelkDeviceInformation: { seonFingerprint?: string };
  tripId?: string;
  airlineCreditIds?: string[];
  address?: {
    city: string;
    countryCode: 'US';
    addressLine1: string;
    addressLine2?: string;
    postalCode: string;
    region: string;
  };
}

export interface FlightBookingParams {
  /** The cash part of the price. */
  amountInUSD: TravelAmount;
  currency: string;
  points?: PointAmount | string;
  addressLineOne?: string;
  addressLineTwo?: string | null;
  zipCode?: string;
  state?: string;
  city?: string;
}

interface FlightCheckout {
  offerId: string;
  bookingParams: FlightBookingParams;
  passengers: BookingPassenger[];
  cardId?: string | number | null;
  services?: FlightService[] | null;
  pointsFullyCoverPurchase?: boolean;
  seonFingerprint?: string;
  tripId?: string | null;
  airlineCreditIds?: string[] | null;
}

const toBillingAddress = (params: FlightBookingParams): FlightBookingRequest['address'] => ({
  city: params.city ?? '',
  countryCode: 'US',
  addressLine1: params.addressLineOne ?? '',
  ...(params.addressLineTwo ? { addressLine2: params.addressLineTwo } : {}),
  postalCode: params.zipCode ?? '',
  region: params.state ?? '',
});

export function formatFlightBookingParams({
  offerId,
  bookingParams,
  passengers,
  cardId,
  services,
  pointsFullyCoverPurchase = false,
  seonFingerprint,
  tripId,
  airlineCreditIds,
}: FlightCheckout): FlightBookingRequest {
  const needsCard = !pointsFullyCoverPurchase;
  return {
    offerId,
    amountInUSD: getCostNumber(bookingParams.amountInUSD),
    currency: bookingParams.currency,
    passengers,
    services: services ?? [],
    ...(needsCard ? { cvc: CVV_PLACEHOLDER } : {}),
    cardId: needsCard && cardId ? String(cardId) : null,
    points: asPoints(Number(bookingParams.points ?? 0)),
    zelkDeviceInformation: { seonFingerprint },
    ...(tripId ? { tripId } : {}),
    ...(airlineCreditIds?.length ? { airlineCreditIds } : {}),
    ...(needsCard ? { address: toBillingAddress(bookingParams) } : {}),
  };
}
