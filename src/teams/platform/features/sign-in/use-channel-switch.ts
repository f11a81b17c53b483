import { useCodeSending } from '@app/teams/platform/features/verification/use-code-sending';
import { SignInEvents } from '@core/constants/analytics-events/sign-in-events';
import { AuthMethod, OtpChannel } from '@core/features/auth/types';
import { sendAuthEmailOtpPublic, sendAuthSmsOtpPublic } from '@core/features/auth-mobile/actions';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';

interface Options {
  /** The phone's digits without the country code, or the e-mail address. */
  loginId: string;
  firstChannel: AuthMethod;
  isPhoneReassignment: boolean;
  /** Called before the code is asked for, and after it was sent. */
  onStart: () => void;
  onSent: () => void;
}

const NOT_COMPLETED =
  'For security reasons, we could not complete the request. Please reach out to Customer Support for assistance.';

/** Sends the code again, by the channel that the member picks. */
export function useChannelSwitch({ loginId, firstChannel, isPhoneReassignment, onStart, onSent }: Options) {
  const dispatch = useAppDispatch();
  const [channel, setChannel] = useState(isPhoneReassignment ? AuthMethod.EMAIL : firstChannel);
  const sending = useCodeSending();

  async function send(method: AuthMethod): Promise<boolean> {
    if (method === AuthMethod.EMAIL) {
      if (!loginId) return false;
      await dispatch(sendAuthEmailOtpPublic({ email: loginId, resend: true })).unwrap();
      return true;
    }
    if (method !== AuthMethod.SMS && method !== AuthMethod.VOICE) return false;
    const by = method === AuthMethod.SMS ? OtpChannel.SMS : OtpChannel.VOICE;
    await dispatch(sendAuthSmsOtpPublic({ phoneNumber: `+1${loginId}`, channel: by, resend: true })).unwrap();
    return true;
  }

  async function sendBy(method: AuthMethod) {
    if (isPhoneReassignment) {
      await dispatch(sendAuthEmailOtpPublic({ email: `+1${loginId}`, resend: true })).unwrap();
      setChannel(AuthMethod.EMAIL);
      return;
    }
    if (!(await send(method))) return;
    if (method !== channel) void trackEvent(SignInEvents.CHANNEL_SWITCH, { fromChannel: channel, toChannel: method });
    setChannel(method);
  }

  async function switchChannel(method: AuthMethod): Promise<void> {
    onStart();
    await sending.send(async () => {
      await sendBy(method);
      onSent();
      showToast({ title: 'A new code is on its way' });
    }, NOT_COMPLETED);
  }

  return { channel, sending, switchChannel };
}
