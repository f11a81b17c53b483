import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';

export const experienceNavigationSlice = createSlice({
  name: 'experienceNavigation',
  initialState: { currentExperienceId: null as string | null },
  reducers: {
    setCurrentExperience: (_, { payload }: PayloadAction<string>) => ({ currentExperienceId: payload }),
    clearCurrentExperience: () => ({ currentExperienceId: null }),
  },
});

export const { setCurrentExperience, clearCurrentExperience } = experienceNavigationSlice.actions;

export const selectExperienceNavigationState = registerSlice(experienceNavigationSlice, 'member');

export const selectCurrentExperienceId = (state: RootState) =>
  selectExperienceNavigationState(state).currentExperienceId;

export interface ExperienceCheckoutData {
  selectedAddOnIds?: string[];
  /** The number of spots; 1 when missing. */
  quantity?: number;
}

// TODO(experiences): the checkout adds its payment method here.
const experienceCheckoutSlice = createSlice({
  name: 'experienceCheckout',
  initialState: { checkoutData: null as ExperienceCheckoutData | null },
  reducers: {
    /** Null ends the checkout. */
    setCheckoutData: (_, { payload }: PayloadAction<ExperienceCheckoutData | null>) => ({ checkoutData: payload }),
  },
});

export const { setCheckoutData } = experienceCheckoutSlice.actions;

const selectExperienceCheckout = registerSlice(experienceCheckoutSlice, 'member');

export const selectCheckoutData = (state: RootState) => selectExperienceCheckout(state).checkoutData;

const NO_IDS: readonly string[] = [];

export const selectSelectedAddOnIds = (state: RootState) => selectCheckoutData(state)?.selectedAddOnIds ?? NO_IDS;

/** In the order of `addOns`, not of selection. */
export const selectSelectedAddOns = <AddOn extends { id: string }>(addOns: readonly AddOn[]) =>
  createSelector([selectSelectedAddOnIds], (ids) => addOns.filter(({ id }) => ids.includes(id)));

export const selectIsAddOnSelected = (id: string) => (state: RootState) => selectSelectedAddOnIds(state).includes(id);
