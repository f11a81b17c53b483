import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { createAsyncThunk } from '@reduxjs/toolkit';

/** Not every connection's address says where it is. */
const placeSchema = s.object<{ latitude: number; longitude: number; city?: string }>({
  latitude: s.number,
  longitude: s.number,
});

/** Roughly where the request comes from, as the service works it out from the connection's address. */
export const getApproximateLocation = createAsyncThunk(
  'location/getApproximateLocation',
  async (_: undefined, { extra }) => {
    const { data } = await (extra as ThunkExtra).fetcher.get({ url: path`/public/location/ip` });
    return placeSchema(data);
  },
);
