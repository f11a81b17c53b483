import { usePasskeyAuth } from '@app/teams/platform/features/passkeys/use-passkey-auth';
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
    passkeyAuthenticate: authenticate,
    isPasskeyLoading: isLoading,
    passkeyWillAutoPrompt: isSupported && isEnabled && !isPhoneReassignment,
    showPasskeyButton: false,
  };
}
