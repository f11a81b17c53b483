import { registerQueryService } from '@core/features/store/registry';
import type {
  ApplicantDetails,
  CardApplication,
  CardOffer,
  CardTerms,
  Finances,
} from '@core/features/zelk-card/application-types';
import { cardRequest, moneySchema } from '@core/features/zelk-card/requests';
import type { CardDesign, CardProduct } from '@core/features/zelk-card/vocabulary';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { SECOND_MS } from '@core/services/time/durations';
import { baseQuery } from '@core/services-query/base-query';
import { createApi } from '@core/services-query/create-api';
import { sendChange } from '@core/services-query/send-change';
import type { ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';
import { useDispatch } from 'react-redux';
import { isDraft } from './rules';

export type FinancialInfo = Finances & ({ last4Digits: string } | { fullSsn: string });

type Args<Body = unknown> = { applicationId: string } & Body;

export interface Acceptance {
  applicationId: string;
  offerId: string;
  cardDesign?: CardDesign;
}

interface DecisionWait {
  timeoutInMilliseconds: number;
}

/** What the card costs is shown whole or not at all. */
const costs = {
  terms: s.dispensable(s.object<CardTerms>({ annualFee: moneySchema, purchaseApr: s.string })),
  offer: s.dispensable(
    s.object<CardOffer>({ offerId: s.string, creditLimit: moneySchema, annualFee: moneySchema, purchaseApr: s.number }),
  ),
};
const schema = s.object<CardApplication>({
  id: s.string,
  cardProduct: s.string,
  status: s.optional(s.string),
  ...costs,
});
/** Most steps say no more than that they were saved. */
const changeSchema = s.receipt<CardApplication>({
  id: s.string,
  cardProduct: s.string,
  status: s.string,
  ...costs,
});
/** An accepted application must not be sent again because its answer lacks the time to wait. */
export const USUAL_WAIT: DecisionWait = { timeoutInMilliseconds: 30 * SECOND_MS };
const waitSchema = s.orElse(s.object<DecisionWait>({ timeoutInMilliseconds: s.number }), USUAL_WAIT);

const operation =
  (method: 'post' | 'put' | 'patch', name: string, answer: s.Schema<unknown> = changeSchema) =>
  ({ applicationId, ...body }: Args) => ({
    ...cardRequest(method, path`/zelk-card/applications/${applicationId}/${name}`, body),
    schema: answer,
  });

const applicationRequest = ({ applicationId }: Args) => ({
  ...cardRequest('get', path`/zelk-card/applications/${applicationId}`),
  schema,
});

export const zelkCardApplicationApi = createApi({
  reducerPath: 'zelkCardApplicationApi',
  baseQuery,
  endpoints: (build) => ({
    /** Creates the application or resumes it. The stages read and edit this entry, which ends with the screen. */
    createCardApplication: build.query<CardApplication, { cardProduct: CardProduct }>({
      query: (body) => ({ ...cardRequest('post', '/zelk-card/applications', body), schema }),
      keepUnusedDataFor: 0,
    }),
    getCardApplication: build.mutation<CardApplication, Args>({ query: applicationRequest }),
    updateApplicationOptions: build.mutation<
      Partial<CardApplication>,
      Args<{ additionalOptions: { cardDesign: CardDesign } }>
    >({
      query: operation('put', 'options'),
    }),
    /** Has no hook on purpose: start it with `track: false`, or the Social Security number ends up in the store. */
    submitFinancialInfo: build.mutation<Partial<CardApplication>, Args<{ financialInfo: FinancialInfo }>>({
      query: operation('put', 'financial-info'),
    }),
    updatePersonalInfo: build.mutation<Partial<CardApplication>, Args<ApplicantDetails>>({
      query: operation('patch', 'personal-info'),
    }),
    submitCardApplication: build.mutation<DecisionWait, Args<{ agreements: string[] }>>({
      query: operation('post', 'submit', waitSchema),
    }),
    verifyApplicantIdentity: build.mutation<Partial<CardApplication>, Args<{ journeyApplicationToken: string }>>({
      // The check submits the application. If only the response was lost, it is no draft any more.
      queryFn: (args, _api, _options, send) =>
        sendChange(send, operation('post', 'identity-verification')(args), async () => {
          const application = (await send(applicationRequest(args))).data as CardApplication | undefined;
          return application && !isDraft(application) && { data: application };
        }),
    }),
    recheckCredit: build.mutation<DecisionWait, Args>({ query: operation('post', 'credit-recheck', waitSchema) }),
    acceptCardOffer: build.mutation<Partial<CardApplication>, Acceptance & { idempotencyKey: string }>({
      query: operation('post', 'accept'),
    }),
  }),
});

registerQueryService(zelkCardApplicationApi);

type ApplicationState = { zelkCardApplicationApi: ReturnType<typeof zelkCardApplicationApi.reducer> };

/** The store's own type doesn't know this service, which joins it when the application opens. */
export const useApplicationDispatch = useDispatch.withTypes<ThunkDispatch<ApplicationState, unknown, UnknownAction>>();

export const {
  useCreateCardApplicationQuery,
  useGetCardApplicationMutation,
  useUpdateApplicationOptionsMutation,
  useUpdatePersonalInfoMutation,
  useSubmitCardApplicationMutation,
  useVerifyApplicantIdentityMutation,
  useRecheckCreditMutation,
  useAcceptCardOfferMutation,
} = zelkCardApplicationApi;
