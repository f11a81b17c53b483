/*
 * Turns short descriptions into query and mutation endpoints on the builder it is given. Both
 * kinds pass through `request`, which joins the path and fills in the caller's defaults, and then
 * add their own method, parameters or body. The result is the argument that `baseQuery` receives.
 */
import type { EndpointBuilder, TagDescription } from '@reduxjs/toolkit/query';
import type { baseQuery } from './base-query';
import type { ApiRequestArgs } from './types';

interface Defaults {
  baseUrl?: string;
  apiHost?: string;
  svc?: ApiRequestArgs['svc'];
}

interface Description<Argument> extends Defaults {
  method?: ApiRequestArgs['method'];
  schema?: ApiRequestArgs['schema'];
  url: string | ((argument: Argument) => string);
}

interface QueryDescription<Result, Argument, Tags extends string> extends Description<Argument> {
  transformQuery?: (argument: Argument) => Record<string, unknown> | undefined;
  /**
   * `never` as the parameter lets a description declare the response type it expects; the cast in
   * `query` makes it fit the builder.
   */
  transformResponse?: (data: never) => Result;
  providesTags?: readonly TagDescription<Tags>[];
  /** Seconds that an answer nobody looks at is kept. */
  cacheTime?: number;
}

interface WriteDescription<Argument, Tags extends string> extends Description<Argument> {
  body?: (argument: Argument) => unknown;
  invalidatesTags?: readonly TagDescription<Tags>[];
}

/**
 * Builds authenticated endpoints that differ only in path, parameters and tags.
 * @deprecated Use `build.query` and `build.mutation` directly, as `wallet.ts` does.
 */
export function createRailwayEndpoints<Tags extends string, Path extends string>(
  builder: EndpointBuilder<typeof baseQuery, Tags, Path>,
  defaults: Defaults = {},
) {
  function request<Argument>(operationId: string, description: Description<Argument>, argument: Argument) {
    // A default applies only where the description leaves a value undefined. With a default
    // `baseUrl` of `/a` and the url `/b`, the path is `/a/b`, but a description with an empty
    // `baseUrl` gives `/b`.
    const { url, baseUrl = defaults.baseUrl ?? '', apiHost = defaults.apiHost, svc = defaults.svc } = description;
    return {
      operationId,
      auth: true,
      url: baseUrl + (typeof url === 'function' ? url(argument) : url),
      ...(apiHost === undefined ? {} : { apiHost }),
      ...(svc === undefined ? {} : { svc }),
      schema: description.schema,
    };
  }

  function query<Result, Argument = void>(operationId: string, description: QueryDescription<Result, Argument, Tags>) {
    // A `cacheTime` of 0 is passed on, as only undefined is left out. In a service from
    // `create-api`, 0 makes each opening ask anew.
    const { method = 'get', transformQuery, transformResponse, providesTags, cacheTime } = description;
    return builder.query<Result, Argument>({
      query(argument) {
        // Without `transformQuery` the whole argument is sent as parameters, even if `url` has
        // used it: `{ id: '7' }` would be in the path and in the query string. A `transformQuery`
        // that returns undefined sends none.
        const params = transformQuery ? transformQuery(argument) : (argument as Record<string, unknown> | undefined);
        return { ...request(operationId, description, argument), method, ...(params ? { params } : {}) };
      },
      ...(transformResponse ? { transformResponse: transformResponse as (data: unknown) => Result } : {}),
      ...(providesTags ? { providesTags } : {}),
      ...(cacheTime === undefined ? {} : { keepUnusedDataFor: cacheTime }),
    });
  }

  function mutation<Result, Argument = void>(operationId: string, description: WriteDescription<Argument, Tags>) {
    // Without `body` the argument itself is the body.
    const { method = 'post', body, invalidatesTags } = description;
    return builder.mutation<Result, Argument>({
      query: (argument) => ({
        ...request(operationId, description, argument),
        method,
        body: (body ? body(argument) : argument) as ApiRequestArgs['body'],
      }),
      ...(invalidatesTags ? { invalidatesTags } : {}),
    });
  }

  // `method` comes after the spread, so it wins over one in the description.
  const patch = <Result, Argument = void>(operationId: string, description: WriteDescription<Argument, Tags>) =>
    mutation<Result, Argument>(operationId, { ...description, method: 'patch' });

  return { query, mutation, patch };
}
