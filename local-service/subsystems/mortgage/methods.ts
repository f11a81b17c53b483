import { calculateZelkCardlessPoints } from '@core/features/zelk-cash/points';
import { decline } from '../../kit/answer.ts';
import type { World } from '../../kit/world.ts';
import { type FeeRule, feeCentsOf, kindOfCard, ruleFor } from '../rent/fees.ts';
import { accountsOf } from '../wallet/accounts.ts';
import type { Method } from './loan.ts';

export const FEE_RULES: FeeRule[] = [
  { paymentMethod: 'ACH', paymentMethodReadable: 'Bank account', chargeType: 'FIXED_AMOUNT', feeValue: 0 },
  {
    paymentMethod: 'THIRD_PARTY_DEBIT_CARD',
    paymentMethodReadable: 'Debit card',
    chargeType: 'FIXED_AMOUNT',
    feeValue: 4.95,
  },
  {
    paymentMethod: 'THIRD_PARTY_CREDIT_CARD',
    paymentMethodReadable: 'Credit card',
    chargeType: 'PERCENTAGE',
    feeValue: 3,
    minimumFeeValue: 1,
  },
];

export const processingCentsOf = ({ kind }: Method, cents: number) => feeCentsOf(ruleFor(FEE_RULES, kind), cents);

/** The wallet item behind a payment account id, if the servicer takes it. */
export function findMethod(world: World, memberId: string, accountId: string): Method & { walletId: number } {
  const { bankAccounts, creditCards } = accountsOf(world, memberId).wallet;
  const bank = bankAccounts.find((account) => account.accountId === accountId);
  if (bank) {
    if (bank.verificationStatus !== 'VERIFIED') {
      throw decline('BANK_ACCOUNT_NOT_VERIFIED', 'Verify this bank account before you pay with it.');
    }
    return { accountId, kind: 'ACH', lastFour: bank.achAccount, walletId: bank.id };
  }
  const card = creditCards.find(({ uuid }) => uuid === accountId);
  if (!card) throw decline('PAYMENT_METHOD_NOT_FOUND', 'This payment method is no longer in your wallet.', 404);
  const isDebit = card.thirdPartyCardType === 'DEBIT_CARD';
  const isAccepted =
    card.isZelkCard || isDebit || card.brand === 'MASTERCARD' || card.thirdPartyCardType === 'CHARGE_CARD';
  if (card.thirdPartyCardType === 'DISABLED') {
    throw decline('PAYMENT_METHOD_NOT_ACCEPTED', 'This card can’t be used for payments.');
  }
  if (!isAccepted) throw decline('PAYMENT_METHOD_NOT_ACCEPTED', 'UWM accepts only Mastercard credit cards.');
  const kind = card.isZelkCard || isDebit ? kindOfCard(card) : 'THIRD_PARTY_CREDIT_CARD';
  const earnsNothing = kind === 'THIRD_PARTY_CREDIT_CARD' && card.brand !== 'MASTERCARD';
  return { accountId, kind, lastFour: card.cardNumberLastFour, walletId: card.id, earnsNothing };
}

/** `cents` is what the method pays before its fee. The Zelk Card earns only on what Zelk Cash unlocks. */
export function pointsEarnedOf({ kind, earnsNothing }: Method, cents: number, zelkCashCents: number) {
  if (kind === 'ZELK_MASTERCARD') return calculateZelkCardlessPoints(zelkCashCents);
  if (cents <= 0 || earnsNothing) return 0;
  if (kind === 'THIRD_PARTY_CREDIT_CARD') return Math.floor(cents / 200);
  return kind === 'ACH' ? 100 : 250;
}
