import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import { easternDayOf } from '../../kit/clock.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { dayInMonth } from '../autopay/world.ts';
import { feeCentsOf, kindOfCard, ruleFor } from '../rent/fees.ts';
import { recordOf } from '../rent/history.ts';
import { sumOf } from '../rent/ledger.ts';
import { payRent, splitFunding } from '../rent/pay.ts';
import { virtualAccountOf } from '../rent/virtual-account-routes.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { hasMortgage, requireBillPayHome } from './homes.ts';
import { idempotencyKeyOf, ledgerOf } from './payments.ts';
import { CONNECTION, type Connection, connectionOf, isVaccountVerified, requireConnection } from './portal.ts';
import { fundedRequest } from './virtual-account.ts';

const FLOW = 'OUT_OF_NETWORK_PORTAL';
const RENT_CENTS = 1650_00;
const UTILITIES_CENTS = 62_40;

const MONTH_CENTS = RENT_CENTS + UTILITIES_CENTS;

/**
 * The bills from the first fetch on: each month's is for the next one. Payments cover the oldest first, and those that are
 * covered drop out once there is a newer one.
 */
function openBills(exchange: Exchange, { fetchedAt = 0 }: Connection) {
  const { billPay } = requireBillPayHome(exchange);
  billPay.portalReadSince ??= fetchedAt;
  const first = `${easternDayOf(new Date(billPay.portalReadSince)).slice(0, 7)}-01`;
  const latest = `${easternDayOf(new Date(fetchedAt)).slice(0, 7)}-01`;
  const bills: { id: string; month: string }[] = [];
  for (let billedOn = first; billedOn <= latest; billedOn = dayInMonth(billedOn, 1, 1)) {
    const due = new Date(dayInMonth(billedOn, 1, 1));
    bills.push({ id: billedOn, month: due.toLocaleString('en-US', { month: 'long', timeZone: 'UTC' }) });
  }
  const paidCents = sumOf(
    ledgerOf(exchange).payments.filter(({ flow, status }) => flow === FLOW && status !== 'CANCELED'),
  );
  const covered = Math.min(Math.floor(paidCents / MONTH_CENTS), bills.length - 1);
  return { bills: bills.slice(covered), paidCents: paidCents - covered * MONTH_CENTS };
}

/** An owner's portal is their association's; so is one whose address says so. */
const billNameOf = (exchange: Exchange) =>
  hasMortgage(exchange) || /\bhoa\./.test(connectionOf(exchange)?.portalUrl ?? '') ? 'Dues' : 'Rent';

function balance(exchange: Exchange) {
  const connection = requireConnection(exchange);
  if (!connection.fetchedAt) throw decline('BALANCE_NOT_FETCHED', 'We’re still retrieving your balance.', 409);
  const { bills, paidCents } = openBills(exchange, connection);
  const charges = [
    ...bills.flatMap(({ id, month }) => [
      { id: `rent-${id}`, description: `${billNameOf(exchange)}, ${month}`, amountCents: RENT_CENTS },
      { id: `utilities-${id}`, description: 'Water and trash', amountCents: UTILITIES_CENTS },
    ]),
    ...(paidCents > 0 ? [{ id: 'paid', description: 'Paid with Zelk', amountCents: -paidCents }] : []),
  ];
  return { balanceCents: sumOf(charges), charges, accessToken: connection.accessToken };
}

/** Absent without a portal, and until its balance has been read. */
export const portalBalanceOf = (exchange: Exchange) =>
  connectionOf(exchange)?.fetchedAt === undefined ? undefined : balance(exchange).balanceCents;

const payment = z.strictObject({
  paymentAmount: z.int().positive(),
  accessToken: z.string(),
  zelkCashCents: z.int().nonnegative(),
  useCredit: z.boolean(),
  chargeCents: z.int().nonnegative(),
  paymentPartyId: z.union([z.string(), z.number()]),
  userConsent: z.literal(true).optional(),
});

/** Pays from whatever funds the virtual account, and only the total that the member saw. */
function pay(exchange: Exchange, body: z.infer<typeof payment>) {
  const { world, memberId } = exchange;
  const connection = requireConnection(exchange);
  if (body.accessToken !== connection.accessToken)
    throw decline('PORTAL_TOKEN_INVALID', 'Reconnect your portal to pay.');
  if (!connection.fetchedAt || !isVaccountVerified(world, connection)) {
    throw decline('VACCOUNT_NOT_VERIFIED', 'Your portal is still verifying your account.', 409);
  }
  const ledger = ledgerOf(exchange);
  const requestId = idempotencyKeyOf(exchange);
  const earlier = ledger.payments.find((known) => known.requestId === requestId);
  if (earlier) return recordOf(earlier);

  const account = virtualAccountOf(world, memberId) ?? {};
  const { paymentPartyId, paymentPartyType } = account;
  const isBank = paymentPartyType === 'BANK_ACCOUNT';
  const card = accountsOf(world, memberId).wallet.creditCards.find(
    ({ id }) => !isBank && id === Number(paymentPartyId),
  );
  const request = {
    ...fundedRequest(account, requestId, body.paymentAmount),
    ...(!body.useCredit && { useRentCredit: false as const }),
  };
  const { methodCents, cashCents } = splitFunding(exchange, request);
  const feeCents = feeCentsOf(ruleFor(ledger.fees, card ? kindOfCard(card) : 'ACH'), methodCents);
  const isAsSeen =
    String(paymentPartyId) === String(body.paymentPartyId) &&
    cashCents === body.zelkCashCents &&
    methodCents + feeCents === body.chargeCents;
  if (!isAsSeen) throw decline('TOTAL_CHANGED', 'Your total has changed. Review it and try again.', 409);

  const details = {
    flow: FLOW,
    description: `${openBills(exchange, connection).bills[0]?.month} ${billNameOf(exchange).toLowerCase()}`,
    recipientName: connection.brand.name,
  };
  return recordOf(payRent(exchange, request, details));
}

export const portalPaymentRoutes: Route[] = [
  apiRoute('GET', `${CONNECTION}/balance`, balance),
  apiRoute('POST', `${CONNECTION}/payments`, pay, payment),
];
