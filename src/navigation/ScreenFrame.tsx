import { useAuthTabShellLoading } from '@app/teams/platform/features/auth/use-token-refresh-state';
import { ErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { ScreenUpdateGate } from '@app/teams/platform/features/updates/ScreenUpdateGate';
import { ScreenLoading } from '@app/teams/platform/parts/ScreenLoading';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { ScreenPresentationContext } from '@kit/surfaces/insets/screen-presentation';
import { StackActions, useNavigation } from '@react-navigation/native';
import { type ReactNode, Suspense, useEffect, useRef } from 'react';
import { useSelector } from 'react-redux';
import type { ScreenFrameProps } from './stack-types';

const OVER_ANOTHER = { isModal: true };
const ON_THE_STACK = { isModal: false };

/** Leads a signed-out member to the sign-in prompt, which opens the screen afterwards. */
function SignedInOnly({ name, params, children }: { name: string; params?: object; children: ReactNode }) {
  const navigation = useNavigation();
  const isSignedIn = useSelector(isAuthenticatedSelector);
  // After a reload the member's tokens are still being read, and nobody is turned away for that.
  const isTurnedAway = !useAuthTabShellLoading() && !isSignedIn;
  const hadMember = useRef(false);
  useEffect(() => {
    if (isSignedIn) hadMember.current = true;
    if (!isTurnedAway) return;
    // A session that ended here was somebody's: whoever signs in next begins at home.
    const next = hadMember.current ? {} : { successParams: { screenName: name, params } };
    navigation.dispatch(StackActions.replace('LoginPrompt', next));
  }, [isSignedIn, isTurnedAway, name, navigation, params]);
  return isSignedIn ? children : <ScreenLoading />;
}

/** What stands around each screen of the root stack: a failure or a load of one screen leaves the others alone. */
export function ScreenFrame({ name, params, needsSignIn, isModal, children }: ScreenFrameProps) {
  const screen = needsSignIn ? (
    <SignedInOnly name={name} params={params}>
      {children}
    </SignedInOnly>
  ) : (
    children
  );
  return (
    <ScreenPresentationContext value={isModal ? OVER_ANOTHER : ON_THE_STACK}>
      <ErrorBoundary source="screen-error-boundary">
        <Suspense fallback={<ScreenLoading />}>
          {/* The home tabs have a gate of their own. */}
          {name === 'HomeTabs' ? screen : <ScreenUpdateGate>{screen}</ScreenUpdateGate>}
        </Suspense>
      </ErrorBoundary>
    </ScreenPresentationContext>
  );
}
