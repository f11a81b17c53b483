import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';

/** Ends everything that the account does, autopay and rent reporting first. */
export const closeAccount = createServiceAction<{ requestedAt: string }, { headers: Record<string, string> }>(
  'user/closeAccount',
  ({ headers }) => ({
    method: 'post',
    url: '/user/account/closure',
    auth: true,
    svc: Svc.User,
    operationId: 'closeAccount',
    extraHeaders: headers,
    body: {},
  }),
);
