import { shallowEqual, useSelector } from 'react-redux';
import { type AuthRoot, authOf } from './state';

export const isConfiguredSelector = (state: AuthRoot) => authOf(state).isConfigured;

/** A member is signed in: the slice holds a whole pair. An expired one counts, since the next request renews it. */
export const isAuthenticatedSelector = (state: AuthRoot) => Boolean(authOf(state).idToken && authOf(state).accessToken);

/** Sign-in state and tokens for screens; the same record as long as its values are. */
export function useAuth() {
  return useSelector((state: AuthRoot) => {
    const { idToken, accessToken } = authOf(state);
    return { isAuthenticated: isAuthenticatedSelector(state), idToken, accessToken, authToken: accessToken };
  }, shallowEqual);
}

/** For screens that decide themselves what a signed-out member sees. */
export function useAuthEnforcer() {
  return { isAuthenticated: useSelector(isAuthenticatedSelector) };
}
