import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { path } from '@core/services/network/path';
import { createAsyncThunk } from '@reduxjs/toolkit';

/** Roughly where the request comes from, as the service works it out from the connection's address. */
export const getApproximateLocation = createAsyncThunk(
  'location/getApproximateLocation',
  async (_: undefined, { extra }) => {
    const { data } = await (extra as ThunkExtra).fetcher.get<{ latitude: number; longitude: number; city?: string }>({
      url: path`/public/location/ip`,
    });
    return data;
  },
);
