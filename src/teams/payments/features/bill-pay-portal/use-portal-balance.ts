import { skipToken } from '@reduxjs/toolkit/query';
import { useGetPortalBalanceQuery, useGetUserConnectionInfoQuery } from './requests';

/** What the portal last said is due. Nothing is asked before the first fetch from the portal. */
export function usePortalBalance() {
  const { portalUrl, lastFetchedBalanceTime: fetchedAt } = useGetUserConnectionInfoQuery().currentData ?? {};
  return useGetPortalBalanceQuery(portalUrl && fetchedAt ? { fetchedAt } : skipToken, {
    refetchOnMountOrArgChange: true,
  });
}
