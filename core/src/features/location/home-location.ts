import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { locationKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { setHomeCoordinates } from './state';
import type { Coordinates } from './types';

export interface HomeLocation extends Coordinates {
  /** Its name. */
  neighborhood?: string;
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
      /** Screens work from it at once, and from the first frame of the next start. */
      async onQueryStarted(_, { dispatch, queryFulfilled }) {
        try {
          const { latitude, longitude } = (await queryFulfilled).data;
          if (typeof latitude !== 'number' || typeof longitude !== 'number') return;
          zelkStorage.setObject(locationKeys.DEFAULT_HOME_LOCATION, { latitude, longitude });
          dispatch(setHomeCoordinates({ latitude, longitude }));
        } catch (failure) {
          // The member has removed their last home. After any other failure the known one may still be right.
          if ((failure as { error?: ZelkErrorDetails }).error?.status !== 404) return;
          zelkStorage.remove(locationKeys.DEFAULT_HOME_LOCATION);
          dispatch(setHomeCoordinates({}));
        }
      },
    }),
  }),
});

export const { useGetDefaultHomeLocationQuery, useLazyGetDefaultHomeLocationQuery } = homeLocationApi;
export const { getDefaultHomeLocation } = homeLocationApi.endpoints;
