import type { ComplimentaryAddOn, FitnessPartnerAccount, SeatMapSpot } from '@core/features/fitness/booking-types';
import { fitnessApi } from '@core/features/fitness/requests';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';

const request = { method: 'get', auth: true, svc: Svc.Fitness } as const;

const accountRequest = ({ brand }: { brand: string }) => ({
  ...request,
  url: path`/fitness/brands/${brand}/account`,
  schema: s.object<FitnessPartnerAccount>({
    email: s.optional(s.string),
    termsToAccept: s.optional(s.object({ agreementId: s.string, title: s.string, text: s.string })),
  }),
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
          schema: s.list(
            s.object<SeatMapSpot>({ type: s.string, id: s.withDefault(s.either(s.string, s.number), '') }),
          ),
        }),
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
        query: accountRequest,
        providesTags: ['FitnessPartnerAccount'],
      }),

      linkFitnessPartnerAccount: build.mutation<FitnessPartnerAccount, Grant>({
        async queryFn({ brand, ...body }, _api, _options, baseQuery) {
          const { schema, ...toAccount } = accountRequest({ brand });
          const read = async () =>
            (await baseQuery({ ...toAccount, schema })).data as FitnessPartnerAccount | undefined;
          let account: FitnessPartnerAccount | undefined;
          const { error } = await sendChange(baseQuery, { ...toAccount, method: 'post', body }, async () => {
            account = await read();
            return account?.email ? { data: null } : undefined;
          });
          if (error) return { error };
          // It is linked, whether or not its terms can be read now. The checkout asks for them again.
          return { data: account ?? (await read()) ?? {} };
        },
        // A lost response may still have linked it.
        invalidatesTags: ['FitnessPartnerAccount'],
        ...editOnSuccess(showLinked),
      }),
    }),
  });

/** Until it has been read again, a checkout would ask the member to link the account once more. */
function showLinked({ brand }: Grant, linked: FitnessPartnerAccount): CacheEdit {
  const update = (account: FitnessPartnerAccount) => (linked.email ? linked : account);
  return fitnessBookingApi.util.updateQueryData('getFitnessPartnerAccount', { brand }, update);
}

export const {
  useGetFitnessSeatMapQuery,
  useGetComplimentaryAddOnsQuery,
  useGetFitnessPartnerAccountQuery,
  useLinkFitnessPartnerAccountMutation,
} = fitnessBookingApi;
