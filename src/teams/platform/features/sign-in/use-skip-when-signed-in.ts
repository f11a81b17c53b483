import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { authScreenPaths } from './auth-screen-paths';
import { openSuccessTarget, type SuccessParams } from './success-target';

/** A member who follows an old link to the sign-in, and is signed in, has nothing to do there. */
export function useSkipWhenSignedIn(successParams: SuccessParams | undefined): void {
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const navigation = useNavigation();
  const skip = useEffectEvent(() => {
    if (!isSignedIn) return;
    const { routes, index } = navigation.getState() ?? { routes: [], index: 0 };
    const beneath = routes[index - 1]?.name;
    // Whatever the link came over, such as a payment, is left as it was.
    const isOverAnother = beneath !== undefined && !Object.hasOwn(authScreenPaths, beneath);
    if (isOverAnother && !successParams) navigation.goBack();
    else void openSuccessTarget(successParams);
  });

  // Only when the page opens: a sign-in that succeeds on it moves on by itself.
  useEffect(() => skip(), []);
}
