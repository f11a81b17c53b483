import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { LicensePlate, ParkingAccount } from './types';

const accountsSchema = s.object<{ accounts: ParkingAccount[] }>({
  accounts: s.withDefault(
    s.list(
      s.object<ParkingAccount>({
        provider: s.string,
        licensePlates: s.withDefault(s.list(s.object<LicensePlate>({ state: s.string, plateNumber: s.string })), []),
      }),
    ),
    [],
  ),
});

const toAccount = ({ accounts }: { accounts: ParkingAccount[] }) => accounts[0] ?? null;

const parkingApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    /** Null until the member registers a car. */
    listLinkedAccounts: build.query<ParkingAccount | null, void>({
      query: () => ({
        method: 'get',
        url: '/parking/linked-accounts',
        auth: true,
        svc: Svc.Merchant,
        schema: accountsSchema,
      }),
      transformResponse: toAccount,
    }),

    /** Registers a car, with an account for the first one. Repeating it is safe. */
    createProviderAccount: build.mutation<ParkingAccount | null, LicensePlate>({
      query: (licensePlate) => ({
        method: 'post',
        url: '/parking/accounts',
        auth: true,
        svc: Svc.Merchant,
        body: { provider: 'METROPOLIS', licensePlate },
        schema: accountsSchema,
      }),
      transformResponse: toAccount,
      async onQueryStarted(_, { dispatch, queryFulfilled }) {
        const answer = await queryFulfilled.catch(() => undefined);
        if (answer) dispatch(parkingApi.util.updateQueryData('listLinkedAccounts', undefined, () => answer.data));
      },
    }),
  }),
});

export const { useListLinkedAccountsQuery, useCreateProviderAccountMutation } = parkingApi;
