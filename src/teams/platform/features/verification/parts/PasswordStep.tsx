import { Button } from '@kit/controls/buttons/Button';
import { TextEntryPassword } from '@kit/controls/text-entries/TextEntryPassword';
import { Box } from '@kit/styles/Box';
import { useRef } from 'react';
import type { TextInputInstance } from 'react-native';
import { useQuietFocus } from './use-quiet-focus';

interface Props {
  password: string;
  onChange: (password: string) => void;
  onSubmit: (password: string) => void;
  isSubmitting: boolean;
  error?: string;
}

export function PasswordStep({ password, onChange, onSubmit, isSubmitting, error }: Props) {
  const field = useRef<TextInputInstance>(null);
  useQuietFocus(field);
  const submit = () => {
    if (password) onSubmit(password);
  };
  return (
    <Box gap="between-xl">
      <TextEntryPassword
        label="Password"
        ref={field}
        autoComplete="current-password"
        returnKeyType="go"
        value={password}
        onChangeText={onChange}
        onSubmitEditing={submit}
        hasError={error !== undefined}
        helperText={error}
      />
      <Button
        content="Continue"
        size="large"
        behavior="fill"
        offReason={password === '' && 'Enter your password'}
        isLoading={isSubmitting}
        onPress={submit}
      />
    </Box>
  );
}
