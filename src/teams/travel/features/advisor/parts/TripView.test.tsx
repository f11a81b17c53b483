import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { render, screen } from '@testing-library/react';
import { tripsApi } from '@travel/trips/requests';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { TripView } from './TripView';

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));
jest.mock('@kit/screen/Page', () => ({ PageFrame: ({ children }: { children: ReactNode }) => children }));

const ROME = { id: 'rome', title: 'Rome', status: 'PLANNED', departureDate: '2031-03-05', returnDate: '2031-03-09' };

/** The member’s trips were read a minute ago, before an advisor planned the one to Rome. */
async function openTrip(answerNow: () => object) {
  let answer: () => object = () => ({ data: { trips: [] } });
  const store = createAppStore({ fetcher: { get: async () => answer() }, handleError() {} } as unknown as ThunkExtra);
  jest.useFakeTimers({ doNotFake: ['setTimeout', 'queueMicrotask', 'performance', 'setImmediate'] });
  await store.dispatch(tripsApi.endpoints.getTrips.initiate());
  jest.setSystemTime(Date.now() + 60_000);
  answer = answerNow;
  render(
    <Provider store={store}>
      <TripView tripId="rome" title="Your proposal">
        {({ id }) => `Trip ${id}`}
      </TripView>
    </Provider>,
  );
}

afterEach(() => jest.useRealTimers());

test('a trip that is newer than the cached list is looked for before it counts as removed', async () => {
  await openTrip(() => ({ data: { trips: [ROME] } }));
  expect(screen.queryByText('We couldn’t find this trip')).toBeNull();
  expect(await screen.findByText('Trip rome')).toBeTruthy();
});

test('a trip that can’t be looked for isn’t called removed', async () => {
  await openTrip(() => {
    throw new Error('Offline');
  });
  expect(await screen.findByText('We couldn’t load your trip')).toBeTruthy();
});
