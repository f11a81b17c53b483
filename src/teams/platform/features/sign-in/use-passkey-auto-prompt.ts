import { seonAltVerification } from '@app/teams/platform/features/auth/alternate-verification/seon-alt-verification';
import { type PasskeyAuthOptions, usePasskeyAuth } from '@app/teams/platform/features/passkeys/use-passkey-auth';
import { useEffect, useEffectEvent } from 'react';
import { openSuccessTarget, type SuccessParams } from './success-target';

interface Options {
  successParams?: SuccessParams;
  isPhoneReassignment?: boolean;
}

/** Members with a passkey on this device are asked for it as soon as they come to sign in. */
export function usePasskeyAutoPrompt({ successParams, isPhoneReassignment = false }: Options) {
  const { authenticate, isLoading, isSupported, isEnabled, isAuthenticated } = usePasskeyAuth();
  const isSignedIn = isAuthenticated && !isPhoneReassignment;
  const moveOn = useEffectEvent(() => void openSuccessTarget(successParams));

  useEffect(() => {
    if (isSignedIn) moveOn();
  }, [isSignedIn]);

  return {
    passkeyAuthenticate(options: PasskeyAuthOptions) {
      // The fraud check may stop it, and must not take it for the sign-in of whoever came before.
      seonAltVerification.expect({ successParams });
      return authenticate(options);
    },
    isPasskeyLoading: isLoading,
    passkeyWillAutoPrompt: isSupported && isEnabled && !isPhoneReassignment,
    showPasskeyButton: false,
  };
}
