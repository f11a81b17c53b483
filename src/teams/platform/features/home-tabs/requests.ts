import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

/** Which offers of the branded card the member may see. */
export interface CardAccountAttributes {
  wallet?: { cardTreatment?: string; banner?: string };
}

const homeApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    cardAccountAttributes: build.query<CardAccountAttributes, void>({
      query: () => ({ method: 'get', url: '/zelk-card/account/attributes', auth: true, svc: Svc.Card }),
    }),
  }),
});

export const { useCardAccountAttributesQuery } = homeApi;
