/*
 * Sends a typed passcode for the pending verification and turns the answer into one of three ends:
 * completed, bailed out, or an error to try again after. `check` guards the submission, `verify`
 * picks the request, and `finish` or `refuse` deals with the outcome. The pending state lives in
 * the shared coordinator and is read afresh for each submission, so a changed action address is
 * used by the next one.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { RECOVERABLE_CODES } from '@app/teams/platform/features/session/cookie-names';
import { CODE_LENGTH } from '@app/teams/platform/features/verification/parts/CodeField';
import { isRefusal } from '@app/teams/platform/features/verification/refusal';
import { AuthMethod, OtpChannel } from '@core/features/auth/types';
import { verifyAuthEmailOtpPublic, verifyAuthSmsOtpPublic } from '@core/features/auth-mobile/actions';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { failureBody, serviceError, textOr } from '@core/services/errors/http-failure';
import { SUPPORT_EMAIL } from '@core/services/errors/message-tables';
import { zelkErrorCustomProperties } from '@core/services/errors/readers';
import { showErrorBanner } from '@kit/toasts/banners';
import { useState } from 'react';
import type { VerificationResult } from './coordinator';
import { PARTIAL_TOKENS, SESSION_EXPIRED, UNSUPPORTED } from './return-to-sign-in';
import { seonAltVerification } from './seon-alt-verification';

const NOT_VERIFIED = `Unable to verify the code. Please contact Support at ${SUPPORT_EMAIL}.`;
const NOT_ANSWERED = 'We couldn’t verify the code. Please try again.';

/**
 * Prefers the service's own error code and falls back to the body's `error` field; undefined when
 * neither holds text.
 */
const codeOf = (error: unknown) => textOr(serviceError(error)?.code, textOr(failureBody(error)?.error, undefined));

interface Options {
  method?: string;
  /** The verification is done: leaving the screen gives nothing up any more. */
  onCompleted: () => void;
  /**
   * The hook only gives the message; ending the verification and leaving the screen are up to the
   * caller.
   */
  bailOut: (message: string) => void;
}

/** Takes the passcode that the fraud check sent, and answers the stopped sign-in with what it yields. */
export function useAlternateCode({ method, onCompleted, bailOut }: Options) {
  const dispatch = useAppDispatch();
  const [code, setCode] = useState('');
  const [error, setError] = useState<string>();
  const submission = useTask();

  // Gives undefined, with nothing sent, when there is no request for the method; `check` then
  // bails out as unsupported.
  function verify(otpCode: string): Promise<VerificationResult> | undefined {
    const pending = seonAltVerification.getState();
    if (pending.status !== 'pending') return undefined;
    const { seonFingerprint, actionUrl, submitter } = pending;
    // The sign-in's own submitter goes before the choice by method, so it also serves methods that
    // have no request below.
    if (submitter) return submitter(otpCode, actionUrl ?? '');
    const answer = { otpCode, seonFingerprint, actionUrl };
    if (method === AuthMethod.EMAIL) {
      return dispatch(verifyAuthEmailOtpPublic(answer)).unwrap() as Promise<VerificationResult>;
    }
    if (method !== AuthMethod.SMS && method !== AuthMethod.VOICE) return undefined;
    const channel = method === AuthMethod.SMS ? OtpChannel.SMS : OtpChannel.VOICE;
    return dispatch(verifyAuthSmsOtpPublic({ ...answer, channel })).unwrap() as Promise<VerificationResult>;
  }

  async function finish(result: VerificationResult | undefined) {
    // One token without the other is no session, so it ends the verification like an empty result.
    if (!result?.accessToken || !result.idToken) {
      bailOut(PARTIAL_TOKENS);
      return;
    }
    // The order matters. The screen is told first, so that leaving it no longer cancels; the
    // result is handed over next, because the clean-up rejects whoever is still waiting.
    onCompleted();
    seonAltVerification.complete(result);
    await seonAltVerification.cleanup('success');
  }

  /**
   * After a wrong code the member types again; without an answer, the same one may still do. Any other refusal ends the
   * verification.
   */
  function refuse(failure: unknown) {
    const body = failureBody(failure);
    const description = textOr(body?.error_description, undefined);
    const errorCode = codeOf(failure);
    // A failure without a code, such as a lost connection, passes this test and keeps the
    // verification open.
    if (errorCode && !RECOVERABLE_CODES.has(errorCode)) {
      bailOut(getErrorMessage(failure, description ?? SESSION_EXPIRED));
      return;
    }
    const next = textOr(zelkErrorCustomProperties(failure)?.actionUrl, textOr(body?.actionUrl, undefined));
    // Replaces the address but keeps the same challenge object, so `isWaitingFor` still recognises
    // this verification on the next attempt.
    if (next) seonAltVerification.updateActionUrl(next);
    const isRefused = isRefusal(failure);
    const reason = getErrorMessage(failure, description ?? (isRefused ? NOT_VERIFIED : NOT_ANSWERED));
    setError(reason);
    showErrorBanner(reason);
    if (isRefused) setCode('');
  }

  async function check(otpCode: string): Promise<void> {
    const pending = seonAltVerification.getState();
    // A short code, an ended verification or a missing method is passed over without an error.
    if (otpCode.length < CODE_LENGTH || pending.status !== 'pending' || !method) return;
    const verification = verify(otpCode);
    if (!verification) {
      bailOut(UNSUPPORTED);
      return;
    }
    // Success and failure both become values, so the one check below covers late answers of either
    // kind.
    const outcome = await verification.then(
      (result) => ({ result }),
      (error: unknown) => ({ error }),
    );
    if (!seonAltVerification.isWaitingFor(pending.challenge)) return;
    if ('error' in outcome) refuse(outcome.error);
    else await finish(outcome.result);
  }

  return {
    code,
    /** Why the last code was refused, until the member types another. */
    error,
    // Typing clears the error. `refuse` empties the field through the state setter instead, which
    // leaves its reason visible.
    setCode(typed: string) {
      setCode(typed);
      setError(undefined);
    },
    isSubmitting: submission.isRunning,
    submit: (otpCode: string) => submission.run(() => check(otpCode)),
  };
}
