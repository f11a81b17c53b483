import type { FetcherRequest } from '@core/services/network/types';

export type FetcherOperation = <T = unknown>(request: FetcherRequest) => Promise<{ data: T; status?: number }>;

export interface HandleErrorInput {
  err: unknown;
  tags?: { operationId?: string; path?: string; svc?: string; sentryTrack?: 'true'; warning?: string };
  state?: unknown;
}

/** What every asynchronous action and the base query of the cached queries receive. */
export interface ThunkExtra {
  fetcher: Record<'get' | 'post' | 'put' | 'patch' | 'delete', FetcherOperation>;
  handleError: (input: HandleErrorInput) => void;
  trackEvent: (...args: never[]) => unknown;
  captureEvent: (...args: unknown[]) => void;
  devLog: (...args: unknown[]) => void;
  identifyUser: (...args: unknown[]) => void;
}
