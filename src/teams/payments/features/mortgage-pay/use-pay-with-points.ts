import { useAvailablePoints } from '@core/features/loyalty/requests';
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
import { useState } from 'react';

export type PointsChoice = ReturnType<typeof usePayWithPoints>;

/** Points toward the additional principal. `isReady` is false until their value is known and fits. */
export function usePayWithPoints(additionalPrincipal: number, isAllowed: boolean, initialPoints = 0) {
  const dispatch = useAppDispatch();
  const available = useAvailablePoints();
  const [isWanted, setWanted] = useState(initialPoints > 0);
  const [entry, setEntry] = useState(initialPoints);
  const notEnoughPts = (available ?? 0) < MIN_POINTS_AMOUNT;
  const canEnable = isAllowed && !notEnoughPts && !isTooSmallForPoints(additionalPrincipal);
  const enabled = isWanted && canEnable;

  const entryCheck = validatePointAmount(entry, available ?? 0);
  const conversion = usePointConversion(enabled && entryCheck.isValid ? entry : 0);
  const creditCheck = validateCreditAmount(conversion.ptCashValue, additionalPrincipal, 'Points value');
  const failure = conversion.hasFailed ? 'We couldn’t get the value of your points.' : undefined;
  const errorMessage = enabled ? (entryCheck.errorMessage ?? failure ?? creditCheck.errorMessage) : undefined;
  const cashValue = errorMessage ? 0 : calculateAppliedCredit(additionalPrincipal, conversion.ptCashValue);

  /** Starts at the minimum, then offers as many points as the principal takes unless the member has typed. */
  async function turnOn() {
    setWanted(true);
    setEntry(MIN_POINTS_AMOUNT);
    const covering = await dispatch(convertCashToPoints({ dollarAmount: asDollars(additionalPrincipal) })).unwrap();
    const most = Math.min(covering, available ?? 0);
    setEntry((current) => (current === MIN_POINTS_AMOUNT && most > current ? most : current));
  }

  return {
    ...mortgagePayWithPointsMessages({
      loading: available === undefined,
      additionalPrincipalAmount: additionalPrincipal,
      notEnoughPts,
      enabled: enabled && !errorMessage,
      payWithPointsCashValue: cashValue,
      loadingCashValue: conversion.loading,
    }),
    available: available ?? 0,
    enabled,
    canEnable,
    toggle: (isOn: boolean) => (isOn ? void turnOn() : setWanted(false)),
    entry,
    setEntry,
    errorMessage,
    retry: conversion.hasFailed ? conversion.retry : undefined,
    points: enabled ? Math.floor(entry) : 0,
    cashValue,
    isReady: !enabled || (!errorMessage && cashValue > 0),
  };
}
