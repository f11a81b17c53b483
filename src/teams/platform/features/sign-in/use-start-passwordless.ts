import { getSendCodeMessage } from '@app/teams/platform/features/verification/send-code-error';
import { AuthMethod, OtpChannel } from '@core/features/auth/types';
import { sendAuthEmailOtpPublic, sendAuthSmsOtpPublic } from '@core/features/auth-mobile/actions';
import { clearAuthMobile } from '@core/features/auth-mobile/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { emailSchema } from '@core/services/text/email-schema';
import { phone as phonePattern } from '@core/services/text/patterns';
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import type { SuccessParams } from './success-target';

/** Sends the first code and moves on to where it is typed in. */
export function useStartPasswordless(successParams: SuccessParams | undefined) {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const isUnderWay = useRef(false);
  const [isSending, setIsSending] = useState(false);
  const [error, setError] = useState<string>();

  /** A number that may have changed hands opens no account: its member gets the code by e-mail. */
  async function sendToPhone(digits: string): Promise<boolean> {
    const phoneNumber = `+1${digits}`;
    const sent = await dispatch(sendAuthSmsOtpPublic({ phoneNumber, channel: OtpChannel.SMS })).unwrap();
    if (!sent?.dataExchangeToken) return false;
    await dispatch(sendAuthEmailOtpPublic({ email: phoneNumber })).unwrap();
    return true;
  }

  async function send(authMethod: AuthMethod, loginId: string) {
    dispatch(clearAuthMobile());
    if (authMethod !== AuthMethod.EMAIL) return sendToPhone(loginId);
    await dispatch(sendAuthEmailOtpPublic({ email: loginId })).unwrap();
    return false;
  }

  async function check(authMethod: AuthMethod, text: string): Promise<string> {
    if (authMethod === AuthMethod.EMAIL) return emailSchema.validate(text);
    if (!phonePattern.test(text)) throw new Error('Enter a US phone number with ten digits');
    return text;
  }

  /** Resolves to false if the member has to correct what they typed. */
  async function start(authMethod: AuthMethod, text: string): Promise<boolean> {
    if (isUnderWay.current) return true;
    isUnderWay.current = true;
    setError(undefined);
    try {
      const loginId = await check(authMethod, text).catch((problem: Error) => {
        setError(problem.message);
        return undefined;
      });
      if (!loginId) return false;
      Keyboard.dismiss();
      setIsSending(true);
      const isPhoneReassignment = await send(authMethod, loginId);
      // Whoever has left meanwhile must not be fetched back.
      if (navigation.isFocused()) {
        navigateTo('PasswordlessOtp', { authMethod, loginId, isPhoneReassignment, successParams });
      }
    } catch (failure) {
      setError(getSendCodeMessage(failure));
    } finally {
      setIsSending(false);
      isUnderWay.current = false;
    }
    return true;
  }

  return { start, isSending, error, clearError: () => setError(undefined) };
}
