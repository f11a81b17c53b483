import type { ComplimentaryAddOn, FitnessPartnerAccount, SeatMapSpot } from '@core/features/fitness/booking-types';
import { fitnessApi } from '@core/features/fitness/requests';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';

const request = { method: 'get', auth: true, svc: Svc.Fitness } as const;

const accountSchema = s.object<FitnessPartnerAccount>({
  email: s.optional(s.string),
  termsToAccept: s.optional(s.object({ agreementId: s.string, title: s.string, text: s.string })),
});

interface Grant {
  brand: string;
  code: string;
  codeVerifier: string;
  redirectUri: string;
}

export const fitnessBookingApi = fitnessApi
  .enhanceEndpoints({ addTagTypes: ['FitnessPartnerAccount'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getFitnessSeatMap: build.query<SeatMapSpot[], { zelkClassId: string }>({
        query: ({ zelkClassId }) => ({
          ...request,
          url: path`/fitness/classes/${zelkClassId}/seatMap`,
          schema: s.object({ spots: s.list(s.object<SeatMapSpot>({ type: s.string })) }),
        }),
        transformResponse: ({ spots }: { spots: SeatMapSpot[] }) => spots,
        providesTags: ['Fitness'],
      }),

      getComplimentaryAddOns: build.query<ComplimentaryAddOn[], { zelkClassId: string }>({
        query: ({ zelkClassId }) => ({
          ...request,
          url: path`/fitness/classes/${zelkClassId}/addOns`,
          schema: s.object({
            addOns: s.withDefault(s.list(s.object<ComplimentaryAddOn>({ id: s.string, name: s.string })), []),
          }),
        }),
        transformResponse: ({ addOns }: { addOns: ComplimentaryAddOn[] }) => addOns,
      }),

      getFitnessPartnerAccount: build.query<FitnessPartnerAccount, { brand: string }>({
        query: ({ brand }) => ({ ...request, url: path`/fitness/brands/${brand}/account`, schema: accountSchema }),
        providesTags: ['FitnessPartnerAccount'],
      }),

      linkFitnessPartnerAccount: build.mutation<FitnessPartnerAccount, Grant>({
        query: ({ brand, ...body }) => ({
          ...request,
          method: 'post',
          url: path`/fitness/brands/${brand}/account`,
          body,
          schema: accountSchema,
        }),
        // A lost response may still have linked it.
        invalidatesTags: ['FitnessPartnerAccount'],
      }),
    }),
  });

export const {
  useGetFitnessSeatMapQuery,
  useGetComplimentaryAddOnsQuery,
  useGetFitnessPartnerAccountQuery,
  useLinkFitnessPartnerAccountMutation,
} = fitnessBookingApi;
