import { useAuth } from '@core/features/auth/selectors';
import { useGetOnboardingStepsQuery } from '@core/features/onboarding/requests';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffectEvent } from 'react';

/** The member's first steps, refetched on focus because they are completed on other screens. */
export function useOnboardingSteps() {
  const { isAuthenticated } = useAuth();
  const query = useGetOnboardingStepsQuery(undefined, { skip: !isAuthenticated });
  const refresh = useEffectEvent(() => {
    if (query.data) void query.refetch();
  });
  useFocusEffect(useCallback(() => refresh(), []));
  return query;
}
