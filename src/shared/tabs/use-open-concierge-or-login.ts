import type { clearPendingConciergeOpen } from '@concierge/state';
import { useAuth } from '@core/features/auth/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { triggerHaptic } from '@platform/haptics';

/** Written out, because the concierge's state must not get into the first script. Before it has loaded, nothing waits. */
const dropWaitingQuestion: ReturnType<typeof clearPendingConciergeOpen> = {
  type: 'concierge/clearPendingConciergeOpen',
  payload: undefined,
};

/** The press of the concierge button: the concierge for a member, the way in for everybody else. */
export function useOpenConciergeOrLogin() {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const dispatch = useAppDispatch();
  return () => {
    triggerHaptic('impactLight');
    if (!isAuthenticated) return askToSignIn();
    // A guest may have asked something elsewhere and then not signed in.
    dispatch(dropWaitingQuestion);
    requestAnimationFrame(() => navigateTo('Concierge'));
  };
}
