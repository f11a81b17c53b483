import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';

export interface QuestionSheetProps {
  show: boolean;
  title: string;
  text: string;
  confirmLabel: string;
  isBusy?: boolean;
  error?: string;
  onConfirm: () => void;
  onClose: () => void;
}

/** Asks the member to confirm one step. */
export function QuestionSheet({
  show,
  title,
  text,
  confirmLabel,
  isBusy,
  error,
  onConfirm,
  onClose,
}: QuestionSheetProps) {
  return (
    <SheetDialog show={show} close={onClose} accessibilityLabel={title}>
      <Box gap="between-sm" pt="padding-4xl">
        <Heading.Sm>{title}</Heading.Sm>
        <Secondary.Md>{text}</Secondary.Md>
        <ErrorText>{error}</ErrorText>
        <Box gap="between-sm" mt="between-md">
          <Button content={confirmLabel} behavior="fill" isLoading={isBusy} onPress={onConfirm} />
          <Button content="Cancel" behavior="fill" color="secondary" onPress={onClose} />
        </Box>
      </Box>
    </SheetDialog>
  );
}
