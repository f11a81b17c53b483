import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES } from '@core/features/otp/cancellation';
import { format } from '@core/services/errors/zelk-error';
import { useEffect, useEffectEvent, useRef } from 'react';

interface Options {
  /** Of the screen's query. */
  error: unknown;
  isFetching: boolean;
  refetch?: () => unknown;
  onCancel: () => void;
}

/**
 * For a query that may ask the member to verify who they are. A screen that opens on an earlier cancellation asks once
 * more; any other cancellation leads to `onCancel`, which runs once.
 */
export function useProgressiveAuthRetry({ error, isFetching, refetch, onCancel }: Options) {
  const isHandlingAuthError =
    error !== undefined && error !== null && PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES.includes(format(error).message);
  const isRetrying = useRef(false);
  const hasCanceled = useRef(false);

  const retryOnce = useEffectEvent(() => {
    if (!isHandlingAuthError || isFetching || !refetch) return;
    isRetrying.current = true;
    refetch();
  });
  const cancelOnce = useEffectEvent(() => {
    if (!isHandlingAuthError || isFetching || isRetrying.current || hasCanceled.current) return;
    hasCanceled.current = true;
    onCancel();
  });

  // In this order: the retry must have started before a cancellation counts.
  useEffect(() => retryOnce(), []);
  useEffect(() => {
    if (isFetching) isRetrying.current = false;
  }, [isFetching]);
  useEffect(() => cancelOnce(), [isHandlingAuthError, isFetching]);

  return { isHandlingAuthError };
}
