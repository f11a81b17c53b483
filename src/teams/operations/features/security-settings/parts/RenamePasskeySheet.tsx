import { useTask } from '@app/shared/tasks/use-task';
import { useQuietFocus } from '@app/teams/platform/features/verification/parts/use-quiet-focus';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { ErrorText } from '@kit/screen/ErrorText';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useRef, useState } from 'react';
import { Keyboard, type TextInputInstance } from 'react-native';

interface Props {
  name: string;
  /** Gets the trimmed name. */
  onConfirm: (label: string) => Promise<void>;
  onClosed: () => void;
}

export function RenamePasskeySheet({ name, onConfirm, onClosed }: Props) {
  const field = useRef<TextInputInstance>(null);
  const [text, setText] = useState(name);
  const { isRunning: isSaving, run, error, clearError } = useTask('Failed to rename passkey');

  useQuietFocus(field);

  async function confirm() {
    const label = text.trim();
    if (!label) return;
    Keyboard.dismiss();
    await run(() => onConfirm(label));
  }

  return (
    <SheetPartial index={0} onClosed={onClosed} accessibilityLabel="Rename passkey" testID="rename-passkey">
      <Box gap="between-xl">
        <Heading.Md>Rename passkey</Heading.Md>
        <TextEntry
          ref={field}
          label="Name"
          value={text}
          onChangeText={(label) => {
            clearError();
            setText(label);
          }}
          maxLength={60}
          returnKeyType="done"
          onSubmitEditing={() => void confirm()}
        />
        <ErrorText isTriedAgain={isSaving}>{error}</ErrorText>
        <Button
          content="Save"
          size="large"
          behavior="fill"
          isLoading={isSaving}
          offReason={!text.trim() && 'Enter a name'}
          onPress={() => void confirm()}
        />
      </Box>
    </SheetPartial>
  );
}
