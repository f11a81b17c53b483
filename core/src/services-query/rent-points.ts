import { createServiceAction } from './service-action';
import { Svc } from './svc';
import { zelkApiSlice } from './zelk-api';

/** One of the two amounts. Each use has its own rate. */
export interface ConversionQuestion {
  useCase: string;
  pointAmount?: number;
  dollarAmount?: number;
}

/** The value of points in dollars, or the points that an amount costs; with and without a bonus. */
export interface PointsConversion {
  pointsValue?: number;
  defaultPointsValue?: number;
  pointsAmount?: number;
  defaultPointsAmount?: number;
}

const conversionRequest = (question: ConversionQuestion) => ({
  method: 'get' as const,
  url: '/loyalty/points/conversion',
  auth: true,
  params: { ...question },
  svc: Svc.Loyalty,
});

const rentPointsApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getConversionRate: build.query<PointsConversion, ConversionQuestion>({ query: conversionRequest }),
  }),
});

export const { useGetConversionRateQuery } = rentPointsApi;

export const convertPointsToDollars = createServiceAction<PointsConversion, ConversionQuestion>(
  'loyalty/convertPointsToDollars',
  (question) => ({ ...conversionRequest(question), operationId: 'convertPointsToDollars' }),
);
