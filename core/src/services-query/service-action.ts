import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { createAsyncThunk } from '@reduxjs/toolkit';
import { baseQuery } from './base-query';
import type { ApiRequestArgs } from './types';

/**
 * A thunk that sends one request through the base query: the response is checked against the request's `schema`, and
 * a failure is reported once and rejects with the error record. Nothing is cached.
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
