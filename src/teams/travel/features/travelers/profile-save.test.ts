/*
 * Runs the travel endpoints in a store with a fake fetcher, to check that a saved change reaches
 * the cached list even when the reload after it fails.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { travelerProfilesApi } from './requests';
import { buildProfileUpdate } from './use-profile-save';

test('a saved traveler is shown as saved although the profiles can’t be read again', async () => {
  const held = { id: 'ada', firstName: 'Ada', email: 'old@example.com', loyaltyPrograms: [{ airline: 'ZA' }] };
  // Only the first read succeeds, so the new email in the last check must come from the edit of
  // the cache.
  const get = jest
    .fn()
    .mockResolvedValueOnce({ data: [held] })
    .mockRejectedValue({ response: { status: 500 } });
  const fetcher = { get, post: async () => ({ data: {} }) };
  const { dispatch, getState } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { getTravelerProfiles, updateTravelerProfile } = travelerProfilesApi.endpoints;
  await dispatch(getTravelerProfiles.initiate());

  // No loyalty program is typed here, and the last check still expects the held one in the list.
  const values = { firstName: 'Ada', email: 'new@example.com' };
  const update = buildProfileUpdate(held as never, values as never, {} as never);
  await dispatch(updateTravelerProfile.initiate(update, { track: false }));
  await dispatch(getTravelerProfiles.initiate(undefined, { forceRefetch: true }));
  expect(getTravelerProfiles.select()(getState() as never).data).toMatchObject([{ ...held, email: 'new@example.com' }]);
});
