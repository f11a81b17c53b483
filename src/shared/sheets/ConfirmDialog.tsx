import { ErrorText } from '@kit/screen/ErrorText';
import { PromptSheet, type PromptSheetProps } from './PromptSheet';

interface Props extends Pick<PromptSheetProps, 'show' | 'title' | 'text'> {
  /** Without one, the dialog only informs. */
  action?: { label: string; isLoading?: boolean; isDestructive?: boolean; onPress: () => void };
  closeLabel?: string;
  error?: string;
  onClose: () => void;
}

/** Asks one question, or says one thing. */
export function ConfirmDialog({ action, closeLabel, error, onClose, ...prompt }: Props) {
  if (!action) {
    return <PromptSheet {...prompt} close={onClose} action={{ content: closeLabel ?? 'Got it', onPress: onClose }} />;
  }
  const { label, isLoading, isDestructive, onPress } = action;
  return (
    <PromptSheet
      {...prompt}
      close={onClose}
      action={{ content: label, color: isDestructive ? 'destructive' : 'primary', isLoading, onPress }}
      secondaryAction={{ content: closeLabel ?? 'Not now', onPress: onClose }}
    >
      <ErrorText isTriedAgain={isLoading}>{error}</ErrorText>
    </PromptSheet>
  );
}
