import { registerQueryService } from '@core/features/store/registry';
import * as s from '@core/services/network/schema';
import { baseQuery } from '@core/services-query/base-query';
import { createApi } from '@core/services-query/create-api';
import { Svc } from '@core/services-query/svc';
import { type RentalSimulation, withScoreDifference } from './rules';

export interface CreditReport {
  /** Absent when the bureau has too little history to score. */
  score?: number;
  updatedOn?: string;
  history?: { date: string; score: number }[];
  negativeReasonCodes?: { actionCategory: string; externalMessage: string }[];
}

const shared = { auth: true, svc: Svc.CreditReport };

/** Screens use the gated hooks of `hooks.ts`. */
export const creditReportApi = createApi({
  reducerPath: 'creditReportApi',
  baseQuery,
  endpoints: (build) => ({
    getCreditScore: build.query<CreditReport, void>({
      query: () => ({
        method: 'post',
        url: '/experian/get-credit-score',
        body: {},
        schema: s.object({
          score: s.optional(s.number),
          history: s.optional(s.list(s.object({ date: s.dateString, score: s.number }))),
          negativeReasonCodes: s.optional(s.list(s.object({ actionCategory: s.string, externalMessage: s.string }))),
        }),
        ...shared,
      }),
    }),
    getRentalSimulationScore: build.query<RentalSimulation, void>({
      query: () => ({
        method: 'get',
        url: '/experian/simulation/rental',
        schema: s.object({ currentScore: s.optional(s.number), simulatedScore: s.optional(s.number) }),
        ...shared,
      }),
      transformResponse: withScoreDifference,
    }),
  }),
});

registerQueryService(creditReportApi);
