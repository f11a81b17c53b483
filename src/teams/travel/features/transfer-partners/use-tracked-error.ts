import { TransferPartnerScreens } from '@core/constants/analytics-events/transfer-partner-events';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { useEffect, useEffectEvent } from 'react';

/** Reports each new error to analytics, without a toast. */
export function useTrackedError(
  error: unknown,
  trackingCode: string,
  lpId: string,
  trackingScreen: string = TransferPartnerScreens.TRANSFER_PARTNER,
) {
  const { handleError } = useErrorHandler();
  const report = useEffectEvent((failure: unknown) =>
    handleError({ error: failure, trackingCode, trackingScreen, additionalMetadata: { lpId }, shouldShowToast: false }),
  );
  useEffect(() => {
    if (error) report(error);
  }, [error]);
}
