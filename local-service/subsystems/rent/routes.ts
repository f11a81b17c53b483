import type { RentPaymentRequest } from '@core/features/pay-rent/types';
import { toCents } from '@core/services/format/money';
import { z } from 'zod';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { payByCheck } from '../bill-pay/check.ts';
import { banks } from '../books/transactions.ts';
import { listingOf } from '../residence/buildings.ts';
import { homeOf } from '../residence/homes.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { creditRoutes } from './credit-routes.ts';
import { feeCentsOf, feeScheduleFor, kindOfCard, ruleFor } from './fees.ts';
import { isCancelable, ledgerEntries, recordOf, tenantLedger } from './history.ts';
import { CHECK_FEES, checkRecordOf } from './mailed-checks.ts';
import { accountToPay, payRent } from './pay.ts';
import { scannedCheckRoutes } from './scanned-check-routes.ts';
import { cancel, settle, settlement } from './settle.ts';
import { trackingRoutes } from './tracking-routes.ts';
import { virtualAccountRoutes } from './virtual-account-routes.ts';
import { walletRoutes } from './wallet-routes.ts';
import { allRentAccounts, openRentAccount, rentOf } from './world.ts';

const id = z.union([z.string().min(1), z.number()]);

const rentPayment = z.strictObject({
  amount: z.number().positive().multipleOf(0.01),
  requestId: z.string().min(8),
  desiredUnitUuid: z.string().optional(),
  pointAmount: z.int().nonnegative().optional(),
  seonFingerprint: z.string().optional(),
  accountId: id.optional(),
  isDirectAch: z.boolean().optional(),
  creditCardId: id.optional(),
  creditCardIssuer: z.literal('CARDLESS').optional(),
  useZelkCash: z.boolean().optional(),
  venmoFundingSource: z.string().optional(),
  forcePaymentInitiation: z.literal(true).optional(),
  useRentCredit: z.literal(false).optional(),
});

const feePreview = z.strictObject({
  cardId: id.optional(),
  bankAccountId: id.optional(),
  chargeAmount: z.number().nonnegative(),
  isZelkCard: z.boolean(),
});

/** The account as it stands at this moment. */
function accountOf(exchange: Exchange) {
  settle(exchange.world, exchange.now());
  return accountToPay(exchange);
}

const recipientOf = ({ world, memberId }: Exchange) => homeOf(world, memberId)?.propertyName;

function feePreviewFor({ body, ...exchange }: Exchange<z.infer<typeof feePreview>>) {
  const { wallet } = accountsOf(exchange.world, exchange.memberId);
  const card = wallet.creditCards.find((known) => known.id === Number(body.cardId));
  const kindOfOther = body.isZelkCard ? 'ZELK_MASTERCARD' : 'ACH';
  const rule = ruleFor(accountOf(exchange as Exchange).fees, card ? kindOfCard(card) : kindOfOther);
  return { ...rule, netFeeAmount: feeCentsOf(rule, toCents(body.chargeAmount)) / 100 };
}

/** Whichever home it was for: one that was removed since can't be selected any more. */
function paymentOf(exchange: Exchange) {
  const { world, memberId, params } = exchange;
  settle(world, exchange.now());
  for (const known of allRentAccounts(world)) {
    const payment = known.account.payments.find(({ id }) => id === params.paymentId);
    if (!payment || known.memberId !== memberId) continue;
    const recipientName = known.unitUuid ? listingOf(known.unitUuid)?.building.name : recipientOf(exchange);
    return { payment, describe: () => recordOf(payment, recipientName) };
  }
  throw refuse({ status: 404, code: 'PAYMENT_NOT_FOUND' });
}

function cancelPayment(exchange: Exchange) {
  const { payment, describe } = paymentOf(exchange);
  if (payment.status === 'POSTED') throw decline('PAYMENT_NOT_CANCELABLE', 'This payment has already arrived.', 409);
  if (payment.status === 'PENDING') {
    if (!isCancelable(payment)) throw decline('PAYMENT_NOT_CANCELABLE', 'This payment can’t be canceled here.', 409);
    cancel(exchange.world, exchange.memberId, payment);
  }
  return describe();
}

/** Money that is still on its way is stopped first; what has arrived is looked into. */
function reportPayment(exchange: Exchange) {
  const { payment, describe } = paymentOf(exchange);
  payment.reportedAt ??= exchange.now().toISOString();
  if (isCancelable(payment)) cancel(exchange.world, exchange.memberId, payment);
  return describe();
}

export const rentRoutes: Route[] = [
  ...walletRoutes,
  ...creditRoutes,
  ...virtualAccountRoutes,
  ...trackingRoutes,
  ...scannedCheckRoutes,
  {
    host: 'api',
    method: 'GET',
    path: '/payment/tenant-ledger',
    handle: (exchange) => tenantLedger(accountOf(exchange), exchange.now()),
  },
  {
    host: 'api',
    method: 'POST',
    path: '/payment/rent',
    body: rentPayment,
    handle: (exchange: Exchange<RentPaymentRequest>) =>
      homeOf(exchange.world, exchange.memberId)?.inNetwork === false
        ? checkRecordOf(payByCheck(exchange, exchange.body), exchange.now())
        : recordOf(payRent(exchange, exchange.body), recipientOf(exchange as Exchange)),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/resident/ledger/history',
    handle: (exchange) => ({ entries: ledgerEntries(accountOf(exchange)) }),
  },
  {
    host: 'api',
    method: 'GET',
    path: '/payment/rent/fee-schedule',
    handle: (exchange) => {
      const { world, memberId, now, query } = exchange;
      const { wallet } = accountsOf(world, memberId);
      const charge = Number(query.get('chargeAmount') ?? 0);
      // Outside the network, a home has fees before its first payment.
      const isUnpaid = homeOf(world, memberId)?.inNetwork === false && !rentOf(world, memberId, now());
      const { fees } = isUnpaid ? openRentAccount(now()) : accountOf(exchange);
      return feeScheduleFor(fees, wallet, toCents(charge));
    },
  },
  { host: 'api', method: 'POST', path: '/payment/rent/fee-preview', body: feePreview, handle: feePreviewFor },
  { host: 'api', method: 'GET', path: '/payment/check/fee', handle: () => CHECK_FEES },
  { host: 'api', method: 'POST', path: '/payment/:paymentId/cancellation', handle: cancelPayment },
  { host: 'api', method: 'POST', path: '/payment/:paymentId/fraud-report', handle: reportPayment },
  {
    // The banks' side: a person or a test lets payments arrive at once instead of after days.
    host: 'partner',
    method: 'PUT',
    path: '/bank/settlement',
    testOnly: true,
    body: z.strictObject({ isAtOnce: z.boolean() }),
    handle: ({ world, now, body }: Exchange<{ isAtOnce: boolean }>) => {
      Object.assign(settlement(world), body);
      settle(world, now());
      return settlement(world);
    },
  },
  {
    host: 'partner',
    method: 'POST',
    path: '/bank/approval',
    testOnly: true,
    body: z.strictObject({ declinesNext: z.boolean() }),
    handle: ({ world, body }: Exchange<{ declinesNext: boolean }>) => Object.assign(banks(world), body),
  },
];
