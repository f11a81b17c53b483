import { setLoading } from '@core/features/ui/state';
import { currentUserProfile } from '@core/features/user/current-user';
import type { ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';
import { getUserSuccess } from './actions';

/**
 * Reads the member's profile afresh and lays it into the user record. A failure is reported, changes nothing and is
 * what this resolves to.
 */
export const getUser = () => async (dispatch: ThunkDispatch<unknown, unknown, UnknownAction>) => {
  dispatch(setLoading({ type: 'getUser', value: true }));
  try {
    const { data, error } = await dispatch(
      currentUserProfile.initiate(undefined, { forceRefetch: true, subscribe: false }),
    );
    if (data) dispatch(getUserSuccess({ response: data }));
    return error;
  } finally {
    dispatch(setLoading({ type: 'getUser', value: false }));
  }
};
