import type { RootState } from '@core/features/store/slices';
import type { HandleErrorInput, ThunkExtra } from '@core/features/store/thunk-extra';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { createAsyncThunk, type ThunkDispatch, type UnknownAction } from '@reduxjs/toolkit';

export interface ActionContext {
  dispatch: ThunkDispatch<RootState, ThunkExtra, UnknownAction>;
  getState: () => RootState;
  extra: ThunkExtra;
}

/** A thunk of several steps. A failure is reported once with `tags` and rejects with the error record. */
export const createReportedAction = <Result, Argument = void>(
  type: string,
  tags: HandleErrorInput['tags'],
  run: (argument: Argument, context: ActionContext) => Promise<Result>,
) =>
  createAsyncThunk<Result, Argument, { state: RootState; extra: ThunkExtra; rejectValue: ZelkErrorDetails }>(
    type,
    async (argument, context) => {
      try {
        return await run(argument, context);
      } catch (err) {
        context.extra.handleError({ err, tags });
        return context.rejectWithValue(format(err));
      }
    },
  );
