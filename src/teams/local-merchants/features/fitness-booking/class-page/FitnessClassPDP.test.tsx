import { selectFitnessBookedClassesFormatted } from '@core/features/fitness/partner-store';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { timeService } from '@core/services/time/time-service';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { setupListeners } from '@reduxjs/toolkit/query/react';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { getAllBookings } from '../../bookings/requests';
import { bookingsSelector } from '../../bookings/state';
import { FitnessClassPDP } from './FitnessClassPDP';

const mockNavigation = { isFocused: () => true, getState: () => undefined };
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigation: mockNavigation }),
}));
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));
jest.mock('@kit/toasts/banners');
jest.mock('@kit/toasts/show-toast');
jest.mock('@kit/screen/Page', () => ({
  Page: ({ children, footer }: Record<string, ReactNode>) => (
    <>
      {children}
      {footer}
    </>
  ),
}));
jest.mock('../../gym/flow/EquinoxFlowProvider', () => ({
  WithinEquinoxFlow: ({ children }: { children: unknown }) => children,
}));
jest.mock('@app/teams/platform/features/submission/OpenAttemptNotice', () => ({ OpenAttemptNotice: () => null }));

const DAY_MS = 86_400_000;
const startDateTime = new Date(Date.now() + DAY_MS).toISOString();
const summaryDetails = {
  title: 'Form Pilates',
  startDateTime,
  availability: { canBook: true, availableSpots: 3 },
  cancellations: { cancellationWindowEndTime: startDateTime },
};

function openClass(readBookings: () => object[], cancel?: () => Promise<object>, readSummary = () => summaryDetails) {
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/vellora/period'))
      return { data: { velloraPeriodStart: '2020-01-01', velloraPeriodEnd: startDateTime } };
    if (url.endsWith('/details')) return { data: { brand: 'y7', summaryDetails: readSummary() } };
    return { data: url.endsWith('/bookings') ? readBookings() : {} };
  };
  const store = createAppStore({ fetcher: { get, delete: cancel }, handleError: () => {} } as unknown as ThunkExtra);
  setupListeners(store.dispatch);
  render(
    <Provider store={store}>
      <FitnessClassPDP zelkClassId="class" isForVellora={false} header={{}} />
    </Provider>,
  );
  return store;
}

test('a class page says when it can’t tell whether the member has booked the class', async () => {
  let isDown = true;
  openClass(() => {
    if (isDown) throw new Error('offline');
    return [{ id: 'b', zelkClassId: 'class', summaryDetails }];
  });
  const retry = await screen.findByRole('button', { name: 'Try again' });
  isDown = false;
  fireEvent.click(retry);
  await screen.findByRole('button', { name: 'Manage booking' });
});

test('a class that the studio changed or canceled while the app was away shows as it is now', async () => {
  let title = 'Form Pilates';
  openClass(
    () => [],
    undefined,
    () => {
      if (!title) throw { isAxiosError: true, response: { status: 404 } };
      return { ...summaryDetails, title };
    },
  );
  await screen.findByText(title);
  title = 'Power Pilates';
  act(() => void window.dispatchEvent(new Event('focus')));
  await screen.findByText(title);
  title = '';
  act(() => void window.dispatchEvent(new Event('focus')));
  await screen.findByText('We couldn’t find this class');
  expect(screen.queryByText('Book')).toBeNull();
});

test('a booked class that the program no longer lists still shows when and where it is, and can be canceled', async () => {
  const location = { name: 'Form, Mercer St', address: '12 Mercer St' };
  openClass(
    () => [{ id: 'b', zelkClassId: 'class', summaryDetails, location }],
    undefined,
    () => {
      throw { isAxiosError: true, response: { status: 404 } };
    },
  );
  fireEvent.click(await screen.findByRole('button', { name: 'Manage booking' }));
  await screen.findByRole('button', { name: 'Cancel class' });
  screen.getByText('Form, Mercer St');
  expect(screen.queryByText('We couldn’t find this class')).toBeNull();
});

test('a booked class says what comes with it and what was paid', async () => {
  const addOns = [{ id: 'shake', name: 'Vanilla protein shake', quantity: 1 }];
  openClass(() => [{ id: 'b', zelkClassId: 'class', summaryDetails, addOns, payment: { cardCents: 2800 } }]);
  await screen.findByText('Vanilla protein shake');
  screen.getByText('$28.00');
});

test.each([
  ['b', true],
  [undefined, false],
])('a booking with the id %s can be canceled in the app: %s', async (id, canCancel) => {
  openClass(() => [{ id, zelkClassId: 'class', summaryDetails }]);
  fireEvent.click(await screen.findByRole('button', { name: 'Manage booking' }));
  await screen.findByRole('button', { name: 'Close' });
  expect(screen.queryByText('Cancel class') !== null).toBe(canCancel);
  expect(screen.queryByText(/please contact the studio/) !== null).toBe(!canCancel);
});

test('a class isn’t canceled with the promise of a refund once its free cancellation has ended', async () => {
  const cancel = jest.fn(async () => ({ data: {} }));
  openClass(() => [{ id: 'b', zelkClassId: 'class', summaryDetails, payment: { points: 900 } }], cancel);
  fireEvent.click(await screen.findByRole('button', { name: 'Manage booking' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Cancel class' }));
  await screen.findByText('You’ll get back 900 points.');
  const unsubscribe = subscribeToPrompts(() => {});
  const clock = jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.now() + 2 * DAY_MS);
  fireEvent.click(screen.getByRole('button', { name: 'Cancel booking' }));
  await waitFor(() => expect(getPrompt()).toMatchObject({ message: expect.stringMatching(/too late/) }));
  expect(cancel).not.toHaveBeenCalled();
  clock.mockRestore();
  unsubscribe();
});

test('whoever cancels a class, also one that was canceled elsewhere, reads at once that it is canceled', async () => {
  let isAsked = false;
  const refuse = () => {
    isAsked = true;
    return Promise.reject({ isAxiosError: true, response: { status: 404 } });
  };
  const store = openClass(() => {
    if (isAsked) throw new Error('offline');
    return [{ id: 'b', zelkClassId: 'class', summaryDetails }];
  }, refuse);
  const onHomeFeed = { type: 'fitness' as const, data: { id: 'b', class: { zelkClassId: 'class' } } };
  store.dispatch(getAllBookings.pending('read', undefined));
  store.dispatch(getAllBookings.fulfilled({ bookings: [onHomeFeed] }, 'read', undefined));
  for (const name of ['Manage booking', 'Cancel class', 'Cancel booking'])
    fireEvent.click(await screen.findByRole('button', { name }));
  const canceled = { title: 'Your class is canceled', type: 'positive' };
  await waitFor(() => expect(showToast).toHaveBeenCalledWith(canceled));
  expect(screen.queryByRole('button', { name: 'Manage booking' })).toBeNull();
  expect(selectFitnessBookedClassesFormatted(store.getState())).toEqual([]);
  expect(bookingsSelector(store.getState()).data).toEqual([]);
});

test('whoever leaves the page while their class is being canceled hears that the studio refused', async () => {
  let refuse = (_: object) => {};
  const cancel = jest.fn(() => new Promise<object>((_, reject) => (refuse = reject)));
  openClass(() => [{ id: 'late', zelkClassId: 'class', summaryDetails }], cancel);
  for (const name of ['Manage booking', 'Cancel class', 'Cancel booking'])
    fireEvent.click(await screen.findByRole('button', { name }));
  await waitFor(() => expect(cancel).toHaveBeenCalled());
  cleanup();
  const focus = jest.spyOn(mockNavigation, 'isFocused').mockReturnValue(false);
  await act(async () => refuse({ isAxiosError: true, response: { status: 409 } }));
  expect(showErrorBanner).toHaveBeenCalledWith('Your class isn’t canceled', expect.any(String));
  focus.mockRestore();
});

test('a member whose free class the studio canceled can take another one when they come back to the app', async () => {
  const free = { zelkClassId: 'canceled', summaryDetails, isVelloraSeat: true, createdAt: new Date().toISOString() };
  let bookings = [free];
  const availability = { ...summaryDetails.availability, velloraClass: true, availableVelloraSpots: 2 };
  openClass(
    () => bookings,
    undefined,
    () => ({ ...summaryDetails, availability }),
  );
  await screen.findByText('Free class used');
  bookings = [];
  act(() => void window.dispatchEvent(new Event('focus')));
  await screen.findByRole('button', { name: 'Book' });
  expect(screen.queryByText('Free class used')).toBeNull();
});
