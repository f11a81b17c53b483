import { renderScreen } from '@app/navigation/test-support';
import { formatData } from '@core/features/fitness/class-records';
import type { FitnessBookingRecord } from '@core/features/fitness/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { FitnessClassCard } from '../parts/FitnessClassCard';
import { FitnessClassBooking } from './FitnessBookings';
import { FitnessSheet } from './FitnessClassFeedSection';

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

test.each<[string, string, boolean | undefined]>([
  ['no', 'has had theirs', true],
  ['no', 'may have had theirs', undefined],
  ['a', 'hasn’t', false],
])('on member day, %s free class is offered to a member who %s', async (_, __, hasHadIt) => {
  const hour = 3_600_000;
  const ago = (hours: number) => new Date(Date.now() - hours * hour).toISOString();
  const place = { summaryDetails: { startDateTime: ago(3) }, location: { zelkLocationId: 'l' } };
  const used = { id: 'b', zelkClassId: 'form=1', ...place, isVelloraSeat: true, createdAt: ago(4) };
  const get = async ({ url, params }: { url: string; params?: { timeframe?: string } }) => {
    if (url.endsWith('/vellora/period')) return { data: { velloraPeriodStart: ago(5), velloraPeriodEnd: ago(-9) } };
    // The class is over, so only the list of all bookings has it.
    if (url.includes('bookings') && params?.timeframe === 'all') {
      if (hasHadIt === undefined) throw new Error('The bookings are down');
      return { data: hasHadIt ? [used] : [] };
    }
    return { data: [] };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  renderScreen(store, { Feed: FitnessSheet });
  await act(async () => {});
  if (hasHadIt === false) await screen.findByText('Book your free class today');
  else expect(screen.queryByText('Book your free class today')).toBeNull();
});
