import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { PRODUCTION_WEBSITE } from '@core/services/config/hosts';
import { getClient } from '@core/services/content/content-client';
import { format } from '@core/services/errors/zelk-error';
import { createAsyncThunk } from '@reduxjs/toolkit';
import type { AppVersioningAnswer, VersionDocument } from './types';

/** Which version is the oldest that may still be used. The production website says it for every environment. */
export const fetchAppConfig = createAsyncThunk(
  'appConfig/fetchAppConfig',
  async (_: undefined, { extra, rejectWithValue }) => {
    try {
      const { data } = await (extra as ThunkExtra).fetcher.get<VersionDocument>({
        url: `${PRODUCTION_WEBSITE}/version.json`,
        baseApiHost: '',
      });
      return data;
    } catch (error) {
      return rejectWithValue(error);
    }
  },
);

const APP_VERSIONING = `query AppVersioningQuery {
  appVersioning { recommendedVersion updateMessage updateButtonText }
}`;

/** Which version the content service recommends, and how it says so. */
export const fetchRecommendedAppVersion = createAsyncThunk(
  'appConfig/fetchRecommendedAppVersion',
  async (_: undefined, { extra, rejectWithValue }) => {
    try {
      const { data, error } = await getClient().request<AppVersioningAnswer>(APP_VERSIONING);
      if (error) throw new Error(error.fetchError?.message);
      return data;
    } catch (err) {
      (extra as ThunkExtra).handleError({ err, tags: { operationId: 'getRecommendedAppVersion' } });
      return rejectWithValue(format(err));
    }
  },
);
