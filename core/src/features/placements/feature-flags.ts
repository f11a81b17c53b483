import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import { useAppDispatch } from '@core/features/store/hooks';
import { registerSlice } from '@core/features/store/registry';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { useEffect } from 'react';

/** `ZORAV_CALLS_ENABLED` allows rank polling. */
export const FeatureFlag = { ZORAV_CALLS_ENABLED: 'ZORAV_CALLS_ENABLED' } as const;
export type FeatureFlag = keyof typeof FeatureFlag;

export type PlxFeatureFlagsState = Record<FeatureFlag, boolean>;

export const initialState: PlxFeatureFlagsState = { ZORAV_CALLS_ENABLED: false };

const isFlag = (key: string): key is FeatureFlag => Object.hasOwn(initialState, key);

export const plxFeatureFlagsSlice = createSlice({
  name: 'plxFeatureFlags',
  initialState,
  reducers: {
    /** Ignores unknown keys and values that aren't booleans. */
    setPLXFlags(state, { payload }: PayloadAction<Record<string, unknown>>) {
      for (const [key, value] of Object.entries(payload)) {
        if (isFlag(key) && typeof value === 'boolean') state[key] = value;
      }
    },
  },
});

export const { setPLXFlags } = plxFeatureFlagsSlice.actions;
export const plxFeatureFlagsReducer = plxFeatureFlagsSlice.reducer;
export const selectPLXFeatureFlags = registerSlice(plxFeatureFlagsSlice, 'member');

/** Copies the remote flag `app.zorav-calls-enabled`. While that isn't delivered, the switch keeps its value. */
export function useRemotePLXFlags() {
  const dispatch = useAppDispatch();
  const isEnabled = useFeatureFlags().appZoravCallsEnabled;
  useEffect(() => {
    dispatch(setPLXFlags({ ZORAV_CALLS_ENABLED: isEnabled }));
  }, [dispatch, isEnabled]);
}
