import { completeLogin } from '@app/teams/platform/features/auth/complete-login';
import type { TokenSet } from '@core/features/auth/types';
import { clearAuthMobile } from '@core/features/auth-mobile/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { openSuccessTarget, type SuccessParams } from './success-target';

/** The last step of a way in: the member is signed in and where they wanted to be. */
export function useFinishSignIn(successParams: SuccessParams | undefined) {
  const dispatch = useAppDispatch();
  return (tokens: TokenSet): Promise<void> => {
    completeLogin(tokens);
    dispatch(clearAuthMobile());
    return openSuccessTarget(successParams);
  };
}
