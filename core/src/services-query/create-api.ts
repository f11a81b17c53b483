import {
  buildCreateApi,
  type CreateApi,
  coreModule,
  type coreModuleName,
  type Module,
  reactHooksModule,
  type reactHooksModuleName,
} from '@reduxjs/toolkit/query/react';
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

type Hook = (...options: unknown[]) => Result;
type LazyHook = (...options: unknown[]) => [unknown, Result, unknown];
type Hooks = Record<string, Hook> & Record<'useLazyQuery', LazyHook>;

const keepFailedModule = {
  name: 'keepFailed' as never,
  init: (api) => ({
    injectEndpoint(name, definition) {
      if (definition.type !== 'query') return;
      const hooks = (api.endpoints as Record<string, unknown>)[name] as Hooks;
      const { useQuery, useQueryState, useLazyQuery } = hooks;
      const title = `${name.charAt(0).toUpperCase()}${name.slice(1)}`;
      hooks.useQueryState = (...options) => keepFailed((useQueryState as Hook)(...options));
      hooks.useQuery = (...options) => keepFailed((useQuery as Hook)(...options));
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
  keepFailedModule,
) as CreateApi<typeof coreModuleName | typeof reactHooksModuleName>;
