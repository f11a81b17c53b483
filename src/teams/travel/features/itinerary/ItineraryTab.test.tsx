/*
 * Renders the itinerary tab and a single activity against a real store whose fetcher is stubbed,
 * so the requests, the cache and the components run together. The tests cover the text of empty
 * days after a failed reload, the badge on an accepted suggestion that isn't booked, and the order
 * of delete, reload and toast on removal.
 */
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showToast } from '@kit/toasts/show-toast';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { tripsApi } from '@travel/trips/requests';
import type { ItineraryItem, Trip } from '@travel/trips/types';
import { Provider } from 'react-redux';
import { ItineraryTab } from './ItineraryTab';
import { ActivityNode } from './parts/ActivityNode';
import { TripActivitySheetProvider } from './parts/ActivitySheet';

jest.mock('@kit/toasts/show-toast');

/**
 * Dates far in the future keep the trip from being over, which the word “yet” in the expected
 * texts depends on.
 */
const trip = { id: 'trip', departureDate: '2099-03-01', returnDate: '2099-03-02' } as Trip;

test('an itinerary that couldn’t be updated doesn’t say that nothing is planned', async () => {
  const get = jest.fn().mockResolvedValue({ data: { trips: [trip] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const reload = () => store.dispatch(tripsApi.endpoints.getTrips.initiate(undefined, { forceRefetch: true }));
  // The first read fills the cache before the tab mounts, so the tab starts without an error.
  await reload();
  render(
    <Provider store={store}>
      <ThemeProvider>
        <ItineraryTab trip={trip} calendar={{} as never} onSelectTab={() => {}} />
      </ThemeProvider>
    </Provider>,
  );
  expect(screen.getByText('Day 1 • Nothing planned yet')).toBeTruthy();

  // Just the next read fails. Later ones fall back to the resolved value above, which is why “Try
  // again” succeeds.
  get.mockRejectedValueOnce({ status: 400 });
  await act(async () => void (await reload()));
  // A text query matches the whole string, so finding “Day 1” proves that the suffix about nothing
  // being planned is gone.
  expect(screen.getByText('Day 1')).toBeTruthy();
  await act(async () => void fireEvent.click(screen.getByText('Try again')));
  expect(await screen.findByText('Day 1 • Nothing planned yet')).toBeTruthy();
});

test('an accepted dinner stands out until the advisor has reserved it', async () => {
  const toItem = (id: string, fields: object) => {
    const activity = { id, title: id, activityType: 'RESTAURANT' };
    return { id, type: 'ACTIVITY', datetime: '2099-03-01T19:30:00', activity, ...fields } as ItineraryItem;
  };
  const items = [
    toItem('Trattoria', { status: 'RECOMMENDED', activityRecommendation: { id: '1', state: 'USER_ACCEPTED' } }),
    toItem('Osteria', { status: 'BOOKED' }),
  ];
  // The store knows no trips here. The tab takes its items from the `trip` prop, so the cards
  // still appear.
  const store = createAppStore({ fetcher: { get: async () => ({ data: { trips: [] } }) } } as unknown as ThunkExtra);
  const tab = <ItineraryTab trip={{ ...trip, itinerary: { items } }} calendar={{} as never} onSelectTab={() => {}} />;
  renderScreen(store, { Screen: tab });
  const cards = await screen.findAllByRole('button', { name: /^Dining/ });
  // The kind and the badge are joined without a space in `textContent`. The items have neither a
  // description nor a place, so nothing else ends up in the cards.
  expect(cards.map(({ textContent }) => textContent)).toEqual(['DiningNot reserved', 'Dining']);
});

test('members read that an activity is removed once their itinerary was read without it', async () => {
  const happened: string[] = [];
  jest.mocked(showToast).mockImplementation(() => void happened.push('told'));
  const activity = { id: 'museum', title: 'Museum' };
  // Without an `activityRecommendation` the item counts as the member's own, so removing it goes
  // through the delete request.
  const item = { id: 'item', type: 'ACTIVITY', datetime: '', activity } as ItineraryItem;
  async function get() {
    happened.push('read');
    return { data: { trips: [] } };
  }
  async function remove() {
    happened.push('removed');
    return { data: null };
  }
  const fetcher = { get, delete: remove };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const node = <ActivityNode item={item} activity={activity} tripId="trip" />;
  renderScreen(store, { Screen: <TripActivitySheetProvider tripId="trip">{node}</TripActivitySheetProvider> });
  fireEvent.click(await screen.findByText('Activity'));
  fireEvent.click(await screen.findByRole('button', { name: 'Remove' }));
  await screen.findByText('Remove this activity?');
  // The button in the details and the one that confirms share the name “Remove”, so all of them
  // are clicked.
  for (const button of screen.getAllByRole('button', { name: 'Remove' })) fireEvent.click(button);
  // Reads made while mounting may come earlier in the log, so just the last three entries count.
  await waitFor(() => expect(happened.slice(-3)).toEqual(['removed', 'read', 'told']));
});
