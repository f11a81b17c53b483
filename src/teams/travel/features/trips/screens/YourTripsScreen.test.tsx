import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { act, fireEvent, screen } from '@testing-library/react';
import { tripsApi } from '@travel/trips/requests';
import YourTripsScreen from './YourTripsScreen';

jest.mock('../parts/NoTrips', () => ({ NoTrips: () => <input aria-label="Where to" /> }));

/** Answers with one list after the other, and then no more. */
function openTrips(...lists: object[][]) {
  const get = jest.fn<Promise<object>, []>().mockReturnValue(new Promise(() => {}));
  for (const trips of lists) get.mockResolvedValueOnce({ data: { trips } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { YourTripsScreen });
  return () => act(async () => void store.dispatch(tripsApi.util.invalidateTags([ZelkApiSliceTags.TRIPS])));
}

test('the form for a first trip keeps what was typed while the list loads again', async () => {
  const reload = openTrips([]);
  fireEvent.change(await screen.findByLabelText('Where to'), { target: { value: 'Rome' } });
  await reload();
  expect(screen.getByLabelText<HTMLInputElement>('Where to').value).toBe('Rome');
});

test('once the last proposal is reviewed, the filter for proposals hides no trip', async () => {
  const rome = { id: 'rome', status: 'ACTIVE', departureDate: '2999-03-03', returnDate: '2999-03-10' };
  const propose = (...states: string[]) => {
    const toDinner = (state: string) => ({ id: state, state, activityGroupId: 'dinner', activityDetails: {} });
    return { ...rome, activityRecommendations: states.map(toDinner) };
  };
  const reload = openTrips([propose('USER_REVIEW')], [propose('USER_REVIEW', 'USER_ACCEPTED')]);
  fireEvent.click(await screen.findByText('Proposals'));
  await reload();
  expect(screen.queryByText('Proposals')).toBeNull();
  expect(screen.getByText('Upcoming')).toBeTruthy();
});

test('a list that stays open after midnight counts the days anew', async () => {
  const days = { departureDate: '2027-03-04', returnDate: '2027-03-04' };
  jest.useFakeTimers({ now: new Date(2027, 2, 3, 23) });
  openTrips([{ id: 'rome', destination: { name: 'Rome' }, ...days }]);
  for (const [day, text] of [
    [3, 'Tomorrow'],
    [4, 'Today'],
    [5, 'Past'],
  ] as const) {
    jest.setSystemTime(new Date(2027, 2, day, 23));
    await act(() => jest.advanceTimersByTimeAsync(1000));
    expect(screen.getByText(text)).toBeTruthy();
  }
  jest.useRealTimers();
});
