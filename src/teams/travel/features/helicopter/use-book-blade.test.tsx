import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { answerPrompt, getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { type BladeOrderContent, useBookBlade } from './use-book-blade';

test('a flight that was moved since the member saw it isn’t booked before they know', async () => {
  const times = { departureDatetime: '2099-01-05T18:30:00Z', arrivalDatetime: '2099-01-05T18:40:00Z' };
  const product = { id: 'f', pricePerSeat: 195, ...times };
  const quote = { product, fareClasses: [{ id: 'flex' }], luggagePolicy: { id: 'l', text: '' } };
  const post = jest.fn();
  const fetcher = { get: async () => ({ data: quote }), post };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const options = { recheckPayment: async () => undefined };
  const { result } = renderHook(() => useBookBlade(options), {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });
  const stop = subscribeToPrompts(() => {});
  const order = { publishedFareId: 'f', fareClassId: 'flex', quantity: 1, selectedUpgrades: [] };
  const seen = { listPrice: 195, departureDatetime: '2099-01-05T18:00:00Z', title: 'To JFK', totalText: '$195' };
  await act(() => result.current.submit({ order, ...seen } as unknown as BladeOrderContent));
  expect(getPrompt()).toMatchObject({ message: expect.stringMatching(/another time/) });
  expect(post).not.toHaveBeenCalled();
  answerPrompt(false);
  stop();
});
