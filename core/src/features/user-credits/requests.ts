import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { format } from '@core/services/errors/zelk-error';
import { path } from '@core/services/network/path';
import { Svc } from '@core/services-query/svc';
import { createAsyncThunk } from '@reduxjs/toolkit';
import type { UserCredit } from './types';

export const getUserCredits = createAsyncThunk('user/getUserCredits', async (_: undefined, { extra, rejectWithValue }) => {
  const { fetcher, handleError } = extra as ThunkExtra;
  const url = path`/neighborhood/user/credits`;
  try {
    const { data } = await fetcher.get<UserCredit[]>({ url, auth: true });
    return data;
  } catch (err) {
    handleError({ err, tags: { operationId: 'getUserCredits', path: url, svc: Svc.User } });
    return rejectWithValue(format(err));
  }
});
