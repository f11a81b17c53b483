import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { TextInput } from '@kit/controls/older/CoreTextInput';
import type { Ref } from 'react';
import { StyleSheet, type TextInputInstance } from 'react-native';

interface Props {
  inputRef?: Ref<TextInputInstance>;
  value: string;
  validationError?: string;
  onChangeText: (text: string) => void;
  onSubmitEditing?: () => void;
  onClear: () => void;
}

export function EmailInput({ inputRef, value, validationError, onChangeText, onSubmitEditing, onClear }: Props) {
  return (
    <TextInput
      ref={inputRef}
      testID="email-input"
      mode="outlined"
      label="Email"
      value={value}
      type={validationError ? 'negative' : 'enabled'}
      hint={validationError}
      onChangeText={onChangeText}
      onSubmitEditing={onSubmitEditing}
      submitBehavior="submit"
      keyboardType="email-address"
      textContentType="emailAddress"
      autoComplete="email"
      importantForAutofill="yes"
      autoCorrect={false}
      autoCapitalize="none"
      returnKeyType="next"
      enablesReturnKeyAutomatically
      rightElement={
        value !== '' && (
          <ButtonIcon
            icon="x-circle-fill"
            treatment="ghost"
            color="secondary"
            accessibilityLabel="Clear email"
            onPress={onClear}
            style={styles.clear}
          />
        )
      }
    />
  );
}

const styles = StyleSheet.create({ clear: { alignSelf: 'center', paddingHorizontal: 0 } });
