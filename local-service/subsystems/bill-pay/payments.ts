import { randomUUID } from 'node:crypto';
import type { PaymentMethodDetails } from '@core/features/payment-history/types';
import { formatCents } from '@core/services/format/money';
import { decline, refuse } from '../../kit/answer.ts';
import type { Exchange } from '../../kit/types.ts';
import { charge } from '../books/transactions.ts';
import { kindOfCard } from '../rent/fees.ts';
import { paymentsIn, type RentPayment } from '../rent/ledger.ts';
import { isCheckOnItsWay } from '../rent/mailed-checks.ts';
import { trackedOf } from '../rent/past-payments.ts';
import { MAX_PAYMENT_CENTS, type Payer, pointsEarned, splitFunding } from '../rent/pay.ts';
import { settle, settlesAfter, watchPending } from '../rent/settle.ts';
import { openRentAccount, rent, rentOf } from '../rent/world.ts';
import { accountsOf } from '../wallet/accounts.ts';

/** The parts of a payment that every way to pay has. */
export interface BillPayment {
  requestId: string;
  description: string;
  /** Rent by default, which association dues count as, too. */
  category?: 'MORTGAGE';
  amountCents: number;
  /** A wallet id, a card's `uuid` or a bank account's `accountId`. Without one, `bankAccountId` pays. */
  cardId?: string | number;
  bankAccountId?: string | number;
  points?: number;
  useCredit: boolean;
  useZelkCash: boolean;
}

/** A home outside the network has no charges; its ledger only follows payments until they arrive. */
export function ledgerOf({ world, memberId, now }: Payer) {
  const account = rentOf(world, memberId, now()) ?? openRentAccount(now());
  rent(world)[memberId] = account;
  return account;
}

const isNamedBy =
  (wanted?: string | number) =>
  ({ id, uuid, accountId }: { id: number; uuid?: string; accountId?: string | number }) =>
    wanted !== undefined && [id, uuid, accountId].some((known) => String(known) === String(wanted));

export function findZelkCard({ world, memberId }: Payer, cardId?: string | number) {
  const card = accountsOf(world, memberId).wallet.creditCards.find(isNamedBy(cardId));
  if (!card?.isZelkCard) throw decline('PAYMENT_METHOD_NOT_ACCEPTED', 'This payment needs a Zelk Card.');
  return card;
}

function findMethod(payer: Payer, { cardId, bankAccountId }: BillPayment) {
  if (cardId !== undefined) {
    const card = findZelkCard(payer, cardId);
    const { id, alias: name, cardNumberLastFour: lastFour } = card;
    const details: PaymentMethodDetails = { moneyAccountType: 'ZELK_CARD', name, lastFour, cardId: id };
    return { id, tender: 'card', kind: kindOfCard(card), details } as const;
  }
  const bank = accountsOf(payer.world, payer.memberId).wallet.bankAccounts.find(isNamedBy(bankAccountId));
  if (!bank) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This bank account is no longer in your wallet.', 404);
  const details: PaymentMethodDetails = {
    moneyAccountType: 'BANK_ACCOUNT',
    name: bank.name,
    lastFour: bank.achAccount,
  };
  return { id: bank.id, tender: 'bank', kind: 'ACH', details } as const;
}

/** Takes the money from the member's books, or refuses and takes nothing. */
export function chargeBillPayment(payer: Payer, payment: BillPayment, feeCents = 0) {
  const { world, memberId, now } = payer;
  const { description, category = 'RENT', amountCents, points = 0, useCredit, useZelkCash } = payment;
  if (amountCents < 1_00) throw decline('AMOUNT_BELOW_MINIMUM', 'Payments must be at least $1');
  if (amountCents > MAX_PAYMENT_CENTS)
    throw decline('AMOUNT_ABOVE_MAXIMUM', 'Payments cannot be greater than $100,000');
  const method = findMethod(payer, payment);
  const funding = splitFunding(payer, {
    amount: amountCents / 100,
    creditCardId: method.tender === 'card' ? method.id : undefined,
    pointAmount: points,
    useRentCredit: useCredit ? undefined : false,
    useZelkCash,
  });
  const earned = pointsEarned(method.kind, funding);
  const settlesAt = new Date(now().getTime() + settlesAfter(world, method.tender === 'bank')).toISOString();
  const entry = charge(world, memberId, {
    description,
    category,
    useCase: 'RENT',
    totalCents: amountCents + feeCents,
    tenders: {
      points,
      rentCreditCents: funding.creditCents,
      zelkCashCents: funding.cashCents,
      [method.tender]: { id: method.id, cents: funding.methodCents + feeCents },
    },
    earn: { points: earned },
    postsAt: settlesAt,
  });
  return { entryId: entry.id, method, funding, pointsEarned: earned, settlesAt };
}

/** Asks before the same amount is sent for a home again, whichever way either payment takes. */
export function refuseRepeat(payer: Payer, amountCents: number) {
  const isLike = (other: { amountCents: number }) => other.amountCents === amountCents;
  const check = trackedOf(payer.world, payer.memberId).checks.some(
    (sent) => isLike(sent) && isCheckOnItsWay(sent, payer.now()),
  );
  const payment = paymentsIn(ledgerOf(payer), 'PENDING').find(isLike);
  if (!check && !payment) return;
  const amount = formatCents(amountCents);
  const recipient = payment?.recipientName ? ` to ${payment.recipientName}` : '';
  const like = check ? `A check for ${amount}` : `A payment of ${amount}${recipient}`;
  const question = 'Would you still like to make this additional payment?';
  throw decline('PENDING_PAYMENT_EXISTS', `${like} is already on its way. ${question}`, 409);
}

interface ElectronicPayment extends BillPayment, Pick<RentPayment, 'flow' | 'recipientName' | 'isAutoPay'> {
  /** The member knows of a like payment, or none counts: autopay pays what was agreed. */
  forcePaymentInitiation?: boolean;
}

/** Books a payment that is sent electronically, once per `requestId`. */
export function sendBillPayment(payer: Payer, payment: ElectronicPayment): RentPayment {
  const { requestId, description, amountCents, flow, recipientName, isAutoPay } = payment;
  settle(payer.world, payer.now());
  const ledger = ledgerOf(payer);
  const { payments } = ledger;
  const existing = payments.find((known) => known.requestId === requestId);
  if (existing) return existing;
  if (!payment.forcePaymentInitiation) refuseRepeat(payer, amountCents);

  const { method, ...charged } = chargeBillPayment(payer, payment);
  const sent: RentPayment = {
    ...charged,
    id: randomUUID(),
    requestId,
    description,
    amountCents,
    flow,
    recipientName,
    isAutoPay,
    feeCents: 0,
    pointsUsed: 0,
    bankAccountId: method.tender === 'bank' ? method.id : undefined,
    method: method.details,
    madeAt: payer.now().toISOString(),
    status: 'PENDING',
  };
  payments.unshift(sent);
  settle(payer.world, payer.now());
  watchPending(payer.world, payer.now);
  return sent;
}

export function idempotencyKeyOf({ headers }: Exchange): string {
  const key = headers['idempotency-key'];
  if (!key) throw refuse({ status: 400, code: 'IDEMPOTENCY_KEY_REQUIRED' });
  return key;
}
