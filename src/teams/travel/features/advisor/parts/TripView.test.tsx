import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { render, screen } from '@testing-library/react';
import { tripsApi } from '@travel/trips/requests';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import ProposalScreen from '../screens/ProposalScreen';
import RecommendationScreen from '../screens/RecommendationScreen';
import { TripView } from './TripView';

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));
jest.mock('@kit/screen/Page', () => {
  const Children = ({ children }: { children: ReactNode }) => children;
  return { Page: Children, PageFrame: Children, usePageEndPadding: () => 0 };
});

const ROME = { id: 'rome', title: 'Rome', status: 'PLANNED', departureDate: '2031-03-05', returnDate: '2031-03-09' };

const trip = (
  <TripView tripId="rome" title="Your proposal">
    {({ id }) => `Trip ${id}`}
  </TripView>
);

/** The member’s trips were read a minute ago, before an advisor planned the one to Rome or had ideas for it. */
async function open(page: ReactNode, answerNow: () => object, formerTrips: object[] = []) {
  let answer: () => object = () => ({ data: { trips: formerTrips } });
  const store = createAppStore({ fetcher: { get: async () => answer() }, handleError() {} } as unknown as ThunkExtra);
  jest.useFakeTimers({ doNotFake: ['setTimeout', 'queueMicrotask', 'performance', 'setImmediate'] });
  await store.dispatch(tripsApi.endpoints.getTrips.initiate());
  jest.setSystemTime(Date.now() + 60_000);
  answer = answerNow;
  render(<Provider store={store}>{page}</Provider>);
}

function fail(): never {
  throw new Error('Offline');
}

afterEach(() => jest.useRealTimers());

test('a trip that is newer than the cached list is looked for before it counts as removed', async () => {
  await open(trip, () => ({ data: { trips: [ROME] } }));
  expect(screen.queryByText('We couldn’t find this trip')).toBeNull();
  expect(await screen.findByText('Trip rome')).toBeTruthy();
});

test('a trip that can’t be looked for isn’t called removed', async () => {
  await open(trip, fail);
  expect(await screen.findByText('We couldn’t load your trip')).toBeTruthy();
});

const params = { tripId: 'rome', kind: 'flight', recommendationId: 'new' };
test.each([
  ['an idea', RecommendationScreen, 'This idea is no longer in your proposal', 'We couldn’t load this idea'],
  ['a proposal', ProposalScreen, 'Nothing to review right now', 'We couldn’t load your advisor’s ideas'],
])('%s that the cached trip lacks is looked for before it counts as gone', async (_, Screen, denial, failure) => {
  await open(<Screen route={{ params } as never} />, fail, [{ ...ROME, itinerary: { items: [] } }]);
  expect(screen.queryByText(denial)).toBeNull();
  expect(await screen.findByText(failure)).toBeTruthy();
});
