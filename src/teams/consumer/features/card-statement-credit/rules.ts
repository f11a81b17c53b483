/*
 * Holds the limits on redeeming points and the wording for refusals, as functions without state.
 * Eligibility and validatePoints work before a request, and the two error functions turn a refused
 * one into text. One of those serves the purchase sheet with a message, the other the statement
 * credit screen with a title as well.
 */
import { formatCardAmount } from '@core/features/zelk-card/format';
import { isPendingTransaction } from '@core/features/zelk-card/transactions';
import type { CardTransaction } from '@core/features/zelk-card/types';
import { TransactionStatusDto } from '@core/features/zelk-card/vocabulary';
import { getQueryError } from '@core/services/errors/readers';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { StatementCreditErrors } from '@core/services/errors/zelk-error-codes';

/** Also the least for a statement credit. */
export const MIN_TRANSACTION_COVER_POINTS = 1000;

/**
 * Pending purchases and amounts of zero or less, such as a refund of -20, are out even if the
 * service flags them as eligible. An authorized user's transaction may pass without benefits.
 * After that the service's flag decides, false included; status and dispute count only when the
 * flag is absent.
 */
export function isTransactionCoverWithPointsEligible(transaction: CardTransaction): boolean {
  const { benefitsEligible, pointsPaymentEligible, card, amount, status, isDisputed } = transaction;
  if (isPendingTransaction(transaction) || amount.amount <= 0) return false;
  if (!benefitsEligible && !card?.auTransaction) return false;
  // Points can't be taken back, and the dispute may undo the purchase.
  return pointsPaymentEligible ?? (status === TransactionStatusDto.SETTLED && !isDisputed);
}

interface PointsChoice {
  points: number;
  /** What they are worth, in dollars. */
  value: number;
  availablePoints: number;
  currentBalance: number;
}

/**
 * Returns the first problem found, or undefined if the points can be redeemed. The negative
 * balance has to be caught before the value is compared, or an overpaid card at -35 would be told
 * that its limit is below zero.
 */
export function validatePoints({ points, value, availablePoints, currentBalance }: PointsChoice): string | undefined {
  // The text spells out the minimum, so it has to change together with the constant.
  if (points < MIN_TRANSACTION_COVER_POINTS) return 'Minimum of 1,000 points required';
  if (points > availablePoints) return 'This amount is greater than your point balance';
  if (currentBalance < 0) return 'Your card has no balance to pay off';
  if (value > currentBalance)
    return `Your statement credit can't exeed your balance of ${formatCardAmount(currentBalance)}`;
  return undefined;
}

export function getCoverErrorMessage(error: ZelkErrorDetails): string {
  // This refusal has a remedy that the member can try, so it gets words of its own before the
  // general reading of the error.
  if (error.code === StatementCreditErrors.INVALID_PAYMENT_AMOUNT) {
    return 'Your statement credit cannot exceed your balance. Try again after refreshing your balance.';
  }
  return getQueryError(error, 'Something went wrong. Please try again.').message;
}

export function getStatementCreditError({ code, message, humanReadableMessage }: ZelkErrorDetails) {
  const title = "Couldn't apply statement credit";
  if (humanReadableMessage) return { title, message };
  // Of the codes handled here, this is the one that changes the title too. NO_CARD_FOUND changes
  // only the message, and other codes end at the general text below.
  if (code === StatementCreditErrors.INVALID_PAYMENT_AMOUNT) {
    return {
      title: 'Invalid payment amount',
      message:
        'Your statement credit cannot be higher than your balance. Try refreshing your balance and trying again.',
    };
  }
  if (code === StatementCreditErrors.NO_CARD_FOUND)
    return { title, message: 'There was a problem retrieving your card information. Please try again.' };
  return {
    title,
    message:
      'There was a problem applying the statement credit. Please try again, or contact support if the problem persists.',
  };
}
