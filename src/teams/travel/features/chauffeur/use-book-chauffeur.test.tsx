import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asDollars, toCents } from '@core/services/format/money';
import { answerPrompt, getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import type { ChauffeurOrder } from './requests';
import { useBookChauffeur } from './use-book-chauffeur';

jest.mock('@core/services/network/retry', () => ({
  ...jest.requireActual('@core/services/network/retry'),
  pauseBeforeRetry: async () => {},
}));

test.each([
  ['BLACKLANE_PAYMENT_STATUS_UNKNOWN', 'unknown', 3],
  ['PAYMENT_AMOUNT_MISMATCH', 'refused', 1],
])('after the error %s, a booking is %s', async (code, kind, requests) => {
  const priceCents = toCents(asDollars(90));
  const post = jest.fn(async ({ url }: { url: string; extraHeaders?: object }) => {
    if (url.endsWith('/search'))
      return { data: { vehicleOptions: [{ id: 'first_class', priceCents, currency: 'USD' }] } };
    throw { isAxiosError: true, response: { status: 409, data: { error: { code } } } };
  });
  const get = async () => ({ data: [] });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const search = { serviceType: 'hourly', scheduledPickupTime: '2087-03-01T15:00:00Z', pickup: { airportIata: 'JFK' } };
  const { result } = renderHook(() => useBookChauffeur({ search, recheckPayment: async () => undefined }), { wrapper });

  const order = { rideType: 'first_class', payment: {} } as unknown as ChauffeurOrder;
  const outcome = await act(() => result.current.submit({ order, priceCents, totalText: '$90.00' }));
  expect(outcome.kind).toBe(kind);
  // Whatever was carried out, it was once.
  const sent = post.mock.calls.flatMap(([{ url, extraHeaders }]) => (url.endsWith('/bookings') ? [extraHeaders] : []));
  expect(sent).toEqual(Array.from({ length: requests }, () => sent[0]));
});

test.each([
  ['no refund', { type: 'no_refund' }, false],
  ['less time', { type: 'refund_full', freeUntil: '2087-03-01T12:00:00Z' }, false],
  ['more time', { type: 'refund_full', freeUntil: '2087-03-01T14:30:00Z' }, true],
])('a ride is booked only if canceling it is no worse than the member read: %s', async (_, now, isBooked) => {
  const priceCents = toCents(asDollars(90));
  const vehicleOptions = [{ id: 'first_class', priceCents, currency: 'USD' }];
  const post = jest.fn(async (_: { url: string }) => ({
    data: { vehicleOptions, cancellationPolicy: now },
  }));
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const search = {
    serviceType: 'hourly',
    scheduledPickupTime: '2087-03-01T15:00:00Z',
    pickup: { airportIata: 'JFK' },
  };
  const { result } = renderHook(() => useBookChauffeur({ search, recheckPayment: async () => undefined }), {
    wrapper,
  });
  const stop = subscribeToPrompts(() => {});
  const order = { rideType: 'first_class', payment: {} } as unknown as ChauffeurOrder;
  const cancellationPolicy = { type: 'refund_full', freeUntil: '2087-03-01T14:00:00Z' };
  await act(() => result.current.submit({ order, priceCents, cancellationPolicy, totalText: '$90.00' }));
  expect(JSON.stringify(getPrompt()).includes('canceling')).toBe(!isBooked);
  expect(post.mock.calls.some(([{ url }]) => url.endsWith('/bookings'))).toBe(isBooked);
  answerPrompt(false);
  stop();
});
