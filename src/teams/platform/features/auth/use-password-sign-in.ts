import { isStoppedSignIn } from '@app/teams/platform/features/sign-in/stopped-sign-in';
import type { TokenSet } from '@core/features/auth/types';
import { verifyAuthPwdPublic } from '@core/features/auth-mobile/actions';
import { forgetPhoneReassignment } from '@core/features/auth-mobile/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { zelkErrorMessage } from '@core/services/errors/readers';
import { emailSchema } from '@core/services/text/email-schema';
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';

interface Fields {
  email: string;
  password: string;
  isDisabled?: boolean;
}

const FAILED = 'Something went wrong while logging in. Please try again.';

/** The submit of the e-mail and password screen. A failure leaves the form filled. */
export function usePasswordSignIn(onSignedIn: (tokens: TokenSet) => Promise<void> | void) {
  const dispatch = useAppDispatch();
  /** The sign-in that the form waits for: none once the member has changed what was sent. */
  const awaited = useRef<Fields>(undefined);
  const [isSubmitting, setIsSubmitting] = useState(false);
  const [emailHint, setEmailHint] = useState<string>();
  const [error, setError] = useState<string>();

  function stopWaiting() {
    awaited.current = undefined;
    setIsSubmitting(false);
  }

  async function signIn(loginId: string, fields: Fields): Promise<void> {
    // What an abandoned sign-in by phone has left must not travel with a code that the fraud check asks for.
    dispatch(forgetPhoneReassignment());
    try {
      await onSignedIn(await dispatch(verifyAuthPwdPublic({ loginId, password: fields.password })).unwrap());
    } catch (failure) {
      // A refusal says nothing of a password that was corrected meanwhile.
      if (awaited.current === fields && !isStoppedSignIn(failure)) setError(zelkErrorMessage(failure, FAILED));
    }
  }

  async function readLoginId(email: string): Promise<string | undefined> {
    try {
      return await emailSchema.validate(email.trim());
    } catch (failure) {
      setEmailHint((failure as Error).message);
      return undefined;
    }
  }

  async function check(fields: Fields) {
    const loginId = await readLoginId(fields.email);
    if (loginId) await signIn(loginId, fields);
  }

  async function submit(fields: Fields) {
    if (fields.isDisabled || awaited.current) return;
    awaited.current = fields;
    setIsSubmitting(true);
    Keyboard.dismiss();
    setEmailHint(undefined);
    setError(undefined);
    await check(fields).finally(() => {
      if (awaited.current === fields) stopWaiting();
    });
  }

  return {
    submit,
    isSubmitting,
    emailHint,
    error,
    clearEmailHint: () => setEmailHint(undefined),
    clearError() {
      stopWaiting();
      setError(undefined);
    },
  };
}
