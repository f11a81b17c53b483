/** Checks that are paid without an account. Whoever can name the order and the check may pay it. */
import { randomUUID } from 'node:crypto';
import type { GuestPaymentRequest, GuestPaymentResult } from '@core/features/restaurants/guest-payment';
import type { Cents } from '@core/services/format/money';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { piece, type World } from '../../kit/world.ts';
import { publishOrder } from '../dining/live.ts';
import { addDiscount, findOrder, isSplitLocked, type Order, sharesLeft, totalsOf } from '../dining/orders.ts';
import { itemsShare, refuseClosed, settle } from '../dining/pay.ts';
import { rideBookings } from '../rides/bookings.ts';
import { brandOf, DECLINED } from '../wallet/card-linking.ts';
import { fillIn, openFields } from '../wallet/vault-routes.ts';

interface GuestCard {
  network: string;
  lastFour: string;
  /**
   * Decided when the card is kept, because the full number isn't stored and `pay` couldn't compare
   * it later.
   */
  isDeclined: boolean;
}

const cards = piece('guest-cards', () => new Map<string, GuestCard>());

/**
 * The length counts spaces too: 16 digits in four groups are 19 characters.
 */
const cardForm = z.object({
  cardNumber: z.string().regex(/^[\d ]{13,23}$/),
  expirationDate: z.string(),
  cvv: z.string(),
  zipCode: z.string(),
});

/** Keeps a token of the card, its network and its last four digits. */
function keepCard({ headers, body, world }: Exchange) {
  // The form is checked here and not by the route, whose body schema takes any object, because the
  // values are complete only after `fillIn`.
  const filled = cardForm.safeParse(fillIn(body, openFields(headers['x-vault-fields'])));
  if (!filled.success) throw refuse({ status: 400, code: 'INVALID_CARD' });
  // Without the spaces, the last four characters are digits and the comparison with `DECLINED`
  // doesn't depend on the grouping.
  const number = filled.data.cardNumber.replaceAll(' ', '');
  const cardToken = `guest_${randomUUID()}`;
  const card = { network: brandOf(number).toLowerCase(), lastFour: number.slice(-4) };
  // `isDeclined` is stored but left out of the answer, so a declined card is kept like any other
  // and fails only in `pay`.
  cards(world).set(cardToken, { ...card, isDeclined: number === DECLINED });
  return { cardToken, ...card };
}

const cents = z.int().nonnegative();
const payment = z.strictObject({
  requestId: z.uuid(),
  intent: z.enum(['WHOLE_CHECK', 'FIXED_AMOUNT']),
  requiredAmountCents: cents.positive(),
  electiveTipAmountCents: cents,
  dueAmountCents: cents,
  shares: z.int().positive().optional(),
  itemIds: z.array(z.string()).min(1).optional(),
  cardToken: z.string(),
  ride: z.strictObject({ bookingId: z.string(), bookingToken: z.string(), priceCents: cents }).optional(),
});

const CHANGED = 'Your check just changed. Please review it before you pay.';

/** The part that the payment settles, by the service's own sums. */
function shareOf(order: Order, { intent, shares, itemIds, requiredAmountCents }: GuestPaymentRequest) {
  // The amount due picks the result for a whole check at once. For the rest, the request must fit
  // the way the order is already split, or it is declined.
  const { dueCents } = totalsOf(order);
  if (intent === 'WHOLE_CHECK') return { shareCents: dueCents };
  const splitType = order.split?.splitType ?? 'NONE';
  if (itemIds && (splitType === 'NONE' || splitType === 'BY_ITEM')) return itemsShare(order, itemIds);
  if (shares !== undefined && splitType === 'EVEN_SPLIT') {
    const left = sharesLeft(order);
    if (shares > left) throw decline('INVALID_EVEN_SPLIT_PAYMENT_AMOUNT', CHANGED, 409);
    // Rounding down leaves the spare cents to whoever pays last. With 1000 cents due and three
    // shares left, one share is 333; then 667 is due for two, which gives 333 again, and the last
    // share is the remaining 334.
    return { shareCents: shares === left ? dueCents : Math.floor(dueCents / left) * shares, shares };
  }
  // Catches shares on a check that isn't split evenly, items on an even or custom split, and a
  // bare amount on a check split evenly or by item.
  if (shares !== undefined || itemIds || (splitType !== 'NONE' && splitType !== 'CUSTOM_AMOUNTS')) {
    const message = 'Your table changed how this check is split. Please review your share before you pay.';
    throw decline('SPLIT_PAYMENT_CONFIG_MISMATCH', message, 409);
  }
  // Asking for 5000 cents when 3000 are due gives 3000, which `pay` then declines because it
  // differs from the requested amount.
  return { shareCents: Math.min(requiredAmountCents, dueCents) };
}

/** A ride that an earlier part of the check has paid costs nothing more. */
function rideOf(world: World, order: Order, ride: GuestPaymentRequest['ride']) {
  if (!ride) return undefined;
  const booking = rideBookings(world).find(({ id, token }) => id === ride.bookingId && token === ride.bookingToken);
  // A guest can only pay for a ride that belongs to no member, isn't canceled and was booked for
  // this order.
  const isForCheck = booking && !booking.memberId && !booking.canceledBy && booking.meal?.orderId === order.id;
  if (!isForCheck || ride.priceCents !== (booking.isPaid ? 0 : booking.priceCents)) {
    throw decline('RIDE_CHANGED', 'Your ride just changed. Please review it before you pay.', 409);
  }
  return { id: booking.id, priceCents: ride.priceCents };
}

/**
 * Rebuilds the answer from the order's payments, leaving out those made by members. The amount due
 * is the current one, so a repeated request may show less than the first answer did.
 */
const resultOf = (order: Order, requestId: string): GuestPaymentResult | undefined => {
  const made = order.payments.find((payment) => payment.requestId === requestId && !payment.memberId);
  return (
    made && {
      status: 'success',
      paidAmountCents: (made.shareCents + made.tipCents) as Cents,
      ridePriceCents: (made.ride?.priceCents ?? 0) as Cents,
      dueAmountCents: totalsOf(order).dueCents as Cents,
    }
  );
};

function pay({ world, params, body }: Exchange<GuestPaymentRequest>) {
  const order = findOrder(world, params.orderId, params.checkId);
  // A repeated request gets its earlier result and isn't charged again. This has to come before
  // `refuseClosed`, since that very payment may have closed the order.
  const earlier = resultOf(order, body.requestId);
  if (earlier) return earlier;
  refuseClosed(order);
  const share = shareOf(order, body);
  // Both the whole amount due and the share must equal what the guest was shown, so a payment by
  // someone else in the meantime leads to a decline. The tip takes no part in this comparison.
  const isSameCheck = totalsOf(order).dueCents === body.dueAmountCents;
  if (!isSameCheck || share.shareCents !== body.requiredAmountCents)
    throw decline('INVALID_PAYMENT_AMOUNT', CHANGED, 409);
  const ride = rideOf(world, order, body.ride);
  const card = cards(world).get(body.cardToken);
  if (!card || card.isDeclined) {
    throw decline('CARD_DECLINED', 'Your card was declined. Please try another card.', 402);
  }
  // The first payment of a fixed amount decides how the check is split, and `shareOf` holds later
  // guests to it. The checks of amount, ride and card come first, so that a declined payment
  // doesn't set a split.
  if (body.intent === 'FIXED_AMOUNT') order.split ??= { splitType: body.itemIds ? 'BY_ITEM' : 'CUSTOM_AMOUNTS' };
  settle(world, order, { requestId: body.requestId, ...share, tipCents: body.electiveTipAmountCents, ride });
  // Read back from the order, so the first answer and a repeated one are built in the same way.
  return resultOf(order, body.requestId);
}

const preparation = z.strictObject({ actions: z.array(z.string()).min(1) });

/** Makes the offered changes that the guest accepted. One that was made already isn't offered any more. */
function prepare({ world, params, body }: Exchange<z.infer<typeof preparation>>) {
  const order = findOrder(world, params.orderId, params.checkId);
  refuseClosed(order);
  if (isSplitLocked(order)) {
    throw decline(
      'DISCOUNT_NOT_AVAILABLE',
      'Someone has already paid their share, so the discount can’t be added.',
      409,
    );
  }
  const { offered = [] } = order;
  const accepted = offered.filter(({ type }) => body.actions.includes(type));
  // Accepted actions leave the offer, so sending the same request again adds no second discount.
  // Types that aren't on offer are ignored, and the others stay available.
  order.offered = offered.filter((action) => !accepted.includes(action));
  for (const { amount, unit } of accepted) {
    // A percentage is taken from the subtotal in cents and rounded: 10 percent of 4555 is 455.5,
    // so 456. Other amounts are multiplied by 100 to get cents, so 5 becomes 500.
    addDiscount(order, unit === 'PERCENT' ? Math.round((totalsOf(order).subtotalCents * amount) / 100) : amount * 100);
  }
  // Comes last, so that the order is published with all its discounts and the shortened offer.
  publishOrder(world, order);
}

const CHECK = '/public/pos/orders/:orderId/checks/:checkId';
const PAYMENT = `${CHECK}/payment`;

export const guestPaymentRoutes: Route[] = [
  {
    host: 'partner',
    method: 'POST',
    path: '/card-vault/:environment/:vaultId/public/pos/cards',
    auth: false,
    body: z.record(z.string(), z.unknown()),
    handle: keepCard,
  },
  { host: 'api', method: 'POST', path: `${CHECK}/prepare-payment`, auth: false, body: preparation, handle: prepare },
  { host: 'api', method: 'POST', path: PAYMENT, auth: false, body: payment, handle: pay },
  {
    // What became of a payment whose answer was lost.
    host: 'api',
    method: 'GET',
    path: `${PAYMENT}/:requestId`,
    auth: false,
    handle: ({ world, params }) => {
      const made = resultOf(findOrder(world, params.orderId, params.checkId), params.requestId ?? '');
      // Tells the caller that this check holds no guest payment with that request id.
      if (!made) throw refuse({ status: 404, code: 'PAYMENT_NOT_FOUND' });
      return made;
    },
  },
];
