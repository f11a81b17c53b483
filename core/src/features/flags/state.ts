import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import { toFeatureVariant, toStoreName } from './rules';
import type { FeatureVariant, FlagToggle } from './types';

interface FlagStatus {
  /** The flag client has delivered its first set in this run. */
  initialFlagsFetched: boolean;
  /** A set worked out for the signed-in member has arrived. */
  initialCompleteContextFlagsFetched: boolean;
  /** Set from the developer options; they stand above what the service says. */
  overrides: Record<string, boolean>;
}

/** Beside its status the slice holds one entry a flag, under the flag's store name. */
export interface FeatureFlagsState extends FlagStatus {
  [flag: string]: FlagToggle | boolean | Record<string, boolean>;
}

const initialState: FeatureFlagsState = {
  initialFlagsFetched: false,
  initialCompleteContextFlagsFetched: false,
  overrides: {},
};

const featureFlags = createSlice({
  name: 'featureFlags',
  initialState,
  reducers: {
    /** A flag that is missing from the set is off. */
    setFlags(state, { payload }: PayloadAction<Record<string, FlagToggle | boolean>>): FeatureFlagsState {
      const flags = Object.entries(payload).map(([name, toggle]) => [toStoreName(name), toggle]);
      const { initialFlagsFetched, initialCompleteContextFlagsFetched, overrides } = state;
      return {
        ...Object.fromEntries(flags),
        initialFlagsFetched,
        initialCompleteContextFlagsFetched,
        overrides,
      };
    },
    setInitialFlagsFetched(state, { payload }: PayloadAction<boolean>) {
      state.initialFlagsFetched = payload;
    },
    setInitialCompleteContextFlagsFetched(state, { payload }: PayloadAction<boolean>) {
      state.initialCompleteContextFlagsFetched = payload;
    },
    setFlagOverride(state, { payload: { name, enabled } }: PayloadAction<{ name: string; enabled: boolean }>) {
      state.overrides[name] = enabled;
    },
    removeFlagOverride(state, { payload: name }: PayloadAction<string>) {
      delete state.overrides[name];
    },
    clearFlagOverrides(state) {
      state.overrides = {};
    },
  },
});

export const {
  setFlags,
  setInitialFlagsFetched,
  setInitialCompleteContextFlagsFetched,
  setFlagOverride,
  removeFlagOverride,
  clearFlagOverrides,
} = featureFlags.actions;
export const featureFlagsReducer = featureFlags.reducer;

interface FlagsRoot {
  featureFlags: FeatureFlagsState;
}

export const featureFlagSelector = (state: FlagsRoot) => state.featureFlags;
export const selectInitialFlagsFetched = (state: FlagsRoot) => state.featureFlags.initialFlagsFetched;
export const selectInitialCompleteContextFlagsFetched = (state: FlagsRoot) =>
  state.featureFlags.initialCompleteContextFlagsFetched;

const entriesOf = (flags: FeatureFlagsState) =>
  Object.entries(flags).filter(([name]) => name !== 'overrides') as [string, FlagToggle | boolean][];

/** Store name → on or off. The same record as long as no flag has changed its answer. */
export const selectFeatureFlags = createSelector(
  [featureFlagSelector],
  (flags): Record<string, boolean> => ({
    ...Object.fromEntries(
      entriesOf(flags).map(([name, flag]) => [name, typeof flag === 'boolean' ? flag : (flag.enabled ?? false)]),
    ),
    ...flags.overrides,
  }),
  { memoizeOptions: { resultEqualityCheck: shallowEqual } },
);

/** Store name → variant, for the flags that have one. */
export const selectFeatureVariant = createSelector([featureFlagSelector], (flags) => {
  const variants: Record<string, FeatureVariant> = {};
  for (const [name, flag] of entriesOf(flags)) {
    if (typeof flag === 'object' && flag.variant) {
      const isOff = flags.overrides[name] === false;
      variants[name] = toFeatureVariant(
        isOff ? { ...flag.variant, enabled: false } : flag.variant,
        flag.impression_data,
      );
    }
  }
  return variants;
});
