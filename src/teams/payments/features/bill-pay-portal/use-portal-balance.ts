import { skipToken } from '@reduxjs/toolkit/query';
import { useGetPortalBalanceQuery, useGetUserConnectionInfoQuery } from './requests';

/** What the portal last said is due. Nothing is asked before the first fetch from the portal. */
export function usePortalBalance({ skip = false } = {}) {
  const { portalUrl, lastFetchedBalanceTime: fetchedAt } =
    useGetUserConnectionInfoQuery(undefined, { skip }).currentData ?? {};
  return useGetPortalBalanceQuery(portalUrl && fetchedAt ? { fetchedAt } : skipToken, {
    refetchOnMountOrArgChange: true,
  });
}
