import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { baseQuery } from './base-query';
import type { ApiRequestArgs } from './types';

/**
 * An asynchronous action that is one request. It takes the road of a cached query (reported once on failure,
 * rejected with the error record) but keeps its answer for whoever asked.
 *
 *   export const verifyPassword = createServiceAction<Verified, Body>('user/verifyPassword', (body) => ({ … }));
 */
export function createServiceAction<Result = unknown, Argument = void, State = unknown>(
  type: string,
  describe: (argument: Argument, state: State) => ApiRequestArgs,
  read: (data: unknown, argument: Argument) => Result = (data) => data as Result,
) {
  return createAsyncThunk<Result, Argument, { extra: ThunkExtra; rejectValue: ZelkErrorDetails }>(
    type,
    async (argument, { extra, getState, signal, dispatch, rejectWithValue }) => {
      const request = describe(argument, getState() as State);
      const answer = await baseQuery(
        request,
        { extra, getState, signal, dispatch, endpoint: type, type: 'mutation', abort: () => {} },
        {},
      );
      return answer.error ? rejectWithValue(answer.error) : read(answer.data, argument);
    },
  );
}
