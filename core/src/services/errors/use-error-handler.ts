import { toastRequested } from '@core/features/ui/toasts';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import type { Dispatch } from '@reduxjs/toolkit';
import { useState } from 'react';
import { useDispatch } from 'react-redux';
import { getErrorMessage, isAbortError } from './error-checks';
import { zelkErrorCustomProperties } from './readers';
import { format } from './zelk-error';

export const DEFAULT_TOAST_TITLE = 'Something went wrong. Please try again later.';

interface ErrorReport {
  trackingCode: string;
  trackingScreen?: string;
  /** The toast's title. Without one, it is the service's own message for members, or a general text. */
  errorMessage?: string;
  /** Overrides metadata fields of the same name. */
  additionalMetadata?: Record<string, unknown>;
  shouldShowToast?: boolean;
}

export type HandleErrorOptions = ErrorReport & { error: unknown };
export type HandleSoftErrorOptions = ErrorReport & { zelkError?: ZelkEventType };

function createErrorHandler(dispatch: Dispatch) {
  function handleSoftError({
    zelkError = ZelkEventType.ERROR,
    trackingCode,
    trackingScreen,
    errorMessage = DEFAULT_TOAST_TITLE,
    additionalMetadata,
    shouldShowToast = true,
  }: HandleSoftErrorOptions): void {
    const metadata = { screen: trackingScreen, ...additionalMetadata };
    // An analytics failure must not delay the toast or become a second error.
    trackEvent(zelkError, { code: trackingCode, metadata }).catch(() => {});
    if (shouldShowToast) dispatch(toastRequested({ animationType: 'TOP', type: 'negative', title: errorMessage }));
  }

  function handleError({ error, errorMessage, additionalMetadata, ...report }: HandleErrorOptions): void {
    // Signing out gives up what is still on its way. The service may well carry it out.
    if (isAbortError(error)) return;
    const details = format(error);
    handleSoftError({
      ...report,
      errorMessage: errorMessage ?? getErrorMessage(error, DEFAULT_TOAST_TITLE),
      additionalMetadata: {
        errorCode: details.code,
        errorMessage: details.message,
        errorCustomProperties:
          'customProperties' in details ? details.customProperties : zelkErrorCustomProperties(details),
        ...additionalMetadata,
      },
    });
  }

  return { handleError, handleSoftError };
}

/**
 * Tracks a failure and shows a negative toast; both functions are stable. This `handleError` sends no crash report:
 * that is the job of its namesake in `handle-error.ts`.
 */
export function useErrorHandler() {
  const dispatch = useDispatch();
  const [handler] = useState(() => createErrorHandler(dispatch));
  return handler;
}
