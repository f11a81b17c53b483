import { generateOptionLabel } from '@app/teams/platform/features/auth/method-choices';
import { sendVerificationByChannel, verifyPassword } from '@app/teams/platform/features/member-account/requests';
import { GlobalLoaderProvider } from '@app/teams/platform/features/sign-in/parts/GlobalLoader';
import { LoaderWhile } from '@app/teams/platform/features/sign-in/parts/LoaderWhile';
import { useMemberProfile } from '@core/features/account/use-member-profile';
import { AuthMethod } from '@core/features/auth/types';
import { cancelHeldRequests } from '@core/features/otp/held-requests';
import { VerificationChannel, verifyRequestToken } from '@core/features/otp/requests';
import { clearOtpState, handleOtpCompletion, selectRequestHash } from '@core/features/otp/state';
import { getStore } from '@core/features/store/current-store';
import { useAppDispatch } from '@core/features/store/hooks';
import { ownValue } from '@core/services/utilities/own-value';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { showToast } from '@kit/toasts/show-toast';
import { headingStyles } from '@kit/typography/CoreTypography';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { CodeStep } from '../parts/CodeStep';
import { InstructionText, InstructionTitle } from '../parts/instructions';
import { MethodList } from '../parts/MethodList';
import { PasswordStep } from '../parts/PasswordStep';
import { contactFor, getStepUpContent } from '../texts';
import { useCodeSending } from '../use-code-sending';
import { useProofAnswer } from '../use-proof-answer';
import { useProofScreen } from '../use-proof-screen';

/** In the order in which they are offered. */
const CHANNELS: Readonly<Record<string, VerificationChannel>> = {
  [AuthMethod.SMS]: VerificationChannel.SMS,
  [AuthMethod.PWD]: VerificationChannel.PASSWORD,
  [AuthMethod.EMAIL]: VerificationChannel.EMAIL,
  [AuthMethod.VOICE]: VerificationChannel.VOICE,
};

const readHash = () => selectRequestHash(getStore().getState() as Parameters<typeof selectRequestHash>[0]);

function HeldRequest({ requestHash, onProven }: { requestHash: string; onProven: (requestToken: string) => void }) {
  const dispatch = useAppDispatch();
  const contacts = useMemberProfile();
  const { send, isSending, error: sendError, clearError } = useCodeSending();
  const sheet = useRef<SheetHandle>(null);
  const [method, setMethod] = useState<string>(AuthMethod.SMS);
  const verificationChannel = ownValue(CHANNELS, method) ?? VerificationChannel.SMS;
  const { title, description } = getStepUpContent(undefined, method, contacts);
  const isPassword = verificationChannel === VerificationChannel.PASSWORD;

  const rows = Object.keys(CHANNELS).map((choice) => ({
    method: choice,
    label: generateOptionLabel(choice),
    note: contactFor(choice, contacts),
  }));

  async function choose(chosen: string, resend = false) {
    const channel = ownValue(CHANNELS, chosen);
    if (channel !== VerificationChannel.PASSWORD) {
      await dispatch(sendVerificationByChannel({ verificationChannel: channel })).unwrap();
    }
    setMethod(chosen);
    clear();
    sheet.current?.open();
    if (resend) showToast({ title: 'A new code is on its way' });
  }

  async function askForToken(text: string): Promise<string> {
    if (!isPassword) {
      const answer = { code: text, verificationChannel, requestHash };
      return (await dispatch(verifyRequestToken(answer)).unwrap()).requestToken;
    }
    const verified = await dispatch(verifyPassword({ password: text, requestHash })).unwrap();
    return (verified as { requestToken: string }).requestToken;
  }

  const { answer, setAnswer, clear, step } = useProofAnswer(async (text) => {
    const requestToken = await askForToken(text);
    // The member has given this request up meanwhile, and another may wait by now.
    if (readHash() !== requestHash) return;
    sheet.current?.close();
    onProven(requestToken);
  });

  return (
    <Page
      testID="otp-screen"
      heading="Verify it’s you"
      description="Then you can pick up where you left off."
      leave="close"
    >
      <MethodList rows={rows} onChoose={(chosen) => void send(() => choose(chosen))} />
      <ErrorText isTriedAgain={isSending}>{sendError}</ErrorText>
      <LoaderWhile isBusy={isSending} />
      <SheetPartial
        ref={sheet}
        accessibilityLabel={title}
        contentContainerStyle={styles.sheet}
        onClosed={clearError}
        testID="otp-sheet"
      >
        <InstructionTitle style={styles.title}>{title}</InstructionTitle>
        <InstructionText>{description}</InstructionText>
        <View style={styles.step}>
          {isPassword ? (
            <PasswordStep {...step} password={answer} onChange={setAnswer} />
          ) : (
            <CodeStep
              {...step}
              code={answer}
              onChange={setAnswer}
              isSending={isSending}
              sendError={sendError}
              onResend={() => void send(() => choose(method, true))}
            />
          )}
        </View>
      </SheetPartial>
    </Page>
  );
}

/** The service holds a request until the member has proved it, and this screen is there for as long. */
export default function OtpScreen() {
  const dispatch = useAppDispatch();
  const requestHash = useSelector(selectRequestHash);
  const { close } = useProofScreen({
    isAwaited: () => readHash() !== '',
    giveUp: () => {
      cancelHeldRequests();
      dispatch(clearOtpState());
    },
  });

  function finish(requestToken: string) {
    dispatch(handleOtpCompletion(requestToken));
    close();
  }

  return (
    <GlobalLoaderProvider>
      <HeldRequest key={requestHash} requestHash={requestHash} onProven={finish} />
    </GlobalLoaderProvider>
  );
}

const styles = StyleSheet.create({
  title: { ...headingStyles.medium, marginBottom: 4 },
  sheet: { paddingHorizontal: 0 },
  step: { paddingHorizontal: 24 },
});
