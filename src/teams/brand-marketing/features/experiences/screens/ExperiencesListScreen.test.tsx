/*
 * Checks that the list stays hidden while the position is awaited and then opens with the nearest
 * experience first. Permission and geolocation are faked on navigator, so the test decides when
 * the position arrives.
 */
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, screen } from '@testing-library/react';
import ExperiencesListScreen from './ExperiencesListScreen';

test('the experiences wait for the member’s position, which would put others in their place', async () => {
  // Does nothing until the screen asks for a position; getCurrentPosition then swaps in the
  // screen's own callback, which the test calls later.
  let locate = (_: object) => {};
  Object.assign(navigator, {
    permissions: { query: async () => ({ state: 'granted' }) },
    geolocation: {
      getCurrentPosition(found: typeof locate) {
        locate = found;
      },
    },
  });
  // The far one comes first in the answer, so the reversed order at the end can only come from
  // sorting.
  const all = [
    { id: 'far', title: 'Wine tasting', merchant: { latitude: 45, longitude: -74 } },
    { id: 'near', title: 'Pasta lab', merchant: { latitude: 40.7, longitude: -74 } },
  ];
  const get = async ({ url }: { url: string }) => ({ data: url === '/public/experiences' ? all : [] });
  const store = createAppStore({ fetcher: { get, post: get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { ExperiencesList: ExperiencesListScreen });
  // Gives the list request time to be answered, so that the absence checked next is due to the
  // missing position and not to missing data.
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.queryByText('Wine tasting')).toBeNull();
  await act(async () => locate({ coords: { latitude: 40.7, longitude: -74, accuracy: 9 }, timestamp: Date.now() }));
  await screen.findByText('Wine tasting');
  expect(screen.getAllByText(/^(Wine|Pasta)/).map(({ textContent }) => textContent)).toEqual([
    'Pasta lab',
    'Wine tasting',
  ]);
});
