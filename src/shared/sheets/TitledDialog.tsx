import { PromptSheet, type PromptSheetProps } from './PromptSheet';

interface Props extends Pick<PromptSheetProps, 'show' | 'title' | 'text' | 'children'> {
  onClose: () => void;
  closeLabel: string;
}

/** Fields and buttons of its own, above the button that closes it. */
export const TitledDialog = ({ onClose, closeLabel, ...prompt }: Props) => (
  <PromptSheet {...prompt} close={onClose} secondaryAction={{ content: closeLabel, onPress: onClose }} />
);
