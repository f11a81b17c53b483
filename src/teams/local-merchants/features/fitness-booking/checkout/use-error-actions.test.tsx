import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useErrorActions } from './use-error-actions';

const mockMoveOnTo = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ moveOnTo: mockMoveOnTo }),
}));

const TERMS = { agreementId: 'new', title: 'Terms', text: 'Ride safely.' };

test.each([
  ['SCTermsAndConditionsScreen', { email: 'ada@zelk.test', termsToAccept: TERMS }],
  ['FitnessAccountLink', { termsToAccept: TERMS }],
])('a booking that the studio refuses over the account leads to %s', async (screen, account) => {
  const get = jest.fn().mockResolvedValueOnce({ data: { email: 'ada@zelk.test' } });
  get.mockResolvedValue({ data: account });
  const store = createAppStore({ fetcher: { get } } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const { result } = renderHook(() => useErrorActions('soulcycle', 'class'), {
    wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(get).toHaveBeenCalledTimes(1));
  await act(async () => {});
  act(() => result.current.errorActions.LINK_ACCOUNT());
  expect(result.current.isReadingAccount).toBe(true);
  await waitFor(() => expect(mockMoveOnTo).toHaveBeenLastCalledWith(screen, expect.anything()));
});
