import type { RootState } from '@core/features/store/slices';
import { selectUserCreditsState } from '@core/features/user-credits/state';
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

/** The credits that have something left to spend. */
export const selectUserCredits = createSelector([(state: RootState) => selectUserCreditsState(state).data], (credits) =>
  credits.filter(({ value }) => value > 0),
);
/** Those that a restaurant takes. A credit that names no category isn't tied to one. */
export const selectDiningCredits = createSelector([selectUserCredits], (credits) =>
  credits.filter(({ category = 'DINING' }) => category === 'DINING'),
);
export const selectUserCreditsLoading = (state: RootState) => selectUserCreditsState(state).isLoading;
export const selectUserCreditsError = (state: RootState) => selectUserCreditsState(state).error;
