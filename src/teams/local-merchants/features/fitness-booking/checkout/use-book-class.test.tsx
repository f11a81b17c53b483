import { FitnessPaymentMethod, FitnessPricingType } from '@core/features/fitness/enums';
import { fitnessApi } from '@core/features/fitness/requests';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents } from '@core/services/format/money';
import { announceOpenAttempts } from '@core/services/submission/look-up';
import { answerPrompt, getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { submit } from '@core/services/submission/submission';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useBookingLookUp } from './booking-submission';
import { useBookClass } from './use-book-class';

jest.mock('@app/teams/platform/features/submission/use-receipt', () => ({
  useReceipt: () => jest.fn(),
  useRefusalNotice: () => jest.fn(),
}));

const CLASS = { zelkClassId: 'class', brand: 'barrys' };

test('“Try again” after a refusal books at the price and time that the member has seen, or not at all', async () => {
  let price = 34;
  let points = 3000;
  let startDateTime = '2099-01-04T23:00:00Z';
  let isCanceled = false;
  const post = jest.fn().mockRejectedValue({
    isAxiosError: true,
    response: { status: 404, data: { error: { code: 'ROOM_NOT_FOUND' } } },
  });
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/bookings')) return { data: { bookings: [] } };
    if (isCanceled) throw { isAxiosError: true, response: { status: 404 } };
    const pricing = [
      { pricingType: FitnessPricingType.CREDIT_CARD, amount: price },
      { pricingType: FitnessPricingType.POINTS, amount: points },
    ];
    return { data: { ...CLASS, summaryDetails: { startDateTime, pricing, availability: { availableSpots: 3 } } } };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: jest.fn() } as unknown as ThunkExtra);
  const { result } = renderHook(
    () =>
      useBookClass({
        fitnessClass: CLASS as FitnessClassRecord,
        tracking: { velloraSpot: false, brandName: '', isMindbodyBrand: false, userRegionId: '', classRegionId: '' },
        onRefused: jest.fn(),
      }),
    { wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider> },
  );

  const book = (paymentMethod: FitnessPaymentMethod) => {
    const request = { zelkClassId: CLASS.zelkClassId, paymentMethod };
    const due = asCents(34_00);
    const seen = {
      priceCents: due,
      outOfPocketCents: due,
      priceInPoints: 3000,
      startDateTime,
      summary: paymentMethod,
    };
    return act(() => result.current.book({ request, ...seen }));
  };
  await book(FitnessPaymentMethod.CREDIT_CARD);
  await act(() => result.current.bookAgain());
  expect(post).toHaveBeenCalledTimes(2);
  // Only the price that the member pays counts.
  points = 4000;
  await act(() => result.current.bookAgain());
  expect(post).toHaveBeenCalledTimes(3);
  price = 45;
  await act(() => result.current.bookAgain());
  expect(post).toHaveBeenCalledTimes(3);
  await book(FitnessPaymentMethod.CREDIT);
  await book(FitnessPaymentMethod.VELLORA_SEAT);
  expect(post).toHaveBeenCalledTimes(5);
  const prompts: unknown[] = [];
  const stop = subscribeToPrompts(() => prompts.push(getPrompt()));
  startDateTime = '2099-01-05T00:00:00Z';
  await act(() => result.current.bookAgain());
  expect(prompts.at(-1)).toMatchObject({ message: expect.stringMatching(/now starts Sun, Jan 4, 7:00 PM EST/) });
  answerPrompt(false);
  isCanceled = true;
  await act(() => result.current.bookAgain());
  expect(prompts.at(-1)).toMatchObject({ message: 'The studio has canceled this class.' });
  answerPrompt(false);
  expect(post).toHaveBeenCalledTimes(5);
  stop();
});

test('a booking that is found out only later shows among the member’s classes', async () => {
  let bookings: object[] = [];
  const get = async ({ url }: { url: string }) => ({ data: url.endsWith('/bookings') ? bookings : {} });
  const store = createAppStore({ fetcher: { get }, handleError: jest.fn() } as unknown as ThunkExtra);
  const { initiate, select } = fitnessApi.endpoints.getFitnessClassBookingsV2;
  const shown = { includeSoulcycle: true } as const;
  await store.dispatch(initiate(shown));
  const { result } = renderHook(() => useBookingLookUp('late'), {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });
  async function send(): Promise<never> {
    throw { isAxiosError: true, code: 'ECONNABORTED' };
  }
  await submit({ ...result.current, send, hasOwnUnknownMessage: true }, 'class');

  bookings = [{ id: 'b', zelkClassId: 'late', summaryDetails: {} }];
  await announceOpenAttempts(result.current, () => true);
  await Promise.all(store.dispatch(fitnessApi.util.getRunningQueriesThunk()));
  expect(select(shown)(store.getState()).data).toMatchObject([{ zelkClassId: 'late' }]);
});
