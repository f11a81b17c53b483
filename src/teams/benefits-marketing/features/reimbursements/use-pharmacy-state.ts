import { useFlag } from '@core/features/flags/flag-client';
import {
  ALL_PURCHASES,
  useGetOnboardedUserQuery,
  useGetPharmacyTransactionsQuery,
} from '@core/features/pharmacy/requests';
import { categorizeTransactions, validateClaimDate } from '@core/features/pharmacy/rules';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { selectUserId } from '@core/features/user/selectors';
import { formatCents } from '@core/services/format/money';
import { HOUR_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { useSelector } from 'react-redux';
import { isWorthWatching, sumEligibleCents } from './rules';

const WATCH_EVERY_MS = 15_000;

/** Whether purchases can be claimed at the moment. */
export const useIsClaimingOn = () => useFlag('app.local-merchants.feature.rebill-pharmacy');

/** The member's purchases at the partner pharmacy, by whether they have been claimed. */
export function usePharmacyState() {
  const { currentData, isError, error, isFetching, refetch } = useGetPharmacyTransactionsQuery(ALL_PURCHASES);
  const { eligible, reimbursed } = categorizeTransactions(currentData?.pharmacyTransactions ?? []);
  return {
    eligibleTransactions: eligible,
    reimbursedTransactions: reimbursed,
    isLoading: currentData === undefined && !isError,
    hasFailed: currentData === undefined && isError,
    error,
    isFetching,
    refetch,
  };
}

/** Tells why the member's plan takes no claim for a purchase, such as one from before it started. */
export function useClaimRefusal() {
  const { userTPAData: account } = useHsaFsaRTKQ();
  const now = useTimestamp({ every: HOUR_MS });
  return (purchase: PharmacyTransaction): string | undefined => {
    const check = account && validateClaimDate(purchase, account, { now });
    return check && !check.valid ? check.message : undefined;
  };
}

/** "$48.12 to reimburse" */
export function useEligibleTotal(): string {
  const { eligibleTransactions } = usePharmacyState();
  const getRefusal = useClaimRefusal();
  const cents = sumEligibleCents(eligibleTransactions.filter((purchase) => !getRefusal(purchase)));
  return cents > 0 ? `${formatCents(cents)} to reimburse` : 'Nothing to reimburse right now';
}

/** Reads the purchases, and the balance that pays for them, again while they are in sight and about to change. */
export function useWatchedPurchases(isInSight: boolean, isExpectingPurchases: boolean) {
  const { currentData } = useGetPharmacyTransactionsQuery(ALL_PURCHASES);
  const isChanging = isExpectingPurchases || isWorthWatching(currentData?.pharmacyTransactions ?? []);
  const userId = useSelector(selectUserId);
  const polling = { pollingInterval: isInSight && isChanging ? WATCH_EVERY_MS : 0, skipPollingIfUnfocused: true };
  useGetPharmacyTransactionsQuery(ALL_PURCHASES, { ...polling, refetchOnMountOrArgChange: true, refetchOnFocus: true });
  // Only in sight: a form that asks for an account's missing details lies over it and needs what was read before.
  useGetOnboardedUserQuery({ userId: userId ?? '' }, { ...polling, skip: !userId, refetchOnFocus: isInSight });
}
