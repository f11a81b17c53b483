import { initiateEmailAddressChange } from '@app/teams/platform/features/member-account/requests';
import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useQuietFocus } from '@app/teams/platform/features/verification/parts/use-quiet-focus';
import { getSendCodeMessage } from '@app/teams/platform/features/verification/send-code-error';
import { PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES } from '@core/features/otp/cancellation';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { emailSchema } from '@core/services/text/email-schema';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { EmailInput } from '../parts/EmailInput';
import { EnvBadge } from '../parts/EnvBadge';

const FAILED = 'We couldn’t send a code to this address. Please try again.';
const NOT_PROVEN = 'Your email wasn’t changed. We need to verify it’s you first.';

function messageOf(failure: unknown): string {
  const { name, message } = failure as Error;
  if (name === 'ValidationError') return message;
  if (PROGRESSIVE_AUTH_CANCELLED_ERROR_MESSAGES.includes(message)) return NOT_PROVEN;
  return getSendCodeMessage(failure, FAILED);
}

/** First step of a new e-mail address. */
export default function EnterNewEmail() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const showReceipt = useReceipt();
  const field = useRef<TextInputInstance>(null);
  const [email, setEmail] = useState('');
  const [error, setError] = useState<string>();
  const [isSending, setIsSending] = useState(false);

  useQuietFocus(field);

  function type(text: string) {
    setEmail(text);
    setError(undefined);
  }

  async function send() {
    if (isSending) return;
    setIsSending(true);
    setError(undefined);
    try {
      const newEmail = await emailSchema.validate(email);
      const { pendingChangeEmail } = await dispatch(initiateEmailAddressChange({ newEmail })).unwrap();
      showReceipt(undefined, () => navigateTo('VerifyEmail', { email: pendingChangeEmail }));
    } catch (failure) {
      setError(messageOf(failure));
    } finally {
      setIsSending(false);
    }
  }

  return (
    <Page
      testID="enter-new-email"
      heading="Your new email"
      description="We’ll send a code to confirm it. Your email won’t change until you enter the code."
      action={<EnvBadge />}
    >
      <EmailInput
        inputRef={field}
        value={email}
        validationError={error}
        onChangeText={type}
        onSubmitEditing={() => void send()}
        onClear={() => type('')}
      />
      <Button content="Continue" size="large" behavior="fill" isLoading={isSending} onPress={() => void send()} />
    </Page>
  );
}
