import { seonAltVerification } from '@app/teams/platform/features/auth/alternate-verification/seon-alt-verification';
import { usePasswordSignIn } from '@app/teams/platform/features/auth/use-password-sign-in';
import { useQuietFocus } from '@app/teams/platform/features/verification/parts/use-quiet-focus';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntryPassword } from '@kit/controls/text-entries/TextEntryPassword';
import { Page } from '@kit/screen/Page';
import { Box } from '@kit/styles/Box';
import { useEffect, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { EmailInput } from '../parts/EmailInput';
import { EnvBadge } from '../parts/EnvBadge';
import { FootLink } from '../parts/FootLink';
import { useFinishSignIn } from '../use-finish-sign-in';
import { useSkipWhenSignedIn } from '../use-skip-when-signed-in';

/** Signs in with an e-mail address and a password. */
export default function Login({ route }: ScreenProps<'Login'>) {
  const { successParams, email: initialEmail = '' } = route.params ?? {};
  const { navigateTo } = useZelkNavigation();
  const emailField = useRef<TextInputInstance>(null);
  const passwordField = useRef<TextInputInstance>(null);
  const [email, setEmail] = useState(initialEmail);
  const [password, setPassword] = useState('');
  useSkipWhenSignedIn(successParams);
  useQuietFocus(initialEmail ? passwordField : emailField);
  const signingIn = usePasswordSignIn(useFinishSignIn(successParams));
  const { submit, isSubmitting, emailHint, error } = signingIn;
  const isDisabled = email.trim() === '' || password === '';
  useEffect(() => {
    if (emailHint) emailField.current?.focus();
  }, [emailHint]);
  useQuietFocus(passwordField, error !== undefined);

  // What was refused may be what the member changes now.
  function changeEmail(text: string) {
    setEmail(text);
    signingIn.clearEmailHint();
    signingIn.clearError();
  }

  function changePassword(text: string) {
    setPassword(text);
    signingIn.clearError();
  }

  function signIn() {
    // The fraud check may stop it: then the member finds the form again as it is now.
    seonAltVerification.expect({ originContact: { method: 'email', value: email.trim() }, successParams });
    void submit({ email, password, isDisabled });
  }

  return (
    <Page testID="login" heading="Welcome back" action={<EnvBadge />}>
      <Box gap="between-lg">
        <EmailInput
          inputRef={emailField}
          value={email}
          validationError={emailHint}
          onChangeText={changeEmail}
          onSubmitEditing={() => passwordField.current?.focus()}
          onClear={() => changeEmail('')}
          autoComplete="username"
        />
        <TextEntryPassword
          ref={passwordField}
          label="Password"
          autoComplete="current-password"
          returnKeyType="go"
          value={password}
          onChangeText={changePassword}
          onSubmitEditing={signIn}
          hasError={error !== undefined}
          helperText={error}
        />
      </Box>
      <Box gap="between-sm">
        <Button
          content="Sign in"
          size="large"
          behavior="fill"
          offReason={isDisabled && 'Enter your email and password'}
          isLoading={isSubmitting}
          onPress={signIn}
        />
        <Button
          content="Forgot your password?"
          treatment="ghost"
          color="secondary"
          size="large"
          behavior="fill"
          onPress={() => navigateTo('ForgotPassword', { email, successParams })}
        />
      </Box>
      <FootLink question="Trouble signing in?" answer="Get help" onPress={() => navigateTo('Support')} />
    </Page>
  );
}
