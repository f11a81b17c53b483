import { isAuthenticatedSelector, isConfiguredSelector } from '@core/features/auth/selectors';
import { type AppEvents, off, on } from '@core/services/events/event-bus';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { useSelector } from 'react-redux';
import { authService } from './auth-service';
import { exponentialBackoffStrategy } from './backoff-strategy';

type RefreshState = AppEvents['onTokenRefreshStateChange'];

const readState = (): RefreshState => ({
  state: authService.getRefreshErrorState(),
  attempts: 0,
  maxAttempts: exponentialBackoffStrategy.getMaxAttempts(),
});

/** Whether the app has trouble keeping the member signed in, and the retry for it. */
export function useTokenRefreshState() {
  const [{ state, attempts, maxAttempts }, setRecord] = useState(readState);

  useEffect(() => {
    const id = on('onTokenRefreshStateChange', setRecord);
    setRecord(readState());
    return () => off(id);
  }, []);

  return {
    isError: state !== 'none',
    isMaxAttemptsExceeded: state === 'exceeded',
    isInBackoff: state === 'backoff',
    currentAttempts: attempts,
    maxAttempts,
    errorState: state,
    retryRefresh: authService.resetRefreshErrorState,
  };
}

function followInitialization(redraw: () => void) {
  const id = on('onTokensInitialized', redraw);
  return () => off(id);
}

/** True while it is not yet known whether a member is signed in; signed-in tabs show a loading view. */
export function useAuthTabShellLoading(): boolean {
  const isInitializing = useSyncExternalStore(followInitialization, authService.isInitializingTokens);
  const isConfigured = useSelector(isConfiguredSelector);
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  return isInitializing || !(isConfigured || isAuthenticated);
}
