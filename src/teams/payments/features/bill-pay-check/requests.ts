import { zelkHeaders } from '@app/teams/platform/features/network/request-policies';
import type { LandlordAddress } from '@core/features/residence/types';
import { path } from '@core/services/network/path';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';

export interface PropertyManagerUpdate {
  name: string;
  memo: string;
  address: LandlordAddress;
  mailType: string;
  /** Overwrites a landlord that the service already holds for the home. */
  forceUpdate: boolean;
}

interface Request {
  unitUuid: string;
  update: PropertyManagerUpdate;
  fingerprint?: string;
}

export const { useUpdatePropertyManagerMutation } = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    updatePropertyManager: build.mutation<unknown, Request>({
      query: ({ unitUuid, update, fingerprint }) => ({
        method: 'put',
        url: path`/unit/${unitUuid}/check-payee`,
        auth: true,
        forHomeOnScreen: true,
        svc: Svc.ResidentialProperty,
        body: { ...update },
        extraHeaders: fingerprint ? { [zelkHeaders.SEON]: fingerprint } : undefined,
      }),
    }),
  }),
});
