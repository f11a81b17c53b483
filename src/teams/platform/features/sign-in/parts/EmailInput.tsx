import { TextInput } from '@kit/controls/older/CoreTextInput';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { formatEmail } from '@kit/controls/text-entries/entry-formats';
import { useDictatedText } from '@kit/controls/text-entries/use-dictated-text';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { type Ref, useImperativeHandle, useRef } from 'react';
import type { TextInputInstance } from 'react-native';

interface Props {
  inputRef?: Ref<TextInputInstance>;
  value: string;
  validationError?: string;
  onChangeText: (text: string) => void;
  onSubmitEditing?: () => void;
  onClear: () => void;
  /** "username" beside a password: with "email", an iPhone offers the member's address in place of the saved login. */
  autoComplete?: 'email' | 'username';
}

export function EmailInput({
  inputRef,
  value,
  validationError,
  onChangeText,
  onSubmitEditing,
  onClear,
  autoComplete = 'email',
}: Props) {
  const field = useRef<TextInputInstance>(null);
  useImperativeHandle(inputRef, () => field.current as TextInputInstance);

  function clear() {
    onClear();
    field.current?.focus();
  }

  return (
    <TextInput
      ref={field}
      testID="email-input"
      mode="outlined"
      label="Email"
      {...useDictatedText(value, (text) => onChangeText(formatEmail(text)))}
      type={validationError ? 'negative' : 'enabled'}
      hint={validationError}
      onSubmitEditing={onSubmitEditing}
      submitBehavior="submit"
      keyboardType="email-address"
      autoComplete={autoComplete}
      importantForAutofill="yes"
      autoCorrect={false}
      autoCapitalize="none"
      returnKeyType="next"
      enablesReturnKeyAutomatically
      rightElement={
        value !== '' && (
          // Tab goes on to the next field.
          <PressTarget role="button" aria-label="Clear email" reach={12} tabIndex={-1} onPress={clear}>
            <Icon token="x-circle-fill" size="content-sm" color={SECONDARY_COLOR} />
          </PressTarget>
        )
      }
    />
  );
}
