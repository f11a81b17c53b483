import type { PartnerPharmacy } from '@core/features/pharmacy/types';
import { homeChanged } from '@core/features/residence/actions';
import { useAppDispatch } from '@core/features/store/hooks';
import { registerSlice } from '@core/features/store/registry';
import type { RootState } from '@core/features/store/slices';
import { getClient } from '@core/services/content/content-client';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import type { QueryResult } from '@kit/screen/QueryView';
import { createAsyncThunk, createSelector, createSlice } from '@reduxjs/toolkit';
import { useEffect, useEffectEvent, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { isPageEmpty, PHARMACY_PAGE_QUERY, type PharmacyPage } from './content';
import { getPharmacies } from './requests';

export interface PharmacyState {
  pharmacyPage?: PharmacyPage;
  pharmacies?: PartnerPharmacy[];
  /** The requests for the stores near the current home; an answer for an earlier home is dropped. */
  pharmacyRequests: string[];
}

export const getPharmacyPage = createAsyncThunk('pharmacy/getPage', async () => {
  const { data, error } = await getClient().request(PHARMACY_PAGE_QUERY);
  if (error) throw new Error('The pharmacy page could not be loaded');
  return data?.pharmacyPage ?? {};
});

const initialState: PharmacyState = { pharmacyRequests: [] };

const pharmacySlice = createSlice({
  name: 'pharmacy',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(homeChanged, (state) => {
        state.pharmacies = undefined;
        state.pharmacyRequests = [];
      })
      .addCase(getPharmacyPage.fulfilled, (state, { payload }) => {
        state.pharmacyPage = payload;
      })
      .addCase(getPharmacies.pending, (state, { meta }) => {
        state.pharmacyRequests.push(meta.requestId);
      })
      .addCase(getPharmacies.fulfilled, (state, { payload, meta }) => {
        if (state.pharmacyRequests.includes(meta.requestId)) state.pharmacies = payload;
      }),
});

export const pharmacySelector = registerSlice(pharmacySlice, 'member');
export const pharmacyPageSelector = createSelector([pharmacySelector], ({ pharmacyPage }) => pharmacyPage);
export const pharmaciesSelector = createSelector([pharmacySelector], ({ pharmacies }) => pharmacies);

/** Loads what the store doesn't have yet. */
function useLoaded<Data>(
  currentData: Data | undefined,
  load: () => Promise<unknown>,
  isMissing = currentData === undefined,
): QueryResult<Data> {
  const [progress, setProgress] = useState<'loading' | 'done' | 'failed'>('loading');
  const [error, setError] = useState<unknown>();

  async function refetch() {
    setProgress('loading');
    try {
      await load();
      setProgress('done');
    } catch (failure) {
      setError(failure);
      setProgress('failed');
    }
  }
  const start = useEffectEvent(refetch);
  useEffect(() => {
    if (isMissing) void start();
  }, [isMissing]);
  useRetryFailed(progress === 'failed', () => void refetch());
  return { currentData, isError: progress === 'failed', error, isFetching: progress === 'loading', refetch };
}

export function usePharmacyPage() {
  const dispatch = useAppDispatch();
  const page = useSelector(pharmacyPageSelector);
  // Whoever finds it empty is told to check back.
  return useLoaded(page, () => dispatch(getPharmacyPage()).unwrap(), !page || isPageEmpty(page));
}

export function usePharmacies() {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  async function load() {
    await dispatch(getPharmacies()).unwrap();
    // The answer was for a home that the member has left meanwhile.
    if (!pharmaciesSelector(store.getState())) await load();
  }
  return useLoaded(useSelector(pharmaciesSelector), load);
}
