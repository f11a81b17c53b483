/*
 * Ends a pending verification and resets navigation to the passwordless sign-in screen, carrying
 * over the contact and success target that the coordinator kept. The messages are banners for the
 * ways in which a verification can end early.
 */
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { platformRoutes } from '@core/services/navigation/route-names';
import { CommonActions } from '@react-navigation/native';
import { seonAltVerification } from './seon-alt-verification';

export const CANCELLED = 'Verification cancelled. Try again to receive a new code.';
export const UNSUPPORTED = 'This verification method isn’t available in the app yet. Please sign in another way.';
export const PARTIAL_TOKENS = 'We couldn’t finish signing you in. Please try again.';
export const SESSION_EXPIRED = 'This verification has expired. Please sign in again.';

/** Ends the fraud check's verification and leads the member back to the start, with their contact filled in. */
export function returnToSignIn(bailBanner: string): void {
  // Read before the clean-up, which sets the state to idle and drops the contact and success
  // target with it.
  const pending = seonAltVerification.getState();
  const { originContact, successParams } = pending.status === 'pending' ? pending : {};
  void seonAltVerification.cleanup('cancel');
  // The clean-up has already rejected the stopped request, so it doesn't hang even when there is
  // no navigator to reset.
  if (!navigationRef.isReady()) return;
  const params = {
    successParams,
    initialPhoneNumber: originContact?.method === 'phone' ? originContact.value : undefined,
    initialEmail: originContact?.method === 'email' ? originContact.value : undefined,
    bailBanner,
  };
  navigationRef.dispatch(
    CommonActions.reset({ index: 0, routes: [{ name: platformRoutes.PasswordlessLogin, params }] }),
  );
}
