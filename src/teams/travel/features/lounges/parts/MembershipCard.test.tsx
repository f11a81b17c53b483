import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { HOUR_MS } from '@core/services/time/durations';
import { act, screen } from '@testing-library/react';
import { MembershipCard } from './MembershipCard';

test('a lounge card that was looked at at home opens at the entrance, without a connection', async () => {
  jest.useFakeTimers();
  let isOnline = true;
  const get = async ({ url }: { url: string }) => {
    if (!isOnline) throw new Error('Network Error');
    return { data: url.includes('lounge-membership') ? { isDmcAvailable: true, barcode: '204' } : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const open = async () => {
    const { unmount } = renderScreen(store, { MembershipCard: <MembershipCard cardId="c" /> });
    await act(() => jest.advanceTimersByTimeAsync(5000));
    screen.getByRole('button', { name: 'QR code of your lounge card, See details' });
    // A phone's screen reader would stop at it within the button.
    expect(screen.queryByRole('img')).toBeNull();
    unmount();
  };
  await open();
  isOnline = false;
  await act(() => jest.advanceTimersByTimeAsync(3 * HOUR_MS));
  await open();
  jest.useRealTimers();
});
