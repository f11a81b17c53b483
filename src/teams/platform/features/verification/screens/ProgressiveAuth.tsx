import {
  generateOptionLabel,
  ML_EMAIL_METHOD,
  processAlternativeLoginMethods,
  SC_METHOD,
  withoutMagicLink,
} from '@app/teams/platform/features/auth/method-choices';
import { useMagicLinkEnabled } from '@app/teams/platform/features/magic-link/use-magic-link-enabled';
import { GlobalLoaderProvider } from '@app/teams/platform/features/sign-in/parts/GlobalLoader';
import { LoaderWhile } from '@app/teams/platform/features/sign-in/parts/LoaderWhile';
import { useMemberProfile } from '@core/features/account/use-member-profile';
import { AuthMethod, OtpChannel } from '@core/features/auth/types';
import { verifyAuthEmailOtp, verifyAuthPwd, verifyAuthSmsOtp } from '@core/features/auth-mobile/actions';
import { duringStepUp, isStepUpPending, rejectAuthPromise, resolveAuthPromise } from '@core/features/otp/auth-promise';
import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE } from '@core/features/otp/cancellation';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ParamsOf, ScreenProps } from '@core/services/navigation/route-params';
import { isBack } from '@core/services/navigation/use-step-back';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { FootLink } from '../../sign-in/parts/FootLink';
import { CardTapState } from '../CardTapState';
import { CodeStep } from '../parts/CodeStep';
import { MethodList } from '../parts/MethodList';
import { PasswordStep } from '../parts/PasswordStep';
import { contactFor, generateInstructionText } from '../texts';
import { useProofAnswer } from '../use-proof-answer';
import { useProofScreen } from '../use-proof-screen';
import { useSendCode } from '../use-send-code';

interface StepUpProps extends NonNullable<ParamsOf<'ProgressiveAuth'>> {
  onProven: () => void;
}

function StepUp({ alternativeLoginMethods = [], requestVerificationId, stepUpContext, onProven }: StepUpProps) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { email, phoneNumber } = useMemberProfile();
  const { currentChannel, isSending, sendError, sendCodeToMethod, chooseAgain } = useSendCode({
    email,
    alternativeLoginMethods,
    stepUpContext,
    onSent: () => clear(),
  });

  // The link is followed on a screen of its own, and the card over this one: neither is typed in here.
  const typed = currentChannel === ML_EMAIL_METHOD || currentChannel === SC_METHOD ? undefined : currentChannel;
  const { title, description } = generateInstructionText(typed, email, phoneNumber, stepUpContext);
  const methods = useMagicLinkEnabled() ? alternativeLoginMethods : withoutMagicLink(alternativeLoginMethods);
  const choices = [...new Set(processAlternativeLoginMethods(methods))]
    .map((method) => ({ method, label: generateOptionLabel(method), note: contactFor(method, { email, phoneNumber }) }))
    .filter(({ label }) => label !== '');

  const check = (text: string) => {
    if (typed === AuthMethod.PWD) return dispatch(verifyAuthPwd({ password: text, requestVerificationId })).unwrap();
    if (typed === AuthMethod.EMAIL) {
      return dispatch(verifyAuthEmailOtp({ otpCode: text, requestVerificationId })).unwrap();
    }
    const channel = typed === AuthMethod.VOICE ? OtpChannel.VOICE : OtpChannel.SMS;
    return dispatch(verifyAuthSmsOtp({ otpCode: text, channel, requestVerificationId })).unwrap();
  };

  const { answer, setAnswer, clear, step } = useProofAnswer(async (text) => {
    const { accessToken, idToken, verificationToken } = await duringStepUp(check(text));
    if (!accessToken || !idToken) throw new Error('The proof came without tokens');
    resolveAuthPromise({ accessToken, idToken, verificationToken });
    onProven();
  });

  const navigation = useNavigation();
  // The device's back button leads back to the methods, as the page's own does. After the proof, and for a notification
  // that opens another tab, the screen goes.
  usePreventRemove(typed !== undefined, ({ data: { action } }) => {
    if (isBack(action) && isStepUpPending()) chooseAgain();
    else navigation.dispatch(action);
  });

  return (
    <Page
      // The methods and what is typed for one of them are two steps to a screen reader.
      key={typed ? 'answer' : 'methods'}
      testID="progressive-auth"
      heading={title}
      mask
      description={description}
      leave={typed ? 'back' : 'close'}
      onLeave={typed ? chooseAgain : undefined}
    >
      {!typed && (
        <>
          <MethodList rows={choices} onChoose={(method) => void sendCodeToMethod(method)} isDisabled={isSending} />
          <ErrorText isTriedAgain={isSending}>{sendError}</ErrorText>
          {/* Such as for whoever has lost the phone that the codes go to. */}
          <FootLink question="Can’t use any of these?" answer="Get help" onPress={() => navigateTo('Support')} />
        </>
      )}
      {typed === AuthMethod.PWD && <PasswordStep {...step} password={answer} onChange={setAnswer} />}
      {typed && typed !== AuthMethod.PWD && (
        <CodeStep
          {...step}
          code={answer}
          onChange={setAnswer}
          isSending={isSending}
          sendError={sendError}
          onResend={() => void sendCodeToMethod(typed, true)}
          onTryAnother={choices.length > 1 ? chooseAgain : undefined}
        />
      )}
      {typed === AuthMethod.PWD && choices.length > 1 && (
        <Button content="Try another way" treatment="ghost" color="secondary" behavior="fill" onPress={chooseAgain} />
      )}
      {currentChannel === SC_METHOD && (
        <CardTapState surface="step-up" onVerifySuccess={onProven} onCancel={chooseAgain} />
      )}
      <LoaderWhile isBusy={isSending && !typed} />
    </Page>
  );
}

/** A signed-in member proves it once more, because a request that waits asks for it. */
export default function ProgressiveAuth({ route }: ScreenProps<'ProgressiveAuth'>) {
  const { close } = useProofScreen({
    isAwaited: isStepUpPending,
    giveUp: () => rejectAuthPromise(new Error(PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGE)),
  });
  return (
    <GlobalLoaderProvider>
      <StepUp {...route.params} key={route.params?.requestVerificationId} onProven={close} />
    </GlobalLoaderProvider>
  );
}
