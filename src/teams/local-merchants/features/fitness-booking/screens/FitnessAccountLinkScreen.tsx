/*
 * Runs a partner's sign-in inside a web view and trades its answer for a linked account.
 * startPartnerSignIn supplies the page address and the code verifier, and shouldNavigate watches
 * the page's navigations until one carries the answer. A code goes to the link request together
 * with the verifier; a cancellation or a failure leads back. After a successful link the member
 * goes back too, or on to the terms if there are some to accept.
 */
import { useLateGoBack, useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { normalizeBrandName } from '@core/features/fitness/brands';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { ErrorState } from '@kit/screen/states';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { useEffect, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { SSOWebView } from '../partner-account/SSOWebView';
import { type PartnerSignIn, readSignInAnswer, SC_REDIRECT_URI, startPartnerSignIn } from '../partner-account/sign-in';
import { useLinkFitnessPartnerAccountMutation } from '../requests';

/** Signs the member in at the studio and links the account. */
export default function FitnessAccountLinkScreen({ route }: ScreenProps<'FitnessAccountLink'>) {
  const { brand } = route.params;
  const name = normalizeBrandName(brand);
  const { navigation } = useZelkNavigation();
  const goBack = useLateGoBack();
  const showReceipt = useReceipt();
  const { height } = useWindowDimensions();
  const [linkAccount] = useLinkFitnessPartnerAccountMutation();
  const [signIn, setSignIn] = useState<PartnerSignIn>();
  // A ref changes at once, without waiting for a render, so a second redirect that follows
  // directly already sees that the sign-in has ended.
  const hasEnded = useRef(false);

  useEffect(() => {
    // Runs once per mount, so the verifier stays the one that belongs to the opened page. A second
    // start would replace it and the code would no longer match.
    void startPartnerSignIn().then(setSignIn);
  }, []);

  const showFailure = (message = `We couldn’t link your ${name} account. Please try again.`) => {
    showErrorBanner(message);
    goBack();
  };

  async function link(code: string, codeVerifier: string) {
    const { data, error } = await linkAccount({ brand, code, codeVerifier, redirectUri: SC_REDIRECT_URI });
    // A missing result counts as a failure, with the server's message if there is one.
    if (!data) return showFailure(getErrorMessage(error, `We couldn’t link your ${name} account.`));
    showToast({ title: `Your ${name} account is linked`, type: 'positive' });
    if (!data.termsToAccept) return goBack();
    // replace takes this screen out of the stack, so going back from the terms doesn't return to a
    // finished sign-in.
    showReceipt(undefined, () => navigation.replace('SCTermsAndConditionsScreen', { brand }));
  }

  /** The redirect is the app's own address, so the page never goes there. */
  function shouldNavigate(url: string): boolean {
    // Undefined for an ordinary page of the sign-in, which may then load as usual.
    const answer = signIn && readSignInAnswer(url, signIn);
    if (!signIn || !answer) return true;
    if (hasEnded.current) return false;
    // Set before the answer is handled, because a code must be sent only once.
    hasEnded.current = true;
    if (answer.kind === 'code') void link(answer.code, signIn.codeVerifier);
    else if (answer.kind === 'canceled') goBack();
    else showFailure();
    return false;
  }

  if (!signIn) return <ScreenLoading />;
  return (
    <PageFrame title={`Link ${name}`} leave="close" keepsBottomInset testID="fitness-account-link">
      <SSOWebView
        source={{ uri: signIn.url }}
        accessibilityLabel={`${name} sign-in`}
        shouldNavigate={shouldNavigate}
        renderError={(retry) => (
          <PageContent>
            <ErrorState title={`We couldn’t reach ${name}`} onRetry={retry} error={undefined} />
          </PageContent>
        )}
        // A sheet is as tall as its content, and a web page has no height of its own.
        style={{ minHeight: height * 0.75 }}
      />
    </PageFrame>
  );
}
