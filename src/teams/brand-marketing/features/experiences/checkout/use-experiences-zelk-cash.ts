import {
  useZelkCashToggle,
  type ZelkCashToggleInput,
} from '@app/teams/platform/features/checkout-core/use-zelk-cash-toggle';

/** What Zelk Cash can pay of the experience now, and the member's choice to use it. */
export const useExperiencesZelkCash = (input: ZelkCashToggleInput) => useZelkCashToggle(input);
