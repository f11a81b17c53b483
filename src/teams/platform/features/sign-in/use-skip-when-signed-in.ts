import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { openSuccessTarget, type SuccessParams } from './success-target';

/** A member who follows an old link to the sign-in, and is signed in, has nothing to do there. */
export function useSkipWhenSignedIn(successParams: SuccessParams | undefined): void {
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const skip = useEffectEvent(() => {
    if (isSignedIn) void openSuccessTarget(successParams);
  });

  // Only when the page opens: a sign-in that succeeds on it moves on by itself.
  useEffect(() => skip(), []);
}
