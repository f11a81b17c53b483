import { formatData } from '@core/features/fitness/class-records';
import type { FitnessBookingRecord } from '@core/features/fitness/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { FitnessClassCard } from '../parts/FitnessClassCard';
import { FitnessBookings, FitnessClassBooking } from './FitnessBookings';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));

test('a booked class is on its studio’s clock when only the studio names its time zone', async () => {
  const booking: FitnessBookingRecord = {
    id: 'b',
    zelkClassId: 'form=1',
    brand: 'form',
    summaryDetails: { title: 'Reformer', startDateTime: '2031-03-05T13:00:00Z' },
    location: { zelkLocationId: 'l', timezone: 'America/Chicago' },
  };
  const store = createAppStore({ fetcher: { get: async () => ({}) }, handleError: () => {} } as unknown as ThunkExtra);
  const rows = (
    <Provider store={store}>
      <FitnessClassBooking booking={booking} />
      <FitnessClassCard classData={formatData(booking)} brand={booking.brand} />
    </Provider>
  );
  await act(async () => void render(rows));
  expect(screen.getAllByText(/7:00 AM/)).toHaveLength(2);
});

test('the next classes are shown, in any order the service lists them', async () => {
  const bookings = ['2031-03-09', '2031-03-05', '2031-03-07'].map((day) => ({
    zelkClassId: `form=${day}`,
    brand: 'form',
    summaryDetails: { title: `Class on ${day}`, startDateTime: `${day}T13:00:00Z` },
  }));
  const store = createAppStore({ fetcher: { get: async () => ({}) }, handleError: () => {} } as unknown as ThunkExtra);
  const feed = (
    <Provider store={store}>
      <NavigationContainer>
        <FitnessBookings bookings={bookings} />
      </NavigationContainer>
    </Provider>
  );
  await act(async () => void render(feed));
  expect(screen.getAllByText(/^Class on/).map((title) => title.textContent)).toEqual([
    'Class on 2031-03-05',
    'Class on 2031-03-07',
  ]);
});
