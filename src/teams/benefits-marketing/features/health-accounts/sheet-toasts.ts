/*
 * Wraps a given `showToast` in two handlers that take just a title, with a duration of 3000 for
 * success and 5000 for errors.
 */
import type { ToastRequest } from '@kit/toasts/show-toast';

/** The toasts of the health accounts' sheets. */
export const createSheetToastHandlers = (showToast: (toast: ToastRequest) => void) => ({
  handleSheetSuccess: (title: string) => showToast({ title, type: 'positive', duration: 3000, animationType: 'TOP' }),
  handleSheetError: (title: string) => showToast({ title, type: 'negative', duration: 5000, animationType: 'TOP' }),
});
