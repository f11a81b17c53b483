import { registerQueryService } from '@core/features/store/registry';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { baseQuery } from '@core/services-query/base-query';
import { createApi } from '@core/services-query/create-api';
import { Svc } from '@core/services-query/svc';
import type { ApiRequestArgs } from '@core/services-query/types';
import type { ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';
import type { BaseQueryFn } from '@reduxjs/toolkit/query/react';
import { selectConcierge } from '../state';

export type ConciergeRequest = Pick<
  ApiRequestArgs,
  'url' | 'params' | 'body' | 'signal' | 'schema' | 'retryCount' | 'retryCondition'
> &
  Partial<Pick<ApiRequestArgs, 'method'>> & { absoluteUrl?: boolean };

// biome-ignore lint/suspicious/noExplicitAny: the store and the query service each bring their own view of the state.
export type ConciergeDispatch = ThunkDispatch<any, any, UnknownAction>;
export type ConciergeThunk<Result = void> = (dispatch: ConciergeDispatch, getState: () => unknown) => Result;

export const conciergeBaseQuery: BaseQueryFn<string | ConciergeRequest, unknown, ZelkErrorDetails> = (
  args,
  api,
  extraOptions,
) => {
  const { config } = selectConcierge(api.getState());
  if (!config) return { error: { code: 'NOT_CONFIGURED', message: 'Concierge config not set' } };
  const {
    url,
    absoluteUrl,
    method = 'get',
    ...rest
  }: ConciergeRequest = typeof args === 'string' ? { url: args } : args;
  const request = {
    ...rest,
    method,
    url: absoluteUrl ? url : `${config.pathPrefix}${url}`,
    auth: true,
    svc: Svc.ZelkConcierge,
    ...(config.baseUrl && { apiHost: config.baseUrl }),
  };
  return baseQuery(request, api, extraOptions);
};

export const UNREAD_COUNT_PLACEHOLDER_ARGS = undefined;

/** Holds only what the header's badge needs. The files beside this one inject the other endpoints. */
export const zelkConciergeApi = createApi({
  reducerPath: 'zelkConciergeApi',
  baseQuery: conciergeBaseQuery,
  tagTypes: ['ConversationsList', 'SuggestedPrompts', 'EscalationContacts'],
  endpoints: (build) => ({
    /** No count means none. */
    getUnreadCount: build.query<{ unreadConversationCount?: number }, void>({
      query: () => '/conversations/unread-count',
    }),
  }),
});

registerQueryService(zelkConciergeApi);

export const { useGetUnreadCountQuery } = zelkConciergeApi;
