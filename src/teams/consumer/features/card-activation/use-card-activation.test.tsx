import { submitThroughVault } from '@app/shared/card-entry/submit-through-vault';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { createVaultCollector } from '@platform/card-vault';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useCardActivation } from './use-card-activation';

jest.mock('@app/shared/card-entry/submit-through-vault', () => ({ submitThroughVault: jest.fn() }));
jest.mock('@app/teams/platform/features/security/fingerprint', () => ({ getSeonFingerprint: async () => '' }));
jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));

test.each([
  [true, 'activated'],
  [false, 'cvv-input'],
])('after a lost answer, a card whose record says %s leads to "%s"', async (isActivated, step) => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.mocked(submitThroughVault).mockRejectedValue(new Error('Network Error'));
  const card = { cardId: 'card', accountId: 'account', cardStatus: 'ACTIVE', isActivated };
  const fetcher = { get: async () => ({ data: card }), post: async () => ({}) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => useCardActivation('card'), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  act(() => result.current.enterSecurityCode());
  await act(() => result.current.submitSecurityCode(createVaultCollector('vault', 'sandbox')));
  expect(result.current.step).toBe(step);
});
