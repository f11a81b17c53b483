import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import {
  type Cents,
  type Dollars,
  type Points,
  ZERO_CENTS,
  ZERO_DOLLARS,
  ZERO_POINTS,
} from '@core/services/format/money';
import { ownValue } from '@core/services/utilities/own-value';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { USUAL_TIP } from './rules';
import { SplitType } from './types';

export interface TipChoice {
  /** "20%", or the amount of a tip of the member's own. */
  name: string;
  customCents?: Cents;
}

export const FIRST_TIP: TipChoice = { name: USUAL_TIP };

interface Choices {
  tip: TipChoice;
  /** What the diner applied. The check may take fewer of them for a while. */
  appliedPoints: Points;
  appliedCredits: Dollars;
  splitType: SplitType;
  /** Ids of the check's items that the member pays for in a split by item. */
  selectedItemsForSplit: string[];
  /** How many shares of an even split the member pays. */
  sharesSelected: number;
  /** The member's part in a split by custom amounts. */
  customAmountCents: Cents;
}

/** How the member pays a restaurant's check. */
export interface DiningCheckoutState extends Choices {
  /** The check that the choices are for. */
  checkId?: string;
  /** What was chosen for other checks, by their ids. */
  others: Record<string, Choices>;
}

const NO_CHOICES: Choices = {
  tip: FIRST_TIP,
  appliedPoints: ZERO_POINTS,
  appliedCredits: ZERO_DOLLARS,
  splitType: SplitType.NONE,
  selectedItemsForSplit: [],
  sharesSelected: 1,
  customAmountCents: ZERO_CENTS,
};

const initialState: DiningCheckoutState = { ...NO_CHOICES, others: {} };

const diningCheckout = createSlice({
  name: 'diningCheckout',
  initialState,
  reducers: {
    setTip: (state, { payload }: PayloadAction<TipChoice>) => {
      state.tip = payload;
    },
    setAppliedPoints: (state, { payload }: PayloadAction<Points>) => {
      state.appliedPoints = payload;
    },
    setAppliedCredits: (state, { payload }: PayloadAction<Dollars>) => {
      state.appliedCredits = payload;
    },
    setSplitType: (state, { payload }: PayloadAction<SplitType>) => {
      state.splitType = payload;
    },
    setSelectedItemsForSplit: (state, { payload }: PayloadAction<string[]>) => {
      state.selectedItemsForSplit = payload;
    },
    setSharesSelected: (state, { payload }: PayloadAction<number>) => {
      state.sharesSelected = payload;
    },
    setCustomAmountCents: (state, { payload }: PayloadAction<Cents>) => {
      state.customAmountCents = payload;
    },
    /** The choices outlive the screen, but never reach another check. */
    startDiningCheckout(state, { payload: checkId }: PayloadAction<string>) {
      const { checkId: former, others, ...choices } = state;
      if (former === checkId) return state;
      return {
        ...NO_CHOICES,
        ...ownValue(others, checkId),
        checkId,
        others: former ? { ...others, [former]: choices } : others,
      };
    },
    /** The check is paid. Its answer may come while the member looks at another one. */
    resetDiningCheckout(state, { payload: checkId }: PayloadAction<string>) {
      delete state.others[checkId];
      if (state.checkId === checkId) Object.assign(state, NO_CHOICES, { checkId: undefined });
    },
  },
});

export const {
  setTip,
  setAppliedPoints,
  setAppliedCredits,
  setSplitType,
  setSelectedItemsForSplit,
  setSharesSelected,
  setCustomAmountCents,
  startDiningCheckout,
  resetDiningCheckout,
} = diningCheckout.actions;

export const selectDiningCheckout = registerSlice(diningCheckout, 'member');

export const appliedPointsSelector = (state: RootState) => selectDiningCheckout(state).appliedPoints;
export const appliedCreditsSelector = (state: RootState) => selectDiningCheckout(state).appliedCredits;
