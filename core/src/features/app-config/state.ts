import { classifyApiHost, getApiHosts } from '@core/services/config/hosts';
import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { fetchAppConfig, fetchRecommendedAppVersion } from './requests';
import { isBelowMinimumVersion, recommendedVersionOf } from './rules';
import type { AppConfigState } from './types';

/** The environment is known before the first frame, so nothing is drawn for the wrong one. */
const initialState = (): AppConfigState => ({
  ...classifyApiHost(getApiHosts().apiHost),
  isAppBelowMinimumVersion: false,
  recommendedAppVersion: { isAppBelowRecommendedVersion: false, updateMessage: '', updateButtonText: '' },
  isMandatoryUpdateShown: false,
  isInForeground: true,
});

const appConfig = createSlice({
  name: 'appConfig',
  initialState,
  reducers: {
    setAppEnv: (state, { payload: apiHost }: PayloadAction<string>) => ({ ...state, ...classifyApiHost(apiHost) }),
    handleAppStateChange(state, { payload }: PayloadAction<string>) {
      state.isInForeground = payload === 'active';
    },
    /** Set by the update manager while a mandatory update blocks the app. */
    setMandatoryUpdateShown(state, { payload }: PayloadAction<boolean>) {
      state.isMandatoryUpdateShown = payload;
    },
  },
  extraReducers: (builder) => {
    builder
      .addCase(fetchAppConfig.fulfilled, (state, { payload }) => {
        state.isAppBelowMinimumVersion = isBelowMinimumVersion(payload);
      })
      .addCase(fetchRecommendedAppVersion.fulfilled, (state, { payload }) => {
        state.recommendedAppVersion = recommendedVersionOf(payload);
      });
  },
});

export const { setAppEnv, handleAppStateChange, setMandatoryUpdateShown } = appConfig.actions;
export const appConfigReducer = appConfig.reducer;
