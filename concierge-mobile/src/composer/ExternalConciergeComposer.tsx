import { triggerHaptic } from '@platform/haptics';
import { BarButton } from '../dictation/controls';
import { EntryBar } from './EntryBar';

/** The gap to keep between the composer and the keyboard. */
export const CONCIERGE_COMPOSER_KEYBOARD_OFFSET = 8;

interface Props {
  value: string;
  onChangeText: (text: string) => void;
  onSubmit: (text: string) => void;
  onClose: () => void;
  placeholder?: string;
}

/** The composer for other screens. It needs the concierge's host above it, and leaves the sending to its caller. */
export function ExternalConciergeComposer({ onSubmit, onClose, ...entry }: Props) {
  function submit(text: string) {
    if (!text.trim()) return;
    triggerHaptic('impactLight');
    onSubmit(text.trim());
  }
  return (
    <EntryBar
      {...entry}
      autoFocus
      canSubmit={entry.value.trim() !== ''}
      onSubmit={submit}
      leading={<BarButton icon="caret-down-regular" accessibilityLabel="Hide concierge" onPress={onClose} />}
    />
  );
}
