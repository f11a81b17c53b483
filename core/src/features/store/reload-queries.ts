import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES } from '@core/features/otp/cancellation';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { MINUTE_MS } from '@core/services/time/durations';
import type { UnknownAction } from '@reduxjs/toolkit';
import type { AppStore } from './create-store';
import { getQueryServices } from './registry';

interface CacheEntry {
  endpointName: string;
  originalArgs: unknown;
  status: string;
  error?: Partial<ZelkErrorDetails>;
  startedTimeStamp?: number;
  fulfilledTimeStamp?: number;
  /** Of an infinite query: which page was asked for last. */
  direction?: string;
}

interface Endpoint {
  initiate(argument: unknown, options: object): UnknownAction;
  isForOneOpening?: boolean;
}

/** The part of a query service that is used here; each service's own type is tied to its endpoints. */
interface QueryService {
  reducerPath: string;
  endpoints: Record<string, Endpoint>;
  internalActions: {
    removeQueryResult(payload: { queryCacheKey: string }): UnknownAction;
    internal_getRTKQSubscriptions(): UnknownAction;
  };
}

interface Subscriptions {
  getSubscriptionCount(queryCacheKey: string): number;
}

type Store = Pick<AppStore, 'dispatch' | 'getState'>;

const services = () => [...getQueryServices()] as unknown as QueryService[];

function entriesOf({ reducerPath }: QueryService, { getState }: Store) {
  const state = getState() as unknown as Record<string, { queries: Record<string, CacheEntry> }>;
  return Object.entries(state[reducerPath]?.queries ?? {});
}

/** The copy of the subscriptions in the state lags by half a second. */
const subscriptionsOf = ({ internalActions }: QueryService, { dispatch }: Store) =>
  dispatch(internalActions.internal_getRTKQSubscriptions()) as unknown as Subscriptions;

function reloadService(service: QueryService, store: Store) {
  const { endpoints, internalActions } = service;
  const subscriptions = subscriptionsOf(service, store);
  return entriesOf(service, store).map(([queryCacheKey, { endpointName, originalArgs }]) => {
    const endpoint = endpoints[endpointName];
    if (!endpoint || subscriptions.getSubscriptionCount(queryCacheKey) === 0) {
      return store.dispatch(internalActions.removeQueryResult({ queryCacheKey }));
    }
    return store.dispatch(endpoint.initiate(originalArgs, { subscribe: false, forceRefetch: true }));
  });
}

/**
 * Drops the cached responses that no component uses and refetches the others; resolves when they have settled.
 * `resetApiState` would also abort running mutations, such as a payment, and blank the screens that still work.
 */
export async function reloadQueries(store: AppStore): Promise<void> {
  await Promise.all(services().flatMap((service) => reloadService(service, store)));
}

/** The service would refuse the same request again, or ask the member anew for the proof that they didn't give. */
export function isRefusal({ status = 0, retry, message = '' }: Partial<ZelkErrorDetails>) {
  const isRefused = status >= 400 && status < 500 && status !== 408 && status !== 429;
  return isRefused || retry === false || PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES.includes(message);
}

/** Asks again for the entries that a component uses. */
function askAgain(service: QueryService, store: Store, entries: [queryCacheKey: string, CacheEntry][]) {
  if (entries.length === 0) return;
  const subscriptions = subscriptionsOf(service, store);
  for (const [queryCacheKey, { endpointName, originalArgs, status, direction }] of entries) {
    if (subscriptions.getSubscriptionCount(queryCacheKey) === 0) continue;
    // Of a list in pages, the one that failed, or else all that are there.
    const options = { subscribe: false, forceRefetch: true, direction: status === 'rejected' ? direction : undefined };
    store.dispatch(service.endpoints[endpointName]?.initiate(originalArgs, options) as UnknownAction);
  }
}

/** Asks again for the queries that failed and that a component uses, if they were last sent before the given time. */
export function retryFailedQueries(store: Store, sentBefore: number) {
  for (const service of services()) {
    const failed = entriesOf(service, store).filter(
      ([, { status, error, startedTimeStamp = 0 }]) =>
        status === 'rejected' && startedTimeStamp <= sentBefore && !isRefusal(error ?? {}),
    );
    askAgain(service, store, failed);
  }
}

/** Asks again for what open pages were refused because nobody was signed in. */
export function retryRefusedToGuest(store: Store) {
  for (const service of services()) {
    const refused = entriesOf(service, store).filter(([, { error }]) => error?.status === 401);
    askAgain(service, store, refused);
  }
}

const OLD_MS = 30 * MINUTE_MS;

/**
 * Asks again for what open pages have shown for long, since it may have been changed elsewhere: by the property, a partner,
 * or the member on another device. It stays on screen meanwhile. A page that can't wait that long sets `refetchOnFocus`.
 */
export function refreshOldQueries(store: Store) {
  const readBefore = Date.now() - OLD_MS;
  for (const service of services()) {
    const old = entriesOf(service, store).filter(
      ([, { status, endpointName, fulfilledTimeStamp = 0 }]) =>
        status === 'fulfilled' && fulfilledTimeStamp <= readBefore && !service.endpoints[endpointName]?.isForOneOpening,
    );
    askAgain(service, store, old);
  }
}
