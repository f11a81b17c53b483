import type { Dispatch, ThunkAction, ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';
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
  status?: string;
  data?: unknown;
  currentData?: unknown;
  error?: unknown;
  isFetching: boolean;
  isLoading: boolean;
  isSuccess: boolean;
  isError: boolean;
}

/**
 * What a query says is about its current arguments. The library keeps the `data` of the former ones until the next
 * answer is there, and a screen would show another card's balance, or pay for the home that was left. `useLatestData`
 * has that for the lists that want it.
 *
 * A query that failed stays failed while it is tried again. The library calls it loading again, and each component that
 * mounts with the same query tries again. So a parent that hides its child while the query loads would mount the child,
 * hide it, and mount it anew, with a request each time, for ever.
 */
function ofCurrentArguments<Query extends Result>(result: Query): Query {
  // A query that selects from its result has its own fields.
  if (result.currentData !== undefined || !('currentData' in result)) return result;
  const hasFailed = result.error !== undefined;
  return {
    ...result,
    data: undefined,
    isLoading: result.isFetching && !hasFailed,
    isSuccess: result.status === 'fulfilled',
    isError: hasFailed,
  };
}

interface Query extends Result {
  refetch: () => unknown;
}

type SendRequest = ThunkAction<Promise<unknown> & { unsubscribe: () => void }, unknown, unknown, UnknownAction>;

interface Endpoint {
  initiate: (arg: unknown, options?: { forceRefetch?: boolean | number; subscribe?: boolean }) => SendRequest;
}

/**
 * The library gives up a request for one opening when its page closes. A checkout that awaits a fresh price would then
 * tell a member who has gone back that the connection failed. So such a request itself counts as a page until it ends.
 */
const lasting =
  (send: SendRequest): SendRequest =>
  (...store) => {
    const request = send(...store);
    void request.finally(request.unsubscribe);
    return request;
  };

/** The library's `refetch` throws once its component is gone, and isn't lasting before. */
function useLastingRefetch(query: Query, { initiate }: Endpoint, arg: unknown): Query {
  const dispatch = useDispatch<ThunkDispatch<unknown, unknown, UnknownAction>>();
  const latestArg = useRef(arg);
  useEffect(() => {
    latestArg.current = arg;
  });
  const { refetch } = query;
  const lastingRefetch = useCallback(
    () =>
      latestArg.current === skipToken
        ? refetch()
        : dispatch(initiate(latestArg.current, { forceRefetch: true, subscribe: false })),
    [refetch, dispatch, initiate],
  );
  return useMemo(() => ({ ...query, refetch: lastingRefetch }), [query, lastingRefetch]);
}

interface Hooks extends Endpoint {
  /** Each opening of a page asks anew, as for a quote, an address that works once, or what a form begins with. */
  isForOneOpening?: boolean;
  useQuery: (arg: unknown, options?: { skip?: boolean }) => Query;
  useQueryState: (...options: unknown[]) => Result;
  useLazyQuery: (...options: unknown[]) => [unknown, Result, unknown];
  useInfiniteQuery: (...options: unknown[]) => Result;
}

const queryHooksModule = {
  name: 'queryHooks' as never,
  init: (api) => ({
    injectEndpoint(name, definition) {
      const hooks = (api.endpoints as Record<string, unknown>)[name] as Hooks;
      if (definition.type !== 'mutation') hooks.isForOneOpening = definition.keepUnusedDataFor === 0;
      const title = `${name.charAt(0).toUpperCase()}${name.slice(1)}`;
      if (definition.type === 'infinitequery') {
        const { useInfiniteQuery } = hooks;
        hooks.useInfiniteQuery = (...options) => ofCurrentArguments(useInfiniteQuery(...options));
        Object.assign(api, { [`use${title}InfiniteQuery`]: hooks.useInfiniteQuery });
      }
      if (definition.type !== 'query') return;
      const { initiate, useQuery, useQueryState, useLazyQuery } = hooks;
      hooks.initiate = (arg, options) =>
        hooks.isForOneOpening && options?.forceRefetch && options.subscribe === false
          ? lasting(initiate(arg, { ...options, subscribe: true }))
          : initiate(arg, options);
      hooks.useQueryState = (...options) => ofCurrentArguments(useQueryState(...options));
      hooks.useQuery = (arg, options) =>
        ofCurrentArguments(useLastingRefetch(useQuery(arg, options), hooks, options?.skip ? skipToken : arg));
      hooks.useLazyQuery = (...options) => {
        const [trigger, result, last] = useLazyQuery(...options);
        return [trigger, ofCurrentArguments(result), last];
      };
      Object.assign(api, { [`use${title}Query`]: hooks.useQuery, [`useLazy${title}Query`]: hooks.useLazyQuery });
    },
  }),
} as Module<never>;

type Update = (endpointName: string, ...args: unknown[]) => (dispatch: Dispatch, getState: () => unknown) => Edit;
type FindRead = (endpointName: string, arg: unknown) => unknown;

interface Edit {
  undo: () => void;
}

interface Read {
  fulfilledTimeStamp?: number;
}

/**
 * Taking an optimistic edit back puts the former values in their former places. If the records were read again since, that
 * would overwrite newer ones, or throw where a place is gone. What was read since holds no such edit, unless the query adds
 * what it reads to what it holds, page by page.
 *
 * `keep` makes the edit once more in what is being read: that was asked for before the change, and would overwrite it.
 */
const optimisticEditsModule = {
  name: 'optimisticEdits' as never,
  init(api, _options, { endpointDefinitions }) {
    const util = api.util as unknown as { updateQueryData: Update; getRunningQueryThunk: FindRead };
    const endpoints = api.endpoints as unknown as Record<
      string,
      { select: (arg: unknown) => (state: unknown) => Read }
    >;
    const { updateQueryData } = util;
    util.updateQueryData =
      (endpointName, arg, ...rest) =>
      (dispatch, getState) => {
        const findReadTime = () => endpoints[endpointName]?.select(arg)(getState()).fulfilledTimeStamp;
        const definition = endpointDefinitions[endpointName];
        const keepsEdits = definition?.type === 'infinitequery' || (definition?.type === 'query' && definition.merge);
        const make = () => ({
          editedTime: findReadTime(),
          edit: dispatch(updateQueryData(endpointName, arg, ...rest) as never) as Edit,
        });
        let latest = make();
        let isUndone = false;
        const isReadSince = () => findReadTime() !== latest.editedTime;
        return {
          ...latest.edit,
          undo() {
            isUndone = true;
            if (keepsEdits || !isReadSince()) latest.edit.undo();
          },
          keep() {
            const read = dispatch(util.getRunningQueryThunk(endpointName, arg) as never) as
              | Promise<unknown>
              | undefined;
            void read?.then(() => {
              if (!isUndone && isReadSince()) latest = make();
            });
          },
        };
      };
    return { injectEndpoint() {} };
  },
} as Module<never>;

type Create = CreateApi<typeof coreModuleName | typeof reactHooksModuleName>;

const create = buildCreateApi(
  coreModule({ createSelector }),
  reactHooksModule({ createSelector }),
  queryHooksModule,
  optimisticEditsModule,
) as Create;

/**
 * Makes a query service. Use this one, not the library's: after a change, that one reads nothing anew until every other
 * request has ended, however slow, and the old balance would show as the current one.
 */
export const createApi = ((options) => create({ invalidationBehavior: 'immediately', ...options })) as Create;
