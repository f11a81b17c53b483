import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { HOUR_MS } from '@core/services/time/durations';
import { act, fireEvent, screen } from '@testing-library/react';
import { addDays } from 'date-fns/addDays';
import ClassBrowserScreen from './ClassBrowserScreen';

const inDays = (count: number) => addDays(new Date(), count);

test.each([
  ['the day that its link names', toCalendarDate(inDays(3)), formatDate(inDays(3), 'MMM D')],
  ['today, when nobody can list that day', '2099-99-99', 'Today'],
])('the classes open on %s', async (_case, day, label) => {
  const get = () => new Promise(() => {});
  const store = createAppStore({ fetcher: { get, post: get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { FitnessFlow: ClassBrowserScreen }, { params: { day } });
  expect((await screen.findByRole('button', { pressed: true, name: new RegExp(label) })).textContent).toContain(label);
});

test('a class that the member has booked isn’t offered to them while their bookings load', async () => {
  const summaryDetails = {
    title: 'Reformer',
    startDateTime: new Date(Date.now() + HOUR_MS).toISOString(),
    availability: { canBook: true, availableSpots: 3 },
  };
  const item = { zelkClassId: 'c', brand: 'form', summaryDetails };
  const location = { zelkLocationId: 'l', name: 'Form', coordinates: { latitude: 0, longitude: 0 } };
  const locationsByBrand = [{ brand: 'form', locations: [{ location, classes: [item] }] }];
  let answerBookings = (_: object) => {};
  const bookings = new Promise<object>((resolve) => {
    answerBookings = resolve;
  });
  const get = async ({ url }: { url: string }) => {
    if (url === '/fitness/v2/bookings') return bookings;
    return { data: url === '/fitness/nearby-classes' ? { locationsByBrand } : {} };
  };
  const store = createAppStore({ fetcher: { get, post: get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  renderScreen(store, { FitnessFlow: ClassBrowserScreen });
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.queryByRole('button', { name: 'Book Reformer' })).toBeNull();
  await act(async () => answerBookings({ data: [{ ...item, id: 'b' }] }));
  await screen.findByRole('button', { name: 'Manage Reformer' });
});

test('a day’s classes go on into its evening, however many there are', async () => {
  const classes = Array.from({ length: 130 }, (_, index) => ({
    zelkClassId: `c${index}`,
    brand: 'form',
    summaryDetails: { title: `Class ${index}`, startDateTime: new Date(Date.now() + index * 60_000).toISOString() },
  }));
  const location = { zelkLocationId: 'l', name: 'Form', coordinates: { latitude: 0, longitude: 0 } };
  const get = async ({ url, params }: { url: string; params?: { classesLimit: number } }) => {
    const listed = classes.slice(0, params?.classesLimit);
    const locationsByBrand = [{ brand: 'form', locations: [{ location, classes: listed }] }];
    return { data: url === '/fitness/nearby-classes' ? { locationsByBrand } : {} };
  };
  const store = createAppStore({ fetcher: { get, post: get }, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { FitnessFlow: ClassBrowserScreen });
  fireEvent.click(await screen.findByText('Barre'));
  expect(await screen.findByText('130 results', {}, { timeout: 3000 })).toBeTruthy();
});
