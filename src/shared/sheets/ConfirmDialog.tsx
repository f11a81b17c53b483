import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

interface Props {
  show: boolean;
  title: string;
  text?: string;
  /** Without one, the dialog only informs. */
  action?: { label: string; isLoading?: boolean; isDestructive?: boolean; onPress: () => void };
  closeLabel?: string;
  error?: string;
  onClose: () => void;
}

export const ConfirmDialog = ({
  show,
  title,
  text,
  action,
  closeLabel = action ? 'Not now' : 'Got it',
  error,
  onClose,
}: Props) => (
  <SheetDialog show={show} close={onClose} accessibilityLabel={title}>
    <Box gap="between-sm" pt="padding-4xl">
      <Heading.Sm>{title}</Heading.Sm>
      <Secondary.Md>{text}</Secondary.Md>
      <ErrorText>{error}</ErrorText>
      <Box gap="between-sm" mt="between-md">
        {action && (
          <Button
            content={action.label}
            behavior="fill"
            color={action.isDestructive ? 'destructive' : 'primary'}
            isLoading={action.isLoading}
            onPress={action.onPress}
          />
        )}
        <Button content={closeLabel} behavior="fill" color="secondary" onPress={onClose} />
      </Box>
    </Box>
  </SheetDialog>
);
