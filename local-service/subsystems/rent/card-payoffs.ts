/** What the program's card is charged for rent, a bill or a mailed check, the default bank account pays off within a day. */
import { type World, worldAt } from '../../kit/world.ts';
import { booksOf, cardBalanceOf } from '../books/balances.ts';
import { charge, refund } from '../books/transactions.ts';
import { accountsOf } from '../wallet/accounts.ts';
import { chargedCentsOf, type RentPayment } from './ledger.ts';
import type { MailedCheck } from './mailed-checks.ts';

export interface CardCharge {
  /** The id of the payment or check. */
  paymentId: string;
  /** Seeded payments don't name theirs. */
  entryId?: string;
  cardId: number;
  cents: number;
  description: string;
  /** When the bank is asked to pay it off. */
  settlesAt: string;
}

export function cardChargeOf(payment: RentPayment): CardCharge | undefined {
  const { id: paymentId, entryId, method, description, settlesAt } = payment;
  if (method.moneyAccountType !== 'ZELK_CARD') return undefined;
  return { paymentId, entryId, cardId: Number(method.cardId), cents: chargedCentsOf(payment), description, settlesAt };
}

export function cardChargeOfCheck({ id, charge, bank, shippingCents, description }: MailedCheck) {
  if (!charge) return undefined;
  const { entryId, methodCents, settlesAt } = charge;
  return { paymentId: id, entryId, cardId: bank.id, cents: methodCents + shippingCents, description, settlesAt };
}

export const defaultBankOf = (world: World, memberId: string) =>
  accountsOf(world, memberId).wallet.bankAccounts.find(({ defaultAccount }) => defaultAccount);

/** Never more than the card owes: the member may have paid it since. */
export const payoffCentsOf = (world: World, memberId: string, { cardId, cents }: CardCharge) =>
  Math.max(0, Math.min(cents, cardBalanceOf(world, memberId, cardId)));

export const describePayoff = ({ description }: CardCharge) => `Zelk Card payment for ${description}`;

/** Throws the bank's refusal. Without a default account, the charge stays on the card's bill. */
export function payOff(today: World, memberId: string, cardCharge: CardCharge) {
  const { cardId, entryId, settlesAt } = cardCharge;
  const world = worldAt(today, settlesAt);
  const bank = defaultBankOf(world, memberId);
  const cents = payoffCentsOf(world, memberId, cardCharge);
  if (!bank || cents === 0) return;
  charge(world, memberId, {
    description: describePayoff(cardCharge),
    category: 'PAYMENT',
    totalCents: cents,
    tenders: { bank: { id: bank.id, cents } },
    earn: { card: { id: cardId, cents } },
    paysOff: entryId,
  });
}

/** Gives back what has paid off a charge, to the bank or as points. */
export function returnPayoff(world: World, memberId: string, entryId: string | undefined) {
  if (entryId === undefined) return;
  const { entries } = booksOf(world, memberId);
  const isReturned = (id: string) => entries.some(({ refundOf }) => refundOf === id);
  const payoffs = entries.filter(({ id, paysOff }) => paysOff === entryId && !isReturned(id));
  for (const { id } of payoffs) refund(world, memberId, id);
}
