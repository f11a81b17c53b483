import { applyGuestCheckoutRouting } from '@core/features/checkout-guest/routing';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { getTravelRetryConfig } from '@core/services/errors/travel-retry';
import { format, type ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { retryOptions } from '@core/services/network/retry';
import { readResponse } from '@core/services/network/schema';
import { isRecord } from '@core/services/utilities/is-record';
import type { BaseQueryApi, BaseQueryFn } from '@reduxjs/toolkit/query';
import { Svc } from './svc';
import type { ApiRequestArgs } from './types';

const METHODS = ['get', 'post', 'put', 'patch', 'delete'] as const;

/** Their reads, searches that are sent as POST included, are sent again after a lost connection. */
const RETRIED_SERVICES: unknown[] = [Svc.Travel, Svc.PointTransfer];

const lostConnection = getTravelRetryConfig({ retryCount: 2 });

/** After a time-out the member has waited long enough to hear of it. */
const travelRetries = {
  ...lostConnection,
  retryCondition: (error: unknown) =>
    !(isRecord(error) && error.code === 'ECONNABORTED') && lostConnection.retryCondition(error),
};

/** Of reads only: a change decides by itself whether it may be sent twice. */
function getReadRetries({ type, startReason }: BaseQueryApi, svc: ApiRequestArgs['svc']) {
  if (type === 'query' && RETRIED_SERVICES.includes(svc)) return travelRetries;
  // Until what a change affects has been read again, pages state what was before.
  return startReason === 'invalidation' ? retryOptions : undefined;
}

/** Turns an endpoint's request into a call of the fetcher and its outcome into data or the error record. */
export const baseQuery: BaseQueryFn<ApiRequestArgs, unknown, ZelkErrorDetails> = async (args, api) => {
  const { method, operationId, sentryTrack, svc, schema, ...request } = applyGuestCheckoutRouting(args, api.getState());
  const { fetcher, handleError } = api.extra as ThunkExtra;
  if (!METHODS.includes(method)) return { data: undefined };

  const report = (err: unknown) =>
    handleError({
      err,
      tags: {
        operationId: operationId ?? api.endpoint,
        path: request.url,
        svc,
        ...(sentryTrack ? { sentryTrack: 'true' as const } : {}),
      },
      state: api.getState(),
    });

  try {
    const { data } = await fetcher[method]({ ...getReadRetries(api, svc), ...request });
    return { data: schema ? readResponse(schema, data, report) : data };
  } catch (err) {
    report(err);
    return { error: format(err) };
  }
};
