import { generateOptionLabel, SC_METHOD } from '@app/teams/platform/features/auth/method-choices';
import { CardTapButton } from '@app/teams/platform/features/verification/parts/CardTapButton';
import { CodeStep } from '@app/teams/platform/features/verification/parts/CodeStep';
import { MethodList } from '@app/teams/platform/features/verification/parts/MethodList';
import { contactFor, getStepUpContent } from '@app/teams/platform/features/verification/texts';
import { useCodeSending } from '@app/teams/platform/features/verification/use-code-sending';
import { useProofAnswer } from '@app/teams/platform/features/verification/use-proof-answer';
import { useMemberProfile } from '@core/features/account/use-member-profile';
import { AuthMethod, OtpChannel } from '@core/features/auth/types';
import { sendAuthEmailOtp, sendAuthSmsOtp } from '@core/features/auth-mobile/actions';
import { useAppDispatch } from '@core/features/store/hooks';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { type CodeStepAnswer, isCodeMethod, isMagicLink } from './reauthenticate';
import type { TryCode } from './start-with-proof';

interface Props {
  methods: string[];
  tryCode: TryCode;
  onAnswer: (answer: CodeStepAnswer) => void;
}

/** Asks for a one-time code or a tap of the card. Closed without either, it answers nothing. */
export function CodeStepSheet({ methods, tryCode, onAnswer }: Props) {
  const dispatch = useAppDispatch();
  const contacts = useMemberProfile();
  const [sent, setSent] = useState<{ method: string; vsid: string }>();
  const { send, isSending, error: sendError, clearError } = useCodeSending();
  const { answer, setAnswer, clear, step } = useProofAnswer(async (otp) => {
    const proof = { vsid: sent?.vsid ?? '', otp };
    await tryCode(proof);
    onAnswer(proof);
  });

  const typed = methods.filter((method) => method !== SC_METHOD && (isCodeMethod(method) || isMagicLink(method)));
  // Whoever can neither use what the server names nor tap a card gets a text, as when it names nothing.
  const rows = (typed.length > 0 ? typed : [AuthMethod.SMS]).map((method) => ({
    method,
    label: generateOptionLabel(method),
    note: contactFor(method, contacts),
  }));

  function askForCode(method: string, resend: boolean) {
    if (method === AuthMethod.EMAIL) return dispatch(sendAuthEmailOtp({ resend })).unwrap();
    const channel = method === AuthMethod.VOICE ? OtpChannel.VOICE : OtpChannel.SMS;
    return dispatch(sendAuthSmsOtp({ channel, resend })).unwrap();
  }

  async function choose(method: string, resend = false) {
    if (isMagicLink(method)) {
      onAnswer('magic-link');
      return;
    }
    await send(async () => {
      const { verificationId = '' } = await askForCode(method, resend);
      setSent({ method, vsid: verificationId });
      clear();
      if (resend) showToast({ title: 'A new code is on its way' });
    });
  }

  function chooseAgain() {
    clearError();
    setSent(undefined);
  }

  async function answerWithCard(activationCode: string) {
    onAnswer({ activationCode });
    return true;
  }

  const { title, description } = sent
    ? getStepUpContent(undefined, sent.method, contacts)
    : {
        title: 'Verify it’s you',
        description: 'A passkey gives full access to your account, so we need to check first.',
      };
  return (
    <SheetPartial
      index={0}
      goBack={sent && chooseAgain}
      onClosed={() => onAnswer(undefined)}
      accessibilityLabel={title}
      testID="passkey-code-step"
    >
      <Box gap="between-xl">
        <Box gap="between-2xs">
          <Heading.Md>{title}</Heading.Md>
          <Secondary.Md>{description}</Secondary.Md>
        </Box>
        {sent ? (
          <CodeStep
            {...step}
            code={answer}
            onChange={setAnswer}
            isSending={isSending}
            sendError={sendError}
            onResend={() => void choose(sent.method, true)}
          />
        ) : (
          <>
            <MethodList rows={rows} onChoose={(method) => void choose(method)} isDisabled={isSending} />
            <ErrorText isTriedAgain={isSending}>{sendError}</ErrorText>
            {methods.includes(SC_METHOD) && (
              <CardTapButton label={generateOptionLabel(SC_METHOD)} surface="passkey-reauth" verify={answerWithCard} />
            )}
          </>
        )}
      </Box>
    </SheetPartial>
  );
}
