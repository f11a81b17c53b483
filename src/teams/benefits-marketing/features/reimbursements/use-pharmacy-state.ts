import { useFlag } from '@core/features/flags/flag-client';
import { useGetOnboardedUserQuery, useGetPharmacyTransactionsQuery } from '@core/features/pharmacy/requests';
import { categorizeTransactions } from '@core/features/pharmacy/rules';
import { selectUserId } from '@core/features/user/selectors';
import { useSelector } from 'react-redux';
import { isWorthWatching } from './rules';

const ALL = { allClaimStatuses: true };
const WATCH_EVERY_MS = 15_000;

/** Whether purchases can be claimed at the moment. */
export const useIsClaimingOn = () => useFlag('app.local-merchants.feature.rebill-pharmacy');

/** The member's purchases at the partner pharmacy, by whether they have been claimed. */
export function usePharmacyState() {
  const { currentData, isError, error, isFetching, refetch } = useGetPharmacyTransactionsQuery(ALL);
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

/** Reads the purchases, and the balance that pays for them, again while they are in sight and about to change. */
export function useWatchedPurchases(isInSight: boolean, isExpectingPurchases: boolean) {
  const { currentData } = useGetPharmacyTransactionsQuery(ALL);
  const isChanging = isExpectingPurchases || isWorthWatching(currentData?.pharmacyTransactions ?? []);
  const userId = useSelector(selectUserId);
  const polling = { pollingInterval: isInSight && isChanging ? WATCH_EVERY_MS : 0, skipPollingIfUnfocused: true };
  useGetPharmacyTransactionsQuery(ALL, { ...polling, refetchOnMountOrArgChange: true, refetchOnFocus: true });
  // Only in sight: a form that asks for an account's missing details lies over it and needs what was read before.
  useGetOnboardedUserQuery({ userId: userId ?? '' }, { ...polling, skip: !userId, refetchOnFocus: isInSight });
}
