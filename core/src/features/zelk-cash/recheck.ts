import { checkoutApi } from '@core/features/checkout/requests';
import type { AppDispatch } from '@core/features/store/create-store';
import type { ZelkCashQuestion } from './types';

/** Whether this much can still go to a purchase. A screen that asked the same question then shows what is left. */
export async function isZelkCashLeft(dispatch: AppDispatch, question: ZelkCashQuestion, cents: number) {
  const read = checkoutApi.endpoints.getZelkCash.initiate(question, { forceRefetch: true, subscribe: false });
  return ((await dispatch(read).unwrap()).eligibleToUseAmountCents ?? 0) >= cents;
}
