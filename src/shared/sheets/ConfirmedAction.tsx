import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { useState } from 'react';
import { ConfirmDialog } from './ConfirmDialog';

interface Props {
  label: string;
  question: string;
  text: string;
  confirmLabel: string;
  isLoading: boolean;
  /** Why the last try failed. */
  error?: string;
  onConfirm: () => void;
}

/** A destructive button that asks first. */
export function ConfirmedAction({ label, question, text, confirmLabel, isLoading, error, onConfirm }: Props) {
  const [isAsking, setIsAsking] = useState(false);
  const close = () => setIsAsking(false);
  function confirm() {
    close();
    onConfirm();
  }
  return (
    <>
      <ErrorText isTriedAgain={isLoading}>{error}</ErrorText>
      <Button
        behavior="fill"
        size="large"
        color="destructive"
        content={label}
        isLoading={isLoading}
        onPress={() => setIsAsking(true)}
      />
      <ConfirmDialog
        show={isAsking}
        title={question}
        text={text}
        action={{ label: confirmLabel, isDestructive: true, onPress: confirm }}
        closeLabel="Keep it"
        onClose={close}
      />
    </>
  );
}
