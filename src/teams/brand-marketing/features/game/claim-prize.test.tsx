import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import { showToast } from '@kit/toasts/show-toast';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useSundrelClaimPrize } from './hooks';

jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

test.each([
  [
    { message: 'Prizes had to be claimed by Friday.', humanReadableMessage: true },
    'Prizes had to be claimed by Friday.',
  ],
  [{ message: 'internal' }, 'Failed to claim prize. Please try again.'],
])('a prize that is refused with %j', async (reason, title) => {
  const post = () => Promise.reject({ status: 422, code: 'REFUSED', ...reason });
  const get = async () => ({ data: { id: 'game', rounds: [], userSession: {} } });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as never);
  setStore(store);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useSundrelClaimPrize('game'), { wrapper });
  await act(() => result.current.handleClaimPrize());
  expect(showToast).toHaveBeenLastCalledWith(expect.objectContaining({ title }));
  // The toast is soon gone.
  expect(result.current.claimError).toBe(title);
});
