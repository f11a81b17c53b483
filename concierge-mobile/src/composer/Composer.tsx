import { Button } from '@kit/controls/buttons/Button';
import { readStep } from '@platform/focus';
import { type ComponentRef, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BarButton } from '../dictation/controls';
import { useConciergeFeature } from '../provider/callbacks';
import { useConciergeAttachments } from '../provider/host-contexts';
import { AttachmentStrip } from './AttachmentStrip';
import { EntryBar, type EntryHandle } from './EntryBar';
import { type PhotoSource, pickPhotosFrom } from './pick-photos';
import { type ComposerOptions, useComposer } from './use-composer';
import type { PendingAttachments } from './use-pending-attachments';

interface Props extends Omit<ComposerOptions, 'hasAttachments'> {
  attachments: PendingAttachments;
}

/** The choices stand before the button that opens them, so a screen reader wouldn't come to them. */
const readChoices = (menu: ComponentRef<typeof View> | null) => {
  if (menu) readStep(menu);
};

export function Composer({ attachments, ...options }: Props) {
  const { value, setValue, submit, canSubmit } = useComposer({
    ...options,
    hasAttachments: attachments.list.length > 0,
  });
  const { openCameraPicker, openPhotoLibraryPicker } = useConciergeAttachments();
  const [isMenuOpen, setMenuOpen] = useState(false);
  const input = useRef<EntryHandle>(null);

  async function pick(source: PhotoSource) {
    const openPicker = source === 'camera' ? openCameraPicker : openPhotoLibraryPicker;
    setMenuOpen(false);
    const files = openPicker ? await pickPhotosFrom(source, openPicker) : [];
    if (files.length === 0) return;
    attachments.add(files);
    input.current?.focus();
  }

  const canAttach = useConciergeFeature('attachments').config?.enabled;
  const menuButton = canAttach && (openCameraPicker || openPhotoLibraryPicker) && (
    <BarButton
      icon={isMenuOpen ? 'x-regular' : 'plus-regular'}
      accessibilityLabel="Add photos"
      aria-expanded={isMenuOpen}
      isDisabled={options.isDisabled}
      onPress={() => setMenuOpen(!isMenuOpen)}
    />
  );

  return (
    <View style={styles.composer}>
      <AttachmentStrip attachments={attachments.list} onRemove={(id) => attachments.remove([id])} />
      {isMenuOpen && (
        <View ref={readChoices} collapsable={false} style={styles.menu}>
          {openCameraPicker && (
            <Button
              content="Take photo"
              leftIcon="camera-regular"
              color="secondary"
              size="small"
              onPress={() => void pick('camera')}
            />
          )}
          {openPhotoLibraryPicker && (
            <Button
              content="Choose photos"
              leftIcon="image-regular"
              color="secondary"
              size="small"
              onPress={() => void pick('library')}
            />
          )}
        </View>
      )}
      <EntryBar
        inputRef={input}
        value={value}
        onChangeText={setValue}
        onSubmit={(text) => void submit(text)}
        canSubmit={canSubmit}
        isDisabled={options.isDisabled}
        leading={menuButton}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { gap: 8, paddingHorizontal: 16 },
  menu: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
