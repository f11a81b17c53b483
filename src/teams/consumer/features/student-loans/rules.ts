import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { getMiniumPointsForSelector } from '@core/features/points-to-cash/rules';
import { getAmountError } from '@core/features/points-to-cash/use-points-redemption';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';

interface LoanTerms {
  availablePoints: number;
  /** What the member owes, in dollars. */
  balance: number;
  /** The fewest points that pay off the loan. */
  payoffPoints?: number;
  /** What the points are worth; undefined until they are priced. */
  dollars?: number;
}

/** Why this many points can't go toward the loan. */
export function getLoanAmountError(points: number, { availablePoints, balance, payoffPoints, dollars }: LoanTerms) {
  const minimum = Math.min(getMiniumPointsForSelector(ConvertPointsUseCase.STUDENT_LOAN), payoffPoints ?? Infinity);
  const error = getAmountError(points, minimum, availablePoints);
  if (error) return error;
  // The last point may be worth more than what is left to pay, so the dollars decide only where the points aren't known.
  if (payoffPoints !== undefined) {
    return points > payoffPoints ? `${formatPoints(payoffPoints)} points pay off this loan.` : undefined;
  }
  return dollars !== undefined && dollars > balance ? `You owe only ${toCurrencyString(balance)}.` : undefined;
}
