import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { PRODUCTION_WEBSITE } from '@core/services/config/hosts';
import { createAsyncThunk } from '@reduxjs/toolkit';
import type { VersionDocument } from './types';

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
