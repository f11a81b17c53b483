import type { Schema } from '@core/services/network/schema';
import type { FetcherRequest } from '@core/services/network/types';
import type { Svc, SvcTypes } from './svc';

/** What an endpoint's query function returns: the request, and what error reports say about it. */
export interface ApiRequestArgs extends FetcherRequest {
  method: 'get' | 'post' | 'put' | 'patch' | 'delete';
  /** Checks the response before `transformResponse` or an action's `read` sees it. A mismatch fails the request. */
  schema?: Schema<unknown>;
  svc?: Svc | SvcTypes | (string & {});
  /** The operation's name in error reports; the endpoint's name when absent. */
  operationId?: string;
  /** Asks the error reporter to track this failure. */
  sentryTrack?: boolean;
}
