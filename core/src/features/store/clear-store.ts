import { createAction } from '@reduxjs/toolkit';

/** Before the app restarts after a crash: the member and the interface begin again from nothing. */
export const clearStore = createAction('appConfig/clearStore');
