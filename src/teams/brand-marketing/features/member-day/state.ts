import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { type ExperienceEntry, type ExperienceInventory, getInventory, getUserEntry } from './requests';

interface ExperienceOfferState {
  /** The group of the experience whose offer is open. */
  currentTabGroupId?: string;
  entry?: ExperienceEntry;
  inventory?: ExperienceInventory;
}

const initialState: ExperienceOfferState = {};

const slice = createSlice({
  name: 'experienceOffer',
  initialState,
  reducers: {
    setCurrentTabGroupId: (state, { payload }: PayloadAction<string | undefined>): ExperienceOfferState =>
      payload === state.currentTabGroupId ? state : { currentTabGroupId: payload },
  },
  extraReducers: (builder) =>
    builder
      // An answer may arrive after the member has gone on to another offer.
      .addCase(getUserEntry.fulfilled, (state, { payload }) => {
        if (payload.name === state.currentTabGroupId) state.entry = payload;
      })
      .addCase(getInventory.fulfilled, (state, { payload }) => {
        if (payload.name === state.currentTabGroupId) state.inventory = payload;
      }),
});

export const { setCurrentTabGroupId } = slice.actions;

export const selectExperienceOffer = registerSlice(slice, 'member');
export const selectCurrentTabGroupId = (state: Parameters<typeof selectExperienceOffer>[0]) =>
  selectExperienceOffer(state).currentTabGroupId;
