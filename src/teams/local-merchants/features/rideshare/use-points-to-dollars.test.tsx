import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { recordedReplay } from '@platform/session-replay';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { usePointsToDollars } from './use-points-to-dollars';

test('shows the value of the current balance, also when an earlier one is answered last', async () => {
  const answers: { resolve: (value: unknown) => void; reject: (error: Error) => void }[] = [];
  const get = jest.fn(() => new Promise((resolve, reject) => answers.push({ resolve, reject })));
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result, rerender } = renderHook(usePointsToDollars, { wrapper, initialProps: 0 });
  expect(get).not.toHaveBeenCalled();

  rerender(1000);
  rerender(500);
  await act(async () => answers[1]?.resolve({ data: { pointsValue: 3.5, defaultPointsValue: 3 } }));
  await act(async () => answers[0]?.resolve({ data: { pointsValue: 7, defaultPointsValue: 6 } }));
  expect(result.current).toEqual({ pointAmount: 500, dollarAmount: 3.5, defaultDollarAmount: 3 });

  rerender(400);
  await act(async () => answers[2]?.reject(new Error('Offline')));
  expect(result.current).toMatchObject({ pointAmount: 500, dollarAmount: 3.5 });
  expect(recordedReplay.events()).toContainEqual(
    expect.objectContaining({ properties: expect.objectContaining({ availablePoints: 400 }) }),
  );
});
