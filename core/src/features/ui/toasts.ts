import { createAction, type Middleware } from '@reduxjs/toolkit';

export interface ToastPayload {
  title: string;
  type: 'regular' | 'positive' | 'negative' | 'warning';
  animationType?: 'TOP' | 'BOTTOM';
}

/** For layers that can't import the design system. Screens call `showToast` directly. */
export const toastRequested = createAction<ToastPayload>('ui/toastRequested');

export const toastMiddleware =
  (showToast: (toast: ToastPayload) => void): Middleware =>
  () =>
  (next) =>
  (action) => {
    if (toastRequested.match(action)) showToast(action.payload);
    return next(action);
  };
