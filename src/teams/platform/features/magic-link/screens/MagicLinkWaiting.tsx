import { CANCELLED, returnToSignIn } from '@app/teams/platform/features/auth/alternate-verification/return-to-sign-in';
import { seonAltVerification } from '@app/teams/platform/features/auth/alternate-verification/seon-alt-verification';
import { generateOptionLabel, SC_METHOD } from '@app/teams/platform/features/auth/method-choices';
import { resolvePasskeyMagicLink } from '@app/teams/platform/features/auth/passkey-magic-link-bridge';
import { isOfOtherMember } from '@app/teams/platform/features/session/other-member';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { openSuccessTarget } from '@app/teams/platform/features/sign-in/success-target';
import { useFinishSignIn } from '@app/teams/platform/features/sign-in/use-finish-sign-in';
import { CardTapButton } from '@app/teams/platform/features/verification/parts/CardTapButton';
import { VerifyLoadingIndicator } from '@app/teams/platform/features/verification/parts/VerifyLoadingIndicator';
import {
  CARD_FAILED,
  useVerifySmartCardMutation,
  verifyPublicSmartCard,
} from '@app/teams/platform/features/verification/smart-card';
import { useLeaving } from '@app/teams/platform/features/verification/use-leaving';
import type { TokenSet } from '@core/features/auth/types';
import { isStepUpPending, rejectAuthPromise, resolveAuthPromise } from '@core/features/otp/auth-promise';
import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE } from '@core/features/otp/cancellation';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { showErrorBanner } from '@kit/toasts/banners';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { EnvBadge } from '../../sign-in/parts/EnvBadge';
import { FootLink } from '../../sign-in/parts/FootLink';
import { JoinLink } from '../../sign-in/parts/JoinLink';
import { MAGIC_LINK_ERROR_CODES } from '../errors';
import type { MagicLinkTokens } from '../magic-link-run';
import { useMagicLinkAuth } from '../use-magic-link-auth';

const SIGN_IN_FAILED = "We couldn't complete sign-in. Please try again from the first step.";
const STEP_UP_FAILED = "We couldn't complete verification. Please try again.";

/** Waits until the member has opened the link in their mailbox. Their card can take the link's place. */
export default function MagicLinkWaiting({ route }: ScreenProps<'MagicLinkWaiting'>) {
  const { flow, email, maskedDestination, actionUrl, pollingUrl, successParams } = route.params ?? {};
  const { alternateLoginMethods = [] } = route.params ?? {};
  const { navigation, goBack } = useZelkNavigation();
  const finishSignIn = useFinishSignIn(successParams);
  const [verifySmartCard] = useVerifySmartCardMutation();
  const isStepUp = flow === 'stepup';
  const isFraudCheck = flow === 'mfa';
  const isReauth = flow === 'passkey-reauth';
  const isSignIn = !isStepUp && !isFraudCheck && !isReauth;

  /** The step-up screen lies beneath and has nothing more to ask. */
  function closeStepUp() {
    const { routes, index } = navigation.getState();
    navigation.pop(routes[index - 1]?.name === 'ProgressiveAuth' ? 2 : 1);
  }

  /** Hands the tokens to whatever waits for them; both places take them only while they do. */
  function answer(tokens: MagicLinkTokens) {
    markDone();
    resolveAuthPromise(tokens);
    seonAltVerification.complete({ ...tokens });
    if (isFraudCheck) void seonAltVerification.cleanup('success');
  }

  const { startPolling, cancel, phase, error } = useMagicLinkAuth({
    onSuccess(tokens) {
      if (isReauth) {
        markDone();
        const isOwn = !isOfOtherMember(tokens.idToken, tokens.accessToken);
        if (isOwn) sessionManager.setTokens(tokens);
        else showErrorBanner(STEP_UP_FAILED);
        resolvePasskeyMagicLink(isOwn);
        goBack();
      } else if (isSignIn) {
        markDone();
        void openSuccessTarget(successParams);
      } else {
        answer(tokens);
        if (isStepUp) closeStepUp();
        else goBack();
      }
    },
  });

  const { markDone } = useLeaving((isStepBack) => {
    cancel();
    if (isReauth) resolvePasskeyMagicLink(false);
    if (!isStepUp && !isFraudCheck) return undefined;
    rejectAuthPromise(new Error(PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE));
    if (isFraudCheck && isStepBack) return () => returnToSignIn(CANCELLED);
    void seonAltVerification.cleanup('cancel');
    return closeStepUp;
  });

  const start = useEffectEvent(() => {
    // A fresh proof for a passkey is a step-up to the identity server.
    startPolling({ flow: isReauth ? 'stepup' : flow, email, actionUrl, pollingUrl });
  });
  useEffect(() => {
    if (pollingUrl) start();
  }, [pollingUrl]);

  async function checkCard(activationCode: string): Promise<TokenSet | undefined> {
    if (isStepUp) return (await verifySmartCard({ activationCode })).data;
    return verifyPublicSmartCard({ actionUrl: actionUrl ?? '', activationCode });
  }

  async function verifyCard(activationCode: string): Promise<boolean> {
    if (!isStepUp && !actionUrl) return false;
    try {
      const { accessToken, idToken } = (await checkCard(activationCode)) ?? {};
      if (!accessToken || !idToken) {
        showErrorBanner(isStepUp ? STEP_UP_FAILED : SIGN_IN_FAILED);
        return false;
      }
      cancel();
      if (isSignIn) {
        markDone();
        await finishSignIn({ accessToken, idToken });
      } else {
        answer({ accessToken, idToken });
      }
      return true;
    } catch (failure) {
      showErrorBanner(getErrorMessage(failure, CARD_FAILED));
      return false;
    }
  }

  function closeAfterTap() {
    if (isStepUp) closeStepUp();
    if (isFraudCheck) goBack();
  }

  // Another request took the step-up's place while this screen lay beneath its own.
  const closeIfForgotten = useEffectEvent(() => {
    if (!isStepUp || isStepUpPending()) return;
    markDone();
    closeStepUp();
  });
  useFocusEffect(useCallback(() => closeIfForgotten(), []));

  if (error || !pollingUrl) {
    const isGone = !error || error.code === MAGIC_LINK_ERROR_CODES.SESSION_NOT_FOUND;
    const text = isGone ? 'This link is no longer active.' : error.message;
    // After a reload there is no step before this one.
    const startAgain = pollingUrl ? goBack : () => navigation.replace('PasswordlessLogin');
    return (
      <Page
        key="ended"
        testID="magic-link-waiting"
        heading="This link can’t be used"
        description={text}
        action={<EnvBadge />}
      >
        <Button content="Start again" size="large" behavior="fill" onPress={startAgain} />
      </Page>
    );
  }
  return (
    <Page
      testID="magic-link-waiting"
      heading="Check your email"
      mask
      description={`Open the link we sent to ${maskedDestination || email || 'you'}. Then come back here and we’ll continue automatically.`}
      action={<EnvBadge />}
    >
      <VerifyLoadingIndicator label={phase === 'completing' ? 'Almost there' : 'Waiting for you to open the link'} />
      {(isSignIn || alternateLoginMethods.includes(SC_METHOD)) && (
        <CardTapButton
          label={generateOptionLabel(SC_METHOD)}
          surface={`magic-link-${flow ?? 'signin'}`}
          verify={verifyCard}
          onVerified={closeAfterTap}
        />
      )}
      {isFraudCheck && <FootLink question="Didn’t get the email?" answer="Start again" onPress={goBack} />}
      {/* Who has no account gets an email that says how to join. */}
      {isSignIn && <JoinLink successParams={successParams} />}
    </Page>
  );
}
