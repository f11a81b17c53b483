import type { SuccessParams } from '@app/teams/platform/features/sign-in/success-target';
import { openAuthLink, openExternalLink } from '@core/services/links/open-link';
import { openSystemLink } from '@platform/links';
import { useRef } from 'react';
import { generateCodeChallenge, generateCodeVerifier, storeCodeVerifier } from './pkce';
import { AUTH_REDIRECT_URI, type SignUpOptions, signUpAddress } from './sign-up-page';

/** Where the new member wanted to go; the screen that receives the redirect knows nothing of the one that sent them. */
let launchedFor: SuccessParams | undefined;

export function takeLaunchTarget(): SuccessParams | undefined {
  const target = launchedFor;
  launchedFor = undefined;
  return target;
}

interface Options {
  successParams?: SuccessParams;
  /** The member closed the page before its end. */
  onClosed: () => void;
  /** Signs up without a way back into the app, when the page can't be opened beside it. */
  onFallback: (options: SignUpOptions) => void;
}

async function openSignUpPage(options: SignUpOptions) {
  const verifier = await generateCodeVerifier();
  const challenge = await generateCodeChallenge(verifier);
  storeCodeVerifier(verifier);
  return openAuthLink(signUpAddress(challenge, options), AUTH_REDIRECT_URI, { preferEphemeralSession: true });
}

/** Opens the web site's sign-up beside the app and brings the new member back. */
export function useWebSignUp({ successParams, onClosed, onFallback }: Options) {
  const isOpen = useRef(false);

  return async function openWebSignUp(options: SignUpOptions = {}): Promise<void> {
    if (isOpen.current) return;
    isOpen.current = true;
    launchedFor = successParams;
    try {
      const result = await openSignUpPage(options);
      if (result.type !== 'success') onClosed();
      else if (result.url) await openSystemLink(result.url);
    } catch {
      onFallback(options);
    }
    isOpen.current = false;
  };
}

/** The sign-up in the system's browser; the new member signs in afterwards. */
export function openSignUpOutside({ userInNetwork, verificationToken }: SignUpOptions): void {
  const query = new URLSearchParams();
  if (userInNetwork) query.set('userInNetwork', 'true');
  if (verificationToken) query.set('verificationToken', verificationToken);
  void openExternalLink(query.size > 0 ? `/signup?${query}` : '/signup');
}
