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
  const { openCameraPicker, openPhotoLibraryPicker } = useConciergeAttachments();
  const [isMenuOpen, setMenuOpen] = useState(false);
  /** A phone takes seconds to hand over several photos, and the message would go without them. */
  const [pickingFrom, setPickingFrom] = useState<PhotoSource>();
  const isPicking = pickingFrom !== undefined;
  const input = useRef<EntryHandle>(null);
  const { value, setValue, submit, canSubmit } = useComposer({
    ...options,
    hasAttachments: attachments.list.length > 0,
    inputSubmitDisabled: options.inputSubmitDisabled || isPicking,
  });

  function endPicking() {
    setPickingFrom(undefined);
    setMenuOpen(false);
  }

  async function pick(source: PhotoSource) {
    const openPicker = source === 'camera' ? openCameraPicker : openPhotoLibraryPicker;
    if (!openPicker) return;
    setPickingFrom(source);
    const files = await pickPhotosFrom(source, openPicker).finally(endPicking);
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
      isDisabled={options.isDisabled || isPicking}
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
              isLoading={pickingFrom === 'camera'}
              isWaiting={pickingFrom === 'library'}
              onPress={() => void pick('camera')}
            />
          )}
          {openPhotoLibraryPicker && (
            <Button
              content="Choose photos"
              leftIcon="image-regular"
              color="secondary"
              size="small"
              isLoading={pickingFrom === 'library'}
              isWaiting={pickingFrom === 'camera'}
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
