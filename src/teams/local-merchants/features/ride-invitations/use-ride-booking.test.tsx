import { hasCalledCarKey } from '@core/features/rides/ride-orders';
import { createAppStore } from '@core/features/store/create-store';
import { getFormDraftKey, saveFormDraft, selectFormDrafts } from '@core/features/store/form-drafts';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { resolveOpenAttempts } from '@core/services/submission/look-up';
import { saveAttempt } from '@core/services/submission/open-attempts';
import type { OpenAttempt } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { type RideContent, useRideBooking } from './use-ride-booking';

jest.mock('@core/services/network/retry', () => ({
  ...jest.requireActual('@core/services/network/retry'),
  pauseBeforeRetry: async () => {},
}));

test('a chauffeur who may have been paid isn’t called refused, so that nobody books a second one', async () => {
  const post = async () => {
    const error = { code: 'BLACKLANE_PAYMENT_STATUS_UNKNOWN' };
    throw { isAxiosError: true, response: { status: 409, data: { error } } };
  };
  const get = async () => ({ data: null });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useSubmission(useRideBooking('invitation')), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const content = { summary: '$90.00 ride to JFK', blacklane: {} } as RideContent;
  expect(await act(() => result.current.submit(content))).toMatchObject({ kind: 'unknown' });
});

test('the home feed looks for a first car although the response to its booking was lost', async () => {
  zelkStorage.clearAll();
  const isOffline = async () => {
    throw { isAxiosError: true, code: 'ERR_NETWORK' };
  };
  const fetcher = { get: isOffline, post: isOffline };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useSubmission(useRideBooking('car-service')), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const content = { summary: '$18.40 ride to Osteria Lina', lyft: {} } as RideContent;
  expect(await act(() => result.current.submit(content))).toMatchObject({ kind: 'unknown' });
  expect(zelkStorage.getBoolean(hasCalledCarKey())).toBe(true);
});

test('a ride that was canceled before it was found isn’t called booked', async () => {
  const get = async () => ({ data: { bookingId: '1', bookingToken: 'a', isCanceled: true } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const onBooked = jest.fn();
  const { result } = renderHook(() => useRideBooking('dinner', onBooked), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const now = Date.now();
  const { name } = result.current;
  saveAttempt({ name, idempotencyKey: 'lost', contentHash: 'h', openedAt: now, lastSentAt: now });
  expect(await act(() => resolveOpenAttempts(result.current, () => true))).toMatchObject([{ verdict: 'canceled' }]);
  expect(onBooked).not.toHaveBeenCalled();
});

test('a ride that was found on another page leaves neither its passenger nor its card to the next one', async () => {
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const keep = (formKey: string) => store.dispatch(saveFormDraft({ formKey, values: { passenger: 'Noor' } }));
  const [booked, other] = ['car-service', 'dinner'].map((rideshareOfferCode) =>
    getFormDraftKey({ provider: 'lyft', rideshareOfferCode }),
  ) as [string, string];
  for (const formKey of [booked, `${booked}:card:rides`, other]) keep(formKey);
  const { result } = renderHook(() => useRideBooking('car-service'), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await act(async () => void result.current.onAccepted?.({ bookingId: '1', bookingToken: 'a' }));
  expect(Object.keys(selectFormDrafts(store.getState()))).toEqual([other]);
});

test('a ride that the member knows of doesn’t take the place of the form for the next one', async () => {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  const onBooked = jest.fn();
  const { result } = renderHook(() => useRideBooking('car-service', onBooked), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const find = (attempt: Partial<OpenAttempt>) =>
    act(async () => void result.current.onAccepted?.({ bookingId: '1', bookingToken: 'a' }, attempt as OpenAttempt));
  await find({});
  await find({ wasAnnounced: true });
  expect(onBooked).toHaveBeenCalledTimes(1);
});
