import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useRef, useState } from 'react';
import { DUPE_SHEET_DEFAULT_MESSAGE } from './duplicate-payments';
import type { PendingPaymentExistsError } from './submission/errors';
import { PAYMENT_FAILED_TITLE } from './submission/handle-payment-error';

interface Screen {
  openWarningSheet: () => void;
  setSubmitting: (isSubmitting: boolean) => void;
}

/** The way from the service's "like payment pending" to one payment that is made all the same. */
export function useDuplicatePaymentDetection({ openWarningSheet, setSubmitting }: Screen) {
  const showRefusal = useRefusalNotice();
  const isForced = useRef(false);
  const [backendDupeOverride, setOverride] = useState<string | null>(null);

  return {
    /** What the sheet says; null while no refusal is shown. */
    backendDupeOverride,
    /** Take it at the start of each submission: a member's yes counts for one. */
    consumeForcePaymentInitiation(): boolean {
      const wasForced = isForced.current;
      isForced.current = false;
      return wasForced;
    },
    handleDuplicatePaymentError({ backendMessage }: PendingPaymentExistsError) {
      setOverride(backendMessage || DUPE_SHEET_DEFAULT_MESSAGE);
      // The sheet's own button has to answer, so the screen is no longer busy when it opens.
      setSubmitting(false);
      if (showRefusal(PAYMENT_FAILED_TITLE, 'Another payment like it is already on its way.')) return;
      openWarningSheet();
    },
    prepareForceRetry() {
      isForced.current = true;
      setOverride(null);
    },
    clearDupeOverride: () => setOverride(null),
  };
}
