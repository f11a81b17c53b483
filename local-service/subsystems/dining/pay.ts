/*
 * Works out which part of a dining check a payment settles, verifies that the tenders add up to
 * it, charges the member and records the payment on the order. payCheck leads through these steps:
 * it answers a repeated request from the stored result, recomputes the share with shareOf, gathers
 * the tenders, charges, and then calls settle. Every refusal written here comes before the charge,
 * and settle is the one place here that changes the order. The order is shared by everyone at the
 * table, so amounts are derived from it afresh and a request based on older figures is declined.
 */
import type { CardNetwork, DiningPaymentRequest, DiningPaymentResult } from '@core/features/dining/types';
import type { Cents, Points } from '@core/services/format/money';
import { decline } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import type { World } from '../../kit/world.ts';
import { availableCreditsOf } from '../books/balances.ts';
import { merchantPointsFor } from '../books/earning.ts';
import { charge } from '../books/transactions.ts';
import type { Amounts } from '../books/types.ts';
import { centsOfPoints } from '../loyalty/rates.ts';
import { getMerchant } from '../town/merchants.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { eligibilityOf } from '../zelk-cash/rules.ts';
import { publishOrder } from './live.ts';
import { type CheckPayment, isClosed, type Order, sharesLeft, totalsOf } from './orders.ts';

const POINTS_USE_CASE = 'MOBILE_DINING_CHECKOUT';
const SMALLEST_CUSTOM_CENTS = 1_00;

type Body = Omit<DiningPaymentRequest, 'requestId'>;
/** The part of a check that a payment settles. */
type Share = Pick<CheckPayment, 'shareCents' | 'shares' | 'itemIds'>;

const staleAmount = () =>
  decline('INVALID_PAYMENT_AMOUNT', 'Your check just changed. Please review it before you pay.', 409);

/**
 * An order counts as closed only with at least one payment and nothing due, so an order nobody has
 * paid on passes. Redemptions and split changes use this guard as well.
 */
export function refuseClosed(order: Order) {
  if (isClosed(order)) {
    throw decline('ORDER_CLOSED', "Your bill has already been paid. You can get up and go when you're ready.", 409);
  }
}

/**
 * Prices the chosen lines with their part of tax and discount. On order 1038 the lines are 2100
 * and 1300, 3400 in all, and the total with tax is 3702. The first line costs floor(2100 * 3702 /
 * 3400) = 2286. Whoever then takes the last line pays what is due, 1416, though its own floor
 * would be 1415, so no cent is left over.
 */
export function itemsShare(order: Order, itemIds: string[]): Share {
  const unpaid = order.lines.filter(({ paidBy }) => !paidBy);
  if (unpaid.length === 0) throw decline('NO_UNPAID_ITEMS', 'Everything on this check has been paid for.', 409);
  const chosen = unpaid.filter(({ id }) => itemIds.includes(id));
  // The Set counts a repeated id once. An id that is unknown or already paid makes chosen shorter
  // than the set, and the whole selection is declined rather than charged in part.
  if (chosen.length !== new Set(itemIds).size || chosen.length === 0) {
    throw decline(
      'STALE_ITEM_SELECTION',
      'Someone just paid for one of your items. Please choose your items again.',
      409,
    );
  }
  const { totalCents, dueCents } = totalsOf(order);
  if (chosen.length === unpaid.length) return { shareCents: dueCents, itemIds };
  const listCents = order.lines.reduce((sum, { priceCents }) => sum + priceCents, 0);
  // listCents is the sum before the discount, while totalCents has the discount taken off and tax
  // added, so the ratio spreads both over the lines.
  const share = chosen.reduce((sum, { priceCents }) => sum + Math.floor((priceCents * totalCents) / listCents), 0);
  return { shareCents: Math.min(share, dueCents), itemIds };
}

/**
 * Rounds down until the last shares, which take all that is due. A total of 3702 in four single
 * shares gives 925, 925, 926 and 926, because each step divides what is still due by the shares
 * still left. With none left, a request for one or more is declined before the division by zero.
 */
function evenShare(order: Order, shares = 1): Share {
  const { dueCents } = totalsOf(order);
  const left = sharesLeft(order);
  if (shares > left) {
    throw decline('INVALID_EVEN_SPLIT_PAYMENT_AMOUNT', 'Fewer shares are left now. Please choose yours again.', 409);
  }
  return { shareCents: shares === left ? dueCents : Math.floor(dueCents / left) * shares, shares };
}

/** Works the share out again from the order, so that the app's own sums are only ever compared with it. */
export function shareOf(order: Order, { paymentRequest, expectedSplitPaymentConfig: expected }: Body): Share {
  const { dueCents } = totalsOf(order);
  const askedCents = paymentRequest.amountDetails.requiredAmountCents as number;
  // Paying all that is left works under every kind of split.
  const splitType: string = expected?.splitType ?? 'NONE';
  if (splitType === 'REMAINING_BALANCE') return { shareCents: dueCents };
  // An order without a stored split counts as NONE. The number of shares has to agree too, since a
  // different count would change what one share costs.
  const inForce = order.split?.splitType ?? 'NONE';
  const isSame = splitType === inForce && expected?.numberOfShares === order.split?.numberOfShares;
  if (!isSame) {
    throw decline(
      'SPLIT_PAYMENT_CONFIG_MISMATCH',
      'Your table changed how this check is split. Please review your share before you pay.',
      409,
    );
  }
  if (splitType === 'EVEN_SPLIT') return evenShare(order, expected?.sharesSelected);
  if (splitType === 'BY_ITEM') {
    return itemsShare(
      order,
      (paymentRequest.itemDetails ?? []).map(({ itemId }) => itemId),
    );
  }
  if (splitType === 'NONE') return { shareCents: dueCents };
  // Only CUSTOM_AMOUNTS gets this far. The payer names the amount, from 1_00 up to what is due. If
  // less than 1_00 is due, say 60 cents, exactly 60 is accepted.
  if (askedCents > dueCents || askedCents < Math.min(SMALLEST_CUSTOM_CENTS, dueCents)) throw staleAmount();
  return { shareCents: askedCents };
}

/**
 * Turns the request's payment methods into the amounts that charge takes, and declines those that
 * can't be used. It moves no money itself; payCheck compares the sum with the share afterwards.
 */
function tendersOf(world: World, memberId: string, { methodDetails }: Body['paymentRequest']): Amounts {
  const { cardCharge, pointsRedemption, zelkCashRedemption, creditRedemptions } = methodDetails;
  if (creditRedemptions.length > 1) throw decline('ONE_CREDIT_ONLY', 'You can use one credit on a check.');
  const [redemption] = creditRedemptions;
  // The request names a credit by its value, not by an id, so among credits of equal value the
  // first one is used.
  const credit = availableCreditsOf(world, memberId, 'DINING').find(
    ({ valueCents }) => valueCents === redemption?.valueCents,
  );
  if (redemption && !credit) throw decline('CREDIT_NOT_FOUND', 'This credit is no longer available.', 404);

  const cashCents = zelkCashRedemption?.amountCents ?? 0;
  const cardId = cardCharge.cardId;
  if (cashCents > 0) {
    const question = { useCase: 'DINING', amountCents: cashCents, creditCardId: cardId };
    const { eligibleToUseAmountCents = 0 } = eligibilityOf(world, memberId, question);
    if (cashCents > eligibleToUseAmountCents) {
      throw decline('INSUFFICIENT_ZELK_CASH_BALANCE', 'You can’t use that much Zelk Cash on this check.');
    }
  }
  // A card is required only when something goes on it; points, cash or a credit may cover the
  // whole amount.
  if (cardCharge.amountCents > 0 && cardId === undefined) {
    throw decline('PAYMENT_METHOD_NOT_FOUND', 'Choose a card to pay with.');
  }
  return {
    points: pointsRedemption.pointAmount,
    zelkCashCents: cashCents,
    ...(credit && redemption && { credit: { id: credit.id, cents: redemption.amountCents } }),
    ...(cardId !== undefined && { card: { id: cardId, cents: cardCharge.amountCents } }),
  };
}

/** Records a payment that has been charged. The guest checkout settles its payments here too. */
export function settle(world: World, order: Order, payment: CheckPayment): void {
  // The payment must be in the list before isClosed runs, because that counts this payment's
  // share.
  order.payments.push(payment);
  const isAllPaid = isClosed(order);
  for (const line of order.lines) {
    // The payment that closes the check marks every line still unpaid, whatever the split. The ??=
    // keeps the id of whoever paid for a line earlier.
    if (isAllPaid || payment.itemIds?.includes(line.id)) line.paidBy ??= payment.requestId;
  }
  publishOrder(world, order);
}

/** The points for what goes on the card. */
export const pointsFor = (
  member: Pick<Exchange, 'world' | 'memberId'>,
  cents: number,
  isZelkCard: boolean,
  merchantId: string,
) => merchantPointsFor(member, { isZelkCard }, { category: 'DINING', merchantId, cents });

/**
 * Expects an order the member may pay on; the payment route makes sure of that through
 * orderOfMember. There is no await in here, so no other request can change the order between the
 * comparisons and settle.
 */
export function payCheck(
  world: World,
  memberId: string,
  order: Order,
  { requestId, ...body }: DiningPaymentRequest,
): Omit<DiningPaymentResult, 'status' | 'checkId'> {
  // This comes before refuseClosed so that repeating the request that closed the check returns its
  // result instead of ORDER_CLOSED, and charges nothing again.
  const earlier = order.payments.find((payment) => payment.requestId === requestId && payment.memberId === memberId);
  if (earlier?.result) return earlier.result;
  refuseClosed(order);

  const { amountDetails, checkDetails, methodDetails } = body.paymentRequest;
  const { totalCents, dueCents } = totalsOf(order);
  const share = shareOf(order, body);
  // The total and the amount due must both be what the payer saw. A new dish, a discount or
  // another payment changes at least one of them.
  const isSameCheck = checkDetails.requiredTotalAmountCents === totalCents && checkDetails.dueAmountCents === dueCents;
  if (!isSameCheck || share.shareCents !== amountDetails.requiredAmountCents) throw staleAmount();

  const tipCents: number = amountDetails.electiveTipAmountCents;
  const tenders = tendersOf(world, memberId, body.paymentRequest);
  const paidCents =
    centsOfPoints(tenders.points ?? 0, POINTS_USE_CASE) +
    (tenders.zelkCashCents ?? 0) +
    (tenders.credit?.cents ?? 0) +
    methodDetails.cardCharge.amountCents;
  // The tenders cover share plus tip to the cent: a share of 2286 with a tip of 400 needs exactly
  // 2686. Only the share lowers what is due on the order; the tip is recorded beside it.
  if (paidCents !== share.shareCents + tipCents) throw staleAmount();

  const card = accountsOf(world, memberId).wallet.creditCards.find(({ id }) => id === tenders.card?.id);
  const cardCents = methodDetails.cardCharge.amountCents;
  const points = card ? pointsFor({ world, memberId }, cardCents, card.isZelkCard === true, order.merchantId) : 0;
  const merchant = getMerchant(order.merchantId);
  // Charged before settle, so if this throws, the order holds no payment and the same requestId
  // can be tried again.
  charge(world, memberId, {
    description: merchant.name,
    category: 'DINING',
    merchantId: merchant.id,
    useCase: 'DINING',
    totalCents: paidCents,
    tenders,
    earn: { points },
  });

  const payment: CheckPayment = { requestId, memberId, tipCents, ...share };
  // Set before settle puts the payment on the order, since retries and the payment lookup answer
  // from it. dueCents was read before this payment, hence the subtraction.
  payment.result = {
    amountDetails,
    checkDetails: { dueAmountCents: (dueCents - share.shareCents) as Cents },
    methodDetails: {
      cardCharge: { amountCents: methodDetails.cardCharge.amountCents },
      pointsRedemption: methodDetails.pointsRedemption,
      zelkCashRedemption: methodDetails.zelkCashRedemption,
      creditRedemptions: methodDetails.creditRedemptions,
      ...(card && {
        cardPaymentDetails: { network: card.brand.toLowerCase() as CardNetwork, lastFour: card.cardNumberLastFour },
      }),
    },
    estimatedPointsEarned: points as Points,
  };
  settle(world, order, payment);
  return payment.result;
}
