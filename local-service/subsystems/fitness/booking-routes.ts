/*
 * Books, changes and cancels fitness classes and serves their seat maps and add-ons. A booking
 * passes the checks on class, account, spots, seat and extras, is priced into tenders, is charged
 * and then joins the shared list of class bookings. That list also feeds the limits: it decides
 * whether a class is already held, how many promoted bookings are used up and whether a Vellora
 * seat was taken in the period. Cancelling therefore refunds the charge and removes the record,
 * which gives those allowances back too.
 */
import { randomUUID } from 'node:crypto';
import type { FitnessBookingPayment } from '@core/features/fitness/booking-types';
import type { FitnessPointsPromo } from '@core/features/fitness/earning';
import type { FitnessBookingRequest } from '@core/features/fitness/requests';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { availableCreditsOf } from '../books/balances.ts';
import { charge, refund } from '../books/transactions.ts';
import type { Amounts } from '../books/types.ts';
import { payloadOf } from '../flags/flags.ts';
import { currentMemberDay, isMemberDay } from '../member-day/period.ts';
import { purchaseCardsOf } from '../wallet/accounts.ts';
import { eligibilityOf } from '../zelk-cash/rules.ts';
import { addOnsOf, requireAddOns } from './add-ons.ts';
import { type ClassBooking, classBookings } from './class-bookings.ts';
import { requirePartnerAccount } from './partner-account.ts';
import { requireClass } from './routes.ts';
import type { ScheduledClass, Studio } from './schedule.ts';
import { requireFreeSeat, seatMapOf } from './seats.ts';
import { isBookingOpen, spotsLeft } from './views.ts';

const USE_CASE = 'FITNESS';

/**
 * Clients may send a seat as text or as a number, so code that compares seats has to bring both to
 * one form.
 */
const seatId = z.union([z.string(), z.number()]);
/**
 * The method and its data aren't tied together here, so priceOf checks that the card or credit a
 * method needs is really there. cardId is text made of digits, and addOns is left out rather than
 * sent empty.
 */
export const bookingBody = z.strictObject({
  zelkClassId: z.string(),
  paymentMethod: z.enum(['CC', 'PWP', 'CRED', 'CC_FITNESS_CREDIT_DISCOUNT', 'VELLORA_SEAT']),
  paymentMethodData: z
    .strictObject({
      instanceId: z.string().optional(),
      cardId: z.string().regex(/^\d+$/).optional(),
      isZelkCard: z.boolean().optional(),
      zelkCashSpendData: z.strictObject({ amountInCents: z.int().positive() }).optional(),
    })
    .optional(),
  seatId: seatId.optional(),
  addOns: z
    .array(z.strictObject({ id: z.string(), quantity: z.int().positive() }))
    .min(1)
    .optional(),
  seonFingerprint: z.string().min(1).optional(),
}) satisfies z.ZodType<FitnessBookingRequest>;

/**
 * The same split in two forms: tenders is what gets charged, payment is what the booking keeps as
 * its record.
 */
interface Purchase {
  tenders: Amounts;
  payment: FitnessBookingPayment;
}

/**
 * The request carries the id as text, so the card's id is turned into text for the comparison. A
 * missing cardId matches no card and is refused like an unknown one.
 */
function requireCard(world: World, memberId: string, cardId?: string) {
  const card = purchaseCardsOf(world, memberId).find(({ id }) => String(id) === cardId);
  if (!card) throw refuse({ status: 422, code: 'UNSUPPORTED_PAYMENT_METHOD' });
  return card;
}

/**
 * Looks only among the credits that are still available for fitness, so a used one is answered as
 * not found.
 */
function requireCredit(world: World, memberId: string, instanceId?: string) {
  const credit = availableCreditsOf(world, memberId, 'FITNESS').find(({ id }) => id === instanceId);
  if (!credit) throw refuse({ status: 409, code: 'CREDIT_NOT_FOUND' });
  return credit;
}

/** What a card's edition adds to the studio's points for each dollar. */
const EDITION_POINTS: Partial<Record<string, number>> = {
  ZELK_MC_CARDLESS_ELBRIN: 2,
  ZELK_MC_CARDLESS_TOLVO: 1,
  ZELK_MC_CARDLESS_SAPREL: 1,
};

/**
 * Bookings per member within one promotion.
 */
const PROMOTED_BOOKINGS = 5;

/** During a promotion, a member's first bookings earn its points in place of the studio's. */
function promotedPointsOf(world: World, memberId: string): number | undefined {
  // Gives undefined when no promotion applies, which tells multiplierOf to use the studio's own
  // points.
  const promotion = payloadOf<FitnessPointsPromo>(world, 'fitnessPointsPromo');
  if (!promotion?.startTime || !promotion.endTime) return undefined;
  const [start, end] = [Date.parse(promotion.startTime), Date.parse(promotion.endTime)];
  // Both ends are exclusive. The same test serves for now and for the earlier bookings, so both
  // are measured against one period.
  const isWithin = (instant: number) => instant > start && instant < end;
  if (!isWithin(world.now().getTime())) return undefined;
  const used = classBookings(world).filter(
    (booking) => booking.memberId === memberId && isWithin(Date.parse(booking.createdAt)),
  );
  // The booking being made isn't in the list yet. With 4 stored it is the fifth and still earns
  // promoted points, with 5 stored it doesn't. Cancelled bookings have left the list and don't
  // count.
  return used.length < PROMOTED_BOOKINGS ? (promotion.multiplier ?? 10) : undefined;
}

/**
 * Points per dollar. Promoted points replace the studio's, while the card edition's are added
 * either way: a promotion of 10 with an edition worth 2 gives 12. A studio without a points
 * benefit gives 1, and an unlisted card adds 0.
 */
function multiplierOf({ merchant }: Studio, cardProduct = '', promotedPoints?: number) {
  const benefit = merchant.benefits.find(({ type }) => type === 'points');
  // The type is tested again because find doesn't narrow it, and multiplier exists only on a
  // points benefit.
  const ownPoints = benefit?.type === 'points' ? benefit.multiplier : 1;
  return (promotedPoints || ownPoints) + (EDITION_POINTS[cardProduct] ?? 0);
}

/**
 * Works out who pays what and the points earned, without charging anything. Vellora seats, points
 * and full credits return early, and what remains is paid by card, with or without a partial
 * credit.
 */
function priceOf(world: World, memberId: string, item: ScheduledClass, request: FitnessBookingRequest): Purchase {
  const { paymentMethod: method, paymentMethodData: data = {} } = request;
  const { priceCents, pricePoints } = item;
  // The record with no payment in it. Each branch below fills in just the parts it uses.
  const nothing = { method, priceCents, points: 0, creditCents: 0, zelkCashCents: 0, cardCents: 0, pointsEarned: 0 };

  if (method === 'VELLORA_SEAT') {
    // The seat costs nothing, but the member still has to name a card from the wallet.
    requireCard(world, memberId, data.cardId);
    return { tenders: {}, payment: nothing };
  }
  if (method === 'PWP') {
    return { tenders: { points: pricePoints }, payment: { ...nothing, points: pricePoints } };
  }

  // A plain card payment ignores any instanceId it was sent. The two credit methods fail here if
  // the credit isn't available.
  const credit = method === 'CC' ? undefined : requireCredit(world, memberId, data.instanceId);
  if (method === 'CRED') {
    // Paying with a credit alone needs one that covers the whole class. A credit worth a fixed
    // amount goes through the discount method below.
    if (!credit?.coversWholeItem) throw refuse({ status: 422, code: 'UNSUPPORTED_PAYMENT_METHOD' });
    return {
      tenders: { credit: { id: credit.id, cents: priceCents } },
      payment: { ...nothing, creditCents: priceCents },
    };
  }

  const card = requireCard(world, memberId, data.cardId);
  // A credit worth more than the class is used only up to the price, so the amount left can't go
  // below zero.
  const creditCents = Math.min(credit?.valueCents ?? 0, priceCents);
  const zelkCashCents = data.zelkCashSpendData?.amountInCents ?? 0;
  // Zelk Cash is checked against what the credit leaves open, not against the full price.
  const amountCents = priceCents - creditCents;
  const eligible = eligibilityOf(world, memberId, { useCase: USE_CASE, amountCents, creditCardId: card.id });
  if (zelkCashCents > Math.min(amountCents, eligible.eligibleToUseAmountCents ?? 0)) {
    throw refuse({ status: 422, code: 'INSUFFICIENT_ZELK_CASH_BALANCE' });
  }
  // For a class of 3600 cents, a credit of 1000 leaves 2600, and 600 of Zelk Cash leaves 2000 for
  // the card. The three parts add up to the price again.
  const cardCents = amountCents - zelkCashCents;
  const multiplier = multiplierOf(item.studio, card.cardProduct, promotedPointsOf(world, memberId));
  // Only the card's part earns. Dividing by 100 turns cents into dollars: 2000 cents at 12 points
  // give 240. Rounding comes last, so 1999 cents at 1 point give 19.
  const pointsEarned = Math.floor((cardCents * multiplier) / 100);
  return {
    tenders: {
      credit: credit && { id: credit.id, cents: creditCents },
      zelkCashCents,
      card: { id: card.id, cents: cardCents },
    },
    payment: { ...nothing, creditCents, zelkCashCents, cardCents, pointsEarned },
  };
}

/**
 * Needs a Vellora class, a running member day, no such seat yet in this period and one left in the
 * class, checked in that order.
 */
function requireVelloraSeat(world: World, memberId: string, item: ScheduledClass) {
  const { velloraPeriodStart } = currentMemberDay(world);
  if (!item.isVelloraClass || !isMemberDay(world)) throw refuse({ status: 409, code: 'VELLORA_RIDES_UNAVAILABLE' });
  // createdAt is compared as text, which follows time as long as both values are ISO strings in
  // the same form.
  const hasOne = classBookings(world).some(
    (booking) => booking.memberId === memberId && booking.isVelloraSeat && booking.createdAt >= velloraPeriodStart,
  );
  if (hasOne) throw refuse({ status: 409, code: 'VELLORA_SEAT_LIMIT_REACHED' });
  if (spotsLeft(world, item).vellora === 0) throw refuse({ status: 409, code: 'NO_VELLORA_SEATS_REMAINING' });
}

/** Nothing is charged or booked unless every check passes. */
export function bookClass({ world, memberId, body }: Exchange<FitnessBookingRequest>) {
  // The checks run before priceOf, and priceOf before the charge, so a refusal at any of them
  // leaves the books and the list untouched.
  const item = requireClass(world, body.zelkClassId);
  const { zelkClassId, studio } = item;
  const isVellora = body.paymentMethod === 'VELLORA_SEAT';
  const isHeld = classBookings(world).some((held) => held.memberId === memberId && held.zelkClassId === zelkClassId);
  if (isHeld) throw refuse({ status: 409, code: 'CLASS_ALREADY_BOOKED' });
  if (!isBookingOpen(world, item)) throw refuse({ status: 409, code: 'CLASS_ALREADY_STARTED' });
  requirePartnerAccount(world, memberId, studio.brand);
  if (studio.brand === 'soulcycle' && !body.seonFingerprint) {
    throw refuse({ status: 400, code: 'INVALID_REQUEST', message: 'A SoulCycle booking needs seonFingerprint.' });
  }
  // Vellora seats and regular spots are counted apart. A class with no regular spots left can
  // still take a Vellora booking, and the other way round.
  if (isVellora) requireVelloraSeat(world, memberId, item);
  else if (spotsLeft(world, item).regular === 0) throw refuse({ status: 409, code: 'CLASS_FULL' });
  const seat = requireFreeSeat(world, item, { seatId: body.seatId, isVellora });
  const addOns = requireAddOns(item, body.addOns);

  const { tenders, payment } = priceOf(world, memberId, item, body);
  // A Vellora seat has no entry in the books. Its entryId stays undefined, which later tells
  // cancelBooking that there is nothing to refund.
  const entry = isVellora
    ? undefined
    : charge(world, memberId, {
        description: studio.merchant.name,
        category: 'FITNESS',
        merchantId: studio.merchant.id,
        useCase: USE_CASE,
        totalCents: item.priceCents,
        tenders,
        earn: { points: payment.pointsEarned },
      });
  const booking: ClassBooking = {
    id: randomUUID(),
    memberId,
    zelkClassId,
    seat,
    addOns,
    payment,
    entryId: entry?.id,
    isVelloraSeat: isVellora,
    createdAt: world.now().toISOString(),
  };
  // Stored after the charge, so a charge that throws leaves no booking.
  classBookings(world).push(booking);
}

/** The member's booking, as long as it can still be changed. */
function requireOpenBooking({ world, memberId, params }: Exchange) {
  const booking = classBookings(world).find(({ id }) => id === params.bookingId);
  // A missing booking and one of another member get the same answer, so the reply doesn't reveal
  // that the id exists.
  if (booking?.memberId !== memberId) throw refuse({ status: 404, code: 'RESERVATION_NOT_FOUND' });
  const item = requireClass(world, booking.zelkClassId);
  // The deadline itself is still in time.
  if (world.now() > item.cancelBy) {
    const message = 'It’s too late to change or cancel this class.';
    throw decline('CANCELLATION_WINDOW_PASSED', message, 409);
  }
  return { booking, item };
}

export function cancelBooking(exchange: Exchange): void {
  const { world, memberId } = exchange;
  const { booking } = requireOpenBooking(exchange);
  // The refund comes before the removal, so if it throws, the booking is still there.
  if (booking.entryId) refund(world, memberId, booking.entryId);
  const bookings = classBookings(world);
  // Removes the record from the shared array in place. The booking was found in this same list, so
  // indexOf finds it.
  bookings.splice(bookings.indexOf(booking), 1);
}

export function changeSeat(exchange: Exchange<{ seatId: string | number }>): void {
  const { booking, item } = requireOpenBooking(exchange);
  const wanted = { seatId: exchange.body.seatId, isVellora: booking.isVelloraSeat };
  // Asking for the seat already held does nothing and isn't checked for being free. The id is
  // compared as text, so 12 and "12" are the same seat. A new seat is looked for in the same kind,
  // Vellora or regular, as the old one.
  if (booking.seat?.id !== String(wanted.seatId)) booking.seat = requireFreeSeat(exchange.world, item, wanted);
}

/**
 * The two reads need just the class. The three changes go through the functions above, which
 * refuse by throwing.
 */
export const bookingRoutes: Route[] = [
  {
    host: 'api',
    method: 'GET',
    path: '/fitness/classes/:zelkClassId/seatMap',
    handle: ({ world, params }) => {
      const spots = seatMapOf(world, requireClass(world, params.zelkClassId));
      // The class exists at this point, as requireClass has passed. This answers for one that has
      // no seat map.
      if (!spots) throw refuse({ status: 404, code: 'ROOM_NOT_FOUND' });
      return spots;
    },
  },
  {
    host: 'api',
    method: 'GET',
    path: '/fitness/classes/:zelkClassId/addOns',
    handle: ({ world, params }) => ({ addOns: addOnsOf(requireClass(world, params.zelkClassId)) }),
  },
  { host: 'api', method: 'POST', path: '/fitness/v2/bookings', body: bookingBody, handle: bookClass },
  {
    host: 'api',
    method: 'PUT',
    path: '/fitness/v2/bookings/:bookingId/seat',
    body: z.strictObject({ seatId }),
    handle: changeSeat,
  },
  { host: 'api', method: 'DELETE', path: '/fitness/v2/bookings/:bookingId', handle: cancelBooking },
];
