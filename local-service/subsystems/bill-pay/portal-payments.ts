import { z } from 'zod';
import { decline } from '../../kit/answer.ts';
import type { Exchange, Route } from '../../kit/types.ts';
import { feeCentsOf, kindOfCard, ruleFor } from '../rent/fees.ts';
import { recordOf } from '../rent/history.ts';
import { sumOf } from '../rent/ledger.ts';
import { payRent, splitFunding } from '../rent/pay.ts';
import { virtualAccountOf } from '../rent/virtual-account-routes.ts';
import { apiRoute } from '../residence/connection-routes.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { idempotencyKeyOf, ledgerOf } from './payments.ts';
import { CONNECTION, type Connection, isVaccountVerified, requireConnection } from './portal.ts';
import { fundedRequest } from './virtual-account.ts';

const FLOW = 'OUT_OF_NETWORK_PORTAL';
const RENT_CENTS = 1650_00;
const UTILITIES_CENTS = 62_40;

/** The portal bills the month that follows its last fetch. */
const billedMonth = ({ fetchedAt = 0 }: Connection) => {
  const fetched = new Date(fetchedAt);
  const due = new Date(Date.UTC(fetched.getUTCFullYear(), fetched.getUTCMonth() + 1));
  return {
    name: due.toLocaleString('en-US', { month: 'long', timeZone: 'UTC' }),
    billedOn: fetched.toISOString().slice(0, 7),
  };
};

function balance(exchange: Exchange) {
  const connection = requireConnection(exchange);
  if (!connection.fetchedAt) throw decline('BALANCE_NOT_FETCHED', 'We’re still retrieving your balance.', 409);
  const { name, billedOn } = billedMonth(connection);
  const paidCents = sumOf(
    ledgerOf(exchange).payments.filter(
      ({ flow, status, madeAt }) => flow === FLOW && status !== 'CANCELED' && madeAt >= billedOn,
    ),
  );
  const charges = [
    { id: 'rent', description: `Rent, ${name}`, amountCents: RENT_CENTS },
    { id: 'utilities', description: 'Water and trash', amountCents: UTILITIES_CENTS },
    ...(paidCents > 0 ? [{ id: 'paid', description: 'Paid with Zelk', amountCents: -paidCents }] : []),
  ];
  return { balanceCents: Math.max(sumOf(charges), 0), charges, accessToken: connection.accessToken };
}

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
    description: `${billedMonth(connection).name} rent`,
    recipientName: connection.brand.name,
  };
  return recordOf(Object.assign(payRent(exchange, request), details));
}

export const portalPaymentRoutes: Route[] = [
  apiRoute('GET', `${CONNECTION}/balance`, balance),
  apiRoute('POST', `${CONNECTION}/payments`, pay, payment),
];
