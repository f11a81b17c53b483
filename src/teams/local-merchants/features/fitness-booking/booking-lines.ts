import type { FitnessBookingRecord } from '@core/features/fitness/types';
import { creditsContent } from '@core/features/loyalty-credits/texts';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';

/** What comes with a booked class, and what paid for it. */
export function listExtrasAndPayment({ addOns = [], payment }: Pick<FitnessBookingRecord, 'addOns' | 'payment'>) {
  const { cardCents, points = 0, creditCents = 0, zelkCashCents = 0, pointsEarned = 0 } = payment ?? {};
  const cents = (amount: number) => amount > 0 && formatCents(amount);
  const lines: [label: string, value: string | false][] = [
    [
      'Free extras',
      addOns.map(({ name = 'Extra', quantity }) => (quantity > 1 ? `${name} × ${quantity}` : name)).join(', '),
    ],
    ['Paid with points', points > 0 && `${formatNumber(points)} points`],
    [creditsContent[CreditCategory.Fitness].appliedCreditLabel, cents(creditCents)],
    ['Zelk Cash', cents(zelkCashCents)],
    ['Charged to your card', cardCents !== undefined && formatCents(cardCents)],
    ['You earn', pointsEarned > 0 && `${formatNumber(pointsEarned)} points`],
  ];
  return lines.flatMap(([label, value]) => (value ? [{ label, value }] : []));
}
