import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createPaymentStore, providersFor, ZELK_CARD } from '../../parts/test-support';
import { lenderApi, useMortgageAutopay } from './requests';
import { buildAutopayRequest } from './rules';
import { useSaveLenderAutopay } from './use-save-autopay';

const TERMS = { amountCents: 900_00, cardUuid: 'card', day: 5, loanId: 'loan', unitUuid: 'home' };
const REQUEST = buildAutopayRequest(TERMS);
const STORED = { id: 'autopay', amountCents: 900_00, paymentMethodId: 'card', scheduleDay: 5 };
const OTHER = { ...STORED, amountCents: 500_00 };

function renderSave(fetcher: object) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return renderHook(useSaveLenderAutopay, { wrapper }).result;
}

const explained = { message: 'Your loan is moving to another lender.', humanReadableMessage: true };

test.each([
  ['holds the autopay', 504, {}, { config: STORED }, undefined],
  ['holds one without its day', 504, {}, { config: { ...STORED, scheduleDay: null } }, /couldn’t confirm/],
  ['holds none', 504, {}, {}, /^Failed to set up autopay/],
  ['has refused it', 422, { message: 'internal' }, {}, /^Failed to set up autopay/],
  ['has said why it refused it', 422, explained, {}, /^Your loan is moving/],
])('without a saved autopay in the response, when the service %s', async (_, status, reason, stored, message) => {
  let data = {};
  async function post() {
    data = stored;
    throw { status, code: 'FAILED', ...reason };
  }
  const save = renderSave({ post, get: async () => ({ data }) });
  const { config, failure } = await act(() => save.current(REQUEST, undefined));
  expect(config !== undefined).toBe(message === undefined);
  if (message) expect(failure).toMatch(message);
});

test.each([
  ['was turned off on another device isn’t turned on', STORED, async () => ({ data: {} }), /has changed/],
  ['was set up on another device isn’t replaced', undefined, async () => ({ data: { config: OTHER } }), /has changed/],
  ['can’t be read isn’t replaced', STORED, () => Promise.reject({ status: 503 }), /^Failed to set up autopay/],
])('a lender’s autopay that %s by a form that is still open', async (_, shown, get, message) => {
  const post = jest.fn(async () => ({ data: STORED }));
  const save = renderSave({ post, get });
  const { failure } = await act(() => save.current(REQUEST, shown as never));
  expect(failure).toMatch(message);
  expect(post).not.toHaveBeenCalled();
});

test('after a lost connection, other terms replace what the same form has saved', async () => {
  let isOffline = false;
  const post = jest.fn(async () => {
    isOffline = true;
    throw { code: 'ERR_NETWORK' };
  });
  const save = renderSave({
    post,
    async get() {
      if (isOffline) throw { code: 'ERR_NETWORK' };
      return { data: post.mock.calls.length > 0 ? { config: STORED } : {} };
    },
  });
  const press = (amountCents: number) =>
    act(() => save.current(buildAutopayRequest({ ...TERMS, amountCents }), undefined));
  await press(900_00);
  isOffline = false;
  await press(950_00);
  expect(post).toHaveBeenCalledTimes(2);
});

test('an autopay goes on with the new card after its card was replaced, and needs no other payment method', async () => {
  const holdCard = (uuid: string) => ({
    '/wallet': { creditCards: [{ ...ZELK_CARD, uuid }], bankAccounts: [] },
    '/rpps/loans/loan/autopay': { config: { ...STORED, paymentMethodId: uuid } },
  });
  const answers = holdCard('card');
  const store = createPaymentStore({ home: {}, answers });
  const { result } = renderHook(() => useMortgageAutopay({ loanId: 'loan' }), { wrapper: providersFor(store) });
  await waitFor(() => expect(result.current.isActiveForLoan).toBe(true));
  Object.assign(answers, holdCard('replacement'));
  // As the replacement does.
  await act(async () => void store.dispatch(walletApi.util.invalidateTags(['Wallet'])));
  await waitFor(() => expect(result.current.config?.paymentMethodId).toBe('replacement'));
  expect(result.current.needsMethod).toBe(false);
});

test('an autopay shows as on or off at once, also when it can’t be read again', async () => {
  const get = jest.fn().mockRejectedValue(new Error('No connection'));
  get.mockResolvedValueOnce({ data: { lastPaymentDate: '2027-01-05' } });
  const fetcher = { get, post: async () => ({ data: STORED }), delete: async () => ({ data: null }) };
  const { dispatch, getState } = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { getLenderAutopay, createLenderAutopay, deleteLenderAutopay } = lenderApi.endpoints;
  const shown = () => getLenderAutopay.select('loan')(getState() as never).data;
  await dispatch(getLenderAutopay.initiate('loan'));
  await dispatch(createLenderAutopay.initiate(REQUEST));
  expect(shown()).toEqual({ lastPaymentDate: '2027-01-05', config: STORED });
  await dispatch(deleteLenderAutopay.initiate('loan'));
  expect(shown()).toEqual({ lastPaymentDate: '2027-01-05' });
});
