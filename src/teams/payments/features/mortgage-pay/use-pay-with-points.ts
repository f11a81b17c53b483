import { useLoyaltyUser } from '@core/features/loyalty/requests';
import {
  calculateAppliedCredit,
  convertCashToPoints,
  isTooSmallForPoints,
  MIN_POINTS_AMOUNT,
  mortgagePayWithPointsMessages,
  usePointConversion,
  validateCreditAmount,
  validatePointAmount,
} from '@core/features/mortgage/points';
import { useAppDispatch } from '@core/features/store/hooks';
import { asDollars } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useState } from 'react';

export type PointsChoice = ReturnType<typeof usePayWithPoints>;

/** A number that the member chose themselves, or as many as the principal and their balance take. */
export type WantedPoints = number | 'most';

/** Points toward the additional principal. `isReady` is false until their value is known and fits. */
export function usePayWithPoints(additionalPrincipal: number, isAllowed: boolean, first: WantedPoints = 0) {
  const dispatch = useAppDispatch();
  const { loyaltyUser, availablePoints: available, hasLoyaltyUserBasicError, refetch } = useLoyaltyUser();
  const isBalanceKnown = loyaltyUser !== undefined;
  const hasNoBalance = !isBalanceKnown && hasLoyaltyUserBasicError;
  const [isWanted, setWanted] = useState(first !== 0);
  const [chosen, setChosen] = useState(first === 'most' ? undefined : first || undefined);
  const wantedPoints: WantedPoints = isWanted ? (chosen ?? 'most') : 0;
  const notEnoughPts = isBalanceKnown && available < MIN_POINTS_AMOUNT;
  const isPossible = isAllowed && !isTooSmallForPoints(additionalPrincipal);
  // Chosen points that the member no longer has stay on, with an error: the method mustn't pay for them unasked.
  const enabled = isWanted && isPossible;

  const { answer: covering = 0, isAsking } = useLatestAnswer(
    enabled && chosen === undefined && { dollarAmount: asDollars(additionalPrincipal) },
    (question) => dispatch(convertCashToPoints(question)).unwrap(),
  );
  const limit = isBalanceKnown ? available : Number.POSITIVE_INFINITY;
  const entry = chosen ?? Math.max(MIN_POINTS_AMOUNT, Math.min(covering, limit));

  const entryCheck = validatePointAmount(entry, limit);
  const conversion = usePointConversion(enabled && !isAsking && entryCheck.isValid ? entry : 0);
  const creditCheck = validateCreditAmount(conversion.ptCashValue, additionalPrincipal, 'Points value');
  const failure = conversion.hasFailed ? 'We couldn’t get the value of your points.' : undefined;
  const errorMessage = enabled ? (entryCheck.errorMessage ?? failure ?? creditCheck.errorMessage) : undefined;
  const retryValue = conversion.hasFailed ? conversion.retry : undefined;
  const cashValue = errorMessage ? 0 : calculateAppliedCredit(additionalPrincipal, conversion.ptCashValue);

  function toggle(isOn: boolean) {
    setWanted(isOn);
    setChosen(undefined);
  }

  const messages = mortgagePayWithPointsMessages({
    loading: !isBalanceKnown && !hasNoBalance,
    additionalPrincipalAmount: additionalPrincipal,
    notEnoughPts,
    enabled: enabled && !errorMessage,
    payWithPointsCashValue: cashValue,
    loadingCashValue: isAsking || conversion.loading,
  });

  return {
    ...messages,
    description: isAllowed ? messages.description : 'Not available on the selected date',
    isWanted,
    wantedPoints,
    balanceError: hasNoBalance ? 'We couldn’t load your points.' : undefined,
    availableText: isBalanceKnown ? `${formatNumber(available)} points available` : '',
    enabled,
    canToggle: enabled || (isBalanceKnown && isPossible && !notEnoughPts),
    toggle,
    entry,
    setEntry: setChosen,
    errorMessage,
    retry: hasNoBalance ? refetch : retryValue,
    /** Asks again what they are worth. */
    revalue: conversion.retry,
    points: enabled ? Math.floor(entry) : 0,
    cashValue,
    isReady: !enabled || (isBalanceKnown && !errorMessage && cashValue > 0),
  };
}
