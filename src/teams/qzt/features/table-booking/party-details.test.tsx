import { renderScreen } from '@app/navigation/test-support';
import { updateCurrentRestaurantSearchFilters } from '@core/features/restaurants/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HOUR_MS } from '@core/services/time/durations';
import type { SheetHandle } from '@kit/sheets/core/types';
import { act, fireEvent, screen } from '@testing-library/react';
import { createRef } from 'react';
import { PartyDetailsSheet } from './PartyDetailsSheet';

test('the choice of a time stays open and offers none that has passed', async () => {
  const evening = new Date(2026, 2, 5, 19, 10).getTime();
  const clock = jest.spyOn(Date, 'now').mockReturnValue(evening);
  const sheet = createRef<SheetHandle>();
  const search = jest.fn();
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(updateCurrentRestaurantSearchFilters({ partySize: 2, datetime: '2026-03-05T20:00Z' }));
  renderScreen(store, { Screen: <PartyDetailsSheet ref={sheet} search={search} /> });
  act(() => sheet.current?.open());
  await screen.findByText(/^8:00\sPM$/);

  clock.mockReturnValue(new Date(2026, 2, 5, 21, 0).getTime());
  await screen.findByText(/^9:00\sPM$/, {}, { timeout: 3000 });
  clock.mockReturnValue(new Date(2026, 2, 5, 21, 20).getTime());
  await screen.findByText(/^9:30\sPM$/, {}, { timeout: 3000 });

  clock.mockReturnValue(evening + 25 * HOUR_MS);
  await screen.findByText(/^8:30\sPM$/, {}, { timeout: 3000 });
  fireEvent.click(screen.getByRole('button', { name: 'Search' }));
  expect(search.mock.lastCall?.[0].newDate).toMatch(/^2026-03-06T20:30/);
});
