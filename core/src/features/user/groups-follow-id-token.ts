import { getZelkUser } from '@core/features/auth/actions';
import type { Middleware, ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';
import { getUserGroups } from './requests';

/** Name and groups come in the same ID token, so they are read together. */
export const groupsFollowIdToken: Middleware<unknown, unknown, ThunkDispatch<unknown, unknown, UnknownAction>> =
  ({ dispatch }) =>
  (next) =>
  (action) => {
    const result = next(action);
    if (getZelkUser.match(action)) dispatch(getUserGroups());
    return result;
  };
