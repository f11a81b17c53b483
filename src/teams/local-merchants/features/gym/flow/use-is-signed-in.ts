import { useAuthTabShellLoading } from '@app/teams/platform/features/auth/use-token-refresh-state';
import { useAuth } from '@core/features/auth/selectors';

/** Undefined while the session is being restored: a member who follows a link isn't a guest for that moment. */
export function useIsSignedIn(): boolean | undefined {
  const { isAuthenticated } = useAuth();
  const isRestoringSession = useAuthTabShellLoading();
  return isRestoringSession ? undefined : isAuthenticated;
}
