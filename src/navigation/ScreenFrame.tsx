import { useAuthTabShellLoading } from '@app/teams/platform/features/auth/use-token-refresh-state';
import { ErrorBoundary, type FallbackProps } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { ScreenErrorFallback } from '@app/teams/platform/features/error-boundaries/ScreenErrorFallback';
import { ScreenUpdateGate } from '@app/teams/platform/features/updates/ScreenUpdateGate';
import { getCurrentMemberId } from '@core/features/auth/current-member';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useDepartures } from '@core/features/auth/use-departures';
import { ScreenPlaceholder } from '@core/services/navigation/lazy-screen';
import { focusedRoute, pathFromState, stateFromPath } from '@core/services/navigation/linking-screens';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { ScreenPresentationContext } from '@kit/surfaces/insets/screen-presentation';
import {
  CommonActions,
  type NavigationState,
  StackActions,
  useIsFocused,
  useNavigation,
} from '@react-navigation/native';
import { Fragment, type ReactNode, Suspense, useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import type { ScreenFrameProps } from './stack-types';

const OVER_ANOTHER = { isModal: true };
const ON_THE_STACK = { isModal: false };

/**
 * The way in for a member whose session has ended. Nothing of what was open is left beneath it, and whoever signs in finds what
 * a reload would show: the next member may be another one.
 */
function signInAgain(open: NavigationState, memberId: string | undefined) {
  const screen = focusedRoute(stateFromPath(pathFromState(open)));
  const next = focusedRoute(screen?.state) ?? screen;
  const successParams = next && { screenName: next.name, params: next.params, memberId };
  const prompt = { name: 'LoginPrompt', params: { successParams } };
  return CommonActions.reset({ index: 1, routes: [{ name: 'HomeTabs' }, prompt] });
}

/** Leads a signed-out member to the sign-in prompt, which opens the screen afterwards. */
function SignedInOnly({ name, params, children }: { name: string; params?: object; children: ReactNode }) {
  const navigation = useNavigation();
  const isSignedIn = useSelector(isAuthenticatedSelector);
  // After a reload the member's tokens are still being read, and nobody is turned away for that.
  const isTurnedAway = !useAuthTabShellLoading() && !isSignedIn;
  const isFocused = useIsFocused();
  const member = useRef<{ id?: string }>(undefined);
  useEffect(() => {
    if (isSignedIn) member.current = { id: getCurrentMemberId() };
    // One that lies beneath others waits until the member is back on it.
    if (!isTurnedAway || !isFocused) return;
    const open = navigation.getState();
    if (member.current && open) navigation.dispatch(signInAgain(open, member.current.id));
    else navigation.dispatch(StackActions.replace('LoginPrompt', { successParams: { screenName: name, params } }));
  }, [isSignedIn, isTurnedAway, isFocused, name, navigation, params]);
  return isSignedIn ? children : <ScreenLoading />;
}

/**
 * After a reload, nothing that a guest would see or ask for appears before the member's tokens are read. Renewing them
 * can take long on a slow connection, and isn't waited for.
 */
function OnceMemberIsKnown({ children }: { children: ReactNode }) {
  const isSignedIn = useSelector(isAuthenticatedSelector);
  const isKnown = !useAuthTabShellLoading() || isSignedIn;
  const [isShown, setShown] = useState(isKnown);
  if (!isShown && isKnown) setShown(true);
  const departures = useDepartures();
  return isShown ? <Fragment key={departures}>{children}</Fragment> : <ScreenLoading />;
}

/** Some screens can't be swiped away on an iPhone, and would hold the member there. */
const BrokenScreen = (failure: FallbackProps) => (
  <ScreenErrorFallback {...failure} onGoBack={useZelkNavigation().goBack} />
);

/** What stands around each screen of the root stack: a failure or a load of one screen leaves the others alone. */
export function ScreenFrame({ name, params, needsSignIn, isModal, isTransparent, children }: ScreenFrameProps) {
  const screen = needsSignIn ? (
    <SignedInOnly name={name} params={params}>
      {children}
    </SignedInOnly>
  ) : (
    <OnceMemberIsKnown>{children}</OnceMemberIsKnown>
  );
  return (
    <ScreenPresentationContext value={isModal ? OVER_ANOTHER : ON_THE_STACK}>
      <ErrorBoundary source="screen-error-boundary" FallbackComponent={name === 'HomeTabs' ? undefined : BrokenScreen}>
        <ScreenPlaceholder value={<ScreenLoading isTransparent={isTransparent} />}>
          <Suspense fallback={<ScreenLoading />}>
            {/* The home tabs have gates of their own. */}
            {name === 'HomeTabs' ? children : <ScreenUpdateGate>{screen}</ScreenUpdateGate>}
          </Suspense>
        </ScreenPlaceholder>
      </ErrorBoundary>
    </ScreenPresentationContext>
  );
}
