import { AuthMethod } from '@core/features/auth/types';
import { createAuthPromise } from '@core/features/otp/auth-promise';
import { useAppDispatch } from '@core/features/store/hooks';
import { useCurrentUserProfileQuery } from '@core/features/user/current-user';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useClock } from '@core/services/time/use-time';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';

const VALID_MONTHS = 6;

/** A missing or unreadable date counts as stale. */
export function isVerificationStale(verifiedAt: string | null | undefined, now = new Date()): boolean {
  const expiry = new Date(verifiedAt ?? Number.NaN);
  expiry.setMonth(expiry.getMonth() + VALID_MONTHS);
  return !(expiry > now);
}

export function usePhoneVerificationCheck() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { data, isLoading } = useCurrentUserProfileQuery();
  return {
    isLoading,
    requiresPhoneVerification: useClock(() => isVerificationStale(data?.profile.phoneLastVerifiedAt)),
    async triggerPhoneVerification() {
      const verified = createAuthPromise();
      navigateTo('ProgressiveAuth', { alternativeLoginMethods: [AuthMethod.SMS] });
      if (!(await verified)) throw new Error('Phone verification failed: no tokens received');
      dispatch(zelkApiSlice.util.invalidateTags([ZelkApiSliceTags.USER_PROFILE]));
    },
  };
}
