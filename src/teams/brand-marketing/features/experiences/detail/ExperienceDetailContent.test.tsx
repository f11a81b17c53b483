import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { experiencesApi } from '@core/features/experiences/requests';
import { selectExperienceCheckout, setCheckoutData, setPaysWithPoints } from '@core/features/experiences/state';
import { createAppStore } from '@core/features/store/create-store';
import { getStore, setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { saveAttempt } from '@core/services/submission/open-attempts';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { ExperienceDetailContent } from './ExperienceDetailContent';

const supper = { id: 'supper', title: 'Supper', occurrences: [], quantities: {}, merchant: {}, images: [] };

function open(bookings: object[] | null, post?: () => Promise<unknown>, experience: object | null = supper) {
  const answers: Record<string, unknown> = { '/experiences/supper': experience, '/experience-bookings': bookings };
  async function get({ url }: FetcherRequest) {
    if (url in answers && !answers[url]) throw { isAxiosError: true, response: { status: 404 } };
    return { data: answers[url] ?? {} };
  }
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const leave = () => {};
  renderScreen(store, {
    Page: <ExperienceDetailContent experienceId="supper" onNavigateBack={leave} onNavigateToCheckout={leave} />,
  });
  return async (change: object | null) => {
    answers['/experiences/supper'] = change && { ...supper, ...change };
    await act(async () => void store.dispatch(experiencesApi.util.invalidateTags(['Experiences'])));
  };
}

test('a waitlist that is closed says so', async () => {
  const message = 'The waitlist is full.';
  open([], () => Promise.reject({ status: 409, code: 'FULL', message, humanReadableMessage: true }));
  fireEvent.click(await screen.findByRole('button', { name: 'Notify me' }));
  await waitFor(() => expect(presentedToasts().map(({ text }) => text)).toEqual([message]));
});

test('whoever has a ticket finds the way to support, since the app can’t cancel it', async () => {
  open([{ id: '1', experienceId: 'supper', startsAt: '2999-01-01T20:00:00Z', status: 'PURCHASED' }]);
  await screen.findByText('Get help with this booking');
});

test('a page whose bookings didn’t load doesn’t look like that of a member without one', async () => {
  open(null);
  await screen.findByText('We couldn’t check if you’ve booked this experience.');
  screen.getByRole('button', { name: 'Try again' });
});

test.each([
  ['is still offered', supper],
  ['is gone', null],
])('a booking that the host canceled says so where the experience %s', async (_, experience) => {
  const booking = { id: '1', experienceId: 'supper', startsAt: '2999-01-01T20:00:00Z', timeZone: 'America/New_York' };
  open([{ ...booking, status: 'CANCELLED' }], undefined, experience);
  await screen.findByText('Your booking was canceled');
  screen.getByText('It was for Tue, January 1.');
  screen.getByText('Get help with this booking');
  expect(screen.queryByText('You’re going')).toBeNull();
});

test.each([
  ['PURCHASED', '$75.00'],
  ['CANCELLED', 'Canceled'],
])('a booking for an event that is over leads to support, too: %s', async (status, outcome) => {
  const booking = { id: '1', experienceId: 'supper', startsAt: '2020-01-01T20:00:00Z', cardCents: 7500 };
  open([{ ...booking, status }]);
  await screen.findByText('January 1, 2020');
  screen.getByText(outcome);
  screen.getByText('Get help with this booking');
  expect(screen.queryByText('You’re going')).toBeNull();
});

test('a canceled booking says so beside the ticket for another date, but not once its time is booked again', async () => {
  const ticket = { id: '1', experienceId: 'supper', startsAt: '2999-01-01T20:00:00Z', timeZone: 'America/New_York' };
  const canceled = { ...ticket, id: '2', status: 'CANCELLED' };
  open([{ ...ticket, status: 'PURCHASED' }, canceled, { ...canceled, id: '3', startsAt: '2999-01-08T20:00:00Z' }]);
  await screen.findByText('You’re going');
  expect(screen.getAllByText(/^It was for/).map(({ textContent }) => textContent)).toEqual([
    'It was for Tue, January 8.',
  ]);
});

const ticketOptions = [{ ticketOptionId: 't', occurrenceId: 'o', availability: 2, minQuantity: 1, maxQuantity: 4 }];
const onSale = {
  quantities: { 1: { isAvailable: true } },
  occurrences: [{ occurrenceId: 'o', startsAt: '2999-01-01T20:00:00Z', ticketOptions }],
};

test('an experience that the host called off while its page was open can’t be booked there anymore', async () => {
  const metadata = { bookingStartTime: '2020-01-01T00:00:00Z' };
  const change = open([], undefined, { ...supper, ...onSale, metadata });
  await screen.findByText('Choose your guests and a time.');
  await change(null);
  await screen.findByText('This experience is no longer offered.');
  screen.getByText('Supper');
});

test('a time that has no room for more guests is chosen again once there are fewer', async () => {
  const quantities = { 2: { isAvailable: true }, 3: { isAvailable: true } };
  const metadata = { bookingStartTime: '2020-01-01T00:00:00Z' };
  open([], undefined, { ...supper, ...onSale, quantities, metadata });
  const press = (name: RegExp) => fireEvent.click(screen.getByRole('button', { name }));
  const canGoOn = () => screen.getByRole('button', { name: /^Checkout/ }).getAttribute('aria-disabled') !== 'true';
  await screen.findByRole('button', { name: /^2 guests/ });
  press(/^2 guests/);
  press(/\d:00(am|pm)/);
  expect(canGoOn()).toBe(true);
  press(/^3 guests/);
  screen.getByText('Choose a time.');
  expect(canGoOn()).toBe(false);
  press(/^2 guests/);
  expect(canGoOn()).toBe(true);
});

test('a booking that turns out to have worked leaves its add-ons and points to no other', async () => {
  const now = Date.now();
  const lost = { idempotencyKey: 'lost', contentHash: '', openedAt: now, lastSentAt: now };
  saveAttempt({ name: 'experience-booking:supper', ...lost });
  const quantities = { 2: { isAvailable: true } };
  const metadata = { bookingStartTime: '2020-01-01T00:00:00Z' };
  const ticket = { id: '1', experienceId: 'supper', startsAt: '2999-01-08T20:00:00Z', idempotencyKey: 'lost' };
  open([ticket], undefined, { ...supper, ...onSale, quantities, metadata });
  const { dispatch, getState } = getStore();
  dispatch(setCheckoutData({ experienceId: 'supper', selectedAddOnIds: ['wine'] }));
  dispatch(setPaysWithPoints(true));
  await screen.findByText('Your booking went through');
  for (const name of [/^2 guests/, /\d:00(am|pm)/, /^Checkout/]) fireEvent.click(screen.getByRole('button', { name }));
  const { checkoutData, paysWithPoints } = selectExperienceCheckout(getState());
  const chosen = { experienceId: 'supper', ticketOptionId: 't', quantity: 2 };
  expect({ ...checkoutData, paysWithPoints }).toEqual({ ...chosen, paysWithPoints: false });
});

test('who missed the spots that they were told of can ask to hear of the next ones', async () => {
  const change = open([], async () => ({ data: {} }));
  fireEvent.click(await screen.findByRole('button', { name: 'Notify me' }));
  await screen.findByRole('button', { name: /On the list/ });
  await change(onSale);
  await waitFor(() => expect(screen.queryByRole('button', { name: /On the list/ })).toBeNull());
  await change({});
  await screen.findByRole('button', { name: 'Notify me' });
});
