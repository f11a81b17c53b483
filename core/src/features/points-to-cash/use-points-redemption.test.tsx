import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asDollars } from '@core/services/format/money';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { usePointsRedemption } from './use-points-redemption';
import { useCashToPoints } from './use-points-to-cash';

const useCase = ConvertPointsUseCase.STUDENT_LOAN;

test('once a price has changed, what pays off the loan follows the new rate too', async () => {
  let pointsPerDollar = 200;
  const get = async ({ url, params }: { url: string; params?: { pointAmount?: number; dollarAmount?: number } }) => {
    if (url === '/loyalty/user') return { data: { availablePoints: 9000 } };
    const { pointAmount = 0, dollarAmount = 0 } = params ?? {};
    return { data: { pointsValue: pointAmount / pointsPerDollar, pointsAmount: dollarAmount * pointsPerDollar } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const { result } = renderHook(
    () => ({ price: usePointsRedemption(2000, useCase), payoff: useCashToPoints({ useCase, cash: asDollars(10) }) }),
    { wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider> },
  );
  await waitFor(() => expect([result.current.price.dollars, result.current.payoff.neededPoints]).toEqual([10, 2000]));
  pointsPerDollar = 100;
  const message = await act(() => result.current.price.recheck({ points: 2000, dollars: 10 }));
  expect(message).toBe('2,000 points are now worth $20.00.');
  await waitFor(() => expect([result.current.price.dollars, result.current.payoff.neededPoints]).toEqual([20, 1000]));
});
