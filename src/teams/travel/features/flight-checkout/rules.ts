import { isNotFound } from '@core/services/errors/error-checks';
import { format } from '@core/services/errors/zelk-error';
import { toCents } from '@core/services/format/money';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { formatAmount } from '@travel/amounts';
import { TravelError } from '@travel/errors/codes';
import type { ServiceMap } from '@travel/errors/fallback-messages';
import type { AirlineCredit } from '@travel/flights/airline-credits';
import { getFlightSummary } from '@travel/flights/itinerary';
import type { SeatMap, SeatMapElement, SeatService } from '@travel/flights/seat-maps';
import type { FlightOffer, FlightService } from '@travel/flights/types';

/** What was chosen for a trip stays when the member takes a flight from the city's other airport. */
export const getTripKey = ({ slices }: Pick<FlightOffer, 'slices'>) =>
  getFlightSummary(slices).originToDestinationTitle;

export const getSeats = ({ cabins }: SeatMap): SeatMapElement[] =>
  cabins.flatMap(({ rows }) => rows.flatMap(({ sections }) => sections.flatMap(({ elements }) => elements)));

const isFreeSeat = ({ type, availableServices }: SeatMapElement) =>
  type === 'seat' && Boolean(availableServices?.length);

/** Whether an offer has any seats or bags to add. */
export const hasExtras = (offer: Pick<FlightOffer, 'availableServices'> | undefined, seatMaps: SeatMap[] = []) =>
  offer !== undefined &&
  (offer.availableServices?.some(({ maximumQuantity }) => maximumQuantity > 0) === true ||
    seatMaps.some((map) => getSeats(map).some(isFreeSeat)));

function getPrices({ availableServices }: Pick<FlightOffer, 'availableServices'>, seatMaps: SeatMap[]) {
  const seats: SeatService[] = seatMaps.flatMap((map) => getSeats(map).flatMap((seat) => seat.availableServices ?? []));
  return new Map(
    [...(availableServices ?? []), ...seats].map(({ id, totalAmount }) => [id, toCents(totalAmount ?? 0)]),
  );
}

/** What was sold meanwhile is no longer shown, so the member couldn't take it off the order. */
export function withoutSoldServices(
  offer: Pick<FlightOffer, 'availableServices'>,
  seatMaps: SeatMap[],
  services: FlightService[],
): FlightService[] {
  const prices = getPrices(offer, seatMaps);
  const mostBags = new Map(offer.availableServices?.map(({ id, maximumQuantity }) => [id, maximumQuantity]));
  return services.filter(({ id, quantity }) => prices.has(id) && quantity <= (mostBags.get(id) ?? quantity));
}

/** In cents. A service that is no longer offered counts as nothing. */
export function getExtrasCents(
  offer: Pick<FlightOffer, 'availableServices'>,
  seatMaps: SeatMap[],
  services: FlightService[],
): number {
  const prices = getPrices(offer, seatMaps);
  return services.reduce((sum, { id, quantity }) => sum + (prices.get(id) ?? 0) * quantity, 0);
}

/** Tells the airline's refusal of a seat from that of a bag. */
export const getServiceMap = (
  { availableServices }: Pick<FlightOffer, 'availableServices'>,
  services: FlightService[],
): ServiceMap =>
  Object.fromEntries(
    services.map(({ id }) => [id, availableServices?.some((bag) => bag.id === id) ? 'baggage' : 'seat']),
  );

const GONE_CODES = new Set<string>([
  TravelError.EXPIRED_OFFER_REQUEST,
  TravelError.NO_LONGER_AVAILABLE,
  TravelError.INVALID_OFFER,
]);

/** Whether only a new search can help. */
export function isOfferGone(error: unknown): boolean {
  return GONE_CODES.has(format(error).code) || isNotFound(error);
}

export interface OrderPrice {
  fareCents: number;
  extrasCents: number;
  airlineCreditCents: number;
  /** What Zelk Cash and points can pay. */
  payableCents: number;
}

/** Airline credits come off first: they are worth nothing anywhere else. */
export function getOrderPrice(
  fare: FlightOffer['totalAmount'],
  extrasCents: number,
  credits: AirlineCredit[],
): OrderPrice {
  const fareCents = toCents(fare);
  const creditCents = credits.reduce((sum, { amount }) => sum + toCents(amount), 0);
  const airlineCreditCents = Math.min(creditCents, fareCents + extrasCents);
  return { fareCents, extrasCents, airlineCreditCents, payableCents: fareCents + extrasCents - airlineCreditCents };
}

export const getAirlineCreditTexts = ({
  amount,
  currency,
  airlineName,
  expiresAt,
  holderFirstName,
  holderLastName,
}: AirlineCredit) => ({
  creditAmountText: `${formatAmount(amount, currency)} airline credit`,
  airlineName,
  expiresText: expiresAt ? `Expires ${formatCalendarDate(expiresAt, 'MMM D, YYYY')}` : '',
  creditHolderName: [holderFirstName, holderLastName].filter(Boolean).join(' '),
});

export const joinTexts = (...texts: (string | undefined)[]) => texts.filter(Boolean).join(' • ');
