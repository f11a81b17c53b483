import { path } from '@core/services/network/path';
import { retryOnce } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { railwayApiSlice } from '@core/services-query/railway-api';
import type { BrandSurvey } from './types';

interface SurveyId {
  surveyId: string;
}

export interface AnswerRequest extends SurveyId {
  questionId: string;
  answerValue: string | number | string[];
  choiceIds: string[];
  comment?: string;
}

const surveySchema = s.object<BrandSurvey>({
  questions: s.array(s.object({ id: s.string, questionType: s.string, questionText: s.optional(s.string) })),
  startTime: s.optional(s.dateString),
  endTime: s.optional(s.dateString),
});

export const {
  useGetSurveyQuery,
  useStartSurveySessionMutation,
  useSubmitSurveyAnswerMutation,
  useCompleteSurveyMutation,
} = railwayApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getSurvey: build.query<BrandSurvey, SurveyId>({
      query: ({ surveyId }) => ({ method: 'get', url: path`/surveys/${surveyId}`, auth: true, schema: surveySchema }),
      keepUnusedDataFor: 0,
    }),
    startSurveySession: build.mutation<{ id: string }, SurveyId>({
      query: ({ surveyId }) => ({
        method: 'post',
        url: path`/surveys/${surveyId}/sessions`,
        ...retryOnce,
        auth: true,
        schema: s.object({ id: s.string }),
      }),
    }),
    submitSurveyAnswer: build.mutation<unknown, AnswerRequest>({
      query: ({ surveyId, ...body }) => ({
        method: 'post',
        url: path`/surveys/${surveyId}/answers`,
        ...retryOnce,
        body,
        auth: true,
      }),
    }),
    completeSurvey: build.mutation<unknown, SurveyId>({
      query: ({ surveyId }) => ({
        ...retryOnce,
        method: 'post',
        url: path`/surveys/${surveyId}/completion`,
        auth: true,
      }),
    }),
  }),
});
