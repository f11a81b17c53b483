/*
 * Builds the requests for the partner account, its stores' rewards, the one-time codes and the
 * support contact, and injects them as endpoints into the shared API slice. Reads pass through a
 * schema, and the rewards are then flattened from stores into single items. A successful link is
 * written straight into the cached account, so screens that read the query show it. Callers link
 * through the `linkAffiliateAccount` function at the end rather than the bare mutation, as it also
 * settles what happened when the answer was lost.
 */
import type { AppDispatch } from '@core/features/store/create-store';
import { format } from '@core/services/errors/zelk-error';
import type { Points } from '@core/services/format/money';
import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { randomUuid } from '@platform/random';
import { flattenMerchantRewards, toSearchParams } from './rules';
import {
  type AffiliateAccount,
  AffiliateNameEnum,
  type EmailOtpFields,
  type MerchantRewardItem,
  type MerchantRewardsArgs,
  type PortalMerchant,
  type Reward,
  type WelcomeOffer,
} from './types';

export const AFFILIATE_NAME = AffiliateNameEnum.RAKUTEN;

/**
 * The parts that every endpoint here shares. With the defaults, `request('get', 'account')` gives
 * a signed-in GET to `/affiliates/<AFFILIATE_NAME>/account`; only the rewards reads pass an
 * affiliate of their own.
 */
const request = (method: 'get' | 'post', resource: string, affiliateName: string = AFFILIATE_NAME) => ({
  method,
  url: path`/affiliates/${affiliateName}/${resource}`,
  auth: true,
  svc: Svc.Benefits,
});

/**
 * The status is read as any string, so a status that the rules don't know still gets through and
 * is handled there. An offer without `isEarned` counts as not earned, and one whose points aren't
 * a finite number doesn't pass.
 */
const accountSchema = s.object<AffiliateAccount>({
  accountLinkStatus: s.string,
  email: s.optional(s.string),
  welcomeOffer: s.optional(
    s.object<WelcomeOffer>({
      points: s.custom<Points>('points', Number.isFinite),
      isEarned: s.withDefault(s.boolean, false),
    }),
  ),
});
/**
 * An answer without `merchants` reads as an empty list, while `rewards` may stay absent, which
 * flattening treats as none.
 */
const merchantsSchema = s.object<{ merchants: PortalMerchant[] }>({
  merchants: s.withDefault(
    s.list(
      s.object<PortalMerchant>({
        merchantName: s.string,
        rewards: s.optional(s.list(s.object<Reward>({ rewardId: s.string, zelkRewardText: s.string }))),
      }),
    ),
    [],
  ),
});

/**
 * One page as the cache holds it. `items` are rewards, not stores, so their number can't serve as
 * an offset; `sentCount` is kept for that.
 */
interface RewardsPage {
  items: MerchantRewardItem[];
  /** Stores, with those that can't be read. */
  sentCount: number;
}

/**
 * `affiliateName` goes into the path, so it is taken out before the rest becomes the query string.
 * Both rewards endpoints read through here.
 */
const readRewards = ({ affiliateName, ...params }: MerchantRewardsArgs) => ({
  ...request('get', 'merchant-rewards', affiliateName),
  params,
  // `toSearchParams` repeats the name for each list element, leaves out absent values and turns
  // typographic characters into plain ones.
  paramsSerializer: (given: Record<string, unknown>) => toSearchParams(given).toString(),
  schema: s.counted('merchants', merchantsSchema),
});

const toRewardsPage = ({ merchants, sentCount }: { merchants: PortalMerchant[]; sentCount: number }): RewardsPage => ({
  items: flattenMerchantRewards(merchants),
  sentCount,
});

/**
 * The tag is added before the endpoints that name it. The account query provides it and the link
 * mutation invalidates it.
 */
export const shoppingPortalApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['AffiliateAccount'] }).injectEndpoints({
  endpoints: (build) => ({
    getAffiliateAccount: build.query<AffiliateAccount, void>({
      query: () => ({ ...request('get', 'account'), schema: accountSchema }),
      providesTags: ['AffiliateAccount'],
    }),

    getMerchantRewards: build.query<RewardsPage, MerchantRewardsArgs>({
      query: readRewards,
      transformResponse: toRewardsPage,
    }),
    /** The same in pages: the partner has thousands of stores, and the service limits how many it sends at once. */
    getMerchantRewardsPages: build.infiniteQuery<RewardsPage, Omit<MerchantRewardsArgs, 'offset'>, number>({
      infiniteQueryOptions: {
        initialPageParam: 0,
        // The offset counts stores sent, not rewards shown. If the page at offset 0 had 50 stores
        // and the next 20, the offsets run 0, 50, 70; an empty page at 70 gives undefined, which
        // ends the paging. Counting only the readable stores would ask for some of them twice.
        getNextPageParam: ({ sentCount }, _pages, offset) => (sentCount > 0 ? offset + sentCount : undefined),
      },
      query: ({ queryArg, pageParam: offset }) => readRewards({ ...queryArg, offset }),
      transformResponse: toRewardsPage,
    }),

    /** Sends a one-time code to the address. */
    sendEmailOtp: build.mutation<{ verificationId: string; maskedDestination: string }, string>({
      query: (email) => ({
        ...request('post', 'email-codes'),
        ...retryOnce,
        body: { email },
        schema: s.object({ verificationId: s.string, maskedDestination: s.string }),
      }),
    }),

    /** Carries a code: start it with `track: false`, or with `linkAffiliateAccount`. */
    linkAffiliateAccount: build.mutation<AffiliateAccount, { email: string } & EmailOtpFields>({
      // Takes no `retryOnce`, unlike the other two mutations. An unclear outcome is settled by
      // reading the account instead.
      query: (link) => ({
        ...request('post', 'account'),
        body: { ...link },
        // A browser repeats a request by itself if the connection drops, and the code is good only once.
        extraHeaders: { [IDEMPOTENCY_KEY]: randomUuid() },
        schema: accountSchema,
      }),
      invalidatesTags: ['AffiliateAccount'],
      ...editOnSuccess(showAccount),
    }),

    requestLinkingSupport: build.mutation<void, 'RAKUTEN' | 'ZELK'>({
      query: (contact) => ({ ...request('post', 'support-requests'), ...retryOnce, body: { contact } }),
    }),
  }),
});

/**
 * The cache edit for a successful link: the mutation's answer replaces the whole cached account.
 * As a function declaration it can be named in the endpoints above, and it reads
 * `shoppingPortalApi` only when called, after that constant is set.
 */
function showAccount(_: unknown, account: AffiliateAccount): CacheEdit {
  return shoppingPortalApi.util.updateQueryData('getAffiliateAccount', undefined, () => account);
}

export const {
  useGetAffiliateAccountQuery,
  useGetMerchantRewardsPagesInfiniteQuery,
  useRequestLinkingSupportMutation,
} = shoppingPortalApi;

const { endpoints } = shoppingPortalApi;

/** Links the account. After a lost response, the account itself says whether it was linked. */
export async function linkAffiliateAccount(
  dispatch: AppDispatch,
  body: { email: string } & EmailOtpFields,
  previousStatus?: string,
): Promise<AffiliateAccount> {
  try {
    // `track: false` keeps the mutation, and so the code, out of the store's mutation state.
    return await dispatch(endpoints.linkAffiliateAccount.initiate(body, { track: false })).unwrap();
  } catch (failure) {
    const { status, code } = format(failure);
    // A clear no from the service is final, so the account isn't read. Other failures leave open
    // whether the link was made.
    if (isPlainRefusal(status, code)) throw failure;
    // The cached account dates from before the link, so the read must go to the service. It is a
    // single read and leaves no subscription to clean up. If it fails too, its own error reaches
    // the caller.
    const query = endpoints.getAffiliateAccount.initiate(undefined, { forceRefetch: true, subscribe: false });
    const account = await dispatch(query).unwrap();
    // An unchanged status means the link had no effect, so the first failure stands. A changed one
    // is returned even if it isn't a linked status: from `NO_USER` to `USER_LINK_FAILED` resolves,
    // and the caller judges the status.
    if (account.accountLinkStatus === previousStatus) throw failure;
    return account;
  }
}
