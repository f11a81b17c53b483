import { seonAltVerification } from '@app/teams/platform/features/auth/alternate-verification/seon-alt-verification';
import {
  generateOptionLabel,
  ML_EMAIL_METHOD,
  processAlternativeLoginMethods,
} from '@app/teams/platform/features/auth/method-choices';
import { formatMagicLinkError, MAGIC_LINK_ERROR_CODES } from '@app/teams/platform/features/magic-link/errors';
import { initiateMagicLink } from '@app/teams/platform/features/magic-link/requests';
import { useMagicLinkEnabled } from '@app/teams/platform/features/magic-link/use-magic-link-enabled';
import { CodeStep } from '@app/teams/platform/features/verification/parts/CodeStep';
import { MethodList } from '@app/teams/platform/features/verification/parts/MethodList';
import { useProofAnswer } from '@app/teams/platform/features/verification/use-proof-answer';
import { SignInEvents } from '@core/constants/analytics-events/sign-in-events';
import { AuthMethod, OtpChannel } from '@core/features/auth/types';
import { verifyAuthEmailOtpPublic, verifyAuthSmsOtpPublic } from '@core/features/auth-mobile/actions';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { formatPhoneNumber } from '@core/services/format/phone';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Heading } from '@kit/typography/families';
import { useRef } from 'react';
import { EnvBadge } from '../parts/EnvBadge';
import { JoinLink } from '../parts/JoinLink';
import { isStoppedSignIn } from '../stopped-sign-in';
import { useChannelSwitch } from '../use-channel-switch';
import { useFinishSignIn } from '../use-finish-sign-in';
import { useSkipWhenSignedIn } from '../use-skip-when-signed-in';

const FAILED = 'We couldn’t sign you in with this code. Please try again.';

function whereTo(channel: AuthMethod, loginId: string, isPhoneReassignment: boolean): string {
  if (isPhoneReassignment) return 'We couldn’t confirm this number is still yours, so we emailed your code instead.';
  if (channel === AuthMethod.VOICE) return `We’re calling ${formatPhoneNumber(loginId)} with your code.`;
  return `We sent it to ${channel === AuthMethod.EMAIL ? loginId : formatPhoneNumber(loginId)}.`;
}

/** The second step without a password: the code that was sent. */
export default function PasswordlessOtp({ route }: ScreenProps<'PasswordlessOtp'>) {
  const { authMethod = AuthMethod.SMS, loginId = '', isPhoneReassignment = false, successParams } = route.params ?? {};
  const dispatch = useAppDispatch();
  const { navigateTo, navigation } = useZelkNavigation();
  useSkipWhenSignedIn(successParams);
  const finish = useFinishSignIn(successParams);
  const isMagicLinkEnabled = useMagicLinkEnabled();
  const options = useRef<SheetHandle>(null);
  const { channel, sending, switchChannel } = useChannelSwitch({
    loginId,
    firstChannel: authMethod,
    isPhoneReassignment,
    onStart: () => options.current?.close(),
    onSent: () => clear(),
  });

  const isPhone = authMethod !== AuthMethod.EMAIL;
  const allowed = isPhone
    ? [AuthMethod.SMS, AuthMethod.PWD]
    : [AuthMethod.EMAIL, AuthMethod.PWD, ...(isMagicLinkEnabled ? [ML_EMAIL_METHOD] : [])];
  const rows = processAlternativeLoginMethods(allowed).map((method) => ({
    method,
    label: generateOptionLabel(method),
  }));

  const check = (otpCode: string) => {
    const login = isPhone ? `+1${loginId}` : loginId;
    if (channel === AuthMethod.EMAIL) return dispatch(verifyAuthEmailOtpPublic({ otpCode, loginId: login })).unwrap();
    const by = channel === AuthMethod.VOICE ? OtpChannel.VOICE : OtpChannel.SMS;
    return dispatch(verifyAuthSmsOtpPublic({ otpCode, loginId: login, channel: by })).unwrap();
  };

  const { answer, setAnswer, clear, step } = useProofAnswer(async (otpCode) => {
    // The fraud check may stop it: then the member finds the form again with the contact in it.
    seonAltVerification.expect({
      originContact: { method: isPhone ? 'phone' : 'email', value: loginId },
      successParams,
    });
    try {
      await finish(await check(otpCode));
    } catch (failure) {
      if (!isStoppedSignIn(failure)) throw failure;
    }
  }, FAILED);

  async function sendMagicLink() {
    try {
      const addresses = await initiateMagicLink({ loginId });
      if (navigation.isFocused()) {
        navigateTo('MagicLinkWaiting', { flow: 'signin', email: loginId, successParams, ...addresses });
      }
    } catch (failure) {
      const { code: errorCode } = formatMagicLinkError(failure, MAGIC_LINK_ERROR_CODES.SEND_FAILED);
      void trackEvent(SignInEvents.MAGIC_LINK_INITIATE_FAILED, { flow: 'signin', errorCode });
      throw failure;
    }
  }

  function choose(method: string) {
    if (method === AuthMethod.PWD || method === ML_EMAIL_METHOD) options.current?.close();
    if (method === AuthMethod.PWD) navigateTo('Login', { successParams, email: isPhone ? '' : loginId });
    else if (method === ML_EMAIL_METHOD) void sending.send(sendMagicLink);
    else void switchChannel(method as AuthMethod);
  }

  if (!loginId) {
    // Opened by its address alone: nobody has asked for a code.
    return (
      <Page heading="Enter the code" description="Enter your email or phone number first." action={<EnvBadge />}>
        <Button
          content="Sign in"
          size="large"
          behavior="fill"
          onPress={() => navigation.replace('PasswordlessLogin')}
        />
      </Page>
    );
  }
  return (
    <Page
      testID="passwordless-otp"
      heading="Enter the code"
      mask
      description={whereTo(channel, loginId, isPhoneReassignment)}
      action={<EnvBadge />}
    >
      <CodeStep
        {...step}
        code={answer}
        onChange={setAnswer}
        isSending={sending.isSending}
        sendError={sending.error}
        onResend={() => void switchChannel(channel)}
        onTryAnother={isPhoneReassignment ? undefined : () => options.current?.open()}
      />
      <SheetPartial
        ref={options}
        toolbar={{ mainContent: <Heading.Xs>Try another way</Heading.Xs> }}
        testID="sign-in-options"
      >
        <MethodList rows={rows} onChoose={choose} isFlat />
      </SheetPartial>
      {/* Nobody is told whether, or whose, account a contact opens, so whoever has none must find the way here as well. */}
      <JoinLink successParams={successParams} />
    </Page>
  );
}
