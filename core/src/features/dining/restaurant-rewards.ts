import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { diningApi } from './requests';

/** Who runs a restaurant's own loyalty program. */
export enum LoyaltyPlatform {
  PAYTRONIX = 'PAYTRONIX',
}

export enum RewardType {
  /** Of a set value, redeemed once. */
  FIXED_AMOUNT = 'FIXED_AMOUNT',
  /** A balance, redeemed in full. */
  OPEN_AMOUNT = 'OPEN_AMOUNT',
}

export enum MerchantAccountErrors {
  MERCHANT_LOYALTY_PLATFORM_NOT_FOUND = 'MERCHANT_LOYALTY_PLATFORM_NOT_FOUND',
  LOYALTY_ACCOUNT_NOT_LINKED = 'LOYALTY_ACCOUNT_NOT_LINKED',
  PAYTRONIX_AUTHENTICATION_ERROR = 'PAYTRONIX_AUTHENTICATION_ERROR',
  REDEMPTION_REVERSAL_FAILED = 'REDEMPTION_REVERSAL_FAILED',
  /** The member has already redeemed rewards on this check. */
  PAYTRONIX_POST_AND_ACCRUE_ERROR = 'PAYTRONIX_POST_AND_ACCRUE_ERROR',
}

export interface RestaurantReward {
  walletCode: string;
  /** The discount at the point of sale. */
  discountObjectNumber: string;
  rewardName: string;
  rewardType?: RewardType;
  /** What is left of an open reward, in dollars. */
  balance?: number;
}

export interface RestaurantRewards {
  /** "NOT_OFFERED": the restaurant has no program. */
  account: 'NOT_OFFERED' | 'NOT_LINKED' | 'LINKED';
  rewards: RestaurantReward[];
}

const rewardFields = s.object<RestaurantReward>({
  walletCode: s.string,
  rewardName: s.string,
  balance: s.optional(s.number),
});

/** An open reward is redeemed by its balance. */
const openRewardFields = s.object<RestaurantReward>({ balance: s.number });

const rewardSchema: s.Schema<RestaurantReward> = (value, path) => {
  const reward = rewardFields(value, path);
  return reward.rewardType === RewardType.OPEN_AMOUNT ? openRewardFields(reward, path) : reward;
};

/** How the service says that there are no rewards to show. */
const ACCOUNT_BY_REFUSAL: Partial<Record<string, RestaurantRewards['account']>> = {
  [MerchantAccountErrors.MERCHANT_LOYALTY_PLATFORM_NOT_FOUND]: 'NOT_OFFERED',
  [MerchantAccountErrors.LOYALTY_ACCOUNT_NOT_LINKED]: 'NOT_LINKED',
};

export interface Redemption {
  merchantId: string;
  orderId: string;
  checkId: string;
  loyaltyPlatform: LoyaltyPlatform;
  rewards: {
    walletCode: string;
    discountObjectNumber: string;
    quantityToRedeem: number;
    name: string;
    rewardType: RewardType;
  }[];
}

const rewardsTag = (merchantId: string) => ({ type: 'Restaurants' as const, id: `rewards:${merchantId}` });
const member = { auth: true, svc: Svc.Merchant };

export const restaurantRewardsApi = diningApi.injectEndpoints({
  endpoints: (build) => ({
    getRestaurantRewards: build.query<RestaurantRewards, { merchantId: string }>({
      async queryFn({ merchantId }, _api, _options, baseQuery) {
        const { data, error } = await baseQuery({
          ...member,
          method: 'get',
          url: path`/merchant/${merchantId}/loyalty/rewards`,
          schema: s.object({ rewards: s.withDefault(s.list(rewardSchema), []) }),
        });
        const account = error?.code && ACCOUNT_BY_REFUSAL[error.code];
        if (account) return { data: { account, rewards: [] } };
        if (error) return { error };
        return { data: { account: 'LINKED', rewards: (data as { rewards: RestaurantReward[] }).rewards } };
      },
      providesTags: (_, __, { merchantId }) => [rewardsTag(merchantId)],
    }),

    linkRestaurantAccount: build.mutation<void, { merchantId: string; email: string }>({
      query: ({ merchantId, email }) => ({
        ...member,
        method: 'post',
        url: path`/merchant/${merchantId}/loyalty/account`,
        body: { email },
        ...retryOnce,
      }),
    }),

    /** Spends the rewards: call it through `useSubmission`. */
    redeemLoyaltyRewards: build.mutation<void, { redemption: Redemption; headers: Record<string, string> }>({
      query: ({ redemption, headers }) => ({
        ...member,
        method: 'post',
        url: '/pos/loyalty/redemptions',
        body: { ...redemption },
        extraHeaders: headers,
      }),
      invalidatesTags: (_, __, { redemption }) => [rewardsTag(redemption.merchantId)],
    }),
  }),
});

export const { useGetRestaurantRewardsQuery, useLinkRestaurantAccountMutation, useRedeemLoyaltyRewardsMutation } =
  restaurantRewardsApi;

/** A reward without a type is an open one of which one is redeemed. */
export const toRedeemedReward = ({ rewardName, rewardType, balance, ...ids }: RestaurantReward) => ({
  walletCode: ids.walletCode,
  discountObjectNumber: ids.discountObjectNumber,
  quantityToRedeem: rewardType === RewardType.OPEN_AMOUNT && balance !== undefined ? balance : 1,
  name: rewardName,
  rewardType: rewardType ?? RewardType.OPEN_AMOUNT,
});
