import { formatData } from '@core/features/fitness/class-records';
import type { FitnessBookingRecord } from '@core/features/fitness/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { FitnessClassCard } from '../parts/FitnessClassCard';
import { FitnessClassBooking } from './FitnessBookings';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));

async function renderRows(summaryDetails: FitnessBookingRecord['summaryDetails']) {
  const booking: FitnessBookingRecord = {
    id: 'b',
    zelkClassId: 'form=1',
    brand: 'form',
    summaryDetails,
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
}

test('a booked class is on its studio’s clock when only the studio names its time zone', async () => {
  await renderRows({ title: 'Reformer', startDateTime: '2031-03-05T13:00:00Z' });
  expect(screen.getAllByText(/7:00 AM/)).toHaveLength(2);
});

test('a booked class without a title is a fitness class', async () => {
  await renderRows({ startDateTime: '2031-03-05T13:00:00Z' });
  expect(screen.getAllByText('Fitness class')).toHaveLength(2);
});
