/*
 * Turns a quoted fare into a stored booking, and takes such a booking back. An order first passes
 * the checks of pickup time, offer, quote and restaurant check; then the discount is taken off and
 * the rest is charged or left for the meal's check. The booking then joins the world's ride list
 * and its offer is marked as used. Cancelling reverses this through the same booking: its entry id
 * leads to the refund and its offer code to the offer.
 */
import { randomUUID } from 'node:crypto';
import type { BookingHandle, LyftBookingContextSourceEnum, RidePayment } from '@core/features/rides/types';
import { decline } from '../../kit/answer.ts';
import { MINUTE_MS } from '../../kit/clock.ts';
import { idempotencyKeyOf } from '../../kit/replay.ts';
import type { Exchange } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { cardPointsFor } from '../books/earning.ts';
import { charge, refund } from '../books/transactions.ts';
import type { Amounts } from '../books/types.ts';
import { dining } from '../dining/orders.ts';
import { centsOfPoints } from '../loyalty/rates.ts';
import { lyftAccountOf, lyftPointsFor } from '../ride-accounts/lyft-account.ts';
import { distanceKm } from '../town/geo.ts';
import { accountsOf, purchaseCardsOf } from '../wallet/accounts.ts';
import { eligibilityOf } from '../zelk-cash/rules.ts';
import { callTimeFor, hasBegun, hasEnded, type RideBooking, rideBookings } from './bookings.ts';
import { findQuote, isCarLeft, type Provider, type Quote } from './fares.ts';
import { discountedCents, requireOffer, requireOfferedTime, setRedeemed } from './offers.ts';
import type { RideOrder } from './schemas.ts';

/**
 * The cash key serves both the Zelk Cash eligibility question and the charge itself, so both are
 * about the same use.
 */
const PARTNERS = {
  lyft: { name: 'Lyft', points: 'LYFT', cash: 'LYFT_CONCIERGE' },
  blacklane: { name: 'Blacklane', points: 'BLACKLANE', cash: 'BLACKLANE' },
};

const SOONEST_MS = 25 * MINUTE_MS;
/** The pickup may be moved a little on the map after the fare was asked for. */
const NEAR_KM = 0.3;

/**
 * No pickup time means a ride right away, which passes. At 12:00, a pickup at 12:24 is refused and
 * one at 12:25 is accepted.
 */
export function requirePickupTime(world: World, pickupTimeMs?: number) {
  if (pickupTimeMs !== undefined && pickupTimeMs < world.now().getTime() + SOONEST_MS) {
    throw decline('PICKUP_TIME_TOO_SOON', 'That pickup time is too soon. Please choose a later one.');
  }
}

/**
 * The order carries no price of its own that counts: the price comes from the stored quote, and
 * the order must match that quote in ride type, pickup time and both ends of the trip.
 */
function requireQuote(world: World, provider: Provider, order: RideOrder): Quote {
  const quote = findQuote(world, order.costToken);
  const isSameTrip =
    quote &&
    quote.rideType === order.rideType &&
    quote.pickupTimeMs === order.pickupTimeMs &&
    distanceKm(quote.from, order.pickupLocation) <= NEAR_KM &&
    distanceKm(quote.to, order.dropoffLocation) <= NEAR_KM;
  // An unknown token is caught by the first comparison, so expiresAt is not read from a missing
  // quote. A quote that expires exactly now is already too old.
  if (quote?.provider !== provider || !isSameTrip || quote.expiresAt <= world.now().getTime()) {
    throw decline('FARE_EXPIRED', 'This fare has changed. Please check the new price.', 409);
  }
  // A quote doesn't reserve a car, so cars are counted again here; another booking may have taken
  // the last one since.
  if (!isCarLeft(world, quote)) throw decline('NO_CARS', 'That car was just taken. Please choose another one.', 409);
  return quote;
}

/** Refuses shares that don't add up to the price or that the member can't pay. */
export function tendersOf(
  world: World,
  memberId: string,
  priceCents: number,
  provider: Provider,
  payment?: RidePayment,
) {
  const creditCards = purchaseCardsOf(world, memberId);
  if (!payment) {
    // Without a chosen split the whole price goes on the default card, or on the first card if
    // none is marked as default.
    const preferred = creditCards.find(({ isDefaultCard }) => isDefaultCard) ?? creditCards[0];
    if (!preferred) throw decline('PAYMENT_METHOD_NOT_FOUND', 'Add a card to your wallet to pay for your ride.');
    return { card: { id: preferred.id, cents: priceCents } };
  }
  const { points, zelkCash, card } = payment;
  const [pointsCents, cashCents, cardCents] = [points, zelkCash, card].map((part) => part?.amountCents ?? 0) as [
    number,
    number,
    number,
  ];
  const { points: pointsUse, cash } = PARTNERS[provider];
  // Points may be worth more than the cents they stand for, but not less.
  const isWorthIt = centsOfPoints(points?.points ?? 0, pointsUse) >= pointsCents;
  // The parts must meet the price to the cent: for 2000 cents, 500 in points, 300 in cash and 1200
  // on a card pass, while 1199 on the card is declined.
  if (pointsCents + cashCents + cardCents !== priceCents || !isWorthIt) {
    throw decline('INVALID_PAYMENT_AMOUNT', 'The price of this ride has changed. Please review it.', 409);
  }
  // The request names a card by uuid, while the tenders carry its id. A card that isn't found
  // matters only if cents are to go on it.
  const chosen = creditCards.find(({ uuid }) => uuid === card?.cardUuid);
  if (cardCents > 0 && !chosen) {
    throw decline('PAYMENT_METHOD_NOT_FOUND', 'This card is no longer in your wallet.');
  }
  if (cashCents > 0) {
    const question = { useCase: cash, amountCents: cashCents, creditCardId: chosen?.id };
    // An answer without an eligible amount counts as zero, so any use of cash is then declined.
    if (cashCents > (eligibilityOf(world, memberId, question).eligibleToUseAmountCents ?? 0)) {
      throw decline('INSUFFICIENT_ZELK_CASH_BALANCE', 'You can’t use that much Zelk Cash on this ride.');
    }
  }
  const tenders: Amounts = { points: points?.points, zelkCashCents: cashCents };
  return chosen ? { ...tenders, card: { id: chosen.id, cents: cardCents } } : tenders;
}

/** A guest pays for a ride together with the check of the meal before it. */
function payForRide(world: World, { memberId, provider, priceCents, order }: PaidRide): Partial<RideBooking> {
  // Comes before the sign-in check, so a guest can book a ride that an offer pays in full. There
  // is no entry, hence nothing to refund later.
  if (priceCents === 0) return { isPaid: true };
  if (!memberId) {
    // The booking stays unpaid until callCarsAfterMeals finds a payment of the check that names
    // this ride.
    if (order.bookingContext?.orderId) return { isPaid: false };
    throw decline('SIGN_IN_REQUIRED', 'Sign in to pay for this ride.', 401);
  }
  const tenders = tendersOf(world, memberId, priceCents, provider, order.payment);
  const card = accountsOf(world, memberId).wallet.creditCards.find(({ id }) => id === tenders.card?.id);
  const cardCents = tenders.card?.cents ?? 0;
  // The rate of a linked Lyft account replaces the card's own rate rather than adding to it. Both
  // are reckoned on the card's share alone, so the parts paid in points or cash earn nothing here.
  const hasLyftRate = provider === 'lyft' && lyftAccountOf(world, memberId).link === 'LINKED';
  const cardPoints = card ? cardPointsFor(card, 'RIDESHARE', cardCents) : 0;
  const entry = charge(world, memberId, {
    description: `${PARTNERS[provider].name} ride`,
    category: 'RIDESHARE',
    useCase: PARTNERS[provider].cash,
    totalCents: priceCents,
    tenders,
    earn: { points: hasLyftRate ? lyftPointsFor(world, memberId, cardCents) : cardPoints },
  });
  return { isPaid: true, entryId: entry.id };
}

interface PaidRide {
  memberId?: string;
  provider: Provider;
  /**
   * What is left after the offer's discount, not the price in the quote.
   */
  priceCents: number;
  order: RideOrder;
}

/** Nothing is charged or booked unless every check passes. */
export function bookRide(exchange: Exchange<RideOrder>, provider: Provider): BookingHandle {
  const { world, headers, body: order } = exchange;
  // An empty id becomes undefined, so a guest looks the same in the booking as in the later
  // checks.
  const memberId = exchange.memberId || undefined;
  const key = idempotencyKeyOf(headers, order) || undefined;
  requirePickupTime(world, order.pickupTimeMs);
  const offer = order.rideshareOfferCode ? requireOffer(world, order.rideshareOfferCode, provider) : undefined;
  if (offer) requireOfferedTime(world, offer, order.pickupTimeMs);
  const quote = requireQuote(world, provider, order);
  const { source, orderId } = order.bookingContext ?? {};
  const meal = dining(world).orders.find(({ id }) => id === orderId);
  if (orderId && !meal) throw decline('CHECK_NOT_FOUND', 'We couldn’t find this check.', 404);

  const priceCents = discountedCents(quote.priceCents, offer?.discount);
  const now = world.now().getTime();
  // A planned car is called 50 seconds before the pickup time, which is when the arrived stage
  // begins.
  const plannedCallAt = quote.pickupTimeMs === undefined ? now : callTimeFor(quote.pickupTimeMs);
  // The spread of payForRide must follow isPaid: false to override it, and a decline thrown there
  // leaves the ride unstored. With a meal, calledAt stays absent, so the ride waits;
  // paymentsBefore keeps a member's earlier payments of that check from calling the car.
  const booking: RideBooking = {
    id: randomUUID(),
    token: randomUUID(),
    key,
    memberId,
    quote,
    pickup: order.pickupLocation,
    dropoff: order.dropoffLocation,
    passenger: order.passengerDetails,
    source: source as LyftBookingContextSourceEnum | undefined,
    offerCode: offer?.rideshareOfferCode,
    priceCents,
    isPaid: false,
    ...payForRide(world, { memberId, provider, priceCents, order }),
    createdAt: now,
    plannedCallAt,
    ...(meal ? { meal: { orderId: meal.id, paymentsBefore: meal.payments.length } } : { calledAt: plannedCallAt }),
  };
  rideBookings(world).push(booking);
  // Changes single-ride offers only. The standing offers of restaurants aren't in that list and
  // can be used again.
  setRedeemed(world, booking.offerCode, true);
  return { bookingId: booking.id, bookingToken: booking.token };
}

export function cancelRide(world: World, booking: RideBooking, canceledBy: RideBooking['canceledBy'] = 'passenger') {
  // A second cancellation ends here, before it could refund the purchase twice.
  if (booking.canceledBy) return;
  // A car that has arrived can still be canceled; the limit is the riding stage, 62 seconds after
  // the call.
  if (hasBegun(world, booking)) {
    throw decline('RIDE_ALREADY_BEGUN', 'Your ride has already begun, so it can’t be canceled.', 409);
  }
  booking.canceledBy = canceledBy;
  if (booking.entryId && booking.memberId) refund(world, booking.memberId, booking.entryId);
  setRedeemed(world, booking.offerCode, false);
}

/** Clears an ended ride from its lists, and cancels one that hasn't begun. */
export function deleteRide(world: World, booking: RideBooking) {
  // For a ride under way cancelRide throws, so the two flags below stay unset and the ride remains
  // in its lists.
  if (!hasEnded(world, booking)) cancelRide(world, booking);
  booking.isHidden = true;
  booking.isDeleted = true;
}
