import { completeLogin } from '@app/teams/platform/features/auth/complete-login';
import { usePasswordSignIn } from '@app/teams/platform/features/auth/use-password-sign-in';
import { zelkNavigate } from '@core/services/navigation/navigation-ref';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { TextEntryEmail } from '@kit/controls/text-entries/TextEntryEmail';
import { TextEntryPassword } from '@kit/controls/text-entries/TextEntryPassword';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { Body, Heading, Paragraph } from '@kit/typography/families';
import { StackActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

interface Props {
  route: { params?: { successParams?: { screenName: string; params?: Record<string, unknown> } } };
}

/** The way in, for whoever comes to something that belongs to members. Afterwards they are where they wanted to go. */
export default function LoginPrompt({ route }: Props) {
  const navigation = useNavigation();
  const goBack = useNavigationGoBack();
  const { top, bottom } = useZelkSafeInsets();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const target = route.params?.successParams;

  const { submit, isSubmitting, emailHint, error } = usePasswordSignIn((tokens) => {
    completeLogin(tokens);
    if (!target) goBack();
    else if (target.screenName.endsWith('Home')) zelkNavigate(navigation, target.screenName, target.params);
    else navigation.dispatch(StackActions.replace(target.screenName, target.params));
  });

  const isDisabled = email.trim() === '' || password === '';
  const send = () => void submit({ email, password, isDisabled });

  return (
    <Box testID="login-prompt" flex={1} bg="element/background/section">
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingTop: top + 12, paddingBottom: bottom + 24 }]}
      >
        <ButtonIcon icon="x-regular" color="secondary" aria-label="Close" onPress={goBack} />
        <Box gap="between-xs">
          <Heading.Xl>Sign in</Heading.Xl>
          <Paragraph.Md color="element/foreground/content/on-surface-alternate">
            Your rent, your points and your cards are waiting for you.
          </Paragraph.Md>
        </Box>
        <Box gap="between-lg">
          <TextEntryEmail
            label="Email"
            value={email}
            onChangeText={setEmail}
            hasError={emailHint !== undefined}
            helperText={emailHint}
            returnKeyType="next"
          />
          <TextEntryPassword
            label="Password"
            autoComplete="current-password"
            value={password}
            onChangeText={setPassword}
            onSubmitEditing={send}
            returnKeyType="go"
          />
        </Box>
        {error && (
          <Body.Sm role="alert" color="validation/foreground/content/error">
            {error}
          </Body.Sm>
        )}
        <Button
          content="Sign in"
          size="large"
          behavior="fill"
          isDisabled={isDisabled}
          isLoading={isSubmitting}
          onPress={send}
        />
      </ScrollView>
    </Box>
  );
}

const styles = StyleSheet.create({
  content: {
    gap: 24,
    width: '100%',
    maxWidth: LAYOUT.maxWidth.compact,
    alignSelf: 'center',
    paddingHorizontal: LAYOUT.body['margin-standard'],
  },
});
