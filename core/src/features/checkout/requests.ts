import type { ZelkCashEligibility, ZelkCashQuestion } from '@core/features/zelk-cash/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';
import { readSessionRefusal } from './errors';
import { resolveBondTo } from './rules';
import type {
  CheckoutPatch,
  CheckoutSession,
  ComponentConfig,
  CreditPatch,
  DeliveryPatch,
  PaymentMethodPatch,
  PointsPatch,
  SessionData,
  SessionKey,
  UiComponent,
  ZelkCashPatch,
} from './types';

const sessionFields = s.object<CheckoutSession>({ id: s.string, status: s.string, version: s.number });

const contentFields = s.object<CheckoutSession>({
  data: s.object({}),
  uiComponents: s.array(
    s.object<UiComponent>({
      type: s.string,
      config: s.withDefault(s.object<ComponentConfig>({ bondTo: s.optional(s.record(s.string)) }), {}),
    }),
  ),
});

const totalsSchema = s.object({
  totalCents: s.number,
  subtotalCents: s.optional(s.number),
  shippingFeeCents: s.optional(s.number),
});

/**
 * The layout of `data` is the service's, but the totals of the summary, or of any component that is bound to them, must
 * not default to $0.00. An order that has ended may come without its content.
 */
const sessionSchema: s.Schema<CheckoutSession> = (value) => {
  const told = sessionFields(value);
  if (told.status !== 'OPEN') return { ...told, data: told.data ?? {}, uiComponents: told.uiComponents ?? [] };
  const session = contentFields(told);
  for (const { type, config } of session.uiComponents) {
    const needsTotals = type === 'PAYMENT_SUMMARY' || config.bondTo?.totals;
    if (needsTotals) totalsSchema(resolveBondTo(session.data, config.bondTo).totals, '.data.<totals>');
  }
  return session;
};

/** An amount that is left out counts as zero. */
const zelkCashSchema = s.object<ZelkCashEligibility>({
  zelkCashBalanceCents: s.optional(s.number),
  eligibleToUseAmountCents: s.optional(s.number),
  monthlyLimitAmountCents: s.optional(s.number),
});

/** A guest's requests are led to the public twin of these paths by the base query. */
const sessionRequest = <Method extends 'get' | 'post' | 'patch'>(method: Method, url: string) => ({
  method,
  url,
  auth: true,
  svc: Svc.Checkout,
});

/** An accepted change or confirmation counts as a success whatever its body is, so the body may be no session. */
const sessionOrNothing = s.orElse(sessionSchema, undefined);

const patchOf = (url: string, { sessionId: _, ...body }: CheckoutPatch & SessionKey) => ({
  ...sessionRequest('patch', url),
  schema: sessionOrNothing,
  body,
});

// biome-ignore lint/suspicious/noExplicitAny: the query library itself leaves the state open here.
type Dispatch = ThunkDispatch<any, unknown, UnknownAction>;

const editSession = (sessionId: string, edit: (session: CheckoutSession) => CheckoutSession) =>
  checkoutApi.util.updateQueryData('getCheckoutSession', { sessionId }, (session) => edit(session as CheckoutSession));

/** An answer that was under way while the order changed comes too late to say how it stands. */
function newerOf(known: CheckoutSession, told: CheckoutSession): CheckoutSession {
  const hasEnded = known.status !== 'OPEN' && told.status === 'OPEN';
  return hasEnded || told.version < known.version ? known : told;
}

const ENDED_AS: Readonly<Record<string, CheckoutSession['status']>> = {
  SESSION_EXPIRED: 'EXPIRED',
  SESSION_CAPTURED: 'CAPTURED',
  SESSION_ALREADY_CAPTURED: 'CAPTURED',
};

const refetchSession = (sessionId: string) =>
  checkoutApi.endpoints.getCheckoutSession.initiate({ sessionId }, { forceRefetch: true, subscribe: false });

/** A refusal often tells how the session stands: the screen then shows that at once. */
export function handlePatchSessionError(result: { error?: unknown }, sessionId: string, dispatch: Dispatch) {
  const refusal = readSessionRefusal(result.error);
  if (!refusal) return;
  const { status, code = '', version, data } = refusal;
  const end = status === 410 && Object.hasOwn(ENDED_AS, code) ? ENDED_AS[code] : undefined;
  if (end) dispatch(editSession(sessionId, (session) => ({ ...session, status: end })));
  const isOvertaken = status === 409 && code === 'ALLOCATION_CHANGED' && version !== undefined && data != null;
  if (!isOvertaken) return;
  let isReadable = true;
  dispatch(
    editSession(sessionId, (session) => {
      const changed = sessionOrNothing({ ...session, version, data: data as SessionData });
      isReadable = changed !== undefined;
      return changed ?? session;
    }),
  );
  if (!isReadable) void dispatch(refetchSession(sessionId));
}

/** What a confirmed order may have spent. */
export const REWARD_BALANCE_TAGS = [
  ZelkApiSliceTags.ZELK_CASH,
  ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS,
  ZelkApiSliceTags.LOYALTY_CREDITS,
  ZelkApiSliceTags.LOYALTY_AIRLINE_CREDITS,
];

interface Lifecycle {
  dispatch: Dispatch;
  queryFulfilled: PromiseLike<{ data: CheckoutSession | undefined }>;
}

/** Keeps the cached session as the service tells it, whatever became of the change. */
async function followChange({ sessionId }: SessionKey, { dispatch, queryFulfilled }: Lifecycle) {
  try {
    const { data: session } = await queryFulfilled;
    if (session) dispatch(editSession(sessionId, (known) => newerOf(known, session)));
  } catch (failure) {
    handlePatchSessionError(failure as { error?: unknown }, sessionId, dispatch);
  }
}

/**
 * Server-driven checkouts and the program's cash. Where a change isn't answered with the session as it now stands, its
 * caller reads the session again: the next change needs the new version.
 */
export const checkoutApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Wallet'] }).injectEndpoints({
  endpoints: (build) => ({
    getCheckoutSession: build.query<CheckoutSession, SessionKey>({
      query: ({ sessionId }) => ({
        ...sessionRequest('get', path`/v1/checkout/sessions/${sessionId}`),
        schema: sessionSchema,
      }),
      merge: (known, told) => newerOf(known as CheckoutSession, told),
      // The wallet's accounts pay. One may be added long after the member is back from its form.
      providesTags: ['Wallet'],
    }),
    patchCheckoutSessionPoints: build.mutation<CheckoutSession | undefined, PointsPatch>({
      query: (patch) => patchOf(path`/v1/checkout/sessions/${patch.sessionId}/points`, patch),
      onQueryStarted: followChange,
    }),
    patchCheckoutSessionPaymentMethod: build.mutation<CheckoutSession | undefined, PaymentMethodPatch>({
      query: (patch) => patchOf(path`/v1/checkout/sessions/${patch.sessionId}/payment-method`, patch),
      onQueryStarted: followChange,
    }),
    patchCheckoutSessionCredit: build.mutation<CheckoutSession | undefined, CreditPatch>({
      query: (patch) => patchOf(path`/v1/checkout/sessions/${patch.sessionId}/credit`, patch),
      onQueryStarted: followChange,
    }),
    patchCheckoutSessionZelkCash: build.mutation<CheckoutSession | undefined, ZelkCashPatch>({
      query: (patch) => patchOf(path`/v1/checkout/sessions/${patch.sessionId}/zelk-cash`, patch),
      onQueryStarted: followChange,
    }),
    patchCheckoutSessionDelivery: build.mutation<CheckoutSession | undefined, DeliveryPatch>({
      query: (patch) => patchOf(path`/v1/checkout/sessions/${patch.sessionId}/delivery`, patch),
      onQueryStarted: followChange,
    }),
    confirmCheckoutSession: build.mutation<CheckoutSession | undefined, SessionKey & { idempotencyKey: string }>({
      query: ({ sessionId, idempotencyKey }) => ({
        ...sessionRequest('post', path`/v1/checkout/sessions/${sessionId}/confirmation`),
        schema: sessionOrNothing,
        extraHeaders: { [IDEMPOTENCY_KEY]: idempotencyKey },
        stepUpContext: 'payment',
      }),
      onQueryStarted: followChange,
    }),
    getZelkCash: build.query<ZelkCashEligibility, ZelkCashQuestion>({
      query: (question) => ({
        method: 'get',
        url: '/v1/checkout/zelk-cash',
        auth: true,
        svc: Svc.Checkout,
        params: { ...question },
        schema: zelkCashSchema,
      }),
      providesTags: [ZelkApiSliceTags.ZELK_CASH],
    }),
  }),
});

export const { useGetCheckoutSessionQuery, useGetZelkCashQuery } = checkoutApi;
