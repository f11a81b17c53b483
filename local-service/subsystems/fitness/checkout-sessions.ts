/*
 * Opens a paid order for one fitness class and turns it into a class booking once the order is
 * fulfilled. The POST route refuses a request it can't meet, then stores an open order that
 * carries two callbacks and answers with its id. No spot is taken at that point: the booking is
 * written when the order's fulfill runs. That is why availability is checked before the order is
 * made and can be checked again through the order.
 */
import { randomUUID } from 'node:crypto';
import type { FitnessCheckoutSessionRequest } from '@core/features/fitness/types';
import { z } from 'zod';
import { refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { amountsOf, findOrder, type Order, orders } from '../checkout/orders.ts';
import { requireAddOns } from './add-ons.ts';
import { classBookings } from './class-bookings.ts';
import { requirePartnerAccount } from './partner-account.ts';
import { requireClass } from './routes.ts';
import type { ScheduledClass } from './schedule.ts';
import { requireFreeSeat } from './seats.ts';
import { isBookingOpen, spotsLeft } from './views.ts';

/**
 * The time is told on the studio's clock, not the server's: in winter, 23:00 UTC reads as 6:00 PM
 * for a studio in New York.
 */
const describeStart = ({ startDateTime, studio }: ScheduledClass) =>
  new Date(startDateTime).toLocaleString('en-US', {
    timeZone: studio.merchant.timeZone,
    weekday: 'short',
    month: 'short',
    day: 'numeric',
    hour: 'numeric',
    minute: '2-digit',
  });

/** Free member-day seats have no checkout session: nothing is paid for them. */
function createSession({ world, memberId, body }: Exchange<FitnessCheckoutSessionRequest>) {
  const item = requireClass(world, body.zelkClassId);
  const { zelkClassId, studio, title, priceCents } = item;
  const addOns = requireAddOns(item, body.addOns);
  // A function rather than a value, because the seat is looked up twice: once as a check and again
  // when the booking is written.
  const findSeat = () => requireFreeSeat(world, item, { seatId: body.seatId, isVellora: false });

  function checkAvailability() {
    // A member can hold a class once. The check reads the live bookings, so a second order for the
    // same class fails here after the first was fulfilled.
    const isHeld = classBookings(world).some((held) => held.memberId === memberId && held.zelkClassId === zelkClassId);
    if (isHeld) throw refuse({ status: 409, code: 'CLASS_ALREADY_BOOKED' });
    if (!isBookingOpen(world, item)) throw refuse({ status: 409, code: 'CLASS_ALREADY_STARTED' });
    if (spotsLeft(world, item).regular === 0) throw refuse({ status: 409, code: 'CLASS_FULL' });
    // The seat found here is dropped, not reserved. fulfill looks again, since other bookings may
    // have come in between.
    findSeat();
  }

  if (body.isVellora) throw refuse({ status: 422, code: 'UNSUPPORTED_PAYMENT_METHOD' });
  requirePartnerAccount(world, memberId, studio.brand);
  checkAvailability();

  const { id: merchantId, name, motif } = studio.merchant;
  const order: Order = {
    id: `class-${randomUUID()}`,
    memberId,
    merchant: { id: merchantId, name, details: describeStart(item), motif },
    category: 'FITNESS',
    useCase: 'FITNESS',
    pointsUseCase: 'PAY_WITH_POINTS',
    pointsMode: 'FULL',
    allowsOneRewardOnly: false,
    takesCredit: false,
    lines: [
      {
        skuId: 'class',
        name: title,
        details: `${item.durationMinutes} minutes with ${item.instructor}`,
        quantity: 1,
        amountCents: priceCents,
        motif,
        takesPoints: true,
      },
    ],
    shippingFeeCents: 0,
    taxRate: 0,
    status: 'OPEN',
    version: 1,
    shownVersion: 0,
    linePoints: [],
    zelkCashCents: 0,
    checkAvailability,
    fulfill(entry) {
      // Points and Zelk Cash start at zero on the order, so the split is read now and not when the
      // session opens. With 1 point or more the method is PWP, even if cardCents isn't zero.
      // Without an entry the booking has no entryId and earns 0 points.
      const { pointsAmount, creditCents, zelkCashCents, dueCents } = amountsOf(world, order);
      classBookings(world).push({
        id: randomUUID(),
        memberId,
        zelkClassId,
        seat: findSeat(),
        addOns,
        entryId: entry?.id,
        isVelloraSeat: false,
        createdAt: world.now().toISOString(),
        payment: {
          method: pointsAmount > 0 ? 'PWP' : 'CC',
          priceCents,
          points: pointsAmount,
          creditCents,
          zelkCashCents,
          cardCents: dueCents,
          pointsEarned: entry?.received.points ?? 0,
        },
      });
    },
  };
  // The first look-up lays out the demo orders.
  findOrder(world, order.id);
  // The order has to stay this very object: its callbacks close over the world, the class and the
  // request, and fulfill reads the amounts from it.
  orders(world)[order.id] = order;
  return { id: order.id };
}

export const classSessionRoutes: Route[] = [
  {
    host: 'api',
    method: 'POST',
    path: '/fitness/checkout-sessions',
    body: z.strictObject({
      zelkClassId: z.string(),
      seatId: z.union([z.string(), z.number()]).optional(),
      isVellora: z.boolean(),
      addOns: z.array(z.strictObject({ id: z.string(), quantity: z.int().positive() })).optional(),
    }),
    handle: createSession,
  },
];
