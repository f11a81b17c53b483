import { CARD_BALANCE_TAGS, type CardArgs, cardRequest, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { editOnSuccess } from '@core/services-query/edit-on-success';
import { sendChange } from '@core/services-query/send-change';
import { paymentDayOf, paymentToday } from './rules';
import type { CardAutopay, CardPaymentRequest, CardScheduledPayment, ScheduledPaymentsData } from './types';

const paymentSchema = s.object<CardScheduledPayment>({
  paymentId: s.string,
  amount: s.optional(s.number),
  bankAccountId: s.optional(s.string),
  scheduledAt: s.dateString,
  status: s.optional(s.string),
});

const createdSchema = s.receipt<CardScheduledPayment>({
  paymentId: s.string,
  cardId: s.string,
  amount: s.number,
  bankAccountId: s.string,
  scheduledAt: s.dateString,
  status: s.string,
});

export const autopaySchema = s.object<CardAutopay>({
  amountType: s.string,
  amount: s.optional(s.number),
  bankAccountId: s.optional(s.string),
  daysBeforeDue: s.optional(s.number),
  nextPaymentAt: s.optional(s.dateString),
});

const scheduledPaymentsOf = ({ cardId }: CardArgs) => ({
  ...cardRequest('get', path`/zelk-card/cards/${cardId}/account/scheduled-payments`),
  schema: s.counted(
    'scheduledPayments',
    s.object<ScheduledPaymentsData>({
      scheduledPayments: s.optional(s.list(paymentSchema)),
      autopay: s.optional(autopaySchema),
    }),
  ),
});

/** A housing payment whose debit failed is resolved once the card is paid, so the payment history changes too. */
export const PAYMENT_TAGS = [...CARD_BALANCE_TAGS, 'cardPayments', 'PaymentHistory'] as const;

const ownTags = { addTagTypes: ['cardPayments', 'PaymentHistory'] as const };

const scheduleApi = zelkCardServicingApi.enhanceEndpoints(ownTags).injectEndpoints({
  endpoints: (build) => ({
    getCardScheduledPayments: build.query<ScheduledPaymentsData, CardArgs>({
      query: scheduledPaymentsOf,
      providesTags: ['cardPayments'],
    }),
  }),
});

/** Shows a change of what is scheduled, which `edit` returns, before it has been read again. */
export const editSchedule = (cardId: string, edit: (schedule: ScheduledPaymentsData) => ScheduledPaymentsData) =>
  scheduleApi.util.updateQueryData('getCardScheduledPayments', { cardId }, edit);

export const cardPaymentApi = scheduleApi.injectEndpoints({
  endpoints: (build) => ({
    createCardPayment: build.mutation<Partial<CardScheduledPayment>, CardPaymentRequest>({
      query: (body) => ({
        ...cardRequest('post', path`/zelk-card/cards/${body.cardId}/account/payments`, body),
        schema: createdSchema,
        stepUpContext: 'payment',
      }),
    }),

    findCardPayments: build.query<CardScheduledPayment[], CardArgs & { idempotencyKey: string }>({
      query: ({ cardId, idempotencyKey }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/account/payments`),
        params: { idempotencyKey },
        schema: s.array(paymentSchema),
      }),
    }),

    getCardIncompletePayments: build.query<CardScheduledPayment[], CardArgs>({
      query: ({ cardId }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/account/incomplete-payments`),
        schema: s.withDefault(s.list(paymentSchema), []),
      }),
    }),

    // Refetches after a failure too: the payment may have been made.
    cancelCardScheduledPayment: build.mutation<void, CardScheduledPayment>({
      queryFn: ({ cardId, paymentId, scheduledAt }, _api, _options, send) => {
        const url = path`/zelk-card/cards/${cardId}/account/scheduled-payments/${paymentId}`;
        return sendChange<void>(send, cardRequest('delete', url), async () => {
          // What is due today may be missing because it was made.
          if (paymentDayOf(scheduledAt) <= paymentToday()) return false;
          const leftOut = s.countLeftOut();
          const held = (await send(scheduledPaymentsOf({ cardId }))).data as ScheduledPaymentsData | undefined;
          if (!held || s.countLeftOut() !== leftOut) return false;
          return !held.scheduledPayments?.some((payment) => payment.paymentId === paymentId) && { data: undefined };
        });
      },
      invalidatesTags: PAYMENT_TAGS,
      ...editOnSuccess(({ cardId, paymentId }: CardScheduledPayment) =>
        editSchedule(cardId, ({ scheduledPayments, ...schedule }) => ({
          ...schedule,
          scheduledPayments: scheduledPayments?.filter((payment) => payment.paymentId !== paymentId),
        })),
      ),
    }),
  }),
});

export const {
  useCreateCardPaymentMutation,
  useLazyFindCardPaymentsQuery,
  useLazyGetCardIncompletePaymentsQuery,
  useCancelCardScheduledPaymentMutation,
} = cardPaymentApi;

/** Payments are made on their day without the app's knowledge, so every screen reads them again. */
export const useScheduledPayments = (cardId: string) =>
  cardPaymentApi.useGetCardScheduledPaymentsQuery(
    { cardId },
    { skip: !cardId, refetchOnMountOrArgChange: true, refetchOnFocus: true },
  );
