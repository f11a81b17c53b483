/*
 * Holds the cycling partner's studios, classes and reservations in a slice of their own. The two
 * thunks run the API's queries and return plain lists, which the reducers store. Both thunks share
 * one request id, loading flag and error: pending sets the id, and the matchers for settled
 * requests compare against it before touching the flag or the error. Reserved classes arrive
 * another way, copied from whichever successful query fetched them. The selectors at the end are
 * how the hooks read all this.
 */
import type { AppDispatch } from '@core/features/store/create-store';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { createAsyncThunk, createSlice } from '@reduxjs/toolkit';
import type { SoulCycleClass, SoulCycleReservedClass, SoulCycleStudio } from './soulcycle-records';
import { type SoulCycleClassesArgs, soulCycleApi } from './soulcycle-requests';

interface SoulCycleState {
  studios: SoulCycleStudio[];
  nearbyClasses: SoulCycleClass[];
  classes: SoulCycleClass[];
  velloraClasses: SoulCycleClass[];
  /**
   * Undefined until a first answer arrives, which sets "not loaded yet" apart from an empty list.
   */
  reservedClasses?: SoulCycleReservedClass[];
  isLoading: boolean;
  error?: unknown;
  /** Of the latest request: an earlier one that answers late changes nothing. */
  requestId?: string;
}

const initialState: SoulCycleState = {
  studios: [],
  nearbyClasses: [],
  classes: [],
  velloraClasses: [],
  isLoading: false,
};

const { endpoints } = soulCycleApi;
/**
 * The result is copied into the slice, so no cache subscription is kept that somebody would have
 * to release. The forced refetch makes a repeated search ask the server instead of answering from
 * the cache.
 */
const once = { subscribe: false, forceRefetch: true } as const;
const createSoulCycleAction = createAsyncThunk.withTypes<{ state: RootState; dispatch: AppDispatch }>();

/**
 * unwrap throws when the query fails, which rejects the thunk and brings the error to the rejected
 * matcher. Without it a failure would not reach that matcher as the query's own error.
 */
export const fetchClasses = createSoulCycleAction(
  'soulcycle/fetchClasses',
  async (args: SoulCycleClassesArgs, { dispatch }) =>
    (await dispatch(endpoints.fetchSCClasses.initiate(args, once)).unwrap()).classes,
);

/** The partner's studios, with today's classes of their regions. */
export const fetchNearbyClasses = createSoulCycleAction(
  'soulcycle/fetchNearbyClasses',
  async (_: undefined, { dispatch }) => {
    // Has to finish first, because the regions to search are taken from the studios.
    const { studios } = await dispatch(endpoints.fetchSCStudios.initiate(undefined, once)).unwrap();
    const today = toCalendarDate(new Date(getCurrentTimestamp()));
    // Drops studios without a region and asks once per region: 3, 3, undefined and 5 become 3 and
    // 5.
    const regionIds = [...new Set(studios.flatMap(({ regionId }) => regionId ?? []))];
    // The regions load in parallel. If one fails, the whole thunk is rejected and the studios
    // aren't stored either.
    const lists = await Promise.all(
      regionIds.map((regionId) =>
        dispatch(endpoints.fetchSCClasses.initiate({ startDate: today, endDate: today, regionId }, once)).unwrap(),
      ),
    );
    // The keys must match the state's field names, as the reducer spreads this object over the
    // state.
    return { studios, nearbyClasses: lists.flatMap(({ classes }) => classes) };
  },
);

const soulCycle = createSlice({
  name: 'soulcycle',
  initialState,
  reducers: { resetAccount: () => initialState },
  extraReducers: (builder) =>
    builder
      .addCase(fetchClasses.fulfilled, (state, { payload, meta }) => {
        // Case reducers run before the matchers, and the id isn't cleared on success, so both can
        // compare it. If search A is followed by B, the answer to A is dropped here.
        if (meta.requestId === state.requestId) state[meta.arg.isForVellora ? 'velloraClasses' : 'classes'] = payload;
      })
      .addCase(fetchNearbyClasses.fulfilled, (state, { payload }) => ({ ...state, ...payload }))
      .addMatcher(endpoints.fetchSCReservedClasses.matchFulfilled, (state, { payload }) => {
        state.reservedClasses = payload.reservedClasses;
      })
      .addMatcher(
        ({ type }) => type === fetchClasses.pending.type || type === fetchNearbyClasses.pending.type,
        (state, { meta }: ReturnType<typeof fetchClasses.pending>) => {
          state.requestId = meta.requestId;
          state.isLoading = true;
          state.error = undefined;
        },
      )
      .addMatcher(
        ({ type }) => [fetchClasses, fetchNearbyClasses].some((action) => type === action.fulfilled.type),
        (state, { meta }: ReturnType<typeof fetchClasses.fulfilled>) => {
          if (meta.requestId === state.requestId) state.isLoading = false;
        },
      )
      .addMatcher(
        ({ type }) => [fetchClasses, fetchNearbyClasses].some((action) => type === action.rejected.type),
        (state, { meta, error }: ReturnType<typeof fetchClasses.rejected>) => {
          // The failure of a superseded search must not end the loading state or show an error for
          // the newer one. Lists loaded earlier stay in place after a failure.
          if (meta.requestId !== state.requestId) return;
          state.isLoading = false;
          state.error = error;
        },
      ),
});

/**
 * Resetting also clears the request id, so a class search still under way no longer matches and
 * its answer isn't stored.
 */
export const { resetAccount } = soulCycle.actions;

const selectSoulCycle = registerSlice(soulCycle, 'member');

export const selectNearbyClasses = (state: RootState) => selectSoulCycle(state).nearbyClasses;
export const selectStudios = (state: RootState) => selectSoulCycle(state).studios;
export const selectClasses = (state: RootState) => selectSoulCycle(state).classes;
export const selectVelloraClasses = (state: RootState) => selectSoulCycle(state).velloraClasses;
export const selectClassesLoading = (state: RootState) => selectSoulCycle(state).isLoading;
export const selectClassesError = (state: RootState) => selectSoulCycle(state).error;
export const scReservedClassesSelector = (state: RootState) => selectSoulCycle(state).reservedClasses;
