import { seonAltVerification } from '@app/teams/platform/features/auth/alternate-verification/seon-alt-verification';
import { authService, tellOfEndedSession } from '@app/teams/platform/features/auth/auth-service';
import { hasKnownMethod } from '@app/teams/platform/features/auth/method-choices';
import { authTrace } from '@app/teams/platform/features/session/auth-trace';
import { isOfOtherMember } from '@app/teams/platform/features/session/other-member';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { logoutUser } from '@core/features/auth/actions';
import { clearAuthPromise, createAuthPromise, getPendingStepUp } from '@core/features/otp/auth-promise';
import { cancelHeldRequests, registerRejector, registerResolver } from '@core/features/otp/held-requests';
import { clearOtpState, triggerOtpFlow } from '@core/features/otp/state';
import { getStore } from '@core/features/store/current-store';
import { HTTP_CONFIG } from '@core/services/config/network-config';
import { checkIsSameErrorCode } from '@core/services/errors/error-checks';
import { textOr } from '@core/services/errors/http-failure';
import { zelkErrorCustomProperties } from '@core/services/errors/readers';
import { AuthErrors, OtpErrors, UserErrors } from '@core/services/errors/zelk-error-codes';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { platformRoutes } from '@core/services/navigation/route-names';
import { endWithScreen } from './end-with-screen';
import { buildRetryConfig } from './retry-request';
import { isSafeToRepeat, sendAgain, sendAgainRepeating } from './send-again';
import type { ChallengeContext, ChallengeHandler } from './types';
import { handleUnsupportedOperation, UNSUPPORTED_OPERATION } from './unsupported-operation';

const matchesCode =
  (code: string) =>
  ({ error }: ChallengeContext) =>
    checkIsSameErrorCode(error, code);

export const forceLogoutHandler: ChallengeHandler = {
  name: 'force-logout',
  matches: matchesCode(AuthErrors.FORCE_ZELK_CLIENT_LOGOUT),
  async handle({ error }) {
    authTrace('handleForceLogout', { url: error.config?.url, status: error.response?.status });
    tellOfEndedSession();
    await authService.deleteTokens();
    authService.clearRefreshState();
    void getStore().dispatch(logoutUser());
    return { kind: 'fail', error };
  },
};

export const otpHandler: ChallengeHandler = {
  name: 'otp',
  matches: matchesCode(OtpErrors.REQUEST_TOKEN_REQUIRED),
  async handle({ error }) {
    const requestHash = textOr(zelkErrorCustomProperties(error)?.requestHash, undefined);
    if (!requestHash) throw error;
    // One code is asked for at a time: a request that still waits for an older one ends here.
    cancelHeldRequests();
    const proof = new Promise((resolve, reject) => {
      registerResolver(requestHash, resolve);
      registerRejector(requestHash, reject);
    });
    getStore().dispatch(triggerOtpFlow({ requestHash }));
    endWithScreen(platformRoutes.Otp, proof, () => {
      cancelHeldRequests();
      getStore().dispatch(clearOtpState());
    });
    const requestToken = await proof;
    if (!error.config) throw error;
    return { kind: 'resolve', response: await sendAgain(await buildRetryConfig(error.config, requestToken)) };
  },
};

export const stepUpHandler: ChallengeHandler = {
  name: 'step-up',
  matches: matchesCode(UserErrors.STEP_UP_REQUIRED),
  async handle({ error, retryConfig }) {
    const { requestVerificationId, alternativeLoginMethods } = zelkErrorCustomProperties(error) ?? {};
    // If this version knows none of the methods, the screen would have nothing to choose.
    if (!Array.isArray(alternativeLoginMethods) || !hasKnownMethod(alternativeLoginMethods)) throw error;
    // Without a navigator there is no screen that could ever answer.
    if (!navigationRef.isReady()) throw error;
    // A page that reads something meanwhile mustn't end the payment for which the member is typing a code: the same
    // proof does for both.
    const isRead = error.config?.method?.toLowerCase() === 'get';
    let answered = isRead ? getPendingStepUp() : undefined;
    if (!answered) {
      answered = createAuthPromise();
      navigationRef.navigate(platformRoutes.ProgressiveAuth, {
        alternativeLoginMethods,
        requestVerificationId: typeof requestVerificationId === 'string' ? requestVerificationId : undefined,
        stepUpContext: error.config?.stepUpContext,
      });
      endWithScreen(platformRoutes.ProgressiveAuth, answered, clearAuthPromise);
    }
    const result = await answered;
    // Another member's proof would send this member's request, and all that follow, in the other's name.
    if (!result || isOfOtherMember(result.idToken, result.accessToken)) throw error;
    const { accessToken, verificationToken } = result;
    // A tap of the card may bring the access token alone; without an ID token the member would count as signed out.
    const idToken = result.idToken || tokenManager.retrieveTokensFromStorage().idToken;
    tokenManager.storeTokens({ accessToken, idToken });
    if (!error.config) throw error;
    const retry = await buildRetryConfig(error.config, verificationToken, accessToken);
    // A payment whose answer was lost may have been made: only what is safe to repeat is repeated.
    const retries = isSafeToRepeat(retry) ? (retryConfig.retries ?? HTTP_CONFIG.RETRY_COUNT) : 0;
    return { kind: 'resolve', response: await sendAgainRepeating(retry, { ...retryConfig, retries }) };
  },
};

export const unsupportedOperationHandler: ChallengeHandler = {
  name: 'unsupported',
  matches: matchesCode(UNSUPPORTED_OPERATION),
  handle: ({ error }) => handleUnsupportedOperation(error),
};

export const seonHandler: ChallengeHandler = {
  name: 'seon',
  matches: matchesCode(UserErrors.ALTERNATE_VERIFICATION_REQUIRED),
  handle: async ({ error }) => ({ kind: 'resolve', response: await seonAltVerification.verify(error) }),
};
