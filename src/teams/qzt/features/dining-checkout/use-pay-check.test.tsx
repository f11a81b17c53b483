/*
 * Runs usePayCheck against a real store with a fake fetcher, starting each time from a payment
 * whose answer was lost. The hook looks that payment up on its own, and the tests follow where
 * each answer leads: an error at the button, a receipt, or another look once the connection is
 * back. The receipt hook is mocked, so its calls show when the hook leaves the screen and with
 * which notice.
 */
import type { DiningPayment } from '@core/features/dining/payment';
import { diningApi } from '@core/features/dining/requests';
import { CheckStatus, type DiningCheck, type DiningVisit } from '@core/features/dining/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { saveAttempt } from '@core/services/submission/open-attempts';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { type DiningConfirmation, nameSubmission } from './confirmation';
import { describeOpenVisit } from './open-visits';
import { usePayCheck } from './use-pay-check';

const mockShowReceipt = jest.fn();
jest.mock('@app/teams/platform/features/submission/use-receipt', () => ({
  useReceipt: () => mockShowReceipt,
  useRefusalNotice: () => () => {},
}));

const visit = { id: 'visit', orderId: 'order', merchantName: 'Osteria Lina' } as DiningVisit;
const check = { id: 'check', checkState: CheckStatus.OPEN, dueAmountCents: 120_00 } as DiningCheck;

/**
 * Read on every request, so a test can cut and restore the connection while the hook is running.
 */
let isOffline = false;

/**
 * `status` is what the payment lookup answers; it also serves as the attempt's idempotency key.
 */
function setUp(status: string, checkState = CheckStatus.OPEN) {
  const now = Date.now();
  const attempt = { name: nameSubmission('check'), idempotencyKey: status, contentHash: '' };
  // Saved before the hook renders, so that it starts out with an open attempt to look up.
  saveAttempt({ ...attempt, openedAt: now, lastSentAt: now });
  const get = jest.fn(async ({ url }: { url: string }) => {
    // A network error carries no 404, the one answer that would mean no payment was made.
    if (isOffline) throw { isAxiosError: true, code: 'ERR_NETWORK' };
    return { data: url.includes('/payment/') ? { status } : {} };
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  // As the home feed holds them.
  const visits = [{ visit, checks: [check] }];
  void store.dispatch(diningApi.util.upsertQueryData('getDiningVisits', undefined, { visits }));
  // The subscription keeps the list in the cache while the hook works on it.
  void store.dispatch(diningApi.endpoints.getDiningVisits.initiate());
  const input = {
    visit,
    check: { ...check, checkState },
    refetchSplit: () => {},
    // 140_00 less the tip of 20_00 is 120_00, exactly what the check has due, so the visit counts
    // as paid after a success.
    describePaid: () => ({ total: 140_00, tip: 20_00 }) as DiningConfirmation,
    describeAlreadyPaid: jest.fn(),
  };
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const initialProps: { cardId?: number; choices: unknown } = { choices: 'no tip yet' };
  return { get, store, ...renderHook((props) => usePayCheck({ ...input, ...props }), { wrapper, initialProps }) };
}

test.each([
  ['Charge Failed', 'Your payment didn’t go through. You weren’t charged.'],
  ['Refunded', 'Your payment was refunded. You can pay again.'],
])(
  'a lost payment that turns out as "%s" is told at the button, until something else is chosen',
  async (status, message) => {
    const { result, rerender, unmount } = setUp(status);
    // The wallet and what was chosen before are there a moment after the check.
    rerender({ cardId: 7, choices: '20%' });
    // The message has to be there before the choices change again, or the next step would prove
    // nothing.
    await waitFor(() => expect(result.current.error).toBe(message));
    rerender({ cardId: 7, choices: '25%' });
    expect(result.current.error).toBeUndefined();
    expect(result.current.isPaying).toBe(false);
    unmount();
  },
);

test('a press that comes while a lost payment is found to have gone through doesn’t pay again, nor is it asked for', async () => {
  const { result, get, store, unmount } = setUp('Success');
  let pressed: Promise<void> | undefined;
  let onHomeFeed: string[] | undefined;
  // The hook calls this after it has marked itself done but before it renders again, which is the
  // moment a late press could slip through. The paid amount is already on the visit by then.
  mockShowReceipt.mockImplementation(() => {
    pressed = result.current.pay({} as DiningPayment);
    const { data } = diningApi.endpoints.getDiningVisits.select()(store.getState());
    onHomeFeed = data?.visits.map(describeOpenVisit);
  });
  await waitFor(() => expect(pressed).toBeDefined());
  // Waits for the press to finish, so that a request it might have sent is among the calls counted
  // below.
  await act(() => pressed);
  expect(onHomeFeed).toEqual(['You’ve paid your share']);
  // Each payment begins with reading the check again.
  expect(get.mock.calls.filter(([{ url }]) => url.endsWith('/checks/check'))).toEqual([]);
  unmount();
});

test('whoever loses the connection while they pay gets the receipt once it is back, not that the check is already paid', async () => {
  // Has to come before setUp, since the hook starts its interval as soon as it renders.
  jest.useFakeTimers();
  // Drops the calls and the pressing implementation left by the test above.
  mockShowReceipt.mockReset();
  isOffline = true;
  const { unmount } = setUp('Success', CheckStatus.COMPLETED);
  // Covers the first look and the repeats due at 4000 and 8000 ms. Offline they all fail, and the
  // closed check alone must not end the screen.
  await act(() => jest.advanceTimersByTimeAsync(9000));
  expect(mockShowReceipt).not.toHaveBeenCalled();
  isOffline = false;
  // Reaches 13000 ms, past the look due at 12000, the first one with a connection.
  await act(() => jest.advanceTimersByTimeAsync(4000));
  // The notice tells the two endings apart: a check that was already paid would pass undefined in
  // its place.
  expect(mockShowReceipt.mock.calls).toEqual([['You’ve paid at Osteria Lina', expect.any(Function)]]);
  unmount();
});
