import type { UnknownAction } from '@reduxjs/toolkit';
import type { AppStore } from './create-store';
import { getQueryServices } from './registry';

interface CacheEntry {
  endpointName: string;
  originalArgs: unknown;
}

/** The part of a query service that is used here; each service's own type is tied to its endpoints. */
interface QueryService {
  reducerPath: string;
  endpoints: Record<string, { initiate(argument: unknown, options: object): UnknownAction }>;
  internalActions: {
    removeQueryResult(payload: { queryCacheKey: string }): UnknownAction;
    internal_getRTKQSubscriptions(): UnknownAction;
  };
}

interface Subscriptions {
  getSubscriptionCount(queryCacheKey: string): number;
}

function reloadService({ reducerPath, endpoints, internalActions }: QueryService, { dispatch, getState }: AppStore) {
  const state = getState() as unknown as Record<string, { queries: Record<string, CacheEntry> }>;
  // The copy of the subscriptions in the state lags by half a second.
  const subscriptions = dispatch(internalActions.internal_getRTKQSubscriptions()) as unknown as Subscriptions;

  return Object.entries(state[reducerPath]?.queries ?? {}).map(([queryCacheKey, { endpointName, originalArgs }]) => {
    const endpoint = endpoints[endpointName];
    if (!endpoint || subscriptions.getSubscriptionCount(queryCacheKey) === 0) {
      return dispatch(internalActions.removeQueryResult({ queryCacheKey }));
    }
    return dispatch(endpoint.initiate(originalArgs, { subscribe: false, forceRefetch: true }));
  });
}

/**
 * Drops the cached responses that no component uses and refetches the others; resolves when they have settled.
 * `resetApiState` would also abort running mutations, such as a payment, and blank the screens that still work.
 */
export async function reloadQueries(store: AppStore): Promise<void> {
  await Promise.all(
    [...getQueryServices()].flatMap((service) => reloadService(service as unknown as QueryService, store)),
  );
}
