import { createAction, createAsyncThunk, type Middleware } from '@reduxjs/toolkit';

export interface NotificationRequest {
  /** `error` shows an error banner, anything else an information banner. */
  type: string;
  title?: string;
  description?: string;
}

export type ShowBanner = (title: string, description: string) => void;

export interface Banners {
  showErrorBanner: ShowBanner;
  showInfoBanner: ShowBanner;
}

export const showNotification = createAction<NotificationRequest>('ui/showNotification');
export const showNotificationAction = showNotification;

export const showNotificationThunk = createAsyncThunk(
  'ui/showNotificationThunk',
  (request: NotificationRequest, { dispatch }) => {
    dispatch(showNotification(request));
    return request;
  },
);

/** The app hands in its banners: this layer draws nothing. */
export const notificationBanners =
  (banners: Banners): Middleware =>
  () =>
  (next) =>
  (action) => {
    const result = next(action);
    if (showNotification.match(action)) {
      const { type, title = '', description = '' } = action.payload;
      const show = type === 'error' ? banners.showErrorBanner : banners.showInfoBanner;
      show(title, description);
    }
    return result;
  };
