import { useRef, useState } from 'react';
import { DUPE_SHEET_DEFAULT_MESSAGE } from './duplicate-payments';
import type { PendingPaymentExistsError } from './submission/errors';

interface Screen {
  openWarningSheet: () => void;
  setSubmitting: (isSubmitting: boolean) => void;
}

/** The way from the service's "like payment pending" to one payment that is made all the same. */
export function useDuplicatePaymentDetection({ openWarningSheet, setSubmitting }: Screen) {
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
      openWarningSheet();
    },
    prepareForceRetry() {
      isForced.current = true;
      setOverride(null);
    },
    clearDupeOverride: () => setOverride(null),
  };
}
