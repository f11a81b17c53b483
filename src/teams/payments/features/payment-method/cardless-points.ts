import { calculateZelkCardlessPoints } from '@core/features/zelk-cash/points';

interface ZelkCashChoice {
  /** In cents. */
  zelkCashAmount?: number;
  isZelkCashEnabled?: boolean;
  /** The cash is known only on the day of the payment. */
  isScheduledPayment?: boolean;
}

const summary = (points: number, copy = `${points} Zelk Points`) => ({ points, pointsType: 'ZELK' as const, copy });

/** What the program's card earns on rent: the cash that pays its fee turns into points. */
export function getZelkCardlessPointsSummary({
  zelkCashAmount = 0,
  isZelkCashEnabled = false,
  isScheduledPayment = false,
}: ZelkCashChoice = {}) {
  if (isScheduledPayment) return isZelkCashEnabled ? summary(0, 'Up to 1X Zelk Points') : summary(0);
  return summary(Math.max(calculateZelkCardlessPoints(zelkCashAmount), 0));
}
