import { useAppDispatch } from '@core/features/store/hooks';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import type { LookUpOptions, SubmissionOptions, Verdict } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { ownValue } from '@core/services/utilities/own-value';
import { randomUuid } from '@platform/random';
import { useState } from 'react';
import {
  cardPaymentApi,
  editSchedule,
  PAYMENT_TAGS,
  useCreateCardPaymentMutation,
  useLazyFindCardPaymentsQuery,
} from './requests';
import { formatScheduledPaymentDate } from './rules';
import type { AmountOption, CardScheduledPayment, ScheduledPaymentsData } from './types';

export interface PaymentOrder {
  option: AmountOption;
  bankAccountId: string;
  /** Absent for a payment made now. */
  scheduledAt?: string;
}

function readAnswer({ status }: CardScheduledPayment): Verdict {
  if (status === 'CANCELED') return 'canceled';
  return status === 'FAILED' ? 'refused' : 'accepted';
}

export function useCardPaymentLookUp(cardId: string): LookUpOptions<CardScheduledPayment> {
  const dispatch = useAppDispatch();
  const [findCardPayments] = useLazyFindCardPaymentsQuery();
  return {
    name: `card-payment:${cardId}`,
    readAnswer,
    lookUp: async ({ idempotencyKey }) => getOnlyRecord(await findCardPayments({ cardId, idempotencyKey }).unwrap()),
    onAccepted(payment) {
      // Until the schedule has been read again, the card’s page would still ask for what this payment covers.
      if (payment?.status === 'SCHEDULED' && payment.paymentId) {
        const add = ({ scheduledPayments = [], ...schedule }: ScheduledPaymentsData) => ({
          ...schedule,
          scheduledPayments: [...scheduledPayments.filter(({ paymentId }) => paymentId !== payment.paymentId), payment],
        });
        dispatch(editSchedule(cardId, add));
      }
      dispatch(cardPaymentApi.util.invalidateTags([...PAYMENT_TAGS]));
    },
  };
}

const ENDS = { CANCELED: 'was canceled', FAILED: 'didn’t go through' };

function describe({ option, scheduledAt }: PaymentOrder) {
  const payment = `${formatCardAmount(option.amount)} card payment`;
  return scheduledAt ? `${payment} on ${formatScheduledPaymentDate(scheduledAt)}` : payment;
}

/** Both ways to send a payment share one key, until the caller unmounts or the key's payment has failed or been canceled. */
export function useCardPayment(cardId: string, recheck: (order: PaymentOrder) => Promise<string | undefined>) {
  const [flowKey, setFlowKey] = useState(randomUuid);
  const [createCardPayment] = useCreateCardPaymentMutation();
  const [findCardPayments] = useLazyFindCardPaymentsQuery();
  const lookUp = useCardPaymentLookUp(cardId);

  // A payment that failed, or was canceled after its response was lost, has used up the key: the service would replay
  // its response and pay nothing, or refuse a payment of another kind.
  async function replaceSpentKey() {
    const [earlier] = await findCardPayments({ cardId, idempotencyKey: flowKey }).unwrap();
    const end = ownValue(ENDS, earlier?.status);
    if (!end) return undefined;
    setFlowKey(randomUuid());
    return `Your earlier payment ${end}. Confirm again to make a new one.`;
  }

  const sending = (extra: {
    confirmPotentialDuplicate?: true;
  }): SubmissionOptions<PaymentOrder, CardScheduledPayment> => ({
    ...lookUp,
    flowKey,
    recheck: async (order) => (await replaceSpentKey()) ?? recheck(order),
    describe,
    async send({ option, bankAccountId, scheduledAt }, { idempotencyKey, pin }) {
      const payment = { cardId, amountType: option.id, bankAccountId };
      const pinned = pin({ scheduledAt: scheduledAt ?? new Date(getCurrentTimestamp()).toISOString(), ...extra });
      const created = await createCardPayment({
        ...payment,
        amount: option.id === 'FIXED_AMOUNT' ? option.amount : undefined,
        idempotencyKey,
        ...pinned,
      }).unwrap();
      return {
        ...payment,
        paymentId: '',
        paymentType: 'ONE_TIME',
        amount: option.amount,
        scheduledAt: pinned.scheduledAt,
        status: scheduledAt ? 'SCHEDULED' : 'PAID',
        ...created,
      };
    },
  });
  const { submit, isSubmitting } = useSubmission(sending({}));
  const confirmed = useSubmission(sending({ confirmPotentialDuplicate: true }));
  return { submit, submitConfirmed: confirmed.submit, isSubmitting };
}
