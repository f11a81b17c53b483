import { resetPayRentState } from '@core/features/pay-rent/state';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { Dispatch } from '@reduxjs/toolkit';
import { homeChanged } from './actions';
import { unitConnectionMutex } from './connection-lock';
import { resetAddress } from './state';

/** Drops everything that was loaded for the former home. Mounted queries fetch again by themselves. */
export function forgetFormerHome({ dispatch }: { dispatch: Dispatch }) {
  unitConnectionMutex.noteChange();
  dispatch(homeChanged());
  dispatch(resetAddress());
  dispatch(resetPayRentState());
  // Most requests about the home name no unit, so their cache keys can't tell one home from another.
  dispatch(zelkApiSlice.util.resetApiState());
}
