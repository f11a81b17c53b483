/*
 * Keeps the status levels and the state of their loading, driven by the three stages of
 * `getLoyaltyStatuses`. `needsInitialFetch` starts as true and turns false once levels have
 * arrived; `useStatusLevels` reads it to decide whether to fetch.
 */
import { initialStatusLevels } from '@core/features/loyalty/status-levels';
import { registerSlice } from '@core/features/store/registry';
import { createSelector, createSlice } from '@reduxjs/toolkit';
import { getLoyaltyStatuses } from './requests';

const initialState = {
  statusLevels: { needsInitialFetch: true, loading: false, error: false, statuses: initialStatusLevels },
};

const loyalty = createSlice({
  name: 'loyalty',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(getLoyaltyStatuses.pending, ({ statusLevels }) => {
        statusLevels.loading = true;
        statusLevels.error = false;
      })
      .addCase(getLoyaltyStatuses.fulfilled, ({ statusLevels }, { payload }) => {
        statusLevels.loading = false;
        statusLevels.error = false;
        // `??` replaces only a missing list. An empty one is kept, and counts as fetched on the
        // next line because an empty array is truthy.
        statusLevels.statuses = payload?.allStatusLevels ?? initialStatusLevels;
        if (payload?.allStatusLevels) statusLevels.needsInitialFetch = false;
      })
      .addCase(getLoyaltyStatuses.rejected, ({ statusLevels }) => {
        // Levels from an earlier fetch stay, and so does `needsInitialFetch`: after a first
        // failure the next mount tries again.
        statusLevels.loading = false;
        statusLevels.error = true;
      }),
});

export const loyaltySelector = registerSlice(loyalty, 'member');
export const statusLevelsSelector = createSelector(loyaltySelector, ({ statusLevels }) => statusLevels.statuses);
export const loadingStatusLevelSelector = createSelector(loyaltySelector, ({ statusLevels }) => statusLevels.loading);
export const needsInitialFetchSelector = createSelector(
  loyaltySelector,
  ({ statusLevels }) => statusLevels.needsInitialFetch,
);
export const hasStatusLevelErrorSelector = createSelector(loyaltySelector, ({ statusLevels }) => statusLevels.error);
