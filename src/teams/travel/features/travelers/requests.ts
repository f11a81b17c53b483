/*
 * Adds the read and the save of traveler profiles to the shared API slice. Both use one cache tag,
 * so a successful save marks the list as stale and a mounted screen reads it again. The save also
 * edits the cached list through `showPerson`, so the new values show even before that read ends,
 * or if it fails.
 */
import { path } from '@core/services/network/path';
import { retryOptions } from '@core/services/network/retry';
import * as s from '@core/services/network/schema';
import type { CalendarDate } from '@core/services/time/calendar-date';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { SavedIdentityDocument, SavedLoyaltyProgram, TravelerProfile, WeightUnit } from '@travel/travelers/types';

/** What the editor saves. Of programs and documents only the changed ones. */
export interface TravelerProfileUpdate {
  profileId: string;
  firstName: string | null;
  middleName: string | null;
  lastName: string | null;
  dateOfBirth: CalendarDate | null;
  gender: string | null;
  /**
   * Left out, it leaves the cached title alone, whereas a null in the fields around it replaces
   * the cached value.
   */
  title?: string;
  email: string | null;
  phoneNumber: string | null;
  loyaltyPrograms: SavedLoyaltyProgram[];
  identityDocuments: SavedIdentityDocument[];
  weight: number | null;
  weightUnit: WeightUnit | null;
}

const api = { svc: Svc.Travel, auth: true } as const;
const profileSchema = s.object<TravelerProfile>({ id: s.string });

export const travelerProfilesApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: ['TravelerProfiles'] })
  .injectEndpoints({
    endpoints: (build) => ({
      getTravelerProfiles: build.query<TravelerProfile[], void>({
        query: () => ({
          ...api,
          method: 'get',
          url: path`/travel/traveler-profiles`,
          schema: s.list(profileSchema),
        }),
        providesTags: ['TravelerProfiles'],
      }),
      /** Holds passport and traveler numbers, so start it with `track: false`. */
      updateTravelerProfile: build.mutation<void, TravelerProfileUpdate>({
        query: (body) => ({
          ...api,
          ...retryOptions,
          method: 'post',
          url: path`/travel/traveler-profiles/update`,
          body: { ...body },
        }),
        invalidatesTags: ['TravelerProfiles'],
        ...editOnSuccess(showPerson),
      }),
    }),
  });

/** A form that began with the former values would save them again. The update names only some programs and documents. */
function showPerson({
  profileId,
  loyaltyPrograms: _programs,
  identityDocuments: _documents,
  ...person
}: TravelerProfileUpdate): CacheEdit {
  // The list is read without an argument, so `undefined` names its one cache entry. If it was
  // never read, there is nothing to edit.
  return travelerProfilesApi.util.updateQueryData('getTravelerProfiles', undefined, (profiles) => {
    const profile = profiles.find(({ id }) => id === profileId);
    // Changes the draft in place, which Immer turns into a new list. With two programs on file and
    // one edited, copying `loyaltyPrograms` too would leave a list of one. `profileId` is held
    // back as well, since the profile calls it `id`.
    if (profile) Object.assign(profile, person);
  });
}

export const { useGetTravelerProfilesQuery } = travelerProfilesApi;
