import { forgotPasswordApi } from '@app/teams/platform/features/member-account/requests';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { emailSchema } from '@core/services/text/email-schema';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';
import { Page } from '@kit/screen/Page';
import { useState } from 'react';
import { EmailInput } from '../parts/EmailInput';
import { EnvBadge } from '../parts/EnvBadge';

const FAILED = 'We couldn’t send the email. Please try again.';

const whatWasSent = (email: string) =>
  `If ${email} belongs to a Zelk account, a link to choose a new password is on its way.`;

/** Asks for a link to choose a new password. Whether the address has an account is told to its mailbox only. */
export default function ForgotPassword({ route }: ScreenProps<'ForgotPassword'>) {
  const { email: initialEmail = '', successParams } = route.params ?? {};
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const [email, setEmail] = useState(initialEmail);
  const [error, setError] = useState<string>();
  const [isSending, setIsSending] = useState(false);
  const [sentTo, setSentTo] = useState<string>();

  function type(text: string) {
    setEmail(text);
    setError(undefined);
  }

  async function send() {
    if (isSending) return;
    setError(undefined);
    const problem = await emailSchema.validate(email).then(
      () => undefined,
      ({ message }: Error) => message,
    );
    if (problem) {
      setError(problem);
      return;
    }
    setIsSending(true);
    try {
      const loginId = email.trim();
      await forgotPasswordApi({ loginId });
      setSentTo(loginId);
      showReceipt(whatWasSent(loginId));
    } catch (failure) {
      const reason = getErrorMessage(failure, FAILED);
      if (!showRefusal('Your link for a new password wasn’t sent', reason)) setError(reason);
    } finally {
      setIsSending(false);
    }
  }

  /** On a new form: the one that led here still holds the forgotten password, and perhaps a mistyped address. */
  const openSignIn = () =>
    replaceScreens((name) => name === 'Login' || name === 'ForgotPassword', {
      name: 'Login',
      params: { email: sentTo, successParams },
    });

  if (sentTo) {
    return (
      <MessagePage icon="envelope-regular" title="Check your email" text={whatWasSent(sentTo)}>
        <Button content="Back to sign in" size="large" behavior="fill" onPress={openSignIn} />
      </MessagePage>
    );
  }
  return (
    <Page
      testID="forgot-password"
      heading="Forgot your password?"
      description="We’ll email you a link to reset it."
      action={<EnvBadge />}
    >
      <EmailInput
        value={email}
        validationError={error}
        onChangeText={type}
        onSubmitEditing={() => void send()}
        onClear={() => type('')}
      />
      <Button content="Send the link" size="large" behavior="fill" isLoading={isSending} onPress={() => void send()} />
    </Page>
  );
}
