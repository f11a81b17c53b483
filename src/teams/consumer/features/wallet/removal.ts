import { summarizeScheduledPayment } from '@core/features/payment-schedule/rules';
import type { ScheduledPayment } from '@core/features/payment-schedule/types';

const listOf = (payments: ScheduledPayment[]) =>
  payments.map((payment) => `• ${summarizeScheduledPayment(payment)}`).join('\n');

/** Names what a bank account or card still pays for, under the question whether to remove it. */
export function withWhatItPays(question: string, payments: ScheduledPayment[]): string {
  const made = payments.filter(({ isAlreadyMade }) => isAlreadyMade);
  const later = payments.filter(({ isAlreadyMade, isOutside }) => !isAlreadyMade && !isOutside);
  // A hotel or a gym charges what it was given, which can't be changed here.
  const outside = payments.filter(({ isOutside }) => isOutside);
  return [
    question,
    later.length > 0 &&
      `It still pays for:\n${listOf(later)}\n\nThese payments will fail until you choose another way to pay.`,
    outside.length > 0 &&
      `Others will charge it for:\n${listOf(outside)}\n\nGive them another way to pay, or these payments will fail.`,
    made.length > 0 &&
      `It’s still needed for what you’ve already paid:\n${listOf(made)}\n\nIf you remove it now, your bank may return these payments, and you’d owe a return fee.`,
  ]
    .filter(Boolean)
    .join('\n\n');
}

interface Situation {
  /** What the account pays for. */
  payments: Pick<ScheduledPayment, 'isAutopay'>[];
  /** The member holds the program's card. */
  isCardholder: boolean;
  accountCount: number;
  isDefault: boolean;
}

export type RemovalObstacle = 'autopay' | 'default';

/** What keeps a bank account in the wallet. A cardholder's autopay has the card to fall back on. */
export function obstacleToRemoval(situation: Situation): RemovalObstacle | undefined {
  const { payments, isCardholder, accountCount, isDefault } = situation;
  const isAutopayOn = payments.some(({ isAutopay }) => isAutopay);
  if (isAutopayOn && !isCardholder && accountCount <= 1) return 'autopay';
  // Of two accounts the one that stays becomes the default.
  return isDefault && accountCount > 2 ? 'default' : undefined;
}

export const OBSTACLE_ALERTS: Record<RemovalObstacle, { title: string; message: string }> = {
  autopay: {
    title: 'This account is being used for Autopay',
    message:
      'In order to remove this account, first turn off Autopay, or set another bank account as your default account.',
  },
  default: {
    title: 'This is your default account.',
    message: 'To unlink this account, you must select another account as your default.',
  },
};
