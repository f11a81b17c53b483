import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { initialStatusLevels } from '@core/features/loyalty/status-levels';
import { asPoints, type Points } from '@core/services/format/money';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { useDispatch, useSelector } from 'react-redux';
import { type LoyaltyUser, UserTierNames } from './types';

const loyaltyUserSchema = s.object<LoyaltyUser>({
  availablePoints: s.number,
  // A member without a tier name is on the first tier, and still has their points.
  currentTierName: s.withDefault(s.string, UserTierNames.BLUE),
  tierPoints: s.withDefault(s.number, 0),
  tierSpend: s.withDefault(s.number, 0),
  pendingPoints: s.withDefault(s.number, 0),
  tierGoodThrough: s.orElse(s.dateString, null),
  nextTierName: s.nullable(s.string),
  nextTierPointThreshold: s.nullable(s.number),
  nextTierSpendThreshold: s.nullable(s.number),
});

/** Only the highest level has no next one. A record of a lower level that leaves it out gets the built-in one. */
function withNextTier(member: LoyaltyUser): LoyaltyUser {
  const index = initialStatusLevels.findIndex(({ statusName }) => statusName === member.currentTierName);
  const next = index < 0 ? undefined : initialStatusLevels[index + 1];
  if (member.nextTierName || !next) return member;
  const { statusName, order, statusThreshold } = next;
  const nextTierPointThreshold = member.nextTierPointThreshold ?? statusThreshold;
  return { ...member, nextTierName: statusName, nextTierId: order, nextTierPointThreshold };
}

// The short record is a subset of the full one, so one request serves both and their balances can't differ.
export const loyaltyUserApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    loyaltyUser: build.query<LoyaltyUser, void>({
      query: () => ({ method: 'get', url: '/loyalty/user', auth: true, svc: Svc.Loyalty, schema: loyaltyUserSchema }),
      transformResponse: withNextTier,
      providesTags: [ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS],
    }),
  }),
});

export function useLoyaltyRecordQuery(isAuthenticated: boolean) {
  const dispatch = useDispatch();
  const { currentData, isError, error, refetch } = loyaltyUserApi.useLoyaltyUserQuery(undefined, {
    skip: !isAuthenticated,
    // Points post by themselves, so a screen that opens later asks again.
    refetchOnMountOrArgChange: 30,
    refetchOnFocus: true,
    refetchOnReconnect: true,
  });
  const loyaltyUser = isAuthenticated ? currentData : undefined;
  // A record that is already there outlives a failed refetch.
  const hasFailed = isError && !loyaltyUser;
  return {
    /** Undefined until it has loaded, and for a guest. */
    loyaltyUser,
    /** What can be spent: 0 until the record has loaded, and while a refund has left the balance below 0. */
    availablePoints: asPoints(Math.max(0, loyaltyUser?.availablePoints ?? 0)),
    loadingLoyaltyUser: isAuthenticated && !loyaltyUser && !isError,
    hasLoyaltyUserBasicError: hasFailed,
    loyaltyUserError: hasFailed ? error : undefined,
    refetch,
    invalidateAvailablePoints() {
      dispatch(zelkApiSlice.util.invalidateTags([ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS]));
    },
  };
}

/** `useLoyaltyRecordQuery` for whoever is signed in. */
export function useLoyaltyUser() {
  return useLoyaltyRecordQuery(useSelector(isAuthenticatedSelector));
}

/** Undefined until the balance is known, for screens that must not show a false 0. */
export function useAvailablePoints(): Points | undefined {
  const { loyaltyUser, availablePoints } = useLoyaltyUser();
  return loyaltyUser && availablePoints;
}
