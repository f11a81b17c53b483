/** What canceling a stay gives back, and what happens after a stay that is paid at the property. */

import { toCents } from '@core/services/format/money';
import { parseInTimezone } from '@core/services/time/date-time';
import type { HotelBookingRecord, HotelRefund } from '@travel/hotels/types';
import { decline, isAccepted } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { carryOutRefund, planRefund } from '../books/refunds.ts';
import { buy, charge, type Purchase } from '../books/transactions.ts';
import { releaseRooms, UPGRADE_CENTS } from './bookings.ts';
import { describeRefund } from './payments.ts';
import {
  bookingsOf,
  type HotelBooking,
  hotelBookings,
  isPostPaid,
  paidCentsOf,
  propertyOf,
  requireStay,
  statementCentsOf,
  toRecord,
  totalInOwnCurrency,
} from './stays.ts';

/** What the terms give back for a cancellation now, from 0 to 1. */
function refundShareOf(world: World, booking: HotelBooking): number {
  const total = totalInOwnCurrency(booking);
  const entry = booking.rate.cancellationTimeline?.find(({ before }) => Date.parse(before) >= world.now().getTime());
  return entry && total > 0 ? entry.refundAmount / total : 0;
}

function hasStarted(world: World, { hotelId, stay }: HotelBooking) {
  const { timeZone } = propertyOf(hotelId).city;
  return parseInTimezone(`${stay.checkInDate}T15:00:00`, timeZone).getTime() <= world.now().getTime();
}

/** Credits that aren't paid out to the card after all. */
const planStatementRefund = (world: World, booking: HotelBooking) =>
  planRefund(world, booking.memberId, booking.statementEntryIds, statementCentsOf(world, booking));

function planCancellation(world: World, booking: HotelBooking) {
  const { memberId, entryIds, upgradeEntryId, rate } = booking;
  if (booking.refund) throw decline('ALREADY_CANCELED', 'This stay is already canceled.');
  if (booking.hasFailed) throw decline('BOOKING_FAILED', 'This stay was never booked.');
  if (hasStarted(world, booking)) throw decline('STAY_STARTED', 'This stay has started, so it can’t be canceled here.');
  const share = refundShareOf(world, booking);
  const priceCents = toCents(rate.priceDetails.usdAmounts.total ?? 0);
  const steps = planRefund(world, memberId, entryIds, Math.round(paidCentsOf(world, booking) * share));
  const upgrade = share === 1 && upgradeEntryId ? planRefund(world, memberId, [upgradeEntryId], UPGRADE_CENTS) : [];
  /** What the property charges for canceling a stay that wasn't paid yet. */
  const feeCents = isPostPaid(rate) ? priceCents - Math.round(priceCents * share) : 0;
  const allSteps = [...steps, ...upgrade, ...planStatementRefund(world, booking)];
  const description: HotelRefund = {
    ...describeRefund(allSteps),
    cancellationFeeUsd: feeCents / 100,
  };
  return { steps: allSteps, feeCents, description };
}

export function quoteCancellation(world: World, memberId: string, id: string): HotelRefund {
  return planCancellation(world, requireStay(world, memberId, id)).description;
}

export function cancelStay(world: World, memberId: string, id: string): HotelBookingRecord {
  const booking = requireStay(world, memberId, id);
  const { steps, feeCents, description } = planCancellation(world, booking);
  // A fee is no purchase, so it earns no points. If the card declines it, the property collects it itself.
  if (feeCents > 0) {
    const fee = purchaseAtProperty(booking, feeCents);
    isAccepted(() => charge(world, memberId, { ...fee, description: `Cancellation fee: ${fee.description}` }));
  }
  carryOutRefund(world, memberId, steps);
  booking.refund = description;
  releaseRooms(world, booking.id);
  return toRecord(world, booking);
}

const purchaseAtProperty = ({ cardId = 0, hotelId }: HotelBooking, cents: number): Purchase => ({
  description: propertyOf(hotelId).name,
  merchantId: hotelId,
  category: 'TRAVEL',
  totalCents: cents,
  tenders: { card: { id: cardId, cents } },
});

const dueCentsOf = ({ rate: { priceDetails } }: HotelBooking) =>
  toCents((priceDetails.usdAmounts.total ?? 0) + (priceDetails.dueAtHotelAmountUsd ?? 0));

const isUnsettled = ({ rate, isSettled, refund: refunded, hasFailed }: HotelBooking) =>
  isPostPaid(rate) && !isSettled && !refunded && !hasFailed;

/** What properties will still charge to a member's cards. */
export const unsettledStaysOf = (world: World, memberId: string) =>
  bookingsOf(world, memberId)
    .filter(isUnsettled)
    .map((booking) => ({
      id: booking.id,
      hotelName: propertyOf(booking.hotelId).name,
      cents: dueCentsOf(booking),
      checkOutDate: booking.stay.checkOutDate,
      cardId: booking.cardId,
    }));

/** After a post-paid stay the property charges the card, and its credits are paid out as a statement credit. */
function settle(world: World, booking: HotelBooking) {
  const { memberId, cardId = 0 } = booking;
  const isPaid = isAccepted(() => buy(world, memberId, purchaseAtProperty(booking, dueCentsOf(booking))));
  const cents = statementCentsOf(world, booking);
  if (cents === 0) return;
  if (!isPaid) {
    carryOutRefund(world, memberId, planStatementRefund(world, booking));
    return;
  }
  const earn = { card: { id: cardId, cents } };
  charge(world, memberId, { description: 'Hotel statement credit', category: 'REWARDS', tenders: {}, earn });
}

export function settleStays(world: World) {
  const today = world.now().toISOString().slice(0, 10);
  for (const booking of hotelBookings(world)) {
    if (!isUnsettled(booking) || booking.stay.checkOutDate >= today) continue;
    booking.isSettled = true;
    settle(world, booking);
  }
}
