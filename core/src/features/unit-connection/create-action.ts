import { resetPayRentState } from '@core/features/pay-rent/state';
import { homeChanged } from '@core/features/residence/actions';
import { unitConnectionMutex } from '@core/features/residence/connection-lock';
import { resetAddress } from '@core/features/residence/state';
import type { RootState } from '@core/features/store/slices';
import type { HandleErrorInput, ThunkExtra } from '@core/features/store/thunk-extra';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { zelkApiSlice } from '@core/services-query/zelk-api';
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

/** Drops everything that was loaded for the former home. Mounted queries fetch again by themselves. */
export function forgetFormerHome({ dispatch }: ActionContext) {
  unitConnectionMutex.noteChange();
  dispatch(homeChanged());
  dispatch(resetAddress());
  dispatch(resetPayRentState());
  // Most requests about the home name no unit, so their cache keys can't tell one home from another.
  dispatch(zelkApiSlice.util.resetApiState());
}
