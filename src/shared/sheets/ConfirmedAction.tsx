import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';

interface Props {
  label: string;
  question: string;
  text: string;
  confirmLabel: string;
  isLoading: boolean;
  onConfirm: () => void;
}

/** A destructive button that asks first. */
export function ConfirmedAction({ label, question, text, confirmLabel, isLoading, onConfirm }: Props) {
  const [isAsking, setIsAsking] = useState(false);
  const close = () => setIsAsking(false);
  function confirm() {
    // The dialog can still be pressed while it slides away.
    if (!isAsking) return;
    close();
    onConfirm();
  }
  return (
    <>
      <Button
        behavior="fill"
        size="large"
        color="destructive"
        content={label}
        isLoading={isLoading}
        onPress={() => setIsAsking(true)}
      />
      <SheetDialog show={isAsking} close={close} accessibilityLabel={question}>
        <Box gap="between-sm" pt="padding-4xl">
          <Heading.Sm>{question}</Heading.Sm>
          <Secondary.Md>{text}</Secondary.Md>
          <Box gap="between-sm" mt="between-md">
            <Button content={confirmLabel} behavior="fill" color="destructive" onPress={confirm} />
            <Button content="Keep it" behavior="fill" color="secondary" onPress={close} />
          </Box>
        </Box>
      </SheetDialog>
    </>
  );
}
