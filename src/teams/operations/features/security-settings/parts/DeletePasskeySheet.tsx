import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

interface Props {
  name: string;
  isDeleting: boolean;
  onConfirm: () => void;
  onClosed: () => void;
}

export function DeletePasskeySheet({ name, isDeleting, onConfirm, onClosed }: Props) {
  return (
    <SheetPartial index={0} onClosed={onClosed} accessibilityLabel="Delete passkey" testID="delete-passkey">
      <Box gap="between-xl">
        <Box gap="between-2xs">
          <Heading.Md>{`Delete “${name}”?`}</Heading.Md>
          <Secondary.Md>
            You won’t be able to sign in with it anymore. Your other sign-in methods will still work.
          </Secondary.Md>
        </Box>
        <Box gap="between-sm">
          <Button
            content="Delete passkey"
            color="destructive"
            size="large"
            behavior="fill"
            isLoading={isDeleting}
            onPress={onConfirm}
          />
          <Button
            content="Cancel"
            color="secondary"
            treatment="ghost"
            size="large"
            behavior="fill"
            onPress={onClosed}
          />
        </Box>
      </Box>
    </SheetPartial>
  );
}
