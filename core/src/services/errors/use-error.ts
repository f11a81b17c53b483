import { useEffect, useRef, useState } from 'react';
import { normalizeError, type ZelkError, type ZelkErrorKind } from './normalized-error';

export const DEFAULT_ERROR_MESSAGE = 'Something went wrong. Please try again.';

interface ErrorOptions {
  fallbackMessage?: string;
  onRetry?: () => unknown;
}

export interface ErrorState {
  error: ZelkError | null;
  kind: ZelkErrorKind | null;
  code: string | null | undefined;
  /** The service's own words only when they were written for members. */
  message: string | null;
  retryable: boolean;
  isRetrying: boolean;
  retry: () => void;
}

const isPending = (value: unknown): value is PromiseLike<unknown> =>
  typeof value === 'object' && value !== null && typeof (value as PromiseLike<unknown>).then === 'function';

const normalized = new WeakMap<object, ZelkError>();

/** Each failure object is normalised once, however often its screen is drawn. */
function normalizeOnce(failure: unknown): ZelkError {
  if (typeof failure !== 'object' || failure === null) return normalizeError(failure);
  const known = normalized.get(failure);
  if (known) return known;
  const error = normalizeError(failure);
  normalized.set(failure, error);
  return error;
}

/** What an error state shows: the message, whether trying again makes sense, and the retry with its progress. */
export function useError(failure: unknown, options: ErrorOptions = {}): ErrorState {
  const { fallbackMessage = DEFAULT_ERROR_MESSAGE, onRetry } = options;
  const [isRetrying, setIsRetrying] = useState(false);
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  const retry = () => {
    const result = onRetry?.();
    if (!isPending(result)) return;
    setIsRetrying(true);
    const settle = () => {
      if (isOpen.current) setIsRetrying(false);
    };
    // A failed retry reaches the screen through its own error input.
    result.then(settle, settle);
  };

  if (failure === undefined || failure === null) {
    return { error: null, kind: null, code: null, message: null, retryable: false, isRetrying, retry };
  }
  const error = normalizeOnce(failure);
  return {
    error,
    kind: error.kind,
    code: error.code,
    message: error.humanReadableMessage ? error.message : fallbackMessage,
    retryable: error.retryable,
    isRetrying,
    retry,
  };
}
