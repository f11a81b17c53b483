import { memberKey } from '@core/features/auth/member-keys';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { useGetClaimStatusQuery } from './requests';
import { CLAIM_FAILED } from './rules';

/** Asks the service again on every mount, and retries a failure once. */
export function useClaimBlockStatus(skip = false) {
  const { data, isLoading, isUninitialized, isFetching, isError, refetch } = useGetClaimStatusQuery(undefined, {
    skip,
    refetchOnMountOrArgChange: true,
  });
  const hasRetried = useRef(false);
  useEffect(() => {
    if (skip || !isError || hasRetried.current) return;
    hasRetried.current = true;
    void refetch();
  }, [skip, isError, refetch]);
  return {
    isBlocked: data?.blocked ?? false,
    hasAttemptedClaim: data?.hasAttemptedClaim ?? false,
    lastAttemptStatus: data?.lastAttemptStatus,
    lastAttemptErrorCode: data?.lastAttemptErrorCode,
    lastAttemptTime: data?.lastAttemptTime,
    nextEligibleDate: data?.nextEligibleDate ?? null,
    isLoading: isLoading || (!skip && (isUninitialized || (isError && isFetching))),
    isFetching: !skip && isFetching,
    isError,
    refetch,
  };
}

const dismissedAttemptKey = () => memberKey('dismissed-mortgage-claim-attempt');

/** Whether the Rent tab shows a failed claim in place of its content. A dismissal holds until the next attempt. */
export function useMortgageClaimFailurePreview() {
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const { data: home } = useSelector(selectPropertyUnit);
  const skip = !isSignedIn || home?.isMortgage === true;
  const status = useClaimBlockStatus(skip);
  const { lastAttemptStatus, isLoading, isError } = status;
  // The service may send the time as a number, or not at all.
  const attempt = String(status.lastAttemptTime ?? 'unknown');
  const [dismissedNow, setDismissedNow] = useState<string>();
  const hasFailed = !skip && lastAttemptStatus === CLAIM_FAILED;
  return {
    status,
    showClaimFailurePreview: hasFailed && attempt !== (dismissedNow ?? zelkStorage.getString(dismissedAttemptKey())),
    /** Rent in the network is never held up by this, and what stands there after a failure stays while it is tried again. */
    shouldWaitForClaimStatus: isLoading && !isError && !home?.inNetwork,
    dismissClaimFailure() {
      zelkStorage.setString(dismissedAttemptKey(), attempt);
      setDismissedNow(attempt);
    },
  };
}
