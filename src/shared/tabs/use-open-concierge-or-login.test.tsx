import { selectPendingConciergeOpenParams, setPendingConciergeOpenParams } from '@concierge/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useOpenConciergeOrLogin } from './use-open-concierge-or-login';

jest.mock('@core/features/auth/selectors', () => ({
  ...jest.requireActual('@core/features/auth/selectors'),
  useAuth: () => ({ isAuthenticated: true }),
}));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigateTo: jest.fn() }),
}));

test('what a guest asked before they gave up signing in doesn’t come up when they open the concierge later', () => {
  const store = createAppStore({} as ThunkExtra);
  const initialMessage = { message: 'Can I use my HSA here?', shouldSend: false };
  store.dispatch(setPendingConciergeOpenParams({ params: { initialMessage } }));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useOpenConciergeOrLogin, { wrapper });
  act(() => result.current());
  expect(selectPendingConciergeOpenParams(store.getState())).toBeNull();
});
