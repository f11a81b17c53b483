import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import { propertyApi } from '../requests';
import SavedHomesScreen from './SavedHomesScreen';

test('a saved home that was sold since the Rent tab was opened shows as sold', async () => {
  const home = { listingId: 'a', listingActive: true };
  const get = async () => ({ data: { homes: [{ ...home }] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  // The tab's hearts read it, and stay.
  await store.dispatch(propertyApi.endpoints.getSavedHomes.initiate());
  home.listingActive = false;
  renderScreen(store, { SavedHomesScreen });
  expect(await screen.findByText('Listing no longer available')).toBeTruthy();
});
