import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { authScreenPaths } from './auth-screen-paths';
import { openSuccessTarget, type SuccessParams } from './success-target';

interface Navigation {
  getState(): { routes: readonly { name: string }[]; index: number } | undefined;
  goBack(): void;
}

/**
 * Leads a signed-in member away from a page of the sign-in, to which an old link has led them. Whatever the link came
 * over, such as a payment, is left as it was.
 */
export function leaveSignIn(navigation: Navigation, successParams?: SuccessParams): void {
  const { routes, index } = navigation.getState() ?? { routes: [], index: 0 };
  const beneath = routes[index - 1]?.name;
  const isOverAnother = beneath !== undefined && !Object.hasOwn(authScreenPaths, beneath);
  if (isOverAnother && !successParams) navigation.goBack();
  else void openSuccessTarget(successParams);
}

/** A member who is signed in has nothing to do on the page. */
export function useSkipWhenSignedIn(successParams: SuccessParams | undefined): void {
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const navigation = useNavigation();
  const skip = useEffectEvent(() => {
    if (isSignedIn) leaveSignIn(navigation, successParams);
  });

  // Only when the page opens: a sign-in that succeeds on it moves on by itself.
  useEffect(() => skip(), []);
}
