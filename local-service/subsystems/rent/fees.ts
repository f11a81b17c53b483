import type { FeeSchedule, FeeScheduleItem } from '@core/features/payment-fees/types';
import type { Wallet, WalletCreditCard } from '@core/features/wallet/types';
import { toCents } from '@core/services/format/money';

export type FeeRule = Pick<
  FeeScheduleItem,
  'paymentMethod' | 'paymentMethodReadable' | 'chargeType' | 'feeValue' | 'minimumFeeValue' | 'feeSource'
>;

/** What the program's own card would cost if the program did not pay it. */
const WAIVED_RATE = 0.03;

export function feeCentsOf(rule: FeeRule | undefined, cents: number): number {
  if (!rule || cents <= 0) return 0;
  if (rule.chargeType === 'FIXED_AMOUNT') return toCents(rule.feeValue);
  return Math.max(Math.round((cents * rule.feeValue) / 100), toCents(rule.minimumFeeValue ?? 0));
}

export function kindOfCard({ isZelkCard, thirdPartyCardType }: WalletCreditCard): string {
  if (isZelkCard) return 'ZELK_MASTERCARD';
  return thirdPartyCardType === 'CREDIT_CARD' ? 'THIRD_PARTY_CREDIT_CARD' : 'THIRD_PARTY_DEBIT_CARD';
}

export const ruleFor = (rules: FeeRule[], kind: string) => rules.find(({ paymentMethod }) => paymentMethod === kind);

function priced(rule: FeeRule, cents: number): FeeScheduleItem {
  const net = feeCentsOf(rule, cents) / 100;
  const isWaived = rule.paymentMethod === 'ZELK_MASTERCARD';
  return { ...rule, netFeeAmount: net, grossFeeAmount: isWaived ? Math.round(cents * WAIVED_RATE) / 100 : net };
}

/** A bank account's entry states its fee without the rule behind it. */
const statedOnly = ({ bankAccountId, netFeeAmount, grossFeeAmount }: FeeScheduleItem) =>
  ({ bankAccountId, netFeeAmount, grossFeeAmount }) as FeeScheduleItem;

/** The rules of a property, and what each of the member's own accounts costs for the amount. */
export function feeScheduleFor(rules: FeeRule[], wallet: Wallet, cents: number): FeeSchedule {
  const forKind = (kind: string, ids: Partial<FeeScheduleItem>) => {
    const rule = ruleFor(rules, kind);
    return rule ? [{ ...priced(rule, cents), ...ids }] : [];
  };
  return {
    feeSchedule: rules.map((rule) => priced(rule, cents)),
    walletFeeSchedule: [
      ...wallet.bankAccounts.flatMap(({ id }) => forKind('ACH', { bankAccountId: id }).map(statedOnly)),
      ...wallet.creditCards.flatMap((card) => forKind(kindOfCard(card), { cardId: card.id, cardUuid: card.uuid })),
    ],
  };
}
