import { isNotFound } from '@core/services/errors/error-checks';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { locationKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import type { Dispatch } from '@reduxjs/toolkit';
import { setHomeCoordinates } from './state';
import type { Coordinates } from './types';

export interface HomeLocation extends Coordinates {
  /** Its name. */
  neighborhood?: string;
}

/** Screens work from it at once, and from the first frame of the next start. */
function keepHome(dispatch: Dispatch, { latitude, longitude }: Coordinates) {
  // The coordinates of a former home would be wrong for one that has none.
  const home = typeof latitude === 'number' && typeof longitude === 'number' ? { latitude, longitude } : undefined;
  if (home) zelkStorage.setObject(locationKeys.DEFAULT_HOME_LOCATION, home);
  else zelkStorage.remove(locationKeys.DEFAULT_HOME_LOCATION);
  dispatch(setHomeCoordinates(home ?? {}));
}

const homeLocationApi = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getDefaultHomeLocation: build.query<HomeLocation, void>({
      query: () => ({
        method: 'get',
        url: '/property/homes/locations/default',
        auth: true,
        svc: Svc.CorvantaProperty,
        operationId: 'getDefaultHomeLocation',
        schema: s.object<HomeLocation>({ neighborhood: s.optional(s.string) }),
      }),
      async onQueryStarted(_, { dispatch, queryFulfilled }) {
        try {
          keepHome(dispatch, (await queryFulfilled).data);
        } catch (failure) {
          // The member has removed their last home. After any other failure the known one may still be right.
          if (isNotFound((failure as { error?: unknown }).error)) keepHome(dispatch, {});
        }
      },
    }),
  }),
});

export const { useGetDefaultHomeLocationQuery, useLazyGetDefaultHomeLocationQuery } = homeLocationApi;
export const { getDefaultHomeLocation } = homeLocationApi.endpoints;
