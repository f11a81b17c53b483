import { createAction } from '@reduxjs/toolkit';

/** The member connected, switched or removed a home. A slice that holds data of the current home resets on it. */
export const homeChanged = createAction('residence/homeChanged');
