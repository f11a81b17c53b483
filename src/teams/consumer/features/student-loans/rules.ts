import type { LiabilityAccount } from '@core/features/liabilities/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { getMiniumPointsForSelector } from '@core/features/points-to-cash/rules';
import { getAmountError, type PricedPoints } from '@core/features/points-to-cash/use-points-redemption';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';

export const STUDENT_LOAN_TYPES = ['student_loans'];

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

/** Why a loan, as it is by now, can't take the payment that the member agreed to. */
export function describeLoanChange({ points, dollars }: PricedPoints, loan?: LiabilityAccount): string | undefined {
  if (!loan?.paymentsSupported || loan.isPending || !loan.balanceCents) {
    return 'This loan can’t take a payment with points right now.';
  }
  const balance = loan.balanceCents / 100;
  // The last point may be worth more than what is left to pay.
  const isTooMuch = (dollars * (points - 1)) / points >= balance;
  return isTooMuch ? `You now owe only ${toCurrencyString(balance)} on this loan.` : undefined;
}
