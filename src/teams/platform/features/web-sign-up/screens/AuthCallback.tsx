/*
 * Takes the redirect from the web sign-up and turns its code into a signed-in session. An effect
 * runs `finish` for each new code: it checks the parameters, exchanges the code, completes the
 * login and opens the target kept since the launch. Whatever stops it on the way becomes a problem
 * text, and `NotSignedIn` then offers the sign-in, or moves on when the member is signed in
 * already. Each stage is reported to analytics.
 */
import { completeLogin } from '@app/teams/platform/features/auth/complete-login';
import { openSuccessTarget } from '@app/teams/platform/features/sign-in/success-target';
import { leaveSignIn } from '@app/teams/platform/features/sign-in/use-skip-when-signed-in';
import { WebRegistrationFailureReason, WebRegistrationStep } from '@core/constants/analytics-events/sign-in-events';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import type { ParamsOf, ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { trackWebRegistration } from '../events';
import { exchangeAuthorizationCode } from '../exchange-code';
import { getCodeVerifier } from '../pkce';
import { takeLaunchTarget } from '../use-web-sign-up';

const OTHER_DEVICE =
  'This sign-up was started on another device or is already complete. If you have an account, sign in.';
const NOT_FINISHED = 'Your account may still have been created. Try signing in.';

/** Nothing is exchanged for a redirect that this app has not asked for: no launch of its own ever sends a state. */
function problemOf({ code, state, error }: NonNullable<ParamsOf<'AuthCallback'>>): string | undefined {
  // The stored verifier is the sign of a launch that is still open. The exchange removes it, so
  // opening a used redirect again ends here, even if it carries an error as well.
  if (state || !getCodeVerifier()) return OTHER_DEVICE;
  return error || !code ? NOT_FINISHED : undefined;
}

/** An old way back can be opened again long after it has done its work: a member goes on from it. */
function NotSignedIn({ problem }: { problem: string }) {
  const { navigation } = useZelkNavigation();
  const isSignedIn = useSelector(isAuthenticatedSelector);
  useEffect(() => {
    // Also covers a sign-in that completes while this message is showing.
    if (isSignedIn) leaveSignIn(navigation);
  }, [isSignedIn, navigation]);

  if (isSignedIn) return <ScreenLoading />;
  // Taking the target also clears it, so it is read on the press and not while drawing: a redraw
  // would lose it. `replace` keeps this page out of the way back.
  const signIn = () => navigation.replace('PasswordlessLogin', { successParams: takeLaunchTarget() });
  return (
    <MessagePage icon="user-circle-regular" title="You’re not signed in yet" text={problem}>
      <Button content="Sign in" size="large" behavior="fill" onPress={signIn} />
    </MessagePage>
  );
}

/** Receives whoever has signed up on the web site, and signs them in. */
export default function AuthCallback({ route }: ScreenProps<'AuthCallback'>) {
  const [problem, setProblem] = useState<string>();
  const lastCode = useRef<string | undefined>(undefined);
  const params = route.params ?? {};

  // An effect event sees the latest parameters without being a dependency, so the effect below
  // depends on the code alone.
  const finish = useEffectEvent(async () => {
    trackWebRegistration(WebRegistrationStep.CallbackReceived);
    const found = problemOf(params);
    // `problemOf` gives a text whenever the code is missing, so `found` is set in this branch. The
    // second condition assures the compiler that the code below is a string.
    if (found || !params.code) {
      const reason = WebRegistrationFailureReason.MissingCode;
      // A redirect that has a code but no open launch is reported as received only, since no
      // exchange was tried.
      if (!params.code) trackWebRegistration(WebRegistrationStep.CodeExchangeFailed, { reason });
      setProblem(found);
      return;
    }
    try {
      const tokens = await exchangeAuthorizationCode(params.code, params.dataExchangeToken);
      if (!tokens) {
        const reason = WebRegistrationFailureReason.NoTokens;
        trackWebRegistration(WebRegistrationStep.CodeExchangeFailed, { reason });
        setProblem(NOT_FINISHED);
        return;
      }
      trackWebRegistration(WebRegistrationStep.CodeExchangeSucceeded);
      // The session has to be in place before the target opens, as that may be a screen for
      // members.
      completeLogin(tokens);
      await openSuccessTarget(takeLaunchTarget());
    } catch {
      const reason = WebRegistrationFailureReason.Exception;
      trackWebRegistration(WebRegistrationStep.CodeExchangeFailed, { reason });
      setProblem(NOT_FINISHED);
    }
  });

  useEffect(() => {
    // A code counts once, however often the screen is drawn with it.
    if (lastCode.current === (params.code ?? '')) return;
    // A missing code is stored as an empty string, which differs from the initial undefined. That
    // way a redirect without a code is still handled once and ends in a message instead of endless
    // loading.
    lastCode.current = params.code ?? '';
    void finish();
  }, [params.code]);

  // Loading also stays after a success, until the opened target takes the member away.
  return problem ? <NotSignedIn problem={problem} /> : <ScreenLoading />;
}
