import { useGetZelkCashQuery } from '@core/features/checkout/requests';
import type { RootState } from '@core/features/store/slices';
import { hasZelkCardV2InWalletSelector } from '@core/features/wallet/selectors';
import { asCents, type Cents } from '@core/services/format/money';
import { useSelector } from 'react-redux';
import type { ZelkCashEligibility, ZelkCashQuestion } from './types';
import { ZelkCashUseCase } from './use-cases';

export interface ZelkCashInput {
  /** The amount due. */
  amount?: Cents;
  useCase?: ZelkCashUseCase;
  /** The card that pays the rest. */
  creditCardId?: number;
}

/** The question to the service; nothing when there is none to ask. */
export function zelkCashQuestion(
  { amount = 0 as Cents, useCase, creditCardId }: ZelkCashInput,
  hasZelkCardV2: boolean,
): ZelkCashQuestion | undefined {
  if (useCase === ZelkCashUseCase.BALANCE) return { useCase: ZelkCashUseCase.GENERIC };
  if (!useCase || !creditCardId) return undefined;
  const isAsked = useCase === ZelkCashUseCase.RENT ? hasZelkCardV2 : amount > 0;
  return isAsked ? { amountCents: amount, useCase, creditCardId } : undefined;
}

/**
 * Whether the answer to a purchase leaves open how much can be used. Cash that can't be used comes with a reason, a used
 * up limit or an empty balance.
 */
export const isAmountMissing = (answer: ZelkCashEligibility): boolean =>
  answer.eligibleToUseAmountCents === undefined &&
  (answer.zelkCashBalanceCents ?? 0) > 0 &&
  !(answer.ineligibilityReason || answer.alreadyUsedThisMonth || answer.periodLimitReached);

/** How much can be used, once an answer says so. */
export const readEligibleCash = (answer?: ZelkCashEligibility): Cents | undefined =>
  answer && !isAmountMissing(answer) ? asCents(answer.eligibleToUseAmountCents ?? 0) : undefined;

/** The member's Zelk Cash, and how much of it can go to this purchase now. */
export function useZelkCash(input: ZelkCashInput) {
  const hasZelkCardV2 = useSelector((state: RootState) => hasZelkCardV2InWalletSelector(state));
  const question = zelkCashQuestion(input, hasZelkCardV2);
  const isPurchase = question !== undefined && 'creditCardId' in question;
  const { currentData, isLoading, isFetching, isError, error, refetch } = useGetZelkCashQuery(
    question ?? { useCase: ZelkCashUseCase.GENERIC },
    // The balance also moves outside the app, as with a card at a merchant. A checkout rechecks its own amount.
    { skip: !question, refetchOnFocus: !isPurchase },
  );
  const answer = (question && currentData) || {};
  const eligibleCash = asCents(answer.eligibleToUseAmountCents ?? 0);
  // An answer may leave the balance out. What can be used is there at least.
  const balance = asCents(answer.zelkCashBalanceCents ?? eligibleCash);
  return {
    balance,
    eligibleCash,
    monthlyLimitAmount: asCents(answer.monthlyLimitAmountCents ?? 0),
    usableCash: asCents(Math.max(0, Math.min(input.amount ?? 0, eligibleCash))),
    hasBalance: balance > 0 && eligibleCash > 0,
    alreadyUsedThisMonth: answer.alreadyUsedThisMonth ?? false,
    periodLimitReached: answer.periodLimitReached ?? false,
    ineligibilityReason: answer.ineligibilityReason,
    /** How much can be used depends on the card that pays the rest. */
    needsCard: !input.creditCardId,
    /** Whether `usableCash` is what the service said, or there is nothing to ask it. */
    isKnown: !question || readEligibleCash(currentData) !== undefined,
    isLoading,
    isFetching,
    isError: isError || (isPurchase && currentData !== undefined && isAmountMissing(currentData)),
    error,
    refetch,
  };
}
