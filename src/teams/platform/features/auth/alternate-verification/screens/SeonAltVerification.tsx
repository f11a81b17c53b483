/*
 * Shows the passcode field, and a card button where the challenge offers that method, for a
 * sign-in that the fraud check stopped. The route's challenge only shapes what is displayed;
 * whether anything is still pending is asked of the shared coordinator. A typed code goes through
 * the hook and a card through `verifyCard`, and both end by completing the coordinator's waiting
 * request and then cleaning up. Giving up, expiry and incomplete tokens lead back to sign-in with
 * a message.
 */
import { findCodeMethod, generateOptionLabel, SC_METHOD } from '@app/teams/platform/features/auth/method-choices';
import { FootLink } from '@app/teams/platform/features/sign-in/parts/FootLink';
import { leaveSignIn } from '@app/teams/platform/features/sign-in/use-skip-when-signed-in';
import { CardTapButton } from '@app/teams/platform/features/verification/parts/CardTapButton';
import { CodeStep } from '@app/teams/platform/features/verification/parts/CodeStep';
import { CARD_FAILED, verifyPublicSmartCard } from '@app/teams/platform/features/verification/smart-card';
import { useLeaving } from '@app/teams/platform/features/verification/use-leaving';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { getStore } from '@core/features/store/current-store';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Page } from '@kit/screen/Page';
import { showErrorBanner } from '@kit/toasts/banners';
import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';
import type { VerificationResult } from '../coordinator';
import { CANCELLED, PARTIAL_TOKENS, returnToSignIn, SESSION_EXPIRED } from '../return-to-sign-in';
import { seonAltVerification } from '../seon-alt-verification';
import { generateSeonAltVerificationInstructionText } from '../texts';
import { useAlternateCode } from '../use-alternate-code';

/**
 * Asked anew at each call, since the verification can end between two renders.
 */
const isPending = () => seonAltVerification.getState().status === 'pending';

/** The fraud check has stopped a sign-in: the member shows by another way that it is them. */
export default function SeonAltVerification({ route }: ScreenProps<'SeonAltVerification'>) {
  const navigation = useNavigation();
  const { challenge } = route.params ?? {};
  const methods = challenge?.alternateLoginMethods ?? [];
  // What this version can't check ends the verification with a reason.
  const method =
    findCodeMethod(methods, challenge?.maskedDestination) ?? methods.find((choice) => choice !== SC_METHOD);
  const { title, description } = generateSeonAltVerificationInstructionText(challenge ?? {});

  // With nothing pending, leaving has no consequences. A step back gives the return to sign-in as
  // the action to take, while any other departure cancels right here, so the stopped request is
  // rejected instead of waiting for ever.
  const { markDone } = useLeaving((isStepBack) => {
    if (!isPending()) return undefined;
    if (isStepBack) return () => returnToSignIn(CANCELLED);
    void seonAltVerification.cleanup('cancel');
    return undefined;
  });
  // Marked done first, so that the navigation reset that follows doesn't count as the member
  // giving up.
  const bailOut = (message: string) => {
    markDone();
    returnToSignIn(message);
  };
  // Without a method the hook sends no code, and the card button, if offered, is the way to
  // finish.
  const { code, setCode, error, isSubmitting, submit } = useAlternateCode({ method, onCompleted: markDone, bailOut });

  // Opened by its address, after a reload for example, it has nothing to verify.
  useFocusEffect(
    useCallback(() => {
      if (isPending()) return;
      markDone();
      if (isAuthenticatedSelector(getStore().getState())) leaveSignIn(navigation);
      else returnToSignIn(SESSION_EXPIRED);
    }, []),
  );

  async function verifyCard(activationCode: string): Promise<boolean> {
    const pending = seonAltVerification.getState();
    // The card is checked at the current action address, so without one no request is sent.
    if (pending.status !== 'pending' || !pending.actionUrl) return false;
    try {
      const result = await verifyPublicSmartCard({ actionUrl: pending.actionUrl, activationCode });
      // The answer may come after the member has cancelled or begun another sign-in. Comparing the
      // challenge keeps a late result from completing the newer one.
      if (!seonAltVerification.isWaitingFor(pending.challenge)) return false;
      if (!result.accessToken || !result.idToken) {
        bailOut(PARTIAL_TOKENS);
        return false;
      }
      markDone();
      // Must come before the clean-up: completing resolves the stopped request and removes its
      // waiter, so the clean-up finds nobody to reject. The other way round, the sign-in would end
      // as cancelled.
      seonAltVerification.complete(result as VerificationResult);
      await seonAltVerification.cleanup('success');
      return true;
    } catch (error) {
      // A failed card check leaves the verification pending, so the card or a code can still be
      // tried.
      showErrorBanner(getErrorMessage(error, CARD_FAILED));
      return false;
    }
  }

  return (
    <Page testID="seon-alt-verification" heading={title} description={description} mask>
      <CodeStep
        code={code}
        onChange={setCode}
        onSubmit={(text) => void submit(text)}
        isSubmitting={isSubmitting}
        error={error}
      />
      {methods.includes(SC_METHOD) && (
        <CardTapButton label={generateOptionLabel(SC_METHOD)} surface="alternate-verification" verify={verifyCard} />
      )}
      {/* Only a new sign-in brings another code. */}
      <FootLink question="Didn’t get the code?" answer="Start again" onPress={() => bailOut(CANCELLED)} />
    </Page>
  );
}
