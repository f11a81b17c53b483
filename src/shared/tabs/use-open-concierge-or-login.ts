import { useAuth } from '@core/features/auth/selectors';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { triggerHaptic } from '@platform/haptics';

/**
 * The press of the concierge button: the concierge for a member, the way in for everybody else. It navigates without
 * `useOpenConcierge`, which would bring the concierge's state into the first script.
 */
export function useOpenConciergeOrLogin() {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  return () => {
    triggerHaptic('impactLight');
    if (isAuthenticated) requestAnimationFrame(() => navigateTo('Concierge'));
    else askToSignIn();
  };
}
