import { initiateEmailAddressChange } from '@app/teams/platform/features/member-account/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { emailSchema } from '@core/services/text/email-schema';
import { Button } from '@kit/controls/buttons/Button';
import { useState } from 'react';
import { EmailInput } from '../parts/EmailInput';
import { FormPage } from '../parts/FormPage';

const FAILED = 'We couldn’t send a code to this address. Please try again.';

/** First step of a new e-mail address. */
export default function EnterNewEmail() {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const [email, setEmail] = useState('');
  const [error, setError] = useState<string>();
  const [isSending, setIsSending] = useState(false);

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
      navigation.replace('VerifyEmail', { email: pendingChangeEmail });
    } catch (failure) {
      const { name, message } = failure as Error;
      setError(name === 'ValidationError' ? message : getErrorMessage(failure, FAILED));
    }
    setIsSending(false);
  }

  return (
    <FormPage
      testID="enter-new-email"
      title="Your new email"
      text="We send a code there first. Until you have typed it in, your old address stays."
    >
      <EmailInput
        value={email}
        validationError={error}
        onChangeText={type}
        onSubmitEditing={() => void send()}
        onClear={() => type('')}
      />
      <Button content="Continue" size="large" behavior="fill" isLoading={isSending} onPress={() => void send()} />
    </FormPage>
  );
}
