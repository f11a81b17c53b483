import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { tripsApi } from '@travel/trips/requests';
import type { Trip } from '@travel/trips/types';
import { Provider } from 'react-redux';
import { ItineraryTab } from './ItineraryTab';

const trip = { id: 'trip', departureDate: '2099-03-01', returnDate: '2099-03-02' } as Trip;

test('an itinerary that couldn’t be updated doesn’t say that nothing is planned', async () => {
  const get = jest.fn().mockResolvedValue({ data: { trips: [trip] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const reload = () => store.dispatch(tripsApi.endpoints.getTrips.initiate(undefined, { forceRefetch: true }));
  await reload();
  render(
    <Provider store={store}>
      <ThemeProvider>
        <ItineraryTab trip={trip} calendar={{} as never} onSelectTab={() => {}} />
      </ThemeProvider>
    </Provider>,
  );
  expect(screen.getByText('Day 1 • Nothing planned yet')).toBeTruthy();

  get.mockRejectedValueOnce({ status: 400 });
  await act(async () => void (await reload()));
  expect(screen.getByText('Day 1')).toBeTruthy();
  await act(async () => void fireEvent.click(screen.getByText('Try again')));
  expect(await screen.findByText('Day 1 • Nothing planned yet')).toBeTruthy();
});
