/*
 * Looks up the context of a link and passes the outcome to a handler from an effect. A ref holds
 * the id that was last reported, so further renders and requests for the same id stay silent.
 */
import type { DeeplinkContext } from '@core/features/concierge/types';
import { skipToken } from '@reduxjs/toolkit/query/react';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useResolveDeeplinkContextQuery } from '../service/assistant-api';

const MESSAGES: Record<number, string> = { 404: 'This link is no longer available', 410: 'This link has expired' };

interface Options {
  ctxId?: string;
  onResolved: (context: DeeplinkContext) => void;
  onError?: (error: { status?: number; message: string }) => void;
}

/** Calls one of the handlers, once for each id. */
export function useResolveConciergeCtx({ ctxId, onResolved, onError }: Options): void {
  const { currentData, error, isFetching } = useResolveDeeplinkContextQuery(ctxId || skipToken);
  const reportedId = useRef<string>(undefined);
  // An error counts only when no request is running, as a retry may still bring the context.
  const isSettled = Boolean(currentData || (error && !isFetching));

  // Reads the handlers of the latest render without making them dependencies, so new functions
  // from the caller don't run the effect again.
  const report = useEffectEvent(() => {
    if (currentData) return onResolved(currentData);
    const status = error && 'status' in error ? error.status : undefined;
    onError?.({ status, message: MESSAGES[status ?? 0] ?? 'Something went wrong loading this link' });
  });

  useEffect(() => {
    // The same link may be opened again later, and would otherwise load forever.
    if (!ctxId) reportedId.current = undefined;
    if (!ctxId || !isSettled || reportedId.current === ctxId) return;
    reportedId.current = ctxId;
    report();
  }, [ctxId, isSettled]);
}
