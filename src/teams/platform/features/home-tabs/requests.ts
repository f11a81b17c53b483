import { useAuth } from '@core/features/auth/selectors';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export interface LoyaltyUser {
  availablePoints: number;
  /** "Silver Tier" */
  currentTierName: string;
  tierPoints: number;
  currentTierPointThreshold: number;
  nextTierName: string;
  nextTierPointThreshold: number;
}

/** Which offers of the branded card the member may see. */
export interface CardAccountAttributes {
  wallet?: { cardTreatment?: string; banner?: string };
}

const homeApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    loyaltyUser: build.query<LoyaltyUser, void>({
      query: () => ({ method: 'get', url: '/loyalty/user', auth: true, svc: Svc.Loyalty }),
      providesTags: [ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS],
    }),
    cardAccountAttributes: build.query<CardAccountAttributes, void>({
      query: () => ({ method: 'get', url: '/zelk-card/account/attributes', auth: true, svc: Svc.Card }),
    }),
  }),
});

export const { useCardAccountAttributesQuery } = homeApi;

/** The member's points and status; nothing for a signed-out member. */
export function useLoyaltyUser() {
  const { isAuthenticated } = useAuth();
  const { currentData, isError, refetch } = homeApi.useLoyaltyUserQuery(undefined, { skip: !isAuthenticated });
  return { loyaltyUser: isAuthenticated ? currentData : undefined, hasLoyaltyUserBasicError: isError, refetch };
}
