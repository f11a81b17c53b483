import { ForeignAddressError, isIdentityAddress } from '@app/teams/platform/features/magic-link/identity-address';
import {
  type AlternateChallenge,
  parseSeonAltVerificationError,
  SeonFlowCancelledError,
} from '@app/teams/platform/features/network/challenges/alternate-challenge';
import { endWithScreen } from '@app/teams/platform/features/network/challenges/end-with-screen';
import { zelkHeaders } from '@app/teams/platform/features/network/request-policies';
import type { SuccessParams } from '@app/teams/platform/features/sign-in/success-target';
import { setVerificationId } from '@core/features/auth-mobile/state';
import { getStore } from '@core/features/store/current-store';
import { type HttpFailure, textOr } from '@core/services/errors/http-failure';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { platformRoutes } from '@core/services/navigation/route-names';

export interface VerificationResult {
  accessToken: string;
  idToken: string;
  [field: string]: unknown;
}

/** Where a sign-in began and where it leads, so that a member who gives up finds the form as it was. */
export interface SignInOrigin {
  originContact?: { method: 'phone' | 'email'; value: string };
  successParams?: SuccessParams;
  /** Takes the code in place of the standard verification. */
  submitter?: (code: string, actionUrl: string) => Promise<VerificationResult>;
}

interface PendingVerification extends SignInOrigin {
  status: 'pending';
  challenge: AlternateChallenge;
  actionUrl?: string;
  seonFingerprint: string;
}

export type AlternateVerificationState = PendingVerification | { status: 'idle' };

interface Waiter {
  resolve: (result: VerificationResult) => void;
  reject: (error: unknown) => void;
}

/** The fingerprint that the stopped sign-in was sent with. */
function fingerprintOf({ config }: HttpFailure): string {
  const headers = config?.headers ?? {};
  return textOr(headers[zelkHeaders.SEON], textOr(headers[zelkHeaders.SEON_NEW], ''));
}

/** Whatever is sent there signs a member in. */
function assertOwnAddresses(challenge: AlternateChallenge) {
  const given = [challenge.actionUrl, challenge.mode === 'magic-link' ? challenge.pollingUrl : undefined];
  if (given.some((address) => address !== undefined && !isIdentityAddress(address))) throw new ForeignAddressError();
}

/** What the identity server knows the member by who has just begun to sign in. */
const loginIdOf = ({ originContact }: SignInOrigin) =>
  originContact?.method === 'phone' ? `+1${originContact.value}` : originContact?.value;

const IDLE: AlternateVerificationState = { status: 'idle' };

/**
 * Holds the one sign-in that the fraud check stopped, until the member has proved it another way.
 * Every road out settles it: verified, given up, or replaced by a newer one.
 */
export function createAlternateVerification(cleanCookies: () => Promise<void>) {
  let state: AlternateVerificationState = IDLE;
  let origin: SignInOrigin = {};
  let waiter: Waiter | undefined;
  let cleaning: Promise<void> = Promise.resolve();

  function settle(use: (waiter: Waiter) => void) {
    const settled = waiter;
    waiter = undefined;
    if (settled) use(settled);
  }

  function begin(challenge: AlternateChallenge): Promise<VerificationResult> {
    settle(({ reject }) => reject(new SeonFlowCancelledError('replaced')));
    state = {
      ...origin,
      status: 'pending',
      challenge,
      actionUrl: challenge.actionUrl,
      seonFingerprint: challenge.seonFingerprint,
    };
    return new Promise((resolve, reject) => {
      waiter = { resolve, reject };
    });
  }

  /** Gives the name of the screen. */
  function openScreen(challenge: AlternateChallenge): string {
    if (challenge.mode === 'otp') {
      getStore().dispatch(setVerificationId(challenge.verificationId));
      navigationRef.navigate(platformRoutes.SeonAltVerification, { challenge });
      return platformRoutes.SeonAltVerification;
    }
    const { actionUrl, pollingUrl, alternateLoginMethods, maskedDestination } = challenge;
    navigationRef.navigate(platformRoutes.MagicLinkWaiting, {
      flow: 'mfa',
      email: loginIdOf(origin),
      maskedDestination,
      actionUrl,
      pollingUrl,
      alternateLoginMethods,
    });
    return platformRoutes.MagicLinkWaiting;
  }

  function cleanup(reason: string): Promise<void> {
    state = IDLE;
    origin = {};
    settle(({ reject }) => reject(new SeonFlowCancelledError(reason)));
    cleaning = cleanCookies().catch(() => undefined);
    return cleaning;
  }

  return {
    getState: () => state,

    /** False once its member has left, perhaps for another sign-in, while an answer was on its way. */
    isWaitingFor: (challenge: AlternateChallenge) => state.status === 'pending' && state.challenge === challenge,

    /** Sign-in screens tell who is signing in before they send the request that may be stopped. */
    expect(signIn: SignInOrigin) {
      origin = signIn;
    },

    /** Answers the stopped sign-in request with what the member's verification yields. */
    async verify(error: HttpFailure): Promise<unknown> {
      const seonFingerprint = fingerprintOf(error);
      const challenge = parseSeonAltVerificationError(error, seonFingerprint);
      if (!challenge || !navigationRef.isReady()) throw error;
      assertOwnAddresses(challenge);
      // A link is completed with the contact that the sign-in began with, and one by passkey has none.
      if (challenge.mode === 'magic-link' && !loginIdOf(origin)) throw error;
      const verified = begin(challenge);
      endWithScreen(openScreen(challenge), verified, () => void cleanup('cancel'));
      // The refusal's own headers would bring back the cookies that the clean-up has just removed.
      return { status: 200, statusText: 'OK', headers: {}, data: await verified, config: error.config };
    },

    complete(result: VerificationResult) {
      settle(({ resolve }) => resolve(result));
    },

    cleanup,

    updateActionUrl(url: string) {
      if (state.status === 'pending') state = { ...state, actionUrl: url };
    },

    waitForPendingCleanup: () => cleaning,
  };
}
