import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { buildAutopayRequest } from './rules';
import { useSaveLenderAutopay } from './use-save-autopay';

const REQUEST = buildAutopayRequest({
  amountCents: 900_00,
  cardUuid: 'card',
  day: 5,
  loanId: 'loan',
  unitUuid: 'home',
});
const STORED = { id: 'autopay', amountCents: 900_00, paymentMethodId: 'card', scheduleDay: 5 };

test.each([
  ['holds the autopay', { config: STORED }, undefined],
  ['holds one without its day', { config: { ...STORED, scheduleDay: null } }, /couldn’t confirm/],
  ['holds none', {}, /^Failed to set up autopay/],
])('after a lost response, when the service %s', async (_, stored, message) => {
  const post = () => Promise.reject({ status: 504, code: 'GATEWAY_TIMEOUT' });
  const fetcher = { post, get: async () => ({ data: stored }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useSaveLenderAutopay, { wrapper });
  const { config, failure } = await act(() => result.current(REQUEST));
  expect(config !== undefined).toBe(message === undefined);
  if (message) expect(failure).toMatch(message);
});

test('a lender’s autopay that was turned off on another device isn’t turned on by a change to it', async () => {
  const post = jest.fn();
  const store = createAppStore({ fetcher: { post, get: async () => ({ data: {} }) }, handleError() {} } as never);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useSaveLenderAutopay, { wrapper });
  const { failure } = await act(() => result.current(REQUEST, { ...STORED, loanId: 'loan' } as never));
  expect(failure).toMatch(/has changed/);
  expect(post).not.toHaveBeenCalled();
});
