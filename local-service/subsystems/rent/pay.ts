import { randomUUID } from 'node:crypto';
import type { RentPaymentRequest } from '@core/features/pay-rent/types';
import type { PaymentMethodDetails } from '@core/features/payment-history/types';
import { calculateZelkCardlessPoints } from '@core/features/zelk-cash/points';
import { formatCents, toCents } from '@core/services/format/money';
import { decline } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { charge } from '../books/transactions.ts';
import type { Amounts } from '../books/types.ts';
import { centsOfPoints } from '../loyalty/rates.ts';
import { homeOf, homesOf } from '../residence/homes.ts';
import { withHome } from '../residence/switch-home.ts';
import { type Accounts, accountsOf } from '../wallet/accounts.ts';
import { factsOf } from '../wallet/records.ts';
import { venmoBackupAccount, venmoBalanceCents } from '../wallet/venmo-funds.ts';
import { eligibilityOf } from '../zelk-cash/rules.ts';
import { feeCentsOf, kindOfCard, ruleFor } from './fees.ts';
import { chargedCentsOf, dueOf, type Funding, openCharges, paymentsIn, type RentPayment } from './ledger.ts';
import { settle, settlesAfter, watchPending } from './settle.ts';
import { type RentAccount, rentOf } from './world.ts';

export interface Payer {
  world: World;
  memberId: string;
  now(): Date;
}

const MIN_PAYMENT_CENTS = 1_00;
export const MAX_PAYMENT_CENTS = 100_000_00;
/** Points for a bank or debit card payment of any amount. */
const FLAT_POINTS = 250;
/** Zelk Cash covers at most this fraction of a payment. */
const MAX_ZELK_CASH_SHARE = 0.03;

const homeNotConnected = () => decline('UNIT_NOT_CONNECTED', 'This home isn’t connected to your account.', 404);

export function accountToPay({ world, memberId, now }: Payer, unitUuid?: string): RentAccount {
  const home = homeOf(world, memberId);
  const account = rentOf(world, memberId, now());
  if (!home || !account || (unitUuid && unitUuid !== home.uuid)) {
    throw homeNotConnected();
  }
  return account;
}

/** Runs `work` for the home that the member reviewed, whichever is selected by now. */
export function atReviewedHome<Result extends object>(
  { world, memberId }: Payer,
  unitUuid: string,
  work: () => Result,
) {
  const result = withHome(world, memberId, unitUuid, work);
  if (!result) throw homeNotConnected();
  return result;
}

export function validateAmount(payer: Payer, account: RentAccount, cents: number) {
  const home = homeOf(payer.world, payer.memberId);
  const due = dueOf(account);
  if (home?.residentPaymentBlockedMessage) throw decline('PAYMENTS_BLOCKED', home.residentPaymentBlockedMessage);
  if (cents < MIN_PAYMENT_CENTS) throw decline('AMOUNT_BELOW_MINIMUM', 'Payments must be at least $1');
  if (cents < account.minimumCents) {
    throw decline('AMOUNT_BELOW_MINIMUM', `Your property’s minimum payment is ${formatCents(account.minimumCents)}.`);
  }
  if (cents > MAX_PAYMENT_CENTS) throw decline('AMOUNT_ABOVE_MAXIMUM', 'Payments cannot be greater than $100,000');
  if (home?.overPaymentAllowed === false && cents > due) {
    throw decline('OVERPAYMENT_NOT_ALLOWED', 'This property does not allow overpayments');
  }
  if (home?.underPaymentAllowed === false && cents < due) {
    throw decline('UNDERPAYMENT_NOT_ALLOWED', 'This property does not allow underpayments');
  }
}

interface Method {
  kind: string;
  details: PaymentMethodDetails;
  flow: string;
  bankAccountId?: number;
  /** With an airline, in place of points. */
  earnsMiles?: boolean;
}

function findVenmo(payer: Payer, account: RentAccount): Method {
  if (!account.accepts.includes('VENMO'))
    throw decline('PAYMENT_METHOD_NOT_ACCEPTED', 'Your property does not accept Venmo.');
  if (!factsOf(payer).venmo) throw decline('VENMO_NOT_LINKED', 'Link your Venmo account before you pay with it.');
  return { kind: 'VENMO', flow: 'IN_NETWORK_VENMO', details: { moneyAccountType: 'VENMO', name: 'Venmo' } };
}

function findMethod({ wallet }: Accounts, account: RentAccount, body: RentPaymentRequest): Method {
  if (body.creditCardId !== undefined) {
    const card = wallet.creditCards.find(({ id }) => id === Number(body.creditCardId));
    if (!card) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This card is no longer in your wallet.', 404);
    const kind = kindOfCard(card);
    const isAccepted = card.isZelkCard || account.accepts.some((method) => method === kind);
    if (!isAccepted || card.thirdPartyCardType === 'DISABLED') {
      throw decline('PAYMENT_METHOD_NOT_ACCEPTED', 'Your property does not accept this card.');
    }
    if (card.thirdPartyCardType === 'HSA_OR_FSA_DEBIT_CARD') {
      throw decline('PAYMENT_METHOD_NOT_ACCEPTED', 'HSA and FSA cards can’t pay for housing.');
    }
    const { id, cardNumberLastFour: lastFour } = card;
    return {
      kind,
      earnsMiles: card.cardProduct === 'UNITED_CARD',
      flow: card.isZelkCard ? 'IN_NETWORK_CARDLESS' : 'IN_NETWORK_THIRD_PARTY_CARD',
      details: card.isZelkCard
        ? { moneyAccountType: 'ZELK_CARD', name: card.alias, lastFour, cardId: id }
        : {
            moneyAccountType: 'THIRD_PARTY_CARD',
            name: card.alias ?? card.brand,
            cardType: kind === 'THIRD_PARTY_CREDIT_CARD' ? 'credit_card' : 'debit_card',
            lastFour,
            cardId: id,
          },
    };
  }
  const bank = wallet.bankAccounts.find(({ id }) => id === Number(body.accountId));
  if (!bank) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This bank account is no longer in your wallet.', 404);
  if (bank.verificationStatus !== 'VERIFIED') {
    throw decline('BANK_ACCOUNT_NOT_VERIFIED', 'Verify this bank account before you pay with it.');
  }
  return {
    kind: 'ACH',
    flow: 'IN_NETWORK_ACH',
    details: { moneyAccountType: 'BANK_ACCOUNT', name: bank.name, lastFour: bank.achAccount },
    bankAccountId: bank.id,
  };
}

const MIN_POINTS = 1000;

/** A member who is short of the points set for each payment pays with those they have; the method covers the rest. */
export function usablePoints(world: World, { memberId, points }: { memberId: string; points: number }, cents: number) {
  const covering = Math.floor((cents * MIN_POINTS) / centsOfPoints(MIN_POINTS, 'RENT_CREDIT'));
  const usable = Math.min(points, balancesOf(world, memberId).points, covering);
  return usable < MIN_POINTS ? 0 : usable;
}

/** Applies points, then rent credit, then Zelk Cash; the payment method covers the remainder. */
export function splitFunding({ world, memberId }: Payer, body: Omit<RentPaymentRequest, 'requestId'>): Funding {
  const balances = balancesOf(world, memberId);
  const points = body.pointAmount ?? 0;
  const pointsCents = centsOfPoints(points, 'RENT_CREDIT');
  const amountCents = toCents(body.amount);
  if (points > balances.points) {
    throw decline('INSUFFICIENT_POINTS', 'You don’t have enough points.');
  }
  if (pointsCents > amountCents) throw decline('POINTS_EXCEED_PAYMENT', 'This exceeds the value of your rent payment');
  const credit = body.useRentCredit === false ? 0 : balances.rentCreditCents;
  const creditCents = Math.min(credit, amountCents - pointsCents);
  const remainingCents = amountCents - pointsCents - creditCents;
  const { eligibleToUseAmountCents = 0 } = eligibilityOf(world, memberId, {
    useCase: 'RENT',
    amountCents: Math.round(amountCents * MAX_ZELK_CASH_SHARE),
    creditCardId: Number(body.creditCardId),
  });
  const cashCents = body.useZelkCash ? Math.min(eligibleToUseAmountCents, remainingCents) : 0;
  return { pointsCents, creditCents, cashCents, methodCents: remainingCents - cashCents };
}

export function pointsEarned(kind: string, { cashCents, methodCents }: Funding): number {
  if (kind === 'ZELK_MASTERCARD') return calculateZelkCardlessPoints(cashCents);
  if (kind === 'THIRD_PARTY_CREDIT_CARD') return Math.floor(methodCents / 200);
  return methodCents > 0 ? FLAT_POINTS : 0;
}

/** Names the oldest month that isn't paid, else the latest: the charge "Rent, January" is for "January rent". */
export function paymentDescription(account: RentAccount): string {
  const months = account.charges.filter(({ description }) => description.startsWith('Rent, '));
  const [oldest] = openCharges(account, paymentsIn(account, 'PENDING'));
  const month = months.find(({ date }) => date === oldest?.date) ?? months.at(-1);
  return month?.description.replace(/^Rent, (.*)$/, '$1 rent') ?? 'Rent';
}

/** Venmo pays from its balance, or else debits the backup bank account: whichever of the two the member reviewed. */
function drawOnVenmo(payer: Payer, cents: number, reviewedSource?: string): Amounts {
  const isFromBalance = cents <= venmoBalanceCents(payer);
  if (isFromBalance !== (reviewedSource === 'VENMO_BALANCE')) {
    const change = isFromBalance ? 'now covers' : 'no longer covers';
    const message = `Your Venmo balance ${change} this payment. Review it and try again.`;
    throw decline('FUNDING_SOURCE_CHANGED', message, 409);
  }
  if (isFromBalance) return { venmoCents: cents };
  const backup = venmoBackupAccount(payer);
  if (!backup) throw decline('INSUFFICIENT_FUNDS', 'Your Venmo balance doesn’t cover this payment.', 402);
  return { bank: { id: backup.id, cents } };
}

function chargeRent(payer: Payer, payment: RentPayment, venmoFundingSource?: string) {
  const { world, memberId } = payer;
  const { description, amountCents, feeCents, funding, bankAccountId, method } = payment;
  const cents = chargedCentsOf(payment);
  const fromWallet = bankAccountId
    ? { bank: { id: bankAccountId, cents } }
    : { card: { id: Number(method.cardId), cents } };
  const fromMethod = method.moneyAccountType === 'VENMO' ? drawOnVenmo(payer, cents, venmoFundingSource) : fromWallet;
  const hasOtherHomes = homesOf(world, memberId).connected.length > 1;
  return charge(world, memberId, {
    // The same month's rent of two homes would look like one that was charged twice.
    description: hasOtherHomes ? `${description}, ${homeOf(world, memberId)?.lineOne}` : description,
    category: 'RENT',
    useCase: 'RENT',
    totalCents: amountCents + feeCents,
    tenders: {
      points: payment.pointsUsed,
      rentCreditCents: funding.creditCents,
      zelkCashCents: funding.cashCents,
      ...fromMethod,
    },
    earn: { points: payment.pointsEarned },
    postsAt: payment.settlesAt,
  });
}

interface OutsidePayment extends Pick<RentPayment, 'requestId' | 'amountCents' | 'method' | 'flow'> {
  isBank: boolean;
}

/** Books a payment whose money comes from outside the member's wallet, so their books have no entry for it. */
export function bookOutsidePayment(
  { world, now }: Payer,
  account: RentAccount,
  { isBank, ...payment }: OutsidePayment,
): RentPayment {
  const { amountCents } = payment;
  const booked: RentPayment = {
    ...payment,
    id: randomUUID(),
    description: paymentDescription(account),
    feeCents: 0,
    funding: { pointsCents: 0, creditCents: 0, cashCents: 0, methodCents: amountCents },
    pointsUsed: 0,
    pointsEarned: 0,
    madeAt: now().toISOString(),
    settlesAt: new Date(now().getTime() + settlesAfter(world, isBank)).toISOString(),
    status: 'PENDING',
  };
  account.payments.unshift(booked);
  watchPending(world, now);
  return booked;
}

/**
 * Validates and books a payment, once per `requestId`. Nothing is charged unless every check passes. `details` say what is
 * paid otherwise than to the property itself.
 */
export function payRent(
  payer: Payer,
  body: RentPaymentRequest,
  details?: Pick<RentPayment, 'description' | 'flow' | 'recipientName'>,
): RentPayment {
  const { world, memberId } = payer;
  const now = payer.now();
  settle(world, now);
  const account = accountToPay(payer, body.desiredUnitUuid);
  const existing = account.payments.find(({ requestId }) => requestId === body.requestId);
  if (existing) return existing;

  const accounts = accountsOf(world, memberId);
  const amountCents = toCents(body.amount);
  validateAmount(payer, account, amountCents);
  const method = body.venmoFundingSource ? findVenmo(payer, account) : findMethod(accounts, account, body);
  const isDuplicate = paymentsIn(account, 'PENDING').some((payment) => payment.amountCents === amountCents);
  if (isDuplicate && !body.forcePaymentInitiation) {
    throw decline(
      'PENDING_PAYMENT_EXISTS',
      `A payment of ${formatCents(amountCents)} is already on its way. Would you still like to make this additional payment?`,
      409,
    );
  }
  const funding = splitFunding(payer, body);
  const feeCents = feeCentsOf(ruleFor(account.fees, method.kind), funding.methodCents);
  const { bankAccountId } = method;

  const payment: RentPayment = {
    id: randomUUID(),
    requestId: body.requestId,
    description: paymentDescription(account),
    amountCents,
    feeCents,
    funding,
    pointsUsed: body.pointAmount ?? 0,
    pointsEarned: method.earnsMiles ? 0 : pointsEarned(method.kind, funding),
    bankAccountId,
    method: method.details,
    flow: method.flow,
    madeAt: now.toISOString(),
    settlesAt: new Date(now.getTime() + settlesAfter(world, Boolean(bankAccountId))).toISOString(),
    status: 'PENDING',
    ...details,
  };
  payment.entryId = chargeRent(payer, payment, body.venmoFundingSource).id;
  account.payments.unshift(payment);
  settle(world, now);
  watchPending(world, payer.now);
  return payment;
}
