import { BlacklaneServiceTypeEnum, type RidePayment } from '@core/features/rides/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import type { Points } from '@core/services/format/money';
import { toCents } from '@core/services/format/money';
import { formatPhoneNumberDigits, formatPhoneNumberE164 } from '@core/services/format/phone';
import { getDropoff, getDuration, getPickup, isHourlyBooking } from '@travel/blacklane/checkout-params';
import { type BlacklaneCheckoutLedger, findVehicle } from '@travel/blacklane/ledger';
import { getPickupTimeHint } from '@travel/blacklane/pickup-time';
import type {
  BlacklaneBookingRequest,
  BlacklaneCheckoutData,
  BlacklaneCheckoutParams,
  BlacklaneCheckoutPassenger,
  BlacklaneCheckoutState,
  BlacklaneEndRequest,
  BlacklaneRequestLocation,
} from '@travel/blacklane/types';
import { toBookedFlight } from '@travel/itinerary/flight-number';
import { blacklaneStrings } from '@travel/texts/ground-transport';
import { sanitizeInput } from '@travel/travelers/names';
import { formatPhoneNumberForSave } from '@travel/travelers/phone';

type Phone = Pick<BlacklaneCheckoutPassenger, 'phoneCountryCode' | 'phoneNumber'>;

/** With the chosen country code, unless the number was typed with one of its own. */
const withCountryCode = ({ phoneCountryCode, phoneNumber }: Phone) =>
  formatPhoneNumberDigits(phoneNumber).startsWith('+') ? phoneNumber : `${phoneCountryCode}${phoneNumber}`;

/** "+12125550148" */
export const getPassengerPhone = (phone: Phone) => formatPhoneNumberForSave(withCountryCode(phone));

export const isPhoneComplete = (phone: Phone) => formatPhoneNumberE164(withCountryCode(phone), 'US') !== null;

export const isPassengerComplete = (passenger: BlacklaneCheckoutPassenger) =>
  Boolean(sanitizeInput(passenger.firstName) && sanitizeInput(passenger.lastName)) && isPhoneComplete(passenger);

/** Why a ride can't be priced; undefined when it can. */
export function getRideHint(params: BlacklaneCheckoutParams): string | undefined {
  const pickupAt = Date.parse(params.departAt ?? '');
  if (!getPickup(params)) return blacklaneStrings.PICK_UP_REQUIRED;
  if (isHourlyBooking(params) && !getDuration(params)) return blacklaneStrings.DURATION_REQUIRED;
  if (!isHourlyBooking(params) && !getDropoff(params)) return blacklaneStrings.DROP_OFF_REQUIRED;
  if (Number.isNaN(pickupAt)) return blacklaneStrings.TIME_REQUIRED;
  return getPickupTimeHint(pickupAt);
}

interface Checkout {
  state: BlacklaneCheckoutState;
  data: Pick<BlacklaneCheckoutData, 'vehicleOptions'>;
  params: BlacklaneCheckoutParams;
}

/** Whether the chosen car can't be had anymore. No other is priced or booked in its place: it may not hold the party. */
export const isCarGone = ({ state: { selectedVehicleId }, data }: Omit<Checkout, 'params'>): boolean =>
  selectedVehicleId !== null && !data.vehicleOptions.some(({ id }) => id === selectedVehicleId);

/** What the confirm button asks for while the ride can't be booked. */
export function getCheckoutValidationHint({
  state,
  data,
  params,
  cardProblem,
}: Checkout & { cardProblem?: string }): string | undefined {
  const rideHint = getRideHint(params);
  if (rideHint) return rideHint;
  if (data.vehicleOptions.length === 0) return blacklaneStrings.NO_VEHICLES;
  if (isCarGone({ state, data })) return blacklaneStrings.VEHICLE_REQUIRED;
  if (!state.passengers[0] || !isPassengerComplete(state.passengers[0])) return blacklaneStrings.PASSENGER_REQUIRED;
  if (cardProblem) return cardProblem;
  return state.termsAccepted ? undefined : blacklaneStrings.TERMS_REQUIRED;
}

function toEnd(location: BlacklaneRequestLocation | null): BlacklaneEndRequest {
  if (!location) throw new Error('The ride has a place without coordinates');
  if ('airportIata' in location) return { airportIata: location.airportIata };
  const { address, latitude, longitude } = location;
  return { address, latitude, longitude };
}

/** Only for a checkout without a validation hint. */
export function buildBookingRequest(
  state: BlacklaneCheckoutState,
  data: Pick<BlacklaneCheckoutData, 'vehicleOptions'>,
  params: BlacklaneCheckoutParams,
): BlacklaneBookingRequest {
  const [passenger] = state.passengers;
  if (!passenger) throw new Error('No passenger data');
  const vehicle = findVehicle(data.vehicleOptions, state.selectedVehicleId);
  const { departAt, pickupTimezone } = params;
  const duration = getDuration(params);
  const isHourly = isHourlyBooking(params);
  if (!vehicle || !departAt || (isHourly && !duration)) throw new Error('The ride is incomplete');
  return {
    serviceType: isHourly ? BlacklaneServiceTypeEnum.HOURLY : BlacklaneServiceTypeEnum.TRANSFER,
    rideType: vehicle.id,
    passengerDetails: {
      title: 'unknown',
      firstName: sanitizeInput(passenger.firstName),
      lastName: sanitizeInput(passenger.lastName),
      phoneNumber: getPassengerPhone(passenger),
    },
    pickupLocation: toEnd(getPickup(params)),
    ...(!isHourly && { dropoffLocation: toEnd(getDropoff(params)) }),
    scheduledPickupTime: departAt,
    ...(pickupTimezone && { pickupTimezone }),
    bookingDetails: toBookedFlight(state.flight),
    ...(isHourly && { duration }),
  };
}

/** The shares of a payment, which together make up the price. Zelk Cash is spent with the Zelk Card. */
export function buildPayment(ledger: BlacklaneCheckoutLedger, card?: WalletCreditCard): RidePayment {
  const { total, zelkCashApplied, pointsApplied, pointsValueApplied } = ledger;
  const usesCard = total > 0 || zelkCashApplied > 0;
  return {
    ...(card &&
      usesCard && {
        card: { cardUuid: card.uuid, isZelkCard: card.isZelkCard === true, amountCents: toCents(total) },
      }),
    ...(pointsApplied > 0 && {
      points: { points: pointsApplied as Points, amountCents: toCents(pointsValueApplied) },
    }),
    ...(zelkCashApplied > 0 && { zelkCash: { amountCents: toCents(zelkCashApplied) } }),
  };
}
