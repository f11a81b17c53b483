import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { DvraUpgradeIneligibilityReason } from '@travel/hotels/enums';
import type { UpgradeOffer } from './content';

interface UpgradeOfferResponse extends UpgradeOffer {
  reason?: DvraUpgradeIneligibilityReason;
}

export const hotelUpgradeApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** The room upgrade that a member can add to a stay with the curated program. */
    getDvraUpgradeOffer: build.query<UpgradeOfferResponse, void>({
      query: () => ({
        method: 'get',
        url: path`/travel/hotels/dovrena-upgrade`,
        auth: true,
        svc: Svc.Travel,
        schema: s.object<UpgradeOfferResponse>({
          isEligible: s.boolean,
          costInZelkCash: s.number,
          currentZelkCash: s.number,
        }),
      }),
      providesTags: [ZelkApiSliceTags.ZELK_CASH],
    }),
  }),
});

export const { useGetDvraUpgradeOfferQuery } = hotelUpgradeApi;
