import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import type { Attempt } from '@core/services/submission/types';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import type { ApiRequestArgs } from '@core/services-query/types';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import {
  BenefitItemId,
  GrubHubPromoCodePaymentSource,
  type PromoCode,
  type ZelkCashBenefit,
  type ZelkCashRedemption,
} from './types';

/** What a redemption changes: what it buys may be a credit to spend in the app. */
export const REDEMPTION_TAGS = [ZelkApiSliceTags.ZELK_CASH, ZelkApiSliceTags.LOYALTY_CREDITS];

const GRUBHUB_PROMO_CODES = '/benefits/grubhub/promo-codes';

const benefitFields = s.object<Omit<ZelkCashBenefit, 'partnerName'> & { partnerName?: string }>({
  backendItemId: s.string,
  title: s.optional(s.string),
  subtitle: s.optional(s.string),
  description: s.optional(s.string),
  costCents: s.number,
  creditCents: s.number,
  status: s.withDefault(s.string, 'AVAILABLE'),
  eligibility: s.optional(s.object({ eligible: s.optional(s.boolean), reason: s.optional(s.string) })),
  eligible: s.optional(s.boolean),
  terms: s.optional(s.string),
});

const benefitSchema: s.Schema<ZelkCashBenefit> = (value, path) => {
  const benefit = benefitFields(value, path);
  return { ...benefit, partnerName: benefit.partnerName ?? benefit.title ?? 'Partner' };
};

const redemptionSchema = s.object<ZelkCashRedemption>({
  status: s.optional(s.string),
  promoCode: s.orElse(
    s.optional(s.object<PromoCode>({ code: s.string, expiresAt: s.dispensable(s.dateString) })),
    undefined,
  ),
});

/** Two partners have a redemption request of their own. */
function redemptionTarget(backendItemId: string): Pick<ApiRequestArgs, 'url' | 'body' | 'svc'> {
  if (backendItemId === BenefitItemId.GRUBHUB) {
    return {
      url: GRUBHUB_PROMO_CODES,
      body: { paymentSource: GrubHubPromoCodePaymentSource.ZELK_CASH },
      svc: Svc.Benefits,
    };
  }
  if (backendItemId === BenefitItemId.WALGREENS) {
    return { url: '/benefits/walgreens/redemptions', body: { redemptionMethod: 'walgreens' }, svc: Svc.Walgreens };
  }
  return { url: path`/loyalty/zelk-cash/benefits/${backendItemId}/redemptions`, svc: Svc.Loyalty };
}

const get = { method: 'get', auth: true, svc: Svc.Loyalty } as const;

export const zelkCashBenefitsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getZelkCashRedemptions: build.query<ZelkCashBenefit[], void>({
      query: () => ({ ...get, url: '/loyalty/zelk-cash/benefits', schema: s.list(benefitSchema) }),
      providesTags: [ZelkApiSliceTags.ZELK_CASH],
    }),

    redeemZelkCashBenefit: build.mutation<ZelkCashRedemption, { backendItemId: string; headers: Attempt['headers'] }>({
      query: ({ backendItemId, headers }) => ({
        ...redemptionTarget(backendItemId),
        method: 'post',
        auth: true,
        extraHeaders: headers,
        schema: s.orElse(redemptionSchema, {}),
      }),
      // After a failure too: a refusal usually means that the list is out of date.
      invalidatesTags: REDEMPTION_TAGS,
    }),

    /** The redemption that was made under a key, as a list of one or none. */
    findZelkCashRedemption: build.query<ZelkCashRedemption[], { idempotencyKey: string }>({
      query: (params) => ({ ...get, url: '/loyalty/zelk-cash/redemptions', params, schema: s.array(redemptionSchema) }),
      keepUnusedDataFor: 0,
    }),

    /** Newest first. */
    getGrubHubRedemptions: build.query<ZelkCashRedemption[], void>({
      query: () => ({ ...get, url: GRUBHUB_PROMO_CODES, svc: Svc.Benefits, schema: s.list(redemptionSchema) }),
    }),
  }),
});

export const { useGetZelkCashRedemptionsQuery: useGetZelkCashRedemptions, useLazyGetGrubHubRedemptionsQuery } =
  zelkCashBenefitsApi;
