import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { HomeListing } from '../types';
import { HomeCard } from './HomeCard';

const home = { listingId: 'loft', street: '12 Mill Street', city: 'Brooklyn', listingActive: true } as HomeListing;
const Homes = () => <HomeCard home={home} width={300} isPreview trackingId="saved" />;

function show(fetcher: object) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { SavedHomes: Homes, HomeDetails: null });
}

test('a double tap opens a home once', async () => {
  show({ get: async () => ({}) });
  const card = await screen.findByRole('link', { name: /12 Mill Street/ });
  fireEvent.click(card);
  fireEvent.click(card);
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['SavedHomes', 'HomeDetails']);
});

test('a home that is saved and unsaved at once ends as unsaved, however slow the first request is', async () => {
  const held: (() => void)[] = [];
  let isSaved = false;
  const change = (value: boolean) => () =>
    new Promise((resolve) => {
      held.push(() => {
        isSaved = value;
        resolve({});
      });
    });
  show({
    get: async () => ({ data: { homes: isSaved ? [home] : [] } }),
    put: change(true),
    delete: change(false),
  });
  fireEvent.click(await screen.findByRole('button', { name: 'Save 12 Mill Street' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Unsave 12 Mill Street' }));
  await screen.findByRole('button', { name: 'Save 12 Mill Street' });
  // The latest request that is on its way is answered first.
  await waitFor(() => expect(held).not.toHaveLength(0));
  while (held.length > 0) {
    await act(async () => held.pop()?.());
    await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
    // Nor is it shown as saved in between.
    screen.getByRole('button', { name: 'Save 12 Mill Street' });
  }
  expect(isSaved).toBe(false);
});
