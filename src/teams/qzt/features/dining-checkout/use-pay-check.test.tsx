import { CheckStatus, type DiningCheck, type DiningVisit } from '@core/features/dining/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { saveAttempt } from '@core/services/submission/open-attempts';
import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { nameSubmission } from './confirmation';
import { usePayCheck } from './use-pay-check';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useFocusEffect: () => {},
}));
jest.mock('@app/teams/platform/features/submission/use-receipt', () => ({
  useReceipt: () => () => {},
  useRefusalNotice: () => () => {},
}));

test.each([
  ['Charge Failed', 'Your payment didn’t go through. You weren’t charged.'],
  ['Refunded', 'Your payment was refunded. You can pay again.'],
])('a lost payment that turns out as "%s" is told at the button', async (status, message) => {
  const now = Date.now();
  const attempt = { name: nameSubmission('check'), idempotencyKey: status, contentHash: '' };
  saveAttempt({ ...attempt, openedAt: now, lastSentAt: now });
  const get = async ({ url }: { url: string }) => ({ data: url.includes('/payment/') ? { status } : {} });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const input = {
    visit: { orderId: 'order', merchantName: 'Osteria Lina' } as DiningVisit,
    check: { id: 'check', checkState: CheckStatus.OPEN } as DiningCheck,
    refetchSplit: () => {},
    describePaid: jest.fn(),
    describeAlreadyPaid: jest.fn(),
  };
  const { result, unmount } = renderHook(() => usePayCheck(input), {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.error).toBe(message));
  expect(result.current.isPaying).toBe(false);
  unmount();
});
