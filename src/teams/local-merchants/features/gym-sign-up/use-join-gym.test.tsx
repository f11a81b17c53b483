import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { answerPrompt, getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { type MembershipOrder, useJoinGym } from './use-join-gym';

test.each([
  ['the month', { monthlyFee: 260, totalDueToday: 400 }, '$260.00 a month'],
  ['the first payment', { monthlyFee: 205, totalDueToday: 450 }, '$450.00 is now due today'],
])('nobody joins at a price for %s that they haven’t seen', async (_, { monthlyFee, totalDueToday }, message) => {
  const firstMonth = { monthName: 'January', totalDues: 100, monthlyFee };
  const planProperties = { firstMonth, initiation: { totalDues: 300 }, totalTaxes: 0, totalDueToday };
  const get = async () => ({ data: [{ id: 'plan', name: 'Select', planProperties }] });
  const post = jest.fn();
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useJoinGym(() => {}), {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });
  const stop = subscribeToPrompts(() => {});
  const payload = { facilityId: 'club', planId: 'plan', startDate: '2027-01-15' };
  const seen = { clubName: 'Riverside', planName: 'Select', dueToday: 400, pricePerMonth: 205, lines: [] };
  await act(() => result.current.submit({ payload, ...seen } as unknown as MembershipOrder));
  expect(getPrompt()).toMatchObject({ message: expect.stringContaining(message) });
  expect(post).not.toHaveBeenCalled();
  answerPrompt(false);
  stop();
});
