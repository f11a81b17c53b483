import { authReducer, setIsConfigured } from '@core/features/auth/state';
import { emit } from '@core/services/events/event-bus';
import { configureStore } from '@reduxjs/toolkit';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { authService } from './auth-service';
import { useAuthTabShellLoading, useTokenRefreshState } from './use-token-refresh-state';

test('follows the trouble with renewals and offers the retry', () => {
  const { result } = renderHook(useTokenRefreshState);
  expect(result.current).toMatchObject({ isError: false, currentAttempts: 0, maxAttempts: 5 });
  act(() => emit('onTokenRefreshStateChange', { state: 'exceeded', attempts: 5, maxAttempts: 5 }));
  expect(result.current).toMatchObject({ isMaxAttemptsExceeded: true, isInBackoff: false, currentAttempts: 5 });
  expect(result.current.retryRefresh).toBe(authService.resetRefreshErrorState);
});

test('a signed-in tab loads until it is known who is there', () => {
  const isInitializing = jest.spyOn(authService, 'isInitializingTokens').mockReturnValue(true);
  const store = configureStore({ reducer: { auth: authReducer } });
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useAuthTabShellLoading, { wrapper });

  expect(result.current).toBe(true);
  act(() => void store.dispatch(setIsConfigured(true)));
  expect(result.current).toBe(true);
  isInitializing.mockReturnValue(false);
  act(() => emit('onTokensInitialized', undefined));
  expect(result.current).toBe(false);
});
