import { completeLogin } from '@app/teams/platform/features/auth/complete-login';
import { isStoppedSignIn } from '@app/teams/platform/features/sign-in/stopped-sign-in';
import type { TokenSet } from '@core/features/auth/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { showErrorBanner } from '@kit/toasts/banners';
import { passkeys } from '@platform/passkeys';
import { useRef, useState } from 'react';
import { reconcileAcceptedPasskeys, signalUnknownCredentialBestEffort } from './device-signals';
import { usePasskeyEnabled } from './eligibility';
import {
  formatPasskeyError,
  isNoCredentialsError,
  isServerRejectedCredentialError,
  OtherAccountError,
  PASSKEY_ERROR_CODES,
  type PasskeyError,
} from './errors';
import { initiatePasskeyAuthentication, verifyPasskeyAuthentication } from './requests';

export interface PasskeyAuthOptions {
  /** Asks only when this device holds a passkey, and shows nothing otherwise. */
  preferImmediatelyAvailable?: boolean;
  /** The member is signed in and proves it once more. */
  forceReAuth?: boolean;
}

const NOT_TAKEN = 'We couldn’t sign you in with your passkey. Please try another way.';

async function signChallenge({ preferImmediatelyAvailable, forceReAuth }: PasskeyAuthOptions) {
  const { actionUri, ...request } = (await initiatePasskeyAuthentication({ forceReAuth })).data;
  const { id, ...signed } = await passkeys.get(request, preferImmediatelyAvailable);
  try {
    return await verifyPasskeyAuthentication(actionUri, { ...signed, credentialId: id }, { forceReAuth });
  } catch (failure) {
    if (isServerRejectedCredentialError(failure)) void signalUnknownCredentialBestEffort(id, 'rejected at sign-in');
    if (failure instanceof OtherAccountError) showErrorBanner(failure.message);
    // The member has just used it and must not be left to guess; a proof goes on with the next way by itself.
    if (!forceReAuth && !isStoppedSignIn(failure)) showErrorBanner(getErrorMessage(failure, NOT_TAKEN));
    throw failure;
  }
}

function signIn(tokens: Required<TokenSet>) {
  completeLogin(tokens);
  void reconcileAcceptedPasskeys();
}

/** The reason when it didn't work. */
async function run(options: PasskeyAuthOptions): Promise<PasskeyError | undefined> {
  try {
    const tokens = await signChallenge(options);
    if (!options.forceReAuth) signIn(tokens);
    return undefined;
  } catch (failure) {
    if (!isNoCredentialsError(failure)) console.log('[Passkey] Sign-in failed', failure);
    return formatPasskeyError(failure, PASSKEY_ERROR_CODES.AUTHENTICATION_FAILED);
  }
}

/** Signs a member in with a passkey, or lets the signed-in member prove it with one. */
export function usePasskeyAuth() {
  const { isSupported, isEnabled } = usePasskeyEnabled();
  const isUnderWay = useRef(false);
  const [isLoading, setIsLoading] = useState(false);
  const [isAuthenticated, setIsAuthenticated] = useState(false);
  const [error, setError] = useState<PasskeyError>();

  function fail(reason: PasskeyError): false {
    setError(reason);
    return false;
  }

  /** Never rejects: a failure is the answer "no" and the accessor's `error`. */
  async function authenticate(options: PasskeyAuthOptions = {}): Promise<boolean> {
    if (isUnderWay.current) return false;
    if (!isEnabled) {
      return fail({ code: PASSKEY_ERROR_CODES.DISABLED, message: 'Passkeys aren’t available right now.' });
    }
    if (!isSupported) {
      return fail({ code: PASSKEY_ERROR_CODES.NOT_SUPPORTED, message: 'This device doesn’t support passkeys.' });
    }
    isUnderWay.current = true;
    setIsLoading(true);
    const reason = await run(options).finally(() => {
      isUnderWay.current = false;
      setIsLoading(false);
    });
    if (reason) return fail(reason);
    setError(undefined);
    if (!options.forceReAuth) setIsAuthenticated(true);
    return true;
  }

  return { authenticate, isLoading, isSupported, isEnabled, isAuthenticated, error };
}
