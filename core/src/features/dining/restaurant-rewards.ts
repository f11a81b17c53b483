import { path } from '@core/services/network/path';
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
  /** In dollars. */
  balance: number;
}

export interface RestaurantRewards {
  /** "NOT_OFFERED": the restaurant has no program. */
  account: 'NOT_OFFERED' | 'NOT_LINKED' | 'LINKED';
  rewards: RestaurantReward[];
}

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
      query: ({ merchantId }) => ({
        ...member,
        method: 'get',
        url: path`/merchant/${merchantId}/loyalty/rewards`,
        schema: s.object<RestaurantRewards>({
          account: s.string,
          rewards: s.withDefault(
            s.list(s.object<RestaurantReward>({ walletCode: s.string, rewardName: s.string, balance: s.number })),
            [],
          ),
        }),
      }),
      providesTags: (_, __, { merchantId }) => [rewardsTag(merchantId)],
    }),

    linkRestaurantAccount: build.mutation<void, { merchantId: string; email: string }>({
      query: ({ merchantId, email }) => ({
        ...member,
        method: 'post',
        url: path`/merchant/${merchantId}/loyalty/account`,
        body: { email },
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
  quantityToRedeem: rewardType === RewardType.OPEN_AMOUNT ? balance : 1,
  name: rewardName,
  rewardType: rewardType ?? RewardType.OPEN_AMOUNT,
});
