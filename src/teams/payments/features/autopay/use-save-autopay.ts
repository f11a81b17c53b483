import { usePaymentRefresh } from '@app/shared/wallet/use-card-choice';
import { autopayErrorMessageOf } from '@core/features/autopay/errors';
import { isSavedAs } from '@core/features/autopay/request-builders';
import { createAutopaymentByUser, findAutopaymentByUser } from '@core/features/autopay/requests';
import { autopayOfHome, isAutopaySetUp } from '@core/features/autopay/selectors';
import type { AutopayConfig, AutopayRequest, AutopayStatus } from '@core/features/autopay/types';
import { requireHomeOnScreen } from '@core/features/residence/recheck-home';
import { selectUnitUuid } from '@core/features/residence/selectors';
import { getStore } from '@core/features/store/current-store';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { useChangeCheck } from '@core/services/submission/use-change-check';
import { showErrorBanner } from '@kit/toasts/banners';
import { useState } from 'react';

type SaveResult = { saved: AutopayConfig } | { saved?: undefined; code?: string; message: string };

export const NOT_SAVED = 'We couldn’t save your autopay. Please try again.';
export const UNCONFIRMED =
  'We couldn’t confirm that your autopay was saved. Check your connection and try again. You won’t end up with two.';

export const HAS_CHANGED =
  'Your autopay has changed since you last saw it, so nothing was saved. Check it before you try again.';

/**
 * For a form that changes the autopay. Once another device has changed it, the form starts over from there, under the next
 * `key`: it would go on showing the former terms, and a second press would bring them back.
 */
export function useStartOver() {
  const [key, setKey] = useState(0);
  return {
    key,
    startOver() {
      showErrorBanner(HAS_CHANGED);
      setKey(key + 1);
    },
  };
}

/** Any other status says nothing about this save. */
const SAVED_STATUSES: AutopayStatus[] = ['ACTIVE', 'PENDING'];

/** A save replaces the whole autopay, so points that were chosen before are sent again, or they are off. */
export type WholeAutopay = AutopayRequest & Required<Pick<AutopayRequest, 'payWithPointsStrategy'>>;

/**
 * A save charges nothing and replaces the member's one autopay, so it needs no idempotency key. But a lost response
 * must not read as a failure while rent is in fact being drawn, so the autopay is then read back.
 */
export function useSaveAutopay() {
  const dispatch = useAppDispatch();
  const refreshPayment = usePaymentRefresh();
  const hasAutopayChanged = useChangeCheck(isSavedAs);
  async function readStored() {
    const read = await dispatch(findAutopaymentByUser());
    // It may be the autopay of a former home, with the same terms.
    const homeUuid = selectUnitUuid(getStore().getState());
    return findAutopaymentByUser.fulfilled.match(read) ? autopayOfHome(read.payload, homeUuid) : undefined;
  }
  /**
   * `shown`: the autopay that the member changes, as the form began with it. The store may hold a later one, read by another
   * screen.
   */
  return async (request: WholeAutopay, shown: AutopayConfig | undefined): Promise<SaveResult> => {
    // The autopay that is read here is that of the home which the service holds.
    try {
      await requireHomeOnScreen();
    } catch (error) {
      return { message: getErrorMessage(error, NOT_SAVED) };
    }
    const current = await readStored();
    if (!current) return { message: NOT_SAVED };
    const stored = isAutopaySetUp(current) ? current : undefined;
    if (hasAutopayChanged({ stored, shown, terms: request })) return { message: HAS_CHANGED };
    const result = await dispatch(createAutopaymentByUser(request));
    const isAnswered = createAutopaymentByUser.fulfilled.match(result);
    if (isAnswered && SAVED_STATUSES.includes(result.payload.status)) return { saved: result.payload };

    const error = isAnswered ? undefined : result.payload;
    if (error && isPlainRefusal(error.status, error.code)) {
      refreshPayment();
      return { code: error.code, message: autopayErrorMessageOf(error.code) ?? getErrorMessage(error, NOT_SAVED) };
    }
    const saved = await readStored();
    return saved && isSavedAs(saved, request) ? { saved } : { message: UNCONFIRMED };
  };
}
