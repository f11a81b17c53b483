import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useSelector } from 'react-redux';
import { Svc } from './svc';
import { ZelkApiSliceTags } from './tags';
import { zelkApiSlice } from './zelk-api';

/** The member's points and status. */
export interface LoyaltyUser {
  availablePoints: number;
  /** "Silver Tier" */
  currentTierName: string;
  tierPoints: number;
  currentTierPointThreshold: number;
  nextTierName: string;
  nextTierPointThreshold: number;
}

const loyaltyApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    loyaltyUser: build.query<LoyaltyUser, void>({
      query: () => ({ method: 'get', url: '/loyalty/user', auth: true, svc: Svc.Loyalty }),
      providesTags: [ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS],
    }),
  }),
});

/** Nothing for a signed-out member. */
export function useLoyaltyUser() {
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const { currentData, isError, refetch } = loyaltyApi.useLoyaltyUserQuery(undefined, {
    skip: !isAuthenticated,
    refetchOnReconnect: true,
  });
  return { loyaltyUser: isAuthenticated ? currentData : undefined, hasLoyaltyUserBasicError: isError, refetch };
}
