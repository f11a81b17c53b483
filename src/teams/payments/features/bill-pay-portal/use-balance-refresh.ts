import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { PaymentsEvents, PaymentsScreens } from '@core/constants/analytics-events/payments-events';
import { ZelkEventType } from '@core/services/analytics/product-analytics';
import { useEffect, useRef, useState } from 'react';
import { useFirstTimeConnection } from './first-time-connection';
import { useBillPayConnection } from './use-connection';

const STATUS_CHECK_DELAY_MS = 5000;

export function useBalanceRefresh({
  onShowMFAConfirmation,
  onError,
}: {
  onShowMFAConfirmation: () => void;
  onError: (error: unknown) => void;
}) {
  const { info, propertyDomainUrl, fetchConnectionStatus, refreshBalance, getIsMfaRequired } = useBillPayConnection();
  const [isFirstTime] = useFirstTimeConnection();
  const [isRefreshing, setIsRefreshing] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function begin(code: string) {
    const metadata = { screen: PaymentsScreens.BILL_PAY_AI, property: propertyDomainUrl };
    trackPaymentEvent(ZelkEventType.OBJECT_CLICK, { code, metadata });
    setIsRefreshing(true);
  }

  async function checkJob(updatedJobId: string) {
    const status = await fetchConnectionStatus({ isConnectionCompleted: false, updatedJobId });
    if (status?.mfaRequired) onShowMFAConfirmation();
    setIsRefreshing(false);
  }

  async function refresh() {
    clearTimeout(timer.current);
    if (isFirstTime) {
      const jobId = info?.jobInfo?.jobId;
      if (!jobId) return;
      begin(PaymentsEvents.BILL_PAY_AI_FETCH_BALANCE_CLICKED);
      timer.current = setTimeout(() => void checkJob(jobId), STATUS_CHECK_DELAY_MS);
      return;
    }
    begin(PaymentsEvents.BILL_PAY_AI_CONNECTION_REFRESH_CLICKED);
    // The flag is read afterwards, since this very refresh may be what makes the portal ask for a code.
    await refreshBalance().then(() => getIsMfaRequired() && onShowMFAConfirmation(), onError);
    setIsRefreshing(false);
  }

  return { refresh, isRefreshing };
}
