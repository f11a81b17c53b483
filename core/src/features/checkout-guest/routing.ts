import { Svc } from '@core/services-query/svc';
import type { ApiRequestArgs } from '@core/services-query/types';
import { selectCheckoutClientSecret, selectIsCheckoutGuest } from './state';

const MEMBER_SESSIONS = '/v1/checkout/sessions';

/** Sends a guest's checkout requests to the public paths, with the session's secret in place of a member's token. */
export function applyGuestCheckoutRouting(args: ApiRequestArgs, state: unknown): ApiRequestArgs {
  if (args.svc !== Svc.Checkout || !args.url.startsWith(MEMBER_SESSIONS)) return args;
  if (!selectIsCheckoutGuest(state)) return args;

  const clientSecret = selectCheckoutClientSecret(state);
  return {
    ...args,
    url: `/public${args.url}`,
    auth: false,
    extraHeaders: { ...args.extraHeaders, ...(clientSecret ? { Authorization: `Bearer ${clientSecret}` } : {}) },
  };
}
