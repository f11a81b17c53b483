/*
 * Runs `useCreateCheckoutSession` against a store whose fetcher rejects each post, and checks the
 * error text that the member would read.
 */
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useCreateCheckoutSession } from './checkout-session';

const reason = { message: 'This studio takes one booking a day.', humanReadableMessage: true };

// A reason marked as human-readable goes in front of the general text, and an unmarked one is left
// out. A code with a text of its own, such as `CLASS_FULL`, keeps that text even when a readable
// reason comes along.
test.each([
  [{ status: 422, code: 'ONE_A_DAY', ...reason }, /^This studio takes one booking a day. You haven’t been charged/],
  [{ status: 422, code: 'ONE_A_DAY', message: 'internal' }, /^You haven’t been charged. If this keeps happening/],
  [{ status: 422, code: 'CLASS_FULL', ...reason }, /^The last spot was just taken/],
])('a checkout that is refused with %j', async (refusal, text) => {
  const store = createAppStore({ fetcher: { post: () => Promise.reject(refusal) }, handleError() {} } as never);
  setStore(store);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useCreateCheckoutSession, { wrapper });
  await act(() => result.current.createSession('class'));
  expect(result.current.error?.body).toMatch(text);
});
