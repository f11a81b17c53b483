import type { RootState } from '@core/features/store/slices';
import type { UserCredit } from '@core/features/user-credits/types';
import { asDollars, type Dollars } from '@core/services/format/money';
import { createSelector } from '@reduxjs/toolkit';

export const DiningCreditType = { DINING_UNIVERSAL: 'DINING_UNIVERSAL', POINTS: 'points' } as const;

export interface AppliedDiningCredit {
  value: Dollars;
  expirationDate: string;
  type: typeof DiningCreditType.DINING_UNIVERSAL;
  category: 'DINING';
  appliedCredit: Dollars;
}

/** The record of an applied dining credit; nothing when none is applied. */
export function formatCredit(appliedCredit: number): AppliedDiningCredit | undefined {
  if (!(appliedCredit > 0)) return undefined;
  return {
    value: asDollars(appliedCredit),
    expirationDate: new Date().toISOString(),
    type: DiningCreditType.DINING_UNIVERSAL,
    category: 'DINING',
    appliedCredit: asDollars(appliedCredit),
  };
}

const NO_CREDITS: UserCredit[] = [];

export const selectUserCreditsState = (state: RootState) => state.userCredits;
/** The credits that have something left to spend. */
export const selectUserCredits = createSelector(
  [(state: RootState) => state.userCredits?.data ?? NO_CREDITS],
  (credits) => credits.filter(({ value }) => value > 0),
);
export const selectUserCreditsLoading = (state: RootState) => state.userCredits?.isLoading ?? false;
export const selectUserCreditsError = (state: RootState) => state.userCredits?.error ?? false;
