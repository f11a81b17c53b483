import type { WalletCreditCard } from '@core/features/wallet/types';
import type { Cents } from '@core/services/format/money';

/** What can pay for a part of the ride. The card pays the rest. */
export const PaymentMethod = { POINTS: 'points', ZELK_CASH: 'zelkCash' } as const;
export type PaymentMethod = (typeof PaymentMethod)[keyof typeof PaymentMethod];

export interface CardCharge {
  /** Empty without a card. */
  cardUuid: string;
  isZelkCard: boolean;
  amountCents: Cents;
}

interface Breakdown {
  ready: boolean;
  totalRemainingCents: Cents;
}

/** Empty until the amounts of the other methods are known. */
export function toCardCharge(
  { ready, totalRemainingCents }: Breakdown,
  card?: Pick<WalletCreditCard, 'uuid' | 'isZelkCard'> | null,
): CardCharge | Record<string, never> {
  if (!ready) return {};
  return {
    cardUuid: card?.uuid ?? '',
    isZelkCard: card?.isZelkCard ?? false,
    amountCents: totalRemainingCents,
  };
}
