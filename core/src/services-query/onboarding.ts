import * as s from '@core/services/network/schema';
import { Svc } from './svc';
import { zelkApiSlice } from './zelk-api';

export interface OnboardingStep {
  actionType: string;
  status: string;
}

interface OnboardingAnswer {
  actions?: OnboardingStep[];
  completedAllSteps?: boolean;
}

export interface OnboardingSteps extends OnboardingAnswer {
  /** There are steps, and some are still to do. */
  canShowPage: boolean;
}

const onboardingSchema = s.object<OnboardingAnswer>({
  actions: s.optional(s.array(s.object({ actionType: s.string, status: s.string }))),
});

const onboardingApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Onboarding'] }).injectEndpoints({
  endpoints: (build) => ({
    getOnboardingSteps: build.query<OnboardingSteps, void>({
      query: () => ({
        method: 'get',
        url: '/user-onboarding',
        auth: true,
        svc: Svc.ZelkWallet,
        schema: onboardingSchema,
      }),
      transformResponse: (answer: OnboardingAnswer) => ({
        ...answer,
        canShowPage: Boolean(answer.actions?.length) && !answer.completedAllSteps,
      }),
      providesTags: ['Onboarding'],
    }),
  }),
});

export const { useGetOnboardingStepsQuery } = onboardingApi;
