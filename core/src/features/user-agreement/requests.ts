import { registerQueryService } from '@core/features/store/registry';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { createApi } from '@core/services-query/create-api';
import { type Send, sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';

/** Features that a member can switch off, in the order in which they are shown. */
export const FeatureTypes = ['INSTANT_LINK', 'CREDIT_EDUCATION', 'NEIGHBORHOOD_BENEFITS'] as const;
export type FeatureType = (typeof FeatureTypes)[number];

export interface FeatureSubscription {
  feature: FeatureType | (string & {});
  subscribed: boolean;
}

interface FeatureList {
  features?: FeatureSubscription[];
}

interface FeatureArgument {
  featureId: FeatureType;
}

/** Credit education is on until the member turns it off, and isn't listed before. The others have to be turned on. */
export const isSubscribed = ({ features = [] }: FeatureList, featureId: FeatureType): boolean =>
  features.find(({ feature }) => feature === featureId)?.subscribed ?? featureId === 'CREDIT_EDUCATION';

/** A feature that isn't listed was never switched, so one that can't be read must not be left out: it would read as off. */
const featuresSchema = s.object<FeatureList>({
  features: s.optional(s.array(s.object({ feature: s.string, subscribed: s.boolean }))),
});

const shared = { auth: true, svc: Svc.UserAgreement };

const featuresRequest = { method: 'get', url: '/feature/subscription', schema: featuresSchema, ...shared } as const;

/** Whether a change arrived whose response was lost. */
async function isHeld(send: Send, featureId: FeatureType, wanted: boolean) {
  const { data } = await send(featuresRequest);
  return data !== undefined && isSubscribed(data as FeatureList, featureId) === wanted;
}

/** What the member lets the program do with their data. Every change reads the list again, wherever it is shown. */
export const userAgreementApi = createApi({
  reducerPath: 'userAgreementApi',
  baseQuery,
  tagTypes: ['Feature'],
  endpoints: (build) => ({
    getFeatures: build.query<FeatureList, void>({
      query: () => featuresRequest,
      providesTags: ['Feature'],
    }),
    enableFeature: build.mutation<void, FeatureArgument>({
      queryFn: ({ featureId }, _api, _options, send) =>
        sendChange(
          send,
          { method: 'post', url: path`/feature/${featureId}/subscription`, body: {}, ...shared },
          async () => (await isHeld(send, featureId, true)) && { data: undefined },
        ),
      invalidatesTags: ['Feature'],
      onQueryStarted: ({ featureId }, { dispatch, queryFulfilled }) =>
        queryFulfilled.then(
          () => void dispatch(editList(featureId, true)),
          () => {},
        ),
    }),
    disableFeature: build.mutation<void, FeatureArgument>({
      queryFn: ({ featureId }, _api, _options, send) =>
        sendChange(
          send,
          { method: 'delete', url: path`/feature/${featureId}/subscription`, ...shared },
          async () => (await isHeld(send, featureId, false)) && { data: undefined },
        ),
      invalidatesTags: ['Feature'],
      onQueryStarted: ({ featureId }, { dispatch, queryFulfilled }) =>
        queryFulfilled.then(
          () => void dispatch(editList(featureId, false)),
          () => {},
        ),
    }),
  }),
});

/** For a member who has just made a change, the list must not say otherwise if reading it again fails. */
const editList = (featureId: FeatureType, subscribed: boolean) =>
  userAgreementApi.util.updateQueryData('getFeatures', undefined, (list) => {
    const others = list.features?.filter(({ feature }) => feature !== featureId) ?? [];
    list.features = [...others, { feature: featureId, subscribed }];
  });

registerQueryService(userAgreementApi);

export const { useGetFeaturesQuery, useEnableFeatureMutation, useDisableFeatureMutation } = userAgreementApi;
