import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { withCar } from './rules';
import type { LicensePlate, ParkingAccount } from './types';

const accountsSchema = s.object<{ accounts: ParkingAccount[] }>({
  accounts: s.withDefault(
    s.list(
      s.object<ParkingAccount>({
        licensePlates: s.withDefault(s.list(s.object<LicensePlate>({ state: s.string, plateNumber: s.string })), []),
      }),
    ),
    [],
  ),
});

export const parkingApi = zelkApiSlice.injectEndpoints({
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
      transformResponse: ({ accounts }: { accounts: ParkingAccount[] }) => accounts[0] ?? null,
    }),

    /** Registers a car, with an account for the first one, and reads the account again. Repeating it is safe. */
    createProviderAccount: build.mutation<null, LicensePlate>({
      async queryFn(licensePlate, { dispatch }, _options, baseQuery) {
        const body = { provider: 'METROPOLIS', licensePlate };
        const { error } = await baseQuery({
          method: 'post',
          url: '/parking/accounts',
          auth: true,
          svc: Svc.Merchant,
          body,
          ...retryOptions,
        });
        if (error) return { error };
        // The car stays in the list if the account can't be read now.
        dispatch(
          parkingApi.util.updateQueryData('listLinkedAccounts', undefined, (account) => withCar(account, licensePlate)),
        );
        const { listLinkedAccounts } = parkingApi.endpoints;
        await dispatch(listLinkedAccounts.initiate(undefined, { forceRefetch: true, subscribe: false }));
        return { data: null };
      },
    }),
  }),
});

export const { useListLinkedAccountsQuery, useCreateProviderAccountMutation } = parkingApi;
