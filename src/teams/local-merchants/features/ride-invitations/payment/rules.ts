import type { WalletCreditCard } from '@core/features/wallet/types';
import { formatPoints } from '@core/services/format/amounts';
import { type Cents, formatCents } from '@core/services/format/money';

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

/** "1,100 pts + $8.88": what a ride costs the member once Zelk Cash is taken off. */
export function describeCharge(points: number, cardCents: Cents): string {
  if (points === 0) return formatCents(cardCents);
  const spent = `${formatPoints(points)} pts`;
  return cardCents > 0 ? `${spent} + ${formatCents(cardCents)}` : spent;
}
