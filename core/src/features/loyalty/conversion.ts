import * as s from '@core/services/network/schema';
import { createServiceAction } from '@core/services-query/service-action';
import { Svc } from '@core/services-query/svc';
import type { ApiRequestArgs } from '@core/services-query/types';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { AdditionalPointsEarnUseCase, ConversionRequest, PointsConversion } from './types';

const amounts = {
  pointsValue: s.optional(s.number),
  defaultPointsValue: s.optional(s.number),
  pointsAmount: s.optional(s.number),
  defaultPointsAmount: s.optional(s.number),
};

/** An answer without what was asked for is none: nobody should pay a price that isn't known, or wait for it. */
const getConversionSchema = ({ dollarAmount }: ConversionRequest) =>
  s.object<PointsConversion>(
    dollarAmount === undefined ? { ...amounts, pointsValue: s.number } : { ...amounts, pointsAmount: s.number },
  );

export const conversionRequest = (params: ConversionRequest): ApiRequestArgs => ({
  method: 'get',
  url: '/loyalty/points/conversion',
  auth: true,
  params: { ...params },
  svc: Svc.Loyalty,
  schema: getConversionSchema(params),
});

interface AdditionalPointsRequest {
  useCase: AdditionalPointsEarnUseCase;
  /** The part of the purchase that is paid in cash. */
  dollarAmount: number;
}

const conversionApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['PointsRates'] }).injectEndpoints({
  endpoints: (build) => ({
    getConversionRate: build.query<PointsConversion, ConversionRequest>({
      query: conversionRequest,
      providesTags: ['PointsRates'],
    }),

    getAdditionalPointsEarned: build.query<{ additionalPointsEarned: number }, AdditionalPointsRequest>({
      query: (params) => ({
        method: 'get',
        url: '/loyalty/points/additional-earn',
        auth: true,
        params: { ...params },
        svc: Svc.Loyalty,
        schema: s.object({ additionalPointsEarned: s.withDefault(s.number, 0) }),
      }),
    }),
  }),
});

interface QueryOptions {
  skip?: boolean;
}

/** `data` is undefined while this request is skipped, loading or failed. */
export function useGetConversionRateQuery(request: ConversionRequest, options?: QueryOptions) {
  return conversionApi.useGetConversionRateQuery(request, options);
}

export const { useLazyGetConversionRateQuery } = conversionApi;

/** For when a rate turns out to have changed: the screen may show other amounts that were priced by the former one. */
export const refreshPointsRates = () => conversionApi.util.invalidateTags(['PointsRates']);

/** Read it as `data?.additionalPointsEarned ?? 0`: a skipped query has no data, even when an answer is cached. */
export function useGetAddititonalPointsEarnedQuery(request: AdditionalPointsRequest, options?: QueryOptions) {
  return conversionApi.useGetAdditionalPointsEarnedQuery(request, options);
}

// Unlike `useGetConversionRateQuery`, these ask the service on every call.

export const convertPointsToDollars = createServiceAction<PointsConversion, Omit<ConversionRequest, 'dollarAmount'>>(
  'loyalty/convertPointsToDollars',
  (request) => ({ ...conversionRequest(request), operationId: 'convertPointsToDollars' }),
);

export const convertDollarsToPoints = createServiceAction<PointsConversion, Omit<ConversionRequest, 'pointAmount'>>(
  'loyalty/convertDollarsToPoints',
  (request) => ({ ...conversionRequest(request), operationId: 'convertDollarsToPoints' }),
);
