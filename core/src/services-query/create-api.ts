import type { UnknownAction } from '@reduxjs/toolkit';
import {
  buildCreateApi,
  type CreateApi,
  coreModule,
  type coreModuleName,
  type Module,
  reactHooksModule,
  type reactHooksModuleName,
  skipToken,
} from '@reduxjs/toolkit/query/react';
import { useCallback, useEffect, useMemo, useRef } from 'react';
import { useDispatch } from 'react-redux';
import { createSelector } from './create-selector';

interface Result {
  currentData?: unknown;
  error?: unknown;
  isFetching: boolean;
  isLoading: boolean;
  isError: boolean;
}

/**
 * A query that failed stays failed while it is tried again. The library calls it loading again, and each component that
 * mounts with the same query tries again. So a parent that hides its child while the query loads would mount the child,
 * hide it, and mount it anew, with a request each time, for ever.
 */
function keepFailed<Query extends Result>(result: Query): Query {
  const isTriedAgain = result.isFetching && result.error !== undefined && result.currentData === undefined;
  return isTriedAgain ? { ...result, isLoading: false, isError: true } : result;
}

interface Query extends Result {
  refetch: () => unknown;
}

interface Endpoint {
  initiate: (arg: unknown, options: object) => UnknownAction;
}

/**
 * The library's `refetch` throws once its component is gone. Whoever awaits it after a request would then tell a member
 * who has gone back neither of a success nor of a failure.
 */
function useLastingRefetch(query: Query, { initiate }: Endpoint, arg: unknown): Query {
  const dispatch = useDispatch();
  const latestArg = useRef(arg);
  useEffect(() => {
    latestArg.current = arg;
  });
  const { refetch } = query;
  const lastingRefetch = useCallback(() => {
    try {
      return refetch();
    } catch (err) {
      if (latestArg.current === skipToken) throw err;
      return dispatch(initiate(latestArg.current, { forceRefetch: true, subscribe: false }));
    }
  }, [refetch, dispatch, initiate]);
  return useMemo(() => ({ ...query, refetch: lastingRefetch }), [query, lastingRefetch]);
}

interface Hooks extends Endpoint {
  useQuery: (arg: unknown, options?: { skip?: boolean }) => Query;
  useQueryState: (...options: unknown[]) => Result;
  useLazyQuery: (...options: unknown[]) => [unknown, Result, unknown];
}

const queryHooksModule = {
  name: 'queryHooks' as never,
  init: (api) => ({
    injectEndpoint(name, definition) {
      if (definition.type !== 'query') return;
      const hooks = (api.endpoints as Record<string, unknown>)[name] as Hooks;
      const { useQuery, useQueryState, useLazyQuery } = hooks;
      const title = `${name.charAt(0).toUpperCase()}${name.slice(1)}`;
      hooks.useQueryState = (...options) => keepFailed(useQueryState(...options));
      hooks.useQuery = (arg, options) =>
        keepFailed(useLastingRefetch(useQuery(arg, options), hooks, options?.skip ? skipToken : arg));
      hooks.useLazyQuery = (...options) => {
        const [trigger, result, last] = useLazyQuery(...options);
        return [trigger, keepFailed(result), last];
      };
      Object.assign(api, { [`use${title}Query`]: hooks.useQuery, [`useLazy${title}Query`]: hooks.useLazyQuery });
    },
  }),
} as Module<never>;

/** Makes a query service. Use this one, not the library's. */
export const createApi = buildCreateApi(
  coreModule({ createSelector }),
  reactHooksModule({ createSelector }),
  queryHooksModule,
) as CreateApi<typeof coreModuleName | typeof reactHooksModuleName>;
