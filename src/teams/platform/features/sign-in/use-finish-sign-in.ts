import { completeLogin } from '@app/teams/platform/features/auth/complete-login';
import type { TokenSet } from '@core/features/auth/types';
import { useEffect, useRef } from 'react';
import { isOnWayIn } from './auth-screen-paths';
import { openSuccessTarget, type SuccessParams } from './success-target';

/**
 * The last step of a way in: the member is signed in and where they wanted to be. Whoever has closed the sign-in
 * meanwhile stays where they are; one who went back a step in it would be asked to sign in again. It rejects without both
 * tokens, as half a pair signs nobody in.
 */
export function useFinishSignIn(successParams: SuccessParams | undefined) {
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  return async ({ idToken, accessToken }: TokenSet): Promise<void> => {
    if (!idToken || !accessToken) throw new Error('The sign-in was answered without both tokens');
    completeLogin({ idToken, accessToken });
    if (isOpen.current || isOnWayIn()) await openSuccessTarget(successParams);
  };
}
