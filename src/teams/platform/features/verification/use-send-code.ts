/*
 * Lets a step-up screen send a code or a link and remember which method is in use.
 * `sendCodeToMethod` settles the target and passes the work to `useCodeSending`, which runs one
 * send at a time and keeps the error text. `sendBy` then either requests a magic link and opens
 * its waiting screen, or requests a code and calls `onSent`. The current channel changes only
 * after that work has succeeded; a card, which needs no sending, becomes current at once.
 */
import { ML_EMAIL_METHOD, SC_METHOD } from '@app/teams/platform/features/auth/method-choices';
import { formatMagicLinkError, MAGIC_LINK_ERROR_CODES } from '@app/teams/platform/features/magic-link/errors';
import { initiateMagicLinkStepUp } from '@app/teams/platform/features/magic-link/requests';
import { useMagicLinkEnabled } from '@app/teams/platform/features/magic-link/use-magic-link-enabled';
import { SignInEvents } from '@core/constants/analytics-events/sign-in-events';
import { AuthMethod, OtpChannel } from '@core/features/auth/types';
import { sendAuthEmailOtp, sendAuthSmsOtp } from '@core/features/auth-mobile/actions';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showToast } from '@kit/toasts/show-toast';
import { useRef, useState } from 'react';
import { useCodeSending } from './use-code-sending';

interface Options {
  email: string;
  alternativeLoginMethods: string[];
  stepUpContext?: string;
  /** Called when the answer to the chosen method can be typed, and again with each new code. */
  onSent: () => void;
}

const KNOWN: string[] = [AuthMethod.EMAIL, AuthMethod.SMS, AuthMethod.VOICE, AuthMethod.PWD];

/** Sends the signed-in member a code or a link by the method of their choice. */
export function useSendCode({ email, alternativeLoginMethods, stepUpContext, onSent }: Options) {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const isMagicLinkEnabled = useMagicLinkEnabled();
  const [currentChannel, setCurrentChannel] = useState<string>();
  const sending = useCodeSending();
  const hasSentBefore = useRef(false);

  async function startMagicLink() {
    const { actionUrl, pollingUrl } = await initiateMagicLinkStepUp();
    // The member may have moved on while the request ran. Without this check the waiting screen
    // would open on top of wherever they are now.
    if (!navigation.isFocused()) return;
    hasSentBefore.current = true;
    setCurrentChannel(ML_EMAIL_METHOD);
    navigateTo('MagicLinkWaiting', {
      flow: 'stepup',
      email,
      actionUrl,
      pollingUrl,
      alternateLoginMethods: alternativeLoginMethods,
    });
  }

  // A password matches none of the three requests: nothing is sent, and the call goes straight on
  // to `onSent` so that it can be typed.
  async function send(target: string, resend: boolean) {
    // `unwrap` turns a rejected action into a thrown error. Without it a failed send would run on
    // and be announced as sent.
    if (target === AuthMethod.EMAIL) await dispatch(sendAuthEmailOtp({ resend })).unwrap();
    if (target === AuthMethod.SMS) await dispatch(sendAuthSmsOtp({ channel: OtpChannel.SMS, resend })).unwrap();
    if (target === AuthMethod.VOICE) await dispatch(sendAuthSmsOtp({ channel: OtpChannel.VOICE, resend })).unwrap();
    // Someone who got a code by SMS and then asks for a call is counted as switching from SMS to
    // VOICE. The first send and a repeat on the same channel are not counted.
    if (hasSentBefore.current && target !== currentChannel) {
      void trackEvent(SignInEvents.CHANNEL_SWITCH, {
        fromChannel: currentChannel,
        toChannel: target,
        stepUpContext: stepUpContext ?? 'default',
      });
    }
    // Set after the check above, or the very first send would already count as a switch.
    hasSentBefore.current = true;
    setCurrentChannel(target);
    onSent();
    if (resend) showToast({ title: 'A new code is on its way' });
  }

  async function sendBy(target: string, resend: boolean) {
    try {
      if (target === ML_EMAIL_METHOD) await startMagicLink();
      else await send(target, resend);
    } catch (error) {
      // Only link failures are reported here. The error is thrown on in either case, because
      // `useCodeSending` needs it to tell the member.
      if (target === ML_EMAIL_METHOD) {
        const { code } = formatMagicLinkError(error, MAGIC_LINK_ERROR_CODES.SEND_FAILED);
        void trackEvent(SignInEvents.MAGIC_LINK_INITIATE_FAILED, { flow: 'stepup', errorCode: code });
      }
      throw error;
    }
  }

  async function sendCodeToMethod(method: string | undefined, resend = false): Promise<void> {
    if (!method) {
      console.warn('sendCodeToMethod called with undefined authMethod');
      return;
    }
    // Returns before the guard, so a card can be chosen even while a code is being sent, and
    // `onSent` is not called.
    if (method === SC_METHOD) {
      setCurrentChannel(SC_METHOD);
      return;
    }
    // With links switched off, a request for one becomes an email code. This has to come before
    // the check below, which judges the target and not the method asked for.
    const target = method === ML_EMAIL_METHOD && !isMagicLinkEnabled ? AuthMethod.EMAIL : method;
    if (target !== ML_EMAIL_METHOD && !KNOWN.includes(target)) {
      console.warn('Unsupported auth method:', target);
      return;
    }
    // Resolves even when the send failed or was skipped because another is running, so callers
    // must look at `sendError` and not wait for a rejection.
    await sending.send(() => sendBy(target, resend));
  }

  function chooseAgain() {
    sending.clearError();
    setCurrentChannel(undefined);
  }

  return { currentChannel, isSending: sending.isSending, sendError: sending.error, sendCodeToMethod, chooseAgain };
}
