import { FitnessPaymentMethod, FitnessPricingType } from '@core/features/fitness/enums';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents } from '@core/services/format/money';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useBookClass } from './use-book-class';

jest.mock('@app/teams/platform/features/submission/use-receipt', () => ({
  useReceipt: () => jest.fn(),
  useRefusalNotice: () => jest.fn(),
}));

const CLASS = { zelkClassId: 'class', brand: 'barrys' };

test('“Try again” after a refusal books at the price that the member has seen, or not at all', async () => {
  let price = 34;
  let points = 3000;
  const post = jest.fn().mockRejectedValue({
    isAxiosError: true,
    response: { status: 404, data: { error: { code: 'ROOM_NOT_FOUND' } } },
  });
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/bookings')) return { data: { bookings: [] } };
    const pricing = [
      { pricingType: FitnessPricingType.CREDIT_CARD, amount: price },
      { pricingType: FitnessPricingType.POINTS, amount: points },
    ];
    return { data: { ...CLASS, summaryDetails: { pricing, availability: { availableSpots: 3 } } } };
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

  const request = { zelkClassId: CLASS.zelkClassId, paymentMethod: FitnessPaymentMethod.CREDIT_CARD };
  await act(() => result.current.book({ request, priceCents: asCents(34_00), priceInPoints: 3000, summary: '$34.00' }));
  await act(() => result.current.bookAgain());
  expect(post).toHaveBeenCalledTimes(2);
  // Only the price that the member pays counts.
  points = 4000;
  await act(() => result.current.bookAgain());
  expect(post).toHaveBeenCalledTimes(3);
  price = 45;
  await act(() => result.current.bookAgain());
  expect(post).toHaveBeenCalledTimes(3);
});
