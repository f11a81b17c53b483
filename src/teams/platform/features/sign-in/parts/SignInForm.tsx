import { AuthMethod } from '@core/features/auth/types';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import type { SuccessParams } from '../success-target';
import { useLoginInputAutoFocus } from '../use-login-input-auto-focus';
import { usePasskeyAutoPrompt } from '../use-passkey-auto-prompt';
import { useSkipWhenSignedIn } from '../use-skip-when-signed-in';
import { useStartPasswordless } from '../use-start-passwordless';
import { EmailInput } from './EmailInput';
import { EnvBadge } from './EnvBadge';
import { JoinLink } from './JoinLink';
import { PhoneField } from './PhoneField';

export interface SignInParams {
  successParams?: SuccessParams;
  initialPhoneNumber?: string;
  initialEmail?: string;
  /** Why the member is back at the start. */
  bailBanner?: string;
}

interface Props extends SignInParams {
  testID: string;
  /** The page lies over the one that the member came from. */
  canClose?: boolean;
}

const KINDS = [AuthMethod.SMS, AuthMethod.EMAIL];

/** The first step of every way in: who is it? */
export function SignInForm({ successParams, initialPhoneNumber, initialEmail, bailBanner, testID, canClose }: Props) {
  const { navigateTo } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const field = useRef<TextInputInstance>(null);
  const [authMethod, setAuthMethod] = useState(initialEmail ? AuthMethod.EMAIL : AuthMethod.SMS);
  const [phone, setPhone] = useState(initialPhoneNumber ?? '');
  const [email, setEmail] = useState(initialEmail ?? '');
  useSkipWhenSignedIn(successParams);
  const { start, isSending, error, clearError } = useStartPasswordless(successParams);
  const { passkeyAuthenticate, passkeyWillAutoPrompt } = usePasskeyAutoPrompt({ successParams });
  useLoginInputAutoFocus({ passkeyWillAutoPrompt, passkeyAuthenticate, inputRef: field, authMethod });

  function typeEmail(text: string) {
    setEmail(text);
    clearError();
  }

  const isEmail = authMethod === AuthMethod.EMAIL;
  const submit = () =>
    void start(authMethod, isEmail ? email : phone).then((isValid) => {
      if (!isValid) field.current?.focus();
    });

  return (
    <Page
      testID={testID}
      heading="Sign in or join"
      description="Your rent, points, and cards, all in one place."
      leave={canClose ? 'close' : 'back'}
      action={<EnvBadge />}
    >
      {bailBanner && (
        <Box role="status" bg="validation/background/warning-container" radius="radius-md" p="padding-3xl">
          <Paragraph.Sm>{bailBanner}</Paragraph.Sm>
        </Box>
      )}
      <Box gap="between-lg">
        <ButtonSegmented
          choices={2}
          position={KINDS.indexOf(authMethod)}
          onPositionChange={(position) => {
            setAuthMethod(KINDS[position] ?? AuthMethod.SMS);
            clearError();
          }}
          segmentContent={['Phone', 'Email']}
          accessibilityLabel="Sign in with"
        />
        {isEmail ? (
          <EmailInput
            inputRef={field}
            value={email}
            validationError={error}
            onChangeText={typeEmail}
            onSubmitEditing={submit}
            onClear={() => typeEmail('')}
          />
        ) : (
          <PhoneField
            ref={field}
            value={phone}
            error={error}
            onChange={(digits) => {
              setPhone(digits);
              clearError();
            }}
            onSubmit={submit}
            onPressCode={() => navigateTo('IntlNumber')}
          />
        )}
      </Box>
      <Box gap="between-sm">
        <Button content="Continue" size="large" behavior="fill" isLoading={isSending} onPress={submit} />
        <Button
          content="Use my password"
          treatment="ghost"
          color="secondary"
          size="large"
          behavior="fill"
          onPress={() => navigateTo('Login', { successParams, email })}
        />
      </Box>
      <JoinLink
        successParams={successParams}
        onClosed={() => {
          // In a browser the page lies beside the app, where the member may have gone on without it.
          goBack();
        }}
      />
    </Page>
  );
}
