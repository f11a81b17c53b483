import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export interface OnboardingStep {
  actionType: string;
  status: string;
  /** The member must add a home before they can do this step. */
  needsHome?: boolean;
}

interface OnboardingAnswer {
  actions?: OnboardingStep[];
  completedAllSteps?: boolean;
}

export interface OnboardingSteps extends OnboardingAnswer {
  /** There are steps, and some are still to do. */
  canShowPage: boolean;
}

const stepsSchema = s.list(s.object<OnboardingStep>({ actionType: s.string, status: s.string }));

/** Missing steps read as "all done", so the response has to say that. */
const onboardingSchema = s.either(
  s.object<OnboardingAnswer>({ completedAllSteps: s.oneOf(true), actions: s.optional(stepsSchema) }),
  s.object<OnboardingAnswer>({ actions: stepsSchema }),
);

/** What completes steps: a linked card, a payment for a home, with a mortgage too, and any purchase. */
const COMPLETED_BY = [
  'Wallet',
  'PaymentHistory',
  'MortgagePayments',
  ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS,
] as const;

const onboardingApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: COMPLETED_BY }).injectEndpoints({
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
      providesTags: [...COMPLETED_BY],
    }),
  }),
});

export const { useGetOnboardingStepsQuery } = onboardingApi;
