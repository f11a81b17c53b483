/*
 * Drives the activity sheet through its provider, as the itinerary does, with small buttons that
 * call the context. One test saves an edit while the server holds a newer version of the activity,
 * and the other walks through leaving the sheet with and without typed text.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { transformItineraryItemsDatetime } from '@travel/itinerary/days';
import type { ItineraryItem } from '@travel/trips/types';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { TripActivitySheetProvider, useTripActivitySheet } from './ActivitySheet';

/**
 * The hook reads the provider's context, so it has to be called from a component below it.
 */
function AddButton() {
  const { addActivity } = useTripActivitySheet();
  return (
    <button type="button" onClick={() => addActivity('2026-05-04')}>
      Add
    </button>
  );
}

const PLANNED = {
  id: 'item',
  type: 'ACTIVITY',
  status: 'BOOKED',
  datetime: '2026-05-04T14:00:00Z',
  activity: { id: 'museum', title: 'Museum', activityType: 'SIGHTSEEING', timeZone: 'UTC' },
};

/**
 * The stored instant is first turned into the clock time that the itinerary works with, since
 * `editActivity` expects an item in that form.
 */
function EditButton() {
  const { editActivity } = useTripActivitySheet();
  const item = transformItineraryItemsDatetime([PLANNED as unknown as ItineraryItem])[0] as ItineraryItem;
  return (
    <button type="button" onClick={() => editActivity(item)}>
      Edit
    </button>
  );
}

test('an edited activity keeps what another device has changed about it meanwhile, and one that it has removed says so', async () => {
  // What the other device saved: the sheet opens with May 4 at 14:00, while the server already has
  // May 5 at 15:30.
  const moved = { ...PLANNED, datetime: '2026-05-05T15:30:00Z' };
  const trip = { id: 'trip', departureDate: '2026-05-04', returnDate: '2026-05-06', itinerary: { items: [moved] } };
  const put = jest.fn(async (_request: object) => ({ data: {} }));
  const gone = { isAxiosError: true, response: { status: 404, data: { code: 'ACTIVITY_NOT_FOUND' } } };
  // The first save finds the activity removed. Later ones use the default answer and succeed.
  put.mockRejectedValueOnce(gone);
  const fetcher = { get: async () => ({ data: { trips: [trip] } }), put };
  render(
    <GestureHandlerRootView>
      <Provider store={createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra)}>
        <TripActivitySheetProvider tripId="trip">
          <EditButton />
        </TripActivitySheetProvider>
      </Provider>
    </GestureHandlerRootView>,
  );
  fireEvent.click(screen.getByText('Edit'));
  // Just the note is touched, so any other difference in the request must come from the server's
  // version.
  fireEvent.change(await screen.findByRole('textbox', { name: /^Notes/ }), { target: { value: 'Bring water' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save changes' }));
  await screen.findByText('This activity is no longer part of your trip.');
  // The sheet is still open with the typed note after the failure, so the same button sends it
  // again.
  fireEvent.click(screen.getByRole('button', { name: 'Save changes' }));
  await waitFor(() => expect(put).toHaveBeenCalledTimes(2));
  // The note is the member's and the time is the other device's. Sending the time that the sheet
  // opened with would undo the move to May 5.
  const body = { title: 'Museum', description: 'Bring water', scheduledDatetime: '2026-05-05T15:30:00.000Z' };
  expect(put.mock.lastCall?.[0]).toMatchObject({ body });
});

/**
 * Escape stands in for the Back button in the test's browser environment.
 */
const goBack = () => act(async () => void fireEvent.keyDown(document.body, { key: 'Escape' }));

test('Back asks before it throws away what was typed, and closes an untouched sheet', async () => {
  render(
    <GestureHandlerRootView>
      <Provider store={createAppStore({ handleError() {} } as unknown as ThunkExtra)}>
        <TripActivitySheetProvider tripId="trip">
          <AddButton />
        </TripActivitySheetProvider>
      </Provider>
    </GestureHandlerRootView>,
  );
  fireEvent.click(screen.getByText('Add'));
  const name = await screen.findByRole('textbox', { name: 'Name' });
  await act(async () => void fireEvent.change(name, { target: { value: 'Dinner' } }));
  await goBack();
  expect(await screen.findByText('Discard your changes?')).toBeTruthy();
  // A second Back answers the question with no: it goes away, while the sheet and the typed name
  // remain.
  await goBack();
  await waitFor(() => expect(screen.queryByText('Discard your changes?')).toBeNull());
  expect(name).toHaveProperty('value', 'Dinner');

  // Clearing the name returns the form to its starting values, so it counts as untouched again and
  // Back closes it without asking.
  await act(async () => void fireEvent.change(name, { target: { value: '' } }));
  await goBack();
  await waitFor(() => expect(screen.queryByRole('textbox', { name: 'Name' })).toBeNull());
});
