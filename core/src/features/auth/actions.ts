import { emit } from '@core/services/events/event-bus';
import { createAction, createAsyncThunk } from '@reduxjs/toolkit';
import type { IdTokenUser, MemberProfile } from './types';

/** Markers of a finished sign-in and a finished logout, for slices that wait for them. */
export const loginComplete = createAsyncThunk('auth/loginComplete', async () => {});
export const logoutComplete = createAsyncThunk('auth/logoutComplete', async () => {});
/** The plain marker beside them; the logout that everybody means is `logoutUser`. */
export const userLoggedOut = createAction('user/logoutUser');

let endSession: () => Promise<void> = async () => {};

/** The app hands in what ends a session on this device: tokens, cookies, stored member keys, cached queries. */
export function handInSessionEnd(work: () => Promise<void>) {
  endSession = work;
}

let running: Promise<void> | undefined;

/**
 * Signs the member out. On its success every slice with member data returns to its first state.
 * It never fails: a device that can't reach the service must still be able to forget its member.
 */
export const logoutUser = createAsyncThunk<void, void>('auth/logoutUser', async (_, { dispatch }) => {
  running ??= endSession().finally(() => {
    running = undefined;
  });
  await running.catch((error: unknown) => console.warn('A part of the session could not be removed', error));
  emit('onSessionEnded', undefined);
  dispatch(userLoggedOut());
  await dispatch(logoutComplete());
});

/** The claims of the ID token, for the user record. */
export const getZelkUser = createAction<IdTokenUser | undefined>('user/getZelkUser');

export const getUserSuccess = createAction<{ response: { profile: MemberProfile } }>('user/getUserSuccess');
